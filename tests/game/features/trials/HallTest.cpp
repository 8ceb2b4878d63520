/*
 * Drives the hall of trials, a sideways strip of cells named copy1 to copy7, through its buttons,
 * arrows and touches. The tests compare the strip's scroll position after each way in, after a
 * drag and after a call that brings a cell into sight. The last one presses the cells in order and
 * listens to two signals, for panels and for arenas, to learn which mode each cell asks for.
 */
#include "Trials.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/arena/ArenaCmdSignal.h"
#include "game/features/trials/HallOfTrialView.h"
#include "game/services/core/Core.h"

namespace game::trials
{
namespace
{

struct HallTest : Trials {
    // Finds the strip as the parent of its first cell, so the hall must be open; the cast throws
    // if that parent doesn't scroll.
    engine::ScrollContainer& strip() { return dynamic_cast<engine::ScrollContainer&>(*find("copy1")->parent()); }
};

TEST_F(HallTest, OpensAtTheArenasOnlyFromTheirButton)
{
    act("btnBuilding5");
    pass(1.5);
    const float end = strip().largestPosition().x;
    EXPECT_EQ(strip().position().x, end);
    EXPECT_EQ(Core::showIndex, 0);
    // The strip is at its end already, so this press must have no effect, not even a stored one:
    // the press to the left then leads to exactly end - 265.
    act("btnArrowRight");
    act("btnArrowLeft");
    EXPECT_EQ(strip().position().x, end - 265);
    act("challenge_list.btnClose");
    EXPECT_EQ(reports(), 2);

    act("btnChallenge");
    pass(1.5);
    act("btnArrowLeft");
    EXPECT_EQ(strip().position().x, 0);
    look();
    for (int i = 0; i <= 4; ++i) {
        // The finger goes from 900 to 700 in steps of 50. Of these 200, more than 100 must reach
        // the strip, which leaves room for a start that doesn't scroll yet.
        stage.touch(i ? engine::Touch::MOVED : engine::Touch::BEGAN, {900 - 50 * float(i), 400});
        play(0.05);
    }
    stage.touch(engine::Touch::ENDED, {700, 400});
    EXPECT_GT(strip().position().x, 100) << "a finger moves it too";
}

TEST_F(HallTest, BringsTheCellOfAStepIntoSight)
{
    open(Panel::TYPE_SHOW_CHALLENGE);
    auto& hall = dynamic_cast<HallOfTrialView&>(*find("challenge_list")->parent());
    // The order makes the strip travel both ways. It ends at copy5, which leaves copy4 in sight
    // for the check that nothing moves without need.
    for (const char* name : {"copy7", "copy2", "copy5"}) {
        auto& cell = dynamic_cast<engine::Control&>(*find(name));
        hall.adjustForm(name, cell);
        // A cell's x counts from the start of the strip's content, so the scrolled distance is
        // taken off to get its place in the visible part.
        const float left = cell.x() - strip().position().x;
        EXPECT_TRUE(left >= 0 && left + cell.width() <= strip().width()) << name << " begins at " << left;
    }
    const float before = strip().position().x;
    hall.adjustForm("copy4", dynamic_cast<engine::Control&>(*find("copy4")));
    EXPECT_EQ(strip().position().x, before) << "it was in sight already";
}

TEST_F(HallTest, OpensEachModeAboveItself)
{
    open(Panel::TYPE_SHOW_CHALLENGE);
    int opened = 0;
    // Keeps the first code, since opening one mode may send further ones. An arena's own type
    // replaces it below, unless it is beyond the 15V15 one.
    get<Panel>().add(this, [&](int code, const engine::Payload&) { opened = opened ? opened : code; });
    auto& arenas = get<arena::ArenaCmdSignal>();
    arenas.add(this, [&] { opened = arenas.type <= arena::ArenaCmdSignal::TYPE_SHOW_ARENA_15V15 ? arenas.type : opened; });
    const struct {
        int code;
        // For arenas the code heard and the panel to close differ, so both are listed.
        Panel::Code panel;
    } cells[] = {
        {Panel::TYPE_SHOW_TEMPLE_FAITH, Panel::TYPE_SHOW_TEMPLE_FAITH},
        {Panel::TYPE_SHOW_EMERALD_DREAM_INDEX, Panel::TYPE_SHOW_EMERALD_DREAM_INDEX},
        {Panel::TYPE_SHOW_SAVIOR_TOWER, Panel::TYPE_SHOW_SAVIOR_TOWER},
        {Panel::TYPE_SHOW_PERSONAL_CHALLENGES, Panel::TYPE_SHOW_PERSONAL_CHALLENGES},
        {arena::ArenaCmdSignal::TYPE_SHOW_ARENA_1V1, Panel::TYPE_SHOW_AREAN_1V1_PREPARE},
        {arena::ArenaCmdSignal::TYPE_SHOW_ARENA_5V5, Panel::TYPE_SHOW_AREAN_5V5_PREPARE},
        {arena::ArenaCmdSignal::TYPE_SHOW_ARENA_15V15, Panel::TYPE_SHOW_AREAN_15V15_PREPARE},
    };
    int number = 0;
    for (const auto& cell : cells) {
        // The first three cells are pressed without scrolling; from the fourth on, one press of
        // the arrow precedes each. The reset of opened comes after it, so that only the cell's own
        // signal counts.
        if (++number > 3) act("challenge_list.btnArrowRight");
        opened = 0;
        act(engine::text("copy", number));
        EXPECT_EQ(opened, cell.code) << number;
        pass(1.5);
        get<Panel>().close(cell.panel);
    }
}

}
}
