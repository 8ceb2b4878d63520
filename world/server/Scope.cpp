/*
 * Evaluates the expressions embedded in JSON forms, and completes objects with what they inherit
 * through "like". An Expression parses and calculates in one pass, with one method for each level
 * of precedence, from either() down to single(). Scope::fill() starts one for each text that
 * begins with "=", and names and steps in it lead back to Scope::member(). That may fill an
 * inherited form in turn, so evaluation and inheritance call each other.
 */
#include "Scope.h"
#include "Functions.h"
#include "Hooks.h"
#include "Values.h"
#include <algorithm>
#include <chrono>
#include <cmath>
#include <stdexcept>

namespace world
{
namespace json = boost::json;

/// Reads one expression from left to right and works it out on the way.
class Expression
{
public:
    Expression(const Scope& scope, std::string_view source) : _scope(scope), _source(source), _rest(source) {}

    json::value whole()
    {
        auto value = either();
        blanks();
        if (!_rest.empty()) fail("the end");
        return value;
    }

    // Gives the steps without looking up the path itself, though brackets are worked out: items[1
    // + 1].count gives "items", "2" and "count".
    std::vector<std::string> path()
    {
        std::vector<std::string> steps{name()};
        while (auto step = nextStep()) steps.push_back(*step);
        if (!_rest.empty()) fail("the end");
        return steps;
    }

private:
    [[noreturn]] void fail(const std::string& expected) const
    {
        throw std::runtime_error(std::string(_source) + ": expected " + expected + " before \"" + std::string(_rest) + "\"");
    }

    void blanks()
    {
        while (_rest.starts_with(' ')) _rest.remove_prefix(1);
    }

    bool skip(std::string_view sign)
    {
        blanks();
        if (!_rest.starts_with(sign)) return false;
        // A sign made of letters has to end where the word ends, or "or" would match the start of
        // "order".
        const bool word = std::isalpha(static_cast<unsigned char>(sign[0]));
        if (word && _rest.size() > sign.size() && letter(_rest[sign.size()])) return false;
        _rest.remove_prefix(sign.size());
        return true;
    }

    void need(std::string_view sign)
    {
        if (!skip(sign)) fail(std::string(sign));
    }

    static bool letter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

    // A name may begin with a digit, so that list.0 is a valid step.
    std::string name()
    {
        blanks();
        const auto end = std::find_if_not(_rest.begin(), _rest.end(), letter);
        if (end == _rest.begin()) fail("a name");
        const std::string result(_rest.begin(), end);
        _rest.remove_prefix(result.size());
        return result;
    }

    // Gives one of the operands, not a truth value: "a or b" is a if that counts as true, else b.
    // The right side is worked out even if the left one decides, since this is also what moves
    // past its text; an error in it therefore still throws.
    json::value either()
    {
        auto value = both();
        while (skip("or")) {
            const auto other = both();
            if (!truth(value)) value = other;
        }
        return value;
    }

    json::value both()
    {
        auto value = comparison();
        while (skip("and")) {
            const auto other = comparison();
            if (truth(value)) value = other;
        }
        return value;
    }

    json::value comparison()
    {
        // Takes in the whole comparison: "not a == b" means not (a == b).
        if (skip("not")) return !truth(comparison());
        const auto left = sum();
        if (skip("==")) return same(left, sum());
        if (skip("!=")) return !same(left, sum());
        // The longer signs have to be tried before "<" and ">", which would otherwise match their
        // first character and leave the "=" behind.
        if (skip("<=")) return number(left) <= number(sum());
        if (skip(">=")) return number(left) >= number(sum());
        if (skip("<")) return number(left) < number(sum());
        if (skip(">")) return number(left) > number(sum());
        return left;
    }

    json::value sum()
    {
        auto value = product();
        while (true) {
            if (skip("+")) {
                const auto other = product();
                // One text is enough to make this a joining of texts. It goes from left to right,
                // so 1 + 2 + 'a' adds the numbers first.
                if (value.is_string() || other.is_string()) {
                    value = json::string(text(value) + text(other));
                } else {
                    value = numeric(number(value) + number(other));
                }
            } else if (skip("-")) {
                value = numeric(number(value) - number(product()));
            } else {
                return value;
            }
        }
    }

    json::value product()
    {
        auto value = single();
        while (true) {
            if (skip("*")) {
                value = numeric(number(value) * number(single()));
            } else if (skip("/")) {
                const double by = number(single());
                // Dividing by zero gives 0, and so does the remainder below.
                value = numeric(by == 0 ? 0 : number(value) / by);
            } else if (skip("%")) {
                const double by = number(single());
                value = numeric(by == 0 ? 0 : std::fmod(number(value), by));
            } else {
                return value;
            }
        }
    }

    json::value single()
    {
        blanks();
        if (skip("(")) {
            auto value = either();
            need(")");
            return value;
        }
        // Binds tighter than the operators between two values, but looser than steps: -a.b negates
        // the member b.
        if (skip("-")) return numeric(-number(single()));
        if (skip("'")) {
            // There is no escape for a quote within a text. Without a closing quote the text runs
            // to the end, and need() throws.
            const auto end = std::min(_rest.find('\''), _rest.size());
            const json::string value(_rest.substr(0, end));
            _rest.remove_prefix(end);
            need("'");
            return value;
        }
        if (!_rest.empty() && std::isdigit(static_cast<unsigned char>(_rest[0]))) {
            const std::string digits(_rest.substr(0, _rest.find_first_not_of("0123456789.")));
            _rest.remove_prefix(digits.size());
            return numeric(std::stod(digits));
        }
        const std::string first = name();
        // root() takes the steps it can follow by reference; the loop takes those left over, such
        // as indexes into a list or steps into a call's result.
        auto value = skip("(") ? call(first) : root(first);
        while (auto step = nextStep()) value = _scope.member(value, *step);
        return value;
    }

