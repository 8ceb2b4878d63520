/*
 * Turns the text of a row into typed fields. The constructor matches the file's column names to
 * fields once and keeps one target per column. read() then walks targets and cells side by side,
 * tries the quick number path first and falls back to findMark() and readCell(). Cells that are no
 * numbers don't stop the reading: they are counted, and the destructor reports them in a single
 * warning.
 */
#include "game/services/tables/RowReader.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <charconv>
#include <limits>

namespace game::tables
{

static constexpr double NOT_A_NUMBER = std::numeric_limits<double>::quiet_NaN();

// Each text lies in one piece within a block. Blocks are neither moved nor freed while the store
// lives, so the addresses stay valid when _blocks grows.
Text TextStore::keep(std::string_view text)
{
    if (text.empty()) return "";
    if (text.size() > _left) {
        // What is left of the old block is given up. Block sizes double from 256 bytes to 64 KB; a
        // text longer than the next size gets a block of exactly its own length.
        _left = std::max(text.size(), _nextBlockSize);
        _nextBlockSize = std::min<size_t>(_nextBlockSize * 2, 64 << 10);
        _blocks.push_back(std::make_unique_for_overwrite<char[]>(_left));
        _free = _blocks.back().get();
    }
    char* const kept = _free;
    std::memcpy(kept, text.data(), text.size());
    _free += text.size();
    _left -= text.size();
    return std::string_view(kept, text.size());
}

// Returns the start of the next mark, or `end` if there is none. It looks for the middle
// character, since memchr stops rarely there, and then compares both neighbours.
static const char* findMark(const char* at, const char* end, const char* mark)
{
    if (end - at < 3) return end;
    // The middle of a mark can't be the first character, so from[-1] stays inside the text; the
    // check of from + 1 below does the same for from[1].
    for (const char* from = at + 1; from < end; ++from) {
        from = static_cast<const char*>(std::memchr(from, mark[1], size_t(end - from)));
        if (!from || from + 1 >= end) return end;
        if (from[-1] == mark[0] && from[1] == mark[2]) return from - 1;
    }
    return end;
}

// `rest` ends up empty both without a mark and with a mark at the very end, so a loop that runs
// until `rest` is empty gets no last empty piece from "a|^|".
std::string_view takePiece(std::string_view& rest, const char (&mark)[4])
{
    const char *const begin = rest.data(), *const end = begin + rest.size();
    const char* const found = findMark(begin, end, mark);
    rest = found == end ? std::string_view() : std::string_view(found + 3, end);
    return {begin, found};
}

// Counts marks plus one: an empty text has 1 piece and "a|^|" has 2, which is more than a
// takePiece() loop until empty would yield.
size_t countPieces(std::string_view text, const char (&mark)[4])
{
    size_t count = 1;
    for (const char *at = text.data(), *const end = at + text.size(); (at = findMark(at, end, mark)) != end; at += 3) ++count;
    return count;
}

template<class T>
static T& field(void* cells, uint32_t offset)
{
    return *reinterpret_cast<T*>(static_cast<char*>(cells) + offset);
}

// Keeps references to `columnNames` and `texts`, so both must outlive the reader.
RowReader::RowReader(std::string_view table, const Columns& columns, const std::vector<std::string>& columnNames, TextStore& texts)
    : _table(table), _columnNames(columnNames), _texts(texts)
{
    const auto all = columns.all();
    const auto properties = std::find_if(all.begin(), all.end(), [](const Column& c) { return c.kind == Kind::PROPERTIES; });
    const auto keys = attributeKeys();
    for (const std::string& name : columnNames) {
        const std::string field = columns.fieldOf(name);
        const auto key = std::find(keys.begin(), keys.end(), field);
        // A field of the row's own wins over an attribute with the same key.
        if (const Column* column = columns.find(field); column && column->kind != Kind::PROPERTIES) {
            _targets.push_back({column->kind, column->offset, {}});
        } else if (properties != all.end() && key != keys.end()) {
            _targets.push_back({Kind::PROPERTIES, properties->offset, *key});
        } else {
            // An unknown column still needs a target, or the cells behind it would land in the
            // wrong fields.
            _targets.push_back({Kind::NOT_READ, 0, {}});
            engine::Log::debug("TBLVO.parserObject 没有这个属性 ", table, " ", name);
        }
    }
    for (const Column& column : all)
        if (column.kind == Kind::REAL) _reals.push_back(column.offset);
}

RowReader::~RowReader()
{
    if (_badCells)
        engine::Log::warning("table ", _table, ", ", _firstBad, _badCells > 1 ? engine::text(" (and ", _badCells - 1, " more cells)") : "");
}

// A quick way to read nearly all number cells: empty ones, and up to 15 characters of digits with at most one decimal point. The digits,
// read as a whole number, are exact in a double, and so is the power of ten by which they are divided.
struct PlainNumber {
    // The digits before and behind the point as one number: "12.50" gives 1250 with behindPoint 2,
    // so real() is 12.5 and whole() is 12.
    int64_t digits = 0;
    int behindPoint = 0;
    bool isPlain = false;

