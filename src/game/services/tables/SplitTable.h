#pragma once
#include "game/services/tables/Table.h"

#include <deque>
#include <unordered_map>

namespace game::tables
{

// Rows that arrive in portions. Each stays where it is; of rows with equal keys the one that came last counts.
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

// The index of a table that lies in a folder of chunks: its columns, and the chunks that may hold a key. The file writes two
// numbers of a key without a mark between them, so one text can stand for several keys and name several chunks.
class SplitIndex
{
public:
    SplitIndex() = default;
    SplitIndex(std::string_view content, bool hasDetails); // throws where it is damaged

    std::vector<std::string> columns, detailColumns;
    struct Chunk {
        std::string name;
        bool read = false;
    };
    std::vector<Chunk> chunks;
    std::vector<size_t> chunksWith(const std::string& key) const; // the last named first

private:
    std::vector<std::pair<uint64_t, uint32_t>> _keys; // hashes, sorted
};

// A large table, of which each lookup reads only the chunk that holds the key, once.
template<class R, auto... KEYS>
class SplitTable : public TBLDataModel
{
public:
    using TBLDataModel::TBLDataModel; // the path of the index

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

    // A row of a chunk may bring rows of another table behind its own text.
    virtual bool hasDetails() const { return false; }
    virtual void readDetails(const std::vector<std::string>& /*columns*/, std::string_view /*texts*/) {}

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
        for (std::string_view rest = *content; !rest.empty();) {
            std::string_view row = takePiece(rest, ">#<"), details;
            if (hasDetails()) {
                details = row;
                row = takePiece(details, ">%<");
            }
            if (!row.empty()) _rows.add(reader, row);
            if (!details.empty()) readDetails(_index.detailColumns, details);
        }
    }

    SplitIndex _index;
    RowStore<R, KEYS...> _rows;
};

}
