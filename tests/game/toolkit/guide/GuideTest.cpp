/*
 * Plays the tutorial as a player meets it: commands and touches go in, time runs in small steps,
 * and the fixture writes down when a step shows, waits or hides. Many tests set Core::startGuide,
 * hand groups of steps to the arrow model, call guideArrowShow() and compare what hear() returns.
 * GuideView is also tested alone, with an aide that finds its control late. The reward tests share
 * the fixture, catch the claims and answer them by hand, and the last test talks to a local
 * server. Core holds static state, so the fixture resets it before and after.
 */
#include "game/app/login/LoginService.h"
#include "game/app/shell/MainView.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideLessons.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/guide/GuideRewardView.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/guide/GuideView.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/followArrow.h"
#include "world/server/Servers.h"

#include <boost/asio.hpp>

using namespace engine;
using namespace game;
using namespace game::guide;
using C = GuideCmdSignal;
using G = GuideSignal;
using P = ui::UILayerSignal;

namespace
{

struct Main : ui::UILayerScreen {
    void initialize() override { buildOnce("main"); }
};
struct Nobody : Mediator<Main> {
};

// The game as it stands after the login, with a main screen that only shows itself.
struct GuideTest : Screens {
    GuideTest()
    {
        Core::params.formal = false;
        Core::forgetPlayer();
        // The order matters: the main panel is registered and the ANE commands are silenced before
        // the shell is made and told that the player's data is there.
        ui::layer<Main, Nobody>(wiring, ui::Panels::MAIN);
        injector.get<ANECmdSignal>().removeAll(&wiring); // nothing is read: the fixture has opened what the screens need
        auto* root = stage.make<shell::MainView>();
        injector.get<player::PlayerSignal>().dispatch(player::PlayerSignal::TYPE_PLAYER_DATA_INITED);
        host = dynamic_cast<ui::UILayerView*>(root->child(0));
        // Builds the text that hear() returns; other codes add nothing. The step is read when the
        // signal arrives, so a delayed show names the step that is current by then.
        injector.get<G>().add(this, [this](int code, const Payload&) {
            if (code == G::TYPE_GUIDE_ARROW_DO_ONE_STEP && !arrows.currStepVO()) return; // the overlay has skipped the last one
            heard += code == G::TYPE_GUIDE_ARROW_DO_ONE_STEP  ? text("show ", arrows.currStepVO()->uiControl, " ")
                     : code == G::TYPE_GUIDE_ARROW_DO_WAITING ? "wait "
                     : code == G::TYPE_GUIDE_ARROW_HIDE       ? "hide "
                                                              : "";
        });
    }
    ~GuideTest() override
    {
        Core::params = {};
        Core::forgetPlayer();
    }

    // Returns only what was heard since the last call and forgets it, so each expectation covers
    // one stretch of time. A call whose result is dropped just clears the text.
    std::string hear(double seconds = 0)
    {
        play(seconds, 0.05);
        return std::exchange(heard, "");
    }
    // The layout is brought up to date first, because callers press the control or measure its
    // place right away. The result is null if the screen or the control is not there.
    Control* control(std::string_view ui, std::string_view name)
    {
        stage.layOut();
        return host->getControlByName(ui, name, "");
    }
    // The panel is the code sent to open a screen when the group begins; the default 0 stands for
    // none.
    GuideGroup group(std::vector<GuideArrowStepVO> steps, int panel = 0)
    {
        auto made = std::make_shared<GuideArrowVO>();
        made->arrSteps = std::move(steps);
        made->showPanel = panel;
        return made;
    }

    ui::UILayerView* host;
    GuideArrowModel& arrows = injector.get<GuideArrowModel>();
    GuideRewardModel& reward = injector.get<GuideRewardModel>();
    C& commands = injector.get<C>();
    P& panels = injector.get<P>();
    std::string heard;
};

}

