/*
 * Tests the chat panel, the view of notices and the dot on the chat button by what is seen and
 * touched. Lines go straight into the chat model, the view shows those of the chosen channel, and
 * what the player writes is read back as a request to the gateway. The notice tests let time pass
 * and compare the drawn frame, both as a list of its contents and by the pixels that changed. The
 * last test runs in the whole game, where the panel can also be closed by another dialog.
 */
#include "engine/text/TextInput.h"
#include "game/app/shell/DebugModel.h"
#include "game/features/chat/ChatMediator.h"
#include "game/features/chat/NoticeMediator.h"
#include "game/features/chat/NoticeModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/resources/WordFilter.h"
#include "game/toolkit/ui/ScrollTextEx.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/transcripts/Frame.h"
#include "support/Asked.h"
#include "support/InGame.h"
#include "support/Screens.h"
#include "support/changedArea.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::chat;
using network::GatewayReqSignal;

namespace
{

struct ChatScreenTest : Screens {
    ChatModel& chat = injector.get<ChatModel>();
    Asked asked{injector.get<GatewayReqSignal>()};

    ChatScreenTest() { injector.get<player::PlayerVO>().expValue.setLevel(10); } // the first level that may write

    void say(int kind, const std::string& content, const std::string& who = "")
    {
        chat.setChatInfo(Record::map({{"chatType", kind}, {"content", content}, {"fromPlayerName", who}}));
    }
    static Control* control(ui::UIView& view, const char* name)
    {
        return ui::CindralUIParser::getMultilayerControl(view.container(), name);
    }
    // Each line on screen is one child of the container inside the chat frame.
    static size_t shownLines(ui::UIView& view) { return static_cast<Container*>(control(view, "chatFrame")->child(0))->count(); }

    // Stays null until open() has run. The helpers below that reach into the view need it to be
    // open.
    ChatView* view = nullptr;
    void open()
    {
        view = stage.make<ChatView>();
        stage.layOut();
    }
    TextInput& input() { return *static_cast<TextInput*>(control(*view, "scrliaotianlan")->child(0)); }
    void write(const std::string& line)
    {
        input().setText(line);
        press(*control(*view, "btnfasong"));
    }
    bool shows(const std::string& line) { return view->shownText().find(line) != std::string::npos; }
    // The key is given to the stage and not to the field, so the focus decides whether it has an
    // effect.
    std::string after(const char* key) // what the field then holds
    {
        stage.keyDown({key});
        return input().text();
    }
};

}

TEST_F(ChatScreenTest, ClosesClean)
{
    // Each round adds three world lines, one system line and two battle lines. Eight rounds give
    // the 24, 8 and 16 that the tabs show.
    for (int i = 0; i < 8; ++i) {
        say(ChatType::CHAT_TYPE_NORMAL, "有人一起去雾港看日出吗？", "青岚");
        say(ChatType::CHAT_TYPE_NORMAL,
            "挂机图换到星屑平原之后，银币明显多了不少，推荐三十五级以上的城主试试，记得先把佣兵的装备换一遍再去。", "听澜");
        say(ChatType::CHAT_TYPE_NORMAL, "<b>aVeryLongWordWithoutAnyPlaceToBreakItThatAnotherPlayerHasWrittenToAnnoyEverybody</b>",
            "<i>北斗</i>");
        say(ChatType::CHAT_TYPE_BOOM, "城主<span class='f14_#ff8000'>小满</span>将暗夜公爵升到了五星。");
        chat.outputFindingMonster();
        chat.outputNewRound(i);
    }
    expectClosesClean<ChatView>([&](ChatView& view) {
        look("system");
        EXPECT_EQ(shownLines(view), 8);
        press(*control(view, "tab3"));
        look("battle");
        EXPECT_EQ(shownLines(view), 16);
        press(*control(view, "tab2"));
        EXPECT_EQ(shownLines(view), 24);
        EXPECT_NE(view.shownText().find("<i>北斗</i>:<b>aVery"), std::string::npos); // as it was written
        Heard panels(injector.get<ui::UILayerSignal>());
        press(*control(view, "btnClose"));
        // The button does not remove the view; it sends the signal for the chat panel and leaves
        // the closing to whoever listens.
        EXPECT_EQ(panels.take(), Codes{ui::UILayerSignal::TYPE_SHOW_CHAT});
    });
}

