/*
 * Reads the text sources of the world and works out the formulas in them. Tables loads a table
 * file on first use and keeps it; read turns its blocks into rows, either from cells as written or
 * by running a loop through each, which may in turn load other tables. Values pass between these
 * steps in a Scope, a map from names to numbers or texts. Formula parses and evaluates in one
 * pass, without building a tree, and evaluate and filled are the ways in to it.
 */
#include "Sources.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fstream>
#include <sstream>

namespace world
{

SourceError::SourceError(const std::filesystem::path& file, int line, const std::string& what)
    : std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + what)
{
}

std::string readFile(const std::filesystem::path& file)
{
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    return {std::istreambuf_iterator<char>(in), {}};
}

// The result is a view into the bytes of s, which must outlive it.
std::string_view trimmed(std::string_view s)
{
    const auto blank = [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; };
    while (!s.empty() && blank(s.front())) s.remove_prefix(1);
    while (!s.empty() && blank(s.back())) s.remove_suffix(1);
    return s;
}

// Empty pieces are kept: "a,b," gives "a", "b" and "", and an empty text gives one empty piece, so
// callers may use the first piece unchecked. The separator must not be empty, or the position
// would never move on.
std::vector<std::string> split(std::string_view s, std::string_view by)
{
    std::vector<std::string> all;
    for (size_t at = 0; at <= s.size();) {
        const size_t end = std::min(s.find(by, at), s.size());
        all.emplace_back(trimmed(s.substr(at, end - at)));
        at = end + by.size();
    }
    return all;
}

// FNV-1a. Passing an earlier digest as the seed continues it, so digest(b, digest(a)) equals the
// digest of a and b in one piece. Empty bytes give the seed back.
uint64_t digest(std::string_view bytes, uint64_t seed)
{
    for (const unsigned char b : bytes) seed = (seed ^ b) * 0x100000001b3;
    return seed;
}

std::string Value::str() const
{
    if (isText) return text;
    // Whole numbers are written without a point, so 3.0 becomes "3". Others are rounded to six
    // places, which turns 0.1 + 0.2 into "0.3".
    if (number == std::floor(number) && std::abs(number) < 1e15) return std::to_string(static_cast<long long>(number));
    char buffer[32];
    const auto [end, error] = std::to_chars(buffer, buffer + sizeof buffer, std::round(number * 1e6) / 1e6);
    return {buffer, end};
}

namespace
{
std::string withLineBreaks(std::string s) // written as "\n"
{
    for (size_t at = 0; (at = s.find("\\n", at)) != s.npos;) s.replace(at, 2, "\n");
    return s;
}

// Reads one formula from left to right.
class Formula
{
public:
    // Only views and a reference are kept, so the text and the scope must outlive the Formula.
    Formula(std::string_view text, const Scope& scope) : _all(text), _rest(text), _scope(scope) {}

    Value whole()
    {
        const Value v = compared();
        if (!trimmed(_rest).empty()) fail("cannot read from \"" + std::string(_rest) + "\"");
        return v;
    }

private:
    [[noreturn]] void fail(const std::string& what) const { throw std::runtime_error("formula \"" + std::string(_all) + "\": " + what); }

    // Skips blanks even when the sign doesn't follow. The tests in single for a digit or a name
    // rely on this, as they look at the first character left.
    bool take(std::string_view sign)
    {
        while (!_rest.empty() && (_rest[0] == ' ' || _rest[0] == '\n')) _rest.remove_prefix(1);
        if (!_rest.starts_with(sign)) return false;
        _rest.remove_prefix(sign.size());
        return true;
    }

    // The loosest level of the grammar: compared calls sum, sum calls product, product calls
    // single, so the deeper ones bind tighter. "<=" and ">=" must be tried before "<" and ">",
    // which would take their first character. A comparison gives 1 or 0, and chains run from the
    // left: 3 > 2 > 1 is 1 > 1, thus 0.
    Value compared()
    {
        Value a = sum();
        for (;;) {
            if (take("==")) {
                // Equality compares the written forms, so the text "3" equals the number 3, and
                // numbers that agree to six places are equal.
                a = double(a.str() == sum().str());
            } else if (take("!=")) {
                a = double(a.str() != sum().str());
            } else if (take("<=")) {
                a = double(a.number <= sum().number);
            } else if (take(">=")) {
                a = double(a.number >= sum().number);
            } else if (take("<")) {
                a = double(a.number < sum().number);
            } else if (take(">")) {
                a = double(a.number > sum().number);
            } else {
                return a;
            }
        }
    }

    Value sum()
    {
        Value a = product();
        for (;;) {
            if (take("+")) {
                const Value b = product();
                // One text is enough to join instead of add: "Lv " + 3 gives "Lv 3", while 1 + 2 +
                // "a" gives "3a".
                if (a.isText || b.isText) {
                    a = a.str() + b.str();
                } else {
                    a = a.number + b.number;
                }
            } else if (take("-")) {
                // Taking a product here, not a sum, keeps subtraction running from the left: 10 -
                // 3 - 2 is 5.
                a = a.number - product().number;
            } else {
                return a;
            }
        }
    }

