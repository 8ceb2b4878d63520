/*
 * Checks the temple's preparation screen: its two rankings, the sale of attempts, the boss of the
 * day, the rewards, and the way into a battle and back. Tests act as the player with act and as
 * the server with push, record and set, which also makes it refuse, drop or delay answers.
 * LateAnswers holds such delayed answers until a test lets them come, so that presses can overtake
 * them. Several tests read or fill the models directly where the screen must follow them. The last
 * group needs no screen and checks the opening hours alone.
 */
#include "Trials.h"
#include "game/features/trials/TempleBattleModel.h"
#include "game/features/trials/TemplePrepareMediator.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "support/GameState.h"
#include "support/LateAnswers.h"
#include "support/followArrow.h"

namespace game::trials
{
namespace
{

using engine::text;

struct TempleTest : Trials {
    using Trials::Trials;
    // Hands the ranking model an answer that has only the player's own place and score, with an
    // empty list. The default name is that of the local ranking, and a place of 0 stands for no
    // place.
    void ownPlace(int place, const char* score = "100000", const char* ranking = "InsFaithTemple")
    {
        get<ranks::RankingListModel>().setRequstRankData(
            *engine::Record::parse(text(R"({"rankName":")", ranking, R"(","fromIdx":1,"rankList":[],"playerRank":{"rankId":)", place,
                                        R"(,"rankItem":{"score":)", score, "}}}")));
    }
};

TEST_F(TempleTest, ShowsTheListOfAllServersFirst)
{
    act("btnBuilding2");
    pass(1.5);
    EXPECT_EQ(pictures("rankName"), "rank2 ");
    EXPECT_TRUE(sees("混服"));
    look("cross");
    act("btnChange");
    EXPECT_FALSE(sees("混服"));
}

TEST_F(TempleTest, SellsAttempts)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    const double diamonds = get<player::PlayerVO>().money->diamonds();
    act("btnAdd");
    EXPECT_TRUE(sees("购买挑战次数x5,需要消耗50钻石,是否继续?") && sees("(今日剩余购买次数:2次)")) << state();
    act("alert.ok");
    // Three attempts and the five bought ones make 8.
    EXPECT_EQ(pictures("number"), "num_3_8 ");
    EXPECT_EQ(get<player::PlayerVO>().money->diamonds(), diamonds - 50);
}

TEST_F(TempleTest, ABattleCostsAnAttemptAndCountsForTheRanking)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    act("btnChange");
    const std::string before = shown("paiming0");
    act("btnOK");
    pass(3);
    look("fight");
    ASSERT_TRUE(find("raid")) << state();
    act("raid.btnClose");
    EXPECT_TRUE(find("lbl155427"));
    play(4.5);
    look("result");
    act("btn155514");
    // One of the three attempts is spent on the battle.
    EXPECT_EQ(pictures("number"), "num_3_2 ");
    act("btnChange");
    EXPECT_NE(shown("paiming0"), before);
}

TEST_F(TempleTest, GoesOnWithTheSameRankingAfterABattle)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    act("btnOK");
    act("raid.btnClose");
    LateAnswers late;
    set(R"({"delay":{"areasrv.rankHandler.*":1}})");
    act("btn155514");
    EXPECT_EQ(pictures("rankName"), "rank2 ");
    act("btnChange");
    // Coming back asks for both rankings. The player has changed to the other one before either
    // answer is there, so neither may switch the screen back when it comes.
    ASSERT_EQ(late.held.size(), 2u);
    late.come({0, 1});
    sync();
    EXPECT_EQ(pictures("rankName"), "rank1 ") << "the answers don't take the player back";
}

TEST_F(TempleTest, ReportsEachStepToTheTutorial)
{
    for (const char* button : {"btnBuilding2", "btnOK", "raid.btnClose", "btn155514", "btnclose"}) {
        // Clears the count, so that each button is measured by itself and has to report exactly
        // once.
        reports();
        act(button);
        pass(1.5);
        EXPECT_EQ(reports(), 1) << button;
    }
    EXPECT_FALSE(find("xinyangshendian"));
}

