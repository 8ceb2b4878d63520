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

// Lies over the picture of one equipment slot: shows its level, and plays the result of each attempt to raise it.
class PlaceCell : public engine::Box
{
public:
    PlaceCell(growth::PlaceStrengthenVO& place, ui::DigitalGroup& level);

private:
    void showLevel();
    void showResult();

    growth::PlaceStrengthenVO& _place;
    ui::DigitalGroup& _level;
    widgets::SuccessEffect* _effect = nullptr; // made for the first result
    ui::AsyncImage* _mark = nullptr;           // "success" or "failure" while it flies up, else null
};

}
