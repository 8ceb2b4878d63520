/*
 * Gives the five fixed sizes and the free size of the bag slot the same mediator, each registered
 * as a class of its own.
 */
#include "engine/wiring/Wiring.h"

#include "game/toolkit/cells/ItemGrid.h"

namespace game::cells
{

void wire(engine::Wiring& w)
{
    w.mediator<ItemGrid64, ItemGridMediator>(w.STAYS);
    w.mediator<ItemGrid48, ItemGridMediator>(w.STAYS);
    w.mediator<ItemGrid40, ItemGridMediator>(w.STAYS);
    w.mediator<ItemGrid32, ItemGridMediator>(w.STAYS);
    w.mediator<ItemGrid24, ItemGridMediator>(w.STAYS);
    w.mediator<ItemGridAuto, ItemGridMediator>(w.STAYS);
}

}