TEST_F(TempleTest, SellsTheNextAttemptsWhileTheLastAreUnanswered)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    LateAnswers late;
    set(R"({"delay":{"areasrv.shopHandler.*":1}})");
    // The offer falls from 2 to 1 and then to none though no answer has come, so a purchase counts
    // from the moment it is sent. The answers then bring 3 + 5 + 5 = 13 attempts.
    for (const int left : {2, 1}) {
        act("btnAdd");
        EXPECT_TRUE(sees(text("(今日剩余购买次数:", left, "次)"))) << state();
        act("alert.ok");
    }
    act("btnAdd");
    EXPECT_TRUE(sees("今日购买次数已用完"));
    act("alert.cancel");
    late.come({0, 1});
    sync();
    EXPECT_EQ(pictures("number"), "num_3_1 num_3_3 ");
}

TEST_F(TempleTest, HasAnotherBossOnAnotherDay)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_EQ(pictures("bossPic"), "rex ");
    act("btnclose");
    // The time changes while the screen is closed, and opening it again has to pick the boss anew.
    setTime(15, 12, 0);
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_EQ(pictures("bossPic") + pictures("profLimit") + shown("prop1.percent"), "dragon profLimit11 15.00%");
}

TEST_F(TempleTest, LeavesEmptyWhatTheTablesLack)
{
    TempleModel& model = get<TempleModel>();
    model.initBossInfo();
    // Taken away after initBossInfo has run, so the screen opens without a boss and with one
    // reward less. It must leave those places empty and still show the seventh reward.
    model.bossInfo = nullptr;
    model.vecReward.pop_back();
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_EQ(pictures("bossPic") + shown("prop1.percent"), "");
    EXPECT_TRUE(find("daojutu7") && !find("daojutu8"));
}

TEST_F(TempleTest, TellsHowFarTheNextRewardIs)
{
    set(R"({"refuse":{"areasrv.rankHandler.queryCrossRank":1504}})");
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_FALSE(find("btnChange"));
    look("local");
    // Ranks 20, 15 and 11 all aim at rank 10, so the damage stays at 34万 while the distance falls
    // from 10 to 1. Rank 10 aims at rank 9 and so needs a little more.
    const std::pair<int, const char*> cases[] = {
        {20, "排名再提升10名(34万伤害)可获得下一档奖励."},
        {15, "排名再提升5名(34万伤害)可获得下一档奖励."},
        {11, "排名再提升1名(34万伤害)可获得下一档奖励."},
        {10, "排名再提升1名(35万伤害)可获得下一档奖励."},
        {2, "排名再提升1名(42万伤害)可获得下一档奖励."},
        {1, ""},
        {73, ""}, // the list ends before rank 50
        {0, ""},
    };
    for (const auto& [place, line] : cases) {
        ownPlace(place);
        EXPECT_EQ(shown("distance"), line) << place;
        EXPECT_EQ(bool(find("daojutu5")), place > 0);
        EXPECT_EQ(bool(find("explain")), place == 0);
    }
    // Now the list has an entry for rank 50, the next goal of rank 73: 73 - 50 = 23 places, and
    // 900000 - 100000 = 800000 damage, shown as 80万.
    get<ranks::RankingListModel>().setRequstRankData(*engine::Record::parse(
        R"({"rankName":"InsFaithTemple","fromIdx":50,"rankList":[{"score":900000}],"playerRank":{"rankId":73,"rankItem":{"score":100000}}})"));
    EXPECT_EQ(shown("distance"), "排名再提升23名(80万伤害)可获得下一档奖励.");
    ownPlace(5);
    EXPECT_EQ(get<TempleModel>().vecReward[0].bagVO.itemCount(), 176);
    EXPECT_TRUE(find("daojutu5") && !find("explain"));
    // 123456789 is 1亿 and 2345万; the remaining 6789 are dropped. The place is the same as before,
    // so the screen must not skip the news on that account.
    ownPlace(5, "123456789");
    EXPECT_EQ(shown("paiming0.shuzi1"), "1亿2345万") << "the same place with a new score";
}

