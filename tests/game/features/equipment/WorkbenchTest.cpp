/*
 * Plays the polishing and refining tabs of the player screen as a user would: it picks a worn or
 * carried piece, sets locks or selects a property, taps the button, and compares the labels, the
 * silver and the requests sent. Two fixtures open the screen on their tab and add a reader for its
 * special controls. Server pushes and configured refusals set up the cases that taps alone cannot
 * reach. Requests left unanswered until sync() expose what happens between a tap and its answer.
 */
#include "engine/controls/List.h"
#include "engine/controls/ToggleButton.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/MoneyVO.h"
#include "support/OnPlayerScreen.h"
#include "support/heard.h"

using namespace engine;
using namespace game;

namespace
{

struct PolishTest : OnPlayerScreen {
    PolishTest() : OnPlayerScreen("tab6") {}
    // Writes the five lock boxes as one string, so that a single comparison covers them all:
    // "-x-x-" means that the second and the fourth are locked. The cast to a reference throws if a
    // control is no Check.
    std::string locks()
    {
        std::string all;
        for (int n = 1; n <= 5; ++n) all += dynamic_cast<Check&>(*find(text("btnPropLock", n))).selected() ? 'x' : '-';
        return all;
    }
};

struct RefineTest : OnPlayerScreen {
    RefineTest() : OnPlayerScreen("tab7") {}
    // Settles first, so that the row is looked up after pending changes to the list. The tests
    // fetch a row again for each check instead of keeping the reference.
    Control& row(size_t index)
    {
        settle();
        return *dynamic_cast<List&>(*static_cast<Container*>(find("scrPropContainer"))->child(0)).row(index);
    }
};

}

TEST_F(PolishTest, WithoutAPieceNothingCanBeDone)
{
    look("empty");
    act("anniujinglian");
    act("btnPropLock1");
    EXPECT_EQ(shown("shuzhi") + " " + shown("coin1") + " " + shown("equip2.equip1") + " " + locks(), "0/0 0 0/0 -----");
    // Without a piece no material is known, so none of the four slots may offer its plus.
    for (const char* material : {"equip2", "equip3", "equip4", "equip5"})
        EXPECT_FALSE(find(text(material, ".scr2"))) << "a plus that leads nowhere";
    act("scrHunter.scr1");
    EXPECT_TRUE(sees("装备品质达到暗金才可洗炼"));
    EXPECT_EQ(asked("rebuiltEquip"), Asked{});
}

TEST_F(PolishTest, ThePriceFollowsTheLocksOfEachPiece)
{
    act("scrHunter.scr2");
    look("chosen");
    EXPECT_EQ(shown("coin1"), "6000");
    // The first two locks are accepted and the third tap is refused with a hint, so the fifth box
    // stays open. Two locks triple the price, from 6000 to 18000.
    for (const char* lock : {"btnPropLock2", "btnPropLock4", "btnPropLock5"}) act(lock);
    EXPECT_TRUE(sees("提升VIP等级可锁定更多属性"));
    EXPECT_EQ(locks(), "-x-x-");
    EXPECT_EQ(shown("coin1"), "18000");

    // Locks belong to the piece: another piece starts without any at the base price, and coming
    // back restores both the two locks and their price.
    act("scrPaladin.scr11");
    EXPECT_EQ(locks() + shown("coin1"), "-----6000");
    act("scrHunter.scr2");
    EXPECT_EQ(locks() + shown("coin1"), "-x-x-18000");
}

TEST_F(PolishTest, LockedPropertiesStayAndKeepTheirRows)
{
    act("scrHunter.scr2");
    for (const char* lock : {"btnPropLock2", "btnPropLock4"}) act(lock);
    // The texts are joined by group, locked rows 2 and 4 against free rows 1, 3 and 5, because the
    // locked ones must match afterwards while the rest must differ as a whole.
    const std::string kept = shown("shuxing2") + shown("shuxing4"), rolled = shown("shuxing1") + shown("shuxing3") + shown("shuxing5");
    const double coins = player.money->sliverCoin();
    act("anniujinglian");
    EXPECT_EQ(asked("rebuiltEquip"), Asked{R"({"itemId":6002,"lockProp":["propEndu","bangRate"]})"});
    EXPECT_EQ(shown("shuxing2") + shown("shuxing4"), kept);
    EXPECT_NE(shown("shuxing1") + shown("shuxing3") + shown("shuxing5"), rolled);
    EXPECT_TRUE(shown("shuxing5").starts_with("◆ "));
    EXPECT_EQ(locks() + shown("shuzhi"), "-x-x-1/50");
    EXPECT_EQ(player.money->sliverCoin(), coins - 18000);
    look("polished");
}