TEST_F(GuideTest, LeadsFromStepToStepUntilNoneIsLeft)
{
    for (const int code : {C::TYPE_GUIDE_ARROW_INIT, C::TYPE_GUIDE_ARROW_SHOW, C::TYPE_GUIDE_ARROW_DO_NEXT, C::TYPE_GUIDE_ARROW_HIDE})
        commands.doSignal(code);
    EXPECT_EQ(hear(0.5), "") << "no tutorial runs";

    commands.doSignal(C::TYPE_GUIDE_ARROW_TEST, 1);
    EXPECT_TRUE(Core::startGuide);
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT); // before the welcome, this counts for nothing
    commands.doSignal(C::TYPE_GUIDE_ARROW_SHOW);
    // The step comes a little after the command: not within 0.35 seconds, but by 0.45. Later tests
    // therefore play half a second before they expect a step.
    EXPECT_EQ(hear(0.35), "");
    EXPECT_EQ(hear(0.1), "show btn204435 ");
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    EXPECT_EQ(hear(1), "wait hide ");
    EXPECT_FALSE(Core::startGuide || arrows.currStepVO());

    commands.doSignal(C::TYPE_GUIDE_ARROW_INIT);
    commands.doSignal(C::TYPE_GUIDE_ARROW_TEST, 1);
    // The welcome is over now, but no lesson has been shown yet. The command must neither show a
    // step nor end the tutorial.
    arrows.endWelcome();
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT); // nor does it count before the first lesson
    EXPECT_EQ(hear(1), "");
    EXPECT_TRUE(Core::startGuide);
}

TEST_F(GuideTest, OpensThePanelOfAGroupOnceAndPassesOverEmptyGroups)
{
    std::string opened;
    panels.add(this, [&](int code, const Payload& flag) { opened += code == P::TYPE_SHOW_WAITING && flag.truth() ? "opened " : ""; });
    Core::startGuide = true;
    arrows.setGuideSequence(
        {group({}), group({{"main", "btnSys01", ABOVE}, {"main", "btnSys02", ABOVE}, {"main", "btnSys03", ABOVE}}, P::TYPE_SHOW_WAITING)});
    arrows.guideArrowShow();
    EXPECT_EQ(hear(0.5), "show btnSys01 ");
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT); // one step is skipped
    // Each of the two commands waits and brings its own delayed show. Both shows arrive after the
    // second command, so both name btnSys03, and btnSys02 is never shown.
    EXPECT_EQ(hear(0.5), "wait wait show btnSys03 show btnSys03 ");
    EXPECT_EQ(opened, "opened ");

    // A logout ends the tutorial, even if a step is about to show.
    arrows.guideArrowShow();
    arrows.setGuideSequence({group({{"main", "btnSys01", ABOVE}})});
    arrows.guideArrowShow();
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    // Drops what the logout itself reported. The second that follows must stay silent, although a
    // show was on its way.
    hear();
    EXPECT_EQ(hear(1), "");

    // The logout has ended the tutorial, so the flag must be set again before a new sequence can
    // run.
    Core::startGuide = true;
    arrows.setGuideSequence({group({{"main", "btnSys02", ABOVE}})});
    arrows.guideArrowShow();
    EXPECT_EQ(hear(0.5), "show btnSys02 ") << "another tutorial begins with its first group";
}

