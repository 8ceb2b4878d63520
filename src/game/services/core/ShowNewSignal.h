#pragma once
#include "engine/base/CodedSignal.h"

namespace game
{

// Shows or removes the red dot on a button of the main screen: true or no payload shows it, false removes it.
class ShowNewSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_NEW_CHAT = engine::codesOf("ShowNewSignal"),
        TYPE_NEW_OPEN_SERVER,
        TYPE_NEW_WONDERFUL,
        TYPE_NEW_SUNMARK,
        TYPE_NEW_FIRST_RECHARGE, // without a payload
        TYPE_NEW_MAIL,
        TYPE_NEW_VIP_REWARD,
        TYPE_NEW_HEROS,
        TYPE_NEW_EMERALD_DREAM,
        TYPE_NEW_SHEN_ZHUANG,
        TYPE_NEW_REPUTATION,
        TYPE_NEW_SAVIOR_TOWER,
        TYPE_NEW_PLAYER,
        TYPE_NEW_TEMPLE_FAITH,
        TYPE_NEW_BAG_FULL,
        TYPE_NEW_LUCKY_TURNTABLE,
        TYPE_NEW_DEEP_SEA_TREASURE,
        TYPE_NEW_LATTICE_BAG_ADVENTURE,
    };
};

}
