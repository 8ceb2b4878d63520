#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// The player wants more of an item: the quick-buy dialog opens for it, or a toast says that it cannot be had this way.
class QuickBuySignal : public engine::CommandSignal
{
public:
    enum Code : int {
        TYPE_HERO_ITEM_EXP = 1,
        TYPE_HERO_ITEM_HUN_SHI, // payload: the `upgradeStarItemId` of a hero's star row
        TYPE_ITEM_COMPOSE,      // payload: an item type
        TYPE_PLAYER_EXP,
    };

    void offer(int typeId) { doSignal(TYPE_ITEM_COMPOSE, typeId); }
};

}