TEST_F(GuideTest, OnlyTheControlCanBeTouched)
{
    int pressed = 0, others = 0;
    auto* target = dynamic_cast<Button*>(control("main", "btnSys02"));
    auto* other = dynamic_cast<Button*>(control("main", "btnSys01"));
    ASSERT_TRUE(target && other);
    target->triggered.add(this, [&](Button&) { ++pressed; });
    other->triggered.add(this, [&](Button&) { ++others; });

    const auto light = [&] { // the green of a pixel of the control, as the screen shows it
        settle();
        const Point place = target->toStage({target->width() / 2, target->height() / 3});
        // The shift comes before the mask, so this takes bits 8 to 15 of the pixel.
        return at(bitmap(), int(place.x), int(place.y)) >> 8 & 255;
    };
    const Colour usual = light();
    // Makes sure the chosen pixel is bright enough for a dimmed one to be told apart from it.
    ASSERT_GT(usual, 40u);

    Core::startGuide = true;
    arrows.setGuideSequence(
        {group({{"main", "btnSys02", ABOVE}, {"main", "btnBuilding2", BELOW}, {"main", "btnSys01", RIGHT}, {"main", "btnFarm", LEFT}})});
    arrows.guideArrowShow();
    // Waiting before the first step already blocks touches, but leaves the screen at its usual
    // brightness.
    arrows.showWaiting();
    press(*target);
    EXPECT_EQ(pressed, 0);
    EXPECT_EQ(light(), usual) << "nothing is dimmed before the first step shows";
    hear(0.5);
    look("above");
    // The overlay's first child holds the dimmed area and its second is the arrow; the checks
    // below rely on that order.
    const auto* clip = dynamic_cast<ui::EffectMovieClip*>(overlayIn(stage)->child(1));
    EXPECT_TRUE(clip->clip());
    press(*other);
    press(*target);
    // One press on the target and none on the other button: both numbers are written side by side
    // and compared at once.
    EXPECT_EQ(text(pressed, others), "10");
    commands.doSignal(C::TYPE_GUIDE_GUIDE_SHOW_WAITING);
    press(*target);
    EXPECT_EQ(pressed, 1) << "nothing may be touched while it waits";
    EXPECT_FALSE(clip->clip()) << "the arrow is hidden while it waits";
    EXPECT_GT(light(), usual / 2) << "the control can still be seen";
    for (const char* name : {"building", "right", "left"}) {
        commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
        hear(0.5);
        look(name);
        const GuideArrowStepVO& step = *arrows.currStepVO();
        const Rect arrow = overlayIn(stage)->child(1)->areaIn(stage), at = control("main", step.uiControl)->areaIn(stage);
        // One entry for each direction, starting with ABOVE: the arrow must lie wholly outside the
        // control on the side that the step asks for. The index works only while the four
        // directions are numbered in a row in this order.
        const bool stands[] = {arrow.bottom() <= at.y, arrow.y >= at.bottom(), arrow.right() <= at.x, arrow.x >= at.right()};
        EXPECT_TRUE(stands[step.posArrow - ABOVE]) << name;
        // The point lies 30 to the right of the control's upper left corner and 30 below it. For
        // the smaller controls it falls into the opening, for the large building it falls on the
        // dimmed area.
        const bool dimmed = stage.hit({at.x + 30, at.y + 30})->parent() == overlayIn(stage)->child(0);
        EXPECT_EQ(dimmed, step.uiControl == "btnBuilding2") << "of the large building, only the middle is left open";
    }
    commands.doSignal(C::TYPE_GUIDE_ARROW_HIDE);
    press(*target);
    EXPECT_EQ(pressed, 2);
}

TEST_F(GuideTest, AStepThatNeverReportsIsGivenUp)
{
    Core::startGuide = true;
    arrows.setGuideSequence({group({{"main", "btnSys01", ABOVE}, {"main", "btnSys02", ABOVE}, {"main", "btnSys03", ABOVE}})});
    arrows.guideArrowShow();
    hear(0.5);
    press(*control("main", "btnSys02"));
    EXPECT_EQ(hear(60), "") << "the player may take any time, and touch beside it";

    // The touches fall at about 0, 1 and 2 seconds, and nothing has happened by 3. The next step
    // must show by about 4.5; if each touch started the count again, it could not come before 5.
    for (int i = 0; i < 3; ++i) {
        press(*control("main", "btnSys01"));
        EXPECT_EQ(hear(1), "");
    }
    EXPECT_EQ(hear(1.5), "wait show btnSys02 ") << "counted from the first touch";
    EXPECT_EQ(hear(60), "") << "the player may take any time for the next step too";

    auto& fight = dynamic_cast<Button&>(*control("main", "btnSys02"));
    // Stands for a button that leaves the tutorial, as a fight does: the step is hidden by the
    // same press that would start the count.
    fight.triggered.add(this, [&](Button&) { commands.doSignal(C::TYPE_GUIDE_ARROW_HIDE); });
    press(fight);
    EXPECT_EQ(hear(20), "hide ") << "a step that has been hidden cannot be given up";

    // Moves the last control off the screen, so that giving up the current step leaves no step
    // that can be shown.
    control("main", "btnSys03")->move(-500, 0);
    commands.doSignal(C::TYPE_GUIDE_GUIDE_SHOW_WAITING);
    // Waiting without a report is also limited: nothing happens for 14.5 seconds, and within the
    // next one the tutorial ends. Once it has ended, as below, waiting has no such effect.
    EXPECT_EQ(hear(14.5), "wait ");
    hear(1);
    EXPECT_FALSE(Core::startGuide) << "the last control is out of reach";
    commands.doSignal(C::TYPE_GUIDE_GUIDE_SHOW_WAITING);
    EXPECT_EQ(hear(20), "wait ");
}

// An impatient player taps where the next control will be, and lifts the finger once the arrow has come.
TEST_F(GuideTest, ATouchThatBeganBeforeTheStepDoesNotEndIt)
{
    Core::startGuide = true;
    arrows.setGuideSequence({group({{"main", "btnSys01", ABOVE}, {"main", "btnSys02", ABOVE}})});
    arrows.guideArrowShow();
    hear(0.5);
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    const Point next = control("main", "btnSys02")->toStage({30, 30});
    stage.touch(Touch::BEGAN, next);
    EXPECT_EQ(hear(0.5), "wait show btnSys02 ");
    stage.touch(Touch::ENDED, next);
    // Twenty seconds are far more than a pressed step is given, so this also shows that the lifted
    // finger did not start the count.
    EXPECT_EQ(hear(20), "") << "the control has not been pressed: the arrow stays";
}

