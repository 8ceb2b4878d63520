/*
 * Plays the server's part towards the client's picture of the player: it pushes messages, answers
 * requests and turns the loop, then checks the values kept, the signals sent and the requests made
 * in return. Login data comes first and names the profession in use, and the answer about that
 * profession then fills in power, skills and equipment. Later pushes change single values, while
 * answers may be late, failed or overtaken by a push. Listeners collect signal codes until take()
 * empties them, and `asked` gathers requests as text until a test clears it. Core is static and
 * outlives a test, so a flag set there must be put back.
 */
#include "engine/base/Clock.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/core/UtilitySignal.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/TipTables.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::player;
using R = network::GatewayRespSignal;
using S = network::GatewayReqSignal;

namespace
{

// Starts with tables but without a player; tests that need one call enter(). The VIP table has no
// row for level 2, and its highest level, 3, equals MaxVipLevel.
struct PlayerTest : GameState {
    PlayerTest()
        : GameState({{"VipDetail.json", "id quickFarmTickets skillPointTickets midasTickets\n 0 1 1 1\n 1 2 3 4\n 3 5 5 5"},
                     {"DefineConst.json", R"({"MaxVipLevel": 3})"},
                     {"skills/skill_index", "id skillName\n 5 slash"}})
    {
    }
    PlayerVO& player = get<PlayerVO>();

    // Logs in with profession 12, whose whole power is the powerCure of 100, and with item 77 worn
    // at place 3. The second piece has neither id nor place, so the tests also run with an
    // incomplete entry in the list.
    void enter()
    {
        push("onInitData", R"({"data": {"profession": 12, "name": "甲", "level": 9, "vip": 1, "gold": 50, "coin": 0, "createTime": 5000,
            "jsonData": {"useCount_QF": 1, "curCoinCredit": 7}}})");
        reply(R::TYPE_PLAYER_USE_PROFESSION, R"({"profession": 12, "powerCure": 100, "skillIdQ": 5, "skillLevelQ": 4,
            "equips": [{"type": 41, "typeId": 9, "itemId": 77, "info": {"pos": 3}}, {"type": 41}]})");
    }
};

}

TEST_F(PlayerTest, EntersTheGameWithTheProfessionInUse)
{
    std::string told;
    // Notes the events as words in one string, so that their order is checked along with their
    // content.
    get<PlayerSignal>().add(this, [&](int code, const Payload& payload) {
        if (code == PlayerSignal::TYPE_PROFESSION_CHANGE) told += text("profession ", payload.as<ProfessionVO>()->profession, " ");
        if (code == PlayerSignal::TYPE_PLAYER_DATA_INITED) told += text("inited ", player.name(), " ");
        if (code == VOSignal::TYPE_LEVEL) told += text("level ", payload.as<EmpiricalValueVO>()->level(), " ");
    });
    Heard heard(player.signal);
    push("onInitData", R"({"data": {"profession": 12, "name": "甲", "level": 9}})");
    ASSERT_TRUE(player.useProf());
    EXPECT_EQ(player.useProf()->profession, 0) << "empty until the server has answered";
    // The login data holds nothing about the profession beyond its number, so the client asks for
    // it.
    EXPECT_EQ(asked, text(int(S::TYPE_REQUEST_PLAYER_USE_PROFESSION), "[12] "));

    asked.clear();
    // An update for another profession overtakes the reply. It creates a record for 13, which must
    // not be taken for a complete one: 13 is still asked for below.
    push("onUpdatePlayerData", R"({"player": {"profession": 13, "skinId": 1300}})"); // has few of the profession's values
    reply(R::TYPE_PLAYER_USE_PROFESSION, R"({"profession": 12, "powerCure": 100})");
    // The level is told at once from the login data. The profession and the end of the login are
    // told only after the reply, when listeners can read a filled profession.
    EXPECT_EQ(told, "level 9 profession 12 inited 甲 ");
    // The two professions not in use are asked for once the one in use has come. Other requests
    // may follow, so only the beginning is compared.
    EXPECT_TRUE(asked.starts_with(text(int(S::TYPE_REQUEST_PLAYER_PROFESSION), "[11] ", int(S::TYPE_REQUEST_PLAYER_PROFESSION), "[13] ")))
        << asked;
    EXPECT_EQ(player.calcPower(), 100);
    EXPECT_EQ(std::ranges::count(heard.take(), int(VOSignal::TYPE_PLAYER_CHANGE_USE_PROFESSION)), 1);
}

