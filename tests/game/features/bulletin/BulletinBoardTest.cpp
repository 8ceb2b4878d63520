/*
 * Checks the notice shown after login. `BulletinBoardModel` reads it as JSON from
 * `Core::bulletinBoard` and has the queue of events open the panel once, provided that level,
 * server and time fit and that both the panels and the server's time are there. The first tests
 * watch that request or the parsed title, the next ones the panel itself, and the last a whole
 * login.
 */
#include "engine/base/Clock.h"
#include "game/features/bulletin/BulletinBoardMediator.h"
#include "game/features/bulletin/BulletinBoardModel.h"
#include "game/services/core/Core.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "support/InGame.h"
#include "support/changedArea.h"

using namespace engine;
using namespace game;
using namespace game::bulletin;
using network::EventQueueSignal;
using ui::UILayerSignal;

namespace
{

struct BulletinBoardTest : Screens {
    int asked = 0; // how often the queue of events has opened the panel

    // Server 7 is one of those the installed notice is meant for. These values are static and
    // outlive the test, so the destructor resets them.
    BulletinBoardTest()
    {
        Core::bulletinBoard = withoutBom(Files::read(Place::INSTALL, "assets/updateNotice_1.json").value_or(""));
        Core::params.hostId = "7";
        injector.get<EventQueueSignal>().add(
            this, [this](int code, const Payload&) { asked += code == EventQueueSignal::TYPE_SHOW_BULLETIN_BOARD; });
    }
    ~BulletinBoardTest() override
    {
        Core::bulletinBoard.clear();
        Core::params = {};
        Core::level = 0;
    }
    // The model is built first, so that it can hear both signals. These may come in either order,
    // which `panelsFirst` chooses, and the notice has to wait for the later one.
    void start(int level, double now, bool panelsFirst)
    {
        injector.get<BulletinBoardModel>();
        Core::level = level;
        const auto panels = [this] { injector.get<UILayerSignal>().dispatch(UILayerSignal::TYPE_UI_LAYER_SHOW, nullptr); };
        if (panelsFirst) panels();
        injector.get<network::ServerTimeModel>().syncServerTime(now);
        if (!panelsFirst) panels();
        play(1.5);
    }
};
// The fourth member is not the hour and stays 0: NOW is 12:15:00 and END 23:59:59.
const double BEGIN = Clock::fromLocal({2024, 1, 1, 0, 0, 0, 0}), NOW = Clock::fromLocal({2026, 1, 1, 0, 12, 15, 0}),
             END = Clock::fromLocal({2099, 12, 31, 0, 23, 59, 59});

}

TEST_F(BulletinBoardTest, ClosesClean)
{
    expectClosesClean<BulletinBoardView>([](BulletinBoardView& view) {
        EXPECT_NE(view.shownText().find("星灯节公告"), std::string::npos);
        EXPECT_NE(view.shownText().find("亲爱的城主"), std::string::npos);
    });
}

