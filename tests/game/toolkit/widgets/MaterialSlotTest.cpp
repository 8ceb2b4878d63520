/*
 * Tests the slot that shows a material with the amount owned and needed. The fixture builds the
 * parts of a document by hand, namely a mask, a plus and a label for the count, and
 * MaterialSlot::in() attaches a slot to their box. shown() joins the label's text with the words
 * "mask" and "plus" for whichever of these is visible, and most checks compare that string after
 * the stock, the price or the lock has changed. Presses go through the stage, and listeners on the
 * injected signals note where they lead.
 */
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;
using widgets::MaterialSlot;

struct MaterialSlotTest : ItemScreens {
    Box* box = room->make<Box>();
    // The names matter: in() is given only the box, so it has to find its parts there by name.
    Box *mask = part<Box>("scr1"), *plus = part<Box>("scr2");
    Label* count = part<Label>("itemNum");

    template<class T>
    T* part(const char* name)
    {
        T* made = box->make<T>();
        made->setName(name);
        made->setSize(64, 64);
        // The parts all lie on the same spot and the label is made last, so a touchable label
        // would catch the presses meant for the mask or the plus.
        made->setTouchable(!std::is_same_v<T, Label>);
        return made;
    }
    std::string shown() const { return count->text() + (mask->visible() ? " mask" : "") + (plus->visible() ? " plus" : ""); }
};

struct ItemPriceTest : MaterialSlotTest {
    BagVO &first = cell(ItemType::ITEM_TYPE_CONSUME, 800001, 2, 4), &second = cell(ItemType::ITEM_TYPE_CONSUME, 800002, 2, 12345);
    MaterialSlot* slot = MaterialSlot::in(*box, MaterialSlot::BRIEF);
    int offers = 0;
    ItemPriceTest()
    {
        injector.get<QuickBuySignal>().add(this, [this] { ++offers; });
    }
};

TEST_F(ItemPriceTest, ShowsWhatThePlayerHasAndNeeds)
{
    slot->setItem(&first, 5);
    EXPECT_EQ(shown(), "4/5 mask plus");
    // The slot notices the new count by itself, without another setItem().
    first.item()->itemCount = 5;
    EXPECT_EQ(shown(), "5/5");
    // The cell is emptied, yet the slot keeps the item that it asks for and still shows its
    // picture.
    first.changeItem(nullptr);
    EXPECT_EQ(shown(), "0/5 mask plus");
    const auto& grid = static_cast<const Container&>(*slot->child(0));
    EXPECT_EQ(static_cast<const ui::AsyncImage*>(grid.child(1))->index(), "items/oil.png") << "the player sees what is missing";
    slot->setItem(&second, 20);
    // Large counts are cut, not rounded, to units of ten thousand: 12345 becomes 1万.
    EXPECT_EQ(shown(), "1万/20");
    slot->setItem(&first, 0);
    // Owning 0 of 0 needed still counts as short.
    EXPECT_TRUE(slot->isShort()) << "there is none of it";
}

TEST_F(ItemPriceTest, OffersMoreAsItIsTold)
{
    slot->setItem(&second, 20);
    // The second argument offers more even though 12345 is plenty for a price of 20.
    slot->setOffered(true, true);
    EXPECT_EQ(shown(), "1万/20 mask plus");
    first.changeItem(nullptr);
    slot->setItem(&first, 0);
    // An explicit false hides mask and plus even though the cell is empty.
    slot->setOffered(false);
    EXPECT_EQ(shown(), "0/0");
    slot->setOffered(true);
    slot->setItem(nullptr, 3);
    EXPECT_EQ(shown(), "0/3 mask plus");
    press(*plus);
    EXPECT_EQ(offers, 0) << "nobody knows what to buy";
}