TEST_F(PolishTest, ASecondTapDoesNotReplacePropertiesThatHaveNotShownYet)
{
    act("scrHunter.scr2");
    // Both taps come before sync() lets the answer in, so one polish is counted. Once the result
    // is showing, a further tap counts as the second.
    for (int taps = 0; taps < 2; ++taps) touch("anniujinglian");
    sync();
    EXPECT_EQ(shown("shuzhi"), "1/50");
    act("anniujinglian");
    EXPECT_EQ(shown("shuzhi"), "2/50") << "on purpose";
}

TEST_F(PolishTest, TooLittleSilverIsToldOnceTheServerRefuses)
{
    act("scrHunter.scr2");
    set(R"({"refuse":{"areasrv.playerHandler.rebuiltEquip":1330}})");
    // The server refuses both taps with the same code. The message about silver depends on the
    // coins held: it is absent while they cover the price and appears with 5999, one below the
    // base price of 6000.
    act("anniujinglian");
    EXPECT_FALSE(sees("银币不足")) << "there must be another reason";
    push("onCoinChanged", R"({"coin":5999})");
    act("anniujinglian");
    EXPECT_TRUE(sees("银币不足"));
}

TEST_F(PolishTest, TheChoiceOutlastsTheScreenButItsLocksDoNot)
{
    act("scrHunter.scr2");
    act("btnPropLock2");
    act("anniujinglian");
    act("btnReturn");
    open(ui::UILayerSignal::TYPE_SHOW_PLAYER);
    act("tab6");
    // The count 1/50 proves that the piece is still chosen, since without one the label would read
    // 0/0.
    EXPECT_EQ(locks() + shown("shuzhi"), "-----1/50");
}

TEST_F(PolishTest, RefiningDoesNotCountAsPolishing)
{
    act("scrHunter.scr2");
    act("anniujinglian");
    act("tab7");
    act("anniujinglian");
    EXPECT_EQ(asked("refineEquip").size(), 1u);
    act("tab6");
    EXPECT_EQ(shown("shuzhi"), "1/50");
}

TEST_F(PolishTest, TheQualityLimitsTheLocksOfAHighVip)
{
    push("onPlayerBaseInfoChanged", R"({"player":{"vip":20}})");
    act("scrHunter.scr2");
    // The fifth lock is refused even at this VIP level, which leaves "xxxx-". Opening the first
    // then gives "-xxx-".
    for (int n = 1; n <= 5; ++n) act(text("btnPropLock", n));
    EXPECT_TRUE(sees("当前装备最多可锁定4条属性"));
    act("btnPropLock1");
    EXPECT_EQ(locks(), "-xxx-");

    // The space before each name matters: without it, "lock_hover" would also match the end of
    // "unlock_hover".
    for (const auto& [lock, picture] : {std::pair{"btnPropLock1", " unlock_hover"}, {"btnPropLock2", " lock_hover"}}) {
        stage.touch(Touch::HOVER, find(lock)->toStage({find(lock)->width() / 2, find(lock)->height() / 2}));
        EXPECT_TRUE(drawn(lock).ends_with(picture)) << drawn(lock);
    }
}

TEST_F(PolishTest, AnAnswerReachesThePieceAfterTheScreenHasClosed)
{
    act("scrHunter.scr2");
    touch("anniujinglian");
    get<ui::UILayerSignal>().close(ui::UILayerSignal::TYPE_SHOW_PLAYER);
    // Still zero, so the answer has not been applied before the screen closes. The listener sits
    // on another slot, which must signal too when this piece changes.
    EXPECT_EQ(player.worn(2)->item()->rebuiltCount(), 0);
    Heard arrows(player.worn(1)->signal);
    sync();
    EXPECT_EQ(player.worn(2)->item()->rebuiltCount(), 1);
    EXPECT_FALSE(arrows.take().empty()) << "the scores are compared anew";
}