TEST_F(ChatScreenTest, LeavesTheGameBesideItToTheFinger)
{
    // Made before the chat, so it lies beneath. A touch at x 1000 goes past the panel and reaches
    // it, while one at x 300 meets the panel.
    DisplayObject* game = stage.make<Quad>(Stage::WIDTH, Stage::HEIGHT, 0);
    stage.make<ChatView>();
    stage.layOut();
    EXPECT_EQ(stage.hit({1000, 400}), game);
    EXPECT_NE(stage.hit({300, 400}), game);
}

TEST_F(ChatScreenTest, SendsWhatThePlayerWritesWithoutBadWords)
{
    resources::WordFilter::inst().zip = Zip(Zip::pack({{"wordfilter", "傻瓜"}}), "words");
    open();
    write("");
    write("你们这些傻瓜");
    // Neither the empty line nor the bad word gets through: there is one request, and the two
    // characters of the word have become three stars.
    EXPECT_EQ(asked.take(), request(GatewayReqSignal::TYPE_CHAT_INFO, "\"你们这些***\""));
    EXPECT_EQ(input().text(), "");
}

TEST_F(ChatScreenTest, TheFieldSaysWhatItIsForAndHolds64Letters)
{
    open();
    // The prompt is part of the drawing and not of the text, so two pictures are compared, one
    // with it and one without.
    const Bitmap prompted = bitmap();
    input().setPrompt("");
    EXPECT_FALSE(changedArea(prompted, bitmap()).empty()) << "the empty field says what it is for";
    stage.setFocus(&input());
    stage.typed(std::string(65, 'a'));
    EXPECT_EQ(input().text().size(), 64u);
}

TEST_F(ChatScreenTest, SendsNoTwoLinesAtOnce)
{
    open();
    write("first");
    asked.take();
    loop.turn(0.2);
    write("too soon");
    EXPECT_EQ(asked.take(), "");
    EXPECT_TRUE(shows("发言太频繁!"));
    // Now 0.3 seconds have passed since the first line, which is enough. The refused line did not
    // start the wait again, or this one would come too early as well.
    loop.turn(0.1);
    write("in time");
    EXPECT_EQ(asked.take(), request(GatewayReqSignal::TYPE_CHAT_INFO, "\"in time\""));
}

TEST_F(ChatScreenTest, SendsNeitherCommandsNorWhatBeginnersWrite)
{
    // The command is static and outlives the test, so it is cleared again below. It also works in
    // the middle of a sentence.
    DebugSignal::chatCommand = "//open";
    Heard debug(injector.get<DebugSignal>());
    open();
    write("please //open it");
    EXPECT_EQ(debug.take(), Codes{DebugSignal::TYPE_SHOW});
    DebugSignal::chatCommand.clear();
    injector.get<player::PlayerVO>().expValue.setLevel(9);
    write("a beginner's");
    // Covers both lines: the one with the command opened the debug window and was not sent, and
    // level 9 may not write yet.
    EXPECT_EQ(asked.take(), "");
}

