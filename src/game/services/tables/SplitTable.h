#pragma once
#include "game/services/tables/Table.h"

#include <deque>
#include <unordered_map>

namespace game::tables
{

// Rows that are read in portions. Their addresses never change; of rows with equal keys the one that was read last counts.
template<class R, auto... KEYS>
class RowStore
{
public:
    void add(RowReader& reader, std::string_view text)
    {
        R& row = _rows.emplace_back();
        reader.read(text, row);
        _byKey[keyOf(row.*KEYS...)] = &row;
    }
    template<std::same_as<int>... Keys>
    const R* find(Keys... keys) const
    {
        const auto found = _byKey.find(keyOf(keys...));
        return found == _byKey.end() ? nullptr : found->second;
    }
    std::vector<const TBLVO*> all() const
    {
        std::vector<const TBLVO*> all;
        for (const R& row : _rows) all.push_back(&row);
        return all;
    }

private:
    static uint64_t keyOf(int key, int second = 0) { return uint64_t(uint32_t(second)) << 32 | uint32_t(key); }

    std::deque<R> _rows;
    std::unordered_map<uint64_t, const R*> _byKey;
};

// The index of a table that is split into chunks: its columns, and which chunks may hold a key. A key of two numbers is written without a
// mark between them, so "123" stands for 1 and 23 as well as for 12 and 3, and may name several chunks.
class SplitIndex
{
public:
    SplitIndex() = default;
    SplitIndex(std::string_view content, bool hasDetails); // throws if it is damaged

    std::vector<std::string> columns, detailColumns;
    struct Chunk {
        std::string name;
        bool read = false;
    };
    std::vector<Chunk> chunks;
    std::vector<size_t> chunksWith(const std::string& key) const; // indices in `chunks`, the highest first

private:
    std::vector<std::pair<uint64_t, uint32_t>> _keys; // the hash of each key, and the index of a chunk with it; sorted
};

// A large table in chunks. A lookup reads only the chunks that may hold the key, and each of them only once.
template<class R, auto... KEYS>
class SplitTable : public TBLDataModel
{
public:
    using TBLDataModel::TBLDataModel; // takes the path of the index

    Found<R> getItem(Id key) requires(sizeof...(KEYS) == 1) { return key.isNumber() ? find(key.number()) : nullptr; }
    Found<R> getItem(Id first, Id second) requires(sizeof...(KEYS) == 2)
    {
        return first.isNumber() && second.isNumber() ? find(first.number(), second.number()) : nullptr;
    }
    const Columns* columns() const override { return &R::type(); }
    std::vector<const TBLVO*> allRows() override
    {
        if (checkDecode())
            for (auto& chunk : _index.chunks) readChunk(chunk);
        return _rows.all();
    }

protected:
    void decode(std::string_view content) override { _index = SplitIndex(content, hasDetails()); }

    // In some tables the text of a row is followed by its details: rows of another table. `texts` are those of a whole chunk.
    virtual bool hasDetails() const { return false; }
    virtual void readDetails(const std::vector<std::string>& /*columns*/, const std::vector<std::string_view>& /*texts*/) {}

private:
    template<class... Keys>
    const R* find(Keys... keys)
    {
        const R* row = _rows.find(keys...);
        if (row || !checkDecode()) return row;
        for (const size_t chunk : _index.chunksWith((std::to_string(keys) + ...))) {
            readChunk(_index.chunks[chunk]);
            if ((row = _rows.find(keys...))) break;
        }
        return row;
    }
    void readChunk(SplitIndex::Chunk& chunk)
    {
        if (chunk.read) return;
        const auto content = fetch(fileName().substr(0, fileName().find('/') + 1) + chunk.name);
        if (!content) return;
        chunk.read = true;
        RowReader reader(fileName(), R::type(), _index.columns, _texts);
        std::vector<std::string_view> details;
        for (std::string_view rest = *content; !rest.empty();) {
            std::string_view row = takePiece(rest, ">#<");
            if (hasDetails()) {
                details.push_back(row);
                row = takePiece(details.back(), ">%<");
            }
            if (!row.empty()) _rows.add(reader, row);
        }
        if (hasDetails()) readDetails(_index.detailColumns, details);
    }

    SplitIndex _index;
    RowStore<R, KEYS...> _rows;
};

}
