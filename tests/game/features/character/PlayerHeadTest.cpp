/*
 * Tests the choice of a head picture and the change of name. A chosen head goes into the player's
 * record at once, but the request leaves when the picker is closed by its button; a refusal or
 * another way of closing puts the earlier head back. A name is sent as soon as it is confirmed and
 * has passed the local checks. Two tests hold the server's answers back and release them in a
 * chosen order, to show that an old answer does not undo a newer wish.
 */
#include "engine/io/Clipboard.h"
#include "engine/text/TextInput.h"
#include "game/app/login/LoginService.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/InGame.h"
#include "support/LateAnswers.h"

using namespace engine;
using namespace game;

namespace
{

struct PlayerHeadTest : InGame {
    PlayerHeadTest() { open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD); }
    // The dialog has to be open, since the field is looked up and used without a check.
    void confirm(const std::string& name)
    {
        dynamic_cast<TextInput&>(*find("lblchangename")).setText(name);
        act("btnok");
    }
    bool chosen(const std::string& head) // each state is shown by one skin of the head's button
    {
        const auto index = [](DisplayObject* image) { return dynamic_cast<ui::AsyncImage&>(*image).index(); };
        // The last child lies on top and is the skin now shown. The head counts as chosen when
        // that picture is the button's HOVER skin.
        auto& box = dynamic_cast<Container&>(*find(head));
        return index(box.child(box.count() - 1)) == index(dynamic_cast<Button&>(*find(head + ".btn")).skin(Button::HOVER));
    }
    // Reads the picture on screen and not the player's record, so a test can tell whether the
    // panel has followed a change.
    std::string head() { return dynamic_cast<ui::AsyncImage&>(*dynamic_cast<Control&>(*find("playerInfo.pic")).background()).index(); }
    player::PlayerVO& player = get<player::PlayerVO>();
};

}

TEST_F(PlayerHeadTest, SendsTheLastChoiceWhenThePickerCloses)
{
    // The fixture has already opened the panel. It is closed and opened again so that it is built
    // with head 4 missing from the list.
    act("btnClose");
    std::erase(player.headList, 4); // the lord's level has opened all
    open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
    look("info");
    act("btnCopy");
    EXPECT_EQ("UID:" + Clipboard::text(), shown("UID"));
    pass(3);
    act("btnChangeHead");
    EXPECT_TRUE(chosen("head2") && !chosen("head3"));
    act("head3.btn");
    act("head5.btn");
    EXPECT_TRUE(chosen("head5") && !chosen("head2") && !chosen("head3"));
    look("picker");
    // Both heads are locked, one by level and one by a skin. A press explains the condition,
    // leaves the choice at 5 and sends nothing.
    act("head4.btn");
    act("head1103.btn");
    EXPECT_TRUE(sees("达到Lv.30可解锁头像") && sees("解锁皮肤【绯翼血猎】后可解锁头像"));
    EXPECT_EQ(player.headIcon(), 5);
    EXPECT_EQ(served, "");
    act("playerHead.btnClose");
    EXPECT_EQ(asked("changeHeadIcon"), std::vector<std::string>{R"({"headIcon":5})"});
    EXPECT_EQ(player.headIcon(), 5);
    EXPECT_FALSE(find("btnCopy") || find("playerHead"));

    player.headIcon = 0; // as long as the player has chosen none
    open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
    act("btnChangeHead");
    EXPECT_TRUE(chosen("head1100"));
}

