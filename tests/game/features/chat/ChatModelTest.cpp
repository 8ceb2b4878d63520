/*
 * Tests the chat log and the queue of notices without a screen. Chat messages are pushed as the
 * server would send them, sorted into the world, system and battle channels and stored there as
 * ready markup; battle lines come from direct calls on the model. Recorders collect the signals
 * sent on the way, and taking from one empties it, so each check sees what came since the last.
 * The notice tests move the loop's time by hand and write down what was announced and when.
 */
#include "game/features/chat/ChatModel.h"

#include "engine/base/Clock.h"
#include "game/features/chat/ChatSignal.h"
#include "game/features/chat/NoticeModel.h"
#include "game/features/chat/NoticeSignal.h"
#include "game/mirror/battle/FarmVO.h"
#include "game/mirror/state/NPCVO.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::chat;
using S = ChatSignal;

namespace
{

struct ChatModelTest : GameState {
    ChatModel& chat = get<ChatModel>();
    // Stops the clock at 9 * 3600e3 milliseconds, which is why the lines below begin with
    // [09:00:00]. The former sources are kept and put back by the destructor; otherwise later
    // tests in the same program would run on the stopped clock.
    Clock::Sources before = Clock::replace({[] { return 9 * 3600e3; }, [](double) { return 0; }, {}});

    // The row for VIP 3 gives the shares 0.1 and 0.15, which the reward lines show as 10.00% and
    // 15.00%.
    ChatModelTest()
        : GameState({{"VipDetail.json", "id coinAddition expAddition\n 3 0.1 0.15"}, {"DefineConst.json", R"({"MaxVipLevel": 15})"}})
    {
    }
    ~ChatModelTest() override { Clock::replace(before); }

    void say(int kind, const std::string& content, const std::string& who = "")
    {
        push("onChat", Record::map({{"chatType", kind}, {"content", content}, {"fromPlayerName", who}}).json());
    }
    // The channel must hold at least one line.
    std::string last(ChatModel::Channel channel) { return chat.lines(channel).back(); }
};

}

TEST_F(ChatModelTest, ALogoutEmptiesOnlyTheFarmsLog)
{
    say(ChatType::CHAT_TYPE_NORMAL, "好");
    chat.outputFindingMonster();
    get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    EXPECT_TRUE(chat.lines(ChatModel::BATTLE_CHAT).empty());
    EXPECT_EQ(chat.lines(ChatModel::WORLD_CHAT).size(), 1);
}

TEST_F(ChatModelTest, SortsLinesIntoChannels)
{
    Heard lines(get<S>()), dots(get<ShowNewSignal>()), notices(get<NoticeSignal>());
    EXPECT_EQ(chat.getShowIndex(), ChatModel::BATTLE_CHAT);
    // What a player writes is escaped, name and text alike. The system's lines further down keep
    // their tags and are shown as markup.
    say(ChatType::CHAT_TYPE_NORMAL, "<b>1 & 2</b>", "'甲'");
    const std::string time = "<span class='f14_#ffffff_ld3'>[09:00:00] </span>";
    EXPECT_EQ(last(ChatModel::WORLD_CHAT), time + "<span class='f14_#e5cc80_ld3'>&#39;甲&#39;:</span>"
                                                  "<span class='f14_#ffffff_ld3'>&lt;b&gt;1 &amp; 2&lt;/b&gt;</span>");
    EXPECT_EQ(chat.getShowIndex(), ChatModel::WORLD_CHAT);
    EXPECT_EQ(lines.take(), Codes{S::TYPE_UPDATE_CHAT});

    for (const int kind : {ChatType::CHAT_TYPE_SYSYTEM_NOTICE, ChatType::CHAT_TYPE_ACHIEVEMENT, ChatType::CHAT_TYPE_BOOM})
        say(kind, "<b>好</b>");
    EXPECT_EQ(last(ChatModel::SYS_CHAT), time + "<span class='f14_#e5cc80_ld3'><b>好</b></span>");
    EXPECT_EQ(chat.lines(ChatModel::SYS_CHAT).size(), 3);
    EXPECT_EQ(lines.take(), Codes(3, S::TYPE_UPDATE_SYSTEM));
    // Three system lines were added, yet two notices follow: one for the top of the screen and one
    // for its middle.
    EXPECT_EQ(notices.take(), (Codes{NoticeSignal::TYPE_SHOW_TOP_ROLL, NoticeSignal::TYPE_SHOW_MIDDLE}));
    // One dot for the player's line and three for the system's.
    EXPECT_EQ(dots.take(), Codes(4, ShowNewSignal::TYPE_NEW_CHAT));
    EXPECT_EQ(chat.getShowIndex(), ChatModel::SYS_CHAT);

    // A message of an unknown kind, or of none, is dropped without a line or a dot.
    say(5, "?");
    push("onChat", R"({"content": "no kind"})");
    EXPECT_EQ(lines.take(), Codes());
    EXPECT_EQ(dots.take(), Codes());
}

TEST_F(ChatModelTest, WhatAPlayerWritesStaysOneLine)
{
    // A run of wide spaces and line breaks shrinks to one space, in the name too. Without this the
    // text could pass for a separate line from the system.
    say(ChatType::CHAT_TYPE_NORMAL, "晚安\u3000\u3000\u3000\n[09:00:00] 系统:充值双倍", "甲\n乙");
    EXPECT_EQ(last(ChatModel::WORLD_CHAT), "<span class='f14_#ffffff_ld3'>[09:00:00] </span><span class='f14_#e5cc80_ld3'>甲 乙:</span>"
                                           "<span class='f14_#ffffff_ld3'>晚安 [09:00:00] 系统:充值双倍</span>");
}

