/*
 * Checks what item slots of several sizes show for a bag cell: frame, icon, marks and count. Many
 * tests hand a cell to the fixture's slot through show() and compare the text that shown() makes
 * of the visible children, so a failure reads as a list of image names. That slot lives as long as
 * the test, so a flag set on it still holds at the next show(). Other tests make slots of their
 * own to check sizes, how a slot follows a changing cell, the tip that a press opens, and closing
 * with a tip open.
 */
#include "game/toolkit/cells/ItemGrid.h"
#include "game/mirror/state/ItemType.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;
using namespace game::cells;

namespace
{

// What a slot shows: the ends of the names of its images, those of the digits in brackets.
std::string shown(const Container& slot)
{
    // Hidden children are skipped, and an image with an empty index adds nothing. Of an index like
    // a/b/img_3 only img_3 is kept; without a slash rfind() gives npos, npos + 1 wraps to 0, and
    // the whole name stays. A visible child that is not an image must be a Container, or the cast
    // to a reference throws.
    std::string all;
    for (size_t i = 0; i < slot.count(); ++i) {
        if (!slot.child(i)->visible()) continue;
        if (const auto* image = dynamic_cast<const ui::AsyncImage*>(slot.child(i)))
            all += image->index().empty() ? "" : image->index().substr(image->index().rfind('/') + 1) + " ";
        else
            all += "(" + shown(dynamic_cast<const Container&>(*slot.child(i))) + ") ";
    }
    return all;
}

struct ItemGridTest : ItemScreens {
    ItemGrid64* slot = room->make<ItemGrid64>(true);
    std::string show(BagVO& cell)
    {
        slot->setVo(&cell);
        return shown(*slot);
    }
    // The last sample has a count of 2, and HaveSixSizes relies on it, because row() returns the
    // slot of the last sample. Put new samples before it, or change that expectation too.
    std::vector<BagVO*> samples()
    {
        return {&helmet(1),
                &helmet(2),
                &helmet(6),
                &cell(equipment(414111, 11, 40, 4, R"("attackMin": 50, "attackMax": 80)", "")), // above the player's level
                &cell(equipment(411312, 12, 10, 3, R"("armor": 19)", "")),                      // of another profession
                &cell(ItemType::ITEM_TYPE_HERO, 420051, 3, 12),
                &cell(ItemType::ITEM_TYPE_CONSUME, 890004, 5, 99),
                &cell(ItemType::ITEM_TYPE_CONSUME, 800001, 2, 12345),
                &cell(ItemType::ITEM_TYPE_CONSUME, 102, 2, 123456789),
                &cell(ItemType::ITEM_TYPE_RUNE, 916005, 4, 2)};
    }
    // The sizes go to the constructor ahead of the flag, so ItemGridAuto can take two numbers
    // while the fixed sizes pass none. Slots stand 20 apart: slots 64 wide would start at 40, 124
    // and 208.
    template<class Slot, class... Size>
    Slot* row(float y, Size... size)
    {
        float x = 40;
        Slot* slot = nullptr;
        for (BagVO* item : samples()) {
            slot = room->make<Slot>(size..., true);
            slot->move(x, y);
            slot->setVo(item);
            x += slot->width() + 20;
        }
        return slot;
    }
};

// A slot on a panel that opens and closes.
struct SlotsView : ui::UILayerScreen {
    // Static, because expectClosesClean() is given only the type of the view. It must be set
    // before the view opens, as addToStage() reads it.
    static inline BagVO* cell = nullptr;
    void addToStage() override
    {
        build("teamComponent");
        slot = place<ItemGrid64>("frame", true);
        slot->setVo(cell);
    }
    ItemGrid64* slot = nullptr;
};

}

TEST_F(ItemGridTest, HaveSixSizes)
{
    // The elements of a braced list are evaluated in order, so the rows are built from top to
    // bottom. The last row asks for 96 by 64 and must come out at 64, the smaller of the two.
    const std::pair<float, const ItemGrid*> rows[] = {{96, row<ItemGridAuto>(30, 96.f, 96.f)},
                                                      {64, row<ItemGrid64>(150)},
                                                      {48, row<ItemGrid48>(240)},
                                                      {40, row<ItemGrid40>(320)},
                                                      {32, row<ItemGrid32>(390)},
                                                      {24, row<ItemGrid24>(450)},
                                                      {64, row<ItemGridAuto>(500, 96.f, 64.f)}};
    look();
    for (const auto& [size, slot] : rows) {
        EXPECT_TRUE(shown(*slot).ends_with("(num_8_2 ) ")) << size << ": " << shown(*slot);
        for (const size_t picture : {0, 1}) {
            EXPECT_EQ(slot->child(picture)->width(), size);
            EXPECT_EQ(slot->child(picture)->height(), size);
        }
    }
}

