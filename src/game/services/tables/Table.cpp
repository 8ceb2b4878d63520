/*
 * Reads table files into one block of rows and indexes them by key. tryDecode() fetches the
 * content and passes it to decode(); for tables of rows that splits it with TableFile, fills the
 * block through RowReader and then calls arrange(). Index stores row numbers, so it must be built
 * after arrange(), which may sort the rows.
 */
#include "game/services/tables/Table.h"

#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "game/services/resources/TBLZipModel.h"

#include <bit>
#include <charconv>
#include <stdexcept>

namespace game::tables
{

// The starting value lies below every int, so isNumber() is false until a text has been accepted.
Id::Id(std::string_view text) : _number(std::numeric_limits<int64_t>::min())
{
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars() also takes 7 from "07" and "7.0"; writing the number back as "7" and comparing
    // rejects both.
    if (error == std::errc() && std::to_string(number) == text) _number = number;
}

std::optional<std::string> TBLDataModel::fetch(const std::string& path)
{
    try {
        std::string content = resources::TBLZipModel::getContentByFile(path);
        // Cuts off as many bytes at the front as withoutBom() leaves out, 3 for a UTF-8 mark.
        content.erase(0, content.size() - engine::withoutBom(content).size());
        return content;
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
        forget();
        _texts = {};
    }
    return _inited;
}

TableFile::TableFile(std::string_view content)
{
    // "a|&|b|&|[...]" is cut at the last separator: rows is "a|&|b" and the rest is the column
    // list. Without a separator the whole content is the column list and count stays 0.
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

void Index::build(const RowBlock& rows, const int* key, const int* secondKey)
{
    _rows = rows;
    _slots.clear();
    if (!rows.count) return;
    const char* const first = reinterpret_cast<const char*>(rows.first);
    _hasSecondKey = secondKey;
    _offsets[0] = reinterpret_cast<const char*>(key) - first;
    if (_hasSecondKey) _offsets[1] = reinterpret_cast<const char*>(secondKey) - first;
    // slotOf() masks with size() - 1, which needs a power of two, and its search ends only at a
    // match or a free slot. 100 rows ask for 151 slots and get 256; 1 row gets 2.
    _slots.resize(std::bit_ceil(rows.count + rows.count / 2 + 1));
    for (size_t row = 0; row < rows.count; ++row) _slots[slotOf(keyOf(row))] = uint32_t(row) + 1;
}

std::vector<const TBLVO*> WholeTable::allRows()
{
    checkDecode();
    std::vector<const TBLVO*> all;
    for (size_t row = 0; row < _block.count; ++row) all.push_back(&_block[row]);
    return all;
}

void WholeTable::decode(std::string_view content)
{
    // An empty file counts as decoded, with no rows.
    if (content.empty()) return;
    TableFile file(content);
    constexpr size_t MOST_BYTES = 256 << 20; // even an empty row of the file takes up a whole row in memory
    // makeRows(0) is called for the row size, but it also drops the present rows.
    if (file.count > MOST_BYTES / makeRows(0).size) throw std::runtime_error("has " + std::to_string(file.count) + " rows");
    _block = makeRows(file.count);
    if (_block.count) {
        RowReader reader(fileName(), _block[0].columns(), file.columns, _texts);
        for (size_t row = 0; row < _block.count; ++row) reader.read(takePiece(file.rows, "|&|"), _block[row]);
    }
    arrange();
}

}
