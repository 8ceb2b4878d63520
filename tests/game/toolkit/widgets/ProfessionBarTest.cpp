/*
 * Tests the row of buttons that chooses between professions 11, 12 and 13. The bar reports each
 * choice on the signal that it is given and disables the button of the chosen one. Which
 * profession may be chosen depends on the player's level, and news about the player's records can
 * cause another report without a press.
 */
#include "game/toolkit/widgets/ProfessionBar.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/mirror/state/Flag.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;

struct ProfessionBarTest : ItemScreens {
    Control* page = room->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("uiplayer_item")));
    // The signal stands before the bar because the bar's initialiser needs it.
    ViewSignal signal;
    widgets::ProfessionBar* bar = page->make<widgets::ProfessionBar>(*page, signal);
};

TEST_F(ProfessionBarTest, BeginsWithTheProfessionInUse)
{
    std::vector<int> shown;
    signal.add(this, [&](int, const Payload& profession) { shown.push_back(profession.integer()); });
    player.addOneProfession(13).profession = 13;
    player.setUseProf(player.profession(13));
    // Profession 13 is in use, but at this level the bar falls back on 11.
    bar->showInUse();
    const auto button = [&](const char* name) { return ui::CindralUIParser::get<Button>(page, name); };
    press(*button("btnProf12"));
    EXPECT_TRUE(!button("btnProf11")->enabled() && button("btnProf12")->enabled()) << "the first stays chosen";
    // Level 70 opens the others, so the same call now leads to 13.
    player.expValue.setLevel(70);
    bar->showInUse();
    EXPECT_TRUE(button("btnProf11")->enabled() && !button("btnProf13")->enabled());
    press(*button("btnProf12"));
    EXPECT_EQ(shown, (std::vector{11, 13, 12})) << "below level 70 only the first is open";

    const auto& news = injector.get<player::PlayerSignal>();
    // Profession 12 has no new record yet, so this news reports nothing. Once it has one, the
    // first of the two dispatches below reports 12 and the second is silent.
    news.dispatch(player::PlayerSignal::TYPE_PROFESSION_DATA);
    player.addOneProfession(12).profession = 12;
    for (int i = 0; i < 2; ++i) news.dispatch(player::PlayerSignal::TYPE_PROFESSION_DATA);
    EXPECT_EQ(shown, (std::vector{11, 13, 12, 12})) << "again when its record is another one";
}

TEST_F(ProfessionBarTest, LightsTheDotOfTheProfessionWithNews)
{
    std::array<Flag, 3> news;
    // Professions 11 to 13 map to the flags 0 to 2.
    bar->followFlags([&](int profession) -> const Flag& { return news[size_t(profession - 11)]; });
    news[1] = true;
    std::string lit;
    for (const char* name : {"btnProf11", "btnProf12", "btnProf13"})
        if (ui::CindralUIParser::getMultilayerControl(page, std::string(name) + ".dot")->visible()) lit += name;
    EXPECT_EQ(lit, "btnProf12");
}
