/*
 * Plays the tower screen through its buttons and checks it by the digits, pictures and texts it
 * shows and by the requests it sends. The screen takes its state from the records of instance
 * 1009, which the tests push, and from the answers to its requests. With set() a test makes the
 * server drop, refuse or replace answers, and mend() brings the normal ones back. The first
 * account begins with floor 17 cleared, so 18 is its next. Waits are tested by letting time go on
 * with pass().
 */
#include "Trials.h"
#include "game/features/trials/SaviorTowerModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "support/GameState.h"
#include "support/followArrow.h"

namespace game::trials
{
namespace
{

struct TowerTest : Trials {
    using Trials::Trials;
    int floor()
    {
        const std::string digits = pictures("floor.num1"); // "num_force_0 " three times
        // Each name takes 12 characters with its space, and its digit stands at offset 10: the
        // pictures 0, 1 and 8 make "018", thus 18. Any other length gives -1, which no test
        // expects, so a missing digit fails plainly.
        return digits.size() == 36 ? std::stoi(std::string{digits[10], digits[22], digits[34]}) : -1;
    }
};

TEST_F(TowerTest, OpensAtTheNextFloor)
{
    act("btnBuilding4");
    pass(1.5);
    EXPECT_EQ(floor(), 18);
    look("floor");
}

TEST_F(TowerTest, TellsWhoWasFirstOnceTheServerHasAnswered)
{
    const auto first = [this] {
        return std::string(find("firstDown.none") ? "nobody" : "") + shown("firstDown.name") + " " + pictures("prize") + shown("prize");
    };
    set(R"({"drop":{"areasrv.hostAchiveHandler.*":true}})");
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    // While the answer is missing, neither a name nor "nobody" may show.
    EXPECT_EQ(first(), " sheet ");
    mend();
    // Leaving floor 18 and coming back asks again for what was lost; the id asked for ends in the
    // floor.
    act("btnArrowLeft");
    act("btnArrowRight");
    EXPECT_EQ(asked("queryHostAchive").back(), R"({"startHostAchiveId":0,"endHostAchiveId":0,"rangeHostAchiveId":[1010090018]})");
    EXPECT_EQ(first(), "晚照 sheet image011 img_4 shard.png ×23");
}

TEST_F(TowerTest, LeadsToTheFloorOfTheBattleBeforeItBegins)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    act("btnArrowLeft");
    EXPECT_EQ(floor(), 17);
    // On a floor already cleared this press only leads back to floor 18; the next one asks for the
    // battle.
    act("btnOK");
    EXPECT_EQ(floor(), 18);
    EXPECT_TRUE(asked("createInsSaviorTower").empty());
    act("btnOK");
    EXPECT_TRUE(find("saviorTower_fight")) << state();
}

TEST_F(TowerTest, ClimbsAFloorByAWin)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    act("btnOK");
    ASSERT_TRUE(find("saviorTower_fight")) << state();
    pass(4);
    EXPECT_EQ(pictures("fill2"), "") << "only the life bar is there";
    look("fight");
    act("saviorTower_fight.btnClose");
    EXPECT_EQ(pictures("scrResult"), "win ");
    act("saviorTower_result.btnOK");
    EXPECT_EQ(floor(), 19);
    // One of the three attempts is used, and the daily reward now belongs to floor 18.
    EXPECT_EQ(pictures("blank2.count"), "num_3_2 ");
    EXPECT_EQ(shown("blank3.lbl"), "通关第18层每日福利");
}

TEST_F(TowerTest, ItsDotLeadsToTheDailyReward)
{
    EXPECT_TRUE(find("entry4.dot"));
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    act("btnGet");
    EXPECT_TRUE(sees("通关第17层每日福利已发送到邮箱!"));
    act("alert.ok");
    EXPECT_TRUE(find("isGet") && !find("btnGet"));
    act("btnReturn");
    EXPECT_FALSE(find("entry4.dot"));
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    record(1009, R"("reserve_val1":0)"); // on the next day
    EXPECT_TRUE(find("btnGet") && !find("isGet"));
    act("btnReturn");
    EXPECT_TRUE(find("entry4.dot"));
}

TEST_F(TowerTest, ShowsNoMoreThanTheTenFloorsAhead)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    const struct {
        // The screen opens at the floor after the cleared one, at most 100, and the view ends with
        // that floor's group of ten: 10 cleared gives 11 to 20, 38 gives 39 to 40. INT_MAX is a
        // count to which 1 cannot be added without overflow.
        int cleared, first, last;
    } cases[] = {{9, 10, 10}, {10, 11, 20}, {38, 39, 40}, {100, 100, 100}, {INT_MAX, 100, 100}};
    for (const auto& c : cases) {
        record(1009, engine::text(R"("achiveLevel":)", c.cleared));
        EXPECT_EQ(floor(), c.first);
        // One press more than the way takes: nine lead from 11 to 20, and the tenth meets the end
        // and raises the notice.
        for (int i = c.first; i <= c.last; ++i) act("btnArrowRight");
        EXPECT_EQ(floor(), c.last);
        EXPECT_EQ(sees(engine::text("通关第", c.last, "层后才能查看下一层信息")), c.last < 100);
        if (find("alert")) act("alert.ok");
    }
    EXPECT_TRUE(find("firstDown.none"));
    EXPECT_EQ(pictures("prize.scr") + shown("prize.value"), "image010 ×2000");
    const std::string own = get<player::PlayerVO>().name();
    set(engine::text(R"({"answer":{"areasrv.hostAchiveHandler.queryHostAchive":{"code":200,"hostAchiveList":[
        {"hostAchiveId":1010090099,"createTime":1,"playerName":")",
                     own, R"("}]}}})")
            .c_str());
    // One floor back from 100 is 99, the floor that the new answer is about.
    act("btnArrowLeft");
    EXPECT_EQ(shown("firstDown.name") + pictures("prize.scr"), own + "image010 ") << "the player was the first";
}

