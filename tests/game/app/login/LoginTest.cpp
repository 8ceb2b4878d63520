// The client from its start into the game, against the servers that stand in for the real ones.
#include "engine/base/Clock.h"
#include "engine/text/TextInput.h"
#include "game/app/login/CreateRoleModel.h"
#include "game/app/login/HVU8SDKInterface.h"
#include "game/app/login/LoginResultVO.h"
#include "game/app/login/LoginService.h"
#include "game/app/login/LoginSignal.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/MobileLoginVO.h"
#include "game/app/login/RandomName.h"
#include "game/app/login/developer/LoginView.h"
#include "game/features/chat/ChatModel.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Mobile.h"
#include "game/services/core/RechargeSignal.h"
#include "game/services/core/UtilitySignal.h"
#include "game/services/network/Pomelo.h"
#include "game/services/resources/WordFilter.h"
#include "game/toolkit/ui/RootScreens.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "support/LateAnswers.h"
#include "support/LiveGame.h"

using namespace engine;
using namespace game;
using namespace game::login;
namespace json = boost::json;
using boost::asio::ip::tcp;

// The tests learn what the client has done from two sides: from the stage, and from served, the
// text in which requests and the steps told to the statistics are looked up.
struct LoginTest : LiveGame {
    // Hides the function of the base, so that the tests here get the pause without asking for it.
    void changeAccount(const std::string& id)
    {
        play(0.4); // the tap filter must not take the next tap for one of a burst
        LiveGame::changeAccount(id);
    }
    // Waits until the statistics have heard of a step. A report from earlier counts as well unless
    // served has been cleared, and an empty step is content with any report.
    bool reports(const std::string& step)
    {
        return until([&] { return served.find("step=" + step) != served.npos; });
    }
};

