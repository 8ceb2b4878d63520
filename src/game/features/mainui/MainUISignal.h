#pragma once
#include "engine/base/CodedSignal.h"

namespace game::mainui
{

// What the player taps on the main screen. The codes go through the screen's own signal, without a payload.
class MainUISignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_BTN_PLAYER = engine::codesOf("MainUISignal"),
        TYPE_BTN_PLAYER_HEAD,
        TYPE_BTN_HERO,
        TYPE_BTN_BAG,
        TYPE_BTN_SYNTHESIS,
        TYPE_BTN_HOLY_EQUIPMENT,
        TYPE_BTN_SHOP,
        TYPE_BTN_RANKING,
        TYPE_BTN_MAIL,
        TYPE_BTN_SETTING,
        TYPE_BTN_FARM,
        TYPE_BTN_CHALLENGE,
        TYPE_BTN_TEMPLE,
        TYPE_BTN_DREAM,
        TYPE_BTN_TOWER,
        TYPE_BTN_ARENA,
        TYPE_BTN_PERSONAL,
        TYPE_BTN_VIP,
        TYPE_BTN_FIRST_RECHARGE,
        TYPE_BTN_OPEN_SERVER,
        TYPE_BTN_WONDERFUL,
        TYPE_BTN_TREASURE,
        TYPE_BTN_SUNMARK,
        TYPE_BTN_LUCK_TURNTABLE,
        TYPE_BTN_DEEP_SEA_TREASURE,
        TYPE_BTN_LATTICE_BIG_ADVENTURE,
        TYPE_BTN_BUY_COIN,
        TYPE_BTN_BUY_ZUAN_SHI,
        TYPE_BTN_CHAT,
        TYPE_SHOW_REPUTATION,
        TYPE_SHOW_GUIDE,
        TYPE_BTN_ACTIVITY_SHOW, // the activity column has unfolded
    };
};

}
