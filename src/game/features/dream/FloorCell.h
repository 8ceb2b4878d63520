#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::cells
{
class HeadCell1;
class ItemGrid;
}

namespace game::dream
{

class EmeraldDreamFloorVO;

// The player's strength and progress, with which a floor is compared.
struct Standing {
    int64_t attack = 0, defence = 0; // of the line-up
    int cleared = 0;                 // the highest floor
};

// One floor of the list: its monsters, who cleared it first, what it gives, and the way to fight for it.
class FloorCell : public ui::UIView
{
public:
    explicit FloorCell(ViewSignal& owner);                              // `owner` dispatches TYPE_BTN_START with the floor
    void setData(EmeraldDreamFloorVO& floor, const Standing& standing); // also shows later changes of its first kill

private:
    void showRecord(int = 0, const engine::Payload& = {});

    engine::Weak<EmeraldDreamFloorVO> _floor;
    bool _cleared = false;
    std::array<cells::HeadCell1*, 5> _monsters;
    cells::ItemGrid* _reward;
};

}
