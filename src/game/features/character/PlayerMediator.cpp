/*
 * Ties the frame of the player's screen to the flags behind its red dots and to the tutorial.
 */
#include "game/features/character/PlayerMediator.h"

#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::character
{

void PlayerMediator::destroy()
{
    // Leaving the screen by any way that destroys this mediator also empties the model's selection
    // of equipment to strengthen.
    _model->removeAllStrengthenEquip();
}

void PlayerMediator::onView(int code, const engine::Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: followFlags(); break;
    // Falls through on purpose: closing the screen moves the tutorial on, just as its start and a
    // change of tab do.
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_PLAYER); [[fallthrough]];
    case ViewSignal::TYPE_START_SHOW:
    case ViewSignal::TYPE_TABBAR_CHANGE: _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); break;
    }
}

// The names must match those that PlayerView gives to host(). POLISH and REFINE have no flag here.
void PlayerMediator::followFlags()
{
    view->dot("LEVEL").follow(&_hints->playerUpgrade);
    view->dot("SKILL").follow(&_hints->playerSkill);
    view->dot("EQUIPMENT").follow(&_hints->playerEquipment);
    view->dot("SKIN").follow(&_hints->playerSkin);
    view->dot("STRENGTHEN").follow(&_hints->playerPlaceStrengthen);
}

}