TEST_F(ChatModelTest, KeepsTheLatestLines)
{
    say(ChatType::CHAT_TYPE_BOOM, "stays");
    for (int i = 1; i <= 70; ++i) say(ChatType::CHAT_TYPE_NORMAL, text("line ", i, "."));
    EXPECT_EQ(chat.lines(ChatModel::WORLD_CHAT).size(), 65);
    EXPECT_NE(chat.lines(ChatModel::WORLD_CHAT).front().find("line 6."), std::string::npos);
    EXPECT_NE(last(ChatModel::WORLD_CHAT).find("line 70."), std::string::npos);
    EXPECT_EQ(chat.lines(ChatModel::SYS_CHAT).size(), 1);
}

TEST_F(ChatModelTest, TellsTheBattles)
{
    push("onInitData", R"({"data": {"profession": 11, "name": "<阿棠>", "vip": 3}})");
    Heard dots(get<ShowNewSignal>());
    const auto line = [](const std::string& body) { return "<p class='f14_#ffffff_ld2'>[09:00:00] " + body + "</p>"; };

    NPCVO mob;
    mob.name = "雾<狼";
    chat.outputEnd(mob);
    EXPECT_EQ(last(ChatModel::BATTLE_CHAT), line("雾&lt;狼 被击败了."));
    // Rounds are counted from zero, so 1 is shown as round 2.
    chat.outputNewRound(1);
    EXPECT_EQ(last(ChatModel::BATTLE_CHAT), line("开始第2回合"));

    NPCVO hero;
    hero.name = "花语<仙子";
    battle::FarmVO a, b;
    a.setIEntity(&hero);
    b.setIEntity(&mob);
    battle::FightChipVO hit;
    // The hit has no skill yet. Such an attack writes nothing, and the log stays at two entries.
    chat.outputFight(hit, a, b); // a plain attack
    EXPECT_EQ(chat.lines(ChatModel::BATTLE_CHAT).size(), 2);
    chat.initBattle(a, b);
    EXPECT_EQ(last(ChatModel::BATTLE_CHAT), line("花语&lt;仙子 遭遇了 雾&lt;狼！"));
    tables::TBLSkillBaseVO skill{};
    skill.skillType = 1;
    skill.skillName = "月光";
    hit.skill = &skill;
    hit.skillLevel = 3;
    // Damage is a negative change, and the line shows it without its sign.
    hit.damage = -12;
    chat.outputFight(hit, a, b);
    EXPECT_EQ(last(ChatModel::BATTLE_CHAT), line("花语&lt;仙子 对 雾&lt;狼使用Lv.3月光,造成<span class='f14_#ff0000'>12</span>伤害"));

    battle::RewardVO reward;
    reward.addReward(
        *Record::parse(R"({"reward": {"coin": 50, "exp": 7, "itemList": [{"type": 43, "name": "灯油"}, {"type": 43, "name": "星砂"}]}})"));
    // Coins, experience and each item get a paragraph of their own, but all four form one entry of
    // the log. Two items of the same type are still named separately.
    chat.outputReward(reward);
    EXPECT_EQ(last(ChatModel::BATTLE_CHAT), line("你获得了50银币.<span class='f14_#ffffff_ld2'>(VIP3加成10.00%)</span>") +
                                                line("你获得了7经验.<span class='f14_#ffffff_ld2'>(VIP3加成15.00%)</span>") +
                                                line("你获得了 <span class='f14_#ffffff'>灯油</span>") +
                                                line("你获得了 <span class='f14_#ffffff'>星砂</span>"));
    // Battle lines never raised the dot for new chat, whatever was written above.
    EXPECT_EQ(dots.take(), Codes());
}

// Records each notice as text@second, with a * before those in the middle of the screen.
struct NoticeModelTest : GameState {
    std::string shown;
    NoticeModel& notices = get<NoticeModel>();

    // The listener is added before start(), because start() delivers at once what was set earlier.
    void listen()
    {
        get<NoticeSignal>().add(this, [this](int code, const Payload& html) {
            shown += text(code == NoticeSignal::TYPE_SHOW_TOP_ROLL ? "" : "*", html.text(), "@", std::round(loop.time()), " ");
        });
        notices.start();
    }
};

TEST_F(NoticeModelTest, SpacesAchievements)
{
    listen();
    for (const char* name : {"a", "b", "c"}) {
        notices.setAchievement(name);
        loop.turn(1);
    }
    // Three turns above and eight here bring the time to 11 seconds. The achievements were set one
    // second apart but appear five apart, at 0, 5 and 10.
    for (int i = 3; i < 11; ++i) loop.turn(1);
    notices.setAchievement("");
    notices.setAchievement("d"); // nothing waited any more: at once
    EXPECT_EQ(shown, "*a@0 *b@5 *c@10 *d@11 ");
}

TEST_F(NoticeModelTest, RollsOneNoticeAfterTheOther)
{
    notices.setSystemNotice("early");
    notices.setAchievement("early too");
    EXPECT_EQ(shown, "");
    listen();
    EXPECT_EQ(shown, "early@0 *early too@0 ");
    notices.setSystemNotice("b");
    // An empty notice is ignored and takes no place in the queue, so c follows b directly.
    notices.setSystemNotice("");
    notices.setSystemNotice("c");
    loop.turn(30);
    // The 30 seconds have released nothing by themselves: b still waits, and comes when the roll
    // before it is reported as finished.
    shown.clear();
    notices.rollFinished();
    EXPECT_EQ(shown, "b@30 ");
    notices.rollFinished();
    // This call finds the queue empty and leaves the bar free, which is why d appears without
    // waiting.
    notices.rollFinished();
    notices.setSystemNotice("d");
    EXPECT_EQ(shown, "b@30 c@30 d@30 ");
}
