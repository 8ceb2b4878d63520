/*
 * Connects a workbench page with the player's data and the server requests, for polishing and
 * refining alike. Signals from the view, the player and the chosen cell all arrive in onNews(),
 * which tells them apart by code. Changes of the choice lead to showChoice(), and presses lead to
 * the locks or to a request. The view's price() may be asked only while a piece is shown, so each
 * path checks that first.
 */
#include "game/features/equipment/WorkbenchMediator.h"

#include "game/features/equipment/EquipStrengthenModel.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::equipment
{

using namespace engine;

void WorkbenchMediator::initialize()
{
    view->signal.add(this, &WorkbenchMediator::onNews);
    _player->signal.add(this, &WorkbenchMediator::onNews);
}

void WorkbenchMediator::onNews(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
    case VOSignal::TYPE_PLAYER_STRENGTH_EQUIP_CHANGE:
    case VOSignal::TYPE_BAG_ITEM_CHANGE: showChoice(); break;
    case ViewSignal::TYPE_CHECK_CHANGE: toggleLock(payload.view()); break;
    case ViewSignal::TYPE_BTN_XI_LIAN:
        // Without a piece hasMaterials() is false, so the pointer is not followed then.
        if (hasMaterials()) _model->polish(*_piece, {this, &WorkbenchMediator::refused});
        break;
    case ViewSignal::TYPE_BTN_JING_LIAN:
        // The target is also empty when no piece is shown, so this test must stand before price().
        if (view->target().empty()) break;
        if (!view->price()) return _flyWords->toast("已达上限,无法继续精炼");
        // Noted on the piece so that the view can select the same property again when the piece
        // reports a change.
        _piece->refineProp = view->target();
        if (hasMaterials()) _model->refine(*_piece, {this, &WorkbenchMediator::refused});
        break;
    }
}

// Also called when the chosen cell changes: its piece may have left it, or been replaced.
void WorkbenchMediator::showChoice()
{
    // The handler is taken off first, since this also runs when the cell stays the same. It would
    // otherwise remain on a cell that is no longer chosen.
    if (_cell) _cell->signal.remove(this, &WorkbenchMediator::onNews);
    _cell = _player->strengthenEquip();
    if (_cell) _cell->signal.add(this, &WorkbenchMediator::onNews);
    _piece = _records->getStrengthenVO(_cell.get());
    view->updateCurrEquip(_piece.get());
}

void WorkbenchMediator::toggleLock(std::string_view key)
{
    if (!_piece) return;
    if (_piece->isPropLock(key)) return _piece->removeLockProp(key);
    // addLockProp() returns the reason for a refusal, or an empty text if there is none.
    if (const std::string refusal = _piece->addLockProp(key); !refusal.empty()) _flyWords->toast(refusal);
}

bool WorkbenchMediator::hasMaterials()
{
    // A piece that has no price gives false without a toast; the toast is only for materials that
    // are short.
    const auto price = _piece ? view->price() : std::nullopt;
    if (price && !price->materialsHeld()) _flyWords->toast(view->settings.shortage);
    return price && price->materialsHeld();
}

void WorkbenchMediator::refused()
{
    // The price is asked anew, because the piece may have changed or gone while the request was
    // under way. A refusal with enough silver shows nothing here.
    const auto price = _piece ? view->price() : std::nullopt;
    if (price && _player->money->sliverCoin() < price->coins) _flyWords->toast("银币不足");
}

}