TEST_F(ItemGridTest, ShowWhetherEquipmentIsBetterThanWhatIsWorn)
{
    // The arrow marks an item that beats the worn helmet. The frame follows the number given to
    // helmet() only so far: 3 gives img_3, but 9 gives img_6.
    EXPECT_EQ(show(helmet(3)), "img_3 wear_helmet.png arrow1 ");
    EXPECT_EQ(show(helmet(9)), "img_6 wear_helmet.png arrow1 ");
    EXPECT_EQ(show(*player.worn(1)), "img_3 wear_helmet.png ");
    // Both marks can stand together: armor 999 beats the worn helmet, yet an item of level 40 is
    // too high for the player.
    EXPECT_EQ(show(cell(equipment(414001, 1, 40, 4, R"("armor": 999)", ""))), "img_4 wear_helmet.png arrow1 unequiped ");
    EXPECT_EQ(show(cell(equipment(412001, 1, 20, 4, R"("armor": 1)", ""))), "img_4 wear_helmet.png ") << "worse than what is worn";
}

TEST_F(ItemGridTest, MarkEquipmentThatThePlayerCannotWear)
{
    EXPECT_EQ(show(cell(equipment(414311, 11, 40, 4, R"("attackMin": 50)", ""))), "img_4 wear_staff.png unequiped ");
    BagVO& foreign = cell(equipment(411312, 12, 10, 3, R"("armor": 19)", ""));
    EXPECT_EQ(show(foreign), "img_3 wear_tome.png unequiped ");
    slot->profession = 13;
    EXPECT_EQ(show(foreign), "img_3 wear_tome.png arrow1 ") << "it is for the profession whose equipment is shown";
    // The position is 12 for both tomes. While nothing is known of profession 13, armor 19 earns
    // the arrow; against the armor 20 put on here it loses it.
    player.addOneProfession(13).profession = 13;
    player.equipment(13)->getEquipItemByPos(12)->parse(equipment(411312, 12, 10, 3, R"("armor": 20)", "", 1));
    EXPECT_EQ(show(foreign), "img_3 wear_tome.png ") << "which has a better one";
}

TEST_F(ItemGridTest, ShowHowManyThereAre)
{
    // A single item shows no number. From ten thousand on, only the leading part is shown,
    // followed by a sign: 12345 becomes 1 and picture 10, 123456789 becomes 1 and picture 11.
    EXPECT_EQ(show(cell(43, 890004, 5, 1)), "img_5 potion4.png ");
    EXPECT_EQ(show(cell(43, 890004, 5, 2)), "img_5 potion4.png (num_8_2 ) ");
    EXPECT_EQ(show(cell(43, 890004, 5, 12345)), "img_5 potion4.png (num_8_1 num_8_10 ) ");
    EXPECT_EQ(show(cell(43, 890004, 5, 123456789)), "img_5 potion4.png (num_8_1 num_8_11 ) ");

    BagVO price; // of which the player has none
    price.setTypeId(890004);
    price.setItemCount(5);
    EXPECT_EQ(show(price), "(num_8_5 ) ");
    slot->showIconOnDeleted = true;
    EXPECT_EQ(show(price), "img_5 potion4.png (num_8_5 ) ");
    // An empty slot shows nothing at all. This also takes the local price out of the slot, which
    // lives longer than price does.
    slot->setVo(nullptr);
    EXPECT_EQ(shown(*slot), "");
}

TEST_F(ItemGridTest, HaveSmallMarksInSmallSlots)
{
    auto* slot = room->make<ItemGrid24>(true);
    slot->setVo(&helmet());
    settle();
    const Rect arrow = slot->child(2)->areaIn(*slot);
    // Without the lower bound, an arrow that had no picture would pass the two limits that follow.
    EXPECT_GT(arrow.width, 0);
    EXPECT_LE(arrow.width, 12);
    EXPECT_LE(arrow.right(), 24);
}