// The overlay stands above the alert: it must never lock the player out of one.
TEST_F(GuideTest, AnyQuestionCanBeAnswered)
{
    std::string answer;
    Core::startGuide = true;
    // Four equal steps: the expected text stays the same whether the alert repeats a step or moves
    // on to the next, and there are enough of them for both questions put to the lesson.
    arrows.setGuideSequence({group({4, {"main", "btnSys02", ABOVE}})});
    arrows.guideArrowShow();
    hear(0.5);
    AlertMsg::show("花费50钻石？", {this, [&](bool) { answer = "yes"; }}, {this, [&](bool) { answer = "no"; }});
    EXPECT_EQ(hear(0.5), "wait show btnSys02 ");
    press(*control("alert", "cancel"));
    EXPECT_EQ(answer, "no");
    EXPECT_EQ(hear(0.5), "wait show btnSys02 ") << "the lesson goes on";

    // Losing the connection ends the whole tutorial, not only the current step, so that the
    // overlay is gone.
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTION_LOST);
    EXPECT_EQ(hear(1), "hide ");
    EXPECT_FALSE(Core::startGuide);
}

// Finds the control only after `missing` failed searches.
struct Aide : ui::IGuideAide {
    Control* control;
    int missing = 0;
    std::string asked;
    Control* getControlByName(std::string_view ui, std::string_view name, std::string_view) override
    {
        // Searches in the alert are neither counted nor written down, so the numbers and names
        // below belong to the step alone.
        if (ui == "alert") return nullptr;
        asked += name;
        // Counts down after the comparison: with 3, three searches fail and the fourth finds the
        // control. From then on the number is no longer positive, and the control keeps being
        // found.
        return missing-- > 0 ? nullptr : control;
    }
};

TEST_F(GuideTest, WaitsASecondForTheControl)
{
    Aide aide;
    aide.control = stage.make<Button>("here");
    aide.control->setSize(200, 60);
    auto* view = stage.make<GuideView>(aide);
    // The first child of the view has children of its own only while a step is shown.
    const auto shown = [&] { return static_cast<Container*>(view->child(0))->count() > 0; };
    int skipped = 0;
    view->signal.add(this, [&](int code, const Payload&) { skipped += code == ViewSignal::TYPE_GUIDE_NOT_FOUND_CTRL; });
    struct Case {
        int missing;
        double time; // seconds until the step shows or is skipped
        bool found;
    };
    // The times fit a search at once and then every 0.2 seconds. Three misses at 0, 0.2 and 0.4
    // lead to success at 0.6, and five to success at 1. With six, the search at 1 second fails
    // too, and the step is skipped.
    for (const Case& c : {Case{0, 0, true}, {3, 0.6, true}, {5, 1, true}, {6, 1, false}}) {
        skipped = 0;
        view->clearShow();
        aide.missing = c.missing;
        view->showOneStep({"any", "here", ABOVE});
        if (c.time > 0) {
            // Looks just before and just after the expected moment, 0.05 seconds to either side.
            play(c.time - 0.05, 0.05);
            EXPECT_FALSE(shown() || skipped) << c.missing;
            play(0.1, 0.05);
        }
        EXPECT_EQ(shown(), c.found) << c.missing;
        // More time must neither skip a step that is shown nor report a skipped one twice.
        play(2, 0.05);
        EXPECT_EQ(skipped, c.found ? 0 : 1) << c.missing;
    }

    // The second name counts if the first is missing, and clearShow() ends the search.
    aide.asked.clear();
    aide.missing = 100;
    view->showOneStep({"any", "a|b", ABOVE});
    play(0.4, 0.1);
    view->clearShow();
    play(2, 0.1);
    // Three rounds fit into 0.4 seconds, at 0, 0.2 and 0.4, and each asks for both names. The
    // later two seconds add nothing, so the search has really stopped.
    EXPECT_EQ(aide.asked, "ababab");
    // Still the one skip of the last case: a search ended by clearShow() is not reported as a
    // control that was not found.
    EXPECT_EQ(skipped, 1);

    aide.missing = 0;
    // A control that is found but disabled is skipped at once, without any time being played.
    aide.control->setEnabled(false);
    view->showOneStep({"any", "a", ABOVE});
    EXPECT_EQ(skipped, 2);
}

