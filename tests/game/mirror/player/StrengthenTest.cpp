// Polishing and refining a piece of equipment.
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerRecords.h"
#include "game/mirror/player/StrengthenEquipVO.h"
#include "game/mirror/state/BagCells.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::player;

namespace
{

// Supplies one piece of quality 6 and level 70 with its price tables. Polishing is priced by
// quality and number of locks, refining by quality and by how far a property is from the top of
// its range in ItemPlayerValue.
struct StrengthenTest : GameState {
    StrengthenTest()
        : GameState(
              {{"VipDetail.json", "id rebuiltLockCount\n 1 2\n 2 9"},
               {"ItemRefresh.json",
                "id quality lockPropCount costCoin needItem1TypeId needItem1Num needItem3TypeId needItem3Num needItem4TypeId needItem4Num\n"
                " 1 6 0 100 81 1 83 3 84 5\n 2 6 1 200 81 2 83 4 84 6"},
               {"ItemRefine.json", "id quality costCoin needItem2TypeId needItem2Num basePercent\n 1 6 50 82 5 0.25"},
               {"ItemPlayerValue.json", "id armor mainPropValue attackMin attackMax propEndu\n 70 10-30 5-5 0-100 0-100 0-100"}})
    {
        // VIP 1 allows two locks, so the limit can be reached with few properties.
        vip.setVip(1);
    }
    PlayerVipVO& vip = get<PlayerVipVO>();
    BagVO& cell = *get<BagCells>().fill(json(R"({"type": 41, "typeId": 9, "itemId": 1, "quality": 6, "level": 70, "info":
        {"addProp": {"armor": 15, "propStre": 5, "attackMin": 100, "attackMax": 0, "propEndu": 50}}})"));

    // Writes a price as coins, then slot:typeIdxcount for the slots in use. The slot number
    // matches the needItem column, so "3:83x3" is three of item 83 from needItem3; a missing price
    // reads "none".
    static std::string written(const std::optional<StrengthenEquipVO::Price>& price)
    {
        std::string all = price ? text(price->coins, " ") : "none ";
        for (int i = 0; price && i < 4; ++i)
            if (const auto& material = price->materials[size_t(i)]; material.cell)
                all += text(i + 1, ":", material.cell->typeId(), "x", material.count, " ");
        return all;
    }
};

}

TEST_F(StrengthenTest, LocksCostMoreAndAreLimited)
{
    StrengthenEquipVO& piece = *get<PlayerModel>().getStrengthenVO(&cell);
    EXPECT_EQ(written(piece.polishPrice()), "100 1:81x1 3:83x3 4:84x5 ");
    // Locking the same property twice is accepted but counts once. Two locks would miss the
    // table's row and bring the price back to 100.
    EXPECT_EQ(piece.addLockProp("armor") + piece.addLockProp("armor"), "");
    EXPECT_EQ(written(piece.polishPrice()), "200 1:81x2 3:83x4 4:84x6 ");
    BagVO* twin = get<BagCells>().fill(json(R"({"type": 41, "typeId": 9, "itemId": 2, "quality": 6, "level": 70})"));
    EXPECT_TRUE(get<PlayerModel>().getStrengthenVO(twin)->arrPropLock().empty()) << "each piece has its own locks";
    EXPECT_EQ(piece.addLockProp("propStre"), "");
    EXPECT_EQ(written(piece.polishPrice()), "100 1:81x1 3:83x3 4:84x5 ") << "without a row for two locks";
    EXPECT_EQ(piece.addLockProp("attackMin"), "提升VIP等级可锁定更多属性");
    vip.setVip(2);
    // Drops the pieces with their locks, so the piece must be fetched again and the old reference
    // is not used from here on.
    get<PlayerModel>().removeAllStrengthenEquip();
    StrengthenEquipVO& again = *get<PlayerModel>().getStrengthenVO(&cell);
    for (const char* key : {"armor", "propStre", "attackMin", "attackMax"}) EXPECT_EQ(again.addLockProp(key), "");
    // VIP 2 would allow nine locks, but four is the most for a piece whatever the VIP level.
    EXPECT_EQ(again.addLockProp("propEndu"), "当前装备最多可锁定4条属性");
    again.removeLockProp("armor");
    EXPECT_FALSE(again.isPropLock("armor"));

    Heard heard(again.signal);
    std::string price; // as whoever hears of the new properties sees it
    // The price is taken inside the signal, so locks on vanished properties must be dropped before
    // it is sent. With all three locks still there, no row would fit and the price would be 100,
    // not 200.
    again.signal.add(this, [&](int, const Payload&) { price = written(again.polishPrice()); });
    dynamic_cast<ItemPlayerVO&>(*cell.item()).updateAddProp(json(R"({"propStre": 5, "armor": 20})"));
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_STRENGHTEN_ADD_PROP_CHANGE});
    EXPECT_EQ(again.arrPropLock(), std::vector<std::string>{"propStre"}) << "the others are gone";
    EXPECT_EQ(price, "200 1:81x2 3:83x4 4:84x6 ");
}

