/*
 * Folds one page of the server list after another into a map by host id, and counts the pages
 * used, from which nextIndex and isComplete tell whether and what to ask for next.
 */
#include "game/app/login/MobileLoginVO.h"

namespace game::login
{

using engine::Record;

bool MobileLoginVO::parser(const Record& page)
{
    const int pages = page["totPage"].integer();
    // A refused page is not counted, so nextIndex still names it. A page without servers is
    // refused only while no server is known.
    if (!page["success"].truth() || pages < 1 || (regions.empty() && !page["servers"].size())) return false;
    ++_pagesRead;
    totalPage = page["servers"].size() ? pages : _pagesRead; // an empty page is the last one, whatever its `totPage` says
    lastLoginHostId = page["lastLoginHostId"].integer();
    for (const Record& server : page["servers"].items()) {
        const int id = server["hostId"].integer();
        regions[id].parser(server);
        totalHostID = std::max(totalHostID, id);
    }
    return true;
}

const RegionVO* MobileLoginVO::getRegionVOByHostID(int id) const
{
    const auto found = regions.find(id);
    return found == regions.end() ? nullptr : &found->second;
}

}
