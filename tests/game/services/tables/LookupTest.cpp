/*
 * Checks the lookups that table models offer beyond plain access by number: joins between tables,
 * ranges, prices, opening times and lists for one server. A typical test writes a few files into a
 * TableArchive, gets a model from it and compares the answers. In the short form of a file,
 * semicolons part rows, commas part cells and the first row names the columns; split tables and
 * files that begin with an exclamation mark are given as they are stored. Server day, host and log
 * level are shared, so tests that change them put them back.
 */
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/services/core/Core.h"
#include "game/services/tables/ActivityTables.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/STCDataGet.h"
#include "game/services/tables/SkillTables.h"
#include "game/services/tables/SocialTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"
#include "game/services/tables/TradeTables.h"
#include "support/TableArchive.h"

#include <gtest/gtest.h>

using namespace game::tables;

// Ids overlap here: 1 is a player and a hero item, 2 a hero item and a consumable. The player
// table goes before the hero table, and that before the consumables. Ids 0 and 5 are nowhere and
// give an empty row, which has the name "" but tests false.
TEST(STCDataGet, FindsItemsInWhicheverTableHasThem)
{
    TableArchive archive({{"ItemPlayer.json", "id,name;1,player"},
                          {"ItemHero.json", "id,name;1,hero;2,hero"},
                          {"ItemConsume.json", "id,name;2,consumable;3,consumable"},
                          {"ItemRune.json", "id,name,useFor;4,rune,1"}});
    auto& items = archive.get<STCDataGet>();
    const char* names[] = {"", "player", "hero", "consumable", "rune", ""};
    for (int id = 0; id < 6; ++id) EXPECT_EQ(items.getItemByID(id)->getName(), names[id]);
    EXPECT_FALSE(items.getItemByID(5));
}

// Gift 1 has the item ids 7, 99, 0, 7: filling stops at the 0 in slot 3, so the 7 in slot 4 is not
// taken. Gift 2 has all 20 slots set and shows that filling also ends without an empty one.
TEST(STCDataGet, FillsGiftsUpToTheFirstEmptySlot)
{
    std::string full = "id", cells = "2";
    for (int slot = 1; slot <= 20; ++slot) full += engine::text(",itemId", slot), cells += ",7";
    TableArchive archive({{"ItemPlayer.json", "id"},
                          {"ItemHero.json", "id"},
                          {"ItemConsume.json", "id,name;7,potion"},
                          {"ItemRune.json", "id"},
                          {"Gift.json", full + ",itemNum1,itemNum2;1,7,99,0,7,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,3,4;" + cells},
                          {"InsHellCircle.json", "id,itemId1,itemId2,itemId4,itemId3,itemId5;1,7,7,7;5,7,7,7,7,7;3,7"}});
    const auto gift = archive.get<StcGiftModel>().getItem(1);
    // The second call must not append the items again.
    for (int time = 0; time < 2; ++time) archive.get<STCDataGet>().addTBLGiftItem(*gift);
    ASSERT_EQ(gift->vecItemVO.size(), 2u);
    EXPECT_EQ(gift->vecItemVO[0].row->getName(), "potion");
    // Item 99 is in no table, yet its entry stays, with the count 4 and an empty row.
    EXPECT_EQ(gift->vecItemVO[1].count, 4);
    EXPECT_FALSE(gift->vecItemVO[1].row);
    EXPECT_EQ(gift->getItemNum(), 3);
    const auto large = archive.get<StcGiftModel>().getItem(2);
    archive.get<STCDataGet>().addTBLGiftItem(*large);
    EXPECT_EQ(large->vecItemVO.size(), 20u);

    auto& circle = archive.get<StcInsHellCircleModel>();
    // maxID is still 0 before getMaxIDItem() is called. The row which that call gives is 3,
    // although id 5 is larger.
    EXPECT_EQ(circle.maxID, 0);
    EXPECT_EQ(circle.getMaxIDItem()->id, 3); // the last row of the file
    // The file puts itemId4 before itemId3, so row 1 sets slots 1, 2 and 4 and leaves 3 empty.
    // Filling goes by slot number and ends at that gap; row 5 has no gap and gets slot 4.
    archive.get<STCDataGet>().addTBLHellCircleVO(*circle.getItem(1));
    EXPECT_TRUE(circle.getItem(1)->itemVO[2]);
    EXPECT_FALSE(circle.getItem(1)->itemVO[4]);
    archive.get<STCDataGet>().addTBLHellCircleVO(*circle.getItem(5));
    EXPECT_TRUE(circle.getItem(5)->itemVO[4]);
}

