/*
 * Answers the signals of the equipment page with data from the player, skin and bag models.
 * Showing a profession also has the bag work out its replace state again. The two buttons for all
 * slots change the equipment through the bag, and ask for the profession's data when the bag call
 * returns true.
 */
#include "game/features/equipment/EquipmentMediator.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/widgets/ProfessionBar.h"

namespace game::equipment
{

using namespace engine;

void EquipmentMediator::onView(int code, const Payload&)
{
    // Read anew for each signal, so an action applies to the profession chosen at that moment.
    const int profession = view->professions().profession();
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->professions().showInUse();
        view->professions().followFlags([this](int number) -> const Flag& { return _hints->equipmentOf(number); });
        break;
    case ViewSignal::TYPE_CHANGE_SHOW_SKIN:
        view->showPlayerSkin(_skins->getUseSkinByProfession(profession), _player->profession(profession));
        view->showPlaces(*_player->equipment(profession));
        _bag->updatePlayerEquipmentReplaceState();
        break;
    case ViewSignal::TYPE_EQUIPMENT_WEAR_ALL:
        if (_bag->wearEquipmentForPlayerProfession(profession)) _model->requestProfessionSoon(profession);
        _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        break;
    case ViewSignal::TYPE_EQUIPMENT_TAKE_OFF_ALL: takeOffAll(profession); break;
    }
}

void EquipmentMediator::takeOffAll(int profession)
{
    // Pointers to the player's own places, not copies. Empty places are left out.
    bag::BagModel::Cells worn;
    for (BagVO& place : _player->equipment(profession)->vecEquip)
        if (place.exist()) worn.push_back(&place);
    if (_bag->takeoffEquipments(worn, profession)) _model->requestProfessionSoon(profession);
}

}