// The tutorial may point at a control that has scrolled out of sight. Any finger may touch it.
TEST_F(GuideTest, ScrollsToTheControlAndTakesItFromAnyFinger)
{
    struct Strip : ui::UILayerScreen {
        // Does the scrolling: it brings the row back from -3000 to 0, so the button lies under the
        // point that is touched below.
        void adjustForm(std::string_view, Control& control) override { control.parent()->setX(0); }
    };
    Box* row = stage.make<Strip>()->make<Box>()->make<Box>();
    row->setX(-3000);
    Aide aide;
    auto* button = row->make<Button>("here");
    button->setSize(200, 60);
    aide.control = button;
    int pressed = 0;
    button->triggered.add(this, [&](Button&) { ++pressed; });
    auto* view = stage.make<GuideView>(aide);
    view->showOneStep({"any", "here", BELOW});
    for (const int finger : {0, 3}) {
        stage.touch(Touch::BEGAN, {100, 30}, finger);
        stage.touch(Touch::ENDED, {100, 30}, finger);
    }
    // Both fingers pressed the button. As the touches are at 100, 30, this also proves that the
    // row was scrolled into view.
    EXPECT_EQ(pressed, 2);
    stage.touch(Touch::BEGAN, {100, 30}, 3);
    view->waitingShow(true); // the step is done before the finger lifts
    stage.touch(Touch::ENDED, {100, 30}, 3);
    EXPECT_EQ(pressed, 2);
}

// --- The reward ---

struct GuideRewardTest : GuideTest {
    GuideRewardTest()
    {
        injector.get<ShowButtonSignal>().add(this, [this](int code, const Payload& shows) {
            if (code == ShowButtonSignal::TYPE_SHOW_GUIDE) head = shows.truth();
        });
        // The usual receivers are removed, so a claim goes nowhere but into the list, and each
        // test decides when and how it is answered.
        injector.get<network::GatewayReqSignal>().removeAll(&wiring);
        injector.get<network::GatewayReqSignal>().add(this, [this] {
            const auto& signal = injector.get<network::GatewayReqSignal>();
            if (signal.type == network::GatewayReqSignal::TYPE_GUIDE_REWARD) claims.push_back(signal.obj);
        });
        // Leaves room in the bag; with a full one btnGet would not claim but start a lesson in
        // cleaning up.
        injector.get<player::PlayerVO>().bagCount = 100;
        // The groups are given out of order and mixed with others, yet the tests expect reward
        // 990011 before 990021.
        activities.activityGroupInit(Record::list({101, 99002, 99001, 4711}));
    }
    GuideRewardView* dialog() { return dynamic_cast<GuideRewardView*>(host->navigator(2).active()); }
    // A failed assertion returns from this method only, not from the test that called it, so the
    // test goes on after the reported failure.
    void pressIn(const char* name)
    {
        ASSERT_TRUE(dialog());
        stage.layOut();
        Control* button = ui::CindralUIParser::getControlByName(dialog(), name);
        ASSERT_TRUE(button && button->visible()) << name;
        press(*button);
    }
    void open()
    {
        panels.open(P::TYPE_SHOW_GUIDE_REWARD);
        stage.layOut();
    }

    campaigns::ActivitesModel& activities = injector.get<campaigns::ActivitesModel>();
    bool head = false;
    // Claims are kept with their answers, so that a test can answer them late, out of turn or
    // twice.
    std::vector<network::GatewayRequest> claims;
};

