/*
 * Waits until the view is on the stage, then gathers the report, the login times, the map's name
 * and the VIP row into one initData() call and starts the closing timer.
 */
#include "game/features/offline/OfflineBattleMediator.h"

#include "game/features/offline/OfflineBattleVO.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::offline
{

using namespace engine;

void OfflineBattleMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        fill();
        after(Milliseconds(15000), &OfflineBattleMediator::close);
        break;
    case ViewSignal::TYPE_BTN_CLOSE: close(); break;
    }
}

void OfflineBattleMediator::fill()
{
    static constexpr int FIRST_MAP = 1001;
    const int vip = _player->vip->vip();
    // A map id of 0, the record's initial value, or below falls back to FIRST_MAP. The result is
    // used without a test, so the id needs a row in the table.
    const auto map = _maps->getAreaDataVO(_report->mapId > 0 ? _report->mapId : FIRST_MAP);
    view->initData(*_report, vip, *_player->logon, std::string(map->mapName), *_levels->getVipDetail(vip));
}

void OfflineBattleMediator::close()
{
    _panels->close(ui::UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE);
}

}
