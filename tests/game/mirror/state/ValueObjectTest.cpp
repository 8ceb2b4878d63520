/*
 * Checks the machinery that turns server records into values and signals, first on two small
 * classes made for it and then on attributes, settings and item cells. A field sends its code when
 * its value changes, a child passes on signals of the object it holds, and parse() and state()
 * both go through keys(). The later tests build on that: a cell announces changes of its item, and
 * BagCells keeps a further cell per item type that follows the stacks in the bag.
 */
#include "engine/base/Log.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/PlayerType.h"
#include "game/mirror/state/RewardCells.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/TradeTables.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;

namespace
{

struct Purse : VOBase {
    Field<int> coins{this, VOSignal::TYPE_SLIVER_COIN};
    Field<double> weight{this, VOSignal::TYPE_DIAMONDS};
    Field<std::string> owner{this, VOSignal::TYPE_NAME};
    // marks and days are plain members: they are read and written like the rest but announce
    // nothing.
    std::vector<int> marks;
    double days = 0;
    void keys(Keys& k) override { k("coins", coins)("weight", weight)("owner", owner)("marks", marks)("days", days); }
};

struct Holder : VOBase {
    Child<Purse> purse{this};
    // A code given here takes the place of the child's own, whereas purse passes the codes on as
    // they are.
    Child<Purse> price{this, VOSignal::TYPE_ITEM_CHANGE};
};

Record json(const char* text)
{
    return *Record::parse(text);
}

}

TEST(ValueObject, AnnouncesWhatChanged)
{
    Purse purse;
    Heard heard(purse.signal);
    purse.coins = 5;
    purse.coins = 5;
    // A NaN is taken as 0, which the weight already was, so no signal follows.
    purse.weight = NAN;
    purse.coins = 6;
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_SLIVER_COIN, VOSignal::TYPE_SLIVER_COIN}));

    purse.parse(json(R"({"coins": 7.8, "weight": "heavy", "owner": null, "marks": [1, null, 2.9], "days": 3, "other": 1})"));
    // The fractions of 7.8 and 2.9 are cut off, a null in marks still takes up its place as 0, and
    // the unknown key is ignored.
    EXPECT_EQ(purse.state().json(), R"({"coins":7,"weight":0,"owner":"","marks":[1,0,2],"days":3})");
    purse.parse(json(R"({"coins": 7, "weight": {}, "owner": "甲"})"));
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_SLIVER_COIN, VOSignal::TYPE_NAME}));
    for (const double large : {3e9, 1e30}) {
        purse.parse(Record::map({{"coins", large}}));
        EXPECT_EQ(purse.coins(), std::numeric_limits<int>::max());
    }
    heard.take();
    // forget() sends nothing itself, but it makes the next assignment count as a change, even one
    // of 0.
    purse.coins.forget();
    EXPECT_EQ(heard.take(), Codes{});
    purse.coins = 0;
    purse.coins = 0;
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_SLIVER_COIN}) << "the first value after a logout is news";
}

TEST(ValueObject, LargeIdsOfFightersStayApart)
{
    EntityVO fighter;
    for (const double id : {5e9, 5e9 + 1}) {
        fighter.parse(Record::map({{"entityId", id}}));
        EXPECT_EQ(fighter.eID(), Record(id).integer()) << "the hits of a battle refer to this id";
    }
}

TEST(ValueObject, FollowsTheChildItHolds)
{
    // Declared outside the block, so it outlives the holder, which must leave no listener behind
    // on it.
    Purse a;
    auto b = std::make_unique<Purse>();
    {
        Holder holder;
        Heard heard(holder.signal);
        holder.purse = &a;
        holder.purse = &a;
        a.coins = 1;
        EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_SLIVER_COIN}) << "once, though bound twice";
        holder.purse = b.get();
        a.coins = 2;
        b->weight = 2;
        EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_DIAMONDS});
        b.reset();
        EXPECT_FALSE(holder.purse.get());
        holder.purse = nullptr;
        holder.price = &a;
        // The new coins value and the ITEM_COUNT together give one ITEM_CHANGE, and neither comes
        // through under its own code.
        a.coins = 3;
        a.signal.dispatch(VOSignal::TYPE_ITEM_COUNT);
        EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_ITEM_CHANGE});
    }
    EXPECT_FALSE(a.signal.hasListeners()) << "the subscription ends with its holder";
    a.coins = 4;
}