    Value product()
    {
        Value a = single();
        for (;;) {
            if (take("*")) {
                a = a.number * single().number;
            } else if (take("/")) {
                a = a.number / single().number;
            } else if (take("%")) {
                a = std::fmod(a.number, single().number);
            } else {
                return a;
            }
        }
    }

    Value single()
    {
        if (take("-")) return -single().number;
        if (take("(")) {
            const Value v = compared();
            if (!take(")")) fail("a bracket is not closed");
            return v;
        }
        if (take("\"")) {
            const size_t end = _rest.find('"');
            if (end == _rest.npos) fail("a quote is not closed");
            Value s = withLineBreaks(std::string(_rest.substr(0, end)));
            _rest.remove_prefix(end + 1);
            return s;
        }
        if (!_rest.empty() && (std::isdigit(static_cast<unsigned char>(_rest[0])) || _rest[0] == '.')) {
            double n = 0;
            const auto [end, error] = std::from_chars(_rest.data(), _rest.data() + _rest.size(), n);
            _rest.remove_prefix(size_t(end - _rest.data()));
            return n;
        }
        // A dot belongs to the name, so "hero.name" is looked up as one key, in the form that each
        // puts into the scope.
        size_t n = 0;
        while (n < _rest.size() && (std::isalnum(static_cast<unsigned char>(_rest[n])) || _rest[n] == '_' || _rest[n] == '.')) ++n;
        const std::string_view name = _rest.substr(0, n);
        _rest.remove_prefix(n);
        if (take("(")) return call(name);
        const auto found = _scope.find(name);
        if (found == _scope.end()) fail("unknown name \"" + std::string(name) + "\"");
        return found->second;
    }

    Value call(std::string_view name)
    {
        // At least one argument is needed, and all are evaluated before the function is chosen. An
        // unknown name therefore fails even in the branch that "if" doesn't return.
        std::vector<Value> given;
        do given.push_back(compared());
        while (take(","));
        if (!take(")")) fail("a bracket is not closed");
        const double a = given[0].number, b = given.size() > 1 ? given[1].number : 0;
        if (name == "floor") return std::floor(a);
        if (name == "round") return std::round(a);
        if (name == "min") return std::min(a, b);
        if (name == "max") return std::max(a, b);
        if (name == "pow") return std::pow(a, b);
        if (name == "if" && given.size() == 3) return given[0].isText || a != 0 ? given[1] : given[2];
        // The index counts from 1, drops its fraction and is kept within the choices: of three,
        // pick(2, ...) gives the second, 0 the first and 9 the third.
        if (name == "pick" && given.size() > 1) return given[1 + size_t(std::clamp(a, 1., double(given.size() - 1))) - 1];
        fail("unknown function \"" + std::string(name) + "\"");
    }

    std::string_view _all, _rest;
    const Scope& _scope;
};

// A cell becomes a number only if that number would be written the same way again. "3" does; "007"
// and "1.50" stay text, so their spelling reaches the output unchanged.
Value cellValue(std::string s)
{
    s = withLineBreaks(std::move(s));
    double n = 0;
    const auto [end, error] = std::from_chars(s.data(), s.data() + s.size(), n);
    if (!s.empty() && error == std::errc() && end == s.data() + s.size() && Value(n).str() == s) return n;
    return s;
}
}

Value evaluate(std::string_view formula, const Scope& scope)
{
    return Formula(formula, scope).whole();
}

std::string filled(std::string_view text, const Scope& scope)
{
    std::string out;
    while (!text.empty()) {
        const size_t open = text.find('{'), close = open == text.npos ? open : text.find('}', open);
        // An opening brace that is never closed ends the replacing, and the rest is copied as it
        // stands.
        if (close == text.npos) break;
        out += text.substr(0, open);
        out += evaluate(text.substr(open + 1, close - open - 1), scope).str();
        text.remove_prefix(close + 1);
    }
    return out.append(text);
}

std::string Table::directive(std::string_view name) const
{
    for (const auto& [key, rest] : directives) {
        if (key == name) return rest;
    }
    // A directive that is absent and one with nothing after its name look the same to the caller.
    return "";
}

std::vector<std::string> Tables::names() const
{
    std::vector<std::string> all;
    for (const auto& entry : std::filesystem::directory_iterator(_folder)) {
        if (entry.path().extension() == ".txt") all.push_back(entry.path().stem().string());
    }
    // A directory is listed in no fixed order; sorting makes builds repeatable.
    std::sort(all.begin(), all.end());
    return all;
}

const Table& Tables::table(const std::string& name)
{
    auto found = _tables.find(name);
    // The table is stored only after read returns, so tables must not loop over each other in a
    // circle. References handed out earlier stay valid, since a map doesn't move its entries.
    if (found == _tables.end()) found = _tables.emplace(name, read(name)).first;
    return found->second;
}