    std::optional<std::string> nextStep()
    {
        if (_rest.starts_with('.')) {
            _rest.remove_prefix(1);
            return name();
        }
        if (!skip("[")) return {};
        // Any expression can stand in brackets; its value becomes the key as text.
        auto key = text(either());
        need("]");
        return key;
    }

    /// The names bound for the request come first, then the account's state, then the shared data.
    /// A long path steps into them by reference and copies only what it ends at.
    json::value root(const std::string& first)
    {
        const json::value* value = _scope.named(first);
        if (!value) value = _scope._state.if_contains(first);
        // The first step names the file: data.shop.items reads "data/shop.json" and goes on to
        // "items" there.
        if (!value && first == "data") value = &_scope._library.get("data/" + nextStep().value_or(""));
        // "now" is the clock only if nothing bound or in the state has that name.
        if (!value) return first == "now" ? now() : json::value();
        while (value->is_object()) {
            const auto step = nextStep();
            if (!step) return *value;
            const json::value* own = value->get_object().if_contains(*step);
            // The object lacks the key itself, so member() looks along its "like" chain. The
            // result is a copy, and single() follows the remaining steps.
            if (!own) return _scope.member(*value, *step);
            value = own;
        }
        return *value;
    }

    static json::value now()
    {
        if (hooks.now) return hooks.now();
        return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count();
    }

    json::value call(const std::string& function)
    {
        // Arguments are worked out before the function runs, so if(a, b, c) evaluates both b and
        // c.
        json::array given;
        if (!skip(")")) {
            do {
                given.push_back(either());
            } while (skip(","));
            need(")");
        }
        if (const auto* known = findFunction(function)) return (*known)(_scope, given);
        fail("a function that exists, not " + function);
    }

    const Scope& _scope;
    std::string_view _source;
    std::string_view _rest;
};

json::value Scope::evaluate(std::string_view expression) const
{
    return Expression(*this, expression).whole();
}

std::vector<std::string> Scope::path(std::string_view expression) const
{
    return Expression(*this, expression).path();
}

// Copies the form with its expressions replaced by their values: "=1 + 2" becomes the number 3.
// Keys can be expressions too; if two give the same text, the later one wins. A text that results
// from an expression is not evaluated again.
json::value Scope::fill(const json::value& form) const
{
    if (form.is_string()) {
        const auto& content = form.get_string();
        return content.starts_with('=') ? evaluate(std::string_view(content).substr(1)) : form;
    }
    if (form.is_array()) {
        json::array result;
        for (const auto& element : form.get_array()) result.push_back(fill(element));
        return result;
    }
    if (form.is_object()) {
        json::object result;
        for (const auto& [key, value] : form.get_object())
            result[key.starts_with('=') ? text(evaluate(key.substr(1))) : std::string(key)] = fill(value);
        return result;
    }
    return form;
}

// Follows "like" from form to form and gives the first match, so the nearest form wins. The value
// is still unfilled: the caller has to evaluate it.
const json::value* Scope::inherited(const json::object& object, std::string_view key) const
{
    for (const auto* like = object.if_contains("like"); like;) {
        const auto& form = _library.get("like/" + text(*like)).as_object();
        if (const auto* value = form.if_contains(key)) return value;
        like = form.if_contains("like");
    }
    return nullptr;
}

json::value Scope::member(const json::value& of, const std::string& key) const
{
    // The key is read as an index from 0; out of range gives null.
    if (of.is_array()) return at(of.get_array(), number(json::string(key)));
    if (!of.is_object()) return {};
    if (const auto* value = of.get_object().if_contains(key)) return *value;
    const auto* form = inherited(of.get_object(), key);
    if (!form) return {};
    // The form's expressions have to see this object as `it`, so the call is repeated in a scope
    // made for it, where this condition no longer holds.
    if (&of != _it) return Scope(*this, of).member(of, key); // where `it` is this object
    // The cache knows keys but no objects, so it serves `it` alone. It also keeps a value stable:
    // an inherited "=random(1, 6)" gives the same number each time within this scope.
    if (const auto known = _inherited.find(key); known != _inherited.end()) return known->second;
    return _inherited[key] = fill(*form);
}

json::value Scope::complete(json::value value) const
{
    if (value.is_array()) {
        for (auto& element : value.get_array()) element = complete(std::move(element));
        return value;
    }
    if (!value.is_object()) return value;

    json::object& whole = value.get_object();
    // Nearest form first. As keys already present are skipped below, a nearer form overrides those
    // it builds on.
    std::vector<const json::object*> forms;
    for (const auto* like = whole.if_contains("like"); like; like = forms.back()->if_contains("like"))
        forms.push_back(&_library.get("like/" + text(*like)).as_object());
    // Hidden members first: what the others need of them is then worked out once.
    const Scope inner(*this, value);
    for (const bool hidden : {true, false})
        for (const auto* form : forms)
            for (const auto& [key, content] : *form) {
                // A null in the object itself counts as present, so it blocks an inherited member
                // and is then dropped from the result.
                if (key.starts_with('_') != hidden || whole.contains(key)) continue;
                whole[key] = inner.fill(content);
            }
    // Hidden members and "like" have served their purpose and stay out. Nested objects are
    // completed by their own "like"; nulls within lists remain, so that places do not shift.
    json::object result;
    for (const auto& [key, content] : whole)
        if (key != "like" && !key.starts_with('_') && !content.is_null()) result[key] = complete(content);
    return result;
}

}
