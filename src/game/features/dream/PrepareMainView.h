#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ScrollContainer;
}
namespace game::cells
{
class HeadCell1;
class ItemGrid;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::player
{
class PlayerSkinDataVO;
}
namespace game::ui
{
class DigitalGroup;
}

namespace game::dream
{

class EmeraldDreamFloorVO;
class EmeraldDreamVO;
struct Standing;

// The floors of one dream beside its line-up and the day's sweep. Scrolling to an end of the list twice asks for the floors beyond.
class PrepareMainView : public ui::UILayerScreen
{
public:
    void updateTitle(size_t dream); // from 0
    void updateTeam(const player::PlayerSkinDataVO* skin, const std::vector<heroes::HeroVO*>& heroes, int64_t power);
    void updateSweep(const EmeraldDreamVO& dream);
    void showFloors(const std::vector<EmeraldDreamFloorVO*>& floors, const Standing& standing); // the first at the bottom
    void updateScroll(bool toBottom);

protected:
    void addToStage() override;

private:
    void onScrollEnd();

    std::array<cells::HeadCell1*, 5> _team{};
    ui::DigitalGroup* _power = nullptr;
    cells::ItemGrid* _sweepItem = nullptr;
    engine::ScrollContainer* _list = nullptr;
    int _timesAtEnd = 0;
};

}
