/*
 * Reads table files from the archive, splits them into rows and column names, and turns texts into
 * row ids. A failed read or decode is logged and leaves the table unread, so the next
 * checkDecode() starts over.
 */
#include "game/tables/Table.h"

#include "engine/base/Log.h"
#include "game/resources/TBLZipModel.h"

#include <charconv>
#include <stdexcept>

namespace game::tables
{

Id::Id(std::string_view text) : _number(std::numeric_limits<int64_t>::min())
{
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Only text that prints back the same is a number: "07" parses as 7 but prints as "7", so
    // _number keeps its minimum, which lies below the int range and makes isNumber() false.
    if (error == std::errc() && std::to_string(number) == text) _number = number;
}

std::optional<std::string> TBLDataModel::fetch(const std::string& path)
{
    try {
        return resources::TBLZipModel::getContentByFile(path);
    } catch (const std::exception& e) {
        engine::Log::error("table ", path, ": ", e.what());
        return std::nullopt;
    }
}

bool TBLDataModel::tryDecode()
{
    const auto content = fetch(_strFileName);
    if (!content) return false;
    try {
        decode(*content);
        _inited = true;
    } catch (const std::exception& e) {
        engine::Log::error("table ", _strFileName, ": ", e.what());
        // A decode that throws midway may have filled some rows; they go together with the texts
        // stored for them.
        forget();
        _texts = {};
    }
    return _inited;
}

TableFile::TableFile(std::string_view content)
{
    // The column list follows the last separator: in a|&|b|&|["x"] the rows are a|&|b and the list
    // is ["x"]. Without a separator there are no rows and the whole content is the list.
    const size_t last = content.rfind("|&|");
    if (last != content.npos) {
        rows = content.substr(0, last);
        count = countPieces(rows, "|&|");
        content.remove_prefix(last + 3);
    }
    std::string error;
    const auto names = engine::Record::parse(content, &error);
    if (!names || !names->isList())
        throw std::runtime_error("the column list behind row " + std::to_string(count) + " is no list of names: " + error);
    for (const engine::Record& name : names->items()) {
        if (!name.isText()) throw std::runtime_error("column " + std::to_string(columns.size() + 1) + " has no name");
        columns.push_back(name.text());
    }
}

}