TEST_F(ItemPriceTest, LeadsToTheTipAndToQuickBuy)
{
    slot->setItem(&first, 5);
    settle();
    // Both parts lie at the origin, so the plus is moved aside by its own width to leave the mask
    // free to be pressed.
    plus->move(64, 0);
    press(*mask);
    EXPECT_EQ(layer->count(), 1u) << "the item's tip opens through the mask";
    tap({1000, 600});
    const Point at = plus->toStage({20, 20});
    stage.touch(Touch::BEGAN, at);
    stage.touch(Touch::MOVED, at + Point{0, 300});
    stage.touch(Touch::ENDED, at + Point{0, 300});
    EXPECT_EQ(offers, 0) << "the finger slid off the plus";
    press(*plus);
    EXPECT_EQ(offers, 1);
    // The signal carries the id of the wanted item.
    EXPECT_EQ(injector.get<QuickBuySignal>().obj.integer(), 800001);
}

TEST_F(ItemPriceTest, ShowsNothingUnderALock)
{
    slot->setItem(&second, 1);
    slot->setLocked();
    // An empty string needs all three: no text, no mask and no plus.
    EXPECT_EQ(shown(), "");
    EXPECT_FALSE(slot->cell()) << "the former material shows under the lock";
    EXPECT_TRUE(slot->background());
    slot->setItem(&second, 20);
    EXPECT_EQ(shown(), "1万/20");
    EXPECT_FALSE(slot->background()) << "the next price needs this slot";
}

TEST_F(MaterialSlotTest, ShortensLargeCounts)
{
    using M = MaterialSlot;
    // Each pair stands at the edge of its format: STARRED gives up its digits at 1000 and
    // TWO_DIGITS at 100, while BRIEF still writes 9999 in full.
    const struct {
        M::Count format;
        int have;
        const char* shown;
    } CASES[] = {{M::PLAIN, 12345, "12345/20"}, {M::STARRED, 999, "999/20"},  {M::STARRED, 1000, "*/20"},
                 {M::TWO_DIGITS, 99, "99/20"},  {M::TWO_DIGITS, 100, "*/20"}, {M::BRIEF, 9999, "9999/20"}};
    for (const auto& c : CASES) {
        M* slot = M::in(*box, c.format);
        slot->setItem(&cell(ItemType::ITEM_TYPE_CONSUME, 800001, 2, c.have), 20);
        EXPECT_EQ(shown(), c.shown);
        // The slots share one box and one label, so each is removed before the next takes over.
        slot->removeFromParent();
    }
}

TEST_F(MaterialSlotTest, FollowsTheSilverAndLeadsToItsPurchase)
{
    int opened = 0;
    injector.get<ui::UILayerSignal>().add(this, [&](int code, const Payload&) { opened = code; });
    MaterialSlot::in(*box, MaterialSlot::BRIEF)->setSilver(50000);
    player.money->sliverCoin = 49999;
    // Cutting keeps 49999 from looking like the 5万 that are needed.
    EXPECT_EQ(shown(), "4万/5万 mask plus");
    settle();
    press(*plus);
    EXPECT_EQ(opened, ui::UILayerSignal::TYPE_SHOW_BUY_COIN);
    player.money->sliverCoin = 123456789;
    // 123456789 is 1亿 and 2345万; the remaining 6789 are dropped.
    EXPECT_EQ(shown(), "1亿2345万/5万");
}

TEST_F(MaterialSlotTest, LiesSquareAtTheOriginWhereverTheMaskStands)
{
    auto* group = box->make<Box>();
    // take() detaches the mask from the box and hands it on to the group, so the field is set
    // again from what add() returns.
    mask = static_cast<Box*>(group->add(box->take(mask)));
    mask->setSize(64, 90);
    mask->move(30, 8);
    const MaterialSlot* slot = MaterialSlot::in(*box);
    // The side is the mask's width of 64; neither its height of 90 nor its offset of (30, 8) shows
    // in the slot.
    EXPECT_EQ(text(slot->x(), " ", slot->y(), " ", slot->width(), " ", slot->height()), "0 0 64 64");
}
