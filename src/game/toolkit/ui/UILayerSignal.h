#pragma once
#include "engine/base/CodedSignal.h"

#include <map>

namespace game::ui
{

// Opens and closes panels: a panel's code with true opens it, with false closes it. Any module may send these.
class UILayerSignal : public engine::BaseSignal, public engine::Listener
{
public:
    enum Code : int {
        TYPE_UI_LAYER_SHOW = engine::codesOf("UILayerSignal"),
        TYPE_HIDEL_ALL,
        TYPE_SHOW_FARM,
        TYPE_SHOW_PLAYER,
        TYPE_SHOW_PLAYER_HEAD,
        TYPE_SHOW_BAG,
        TYPE_SHOW_HEROS,
        TYPE_SHOW_HERO_DETAIL,
        TYPE_SHOW_HERO_TRAIN,
        TYPE_SHOW_RANKING_LIST,
        TYPE_SHOW_MAIL,
        TYPE_SHOW_TEMPLE_FAITH,
        TYPE_SHOW_ARTIFACT,
        TYPE_SHOW_SHOP,
        TYPE_SHOW_BULLETIN_BOARD,
        TYPE_SHOW_SETTING,
        TYPE_SHOW_VIP,
        TYPE_SHOW_COMPOSE,
        TYPE_SHOW_FIRST_RECHARGE,
        TYPE_SHOW_OPEN_SERVER,
        TYPE_SHOW_WONDERFUL,
        TYPE_SHOW_TREASURE,
        TYPE_SHOW_BUY_SKILL_POINT,
        TYPE_SHOW_BUY_COIN,
        TYPE_SHOW_CHAT,
        TYPE_SHOW_RECHARGE,
        TYPE_SHOW_QUICK_BUY,
        TYPE_SHOW_CHALLENGE,
        TYPE_SHOW_WELCOME,
        TYPE_SHOW_CHANGE_TEAM,
        TYPE_SHOW_QUIT,
        TYPE_SHOW_CHANGE_NAME,
        TYPE_SHOW_REPUTATION,
        TYPE_SHOW_OFFLINE_BATTLE,
        TYPE_SHOW_QUICK_FARM,
        TYPE_SHOW_PRELOAD,
        TYPE_SHOW_WAITING,
        TYPE_SHOW_EMERALD_DREAM_INDEX,
        TYPE_SHOW_EMERALD_DREAM_PREPARE,
        TYPE_SHOW_EMERALD_DREAM_BATTLE,
        TYPE_SHOW_SUNMARK,
        TYPE_SHOW_SAVIOR_TOWER,
        TYPE_SHOW_AREAN_1V1_PREPARE,
        TYPE_SHOW_AREAN_1V1_BATTLE,
        TYPE_SHOW_AREAN_5V5_PREPARE,
        TYPE_SHOW_AREAN_5V5_BATTLE,
        TYPE_SHOW_AREAN_15V15_PREPARE,
        TYPE_SHOW_AREAN_15V15_BATTLE,
        TYPE_SHOW_LUCK_TURNTABLE,
        TYPE_SHOW_DEEP_SEA_TREASURE,
        TYPE_SHOW_LATTICE_BIG_ADVENTURE,
        TYPE_SHOW_GUIDE_REWARD,
        TYPE_SHOW_PERSONAL_CHALLENGES,
    };
    enum { PARAM_RECORD_PREV = 1 };

    void open(Code panel) { dispatch(panel, true); }
    void close(Code panel) { dispatch(panel, false); }
    void dispatch(int code, const engine::Payload& flag);
    // Opens a panel. With PARAM_RECORD_PREV, `previous` opens again once that panel has been closed.
    void dispatch(Code panel, bool flag, int parameter, Code previous);

private:
    std::map<int, int> _previous; // by a panel's code: the panel that opens again when that one closes
};

}
