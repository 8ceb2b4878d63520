/*
 * Checks when a recipe counts as possible, how often it can be made and what is sent when it is
 * asked for. Counts set through hold() go into the shared cells of BagCells, from which the
 * recipes learn of their materials, and silver is set in MoneyVO; the recipe then announces the
 * change itself. sendCompose() checks room and silver before a request leaves.
 */
#include "game/mirror/bag/sendCompose.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/recipes/ComposeSignal.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/TradeTables.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::recipes;

namespace
{

struct ComposeTest : GameState {
    ComposeTest()
        : GameState({{"ItemCompose.json", "id tabs showItemId needCoin needTotalQuality itemId1 itemNum1 itemId2 itemNum2 needBag\n"
                                          " 3 98 60 0 1000 41 0 0 0 0\n 1 98 60 10 0 41 2 42 1 2\n 2 1 60 0 0 41 3 41 5 0\n"
                                          " 4 98 810122 0 1001 42 1 0 0 0\n 5 97 810102 0 0 42 1 0 0 0\n 6 97 810142 0 0 42 1 0 0 0\n"
                                          " 7 97 810162 0 0 42 1 0 0 0"},
                     {"ItemConsume.json", "id name\n 41 stone\n 42 dust"},
                     {"ItemSource.json", "id itemId\n 41 41"}})
    {
        money.sliverCoin = 2000;
    }
    MoneyVO& money = get<MoneyVO>();
    ComposeModel& model = get<ComposeModel>();

    void hold(int typeId, int count) { get<BagCells>().getItemsByTypeId(typeId)->setItemCount(count); }
};

}

TEST_F(ComposeTest, ARecipeFollowsItsMaterialsAndTheSilver)
{
    ComposeVO& recipe = *model.getComposeByID(1);
    EXPECT_FALSE(model.getComposeByID(0));
    EXPECT_FALSE(recipe.canCompose());
    EXPECT_TRUE(recipe.itemShowQuick(1) && !recipe.itemShowQuick(2)) << "only the stone can be got elsewhere";
    hold(42, 500);
    Heard heard(recipe.signal);
    // Recipe 1 takes 2 stones, 1 dust and 10 silver. For 250 stones, 500 dust and 2000 silver that
    // is the least of 125, 500 and 200, so the raw count is 125 and the offered count stops at 99.
    // With 75 silver it is 7, and 79 still gives 7, so nothing is announced.
    const struct {
        int stones;
        double silver, raw;
        int count;
        Codes codes;
    } cases[] = {{1, 2000, 0, 0, {VOSignal::TYPE_COMPOSE_NOT_COMPOSE, VOSignal::TYPE_ITEM_CHANGE}},
                 {2, 2000, 1, 1, {VOSignal::TYPE_COMPOSE_CAN_COMPOSE, VOSignal::TYPE_ITEM_CHANGE}},
                 {250, 2000, 125, 99, {VOSignal::TYPE_COMPOSE_CAN_COMPOSE, VOSignal::TYPE_ITEM_CHANGE}},
                 {250, 75, 7, 7, {VOSignal::TYPE_COMPOSE_CAN_COMPOSE, VOSignal::TYPE_ITEM_CHANGE}},
                 {250, 79, 7, 7, {}},
                 {250, 9, 0, 0, {VOSignal::TYPE_COMPOSE_CAN_COMPOSE, VOSignal::TYPE_ITEM_CHANGE}},
                 {250, -1, 0, 0, {}}};
    for (const auto& c : cases) {
        hold(41, c.stones);
        money.sliverCoin = c.silver;
        EXPECT_EQ(recipe.rawCount(), c.raw);
        EXPECT_EQ(recipe.composeCount(), c.count);
        EXPECT_EQ(heard.take(), c.codes) << c.stones << " " << c.silver;
    }
    // Silver is -1 by now: canCompose() looks at the materials alone, while the counts include the
    // silver.
    EXPECT_TRUE(recipe.canCompose()) << "the screen that composes checks the silver";
}

