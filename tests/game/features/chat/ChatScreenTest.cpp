#include "engine/text/TextInput.h"
#include "game/app/shell/DebugModel.h"
#include "game/features/chat/ChatMediator.h"
#include "game/features/chat/NoticeMediator.h"
#include "game/features/chat/NoticeModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/resources/WordFilter.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/ScrollTextEx.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/transcripts/Frame.h"
#include "support/Asked.h"
#include "support/InGame.h"
#include "support/Screens.h"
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
    static TextInput& input(ui::UIView& view) { return *static_cast<TextInput*>(control(view, "scrliaotianlan")->child(0)); }
    static size_t shownLines(ui::UIView& view) { return static_cast<Container*>(control(view, "chatFrame")->child(0))->count(); }
    void write(ChatView& view, const std::string& line)
    {
        input(view).setText(line);
        press(*control(view, "btnfasong"));
    }
};

}

TEST_F(ChatScreenTest, ClosesClean)
{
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
        EXPECT_EQ(panels.take(), Codes{ui::UILayerSignal::TYPE_SHOW_CHAT});
    });
}

TEST_F(ChatScreenTest, LeavesTheGameBesideItToTheFinger)
{
    DisplayObject* game = stage.make<Quad>(Stage::WIDTH, Stage::HEIGHT, 0);
    stage.make<ChatView>();
    stage.layOut();
    EXPECT_EQ(stage.hit({1000, 400}), game);
    EXPECT_NE(stage.hit({300, 400}), game);
}

TEST_F(ChatScreenTest, SendsWhatThePlayerWrites)
{
    resources::WordFilter::inst().zip = Zip(Zip::pack({{"wordfilter", "傻瓜"}}), "words");
    DebugSignal::chatCommand = "//open";
    Heard debug(injector.get<DebugSignal>());
    auto* view = stage.make<ChatView>();
    stage.layOut();

    const Bitmap prompted = bitmap();
    input(*view).setPrompt("");
    EXPECT_NE(bitmap().pixels, prompted.pixels) << "the empty field says what it is for";
    stage.setFocus(&input(*view));
    stage.typed(std::string(65, 'a'));
    EXPECT_EQ(input(*view).text().size(), 64u);
    write(*view, "");
    write(*view, "你们这些傻瓜");
    EXPECT_EQ(asked.take(), request(GatewayReqSignal::TYPE_CHAT_INFO, "\"你们这些***\""));
    EXPECT_EQ(input(*view).text(), "");
    loop.turn(0.2);
    write(*view, "too soon");
    EXPECT_EQ(asked.take(), "");
    EXPECT_NE(view->shownText().find("发言太频繁!"), std::string::npos);
    loop.turn(0.1);
    write(*view, "in time");
    EXPECT_EQ(asked.take(), request(GatewayReqSignal::TYPE_CHAT_INFO, "\"in time\""));

    write(*view, "please //open it");
    EXPECT_EQ(debug.take(), Codes{DebugSignal::TYPE_SHOW});
    injector.get<player::PlayerVO>().expValue.setLevel(9);
    loop.turn(1);
    write(*view, "a beginner's");
    EXPECT_EQ(asked.take(), "");
    DebugSignal::chatCommand.clear();

    const auto key = [&](const char* name) {
        stage.keyDown({name});
        return input(*view).text();
    };
    EXPECT_EQ(key("Up"), "a beginner's");
    EXPECT_EQ(key("Up"), "please //open it");
    EXPECT_EQ(key("Down"), "in time"); // a key shows the line at the cursor first, and moves the cursor afterwards
    EXPECT_EQ(key("Down"), "please //open it");
    stage.setFocus(&input(*view));
    stage.composing("wan", 3, 0);
    EXPECT_NE(key("Return"), "") << "the key is the input method's";
    stage.composing("", 0, 0);
    Quad* dialog = stage.make<Quad>(1.f, 1.f);
    stage.setFocus(dialog);
    EXPECT_EQ(key("Return"), "please //open it") << "whoever has the focus takes the keys";
    stage.setFocus(nullptr);
    EXPECT_EQ(key("Return"), "") << "the line is sent if nothing has the focus";
    for (int i = 1; i <= 17; ++i) write(*view, text("line ", i));
    EXPECT_EQ(key("Up"), "line 17");
    EXPECT_EQ(key("Keypad Enter"), "");
    view->removeFromParent();
}