Table Tables::read(const std::string& name)
{
    const auto file = _folder / (name + ".txt");
    std::istringstream in(readFile(file));
    Table table;
    const auto column = [&](const std::string& c) {
        if (c[0] != '.' && std::find(table.columns.begin(), table.columns.end(), c) == table.columns.end()) table.columns.push_back(c);
    };
    // A block ends at an empty line. It is a list (heads and cells between bars) or a loop with one formula a column.
    std::vector<std::string> heads;
    std::string loops;
    std::vector<std::pair<std::string, std::string>> formulas;
    const auto endOfBlock = [&] {
        if (!loops.empty()) {
            each(loops, {}, [&](const Scope& outer) {
                Scope scope = outer, row;
                // Formulas run in the order written, and each sees the loop names and the columns
                // set above it. Only the columns go into row; the loop names stay behind in scope.
                for (const auto& [key, formula] : formulas) scope[key] = row[key] = evaluate(formula, scope);
                table.rows.push_back(std::move(row));
            });
        }
        heads.clear(), loops.clear(), formulas.clear();
    };
    int number = 0;
    for (std::string raw; std::getline(in, raw);) {
        ++number;
        const std::string_view line = trimmed(raw);
        if (line.starts_with("#")) continue;
        try {
            if (line.empty()) {
                // The formulas of a loop are evaluated only here, so a mistake in one is reported
                // with the line that ends its block.
                endOfBlock();
            } else if (line.starts_with("@")) {
                const size_t space = std::min(line.find(' '), line.size());
                table.directives.emplace_back(line.substr(1, space - 1), trimmed(line.substr(space)));
            } else if (line.starts_with("for ")) {
                loops = line.substr(4);
            } else if (!loops.empty()) {
                // The first equals sign separates column and formula, so "same = a == b" still
                // works.
                const size_t equals = line.find('=');
                if (equals == line.npos) throw std::runtime_error("expected: column = formula");
                formulas.emplace_back(trimmed(line.substr(0, equals)), trimmed(line.substr(equals + 1)));
                column(formulas.back().first);
            } else if (heads.empty()) {
                heads = split(line, "|");
                for (const auto& c : heads) column(c);
            } else {
                const auto cells = split(line, "|");
                if (cells.size() > heads.size()) throw std::runtime_error("more cells than columns");
                Scope row;
                // Cells missing at the end of a line become empty text. The field then exists, and
                // "@default" won't fill it.
                for (size_t i = 0; i < heads.size(); ++i) row[heads[i]] = i < cells.size() ? cellValue(cells[i]) : Value(std::string());
                table.rows.push_back(std::move(row));
            }
        } catch (const SourceError&) {
            // Comes from another table that this line loaded and already names that file and line.
            throw;
        } catch (const std::exception& e) {
            throw SourceError(file, number, e.what());
        }
    }
    try {
        // The last block needs no empty line after it. Directives come after all blocks, so they
        // reach every row wherever they stand in the file, and in their own order, so one can use
        // the column of another above it.
        endOfBlock();
        // "@each price = level * 20" sets a column of every row, "@default" only where it is missing.
        for (const auto& [word, rest] : table.directives) {
            if (word != "each" && word != "default") continue;
            const size_t equals = std::min(rest.find('='), rest.size());
            const std::string key(trimmed(rest.substr(0, equals)));
            column(key);
            for (Scope& row : table.rows) {
                // The right side is evaluated before the field is set, so "@each price = price *
                // 2" reads the old price.
                if (word == "each" || !row.contains(key))
                    row[key] = evaluate(std::string_view(rest).substr(std::min(equals + 1, rest.size())), row);
            }
        }
    } catch (const std::exception& e) {
        throw SourceError(file, number, e.what());
    }
    return table;
}

void Tables::each(std::string_view loops, const Scope& outer, const std::function<void(const Scope&)>& call)
{
    std::string_view where;
    if (const size_t at = loops.find(" where "); at != loops.npos) {
        where = loops.substr(at + 7);
        loops = loops.substr(0, at);
    }
    const auto parts = split(loops, ",");
    // Handles loop number n and calls itself for the next; past the last one, the condition is
    // tested and the combination handed out. Every level sees the names of the levels before it:
    // "a in 1..3, b in a..3" makes 3 + 2 + 1 = 6 calls.
    const std::function<void(size_t, const Scope&)> from = [&](size_t n, const Scope& scope) {
        if (n == parts.size()) {
            if (where.empty() || evaluate(where, scope).number != 0) call(scope);
            return;
        }
        const auto sides = split(parts[n], " in ");
        if (sides.size() != 2) throw std::runtime_error("expected: name in table, or name in 1..9");
        Scope inner = scope;
        if (const size_t dots = sides[1].find(".."); dots != std::string::npos) {
            // Both ends are included, in steps of 1. A last below the first gives no calls.
            const double first = evaluate(sides[1].substr(0, dots), scope).number, last = evaluate(sides[1].substr(dots + 2), scope).number;
            for (double i = first; i <= last; ++i) {
                inner[sides[0]] = i;
                from(n + 1, inner);
            }
            return;
        }
        for (const Scope& row : table(sides[1]).rows) {
            for (const auto& [key, value] : row) inner[sides[0] + "." + key] = value;
            from(n + 1, inner);
        }
    };
    from(0, outer);
}

}