TEST_F(PlayerTest, TellsTheChannelOfTheRoleAndItsLevels)
{
    Heard channel(get<UtilitySignal>());
    push("onInitData", R"({"data": {"profession": 12, "name": "甲", "level": 9, "vip": 1, "gold": 50, "createTime": 5000}})");
    EXPECT_EQ(channel.take(), Codes{UtilitySignal::TYPE_ENTER_GAME}) << "not of levels before it knows the role";
    EXPECT_EQ(Core::submitGameData.roleLevel + Core::submitGameData.roleName, "9甲");
    // The server sends milliseconds and the channel gets seconds: 5000 becomes 5.
    EXPECT_EQ(Core::submitGameData.createTime, 5u);
    EXPECT_EQ(text(Core::submitGameData.vip, " ", Core::submitGameData.moneyNum), "1 50");

    // Clears what an earlier test may have left in the static data, so that a later time proves
    // that it was set by this push.
    Core::submitGameData.levelUpTime = 0;
    std::string levels; // as the channel hears of them
    // Reads Core from within the signal. The new level must be stored before the signal goes out,
    // or the channel would hear the old one.
    get<UtilitySignal>().add(this, [&](int, const Payload&) { levels += Core::submitGameData.roleLevel + " "; });
    push("onPlayerLevelUpgrade", R"({"maxExp": 500, "level": 10})");
    EXPECT_GT(Core::submitGameData.levelUpTime, Core::submitGameData.createTime);
    EXPECT_EQ(channel.take(), Codes{UtilitySignal::TYPE_LEVEL_UP});
    // The channel knows a single level, the sum of both: 10 + 3 gives 13.
    push("onPlayerPeakLevelUpgrade", R"({"peakLevel": 3, "maxPeakExp": 1})");
    EXPECT_EQ(levels, "10 13 ");

    // With this flag the same login data is reported as a new role instead of an entry into the
    // game.
    Core::firstEnterGame = true;
    // Drops the signal of the peak level, which would otherwise stand before the one expected
    // below.
    channel.take();
    push("onInitData", R"({"data": {"profession": 12}})");
    EXPECT_EQ(channel.take(), Codes{UtilitySignal::TYPE_CREATE_ROLE});
    // Core is shared by the tests, so a flag left on would make later logins look like new roles.
    Core::firstEnterGame = false;
}

TEST_F(PlayerTest, ANewLevelBringsItsLimits)
{
    enter();
    push("onPlayerLevelUpgrade", R"({"maxExp": 500, "level": 10})");
    // The limit of the experience comes with the push itself, so it changes together with the
    // level.
    EXPECT_EQ(player.expValue.maxValue(), 500);
    push("onPlayerPeakLevelUpgrade", R"({"peakLevel": 3, "maxPeakExp": 1})");
    EXPECT_EQ(player.skillLevel->skillMaxLevel(), 143);
}

TEST_F(PlayerTest, AnUpdateWithoutAProfessionIsForTheOneInUse)
{
    // Nothing is kept of an update that comes before the login, not even a value that belongs to
    // the player and not to a profession.
    push("onUpdatePlayerData", R"({"player": {"profession": 11, "honor": 5}})");
    EXPECT_EQ(player.honor(), 0) << "no player has entered yet";
    enter();
    // Power and honor go to the player in use when the profession is 0. The new powerCure replaces
    // the old 100 and is not added to it, hence 150.
    push("onUpdatePlayerData", R"({"player": {"profession": 0, "honor": 5, "powerCure": 150, "skinId": 1201,
        "equips": [{"type": 41, "typeId": 1, "info": {"pos": 4}}]}})");
    EXPECT_EQ(player.power(), 150);
    EXPECT_EQ(player.honor(), 5);
    EXPECT_EQ(player.useProf()->profession, 12);
    EXPECT_EQ(player.prof12SkinId(), 0) << "0 names no profession: neither skin nor equipment follow";
    EXPECT_TRUE(player.equipment(12)->getEquipItemByPos(4)->empty());
}

