/*
 * Connects the level tab with the player's experience and the scrolls in the bag, on top of what
 * the base does for the chosen profession.
 */
#include "game/features/character/LevelMediator.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/state/BagCells.h"

namespace game::character
{

void LevelMediator::onView(int code, const engine::Payload& payload)
{
    // The base goes first, so that a profession is selected before initData() fills the page.
    ProfessionPageMediator::onView(code, payload);
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->initData(_player->expValue, _cells->getItemsByTypeId(ItemType::EXPERIENCE_SCROLL)); break;
    case ViewSignal::TYPE_STATE_CHANGE: requestProfession(); break;
    case ViewSignal::TYPE_USE:
    case ViewSignal::TYPE_BATCH_USE:
        // Both buttons use the same item; only the flag tells a batch from a single use.
        _bag->useItem(*_cells->getItemsByTypeId(ItemType::EXPERIENCE_SCROLL), code == ViewSignal::TYPE_BATCH_USE);
        stepDone();
        break;
    }
}

}
