#pragma once
#include "game/toolkit/cells/ItemGrid.h"

namespace game::equipment
{

// One equipment slot of a profession: the piece worn in it, and a flag while the bag holds a better one.
class EquipCell : public engine::Container
{
public:
    EquipCell(const engine::Control& box, engine::Control& flag);

    BagVO* vo() const { return _slot->vo(); }
    void setEquipment(BagVO& place); // hides the flag until updatePlayerEquipmentReplaceState() runs

private:
    void onPlace(int code, const engine::Payload&);

    cells::ItemGrid* _slot;
    engine::Control& _flag;
};

}