// The kind of a constant decides how its value is read. An integer is cut, 5.9 to 5, and is 0 if
// absent. A real number may stand in quotes and is NaN if absent or unreadable. A time is
// multiplied by 1000, so 10 gives 10000.
TEST(StcConstDefineModel, ReadsEachConstantByItsKind)
{
    TableArchive archive(
        {{"DefineConst.json", R"({"HeroQualityLimit": 5.9, "ExpPotion2ExpValue": "12.5", "FirstBagNum": "x", "MaxVipLevel": "7",
        "TempActivityDeadLine01": 10, "EquipQualityPropValRate_1": 0.2, "EquipQualityPropValRate_6": 0.9,
        "GrowUpLimit": [{"growUpId": 1, "limitLevel": 2}, {"growUpId": 1, "limitLevel": 3}], "chatLevelLimit": 9})"}});
    auto& constants = archive.get<StcConstDefineModel>();
    EXPECT_EQ(constants.heroQualityLimit(), 5);
    EXPECT_EQ(constants.heroStarLimit(), 0);
    EXPECT_EQ(constants.ExpPotion2ExpValue(), 12.5);
    EXPECT_TRUE(std::isnan(constants.ExpPotion1ExpValue()));
    EXPECT_TRUE(std::isnan(constants.firstBagNum()));
    EXPECT_EQ(constants.maxVipLevel(), 7);
    EXPECT_EQ(constants.tempActivityDeadLine01(), 10000);
    // The argument completes the key: 6 reads EquipQualityPropValRate_6, and 7, which the file
    // lacks, gives 0.
    EXPECT_EQ(constants.equipQualityPropValRate(1), 0.2);
    EXPECT_EQ(constants.equipQualityPropValRate(6), 0.9);
    EXPECT_EQ(constants.equipQualityPropValRate(7), 0);
    // A growUpId that comes twice keeps its last limit, here 3.
    EXPECT_EQ(constants.dicGrowUpLimit(), (std::map<int, int>{{1, 3}}));
    EXPECT_EQ(constants.chatLevelLimit(), 9);
}

TEST(StcConstDefineModel, AListThatIsNoneIsEmpty)
{
    engine::CapturedLog log;
    TableArchive archive({{"DefineConst.json", R"({"Recharge": 5, "ArtifactUpgradeStep": [10, 20]})"}});
    auto& constants = archive.get<StcConstDefineModel>();
    EXPECT_TRUE(constants.arrRecharge().empty());
    EXPECT_TRUE(log.has("Recharge is no list"));
    EXPECT_EQ(constants.artifactUpgradeStep(), (std::vector<int>{10, 20})) << "the others are not affected";
}

// Each list macro calls X for its constants, and X turns accessor and key into a pair of strings.
// Names that differ by more than case are collected in the order of the lists, so a new constant
// of that sort has to be added to the expected string.
TEST(StcConstDefineModel, AllButTwoConstantsAreCalledAsInTheFile)
{
    // clang-format off
#define X(name, key) {#name, #key},
    const std::pair<std::string, std::string> names[] = {REAL_CONSTANTS(X) TIME_CONSTANTS(X) INTEGER_CONSTANTS(X) LIST_CONSTANTS(X)};
#undef X
    // clang-format on
    std::string renamed;
    for (const auto& [name, key] : names)
        if (strcasecmp(name.c_str(), key.c_str())) renamed += name + " ";
    EXPECT_EQ(renamed, "saviorTowerFightLevelLimit arrRecharge ");
}

TEST(StcASConfigModel, AnswersWithAndWithoutItsTable)
{
    // Without the table the feature counts as open. This has to run before archive.get below: once
    // the table is loaded, a feature without a row, such as 9, is no longer in its open time.
    EXPECT_TRUE(StcASConfigModel::isOpen(10) && StcASConfigModel::isOpenTime(10) && !StcASConfigModel::isClose(10));
    TableArchive archive({{"AsConfig.json", "id,isOpen,openTime;1,1,3;2,0,1;3,2,1"}});
    archive.get<StcASConfigModel>();
    const auto noDay = StcASConfigModel::serverDay;
    const struct {
        double (*day)();
        int feature;
        bool isOpen, isClose, isOpenTime;
    } cases[] = {
        {[] { return 2.0; }, 1, false, true, false},
        {[] { return 3.0; }, 1, true, false, true},
        {[] { return 3.0; }, 2, false, true, false},
        {[] { return 3.0; }, 3, false, false, false},
        {[] { return 3.0; }, 9, true, false, false},
        {noDay, 1, false, false, false},
        {noDay, 2, false, true, false},
    };
    // Feature 1 opens on day 3, so day 2 closes it. Feature 2 has isOpen 0 and is closed in both
    // of its cases; feature 3 has isOpen 2 and is neither open nor closed. With the day function
    // found at the start, feature 1 is neither as well.
    for (const auto& c : cases) {
        StcASConfigModel::serverDay = c.day;
        EXPECT_EQ(StcASConfigModel::isOpen(c.feature), c.isOpen) << c.feature;
        EXPECT_EQ(StcASConfigModel::isClose(c.feature), c.isClose) << c.feature;
        EXPECT_EQ(StcASConfigModel::isOpenTime(c.feature), c.isOpenTime) << c.feature;
    }
    // serverDay is static and would go on answering for later tests in the same process.
    StcASConfigModel::serverDay = noDay;
}

// useFor gives the slot, and the slot decides which attributes a rune lists, not the cells that
// are filled: rune 11 has no attribute cell and still lists propEndu. Slot 9 has no attributes.
TEST(ItemTables, RunesHaveTheAttributesOfTheirSlot)
{
    TableArchive archive(
        {{"ItemRune.json", "id,useFor,runeLevel,attackMin,attackMax,addPhysics,addBreakResistDamage;21,2,3,10,20,0,0;61,6,1,0,0,0.5,0;"
                           "31,3,2,0,0,0,7;91,9,1,0,0,0,0;11,1;41,4;51,5;71,7;81,8"}});
    auto& runes = archive.get<StcItemRuneModel>();
    const auto attack = runes.getItemByPosAndLevel(2, 3);
    EXPECT_EQ(attack->pos, 997);
    EXPECT_EQ(attack->sortType, 21);
    EXPECT_EQ(attack->property1->value, 10);
    EXPECT_EQ(attack->property2->value, 20);
    // attackMin and attackMax fill property1 and property2 but form one entry of the list.
    EXPECT_EQ(attack->vecProperty.size(), 1u);
    EXPECT_EQ(runes.getItem(61)->vecProperty.size(), 6u);
    EXPECT_EQ(runes.getItem(61)->property1->value, 0.5);
    EXPECT_FALSE(runes.getItem(61)->property2);
    EXPECT_EQ(runes.getItem(31)->property2->key, "addBreakResistDamage");
    std::string named, listed;
    for (int slot = 1; slot <= 8; ++slot) {
        const auto rune = runes.getItem(slot * 10 + 1);
        named += engine::text(rune->property1->key, " ");
        listed += std::to_string(rune->vecProperty.size());
    }
    // One digit for each slot from 1 to 8: slots 3 and 4 list two attributes, slot 6 lists six,
    // the others one.
    EXPECT_EQ(listed, "11221611");
    EXPECT_EQ(named, "propEndu attackMin addBreakArmorDamage decBreakArmorDamage realDamage addPhysics bangRate bangDamage ");
    EXPECT_FALSE(runes.getItem(91)->property1 || !runes.getItem(91)->vecProperty.empty());
}

TEST(ItemTables, RangesAndGearScores)
{
    TableArchive archive(
        {{"ItemPlayerValue.json", "id,mainPropValue,armor;1,10-20,5"}, {"ItemGearScore.json", "id,mainPropValue,armor;1,1.5,0.3"}});
    const auto values = archive.get<StcItemPlayerValueModel>().getItem(1);
    // The file has no column propDext, so its range comes from mainPropValue, 10-20. The share 0.5
    // then gives 10 + (20 - 10) * 0.5 = 15 as the upper bound, and the share 0 leaves 10.
    EXPECT_EQ(values->getMinAndMax("propDext").max, 20);
    EXPECT_EQ(values->getRangeNumber("10-20", 0.5).max, 15);
    EXPECT_EQ(values->getRangeNumber("0.002-0.018", 1).max, 0.018);
    EXPECT_EQ(values->getRangeNumber("10-20", 0).max, 10);
    EXPECT_EQ(values->getMinAndMax("armor").min, 5);
    // A single number is a lower bound without an upper one, so callers must be ready for NaN.
    EXPECT_TRUE(std::isnan(values->getMinAndMax("armor").max));
    EXPECT_TRUE(std::isnan(values->getMinAndMax("realDamage").min));

    const auto weights = archive.get<StcItemGearScoreModel>().getItem(1);
    const Properties additional = {{"propStre", 10}},
                     basic = {{"armor", 4}, {"incHp", 1000}, {"realDamage", 9}, {"armor", NAN}}; // two without a weight
    // propStre is weighed by mainPropValue, 10 * 1.5 = 15, and armor gives 4 * 0.3 = 1.2. The 16.2
    // comes out as 17, so fractions go up. Entries without a weight and the NaN add nothing.
    EXPECT_EQ(StcItemGearScoreModel::calcGearScore(*weights, additional, basic), 17);
    EXPECT_EQ(StcItemGearScoreModel::calcGearScore(*weights, Properties()), 0);
}

TEST(SkillTable, SpeaksInWordsAndPricesByBands)
{
    TBLSkillBaseVO skill;
    EXPECT_EQ(skill.getSkillType(), "未知的的类型");
    EXPECT_EQ(skill.getHurtType(), "治疗");
    skill.attackType = 7, skill.skillType = 3, skill.attackStanceType = 1;
    EXPECT_EQ(skill.getHurtType() + skill.getSkillType() + skill.getTarget(), "无效的状态类随机前后排");
    // Buff 7 has no name and gives an empty string, so the joined text is that of buff 6.
    EXPECT_EQ(TBLSkillBaseVO::getBuffName(6) + TBLSkillBaseVO::getBuffName(7), "易伤");
    std::string words;
    // Runs one code through four name functions at once. Codes above 3 have no skill type or
    // target, so the words for unknown appear from the fourth group on.
    for (int code = 1; code <= 6; ++code) {
        skill.attackType = skill.skillType = skill.attackStanceType = code;
        words += skill.getHurtType() + skill.getSkillType() + skill.getTarget() + TBLSkillBaseVO::getBuffName(code) + " ";
    }
    EXPECT_EQ(words, "物理伤害伤害类随机前后排定身 冰霜伤害治疗类优先前排沉默 火焰伤害状态类优先后排魅惑 "
                     "雷电伤害未知的的类型未知的混乱 毒素伤害未知的的类型未知的虚弱 神圣伤害未知的的类型未知的易伤 ");
    // Band 0 costs 1000 plus 1 for each level, band 1 costs 2000 plus 2. Level 70 is the last of
    // band 0 and gives 1070; level 71 gives 2000 + 142.
    for (int band = 0; band < 20; ++band) skill.upgradeCoin_.cells[band] = 1000 * (band + 1), skill.incUpgradeCoin_.cells[band] = band + 1;
    EXPECT_EQ(skill.getUpgradeCoin(70), 1000 + 70);
    EXPECT_EQ(skill.getUpgradeCoin(71), 2000 + 2 * 71);
    TBLSkillBaseVO dear;
    // The cells begin with slot number first, so slot 1 lies at 1 - first. 100'000'000 * 70 does
    // not fit into 32 bits, but the price has to hold it.
    dear.incUpgradeCoin_.cells[1 - dear.incUpgradeCoin_.first] = 100'000'000;
    EXPECT_EQ(dear.getUpgradeCoin(70), 7'000'000'000);
}

TEST(GrowUpTables, GiveWhatALevelBrings)
{
    TableArchive archive({{"growupplayer/player_index", "gi|^|lv|^|pe|^|mi|^|ma|^|xx|^|sd|^|propInte>!<c>k<1011"},
                          {"growupplayer/c", "101|^|1|^|0|^||^|15|^|7|^|words|^|3"},
                          {"growuphero/hero_index", "growUpId|^|level|^|armor|^|propStre|^|xx>!<c>k<1011"},
                          {"growuphero/c", "101|^|01|^|0.0|^|5|^|7"},
                          {"GrowUpAssist.json", "growUpId,level,needGrowUpId12;400,05,412"}});
    // The note about an unknown column needs the level DEBUG, which is set back once the table has
    // been read.
    engine::Log::setLowest(engine::Log::DEBUG);
    engine::CapturedLog log;
    const auto player = archive.get<StcGrowUpPropPlayerModel>().getItemVO(101, "0"); // reads as level 1
    engine::Log::setLowest(engine::Log::INFO);
    EXPECT_TRUE(log.has("growupplayer/player_index xx")) << "a column that nobody knows";
    EXPECT_EQ(player->skillDesc, "words");
    ASSERT_EQ(player->vecProp.size(), 1u);
    EXPECT_EQ(player->getProperty("attackMax")->value, 15);
    EXPECT_FALSE(player->getProperty("ma"));
    const auto hero = archive.get<StcGrowUpPropHeroModel>().getItemVO(101, 0);
    // The hero list keeps a 0: armor has the cell 0.0 and still comes first. The level 01 in the
    // file is found as 1.
    ASSERT_EQ(hero->vecProp.size(), 2u);
    EXPECT_EQ(hero->vecProp[0].key, "armor"); // in the order of the file
    EXPECT_EQ(hero->vecProp[0].value, 0);
    // This table goes by the text of the level: 05 finds the row, the number 5 does not.
    EXPECT_EQ(archive.get<StcGrowUpAssistModel>().getItem(400, "05")->needGrowUpId[12], 412);
    EXPECT_FALSE(archive.get<StcGrowUpAssistModel>().getItem(400, 5));
}

// Columns and cells are built in step, one short name and one value of 1 each, so that none is
// left out for being 0. The result shows the long names in column order.
TEST(GrowUpTables, KnowTheShortNamesOfTheAttributes)
{
    std::string names, cells, given;
    for (const char* name : {"ph", "ic", "fi", "fl", "po", "ho", "sp", "he", "rd", "ab", "aa", "da", "ar", "dr"})
        names += engine::text("|^|", name), cells += "|^|1";
    TableArchive archive({{"growupplayer/player_index", "gi|^|lv" + names + ">!<c>k<1011"}, {"growupplayer/c", "101|^|1" + cells}});
    for (const auto& property : archive.get<StcGrowUpPropPlayerModel>().getItemVO(101, 1)->vecProp)
        given += engine::text(property.key, " ");
    EXPECT_EQ(given, "addPhysics addIce addFire addFlash addPoison addHoly addSpriteDamage addHeadDamage realDamage addAbsBangDamage "
                     "addBreakArmorDamage decBreakArmorDamage addBreakResistDamage decBreakResistDamage ");
}

// The index has two column lists, for activities and for boxes, and then the chunks: c with the
// activities 1 and 2, d with 4. Within a chunk, >#< parts the activities, >%< parts an activity
// from its boxes and >$< one box from the next.
TEST(ActivityTables, BringTheBoxesOfTheirChunk)
{
    TableArchive archive(
        {{"activity/activity_index", "id|^|boxId1|^|boxId20>!<id|^|at|^|tv|^|p4|^|i10|^|targetVal|^|n10|^|tb|^|te>!<c>k<1|^|2>v<d>k<4"},
         {"activity/d", "4|^|13>%<13|^|5|^|8"},
         {"activity/c", "1|^|11|^|12>%<11|^|6|^|100|^|30|^|7|^|9|^|3|^|20|^|21>$<12|^|5|^|100|^|30>#<2>#<>#<3>%<"}});
    auto& boxes = archive.get<StcActiveDetailModel>();
    // Box 11 is unknown until an activity of its chunk is read. Asking for activity 2 loads chunk
    // c, and with it the boxes of activity 1.
    EXPECT_FALSE(boxes.getItem(11));
    EXPECT_TRUE(archive.get<StcActiveListModel>().getItem(2));
    EXPECT_EQ(archive.get<StcActiveListModel>().getItem(1)->boxId[20], 12);
    // In box 11, at is 6 and p4 is taken from tv: 100 - 30 = 70; the 9 in the column targetVal
    // does not count. In box 12, at is 5 and the 100 stays whole.
    EXPECT_EQ(boxes.getItem(11)->targetVal, 70);
    EXPECT_EQ(boxes.getItem(11)->itemId[10], 7);
    EXPECT_EQ(engine::text(boxes.getItem(11)->itemNum[10], boxes.getItem(11)->tmStatBegin, boxes.getItem(11)->tmStatEnd), "32021");
    EXPECT_EQ(boxes.getItem(12)->targetVal, 100);
    // Box 13 is still missing here; it comes when activity 4 loads chunk d.
    EXPECT_EQ(boxes.allRows().size(), 2u);
    EXPECT_TRUE(archive.get<StcActiveListModel>().getItem(4));
    EXPECT_EQ(boxes.getItem(13)->targetVal, 8);
}

// Stars are compared as numbers: card 22 has 10 and 9 and is listed with 9, while as text 10 would
// come first. A card appears once, however many rows it has.
TEST(HeroTables, ListEachCardAtItsLowestStar)
{
    TableArchive archive({{"PropHeroStar.json", "heroCardId,heroStar;21,3;21,1;22,10;21,10;22,9"},
                          {"PropHeroDevilFruit.json", "id,heroId,upperLimit5;1,21,50;2,22,5;3,21,9"}});
    const auto& all = archive.get<StcPropHeroStarModel>().getAllHeros();
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0]->heroStar, 1);
    EXPECT_EQ(all[1]->heroStar, 9);
    const auto& fruits = archive.get<StcHeroDevilFruitModel>().getTBLListByHeroID("21");
    ASSERT_EQ(fruits.size(), 2u);
    EXPECT_EQ(fruits[0]->upperLimit[5], 50);
    EXPECT_EQ(fruits[0]->upperLimit[15], 0); // no such column
    EXPECT_TRUE(archive.get<StcHeroDevilFruitModel>().getTBLListByHeroID(99).empty());
}

