#include "game/toolkit/widgets/ProfessionBar.h"
#include "game/mirror/player/ProfessionVO.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;

struct ProfessionBarTest : ItemScreens {
};

TEST_F(ProfessionBarTest, BeginsWithTheProfessionInUse)
{
    Control* page = room->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("uiplayer_levelup")));
    ViewSignal signal;
    std::vector<int> shown;
    signal.add(this, [&](int, const Payload& profession) { shown.push_back(profession.integer()); });
    auto* bar = page->make<widgets::ProfessionBar>(*page, signal);
    player.addOneProfession(13).profession = 13;
    player.setUseProf(player.profession(13));
    bar->showInUse();
    player.expValue.setLevel(70);
    bar->showInUse();
    const auto button = [&](const char* name) { return ui::CindralUIParser::get<Button>(page, name); };
    EXPECT_TRUE(button("btnProf11")->enabled() && !button("btnProf13")->enabled());
    press(*button("btnProf12"));
    EXPECT_EQ(shown, (std::vector{11, 13, 12})) << "below level 70 only the first is open";
}
