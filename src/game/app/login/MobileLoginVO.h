#pragma once
#include "game/app/login/RegionVO.h"

#include <map>

namespace game::login
{

// The game servers, as the pages of the list bring them.
class MobileLoginVO
{
public:
    int totalPage = 0;
    int lastLoginHostId = 0;         // host id of the server that the account chose last; 0: none
    int totalHostID = 0;             // the highest host id, which is the newest server's
    std::map<int, RegionVO> regions; // by host id

    int nextIndex() const { return _pagesRead + 1; } // the page to ask for
    bool isComplete() const { return totalPage && _pagesRead >= totalPage; }

    bool parser(const engine::Record& page); // false if the page cannot be used
    const RegionVO* getRegionVOByHostID(int id) const;

private:
    int _pagesRead = 0;
};

}
