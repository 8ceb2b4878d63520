#pragma once
#include "game/mirror/ranks/RankItemVO.h"
#include "game/mirror/state/VOBase.h"

#include <map>

namespace game::ranks
{

// The places of one rank list that the server has told so far. Announces TYPE_RANK_CHANGE.
class RankVO : public VOBase
{
public:
    std::string name;
    int itemCount = 0; // of the whole list on the server

    const RankItemVO* at(int place) const; // from 1; null for a place that has not arrived
    int length() const;                    // the highest place that has
    void clear() { _list.clear(); }        // tells nobody

    bool store(const engine::Record& rankListData); // silently; whether it had rows to tell of

private:
    std::map<int, RankItemVO> _list; // by place, so that a far place costs one row
};

}
