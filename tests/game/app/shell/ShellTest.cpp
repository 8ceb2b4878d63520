#include "engine/base/Clock.h"
#include "engine/controls/List.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/Image.h"
#include "engine/text/TextInput.h"
#include "game/app/login/CreateRoleSignal.h"
#include "game/app/login/HVU8SDKInterface.h"
#include "game/app/login/LocalChannel.h"
#include "game/app/shell/AlertMsgView.h"
#include "game/app/shell/DebugModel.h"
#include "game/app/shell/DebugNetwork.h"
#include "game/app/shell/MainView.h"
#include "game/app/shell/MonitorModel.h"
#include "game/features/mainui/SkyBoxView.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/core/MainSignal.h"
#include "game/services/core/Mobile.h"
#include "game/services/core/UtilitySignal.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerView.h"
#include "game/toolkit/widgets/HeroFace.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;
using namespace game::shell;

namespace
{

struct Curtain : Quad { // stands for a screen of the login
    Curtain() : Quad(Stage::WIDTH, Stage::HEIGHT, 0x223344) {}
};
// Fills the stage through its Curtain, so whatever stands beneath it is covered as by a real
// full-size screen.
struct LoginScreen : Container {
    LoginScreen() { make<Curtain>(); }
};

// The default initialiser of `start` runs before the constructor body, so its listeners can be
// removed there before MainView is made; `root` is set last.
struct ShellTest : Screens {
    ShellTest()
    {
        Core::params.formal = false; // no statistics
        ui::rootScreen<LoginScreen>(ui::NAV_MOBILE_LOGIN);
        ui::rootScreen<LoginScreen>(ui::NAV_CREATE_ROLE);
        start.removeAll(&wiring); // nothing is read: the fixture has opened what the screens need
        root = stage.make<MainView>();
    }
    ~ShellTest() override
    {
        // Both are static. The back key test stores a lambda in Mobile::exit that refers to a
        // local string, so it must be gone before another test could call it.
        Core::params.formal = true;
        Mobile::exit = {};
    }

    void showLogin() { injector.get<MainSignal>().dispatch(MainSignal::TYPE_SHOW_MOBILE_LOGIN); }
    void enterGame() { injector.get<player::PlayerSignal>().dispatch(player::PlayerSignal::TYPE_PLAYER_DATA_INITED); }
    // The lowest object of a class for which `fits` is true, or null.
    template<class T>
    static T* find(
        DisplayObject& in, const std::function<bool(T&)>& fits = [](T&) { return true; })
    {
        // The object itself is tried before its children, and the children from index 0 upwards.
        // Later children are drawn above earlier ones, so the first match is the lowest.
        if (auto* object = dynamic_cast<T*>(&in); object && fits(*object)) return object;
        // Stays null for an object that is no container; the loop tests it before calling count(),
        // and the search ends there.
        auto* box = dynamic_cast<Container*>(&in);
        for (size_t i = 0; box && i < box->count(); ++i)
            if (T* found = find(*box->child(i), fits)) return found;
        return nullptr;
    }
    // Takes a dotted path such as "alert.ok", whereas shows() takes a single name. The layout
    // comes first, so that a control added a moment ago has its place before it is pressed.
    void press(std::string_view path)
    {
        stage.layOut();
        Control* control = ui::CindralUIParser::getMultilayerControl(&stage, path);
        // ASSERT_TRUE returns from this helper alone. After a failure the calling test goes on
        // with its next line, so further failures there may just follow from this one.
        ASSERT_TRUE(control) << path;
        Screens::press(*control);
    }
    bool shows(std::string_view name) { return ui::CindralUIParser::getControlByName(&stage, name); }
    std::string shownText()
    {
        stage.layOut();
        return stage.shownText();
    }

    ANECmdSignal& start = injector.get<ANECmdSignal>();
    MainView* root;
};

}