TEST_F(PlayerHeadTest, AChoiceThatIsRefusedOrNeverSentIsTakenBack)
{
    act("btnChangeHead");
    act("head3.btn");
    act("head5.btn");
    // Closing by the signal passes the picker's own button by, so the choice is dropped and the
    // record returns to head 2.
    get<ui::UILayerSignal>().close(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
    EXPECT_EQ(player.headIcon(), 2);

    open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
    act("btnChangeHead");
    act("head3.btn");
    act("head2.btn");
    act("playerHead.btnClose");
    EXPECT_EQ(asked("changeHeadIcon"), std::vector<std::string>{}) << "it is the one from before";

    set(R"({"refuse":{"areasrv.playerHandler.changeHeadIcon":1603}})");
    troubleExpected = true;
    open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
    act("btnChangeHead");
    act("head3.btn");
    act("head5.btn");
    act("playerHead.btnClose");
    // The way back leads to head 2, which was in force before the picker opened, and not to head
    // 3, which was merely tried on the way.
    EXPECT_EQ(player.headIcon(), 2);
    EXPECT_TRUE(sees("更换头像失败!"));
    open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
    EXPECT_EQ(head(), "panels/playerHead/head2");
    player.headIcon = 4; // a refusal that comes late changes it in the same way
    EXPECT_EQ(head(), "panels/playerHead/head4");
}

TEST_F(PlayerHeadTest, ALateAnswerLeavesANewerChoiceAlone)
{
    LateAnswers late;
    troubleExpected = true;
    for (const char* orders :
         {R"({"delay":{"areasrv.playerHandler.changeHeadIcon":1}})", R"({"refuse":{"areasrv.playerHandler.changeHeadIcon":1603}})"}) {
        set(orders);
        // Head 3 is chosen and sent by closing; head 5 is then chosen in a new picker that stays
        // open. The answer released below belongs to head 3 and meets the newer choice.
        for (const char* head : {"head3.btn", "head5.btn"}) {
            open(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD);
            act("btnChangeHead");
            act(head);
            if (head[4] == '3') act("playerHead.btnClose");
        }
        late.come({0});
        sync();
        EXPECT_EQ(player.headIcon(), 5) << orders;
        AlertMsg::hideSelf();
        served.clear();
        act("playerHead.btnClose");
        EXPECT_EQ(asked("changeHeadIcon"), std::vector<std::string>{R"({"headIcon":5})"});
        // Drops the answer to head 5, so that index 0 means the answer to head 3 again in the next
        // round.
        late.held.clear();
    }
}

TEST_F(PlayerHeadTest, ALogoutKeepsNoIconOfTheAccount)
{
    act("btnChangeHead");
    act("head3.btn");
    get<login::LoginService>().logout();
    play(0.5);
    EXPECT_FALSE(find("playerHead"));
    // Closing takes an unsent choice back, but after a logout neither 3 nor the former 2 may be
    // written into the record.
    EXPECT_EQ(player.headIcon(), 0);
}

TEST_F(PlayerHeadTest, RenamesOnceEveryCheckHasPassed)
{
    act("btnChangeName");
    look("dialog");
    auto& field = dynamic_cast<TextInput&>(*find("lblchangename"));
    field.setText("");
    stage.setFocus(&field);
    const Rect at = field.areaIn(stage);
    EXPECT_NEAR(field.caretOnStage().x, at.x + at.width / 2, 3) << "a name stands in the middle";
    // Eight characters are typed and seven stay.
    stage.typed("星辰大海的守护者");
    EXPECT_EQ(field.text(), "星辰大海的守护");
    // The cases follow the order of the checks: empty, unchanged, price, forbidden word. With no
    // diamonds the first two still give their own reason, and 199 is refused for the price before
    // the word is looked at. A zero-width space does not count as part of a name.
    const struct {
        const char* name;
        double diamonds;
        const char* refusal;
    } CASES[] = {
        {"\u200b", 0, "名字不能为空"}, {"云\u200b舟", 0, "已经是这个名字了"}, {"傻瓜", 199, "钻石不足"}, {"傻瓜", 200, "名字不合法!"}};
    for (const auto& c : CASES) {
        player.money->diamonds = c.diamonds;
        EXPECT_FALSE(sees(c.refusal));
        confirm(c.name);
        EXPECT_TRUE(sees(c.refusal)) << c.refusal;
    }
    EXPECT_EQ(served, "");
    confirm("长夜里的\u200b守灯人");
    EXPECT_FALSE(find("changename"));
    EXPECT_EQ(shown("playerInfo.name"), "长夜里的守灯人");
    EXPECT_TRUE(sees("改名成功"));
}

TEST_F(PlayerHeadTest, TheLastNameStaysWhereAnEarlierAnswerComesLast)
{
    LateAnswers late;
    set(R"({"delay":{"areasrv.sysHandler.rename":1}})");
    // The last name is granted, then refused. Then the player asks again for a name that another one has just replaced.
    for (const auto& [names, last] :
         {std::pair(std::vector{"远山", "近水"}, "近水"), {{"孤舟", "初雪"}, "孤舟"}, {{"远山", "近水"}, "近水"}, {{"远山"}, "远山"}}) {
        act("btnChangeName");
        // The second name goes in through the same field, so the dialog has to stay open until an
        // answer comes.
        for (const char* name : names) confirm(name);
        // Releases the answer to the second name before the answer to the first. What counts is
        // the order of the requests, so a granted second name must survive the late first answer.
        late.come({1, 0});
        sync();
        EXPECT_EQ(shown("playerInfo.name"), last);
        EXPECT_FALSE(find("changename"));
        EXPECT_TRUE(sees("改名成功"));
        AlertMsg::hideSelf();
    }
}