TEST_F(BulletinBoardTest, ShowsItselfOnceToExperiencedPlayers)
{
    start(70, NOW, true);
    EXPECT_EQ(asked, 1);
    injector.get<UILayerSignal>().dispatch(UILayerSignal::TYPE_UI_LAYER_SHOW, nullptr); // after another login
    play(1.5);
    EXPECT_EQ(asked, 1);
}
TEST_F(BulletinBoardTest, HoldsToTheLastSecondWhicheverComesFirst)
{
    // The end belongs to the time of the notice; 1000 later, in the next test, it is over.
    start(99, END, false);
    EXPECT_EQ(asked, 1);
}
TEST_F(BulletinBoardTest, DoesNotHoldAfterwards)
{
    start(99, END + 1000, false);
    EXPECT_EQ(asked, 0);
}
TEST_F(BulletinBoardTest, DoesNotHoldBefore)
{
    start(99, BEGIN - 1000, false);
    EXPECT_EQ(asked, 0);
}
TEST_F(BulletinBoardTest, SparesNewPlayers)
{
    // One below 70, the lowest level at which the other tests see the notice.
    start(69, NOW, false);
    EXPECT_EQ(asked, 0);
}
TEST_F(BulletinBoardTest, HoldsForItsServersOnly)
{
    Core::params.hostId = "5000";
    start(70, NOW, false);
    EXPECT_EQ(asked, 0);
}
TEST_F(BulletinBoardTest, HoldsForEachOfItsServers)
{
    // Server 7 is named singly between two spans, and 12:15 lies between 12:10:20 and 12:30:00.
    Core::bulletinBoard = R"([{"region":["1-5","7","9-12"],"start":"20260101121020","end":"20260101123000"}])";
    start(70, NOW, false);
    EXPECT_EQ(asked, 1);
}
TEST_F(BulletinBoardTest, BearsADamagedNotice)
{
    // Each notice comes with what the log must say about it; an empty reason demands an empty log.
    // Text that is no JSON is reported as such and not also as "no entry", while an unreadable
    // date passes in silence.
    for (const auto& [notice, reason] : std::initializer_list<std::pair<const char*, const char*>>{
             {"", ""}, {"{", "update notice: "}, {"[]", "no entry"}, {"7", "no entry"}, {R"([{"start": "soon", "region": "x"}])", ""}}) {
        const CapturedLog log;
        Core::bulletinBoard = notice;
        BulletinBoardModel model;
        EXPECT_NO_THROW(model.initialize());
        EXPECT_EQ(model.strTitle(), "");
        EXPECT_TRUE(log.has(reason) && log.lines().empty() == !*reason) << notice << log.lines();
        EXPECT_EQ(log.has("no entry"), std::string_view(reason) == "no entry") << log.lines();
    }
}
TEST_F(BulletinBoardTest, JoinsLinesWhateverEndsThem)
{
    // These are real line breaks inside a JSON string, which strict JSON forbids, so they have to
    // go before the text is parsed.
    Core::bulletinBoard = "[{\"title\":\"a\r\nb\nc\"}]\r\n";
    BulletinBoardModel model;
    model.initialize();
    EXPECT_EQ(model.strTitle(), "abc");
}

struct OpenBulletinBoardTest : InGame {
    BulletinBoardView& show()
    {
        open(UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
        return dynamic_cast<BulletinBoardView&>(*find("uigonggao")->parent());
    }
};

TEST_F(OpenBulletinBoardTest, ALongTitleShrinksAndThenTakesTwoLinesToStayOnItsRibbon)
{
    BulletinBoardView& board = show();
    struct Case {
        std::string title;
        const char* middle;
        int size;
    };
    // 5 characters keep size 24, 15 shrink to 19 on one line, and 30 go down to 12 on two lines.
    for (const Case& c : {Case{"星灯节公告", "640,80", 24}, Case{"星灯节星灯节星灯节星灯节星灯节", "640,84", 19},
                          Case{"星灯节星灯节星灯节星灯节星灯节星灯节星灯节星灯节星灯节星灯节", "640,77", 12}}) {
        board.updateTitle(c.title);
        EXPECT_EQ(drawn("lbl194709"), text(c.middle, " \"", c.title, "\" #ffefcf ", c.size));
    }
}

TEST_F(OpenBulletinBoardTest, ALongTextWrapsAndLeavesRoomForTheScrollBar)
{
    BulletinBoardView& board = show();
    board.updateContent("");
    settle();
    const Bitmap empty = bitmap();
    std::string content;
    for (int i = 0; i < 40; ++i) content += "星灯节";
    board.updateContent(content);
    settle();
    // Only the text differs between the two pictures, so the changed area is the area of the
    // words. More than 32 pixels of height means that the 120 characters wrapped, and 8 pixels at
    // the right stay free for the scroll bar.
    const Rect words = changedArea(empty, bitmap()), sheet = find("scr194617")->areaIn(stage);
    EXPECT_GT(words.height, 2 * 16);
    EXPECT_LT(words.right(), sheet.right() - 8);
}

TEST_F(OpenBulletinBoardTest, ClosesByItself)
{
    open(UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
    // The panel is still there after 10 seconds and gone after 16; both buttons close it sooner.
    pass(10);
    EXPECT_TRUE(find("uigonggao"));
    pass(6);
    EXPECT_FALSE(find("uigonggao"));
    open(UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
    act("uigonggao.btnClose");
    EXPECT_FALSE(find("uigonggao"));
    open(UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
    act("uigonggao.btnOk");
    EXPECT_FALSE(find("uigonggao"));
}

using GreetingTest = LiveGame;

TEST_F(GreetingTest, TheNoticeComesFirstAndThenTheReport)
{
    // Raised before the login, since a lower level would be spared the notice. The order of the
    // two touches is what is tested.
    world.accounts.state("1", "24")["player"].as_object()["level"] = BulletinBoardModel::LEVEL;
    begin();
    enters();
    touch("uigonggao.btnOk");
    touch("uiFightThrough.btnOk");
}
