/*
 * Plays through the reputation panel and its badge on the main screen: claiming tasks for honor,
 * spending honor on a rise, browsing the levels and following a task to its panel. Changes come in
 * two ways, by pressing controls that send requests to the test server and by pushing the server's
 * messages by hand. Some tests edit the server's record instead and log in again, because the
 * client learns of such edits only then. The dot is the common thread: it has to be lit while a
 * task can be claimed or the honor is enough for a rise, and to go out with the last reason.
 */
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollContainer.h"
#include "game/app/login/LoginService.h"
#include "game/features/reputation/ReputationModel.h"
#include "game/features/reputation/ReputationView.h"
#include "game/mirror/player/GrowUpModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/Panels.h"
#include "game/toolkit/widgets/Alerts.h"
#include "support/Spending.h"
#include "support/heard.h"

using namespace engine;
using namespace game;

namespace
{

struct ReputationTest : Spending {
    reputation::ReputationModel& model = get<reputation::ReputationModel>();
};

}

TEST_F(ReputationTest, TasksEarnTheHonorForARise)
{
    EXPECT_TRUE(find("reputation.dot"));
    enter("reputation");
    look();
    FrameClip& emblem = *dynamic_cast<ui::EffectMovieClip&>(*static_cast<Container*>(find("blank1.pic"))->child(0)).clip();
    // Starting from frame 0 makes the count exact: 0.3 seconds are to bring two steps, no more.
    emblem.setFrame(0);
    pass(0.3);
    EXPECT_EQ(emblem.frame(), 2u) << "it shines, but does not flicker: " << emblem.frameCount();
    EXPECT_EQ(shown("task402.target") + " " + shown("task402.progress"), "城主总战力达到2万 1万/2万");
    const int honor = player.honor(), level = model.rows().level->id, needed = model.rows().step->param1;
    // Two steps to the right put the view on level + 2. The claim that follows must not throw it
    // back to the player's own level, hence 1480 * (level + 2) below.
    for (int i = 0; i < 2; ++i) act("btnRight");
    act("task101.btnGet");
    EXPECT_EQ(asked("getTaskReward"), Asks{R"({"taskId":101})"});
    EXPECT_EQ(shown("addition1.prop1"), text("生命值 +", 1480 * (level + 2))) << "the level that the player looks at stays";
    EXPECT_EQ(shown("blank1.detail"), text("声望：", honor + 100, "/", needed));
    // Task 102 needs 6. At 5 it has neither button, as there is no panel to lead to and nothing to
    // claim yet.
    push("onTaskModify", R"({"tasks":[{"taskId":102,"curVal":5}]})");
    EXPECT_TRUE(!find("task101") && find("task102") && !find("task102.btnGo") && !find("task102.btnGet"));
    // A value of 6.9 is shown as 6 of 6, and the entry with id 4711 behind it must not disturb the
    // first one.
    push("onTaskModify", R"({"tasks":[{"taskId":102,"curVal":6.9},{"taskId":4711,"curVal":1}]})");
    EXPECT_TRUE(shown("task102.progress") == "6/6" && find("task102.btnGet"));

    player.honor = needed - 1;
    EXPECT_FALSE(find("btnUpgrade.dot"));
    player.honor = needed; // just enough; the server knows of more
    EXPECT_TRUE(find("btnUpgrade.dot"));
    act("btnUpgrade");
    EXPECT_EQ(asked("riseGrowUp"), Asks{R"({"growUpId":200,"autoBuy":0})"});
    // The rise takes the view from level + 2 to the level just reached, level + 1.
    EXPECT_EQ(shown("addition1.prop1"), text("生命值 +", 1480 * (level + 1)));
    pass(0.4);
    EXPECT_TRUE(find("strengSuccess"));
    look("risen");
    player.honor = 0;
    act("btnUpgrade");
    EXPECT_TRUE(sees("声望不足，无法升星!") && !find("btnUpgrade.dot"));

    comeBackAs("2");
    // Ids that leave 1 when divided by 100 open their row of tasks. A 102 kept from the player
    // before would fail here.
    EXPECT_TRUE(std::ranges::all_of(model.getTasks(), [](const auto* task) { return task->tbl.id % 100 == 1; }))
        << "no task of the lord is left";
    enter("reputation");
    look("beginner");
}

