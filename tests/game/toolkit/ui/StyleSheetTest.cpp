#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/StyleSheetMgr.h"
#include "support/Screens.h"

using namespace engine;
using namespace game::ui;
using game::HTMLFormatting;

// The classes that the screens use.
static constexpr const char* CLASSES[] = {"f10_#bda6c1_ld4",
                                          "f12_#0081ff",
                                          "f12_#0081ff_tac",
                                          "f12_#009900_ls1",
                                          "f12_#00ff00_ld4",
                                          "f12_#1eff00",
                                          "f12_#1eff00_tac",
                                          "f12_#336699_tdu",
                                          "f12_#5a2e13_ld6_fwb_tac_ls1",
                                          "f12_#7e6b5a",
                                          "f12_#bda6c1_ls1",
                                          "f12_#c600ff",
                                          "f12_#c600ff_tac",
                                          "f12_#e5cc80",
                                          "f12_#e5cc80_tac",
                                          "f12_#ff0000_ld4",
                                          "f12_#ff8000",
                                          "f12_#ff8000_tac",
                                          "f12_#ffffff",
                                          "f12_#ffffff_ld1_ls1",
                                          "f12_#ffffff_ld3",
                                          "f12_#ffffff_tac",
                                          "f12_#ffffff_tar",
                                          "f14_#0081ff",
                                          "f14_#0081ff_ld4_ls1",
                                          "f14_#00ff00",
                                          "f14_#00ff00_fwb",
                                          "f14_#19e119",
                                          "f14_#19ff19_tac",
                                          "f14_#1eff00",
                                          "f14_#1eff00_ld4_ls1",
                                          "f14_#6969ff_ld4_ml10_ls1",
                                          "f14_#bda6c1_ld4_ml10_ls1",
                                          "f14_#c600ff",
                                          "f14_#c600ff_ld4_ls1",
                                          "f14_#e0e0e0",
                                          "f14_#e1e1e1",
                                          "f14_#e5cc80",
                                          "f14_#e5cc80_ld3",
                                          "f14_#e5cc80_ld4_ls1",
                                          "f14_#ff0000",
                                          "f14_#ff8000",
                                          "f14_#ff8000_ld4_ls1",
                                          "f14_#ffcc33_ld4_mr4",
                                          "f14_#ffffff",
                                          "f14_#ffffff_fwb",
                                          "f14_#ffffff_ld1_ls1",
                                          "f14_#ffffff_ld2",
                                          "f14_#ffffff_ld3",
                                          "f14_#ffffff_ld4",
                                          "f14_#ffffff_ld4_ls1",
                                          "f16_#19e119_ld6_fwb_tac_ls1",
                                          "f16_#19e119_ld6_fwb_tal_ls1",
                                          "f16_#19e119_tac_ld2",
                                          "f16_#19e119_tac_ld4",
                                          "f16_#5a2e13_ld6_fwb_tac_ls1",
                                          "f16_#931101_ld6_fwb_tac_ls1",
                                          "f16_#e1e1e1",
                                          "f16_#e1e1e1_tac_ld4",
                                          "f16_#ff8000_fwb",
                                          "f16_#ffffff",
                                          "f18_#19e119_ld6_fwb_tac_ls1",
                                          "f18_#19E119_tac",
                                          "f18_#19e119_tac_ld2",
                                          "f18_#1eff00_fwb",
                                          "f20_#00ff00_fwb",
                                          "f20_#e1e1e1_tal",
                                          "f20_#ff0000_fwb",
                                          "f22_#19e119_tac",
                                          "f22_#1eff00_fwb_tac",
                                          "f22_#e1e1e1_tal",
                                          "f22_#e5cc80_fwb"};

struct StyleSheetTest : Screens {
};

TEST_F(StyleSheetTest, ALinePerClass)
{
    stage.add(CindralImageFactory::createImage("bigFiles/page", 1280, 720));
    auto* page = stage.make<Box>();
    page->setSize(1280, 720);
    page->setLayout({.kind = Layout::TILED_COLUMNS, .gap = 10, .padding = {16, 4, 16, 0}, .rowGap = 0, .perLine = 24});
    for (const char* name : CLASSES) {
        ASSERT_TRUE(StyleSheetMgr::style().find(name)) << name;
        auto* label = page->add(ControlFactory::labelFactory(HTMLFormatting::pNode(std::string("萤火 ") + name, name)));
        label->setWidth(400);
    }
    look();
}

TEST_F(StyleSheetTest, AClassIsWhatItsNameSpells)
{
    const auto style = [](const char* name) { return *StyleSheetMgr::style().find(name); };
    EXPECT_EQ(style("f12_#5a2e13_ld6_fwb_tac_ls1"),
              (TextStyle{.size = 12, .colour = 0x5a2e13, .bold = true, .leading = 6, .letterSpacing = 1, .align = Align::CENTRE}));
    EXPECT_EQ(style("f18_#19E119_tac"), (TextStyle{.size = 18, .colour = 0x19e119, .align = Align::CENTRE}));
    EXPECT_EQ(style("f12_#ffe0c0_fwd_tdu"), (TextStyle{.size = 12, .colour = 0xffe0c0, .bold = true, .underline = true}));
    EXPECT_EQ(style("f14_#ffcc33_ld4_mr4").marginRight, 4);
    for (const char* name : {"", "f", "f0", "x12", "f12_red", "f12_#ff", "f12_#ffffff_big", "f99999999999", "f12_#ffffff_ld"})
        EXPECT_FALSE(StyleSheetMgr::style().find(name)) << name;
}
