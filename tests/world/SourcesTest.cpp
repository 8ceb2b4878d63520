/*
 * Checks how the sources of a world become what the client loads: formulas are evaluated, table
 * texts and layouts are written to a folder and converted, and the results are compared. The last
 * test turns to the sample world, gathers the ids of its items and looks up in them whatever the
 * item columns of the tables name.
 */
#include "builder/Layouts.h"
#include "builder/TableText.h"
#include "support/ScratchFolder.h"

#include <boost/json.hpp>
#include <gtest/gtest.h>

#include <regex>

using namespace world;

namespace
{

struct SourcesTest : testing::Test, ScratchFolder {
};

}

TEST(FormulaTest, ReadsNumbersAndTexts)
{
    const Scope scope{{"level", 7.}, {"hero.name", std::string("青岚")}};
    // With level 7 the remainder keeps the sign of its left side, so -7 % 4 is -3, and pick()
    // gives its last choice for a number beyond its three.
    const std::pair<const char*, const char*> cases[] = {
        {"3 * level + 5", "26"},
        {"(level - 1) / 4", "1.5"},
        {"-level % 4", "-3"},
        {"hero.name + \"的\" + level", "青岚的7"},
        {"if(level > 6, \"a\", \"b\")", "a"},
        {"pick(level, 1, 2, 3)", "3"},
        {"min(6, 1 + floor(level / 2.5))", "3"},
        {"(level == 7) * 10", "10"},
        {R"("two\nlines")", "two\nlines"},
    };
    for (const auto& [formula, result] : cases) EXPECT_EQ(evaluate(formula, scope).str(), result) << formula;
    for (const char* broken : {"level +", "unknown", "(level", "\"open", "level 7", "min(1"})
        EXPECT_THROW(evaluate(broken, scope), std::runtime_error) << broken;
    EXPECT_EQ(filled("skin_{level}00 {hero.name}", scope), "skin_700 青岚");
}

TEST_F(SourcesTest, TablesBecomeTheTextsThatTheClientDecodes)
{
    // The @each line holds for listed and looped rows alike: ids 1, 2 and 4 get the prices 2, 4
    // and 8. The column .glyph does not reach the client's text.
    write("Plain.txt", "# a list, and a loop behind it\n@each price = id * 2\nid | name | .glyph\n1 | 剑 | x\n2 |\n\n"
                       "for n in 3..4 where n != 3\nid = n\nname = \"n\" + n\n");
    // Two rows go into a chunk, so the keys 11 and 12 point to chunk1 and 21 to chunk2. The Box
    // rows that a chunk's rows name follow behind >%<; a boxId1 of 0 names none.
    write("split.txt",
          "@split folder/an_index\n@key id level\n@every 2\n@details Box boxId\nid | level | boxId1\n1 | 1 | 7\n1 | 2 | 0\n2 | 1 | 8\n");
    write("Box.txt", "@internal only with its owner\nid | sp\n7 | a\n8 | b\n");
    write("DefineConst.json", "{ \"A\": 1 }");
    Tables tables(path);
    const auto files = tableFiles(path, tables);
    const std::map<std::string, std::string> expected = {
        {"Plain.json", "1|^|剑|^|2|&|2|^||^|4|&|4|^|n4|^|8|&|[\"id\",\"name\",\"price\"]"},
        {"folder/an_index", "id|^|level|^|boxId1>!<id|^|sp>!<chunk1>k<11|^|12>v<chunk2>k<21"},
        {"folder/chunk1", "1|^|1|^|7>%<7|^|a>#<1|^|2|^|0"},
        {"folder/chunk2", "2|^|1|^|8>%<8|^|b"},
        {"DefineConst.json", "{\"A\":1}"},
    };
    // Comparing the whole map also shows that the internal Box gets no file of its own.
    EXPECT_EQ(files, expected);
}

TEST_F(SourcesTest, MistakesAreToldWithTheirLine)
{
    write("Bad.txt", "id | name\n1 | a\n2 | b | c\n");
    Tables tables(path);
    try {
        tables.table("Bad");
        FAIL();
    } catch (const SourceError& e) {
        EXPECT_TRUE(std::string(e.what()).ends_with("Bad.txt:3: more cells than columns")) << e.what();
    }
}

TEST_F(SourcesTest, LayoutsGetTheirUsualValues)
{
    write(
        "styles.json",
        R"({ "*": {"alpha": 255, "visible": true}, "screen": {"layout": 0}, "button": {"upSkin": "", "label": {"text": "", "fontsize": 18}}, "radio": "button", "wide": {"width": 200} })");
    // The second copy stands at x 10 + 30 = 40, and #ff8000 becomes 4294934528, which is
    // 0xFFFF8000 with full opacity in front.
    write("page.asui", R"({ "typeName": "screen", "children": [
        { "typeName": "button", "name": "tab{n}", "style": "wide", "skin": "a/b/c", "rect": [10, 20], "label": {"text": "{text}", "fontcolor": "#ff8000"},
          "repeat": { "dx": 30, "texts": ["one", "two"] } }, { "typeName": "radio" } ] })");
    std::map<std::string, Wanted> wanted;
    const auto all = layouts(path, wanted);
    const auto root = boost::json::parse(all.at("page"));
    EXPECT_EQ(root.at("layout"), 0);
    const auto& second = root.at("children").at(1);
    EXPECT_EQ(second,
              boost::json::parse(
                  R"({ "alpha": 255, "visible": true, "typeName": "button", "name": "tab2", "x": 40, "y": 20, "width": 200, "children": [],
        "upSkin": "a/b/c_up", "downSkin": "a/b/c_down", "hoverSkin": "a/b/c_hover", "disabledSkin": "a/b/c_disabled",
        "label": {"text": "two", "fontsize": 18, "fontcolor": 4294934528} })"));
    EXPECT_EQ(root.at("children").at(2).at("label").at("fontsize"), 18) << "a control type may take the values of another";
    // Both tabs share their four skins, and the radio's empty upSkin asks for none.
    EXPECT_EQ(wanted.size(), 4u);
    EXPECT_EQ(wanted.at("a/b/c_up").by, "layout page");
}

// The sample world itself: whatever a table gives, costs or sells must be an item.
TEST(WorldTest, EveryItemThatTablesNameExists)
{
    Tables tables(WORLD "/tables");
    // Empty cells and 0 stand for no item.
    std::set<std::string> items{"", "0"};
    for (const char* kind : {"ItemConsume", "ItemHero", "ItemPlayer", "ItemRune"}) {
        // insert() reports a repeated id, also when two of the four tables have it.
        for (const Scope& row : tables.table(kind).rows)
            EXPECT_TRUE(items.insert(row.at("id").str()).second) << kind << " has twice " << row.at("id").str();
    }
    const std::regex names(R"((.*[iI]temI[dD]|itemId|equipId|fdId|serversFdId|farmId|totalPrizeId|i)\d*|needItem\dTypeId)");
    for (const auto& name : tables.names()) {
        const Table& table = tables.table(name);
        for (const auto& column : table.columns) {
            if (!std::regex_match(column, names)) continue;
            for (const Scope& row : table.rows) {
                const auto cell = row.find(column);
                const std::string id = cell == row.end() ? "" : cell->second.str();
                EXPECT_TRUE(items.contains(id)) << name << " " << column << " " << id;
            }
        }
    }
}
