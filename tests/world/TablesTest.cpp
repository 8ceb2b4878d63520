// The sample world's tables as the client reads them: each row that another row or the code refers to must exist.
#include "builder/TableText.h"
#include "engine/base/Log.h"
#include "game/mirror/state/PropertyType.h"
#include "game/services/tables/ActivityTables.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/STCDataGet.h"
#include "game/services/tables/SkillTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"
#include "game/services/tables/TradeTables.h"
#include "support/TableArchive.h"

#include <gtest/gtest.h>

using namespace game::tables;

namespace
{

// Converts the sample world's tables once, at the first call, and hands out the same list
// afterwards. The fixture keeps a reference to it, which stays valid because the list is static.
const std::vector<engine::Zip::File>& sampleFiles()
{
    static const auto files = [] {
        world::Tables sources(std::string(WORLD) + "/tables");
        std::vector<engine::Zip::File> all;
        for (auto& [name, bytes] : world::tableFiles(std::string(WORLD) + "/tables", sources)) all.push_back({name, bytes});
        return all;
    }();
    return files;
}

// Gives a test the sample tables through the models that the client uses. The archive starts out
// empty; the constructor then packs the files and puts them in as the zip that the models read.
// TearDown() wants the log to be empty, so a test that provokes log lines has to capture them
// itself.
struct SampleTables : testing::Test {
    const std::vector<engine::Zip::File>& files = sampleFiles();
    TableArchive archive{{}};
    engine::CapturedLog log;

    SampleTables()
    {
        game::resources::TBLZipModel::inst().zip = engine::Zip(engine::Zip::pack(files), "sample");
        archive.get<StcActiveListModel>().allRows(); // reading these rows fills StcActiveDetailModel as well
    }
    void TearDown() override { EXPECT_EQ(log.lines(), ""); }

    template<class T>
    T& get()
    {
        return archive.get<T>();
    }
    // Every number from the first to the last must find a row.
    template<class F>
    void all(const char* what, int first, int last, F&& find)
    {
        // Both ends belong to the range. What find returns, a pointer or a truth value, only has
        // to convert to bool; a miss is reported and the search goes on.
        for (int id = first; id <= last; ++id) EXPECT_TRUE(find(id)) << what << " " << id;
    }
};

// What the ids in a column refer to, by the column's name without its number.
enum Named { ITEM, SKILL, MONSTER, TIP, LINE, RECIPE };
// The keys lack only the number at the end, so needItem1TypeId and needItem2TypeId need an entry
// each.
const std::map<std::string, Named, std::less<>> NAMES = {
    {"itemId", ITEM},      {"equipId", ITEM},         {"upgradeStarItemId", ITEM},
    {"srcItemId", ITEM},   {"destItemId", ITEM},      {"showItemId", ITEM},
    {"costItemId", ITEM},  {"typeId", ITEM},          {"serversFdId", ITEM},
    {"fdId", ITEM},        {"farmId", ITEM},          {"totalPrizeId", ITEM},
    {"limitItemId", ITEM}, {"needItem1TypeId", ITEM}, {"needItem2TypeId", ITEM},
    {"skillIdA", SKILL},   {"skillIdQ", SKILL},       {"skillIdW", SKILL},
    {"skillIdE", SKILL},   {"skillIdR", SKILL},       {"mobId", MONSTER},
    {"mobType", MONSTER},  {"uitipsid", TIP},         {"tips", TIP},
    {"growUpId", LINE},    {"needGrowUpId", LINE},    {"itemComposeId", RECIPE},
};

}

