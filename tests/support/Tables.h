#pragma once
#include "support/TableArchive.h"

#include <algorithm>
#include <map>
#include <sstream>

// Adds a table that is split into an index and a chunk with its rows. Rows are found by their first column, in tables named "growup..." by
// the first two.
inline void addSplitTable(std::vector<engine::Zip::File>& files, const std::string& name, const std::string& text)
{
    const size_t folder = name.find('/') + 1;
    const std::string chunk = "all_" + name.substr(folder);
    std::istringstream lines(text);
    std::string columns, rows, keys;
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string word, row, key;
        for (int i = 0; words >> word; ++i) {
            row += (i ? "|^|" : "") + word;
            if (i < (name.starts_with("growup") ? 2 : 1)) key += word;
        }
        if (columns.empty())
            columns = row;
        else
            rows += row + ">#<", keys += (keys.empty() ? "" : "|^|") + key;
    }
    files.push_back({name, columns + (name.starts_with("activity") ? ">!<>!<" : ">!<") + chunk + ">k<" + keys});
    files.push_back({name.substr(0, folder) + chunk, rows});
}

// Opens an archive of static tables, whose models must be wired. Each table is written as its columns, then its rows, one a line; those
// that are not given have no rows.
//   openTables({{"ItemConsume.json", "id name quality\n 7 potion 2"}, {"DefineConst.json", R"({"HeroStarLimit": 7})"}});
inline void openTables(std::map<std::string, std::string> tables)
{
    tables.try_emplace("DefineConst.json", "{}");
    for (const auto* table : game::tables::allTables()) tables.try_emplace(table->fileName(), "id");
    std::vector<engine::Zip::File> files;
    for (auto& [name, text] : tables) {
        if (name.find('/') != name.npos) {
            addSplitTable(files, name, text);
            continue;
        }
        if (!text.starts_with('{')) {
            for (size_t at = 0; (at = text.find("\n ", at)) != text.npos;) text.replace(at, 2, ";");
            std::ranges::replace(text, ' ', ',');
        }
        files.push_back({name, TableArchive::written(text)});
    }
    game::resources::TBLZipModel::inst().zip = engine::Zip(engine::Zip::pack(files), "tables");
}
