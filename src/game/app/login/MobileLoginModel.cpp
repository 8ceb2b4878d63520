/*
 * Sorts the received servers into the lists for the player and picks the one to offer first. The
 * lists hold pointers into the regions of MobileLoginVO, so initRegions() must run again whenever
 * those are emptied or replaced.
 */
#include "game/app/login/MobileLoginModel.h"

#include "game/app/login/MobileLoginVO.h"
#include "game/services/core/Core.h"

namespace game::login
{

void MobileLoginModel::initRegions()
{
    arrRegions.clear();
    arrExperience.clear();
    for (auto entry = _list->regions.rbegin(); entry != _list->regions.rend(); ++entry)
        (Core::isMixChannel && entry->first < 9 ? arrExperience : arrRegions).push_back(&entry->second);
    // Numbers each list by itself from its end: of three entries the first, the newest, gets 3 and
    // the last gets 1. The write goes through the regions because the lists' pointers are const.
    for (const Regions* list : {&arrRegions, &arrExperience})
        for (size_t i = 0; i < list->size(); ++i) _list->regions.at((*list)[i]->hostIdNum).index = int(list->size() - i);
}

const RegionVO* MobileLoginModel::getLastRegion() const
{
    return _list->lastLoginHostId ? _list->getRegionVOByHostID(_list->lastLoginHostId) : nullptr;
}

const RegionVO* MobileLoginModel::getDefaultRegion() const
{
    const RegionVO* last = getLastRegion();
    return last ? last : _list->getRegionVOByHostID(_list->totalHostID);
}

MobileLoginModel::Regions MobileLoginModel::getRegionHaveRole() const
{
    Regions found;
    for (auto entry = _list->regions.rbegin(); entry != _list->regions.rend(); ++entry)
        if (entry->second.player) found.push_back(&entry->second);
    return found;
}

MobileLoginModel::Regions MobileLoginModel::getRegionsByIndex(int tab) const
{
    // With 25 servers, tab 2 gives places 10 to 19 and tab 3 the last five. Tab 4 is empty, as
    // both ends are cut to 25, and tab 0 counts as tab 1.
    const size_t from = std::min(arrRegions.size(), size_t(std::max(tab - 1, 0)) * PAGE), to = std::min(arrRegions.size(), from + PAGE);
    return {arrRegions.begin() + long(from), arrRegions.begin() + long(to)};
}

}
