/*
 * Checks how table files become rows: reading cells, matching columns to fields, finding rows by
 * key and reporting damage. TableArchive writes the files, a model reads its own, and its rows
 * answer by field or by column name. A missing row reads as an empty one and tests false, so a
 * lookup can be followed by a field at once. Split tables load chunk by chunk through an index.
 * Two tests go over allTables(), so a table added there is checked as well.
 */
#include "engine/base/Log.h"
#include "game/mirror/state/PropertyType.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/SkillTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"
#include "game/services/tables/TradeTables.h"
#include "support/TableArchive.h"

#include <gtest/gtest.h>

#include <fstream>

using namespace game::tables;

// An integer ends at the first character that does not fit: 1e3 is 1 and 12abc is 12. 0x starts a
// hexadecimal number, but a leading 0 is not octal. Large values wrap at 32 bits: 4294967296 is
// 2^32 and gives 0. Text without a number is 0.
TEST(Cells, NumbersAreReadFromTheirBeginning)
{
    const std::pair<const char*, int> integers[] = {
        {"", 0},           {"7", 7},
        {"1.5", 1},        {"-2.7", -2},
        {"1e3", 1},        {"0x1F", 31},
        {"0x", 0},         {" 42", 42},
        {"12abc", 12},     {"abc", 0},
        {"010", 10},       {"+5", 5},
        {"-", 0},          {"2147483648", std::numeric_limits<int>::min()},
        {"4294967296", 0}, {"-4294967297", -1},
    };
    for (const auto& [text, number] : integers) EXPECT_EQ(leadingInteger(text), number) << text;
    // Real numbers take exponents but no hexadecimal, so 0x10 is 0. Without digits the result is
    // NaN rather than 0, and inf is no number either, though 1e999 overflows to infinity.
    const std::pair<const char*, double> reals[] = {
        {"1e3", 1000}, {"0.05", 0.05}, {".5", 0.5}, {" -2.5x", -2.5}, {"0x10", 0}, {"1e999", INFINITY}, {"1e-999", 0}, {"+3", 3},
    };
    for (const auto& [text, number] : reals) EXPECT_EQ(leadingNumber(text), number) << text;
    for (const char* text : {"", "abc", "inf", "-nan", "-"}) EXPECT_TRUE(std::isnan(leadingNumber(text))) << text;
}

TEST(Table, FillsRowsByTheNamesOfTheColumns)
{
    // Not in the order of the fields, with a column that nobody knows, a short row and a long one.
    TableArchive archive({{"ItemRefine.json", "basePercent,unknown,quality,costCoin;0.5,x,1,10;,,2,;1.5,x,3;0x10,x,010,7,8;"
                                              "0.12345678901234567,x,4,20;3000000000,x,5"}});
    auto& table = archive.get<StcItemRefineModel>();
    ASSERT_EQ(table.rows().size(), 6u);
    EXPECT_EQ(table.getItem(1)->basePercent, 0.5);
    EXPECT_EQ(table.getItem(1)->costCoin, 10);
    EXPECT_EQ(table.getItem(2)->basePercent, 0); // empty
    EXPECT_EQ(table.getItem(3)->costCoin, 0);    // absent
    // The key 010 is the number 10. This row has one cell more than the header has names, and the
    // 8 is dropped.
    EXPECT_EQ(table.getItem(10)->costCoin, 7);
    EXPECT_EQ(table.getItem(4)->basePercent, 0.12345678901234567);
    EXPECT_EQ(table.getItem(4)->costCoin, 20);
    // The value is beyond 32 bits, so it must not pass through an int.
    EXPECT_EQ(table.getItem(5)->basePercent, 3e9);
}

// Looks at the first, an inner and the last row, so that rows lost or shifted in a large file
// show.
TEST(Table, HoldsTensOfThousandsOfRows)
{
    constexpr int COUNT = 30000;
    std::string text = "id,name";
    for (int id = 1; id <= COUNT; ++id) text += engine::text(";", id, ",n", id);
    TableArchive archive({{"ItemHero.json", text}});
    for (const int id : {1, 12345, COUNT}) EXPECT_EQ(archive.get<StcItemHeroModel>().getItem(id)->name, engine::text("n", id));
}

