#pragma once
#include "engine/base/Injector.h"
#include "engine/io/Zip.h"
#include "game/resources/TBLZipModel.h"
#include "game/tables/Models.h"

#include <sstream>

// Opens an archive of static tables for a test. Each is written as its columns, then its rows, one a line; those that are not
// given have no rows.
//   openTables(injector, {{"ItemConsume.json", "id name quality\n 7 potion 2"}, {"DefineConst.json", R"({"HeroStarLimit": 7})"}});
inline void openTables(engine::Injector& injector, std::map<std::string, std::string> tables)
{
    game::tables::Models::each([&]<class T> { tables.try_emplace(injector.get<T>().fileName(), "id"); });
    std::vector<engine::Zip::File> files;
    for (const auto& [name, text] : tables) {
        if (text.starts_with('{') || name == "DefineConst.json") {
            files.push_back({name, text.starts_with('{') ? text : "{}"});
            continue;
        }
        // A table in a folder is split: here into one chunk, whose rows are found by their first column or, for the grow-up
        // lines, their first two.
        const size_t folder = name.find('/');
        const bool split = folder != name.npos;
        const std::string chunk = "all_" + name.substr(folder + 1);
        const int keyWords = name.starts_with("growup") ? 2 : 1;
        std::istringstream lines(text);
        std::string line, columns, rows, index;
        std::getline(lines, line);
        std::istringstream names(line);
        for (std::string word; names >> word;)
            columns += split ? (columns.empty() ? "" : "|^|") + word : (columns.empty() ? "[\"" : ",\"") + word + '"';
        while (std::getline(lines, line)) {
            std::istringstream words(line);
            std::string word, row, key;
            for (int i = 0; words >> word; ++i) {
                row += (i ? "|^|" : "") + word;
                if (i < keyWords) key += word;
            }
            rows += row + (split ? ">#<" : "|&|");
            index += (index.empty() ? "" : "|^|") + key;
        }
        if (split) {
            files.push_back({name, columns + (name.starts_with("activity") ? ">!<>!<" : ">!<") + chunk + ">k<" + index});
            files.push_back({name.substr(0, folder + 1) + chunk, rows});
        } else {
            files.push_back({name, rows + columns + ']'});
        }
    }
    game::resources::TBLZipModel::inst().zip = engine::Zip(engine::Zip::pack(files), "tables");
}
inline void emptyTables(engine::Injector& injector)
{
    openTables(injector, {});
}
