#pragma once
#include "game/mirror/ranks/RankItemVO.h"
#include "game/mirror/state/VOBase.h"

#include <map>

namespace game::ranks
{

// The rows of one rank list that the server has sent so far. Announces TYPE_RANK_CHANGE.
class RankVO : public VOBase
{
public:
    std::string name;
    int itemCount = 0; // of the whole list on the server

    const RankItemVO* at(int place) const; // from 1; null for a place that has not arrived
    int length() const;                    // the last place that has arrived; 0 if none has
    void clear() { _list.clear(); }        // silently

    bool store(const engine::Record& rankListData); // silently; returns whether there was a usable list

private:
    std::map<int, RankItemVO> _list; // by place; not a vector, as a part far down the list may come alone
};

}