TEST_F(PlayerTest, UpdatesTheProfessionThatTheServerNames)
{
    enter();
    // Profession 13 has not been heard of since the login, so this update also has to create it.
    // The profession in use remains 12.
    push("onUpdatePlayerData", R"({"player": {"profession": 13, "skinId": 1302, "prof13SkinId": 1309, "skillIdQ": 5, "skillLevelQ": 8}})");
    ASSERT_TRUE(player.profession(13));
    EXPECT_EQ(player.getSkinIDByProfession(13), 1302) << "skinId counts more than prof13SkinId";
    EXPECT_EQ(player.skillLevel->skillLevel(1), 8);
    for (const int other : {11, 12}) {
        // The number is put together from text: for 11 the skinId reads 1105, which is 11 * 100 +
        // 5.
        push("onUpdatePlayerData", text(R"({"player": {"profession": )", other, R"(, "skinId": )", other, "05}}"));
        EXPECT_EQ(player.getSkinIDByProfession(other), other * 100 + 5);
    }
    // A number that is no profession creates no record.
    push("onUpdatePlayerData", R"({"player": {"profession": 99}})");
    EXPECT_FALSE(player.profession(99));
}

TEST_F(PlayerTest, AnUpdateBringsMapCountsAndSkins)
{
    enter();
    push("onUpdatePlayerData", R"({"player": {"profession": 12, "mapId": 1003, "dailyUses": [{"typeId": 7, "useCount": 2}],
        "dailyExchanges": [{"exchangeId": 7, "useCount": 4}], "skinList": {"skins": [{"skinId": 1201, "level": 5}]}}})");
    // One string holds map 1003, then 2 uses, 4 exchanges and 1 skin.
    EXPECT_EQ(text(player.mapId(), " ", player.dailyUseLst->getUseCount(7), player.dailyExchangeLst->getUseCount(7),
                   player.skinList.skinList(12).size()),
              "1003 241");
}

TEST_F(PlayerTest, ThePowerIsThatOfTheProfessionInUse)
{
    enter();
    // The message lacks powerCure, so the 100 from the login stays: 100 + 7 + 4 = 111. Unlike in
    // onUpdatePlayerData, the part that is sent here belongs wholly to the profession in use.
    push("onPlayerFightPropChanged", R"({"player": {"profession": 0, "powerDamage": 7, "powerResist": 4}})");
    EXPECT_EQ(player.power(), 111) << "0 is the one in use";
    EXPECT_EQ(text(player.calcPlayerPower(12), " ", player.calcPlayerAttack(12), " ", player.calcPlayerDefense(12)), "111 7 4");
    // Beyond the range of 32 bits: 9000000000 + 0 + 100. A sum in int would overflow.
    push("onPlayerFightPropChanged", R"({"player": {"profession": 12, "powerDamage": 9000000000, "powerResist": 0}})");
    EXPECT_EQ(player.power(), 9000000100);

    // Makes 13 known without any power, so that the switch below has a record to go to.
    push("onUpdatePlayerData", R"({"player": {"profession": 13}})");
    // A refused change names the new profession too; the code decides, not the name.
    reply(R::TYPE_CHANGE_PROFESSION_RETURN, R"({"code": 500, "prof": 13})");
    EXPECT_EQ(player.useProf()->profession, 12);
    reply(R::TYPE_CHANGE_PROFESSION_RETURN, R"({"code": 200, "prof": 13})");
    EXPECT_EQ(player.useProf()->profession, 13);
    EXPECT_EQ(player.power(), 0) << "that of the profession now in use";
}

TEST_F(PlayerTest, AnAnswerRaisesTheSkillsThatItNames)
{
    enter();
    reply(R::TYPE_PLAYER_UPGRADE_SKILL_RETURN,
          R"({"prof": 12, "skillLevelA": 9, "skillLevelQ": 6, "skillLevelW": 1, "skillLevelE": 2, "skillLevelR": 3})");
    std::string levels;
    // The levels stand in the order A, Q, W, E, R. The answer offers 9 for A, which is left at 0,
    // while the other four take the values sent.
    for (const SkillVO* skill : player.useProf()->skills()) levels += text(skill->skillLevel());
    EXPECT_EQ(levels, "06123") << "the plain attack cannot be trained";
}

