/*
 * Checks that a text style is read out of the parts of its class name, and that a name with a
 * missing, malformed or unknown part yields no style at all.
 */
#include "game/toolkit/ui/StyleSheetMgr.h"

#include <gtest/gtest.h>

using namespace engine;
using game::ui::StyleSheetMgr;

TEST(StyleSheetTest, AClassIsWhatItsNameSpells)
{
    // The result of find is dereferenced unchecked, so this helper suits names that parse; the bad
    // ones below ask find directly.
    const auto style = [](const char* name) { return *StyleSheetMgr::style().find(name); };
    EXPECT_EQ(style("f12_#5a2e13_ld6_fwb_tac_ls1"),
              (TextStyle{.size = 12, .colour = 0x5a2e13, .bold = true, .leading = 6, .letterSpacing = 1, .align = Align::CENTRE}));
    EXPECT_EQ(style("f18_#19E119_tac"), (TextStyle{.size = 18, .colour = 0x19e119, .align = Align::CENTRE}));
    EXPECT_EQ(style("f12_#ffe0c0_fwd_tdu"), (TextStyle{.size = 12, .colour = 0xffe0c0, .bold = true, .underline = true}));
    EXPECT_EQ(style("f14_#ffcc33_tal_ml10_mr4"), (TextStyle{.size = 14, .colour = 0xffcc33, .marginLeft = 10, .marginRight = 4}));
    EXPECT_EQ(style("f12_#ffffff_tar").align, Align::RIGHT);
    for (const char* name : {"", "f", "f0", "x12", "f12_red", "f12_#ff", "f12_#ffffff_big", "f99999999999", "f12_#ffffff_ld"})
        EXPECT_FALSE(StyleSheetMgr::style().find(name)) << name;
}
