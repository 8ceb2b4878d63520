/*
 * Plays the beginner's guide in a running game, as a player who touches whatever the overlay
 * leaves open. The fixture listens to the overlay and to the flying words and notes the step at
 * which each signal came, so an empty record means that no step was skipped or refused. A usual
 * run is welcome(), then go(), which touches hole after hole until Core::startGuide falls, then
 * claim(). The tests vary the finger, the pace and answers of the server, the connection and the
 * bag. A fatal assertion leaves only the helper it stands in, hence the ASSERT_NO_FATAL_FAILURE
 * around the calls.
 */
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/SettingVO.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "support/followArrow.h"
#include "world/server/Hooks.h"

using namespace engine;
using namespace game;
using P = ui::UILayerSignal;

namespace
{

// A new account, played by somebody who knows only what the overlay shows.
struct NewcomerTest : InGame {
    // Both listeners append the step and a space, so a failed comparison with "" also tells where
    // it went wrong. The members they use are ready: their initialisers run after InGame is built
    // and before this body.
    NewcomerTest() : InGame("newcomer")
    {
        overlay->signal.add(this, [this](int, const Payload&) { skipped += step() + " "; });
        words.add(this, [this] {
            if (words.type == words.TYPE_FLY_AT_MOUSE) refused += step() + " ";
        });
    }
    ~NewcomerTest() override
    {
        // The delaying hook that some tests set captures this object, so it must be gone before
        // the object is.
        world::hooks.after = {};
        Core::forgetPlayer();
    }

    // Joins the window and the control of the current step, as in "uiWelcome/btn204435"; without a
    // current step the result is empty.
    std::string step()
    {
        const auto* current = get<guide::GuideArrowModel>().currStepVO();
        return current ? current->uiName + "/" + current->uiControl : "";
    }
    Container& dimmed() { return *static_cast<Container*>(overlay->child(0)); }

    // Touches the middle of the hole and returns true, or returns false without touching when
    // there is no hole, so callers can use it to wait for one.
    bool touchTheHole()
    {
        settle();
        DisplayObject* hole = holeIn(stage);
        if (!hole) return false;
        expectArrowInSight(stage, step());
        // Worked out before the press, so that the finger lifts where it came down even if the
        // hole moves or closes while it rests.
        const Point at = hole->toStage({hole->width() / 2, hole->height() / 2});
        stage.touch(Touch::BEGAN, at);
        pass(rests);
        stage.touch(Touch::ENDED, at);
        sync();
        return true;
    }

    // Drives a lesson until the guide ends. The 600 rounds of 0.5 s allow at least 300 s of game
    // time, after which a lesson that hangs fails with the name of its step.
    void followLesson()
    {
        for (int i = 0; i < 600 && Core::startGuide; ++i) {
            pass(0.5);
            if (find("heroSummon")) act("heroSummon");
            // The order of the conditions matters, since the first one does the touching. An alert
            // is confirmed only if there was no hole and nothing is dimmed.
            if (!touchTheHole() && !dimmed().count() && find("alert.ok")) act("alert.ok");
        }
        ASSERT_FALSE(Core::startGuide) << "it stands at " << step() << state();
        EXPECT_EQ(dimmed().count(), 0u);
    }

    void welcome()
    {
        pass(2.5);
        ASSERT_EQ(step(), "uiWelcome/btn204435");
        ASSERT_TRUE(touchTheHole());
    }

    void go()
    {
        act("btnGo");
        ASSERT_NO_FATAL_FAILURE(followLesson());
    }

    void claim()
    {
        act("guide");
        act("btnGet");
        pass(0.5);
    }

    void winFirstBox()
    {
        ASSERT_NO_FATAL_FAILURE(go());
        EXPECT_EQ(skipped, "");
        claim();
        EXPECT_EQ(reward.showing->id, 990021);
    }

