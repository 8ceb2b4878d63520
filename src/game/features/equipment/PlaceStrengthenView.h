#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class PowerVO;
}
namespace game::growth
{
class PlaceStrengthenVO;
}
namespace game::ui
{
class DigitalGroup;
}
namespace game::widgets
{
class MaterialSlot;
}

namespace game::equipment
{

// The bonus of the complete set, the twelve equipment slots, and what the next level of the selected one gives and costs.
class PlaceStrengthenView : public ui::UILayerScreen
{
public:
    void addPlace(growth::PlaceStrengthenVO& place); // a touch on it raises TYPE_SELECT_CHANGE with it
    void showSelected(const growth::PlaceStrengthenVO& place, int peakLevel);
    void showSet(const growth::PlaceStrengthenVO& set);
    void showTotal(int total, bool counting);
    void followPower(PowerVO* power);

protected:
    void addToStage() override;

private:
    ui::DigitalGroup* _total = nullptr;
    widgets::MaterialSlot* _material = nullptr;
};

}
