/*
 * Joins an activity panel's view to its model: the view's codes become claims, tab changes or
 * calls for other panels, and signals from the money, the clock and the activities refresh what is
 * shown. showEntries rebuilds the tabs and goes on to showSelected, which fills in the chosen one
 * and, for an entry of the model, goes on to showDay for the day line.
 */
#include "game/features/activities/ActivityPanelMediator.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/PanelHop.h"

namespace game::activities
{

using namespace engine;
using campaigns::ActivityDetailVO;
using S = ui::UILayerSignal;

void ActivityPanelMediator::initialize()
{
    _player->money->signal.add(this, [this](int, const Payload&) { view->updateDiamond(*_player->money); });
    _ticks->add(this, [this](int code, const Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_MINUTE) showDay(); // the server's days change at the hour when it was opened
    });
    _activities->groupsArrived.add(this, [this] { showEntries(view->getCurrSelect()); }); // the activities on show may have ended
    if (isWonderful()) _panels->close(S::TYPE_SHOW_HERO_TRAIN);                           // it would cover this panel
}

void ActivityPanelMediator::onView(int code, const Payload& box)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->updateDiamond(*_player->money); return showEntries(0);
    case ViewSignal::TYPE_TABBAR_CHANGE: return showSelected();
    case ViewSignal::TYPE_BTN_GET:
    // The payload is the reward that ActivityBox attached to the button.
    case ViewSignal::TYPE_BTN_BUY: return _model.claim(*box.as<ActivityDetailVO>());
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(_panel);
    case ViewSignal::TYPE_BTN_RECHARGE: return ui::hop(*_panels, _panel, S::TYPE_SHOW_RECHARGE);
    case ViewSignal::TYPE_BTN_COIN: return _panels->open(S::TYPE_SHOW_BUY_COIN);
    }
}

void ActivityPanelMediator::showEntries(int selected)
{
    // The extra tab belongs to the wonderful panel alone, and only while its switch is on.
    view->initTabbar(_model.activityList(), isWonderful() && Core::showFennrowZelo, selected);
    showSelected();
}

void ActivityPanelMediator::showSelected()
{
    // Asked first, because this tab shows no entry of the model.
    if (view->isShowFennrowZelo(view->getCurrSelect())) return view->showFennrowZelo();
    const ActivityVO* entry = _model.getVOByIndex(view->getCurrSelect());
    if (!entry) return;
    const bool recharge =
        std::ranges::any_of(entry->list.details(), [](const auto* box) { return box->tbl->activityType == ActivityDetailVO::RECHARGE; });
    view->updateCurrShowActivity(*entry, recharge && !tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE));
    showDay();
}

void ActivityPanelMediator::showDay()
{
    // A minute tick can arrive while no entry is selected; then nothing is written.
    if (const ActivityVO* entry = _model.getVOByIndex(view->getCurrSelect())) view->showDay(dayOf(entry->list.tbl));
}

std::string ActivityPanelMediator::dayOf(const tables::TBLActiveListVO& group) const
{
    // With openTime() at 3 this reads 开服第3天.
    if (group.isRelative == 1) return text("开服第", _player->logon->openTime(), "天");
    if (group.isRelative == 3) return text("合服第", _player->logon->combineTime(), "天");
    // The server's clock gives the date, and month and day get no leading zero.
    const LocalTime today = Clock::local(_clock->date());
    return text(today.year, "-", today.month, "-", today.day);
}

}