    // Reaches the cleaning lesson by the reward button: with a full bag, btnGet has to start a
    // lesson, which must leave room in the bag and its box ticked.
    void cleanBag()
    {
        ASSERT_NO_FATAL_FAILURE(welcome());
        reward.guideFinish();
        // Shrinks the bag to what it already holds, which makes it full without adding items.
        player.bagCount = get<bag::BagModel>().useItemsCount();
        act("btnGet");
        ASSERT_NO_FATAL_FAILURE(followLesson());
        EXPECT_EQ(skipped, "");
        EXPECT_FALSE(get<bag::BagModel>().isFull());
        EXPECT_EQ(player.setting->objDecChecked["0"].integer(), 1);
    }

    guide::GuideView* overlay = overlayIn(stage);
    guide::GuideRewardModel& reward = get<guide::GuideRewardModel>();
    player::PlayerVO& player = get<player::PlayerVO>();
    ui::FlyWordSignal& words = get<ui::FlyWordSignal>();
    std::string skipped, refused;
    double rests = 0; // for how long the finger stays down
};

}

// Goes through the three boxes in order. After the last one neither a box nor the guide button may
// be left.
TEST_F(NewcomerTest, FollowsTheArrowThroughEveryBoxAndPlaysOn)
{
    ASSERT_NO_FATAL_FAILURE(welcome());
    for (const int box : {990011, 990021, 990031}) {
        ASSERT_TRUE(reward.showing && reward.showing->id == box) << box << state();
        look(text("box ", box));
        ASSERT_NO_FATAL_FAILURE(go());
        claim();
    }
    EXPECT_EQ(skipped, "");
    EXPECT_EQ(refused, "");
    EXPECT_FALSE(reward.showing || find("guide"));
    look("end");

    // The lessons were not refused: what they show has happened.
    EXPECT_EQ(player.expValue.level(), 30);
    // Levels, fighters and request counts prove that the steps did their work, since an arrow
    // could also move on without it.
    EXPECT_EQ(player.heros->arrAllFighted.size(), 4u);
    const std::pair<const char*, size_t> requests[] = {{"summonHero", 3},           {"useExpPotion", 4},         {"upgradeQuality", 4},
                                                       {"upgradeStar", 4},          {"upgradeDevilFruit", 4},    {"equipUpRune", 4},
                                                       {"riseGrowUp", 1},           {"createInsPlayer1v1", 1},   {"buyTreasureBay", 2},
                                                       {"createInsSaviorTower", 1}, {"moveStepGridAdventure", 1}};
    for (const auto& [route, count] : requests) EXPECT_EQ(asked(route).size(), count) << route;

    act("btnSys09");
    pass(1.5);
    EXPECT_TRUE(sees("欢迎来到流萤大陆"));
}

// The finger rests for 3 s on each control: fights end, and heroes are fed, before it lifts.
TEST_F(NewcomerTest, SeesEveryStepThoughHisFingerRests)
{
    rests = 3;
    ASSERT_NO_FATAL_FAILURE(welcome());
    // The 0 stands for no box at all: after the third claim nothing is showing.
    for (const int next : {990021, 990031, 0}) {
        ASSERT_NO_FATAL_FAILURE(go());
        EXPECT_EQ(skipped, "");
        claim();
        EXPECT_EQ(reward.showing ? reward.showing->id : 0, next);
    }
}

// Every push comes 0.9 s late, so the client learns of new counts, equipment and levels after the replies.
TEST_F(NewcomerTest, IsNotHurriedPastWhatComesLate)
{
    // Turns the seconds into whole milliseconds, so 0.9 becomes 900, and runs the push on the
    // test's own clock.
    world::hooks.after = [this](double seconds, std::function<void()> push) { after(Milliseconds(int(seconds * 1000)), std::move(push)); };
    set(R"({"pace":{"pushes":[900,900]}})");
    ASSERT_NO_FATAL_FAILURE(welcome());
    for (const int next : {990021, 990031}) {
        ASSERT_NO_FATAL_FAILURE(go());
        // Longer than the 0.9 s delay, so the last push of the lesson is in before the reward is
        // claimed; the second wait does the same for the claim.
        pass(1);
        claim();
        pass(1);
        ASSERT_TRUE(reward.showing);
        EXPECT_EQ(reward.showing->id, next);
    }
    EXPECT_EQ(skipped + refused, "");
    EXPECT_EQ(asked("upgradeQuality").size(), 4u);
}

