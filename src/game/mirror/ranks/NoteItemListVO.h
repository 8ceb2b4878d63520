#pragma once
#include "game/mirror/state/VOBase.h"

namespace game::ranks
{

// A feed of recent wins, as the server sent it. Announces TYPE_RANK_CHANGE with every reply, changed or not.
class NoteItemListVO : public VOBase
{
public:
    engine::Record list; // of rows with playerName, reserve_int1 (an item type) and reserve_int2 (how many)

    void parse(const engine::Record& noteListData) override
    {
        list = noteListData["noteList"];
        changed(VOSignal::TYPE_RANK_CHANGE);
    }
};

}
