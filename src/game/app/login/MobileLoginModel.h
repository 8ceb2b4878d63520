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

    Regions arrRegions, arrExperience; // arrExperience: the first servers, which some channels keep apart for trying the game

    void initRegions(); // fills both lists with the servers received so far, and numbers them
    const RegionVO* getLastRegion() const;
    const RegionVO* getDefaultRegion() const; // the server used last, else the newest
    Regions getRegionHaveRole() const;
    Regions getRegionsByIndex(int tab) const; // from 1: the first ten, the next ten ...

private:
    engine::Inject<MobileLoginVO> _list;
};

}
