/*
 * Hosts an arena's prepare, team and challenge pages and switches between them on ArenaSignal
 * codes. The codes come mostly from the arena's row, so a mediator ignores the page changes of
 * other arenas.
 */
#include "game/features/arena/ArenaView.h"

#include "game/features/arena/ArenaRow.h"

namespace game::arena
{

using namespace engine;

void ArenaView::addToStage()
{
    host(arena.panel, {{NAV_PREPARE}, {NAV_CHANGE_TEAM}, {NAV_CHALLENGE}});
    showPage(NAV_PREPARE);
}

void ArenaMediator::initialize()
{
    _signal->add(this, &ArenaMediator::onArena);
    view->signal.add(this, [this](int code, const Payload&) {
        if (code == ViewSignal::TYPE_START_SHOW) startShow();
    });
}

void ArenaMediator::onArena(int code, const Payload&)
{
    if (code == view->arena.event.showChangeTeam) view->showPage(ArenaView::NAV_CHANGE_TEAM);
    if (code == ArenaSignal::TYPE_SHOW_CHALLENGE_5V5) view->showPage(ArenaView::NAV_CHALLENGE);
    if (code == view->arena.event.showPrepare) {
        view->showPage(ArenaView::NAV_PREPARE);
        // The page is shown first; its start signal follows 100 ms later.
        after(Milliseconds(100), &ArenaMediator::startShow);
    }
}

void ArenaMediator::startShow()
{
    // Does nothing if there is no prepare page at that moment.
    if (ui::UILayerScreen* prepare = view->page(ArenaView::NAV_PREPARE)) prepare->signal.dispatch(ViewSignal::TYPE_START_SHOW);
}

}
