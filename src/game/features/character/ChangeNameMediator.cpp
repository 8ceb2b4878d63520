/*
 * Runs the dialog for a new name from one handler for both the view and the player. The view is
 * filled when it reports that it is on the stage, and a confirmed text goes through the checks of
 * confirm() before it is sent. Sending does not close the dialog: it stays open until the player's
 * record reports a new name.
 */
#include "game/features/character/ChangeNameMediator.h"

#include "engine/base/Utf8.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/resources/WordFilter.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::character
{

using namespace engine;

void ChangeNameMediator::initialize()
{
    view->signal.add(this, &ChangeNameMediator::onNews);
    _player->signal.add(this, &ChangeNameMediator::onNews);
}

void ChangeNameMediator::onNews(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->updateData(_player->name(), _constants->RenameCostGold()); break;
    case ViewSignal::TYPE_BTN_CHANGE: confirm(payload.text()); break;
    case ViewSignal::TYPE_BTN_CLOSE:
    case VOSignal::TYPE_NAME: _panels->close(ui::UILayerSignal::TYPE_SHOW_CHANGE_NAME); break;
    }
}

// The first check that fails shows its message and ends the call, so at most one toast appears and
// nothing is sent.
void ChangeNameMediator::confirm(const std::string& typed)
{
    const std::string name = toVisible(typed);
    if (name.empty()) return _flyWords->toast("名字不能为空");
    // Both names pass through toVisible(), so a difference that it removes does not count as a new
    // name.
    if (name == toVisible(_player->name())) return _flyWords->toast("已经是这个名字了");
    // A balance equal to the price is enough.
    if (_player->money->diamonds() < _constants->RenameCostGold()) return _flyWords->toast("钻石不足");
    // checkName() answers true for a name that must be refused.
    if (resources::WordFilter::inst().checkName(name)) return _flyWords->toast("名字不合法!");
    _requests->send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_NAME, {name});
}

}