// Goes through the columns of the tables, tells from a column's name what its ids refer to, and
// asks the model concerned for each id. A new column with references stays unchecked until NAMES
// has its name.
TEST_F(SampleTables, NameOnlyWhatIsThere)
{
    // The return type is spelled out because the cases return pointers to different types.
    const auto exists = [&](Named kind, int id) -> bool {
        switch (kind) {
        case ITEM: return get<STCDataGet>().getItemByID(id);
        case SKILL: return get<StcSkillBaseModel>().getSkill(id);
        case MONSTER: return get<StcPropMobTypeModel>().getTBLVO(id);
        case TIP: return get<StcUITipsModel>().getItem(id);
        // A line counts as there if both its base row and its row of player attributes exist at
        // level 0.
        case LINE: return get<StcGrowUpBaseModel>().getItemVO(id, 0) && get<StcGrowUpPropPlayerModel>().getItemVO(id, 0);
        case RECIPE: return get<StcItemComposeModel>().getItem(id);
        }
        return false;
    };
    for (TBLDataModel* table : allTables()) {
        if (!table->columns()) continue;
        const auto rows = table->allRows();
        EXPECT_TRUE(!rows.empty() || table->fileName() == "UiMutex.json") << table->fileName();
        for (const Column& column : table->columns()->all()) {
            // itemId12 is looked up as itemId: the last character that is no digit stands at 5, so
            // six are kept. A name of digits alone would give npos + 1, which is 0, and so an
            // empty key that is not in NAMES.
            const auto named = NAMES.find(column.name.substr(0, column.name.find_last_not_of("0123456789") + 1));
            if (named == NAMES.end()) continue;
            // The set asks once for an id that many rows share, and 0, which stands for no
            // reference, is taken out.
            std::set<int> ids;
            for (const TBLVO* row : rows) ids.insert(row->getPropertyValue(column.name).integer());
            ids.erase(0);
            for (const int id : ids) EXPECT_TRUE(exists(named->second, id)) << table->fileName() << " " << column.name << " " << id;
        }
    }
}

// Asks for rows by fixed ids and by the limits among the constants, which the search through the
// columns does not cover.
TEST_F(SampleTables, HaveWhatTheCodeAsksFor)
{
    auto& constants = get<StcConstDefineModel>();
    auto& tips = get<StcUITipsModel>();
    const auto items = [&](int id) { return get<STCDataGet>().getItemByID(id); };
    for (const int id : {101, 102, 810071, constants.gridAdventureUseItemId(), constants.enterInsSaviorTowerItemTypeId()})
        EXPECT_TRUE(items(id)) << id;
    all("item", 890001, 890004, items);

    const auto tip = [&](int id) { return tips.getItem(id); };
    all("tip", 0, 13, tip);
    all("tip", 24, 33, tip);
    for (const int id : {35, 40, 41, 42, 52, 57, 58, 59, 60, 61, 62, 64, 65, 66, 67, 69, 70, 72}) EXPECT_TRUE(tip(id)) << "tip " << id;

    const auto gift = [&](int id) { return get<StcGiftModel>().getItem(id); };
    all("gift", 1, 31, gift);
    all("gift", 33, 34, gift);
    all("gift", 41, 60, gift);
    using Fixed = std::span<const StcGiftModel::Fixed>;
    // The span lets one loop take both arrays, whatever their lengths. Their ids are texts, hence
    // stoi(), and the level in the array must equal the one in the table.
    for (const auto& fixed : {Fixed(StcGiftModel::TYPE_ARR_GROW_UP), Fixed(StcGiftModel::TYPE_LEVEL_PACKS)})
        for (const auto& [id, level] : fixed) EXPECT_EQ(gift(std::stoi(id))->limitLevel, level) << id;
    for (const auto& [id, day] : StcGiftModel::TYPE_SEVEN_DAY) EXPECT_EQ(gift(std::stoi(id))->limitLogin, day) << id;
    for (const int id : {11, 21, 31}) EXPECT_TRUE(get<StcRankRewardModel>().getTBLVO(id)) << "rank reward " << id;
    EXPECT_EQ(get<StcRankTypeModel>().getTBLVOByName("InsFaithTemple")->getReward().size(), 4u);
    all("treasure", 4, 6, [&](int id) { return get<StcTreasureBayModel>().getItem(id); });
    for (const int id : {108, 112}) EXPECT_FALSE(get<StcTreasureBoxModel>().getItemsByBoxID(id).empty()) << "box " << id;

    all("instance", 1001, 1004, [&](int id) { return get<StcInsTemporaryModel>().getItemVO(id); });
    // The row of a day is not enough: the monster type that it names must be found as well.
    all("temple", 1, 31, [&](int day) { return get<StcFaithTempleModel>().getTBLVO(day)->mobTypeVO; });
    all("challenge", 0, constants.peakLevelLimit(), [&](int level) {
        auto& enemies = get<StcInsHeartDevilModel>();
        return enemies.getItem(level, 11) && enemies.getItem(level, 12) && enemies.getItem(level, 13);
    });
    EXPECT_TRUE(get<StcAreaDataModel>().getAreaDataByPower(0));
    all("tower", 1, constants.saviorTowerFightLevelLimit(), [&](int id) { return get<StcInsSaviorTowerModel>().getItem(id); });

    all("vip", 0, constants.maxVipLevel(), [&](int level) { return get<StcVIPDetailModel>().getVipDetail(level); });
    // The box of a VIP level has the id 300 + level, so the range starts at 301 for level 1.
    all("vip box", 301, 300 + constants.maxVipLevel(), [&](int id) { return get<StcActiveDetailModel>().getItem(id); });
    all("peak", 0, constants.peakLevelLimit(),
        [&](int level) { return get<StcExpPeakPlayerModel>().getVOByLevel(level) && get<StcExpPeakHeroModel>().getVOByLevel(level); });
    all("buff", 1, 2, [&](int id) { return get<StcPlayerSysBuffModel>().getItem(id); });
    for (const int id : constants.arrRecharge()) EXPECT_TRUE(get<StcRechargeModel>().getItem(id)) << "offer " << id;

    const auto line = [&](int id) { return get<StcGrowUpBaseModel>().getItemVO(id, 0); };
    for (const int id : {200, 400}) EXPECT_TRUE(line(id)) << "line " << id;
    all("line", 401, 412, line);
    // top is the limit of the line, so the last level that can be reached has its attributes.
    for (const auto& [id, top] : constants.dicGrowUpLimit())
        EXPECT_TRUE(get<StcGrowUpPropPlayerModel>().getItemVO(id, top)) << "line " << id;
    EXPECT_TRUE(get<StcGrowUpAssistModel>().getItem(400, 1));
}

