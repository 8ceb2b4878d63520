#pragma once
#include "game/tables/RowReader.h"

#include <bit>
#include <limits>
#include <map>
#include <optional>

namespace game::tables
{

// A number that names a row, also as its decimal text. 7 and "7" are the same; "07" and "7.0" name no row.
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

// Base of the table models. A table is read at its first lookup and stays until the program ends. One that cannot be read has
// no rows; each lookup tries again and tells the reason.
class TBLDataModel
{
public:
    explicit TBLDataModel(std::string_view fileName) : _strFileName(fileName) {}
    virtual ~TBLDataModel() = default;
    TBLDataModel(const TBLDataModel&) = delete;

    const std::string& fileName() const { return _strFileName; }
    bool checkDecode() { return _inited || tryDecode(); }

    virtual std::vector<const TBLVO*> allRows() { return {}; } // reads what has not been read: for tools

protected:
    virtual void decode(std::string_view content) = 0; // of the file; throws where it is damaged
    virtual void forget() {}                           // what an attempt that failed has left

    std::optional<std::string> fetch(const std::string& path); // a file of the archive; tells in the log why it gives none

    TextStore _texts;

private:
    bool tryDecode();

    std::string _strFileName;
    bool _inited = false;
};

// The pieces of a table file: the rows, each followed by "|&|", and the column list.
struct TableFile {
    explicit TableFile(std::string_view content); // throws where there is no column list

    std::vector<std::string> columns;
    std::string_view rows;
    size_t count = 0;
};

// The whole numbers that name a row, as one.
inline uint64_t keyOf(int key)
{
    return uint32_t(key);
}
inline uint64_t keyOf(int first, int second)
{
    return uint64_t(uint32_t(first)) << 32 | uint32_t(second);
}

// Finds a row by one or two of its whole numbers with one hash. Of rows with equal keys the later one counts.
template<class R, auto... KEYS>
class Index
{
public:
    void build(std::span<const R> rows)
    {
        _rows = rows;
        _slots.assign(std::bit_ceil(rows.size() + rows.size() / 2 + 1), 0);
        for (const R& row : rows) _slots[slotOf(keyOf(row.*KEYS...))] = uint32_t(&row - rows.data()) + 1;
    }
    const R* find(Id key) const { return key.isNumber() ? at(keyOf(key.number())) : nullptr; }
    const R* find(Id first, Id second) const
    {
        return first.isNumber() && second.isNumber() ? at(keyOf(first.number(), second.number())) : nullptr;
    }

private:
    const R* at(uint64_t key) const
    {
        const uint32_t row = _slots.empty() ? 0 : _slots[slotOf(key)];
        return row ? &_rows[row - 1] : nullptr;
    }
    size_t slotOf(uint64_t key) const
    {
        size_t slot = (key * 0x9e3779b97f4a7c15u) >> 20;
        for (;; ++slot) {
            slot &= _slots.size() - 1;
            if (!_slots[slot] || keyOf(_rows[_slots[slot] - 1].*KEYS...) == key) return slot;
        }
    }

    std::span<const R> _rows;
    std::vector<uint32_t> _slots; // the number of the row, from 1; 0 is free
};

// Rows by one of their whole numbers, in the order of the file.
template<class R, auto KEY>
class Groups
{
public:
    void build(std::span<const R> rows)
    {
        _groups.clear();
        for (const R& row : rows) _groups[row.*KEY].push_back(&row);
    }
    const std::vector<const R*>& find(Id key) const // empty where no row has it
    {
        static const std::vector<const R*> NONE;
        const auto found = key.isNumber() ? _groups.find(key.number()) : _groups.end();
        return found == _groups.end() ? NONE : found->second;
    }
    const std::map<int, std::vector<const R*>>& all() const { return _groups; }

private:
    std::map<int, std::vector<const R*>> _groups;
};

// Rows by one of their texts. Of rows with equal texts the later one counts.
template<class R, auto KEY>
class Names
{
public:
    void build(std::span<const R> rows)
    {
        _rows.clear();
        for (const R& row : rows) _rows[row.*KEY] = &row;
    }
    const R* find(std::string_view name) const
    {
        const auto found = _rows.find(name);
        return found == _rows.end() ? nullptr : found->second;
    }

private:
    std::map<std::string_view, const R*> _rows;
};

// A table of one file, with rows of type R that are found by the columns KEYS.
//   struct StcTaskModel : Table<TBLTaskVO, &TBLTaskVO::id> { StcTaskModel() : Table("Task.json") {} };
template<class R, auto... KEYS>
class Table : public TBLDataModel
{
public:
    using RowType = R;
    using TBLDataModel::TBLDataModel;

    Found<R> getItem(Id key) requires(sizeof...(KEYS) == 1)
    {
        checkDecode();
        return _index.find(key);
    }
    Found<R> getItem(Id first, Id second) requires(sizeof...(KEYS) == 2)
    {
        checkDecode();
        return _index.find(first, second);
    }
    const std::vector<R>& rows() // in the order of the file
    {
        checkDecode();
        return _rows;
    }
    std::vector<const TBLVO*> allRows() override
    {
        std::vector<const TBLVO*> all;
        for (const R& row : rows()) all.push_back(&row);
        return all;
    }

protected:
    virtual void decoded(std::vector<R>& /*rows*/) {} // sorts them or builds what else the model keeps

    void decode(std::string_view content) override
    {
        if (content.empty()) return;
        TableFile file(content);
        RowReader reader(fileName(), R::type(), file.columns, _texts);
        _rows.resize(file.count);
        for (R& row : _rows) {
            reader.read(takePiece(file.rows, "|&|"), static_cast<typename R::Fields*>(&row));
            if constexpr (requires { row.derive(); }) row.derive();
        }
        decoded(_rows);
        if constexpr (sizeof...(KEYS) > 0) _index.build(_rows);
    }
    void forget() override { _rows.clear(); }

private:
    std::vector<R> _rows;
    Index<R, KEYS...> _index;
};

}
