/*
 * Puts a range of widgets into small boxes made on the spot or into loaded documents, and checks
 * what the player then sees and can touch. The tests do not build on each other: each makes its
 * own page in the room, hands data to the widget and lets the stage lay out or play before it
 * looks. Several run their steps twice or switch to other data, because the point is what a widget
 * keeps from its former state.
 */
#include "engine/base/Log.h"
#include "engine/display/FrameClip.h"
#include "game/mirror/state/Flag.h"
#include "game/mirror/state/RewardCells.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/widgets/BattleTeam.h"
#include "game/toolkit/widgets/HeadGrid.h"
#include "game/toolkit/widgets/ItemAttrib.h"
#include "game/toolkit/widgets/LineupView.h"
#include "game/toolkit/widgets/RedDot.h"
#include "game/toolkit/widgets/ReputationBadge.h"
#include "game/toolkit/widgets/RewardSlots.h"
#include "game/toolkit/widgets/Section.h"
#include "game/toolkit/widgets/SkillBoard.h"
#include "game/toolkit/widgets/SkillTrainer.h"
#include "game/toolkit/widgets/SuccessEffect.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;

// Widgets in documents whose sizes and groups are not those of the sample world.
struct OtherDocumentsTest : ItemScreens {
    Box* box(Container& in, const std::string& name, float size)
    {
        Box* made = in.make<Box>();
        made->setName(name);
        made->setSize(size, size);
        return made;
    }
};

TEST_F(OtherDocumentsTest, TheFifthHeadOfARowIsSeenAndTouched)
{
    Record head = resources::UIConfigModel::getByName("teamComponent");
    // The altered document goes back into the shared model, so the heads made after this are 104
    // wide.
    resources::UIConfigModel::inst().setUIConfigString("teamComponent", head.set("width", 104).json());
    std::array<player::PlayerSkinDataVO, 6> skins;
    std::vector<player::PlayerSkinDataVO*> offered;
    for (player::PlayerSkinDataVO& skin : skins) {
        skin.setSkinInfo(std::make_shared<player::SkinInfoVO>());
        // All six skins share one id. They can be told apart only by address, and naming 1101 as
        // the one in the line-up removes them all from the grid.
        skin.skinInfo()->skinid = 1101;
        offered.push_back(&skin);
    }
    ViewSignal owner;
    const void* touched = nullptr;
    owner.add(this, [&](int, const Payload& cell) { touched = cell.as<cells::HeadCell>()->subject().as<player::PlayerSkinDataVO>(); });
    // Five heads of 104 take exactly 520, while 552 leaves 32 to spare, or 8 for each of the four
    // gaps.
    for (const float width : {552.f, 520.f}) {
        auto* grid = room->make<widgets::HeadGrid>(owner);
        grid->setSize(width, 300);
        grid->showPlayerSkins(offered, 0);
        look(text(width));
        // Rows count from 0, so this is the right edge of the fifth head.
        EXPECT_LE(grid->row(4)->x() + 104, width);
        press(*grid->row(4));
        EXPECT_EQ(touched, &skins[4]);
        grid->showPlayerSkins(offered, 1101);
        stage.layOut();
        EXPECT_FALSE(grid->row(0)) << "the skin in the line-up is not offered";
        grid->removeFromParent();
    }
}

TEST_F(OtherDocumentsTest, AnotherFilterBeginsAtItsFirstHead)
{
    player::PlayerSkinDataVO skin;
    skin.setSkinInfo(std::make_shared<player::SkinInfoVO>());
    skin.skinInfo()->skinid = 1101;
    auto* editor = room->make<widgets::LineupView>("changeTeam");
    // The same skin fifty times makes the grid long enough to be scrolled.
    editor->grid().showPlayerSkins(std::vector(50, &skin), 0);
    stage.layOut();
    editor->grid().setPosition({0, 100});
    press(*ui::CindralUIParser::getMultilayerControl(editor, "tabGroup1.tab3"));
    // Tabs are numbered from 1 in the document and from 0 in the group.
    EXPECT_EQ(editor->skinTabs.getSelected(), 2);
    EXPECT_EQ(editor->grid().position().y, 0);
}