TEST_F(GuideRewardTest, GoesGetsAndOffersTheNext)
{
    EXPECT_TRUE(head);
    ASSERT_EQ(reward.showing->id, 990011);
    open();
    look("go");
    EXPECT_FALSE(ui::CindralUIParser::getControlByName(dialog(), "btnClose")->visible()) << "the player can only go on";
    pressIn("btnGo");
    EXPECT_FALSE(Core::startGuide) << "the lesson has ended at once, as the player can do nothing that it teaches";
    look("get");
    pressIn("btnGet");
    ASSERT_EQ(claims.size(), 1u);
    EXPECT_EQ(claims[0].arguments, std::vector<Record>{990011});
    // Each btnGet that claims adds one entry, so the index counts the presses: 0 and 1 in the
    // first round, 2 after the second lesson, 3 once the goal is reached.
    claims[0].answer(*Record::parse(R"({"code": 500, "subCode": 1903})"));
    look("refused");
    pressIn("btnGet"); // the player may claim again at once, or after closing the dialog
    claims[1].answer(*Record::parse(R"({"code": 500, "subCode": 1903})"));
    pressIn("btnClose");
    open();
    look("go again");
    pressIn("btnClose"); // the player may put the lesson off
    open();
    commands.doSignal(C::TYPE_GUIDE_GUIDE_SHOW_WAITING); // says nothing about the reward
    pressIn("btnGo");                                    // leads through what the lesson has left out
    pressIn("btnGet");
    claims[2].answer(*Record::parse(R"({"code": 500, "subCode": 1903})"));
    pressIn("btnClose");
    // This time the goal is reported as reached, so the dialog offers btnGet at once, without
    // btnGo before it.
    activities.activityChange(*Record::parse(R"([{"activityId": 990011, "curVal": 1}])"));
    open();
    pressIn("btnGet"); // the player has reached the goal without the lesson
    pressIn("btnClose");
    // The answer comes after the dialog is closed, and must be handled without it. The next reward
    // appears when the activity is marked as collected.
    claims[3].answer(*Record::parse(R"({"code": 200})"));
    activities.activityChange(*Record::parse(R"([{"activityId": 990011, "isGetted": 1}])"));
    EXPECT_EQ(reward.showing->id, 990021);
    // Finishing the lesson counts for one reward only, so the next one begins with its own lesson.
    EXPECT_FALSE(reward.guideHasFinished);
    claims[0].answer(*Record::parse(R"({"code": 500, "subCode": 1903})"));
    EXPECT_FALSE(reward.hasMissed()) << "that refusal was about the reward before";
    play(0.3);
    EXPECT_NE(host->flyWord()->shownText().find("  +"), std::string::npos) << "what the reward has brought";
    open();
    look("next");

    // With the last reward collected, the button on the main screen and the open dialog both
    // disappear.
    activities.activityChange(*Record::parse(R"([{"activityId": 990021, "isGetted": 1}])"));
    EXPECT_FALSE(head || reward.showing || dialog());
    open(); // nothing to show
    EXPECT_FALSE(dialog());
}

TEST_F(GuideRewardTest, TeachesWhatThePlayerCanDo)
{
    injector.get<bag::BagModel>().initItems(*Record::parse(R"([{"type": 43, "itemId": 5001, "typeId": 810078, "itemCount": 1}])"));
    auto& hints = injector.get<hints::GuidePlayerModel>();
    hints.playerUpgrade = true;
    reward.startGuide();
    EXPECT_TRUE(Core::startGuide);
    EXPECT_EQ(Core::guideIndex, 0) << "otherwise the player's panel would not open";
    EXPECT_EQ(hear(0.5), "wait show btnSys01 ") << "nobody can be summoned";
    // Four moves from btnSys01 pass btnUse, btnBatch and tab2 and arrive at btnUpgrade2.
    for (int i = 0; i < 4; ++i) commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    EXPECT_EQ(arrows.currStepVO()->uiControl, "btnUpgrade2");
    // The hints change in the middle of the lesson. Each move asks them again, so the steps for
    // equipment and skins are passed over on the way to tab5.
    hints.playerUpgrade = false; // that step is done
    hints.playerPlaceStrengthen = true;
    commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    EXPECT_EQ(arrows.currStepVO()->uiControl, "tab5") << "there is nothing to wear, nor has a skin its materials";
    hear();
    // From tab5 the three moves lead to allUpgrade, to btnReturn and past the end, so the last one
    // is followed by hide.
    for (int i = 0; i < 3; ++i) commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    EXPECT_EQ(hear(), "wait wait wait hide ");
    EXPECT_EQ(Core::guideIndex, 0);
    EXPECT_TRUE(reward.guideHasFinished);

    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    EXPECT_FALSE(head || reward.showing);
}

