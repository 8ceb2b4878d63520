/*
 * Runs the list of heroes in three groups: those that can be summoned, those already summoned and
 * the rest. fill() regroups them whenever a change calls for it. Taps from the cells pass
 * onView(), which drops those that _taps or a pending summon rules out, and then reach onCell(). A
 * card stays in _summoning from the request until a refusal or the arrival of its hero.
 */
#include "game/features/roster/HerosMediator.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/core/Core.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::roster
{

using namespace engine;
using guide::GuideCmdSignal;
using heroes::HerosSignal;
using heroes::HeroVO;
using ui::UILayerSignal;

void HerosMediator::initialize()
{
    _signal->add(this, &HerosMediator::onHeroes);
}

void HerosMediator::fill()
{
    const HerosView::Heroes ready = _heroes->getAllCanSummon(true), lacking = _heroes->getAllNotSummoned(true);
    // The `lacking` heroes are listened to, so that one that becomes ready moves to the other
    // group; once there, it no longer needs the listener.
    for (HeroVO* hero : ready) hero->signal.remove(this, &HerosMediator::onCard);
    for (HeroVO* hero : lacking) hero->signal.add(this, &HerosMediator::onCard); // also those whose cells are out of sight
    view->showGroups(ready, _heroes->getAllSummoned(true), lacking);
}

void HerosMediator::onCard(int code, const Payload&)
{
    // During a summon the groups stay as they are. Both ways in which it can end call fill(), so
    // the change is caught up with then.
    if (code == VOSignal::TYPE_HERO_CAN_SUMMON && _summoning.empty()) fill();
}

void HerosMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: fill(); break;
    // Closing also moves the tutorial on, just as TYPE_START_SHOW does.
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(UILayerSignal::TYPE_SHOW_HEROS); [[fallthrough]];
    case ViewSignal::TYPE_START_SHOW: _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); break;
    default:
        if (HeroVO* hero = payload.as<HeroVO>()) {
            // A tap on a card that is being summoned is still recorded here, though it goes no
            // further.
            _taps.add(hero->heroCardId());
            if (_taps.areFor(hero->heroCardId()) && !_summoning.contains(hero->heroCardId())) onCell(code, *hero);
        }
    }
}

void HerosMediator::onCell(int code, HeroVO& hero)
{
    switch (code) {
    case ViewSignal::TYPE_BTN_SUMMON: summon(hero.heroCardId()); break;
    case ViewSignal::TYPE_BTN_CHECK:
        // Set before the panel opens, because the detail screen reads it as soon as it is on the
        // stage.
        _heroes->heroCurrShow = &hero;
        _panels->open(UILayerSignal::TYPE_SHOW_HERO_DETAIL);
        break;
    case ViewSignal::TYPE_BTN_TRAIN:
        _heroes->heroCurrShow = &hero;
        _panels->open(UILayerSignal::TYPE_SHOW_HERO_TRAIN);
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
        break;
    case ViewSignal::TYPE_BTN_SOURCE:
        // While startGuide is set, the button does nothing.
        if (!Core::startGuide) _quickBuy->doSignal(QuickBuySignal::TYPE_HERO_ITEM_HUN_SHI, hero.tblPropHeroStarVO->upgradeStarItemId);
        break;
    }
}

// The new hero arrives as a push. EventQueueView then shows its card, and reports to the tutorial.
void HerosMediator::summon(int card)
{
    const auto onReply = [this, card](const Record& reply) {
        // Success keeps the card in _summoning, as the hero itself is still to come: onHeroes()
        // takes it out. A refusal brings no hero, so the card is released here and the tutorial
        // goes on.
        if (reply["code"].integer() == network::GatewayType::ROUTE_RETURN_OK) return;
        _summoning.erase(card);
        fill();
        _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    };
    // Marked before the request leaves, so that a second tap cannot send another for the same
    // card.
    _summoning.insert(card);
    _requests->send(network::GatewayReqSignal::TYPE_SUMMON_HERO, {card}, {this, onReply});
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING); // otherwise a hero that arrives late would end a later step
}

void HerosMediator::onHeroes(int code, const Payload& hero)
{
    switch (code) {
    case HerosSignal::TYPE_ADD_ONE_SUMMONED_HERO:
        // Does nothing for a hero that was not summoned from here.
        _summoning.erase(hero.as<HeroVO>()->heroCardId());
        _taps.add(0); // the next hero moves up beneath the finger: quick taps are not meant for it
        fill();
        break;
    // The list is hidden, not closed: its groups and listeners stay as they are until it is shown
    // again.
    case HerosSignal::TYPE_HIDE_HEROS_LIST: view->setVisible(false); break;
    case HerosSignal::TYPE_SHOW_HEROS_LIST: view->setVisible(true); break;
    }
}

}