// Keeps the shared hostId and puts it back at the end of the scope, also when a fatal assertion
// leaves the test early.
struct HostId {
    std::string before = game::Core::params.hostId;
    ~HostId() { game::Core::params.hostId = before; }
};

TEST(HostLists, GoByTheServerChosenNow)
{
    const HostId restored;
    // Their cells contain ";" and ",", which the short form of a table uses itself, so the files are written as they are.
    TableArchive archive(
        {{"ItemExchange.json", "!1|^|0|&|2|^|3-5,7|&|3|^||&|4|^|4,9-3|&|5|^|1-2-3|&|6|^|1-2000000000|&|[\"id\",\"showTabs\"]"},
         {"RankType.json",
          "!a|^|2|^|1-10,15|^|101-102|^|201|&|b|^|1|^|9|^|5|^|6|&|d|^|2|^|0|^|7|^|8|&|[\"rankName\",\"loopNum\",\"rewardRegion1\",\"rewardIndex1\",\"rewardIndex2\"]"}});
    // The host is set on the loaded table, so getCanShowTab() has to look at it on each call.
    const auto shown = [&](const char* host) {
        game::Core::params.hostId = host;
        std::string all;
        for (const auto& offer : archive.get<StcItemExchangeModel>().getAllItems())
            if (offer.getCanShowTab()) all += std::to_string(offer.id);
        return all;
    };
    engine::CapturedLog log;
    // Offer 1 has 0 and is for all servers, 2 has 3-5,7 and 6 has a wide range. Offer 3 is empty
    // and not shown. The bad part 9-3 spoils the whole list of offer 4, so host 4 does not see it
    // although 4 is named; 1-2-3 spoils offer 5.
    for (const char* host : {"3", "4", "5"}) EXPECT_EQ(shown(host), "126") << host;
    EXPECT_EQ(shown("7"), "126");
    // 07 is not taken for 7: the offers with ranges drop out and the one for all servers stays.
    EXPECT_EQ(shown("07"), "1");
    EXPECT_EQ(shown("8"), "16");
    EXPECT_TRUE(log.has("\"9-3\"") && log.has("\"1-2-3\""));

    const auto rewards = [&](const char* rank, const char* host) {
        game::Core::params.hostId = host;
        return archive.get<StcRankTypeModel>().getTBLVOByName(rank)->getReward();
    };
    // Host 15 is in the first region of rank a, 1-10,15, and gets 101-102 written out as single
    // numbers. Host 11 is outside and gets the second set.
    EXPECT_EQ(rewards("a", "15"), (std::vector<std::string>{"101", "102"}));
    EXPECT_EQ(rewards("a", "11"), std::vector<std::string>{"201"});
    // Host 11 is outside region 9 too, but loopNum is 1, so the first set is also the last and the
    // 6 is not used.
    EXPECT_EQ(rewards("b", "11"), std::vector<std::string>{"5"});
    EXPECT_EQ(rewards("d", "11"), std::vector<std::string>{"7"}) << "0 stands for all servers";
    EXPECT_TRUE(rewards("c", "11").empty());
}