// Walks the 200 rises from level 0 and compares each row with the one before. If the stars are
// full, the next row is one level higher with 1 star, so that 5 of 5, for instance, is followed by
// 1; otherwise the level stays and one star is added.
TEST_F(SampleTables, GiveAStarForEachRiseOfTheReputation)
{
    const auto stars = [&](int level) { return get<StcReputationAssistModel>().getTBLByID(level); };
    EXPECT_EQ(stars(0)->currentStar, 0);
    for (int level = 1; level <= 200; ++level) {
        const auto before = stars(level - 1), now = stars(level);
        const bool full = before->currentStar == before->maxStar;
        EXPECT_EQ(std::pair(now->level, now->currentStar), std::pair(before->level + full, full ? 1 : before->currentStar + 1)) << level;
    }
    EXPECT_EQ(stars(200)->currentStar, stars(200)->maxStar);
}

// Follows each line of growth from its first step to the limit in the constants, since a gap would
// leave a hero, skin or rune without the row for its next step.
TEST_F(SampleTables, LeadEachHeroSkinRuneAndItemToItsLimit)
{
    auto& constants = get<StcConstDefineModel>();
    for (const auto* hero : get<StcPropHeroStarModel>().getAllHeros()) {
        const int id = hero->heroCardId;
        // Hero 21, for example, needs tip 982100.
        EXPECT_TRUE(get<StcUITipsModel>().getItem(980000 + 100 * id)) << id;
        EXPECT_FALSE(get<StcHeroDevilFruitModel>().getTBLListByHeroID(id).empty()) << id;
        // Stars begin at 1, while the hero's other lines have a row for 0.
        all("star", 1, constants.heroStarLimit(), [&](int n) { return get<StcPropHeroStarModel>().getTBLByStar(id, n); });
        all("quality", 0, constants.heroQualityLimit(), [&](int n) {
            return get<StcHeroQualityUpgradeModel>().getTBLVOByQuality(id, n) && get<StcPropHeroQualityModel>().getItemVO(id, n);
        });
        all("weapon", 0, constants.HeroWonderLevelLimit(), [&](int n) { return get<StcPropHeroWonderLevelModel>().getItem(id, n); });
        all("weapon quality", 0, constants.HeroWonderQualityLimit(),
            [&](int n) { return get<StcPropHeroWonderQualityModel>().getItem(id, n); });
        all("wing", 0, constants.HeroWingStarLimit(), [&](int n) { return get<StcPropHeroWingStarModel>().getItem(id, n); });
        all("wing quality", 0, constants.HeroWingQualityLimit(), [&](int n) { return get<StcPropHeroWingQualityModel>().getItem(id, n); });
    }
    for (const auto& skin : get<StcPlayerSkinNameModel>().rows())
        all("skin level", 0, constants.limitPlayerSkinLevel(),
            [&](int n) { return get<StcPlayerSkinStarModel>().getItemByLevel(skin.id, n); });
    all("rune slot", 1, 8, [&](int slot) {
        all("rune level", 1, 11, [&](int level) { return get<StcItemRuneModel>().getItemByPosAndLevel(slot, level); });
        // The inner call has reported its misses already, so the slot itself counts as found.
        return true;
    });
    for (const auto& item : get<StcItemPlayerModel>().rows())
        EXPECT_TRUE(get<StcItemPlayerValueModel>().getItem(item.needLevel) && get<StcItemGearScoreModel>().getItem(item.needLevel))
            << item.needLevel;
    all("refining", 1, 6,
        [&](int quality) { return get<StcItemRefineModel>().getItem(quality) && get<StcItemRefreshModel>().getItem(quality); });
    EXPECT_FALSE(get<StcItemComposeModel>().getItemsByTab(98).empty());

    constexpr int AT_PEAK_0 = 140; // the player's highest skill level at peak level 0; each peak level adds one
    for (const auto* skill : get<StcSkillBaseModel>().allRows())
        for (int level = 70; level < AT_PEAK_0 + constants.peakLevelLimit(); level += 70) {
            const auto price = [&](int at) { return static_cast<const TBLSkillBaseVO*>(skill)->getUpgradeCoin(at); };
            EXPECT_GT(price(level + 1), price(level)) << level;
        }
}