TEST_F(PlayerTest, EachAmountHasItsPush)
{
    Heard price(get<BagCells>().getItemCoin()->signal);
    // Builds route and message from the key: "peakExp" gives onPeakExpChanged with {"peakExp": 2}.
    // Each amount is different, so the string "12345" shows that none has landed in another's
    // field.
    for (int amount = 0; const char* key : {"exp", "peakExp", "coin", "gold", "skillPoint"})
        push(text("on", char(std::toupper(*key)), key + 1, "Changed"), text("{\"", key, "\": ", ++amount, "}"));
    EXPECT_EQ(text(player.expValue.value(), player.expValue.peakValue(), player.money->sliverCoin(), player.money->diamonds(),
                   player.skillPoint()),
              "12345");
    EXPECT_EQ(price.take(), Codes{VOSignal::TYPE_SLIVER_COIN}) << "prices show whether the silver suffices";
}

TEST_F(PlayerTest, KeepsWhatAMessageLacksOrSpoils)
{
    enter();
    // One message mixes values to refuse with one to accept. An empty name, map 0 and a gold that
    // is no number leave the old values, yet bagNum is still taken.
    push("onPlayerBaseInfoChanged", R"({"player": {"name": "", "mapId": 0, "gold": "many", "bagNum": 40}})");
    push("onCoinChanged", R"({"coin": null})");
    EXPECT_EQ(player.name(), "甲");
    EXPECT_EQ(Core::roleName, "甲");
    EXPECT_EQ(player.mapId(), -1);
    EXPECT_EQ(player.money->diamonds(), 50);
    EXPECT_EQ(player.bagCount(), 40);

    Heard heard(player.signal);
    // Two equal successes and a failure. The map changes at once, but its signal waits about a
    // second, and the two successes give one signal between them.
    for (const char* answer : {R"({"code": 200, "mapId": 1002})", R"({"code": 200, "mapId": 1002})", R"({"code": 500, "mapId": 1003})"})
        reply(R::TYPE_CHANGE_MAP_RETURN, answer);
    EXPECT_EQ(player.mapId(), 1002);
    loop.turn(0.9);
    EXPECT_EQ(heard.take(), Codes{});
    loop.turn(0.2);
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_MAP_CHANGE});

    // The list kept with the request holds the portrait before and the one chosen. The failed
    // answer names no portrait, so the 7 comes from there.
    reply(R::TYPE_CHANGE_HEAD_ICON_RETURN, R"({"code": 500})", Record::list({7, 0}));
    EXPECT_EQ(player.headIcon(), 7);
    EXPECT_NE(get<AlertMsg>().content.find("更换头像失败!"), std::string::npos);
    std::string notice;
    get<network::SessionSignal>().add(this, [&](int, const Payload& payload) { notice = payload.text(); });
    // The message gives the new total; the notice tells the difference, here 12 - 0.
    push("onHonorChanged", R"({"honor": 12})");
    EXPECT_NE(notice.find("声望+12"), std::string::npos);
    notice.clear();
    push("onHonorChanged", R"({"honor": 7})");
    EXPECT_EQ(player.honor(), 7);
    EXPECT_EQ(notice, "") << "a loss is not told as a gain";
}

TEST_F(PlayerTest, TheLastChosenPortraitStaysWhateverEarlierAnswersSay)
{
    // `before` and `chosen` travel with the request, `shown` is the portrait expected after the
    // answer.
    const struct {
        int code, before, chosen, shown;
    } cases[] = {{200, 7, 8, 9}, {500, 7, 8, 9}, {200, 8, 9, 19}, {500, 8, 9, 8}};
    for (const auto& c : cases) {
        // Portrait 9 is the latest choice. An answer about 8 is out of date and changes nothing,
        // whether it succeeded or failed. An answer about 9 counts: success takes the server's
        // number, 10 + 9 = 19, and failure goes back to the 8 from before.
        player.headIcon = 9;
        reply(R::TYPE_CHANGE_HEAD_ICON_RETURN, text(R"({"code": )", c.code, R"(, "headIcon": )", 10 + c.chosen, "}"),
              Record::list({c.before, c.chosen}));
        EXPECT_EQ(player.headIcon(), c.shown) << c.code << " " << c.chosen;
    }
}