// week0Open is Sunday, which the text names last. The file has week3Open before week2Open, so the
// order of the days must not come from the columns.
TEST(InstanceTables, TellWhenTheyOpen)
{
    TableArchive archive(
        {{"InstanceTemporary.json", "id,openTime,closeTime,week0Open,week1Open,week3Open,week2Open,week4Open,week5Open,week6Open;"
                                    "1,930,945,1,1,1;2,0,2400,0,0,0;3,2000,800,0,2,0;4,0,0,0,0,0,1,0,1,0;5,0,0,0,0,0,0,1,0,1"}});
    auto& instances = archive.get<StcInsTemporaryModel>();
    EXPECT_EQ(instances.getItemVO(1)->openDay, "周一、周三、周日");
    EXPECT_EQ(instances.getItemVO(4)->openDay + " " + instances.getItemVO(5)->openDay, "周二、周五 周四、周六");
    EXPECT_EQ(instances.getItemVO(1)->strOpenTime, "09:30-09:45");
    // Times are hours * 100 + minutes, so 930 is 09:30. Both bounds are excluded: 9:31 is the
    // first open minute.
    EXPECT_FALSE(instances.getItemVO(1)->isOpenTime(9, 30) || instances.getItemVO(1)->isOpenTime(9, 45));
    EXPECT_TRUE(instances.getItemVO(1)->isOpenTime(9, 31));
    EXPECT_EQ(instances.getItemVO(2)->openDay + instances.getItemVO(2)->strOpenTime, "00:00-24:00");
    EXPECT_TRUE(instances.getItemVO(2)->isOpenTime(23, 59));
    // With the bounds 0 and 2400, midnight itself is outside. The bounds 2000 and 800 do not reach
    // over midnight, so 21:00 is closed.
    EXPECT_FALSE(instances.getItemVO(2)->isOpenTime(0, 0) || instances.getItemVO(3)->isOpenTime(21, 0));
}

