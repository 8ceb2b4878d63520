/*
 * Describes, at compile time, each request the client can send: the server route, the keys under
 * which its arguments travel and what its reply leads to. GatewayService::request finds the row by
 * code and has the arguments turned into a record, the token, following the row's `token` text.
 * When the reply arrives, the row decides whether it is used, what part of it goes out as a
 * GatewayRespSignal and what is kept beside it. The helpers once() and latest() switch on
 * protection against double sending and against overtaken replies while the table is built. The
 * table never changes at run time.
 */
#pragma once
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/RequestCodes.h"

#include <algorithm>
#include <array>

namespace game::network
{

// Only these two values are told apart. A reply with another number, say 501, is dropped by ON_200
// but passes UNLESS_500 and ALWAYS.
struct GatewayType {
    static constexpr int ROUTE_RETURN_OK = 200, ROUTE_RETURN_FAIL = 500; // `code` of a reply
};

// Which replies reach the models and the sender's callback: none if IGNORED or TRACED, else it depends on the reply's `code`. Refusals are
// logged unless the row is IGNORED.
enum When : uint8_t { IGNORED, TRACED, ON_200, UNLESS_500, ALWAYS };

// An aggregate, filled by position: a new field in the middle would shift the values of the rows
// below, so the order of the fields is part of the table's format. Trailing fields that a row
// leaves out take their defaults; one that is skipped before a later one must be written as
// nullptr. The texts are plain pointers to literals, which lets the table be constexpr, and the
// rows live as long as the program, so reply handlers may hold references to them.
struct RequestRow {
    // The key of the search in GatewayService::request, which takes the first match: a second row
    // with the same code would never be reached.
    RequestCodes::Code code;
    // Several codes may share a route and differ in what the reply leads to, as TYPE_ARTIFACT_RISE
    // and TYPE_MAGIC_BOOK_RISE do. The keys behind `once` and `latest` are made from the route,
    // not the code: TYPE_GUIDE_REWARD and TYPE_ACTIVITY_DETAIL_GOT with the same activityId
    // therefore count as the same request, and the second is held back while the first is pending.
    const char* route;
    // Words are separated by exactly one space, and arguments fill the words without "=" from left
    // to right. With "growUpId autoBuy=0" and the single argument 7, the token is {"growUpId": 7,
    // "autoBuy": 0}. Too few or too many arguments make tokenOf throw std::logic_error; so does
    // "*" with any number of arguments but one.
    const char* token; // the key of each argument; "key=value" sends a constant, 0 as a number; "*" sends the only argument without a key
    // Also decides about the sender's callback, not only about the models. Even where the models
    // get nothing, a refusal in a TRACED row is logged and taken back from the tally, while an
    // IGNORED row returns before both.
    When when;
    // An int, so that 0 can mean none; it is cast back to the enum when sent. A row with 0 still
    // calls the sender's callback if `when` lets the reply through. TYPE_GET_ITEM is special: it
    // is not sent if the data are empty.
    int response = 0;             // the GatewayRespSignal code with which the reply reaches the models; 0: none
    // Narrows only what the models get: for TYPE_QUICK_FARM they receive reply["rewardQF"], while
    // the sender's callback receives the whole reply.
    const char* value = nullptr;  // the key of the reply that is passed on; without one the whole reply
    // Looked up in the token, so it must be one of the keys that the row sends. For
    // TYPE_PLAYER_CHANGE_NAME the models get the requested name beside the reply; for
    // TYPE_EMERALD_DREAM_SAO_DANG, with "*", they get both fightMode and fightLevel. If set, it
    // takes the place of the sender's own GatewayRequest::kept in the signal.
    const char* kept = nullptr;   // the argument that is passed on with the reply; "*": all; null: the sender's own GatewayRequest::kept
    // With "prof=profession" and the token {"profession": 3}, the reply gets "prof" set to 3
    // before models and callback see it. It is written at the top level of the reply, so together
    // with `value` the models would not find it; no row sets both.
    const char* copied = nullptr; // "key=argument": writes this argument of the request into the reply, under the key
    // "The same" means equal route and equal token: upgrading hero 5 with another autoBuy is a
    // different request and goes out at once. A request that is held back is dropped silently, and
    // its callback is not called.
    bool once = false;            // the same request is not sent again for 5 seconds or until the reply: a double tap must not pay twice
    // Null: every reply counts. Else a reply is dropped if a later request of this row has been answered already. If an argument is named
    // here, only requests with the same value of it count as later ones.
    const char* latest = nullptr;

