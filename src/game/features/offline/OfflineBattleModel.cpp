/*
 * Stores the server's offline report and, when a panel layer is first shown, queues one event for
 * it if it has arrived. A lost connection or a logout drops the items and the arrival flag.
 */
#include "game/features/offline/OfflineBattleModel.h"

#include "game/features/offline/OfflineBattleVO.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::offline
{

using namespace engine;

void OfflineBattleModel::initialize()
{
    _panels->add(this, &OfflineBattleModel::onPanels);
    _session->add(this, [this](int code, const Payload&) {
        if (code != network::SessionSignal::TYPE_CONNECTION_LOST && code != network::SessionSignal::TYPE_LOGOUT) return;
        _report->arrItem.clear(); // the next login sends all items again
        _reportArrived = false;
    });
}

void OfflineBattleModel::setAllReward(const Record& record)
{
    // A record of another kind leaves the stored report and the flag as they were.
    if (!record.isMap()) return;
    _report->parser(record);
    _reportArrived = true;
}

void OfflineBattleModel::onPanels(int code, const Payload&)
{
    if (code != ui::UILayerSignal::TYPE_UI_LAYER_SHOW) return;
    // Unsubscribing makes this a single check: a report that comes later is stored but queues no
    // event.
    _panels->remove(this, &OfflineBattleModel::onPanels);
    if (_reportArrived)
        after(Milliseconds(1100), [this] { _events->addOneEventToEqueue({network::EventQueueVO::TYPE_OFFLINE_BATTLE, {}}); });
}

}