// getAreaDataByPower() takes the map with the highest power that does not exceed the given one:
// 999 gives 1001, 1000 already gives 1002. getNextAreaDataByPower() wants a strictly higher power,
// so 1000 gives 2001 and 5000 gives none.
TEST(InstanceTables, FindMapsByThePowerThatTheyAskFor)
{
    TableArchive archive({{"AreaData.json", "id,power,mapName;2001,5000,c;1001,0,a;1002,1000,b;1003"}});
    auto& maps = archive.get<StcAreaDataModel>();
    EXPECT_EQ(maps.getAreaDataByPower(999)->id, 1001);
    EXPECT_EQ(maps.getAreaDataByPower(1000)->id, 1002);
    EXPECT_EQ(maps.getNextAreaDataByPower(1000)->id, 2001);
    EXPECT_FALSE(maps.getNextAreaDataByPower(5000));
    EXPECT_FALSE(maps.getAreaDataByPower(-1));
}

TEST(InstanceTables, ListMapsInTheirOrder)
{
    TableArchive archive({{"AreaData.json", "id,power,mapName;2001,5000,c;1001,0,a;1002,1000,b;1003"}});
    auto& maps = archive.get<StcAreaDataModel>();
    // The index is no position in getAllMapList(): 2001 leads that list, as it leads the file, but
    // has the index 2.
    EXPECT_EQ(maps.getIndexByID(2001), 2);
    EXPECT_EQ(maps.getIndexByID(9), -1);
    EXPECT_EQ(maps.getMapListByKindType(1).size(), 3u);
    EXPECT_TRUE(maps.getMapListByKindType("3").empty());
    EXPECT_EQ(maps.getAllMapList()[0].name, "c.2001");
}