TEST_F(ItemGridTest, FollowTheCell)
{
    BagVO& potion = cell(43, 890004, 5, 7);
    auto* early = room->make<ItemGrid64>();
    early->setVo(&potion);
    auto apart = std::make_unique<ItemGrid64>();
    apart->setVo(&potion);
    auto* slot = room->add(std::move(apart));
    EXPECT_EQ(shown(*slot), "img_5 potion4.png (num_8_7 ) ") << "a cell that was set off the stage shows as well";

    // While the slot is off the stage, taken owns it; the plain pointer stays valid only because
    // taken is kept until the slot is added again.
    auto taken = room->take(slot);
    potion.setItemCount(8);
    EXPECT_EQ(shown(*slot), "img_5 potion4.png (num_8_8 ) ") << "the slot follows its cell off the stage too";
    room->add(std::move(taken));
    // An emptied cell loses its frame and icon, while its count of 8 is still shown.
    potion.changeItem(nullptr);
    EXPECT_EQ(shown(*slot), "(num_8_8 ) ");
    potion.changeItem(helmet().share());
    EXPECT_EQ(shown(*slot), "img_5 wear_helmet.png ");

    BagVO& other = cell(43, 890001, 2, 3);
    slot->setVo(&other);
    potion.setItemCount(4);
    EXPECT_EQ(shown(*slot), "img_2 potion1.png (num_8_3 ) ") << "the former cell does not count any more";
    potion.changeItem(nullptr);
    EXPECT_EQ(shown(*slot), "img_2 potion1.png (num_8_3 ) ");

    // Only this slot was showing other, as early still shows potion. The loop gets one turn after
    // the removal, before the cell changes.
    slot->removeFromParent();
    loop.turn(0);
    other.changeItem(nullptr); // nobody listens any more
}

TEST_F(ItemGridTest, CompareAgainWhenSomethingElseIsWorn)
{
    BagVO& better = helmet();
    slot->setVo(&better);
    auto item = player.worn(1)->share();
    player.worn(1)->changeItem(helmet(5).share());
    // The cell on show has not changed itself, only the worn one has, so the test sends the
    // re-rating signal that makes the slot compare again. Later, with nothing worn, the arrow must
    // come back.
    better.signal.dispatch(VOSignal::TYPE_BAG_ITEM_RE_RATING, &better);
    EXPECT_EQ(shown(*slot), "img_5 wear_helmet.png ");
    player.worn(1)->changeItem(nullptr);
    better.signal.dispatch(VOSignal::TYPE_BAG_ITEM_RE_RATING, &better);
    EXPECT_EQ(shown(*slot), "img_5 wear_helmet.png arrow1 ");
}

TEST_F(ItemGridTest, OpenTheTipOfTheItem)
{
    auto* slot = room->make<ItemGrid64>();
    BagVO& potion = cell(43, 890004, 5, 7);
    slot->setVo(&potion);
    press(*slot);
    EXPECT_NE(layer->shownText().find("极品经验药水"), std::string::npos);
    potion.signal.dispatch(VOSignal::TYPE_BAG_ITEM_CHANGE, &potion);
    EXPECT_EQ(layer->count(), 1u) << "it stays open while it shows the same item";
    potion.changeItem(cell(43, 890001, 5, 7).share());
    EXPECT_EQ(layer->count(), 0u) << "another item: the tip has closed";
    BagVO& part = cell(ItemType::ITEM_TYPE_HERO, 420051, 3, 12);
    slot->setVo(&part);
    press(*slot);
    part.setItemCount(13);
    part.signal.dispatch(VOSignal::TYPE_BAG_ITEM_CHANGE, &part);
    EXPECT_TRUE(has(layer->shownText(), "拥有13件")) << "an open tip follows its item";
    press(*slot);
    // With the tips switched off a press opens nothing, and the count of 0 also shows that no
    // earlier tip is left.
    slot->showTips = false;
    slot->setVo(&potion);
    press(*slot);
    EXPECT_EQ(layer->count(), 0u);
}

TEST_F(ItemGridTest, GiveEverythingBack)
{
    SlotsView::cell = &helmet();
    expectClosesClean<SlotsView>([this](SlotsView& view) {
        // The tip is open when the view closes, so closing the view has to take the tip away as
        // well.
        press(*view.slot);
        EXPECT_EQ(layer->count(), 1u);
    });
    EXPECT_EQ(layer->count(), 0u);
}