// A server event: everybody talks at once, and the player watches.
TEST_F(ChatScreenTest, StaysBoundedInAFlood)
{
    auto* view = stage.make<ChatView>();
    say(ChatType::CHAT_TYPE_NORMAL, "first");
    view->showWorldChat();
    for (int i = 0; i < 2000; ++i) {
        say(ChatType::CHAT_TYPE_NORMAL, text("line ", i), "青岚");
        if (i % 3 == 0) loop.turn(1. / 60);
        if (i % 300 == 0) bitmap();
    }
    settle();
    EXPECT_EQ(chat.lines(ChatModel::WORLD_CHAT).size(), ChatModel::CAPACITY);
    EXPECT_EQ(shownLines(*view), 96);
    const auto shows = [&](const char* line) { return view->shownText().find(line) != std::string::npos; };
    EXPECT_TRUE(shows("line 1999"));
    say(ChatType::CHAT_TYPE_BOOM, "system");
    EXPECT_FALSE(shows("system"));
    view->showInitView(ChatModel::SYS_CHAT);
    say(ChatType::CHAT_TYPE_BOOM, "news");
    EXPECT_TRUE(shows("system") && shows("news") && !shows("line 1999"));
    view->showInitView(ChatModel::BATTLE_CHAT);
    chat.outputFindingMonster();
    EXPECT_EQ(shownLines(*view), 1);
    view->removeFromParent();
}

TEST_F(ChatScreenTest, ShowsNoticesOverTheGame)
{
    auto& notices = injector.get<NoticeModel>();
    notices.setSystemNotice("星灯节庆典将于今晚八点在<span class='f22_#ff8000_fwb'>星灯城广场</span>开始，欢迎各位城主前来点灯！");
    notices.setSystemNotice("second");
    stage.add(ui::CindralImageFactory::createImage("bigFiles/page", 1280, 720));
    settle();
    const auto besideTheBars = [&] {
        const Bitmap seen = bitmap();
        std::vector<Colour> row;
        for (int x = 1165; x < 1280; ++x) row.push_back(at(seen, x, 16));
        for (int x = 240; x < 1040; ++x) row.push_back(at(seen, x, 42));
        return row;
    };
    const std::vector<Colour> before = besideTheBars();
    auto* view = stage.make<NoticeView>();
    const auto frame = [&] {
        std::string all;
        for (const transcripts::Line& line : transcripts::readFrame(window, stage)) all += line.content + "\n";
        return all;
    };
    notices.setAchievement("恭喜<span class='f22_#ff8000_fwb'>听澜</span>获得传说佣兵【花语仙子】！");
    settle();
    play(0.4);
    look("opening");
    EXPECT_NE(frame().find("118,0 160x40 cctv_001"), std::string::npos) << frame();
    play(0.2);
    EXPECT_EQ(dynamic_cast<ui::EffectMovieClip&>(*view->child(2)).clip()->frame(), 5u) << "it opens without haste";
    play(6.8);
    EXPECT_EQ(besideTheBars(), before);
    play(3);
    look("rolling");
    EXPECT_NE(view->shownText().find("星灯城广场"), std::string::npos);
    notices.setAchievement("恭喜北斗通关救世之塔第六十层！");
    play(0.8);
    look("next");
    EXPECT_EQ(besideTheBars(), before);
    const auto shows = [&](const char* text) { return view->shownText().find(text) != std::string::npos; };
    play(5);
    EXPECT_TRUE(shows("北斗")) << "it has its own 15 seconds";
    const std::string seen = frame();
    for (const char* part :
         {"118,0 1045x32 #000000 65%", "240,48 800x32 #000000 65%", "{f22_#e5cc80_fwb}星灯节", "240,52 \"{f22_#1eff00_fwb_tac}恭喜北斗"})
        EXPECT_NE(seen.find(part), std::string::npos) << seen;
    for (const DisplayObject* touched = stage.hit({640, 60}); touched; touched = touched->parent())
        EXPECT_NE(touched, view) << "the game beneath stays in reach";
    EXPECT_TRUE(turnUntil(
        loop, [&] { return shows("second"); }, 1. / 60)); // when the first has rolled away
    EXPECT_FALSE(shows("听澜") || shows("星灯城广场"));
    play(3);
    EXPECT_TRUE(shows("second")) << "it begins at the right end";
    EXPECT_EQ(view->shownText().find("second"), view->shownText().rfind("second")) << "it rolls by, and stands nowhere else";
    play(40);
    EXPECT_EQ(view->shownText(), "");
    notices.setAchievement("later");
    play(0.1);
    EXPECT_TRUE(shows("later") && !shows("北斗"));
    view->removeFromParent();
}

using ChatDotTest = InGame;
TEST_F(ChatDotTest, WhatHasBeenReadIsNoNews)
{
    act("btnChat");
    get<ChatModel>().setChatInfo(Record::map({{"chatType", 0}, {"content", "晚上好"}}));
    act("chat.btnClose");
    EXPECT_FALSE(find("btnChat.dot"));
}