// A row serves the peak levels up to its own: 0 gets row 10, 11 gets row 20 and 100 still gets row
// 100. Above the last row there is no enemy.
TEST(InstanceTables, FindThePersonalEnemyOfAPeakLevelAndProfession)
{
    TableArchive archive({{"InsHeartDevil.json", "fightPeakLevel,fightProfession,skinID;10,12,1;20,13,2;100,11,3"}});
    auto& enemies = archive.get<StcInsHeartDevilModel>();
    EXPECT_EQ(enemies.getItem(0, 12)->skinID, 1);
    EXPECT_EQ(enemies.getItem(11, 13)->skinID, 2);
    EXPECT_EQ(enemies.getItem(100, 11)->skinID, 3);
    EXPECT_FALSE(enemies.getItem(101, 11));
}

// Temple 1 is joined to mob type 7 by id; temple 2 asks for 8, which the file lacks, and gets an
// empty row. Of two rows with one name the last is found, hence the new icon.
TEST(InstanceTables, FindBossesAndFloors)
{
    TableArchive archive({{"InsFaithTemple.json", "id,mobType;1,7;2,8"},
                          {"PropMobType.json", "id,name,icon;7,wolf,old;9,wolf,new"},
                          {"InsSaviorTower.json", "id,farmId6;1,800001"},
                          {"InsEmeraldDream.json", "id,mobId5;3,1;1,2;2,3"}});
    EXPECT_EQ(archive.get<StcFaithTempleModel>().getTBLVO(1)->mobTypeVO->icon, "old");
    EXPECT_FALSE(archive.get<StcFaithTempleModel>().getTBLVO(2)->mobTypeVO);
    EXPECT_EQ(archive.get<StcPropMobTypeModel>().getTBLVOByName("wolf")->icon, "new");
    // The list is sorted by id: 3 is first in the file and last here.
    EXPECT_EQ(archive.get<StcEmeraldDreamModel>().getAllVO()[2].id, 3);
    EXPECT_EQ(archive.get<StcEmeraldDreamModel>().getItemVO(2)->mobId[5], 3);
    EXPECT_EQ(archive.get<StcInsSaviorTowerModel>().getItem(1)->farmId[6], 800001);
}

