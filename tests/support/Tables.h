#pragma once
#include "engine/io/Zip.h"
#include "game/resources/TBLZipModel.h"

#include <map>
#include <sstream>

// Opens an archive of static tables that holds just these. Each is written as its columns, then its rows, one a line:
//   openTables({{"ItemConsume.json", "id name quality\n 7 potion 2"}, {"DefineConst.json", R"({"HeroStarLimit": 7})"}});
// A table in a folder is split in the real archive, and so it is here, in one chunk; its first `keys` columns are its key.
inline void openTables(const std::map<std::string, std::string>& tables, int keys = 1)
{
    std::vector<engine::Zip::File> files;
    for (const auto& [name, text] : tables) {
        if (text.starts_with("{")) {
            files.push_back({name, text});
            continue;
        }
        std::istringstream lines(text);
        std::string line, columns, rows, index;
        const size_t folder = name.find('/');
        const bool split = folder != name.npos;
        for (bool first = true; std::getline(lines, line); first = false) {
            std::istringstream words(line);
            std::string word, row, key;
            for (int i = 0; words >> word; ++i) {
                if (first && !split) word = '"' + word + '"';
                row += (i ? first && !split ? "," : "|^|" : "") + word;
                if (i < keys) key += word;
            }
            if (first)
                columns = split ? row : '[' + row + ']';
            else
                rows += row + (split ? ">#<" : "|&|"), index += (index.empty() ? "" : "|^|") + key;
        }
        if (split) {
            files.push_back({name, columns + ">!<all>k<" + index});
            files.push_back({name.substr(0, folder + 1) + "all", rows});
        } else {
            files.push_back({name, rows + columns});
        }
    }
    game::resources::TBLZipModel::inst().zip = engine::Zip(engine::Zip::pack(files), "tables");
}