// A text field knows whether its cell was there: row 1 ends with a comma and has an empty des, row
// 2 ends early and has none. For the numbers exp and targetVal, an empty cell is 0 and an absent
// one NaN.
TEST(Table, TellsAbsentCellsFromEmptyOnes)
{
    TableArchive archive(
        {{"Recharge.json", "id,name,des;1, a ,;2;3,|a^b&c|,d"}, {"ExpPeakPlayer.json", "id,exp;1,;2"}, {"Task.json", "id;1"}});
    auto& offers = archive.get<StcRechargeModel>();
    EXPECT_EQ(offers.getRecharege(1)->name, " a ");
    EXPECT_FALSE(offers.getRecharege(1)->des.isNone());
    EXPECT_TRUE(offers.getRecharege(2)->des.isNone());
    EXPECT_TRUE(offers.getRecharege(1)->itemIcon.isNone());                            // no such column in the file
    EXPECT_EQ(offers.getRecharege(3)->name + offers.getRecharege(3)->des, "|a^b&c|d"); // parts of marks are text
    EXPECT_EQ(archive.get<StcExpPeakPlayerModel>().getItem(1)->exp, 0);
    EXPECT_TRUE(std::isnan(archive.get<StcExpPeakPlayerModel>().getItem(2)->exp));
    EXPECT_TRUE(std::isnan(archive.get<StcTaskModel>().getItem(1)->targetVal));
}

// Of two rows with the key 7 the last is found, though rows() keeps both. A key given as text must
// be written as the number itself would be: 07, 7.0 and a leading space find nothing.
TEST(Table, FindsRowsByTheirNumber)
{
    TableArchive archive({{"UiTips.json", "index,desc;7,old;7,new;-3,minus"}, {"Task.json", "id"}, {"QFData.json", "!"}});
    engine::CapturedLog log;
    auto& tips = archive.get<StcUITipsModel>();
    EXPECT_EQ(tips.getItem("7")->desc, "new");
    EXPECT_EQ(tips.getItem("7"), tips.getItem(7)); // one object for all
    EXPECT_EQ(tips.getItem(-3)->desc, "minus");
    EXPECT_EQ(tips.rows().size(), 3u);
    for (const char* other : {"07", "7.0", " 7", "", "x", "99999999999"}) EXPECT_FALSE(tips.getItem(other)) << other;
    // A row that is not there reads as an empty one.
    EXPECT_EQ(tips.getItem(8)->index, 0);
    EXPECT_EQ("(" + tips.getItem(8)->desc + ")", "()");
    EXPECT_TRUE(archive.get<StcTaskModel>().rows().empty());
    EXPECT_FALSE(archive.get<StcQuicklyFightModel>().getItem(1)); // an empty file is a table without rows
    // Unknown keys and empty tables are ordinary and must leave no log line.
    EXPECT_EQ(log.lines(), "");
}

TEST(Table, ReadsFilesThatBeginWithAByteOrderMark)
{
    // The mark may stand before a table, the constants, an index and a chunk. The strings are
    // split behind \xBF where a digit follows, because the digit would otherwise be read as part
    // of the escape.
    TableArchive archive({{"Task.json", "!\xEF\xBB\xBF"
                                        "7|&|[\"id\"]"},
                          {"DefineConst.json", "!\xEF\xBB\xBF{\"MaxVipLevel\":20}"},
                          {"growupbase/base_index", "\xEF\xBB\xBFgrowUpId|^|level>!<one>k<1011"},
                          {"growupbase/one", "\xEF\xBB\xBF"
                                             "10|^|11"}});
    EXPECT_TRUE(archive.get<StcTaskModel>().getItem(7));
    EXPECT_EQ(archive.get<StcConstDefineModel>().maxVipLevel(), 20);
    EXPECT_TRUE(archive.get<StcGrowUpBaseModel>().getItemVO(10, 11));
}