// Rank 1 gets numMax and each further rank numInterval less, but not below numMin: rank 10 gives
// 100 - 9 * 5 = 55. Ranks below 1 get 0, and the largest int must not overflow on its way to 20.
TEST(RewardTables, CountByRankAndGiftsByLevel)
{
    TBLRankRewardVO reward;
    reward.numMax = 100, reward.numMin = 20, reward.numInterval = 5;
    const std::pair<int, int> counts[] = {{-1, 0}, {0, 0}, {1, 100}, {10, 55}, {11, 50}, {100, 20}, {std::numeric_limits<int>::max(), 20}};
    for (const auto& [rank, count] : counts) EXPECT_EQ(reward.getCount(rank), count) << rank;
    EXPECT_EQ(StcGiftModel::getLevel("14") * 100 + StcGiftModel::getLevel("18"), 4000);
    EXPECT_EQ(StcGiftModel::giftLevel(8) + StcGiftModel::giftLevel(9) + StcGiftModel::giftVIP(20) + StcGiftModel::giftVIP(0), "1060");
    EXPECT_EQ(StcGiftModel::giftLevel(0) + StcGiftModel::giftLevel(1) + StcGiftModel::giftVIP(21) + StcGiftModel::giftVIP(1), "341");
}

// Item 5 is in box 108 twice. The lookup by box and item gives the later row, while the list of
// the box keeps all three.
TEST(RewardTables, BoxesKeepTheOrderOfTheFile)
{
    TableArchive archive({{"TreasureBox.json", "boxId,itemId,itemNum;108,5,1;108,4,2;108,5,3"}});
    auto& boxes = archive.get<StcTreasureBoxModel>();
    EXPECT_EQ(boxes.getItem("108", "5")->itemNum, 3);
    ASSERT_EQ(boxes.getItemsByBoxID(108).size(), 3u);
    EXPECT_EQ(boxes.getItemsByBoxID(108)[0]->itemNum, 1);
    EXPECT_TRUE(boxes.getItemsByBoxID(999).empty());
}

