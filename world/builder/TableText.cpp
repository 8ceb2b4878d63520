/*
 * Writes the tables as the texts that the client reads. clientColumns asks the client's own table
 * classes which columns they know, and completed checks and fills each source against that list. A
 * table then becomes either one file, through whole, or an index with numbered chunks, through
 * splitUp; both build their rows with rowText. The result maps file names to contents and touches
 * no disk.
 */
#include "TableText.h"

#include "engine/wiring/Wiring.h"
#include "game/services/tables/Table.h"

#include <boost/json.hpp>

#include <algorithm>
#include <set>

namespace game::tables
{
void wire(engine::Wiring&);
}

namespace world
{

namespace
{
std::string joined(const std::vector<std::string>& parts, std::string_view by)
{
    std::string all;
    for (size_t i = 0; i < parts.size(); ++i) all += (i ? std::string(by) : "") + parts[i];
    return all;
}

std::string rowText(const Table& table, const Scope& row)
{
    std::vector<std::string> cells;
    for (const auto& column : table.columns) {
        const auto found = row.find(column);
        std::string cell = found == row.end() ? "" : found->second.str();
        // The formats have no way to escape these separators, so a cell that held one would be cut
        // apart by the reader.
        for (const char* mark : {"|^|", "|&|", ">#<", ">!<", ">v<", ">k<", ">%<", ">$<"}) {
            if (cell.find(mark) != cell.npos) throw std::runtime_error("a cell cannot hold " + std::string(mark));
        }
        cells.push_back(std::move(cell));
    }
    return joined(cells, "|^|");
}

// The columns that the client reads from each table file, by the name of its source.
std::map<std::string, std::vector<game::tables::Column>> clientColumns()
{
    std::map<std::string, std::vector<game::tables::Column>> all;
    engine::Injector injector;
    engine::Wiring wiring(injector);
    game::tables::wire(wiring);
    for (const auto* table : game::tables::allTables()) {
        const std::string& file = table->fileName(); // "Task.json" or "skills/skill_index"
        // The source's name is the part before the first dot or slash: "Task" and "skills" for the
        // two examples. Tables that declare no columns are left out, and tableFiles then passes
        // their source on unchecked.
        if (table->columns()) all[file.substr(0, file.find_first_of("./"))] = table->columns()->inFile();
    }
    return all;
}

// Adds what a source leaves out, as 0 or empty, and refuses what the client wouldn't read.
Table completed(Table table, const std::vector<game::tables::Column>& known)
{
    for (const auto& column : table.columns)
        if (std::none_of(known.begin(), known.end(), [&](const auto& k) { return k.name == column; }))
            throw std::runtime_error("the client knows no column \"" + column + "\"");
    for (const auto& k : known) {
        if (std::find(table.columns.begin(), table.columns.end(), k.name) == table.columns.end()) table.columns.push_back(k.name);
        // Fills only fields that a row lacks. Missing texts need no entry, because rowText writes
        // an absent field as empty.
        if (k.kind != game::tables::Kind::TEXT)
            for (Scope& row : table.rows) row.try_emplace(k.name, 0);
    }
    return table;
}

// The parts follow each other with nothing between: id 12 and star 3 give "123".
std::string keyOf(const Scope& row, const std::vector<std::string>& columns)
{
    std::string key;
    for (const auto& c : columns) {
        const auto found = row.find(c);
        if (found == row.end()) throw std::runtime_error("no key column \"" + c + "\"");
        key += found->second.str();
    }
    return key;
}

std::string whole(const Table& table)
{
    std::string text;
    // Every row ends in its mark, the last one too, and the column names follow as JSON:
    // 1|^|Sword|&|["id","name"].
    for (const Scope& row : table.rows) text += rowText(table, row) + "|&|";
    boost::json::array columns;
    for (const auto& c : table.columns) columns.emplace_back(c);
    return text + boost::json::serialize(columns);
}

// "@split skills/skill_index", "@key id", "@every 20": an index that says which chunk holds each key, and the chunks.
// "@details ActiveDetail boxId": each row brings the rows of another table that its numbered columns boxId1, boxId2 ... name.
void splitUp(const Table& table, const std::function<Table(const std::string&)>& tableOf, std::map<std::string, std::string>& files)
{
    // "skills/skill_index" gives the folder "skills/", where the chunks go beside the index.
    const std::string index = table.directive("split"), folder = index.substr(0, index.find('/') + 1);
    const auto keys = split(table.directive("key"), " ");
    const size_t every = std::max(1, std::stoi(table.directive("every")));
    const std::string details = table.directive("details");
    std::optional<Table> others;
    std::string prefix;
    std::map<std::string, const Scope*> byId;
    if (!details.empty()) {
        const auto parts = split(details, " ");
        others = tableOf(parts.at(0)), prefix = parts.at(1);
        // The pointers lead into others, which must not change from here on. If an id occurs
        // twice, the later row counts.
        for (const Scope& row : others->rows) byId[keyOf(row, {"id"})] = &row;
    }
    std::vector<std::string> groups;
    // With 45 rows and "@every 20", chunk1 and chunk2 hold 20 rows and chunk3 holds 5.
    for (size_t first = 0; first < table.rows.size(); first += every) {
        const std::string chunk = "chunk" + std::to_string(first / every + 1);
        std::vector<std::string> names, rows;
        for (size_t n = first; n < std::min(first + every, table.rows.size()); ++n) {
            const Scope& row = table.rows[n];
            names.push_back(keyOf(row, keys));
            rows.push_back(rowText(table, row));
            std::vector<std::string> more;
            // Stops at the first number without a column, so the columns must be numbered from 1
            // without gaps. An id that names no row is passed over.
            for (int i = 1; others && row.contains(prefix + std::to_string(i)); ++i) {
                const auto found = byId.find(row.at(prefix + std::to_string(i)).str());
                if (found != byId.end()) more.push_back(rowText(*others, *found->second));
            }
            if (!more.empty()) rows.back() += ">%<" + joined(more, ">$<");
        }
        // A group lists the keys in the order of the rows in its chunk, as in chunk1>k<1|^|2.
        groups.push_back(chunk + ">k<" + joined(names, "|^|"));
        files[folder + chunk] = joined(rows, ">#<");
    }
    files[index] = joined(table.columns, "|^|") + ">!<" + (others ? joined(others->columns, "|^|") + ">!<" : "") + joined(groups, ">v<");
}
}

std::map<std::string, std::string> tableFiles(const std::filesystem::path& folder, Tables& tables)
{
    std::map<std::string, std::string> files;
    const auto known = clientColumns();
    const auto tableOf = [&](const std::string& name) {
        const auto columns = known.find(name);
        // completed works on a copy, so the table kept in tables stays as its source wrote it.
        return columns == known.end() ? tables.table(name) : completed(tables.table(name), columns->second);
    };
    for (const auto& name : tables.names()) {
        try {
            // The directive needs a word after its name, since an empty one counts as absent.
            if (!tables.table(name).directive("internal").empty()) continue; // for other sources only
            const Table table = tableOf(name);
            if (table.directive("split").empty()) {
                files[name + ".json"] = whole(table);
            } else {
                splitUp(table, tableOf, files);
            }
        } catch (const std::exception& e) {
            throw std::runtime_error((folder / name).string() + ".txt: " + e.what());
        }
    }
    // Parsing and writing it again drops the spacing, and a mistake in the JSON stops the build
    // here.
    files["DefineConst.json"] = boost::json::serialize(boost::json::parse(readFile(folder / "DefineConst.json")));
    return files;
}

}