TEST_F(OtherDocumentsTest, RewardsOfOtherSizesFollowEachOther)
{
    for (const char* name : {"item1", "item2", "item3", "item4"}) box(*room, name, 64);
    const widgets::RewardSlots slots(*room, "item");
    // The sizes rise and fall, so slots have to be filled, emptied and filled again.
    for (const size_t size : {3u, 1u, 4u, 0u, 2u}) {
        RewardCells reward;
        for (size_t i = 0; i < size; ++i) reward.add(890001 + int(i), 5);
        slots.show(reward);
        for (size_t i = 0; i < slots.size(); ++i) {
            const auto* shown = static_cast<Container*>(room->child(text("item", i + 1)));
            EXPECT_EQ(shown->visible(), i < size) << i << " of " << size;
            // The comparison goes past the end of the reward too: an unused slot must hold just
            // what at() gives there.
            EXPECT_EQ(static_cast<cells::ItemGrid*>(shown->child(0))->vo(), reward.at(i)) << i << " of " << size;
        }
        slots.show({});
    }
}

TEST_F(OtherDocumentsTest, ABadgeHasOneRowForEachNumberOfStars)
{
    Control* page = room->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("reputation")));
    widgets::ReputationBadge badge(*page, 12);
    std::string shown;
    // One row shows for each badge: 1 for the first, 2 for 16, 3 for 51. Going back to 15 makes
    // sure that the rows of the former badges are hidden again.
    for (const int rises : {1, 16, 51, 15}) {
        badge.show(*injector.get<tables::StcReputationAssistModel>().getTBLByID(rises));
        for (int n = 1; n <= 3; ++n)
            if (ui::CindralUIParser::getControlByName(page, text("starBlank", n))->visible()) shown += text(n, " ");
    }
    EXPECT_EQ(shown, "1 2 3 1 ");
    settle();
    // The cast to a reference throws if the first child is of another type, so the test fails here
    // and not at a later access.
    const auto& emblem = dynamic_cast<ui::EffectMovieClip&>(*ui::CindralUIParser::getControlByName(page, "pic")->child(0));
    ASSERT_TRUE(emblem.clip());
    play(0.2);
    EXPECT_EQ(emblem.clip()->frame(), 2u) << "at the badge's own speed";
    play(5);
    EXPECT_TRUE(emblem.clip()) << "it never ends";
}

TEST_F(OtherDocumentsTest, FightersKeepTheirSizeWhereABoxOnlyMarksTheirPlace)
{
    widgets::BattleTeam team;
    // Fitted into a box of 12 a fighter would be a speck, so it keeps scale 1; the box of 176
    // doubles it.
    box(*room, "pos1", 12);
    box(*room, "pos2", 176);
    team.setBox(*room);
    const auto scale = [&](const char* place) { return dynamic_cast<Container&>(*room->child(place)).child(0)->scaleX(); };
    EXPECT_EQ(scale("pos1"), 1);
    EXPECT_EQ(scale("pos2"), 2);
    // The figures exist as soon as the boxes are set, but stay hidden until a fighter is there.
    EXPECT_FALSE(dynamic_cast<Container&>(*room->child("pos1")).child(0)->visible()) << "nobody has come yet";
}

TEST_F(OtherDocumentsTest, ASuccessPlaysInTheMiddleOfASmallerBox)
{
    auto* success = widgets::SuccessEffect::over(*box(*room, "card", 100));
    // The second round shows that the effect can be played again after it has hidden itself.
    for (int i = 0; i < 2; ++i) {
        success->play();
        settle();
        // The effect is 250 wide in a box of 100, so it begins at (100 - 250) / 2 = -75 on both
        // axes.
        EXPECT_EQ(success->child(0)->areaIn(*room), (Rect{-75, -75, 250, 250}));
        EXPECT_EQ(room->hit({50, 50})->name(), "card") << "it can be touched meanwhile";
        // The effect lasts between 0.9 and 1.1 seconds after settling.
        play(0.9);
        EXPECT_TRUE(success->visible());
        play(0.2);
        EXPECT_FALSE(success->visible());
    }
}