// A lesson that the player cannot finish, or that would cost diamonds, is left out.
TEST_F(GuideRewardTest, TeachesOnlyWhatTicketsAndTheLevelAllow)
{
    auto& player = injector.get<player::PlayerVO>();
    int ticket = ItemType::DICE;
    // Plans the lessons for one reward and names the first control of each group. Every call sets
    // the level, the tickets and the bag anew, so the cases do not depend on each other; only the
    // kind of ticket is taken from the variable outside.
    const auto lessons = [&](size_t reward, int level, int arena, int tower, int temple, int tickets) {
        player.expValue.setLevel(level);
        player.instInfoLst->parse(*Record::parse(text(R"({"instanceInfos": [{"instanceTypeId": 1010, "leftTickets": )", arena,
                                                      R"(}, {"instanceTypeId": 1009, "leftTickets": )", tower,
                                                      R"(}, {"instanceTypeId": 1001, "leftTickets": )", temple, "}]}")));
        injector.get<bag::BagModel>().initItems(
            *Record::parse(text(R"([{"type": 43, "itemId": 5001, "typeId": )", ticket, R"(, "itemCount": )", tickets, "}]")));
        std::string first;
        for (const GuideGroup& group : injector.get<GuideLessons>().plan(reward, reward).groups)
            first += group->arrSteps[0].uiControl + " ";
        return first;
    };
    EXPECT_EQ(lessons(0, 70, 1, 1, 1, 5), "");
    EXPECT_EQ(lessons(1, 70, 1, 1, 1, 5), "btnBuilding5 ");
    EXPECT_EQ(lessons(1, 70, 0, 1, 1, 5), "");
    EXPECT_EQ(lessons(2, 70, 1, 1, 1, 5), "btnBuilding4 btnBuilding2 rechargeInfo.btnActivity3 ");
    // One level and one die less than in the line before: the lessons at btnBuilding2 and at
    // btnActivity3 both drop out. Five dice are needed, while below a single ticket of the other
    // two kinds is enough.
    EXPECT_EQ(lessons(2, 69, 1, 1, 1, 4), "btnBuilding4 ");
    EXPECT_EQ(lessons(2, 70, 1, 0, 0, 4), "");
    ticket = ItemType::TURNTABLE_TICKET;
    EXPECT_EQ(lessons(2, 70, 1, 0, 0, 1), "rechargeInfo.btnActivity1 ");
    ticket = ItemType::DEEP_SEA_TICKET;
    EXPECT_EQ(lessons(2, 70, 1, 0, 0, 1), "rechargeInfo.btnActivity2 ");

    heroes::HerosModel& heroes = *player.heros;
    Record five = Record::list();
    for (int card = 21; card <= 25; ++card) five.add(Record::map({{"heroId", card}, {"heroCardId", card}}));
    heroes.initHeroListData(Record::map({{"heroes", five}}));
    // Round by round 0, 1, 2, 3 and 4 heroes fight, as each round adds one after its check. The
    // lesson at btnFarm is offered up to three and ends with four.
    for (const char* team : {"btnFarm ", "btnFarm ", "btnFarm ", "btnFarm ", ""}) {
        EXPECT_EQ(lessons(0, 70, 1, 1, 1, 1), team) << heroes.arrAllFighted.size() << " of five heroes fight";
        heroes.arrAllFighted.push_back(heroes.getHeroByHeroCardId(21 + int(heroes.arrAllFighted.size())));
    }
    EXPECT_EQ(lessons(1, 70, 1, 1, 1, 1), "btnSys02 btnBuilding5 ");

    // Clears the text and then walks through the whole plan. It uses what the last call above left
    // behind: level 70, one ticket of each instance and one deep sea ticket.
    hear();
    commands.doSignal(C::TYPE_GUIDE_ARROW_TEST, 3); // a developer sees the lessons of all rewards
    std::string seen;
    // The limit of 200 moves keeps the test from hanging if the tutorial does not end.
    for (int i = 0; i < 200 && Core::startGuide; ++i) {
        if (arrows.currStepVO()->uiName == "main") seen += arrows.currStepVO()->uiControl + " ";
        commands.doSignal(C::TYPE_GUIDE_ARROW_DO_NEXT);
    }
    // The first reward adds nothing, since enough heroes fight by now. The second gives btnSys02
    // and btnBuilding5, the third the other four.
    EXPECT_EQ(seen, "btnSys02 btnBuilding5 btnSys02 btnBuilding4 btnBuilding2 rechargeInfo.btnActivity2 ");
}