TEST_F(PlayerTest, ANewNameReachesAllProfessions)
{
    enter();
    reply(R::TYPE_PLAYER_PROFESSION, R"({"profession": 11, "name": "甲"})");
    // The answer is empty, so the new name is the one kept with the request. It has to reach the
    // player, Core and the records of both professions, each of which holds its own copy.
    reply(R::TYPE_CHANGE_NAME_RETURN, "{}", "丙");
    EXPECT_EQ(player.name() + Core::roleName + player.profession(11)->name + player.profession(12)->name, "丙丙丙丙");
    EXPECT_NE(get<AlertMsg>().content.find("改名成功"), std::string::npos);
}

TEST_F(PlayerTest, VipLevelsGrantTickets)
{
    Heard heard(player.vip->signal);
    // Collects the dots that are switched on; signals that switch one off are left out.
    Codes lit;
    Listener eye;
    get<ShowNewSignal>().add(&eye, [&](int code, const Payload& on) {
        if (on.isNothing() || on.truth()) lit.push_back(code);
    });
    push("onInitData", R"({"data": {"profession": 11, "vip": 0, "vipMoney": 0, "jsonData": {"useCount_QF": 1}}})");
    EXPECT_EQ(lit, Codes{});
    // Level 0 grants 1 ticket and 1 has been used.
    EXPECT_EQ(player.counts->quickFarmTickets(), 0);
    // The step from 0 to 1 is also the first payment, so the reward dot and the recharge dot both
    // light up, in this order.
    push("onPlayerBaseInfoChanged", R"({"player": {"vip": 1, "vipMoney": 6}})");
    EXPECT_EQ(player.counts->quickFarmTickets(), 2) << "the first level brings two at once";
    EXPECT_EQ(lit, (Codes{ShowNewSignal::TYPE_NEW_VIP_REWARD, ShowNewSignal::TYPE_NEW_FIRST_RECHARGE}));
    push("onJsonDataChanged", R"({"jsonData": {"useCount_QF": 3, "useCount_BuySP": 1, "useCount_Midas": 3, "curCoinCredit": 8}})");
    // Grants of level 1 minus the new counts: 2 - 3 = -1, 3 - 1 = 2 and 4 - 3 = 1. The result is
    // not held at 0 when more was used than the level grants. The credit is taken as sent.
    EXPECT_EQ(player.counts->state().json(), R"({"quickFarmTickets":-1,"buySPTickets":2,"chestMidasTickets":1,"curCoinCredit":8})");

    heard.take();
    // The level is kept as 3, so a second 9 differs from it again and is signalled again.
    for (int i = 0; i < 2; ++i) push("onPlayerBaseInfoChanged", R"({"player": {"vip": 9}})");
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_VIP, VOSignal::TYPE_VIP}));
    EXPECT_EQ(text(player.vip->vip(), Core::vip, Core::submitGameData.vip), "399") << "PlayerVO caps the level, Core does not";
    EXPECT_EQ(player.vip->tbl->quickFarmTickets, 5) << "a level that the tables do not know yet grants what the highest does";
    lit.clear();
    // Level 3 equals the capped level, so nothing is told of it, although the server had last sent
    // 9. The money grows from 6 to 12, which signals the amount without lighting the dot for a
    // first recharge.
    push("onPlayerBaseInfoChanged", R"({"player": {"vip": 3, "vipMoney": 12}})");
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_VIP_MONEY}) << "the level is the same";
    EXPECT_EQ(lit, Codes{}) << "nor is this the first payment";
}