TEST_F(ShellTest, ShowsTheScreensOfTheStartThenTheGame)
{
    EXPECT_EQ(root->activeId(), ui::NAV_LOADING);
    // Nobody answers this signal in the test, but its field still shows that MainView asked for
    // the start.
    EXPECT_EQ(start.type, ANECmdSignal::TYPE_INIT);
    injector.get<MainSignal>().dispatch(MainSignal::TYPE_SHOW_PROMPT);
    EXPECT_EQ(root->activeId(), ui::NAV_PROMPT);
    showLogin();
    injector.get<login::CreateRoleSignal>().dispatch(login::CreateRoleSignal::TYPE_SHOW_CREATE_ROLE);
    EXPECT_EQ(root->activeId(), ui::NAV_CREATE_ROLE);
    enterGame();
    // The game is not one of the root's screens: the active id becomes empty and the game's host
    // is found as child 0 instead.
    EXPECT_EQ(root->activeId(), "");
    EXPECT_TRUE(dynamic_cast<ui::UILayerView*>(root->child(0)));

    // The flag is the signal's payload. Showing comes first, so that the second round proves the
    // text goes away again and was not merely absent.
    for (const bool shown : {true, false}) {
        injector.get<MainSignal>().dispatch(MainSignal::TYPE_SHOW_UPDATE, shown);
        EXPECT_EQ(shownText().find("正在下载") != std::string::npos, shown);
    }

    // Another account: its login covers the game, which comes back as it was.
    showLogin();
    // Counted while the login covers the game. An equal count after the return shows that the game
    // was not built a second time beside the first.
    const size_t count = root->count();
    enterGame();
    EXPECT_EQ(root->activeId(), "");
    EXPECT_EQ(root->count(), count);
}

TEST_F(ShellTest, KeepsTheFirstViewOfTheGameReady)
{
    showLogin();
    settle();
    // Ten seconds in steps of a tenth give the loading in the background time to finish before the
    // game is entered.
    play(10, 0.1); // while the player chooses a server
    for (const char* picture : mainui::SkyBoxMediator::picturesNow()) {
        bool ready = false;
        const Listener asker; // ends with this iteration, so only an image that is in memory counts
        resources::ResMgr::getResourceByIndex(picture, &asker, [&](const resources::ResPtr& r) { ready = bool(r->texture); });
        EXPECT_TRUE(ready) << picture;
    }
}

TEST_F(ShellTest, CoversTheGameWhileItLogsInAgain)
{
    using network::SessionSignal;
    auto& session = injector.get<SessionSignal>();
    // Reads the text anew at each call, after a layout, so it can be asked before and after every
    // event.
    const auto waits = [&] { return shownText().find("正在登录服务器") != std::string::npos; };
    showLogin();
    session.dispatch(SessionSignal::TYPE_LOGIN_RETRY);
    EXPECT_FALSE(waits()) << "the login screen says so by itself";
    enterGame();
    // Child 0 is the host once the game has been entered, so this must come after enterGame(). The
    // cast to a reference throws if something else stands there.
    const auto& host = dynamic_cast<ui::UILayerView&>(*root->child(0));
    // The order counts: "a new role" leaves its screen standing, so the next round starts a retry
    // above that screen, and "the game again" then takes it away.
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"the game", [&] { enterGame(); }},
        {"a new role", [&] { injector.get<login::CreateRoleSignal>().dispatch(login::CreateRoleSignal::TYPE_SHOW_CREATE_ROLE); }},
        {"the game again", [&] { enterGame(); }},
        {"a lost connection", [&] { session.dispatch(SessionSignal::TYPE_CONNECTION_LOST); }},
        {"a logout", [&] { session.dispatch(SessionSignal::TYPE_LOGOUT); }},
    };
    for (const auto& [name, end] : ends) {
        // Opened anew in each round, so that there is a panel whose fate can be checked once the
        // waiting has ended.
        injector.get<ui::UILayerSignal>().open(ui::UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
        session.dispatch(SessionSignal::TYPE_LOGIN_RETRY);
        EXPECT_TRUE(waits()) << name;
        end();
        EXPECT_FALSE(waits()) << name;
        play(0.05);
        // The prefix picks "a lost connection" and "a logout", which must close the panel. The
        // other three ends, "a new role" among them, must leave it open.
        EXPECT_EQ(host.navigator(1).activeId().empty(), std::string_view(name).starts_with("a l")) << name;
    }
}

