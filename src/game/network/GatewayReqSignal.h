/*
 * Carries one request at a time from its sender to the command that passes it to the gateway.
 * send() stores the code and the request in the signal itself and then dispatches without a
 * payload. GatewayRequestCmd reads both fields back, holds a gift back if a limit is not met, and
 * hands everything else to GatewayService.
 */
#pragma once
#include "engine/base/Payload.h"
#include "engine/base/Signal.h"

namespace game::network
{

// What a request carries beside its code.
struct GatewayRequest {
    std::vector<engine::Record> arguments;
    // A row with ON_200 leads on only for the reply code 200, and one with UNLESS_500 for any code
    // but 500, so an answer that must hear of a 500 needs a row with ALWAYS.
    engine::Callback<const engine::Record&> answer; // called with the reply, when the request's row says so
    // Used when the request's row names no argument in its own `kept`; otherwise that argument
    // comes back instead.
    engine::KeptPayload kept;                       // comes back beside the reply
};

// Asks the game server for something. Which arguments a code takes, where it goes and what follows is its row in
// GatewayRequests.cpp.
//   _requests->send(GatewayReqSignal::TYPE_REQUEST_RANK, {InstType::FAITH_TEMPLE, 1, 50});
//   _requests->send(GatewayReqSignal::TYPE_BUY_BAG_CELL, {}, {this, &BagMediator::buyBagCellReturn});
class GatewayReqSignal : public engine::Signal<>
{
public:
    // The values count up from 1 without a gap, so TYPE_QUERY_HEROS is 2 and the last code is 120.
    // A code put in the middle shifts the number of each one after it.
    enum Code : int {
        TYPE_CLOSE_SOCKET = 1,
        TYPE_QUERY_HEROS,
        TYPE_QUERY_FARM_HEROS,
        TYPE_QUERY_PLAYER_SKIN,
        TYPE_QUERY_BAGS,
        TYPE_QUERY_INSTANCE,
        TYPE_QUERY_MAILS,
        TYPE_QUERY_ACTIVITY_GROUPS,
        TYPE_QUERY_ACTIVITIES,
        TYPE_QUERY_GIFTS,
        TYPE_QUERY_GROW_UP,
        TYPE_QUERY_DAILY_USES,
        TYPE_QUERY_DAILY_EXCHANGES,
        TYPE_QUERY_INVESTMENTS,
        TYPE_QUERY_TREASURE_BAY_LIMIT,
        TYPE_EQUIPMENT_UP,
        TYPE_EQUIPMENT_DOWN,
        TYPE_DECOMPOSE_ITEM,
        TYPE_REQUEST_PLAYER_USE_PROFESSION,
        TYPE_REQUEST_PLAYER_PROFESSION,
        TYPE_SUMMON_HERO,
        TYPE_HERO_WEAR_EQUIP,
        TYPE_PLAYER_SKILL_UPGRADE,
        TYPE_HERO_SKILL_UPGRADE,
        TYPE_HERO_QUALITY_UPGRADE,
        TYPE_HERO_USE_HERO_UPGRADE_ITEM,
        TYPE_HERO_STAR_UPGRADE,
        TYPE_HERO_ZHUAN_SHU_UPGRADE,
        TYPE_HERO_WING_UPGRADE,
        TYPE_HERO_WING_WEAR,
        TYPE_HERO_ZHUAN_SHU_QUALITY,
        TYPE_HERO_WING_QUALITY,
        TYPE_HERO_USE_DEVIL_FRUIT,
        TYPE_FAITH_START,
        TYPE_REQUEST_RANK,
        TYPE_REQUEST_CROSS_RANK,
        TYPE_REQUEST_RANKING_LIST,
        TYPE_REQUEST_NOTE_ITEM,
        TYPE_PLAYER_CHANGE_PROFESSION,
        TYPE_PLAYER_CHANGE_HEROS,
        TYPE_MAIL_GET_ITEM,
        TYPE_QUICK_FARM,
        TYPE_SET_PEAK_POINT,
        TYPE_BUY_BAG_CELL,
        TYPE_CHEST_MIDAS,
        TYPE_BUY_SKILL_POINT,
        TYPE_VIP_REWARD,
        TYPE_EXCHANGE_EQUIP_QUALITY_5_CARD,
        TYPE_EXCHANGE_EQUIP_QUALITY_6_CARD,
        TYPE_EXCHANGE_HERO_EQUIP_CARD,
        TYPE_USE_ITEM,
        TYPE_CHAT_INFO,
        TYPE_SAVE_SETTING,
        TYPE_BUY_INSTANCE_TICKETS,
        TYPE_EQUIPMENT_REFRESH,
        TYPE_EQUIPMENT_REFINE,
        // Only the first argument is sent. The six after it are the limits that checkGetLimit()
        // reads by position, and the command cuts them off. With a first limit of 30, a player of
        // level 20 gets a notice and no request goes out.
        TYPE_GET_GIFT,
        TYPE_GET_GIFT_BY_CDKEY,
        TYPE_GET_PEN_CODE,
        TYPE_COMPOSE,
        TYPE_RISE_GROW_UP,
        TYPE_ARTIFACT_RISE,
        TYPE_MAGIC_BOOK_RISE,
        TYPE_REPUTATION_RISE,
        TYPE_BUY_ITEM,
        TYPE_EMERALD_DREAM_GO_BATTLE,
        TYPE_EMERALD_DREAM_SAO_DANG,
        TYPE_ACHIEVEMENT_QUERY,
        TYPE_TREASURE_BUY,
        TYPE_TREASURE_BUY_DEEP_SEA,
        TYPE_TREASURE_BUY_LUCKY,
        TYPE_TREASURE_HALLOWEEN_OPEN_BOX,
        TYPE_HALLOWEEN_USE_CANDY,
        TYPE_WONDERFUL_GOT,
        TYPE_HALLOWEEN_GOT,
        TYPE_PLAYER_CHANGE_NAME,
        TYPE_SHARING_TO_FRIENTS_GOT,
        TYPE_UPDATE_ANNOUNCEMENT_GOT,
        TYPE_UPGRADE_PACKS_GOT,
        TYPE_ACTIVITY_DETAIL_GOT,
        TYPE_GUIDE_REWARD,
        TYPE_INVESTMENT_BUY,
        TYPE_INVESTMENT_GET_REWARD,
        TYPE_STRENGTHEN_BTN_STRENGTHEN,
        TYPE_CHALLENGE_DEMON,
        TYPE_CHALLENGE_HELL,
        TYPE_CHALLENGE_HELL_RESET,
        TYPE_CHALLENGE_HELL_REBORN,
        TYPE_ITEM_EXCHANGE,
        TYPE_SET_PLAYER_SYS_BUFF,
        TYPE_C2S_ECHO,
        TYPE_LOCK_ITEM,
        TYPE_SAVIOR_TOWER_BATTLE,
        TYPE_SAVIOR_TOWER_SAO_DANG,
        TYPE_ARENA_QUERY_LINEUP_1V1,
        TYPE_ARENA_QUERY_LINEUP_5V5,
        TYPE_ARENA_QUERY_LINEUP_15V15,
        // The set and create codes of the three sizes are not evenly spaced: 98 and 99 for 1v1,
        // 100 and 102 for 5v5, 101 and 103 for 15v15. Pick them by name, not by adding an offset.
        TYPE_ARENA_SET_LINEUP_1V1,
        TYPE_ARENA_CREATE_INSTANCE_1V1,
        TYPE_ARENA_SET_LINEUP_5V5,
        TYPE_ARENA_SET_LINEUP_15V15,
        TYPE_ARENA_CREATE_INSTANCE_5V5,
        TYPE_ARENA_CREATE_INSTANCE_15V15,
        TYPE_PLAYER_SKIN_USE_SKIN,
        TYPE_PLAYER_SKIN_SHENG_XING,
        TYPE_PLAYER_SKIN_UPGRADE_QUALITY,
        TYPE_VIP_BUY_SUPER_PACKAGE,
        TYPE_CHANGE_MAP,
        TYPE_PLAYER_CHANGE_HEAD_ICON,
        TYPE_TASK_GET,
        TYPE_SET_FARM_AUTO_DEPART,
        TYPE_CHANGE_EMERALD_DREAM_TEAM,
        TYPE_REQUEST_RANK_SECTION,
        TYPE_REQUEST_PLAYER_1V1_LINEUP,
        TYPE_REQUEST_PLAYER_5V5_LINEUP,
        TYPE_REQUEST_PLAYER_15V15_LINEUP,
        TYPE_TREASURE_LATTICE_ADVENTURE,
        TYPE_REQUEST_LATTICE_ADVENTURE,
        TYPE_HERO_EQUIP_UP_RUNE,
        TYPE_HERO_EQUIP_DOWN_RUNE,
    };

    // 0 matches no code, as they begin at 1, so it means that send() has not run yet.
    int type = 0;
    // There is one slot for all senders, and the next send() overwrites it. A listener that
    // changes the request or needs it later must copy it, as GatewayRequestCmd does before it
    // drops the limits.
    GatewayRequest obj;

    void send(Code code, std::vector<engine::Record> arguments = {}, engine::Callback<const engine::Record&> answer = {},
              engine::Payload kept = {})
    {
        type = code;
        // Replaces all three parts, so a request without an answer does not inherit the callback
        // of the one before.
        obj = {std::move(arguments), std::move(answer), std::move(kept)};
        // Comes last, because listeners get no payload and read `type` and `obj` from the signal.
        dispatch();
    }
};

}