// Both rows join to 123. Each pair has to find its own row, and 123 with 0 finds none.
TEST(Table, KeepsPairsApartThatReadAlikeWhenJoined)
{
    TableArchive archive({{"PropHeroStar.json", "heroCardId,heroStar,mainProp;1,23,1;12,3,2"}});
    auto& stars = archive.get<StcPropHeroStarModel>();
    EXPECT_EQ(stars.getTBLByStar(1, 23)->mainProp, 1);
    EXPECT_EQ(stars.getTBLByStar("12", "3")->mainProp, 2);
    EXPECT_FALSE(stars.getTBLByStar(123, 0));
}

TEST(Table, GivesAccessByColumnName)
{
    TableArchive archive(
        {{"Gift.json", "id,itemId1,itemId20,tplName;5,101,102,box"}, {"ItemPlayer.json", "id,name,needProfession;9,hat,11"}});
    // Through the base type a row answers by column name, and a numbered name such as itemId20
    // reaches one slot of a list; 21 is past its end.
    const TBLVO& gift = *archive.get<StcGiftModel>().getItem(5);
    EXPECT_TRUE(gift.has("itemId20"));
    EXPECT_FALSE(gift.has("itemId21"));
    EXPECT_EQ(gift.getPropertyValue("itemId20").integer(), 102);
    EXPECT_EQ(gift.getPropertyValue("tplName").text(), "box");
    EXPECT_TRUE(gift.getPropertyValue("nothing").isNothing());
    const TBLVO& item = *archive.get<StcItemPlayerModel>().getItem(9);
    EXPECT_EQ(item.getName(), "hat");
    // The value comes from needProfession. Quality has no column in this file and gives 0.
    EXPECT_EQ(item.getProfession(), 11);
    EXPECT_EQ(item.getQuality(), 0);
}

TEST(Table, EveryRowTypeKnowsItsColumns)
{
    TableArchive archive({{"PropHeroWingStar.json", "heroId,wingStar,propString4,incDropEquipProp,armor;1,2,text,0.5,2.5"},
                          {"TreasureBay.json", "id,dayLimitVip0,dayLimitVip20;4,5,9"}});
    for (TBLDataModel* table : allTables()) { // columns() throws if a row type's fields do not lie as declared
        // A table may give null here, and then there are no columns to compare.
        if (!table->columns()) continue;
        EXPECT_FALSE(table->columns()->all().empty()) << table->fileName();
        std::set<std::string> filled; // two columns of the file would fill one field
        for (const Column& column : table->columns()->inFile())
            EXPECT_TRUE(filled.insert(table->columns()->fieldOf(column.name)).second) << table->fileName() << " " << column.name;
        for (const Column& column : table->columns()->all()) {
            // Takes itemId3 apart into itemNum and 3: if itemNum1 exists, itemNum3 must exist too,
            // and if not, it must be missing as well. Names without Id, or with nothing behind it,
            // are passed over.
            const size_t id = column.name.rfind("Id");
            if (id == column.name.npos || id + 2 == column.name.size()) continue;
            const std::string count = column.name.substr(0, id) + "Num", number = column.name.substr(id + 2);
            const bool counted = table->columns()->find(count + "1");
            EXPECT_EQ(bool(table->columns()->find(count + number)), counted) << table->fileName() << " " << column.name;
        }
    }
    // What heroes wear may have any attribute.
    for (const game::PropertyRow& attribute : game::PropertyType::ARR_PROPERTY) {
        // A percentage needs a REAL column, because an integer field would cut 0.5 to 0.
        const Column* column = TBLItemHeroVO::type().find(attribute.key);
        EXPECT_TRUE(column && (column->kind == Kind::REAL || !attribute.percentage)) << attribute.key;
    }
    // Fields at the end of a long declaration are found as well.
    const auto row = archive.get<StcPropHeroWingStarModel>().getItem(1, 2);
    EXPECT_EQ(row->propString[4], "text");
    EXPECT_EQ(row->incDropEquipProp, 0.5);
    // armor is an integer field, so 2.5 is cut to 2.
    EXPECT_EQ(row->armor, 2);
    const auto& limits = archive.get<StcTreasureBayModel>().getItem(4)->dayLimitVip; // counted from 0
    EXPECT_EQ(limits[0] * 10 + limits[20], 59);
}