TEST_F(PlayerTest, CountsTheDaysOfTheServer)
{
    const double day = 86400000;
    // NaN marks a day that cannot be counted yet, as neither the clock nor the opening is known.
    EXPECT_TRUE(std::isnan(player.logon->openTime()));
    Heard heard(player.logon->signal);
    // Sets the server's clock to exactly 100 days, so the opening times below can be given as
    // hours before it.
    push("onSrvTime", text(R"({"srvTime": )", 100 * day, "}"));
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_OPEN_TIME}) << "the day follows the server's clock";
    // The day of the opening is day 1, and each full 24 hours add one: 23 hours are still day 1,
    // 24 begin day 2, and 49 hours hold two full days, which makes day 3.
    for (const auto& [hours, number] : {std::pair(23, 1), {24, 2}, {49, 3}}) {
        push("onPlayerBaseInfoChanged", text(R"({"player": {"srvOpenTime": )", 100 * day - hours * 3600000., "}}"));
        EXPECT_EQ(player.logon->openTime(), number) << hours;
        EXPECT_EQ(tables::StcASConfigModel::serverDay(), number) << "features open by it";
    }
    EXPECT_EQ(heard.take().size(), 3u);
    // Counted in the same way from the merge: 100 - 95 = 5 full days, so day 6. The day since the
    // opening stays at 3.
    push("onPlayerBaseInfoChanged", text(R"({"player": {"srvCombineTime": )", 95 * day, "}}"));
    EXPECT_EQ(text(player.logon->combineTime(), " ", player.logon->openTime()), "6 3");
}

TEST_F(PlayerTest, KeepsDailyCountsInstancesAndBuffs)
{
    Heard uses(player.dailyUseLst->signal), exchanges(player.dailyExchangeLst->signal), recharges(player.recharge->signal);
    // The stray 5 is no entry and is passed over; the one before it still counts.
    push("onInitDailyUses", R"({"dailyUses": [{"typeId": 7, "useCount": 2}, 5]})");
    push("onDailyUseChanged", R"({"dailyUse": {"typeId": 8, "useCount": 1}})");
    // A message without the list leaves the counts alone: 2 * 10 + 1 = 21. It is signalled
    // nevertheless, which makes three signals.
    push("onInitDailyUses", "{}");
    EXPECT_EQ(player.dailyUseLst->testRemainingNumber(7) * 10 + player.dailyUseLst->testRemainingNumber(8), 21);
    EXPECT_EQ(uses.take().size(), 3u);
    for (const char* list : {"{}", R"({"dailyExchanges": [{"exchangeId": 2, "useCount": 1}]})"}) push("onInitDailyExchanges", list);
    // A single change may name an exchange that the list did not have.
    push("onExchangeItemList", R"({"dailyExchange": {"exchangeId": 3, "useCount": 4}})");
    EXPECT_EQ(player.dailyExchangeLst->getUseCount(3), 4);
    EXPECT_EQ(exchanges.take().size(), 2u);

    // A shorter list overwrites the places it has and leaves the rest, so the 2 at the end
    // survives. Three lists give two signals.
    for (const char* list : {"[5, 1, 0, 2]", "[0, 1]", "[0, 3]"})
        push("onPlayerBaseInfoChanged", text(R"({"player": {"rechargeCountList": )", list, "}}"));
    EXPECT_EQ(player.recharge->rechargeCountList, (std::vector{0, 3, 0, 2}));
    EXPECT_EQ(recharges.take().size(), 2u);

    // A change alone creates no instance; it must first have come in the full list.
    push("onInstanceInfoChanged", R"({"instanceInfo": {"instanceTypeId": 1009, "achiveLevel": 3}})");
    EXPECT_FALSE(player.instInfoLst->getInstance(1009));
    push("onInitInstanceInfos", R"({"instanceInfos": [{"instanceTypeId": 1009, "totalTickets": 5, "useTickets": 2}]})");
    InstanceVO* tower = player.instInfoLst->getInstance(1009);
    Heard heard(tower->signal);
    push("onInstanceInfoChanged", R"({"instanceInfo": {"instanceTypeId": 1009, "achiveLevel": 3}})");
    // 5 - 2 = 3 are left. The change names no tickets, so this number stays, while useTickets
    // reads -1 after it.
    EXPECT_EQ(tower->leftTickets, 3);
    EXPECT_EQ(tower->useTickets, -1);
    EXPECT_EQ(heard.take().size(), 1u);
    // The pointer from before must remain valid, since the full list updates the existing
    // instance. With no total in the message the 5 is remembered: 5 - 0.
    push("onInitInstanceInfos", R"({"instanceInfos": [{"instanceTypeId": 1010}, {"instanceTypeId": 1009, "useTickets": 0}]})");
    EXPECT_EQ(tower->leftTickets, 5) << "a new day";

    push("onInitSysBuffs", R"({"sysBuffs": [{"buffId": 2, "isRunning": 1, "leftTime": 1500}, {"buffId": 3}]})");
    // Sent in milliseconds, kept in seconds.
    EXPECT_EQ(player.sysBuff->getBuff(2)->leftTime(), 1.5);
    push("onSysBuffChanged", R"({"sysBuff": {"buffId": 2, "isRunning": 0, "leftTime": 500}})");
    EXPECT_EQ(text(player.sysBuff->getBuff(2)->isRunning(), " ", player.sysBuff->getBuff(2)->leftTime()), "0 0.5");
    // The first number is not used. The second list is shorter and leaves the last count at 7.
    for (const char* counts : {"[9, 1, 2, 7]", "[9, 5, 6]"}) push("onKillNumsChanged", text(R"({"killNums": )", counts, "}"));
    EXPECT_EQ(get<KillNumsVO>().state().json(), R"({"ordinary":5,"elite":6,"chief":7})");
}