TEST_F(ReputationTest, BrowsesFromTheFirstLevelToTheEndOfTheNextTier)
{
    push("onGrowUpLevelChanged", R"({"growUp":{"growUpId":200,"level":1}})"); // tiers of three levels
    enter("reputation");
    // Six steps from level 1 would reach 7, but browsing stops at 6, the end of the second tier.
    // Each level is worth 4: 24 at level 6, then 20 at level 5 after one step back.
    for (int i = 0; i < 6; ++i) act("btnRight");
    EXPECT_EQ(shown("addition1.prop2"), "攻击力 +24");
    act("btnLeft");
    EXPECT_EQ(shown("addition1.prop2"), "攻击力 +20");
    for (int i = 0; i < 6; ++i) act("btnLeft");
    EXPECT_EQ(shown("addition1.prop2") + shown("addition2.prop2"), "攻击力 +0攻击力 +0") << "level 0 gives nothing yet";
    act("btnRight");
    act("btnRight");
    EXPECT_EQ(shown("addition1.prop2"), "攻击力 +8");

    // A single property is passed in, so the second line has to be emptied and must not go on
    // showing +8.
    static_cast<reputation::ReputationView*>(find("reputation")->parent())->updateProp({{"attackMin", 1}}, {});
    EXPECT_EQ(shown("addition1.prop2"), "");
}

TEST_F(ReputationTest, TheTopIsTheEnd)
{
    // The server's record is changed before the login, so the client starts one level below the
    // top. The rise costs 3005 of the 9000 honor and leaves 5995. As no further step exists, no
    // needed amount follows the honor, the button is disabled and the bar is full.
    boost::json::object& role = world.accounts.state("1", "24");
    role["growUps"].at("200").as_object()["level"] = 199;
    role["player"].as_object()["honor"] = 9000;
    comeBackAs("1");
    enter("reputation");
    act("btnUpgrade");
    pass(2);
    look();
    EXPECT_EQ(shown("blank1.detail"), "声望：5995");
    EXPECT_FALSE(find("btnUpgrade.dot") || static_cast<Button*>(find("btnUpgrade"))->enabled());
    EXPECT_EQ(static_cast<ProgressBar*>(static_cast<Container*>(find("progress.fill"))->child(0))->value(), 1);
    enter("back");
    look("main");
    EXPECT_EQ(shown("reputation.progress"), "声望：5995");
    // At the top no rise can light the dot any more, so it has to go out with the last task.
    for (const auto* task : model.getTasks()) push("onTaskDelete", text(R"({"tasks":[{"taskId":)", task->tbl.id, "}]}"));
    EXPECT_FALSE(find("reputation.dot"));
}

TEST_F(ReputationTest, TheListKeepsItsPlaceWhenATaskChanges)
{
    enter("reputation");
    auto* list = dynamic_cast<ScrollContainer*>(find("task101")->parent());
    ASSERT_TRUE(list);
    list->setPosition({0, 200});
    // The list has to take in the changed task without losing the position of 200 set above.
    push("onTaskModify", R"({"tasks":[{"taskId":1002,"curVal":20}]})");
    pass(0.5);
    EXPECT_EQ(list->position().y, 200);
}

TEST_F(ReputationTest, ATaskIsGoneThatWasClaimedAsTheConnectionBroke)
{
    enter("reputation");
    // This is the record on the server and hides the fixture's own `player`. What is written here
    // reaches the client when it logs in again. The reference is used once more near the end, so
    // the object has to stay in place through the reconnect.
    boost::json::object& player = world.accounts.state("1", "24")["player"].as_object();
    player["honor"] = 0;     // too little for a rise
    player["loginDays"] = 5; // too few for the next task
    set(R"({"cut":["half onTaskDelete"]})");
    // The claim goes out, but the connection breaks around the message that deletes the task.
    // After the reconnect the client must no longer count 101 as something to claim.
    touch("task101.btnGet");
    reconnect();
    EXPECT_FALSE(find("reputation.dot"));
    push("onTaskModify", R"({"tasks":[{"taskId":201,"curVal":1}]})");
    EXPECT_TRUE(find("reputation.dot"));
    push("onTaskDelete", R"({"tasks":[{"taskId":201}]})");
    EXPECT_FALSE(find("reputation.dot"));
    push("onHonorChanged", R"({"honor":1000})");
    EXPECT_TRUE(find("reputation.dot")) << "enough for a rise";
    push("onHonorChanged", R"({"honor":0})");
    EXPECT_FALSE(find("reputation.dot")) << "the honor is spent";
    enter("reputation");
    EXPECT_TRUE(!find("task101") && find("task102"));

    player["honor"] = 1000;
    comeBackAs("1");
    EXPECT_TRUE(find("reputation.dot")) << "enough for a rise, though the level is told after the tasks";
}