// If the list closed before the summoned hero comes, the hero's report would end a later step.
TEST_F(NewcomerTest, CannotLeaveBeforeTheHeroComes)
{
    ASSERT_NO_FATAL_FAILURE(welcome());
    act("btnGo");
    world::hooks.after = [this](double seconds, std::function<void()> push) { after(Milliseconds(int(seconds * 1000)), std::move(push)); };
    set(R"({"pace":{"pushes":[2000,2000]}})");
    // Stops as soon as the summons is sent. Its push is then still 2 s away, and in that gap the
    // close button must do nothing.
    for (int i = 0; i < 20 && asked("summonHero").empty(); ++i) pass(0.5), touchTheHole();
    act("heroList.btnClose");
    EXPECT_TRUE(find("heroList"));
    ASSERT_NO_FATAL_FAILURE(followLesson());
    EXPECT_EQ(skipped, "");
    pass(4);
    claim();
    pass(2);
    EXPECT_EQ(reward.showing->id, 990021);
}

// The player touches other buttons as soon as they appear.
TEST_F(NewcomerTest, IsHeldBetweenTwoArrows)
{
    ASSERT_NO_FATAL_FAILURE(welcome());
    act("btnGo");
    // Waits up to 2 s for a button that is not the lesson's, and touches it. It must still be
    // there afterwards, and the next hole must come within another 2 s or so.
    for (const char* elsewhere : {"btnFarm", "heroList.btnClose"}) {
        for (int i = 0; i < 40 && !find(elsewhere); ++i) pass(0.05);
        act(elsewhere);
        ASSERT_TRUE(find(elsewhere)) << state();
        for (int i = 0; i < 40 && !touchTheHole(); ++i) pass(0.05);
    }
    ASSERT_NO_FATAL_FAILURE(followLesson());
    EXPECT_EQ(skipped, "");
    claim();
    EXPECT_EQ(reward.showing->id, 990021);
}

TEST_F(NewcomerTest, IsWelcomedBeforeTheFirstLesson)
{
    act("guide");
    if (find("btnGo")) act("btnGo");
    // The point lies 30 by 30 inside the button. The finger goes down before the welcome and lifts
    // after it has opened, and the welcome must still wait at its own step.
    const Point at = find("btnSys02")->toStage({30, 30});
    stage.touch(Touch::BEGAN, at); // before the welcome opens
    pass(2.5);
    stage.touch(Touch::ENDED, at);
    ASSERT_NO_FATAL_FAILURE(welcome());
    winFirstBox();
}

TEST_F(NewcomerTest, MayGoOnBeforeTheArrowOfTheWelcomeComes)
{
    pass(0.5);
    act("btnSysIn"); // folds away the buttons that the first lesson needs
    for (int i = 0; i < 40 && !find("uiWelcome"); ++i) pass(0.1);
    pass(0.1);
    // Pressed by name and not through the hole, as the arrow may not be there yet.
    act("btn204435");
    pass(2);
    winFirstBox();
}

