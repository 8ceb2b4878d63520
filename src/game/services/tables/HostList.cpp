/*
 * Checks a server id against a comma-separated list of ids and ranges. Reading goes on after a
 * match, because a damaged piece further on still turns the answer to false.
 */
#include "game/services/tables/HostList.h"

#include "engine/base/Log.h"
#include "game/services/tables/Table.h"

namespace game::tables
{

bool hasHost(std::string_view list, std::string_view hostId)
{
    const Id host(hostId);
    bool found = false;
    for (std::string_view rest = list; !rest.empty();) {
        const std::string_view piece = rest.substr(0, rest.find(','));
        rest.remove_prefix(std::min(rest.size(), piece.size() + 1));
        const size_t hyphen = piece.find('-');
        if (hyphen == piece.npos) {
            // Single ids are compared as text, ranges as numbers.
            found |= piece == hostId;
            continue;
        }
        const int first = leadingInteger(piece), last = leadingInteger(piece.substr(hyphen + 1));
        // Both "5-3" and "1-2-3" end here.
        if (piece.find('-', hyphen + 1) != piece.npos || last < first) {
            engine::Log::warning("table: \"", piece, "\" in a list of servers is not a range");
            return false;
        }
        found |= host.isNumber() && host.number() >= first && host.number() <= last;
    }
    return found;
}

}