TEST_F(PlayerTest, AnAnswerThatAPushHasOvertakenIsAskedForAgain)
{
    enter();
    push("onPlayerFightPropChanged", R"({"player": {"profession": 12, "powerDamage": 500}})");
    // The second value is the number of the request being answered. Request 1 is older than the
    // push, so its 400 may be out of date and the profession is asked for again; the huge number
    // stands for a request made after the push.
    for (const auto& [request, again] : {std::pair{1, true}, {1000000, false}}) {
        asked.clear();
        get<PlayerModel>().addPlayerProfession(json(R"({"profession": 12, "powerDamage": 400})"), request);
        EXPECT_EQ(asked, again ? text(int(S::TYPE_REQUEST_PLAYER_PROFESSION), "[12] ") : "");
    }
    PlayerVO& player = get<PlayerVO>();
    EXPECT_EQ(player.power(), player.calcPower()); // the power that the older reply gave must not stay

    // Each answer is overtaken by another push, which could make the client ask forever. It asks a
    // second time and then leaves it. The outer loop shows that a new need gets its second try
    // again.
    for (int need = 0; need < 2; ++need) { // on a server that pushes with each reply
        asked.clear();
        get<PlayerModel>().requestProfession(12);
        // Each request in `asked` ends with a space, so counting spaces counts requests, including
        // those that the loop itself causes. The limit of 9 ends the loop if the client did keep
        // asking.
        for (size_t answered = 0; answered < size_t(std::ranges::count(asked, ' ')) && answered < 9; ++answered) {
            push("onPlayerFightPropChanged", R"({"player": {"profession": 12, "powerDamage": 500}})");
            get<PlayerModel>().addPlayerProfession(json(R"({"profession": 12, "powerDamage": 400})"), 1);
        }
        EXPECT_EQ(std::ranges::count(asked, ' '), 2) << asked;
    }

    asked.clear();
    get<PlayerModel>().requestProfessionSoon(12);
    EXPECT_EQ(asked, "") << "the server is still busy with what was asked just now";
    // The delayed request is due within 0.6 seconds.
    loop.turn(0.6);
    EXPECT_EQ(asked, text(int(S::TYPE_REQUEST_PLAYER_PROFESSION), "[12] "));
}

