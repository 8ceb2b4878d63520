/*
 * Reads the index of a split table and tells which chunks may hold a key. The constructor collects
 * pairs of key hash and chunk index and sorts them, which the binary search in chunksWith() relies
 * on.
 */
#include "game/services/tables/SplitTable.h"

#include <algorithm>
#include <stdexcept>

namespace game::tables
{

static std::vector<std::string> names(std::string_view list)
{
    std::vector<std::string> all;
    while (!list.empty()) all.emplace_back(takePiece(list, "|^|"));
    return all;
}

SplitIndex::SplitIndex(std::string_view content, bool hasDetails)
{
    columns = names(takePiece(content, ">!<"));
    if (hasDetails) detailColumns = names(takePiece(content, ">!<"));
    std::string_view groups = takePiece(content, ">!<");
    std::map<std::string_view, uint32_t> known; // indices in `chunks`, by name: several groups may name the same chunk
    if (groups.empty()) throw std::runtime_error("the index names no chunks behind its columns");
    while (!groups.empty()) {
        // A group is a chunk's name, ">k<" and its keys joined by "|^|". Without keys it is passed
        // over, and it adds no chunk.
        std::string_view group = takePiece(groups, ">v<");
        const std::string_view chunk = takePiece(group, ">k<");
        std::string_view keys = takePiece(group, ">k<");
        if (keys.empty()) continue;
        const auto [index, isNew] = known.try_emplace(chunk, uint32_t(chunks.size()));
        if (isNew) chunks.push_back({std::string(chunk)});
        while (!keys.empty()) _keys.emplace_back(std::hash<std::string_view>()(takePiece(keys, "|^|")), index->second);
    }
    std::sort(_keys.begin(), _keys.end());
}

// Two keys with the same hash cost at most a needless chunk read, because SplitTable looks for the
// row by its real key afterwards.
std::vector<size_t> SplitIndex::chunksWith(const std::string& key) const
{
    std::vector<size_t> found;
    const uint64_t wanted = std::hash<std::string_view>()(key);
    // UINT32_MAX puts the search behind the last pair with this hash; walking back from there
    // gives the highest chunk first.
    auto end = std::upper_bound(_keys.begin(), _keys.end(), std::pair(wanted, UINT32_MAX));
    while (end != _keys.begin() && std::prev(end)->first == wanted) {
        --end;
        found.push_back(end->second);
    }
    return found;
}

}
