/*
 * Plays the compose screen as a player would, touching controls by name and reading back the shown
 * text, the requests sent and the cells of the bag. The fixture opens the screen before a test
 * begins, so material, room or coins that a test changes afterwards have to reach a screen that is
 * already open. Two tests leave this path: one hands the view a recipe of its own, the other opens
 * a smaller dialog.
 */
#include "game/features/compose/ComposeView.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/services/tables/TradeTables.h"
#include "support/WithItems.h"

using engine::text;

namespace
{

struct ComposeScreenTest : WithItems {
    ComposeScreenTest() { open(Panel::TYPE_SHOW_COMPOSE); }
};

TEST_F(ComposeScreenTest, ComposesThree)
{
    look("opened");
    // One product takes 10, 2 and 20 of the three materials, so the scarcest one sets the limit,
    // and integer division drops the remainder. This is worked out first because composing uses
    // the material up.
    const int most = std::min({cell(800002).itemCount() / 10, cell(800003).itemCount() / 2, cell(800001).itemCount() / 20});
    act("scrfanye.btn4");
    EXPECT_TRUE(shown("scrfanye.lbl").starts_with("2/"));
    act("mix.btn5");
    EXPECT_EQ(shown("scrfanye.lbl"), "1/1");
    EXPECT_EQ(shown("btnitem1"), text("锁之符(", most, ")"));
    EXPECT_EQ(shown("scrhecheng1.lblnum1"), "*/10");
    EXPECT_FALSE(find("scrhecheng4.scr2") || find("btnitem4"));
    const int before = cell(800004).itemCount();
    act("scr135735.btn4");
    // Two touches raise the count from 1 to 3, and at 20000 for one the price becomes 60000.
    act("scr135735.btn4");
    EXPECT_EQ(shown("lbl135502"), "60000");
    act("btn133640");
    EXPECT_EQ(asked("composeItem"), Texts{R"({"composeId":31,"itemCount":3})"});
    EXPECT_EQ(cell(800004).itemCount(), before + 3);
    EXPECT_EQ(shown("btnitem1"), text("锁之符(", most - 3, ")"));
    settle();
    pass(0.4);
    EXPECT_TRUE(find("strengSuccess") && sees("锁之符  +3"));
    look("composed");

    // Five pieces at 2 for a product are enough for 2, so the chosen 3 drops to 2 and the price to
    // 2 * 20000.
    hold(800003, 5);
    EXPECT_EQ(shown("lbl135502"), "40000") << "the count has fallen with the material";
}

TEST_F(ComposeScreenTest, RefusesInOrderAndOffersWhatIsMissing)
{
    act("mix.btn5");
    act("btnitem2");
    // Three shortages stand at once, each by the smallest amount: 29 of 30 pieces, no free cell,
    // 87999 of 88000 coins. Lifting them one by one shows the order of the refusals: material,
    // room, coins.
    hold(800008, 29);
    leaveFree(0);
    player().money->sliverCoin = 87999;
    look("short");
    EXPECT_TRUE(refuses("btn133640", "材料不足,无法合成"));
    act("scrhecheng4.scr2");
    EXPECT_EQ(shown("lblitemname"), "龙焰晶");
    act("access1.btnClose");
    hold(800008, 30);
    EXPECT_FALSE(find("scrhecheng4.scr2"));
    EXPECT_TRUE(refuses("btn133640", "背包格子不足,请清理背包"));
    leaveFree(1);
    EXPECT_TRUE(refuses("btn133640", "银币不足"));
    const auto price = [this] { return static_cast<engine::Label*>(find("lbl135502"))->text(); };
    EXPECT_NE(price().find("#ff0000"), std::string::npos);
    player().money->sliverCoin = 88000;
    EXPECT_EQ(price().find("#ff0000"), std::string::npos);
}

TEST_F(ComposeScreenTest, ListsOnlyWhatCanBeComposed)
{
    hold(830001, 0);
    act("ckb105112");
    EXPECT_TRUE(shown("btnitem1").ends_with(")"));
    const std::string product = shown("productName");
    act("btn5");
    EXPECT_NE(shown("productName"), product);
    act("tabs.btn4");
    EXPECT_FALSE(find("btnitem1"));
    EXPECT_EQ(shown("productName"), "锁之符") << "the last recipe stays";
    look("empty");
}

TEST_F(ComposeScreenTest, BetterHeroesUnlockRecipesWhileTheListShows)
{
    act("scrfanye.btn4");
    EXPECT_EQ(shown("scrfanye.lbl"), "2/6");
    push("onHeroQualityChanged", R"({"heroId":21,"heroQuality":14})");
    EXPECT_EQ(shown("scrfanye.lbl"), "1/6") << "48 recipes fill the last page; a new list begins at its first one";
    push("onHeroQualityChanged", R"({"heroId":23,"heroQuality":14})");
    EXPECT_EQ(shown("scrfanye.lbl"), "1/7");
}

TEST_F(ComposeScreenTest, SomeProductsAlwaysOfferMoreMaterial)
{
    game::tables::TBLItemComposeVO row;
    row.showItemId = 810102;
    row.itemId.cells[0] = 800001;
    row.itemNum.cells[0] = 1;
    game::recipes::ComposeVO recipe(row, get<game::BagCells>(), *player().money, get<game::tables::StcItemSourceModel>());
    EXPECT_TRUE(recipe.canCompose());
    dynamic_cast<game::compose::ComposeView&>(*find("mix")->parent()).showList({&recipe});
    EXPECT_TRUE(find("scrhecheng1.scr2"));
    act("tabs.btn2"); // another list, as this recipe ends here
}

TEST_F(ComposeScreenTest, ASmallerDocumentStandsInTheMiddleOfADarkStage)
{
    act("mix.btnClose");
    engine::Record small = game::resources::UIConfigModel::getByName("mix");
    small.set("width", 1100).set("height", 600);
    game::resources::UIConfigModel::inst().setUIConfigString("mix", small.json());
    open(Panel::TYPE_SHOW_COMPOSE);
    look();
    // On a stage of 1280 by 720 the margins are (1280 - 1100) / 2 = 90 and (720 - 600) / 2 = 60.
    const engine::Point corner = find("mix")->toStage({});
    EXPECT_EQ(corner.x, 90);
    EXPECT_EQ(corner.y, 60);
    served.clear();
    tap({20, 400});
    sync();
    EXPECT_TRUE(find("mix") && served.empty()) << "nothing beside the dialog can be touched";
}

}