TEST(Table, EachFileOfThePackageHasOne)
{
    TableArchive archive({});
    std::set<std::string> read;
    for (const TBLDataModel* table : allTables()) read.insert(table->fileName());
    std::ifstream file(PACKAGE "/assets/datas/binary", std::ios::binary);
    const engine::Zip package({std::istreambuf_iterator<char>(file), {}}, "binary");
    for (size_t i = 0; i < package.count(); ++i) {
        const std::string& path = package.path(i);
        // The chunks of split tables have other names and are passed over; they are reached
        // through their index.
        if (path.ends_with(".json") || path.ends_with("_index")) { EXPECT_TRUE(read.contains(path)) << path; }
    }
}

TEST(Table, StaysFailedAndSaysSo)
{
    TableArchive archive({{"Task.json", "!1|^|2|&|[\"id\""},
                          {"QFData.json", "!1|&|[\"id\",7]"},
                          {"UiTips.json", "index,desc;1,fine"},
                          {"Gift.json", "id;1;x"},
                          {"ItemRefine.json", "quality,costCoin,basePercent;1,x,?;2,7,0.5;3,5,y"},
                          {"DefineConst.json", "!{\"MaxVipLevel\":20"}});
    // The second round asks the same tables again: the failure lasts, and the fresh log shows that
    // it is reported each time.
    for (int time = 0; time < 2; ++time) {
        engine::CapturedLog log;
        EXPECT_FALSE(archive.get<StcTaskModel>().getItem(1));
        // The cut text ["id" is 5 bytes long, so the error lies where the closing bracket should
        // follow.
        EXPECT_TRUE(log.has("table Task.json: the column list behind row 1 is no list of names: incomplete JSON at byte 5")) << log.lines();
        EXPECT_FALSE(archive.get<StcQuicklyFightModel>().getItem(1));
        EXPECT_TRUE(log.has("table QFData.json: column 2 has no name")) << log.lines();
        EXPECT_FALSE(archive.get<StcRechargeModel>().getItem(1));
        EXPECT_TRUE(log.has("table Recharge.json: the table archive has no such file")) << log.lines();
        EXPECT_EQ(archive.get<StcConstDefineModel>().maxVipLevel(), 0);
        EXPECT_TRUE(log.has("table DefineConst.json: no object of named values: incomplete JSON at byte 17")) << log.lines();
    }
    EXPECT_EQ(archive.get<StcUITipsModel>().getItemDesc(1), "fine");
    engine::CapturedLog log;
    EXPECT_TRUE(archive.get<StcGiftModel>().getItem(1)); // a bad cell costs only itself
    EXPECT_TRUE(log.has("table Gift.json, row 2, column id: \"x\" is not a number")) << log.lines();
    archive.get<StcItemRefineModel>().rows();
    // Bad cells of a table share one log line, which names the first and counts the rest: here the
    // ? in row 1 and the y in row 3.
    EXPECT_TRUE(log.has("row 1, column costCoin: \"x\" is not a number (and 2 more cells)")) << log.lines();
}