    // Moves `at` forward even when the cell turns out not to be plain. A sign, a leading point or
    // a 16th character makes it so, because no mark or row end follows where the reading stopped.
    PlainNumber(const char*& at, const char* rowEnd)
    {
        const char* const limit = rowEnd - at > 15 ? at + 15 : rowEnd;
        const auto take = [&] {
            const char* const first = at;
            for (; at < limit && unsigned(*at - '0') < 10; ++at) digits = digits * 10 + (*at - '0');
            return int(at - first);
        };
        const int beforePoint = take();
        if (beforePoint && at < limit && *at == '.') {
            ++at;
            behindPoint = take();
        }
        isPlain = at == rowEnd || std::string_view(at, rowEnd).starts_with("|^|");
    }
    int whole() const { return behindPoint ? int(int64_t(real())) : int(digits); }
    double real() const
    {
        // The index stays in range: a digit and the point come first, which leaves at most 13 of
        // the 15 characters behind the point.
        static constexpr double POWERS[] = {1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14};
        return double(digits) / POWERS[behindPoint];
    }
};

void RowReader::read(std::string_view text, TBLVO& row)
{
    ++_rowNumber;
    void* const cells = row.cells();
    // A real column that the file lacks, or that a short row doesn't reach, stays NaN. An empty
    // cell is different: it reads as 0.
    for (const uint32_t offset : _reals) field<double>(cells, offset) = NOT_A_NUMBER;

    const char* begin = text.data(); // of the cell
    const char* const rowEnd = begin + text.size();
    for (const Target& target : _targets) {
        const char* end = begin;
        // This needs the number kinds to come first in Kind, with REAL as the last of them.
        const bool isNumber = target.kind <= Kind::REAL;
        const bool isRead = isNumber && readPlainNumber(end, rowEnd, target, cells); // if so, `end` is now behind the cell
        if (!isRead) {
            // Starts again from `begin`, as the failed quick attempt may have left `end` in the
            // middle of the cell.
            end = findMark(begin, rowEnd, "|^|");
            readCell({begin, end}, target, cells);
        }
        // A short row ends here, and its remaining fields keep their initial values.
        if (end == rowEnd) break;
        begin = end + 3;
    }
    // Must come last, since derive() works on the filled columns.
    row.derive();
}

bool RowReader::readPlainNumber(const char*& at, const char* rowEnd, const Target& target, void* cells)
{
    const PlainNumber number(at, rowEnd);
    if (!number.isPlain) return false;
    if (target.kind == Kind::REAL)
        field<double>(cells, target.offset) = number.real();
    else
        field<int>(cells, target.offset) = number.whole();
    return true;
}

void RowReader::readCell(std::string_view cell, const Target& target, void* cells)
{
    switch (target.kind) {
    case Kind::INTEGER: field<int>(cells, target.offset) = leadingInteger(cell); break;
    case Kind::REAL: field<double>(cells, target.offset) = leadingNumber(cell); break;
    case Kind::TEXT: field<Text>(cells, target.offset) = _texts.keep(cell); return;
    case Kind::PROPERTIES:
        // Attributes that are empty or "0" are left out of the list.
        if (!cell.empty() && cell != "0") field<Properties>(cells, target.offset).push_back({target.property, leadingNumber(cell)});
        return;
    case Kind::NOT_READ: return;
    }
    // Reached by number cells alone. The count rises for each bad cell, but the message is built
    // for the first. `target` must be an element of _targets, as its address gives the column's
    // index.
    if (std::isnan(leadingNumber(cell)) && !_badCells++)
        _firstBad = engine::text("row ", _rowNumber, ", column ", _columnNames[size_t(&target - _targets.data())], ": \"",
                                 cell.substr(0, 40), "\" is not a number");
}

}
