/*
 * Hosts the floors and the line-up editor as two pages of one panel, and swaps them on the codes
 * that those pages dispatch.
 */
#include "game/features/dream/EmeraldDreamPrepareView.h"

#include "game/features/dream/EmeraldDreamSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::dream
{

using namespace engine;

void EmeraldDreamPrepareView::addToStage()
{
    host(ui::UILayerSignal::TYPE_SHOW_EMERALD_DREAM_PREPARE, {{NAV_MAIN}, {NAV_CHANGE_TEAM}});
    showPage(NAV_MAIN);
}

void EmeraldDreamPrepareView::startShow()
{
    page(NAV_MAIN)->signal.dispatch(ViewSignal::TYPE_START_SHOW);
}

void EmeraldDreamPrepareMediator::initialize()
{
    _signal->add(this, &EmeraldDreamPrepareMediator::onDream);
    view->signal.add(this, [this](int code, const Payload&) {
        if (code == ViewSignal::TYPE_START_SHOW) view->startShow();
    });
}

void EmeraldDreamPrepareMediator::onDream(int code, const Payload&)
{
    if (code == EmeraldDreamSignal::TYPE_SHOW_CHANGE_TEAM) view->showPage(view->NAV_CHANGE_TEAM);
    if (code != EmeraldDreamSignal::TYPE_SHOW_PREPARE_MAIN) return;
    view->showPage(view->NAV_MAIN);
    // The page is looked up when the 100 ms are over, so the start signal goes to the floors' page
    // that is hosted then, and that page moves the guide on.
    after(Milliseconds(100), [this] { view->startShow(); });
}

}