// Goes through a login that nothing disturbs and compares its prompts and steps with complete
// lists, so that a step left out or done twice is noticed.
TEST_F(LoginTest, WalksEachStepOnce)
{
    std::string prompts;
    // The prompts come over two signals. Both listeners append to the same string, so the order
    // across the signals is checked as well.
    injector.get<MobileLoginSignal>().add(this, [&](int code, const Payload& text) {
        if (code == MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT) prompts += text.text() + "\n";
    });
    injector.get<LoginSignal>().add(this, [&](int, const Payload& text) { prompts += text.text() + "\n"; });
    // The board is static and may still hold the text of an earlier login.
    Core::bulletinBoard.clear();
    LocalChannel::settings.set("versionServer", LocalChannel::settings["channelServer"].text() + "/updates");
    set(R"({"answer":{"/updates/*":{"version":"1.0.0","binary":"1.0.0","notice":"1.0.0"}}})");
    begin();
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    EXPECT_NE(Core::bulletinBoard, "") << "the update notice is read";
    EXPECT_NE(served.find("/updates/version/1.0.0"), served.npos);
    EXPECT_NE(served.find("/api/query_servers limit=40 openid=*** order=1 page=1 platid=7"), served.npos) << served;
    EXPECT_FALSE(Mobile::patch) << "only some devices can merge patches";
    injector.get<LocalChannel>().status.dispatch("OnLoginSuc", account("1").set("isSuc", true).json()); // once more: nothing is new
    play(.4);
    stage.layOut();
    EXPECT_EQ(stage.shownText(), "已登录\n切换账号\n16服 云中阙\n点击选服\n进入游戏\n我已阅读并同意用户协议\n当前版本:" + Mobile::version);
    touch("ckbAgreement");
    EXPECT_FALSE(find("btnStart")) << "who does not agree cannot start";
    touch("ckbAgreement");
    touch("btnStart");
    EXPECT_TRUE(sees("登录服务器,请等待"));
    // The wait also ends in the game, so a prompt that is skipped fails at once instead of after a
    // wait in vain.
    EXPECT_TRUE(until([&] { return sees("正在初始化界面") || inGame(); }) && !inGame()) << "each step is shown";
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    std::multiset<std::string> steps; // they may overtake each other
    // Takes the four digits behind each "step=". As "step=2002" has nine characters, the search
    // goes on right behind it. The multiset forgets the order but keeps duplicates.
    for (size_t at = 0; (at = served.find("step=", at)) != served.npos; at += 9) steps.insert(served.substr(at + 5, 4));
    EXPECT_EQ(steps, (std::multiset<std::string>{"2002", "2003", "2004", "2005", "2010", "2011", "2012", "2013", "2014", "3001", "3002",
                                                 "3003", "3004", "3008"}));
    EXPECT_EQ(prompts, "检查新版本\n认证成功,请求服务器列表\n登录服务器,请等待\n进入游戏成功,正在初始化界面...\n");
    // Other tests here see a missing answer reported between 18 and 21 seconds after the request,
    // so a step that is still awaited would have raised its alert by now.
    play(21, .5);
    EXPECT_FALSE(AlertMsg::isShowing()) << "no step is still awaited";
}

// Takes one failure after another: harm() causes it, and meet() waits for its text, presses the
// way out and goes on into the game. The list before has failures that come before the start
// button, the list after those that follow its press.
TEST_F(LoginTest, EveryFailureHasATextAndAWayOn)
{
    struct Case {
        const char *orders, *call, *level; // what the servers and the channel do
        const char *text, *way;            // what the player reads, and presses
        const char* step = "";             // what the statistics are told
        bool silent = false;               // the answer never comes
    };
    const char* none = "{}";
    const Case before[]{
        {none, "u8_login", "u8server", "认证服务器返回失败,是否重试?", "alert.ok", "2902"},
        {none, "u8_login", "Zelo_UserCancel", "如果认证界面打开失败,可以重试!", "alert.cancel", "2902"},
        {none, "u8_login", "something", "登录失败,是否重新登录?", "alert.ok", "2902"},
        {none, "u8_login", "silence", "如果认证界面打开失败,可以重试!", "btnRetry", "", true},
        {none, "nobody", "", "认证失败,请重新启动游戏", "btnRetry", "2908"},
        {R"({"refuse":{"/api/query_servers":500}})", "", "", "获取服务器列表失败", "btnRetry"},
        {R"({"refuse":{"/api/query_servers":200}})", "", "", "获取服务器列表失败", "btnRetry"},
        {R"({"answer":{"/api/query_servers":{"success":true,"totPage":0}}})", "", "", "获取服务器列表失败", "btnRetry"},
        {R"({"answer":{"/api/query_servers":{"success":true,"totPage":1,"servers":[]}}})", "", "", "获取服务器列表失败", "btnRetry"},
        {R"({"drop":{"/api/query_servers":true}})", "", "", "获取服务器列表失败", "btnRetry", "", true},
    };
    const tcp::acceptor mute(io, {boost::asio::ip::address_v4::loopback(), 0}); // takes connections, but says nothing
    // The system has chosen a free port for the mute acceptor; this answer sends the client there
    // instead of to the real gate.
    const std::string muteGate =
        text(R"({"answer":{"/api/login_u8":{"success":true,"serverIp":"127.0.0.1","serverPort":)", mute.local_endpoint().port(), "}}}");
    const Case after[]{
        {R"({"refuse":{"/api/login_u8":200}})", "", "", "登录服务器失败,请重新启动游戏", "btnRetry", "2907"},
        {R"({"answer":{"/api/login_u8":[]}})", "", "", "登录服务器失败,请重新启动游戏", "btnRetry", "2907"},
        {R"({"drop":{"/api/login_u8":true}})", "", "", "登录服务器失败,请重新启动游戏", "btnRetry", "2907", true},
        {R"({"answer":{"/api/login_u8":{"success":true,"serverIp":"127.0.0.1","serverPort":1}}})", "", "", "是否重试?", "alert.cancel",
         "3001"},
        {muteGate.c_str(), "", "", "是否重试?", "alert.cancel", "3001", true},
        {R"({"refuse":{"gate handshake":500}})", "", "", "是否重试?", "alert.cancel", "3901"},
        {R"({"refuse":{"gate.gateHandler.queryEntry":1}})", "", "", "帐号认证失败!", "btnRetry", "3902"},
        {R"({"drop":{"gate.gateHandler.queryEntry":true}})", "", "", "是否重试?", "alert.ok", "", true},
        {R"({"refuse":{"area handshake":500}})", "", "", "帐号认证失败!", "btnRetry", "3902"},
        {R"({"refuse":{"connector.entryHandler.entry":1}})", "", "", "进入服务器失败,请稍后重试!", "btnRetry", "3905"},
        {R"({"drop":{"connector.entryHandler.entry":true}})", "", "", "是否重试?", "alert.ok", "", true},
        {R"({"drop":{"areasrv.infoHandler.askPlayer":true}})", "", "", "是否重试?", "alert.ok", "", true},
        {R"({"cut":["gate connect"]})", "", "", "是否重试?", "alert.ok"},
        {R"({"cut":["gate handshake"]})", "", "", "是否重试?", "alert.ok"},
        {R"({"cut":["gate.gateHandler.queryEntry"]})", "", "", "是否重试?", "alert.cancel"},
        {R"({"cut":["area connect"]})", "", "", "是否重试?", "alert.ok"},
        {R"({"cut":["area handshake"]})", "", "", "是否重试?", "alert.ok"},
        {R"({"cut":["connector.entryHandler.entry"]})", "", "", "是否重试?", "alert.ok"},
    };
    // Gives the servers their orders and the channel its fault. Cases that concern the servers
    // alone have an empty call; setting it still replaces the fault of the case before.
    const auto harm = [&](const Case& c) {
        set(c.orders);
        if (c.call == std::string_view("nobody"))
            LocalChannel::settings.set("account", Record::map());
        else
            LocalChannel::settings.set("faults", Record::map({{c.call, c.level}}));
    };
    // Sees one failure through to its end, which is always inside the game, so that the next case
    // starts from a known place.
    const auto meet = [&](const Case& c) {
        if (c.silent) {
            // The time may run only when the request is out. For dropped answers the first route
            // under "drop" tells when that is, such as /api/login_u8; otherwise the reported step
            // does.
            const json::value orders = json::parse(c.orders);
            if (const json::value* drop = orders.as_object().if_contains("drop")) {
                const std::string route(drop->as_object().begin()->key());
                ASSERT_TRUE(until([&] { return served.find(route) != served.npos; })) << state();
            } else {
                ASSERT_TRUE(reports(c.step)) << state();
            }
            play(30, .5);
        }
        ASSERT_TRUE(until([&] { return sees(c.text); })) << state();
        EXPECT_TRUE(reports(c.step)) << c.step;
        // Must come before the press, which begins the next try at once.
        mend();
        touch(c.way);
        // Who declines the question may find the retry button behind it, and needs that one too to
        // get on.
        if (c.way == std::string("alert.cancel") && find("btnRetry")) touch("btnRetry");
        EXPECT_FALSE(find("btnRetry")) << "the old failure no longer shows";
        // Either it goes on by itself, or the player presses the start again.
        ASSERT_TRUE(until([&] { return inGame() || find("btnStart"); })) << state();
        if (!inGame()) enters();
    };

    const Case start{none, "u8_init", "1", "游戏初始化失败,请重试!", "alert.ok", "2901"};
    std::set<std::string> prompts;
    injector.get<LoginSignal>().add(this, [&](int, const Payload& text) { prompts.insert(text.text()); });
    int starts = 0;
    // Counts how often the channel is initialized: once at the start, and once more after the
    // player has agreed to a retry.
    injector.get<LocalChannel>().called.add(this, [&](std::string_view call, const std::string&) { starts += call == "u8_init"; });
    harm(start);
    begin();
    ASSERT_NO_FATAL_FAILURE(meet(start));
    EXPECT_EQ(starts, 2) << "without the channel nobody can log in";
    for (const Case& c : before) {
        SCOPED_TRACE(text(c.orders, " ", c.call, " ", c.level));
        changeAccount(who == "1" ? "2" : "1"); // another account makes the client fetch the server list again
        harm(c);
        ASSERT_NO_FATAL_FAILURE(meet(c));
    }
    for (const Case& c : after) {
        SCOPED_TRACE(c.orders);
        changeAccount(who);
        ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
        // Only now, as the way to the start button has to be undisturbed for these cases.
        harm(c);
        touch("btnStart");
        ASSERT_NO_FATAL_FAILURE(meet(c));
    }
    // A set, since many cases lead to the same prompts; it holds what LoginSignal has said in the
    // whole test.
    EXPECT_EQ(prompts,
              (std::set<std::string>{"帐号认证失败!", "进入服务器失败,请稍后重试!", "进入游戏成功,正在初始化界面...", "连接服务器失败!"}));
}

// The channel may answer late, and then perhaps to an earlier try.
TEST_F(LoginTest, AsksAboutAFailureUnlessAnotherTryHasBegun)
{
    auto& channel = injector.get<LocalChannel>();
    auto& model = injector.get<ANEModel>();
    // The alphabet of the courses below. "f.of." reads: a failure, a pause in which the question
    // comes up, a yes to it, and a second failure that must be asked about again.
    const std::map<char, std::function<void()>> events{
        {'f', [&] { channel.status.dispatch("OnLoginFail", "closed"); }},
        {'s', [&] { channel.status.dispatch("OnLoginSuc", account("1").set("isSuc", true).json()); }},
        {'p', [&] { channel.status.dispatch("OnPayResult", "0"); }},
        {'l', [&] { channel.status.dispatch("OnLogout", ""); }},
        {'r', [&] { model.login(); }}, // as "重试" does
        {'o', [&] { touch("alert.ok"); }},
        {'.', [&] { play(1.1, 0.05); }},
    };
    // A new try takes back the question about the old one, as in "fr.", but may fail itself, as in
    // "frf.". After a success, as in "rsf.", a failure is ignored, and a logout ends the matter.
    // The result of a payment, as in "fp.", changes nothing.
    const struct {
        const char* course;
        bool asked;
    } cases[] = {
        {"f.", true},    {"ff.", true},   {"fp.", true},   {"frf.", true},  {"f.of.", true}, {"f.o.", false}, {"fr.", false},
        {"frs.", false}, {"rfs.", false}, {"rsf.", false}, {"rf.s", false}, {"fl.", false},  {"f.l.", false},
    };
    // The channel stays silent by itself, so the answers are those that the test dispatches.
    LocalChannel::settings.set("faults", Record::map({{"u8_login", "silence"}}));
    begin();
    ASSERT_TRUE(until([&] { return served.find("step=2010") != served.npos; })) << state();
    // The retry button must come up between 18 and 21 seconds after the login has begun: not
    // earlier, since a password takes time, and not much later.
    play(18, .5);
    EXPECT_FALSE(find("btnRetry")) << "the player may still be typing his password";
    play(3, .5);
    EXPECT_TRUE(find("btnRetry"));
    events.at('s')();
    EXPECT_TRUE(sees("请求服务器列表") && !find("btnRetry")) << "a late success goes on by itself";
    for (const auto& c : cases) {
        SCOPED_TRACE(c.course);
        served.clear();
        // A logout makes the client log in again, which is step 2010. As served has just been
        // cleared, the wait cannot end on the report of an earlier login.
        model.logout();
        ASSERT_TRUE(until([&] { return served.find("step=2010") != served.npos; })) << state();
        EXPECT_FALSE(find("alert"));
        for (const char event : std::string_view(c.course)) events.at(event)();
        EXPECT_EQ(bool(find("alert")), c.asked);
    }
    std::string ways; // where a yes and a no lead
    Mobile::exit = [&] { ways += "exit "; };
    channel.called.add(this, [&](std::string_view call, const std::string&) {
        if (call == "u8_login") ways += "again ";
    });
    // The ways are those of the yes and of the no, in this order: "again exit " means that yes
    // logs in once more and no leaves the game.
    const struct {
        const char *why, *text, *ways;
    } failures[] = {
        {"u8server", "认证服务器返回失败,是否重试?", "again exit "},
        {"PX_NotInstall", "Pexo没有安装!", "again again "},
        {"Zelo_NotInstall", "手机Zelo没有安装!", "again again "},
        {"PX_NotSupportApi", "Pexo没有打开,请打开后重试!", "again again "},
        {"Zelo_NotSupportApi", "手机Zelo版本太低,不支持游戏登录!", "again again "},
        {"Zelo_UserCancel", "如果认证界面打开失败,可以重试!", "again again "},
        {"PX_UserCancel", "如果认证界面打开失败,可以重试!", "again again "},
        {"PX_LoginFail", "登录失败,请检查手机设置,然后重试!", "exit exit "},
        {"Zelo_LoginFail", "登录失败,请检查手机设置,然后重试!", "exit exit "},
        {"PX_UserDeny", "您拒绝了登录!", "exit exit "},
        {"Login_NotRegisterRealName", "您未进行实名认证!", "exit exit "},
        {"Zelo_NetworkErr", "网络出错,请检查手机设置!", "exit exit "},
        {"other", "登录失败,是否重新登录?", "again exit "},
    };
    for (const auto& failure : failures) {
        ways.clear();
        // The failure is dispatched anew for each button, since the first press closes the
        // question.
        for (const char* button : {"alert.ok", "alert.cancel"}) {
            channel.status.dispatch("OnLoginFail", failure.why);
            play(1.1, 0.05);
            EXPECT_TRUE(sees(failure.text)) << failure.why;
            touch(button);
        }
        EXPECT_EQ(ways, failure.ways) << failure.why;
    }
    ways.clear();
    channel.status.dispatch("OnInitStatus", "1");
    touch("alert.cancel");
    EXPECT_EQ(ways, "exit ") << "without the channel nobody can log in";
    // The function refers to the local string ways and must not be called after the test.
    Mobile::exit = {};
}

// Logs in with an account that has no role yet and stops at the view that asks for a name. A
// constructor cannot use ASSERT, so on failure name stays null, and the tests begin by checking
// it.
struct CreateRoleTest : LoginTest {
    TextInput* name = nullptr;
    CreateRoleTest()
    {
        LocalChannel::settings.set("account", account("newcomer"));
        begin();
        touch("btnStart");
        until([&] { return (name = dynamic_cast<TextInput*>(find("name"))); });
    }
};

TEST_F(CreateRoleTest, ProposesNames)
{
    ASSERT_TRUE(name) << state();
    EXPECT_NE(name->text().find("·"), std::string::npos);
    EXPECT_EQ(served.find("checkName"), served.npos) << "the server is not asked about the first one";
    look("proposed");
    const std::string proposed = name->text();
    // The second round lets the server refuse the name that is checked; the dice must bring
    // another name all the same.
    for (const char* orders : {"{}", R"({"refuse":{"connector.entryHandler.checkName":1}})"}) {
        // Puts the first name back, so that a change in this round can be told from that of the
        // round before.
        name->setText(proposed);
        set(orders);
        touch("btn203347");
        ASSERT_TRUE(until([&] { return name->text() != proposed; })) << orders;
    }
    const auto& model = injector.get<CreateRoleModel>();
    const std::string last = model.randomName();
    touch("btn203347");
    name->setText("云舟"); // before the reply
    // The model's name changes when the reply has come. Waiting for that matters, as before it the
    // field would be unchanged in any case.
    ASSERT_TRUE(until([&] { return model.randomName() != last; }));
    EXPECT_EQ(name->text(), "云舟") << "what was typed stays";
}

// Tries names that the client refuses by itself, and then one that the server refuses. The player
// must read a reason for each, and be able to try another.
TEST_F(CreateRoleTest, SaysWhyANameIsRefused)
{
    ASSERT_TRUE(name) << state();
    name->setText("");
    stage.setFocus(name);
    // Eight characters are typed and seven stay, so the limit is 7 characters, though they take 21
    // bytes.
    stage.typed("一二三四五六七八");
    EXPECT_EQ(name->text(), "一二三四五六七");
    // The field is not empty, for it holds a zero width space, yet it must be treated as if there
    // were no name.
    name->setText("\u200b"); // draws nothing
    touch("btn203739");
    look("warning");
    EXPECT_TRUE(sees("请先给自己起一个名字"));
    name->setText("客服");
    touch("btn203739");
    EXPECT_TRUE(sees("非法的名字"));
    // Both names were refused without a request, which would stand in served.
    EXPECT_EQ(served.find("createPlayer"), served.npos);
    touch("btn203347");
    EXPECT_FALSE(sees("非法的名字")) << "the dice bring another name";

    name->setText("云舟"); // is taken by another player
    touch("btn203739");
    EXPECT_TRUE(sees("角色创建中,请等待") && !sees("非法的名字"));
    ASSERT_TRUE(until([&] { return sees("创建角色失败!"); }));
    look("refused");
    EXPECT_TRUE(reports("3101") && reports("3102") && reports("3904"));
    EXPECT_FALSE(sees("角色创建中")) << "another name can be typed";
}

// Loses the connection while the role is being created, first declines to connect again and then
// agrees. What was typed must survive this, and the entry must count as a first one until the role
// has been in the game.
TEST_F(CreateRoleTest, GoesOnAfterALostConnection)
{
    ASSERT_TRUE(name) << state();
    set(R"({"cut":["connector.entryHandler.createPlayer"]})");
    // The zero width space in the middle stays in the field, but must be gone from the name that
    // the role gets in the end.
    name->setText("石\u200b匠");
    touch("btn203739");
    // After a no the view stays usable without a connection. The dice and the create button both
    // need the server, so a press on either must bring the question back.
    for (const char* button : {"btn203347", "btn203739"}) {
        ASSERT_TRUE(until([&] { return sees("与服务器断开连接"); }));
        EXPECT_FALSE(sees("角色创建中"));
        touch("alert.cancel");
        play(21, 0.5);
        EXPECT_FALSE(find("alert")) << "who has declined is left in peace until the next press";
        touch(button);
    }
    touch("alert.ok");
    served.clear();
    // Either entry shows that the client has connected again: the handshake with the area server,
    // or the step that belongs to this view.
    ASSERT_TRUE(until([&] { return served.find("area 3 handshake") != served.npos || served.find("step=3101") != served.npos; }))
        << state();
    EXPECT_EQ(name->text(), "石\u200b匠") << "what was typed stays";
    touch("btn203739");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    EXPECT_TRUE(reports("3104"));
    EXPECT_TRUE(Core::startGuide) << "a first entry";
    EXPECT_EQ(Core::roleName, "石匠");

    // Back after a lost connection: the role is there, and nobody is new any more.
    set(R"({"cut":"now"})");
    served.clear();
    touch("alert.ok");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    // The role exists now, so the client enters with it and does not come to the name view.
    EXPECT_NE(served.find("connector.entryHandler.entry"), served.npos);
    EXPECT_FALSE(Core::firstEnterGame);
}

// The server creates the role but refuses its data, and the player declines the retry. The next
// press must enter with the role that exists instead of ordering a second one.
TEST_F(LoginTest, EntersWithTheNewRoleAfterADeclinedRetry)
{
    LocalChannel::settings.set("account", account(who = "newcomer"));
    begin();
    touch("btnStart");
    set(R"({"refuse":{"areasrv.*":1104}})"); // the role is created, but its data do not come
    touch("btn203739");
    touch("alert.cancel");
    mend();
    // The creation itself stood in served until here; a createPlayer that is found later would be
    // another one.
    served.clear();
    touch("btn203739");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    EXPECT_EQ(served.find("createPlayer"), served.npos);
    EXPECT_TRUE(Core::startGuide) << "still a first entry";
}

// Loses the answer to a creation in several ways, so the client cannot know whether it has a role.
// The third try does create 雨燕 on the server, and the player therefore enters as 雨燕, although the
// last name typed is 云雀.
TEST_F(LoginTest, EntersWithARoleWhoseCreationWasNotAnswered)
{
    LocalChannel::settings.set("account", account(who = "unheard"));
    begin();
    touch("btnStart");
    ASSERT_TRUE(until([&] { return find("name"); }));
    const auto create = [&](const char* name) {
        dynamic_cast<TextInput*>(find("name"))->setText(name);
        touch("btn203739");
    };
    // Asks for 雨燕 under the given orders, waits for the lost connection, agrees to connect again
    // and waits until that login is over. The silence is for a request that is never answered,
    // where the client has to lose patience first.
    const auto fails = [&](const char* orders, double silence = 0) {
        set(orders);
        create("雨燕");
        play(silence, .5);
        ASSERT_TRUE(until([&] { return sees("与服务器断开连接"); })) << state();
        touch("alert.ok");
        ASSERT_TRUE(until([&] { return !sees("登录服务器"); })) << state();
    };
    fails(R"({"drop":{"connector.entryHandler.createPlayer":true}})", 21);
    // The empty drop lifts the order of the call before, which would otherwise swallow this
    // request as well.
    fails(R"({"drop":{},"cut":["connector.entryHandler.createPlayer"]})"); // cut before the request is handled: there is no role
    create("云舟");                                                        // is taken by another player
    ASSERT_TRUE(until([&] { return sees("创建角色失败!"); })) << state();
    touch("alert.ok");
    fails(R"({"cut":["half connector.entryHandler.createPlayer"]})"); // cut in the middle of the reply: the role exists
    create("云雀");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    EXPECT_EQ(Core::roleName, "雨燕");
    EXPECT_TRUE(Core::startGuide) << "a first entry";
}

// The game's screen is still there while the client logs in again after a lost connection. Its
// buttons must do nothing in that time, whichever way the new login goes, and must work again
// afterwards.
TEST_F(LoginTest, NothingCanBeTouchedUntilTheServerHasThePlayerBack)
{
    begin();
    enters();
    int opened = 0;
    injector.get<ui::UILayerSignal>().add(this, [&](int code, const Payload& open) {
        if (code == ui::UILayerSignal::TYPE_SHOW_CHAT) opened += open.truth();
    });
    // Presses the button itself and tells whether exactly one order to open the chat came of it.
    // The exchange sets the count back to 0, so each call judges its own press.
    const auto opensChat = [&] {
        Screens::press(*find("btnChat"));
        return std::exchange(opened, 0) == 1;
    };
    const struct {
        const char *orders, *text; // what the servers do, and what the player reads then
        bool silent = false;
    } cases[]{{R"({"cut":["gate handshake"]})", "与服务器断开连接"},
              {R"({"drop":{"connector.entryHandler.entry":true}})", "与服务器断开连接", true},
              {R"({"refuse":{"connector.entryHandler.entry":1}})", "进入服务器失败"}};
    set(R"({"cut":"now"})");
    for (const auto& c : cases) {
        SCOPED_TRACE(c.orders);
        ASSERT_TRUE(until([&] { return find("alert.ok"); })) << state();
        set(c.orders);
        served.clear();
        touch("alert.ok");
        EXPECT_TRUE(sees("正在登录服务器"));
        EXPECT_FALSE(opensChat());
        // The unanswered entry must not raise an alert after 18 seconds, but must have raised one
        // 3 seconds later.
        if (c.silent) {
            ASSERT_TRUE(until([&] { return served.find("entryHandler.entry") != served.npos; })) << state();
            look("waiting");
            play(18, .5);
            EXPECT_FALSE(AlertMsg::isShowing()) << "a busy server may still answer";
            play(3, .5);
        }
        ASSERT_TRUE(until([&] { return sees(c.text); })) << state();
        mend();
    }
    play(21, .5);
    EXPECT_FALSE(AlertMsg::isShowing()) << "a refused login is over";
    // After a refused entry the way back leads through the whole login. The loss of the connection
    // that follows is answered normally and returns to the game directly.
    touch("btnRetry");
    enters();
    set(R"({"cut":"now"})");
    served.clear();
    touch("alert.ok");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    EXPECT_TRUE(opensChat());
}

// Leaves the name view alone until its countdown creates the role, and presses once more while the
// answer is on its way. There must be one role from one request.
TEST_F(LoginTest, CreatesTheRoleByItselfOnce)
{
    LocalChannel::settings.set("account", account("sleeper"));
    begin();
    touch("btnStart");
    ASSERT_TRUE(until([&] { return find("name"); }));
    // 44 seconds left after 16.2 fit a countdown of one minute that shows whole seconds.
    play(16.2);
    EXPECT_TRUE(sees("44秒以后自动进入游戏"));
    EXPECT_TRUE(until([&] { return served.find("shakeHands") != served.npos; })) << "the connection is kept";
    served.clear();
    look("countdown");
    // Holds the delayed reply back until come() lets it through, so the test decides what happens
    // in between.
    LateAnswers late;
    set(R"({"delay":{"connector.entryHandler.createPlayer":1}})");
    // With an empty field the name must come from the earlier proposal, which the dot in it shows
    // at the end.
    dynamic_cast<TextInput*>(find("name"))->setText("");
    play(45);
    ASSERT_TRUE(until([&] { return !late.held.empty(); })) << state();
    EXPECT_NE(served.find("shakeHands"), served.npos) << "as long as it takes";
    injector.get<LoginService>().startEnterGame(); // as a press at the same moment would
    play(2);
    late.come({0});
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    const size_t first = served.find("createPlayer");
    EXPECT_NE(first, served.npos);
    // The search goes on one character behind the first request, so a hit would be a second one.
    EXPECT_EQ(served.find("createPlayer", first + 1), served.npos);
    EXPECT_NE(Core::roleName.find("·"), std::string::npos) << "the name that was proposed";
}

// Enters with one account, changes to a second one without a role, and then back. After each
// change it looks at what the former account could have left behind: alerts, roles in the server
// list, heroes, the role's name and the connection.
TEST_F(LoginTest, TheNextAccountSeesNothingOfTheFirst)
{
    set(R"({"drop":{"data/chat":true}})"); // the others talk by the real clock
    begin();
    enters();
    const std::string first = Core::roleName;
    ASSERT_FALSE(first.empty());
    const auto& list = injector.get<MobileLoginVO>();
    EXPECT_TRUE(list.getRegionVOByHostID(24)->player);
    EXPECT_EQ(list.lastLoginHostId, 24);
    auto& chat = injector.get<chat::ChatModel>();
    // Gives the chat an unread line. After the change of the account the line must still be there,
    // but the dot that calls for attention must be gone.
    chat.setChatInfo(Record::map({{"chatType", 0}, {"content", "晚上好"}}));
    EXPECT_TRUE(find("btnChat.dot"));
    set(R"({"cut":"now"})");
    ASSERT_TRUE(until([&] { return sees("是否重试?"); }));

    changeAccount("stranger");
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    EXPECT_FALSE(AlertMsg::isShowing()) << "the alert would lead back into the first account's game";
    EXPECT_EQ(list.lastLoginHostId, 0);
    for (const auto& [id, region] : list.regions) EXPECT_FALSE(region.player) << id;
    EXPECT_EQ(Core::roleName, "");
    EXPECT_EQ(injector.get<heroes::HerosModel>().arrAllFighted.size(), 0u);
    EXPECT_FALSE(Core::submitGameData.inited);
    EXPECT_EQ(chat.lines(chat::ChatModel::WORLD_CHAT).size(), 1) << "what was said stays";
    EXPECT_FALSE(find("btnChat.dot"));
    touch("btnStart");
    touch("btn203739");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    EXPECT_NE(Core::roleName, first);
    // The first role's name must not be anywhere on the stage, whichever view might have kept it.
    EXPECT_FALSE(sees(first));
    EXPECT_TRUE(Core::startGuide);

    // replace() gives back the former sources. The result of the wait is kept in back and judged
    // after they have been restored, since a failed ASSERT would leave the test with the fixed
    // luck still in place.
    const Clock::Sources luck = Clock::replace({{}, {}, [] { return .999; }}); // the last of the login screen's images
    changeAccount("1");
    const bool back = until([&] { return find("btnStart"); });
    Clock::replace(luck);
    ASSERT_TRUE(back && settle()) << state();
    EXPECT_FALSE(log.has("cannot read")) << log.lines();
    EXPECT_FALSE(injector.get<network::Pomelo>().connected()) << "or the messages of the last account would still come";
    EXPECT_EQ(injector.get<CreateRoleModel>().randomName(), "") << "the next new account needs another name";
    enters();
    EXPECT_EQ(Core::roleName, first);
    EXPECT_FALSE(Core::firstEnterGame);
    EXPECT_FALSE(Core::startGuide);
}

// Logs in with a name that occurs nowhere else, and then looks for it in the log, in what the
// servers wrote down and in the messages that are kept for debugging.
TEST_F(LoginTest, NothingThatLogsInIsLogged)
{
    LocalChannel::settings.set("account", account("secretive"));
    begin();
    touch("btnStart");
    touch("btn203739");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    set(R"({"refuse":{"connector.entryHandler.entry":1}})");
    set(R"({"cut":"now"})");
    // The connection is cut and the next entry refused, so that the log also covers a login that
    // fails.
    touch("alert.ok");
    ASSERT_TRUE(until([&] { return sees("进入服务器失败"); }));
    EXPECT_TRUE(log.has("/api/login_u8")) << "the log covers the login";
    EXPECT_FALSE(log.has("secretive")) << log.lines();
    EXPECT_EQ(served.find("secretive"), served.npos);
    const auto& debug = injector.get<shell::INetworkModel>();
    // With an empty list the loop below would have nothing to look at and would pass.
    EXPECT_FALSE(debug.arrSend.empty());
    for (const auto& messages : {debug.arrSend, debug.arrReceive})
        for (const Record& message : messages) EXPECT_EQ(message.json().find("secretive"), std::string::npos) << message.json();
}

// The servers of the sample world take any token, and log none.
TEST_F(LoginTest, ShowsTheTokenAndForgetsTheAnswerAfterALogout)
{
    begin();
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    // A server of the test's own, as it has to see the request as it was sent, and to answer at a
    // moment of its choice.
    tcp::acceptor server(io, {boost::asio::ip::address_v4::loopback(), 0});
    tcp::socket socket(io);
    std::string request;
    server.async_accept(socket, [&](auto) {
        boost::asio::async_read_until(socket, boost::asio::dynamic_buffer(request), "\r\n\r\n", [](auto, size_t) {});
    });
    injector.get<HVU8SDKInterface>().channelServer = text("http://127.0.0.1:", server.local_endpoint().port());
    touch("btnStart");
    ASSERT_TRUE(until([&] { return request.find("\r\n\r\n") != request.npos; })) << state();
    // The token is token+&=#1, so four characters must arrive escaped: + as %2B, & as %26, = as
    // %3D and # as %23. A plain & would end the parameter, and a plain # the query.
    EXPECT_EQ(request.substr(0, request.find('\r')), "GET /api/login_u8?platid=7&openid=1&hostid=24&sig=token%2B%26%3D%231 HTTP/1.1");

    // The login that follows the logout stays unanswered, so nothing but the late reply could lead
    // on into the game.
    LocalChannel::settings.set("faults", Record::map({{"u8_login", "silence"}}));
    injector.get<ANEModel>().logout();
    play(.1);
    // The answer to the request from before the logout. Its body has the 16 bytes that the header
    // announces, so it is complete and could be acted upon.
    boost::asio::write(socket, boost::asio::buffer(std::string("HTTP/1.1 200 OK\r\nContent-Length: 16\r\n\r\n{\"success\":true}")));
    play(1);
    EXPECT_EQ(served.find("step=2014"), served.npos) << "the player would be back in the game that he has left";
}

// Three pages are announced, but the second is empty. The list must then count as complete, or the
// client would wait for servers that do not come. The highest id, 9, is kept although 4 comes
// after it.
TEST(MobileLoginVO, IsCompleteWithAnEmptyPage)
{
    MobileLoginVO list;
    const auto reads = [&](const char* page) { return list.parser(*Record::parse(page)); };
    EXPECT_TRUE(reads(R"({"success":true,"totPage":3,"servers":[{"hostId":9},{"hostId":4}]})"));
    EXPECT_TRUE(list.nextIndex() == 2 && !list.isComplete());
    EXPECT_EQ(list.totalHostID, 9);
    EXPECT_TRUE(reads(R"({"success":true,"totPage":3,"servers":[]})"));
    EXPECT_TRUE(list.isComplete());
}

// 25 servers, the oldest first, and two that are kept apart; each of three pages brings them all.
struct ManyServersTest : LoginTest {
    ManyServersTest()
    {
        const double day = 24 * 60 * 60 * 1000.;
        const auto date = [](double time) {
            const LocalTime t = Clock::local(time);
            return text(t.year, "-", t.month, "-", t.day);
        };
        json::array all;
        // Ids 7 to 33 make 27 servers. They open six days apart: 33 today, 32 six days ago, 31
        // twelve days ago, and so on back to 7.
        for (int id = 7; id < 34; ++id) {
            all.push_back(json::object{{"hostId", std::to_string(id)},
                                       {"title", text("server ", id, ".")},
                                       {"openDate", date(Mobile::TIME - (33 - id) * 6 * day)}});
            if (id == 8 || id == 20) all.back().as_object()["playerData"] = json::object{{"name", "云帆"}};
        }
        const json::value page{{"success", true}, {"totPage", 3}, {"lastLoginHostId", 99}, {"servers", all}}; // 99 is gone
        servers.control({{"answer", {{"/api/query_servers", page}}}});
        begin();
        EXPECT_TRUE(until([&] { return find("btnStart"); })) << state();
        play(.4);
    }
    // Joins the labels of tab0, tab1 and so on, up to the first number without a tab.
    std::string tabs()
    {
        std::string found;
        for (int i = 0; DisplayObject* tab = find(text("tab", i)); ++i) found += tab->shownText() + " ";
        return found;
    }
    // What the first tab shows: the server of the last login and those with a role. The list must
    // be open, as blank2 is looked for on the stage.
    std::string own() { return dynamic_cast<Container*>(find("blank2"))->shownText(); }
};

TEST_F(ManyServersTest, TheNewestIsProposed)
{
    EXPECT_TRUE(sees("server 33."));
    // Three pages are announced, so the third must be asked for and a fourth must not.
    EXPECT_TRUE(served.find("page=3") != served.npos && served.find("page=4") == served.npos) << served;
}

// Chooses an old server, lets the login fail and expects the choice to survive the retry.
TEST_F(ManyServersTest, TheChoiceStaysAfterAFailure)
{
    touch("operation2.lbl2");
    touch("tab3");
    look("oldest");
    // tab3 holds the five oldest servers, 9 to 13. The newest of a tab stands at pos10, so this is
    // server 13.
    touch("pos10.region");
    EXPECT_FALSE(find("chooseRegion"));
    play(.4);
    EXPECT_TRUE(sees("server 13."));
    set(R"({"refuse":{"/api/login_u8":200}})");
    touch("btnStart");
    touch("btnRetry");
    play(.4);
    EXPECT_TRUE(sees("server 13."));
    touch("operation2.lbl2");
    // Server 13 now stands as the last one, although the login to it failed. Below are the servers
    // with a role, the newest first.
    EXPECT_EQ(own(), "上次登录\nserver 13.\n已有角色\nserver 20.\nserver 8.");
}

// The list from which the player chooses one of these servers.
struct ServerChoiceTest : ManyServersTest {
    ServerChoiceTest() { touch("operation2.lbl2"); }
};

// Without 7 and 8, which are kept apart, server 9 is number 1 and server 33 number 25. The tens
// are counted from the newest: 16-25 are the servers 24 to 33, 6-15 are 14 to 23, and 1-5 are the
// rest, 9 to 13.
TEST_F(ServerChoiceTest, StandsInTensWithTheTrialServersApart)
{
    EXPECT_EQ(tabs(), "我的服务器 16-25区 6-15区 1-5区 体验服 ");
    touch("tab1");
    look("newest");
    EXPECT_TRUE(sees("server 33.") && sees("server 24.") && !sees("server 23."));
    touch("tab4");
    EXPECT_TRUE(sees("server 7.") && sees("server 8.") && !sees("server 9."));
}

// The answer names 99 as the last server, but no such server is in the list, so the first heading
// has nothing below it.
TEST_F(ServerChoiceTest, BeginsWithTheServersWhereThePlayerHasARole)
{
    EXPECT_EQ(own(), "上次登录\n已有角色\nserver 20.\nserver 8.");
}

// With server 33 at pos10, pos9 is 32, which opened six days ago and still counts as new. pos8 is
// 31, open for twelve days, and gets the other symbol.
TEST_F(ServerChoiceTest, MarksAServerAsNewForAWeek)
{
    touch("tab1");
    EXPECT_TRUE(find("pos9.symbol1") && !find("pos9.symbol2"));
    EXPECT_TRUE(find("pos8.symbol2") && !find("pos8.symbol1"));
}

// Here 7 and 8 count like the others. That makes 27 servers in tabs of 10, 10 and 7, and server 7
// becomes number 1. The list is closed and opened again around the change, so that its tabs are
// made anew.
TEST_F(ServerChoiceTest, SomeChannelsHaveNoTrialServers)
{
    touch("btnClose");
    EXPECT_FALSE(find("chooseRegion"));
    Core::isMixChannel = false;
    touch("operation2.lbl2");
    EXPECT_EQ(tabs(), "我的服务器 18-27区 8-17区 1-7区 ");
}

// The channel hears of the player, and takes the payments.
struct ChannelTest : LoginTest {
    std::map<std::string, std::vector<std::string>> calls; // to the channel, by name, with their arguments
    ChannelTest()
    {
        set(R"({"drop":{"data/*":true}})");
        LocalChannel::settings.set("patches", true);
        LocalChannel::settings.set("account", account("one")); // the game server calls it 1
        set(text(R"({"answer":{"/api/login_u8":{"success":true,"platId":7,"hostId":24,"openId":"one","userId":"1","serverIp":"127.0.0.1",)",
                 R"("serverPort":)", world.ports.gate, "}}}")
                .c_str());
        // Added before begin(), so calls holds what the channel is told from the very start of the
        // login.
        injector.get<LocalChannel>().called.add(
            this, [this](std::string_view call, const std::string& with) { calls[std::string(call)].push_back(with); });
        injector.get<ANEModel>().invoked(); // too early for the channel
        begin();
        EXPECT_TRUE(until([&] { return find("btnStart"); })) << state();
        enters();
    }
    // The arguments of the latest call. There must have been one, as an empty vector has no last
    // element. Arguments that are not a record give an empty one.
    Record last(const char* call) { return Record::parse(calls[call].back()).value_or(Record()); }
    // Presses for an offer and returns how many orders the channel has had so far, for all offers
    // together. A number that stays the same means that the press was ignored.
    size_t orders(int offer)
    {
        injector.get<RechargeSignal>().dispatch(RechargeSignal::TYPE_RECHARGE, offer);
        return calls["u8_pay"].size();
    }
};

// Follows what the channel is told about the role: on entering, on leaving and on a new level. It
// also checks that a patch and an invitation reach the channel with what they need.
TEST_F(ChannelTest, HearsOfTheRole)
{
    EXPECT_EQ(calls["u8_submitExtraData"].size(), 1u) << "nothing before there is a role";
    Record role = last("u8_submitExtraData");
    EXPECT_LT(role["createTime"].number(), role["levelUpTime"].number());
    // Their order has been checked above; without them the rest can be compared as a fixed text.
    role.remove("createTime"), role.remove("levelUpTime");
    EXPECT_EQ(role.json(), R"({"dataType":3,"roleID":"one","roleName":"云舟","roleLevel":"90","serverID":24,"serverName":"16服 云中阙",)"
                           R"("vip":3,"moneyNum":12880})");
    EXPECT_FALSE(calls["u8_log"].empty());
    injector.get<ANEModel>().invoked();
    // One call and not two, since the one from the constructor came before the login and must not
    // have got through.
    EXPECT_EQ(calls["u8_InvokeEvent"].size(), 1u);
    Mobile::patch("", "new.apk", "dovrin.patch");
    EXPECT_EQ(last("patch").json(), R"(["","new.apk","dovrin.patch"])");

    // With this answer the channel has a dialogue of its own for leaving, so the back key must
    // lead there and not to the game's question.
    LocalChannel::settings.edit("answers").set("u8_isSupportExit", true);
    injector.get<ANEModel>().keyboardBack();
    EXPECT_EQ(calls["u8_exit"].size(), 1u);
    EXPECT_FALSE(find("quit")) << "the channel asks by itself";
    EXPECT_EQ(last("u8_submitExtraData")["dataType"].integer(), ANEModel::TYPE_EXIT_GAME);
    // Compared with later counts, as a logout may have been sent before this point. A new level
    // must not log the player out, while leaving the game must do so once.
    const size_t logouts = calls["u8_logout"].size();
    injector.get<UtilitySignal>().dispatch(UtilitySignal::TYPE_LEVEL_UP);
    EXPECT_EQ(last("u8_submitExtraData")["dataType"].integer(), ANEModel::TYPE_LEVEL_UP);
    EXPECT_EQ(calls["u8_logout"].size(), logouts);
    injector.get<UtilitySignal>().dispatch(UtilitySignal::TYPE_EXIT_GAME);
    EXPECT_EQ(calls["u8_logout"].size(), logouts + 1);
}

// Between an order and its confirmation a second press for the same offer must not order again, or
// the player would pay twice. If the confirmation never comes, the offer must become free after a
// while.
TEST_F(ChannelTest, GetsEachOrderOnce)
{
    EXPECT_EQ(orders(1), 1u);
    EXPECT_EQ(last("u8_pay").json(),
              R"({"productId":"1","productName":"钻石","productDesc":"购买60钻石","price":6,"buyNum":1,"coinNum":60,"serverId":24,)"
              R"("serverName":"16服 云中阙","roleId":"1","roleName":"云舟","roleLevel":90,"vip":"vip3","orderID":"","extension":""})");
    play(.5); // the purchase is paid by now, but the client has not been told
    EXPECT_EQ(orders(1), 1u) << "a second press orders nothing";
    EXPECT_TRUE(until([&] { return sees("支付成功"); }));
    touch("alert.ok");
    set(R"({"drop":{"/api/pay":true}})");
    EXPECT_EQ(orders(1), 2u);
    play(4);
    EXPECT_EQ(orders(1), 2u);
    EXPECT_EQ(orders(2), 3u) << "another offer";
    // Offer 2 was ordered just before. After 3 seconds it is still blocked, after 6 it can be
    // ordered again. The pause of offer 1, which began 4 seconds earlier, does not count for it.
    play(3);
    EXPECT_EQ(orders(2), 3u) << "has a pause of its own";
    play(3);
    EXPECT_EQ(orders(2), 4u) << "the lost reply is given up";
}

// The connection was lost while the payment page was open: the question about it must be answered first.
TEST_F(ChannelTest, AFailedPaymentIsToldAfterTheQuestionAboutTheConnection)
{
    LocalChannel::settings.set("faults", Record::map({{"u8_pay", "1"}}));
    orders(1);
    set(R"({"cut":"now"})");
    ASSERT_TRUE(until([&] { return sees("与服务器断开连接"); }));
    // Time enough for the failed payment to come back, yet the open question about the connection
    // must not be replaced by it.
    play(3);
    EXPECT_FALSE(sees("支付失败"));
    touch("alert.ok");
    play(3, 0.25);
    EXPECT_TRUE(until([&] { return sees("支付失败"); })) << state();
}

// The order is placed before a logout, and its payment arrives after it. Neither that nor the two
// events dispatched here may thank the player of the new login; an order of his own must.
TEST_F(ChannelTest, ThanksOnlyTheAccountThatHasPaid)
{
    served.clear();
    orders(1);
    injector.get<ANEModel>().logout();
    ASSERT_TRUE(until([&] { return served.find("/api/pay") != served.npos && find("btnStart"); })) << state();
    auto& sdk = injector.get<HVU8SDKInterface>().event;
    sdk.dispatch(HVU8SDKEvent::TYPE_PAY_SUCCESS); // a channel doesn't know who plays
    enters();
    sdk.dispatch(HVU8SDKEvent::TYPE_PAY_SUCCESS);
    play(2, 0.25);
    EXPECT_FALSE(sees("支付成功")) << "the next account has not paid";
    orders(1);
    EXPECT_TRUE(until([&] { return sees("支付成功"); })) << "now the account has paid itself";
}

// The request for the server list gets lost just when the account changes. The login that the
// channel repeats must ask again, and the list must come out complete.
TEST_F(LoginTest, SwitchingTheAccountLosesNoServer)
{
    // The accounts that the channel offers in turn: the first change leads to the newcomer, the
    // next one back to account 1.
    LocalChannel::settings.set("otherAccounts", Record::list({account("newcomer")}));
    begin();
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    set(R"({"drop":{"/api/query_servers":true}})");
    served.clear();
    touch("operation1.lbl2");
    EXPECT_FALSE(find("btnStart"));
    ASSERT_TRUE(until([&] { return served.find("query_servers") != served.npos; })) << state();
    set(R"({"drop":{}})"); // the channel signs in a second time: only then an answer comes
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    EXPECT_EQ(injector.get<MobileLoginVO>().regions.size(), 24u);
    EXPECT_EQ(injector.get<MobileLoginVO>().lastLoginHostId, 0) << "the newcomer has not entered any server yet";

    set(R"({"drop":{"/api/query_servers":true}})");
    // The list is lost again, so the view stays in the state between the accounts: it must ask for
    // a login and no longer claim that the player is logged in, although the result already names
    // the next account.
    touch("operation1.lbl2");
    play(.4);
    EXPECT_TRUE(sees("账号登录") && !sees("已登录"));
    EXPECT_EQ(injector.get<LoginResultVO>().sdkUserID, "1") << "after the last account the first one comes back";
}

// This channel lets the player choose between two messengers and may have kept a session. The test
// goes through silence, an expired session and a refused login, and compares all login calls at
// the end.
TEST_F(LoginTest, SignsInThroughAMessenger)
{
    LocalChannel::settings.set("channel", "pallix");
    LocalChannel::settings.set("answers", Record::map({{"u8_checkLoginState", true}}));
    const auto fault = [](const char* call, const char* why) { LocalChannel::settings.set("faults", Record::map({{call, why}})); };
    std::string asked;
    injector.get<LocalChannel>().called.add(this, [&](std::string_view call, const std::string& with) {
        // Cuts off "u8_" and leaves out u8_log, which is another call. u8_logout would be written
        // down as well, so the expected text also proves that the channel was not asked to log
        // out.
        if (call.starts_with("u8_log") && call != "u8_log") asked += text(call.substr(3), with.empty() ? "" : " ", with, "\n");
    });
    fault("u8_loginByNotSDKAuth", "silence");
    begin();
    ASSERT_TRUE(until([&] { return !asked.empty(); })) << state();
    // The kept session gets no answer, and 21 seconds are enough for the retry button to come up.
    play(21, .5);
    fault("u8_loginByNotSDKAuth", "u8server");
    touch("btnRetry");
    touch("alert.ok"); // the session that the channel has kept has expired
    fault("u8_login_custom", "silence");
    touch("btn2");
    EXPECT_TRUE(sees("正在登录服务器") && !find("btn2"));
    play(21, .5);
    fault("u8_login_custom", "closed");
    touch("btnRetry");
    touch("btn2");
    touch("alert.ok"); // he wants to try again
    LocalChannel::settings.remove("faults");
    touch("btn2");
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    EXPECT_FALSE(Core::isMixChannel);
    touch("operation1.lbl2"); // this channel cannot log out
    touch("btn1");
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    // Two tries with the kept session, three with btn2, of which the first stays silent, the
    // second fails and the third succeeds, and after the change of the account one with btn1.
    EXPECT_EQ(asked, "loginByNotSDKAuth\nloginByNotSDKAuth\nlogin_custom PX\nlogin_custom PX\nlogin_custom PX\nlogin_custom Zelo\n");
}

// The channel goes on saying that it has a session, and the first login uses it. After a logout
// the client must not believe it any more, or the player could never change the account.
TEST_F(LoginTest, KeepsNoSessionAfterALogout)
{
    LocalChannel::settings.set("channel", "pallix");
    LocalChannel::settings.edit("answers").set("u8_checkLoginState", true);
    begin();
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << "with the session that the channel has kept" << state();
    injector.get<ANEModel>().logout();
    EXPECT_TRUE(until([&] { return find("btn1"); })) << "another account can sign in";
}

// The three settings depend on the channel alone. All channels are tried on the same client, so
// what one of them has switched on must be switched off for the next: "sabrel" must not be left
// over for gantry.
TEST_F(LoginTest, KnowsWhatTheChannelWants)
{
    injector.get<ANEModel>().init();
    auto& sdk = injector.get<HVU8SDKInterface>();
    for (const auto& [channel, wants] :
         {std::pair("pallix", ""), {"brascot", ""}, {"sabrel", "sabrel "}, {"gantry", "zelo mix "}, {"local", "mix "}}) {
        sdk.channel = channel;
        sdk.event.dispatch(HVU8SDKEvent::TYPE_INIT_SUCCESS);
        EXPECT_EQ(text(Core::showFennrowZelo ? "zelo " : "", Core::isChannelSabrel ? "sabrel " : "", Core::isMixChannel ? "mix " : ""),
                  wants)
            << channel;
    }
}

TEST_F(LoginTest, DrawsNamesThatMayBeUsed)
{
    begin();
    // The words are in an archive, which must be open before names can be judged by them.
    ASSERT_TRUE(until([&] { return resources::WordFilter::inst().zip.isOpen(); }));
    std::set<std::string> parts[2];
    for (int i = 0; i < 10000; ++i) {
        const std::string name = RandomName::inst().randomOnce();
        const size_t dot = name.find("·");
        ASSERT_NE(dot, name.npos);
        // Lengths in characters, reckoned from bytes. For "云舟·帆" the dot is at 6, which makes 2
        // characters before it; of the 11 bytes, 11 - 6 - 2 = 3 are left, which makes 1 behind it.
        const size_t first = dot / 3, second = (name.size() - dot - 2) / 3; // three bytes a character, two for the dot
        EXPECT_TRUE(first >= 1 && first <= 3 && second >= 1 && second <= 3) << name;
        parts[0].insert(name.substr(0, dot));
        parts[1].insert(name.substr(dot + 2));
        // checkName is true for a name that may not be used. A thousand names are judged this way,
        // while the lengths are checked for all.
        if (i < 1000) { EXPECT_FALSE(resources::WordFilter::inst().checkName(name)) << name; }
    }
    // The draws are random, so the first parts need only come near their 924. Each of the 353
    // second parts is drawn 28 times on average, so all of them are expected to turn up.
    EXPECT_GT(parts[0].size(), 900u);
    EXPECT_LE(parts[0].size(), 924u);
    EXPECT_EQ(parts[1].size(), 353u);
}

// Logs in through the form for typed ids. The flag is static, so the destructor takes it back for
// the tests that follow.
struct DeveloperLoginTest : LiveGame {
    DeveloperLoginTest() { Mobile::DEBUG = true; }
    ~DeveloperLoginTest() override { Mobile::DEBUG = false; }
    void type(const char* input, const std::string& text) { dynamic_cast<TextInput*>(find(input))->setText(text); }
    // Presses the login button while the id is still empty, and closes the alert that must come of
    // it. Call it before an id is typed.
    void missesTheId()
    {
        touch("btnLogin");
        EXPECT_TRUE(sees("必须输入ID号"));
        tap({640, 400}); // its only button
        EXPECT_FALSE(sees("必须输入ID号"));
    }
};

// The typed id must survive a failed server list: the retry goes on with it and does not ask
// again. A change of the account, on the other hand, must bring the form back.
TEST_F(DeveloperLoginTest, TakesATypedIdForTheChannelsAccount)
{
    begin();
    ASSERT_TRUE(until([&] { return find("btnLogin"); }));
    missesTheId();
    set(R"({"refuse":{"/api/query_servers":500}})");
    type("id", "2");
    touch("btnLogin");
    ASSERT_TRUE(until([&] { return sees("获取服务器列表失败"); })) << state();
    mend();
    touch("btnRetry");
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    touch("operation1.lbl2");
    ASSERT_TRUE(find("id")) << "another account can be typed";
    type("id", "1");
    touch("btnLogin");
    enters();
    EXPECT_EQ(Core::params.openid, "1");
    EXPECT_EQ(Core::params.platformId, 5);
}

// Uses the form that names a server directly, without the server list. It must pass on what was
// typed, offer a retry after a failed connection, and stay usable after a refusal.
TEST_F(DeveloperLoginTest, GoesStraightToAGameServer)
{
    // Must come before begin(), so that the login opens with this form.
    ui::rootScreen<developer::LoginView>(ui::NAV_MOBILE_LOGIN);
    begin();
    ASSERT_TRUE(until([&] { return find("btnLogin"); }));
    missesTheId();
    type("id", "2");
    type("address", "localhost");
    type("port", "1 or so");
    touch("create");
    touch("btnLogin");
    EXPECT_TRUE(sees("游戏初始化."));
    ASSERT_TRUE(until([&] { return sees("是否重试?"); })) << state();
    // Of "1 or so" the number at its front is used as the port, and the area, which was not typed,
    // gives the host 1.
    EXPECT_EQ(Core::params.serverIP + " " + Core::params.serverPort + " " + Core::params.hostId, "localhost 1 1");
    EXPECT_TRUE(Core::params.createPlayer);
    touch("alert.ok");
    EXPECT_TRUE(sees("游戏初始化."));
    ASSERT_TRUE(until([&] { return sees("是否重试?"); })) << state();
    touch("alert.cancel");
    const auto logIn = [&] {
        type("id", "2");
        type("port", std::to_string(world.ports.gate));
        type("area", "24");
        touch("btnLogin");
    };
    set(R"({"refuse":{"gate.gateHandler.queryEntry":1}})");
    logIn();
    ASSERT_TRUE(until([&] { return sees("帐号认证失败!"); })) << state();
    tap({640, 400});
    mend();
    logIn();
    EXPECT_TRUE(until([&] { return inGame(); })) << state();
}

// The role is created, but the connection breaks before its data arrive. For the server the role
// then exists already, yet the player has never been in the game and must still get the welcome.
TEST_F(LoginTest, WelcomesANewRoleWhoseFirstEntryWasCut)
{
    LocalChannel::settings.set("account", account("unlucky"));
    begin();
    touch("btnStart");
    ASSERT_TRUE(until([&] { return find("name"); }));
    const auto type = [&](const char* name) { dynamic_cast<TextInput*>(find("name"))->setText(name); };
    type("云舟");  // is taken by another player
    // Longer than the countdown, which therefore tries to create the role with the name that is
    // taken, and fails.
    play(62, 0.5); // the role is to be created by itself
    ASSERT_TRUE(until([&] { return sees("创建角色失败!"); })) << state();
    touch("alert.ok");
    // The failed try must not begin another countdown, nor leave a request waiting whose alert
    // would come up in this time.
    play(22, 0.5);
    EXPECT_FALSE(AlertMsg::isShowing() || sees("自动进入游戏")) << "there is time to think of another name";
    set(R"({"cut":["areasrv.infoHandler.askPlayer"]})");
    type("山雀");
    touch("btn203739");
    touch("alert.ok");
    EXPECT_TRUE(until([&] { return find("uiWelcome"); })) << state();
    EXPECT_EQ(Core::roleName, "山雀") << "the name that was typed";
}
