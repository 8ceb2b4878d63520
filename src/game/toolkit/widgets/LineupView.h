#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::cells
{
class HeadCell;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::ui
{
class DigitalGroup;
}

namespace game::widgets
{

class HeadGrid;

// Base of the editors of a line-up: five slots, their power, and the candidates for them. For a new one, copy the document "changeTeam".
// All of its tabs are optional:
//   "blank1"     tab1 skins, tab2 heroes; without them it offers heroes
//   "tabGroup1"  tab1 to tab4: all skins, those of each profession
//   "tabGroup2"  tab1 to tab4: all heroes, those of each main attribute
// An editor of three line-ups offers heroes only. Its tab1 to tab3 choose the line-up; they have to come first in the document.
class LineupView : public ui::UILayerScreen
{
public:
    explicit LineupView(std::string layout, bool severalTeams = false) : _layout(std::move(layout)), _severalTeams(severalTeams) {}

    ui::TabBarGroup kindTabs, skinTabs, heroTabs, teamTabs; // their changes dispatch TYPE_BTN_TABBAR_3, _1, _2 and TYPE_TABBAR_CHANGE
    bool offersSkins() const { return kindTabs.getSelected() == 0; }
    HeadGrid& grid() { return *_grid; }

    void showLineup(int skinId, const std::vector<heroes::HeroVO*>& heroes); // skinId 0: no player; the heroes then begin in the first slot
    void showPower(int64_t saved, int64_t now);

    engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition) override;

protected:
    void addToStage() override;

private:
    void buildTabs(ui::TabBarGroup& tabs, const engine::Container* box, int code);
    void showFilters();

    std::string _layout;
    bool _severalTeams;
    std::array<cells::HeadCell*, 5> _places{};
    HeadGrid* _grid = nullptr;
    ui::DigitalGroup* _power = nullptr;
};

}