TEST_F(ReputationTest, TheMainScreenShowsNoLevelBeforeItIsKnown)
{
    const DisplayObject& badge = *find("reputation");
    auto& session = get<network::SessionSignal>();
    // Plays a login as far as the tasks and leaves the level unknown. The logout has to come
    // first, as it takes away the level of the player before; tasks alone must not bring the badge
    // back.
    const auto logInWithTasks = [&] {
        get<login::LoginService>().logout();
        EXPECT_FALSE(badge.visible()) << "it would show the level of the player before";
        session.dispatch(network::SessionSignal::TYPE_CONNECTING);
        model.addInitTask(*Record::parse(R"([{"taskId":101}])"));
        EXPECT_FALSE(badge.visible());
    };
    logInWithTasks();
    get<player::GrowUpModel>().initGrowUpAll(*Record::parse(R"([{"growUpId":200,"level":3}])"));
    EXPECT_TRUE(badge.visible());

    logInWithTasks();
    session.dispatch(network::SessionSignal::TYPE_DAILY_USES_QUERIED);
    EXPECT_TRUE(badge.visible()) << "the server has sent no level: it is 0";
}

TEST_F(ReputationTest, ASecondTapOnAClaimDoesNotGoToTheNextTask)
{
    push("onTaskModify", R"({"tasks":[{"taskId":201,"curVal":1}]})");
    enter("reputation");
    const DisplayObject* claim = find("task201.btnGet");
    // The point is kept and not the button, because the list moves up and another button comes to
    // lie under the same spot.
    const Point at = claim->toStage({claim->width() / 2, claim->height() / 2});
    set(R"({"drop":{"areasrv.taskHandler.getTaskReward":true}})");
    tap(at);
    pass(1);                                               // the server is slow
    push("onTaskDelete", R"({"tasks":[{"taskId":201}]})"); // the next one moves up
    // Two taps soon after the move, about 0.3 and 0.6 seconds, must do nothing. After a rest of 2
    // seconds the same tap counts and leads away from the panel.
    for (int taps = 0; taps < 2; ++taps) {
        pass(0.3);
        tap(at);
    }
    pass(2);
    EXPECT_TRUE(find("task301.btnGo"));
    tap(at);
    pass(2);
    EXPECT_FALSE(find("task301")) << "on purpose";
}

TEST_F(ReputationTest, EachTaskSaysWhatToDoAndLeadsThere)
{
    std::string tasks;
    for (const auto* task : model.getTasks()) {
        // The go button of the task before may have led to another panel, so everything is closed
        // and the tasks are opened afresh for each round.
        get<P>().dispatch(P::TYPE_HIDEL_ALL, false);
        open(P::TYPE_SHOW_REPUTATION);
        const std::string cell = text("task", task->tbl.id);
        tasks += "\n" + shown(cell + ".target") + " " + shown(cell + ".progress");
        auto* go = static_cast<Button*>(find(cell + ".btnGo"));
        if (!go) continue;
        Heard panels(get<P>());
        // Dispatching on the button itself works for rows outside the visible part of the list
        // too. The panel signal heard last names the target.
        go->triggered.dispatch(*go);
        tasks += text(" ", ui::PanelRow::find(panels.take().back())->id);
    }
    // The loop puts a line break before each task, so the text begins with one. The first task has
    // no go button, and its line ends with the progress.
    EXPECT_EQ(tasks, R"(
累计登陆3天 21/3
累计1天充值任意金额 0/1 NAV_RECHARGE
VIP值达到300 128/300 NAV_VIP
城主总战力达到2万 1万/2万 NAV_PLAYER
累计召唤16名佣兵 15/16 NAV_HEROS
佣兵总战力达到10万 8万/10万 NAV_HERO_TRAIN
翡翠梦境模式一通关第25层 20/25 NAV_EMERALD_DREAM_INDEX
翡翠梦境模式二通关第5层 4/5 NAV_EMERALD_DREAM_INDEX
翡翠梦境模式三通关第5层 2/5 NAV_EMERALD_DREAM_INDEX
神魔之塔通关第20层 17/20 NAV_SAVIOR_TOWER)");
}

TEST_F(ReputationTest, ATaskLeadsToItsPanelAndBack)
{
    enter("reputation");
    enter("task301.btnGo");
    EXPECT_TRUE(find("vip") && !find("targetList"));
    enter("btnClose");
    ASSERT_TRUE(find("targetList"));

    auto* train = static_cast<Button*>(find("task603.btnGo")); // no hero has been chosen for it yet
    train->triggered.dispatch(*train);
    pass(2);
    look("training");
    enter("uihero_base.btnReturn");
    EXPECT_TRUE(find("targetList"));

    train = static_cast<Button*>(find("task603.btnGo"));
    train->triggered.dispatch(*train);
    pass(2);
    // This time the way leads on from the training to the recharge panel, and the tasks must not
    // come back in between as they did after the return button.
    widgets::Alerts::offerRecharge("钻石不足.");
    act("alert.ok");
    pass(2);
    EXPECT_TRUE(find("recharge") && !find("targetList"));
}
