/*
 * Takes the personal challenges through a battle, the choice of level, changing attempt records
 * and refusals. The screen has three opponents, background1 to background3, each with a button
 * that gives way to a finish mark once its attempt is used. The tests press these buttons, change
 * the player's levels or records underneath, and compare what is shown with the requests that went
 * out.
 */
#include "Trials.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"

namespace game::trials
{
namespace
{

using PersonalTest = Trials;

TEST_F(PersonalTest, PlaysAWholeBattleByItself)
{
    act("btnBuilding6");
    pass(1.5);
    act("background2.player");
    pass(1);
    EXPECT_NE(pictures("background2.player").find("skin_"), std::string::npos) << "the card has no back";
    act("background2.btn1");
    EXPECT_EQ(asked("createInsHeartDevil"), std::vector<std::string>{R"({"fightMode":1006})"});
    pass(1);
    act("bossPic"); // has no back either
    pass(1);
    EXPECT_EQ(shown("fightInfo.lbl3"), "1/1");
    EXPECT_NE(pictures("bossPic").find("skin_1202"), std::string::npos);
    look("fight");
    // Waits for the result for up to 30 rounds of pass, so a battle that never ends fails at the
    // next check instead of hanging.
    for (int i = 0; i < 30 && !find("xinyangshendianresult"); ++i) pass(1);
    EXPECT_EQ(pictures("bossHp.scr3"), "num_1_0 ");
    EXPECT_FALSE(find("lbl155427"));
    act("btn155514");
    EXPECT_TRUE(find("background2.finish") && !find("background2.btn1"));
    EXPECT_TRUE(find("background1.btn1") && !find("background1.finish"));
    EXPECT_EQ(reports(), 0);
    look("done");
    // The attempt of the second opponent is spent, but each of the others has its own and must
    // still lead to a battle.
    for (const char* other : {"background1.btn1", "background3.btn1"}) {
        act(other);
        pass(1);
        EXPECT_TRUE(find("raid")) << other;
        act("raid.btnClose");
        act("btn155514");
    }
}

TEST_F(PersonalTest, GoesByThePeakLevel)
{
    // The peak level is rounded up to a full ten, with 10 as the least: 0 and 10 give 10, 11 gives
    // 20 and 201 gives 210. That last tier is beyond 200, so its buttons are missing.
    for (const auto& [peak, tier] : {std::pair{0, 10}, {10, 10}, {11, 20}, {20, 20}, {201, 210}}) {
        get<player::PlayerVO>().expValue.parse(engine::Record::map({{"peakLevel", peak}}));
        open(Panel::TYPE_SHOW_PERSONAL_CHALLENGES);
        EXPECT_EQ(shown("background3.lbl"), engine::text("Lv.70(", tier, ")"));
        EXPECT_EQ(bool(find("btn1")), tier <= 200) << "the table ends there";
        act("btnReturn");
    }
}

TEST_F(PersonalTest, AnOpenScreenFollowsTheAttempts)
{
    // Without records no button may appear; they come only with the push below, while the screen
    // stays open.
    get<player::InstInfoListVO>().clearForLogout();
    open(Panel::TYPE_SHOW_PERSONAL_CHALLENGES);
    EXPECT_FALSE(find("btn1"));
    set(R"({"push":"onInitInstanceInfos"})"); // comes after a quick player has opened the screen
    sync();
    EXPECT_TRUE(find("background1.btn1"));
    // 1005 belongs to the first opponent, so one used attempt of one must change background1 and
    // leave background2 alone.
    record(1005, R"("useTickets":1,"totalTickets":1)");
    EXPECT_TRUE(find("background1.finish") && !find("background1.btn1"));
    EXPECT_FALSE(find("background2.finish"));
    record(1005, R"("useTickets":0,"totalTickets":1)"); // a new day
    EXPECT_FALSE(find("background1.finish"));
    act("background1.btn1");
    EXPECT_EQ(asked("createInsHeartDevil").size(), 1u);
}

TEST_F(PersonalTest, RefusesWithoutBlockingTheNextPress)
{
    open(Panel::TYPE_SHOW_PERSONAL_CHALLENGES);
    set(R"({"refuse":{"areasrv.instanceHandler.*":1701}})");
    act("background2.btn1");
    act("background2.btn1");
    // The two presses before were refused by the server and each sent a request, so the button was
    // free again. At level 69 the refusal comes before any request, and the count stays at 2.
    get<player::PlayerVO>().expValue.parse(engine::Record::map({{"level", 69}}));
    act("background2.btn1");
    EXPECT_TRUE(sees("巅峰等级达到1级才能挑战"));
    EXPECT_EQ(asked("createInsHeartDevil").size(), 2u);
}

}
}
