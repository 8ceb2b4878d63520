#pragma once
#include "game/toolkit/pages/ProfessionPage.h"

namespace game
{
class BagVO;
}
namespace game::player
{
class ProfessionEquipmentVO;
}

namespace game::equipment
{

class EquipCell;

// What one profession wears in its twelve slots, beside its card and its power.
class EquipmentView : public pages::ProfessionPage
{
public:
    void showPlaces(player::ProfessionEquipmentVO& places);

protected:
    void addToStage() override;

private:
    void showSide(bool attributes); // `attributes`: the card shows them, so the button offers the skin
    void openReplace(BagVO& place);

    std::array<EquipCell*, 12> _cells{};
};

}
