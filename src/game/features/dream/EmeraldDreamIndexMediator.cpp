/*
 * Fills the overview of the dreams and opens the chosen one. For each dream it shows the opening
 * times and the player's rank as known so far, listens for changes and only then requests the top
 * list, so that an answer finds its listeners in place. A tap stores the dream's number in the
 * model before the preparation panel opens.
 */
#include "game/features/dream/EmeraldDreamIndexMediator.h"

#include "engine/base/Clock.h"
#include "game/features/dream/EmeraldDreamModel.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::dream
{

using namespace engine;
using guide::GuideCmdSignal;
using ui::UILayerSignal;

void EmeraldDreamIndexMediator::initialize()
{
    _model->initEmeralDream();
}

void EmeraldDreamIndexMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        for (size_t dream = 0; dream < DREAMS.size(); ++dream) show(dream);
        break;
    case ViewSignal::TYPE_TABBAR_CHANGE:
        // The payload counts dreams from 1; 0 is the value the model resets to.
        _model->showPrepare = payload.integer();
        _panels->open(UILayerSignal::TYPE_SHOW_EMERALD_DREAM_PREPARE);
        break;
    // Closing also moves the guide on, hence the fall through.
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(UILayerSignal::TYPE_SHOW_EMERALD_DREAM_INDEX); [[fallthrough]];
    case ViewSignal::TYPE_START_SHOW: _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); break;
    }
}

void EmeraldDreamIndexMediator::show(size_t dream)
{
    const EmeraldDreamVO& shown = _model->dream(dream);
    view->updateOpenDate(dream, *shown.tblTemporary, shown.opensOn(Clock::local(_time->date()).weekday));

    const char* name = DREAMS[dream].name;
    ranks::RankVO* list = _ranks->getRankByType(name);
    ranks::PlayerRankVO* own = _ranks->getPlayerRankByType(name);
    view->updatePlayerRank(dream, *own);
    // The lambdas capture by value, because the index and the pointers are locals that are gone
    // when a signal arrives.
    own->signal.add(this, [=, this](int, const Payload&) { view->updatePlayerRank(dream, *own); });
    list->signal.add(this, [=, this](int, const Payload&) {
        view->updateRank(dream, *list);
        view->updatePlayerRank(dream, *own); // the player's floor may change without the rank
    });
    _requests->send(network::GatewayReqSignal::TYPE_REQUEST_RANK, {name, 1, EmeraldDreamIndexView::TOP});
}

}