// Whatever the server says, or if it says nothing: the lessons end, and the player has the screen back.
TEST_F(NewcomerTest, IsNotHeldByAServerThatRefusesOrIsSilent)
{
    troubleExpected = true;
    ASSERT_NO_FATAL_FAILURE(welcome());
    set(R"({"refuse":{"areasrv.heroHandler.*":1405,"areasrv.playerHandler.*":1405,"areasrv.itemHandler.*":1405}})");
    ASSERT_NO_FATAL_FAILURE(go());
    // A refused lesson may skip steps, but it has to end; the claim is then answered with the
    // words that the goal is not yet reached.
    EXPECT_NE(skipped.find("changeTeam/btnStart"), skipped.npos) << "the editor stays open, and does not report";
    claim();
    EXPECT_TRUE(sees("目标尚未达成"));
    act("btnClose");

    set(R"({"drop":{"data/*":true,"areasrv.shopHandler.*":true,"areasrv.instanceHandler.*":true}})");
    reward.setShow(2);
    act("guide");
    ASSERT_NO_FATAL_FAILURE(go());
    // The requests must go out once and twice even though no answer comes, so the lesson did not
    // simply jump over these steps.
    EXPECT_EQ(asked("createInsSaviorTower").size(), 1u) << skipped;
    EXPECT_EQ(asked("buyTreasureBay").size(), 2u) << skipped;
    EXPECT_TRUE(find("btnSys01")) << skipped;
}

TEST_F(NewcomerTest, TakesTheLessonUpAgainAfterALostConnection)
{
    troubleExpected = true;
    ASSERT_NO_FATAL_FAILURE(welcome());
    act("btnGo");
    set(R"({"cut":["after areasrv.heroHandler.summonHero"]})");
    for (int i = 0; i < 20 && !find("alert"); ++i) pass(0.5), touchTheHole();
    // Forgets the requests made before the cut, so that the last check sees only what is sent
    // after the new login.
    served.clear();
    act("alert.ok");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    pass(6);
    dismissEvents();

    act("btnSysIn"); // folds the bar away, in which the lesson must find its buttons all the same
    pass(1);
    act("guide");
    pass(1);
    winFirstBox();
    EXPECT_TRUE(asked("summonHero").empty()) << "that hero has come already";
}

TEST_F(NewcomerTest, CleansAFullBagBeforeTheReward)
{
    ASSERT_NO_FATAL_FAILURE(cleanBag());
}

TEST_F(NewcomerTest, KeepsTheBoxThatWasTickedLastTime)
{
    // The box is ticked beforehand, and cleanBag() still expects 1 at the end: the lesson must not
    // untick it.
    player.setting->updateDecChecked({true});
    ASSERT_NO_FATAL_FAILURE(cleanBag());
}

// Rows and records that only a beginner lacks would show in the log, which fails the test.
TEST_F(NewcomerTest, OpensThePanelsWithNextToNothing)
{
    ASSERT_NO_FATAL_FAILURE(welcome());
    // Ends the guide, since this test goes its own way through the panels.
    Core::startGuide = false;
    int pictures = 0;
    // Each entry is a path of names separated by spaces, pressed one after another. All panels are
    // hidden before the next path, so each begins from the bare screen.
    for (const char* way :
         {"btnSys01 tab2 uiplayer_base.tab3 uiplayer_base.tab4 uiplayer_base.tab5", "btnSys02 btnTrain uihero_base.tab3 uihero_base.tab4",
          "btnSys03", "btnSys05", "btnSys06 shenzhuang.btn2", "btnSys07", "btnSys08", "btnFarm", "btnBuilding2", "btnBuilding3 btnleiya1",
          "btnBuilding4", "btnBuilding5 copy5", "btnBuilding6", "activityInfo.btnActivity2", "activityInfo.btnActivity3"}) {
        get<P>().dispatch(P::TYPE_HIDEL_ALL, nullptr);
        std::istringstream names(way);
        for (std::string name; names >> name;) {
            act(name);
            pass(1.5);
            look(text(++pictures, " ", name));
        }
    }
    for (const P::Code panel : {P::TYPE_SHOW_REPUTATION, P::TYPE_SHOW_VIP, P::TYPE_SHOW_PLAYER_HEAD}) {
        get<P>().dispatch(P::TYPE_HIDEL_ALL, nullptr);
        open(panel);
        look(text(++pictures));
    }
}