TEST(Property, ShowsAmounts)
{
    // Amounts lose their fraction toward zero, and percentages are cut after two places, so
    // 0.12345 shows 12.34%. In a double 0.29 * 100 falls just below 29, so a plain cut would show
    // 28.99%; the same goes for 0.57.
    const std::tuple<const char*, double, const char*> cases[] = {
        {"armor", 12.9, "12"},     {"armor", 0.5, "0"},          {"armor", -3.7, "-3"},     {"armor", NAN, "0"},
        {"incHp", 0.05, "5.00%"},  {"incHp", 0.12345, "12.34%"}, {"incHp", 0.29, "29.00%"}, {"incHp", 0.57, "57.00%"},
        {"incHp", 1.5, "150.00%"}, {"incHp", NAN, "0.00%"},      {"mainPropValue", 1, ""},  {"decIce", 7, "7"}};
    for (const auto& [key, value, text] : cases) EXPECT_EQ(PropertyType::getAttributeByType(key, value), text) << key << value;
    // Each row must be the one found for its key, have a label of its own and be read from the
    // tables once. The percentage flag has to match the ending of the label, with the one
    // exception named below.
    for (const auto& row : PropertyType::ARR_PROPERTY) {
        EXPECT_EQ(PropertyType::find(row.key), &row);
        EXPECT_EQ(std::ranges::count(tables::attributeKeys(), row.key), 1) << row.key << " is not read from tables";
        EXPECT_EQ(std::ranges::count(PropertyType::ARR_PROPERTY, row.label, &PropertyRow::label), 1) << row.label;
        const bool relative =
            std::ranges::any_of(std::array{"提高", "加成", "减免"}, [&](const char* end) { return row.label.ends_with(end); });
        EXPECT_EQ(row.percentage, relative && row.label != "击杀经验提高") << row.label;
    }

    const auto of = [](const char* key) { return *PropertyFactory::createProperty(key); };
    const PropertyVO attack = of("attackMin"), armorBreak = of("addBreakArmorDamage"), resistBreak = of("addBreakResistDamage");
    EXPECT_EQ(PropertyType::getRunePropertyShowName(&attack, &armorBreak), "攻击");
    EXPECT_EQ(PropertyType::getRunePropertyShowName(&armorBreak, &resistBreak), "破甲值/穿透值");
    EXPECT_EQ(PropertyType::getRunePropertyShowName(nullptr), "");
    std::string shorter;
    for (const char* key : {"addPhysics", "bangRate", "bangDamage"}) {
        const PropertyVO property = of(key);
        shorter += PropertyType::getRunePropertyShowName(&property) + " ";
    }
    EXPECT_EQ(shorter, "全属性伤害 暴击概率 暴击效果 ");
}

TEST(Property, ReadsASetAndMarksWhatTheRecordLacks)
{
    PropertyAllVO all;
    all.parse(json(R"({"name": "甲", "bangRate": [0.1, true], "propDext": 88.7})"));
    EXPECT_TRUE(all.getProperty("bangRate")->upFlag);
    // A plain number changes the value but keeps the flag set by the pair before it. Text counts
    // as far as it is a number, so 1.5x gives 1.5.
    all.parse(json(R"({"bangRate": 0.2, "propStre": "1.5x", "propInte": 7})"));
    EXPECT_EQ(all.getPropertyValue("bangRate"), 0.2);
    EXPECT_TRUE(all.getProperty("bangRate")->upFlag);
    EXPECT_EQ(all.getPropertyValue("propStre"), 1.5);
    // propDext is missing from the second record: it is marked as empty yet keeps its value, shown
    // as +88 further on.
    EXPECT_TRUE(all.getProperty("propDext")->isEmpty);
    EXPECT_EQ(all.getMainPropString(PlayerType::PROF_ATTR_STRE) + all.getMainPropString(PlayerType::PROF_ATTR_DEXT) +
                  all.getMainPropString(PlayerType::PROF_ATTR_INTE),
              "力量 +1敏捷 +88智力 +7");
    EXPECT_EQ(all.getMainPropString(0), "0");
    EXPECT_EQ(all.getPropertyValue("nothing"), 0);
    EXPECT_EQ(all.getPropertyValueString("nothing"), "0");
}