TEST_F(ComposeTest, IsAskedForIfThereAreRoomAndSilver)
{
    std::string toast;
    get<network::SessionSignal>().add(this, [&](int, const Payload& notice) { toast = notice.text(); });
    // Three pieces cost 3 * 10 = 30 silver, so 29 is refused. One free cell is enough for one
    // piece but not for three. No materials are held here, so sendCompose() leaves them unchecked.
    const struct {
        int room, silver, count;
        const char *sent, *toast;
    } cases[] = {{2, 30, 3, "[1,3]", ""}, {1, 30, 3, "", "背包格子不足,请清理背包"}, {1, 30, 1, "[1,1]", ""}, {2, 29, 3, "", "银币不足"}};
    for (const auto& c : cases) {
        get<player::PlayerVO>().bagCount = c.room;
        money.sliverCoin = c.silver;
        asked.clear();
        toast.clear();
        EXPECT_EQ(bag::sendCompose(*model.getComposeByID(1), c.count), *c.sent != 0);
        EXPECT_EQ(asked, *c.sent ? text(int(network::GatewayReqSignal::TYPE_COMPOSE), c.sent, " ") : "");
        EXPECT_EQ(toast, c.toast);
    }
}

TEST_F(ComposeTest, ListsRecipes)
{
    const auto ids = [](const ComposeModel::Recipes& recipes) {
        std::string all;
        for (const ComposeVO* recipe : recipes) all += text(recipe->tbl->id, " ");
        return all;
    };
    // Recipe 4 is on the same tab but has a quality of 1001, just above the limit; 1000 itself
    // passes. The order is by id, not by table row.
    EXPECT_EQ(ids(model.getItemByPage(98, 1000)), "1 3 ");
    EXPECT_EQ(ids(model.getItemCanCompose(98, 1000)), "3 ");
    EXPECT_EQ(model.getComposeByID(3)->composeCount(), 99) << "it needs nothing";

    Heard heard(model.getComposeByID(2)->signal);
    hold(41, 4);
    EXPECT_EQ(heard.take().size(), 2u) << "once, though the stone is asked for twice";
    // Four stones cover the slot that takes 3 but not the one that takes 5.
    EXPECT_FALSE(model.getComposeByID(2)->canCompose());
    hold(42, 9);
    for (const int id : {4, 5, 6, 7})
        EXPECT_TRUE(model.getComposeByID(id)->canCompose() && model.getComposeByID(id)->itemShowQuick(1)) << id;

    Heard done(get<ComposeSignal>());
    reply(network::GatewayRespSignal::TYPE_ITEM_COMPOSE_RETURN, "{}");
    EXPECT_EQ(done.take(), Codes{ComposeSignal::TYPE_COMPOSE_SUCCESS});
}

// Slot n takes n pieces of item 40 + n, and there is no price, so the materials alone set the
// count.
struct MaterialsTest : GameState {
    MaterialsTest()
        : GameState({{"ItemCompose.json", "id itemId1 itemNum1 itemId2 itemNum2 itemId3 itemNum3 itemId4 itemNum4 itemId5 itemNum5\n"
                                          " 1 41 1 42 2 43 3 44 4 45 5"},
                     {"ItemConsume.json", "id name\n 41 a\n 42 b\n 43 c\n 44 d\n 45 e"}})
    {
    }
};

TEST_F(MaterialsTest, EachOfTheFiveIsNeeded)
{
    const ComposeVO& recipe = *get<ComposeModel>().getComposeByID(1);
    const auto hold = [this](int number, int count) { get<BagCells>().getItemsByTypeId(40 + number)->setItemCount(count); };
    for (const int number : {1, 2, 3, 4, 5}) hold(number, 2 * number);
    EXPECT_EQ(recipe.rawCount(), 2);
    for (const int number : {1, 2, 3, 4, 5}) {
        hold(number, number - 1);
        EXPECT_FALSE(recipe.canCompose()) << number;
        hold(number, number);
        EXPECT_EQ(recipe.rawCount(), 1) << number;
        // Back to double the need, so that the next material is the only one that runs short.
        hold(number, 2 * number);
    }
}