TEST_F(ShellTest, AlertAnswersAndEnds)
{
    showLogin();
    auto& lessons = injector.get<guide::GuideCmdSignal>();
    // `heard` is the name of the callback and the state of the tick. The close button shares the
    // callback of cancel, so {"alert.close", false} must give "cancel 0".
    struct Case {
        const char* button;
        bool tick;
        const char* heard;
    };
    for (const Case& c : {Case{"alert.ok", true, "ok 1"},
                          {"alert.ok", false, "ok 0"},
                          {"alert.cancel", true, "cancel 1"},
                          {"alert.close", false, "cancel 0"}}) {
        std::string heard;
        const auto hear = [&](const char* which) {
            // If the alert were still up when its answer arrives, " still there" would be appended
            // and the comparison would fail. So the alert must be gone before the callback runs,
            // which lets a callback open the next one. `which` is captured by value because it
            // ends with hear().
            return [&heard, which](bool checked) { heard = text(which, " ", int(checked), AlertMsg::isShowing() ? " still there" : ""); };
        };
        AlertMsg::show("花费50钻石购买体力？", {&stage, hear("ok")}, {&stage, hear("cancel")}, true, "今日不再提示");
        EXPECT_TRUE(AlertMsg::isShowing());
        stage.layOut();
        // The box starts unticked, so one press makes the answer true and no press leaves it
        // false.
        if (c.tick) Screens::press(*find<Check>(stage));
        look("check");
        // Cleared right before the press, so that a value left by the round before cannot pass for
        // a new dispatch.
        lessons.type = 0;
        press(c.button);
        EXPECT_EQ(heard, c.heard);
        EXPECT_EQ(lessons.type, guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        EXPECT_FALSE(shows("alert"));
    }
    lessons.type = 0;
    AlertMsg::show("非活动时间");
    play(0.5);
    EXPECT_EQ(lessons.type, guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT) << "the tutorial may point at its button";
    look("plain");
    press("alert.ok"); // nobody waits for the answer
    EXPECT_FALSE(shows("alert"));
}

TEST_F(ShellTest, AlertHoldsOneQuestion)
{
    showLogin();
    std::string heard;
    // Replaced before it is answered: neither its text nor its tick may remain, and its callback
    // must not run, so "first " must not turn up in `heard`.
    AlertMsg::show("first", {&stage, [&](bool) { heard += "first "; }}, {}, true, "tick");
    AlertMsg::show("second", {&stage, [&](bool) {
                                  heard += "second ";
                                  // Opens an alert from within an answer. Closing the second
                                  // question must not take the third along with it.
                                  AlertMsg::show("third");
                              }});
    EXPECT_EQ(shownText().find("first"), std::string::npos);
    EXPECT_EQ(shownText().find("tick"), std::string::npos);
    press("alert.ok");
    EXPECT_EQ(heard, "second ");
    EXPECT_NE(shownText().find("third"), std::string::npos);
    AlertMsg::hideSelf();
    EXPECT_FALSE(AlertMsg::isShowing());
    EXPECT_FALSE(shows("alert"));
}

TEST_F(ShellTest, AlertHasRoomForLongTexts)
{
    showLogin();
    std::string story = "<p class='f12_#5a2e13_ld6_fwb_tac_ls1'>您已进入不健康游戏时间，为了您的健康，请您立即下线休息。</p>";
    for (int i = 0; i < 14; ++i)
        story += "<p class='f16_#19e119_tac_ld4'>下载过程中请保持网络连接，并确认设备有足够的存储空间，否则更新可能失败。</p>";
    // Counts the matching pixels in the middle of the picture, 480 by 120 points, so 57600 at
    // most. The threshold of 200 asks for real lettering, not for a few stray pixels.
    const auto count = [&](const Bitmap& b, auto&& fits) {
        int pixels = 0;
        for (int x = 400; x < 880; ++x)
            for (int y = 300; y < 420; ++y) pixels += fits(at(b, x, y));
        return pixels;
    };
    AlertMsg::show(story);
    settle();
    const Control* ok = ui::CindralUIParser::getMultilayerControl(&stage, "alert.ok");
    EXPECT_LT(ok->areaIn(stage).bottom(), Stage::HEIGHT);
    // The green part is bits 8 to 15, the red part starts at bit 16. For #19e119 these are 225 and
    // 25, so the text passes if its colour is left as it is.
    EXPECT_GT(count(bitmap(), [](Colour c) { return (c >> 8 & 255) > 200 && (c >> 16) < 100; }), 200) << "bright colours stay";
    // 28 rows of 20 make 560: the 14 paragraphs in this label must take at least two rows each.
    EXPECT_GT(find<Label>(stage, [](Label& l) { return l.plainText().find("下载") != std::string::npos; })->height(), 28 * 20)
        << "each of the 14 lines wraps";

    AlertMsg::show("<p class='f30_#5a2e13_fwb'>下线休息</p>"); // dark brown, as for a light panel
    settle();
    // The green part of #5a2e13 is 46, far below 200, so pixels above it appear when the text has
    // been drawn in a lighter colour than the one asked for.
    EXPECT_GT(count(bitmap("dark"), [](Colour c) { return (c >> 8 & 255) > 200; }), 200) << "can be read on the dark panel";

    // Presses without releasing and reads one pixel near the button's upper left corner, away from
    // its caption. The touch is then taken away before it ends, so no button is answered and the
    // same alert serves the next call.
    const auto held = [&](const char* button) { // its colour under the finger
        const Point corner = ui::CindralUIParser::getMultilayerControl(&stage, button)->toStage({8, 12});
        stage.touch(Touch::BEGAN, corner);
        const Colour colour = at(bitmap(button), int(corner.x), int(corner.y));
        stage.takeTouch(0, nullptr);
        return colour;
    };
    for (const char* quiet : {"alert.cancel", "alert.close"}) EXPECT_NE(held(quiet), held("alert.ok")) << quiet;
}

// In the game the alert stands beneath the tutorial's overlay; before the game, above everything.
TEST_F(ShellTest, AlertStandsInThePanelHost)
{
    showLogin();
    AlertMsg::show("above");
    // Before the game there is no panel host, so the alert is a direct child of the root.
    EXPECT_TRUE(root->child("alert"));
    AlertMsg::hideSelf();

    enterGame();
    AlertMsg::show("within");
    auto* host = dynamic_cast<ui::UILayerView*>(root->child(0));
    // Checked with ASSERT because the next line uses `host`.
    ASSERT_TRUE(host && host->child("alert"));
    EXPECT_TRUE(host->getControlByName("alert", "ok", ""));
    press("alert.ok");
    EXPECT_FALSE(shows("alert"));

    // The screen that creates a role for another account covers the game, but not the alert.
    AlertMsg::show("within");
    injector.get<login::CreateRoleSignal>().dispatch(login::CreateRoleSignal::TYPE_SHOW_CREATE_ROLE);
    // The alert was opened inside the host, which the new screen now covers. It must have moved to
    // the root as the last child, since the last child is drawn on top.
    EXPECT_EQ(root->child(root->count() - 1)->name(), "alert");
    press("alert.ok");
    AlertMsg::show("connection lost");
    EXPECT_EQ(root->child(root->count() - 1)->name(), "alert");
}

TEST_F(ShellTest, BackKeyAsksWhetherToQuit)
{
    std::string heard;
    // Stands in for leaving the process. Together with the listener below it records the order:
    // the signal has to come before the exit.
    Mobile::exit = [&] { heard += "exit"; };
    injector.get<UtilitySignal>().add(this, [&](int code, const Payload&) {
        if (code == UtilitySignal::TYPE_EXIT_GAME) heard += "channel told, ";
    });
    injector.get<MonitorModel>().init(window);
    // A key press waits in the window until pump() delivers it, so both are needed before anything
    // can be checked.
    const auto back = [&] {
        window.pressKey("AC Back");
        window.pump();
    };
    back(); // while the package is being read
    press("alert.ok");
    // exchange() empties the record for the next part. At this stage the exit comes alone, without
    // the signal that the quit dialog sends later.
    EXPECT_EQ(std::exchange(heard, {}), "exit");
    back();
    EXPECT_TRUE(AlertMsg::isShowing());
    // Takes the place of the question whether to quit. It carries a callback, and that is the kind
    // of alert the back key must not close.
    AlertMsg::show("damaged", {&stage, [](bool) {}});
    back();
    EXPECT_NE(shownText().find("damaged"), std::string::npos) << "a question that must be answered stays";
    AlertMsg::hideSelf();
    showLogin();

    auto* chat = stage.make<TextInput>();
    stage.setFocus(chat);
    // With the field in focus the first press must open the quit dialog and the second must leave
    // it open, as btnCancel is pressed below. The typed letter must no longer reach the field.
    back();
    back();
    stage.typed("x");
    EXPECT_EQ(chat->text(), "");
    look();
    press("quit.btnCancel");
    EXPECT_FALSE(shows("quit"));
    injector.get<ui::UILayerSignal>().open(ui::UILayerSignal::TYPE_SHOW_QUIT);
    press("quit.btnClose");
    EXPECT_FALSE(shows("quit"));
    back();
    press("quit.btnOK");
    EXPECT_EQ(heard, "channel told, exit");
}

TEST_F(ShellTest, TheMusicStopsWhileThePlayerIsAway)
{
    injector.get<MonitorModel>().init(window);
    const auto& monitor = injector.get<MonitorSignal>();
    injector.get<login::HVU8SDKInterface>().inited = true;
    // All calls are joined in one string, so the comparison at the end also proves that there was
    // exactly one.
    std::string calls;
    // Declared after `calls` and so destroyed before it; the callback, which writes to that
    // string, ends first.
    const Listener channel;
    injector.get<login::LocalChannel>().called.add(&channel, [&](std::string_view call, const std::string&) { calls += call; });
    window.deactivated.dispatch();
    EXPECT_EQ(monitor.type, MonitorSignal::TYPE_DEACTIVATE);
    EXPECT_EQ(calls, "");
    window.activated.dispatch();
    EXPECT_EQ(monitor.type, MonitorSignal::TYPE_ACTIVATE);
    EXPECT_EQ(calls, "u8_InvokeEvent") << "the player may come back from a page of the channel";
}

TEST_F(ShellTest, DialogsThatStandStillDrawNothing)
{
    showLogin();
    // Lets the dialog finish appearing and draws it once, which uses up the pending request. If
    // another second passes without a new request, nothing in it is moving.
    const auto rests = [&] {
        settle();
        play(0.2);
        window.draw();
        play(1);
        return !stage.needsDrawing();
    };
    AlertMsg::show("question", {}, {}, true, "tick");
    EXPECT_TRUE(rests());
    AlertMsg::hideSelf();
    injector.get<MainSignal>().dispatch(MainSignal::TYPE_SHOW_QUIT, true);
    EXPECT_TRUE(rests());
    injector.get<DebugSignal>().dispatch(DebugSignal::TYPE_SHOW);
    EXPECT_TRUE(rests());
}

// Starts with more errors than the panel lists and with three sent messages, of which the
// bagHandler one is the newest and the queryEntry one the oldest.
struct DebugPanelTest : ShellTest {
    DebugModel& debug = injector.get<DebugModel>();
    network::INetwork& network = network::INetworkInst::network();
    DebugPanelTest()
    {
        showLogin();
        for (int i = 1; i <= 70; ++i) debug.addTrace(text("error ", i));
        for (const char* route : {"gate.gateHandler.queryEntry", "areasrv.sysHandler.echo", "areasrv.bagHandler.sort"})
            network.setSendMsg(
                Record::map({{"title", "发送"}, {"reqid", 7}, {"route", route}, {"msg", Record::map({{"token", "secret"}})}}));
    }
    void open()
    {
        // The keypad's 1 with Ctrl and Alt held: the fields of Key are name, ctrl, alt and
        // repeated.
        debug.onKey({"Keypad 1", true, true});
        ASSERT_TRUE(shows("debug"));
    }
    void pressText(std::string_view caption)
    {
        stage.layOut();
        // The caption must match as a whole. If several buttons carry it, the lowest one is taken.
        auto* button = find<Button>(stage, [&](Button& b) { return b.text() == caption; });
        ASSERT_TRUE(button) << caption;
        Screens::press(*button);
    }
    bool has(std::string_view part) { return shownText().find(part) != std::string::npos; }
};

TEST_F(DebugPanelTest, OpensByItsKeysAlone)
{
    auto& lessons = injector.get<guide::GuideCmdSignal>();
    // The tutorial's own listeners would act on the signal. Without them its payload can simply be
    // read from `obj`.
    lessons.removeAll(&wiring);
    debug.onKey({"3", true});
    EXPECT_EQ(lessons.obj.integer(), 3) << "Ctrl+3 tries all of it";
    // Each of these differs from the right keys in one point: not the keypad, no Alt, no Ctrl, or
    // a repeat of a key held down.
    for (const Key& key : {Key{"1", true, true}, Key{"Keypad 1", true, false}, Key{"Keypad 1", false, true},
                           Key{.name = "Keypad 1", .ctrl = true, .alt = true, .repeated = true}})
        debug.onKey(key);
    EXPECT_FALSE(shows("debug"));
    EXPECT_EQ(lessons.obj.integer(), 1) << "Ctrl+1 tries the tutorial";
    open();
    look("general");
}

TEST_F(DebugPanelTest, ShowsTheConnection)
{
    // Received bytes add up while a sent count replaces the one before: 300 and 200 give 500B
    // received but 200B sent. The later 24 and 7 give 524B and 7B.
    network.setReceiveByte(300);
    network.setReceiveByte(200);
    network.setSendByte(300);
    network.setSendByte(200);
    network.setSocketStatus("已连接");
    network::INetworkInst::host = "10.0.0.1";
    network::INetworkInst::port = 3010;
    auto& time = injector.get<network::ServerTimeModel>();
    // The hour is the fifth field, after a 0 that does not appear in the text: 5, 6, 7 is shown as
    // 05:06:07.
    time.syncServerTime(Clock::fromLocal({2026, 3, 4, 0, 5, 6, 7}));
    open();
    pressText("网络");
    EXPECT_TRUE(has("发送:200B"));
    EXPECT_TRUE(has("接收:500B"));
    EXPECT_TRUE(has("网络状态:已连接"));
    EXPECT_TRUE(has("服务器时间:2026-03-04 05:06:07") && has("服务器:10.0.0.1") && has("端口:3010"));
    network.setSocketStatus("断开");
    EXPECT_TRUE(has("网络状态:断开"));
    network.setReceiveByte(24);
    network.setSendByte(7);
    EXPECT_TRUE(has("发送:7B") && has("接收:524B")) << "the numbers follow";
    time.syncServerTime(Clock::fromLocal({2026, 3, 4, 0, 5, 6, 57}));
    // Six seconds after 05:06:57 it is 05:07:03. The last digit is left out of the comparison, so
    // a small delay does no harm.
    play(6, 0.5);
    EXPECT_TRUE(has("05:07:0")) << "the time goes on";
}

TEST_F(DebugPanelTest, LeafsThroughTheMessages)
{
    open();
    pressText("网络");
    pressText("发送内容");
    EXPECT_TRUE(has("bagHandler"));
    pressText("接收内容");
    EXPECT_FALSE(has("bagHandler")) << "nothing has been received";
    for (const char* route : {"onMail", "onChat"}) network.setReceiveMsg(Record::map({{"route", route}, {"msg", "hello"}}));
    pressText("发送内容");
    EXPECT_TRUE(has("bagHandler")); // the newest
    look("network");
    // The newest message has no newer one, so the view must stay where it is.
    pressText("上一条");
    EXPECT_TRUE(has("bagHandler"));
    // Two presses lead from the newest of three messages to the oldest; the other two must stay
    // there and not run past the end.
    for (int i = 0; i < 4; ++i) pressText("下一条");
    EXPECT_TRUE(has("queryEntry"));
    EXPECT_FALSE(has("secret")); // what logs in is not kept
    pressText("接收内容");
    EXPECT_TRUE(has("onChat")) << "begins with the newest again";

    pressText("发送内容");
    pressText("关 闭");
    EXPECT_FALSE(shows("debug"));
    open();
    pressText("网络");
    EXPECT_TRUE(has("bagHandler")) << "the choice is kept";
    // The text alone has 100000 characters, while everything shown on the stage must stay below
    // 30000.
    network.setReceiveMsg(Record::map({{"route", "onBag"}, {"msg", std::string(100000, 'x')}}));
    pressText("接收内容");
    EXPECT_TRUE(has("onBag"));
    EXPECT_LT(shownText().size(), 30000u) << "a long message is cut off";
}

TEST_F(DebugPanelTest, ListsTheLastErrors)
{
    open();
    pressText("异常");
    // 70 errors were added and the list ends at number 65, so the oldest ones have been dropped.
    EXPECT_TRUE(has("第65条"));
    EXPECT_TRUE(has("error 70"));
    // The line break keeps "error 50" to "error 59" from counting as "error 5".
    EXPECT_FALSE(has("error 5\n"));
    // The newest error is at index 0, so index 1 is error 69, and its text replaces that of error
    // 70.
    find<List>(stage)->select(1);
    EXPECT_TRUE(has("error 69") && !has("error 70"));
    look("traces");
}

TEST_F(ShellTest, ChatLineOpensDebugPanel)
{
    showLogin();
    auto& commands = injector.get<DebugSignal>();
    DebugSignal::chatCommand = "//open";
    EXPECT_FALSE(commands.handleCommand("hello"));
    // The command is also recognised behind other text. A second one closes the panel again, so it
    // works as a switch.
    EXPECT_TRUE(commands.handleCommand("hello //open"));
    EXPECT_TRUE(shows("debug"));
    EXPECT_TRUE(commands.handleCommand("//open"));
    EXPECT_FALSE(shows("debug"));
    DebugSignal::chatCommand = "";
    EXPECT_FALSE(commands.handleCommand("//open"));
}

TEST(DebugNetwork, WritesBytesInUnits)
{
    constexpr double KB = 1024, MB = KB * KB, GB = KB * MB;
    // A larger unit starts above 1024 of the smaller one, not at it: 1024 stays "1024B" and 1025
    // becomes "1KB1B". Once larger units are used the lower ones are written too, so one MB is
    // "1024KB0B" and 2100228 bytes are "2MB3KB4B".
    const std::pair<double, const char*> cases[] = {{0, "0B"},
                                                    {KB, "1024B"},
                                                    {KB + 1, "1KB1B"},
                                                    {MB, "1024KB0B"},
                                                    {2 * MB + 3 * KB + 4, "2MB3KB4B"},
                                                    {GB + 2 * MB + 3 * KB + 4, "1GB2MB3KB4B"}};
    for (const auto& [count, said] : cases) EXPECT_EQ(DebugNetworkMediator::byteText(count), said);
}

struct SummonedHeroTest : ShellTest {
    network::EventQueueModel& queue = injector.get<network::EventQueueModel>();
    // The events carry pointers to these, so they are members and live as long as the test's queue
    // needs them.
    heroes::HeroVO heroes[3];
    SummonedHeroTest()
    {
        showLogin();
        enterGame();
        for (int i = 0; i < 3; ++i) heroes[i].setHeroCardId(21 + i);
    }
    void summon(const Payload& hero) { queue.addOneEventToEqueue({network::EventQueueVO::TYPE_SUMMON_HERO_EFFECT, hero}); }
    bool card() { return find<widgets::HeroFace>(stage); }
};

TEST_F(SummonedHeroTest, StaysUntilThePlayerHasSeenItAndTouchesIt)
{
    summon(&heroes[0]);
    EXPECT_FALSE(card());
    // The end of this touch arrives after it was taken away and must not count as a tap on the
    // card that is about to appear.
    stage.touch(Touch::BEGAN, {640, 300}); // by somebody who goes on tapping on what the card covers
    stage.takeTouch(0, nullptr);
    stage.touch(Touch::ENDED, {640, 300});
    play(0.15);
    EXPECT_TRUE(card());
    play(0.25);
    // About 0.4 seconds after the summons the card is still turning, so a tap must not close it
    // yet.
    tap({640, 300});
    play(0.15);
    EXPECT_TRUE(card()) << "the player has not seen it yet";
    look("turning");
    play(2);
    look("card");
    const Rect face = find<widgets::HeroFace>(stage)->areaIn(stage);
    EXPECT_NEAR(face.x + face.width / 2, Stage::WIDTH / 2, 1);
    tap({5, 5}); // beside it
    play(0.1);
    EXPECT_TRUE(card());
    // A turn without any time passing lets the events take effect. The press alone must leave the
    // card; the release closes it.
    stage.touch(Touch::BEGAN, {640, 300});
    loop.turn(0);
    EXPECT_TRUE(card());
    stage.touch(Touch::ENDED, {640, 300});
    loop.turn(0);
    EXPECT_FALSE(card());
}

TEST_F(SummonedHeroTest, OneFollowsTheOther)
{
    for (heroes::HeroVO& hero : heroes) summon(&hero);
    play(2.5);
    tap({640, 300});
    loop.turn(0);
    EXPECT_FALSE(card());
    play(0.2);
    EXPECT_TRUE(card()); // the second
    // Together with the 0.2 above this is five seconds since the first card was closed, and the
    // second must still stand. Another 0.15 takes it past its own five seconds, which began when
    // it appeared.
    play(4.8);
    EXPECT_TRUE(card());
    play(0.15);
    EXPECT_FALSE(card()) << "it closes by itself after five seconds";
    play(0.6);
    EXPECT_TRUE(card()); // the third
    tap({640, 300});
    play(1);
    EXPECT_FALSE(card());
    EXPECT_EQ(queue.state(), 0);
}

TEST_F(SummonedHeroTest, EndsWithALogoutAndWithItsTime)
{
    summon(&heroes[0]);
    play(1);
    EXPECT_TRUE(card());
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    EXPECT_FALSE(card());
    play(2);
    // The empty payload must be passed over, so that the hero behind it still gets its card.
    for (const Payload& hero : {Payload(), Payload(&heroes[1])}) summon(hero); // the first no longer exists
    // Six seconds have now passed since the first summons. A timer left over from the first card
    // would have fired at about five and closed the new one, which is itself just three seconds
    // old.
    play(3);
    EXPECT_TRUE(card()) << "the time of the card before has ended with it";
}

namespace
{
// Needs no content, since the test looks at the ids in the navigators and not at the panel.
struct OfflineReport : ui::UILayerScreen {
};
struct OfflineMediator : Mediator<OfflineReport> {
};
}

TEST_F(ShellTest, EventsGoOnWhenTheirPanelClosesOrIsRefused)
{
    showLogin();
    ui::panel<OfflineReport, OfflineMediator>(wiring, ui::UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE);
    enterGame();
    auto& queue = injector.get<network::EventQueueModel>();
    auto& panels = injector.get<ui::UILayerSignal>();
    const auto& host = dynamic_cast<ui::UILayerView&>(*root->child(0));
    queue.addOneEventToEqueue({network::EventQueueVO::TYPE_OFFLINE_BATTLE, {}});
    queue.addOneEventToEqueue({network::EventQueueVO::TYPE_BULLETIN_BOARD, {}});
    EXPECT_EQ(host.navigator(2).activeId(), "NAV_OFFLINE_BATTLE");
    // Closes the first panel from outside. The queue must notice that and go on to the bulletin
    // board, which was waiting behind it.
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTION_LOST);
    play(2);
    EXPECT_EQ(host.navigator(2).activeId(), "");
    // Checked with ASSERT because the next line dereferences the active panel.
    ASSERT_EQ(host.navigator(1).activeId(), "NAV_BULLETIN_BOARD");
    EXPECT_TRUE(host.navigator(1).active()->visible());
    panels.close(ui::UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
    loop.turn(0.01);
    EXPECT_EQ(queue.state(), 0);

    // While this is set the bulletin board is refused. The queue must drop the event and return to
    // state 0, not wait for the closing of a panel that was not opened.
    Core::startGuide = true; // no notices now
    queue.addOneEventToEqueue({network::EventQueueVO::TYPE_BULLETIN_BOARD, {}});
    loop.turn(0.01);
    EXPECT_EQ(queue.state(), 0);
    Core::startGuide = false;
}
