/*
 * Handles composing, wearing and advancing for the hero on show, and keeps the tutorial in step
 * with them. Button codes arrive in onView(), are checked against the hero's places and the
 * player's money, and become requests. Most paths end in report(), directly or through
 * reportWhen(), which polls until the places have caught up. _wearPending blocks wearing and
 * advancing between a wear request and its reply.
 */
#include "game/features/herogear/HerosTrainEquipmentMediator.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "game/features/herogear/PlaceState.h"
#include "game/mirror/bag/sendCompose.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::herogear
{

using namespace engine;
using heroes::HeroEquipmentVO;
using heroes::HerosSignal;
using heroes::HeroVO;
using network::GatewayReqSignal;

// Needs a place whose itemVO() is not null, which the single wear button tests before it calls
// this.
static Record positionOf(const HeroEquipmentVO& place)
{
    return place.itemVO()->tbl->getPropertyValue("pos");
}

// A wait begun in reportWhen() still owes the tutorial its stepDone(), which is settled here if
// the mediator goes first.
void HerosTrainEquipmentMediator::destroy()
{
    if (_awaitingPlaces) stepDone();
}

void HerosTrainEquipmentMediator::onView(int code, const Payload& payload, HeroVO& hero)
{
    switch (code) {
    case ViewSignal::TYPE_STATE_CHANGE: view->showWarning(warning(hero)); break;
    case ViewSignal::TYPE_BTN_COMPOSE_ONCE: composeAll(hero); break; // "once" as in "all at once"
    case ViewSignal::TYPE_BTN_COMPOSE:
        if (auto* place = payload.as<HeroEquipmentVO>()) composeOne(*place);
        break;
    case ViewSignal::TYPE_BTN_WEAR_ALL: wearAll(hero); break;
    case ViewSignal::TYPE_BTN_UPGRADE: advance(hero); break;
    case ViewSignal::TYPE_BTN_WEAR:
        if (const auto* place = payload.as<HeroEquipmentVO>(); place && place->itemVO())
            _requests->send(GatewayReqSignal::TYPE_HERO_WEAR_EQUIP, {hero.heroId, Record::list({positionOf(*place)})});
        view->closePopup();
        break;
    }
}

void HerosTrainEquipmentMediator::onRoster(int code, const Payload& payload)
{
    // Another hero, or the same one at a new quality, may be asked about again.
    if (code == HerosSignal::TYPE_SHOW_HERO_CHANGE || code == HerosSignal::TYPE_QUALITY_UPGRADE_SUCCESS) _questionAsked = false;
    if (code == HerosSignal::TYPE_QUALITY_UPGRADE_SUCCESS) {
        view->showUpgradeSuccess(payload.as<HeroVO>());
        view->upgradeReturn();
    }
    if (code == HerosSignal::TYPE_QUALITY_UPGRADE_FAIL) view->showUpgradeFailed();
    // The warning depends on the total quality, which another hero's advance can change while this one is shown.
    if (const HeroVO* hero = _heroes->heroCurrShow.get(); hero && code == HerosSignal::TYPE_TOTAL_QUALITY_CHANGE)
        view->showWarning(warning(*hero));
}

std::string HerosTrainEquipmentMediator::warning(const HeroVO& hero) const
{
    // The limit is tested first, since the lines after it read the row for the next upgrade
    // without a test.
    if (hero.heroQuality() >= _limits->heroQualityLimit()) return "当前品质已达上限.";
    const int64_t total = _heroes->totalQuality(), need = hero.tblQualityUpgradeVO->needTotalQuality;
    // With a total of 40 where 50 are needed the text ends in "(40/50)"; at 50 it is empty and the
    // way is free.
    return total < need ? text("佣兵总品质达到", need, "可继续进阶(", total, "/", need, ")") : "";
}

void HerosTrainEquipmentMediator::report(const std::string& refusal)
{
    if (!refusal.empty()) _flyWords->toast(refusal);
    stepDone();
}

// Reports to the tutorial once all `places` are `ready`, as its next step depends on them, but after five seconds at the latest.
void HerosTrainEquipmentMediator::reportWhen(auto ready, const Places& places)
{
    // A place that no longer exists counts as ready, and so does an empty list. The places and the
    // test are captured by value because the timer uses them after this method has returned.
    const auto all = [=] { return std::ranges::all_of(places, [=](const auto& place) { return !place || std::invoke(ready, *place); }); };
    if (!Core::startGuide || all()) return report();
    stepWaits();
    // Looks ten times a second and gives up at `latest`, reporting in both cases, so a push that
    // never comes cannot hold up the tutorial.
    _awaitingPlaces = every(Milliseconds(100), [=, this, latest = Loop::current().time() + 5] {
        if (!all() && Loop::current().time() < latest) return;
        stop(_awaitingPlaces);
        report();
    });
}

// Requests the place's piece, unless it has been requested already and has yet to come: another tap must not use up the material again.
// False if the player cannot pay, or has no room.
static bool compose(HeroEquipmentVO& place)
{
    const double now = Loop::current().time();
    // A request still under way counts as success. If one is sent at second 100, pieceDue is 105:
    // a tap at 103 sends nothing and returns true, while a tap at 105 may send again.
    if (now < place.pieceDue) return true;
    if (!bag::sendCompose(*place.compose(), 1)) return false;
    place.pieceDue = now + 5; // if it has not come by then, the server has refused it
    return true;
}

void HerosTrainEquipmentMediator::composeAll(HeroVO& hero)
{
    // The refusals go from the most finished state to the least: all worn, then something to put
    // on, then lack of material.
    if (allWorn(hero)) return report("装备已全部穿戴，请先进阶。");
    if (!anyPlace(hero, PlaceState::CAN_COMPOSE))
        return report(anyPlace(hero, PlaceState::CAN_WEAR) ? "当前有可穿戴装备，请先穿戴。" : "缺少材料，无法合成。");
    Places composed;
    // Only places whose request went out, or is still under way, are collected. Waiting for a
    // refused one would run into the time limit.
    for (HeroEquipmentVO& place : hero.equipment)
        if (place.canSendCompose() && compose(place)) composed.push_back(&place);
    reportWhen(&HeroEquipmentVO::canReplace, composed);
}

void HerosTrainEquipmentMediator::composeOne(HeroEquipmentVO& place)
{
    if (!place.canSendCompose()) return report("材料不足，无法合成");
    // If the request fails the popup stays open, but the tutorial step is reported all the same.
    if (compose(place)) view->closePopup();
    report();
}

void HerosTrainEquipmentMediator::wearAll(const HeroVO& hero)
{
    // Without this, a second tap before the reply would send the same positions again.
    if (_wearPending) return;
    std::vector<Record> positions;
    Places worn;
    for (const HeroEquipmentVO& place : hero.equipment) {
        if (!place.canWear()) continue;
        positions.push_back(positionOf(place));
        worn.push_back(&place);
    }
    if (positions.empty()) return report("没有装备可以穿戴");

    // The flag and the frozen red dots belong together: both are set before sending and both are
    // released in the reply.
    _wearPending = true;
    view->startUpgrade();
    // The tutorial waits for this reply, also when the tab has been left.
    const auto answer = [self = Weak(this), worn](const Record&) {
        if (!self) return Injector::current().get<guide::GuideCmdSignal>().doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
        self->view->upgradeReturn();
        self->_wearPending = false;
        // The reply alone does not prove that the places are updated, so the wait goes on until
        // each has a non-zero id().
        self->reportWhen(&HeroEquipmentVO::id, worn);
    };
    // The callback is registered under the roster model instead of this mediator, because it has
    // to run even after the mediator is gone.
    _requests->send(GatewayReqSignal::TYPE_HERO_WEAR_EQUIP, {hero.heroId, Record::list(std::move(positions))}, {_heroes.get(), answer});
}

void HerosTrainEquipmentMediator::advance(const HeroVO& hero)
{
    if (_wearPending) return;
    if (!allWorn(hero)) return report();
    if (hero.heroQuality() == _limits->heroQualityLimit()) return report("佣兵品质已达上限,无法进阶!");
    if (!hero.tblQualityUpgradeVO) return report();
    const int cost = hero.tblQualityUpgradeVO->costCoin;
    if (_money->sliverCoin() < cost) return report(text("银币不足", cost));
    // During the tutorial the question is put once for each hero and quality; further taps end
    // here without a report.
    if (Core::startGuide && _questionAsked) return;

    _questionAsked = true;
    const auto paragraph = [](const std::string& words) { return HTMLFormatting::pNode(words, "f16_#19e119_ld6_fwb_tac_ls1"); };
    // The id is copied when the question is put, so the answer applies to that hero even if
    // another is on show by then.
    const auto agreed = [this, id = hero.heroId](bool) {
        view->startUpgrade();
        _requests->send(GatewayReqSignal::TYPE_HERO_QUALITY_UPGRADE, {id});
    };
    AlertMsg::show(paragraph("进阶佣兵需要花费银币,是否继续?") + paragraph(text("消耗: ", cost, " 银币")), {this, agreed});
}

}
