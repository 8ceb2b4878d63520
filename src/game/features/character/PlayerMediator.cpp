#include "game/features/character/PlayerMediator.h"

#include "game/mirror/player/PlayerModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::character
{

void PlayerMediator::initialize()
{
    view->signal.add(this, &PlayerMediator::onView);
}

void PlayerMediator::destroy()
{
    _model->removeAllStrengthenEquip();
}

void PlayerMediator::onView(int code, const engine::Payload&)
{
    guide::GuideCmdSignal& guide = *_guide; // closing ends this mediator
    switch (code) {
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_PLAYER); [[fallthrough]];
    case ViewSignal::TYPE_START_SHOW:
    case ViewSignal::TYPE_TABBAR_CHANGE: guide.doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); break;
    }
}

}