TEST_F(TowerTest, PaysWithACardOnceTheAttemptsAreUsedUp)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    for (int fights = 0; fights < 6; ++fights) {
        // Three fights are free and the next three take a card each, after which none is left.
        EXPECT_EQ(bool(find("blank2.item")), fights >= 3);
        act("saviorTower.btnOK");
        act("saviorTower_fight.btnClose");
        act("saviorTower_result.btnOK");
    }
    pass(1);
    EXPECT_EQ(shown("itemNum"), "0/1");
    look();
    act("blank2.tips");
    EXPECT_TRUE(sees("可消耗神魔挑战卡继续挑战"));
    act("saviorTower.bossName"); // a touch elsewhere closes the tip
    // Empties the count, so that the 2 below come from the refused press alone.
    reports();
    act("saviorTower.btnOK");
    EXPECT_TRUE(sees("缺少神魔挑战卡，无法挑战！"));
    EXPECT_EQ(reports(), 2);
    EXPECT_EQ(asked("createInsSaviorTower").size(), 6u);
}

TEST_F(TowerTest, TellsOfRefusalsAndGoesOn)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    set(R"({"refuse":{"areasrv.instanceHandler.*":1704}})");
    act("btnGet");
    EXPECT_TRUE(sees("领取失败1704") && !sees("已发送到邮箱"));
    act("alert.ok");
    // This battle is refused as well; if the screen went on waiting for it, the claim below would
    // not show.
    act("btnOK");
    mend();
    act("btnGet");
    EXPECT_TRUE(find("isGet")) << "the screen follows the record again";
}

TEST_F(TowerTest, DoesNotTellTheResultBeforeTheBattleShows)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    set(R"({"drop":{"areasrv.instanceHandler.createInsSaviorTower":true}})");
    act("btnOK");
    // The win is recorded before a battle has shown, so the floor stays at 18 until the wait has
    // run out.
    record(1009, R"("achiveLevel":18)");
    EXPECT_EQ(floor(), 18);
    pass(21);
    EXPECT_EQ(floor(), 19) << "no battle has come";
}

TEST_F(TowerTest, ClaimsOnceAtATimeAndAgainAfterALostReply)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    set(R"({"drop":{"areasrv.instanceHandler.sweepInsSaviorTower":true}})");
    act("btnGet");
    act("btnGet");
    // The pending claim outlives the screen: the press after reopening sends no second request
    // either.
    act("saviorTower.btnReturn");
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    act("btnGet");
    pass(5.5);
    EXPECT_EQ(asked("sweepInsSaviorTower").size(), 1u);
    mend();
    act("btnGet");
    EXPECT_TRUE(find("isGet")) << state();
}

TEST_F(TowerTest, TheTutorialLeadsThroughABattle)
{
    // One delay is shorter than the arrow's wait and one is longer; the steps must be the same.
    for (const int seconds : {0, 5}) { // an arrow waits for 4
        delayBattles(seconds);
        EXPECT_EQ(followArrow(*this, stage, get<guide::GuideArrowModel>().getSaviorTowerGuide()),
                  "btnBuilding4 btnOK btnClose btnOK btnReturn ");
    }
}

TEST_F(TowerTest, ShowsTheProgressThatComesAfterItWasOpened)
{
    // Without records the screen opens at floor 1 and shows no attempts; the list that comes later
    // must reach the open screen.
    get<player::InstInfoListVO>().clearForLogout();
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    EXPECT_EQ(floor(), 1);
    EXPECT_FALSE(find("blank2.count"));
    set(R"({"push":"onInitInstanceInfos"})");
    sync();
    EXPECT_EQ(floor(), 18);
    EXPECT_EQ(pictures("blank2.count"), "num_3_3 ");
}

TEST_F(TowerTest, BelongsToTheNextAccountAfterALogout)
{
    changeAccount("2");
    enters();
    dismissEvents();
    EXPECT_FALSE(find("entry4.dot"));
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    EXPECT_EQ(floor(), 1);
    // With nothing cleared the label names no floor and there is nothing to claim, yet the floors
    // ahead can be viewed.
    EXPECT_EQ(shown("blank3.lbl"), "通关每日福利");
    EXPECT_FALSE(find("btnGet") || find("isGet"));
    look("empty");
    act("btnArrowRight");
    EXPECT_EQ(floor(), 2);
    act("btnArrowLeft");
    EXPECT_EQ(floor(), 1);
    record(1009, R"("achiveLevel":3)");
    EXPECT_EQ(floor(), 4);
}

struct TowerLimitTest : GameState {
    // The table has three floors, but the constant ends the tower at 2.
    TowerLimitTest()
        : GameState({{"DefineConst.json", R"({"InsSaviorTowerFightLevelLimit": 2})"}, {"InsSaviorTower.json", "id\n 1\n 2\n 3"}})
    {
    }
};

TEST_F(TowerLimitTest, LaterFloorsAreNotOpenYet)
{
    EXPECT_EQ(get<SaviorTowerModel>().limit(), 2);
}

}
}
