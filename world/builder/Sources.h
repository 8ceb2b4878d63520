#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace world
{

// A mistake in a source file, told with its file and line.
struct SourceError : std::runtime_error {
    SourceError(const std::filesystem::path& file, int line, const std::string& what);
};

std::string readFile(const std::filesystem::path& file);
std::string_view trimmed(std::string_view s);
std::vector<std::string> split(std::string_view s, std::string_view by); // pieces trimmed
uint64_t digest(std::string_view bytes, uint64_t seed = 0xcbf29ce484222325);

// What a formula works on: a number or a text.
struct Value {
    double number = 0;
    std::string text;
    bool isText = false;

    Value(double n = 0) : number(n) {}
    Value(std::string s) : text(std::move(s)), isText(true) {}
    std::string str() const;
};
using Scope = std::map<std::string, Value, std::less<>>;

// 3 * level + 5, hero.name + "的羽翼", if(level > 7, 2, 1), floor min max round pow pick(n, first, second ...)
Value evaluate(std::string_view formula, const Scope& scope);
std::string filled(std::string_view text, const Scope& scope); // with every {formula} replaced

// The rows of one table source. A field whose name begins with a dot is for other sources only and is not written.
struct Table {
    std::vector<std::string> columns;
    std::vector<Scope> rows;
    std::vector<std::pair<std::string, std::string>> directives; // first word, rest
    std::string directive(std::string_view name) const;
};

// All table sources, read when first asked for. See docs/world.md for their format.
class Tables
{
public:
    explicit Tables(std::filesystem::path folder) : _folder(std::move(folder)) {}
    const Table& table(const std::string& name);
    std::vector<std::string> names() const;
    // Calls once for each combination of "hero in Heroes, star in 1..5 where star > hero.star".
    void each(std::string_view loops, const Scope& outer, const std::function<void(const Scope&)>& call);

private:
    Table read(const std::string& name);

    std::filesystem::path _folder;
    std::map<std::string, Table> _tables;
};

}
