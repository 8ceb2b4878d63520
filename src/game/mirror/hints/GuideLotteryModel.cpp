/*
 * Ties each lottery's flag and dot to the count of its ticket in the bag: one ticket is enough to
 * light it, and using the last one puts it out.
 */
#include "game/mirror/hints/GuideLotteryModel.h"

#include "game/mirror/state/BagCells.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::hints
{

void GuideLotteryModel::init()
{
    endCallbacks();
    watch(ItemType::TURNTABLE_TICKET, luckyTurntable, ShowNewSignal::TYPE_NEW_LUCKY_TURNTABLE);
    watch(ItemType::DEEP_SEA_TICKET, deepSeaTreasure, ShowNewSignal::TYPE_NEW_DEEP_SEA_TREASURE);
    watch(ItemType::DICE, gridAdventure, ShowNewSignal::TYPE_NEW_LATTICE_BAG_ADVENTURE);
}

void GuideLotteryModel::watch(int ticket, Flag& flag, int dot)
{
    BagVO* cell = _cells->getItemsByTypeId(ticket);
    const auto check = [cell, &flag] { flag = cell->itemCount() > 0; };
    on(*cell, check);
    // Sets the flag for tickets already held, since the listener reports only changes.
    check();
    light(flag, dot);
}

}