TEST(PlayerType, NamesQualitiesAndSteps)
{
    std::string qualities;
    for (int quality = 0; quality <= 6; ++quality) qualities += PlayerType::formatQuality(quality);
    // Outside 1 to 5 the number minus 5 follows the last colour, so 0 gives -5 and 6 gives 1.
    EXPECT_EQ(qualities, "橙-5白绿蓝紫橙橙1");
    EXPECT_EQ(PlayerType::PROFESSION_NAME(0) + PlayerType::PROFESSION_NAME(11) + PlayerType::PROFESSION_NAME(12) +
                  PlayerType::PROFESSION_NAME(13) + PlayerType::PROFESSION_NAME(14),
              "通用猎魔人圣教军魔法师");
    EXPECT_EQ(PlayerType::formatAwaken(5) + PlayerType::formatAwaken(9), "0阶4阶");
    EXPECT_EQ(ItemType::getStyleByItemQuality(0) + ItemType::getStyleByItemQuality(6), "f14_#fffffff14_#e5cc80");
    EXPECT_EQ(PlayerType::getNameColorByQuality(7, "甲"), "<span class='f12_#e5cc80_tac'>甲</span>");
}

TEST(Setting, SurvivesALogin)
{
    SettingVO setting, next;
    for (int box = 0; const char* key : {"dWhite", "dGreen", "dBlue", "dPurple", "dOrange", "dHero1", "dHero2", "dHero3", "dHero4"}) {
        setting.parse(text("{\"", key, "\": 1}"));
        // The first five boxes stand for type 41 with qualities 1 to 5, the other four for type 42
        // with 1 to 4. The list holds one entry each time, so a key missing from the saved text
        // goes back to off.
        const Record taken = Record::map({{"type", box < 5 ? 41 : 42}, {"quality", box < 5 ? box + 1 : box - 4}});
        EXPECT_EQ(setting.getAutoDepart(), Record::list({taken})) << key;
        next.parse(setting.toString());
        EXPECT_EQ(next.getAutoDepart(), Record::list({taken})) << key;
        ++box;
    }
    Heard heard(setting.signal);
    for (const char* saved : {R"({"music": 0})", "{}", "{}"}) setting.parse(saved);
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_SETTING, VOSignal::TYPE_SETTING})) << "the first values are news too";

    setting.parse(R"({"decLocked": {"5000000001": 1}})");
    EXPECT_EQ(text(setting.getDecLocked(5e9), setting.getDecLocked(5e9 + 1)), "01");
    CapturedLog log;
    setting.parse("{");
    EXPECT_TRUE(log.has("settings cannot be read"));
    EXPECT_TRUE(setting.getDecLocked(5e9 + 1)) << "what cannot be read changes nothing";
}

namespace
{

// A hero's item, a consumable, and the rows of other tables that belong to them.
struct BagCellTest : GameState {
    // The types used below are 41 for ItemPlayer, 42 for ItemHero, 43 for ItemConsume and 45 for
    // ItemRune. Gear score weights exist for level 3 alone: 2 for the main attribute and 0.5 for
    // armor.
    BagCellTest()
        : GameState({{"ItemHero.json", "id name attackMin armor bangRate\n 8 blade 12 0 0.05"},
                     {"ItemConsume.json", "id name quality\n 7 potion 2"},
                     {"ItemPlayer.json", "id name\n 9 helmet"},
                     {"ItemRune.json", "id name\n 10 ruby"},
                     {"ItemSource.json", "id canBuy\n 7 1"},
                     {"ItemGearScore.json", "id mainPropValue armor\n 3 2 0.5"}})
    {
    }
};

}