TEST_F(ChatScreenTest, TheArrowKeysBringTheLastLinesBack)
{
    open();
    for (const char* line : {"first", "second", "third"}) write(line);
    // The cursor starts at the newest line. Up shows "third" and moves to "second", Up shows
    // "second" and moves to "first", so Down then shows "first" before it moves on.
    EXPECT_EQ(after("Up"), "third");
    EXPECT_EQ(after("Up"), "second");
    EXPECT_EQ(after("Down"), "first"); // a key shows the line at the cursor first, and moves the cursor afterwards
    EXPECT_EQ(after("Down"), "second");
    // Sixteen lines fill the memory and push the three older ones out. Going down from the newest
    // one leads round to the oldest.
    for (int i = 1; i <= 16; ++i) write(text("line ", i));
    EXPECT_EQ(after("Down"), "line 16");
    EXPECT_EQ(after("Down"), "line 1") << "the oldest of sixteen";
}

TEST_F(ChatScreenTest, TheReturnKeySendsUnlessItIsMeantForSomethingElse)
{
    open();
    input().setText("line");
    stage.setFocus(&input());
    // While the input method is composing, Return belongs to it and must not send the line.
    stage.composing("wan", 3, 0);
    EXPECT_NE(after("Return"), "") << "the key is the input method's";
    stage.composing("", 0, 0);
    stage.setFocus(stage.make<Quad>(1.f, 1.f));
    EXPECT_EQ(after("Return"), "line") << "whoever has the focus takes the keys";
    stage.setFocus(nullptr);
    EXPECT_EQ(after("Return"), "") << "the line is sent if nothing has the focus";
    input().setText("line");
    EXPECT_EQ(after("Keypad Enter"), "");
}

// A server event: everybody talks at once, and the player watches.
TEST_F(ChatScreenTest, StaysBoundedInAFlood)
{
    open();
    say(ChatType::CHAT_TYPE_NORMAL, "first");
    view->showWorldChat();
    for (int i = 0; i < 2000; ++i) {
        say(ChatType::CHAT_TYPE_NORMAL, text("line ", i), "青岚");
        // Several lines arrive within one frame, and now and then a picture is drawn, so that
        // adding, layout and drawing are mixed as in play.
        if (i % 3 == 0) loop.turn(1. / 60);
        if (i % 300 == 0) bitmap();
    }
    settle();
    EXPECT_EQ(chat.lines(ChatModel::WORLD_CHAT).size(), ChatModel::CAPACITY);
    // The view has a limit of its own, apart from the number of lines the model keeps.
    EXPECT_EQ(shownLines(*view), 96);
    EXPECT_TRUE(shows("line 1999"));
    say(ChatType::CHAT_TYPE_BOOM, "system");
    // A line for another channel is stored but not shown. It appears when its channel is opened,
    // and later ones then join it directly.
    EXPECT_FALSE(shows("system"));
    view->showInitView(ChatModel::SYS_CHAT);
    say(ChatType::CHAT_TYPE_BOOM, "news");
    EXPECT_TRUE(shows("system") && shows("news") && !shows("line 1999"));
    view->showInitView(ChatModel::BATTLE_CHAT);
    chat.outputFindingMonster();
    EXPECT_EQ(shownLines(*view), 1);
}

// Over a white page, on which nothing else is drawn.
struct NoticeTest : Screens {
    NoticeModel& notices = injector.get<NoticeModel>();
    NoticeView* view;

    NoticeTest()
    {
        stage.make<Quad>(Stage::WIDTH, Stage::HEIGHT);
        view = stage.make<NoticeView>();
    }
    std::string seen() // line by line, in the words of a transcript
    {
        settle();
        // The white page is drawn too; it is recognised by its full size and left out, so an empty
        // result means that no notice is on screen.
        std::string all;
        for (const transcripts::Line& line : transcripts::readFrame(window, stage))
            if (line.content != "0,0 1280x720") all += line.content + "\n";
        return all;
    }
};

