#pragma once
#include "game/services/tables/RowReader.h"

#include <limits>
#include <map>
#include <optional>

namespace game::tables
{

// The key of a row: a number, or its decimal text. 7 and "7" are the same; "07" and "7.0" find no row.
class Id
{
public:
    Id(int number) : _number(number) {}
    Id(std::string_view text);
    Id(const std::string& text) : Id(std::string_view(text)) {}
    Id(const char* text) : Id(std::string_view(text)) {}

    bool isNumber() const { return _number >= std::numeric_limits<int>::min(); }
    int number() const { return int(_number); }

private:
    int64_t _number;
};

// Base of the table models. A table is read at its first lookup and stays until the program ends. One that cannot be read has no rows; each
// lookup tries again and logs the reason.
class TBLDataModel
{
public:
    explicit TBLDataModel(std::string_view fileName) : _strFileName(fileName) {}
    virtual ~TBLDataModel() = default;
    TBLDataModel(const TBLDataModel&) = delete;

    const std::string& fileName() const { return _strFileName; }
    bool checkDecode() { return _inited || tryDecode(); }

    // For tools.
    virtual const Columns* columns() const { return nullptr; } // null if the table is not made of rows
    virtual std::vector<const TBLVO*> allRows() { return {}; } // reads what has not been read

protected:
    virtual void decode(std::string_view content) = 0; // gets the content of the file; throws if it is damaged
    virtual void forget() {}                           // clears what a failed decode() has left

    std::optional<std::string> fetch(const std::string& path); // reads a file of the archive; if that fails, logs why and returns nothing

    TextStore _texts;

private:
    bool tryDecode();

    std::string _strFileName;
    bool _inited = false;
};

// Every table model; those that do not exist yet are built. For tools.
std::vector<TBLDataModel*> allTables();

// The pieces of a table file: the rows, each followed by "|&|", and the column list.
struct TableFile {
    explicit TableFile(std::string_view content); // throws if there is no column list

    std::vector<std::string> columns;
    std::string_view rows;
    size_t count = 0;
};

// All rows of a table in one block of memory, whatever their type.
struct RowBlock {
    TBLVO* first = nullptr;
    size_t count = 0, size = 0; // number of rows; bytes of one row

    TBLVO& operator[](size_t row) const { return *reinterpret_cast<TBLVO*>(reinterpret_cast<char*>(first) + row * size); }
};

// A hash index of a table's rows, by one or two columns of whole numbers. Of rows with equal keys the later one counts.
class Index
{
public:
    // Call it before find(), and again for new rows. `key` and `secondKey` point to the key columns in the first row.
    void build(const RowBlock& rows, const int* key, const int* secondKey = nullptr);
    bool isBuilt(const RowBlock& rows) const { return _rows.first == rows.first && _rows.count == rows.count; }
    const TBLVO* find(Id key) const { return key.isNumber() ? at(uint32_t(key.number())) : nullptr; }
    const TBLVO* find(Id first, Id second) const
    {
        return first.isNumber() && second.isNumber() ? at(uint64_t(uint32_t(second.number())) << 32 | uint32_t(first.number())) : nullptr;
    }

private:
    const TBLVO* at(uint64_t key) const
    {
        const uint32_t row = _slots.empty() ? 0 : _slots[slotOf(key)];
        return row ? &_rows[row - 1] : nullptr;
    }
    uint64_t keyOf(size_t row) const
    {
        const char* const at = reinterpret_cast<const char*>(&_rows[row]);
        const uint64_t second = _hasSecondKey ? *reinterpret_cast<const uint32_t*>(at + _offsets[1]) : 0;
        return second << 32 | *reinterpret_cast<const uint32_t*>(at + _offsets[0]);
    }
    size_t slotOf(uint64_t key) const
    {
        size_t slot = (key * 0x9e3779b97f4a7c15u) >> 32;
        for (;; ++slot) {
            slot &= _slots.size() - 1;
            if (!_slots[slot] || keyOf(_slots[slot] - 1) == key) return slot;
        }
    }

    RowBlock _rows;
    ptrdiff_t _offsets[2] = {};
    bool _hasSecondKey = false;
    std::vector<uint32_t> _slots; // the number of the row, from 1; 0 is free
};

// Groups rows by a column of whole numbers. Within a group they keep the order of the file. Built at the first use.
template<class R, auto KEY>
class Groups
{
public:
    const std::vector<const R*>& find(std::span<const R> rows, Id key) // empty if no row has it
    {
        static const std::vector<const R*> NONE;
        all(rows);
        const auto found = key.isNumber() ? _groups.find(key.number()) : _groups.end();
        return found == _groups.end() ? NONE : found->second;
    }
    const std::map<int, std::vector<const R*>>& all(std::span<const R> rows)
    {
        if (_groups.empty())
            for (const R& row : rows) _groups[row.*KEY].push_back(&row);
        return _groups;
    }

private:
    std::map<int, std::vector<const R*>> _groups;
};

// Finds a row by a column of texts. Of rows with equal texts the later one counts. Built at the first use.
template<class R, auto KEY>
class Names
{
public:
    Found<R> find(std::span<const R> rows, std::string_view name)
    {
        if (_rows.empty())
            for (const R& row : rows) _rows[row.*KEY] = &row;
        const auto found = _rows.find(name);
        return found == _rows.end() ? nullptr : found->second;
    }

private:
    std::map<std::string_view, const R*> _rows;
};

// The part of Table that does not depend on the type of its rows.
class WholeTable : public TBLDataModel
{
public:
    using TBLDataModel::TBLDataModel;
    std::vector<const TBLVO*> allRows() override;

protected:
    void decode(std::string_view content) override;
    void forget() override { _block = makeRows(0); }
    virtual RowBlock makeRows(size_t count) = 0; // replaces the rows by new ones
    virtual void arrange() = 0;                  // called when the rows are filled

    RowBlock _block;
};

// A table of one file, with rows of type R that are found by the columns KEYS.
//   struct StcTaskModel : Table<TBLTaskVO, &TBLTaskVO::id> { StcTaskModel() : Table("Task.json") {} };
template<class R, auto... KEYS>
class Table : public WholeTable
{
public:
    using WholeTable::WholeTable;

    Found<R> getItem(Id key) requires(sizeof...(KEYS) == 1) { return findBy<KEYS...>(_index, key); }
    Found<R> getItem(Id first, Id second) requires(sizeof...(KEYS) == 2) { return findBy<KEYS...>(_index, first, second); }
    std::span<const R> rows() // in the order of the file, unless decoded() has sorted them
    {
        checkDecode();
        return {_rows.get(), _block.count};
    }

    const Columns* columns() const override { return &R::type(); }

protected:
    virtual void decoded(std::span<R> /*rows*/) {} // called when the rows are filled: may sort them, or build what else the model keeps

    // Finds a row by other columns than KEYS, with an index that the model keeps for them.
    template<auto... COLUMN, class... Ids>
    Found<R> findBy(Index& index, Ids... ids)
    {
        checkDecode();
        if (!index.isBuilt(_block)) index.build(_block, &(_rows[0].*COLUMN)...);
        return static_cast<const R*>(index.find(ids...));
    }

private:
    RowBlock makeRows(size_t count) override
    {
        _rows.reset(new R[std::max<size_t>(count, 1)]); // at least one row, as findBy() takes the address of the first
        return {_rows.get(), count, sizeof(R)};
    }
    void arrange() override { decoded({_rows.get(), _block.count}); }

    std::unique_ptr<R[]> _rows;
    Index _index;
};

}