TEST_F(BagCellTest, KeepsItsItemWhenItIsReadAnew)
{
    BagVO cell;
    Heard heard(cell.signal);
    cell.parse(json(R"({"type": 43, "typeId": 7, "itemId": 900, "itemCount": 0})"));
    EXPECT_EQ(heard.take(), Codes{});
    ItemVO* item = cell.item();
    cell.parse(json(R"({"type": 43, "itemCount": 5, "quality": 3})"));
    EXPECT_EQ(cell.item(), item);
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_ITEM_COUNT});
    // Writes past the cell, which itself last took in 5. Comparing with that 5 would make the next
    // call do nothing and leave 7.
    item->itemCount = 7;
    cell.setItemCount(5);
    EXPECT_EQ(cell.itemCount(), 5) << "what the cell shows counts, not what was last written to it";
}

TEST_F(BagCellTest, OutlivesItsItem)
{
    BagVO cell;
    cell.parse(json(R"({"type": 43, "typeId": 7, "itemId": 900, "itemCount": 5, "quality": 3})"));
    Heard heard(cell.signal);
    const auto kept = cell.share();
    cell.changeItem(nullptr);
    EXPECT_TRUE(cell.empty());
    EXPECT_EQ(cell.typeId(), 7);
    EXPECT_EQ(cell.quality(), 3);
    // An empty cell has a negative id of its own, so two empty cells are not mistaken for one.
    EXPECT_LT(cell.itemId(), 0);
    EXPECT_NE(cell.itemId(), BagVO().itemId());
    kept->itemCount = 9;
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_BAG_ITEM_CHANGE}) << "changes of the removed item are not announced";

    int told = 0;
    cell.parse(json(R"({"type": 41, "typeId": 9})"));
    cell.signal.add(this, [&](int, const Payload&) { told = cell.typeId(); });
    cell.changeItem(kept);
    EXPECT_EQ(told, 7) << "the cell has taken over the new item when it tells of it";
}

TEST_F(BagCellTest, StaysEmptyForAnUnknownKind)
{
    BagVO cell;
    CapturedLog log;
    cell.parse(json(R"({"type": 44, "typeId": 8})"));
    EXPECT_TRUE(cell.empty());
    EXPECT_TRUE(log.has("unknown kind 44"));
}

TEST_F(BagCellTest, ReadsThePlaceAndTheAttributesOfEquipment)
{
    BagVO cell;
    Heard heard(cell.signal);
    cell.parse(json(R"({"type": 41, "typeId": 9, "info": {"pos": 7, "rebuiltCount": 2, "addProp": {"armor": [3, 1], "luck": 1}}})"));
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_ITEM_PLAYER});
    EXPECT_EQ(cell.equipPos, 7);
    EXPECT_EQ(cell.item()->additional().size(), 1u);
    EXPECT_EQ(cell.item()->getAdditionalByKey("armor")->value, 3);
}

TEST_F(BagCellTest, FindsRowsAttributesAndScores)
{
    // With the type id alone, the kind follows from the table that has the row; 11 is in none and
    // gives 0.
    for (const auto& [typeId, type] : {std::pair{7, 43}, {8, 42}, {9, 41}, {10, 45}, {11, 0}}) {
        BagVO reward; // which nobody has yet
        reward.setTypeId(typeId);
        EXPECT_EQ(reward.type(), type) << typeId;
    }
    BagVO cell;
    // Reading the same record twice must not double the attributes; armor is 0 in the row and is
    // left out.
    for (int login = 0; login < 2; ++login) cell.parse(json(R"({"type": 42, "typeId": 8, "info": {"pos": 3}})"));
    ASSERT_EQ(cell.item()->basics().size(), 2u);
    EXPECT_EQ(cell.item()->getBasicsByKey("attackMin")->value, 12);
    EXPECT_EQ(cell.item()->getBasicsByKey("bangRate")->value, 0.05);
    EXPECT_EQ(cell.tbl->getName(), "blade");
    EXPECT_EQ(cell.equipPos, 3);

    cell.parse(json(R"({"type": 43, "typeId": 99, "name": "novelty"})"));
    EXPECT_EQ(cell.item()->eName(), "novelty") << "which only a newer server knows";
    cell.parse(json(R"({"type": 43, "typeId": 7})"));
    EXPECT_EQ(cell.item()->eName(), "potion");
    EXPECT_EQ(dynamic_cast<ItemConsumeVO&>(*cell.item()).source->canBuy, 1);

    cell.parse(json(R"({"type": 41, "level": 3, "info": {"baseProp": {"propDext": 4}, "addProp": {"armor": 3}}})"));
    EXPECT_EQ(cell.gearScore(), 10) << "4 * 2 + 3 * 0.5, rounded up";
    Heard heard(cell.signal);
    auto& equipment = dynamic_cast<ItemPlayerVO&>(*cell.item());
    // An empty record keeps the attributes and sends nothing, but the 5 is stored as rebuiltCount
    // and survives the next call, which gives no count.
    equipment.updateAddProp(Record(), 5);
    EXPECT_EQ(heard.take(), Codes{});
    equipment.updateAddProp(json(R"({"armor": 9})"));
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_EQUIP_GEAR_SCRORE, VOSignal::TYPE_ITEM_PLAYER}));
    EXPECT_EQ(equipment.rebuiltCount(), 5);
    // The score is 4 * 2 + 9 * 0.5 = 12.5, rounded up to 13. Level 2 lies below the first row with
    // weights, so it stays.
    cell.parse(json(R"({"type": 41, "level": 2})"));
    EXPECT_EQ(cell.gearScore(), 13) << "a level without weights keeps it";
    // Level 99 uses the row for level 3: 4 * 2 + 20 * 0.5 = 18, with propDext still 4 from the
    // earlier record.
    cell.parse(json(R"({"type": 41, "level": 99, "info": {"addProp": {"armor": 20}}})"));
    EXPECT_EQ(cell.gearScore(), 18) << "the last weights hold for all levels above";
}