TEST_F(TempleTest, EachRankingHasItsOwnPagesAndPlace)
{
    set(R"({"drop":{"data/*":true,"areasrv.rankHandler.queryCrossRank":true}})");
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_FALSE(find("btnChange")) << "there is no other ranking yet";
    act("btnclose");
    set(R"({"drop":{"data/*":true}})");
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);

    // Eight bytes hold the rank: three for each of the two Chinese characters and two for the
    // digits.
    const auto line = [this](const char* row) { return shown(text("paimingditu.", row)).substr(0, 8); };
    const auto page = [&] { return pictures("rankName") + shown("fanye2.lbl") + " " + line("paiming1"); };
    act("btnPosition");
    // With ten rows a page, place 61 opens page 7. Changing to the other ranking and back starts
    // at page 1 again.
    EXPECT_EQ(page(), "rank2 7/7 第61名");
    act("btnChange");
    EXPECT_EQ(page(), "rank1 1/3 第01名");
    act("btnChange");
    EXPECT_EQ(page(), "rank2 1/7 第01名");

    // This goes to the local ranking while the one of all servers is shown, so neither its page
    // nor the player's row may change. The call below names the shown one, and place 0 empties
    // that row.
    ownPlace(5);
    EXPECT_EQ(page(), "rank2 1/7 第01名") << "news of the other ranking change nothing";
    EXPECT_EQ(line("paiming0"), "第61名");
    ownPlace(0, "0", "CrossInsFaithTemple");
    EXPECT_EQ(line("paiming0"), "");
}

TEST_F(TempleTest, GivesTheButtonBackAfterEveryRefusal)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    const auto refuses = [&](const char* why) {
        reports();
        act("btnOK");
        EXPECT_TRUE(sees(why)) << state();
        EXPECT_EQ(reports(), 1) << why;
    };
    set(R"({"refuse":{"areasrv.instanceHandler.createInsFaithTemple":1701}})");
    // The obstacles pile up: each later one is added to those before and must be the one told. So
    // the hours are checked before the level, the level before the attempts, and the server comes
    // last, which is why it is asked only once.
    refuses("网络异常，请稍后再试！");
    record(1001, R"("useTickets":3,"totalTickets":3)");
    refuses("挑战次数已经用完");
    get<player::PlayerVO>().expValue.parse(engine::Record::map({{"level", 69}}));
    refuses("等级70级开启");
    setTime(15, 0, 0);
    refuses("非活动时间");
    EXPECT_EQ(asked("createInsFaithTemple").size(), 1u);
}

TEST_F(TempleTest, LeadsToTheRechargeWhereItCannotSell)
{
    // The purchases are counted from 1: the first two cost 50 each, the third 100 and the twelfth
    // 750.
    for (int n = 0; const int price : {50, 50, 100, 150, 225, 225, 400, 400, 500, 625, 750, 750})
        EXPECT_EQ(TemplePrepareMediator::priceOf(++n), price);

    int last = 0;
    get<Panel>().add(this, [&](int code, const engine::Payload&) { last = code; });
    // Opens the temple anew for each case, because the way to the recharge has closed it.
    const auto leads = [&](const char* why) {
        open(Panel::TYPE_SHOW_TEMPLE_FAITH);
        act("btnAdd");
        EXPECT_TRUE(sees(why)) << state();
        act("alert.ok");
        EXPECT_EQ(last, Panel::TYPE_SHOW_RECHARGE);
        EXPECT_FALSE(find("xinyangshendian")) << "it would cover the recharge";
    };
    push("onGoldChanged", R"({"gold":49})");
    leads("当前拥有的钻石不足50,无法完成购买.");
    // The gold is still too low for a purchase, yet the used-up limit must be the reason given.
    record(1001, R"("buyCount":2)");
    leads("今日购买次数已用完");
    EXPECT_TRUE(asked("buyInsTemporaryTickets").empty());
}

TEST_F(TempleTest, AsksAgainIfThePriceHasRisenMeanwhile)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    get<player::PlayerVO>().vip->setVip(20);
    // The first pass opens the question after one purchase, at 50. In the second, another purchase
    // is recorded while the question is open, so its OK must not buy at the new price of 100 but
    // ask again. The OK after the loop then buys once.
    for (const auto& [bought, price] : {std::pair{1, 50}, {2, 100}}) {
        record(1001, text(R"("buyCount":)", bought));
        push("onGoldChanged", text(R"({"gold":)", price, "}")); // just enough
        act(bought == 1 ? "btnAdd" : "alert.ok");
        EXPECT_TRUE(sees(text("需要消耗", price, "钻石,是否继续?"))) << state();
    }
    EXPECT_TRUE(asked("buyInsTemporaryTickets").empty());
    act("alert.ok");
    EXPECT_EQ(asked("buyInsTemporaryTickets").size(), 1u);
}

TEST_F(TempleTest, TheTutorialLeadsThroughABattle)
{
    // Five seconds outlast the arrow's wait, zero don't, and the path must be the same. It ends
    // with the temple closed, so that the second pass can start from the building again.
    for (const int seconds : {0, 5}) { // an arrow waits for 4
        delayBattles(seconds);
        EXPECT_EQ(followArrow(*this, stage, get<guide::GuideArrowModel>().getFaithTempleGuide(false)),
                  "btnBuilding2 btnOK btnClose btn155514 btnclose ");
    }
}

TEST_F(TempleTest, KeepsNeitherBattleNorRewardsForTheNextAccount)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    act("btnOK");
    pass(1);
    // The reference is read again after the change of account, so the same model has to live on
    // and be emptied.
    const TempleBattleModel& battle = get<TempleBattleModel>();
    ASSERT_TRUE(battle.battleRunning.isPlaying());
    get<TempleModel>().vecReward.pop_back(); // as on a server with other rewards

    changeAccount("2");
    enters();
    dismissEvents();
    EXPECT_FALSE(battle.battleRunning.isPlaying());
    EXPECT_TRUE(battle.soldiersA.arrSoldiers.empty());
    setTime(14, 12, 0);
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_TRUE(find("xinyangshendian"));
    EXPECT_EQ(get<TempleModel>().vecReward.size(), TempleModel::REWARDS);
}

// Runs with account 2, through the constructor that TempleTest takes over from Trials.
struct TempleSquireTest : TempleTest {
    TempleSquireTest() : TempleTest("2") {}
};

TEST_F(TempleSquireTest, HasNoAttemptsWithoutARecord)
{
    // Without a record the screen has to show 0 attempts, and it must follow when the push brings
    // 3 unused ones.
    get<player::InstInfoListVO>().clearForLogout(); // as if none had come yet
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    EXPECT_EQ(pictures("number"), "num_3_0 ");
    look();
    act("btnAdd");
    EXPECT_TRUE(sees("<注:等级达到70级自动升至VIP1>")) << state();
    push("onInitInstanceInfos", R"({"instanceInfos":[{"instanceTypeId":1001,"totalTickets":3,"useTickets":0}]})");
    EXPECT_EQ(pictures("number"), "num_3_3 ") << "a quick player has opened the temple before the records came";
}

// Replaces the table of hours. The times are hours and minutes in one number: 830 is 8:30 and 2200
// is 22:00.
struct TempleHoursTest : GameState {
    TempleHoursTest() : GameState({{"InstanceTemporary.json", "id openTime closeTime\n 1001 830 2200\n 1002 0 2400"}}) {}
};

TEST_F(TempleHoursTest, IsOpenInItsOwnHours)
{
    // Tries a minute before and after each limit; the exact minutes 8:30 and 22:00 are left open.
    for (const auto& [hour, minute, open] : {std::tuple{8, 29, false}, {8, 31, true}, {21, 59, true}, {22, 1, false}}) {
        push("onSrvTime", text(R"({"srvTime":)", engine::Clock::fromLocal({2026, 12, 14, 0, hour, minute, 0}), "}"));
        loop.turn(1.5);
        EXPECT_EQ(get<TempleModel>().isOpen(), open) << hour << ":" << minute;
    }
}

}
}
