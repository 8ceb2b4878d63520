/*
 * Plays the bag panel as a user would, by tapping controls found by name, and compares what it
 * shows with the client's bag data and with the requests the server received. The fixture opens
 * the panel in phone mode, and its helpers translate between an item and the number of the cell
 * that shows it. Within a test the steps build on the state that earlier ones left, so their order
 * matters. The last test needs no panel: it checks directly how BagPlaces hands out places.
 */
#include "engine/controls/Label.h"
#include "engine/controls/ToggleButton.h"
#include "game/features/inventory/BagPlaces.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/hints/GuideModel.h"
#include "game/services/core/Core.h"
#include "game/toolkit/ui/TipsMgr.h"
#include "game/toolkit/widgets/BagCell.h"
#include "support/LateAnswers.h"
#include "support/WithItems.h"
#include "support/followArrow.h"

using namespace engine;
using namespace game;

namespace
{

// Core::isMobile is shared by the whole program, so it is changed only for the fixture's lifetime.
// The member _wasMobile is initialised before the constructor's body runs, so it still catches the
// old value, which the destructor puts back.
struct BagScreenTest : WithItems {
    BagScreenTest()
    {
        Core::isMobile = true;
        open(Panel::TYPE_SHOW_BAG);
    }
    ~BagScreenTest() override { Core::isMobile = _wasMobile; }

    // Gives null where the page has no such cell, which callers use to tell a missing cell from an
    // empty one.
    widgets::BagCell* place(int number) { return dynamic_cast<widgets::BagCell*>(find(text("itemList.cell", number))); }
    // Searches only the page that is showing, by item id and not by address. Cells count from 1,
    // so 0 can mean that the item is not on this page.
    int placeOf(const BagVO& item)
    {
        for (int number = 1; number <= 32; ++number)
            if (place(number) && place(number)->inUse() && place(number)->vo()->itemId() == item.itemId()) return number;
        return 0;
    }
    BagVO& item(int itemId) { return *get<BagCells>().getItem(itemId); }
    void select(const BagVO& item)
    {
        // Starts from the first page, so that the search does not depend on where the last step
        // left the panel. At most 8 turns follow, which reaches page 9, or 288 cells; placeOf() is
        // asked again after each one because it sees a single page.
        act("fanye.btn1");
        for (int page = 1; page < 9 && !placeOf(item); ++page) act("fanye.btn4");
        act(text("itemList.cell", placeOf(item)));
    }

    Container& tipsLayer() { return dynamic_cast<Container&>(*ui::TipsMgr::tipsParents); }