TEST_F(BagCellTest, KeepOneCellForAnItemType)
{
    BagCells cells;
    EXPECT_FALSE(cells.getItemsByTypeId(0));
    // This cell is the same for each request for type 7 and shows a stack of it from the bag; the
    // pointer has to stay valid while stacks come and go.
    BagVO* price = cells.getItemsByTypeId(7);
    const Record record = json(R"({"type": 43, "typeId": 7, "itemCount": 5})");
    BagVO *first = cells.fill(record), *second = cells.fill(record);
    EXPECT_NE(second, first);
    EXPECT_EQ(price->item(), first->item());
    cells.changeItem(*first, nullptr);
    EXPECT_EQ(price->item(), second->item()) << "the next stack";
    EXPECT_EQ(cells.getItemsByTypeId(7), price);
    cells.changeItem(*second, VOFactory::createItem(43)); // of another type
    EXPECT_TRUE(price->empty());
    EXPECT_EQ(cells.fill(record), first);
    EXPECT_EQ(price->item(), first->item());
    EXPECT_FALSE(cells.fill(json(R"({"type": 1, "typeId": 7})")));

    BagVO* last = cells.fill(record);
    // With two cells empty, the next piece goes to first, the one emptied last.
    cells.changeItem(*last, nullptr);
    cells.changeItem(*first, nullptr);
    EXPECT_EQ(cells.fill(record), first) << "a piece that is taken off again returns to its place";
    for (const double id : {5e9, 5e9 + 1}) {
        BagVO* cell = cells.fill(Record::map({{"type", 43}, {"typeId", 7}, {"itemId", id}}));
        EXPECT_EQ(cells.getItem(id), cell) << "large ids stay apart";
        EXPECT_EQ(cell->itemId(), id);
    }
}

TEST_F(BagCellTest, ARewardHasACellForEachColumnThatNamesAnItem)
{
    // An id of 0 names no item and gets no cell, but the counts stay with their columns: 8 gets 5,
    // not 4. The 99 has a cell without being listed in gains().
    const RewardCells reward(tables::Ints<0, 3>{{7, 0, 99, 8}}, tables::Ints<0, 3>{{2, 3, 4, 5}});
    EXPECT_EQ(reward.size(), 3u);
    EXPECT_EQ(reward.gains().json(), R"([{"name":"potion","itemCount":2},{"name":"blade","itemCount":5}])")
        << "nobody knows the name of 99";
    EXPECT_EQ(RewardCells(tables::Ints<0, 3>{{7, 0, 0, 8}}, tables::Ints<0, 3>{{2, 3, 4, 5}}, 1).size(), 1u);
}