TEST_F(SampleTables, RollNoFractionsOfWholeAttributes)
{
    // An attribute that is no percentage is a whole number, so a range that starts below 1 is
    // refused.
    for (const auto& ranges : get<StcItemPlayerValueModel>().rows())
        for (const game::PropertyRow& attribute : game::PropertyType::ARR_PROPERTY)
            EXPECT_FALSE(!attribute.percentage && ranges.getMinAndMax(attribute.key).min < 1) << attribute.key;
}

// The client ignores a column that it does not know, and cuts the fractions in one that it reads as integers.
TEST_F(SampleTables, HaveNoColumnThatTheClientMissesOrCuts)
{
    // Reading the tables is what logs an unknown column, so the lowest level goes down to DEBUG
    // before it and back to INFO after it.
    engine::Log::setLowest(engine::Log::DEBUG);
    engine::CapturedLog unread;
    for (TBLDataModel* table : allTables()) table->allRows();
    engine::Log::setLowest(engine::Log::INFO);
    EXPECT_FALSE(unread.has("没有这个属性")) << unread.lines();
    for (const TBLDataModel* table : allTables()) {
        const auto file = std::ranges::find(files, table->fileName(), &engine::Zip::File::path);
        // Split tables have no .json at the end and another format, which the loop below could not
        // cut.
        if (!table->columns() || !table->fileName().ends_with(".json") || file == files.end()) continue;
        TableFile cells(file->bytes);
        while (!cells.rows.empty()) {
            std::string_view row = takePiece(cells.rows, "|&|");
            for (const std::string& name : cells.columns) {
                // A cell is taken for each column, also for one that is not checked, or the cells
                // behind it would be matched with the wrong names.
                const std::string_view cell = takePiece(row, "|^|");
                const Column* column = table->columns()->find(name);
                EXPECT_FALSE(column && column->kind == Kind::INTEGER && cell.find('.') != cell.npos) << file->path << " " << name;
            }
        }
    }
}