    const bool _wasMobile = Core::isMobile;
};

TEST_F(BagScreenTest, PagesAndShowsEachKind)
{
    look("opened");
    EXPECT_EQ(shown("capacity.value"), text(bag().useItemsCount(), "/", bag().capacity()));
    EXPECT_EQ(shown("itemList.coin.value"), "8650000");
    // This is more than a signed 32-bit integer can hold (2147483647), so an amount that passed
    // through one on its way to the label would read differently.
    player().money->sliverCoin = 3e9;
    player().money->diamonds = 3e9;
    EXPECT_EQ(shown("itemList.coin.value") + " " + shown("itemList.diamond.value"), "3000000000 3000000000");
    act("cell1");
    act("fanye.btn4");
    // A page has 32 cells, so index 32 is the first item of page 2. The mark set on cell 1 a
    // moment ago must belong to the item, not to the cell.
    EXPECT_TRUE(place(1)->vo() == bag().arrItems()[32] && !place(1)->selected());
    for (const int count : {1, 0}) {
        hold(918009, count);
        EXPECT_TRUE(shown("fanye.lbl").starts_with("2/")) << "an item that comes or goes does not turn the page";
    }
    act("fanye.btn2");
    EXPECT_TRUE(place(1)->selected()) << "the item is still selected when its page shows again";

    const struct {
        const char* tab;
        int kind;
        const char *group, *attributes;
    } KINDS[] = {
        {"tab2", 41, "state1", "基础属性"}, {"tab3", 42, "state2", "属性"}, {"tab4", 43, "state4", "经验"}, {"tab5", 45, "state4", "属性"}};
    for (const auto& kind : KINDS) {
        act(kind.tab);
        EXPECT_TRUE(shown("fanye.lbl").starts_with("1/"));
        for (int number = 1; number <= 32; ++number)
            EXPECT_TRUE(!place(number) || !place(number)->vo() || place(number)->vo()->type() == kind.kind) << kind.tab;
        act("cell1");
        EXPECT_TRUE(place(1)->selected());
        settle();
        EXPECT_EQ(tipsLayer().count(), 0u) << "on a phone the slots have no tips";
        EXPECT_TRUE(find(kind.group)) << kind.tab;
        EXPECT_NE(shown("blank3").find(kind.attributes), std::string::npos) << shown("blank3");
        look(kind.tab);
    }
    act("tab2");
    EXPECT_TRUE(find("state4") && !place(1)->selected()) << "the rune stays selected";
}

TEST_F(BagScreenTest, UsesAndKeepsTheOthersInPlace)
{
    const BagVO& purses = cell(800021);
    act("tab4");
    select(purses);
    const int at = placeOf(purses);
    const BagVO* neighbour = place(at + 1) ? place(at + 1)->vo() : nullptr;
    act("state3.btn1");
    // One of five purses is used: 4 are left, and the coins rise from 8650000 by 10000.
    EXPECT_EQ(shown("blank1.itemCount"), "拥有数量：4");
    EXPECT_EQ(shown("itemList.coin.value"), "8660000");
    look("usable");

    leaveFree(0);
    for (const char* use : {"state3.btn1", "state3.btn2"}) EXPECT_TRUE(refuses(use, "背包已满,请先整理")) << use;
    leaveFree(1);
    act("state3.btn2");
    EXPECT_EQ(asked("useItem"), Texts{R"({"typeId":800021,"itemCount":4})"});
    EXPECT_FALSE(find("state3") || find("itemTips") || place(at)->selected());
    EXPECT_EQ(shown("capacity.value"), text(bag().useItemsCount(), "/", bag().capacity()));
    // The used-up stack leaves its place empty; the cells after it must not move up under the
    // player's finger.
    EXPECT_EQ(place(at + 1) ? place(at + 1)->vo() : nullptr, neighbour);
    // A fresh BagPlaces stands for a bag opened anew. The used-up stack is still an object in the
    // bag's data, but reset() must give it no place. Tabs count from 0 here, so 3 is tab4.
    inventory::BagPlaces reopened;
    reopened.reset({&cell(800021)});
    EXPECT_TRUE(reopened.ofTab(3).empty()) << "used-up items leave no gap";

    hold(800021, 1);
    EXPECT_EQ(placeOf(purses), at);
    select(purses);
    EXPECT_FALSE(find("state3.btn2")) << "there is but one";

    for (const int level : {69, 70}) {
        player().expValue.setLevel(level);
        select(cell(ItemType::EXPERIENCE_SCROLL));
        EXPECT_EQ(bool(find("state3.btn2")), level == 70) << "until then, scrolls are used one by one";
    }
}

TEST_F(BagScreenTest, LeadsToWhereAnItemIsUsed)
{
    for (const auto& [typeId, screen] : std::initializer_list<std::pair<int, const char*>>{
             {890001, "heroList"}, {800001, "uiplayer_base"}, {851100, "uiplayer_base"}, {800005, "shenzhuang"}, {913001, "uihero_rune"}}) {
        select(cell(typeId));
        act("state4.btn1");
        pass(2);
        EXPECT_TRUE(find(screen)) << typeId;
        get<Panel>().dispatch(Panel::TYPE_HIDEL_ALL, false);
        open(Panel::TYPE_SHOW_BAG);
    }
    select(cell(810204));
    EXPECT_TRUE(find("itemTips") && !find("state4")) << "a ticket is not used from the bag";
}

TEST_F(BagScreenTest, ColoursWhatSpeaksForAPieceOrAgainstIt)
{
    // Takes the last colour in the markup, so a coloured caption before the value does not matter.
    // The hash sign and six digits make 7 characters; without a hash sign substr() throws, since
    // rfind() then gives npos.
    const auto colourOf = [&](const char* line) {
        const std::string markup = dynamic_cast<Label*>(find(line))->text();
        return markup.substr(markup.rfind('#'), 7);
    };
    const struct {
        int typeId, armor;
        const char *limit, *score;
    } CASES[] = {{413001, 1, "#ffffff", "#ff0000"},
                 {413001, 99999, "#ffffff", "#00ff00"},
                 {413111, 99999, "#ffffff", "#00ff00"},
                 {413311, 99999, "#ff0000", "#00ff00"}};
    // The ids run from 9001 to 9004, as the counter is raised before use. The last two digits of
    // the type give the position: 1 for 413001, 11 for 413111 and 413311.
    for (int itemId = 9000; const auto& c : CASES) {
        push("onNewItem", text(R"({"itemData":{"type":41,"quality":3,"level":30,"itemCount":1,"itemId":)", ++itemId, R"(,"typeId":)",
                               c.typeId, R"(,"info":{"pos":)", c.typeId % 100, R"(,"baseProp":{"armor":)", c.armor, "}}}}"));
        select(item(itemId));
        EXPECT_EQ(colourOf("blank2.itemLimit") + colourOf("blank2.itemScore"), std::string(c.limit) + c.score) << itemId;
    }
    // Item 9002 is the second case, with position 1. Once nothing is worn there, the score that
    // was green for the same item has to turn white.
    bag().takeoffEquipment(*player().worn(1), 11);
    sync();
    select(item(9002));
    EXPECT_EQ(colourOf("blank2.itemScore"), "#ffffff") << "there is nothing to compare it with";
}

TEST_F(BagScreenTest, TellsWhatTheItemsBrought)
{
    // The amounts are for whole stacks, because btn2 uses one up at once: 5 purses at 10000 make
    // 50000.
    const std::pair<int, Texts> cases[] = {{800021, {"银币 +50000"}}, {800023, {"钻石 +100", "高级经验药水 +4"}}};
    act("tab4");
    for (const auto& [typeId, lines] : cases) {
        select(cell(typeId));
        act("state3.btn2");
        pass(0.5);
        for (const std::string& line : lines) EXPECT_TRUE(sees(line)) << line;
    }
}

TEST_F(BagScreenTest, LocksWearsAndTakesApart)
{
    // This refers to the cell's data, not to item 5035 for good: when the piece is put on, the
    // same object takes over the one worn before.
    BagVO& piece = item(5035);
    select(piece);
    set(R"({"refuse":{"areasrv.itemHandler.lockItem":1404}})");
    troubleExpected = true;
    // touch() and sync() are called apart to look at the panel between the tap and the reply. The
    // lock shows at once and must be taken back when the server refuses.
    touch("state1.btn3");
    EXPECT_TRUE(find("state1.btn4")) << "the lock shows before the reply";
    sync();
    EXPECT_TRUE(find("state1.btn3") && !piece.isLock()) << "a refusal takes the lock back";
    set(R"({"refuse":{}})");
    act("state1.btn3");
    act("state1.btn2");
    EXPECT_TRUE(piece.isLock() && asked("departItem").empty());
    look("locked");
    pass(0.5);
    act("state1.btn4");

    pass(0.5);
    const double worn = player().worn(piece.item()->pos())->itemId();
    act("state1.btn1");
    EXPECT_EQ(piece.itemId(), worn);
    EXPECT_EQ(shown("blank2.itemName"), std::string(piece.tbl->getName()));
    EXPECT_TRUE(place(placeOf(piece))->selected());
    act("tab2");
    EXPECT_TRUE(placeOf(piece)) << "the piece that was taken off";
    // Neither the exchange nor the change of tab has dropped the selection, so this takes apart
    // the old piece, which now sits in the cell.
    act("state1.btn2");
    EXPECT_TRUE(piece.empty()) << "the piece that was worn at the start";
    EXPECT_FALSE(find("state1"));
}

TEST_F(BagScreenTest, ADoubleTapPutsAPieceOnOrLocksIt)
{
    BagVO& piece = item(5035);
    const int place = piece.item()->pos();
    select(piece);
    // Points are kept instead of names, because the first tap may swap the button for another, as
    // btn3 for btn4, while a player's second tap lands on the same spot.
    const Point lock = find("state1.btn3")->toStage({9, 9}), wear = find("state1.btn1")->toStage({9, 9});
    // The reply to the first tap is in before the second comes, so the second meets a panel that
    // already offers the opposite. It must not undo the first; the pause at the end lets the next
    // pair count anew.
    const auto tapTwice = [this](Point at) {
        for (int taps = 0; taps < 2; ++taps) {
            tap(at);
            sync();
        }
        pass(0.5);
    };
    tapTwice(lock);
    EXPECT_TRUE(piece.isLock());
    tapTwice(lock);
    EXPECT_FALSE(piece.isLock());
    tapTwice(wear);
    EXPECT_EQ(player().worn(place)->itemId(), 5035);
    act("state1.btn1");
    EXPECT_EQ(piece.itemId(), 5035) << "a later tap is meant for the piece that now shows";
}

TEST_F(BagScreenTest, ATapRightAfterALateAnswerPutsNoOldPieceOn)
{
    BagVO& piece = item(5035);
    const int place = piece.item()->pos();
    select(piece);
    // Held-back answers let the test choose when the exchange arrives. The second tap falls right
    // after it, when the button already belongs to the old piece. The last come() and sync() bring
    // in whatever that tap may have asked for, so a wrong exchange would show in the check.
    LateAnswers late;
    set(R"({"delay":{"areasrv.playerHandler.*":1}})");
    act("state1.btn1");
    pass(1); // the server is slow
    late.come({0});
    sync();
    act("state1.btn1");
    late.come({0});
    sync();
    EXPECT_EQ(player().worn(place)->itemId(), 5035);
}

TEST_F(BagScreenTest, APieceWornInAnEmptyPlaceFreesItsCell)
{
    BagVO& piece = item(5035);
    bag().takeoffEquipment(*player().worn(piece.item()->pos()), player().useProf()->profession);
    sync();
    // Counted after the taking off, which itself fills a cell. leaveFree(0) then makes the
    // capacity equal to this number: with 40 items the label must end at 39/40.
    const int used = bag().useItemsCount();
    leaveFree(0);
    Flag& full = get<hints::GuideModel>().bagFull;
    full = true;
    select(piece);
    EXPECT_TRUE(find("scr210001"));
    act("state1.btn1");
    EXPECT_EQ(shown("capacity.value"), text(used - 1, "/", used));
    EXPECT_FALSE(full() || find("scr210001"));
}

TEST_F(BagScreenTest, ShowsAWholeBagThatComesWhileItIsOpen)
{
    leaveFree(0);
    const std::string used = shown("capacity.value");
    act("tab2");
    set(R"({"push":"onPlayerBagData"})");
    sync();
    EXPECT_EQ(shown("capacity.value"), used);
    EXPECT_TRUE(get<hints::GuideModel>().bagFull());
    // placeOf() sees the open page only, so this needs the pieces of tab2 to fit into 32 cells.
    for (const BagVO* piece : bag().arrItems()) EXPECT_EQ(bool(placeOf(*piece)), piece->type() == ItemType::ITEM_TYPE_PLAYER);
    look();
}

TEST_F(BagScreenTest, SortsTheGapsAway)
{
    BagVO* first = bag().arrItems().front();
    bag().removeItem(Record::map({{"itemData", Record::map({{"itemId", first->itemId()}})}}));
    hold(918009, 1);
    EXPECT_EQ(placeOf(cell(918009)), 1) << "a new item takes the place that has become free";
    hold(918009, 0);
    // A gap, a selection and an open second page are all there before the sorting, which has to
    // clear the three of them.
    act("cell2");
    act("fanye.btn4");
    act("itemList.btn2");
    EXPECT_TRUE(shown("fanye.lbl").starts_with("1/"));
    EXPECT_FALSE(find("itemTips"));
    for (int number = 1; number <= 32; ++number) EXPECT_TRUE(place(number)->inUse() && place(number)->vo() == bag().arrItems()[number - 1]);
}

TEST_F(BagScreenTest, DecomposesWhatIsTickedAndRemembersIt)
{
    const auto ticked = [&](const char* box) { return dynamic_cast<Check*>(find(box))->selected(); };
    bag().lockItem(item(5036), true);
    act("itemList.btn1");
    act("scrditu1.ckb2");
    EXPECT_EQ(tipsLayer().count(), 0u) << "on a phone, a tip would get in the tutorial's way";
    look("dialog");
    act("btnfenjie");
    EXPECT_EQ(asked("setUserSetting").size(), 1u);
    EXPECT_EQ(asked("departItem").size(), 1u);
    EXPECT_FALSE(get<BagCells>().getItem(5035));
    EXPECT_TRUE(get<BagCells>().getItem(5036) && get<BagCells>().getItem(5039)) << "one is locked, the other a hero's";
    act("scrditu1.ckb1");
    act("btnquxiao");
    act("btnReturn");

    open(Panel::TYPE_SHOW_BAG);
    act("itemList.btn1");
    EXPECT_TRUE(ticked("scrditu1.ckb2"));
    EXPECT_FALSE(ticked("scrditu1.ckb1")) << "it was not saved";
}

TEST_F(BagScreenTest, EachBoxTakesItsQualitiesApart)
{
    Record items = Record::list();
    // An id is the type times ten plus the quality, so 424 is a piece of type 42 and quality 4.
    for (const int type : {41, 42})
        for (int quality = 1; quality <= 6; ++quality)
            items.add(Record::map({{"type", type},
                                   {"typeId", type == 41 ? 413000 + quality : 420001 + 10 * quality},
                                   {"itemId", type * 10 + quality},
                                   {"quality", quality},
                                   {"itemCount", 1}}));
    bag().initItems(items);
    set(R"({"answer":{"areasrv.itemHandler.departItem":{"code":200}}})");
    act("itemList.btn1");
    // A box stands for two qualities, except the last one: 426 belongs to none, and the loop over
    // the ids checks that it is not sent.
    const struct {
        const char* box;
        int first, last; // ids of the items
    } BOXES[] = {{"scrditu1.ckb1", 411, 412}, {"scrditu1.ckb2", 413, 414}, {"scrditu1.ckb3", 415, 416},
                 {"scrditu2.ckb1", 421, 422}, {"scrditu2.ckb2", 423, 424}, {"scrditu2.ckb3", 425, 425}};
    for (const auto& [box, first, last] : BOXES) {
        served.clear();
        act(box);
        settle();
        EXPECT_EQ(tipsLayer().count(), first > 420) << "on a phone only the boxes for the heroes' equipment have tips: " << box;
        act("btnfenjie");
        // Takes the tick off again, so that the next request holds the next box's pieces alone.
        act(box);
        const std::string sent = asked("departItem").at(0);
        // The comma keeps an id from being found inside a longer one that begins with the same
        // digits.
        for (int id = 411; id <= 426; ++id)
            EXPECT_EQ(sent.find(text(R"("itemId":)", id, ",")) != sent.npos, id >= first && id <= last) << box << " " << id;
    }
}

TEST_F(BagScreenTest, ATipStaysOpenWhileTheFarmBringsItems)
{
    const auto tip = [&] {
        settle();
        return tipsLayer().shownText();
    };
    BagVO& clothes = cell(420052);
    select(clothes);
    press(*find("itemTips.itemIcon"));
    hold(420052, 9);
    EXPECT_NE(tip().find("拥有9件"), std::string::npos) << tip();
    look("tip");
    act("state2.btn1");
    // The reply brings the server's number, 2 - 1 = 1, and not 9 - 1 = 8, as the 9 was set on the
    // client alone.
    EXPECT_NE(tip().find("拥有1件"), std::string::npos) << "one of the two that the server knows is taken apart";
    hold(420052, 0);
    EXPECT_EQ(tip(), "") << "all are gone";

    hold(420052, 2);
    Core::isMobile = false; // on a computer the slots have tips too
    act("btnReturn");
    open(Panel::TYPE_SHOW_BAG);
    select(clothes);
    hold(918009, 1);
    EXPECT_NE(tip().find("拥有2件"), std::string::npos) << tip();
    act("tab5");
    EXPECT_EQ(tip(), "") << "its place shows another item";
}

TEST_F(BagScreenTest, TipsOfTheDialogCoverNoBoxAndCloseWithIt)
{
    Core::isMobile = false; // on a phone the upper check boxes have no tips
    act("itemList.btn1");
    const auto boxes = [&] {
        std::vector<DisplayObject*> all;
        for (const char* sheet : {"scrditu1", "scrditu2"})
            for (int n = 1; n <= 3; ++n) all.push_back(find(text(sheet, ".ckb", n)));
        return all;
    };
    for (DisplayObject* touched : boxes()) {
        settle();
        press(*touched);
        settle();
        const DisplayObject* tip = tipsLayer().child(0);
        ASSERT_TRUE(tip);
        for (const DisplayObject* box : boxes()) {
            const Rect common = tip->areaIn(stage).cut(box->areaIn(stage));
            EXPECT_FALSE(common.width > 0 && common.height > 0) << touched->parent()->name() << "." << touched->name();
        }
    }
    look();
    act("btnquxiao");
    EXPECT_FALSE(tipsLayer().count());
    act("itemList.btn1");
    // Cancelling the dialog keeps unsaved ticks while the bag stays open; closing the bag as well
    // drops them, as the test of the remembered ticks shows.
    for (DisplayObject* box : boxes()) EXPECT_TRUE(dynamic_cast<Check*>(box)->selected()) << "the boxes keep their ticks";
}

TEST_F(BagScreenTest, TakesPartInTheLessonOfTheFullBag)
{
    act("btnReturn");
    guide::GuideGroup lesson = get<guide::GuideArrowModel>().getCleanBagGuide(true, true);
    lesson->getNextStepVO(); // the alert that begins it
    EXPECT_EQ(followArrow(*this, stage, lesson),
              "btnSys03 blank.frame.itemList.btn1 newresolve.scrneikuang.scrditu1.ckb1 "
              "newresolve.scrneikuang.scrditu1.ckb2 newresolve.btnfenjie newresolve.btnClose btnReturn ");
    EXPECT_EQ(asked("departItem").size(), 1u);
}

TEST_F(BagScreenTest, BuysCells)
{
    const int before = bag().capacity();
    set(R"({"refuse":{"areasrv.shopHandler.buyBagCell":1404}})");
    act("capacity.btnPlus");
    act("alert.ok");
    EXPECT_FALSE(sees("购买成功"));
    set(R"({"refuse":{}})");
    player().money->diamonds = 10; // just enough; the server knows of more
    act("capacity.btnPlus");
    EXPECT_TRUE(sees("购买背包格x8,需要消耗10钻石,是否继续?"));
    act("alert.ok");
    EXPECT_TRUE(shown("capacity.value").ends_with(text("/", before + 8)));
    EXPECT_TRUE(sees("购买成功,获得背包格x8,是否继续购买?"));
    // Accepting the offer buys another 8 cells, 16 in all. The 10 diamonds set above have by then
    // given way to the server's balance, which is what the label shows.
    act("alert.ok");
    EXPECT_EQ(bag().capacity(), before + 16);
    EXPECT_EQ(shown("itemList.diamond.value"), "12860");
    player().bagCount = 600;
    EXPECT_TRUE(refuses("alert.ok", "背包格总数已达上限，无法扩充！"));
    pass(5); // until the toast has gone

    player().bagCount = before + 16;
    act("capacity.btnPlus");
    player().money->diamonds = 9;
    EXPECT_TRUE(refuses("alert.ok", "没有足够的钻石,是否前往充值?"));
    act("alert.cancel");
    // There are still 9 diamonds, yet the refusal names the VIP level: the limit on cells is
    // looked at before the money.
    player().bagCount = 192;
    act("capacity.btnPlus");
    EXPECT_TRUE(refuses("alert.ok", "提升VIP等级可购买更多背包格"));
    act("alert.cancel");
    player().bagCount = 600;
    EXPECT_TRUE(refuses("capacity.btnPlus", "背包格总数已达上限，无法扩充！"));
    act("itemList.diamond.btnPlus");
    pass(1.5);
    EXPECT_TRUE(find("recharge"));
}

TEST_F(BagScreenTest, FindsAHeroForTheirEquipment)
{
    hold(420144, 1);
    select(cell(420144));
    EXPECT_TRUE(refuses("state2.btn2", "未找到符合穿戴条件的佣兵"));
    select(cell(420052));
    act("state2.btn2");
    EXPECT_EQ(player().heros->heroCurrShow.get(), player().heros->getOneHeroByItem(cell(420052)));
    pass(2);
    const auto* tab = dynamic_cast<Button*>(find("uihero_base.tab5"));
    EXPECT_TRUE(tab && !tab->enabled()) << "the tab of the equipment is selected";
}

TEST_F(BagScreenTest, ShowsAsManyFreePlacesAsThereAre)
{
    leaveFree(1);
    act("tab5");
    int shownPlaces = 0, items = 0;
    for (int number = 1; number <= 32; ++number) shownPlaces += bool(place(number)), items += place(number) && place(number)->inUse();
    EXPECT_EQ(shownPlaces, items + 1);
    // The new item fills the one free place, at items + 1, and nothing is free after it. With
    // three more free cells the last place is items + 4.
    hold(918009, 2);
    EXPECT_TRUE(placeOf(cell(918009)));
    EXPECT_FALSE(place(items + 2));
    look("full");
    leaveFree(3);
    EXPECT_TRUE(place(items + 4) && !place(items + 5)) << "cells that have been bought show at once";

    act("tab1");
    Record page = Record::list();
    // Exactly 32 pieces fill one page and must not open an empty second one; the empty list after
    // them must give 1/1, not 1/0.
    for (int id = 1; id <= 32; ++id) page.add(Record::map({{"type", 41}, {"typeId", 413001}, {"itemId", id}, {"itemCount", 1}}));
    for (const Record& pieces : {page, Record::list()}) {
        bag().initItems(pieces);
        EXPECT_EQ(shown("fanye.lbl"), "1/1") << "the items that were there have left no gaps";
    }
    act("btnReturn");
    open(Panel::TYPE_SHOW_BAG);
    EXPECT_EQ(shown("fanye.lbl"), "1/1");
    look("empty");
}

TEST(BagPlacesTest, GivesANewItemTheFirstPlaceThatIsFree)
{
    using Cells = inventory::BagPlaces::Cells;
    BagVO gap, left, fresh, last;
    inventory::BagPlaces places;
    places.reset({&gap, &left});
    places.add(gap, 9);
    EXPECT_EQ(places.ofTab(0), (Cells{&gap, &left})) << "a gap that is filled again shows once";
    // With a limit of 2, removing left clears the second place, and fresh goes there. Then gap,
    // which has no item, holds the only place that can still be given away, so last takes it and
    // the order becomes last, fresh.
    places.remove(&left);
    EXPECT_EQ(places.freeOf(2), 1);
    places.add(fresh, 2);
    places.add(last, 2);
    EXPECT_EQ(places.ofTab(0), (Cells{&last, &fresh})) << "where nothing else is free, it takes a gap";
}

}
