/*
 * Feeds the picker with worn and bagged pieces and stores the player's choice. Signals of the view
 * and of the bag share onNews(), so opening the screen and a later change in the bag refresh the
 * list in the same way.
 */
#include "game/features/equipment/PlayerEquipmentMediator.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/StrengthenEquipVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::equipment
{

using namespace engine;

void PlayerEquipmentMediator::initialize()
{
    view->signal.add(this, &PlayerEquipmentMediator::onNews);
    _bagSignal->add(this, &PlayerEquipmentMediator::onNews);
}

void PlayerEquipmentMediator::onNews(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        for (const int profession : PlayerType::PROFESSIONS) view->updateProf(profession, *_player->equipment(profession));
        view->updateSelect(_player->strengthenEquip());
        // The first display needs the bag's pieces too.
        [[fallthrough]];
    case VOSignal::TYPE_PLAYER_EQUIPMENT_ADD_ONE:
    case VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE: view->updateBag(_bag->getAllPlayerEquipment()); break;
    case ViewSignal::TYPE_TOUCH_CONTROL: choose(payload.as<BagVO>()); break;
    }
}

void PlayerEquipmentMediator::choose(BagVO* cell)
{
    // A cell that is not accepted brings up the view's hint and leaves the earlier choice as it
    // was.
    if (!player::StrengthenEquipVO::accepts(cell)) return _flyWords->toast(view->hint);
    view->updateSelect(cell);
    _player->setStrengthenEquip(cell);
}

}
