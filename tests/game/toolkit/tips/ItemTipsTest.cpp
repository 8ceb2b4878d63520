/*
 * Opens item tips over a target box and reads back what they say and which images they show. The
 * fixture's open() makes a new tip for a cell, presses the target and returns the text of the
 * layer, while shows() searches the controls below a container for an image. Both read state that
 * the fixture shares, so a check on images concerns the tip that was opened last. The tests go
 * through the kinds of items, the comparison with worn equipment and tips that are long.
 */
#include "game/toolkit/tips/ItemTips.h"
#include "game/mirror/state/ItemType.h"
#include "game/toolkit/tips/ItemTipsFormattingModel.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;
using namespace game::tips;

namespace
{

struct ItemTipsTest : ItemScreens {
    Box* target = room->make<Box>();
    ui::TipsPtr tips;

    ItemTipsTest() { target->setSize(64, 64); }
    // What the tip says, line by line.
    std::string open(BagVO& cell, const std::string& name)
    {
        // The tip is held by the fixture, so that a test can go on measuring it after open() has
        // returned.
        tips = itemTips(target, cell);
        press(*target);
        look(name);
        // Cutting the tip's area by the stage's must change nothing, which holds every tip opened
        // here within the stage.
        EXPECT_EQ(tips->areaIn(stage).cut(stage.area()), tips->areaIn(stage)) << name;
        return layer->shownText();
    }
    // Whether the tip shows this image of "commons".
    static bool shows(const Container& part, const char* image)
    {
        const auto* asImage = dynamic_cast<const ui::AsyncImage*>(&part);
        if (asImage && asImage->index() == std::string("commons/") + image) return true;
        // Hidden branches are skipped, so an image that is merely kept ready in an invisible part
        // does not count.
        for (size_t i = 0; i < part.count(); ++i)
            if (const auto* inner = dynamic_cast<const Container*>(part.child(i)); inner && inner->visible() && shows(*inner, image))
                return true;
        return false;
    }
};

}

TEST_F(ItemTipsTest, FitTheKindOfTheItem)
{
    const std::string worn = open(*player.worn(1), "worn");
    EXPECT_TRUE(has(worn, "已装备") && has(worn, "精铁头盔") && has(worn, "+44 护甲")) << worn;
    EXPECT_TRUE(shows(*layer, "newothers/equiped"));
    // 490 centres a single tip: with the width of 300 checked further below, its middle is at 640.
    EXPECT_EQ(tips->areaIn(stage).x, 490);
    const std::string hero = open(cell(ItemType::ITEM_TYPE_HERO, 420051, 3, 12), "hero");
    EXPECT_TRUE(has(hero, "佣兵物品") && has(hero, "\n属性") && has(hero, "拥有12件") && has(hero, "力量")) << hero;
    const std::string potion = open(cell(ItemType::ITEM_TYPE_CONSUME, 890004, 5, 7), "consume");
    EXPECT_TRUE(has(potion, "消耗品") && has(potion, "极品经验药水") && !has(potion, "拥有")) << potion;
    const std::string rune = open(cell(ItemType::ITEM_TYPE_RUNE, 916005, 4, 2), "rune");
    EXPECT_TRUE(rune.starts_with("符文\n") && has(rune, "元素符文") && has(rune, "\n属性") && has(rune, "火焰伤害提高 2.00%")) << rune;
    BagVO never;
    never.setTypeId(890004);
    open(never, "");
    EXPECT_TRUE(shows(*layer, "newothers/img_5")) << "the frame of the item's kind, as in a slot";
    BagVO nothing;
    // Here a type id alone is not enough for a tip, and neither is an item without its table row.
    nothing.setTypeId(413001);
    EXPECT_FALSE(itemTips(target, nothing));
    nothing.tbl = nullptr;
    EXPECT_FALSE(itemTips(target, nothing));
}

TEST_F(ItemTipsTest, CompareEquipment)
{
    BagVO& better = helmet();
    const std::string both = open(better, "better");
    EXPECT_TRUE(has(both, "已装备") && has(both, "+44 护甲") && has(both, "未装备") && has(both, "+67 护甲")) << both;
    EXPECT_TRUE(shows(*layer, "others/arrow1") && !shows(*layer, "others/arrow2"));
    // Two panels of 300 and a gap of 2 make 602, and 339 + 301 puts the middle at 640 again.
    EXPECT_EQ(tips->areaIn(stage), (Rect{339, tips->y(), 602, tips->height()}));

    const Key ctrl{.name = "Left Ctrl"};
    stage.keyDown(ctrl);
    look("ranges");
    EXPECT_TRUE(has(layer->shownText(), "+67 护甲 (") && has(layer->shownText(), "+90 力量 (63-") && has(layer->shownText(), "+60 力量 ("))
        << layer->shownText();
    stage.keyUp(ctrl);
    EXPECT_FALSE(has(layer->shownText(), "(63-"));

    // What is worn comes off and on again while the tip stays.
    auto item = player.worn(1)->share();
    player.worn(1)->changeItem(nullptr);
    // One press closes the open tip and the next opens it anew, now with the slot as it has
    // become.
    press(*target);
    press(*target);
    look("alone");
    EXPECT_EQ(tips->width(), 300);
    EXPECT_FALSE(has(layer->shownText(), "已装备"));
    player.worn(1)->changeItem(item);
    press(*target);
    press(*target);
    stage.layOut();
    EXPECT_EQ(tips->width(), 602);

    open(cell(equipment(412001, 1, 20, 4, R"("armor": 1)", "")), "worse");
    EXPECT_TRUE(shows(*layer, "others/arrow2") && !shows(*layer, "others/arrow1"));
}

TEST_F(ItemTipsTest, StayWithinTheStage)
{
    std::string all;
    // Joins all properties into one JSON fragment without braces, such as "a": 100, "b": 0.01, to
    // get the longest tip there can be from this table.
    for (const PropertyRow& row : PropertyType::ARR_PROPERTY)
        all += text(all.empty() ? "\"" : ", \"", row.key, "\": ", row.percentage ? 0.01 : 100);
    open(cell(equipment(413001, 1, 30, 6, R"("armor": 67)", all)), "");

    auto* lines = room->make<ItemTipsAttribute>();
    lines->setWidth(300);
    injector.get<ItemTipsFormattingModel>().updateItemTips(&helmet());
    lines->updateData(*cells.back());
    const float height = lines->height();
    lines->setWidth(100);
    EXPECT_GT(lines->height(), height) << "long lines wrap";
}