TEST(PlayerTables, AnswerForLevelsAndSkins)
{
    TableArchive archive({{"VipDetail.json", "id,bagNumLimit,limitItemId1,limitItemUseCount1,quickFarmTickets;0,120,7,2,1;1,40,0,0,4"},
                          {"PropPlayerSkinStar.json", "id,skinId,level;1,3,15;2,31,5"},
                          {"PropPlayerPeak.json", "id,page;1,1;2,3;3,2"},
                          {"Artifact.json", "id,growUpId;1,501"}});
    auto& vip = archive.get<StcVIPDetailModel>();
    // The highest limit in the table counts, even though level 1 has only 40.
    EXPECT_EQ(vip.getMaxBagNum(), 120);
    // Item 7 may be used 2 times and item 8, which has no limit here, gives -1: 2 * 10 - 1 = 19.
    EXPECT_EQ(vip.getVipDetail(0)->testItem(7) * 10 + vip.getVipDetail(0)->testItem(8), 19);
    EXPECT_EQ(vip.getQuickBattleCount(1) + vip.getQuickBattleCount(30), 4);
    // Skin 3 at level 15 and skin 31 at level 5 both join to 315, so a key without a separator
    // would mix them up.
    EXPECT_EQ(archive.get<StcPlayerSkinStarModel>().getItemByLevel(3, 15)->id, 1);
    EXPECT_EQ(archive.get<StcPlayerSkinStarModel>().getItemByLevel(31, 5)->id, 2);
    auto& peak = archive.get<StcPropPlayerPeakModel>();
    EXPECT_EQ(peak.attack().size() * 100 + peak.damage().size() * 10 + peak.all().size(), 113u);
    EXPECT_EQ(archive.get<StcArtifactTBLModel>().getItemVO(501)->id, 1);
}

// stringIndex lists line numbers, and 3-5,9 becomes 3, 4, 5, 9. A single 0 means no bubble,
// whereas the reversed 5-3 gives a bubble without lines.
TEST(SocialTables, TalkNamesItsLines)
{
    TableArchive archive(
        {{"talkList.json", "!1|^|2|^|3-5,9|&|2|^|2|^|0|&|3|^|2|^|5-3|&|4|^|2|^|7,1-2000000000|&|[\"id\",\"mapId\",\"stringIndex\"]"}});
    auto& talk = archive.get<StcDialogueListModel>();
    engine::CapturedLog log;
    EXPECT_EQ(talk.getItem(1, 2)->arrTalkIndex, (std::vector<std::string>{"3", "4", "5", "9"}));
    EXPECT_TRUE(talk.getItem(3, 2)->showBubble && talk.getItem(3, 2)->arrTalkIndex.empty());
    EXPECT_FALSE(talk.getItem(2, 2)->showBubble);
    // The range up to two billion is refused with a log line, while the 7 before it stays.
    EXPECT_EQ(talk.getItem(4, 2)->arrTalkIndex.size(), 1u);
    EXPECT_TRUE(log.has("too many lines"));
}
