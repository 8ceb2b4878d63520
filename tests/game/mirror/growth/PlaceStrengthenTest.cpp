/*
 * Checks the strengthening of the twelve places and the set bonus that depends on them. Growth
 * pushes set the levels, tables give prices, bonuses and tiers, and the model decides from bag and
 * peak level whether it sends a request or tells a refusal. A batch stays open until its answer or
 * a new list of levels. The fixture collects the refusals in told and the results of places in
 * results.
 */
#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;

namespace
{

std::map<std::string, std::string> placeTables()
{
    std::string costs = "growUpId level itemId itemNum", tiers = "growUpId level";
    // Levels 1, 2 and 7 get no price, which gives the tests a level that cannot be paid for.
    for (int line = 400; line <= 412; ++line)
        for (const int level : {0, 3, 4, 5, 6}) costs += text("\n ", line, " ", level, " 80 2");
    for (int k = 1; k <= 12; ++k) tiers += text(" needGrowUpId", k, " needGrowUpLevel", k);
    // Each tier asks 10 times its number from all twelve places. The tiers 3 to 39 have no row, so
    // that the reached tier cannot simply be looked up.
    for (const int tier : {1, 2, 40}) {
        tiers += text("\n 400 ", tier);
        for (int k = 1; k <= 12; ++k) tiers += text(" ", 400 + k, " ", 10 * tier);
    }
    return {{"growupbase/base_index", costs},
            {"growupplayer/player_index", "gi lv ma\n 401 1 3"},
            {"GrowUpAssist.json", tiers},
            {"ItemConsume.json", "id name\n 80 oil"}};
}

struct PlaceStrengthenTest : GameState {
    PlaceStrengthenTest() : GameState(placeTables())
    {
        get<network::SessionSignal>().add(this, [this](int, const Payload& notice) { told += notice.text() + " "; });
        for (auto& place : model.dicAllPlace)
            place.signal.add(this, [this, &place](int code, const Payload&) {
                // Appends the number of the place and a sign, so "1-2-" means that places 1 and 2
                // failed in that order.
                if (code == VOSignal::TYPE_PLACE_STRENGTHEN_UPGRADE_RESULT) results += text(place.place, place.upgradeSuccess ? "+" : "-");
            });
    }
    // The first two places have one level, the others another.
    void levels(int two, int rest)
    {
        std::string lines;
        for (int p = 1; p <= 12; ++p) lines += text(p > 1 ? "," : "", R"({"growUpId":)", 400 + p, R"(,"level":)", p <= 2 ? two : rest, "}");
        push("onInitGrowUps", R"({"growUps":[)" + lines + "]}");
    }
    void hold(int count, int peakLevel)
    {
        get<BagCells>().getItemsByTypeId(80)->setItemCount(count);
        get<player::PlayerVO>().expValue.peakLevel.setSilently(peakLevel);
    }
    void answer(int code, const std::string& lines)
    {
        // The body carries only the code; the lines go as a separate record, so a failure can name
        // its places too.
        reply(network::GatewayRespSignal::TYPE_PLACE_STRENGTHEN_UPGRADE_RETURN, text(R"({"code":)", code, "}"), json(lines));
    }

    growth::PlaceStrengthenModel& model = get<growth::PlaceStrengthenModel>();
    std::string told, results;
};

}

TEST_F(PlaceStrengthenTest, TheLowestPlaceDecidesTheTierOfTheSet)
{
    // The tier is the lowest level divided by 10, rounded down: 399 gives 39 although ten places
    // have 400. The last number counts the places that meet the next tier. At 20 there is no row
    // for tier 3 and none counts, while at the top tier all 12 do.
    const struct {
        int two, rest, tier, reached;
    } CASES[] = {{0, 0, 0, 0}, {9, 10, 0, 10}, {10, 20, 1, 10}, {20, 20, 2, 0}, {399, 400, 39, 10}, {409, 400, 40, 12}};
    for (const auto& c : CASES) {
        levels(c.two, c.rest);
        EXPECT_EQ(model.completeSetVO.level(), c.tier) << c.two;
        EXPECT_EQ(model.completeSetVO.hasReached(), c.reached) << c.two;
        EXPECT_EQ(model.completeSetVO.totalGrade(), 2 * c.two + 10 * c.rest);
    }
    // 400 is the line of the set itself, and a push for it replaces the tier worked out from the
    // places.
    push("onGrowUpLevelChanged", R"({"growUp":{"growUpId":400,"level":7}})");
    EXPECT_EQ(model.completeSetVO.level(), 7);
}

TEST_F(PlaceStrengthenTest, AtLevelZeroThereIsNoBonusYet)
{
    levels(0, 0);
    EXPECT_FALSE(model.dicAllPlace[0].player);
    EXPECT_TRUE(model.dicAllPlace[0].playerNext);
}

TEST_F(PlaceStrengthenTest, TheHighestLevelStandsInForTheNext)
{
    levels(1, 0);
    const growth::PlaceStrengthenVO& place = model.dicAllPlace[0];
    EXPECT_TRUE(place.player);
    EXPECT_EQ(place.playerNext, place.player);
}

TEST_F(PlaceStrengthenTest, RefusesForTheMaterialFirstAndOnceASecond)
{
    levels(3, 6);
    hold(1, 3);
    model.upgradeAllPlace();
    // Two are enough for one upgrade, so the next obstacle is the peak level: going from 3 to 4
    // needs 4. Just one second has passed, and the batch still keeps quiet about it.
    hold(2, 3);
    loop.turn(1);
    model.upgradeAllPlace();
    EXPECT_EQ(std::exchange(told, {}), "材料不足 ");
    model.upgradePlace(model.dicAllPlace[0]);
    EXPECT_EQ(std::exchange(told, {}), "巅峰等级达到4才能升级 ") << "a single press is told at once";
    loop.turn(1.1);
    model.upgradeAllPlace();
    EXPECT_EQ(told, "巅峰等级达到4才能升级 ") << "a second later it is told again";

    levels(7, 7); // which the table has no price for
    hold(9, 9);
    model.upgradeAllPlace();
    EXPECT_EQ(asked, "");
    EXPECT_FALSE(model.allIsUpgrading());
}

TEST_F(PlaceStrengthenTest, ABatchTakesTheLowestPlacesAndALostOneHoldsNothingBack)
{
    levels(3, 5);
    // An upgrade costs 2, so 3 pieces pay for one place and the 4 below for two. 401 and 402 have
    // the lowest level.
    hold(3, 6); // enough for one
    model.upgradeAllPlace();
    EXPECT_TRUE(asked.ends_with("[[401]] ")) << "the server would refuse both: " << asked;
    answer(200, "[401]");
    EXPECT_EQ(std::exchange(results, {}), "1+");
    hold(4, 6);
    model.upgradeAllPlace();
    EXPECT_TRUE(asked.ends_with("[[401,402]] ")) << asked;
    // 999 belongs to no place and is passed over.
    answer(500, "[401,402,999]");
    EXPECT_EQ(std::exchange(results, {}), "1-2-");
    EXPECT_FALSE(model.allIsUpgrading());

    model.upgradeAllPlace();
    // A single upgrade goes out while the batch has no answer yet, and its own answer reports
    // place 5 alone.
    model.upgradePlace(model.dicAllPlace[4]);
    answer(200, "[405]");
    EXPECT_EQ(results, "5+");

    model.upgradeAllPlace();
    EXPECT_TRUE(model.allIsUpgrading());
    levels(3, 5);
    EXPECT_FALSE(model.allIsUpgrading());
}
