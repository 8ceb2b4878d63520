/*
 * Redraws the prepare screen whenever tickets, opponents, rank, cooldown or lineups change, and
 * turns its buttons into requests. An accepted challenge sets _frozen, which holds back these
 * updates; resume() lifts it and draws everything afresh, so nothing missed in between is lost.
 * The same resume() gives the screen its first content once the view is on the stage.
 */
#include "game/features/arena/PrepareMediator.h"

#include "game/features/arena/ArenaModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/PlayerRankVO.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::arena
{

using namespace engine;

void PrepareMediator::initialize()
{
    _signal->add(this, &PrepareMediator::onArena);
    // Both the certificates and the player's daily records can change what the ticket counter
    // shows, so they share one listener.
    const auto tickets = [this](int, const Payload&) { showTickets(); };
    model().itemCertificate()->signal.add(this, tickets);
    _player->instInfoLst->signal.add(this, tickets);
    for (OpponentVO& opponent : model().matchmaker.opponents()) opponent.signal.add(this, [this](int, const Payload&) { showOpponents(); });
}

void PrepareMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return resume();
    case ViewSignal::TYPE_BTN_BUY: return _quickBuy->offer(CERTIFICATE);
    case ViewSignal::TYPE_BTN_CHANGE_OPPONENT:
        _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING); // the next arrow points at one of the new opponents
        // The guide waits until the rows of the new opponents are there; report() then moves it
        // on.
        return model().matchmaker.updateTarget({this, &PrepareMediator::report});
    case ViewSignal::TYPE_BTN_CLOSE:
        model().matchmaker.clearRank();
        _panels->close(model().arena.panel);
        return report();
    }
}

void PrepareMediator::onArena(int code, const Payload&)
{
    const auto& event = model().arena.event;
    // Comes before the test of _frozen, because this is the signal that ends the freeze.
    if (code == event.battleLeft) return resume();
    if (_frozen) return;
    // These codes come from the arena's row and are not constants, so they cannot be cases of the
    // switch.
    if (code == event.cooldown) showOpponents();
    if (code == event.rankChange) showRank();
    switch (code) {
    case ArenaSignal::TYPE_PLAYER_LINEUP_ATK_SKIN:
    case ArenaSignal::TYPE_PLAYER_LINEUP_DEF_SKIN:
    case ArenaSignal::TYPE_HERO_LINEUP_DEF_5V5:
    case ArenaSignal::TYPE_HERO_LINEUP_ATK_15V15:
    case ArenaSignal::TYPE_HERO_LINEUP_DEF_15V15: showLineup();
    }
}

void PrepareMediator::challenge(int slot)
{
    // The screen freezes only if the model accepts the challenge; otherwise it goes on updating.
    if (model().challenge(model().matchmaker.opponents().at(size_t(slot)), {this, &PrepareMediator::resume})) _frozen = true;
}

void PrepareMediator::resume()
{
    // Must be cleared first, or showTickets() and showOpponents() would return without drawing.
    _frozen = false;
    showRank();
    showTickets();
    showLineup();
    showOpponents();
}

// Has no test of _frozen itself; both callers make sure that it is lifted.
void PrepareMediator::showRank()
{
    view->updateRankReward(_player->name(), model().matchmaker.playerRank().rankId(), model().itemReward(), model().rewardCount());
}

void PrepareMediator::showTickets()
{
    // The listeners can fire before the view is built, and the flag, true from the start, keeps
    // them off it until then.
    if (!_frozen) view->updateCertificate(model().leftTickets(), model().itemCertificate()->itemCount());
}

void PrepareMediator::showOpponents()
{
    if (!_frozen) view->showOpponents(model().matchmaker.opponents(), model().cooldown());
}

void PrepareMediator::report()
{
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