TEST_F(OtherDocumentsTest, ASheetShowsEachItemFromItsStart)
{
    auto* sheet = room->make<widgets::ItemAttrib>();
    sheet->setSize(300, 60);
    // A plain item and the helmet take turns, so that text left over from the helmet would show
    // under the plain item in the second round.
    for (int i = 0; i < 2; ++i) {
        sheet->updateData(cell(ItemType::ITEM_TYPE_CONSUME, 890004, 5));
        EXPECT_FALSE(has(sheet->shownText(), "属性")) << sheet->shownText();
        sheet->updateData(helmet());
        EXPECT_TRUE(has(sheet->shownText(), "+67 护甲")) << sheet->shownText();
        // A "<" would mean that markup reaches the player as text.
        EXPECT_FALSE(has(sheet->shownText(), "<")) << sheet->shownText();
        stage.layOut();
        // Dragging up by 40 scrolls the sheet, which gives the next updateData() a position to
        // reset to 0.
        stage.touch(Touch::BEGAN, {100, 50});
        stage.touch(Touch::MOVED, {100, 10});
        stage.touch(Touch::ENDED, {100, 10});
        EXPECT_GT(sheet->position().y, 20);
    }
    sheet->updateData(helmet());
    EXPECT_EQ(sheet->position().y, 0);
    sheet->setSize(120, 60);
    stage.layOut();
    for (size_t i = 0; i < sheet->count(); ++i) EXPECT_LE(sheet->child(i)->width(), 100) << "long lines break";
}

TEST_F(OtherDocumentsTest, ADotMayStandInAGroup)
{
    Box& button = *box(*room, "button", 64);
    // The dot lies one level deeper, in a group without any size, so a search among the button's
    // direct children would miss it.
    const Box* dot = box(*box(button, "group", 0), "dot", 24);
    Flag news;
    widgets::RedDot* light = widgets::RedDot::on(button);
    light->follow(&news);
    EXPECT_FALSE(dot->visible());
    news = true;
    EXPECT_TRUE(dot->visible());
    Flag other;
    light->follow(&other);
    // The old flag goes off and on again, because only a change could light the dot if the old
    // flag were still followed.
    news = false;
    news = true;
    EXPECT_FALSE(dot->visible()) << "it follows the other flag now";
}

TEST_F(OtherDocumentsTest, SkillPointsShowAtOnce)
{
    Control* page = room->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("uiplayer_skill")));
    auto* board = page->make<widgets::SkillBoard>(*page);
    player.skillPoint = 7;
    widgets::SkillTrainer trainer;
    trainer.serve(*board, {});
    EXPECT_TRUE(has(page->shownText(), "7(已满)")) << page->shownText();
    player.skillPoint = 8; // one was bought: the clock has nothing to tell
    // No time is played between the purchase and this check, so the text must follow the points
    // directly.
    EXPECT_TRUE(has(page->shownText(), "8(已满)")) << page->shownText();
}

TEST_F(OtherDocumentsTest, AMissingLabelIsToldOfOnceAndNotSeen)
{
    // Section::write is lifted into the public part here so that the test can call it.
    struct Sheet : widgets::Section {
        explicit Sheet(Control& document) : Section(document) {}
        using Section::write;
    };
    CapturedLog log;
    Box& document = *box(*room, "document", 100);
    auto* sheet = document.make<Sheet>(document);
    for (int i = 0; i < 2; ++i) sheet->write("hero.name", "x");
    // Two writes to the same missing label leave a single line in the log.
    EXPECT_EQ(std::ranges::count(log.lines(), '\n'), 1) << log.lines();
    EXPECT_TRUE(log.has("hero.name"));
    EXPECT_EQ(document.shownText(), "");
}
