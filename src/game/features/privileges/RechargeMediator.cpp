/*
 * Feeds the recharge screen from the player's records and the offer tables, and passes on its
 * presses. A change in the VIP or recharge record runs the same updateData() as the first display,
 * so all cells are drawn again.
 */
#include "game/features/privileges/RechargeMediator.h"

#include "game/features/privileges/VipProgress.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/RechargeSignal.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/ui/PanelHop.h"

namespace game::privileges
{

using namespace engine;
using S = ui::UILayerSignal;

void RechargeMediator::initialize()
{
    for (VOBase* record : std::initializer_list<VOBase*>{_player->vip, _player->recharge})
        record->signal.add(this, [this](int, const Payload&) { updateData(); });
}

void RechargeMediator::onView(int code, const Payload& offer)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return updateData();
    case ViewSignal::TYPE_BTN_RECHARGE: return _recharge->dispatch(RechargeSignal::TYPE_RECHARGE, offer);
    case ViewSignal::TYPE_BTN_VIP: return ui::hop(*_panels, S::TYPE_SHOW_RECHARGE, S::TYPE_SHOW_VIP);
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(S::TYPE_SHOW_RECHARGE);
    }
}

void RechargeMediator::updateData()
{
    view->showProgress(VipProgress(*_player->vip));
    std::vector<int> ids = _constants->arrRecharge();
    // Fits the list to the cells: a longer one is cut at eight, a shorter one is filled up with id
    // 0, so showOffer() is called for every cell.
    ids.resize(RechargeView::CELLS);
    const std::vector<int>& counts = _player->recharge->rechargeCountList;
    for (size_t cell = 0; cell < ids.size(); ++cell) {
        // A negative id becomes a huge number here and fails the range test below. An id past the
        // end, such as 9 with five counts, is taken as not bought.
        const size_t id = size_t(ids[cell]);
        view->showOffer(cell, _offers->getRecharege(ids[cell]), id < counts.size() && counts[id]);
    }
}

}