    // How many arguments a sender has to give, which is how many tokenOf takes for this row. Words
    // are the spaces plus one, and each "=" marks a constant that the sender does not supply.
    // "scope=CHAT_AREA content" gives 1 + 1 - 1 = 1, "heroId fruitId num" gives 1 + 2 - 0 = 3, and
    // "*" gives 1. A constant that itself contained "=" or a space would spoil the count.
    constexpr size_t argumentCount() const
    {
        // The view is built from a C string, so `token` must not be null; rows without arguments
        // use "".
        const std::string_view keys = token;
        // Without the test for an empty text the formula would give 1. The counts are signed and
        // are converted only after the subtraction, so nothing wraps around on the way.
        return keys.empty() ? 0 : size_t(1 + std::ranges::count(keys, ' ') - std::ranges::count(keys, '='));
    }
    // Tells whether a reply with this code is used at all. It is asked twice: first in the reply
    // handler, so that a reply that would be dropped anyway does not count as the latest one, then
    // in GatewayService::answered, before anything is sent on.
    bool leadsOn(int replyCode) const
    {
        // IGNORED and TRACED match none of the three cases and give false for every code. For 500
        // only ALWAYS is true, so senders in such rows must look at the code in their callback
        // themselves.
        return when == ALWAYS || (when == ON_200 && replyCode == GatewayType::ROUTE_RETURN_OK) ||
               (when == UNLESS_500 && replyCode != GatewayType::ROUTE_RETURN_FAIL);
    }
};

// Marks a row by wrapping it in the table, which spares it from spelling out the defaults of the
// fields before `once`. It changes one field of its own copy, so it can be nested with latest() in
// either order, as for TYPE_PLAYER_CHANGE_NAME.
constexpr RequestRow once(RequestRow row)
{
    row.once = true;
    return row;
}

// Without `about`, all requests of the route compete with each other; the default is a non-null
// pointer, so the check is on. With "isAtk", attack and defence line-ups are compared separately:
// if requests 1 and 3 have isAtk true and 2 has it false, and the reply to 3 comes first, the
// reply to 1 is dropped but the one to 2 still counts.
constexpr RequestRow latest(RequestRow row, const char* about = "")
{
    // Only the pointer is stored, so `about` has to be a literal or other text that outlives the
    // table.
    row.latest = about;
    return row;
}

// Each request: its arguments in the order of sending, and what its replies lead to. Codes without a row cannot be sent.
inline constexpr auto REQUESTS = [] {
    using S = RequestCodes;
    using R = GatewayRespSignal;
    // The element type is given explicitly because it cannot be deduced from nested braces; the
    // length is. To read a row, take TYPE_STRENGTHEN_BTN_STRENGTHEN: its one argument is sent as
    // growUps beside autoBuy 0, any reply goes out whole as TYPE_PLACE_STRENGTHEN_UPGRADE_RETURN,
    // and the growUps that were sent go along as kept. The order of rows has no effect as long as
    // each code occurs once.
    return std::to_array<RequestRow>({
        // What is asked after entering.
        {S::TYPE_QUERY_HEROS, "areasrv.infoHandler.askHeroes", "", ALWAYS},
        {S::TYPE_QUERY_FARM_HEROS, "areasrv.infoHandler.askFarmHeroes", "", ALWAYS},
        {S::TYPE_QUERY_PLAYER_SKIN, "areasrv.infoHandler.askPlayerSkins", "", ALWAYS},
        {S::TYPE_QUERY_BAGS, "areasrv.infoHandler.askBag", "", ALWAYS},
        {S::TYPE_QUERY_INSTANCE, "areasrv.infoHandler.askInstanceInfos", "", ALWAYS},
        {S::TYPE_QUERY_MAILS, "areasrv.infoHandler.askMails", "", ALWAYS},
        {S::TYPE_QUERY_ACTIVITY_GROUPS, "areasrv.infoHandler.askActivityGroups", "", ALWAYS},
        {S::TYPE_QUERY_ACTIVITIES, "areasrv.infoHandler.askActivities", "", ALWAYS},
        {S::TYPE_QUERY_GIFTS, "areasrv.infoHandler.askGifts", "", ALWAYS},
        {S::TYPE_QUERY_GROW_UP, "areasrv.infoHandler.askGrowUps", "", ALWAYS},
        {S::TYPE_QUERY_DAILY_USES, "areasrv.infoHandler.askDailyUses", "", ALWAYS},
        {S::TYPE_QUERY_DAILY_EXCHANGES, "areasrv.infoHandler.askDailyExchanges", "", ALWAYS},
        {S::TYPE_QUERY_INVESTMENTS, "areasrv.infoHandler.askInvestments", "", ALWAYS},
        {S::TYPE_QUERY_TREASURE_BAY_LIMIT, "areasrv.infoHandler.askDailyTBays", "", ALWAYS},

        // The player.
        {S::TYPE_SET_FARM_AUTO_DEPART, "areasrv.playerHandler.setFarmAutoDepart", "farmDepartItems", TRACED},
        {S::TYPE_EQUIPMENT_UP, "areasrv.playerHandler.equipUp", "profession itemId", ON_200, R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN},
        {S::TYPE_EQUIPMENT_DOWN, "areasrv.playerHandler.equipDown", "profession pos", ON_200, R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN},
        {S::TYPE_PLAYER_SKILL_UPGRADE, "areasrv.playerHandler.upgradeSkill", "skillId upgradeCount profession skinId", UNLESS_500,
         R::TYPE_PLAYER_UPGRADE_SKILL_RETURN, nullptr, nullptr, "prof=profession"},
        latest({S::TYPE_PLAYER_CHANGE_PROFESSION, "areasrv.playerHandler.changeProfession", "profession", UNLESS_500,
                R::TYPE_CHANGE_PROFESSION_RETURN, nullptr, nullptr, "prof=profession"}),
        latest({S::TYPE_PLAYER_CHANGE_HEROS, "areasrv.playerHandler.changeFarmHero", "heroIdList", ON_200, R::TYPE_CHANGE_FARM_HEROS}),
        {S::TYPE_QUICK_FARM, "areasrv.playerHandler.quickFarm", "", ON_200, R::TYPE_QUICK_FARM_RETURN, "rewardQF"},
        once({S::TYPE_EQUIPMENT_REFRESH, "areasrv.playerHandler.rebuiltEquip", "itemId lockProp", ALWAYS}),
        {S::TYPE_EQUIPMENT_REFINE, "areasrv.playerHandler.refineEquip", "itemId propName", ALWAYS},
        {S::TYPE_PLAYER_SKIN_USE_SKIN, "areasrv.playerHandler.changeSkin", "skinId", ON_200, R::TYPE_PLAYER_USE_SKIN_RETURN},
        once({S::TYPE_PLAYER_SKIN_SHENG_XING, "areasrv.playerHandler.upgradeSkinLevel", "skinId", ON_200}),
        {S::TYPE_CHANGE_MAP, "areasrv.playerHandler.changeMap", "mapId", ALWAYS, R::TYPE_CHANGE_MAP_RETURN},
        {S::TYPE_PLAYER_CHANGE_HEAD_ICON, "areasrv.playerHandler.changeHeadIcon", "headIcon", ALWAYS, R::TYPE_CHANGE_HEAD_ICON_RETURN},

        // Heroes.
        {S::TYPE_SUMMON_HERO, "areasrv.heroHandler.summonHero", "heroCardId", ALWAYS},
        {S::TYPE_HERO_WEAR_EQUIP, "areasrv.heroHandler.equipUpByPosList", "heroId posList", ALWAYS},
        {S::TYPE_HERO_SKILL_UPGRADE, "areasrv.heroHandler.upgradeSkill", "heroId skillId upgradeCount", UNLESS_500,
         R::TYPE_HERO_UPGRADE_SKILL_RETURN},
        {S::TYPE_HERO_QUALITY_UPGRADE, "areasrv.heroHandler.upgradeQuality", "heroId", ALWAYS, R::TYPE_HERO_QUALITY_UPGRADE_RETURN, nullptr,
         nullptr, "heroId=heroId"},
        {S::TYPE_HERO_USE_HERO_UPGRADE_ITEM, "areasrv.heroHandler.useExpPotion", "heroId expPotionList", ALWAYS},
        once({S::TYPE_HERO_STAR_UPGRADE, "areasrv.heroHandler.upgradeStar", "heroId", ALWAYS, R::TYPE_HERO_UPGRADE_STAR_RETURN, nullptr,
              nullptr, "heroId=heroId"}),
        {S::TYPE_HERO_ZHUAN_SHU_UPGRADE, "areasrv.heroHandler.upgradeWonderLevel", "heroId", ON_200, R::TYPE_HERO_WONDER_UPGRADE_RETURN,
         nullptr, nullptr, "heroId=heroId"},
        {S::TYPE_HERO_WING_UPGRADE, "areasrv.heroHandler.upgradeWingStar", "heroId", ON_200, R::TYPE_HERO_WING_UPGRADE_RETURN, nullptr,
         nullptr, "heroId=heroId"},
        {S::TYPE_HERO_WING_WEAR, "areasrv.heroHandler.changeWingPos", "heroId wingPos", ON_200},
        once({S::TYPE_HERO_ZHUAN_SHU_QUALITY, "areasrv.heroHandler.upgradeWonderQuality", "heroId autoBuy", ON_200,
              R::TYPE_HERO_WONDER_QUALITY_RETURN, nullptr, nullptr, "heroId=heroId"}),
        once({S::TYPE_HERO_WING_QUALITY, "areasrv.heroHandler.upgradeWingQuality", "heroId autoBuy", ON_200,
              R::TYPE_HERO_WING_QUALITY_RETURN, nullptr, nullptr, "heroId=heroId"}),
        {S::TYPE_HERO_USE_DEVIL_FRUIT, "areasrv.heroHandler.upgradeDevilFruit", "heroId fruitId num", TRACED},
        {S::TYPE_HERO_EQUIP_UP_RUNE, "areasrv.heroHandler.equipUpRune", "heroId runes", ON_200},
        {S::TYPE_HERO_EQUIP_DOWN_RUNE, "areasrv.heroHandler.equipDownRune", "heroId posList", ON_200},

        // Items. The gains of decomposing are shown only if GatewayRequest::kept is `true`.
        {S::TYPE_DECOMPOSE_ITEM, "areasrv.itemHandler.departItem", "itemList", UNLESS_500, R::TYPE_GET_ITEM, "getItems"},
        {S::TYPE_USE_ITEM, "areasrv.itemHandler.useItem", "typeId itemCount", ON_200, R::TYPE_USE_ITEM_RETURN},
        {S::TYPE_COMPOSE, "areasrv.itemHandler.composeItem", "composeId itemCount", ON_200, R::TYPE_GET_ITEM, "getItems"},
        {S::TYPE_ITEM_EXCHANGE, "areasrv.itemHandler.exchangeItem", "exchangeId itemCount", ON_200, R::TYPE_ITEM_EXCHANGE_RETURN},
        {S::TYPE_LOCK_ITEM, "areasrv.itemHandler.lockItem", "itemId isLock", ALWAYS},

        // Information.
        {S::TYPE_REQUEST_PLAYER_USE_PROFESSION, "areasrv.infoHandler.askPlayer", "profession", UNLESS_500, R::TYPE_PLAYER_USE_PROFESSION,
         "playerData"},
        {S::TYPE_REQUEST_PLAYER_PROFESSION, "areasrv.infoHandler.askPlayer", "profession", UNLESS_500, R::TYPE_PLAYER_PROFESSION,
         "playerData"},
        {S::TYPE_ARENA_QUERY_LINEUP_1V1, "areasrv.infoHandler.queryPlayer1v1Info", "matcherId", ON_200},
        {S::TYPE_ARENA_QUERY_LINEUP_5V5, "areasrv.infoHandler.queryHero5v5Info", "matcherId", ON_200},
        {S::TYPE_ARENA_QUERY_LINEUP_15V15, "areasrv.infoHandler.queryHero15v15Info", "matcherId", ON_200},
        {S::TYPE_REQUEST_PLAYER_1V1_LINEUP, "areasrv.infoHandler.askPVPPlayer1v1Lineup", "", ON_200,
         R::TYPE_REQUEST_PLAYER_1V1_LINEUP_RETURN},
        {S::TYPE_REQUEST_PLAYER_5V5_LINEUP, "areasrv.infoHandler.askPVPHero5v5Lineup", "", ON_200,
         R::TYPE_REQUEST_PLAYER_5V5_LINEUP_RETURN},
        {S::TYPE_REQUEST_PLAYER_15V15_LINEUP, "areasrv.infoHandler.askPVPHero15v15Lineup", "", ON_200,
         R::TYPE_REQUEST_PLAYER_15V15_LINEUP_RETURN},
        {S::TYPE_REQUEST_LATTICE_ADVENTURE, "areasrv.infoHandler.askGridAdventure", "", IGNORED},

        // Instances. Their battles arrive as pushes; a reply tells the sender if the battle is refused.
        {S::TYPE_FAITH_START, "areasrv.instanceHandler.createInsFaithTemple", "", ALWAYS},
        {S::TYPE_EMERALD_DREAM_GO_BATTLE, "areasrv.instanceHandler.createInsEmeraldDream", "*", ALWAYS},
        once({S::TYPE_EMERALD_DREAM_SAO_DANG, "areasrv.instanceHandler.sweepInsEmeraldDream", "fightMode fightLevel", ALWAYS,
              R::TYPE_EMERALD_DREAM_SWEEP_RETURN, nullptr, "*"}),
        {S::TYPE_CHANGE_EMERALD_DREAM_TEAM, "areasrv.instanceHandler.InsEmeraldDream_ChangeLineup",
         "fightMode fightLevel playerSkin fightHeroes", ALWAYS, R::TYPE_CHANGE_EMERALD_DREAM_TEAM_RETURN},
        {S::TYPE_CHALLENGE_DEMON, "areasrv.instanceHandler.createInsHeartDevil", "fightMode", ALWAYS},
        {S::TYPE_SAVIOR_TOWER_BATTLE, "areasrv.instanceHandler.createInsSaviorTower", "", ALWAYS},
        once({S::TYPE_SAVIOR_TOWER_SAO_DANG, "areasrv.instanceHandler.sweepInsSaviorTower", "", ALWAYS}),
        latest({S::TYPE_ARENA_SET_LINEUP_1V1, "areasrv.instanceHandler.InsPlayer1v1_ChangeLineup", "changeProfession skinId isAtk", ON_200,
                R::TYPE_ARENA_SET_LINEUP_1V1_RETURN, nullptr, nullptr, "isAtk=isAtk"},
               "isAtk"),
        latest({S::TYPE_ARENA_SET_LINEUP_5V5, "areasrv.instanceHandler.InsHero5v5_ChangeLineup", "heroes isAtk", ON_200,
                R::TYPE_ARENA_SET_LINEUP_5V5_RETURN, nullptr, nullptr, "isAtk=isAtk"},
               "isAtk"),
        latest({S::TYPE_ARENA_SET_LINEUP_15V15, "areasrv.instanceHandler.InsHero15v15_ChangeLineup", "heroes isAtk", ON_200,
                R::TYPE_ARENA_SET_LINEUP_15V15_RETURN, nullptr, nullptr, "isAtk=isAtk"},
               "isAtk"),
        {S::TYPE_ARENA_CREATE_INSTANCE_1V1, "areasrv.instanceHandler.createInsPlayer1v1", "matcherId", ALWAYS},
        {S::TYPE_ARENA_CREATE_INSTANCE_5V5, "areasrv.instanceHandler.createInsHero5v5", "matcherId", ALWAYS},
        {S::TYPE_ARENA_CREATE_INSTANCE_15V15, "areasrv.instanceHandler.createInsHero15v15", "matcherId", ALWAYS},

        // Rankings, notes and first kills. Positions count from 1, both ends included.
        {S::TYPE_REQUEST_RANK, "areasrv.rankHandler.queryRank", "rankName fromIdx toIdx", ON_200, R::TYPE_REQUEST_RANK_RETURN},
        {S::TYPE_REQUEST_RANKING_LIST, "areasrv.rankHandler.queryRank", "rankName fromIdx toIdx", ON_200, R::TYPE_RANKING_REQUEST_RETURN,
         "rankListData", "rankName"},
        {S::TYPE_REQUEST_RANK_SECTION, "areasrv.rankHandler.queryRank", "rankName fromIdx toIdx", ON_200,
         R::TYPE_REQUEST_RANK_SECTION_RETURN},
        {S::TYPE_REQUEST_CROSS_RANK, "areasrv.rankHandler.queryCrossRank", "rankName fromIdx toIdx", ALWAYS,
         R::TYPE_REQUEST_CROSS_RANK_RETURN},
        {S::TYPE_REQUEST_NOTE_ITEM, "areasrv.noteHandler.queryNote", "noteName fromIdx toIdx", ON_200, R::TYPE_NOTE_ITEM_RETURN,
         "noteListData"},
        {S::TYPE_ACHIEVEMENT_QUERY, "areasrv.hostAchiveHandler.queryHostAchive", "startHostAchiveId endHostAchiveId rangeHostAchiveId",
         ALWAYS, R::TYPE_ACHIEVEMENT_QUERY_RETURN},

        // The shop.
        {S::TYPE_BUY_BAG_CELL, "areasrv.shopHandler.buyBagCell", "", ALWAYS},
        {S::TYPE_CHEST_MIDAS, "areasrv.shopHandler.chestMidas", "", ALWAYS},
        {S::TYPE_BUY_SKILL_POINT, "areasrv.shopHandler.buySP", "", ALWAYS},
        {S::TYPE_BUY_ITEM, "areasrv.shopHandler.buyItem", "buyIdx buyNum useCoin", ALWAYS},
        {S::TYPE_BUY_INSTANCE_TICKETS, "areasrv.shopHandler.buyInsTemporaryTickets", "instanceName", TRACED},
        {S::TYPE_TREASURE_BUY_DEEP_SEA, "areasrv.shopHandler.buyTreasureBay", "treasureBayIdx openNum", ALWAYS,
         R::TYPE_BUY_DEEP_SEA_RETURN},
        {S::TYPE_TREASURE_BUY_LUCKY, "areasrv.shopHandler.buyTreasureBay", "treasureBayIdx openNum", ALWAYS,
         R::TYPE_BUY_LUCKY_TREASURE_RETURN},

        // Activities and gifts.
        {S::TYPE_GET_GIFT, "areasrv.activityHandler.getGift", "giftId", ON_200},
        once({S::TYPE_VIP_BUY_SUPER_PACKAGE, "areasrv.activityHandler.getRewardActivity", "activityId", ALWAYS}),
        once({S::TYPE_ACTIVITY_DETAIL_GOT, "areasrv.activityHandler.getRewardActivity", "activityId", ALWAYS}),
        once({S::TYPE_GUIDE_REWARD, "areasrv.activityHandler.getRewardActivity", "activityId", ALWAYS}),
        once({S::TYPE_GET_GIFT_BY_CDKEY, "areasrv.activityHandler.getGiftByCDKey", "cdkey", ALWAYS, R::TYPE_GIFT_CDKEY_RETURN}),
        once({S::TYPE_GET_PEN_CODE, "areasrv.activityHandler.getRewardPinCode", "pinCode", ALWAYS, R::TYPE_PEN_CODE_RETURN}),
        {S::TYPE_TREASURE_LATTICE_ADVENTURE, "areasrv.activityHandler.moveStepGridAdventure", "moveNum", ALWAYS,
         R::TYPE_BUY_BIG_ADVENTURE_RETURN},

        // Grow-up lines.
        {S::TYPE_ARTIFACT_RISE, "areasrv.growUpHandler.riseGrowUp", "growUpId autoBuy", ALWAYS, R::TYPE_ARTIFACT_RISE_RETURN},
        {S::TYPE_MAGIC_BOOK_RISE, "areasrv.growUpHandler.riseGrowUp", "growUpId autoBuy", ALWAYS, R::TYPE_MAGIC_BOOK_RISE_RETURN},
        {S::TYPE_REPUTATION_RISE, "areasrv.growUpHandler.riseGrowUp", "growUpId autoBuy=0", IGNORED},
        {S::TYPE_PLAYER_SKIN_UPGRADE_QUALITY, "areasrv.growUpHandler.riseGrowUp", "growUpId autoBuy=0", ON_200},
        {S::TYPE_STRENGTHEN_BTN_STRENGTHEN, "areasrv.growUpHandler.riseGrowUps", "growUps autoBuy=0", ALWAYS,
         R::TYPE_PLACE_STRENGTHEN_UPGRADE_RETURN, nullptr, "growUps"},

        // System, chat and tasks.
        once({S::TYPE_MAIL_GET_ITEM, "areasrv.sysHandler.getMail", "mailId", ALWAYS}),
        {S::TYPE_SAVE_SETTING, "areasrv.sysHandler.setUserSetting", "userSetting", TRACED},
        latest(
            once({S::TYPE_PLAYER_CHANGE_NAME, "areasrv.sysHandler.rename", "name", ON_200, R::TYPE_CHANGE_NAME_RETURN, nullptr, "name"})),
        {S::TYPE_C2S_ECHO, "areasrv.sysHandler.echo", "", IGNORED},
        {S::TYPE_CHAT_INFO, "areasrv.chatHandler.send", "scope=CHAT_AREA content", TRACED},
        {S::TYPE_TASK_GET, "areasrv.taskHandler.getTaskReward", "taskId", IGNORED},
    });
}();

}