TEST_F(NoticeTest, AnOpeningPlaysAndThenTheNoticeRollsThroughItsBar)
{
    // Taken before anything is announced, as the picture that the later one is compared with.
    const Bitmap page = bitmap();
    notices.setSystemNotice("星灯节庆典将于今晚八点在星灯城广场开始，欢迎各位城主前来点灯！");
    settle();
    play(0.8);
    EXPECT_EQ(seen(), "118,0 160x40 cctv_001\n");
    play(10);
    look("rolling");
    EXPECT_EQ(seen(), "118,0 1045x32 #000000 65%\n~ \"{f22_#e5cc80_fwb}星灯节庆典将于今晚八点在星灯城广场开始，欢迎各位城主前来点灯！\"\n");
    // The list of contents tells what is drawn, while the changed pixels tell how far the drawing
    // reaches.
    EXPECT_EQ(changedArea(page, bitmap()), (Rect{117, 0, 1045, 32})) << "the text stays within the bar";
    play(60);
    EXPECT_EQ(seen(), "");
}

TEST_F(NoticeTest, TheNextNoticeWaitsUntilTheFirstHasRolledBy)
{
    notices.setSystemNotice("first");
    notices.setSystemNotice("second");
    std::string order;
    for (int second = 0; second < 80; ++second) {
        settle();
        play(1);
        const std::string now = view->shownText();
        // The text is added when it differs from the one added last, so a notice that stays for
        // many seconds counts once. If the first came back after the second, the result would end
        // in "first" again.
        if (!now.empty() && !order.ends_with(now)) order += now;
    }
    EXPECT_EQ(order, "firstsecond");
}

TEST_F(NoticeTest, EachAchievementPushesTheLastOneOutAndStaysFifteenSeconds)
{
    const Bitmap page = bitmap();
    // Both are set at once, but the second waits five seconds. At 4.9 the first stands alone, and
    // at 5.8 the two share the bar while one pushes the other out.
    notices.setAchievement("恭喜听澜获得传说佣兵！");
    notices.setAchievement("恭喜北斗通关救世之塔！");
    play(4.9);
    EXPECT_EQ(seen(), "240,48 800x32 #000000 65%\n240,52 \"{f22_#1eff00_fwb_tac}恭喜听澜获得传说佣兵！\"\n");
    play(0.9);
    look("next");
    EXPECT_TRUE(seen().find("听澜") != std::string::npos && seen().find("北斗") != std::string::npos) << seen();
    EXPECT_EQ(changedArea(page, bitmap()), (Rect{240, 48, 800, 32})) << "both stay within the bar";
    // Now 19.7 seconds have passed. The second came at 5 and stays for fifteen, so it is still
    // there now and gone at 20.2.
    play(13.9);
    EXPECT_EQ(seen(), "240,48 800x32 #000000 65%\n240,52 \"{f22_#1eff00_fwb_tac}恭喜北斗通关救世之塔！\"\n");
    play(0.5);
    EXPECT_EQ(seen(), "");
    notices.setAchievement("later");
    play(0.1);
    EXPECT_EQ(view->shownText(), "later") << "nothing old scrolls out";
}

TEST_F(NoticeTest, TheGameBeneathStaysInReach)
{
    notices.setAchievement("恭喜听澜获得传说佣兵！");
    play(2);
    // Goes from the touched object up through its parents. If the view were among them, it would
    // take the touch away from the game.
    for (const DisplayObject* touched = stage.hit({640, 60}); touched; touched = touched->parent()) EXPECT_NE(touched, view);
}

using ChatDotTest = InGame;

TEST_F(ChatDotTest, WhatHasBeenReadIsNoNews)
{
    for (const bool closesItself : {false, true}) { // when a dialog opens
        act("btnChat");
        // The line comes while the chat is open and so counts as read. Both ways of closing must
        // then leave the button without a dot.
        get<ChatModel>().setChatInfo(Record::map({{"chatType", 0}, {"content", "晚上好"}}));
        if (closesItself)
            open(ui::UILayerSignal::TYPE_SHOW_BUY_COIN);
        else
            act("chat.btnClose");
        EXPECT_FALSE(find("chat"));
        EXPECT_FALSE(find("btnChat.dot"));
    }
}