// A new skin can only gain a star; one with all stars can only gain quality.
TEST_F(GuideRewardTest, TeachesToRaiseTheSkinWhereItCanRise)
{
    // The receivers must exist before the push below, which hands the skins to the game as a
    // message from the server would.
    injector.get<network::GatewayResponseModel>().buildTakers();
    for (const auto& [level, tab] : {std::pair{0, "tab2"}, {player::SkinInfoVO::STARS, "tab3"}}) {
        injector.get<network::GatewayService>().onPush("onInitPlayerSkins",
                                                       *Record::parse(text(R"({"skins": [{"skinId": 1100, "level": )", level, "}]}")));
        // The material is asked of the skin that was just loaded, and 999 of it go into the bag,
        // so the cost does not decide which tab is taught.
        const BagVO& material = *injector.get<player::PlayerSkinModel>().skin11.skinList.at(0)->starItem();
        injector.get<bag::BagModel>().initItems(
            *Record::parse(text(R"([{"type": 43, "itemId": 5001, "typeId": )", material.typeId(), R"(, "itemCount": 999}])")));
        std::string tabs;
        for (const GuideGroup& group : injector.get<GuideLessons>().plan(0, 0).groups)
            for (const GuideArrowStepVO& step : group->arrSteps)
                if (step.uiName == "uiplayer_skin" && step.uiControl.starts_with("tab")) tabs += step.uiControl;
        // The tabs are joined into one text, so an additional tab fails the test as well as a
        // wrong one.
        EXPECT_EQ(tabs, tab);
    }
}

TEST_F(GuideRewardTest, AFullBagIsCleanedFirst)
{
    // One place and one item in it make the bag full. The lesson is marked as finished next, so
    // that the dialog offers btnGet.
    injector.get<player::PlayerVO>().bagCount = 1;
    injector.get<bag::BagModel>().initItems(*Record::parse(R"([{"type": 43, "itemId": 5001, "typeId": 890001, "itemCount": 10}])"));
    reward.guideFinish();
    open();
    pressIn("btnGet");
    EXPECT_FALSE(dialog());
    EXPECT_TRUE(claims.empty());
    // Instead of a claim, a lesson starts that points at the ok button of the alert, and once that
    // is pressed it goes on at btnSys03.
    EXPECT_EQ(hear(0.6), "wait show ok ");
    EXPECT_NE(stage.shownText().find("背包已满,请先清理背包"), std::string::npos);
    look("alert");
    press(*control("alert", "ok"));
    EXPECT_FALSE(AlertMsg::isShowing());
    EXPECT_EQ(hear(0.5), "wait show btnSys03 ");
}

TEST_F(GuideRewardTest, ClosesClean)
{
    expectClosesClean<GuideRewardView>();
}

// From the login to the reward in the bag, against the server that stands in for the real one.
TEST_F(GuideTest, TheServerGivesTheReward)
{
    boost::asio::io_context io;
    world::World world{REPLIES, PACKAGE, ""};
    world::Servers servers{io, world, {}};
    // Declared after the servers and the context, so it is destroyed before them; the function
    // registered with it uses the context.
    Listener life;
    loop.poll.add(&life, [&] {
        // A context that has run out of work counts as stopped, and poll() would then do nothing.
        // It is restarted on every turn, so the servers share the thread of the game's loop.
        io.restart();
        io.poll();
    });
    Core::params.userid = "2";
    Core::params.hostId = "24";
    auto& gateway = injector.get<network::GatewayService>();
    const auto enter = [&] { gateway.enterGame(Core::params.obj(), {this, [](bool ok, const Record&) { EXPECT_TRUE(ok); }}); };
    // The three calls depend on each other: the user is announced once the connection stands, and
    // the game is entered once that has been accepted. The loop has to turn for any of it to
    // happen.
    gateway.connectServer("127.0.0.1", world.ports.gate, {this, [&] { gateway.pushUserId("2", {this, enter}, {}); }}, {});
    ASSERT_TRUE(turnUntil(loop, [&] { return bool(reward.showing); }));
    EXPECT_EQ(reward.showing->id, 990011);

    // Marks the lesson as finished only on the player's side; the server decides about the reward
    // itself.
    reward.guideFinish();
    panels.open(P::TYPE_SHOW_GUIDE_REWARD);
    ASSERT_TRUE(turnUntil(loop, [&] { return control("guide", "btnGet"); })) << "once the server has told the rest";
    press(*control("guide", "btnGet"));
    EXPECT_TRUE(turnUntil(loop, [&] { return reward.showing->id == 990021; }));
    reward.guideFinish();
    press(*control("guide", "btnGet")); // too early
    // The goal of the second reward has not been reached. The lesson was marked as finished here
    // too, but the server refuses the claim and the player is told why.
    EXPECT_TRUE(turnUntil(loop, [&] { return stage.shownText().find("目标尚未达成") != std::string::npos; }));
    // Logs out while the local servers still exist, as they are destroyed at the end of the test.
    Injector::current().get<game::login::LoginService>().logout();
}
