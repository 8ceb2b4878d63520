/*
 * Opens a trial on its prepare page and lets the battle model turn the pages. The mediator listens
 * to the two cues of the model, so the model needs to know nothing of the panel.
 */
#include "game/features/trials/BossTrialView.h"

#include "game/features/trials/BossBattleModel.h"
#include "game/features/trials/BossMode.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::trials
{

using namespace engine;

void BossTrialView::addToStage()
{
    host(mode.panel, {{NAV_PREPARE}, {NAV_BATTLE}});
    // The image arrives through a callback, so the prepare page does not wait for it.
    resources::ResMgr::getResourceByIndex(mode.ground, this, [this](const resources::ResPtr& ground) { _ground = ground; });
    showPage(NAV_PREPARE);
}

void BossTrialMediator::initialize()
{
    const auto follow = [this](BossBattleModel::Cue cue, const char* page) {
        // Both cues may share one signal that carries other codes too, so each listener compares
        // the code. The code is copied, as the cue is gone once follow() returns.
        cue.signal.add(this, [this, page, wanted = cue.code](int code, const Payload&) {
            if (code == wanted) view->showPage(page);
        });
    };
    follow(view->mode.battle().toBattle(), BossTrialView::NAV_BATTLE);
    follow(view->mode.battle().toPrepare(), BossTrialView::NAV_PREPARE);
    view->signal.add(this, [this](int code, const Payload&) {
        if (code == ViewSignal::TYPE_START_SHOW && view->mode.reportsPanel)
            _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    });
}

}