// A closed archive is no lasting failure. The models give their default answers and log the
// reason; once another archive is in place, the same objects read their files from it.
TEST(Table, ReadsOnceTheArchiveIsOpen)
{
    TableArchive archive({});
    auto& zip = game::resources::TBLZipModel::inst().zip;
    zip.close();
    engine::CapturedLog log;
    auto& constants = archive.get<StcConstDefineModel>();
    EXPECT_EQ(archive.get<StcUITipsModel>().getItemDesc(1), "臣妾也不知道显示什么 !");
    EXPECT_EQ(constants.maxVipLevel(), 0);
    EXPECT_TRUE(log.has("not open"));
    zip = engine::Zip(
        engine::Zip::pack({{"UiTips.json", TableArchive::written("index,desc;1,here")}, {"DefineConst.json", "{\"MaxVipLevel\":20}"}}),
        "later");
    EXPECT_EQ(archive.get<StcUITipsModel>().getItemDesc(1), "here");
    EXPECT_EQ(constants.maxVipLevel(), 20);
}

// 10 at level 11, and 101 at level 1, are both "1011" in the index. Two groups name the chunk "one".
static const std::initializer_list<TableArchive::File> STEPS = {
    {"growupbase/base_index", "growUpId|^|level|^|costCoin>!<one>k<1011|^|1012>v<two>k<1011|^|55>v<gone>k<77>v<odd>v<one>k<66"},
    {"growupbase/one", "10|^|11|^|1>#<10|^|12|^|9>#<10|^|12|^|2>#<"},
    {"growupbase/two", "101|^|1|^|3>#<5|^|5|^|4"},
};

// 1011 leads to both chunks. A new archive for each pair makes it the first lookup, so 101 at
// level 1 must not settle for the row in chunk one, which is 10 at level 11.
TEST(SplitTable, ReadsOnlyTheChunksThatMayHoldTheKey)
{
    for (const auto& [line, level, price] : {std::tuple{10, 11, 1}, {101, 1, 3}})
        EXPECT_EQ(TableArchive(STEPS).get<StcGrowUpBaseModel>().getItemVO(line, level)->costCoin, price) << "the first that is looked up";
    TableArchive archive(STEPS);
    auto& steps = archive.get<StcGrowUpBaseModel>();
    engine::Log::setLowest(engine::Log::DEBUG);
    {
        engine::CapturedLog log;
        // Only chunk one has the key 1012, so two stays unread.
        EXPECT_EQ(steps.getItemVO(10, 12)->costCoin, 2); // the last of equal keys counts
        EXPECT_TRUE(log.has("base_index"));
        EXPECT_TRUE(log.has("growupbase/one"));
        EXPECT_FALSE(log.has("growupbase/two"));
    }
    {
        engine::CapturedLog log;
        EXPECT_EQ(steps.getItemVO(10, 11)->costCoin, 1);
        // 1013 is not in the index, which settles the matter without reading a chunk.
        EXPECT_FALSE(steps.getItemVO(10, 13));
        EXPECT_EQ(log.lines(), ""); // nothing more is read
        EXPECT_EQ(steps.getItemVO("101", "1")->costCoin, 3);
        EXPECT_TRUE(log.has("growupbase/two"));
    }
    engine::Log::setLowest(engine::Log::INFO);
    for (int time = 0; time < 2; ++time) {
        engine::CapturedLog log;
        // 77 leads to the chunk gone, which the archive lacks, and each lookup says so again.
        EXPECT_FALSE(steps.getItemVO(7, 7));
        EXPECT_TRUE(log.has("growupbase/gone"));
    }
    // Three rows come from chunk one and two from chunk two. Chunk one is named twice but counts
    // once, and the mark at its end adds no empty row.
    EXPECT_EQ(steps.allRows().size(), 5u);
}

// This index ends after its column names. That is reported on each lookup, so a damaged table can
// be told from a key that is not there.
TEST(SplitTable, SaysWhenItsIndexIsDamaged)
{
    TableArchive archive({{"skills/skill_index", "id|^|skillName"}});
    for (int time = 0; time < 2; ++time) {
        engine::CapturedLog log;
        EXPECT_FALSE(archive.get<StcSkillBaseModel>().getSkill(1));
        EXPECT_TRUE(log.has("table skills/skill_index: the index names no chunks"));
    }
}