TEST_F(PolishTest, ThePickerPagesAndAnEmptiedChoiceSendsNothing)
{
    player.bagCount = 200;
    for (int i = 0; i < 32; ++i) receive(9000 + i, 417001 + i % 10, 1 + i % 10, 100 - i, 6);
    act("btnBag");
    act("scrC1.scr1");
    pass(3);
    look("bag");
    act("scrFlip.btn4");
    EXPECT_EQ(shown("scrFlip.lbl"), "2/2");
    // The mark follows the piece and not its place, so the first cell of page two is unmarked
    // although the first cell of page one was chosen.
    EXPECT_FALSE(find("scrC1.scr1.scrSelect"));
    act("scrC1.scr1");
    EXPECT_TRUE(find("scrC1.scr1.scrSelect"));

    // Removing the chosen piece clears the choice and leaves a single page, so the picker must
    // also come back from page two.
    push("onRemoveItem", text(R"({"itemData":{"itemId":)", player.strengthenEquip()->itemId(), "}}"));
    EXPECT_EQ(shown("scrFlip.lbl") + " " + shown("shuzhi"), "1/1 0/0");
    EXPECT_FALSE(find("scrSelect"));
    act("anniujinglian");
    EXPECT_EQ(asked("rebuiltEquip"), Asked{});
}

TEST_F(RefineTest, SilverForOneStepIsEnoughToAsk)
{
    act("scrHunter.scr2");
    // 12000 is the price of one step: the next test pays 156000 for 13 of them. The request must
    // go out although the silver may not cover the way to the maximum.
    push("onCoinChanged", R"({"coin":12000})");
    act("anniujinglian");
    EXPECT_EQ(asked("refineEquip").size(), 1u);
}

TEST_F(RefineTest, TheRefinedPropertyStaysSelectedAtItsTop)
{
    look("empty");
    act("anniujinglian");
    act("scrHunter.scr1");
    EXPECT_TRUE(sees("装备品质达到暗金才可精炼"));
    act("scrHunter.scr2");
    EXPECT_EQ(row(0).shownText(), "◆ 敏捷 +270 => 430");
    pass(3);
    press(row(2));
    look("chosen");
    // The preview after the arrow moves with the selection, so the first row loses its "=> 430"
    // when the third is pressed.
    EXPECT_EQ(row(0).shownText() + row(2).shownText(), "◆ 敏捷 +270◆ 护甲 +185 => 358");
    EXPECT_EQ(shown("coin1"), "156000") << "13 steps of a twentieth of the range";

    const double coins = player.money->sliverCoin();
    const std::string progress = shown("shuzhi");
    act("anniujinglian");
    EXPECT_EQ(asked("refineEquip"), Asked{R"({"itemId":6002,"propName":"armor"})"});
    EXPECT_EQ(row(2).shownText() + shown("coin1"), "◆ 护甲 +358 (MAX)0");
    EXPECT_EQ(player.money->sliverCoin(), coins - 156000);
    EXPECT_GT(shown("shuzhi"), progress);
    EXPECT_FALSE(find("diban.equip2")) << "there is nothing left to pay for";
    act("anniujinglian");
    EXPECT_TRUE(sees("已达上限,无法继续精炼"));
    EXPECT_EQ(asked("refineEquip").size(), 1u);

    press(row(3));
    act("anniujinglian");
    EXPECT_TRUE(row(3).shownText().ends_with("(MAX)")) << "a percentage reaches its maximum as well";

    push("onNewItem", R"({"itemData":{"type":41,"level":999,"itemCount":1,"itemId":9100,"typeId":417001,"quality":6,)"
                      R"("info":{"pos":1,"addProp":{"propDext":5}}}})");
    player.setStrengthenEquip(get<BagCells>().getItem(9100));
    EXPECT_EQ(row(0).shownText() + shown("coin1"), "◆ 敏捷 +50") << "no table has a range or a price for it";
    EXPECT_FALSE(find("equip2.scr2")) << "nothing to buy";
    act("scrHunter.scr2");
    press(row(1));

    // Counts from ten thousand are shortened and rounded down, so 12000 reads 1万.
    get<BagCells>().getItemsByTypeId(800003)->setItemCount(12000);
    EXPECT_TRUE(shown("equip2.equip1").starts_with("1万/")) << shown("equip2.equip1");
    get<BagCells>().getItemsByTypeId(800003)->setItemCount(5);
    EXPECT_TRUE(find("equip2.scr2"));
    act("anniujinglian");
    EXPECT_TRUE(sees("精炼材料不足"));
    // The two requests are those for rows 2 and 3; the tap without enough material added none.
    EXPECT_EQ(asked("refineEquip").size(), 2u);
    look("short");
}