TEST_F(StrengthenTest, RefiningCostsAsManyStepsAsAreLeft)
{
    StrengthenEquipVO& piece = *get<PlayerModel>().getStrengthenVO(&cell);
    std::string prices;
    for (const PropertyVO& property : piece.properties()) prices += std::string(property.key) + " " + written(piece.refinePrice(&property));
    // A step is 0.25 of the range and costs 50 coins. Armor at 15 in 10-30 has 0.75 left, so 3
    // steps and 150 coins; attackMax has 4 steps left and propEndu 2. A property at its top has no
    // price at all.
    EXPECT_EQ(prices, "armor 150 2:82x5 propStre none attackMin none attackMax 200 2:82x5 propEndu 100 2:82x5 ");
    // Without a property there are no steps to pay for, but the materials are still listed.
    EXPECT_EQ(written(piece.refinePrice(nullptr)), "0 2:82x5 ");
    // The sum is divided by all five properties, yet propStre, which cannot vary, adds 0: 1.75 / 5
    // = 0.35.
    EXPECT_NEAR(piece.getRefineProgress(), (0.25 + 1 + 0.5) / 5, 1e-9);
    EXPECT_FALSE(piece.refinePrice(nullptr)->materialsHeld());
    get<BagCells>().getItemsByTypeId(82)->setItemCount(5);
    EXPECT_TRUE(piece.refinePrice(nullptr)->materialsHeld());

    cell.changeItem(nullptr); // after a lost connection, the same piece comes as another object
    cell.parse(json(R"({"type": 41, "typeId": 9, "itemId": 1, "quality": 6, "level": 70, "info": {"addProp": {"armor": 18}}})"));
    // The piece must stay the same object and read its properties from the new item, or a holder
    // of the reference would go on pricing the old one.
    EXPECT_EQ(get<PlayerModel>().getStrengthenVO(&cell), &piece);
    ASSERT_EQ(piece.properties().size(), 1u);
    // Armor 18 is 0.4 of its range; the 0.6 left makes 2.4 steps, rounded up to 3.
    EXPECT_EQ(written(piece.refinePrice(&piece.properties()[0])), "150 2:82x5 ") << "a part of a step costs a whole one";
    piece.addLockProp("armor");
    get<PlayerModel>().clearForLogout();
    EXPECT_TRUE(get<PlayerModel>().getStrengthenVO(&cell)->arrPropLock().empty()) << "another player's locks";
}

TEST_F(StrengthenTest, OnlyTheFinestEquipmentIsAccepted)
{
    for (const auto& [record, accepted] : {std::pair{R"({"type": 41, "quality": 6})", true},
                                           {R"({"type": 41, "quality": 5})", false},
                                           {R"({"type": 42, "quality": 6})", false}}) {
        BagVO other;
        other.parse(json(record));
        // Type and quality must both fit: the second record fails by quality alone, the third by
        // type alone.
        EXPECT_EQ(StrengthenEquipVO::accepts(&other), accepted) << record;
    }
}
