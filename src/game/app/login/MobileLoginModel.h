#pragma once
#include "engine/base/Injector.h"

namespace game::login
{

class MobileLoginVO;
struct RegionVO;

// The servers in the groups and the order in which the player sees them: the newest first.
class MobileLoginModel
{
public:
    using Regions = std::vector<const RegionVO*>;
    static constexpr size_t PAGE = 10;

    Regions arrRegions, arrExperience; // some channels keep the first servers apart, for trying the game

    void initRegions(); // numbers and sorts what the list holds by now
    const RegionVO* getLastRegion() const;
    const RegionVO* getDefaultRegion() const; // the last one, else the newest
    Regions getRegionHaveRole() const;
    Regions getRegionsByIndex(int tab) const; // from 1: the first ten, the next ten ...

private:
    engine::Inject<MobileLoginVO> _list;
};

}