TEST_F(PlayerTest, PutsEquipmentOnAndOff)
{
    enter();
    BagVO* cell = get<BagCells>().fill(json(R"({"type": 41, "typeId": 10, "itemId": 88, "info": {"pos": 3}})"));
    std::string flown;
    // Reports the new piece and the one it replaces; either may be null, which is written as 0.
    get<PlayerModel>().equipmentReplaced.add(this, [&](const ItemVO* now, const ItemVO* before) {
        flown += text(now ? now->itemId : 0, " for ", before ? before->itemId : 0, " ");
    });
    Heard own(get<PlayerSignal>());
    // The place and the item are not in the answer, so they are kept with the request.
    reply(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200, "profession": 12})", PlayerModel::keepForPlace(12, 3, 88));
    EXPECT_EQ(own.take(), Codes{PlayerSignal::TYPE_EQUIPMENT_CHANGE});
    BagVO* slot = player.equipment(12)->getEquipItemByPos(3);
    // Wearing is a swap: 88 * 100 + 77 = 8877 means that 88 is worn and that 77 lies in the cell
    // 88 came from.
    EXPECT_EQ(slot->itemId() * 100 + cell->itemId(), 8877);
    // The marks follow the items: 1 for the worn piece, 0 for the one in the bag, so 10.
    EXPECT_EQ(slot->item()->inUse * 10 + cell->item()->inUse, 10);
    // Type 9 was not in the bag before. The lookup must follow the change of the cell's content,
    // or it would still find the cell under type 10.
    EXPECT_EQ(get<BagCells>().getItemsByTypeId(9)->item(), cell->item()) << "the cell stands for another item now";

    EXPECT_EQ(player.worn(3), slot) << "by the profession in use";
    Heard chosen(player.signal);
    for (int i = 0; i < 2; ++i) player.setStrengthenEquip(slot);
    EXPECT_EQ(chosen.take(), Codes{VOSignal::TYPE_PLAYER_STRENGTH_EQUIP_CHANGE}) << "the piece was chosen already";

    // Nothing but profession and place are kept here, since the piece to take off is the one at
    // that place.
    reply(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, R"({"code": 200})", PlayerModel::keepForPlace(12, 3));
    EXPECT_TRUE(slot->empty());
    EXPECT_EQ(own.take(), Codes{PlayerSignal::TYPE_EQUIPMENT_CHANGE});
    EXPECT_EQ(flown, "88 for 77 0 for 88 ");

    // Empties the cell, so the reply names item 77, which can no longer be found.
    get<BagCells>().changeItem(*cell, nullptr); // gone before the reply
    asked.clear();
    // Profession 5 does not exist, and its answer is dropped without a request. For 12 the client
    // cannot tell what is worn, so it leaves the place empty and asks the server.
    for (const int profession : {5, 12})
        reply(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200})", PlayerModel::keepForPlace(profession, 3, 77));
    EXPECT_TRUE(slot->empty());
    EXPECT_EQ(asked, text(int(S::TYPE_REQUEST_PLAYER_PROFESSION), "[12] "));
}

TEST_F(PlayerTest, ThePieceThatWasChosenLastStaysWhicheverAnswerComesFirst)
{
    enter();
    for (const int id : {88, 89}) get<BagCells>().fill(json(text(R"({"type": 41, "typeId": 10, "info": {"pos": 3}, "itemId": )", id, "}")));
    get<PlayerModel>().requestProfession(12);
    // What was kept with this request marks when it was made; it is used at the end for an answer
    // that comes late.
    const Payload before = get<S>().obj.kept.get();
    // The order of these two matters: the one made later is the player's last choice, whenever its
    // answer comes.
    const Payload first = PlayerModel::keepForPlace(12, 3, 88), last = PlayerModel::keepForPlace(12, 3, 89);
    const BagVO* slot = player.equipment(12)->getEquipItemByPos(3);
    // The answers come in reverse. The one for 88 finds that a later choice has been answered for
    // the same place and must not undo it.
    for (const Payload& kept : {last, first}) {
        reply(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200})", kept);
        EXPECT_EQ(slot->itemId(), 89);
    }
    push("onUpdatePlayerData",
         R"({"player": {"profession": 12, "equips": [{"type": 41, "typeId": 10, "itemId": 89, "info": {"pos": 3}}]}})");
    // The record still has 77 at place 3. It answers the request from before the changes, so its
    // equipment must not replace the 89 that the push has just confirmed.
    get<PlayerModel>().addPlayerProfession(
        json(R"({"profession": 12, "equips": [{"type": 41, "typeId": 9, "itemId": 77, "info": {"pos": 3}}]})"), before);
    EXPECT_EQ(slot->itemId(), 89) << "this record was asked for before";
}
