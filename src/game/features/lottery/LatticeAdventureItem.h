#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game
{
class BagVO;
}
namespace game::cells
{
class ItemGrid;
}

namespace game::lottery
{

// One cell of the grid adventure's board: its number, its prize, and whether the player has passed it.
class LatticeAdventureItem : public ui::UIView
{
public:
    LatticeAdventureItem(int index, bool isGoal);

    void show(BagVO* prize, bool passed);
    BagVO* prize() const;

private:
    cells::ItemGrid* _slot;
};

}
