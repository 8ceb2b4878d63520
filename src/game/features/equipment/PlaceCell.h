#pragma once
#include "engine/controls/Box.h"

namespace game::growth
{
class PlaceStrengthenVO;
}
namespace game::ui
{
class AsyncImage;
class DigitalGroup;
}
namespace game::widgets
{
class SuccessEffect;
}

namespace game::equipment
{

// Lies over the picture of one place: keeps its level up with each answer, and plays how that went.
class PlaceCell : public engine::Box
{
public:
    PlaceCell(growth::PlaceStrengthenVO& place, ui::DigitalGroup& level);

private:
    void showLevel();
    void showResult();

    growth::PlaceStrengthenVO& _place;
    ui::DigitalGroup& _level;
    widgets::SuccessEffect* _effect = nullptr; // made for the first answer
    ui::AsyncImage* _mark = nullptr;           // while it flies
};

}
