/*
 * Checks the block that shows a fighter's level and experience in the level-up document. follow()
 * picks the data object, whose later changes must reach the page without another call, while the
 * object followed before must no longer matter. shown() first plays 0.3 seconds so that the bar
 * can reach its value, then gathers level, bar, lock and peak panels into one string.
 */
#include "game/toolkit/widgets/ExperienceBlock.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/state/EmpiricalValueVO.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;

struct ExperienceBlockTest : ItemScreens {
    // The page has to be declared before the block: members are initialised in this order, and the
    // block is made inside the page.
    Control* page = room->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("uiplayer_levelup")));
    widgets::ExperienceBlock* block = page->make<widgets::ExperienceBlock>(*page, widgets::Growth{1, 2, 3, 4, 5});

    Control& part(const char* path) { return *ui::CindralUIParser::getMultilayerControl(page, path); }
    double bar() { return std::round(ui::ControlFactory::barIn(part("expInfo.fills")).value() * 100); }
    // The level, the bar in percent, and what this peak level and the next one add to the main attribute.
    std::string shown()
    {
        play(0.3);
        std::string all = text(part("heroInfo.level").shownText(), " ", bar(), "%");
        if (part("explain").visible()) all += " locked";
        for (const char* panel : {"currLevelProp", "nextLevelProp"})
            if (part(panel).visible()) all += " " + part(panel).child("prop1")->shownText();
        return all;
    }
};

TEST_F(ExperienceBlockTest, FollowsTheFighterThatIsShown)
{
    EmpiricalValueVO first, second;
    first.parse(json(R"({"level": 69, "maxExp": 200, "exp": 50})"));
    second.parse(json(R"({"level": 70, "peakLevel": 3, "peakExp": 0})"));
    int changes = 0;
    block->levelChanged.add(this, [&] { ++changes; });
    block->follow(first);
    block->setMainProp(2);
    EXPECT_EQ(shown(), "Lv.69 25% locked");
    // 150 of 200 is 75 percent.
    first.value = 150;
    EXPECT_EQ(shown(), "Lv.69 75% locked");
    first.setLevel(70);
    // From level 70 on the bar shows the peak experience, here a tenth of what the level needs.
    first.peakValue = first.peakMaxValue() / 10;
    EXPECT_EQ(shown(), "Lv.70 10% 敏捷 +0 敏捷 +1") << "the first peak level can be reached";
    EXPECT_EQ(changes, 1);

    block->follow(second);
    // Twelve frames are 0.2 seconds, less than shown() waits, so the bar is watched on its way
    // from 10 down to 0. A run up to the full bar would exceed 10.
    for (int frame = 0; frame < 12; ++frame) {
        play(1. / 60);
        EXPECT_LE(bar(), 10) << "the bar fills up only at a new level";
    }
    EXPECT_EQ(shown(), "Lv.70(3) 0% 敏捷 +3 敏捷 +4");
    first.value = 100;
    first.setLevel(71);
    EXPECT_EQ(shown(), "Lv.70(3) 0% 敏捷 +3 敏捷 +4");
    // Following another fighter is not a change of level, and neither is a new level of the one no
    // longer followed.
    EXPECT_EQ(changes, 1);
    second.peakLevel = 4;
    second.peakValue = second.peakMaxValue() / 4;
    EXPECT_EQ(shown(), "Lv.70(4) 25% 敏捷 +4 敏捷 +5");
    EXPECT_EQ(changes, 2);

    second.peakValue = second.peakMaxValue() / 2; // the server sends the experience before the level that it belongs to
    second.peakLevel = 100;
    EXPECT_EQ(shown(), text("Lv.70(100) ", std::round(second.getExpProgress() * 100), "% 敏捷 +100 敏捷 +101"));
    EmpiricalValueVO beginner;
    beginner.parse(json(R"({"level": 5, "maxExp": 10, "exp": 4})"));
    // After a fighter with peak levels the lock must come back and both panels must vanish.
    block->follow(beginner);
    EXPECT_EQ(shown(), "Lv.5 40% locked");
}
