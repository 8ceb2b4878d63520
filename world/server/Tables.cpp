/*
 * Reads game tables from a zip archive and gives them as lists of JSON objects, one for each row.
 * rows() keeps what read() returns, so a table is unpacked at its first use. read() handles tables
 * in one file itself and leaves those spread over a folder to readParts(); both cut the text with
 * split() and name the cells in row().
 */
#include "Tables.h"
#include "Values.h"
#include <vector>
#include <zip.h>

namespace world
{
namespace json = boost::json;
namespace
{

// Gives at least one part, even for an empty text, so callers may use back() and [0] unchecked. A
// mark at the end adds an empty last part.
std::vector<std::string> split(const std::string& text, const std::string& mark)
{
    std::vector<std::string> parts;
    for (size_t from = 0; from <= text.size();) {
        const size_t end = std::min(text.find(mark, from), text.size());
        parts.push_back(text.substr(from, end - from));
        from = end + mark.size();
    }
    return parts;
}

json::value cell(const std::string& text)
{
    char* end = nullptr;
    const double value = std::strtod(text.c_str(), &end);
    // A number only if the whole text is one: "12" becomes 12, while "12a" and an empty cell stay
    // text.
    return text.empty() || *end ? json::value(json::string(text)) : numeric(value);
}

json::object row(const std::string& text, const std::vector<std::string>& columns)
{
    const auto cells = split(text, "|^|");
    json::object result;
    // Cells beyond the columns are dropped, and columns without a cell are left out of the row.
    for (size_t i = 0; i < std::min(cells.size(), columns.size()); ++i) result[columns[i]] = cell(cells[i]);
    return result;
}

/// The tables in several files, and where each has its index.
const std::map<std::string, std::string> INDEXES{{"skills", "skill_index"},
                                                 {"growupplayer", "player_index"},
                                                 {"growupbase", "base_index"},
                                                 {"growuphero", "hero_index"},
                                                 {"activity", "activity_index"}};

}

const json::array& Tables::rows(const std::string& table) const
{
    const auto [place, added] = _tables.try_emplace(table);
    if (added) place->second = read(table);
    return place->second;
}

std::string Tables::file(const std::string& name) const
{
    std::string content;
    zip_t* archive = zip_open(_archive.c_str(), ZIP_RDONLY, nullptr);
    if (!archive) return content;
    zip_stat_t about;
    // zip_stat returns 0 on success, hence the null for any other result.
    if (zip_file_t* entry = zip_stat(archive, name.c_str(), 0, &about) ? nullptr : zip_fopen(archive, name.c_str(), 0)) {
        content.resize(about.size);
        // A short read counts as no content, so that half a table is never parsed.
        if (zip_fread(entry, content.data(), content.size()) != static_cast<zip_int64_t>(content.size())) content.clear();
        zip_fclose(entry);
    }
    // Closes the archive without writing anything back.
    zip_discard(archive);
    return content;
}

json::array Tables::read(const std::string& table) const
{
    // These rows have no files of their own: they are the second halves of the entries in the
    // activity files.
    if (table == "ActiveDetail") return readParts("activity", INDEXES.at("activity"), true);
    if (const auto index = INDEXES.find(table); index != INDEXES.end()) return readParts(table, index->second, false);

    json::array rows;
    auto pieces = split(file(table + ".json"), "|&|");
    // The last piece is the JSON list of column names; an absent file leaves it empty and gives no
    // rows.
    if (pieces.back().empty()) return rows;
    const json::value names = json::parse(pieces.back());
    std::vector<std::string> columns;
    for (const auto& name : names.as_array()) columns.push_back(text(name));
    pieces.pop_back();
    for (const auto& piece : pieces) rows.push_back(row(piece, columns));
    return rows;
}

json::array Tables::readParts(const std::string& folder, const std::string& index, bool details) const
{
    json::array rows;
    const auto parts = split(file(folder + "/" + index), ">!<");
    // Details take their columns from the second part if the index has more than two; the last
    // part lists the files.
    const auto columns = split(parts[details && parts.size() > 2 ? 1 : 0], "|^|");
    for (const auto& group : split(parts.back(), ">v<")) {
        for (const auto& entry : split(file(folder + "/" + split(group, ">k<")[0]), ">#<")) {
            // Before the mark stands the row itself, after it the details, of which one entry can
            // have several.
            const auto halves = split(entry, ">%<");
            if (!details && !entry.empty()) rows.push_back(row(halves[0], columns));
            if (details && halves.size() > 1)
                for (const auto& detail : split(halves[1], ">$<")) rows.push_back(row(detail, columns));
        }
    }
    return rows;
}

}
