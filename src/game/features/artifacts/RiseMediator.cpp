/*
 * Runs the automatic upgrade for both pages, reading what differs from `view->kind`. A start sets
 * a repeating timer, and each tick checks the price again before it sends a request. Sending
 * clears the model's `serverReturn`, and ticks send nothing until it is true again. Whatever ends
 * the upgrade from this side goes through `halt`, which stops the timer and resets the page's
 * buttons together.
 */
#include "game/features/artifacts/RiseMediator.h"

#include "engine/base/Text.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/widgets/Alerts.h"

namespace game::artifacts
{

using namespace engine;
using growth::ArtifactVO;
using widgets::Alerts;

// The time between ticks, which limits the upgrade to four requests a second however fast the
// replies are.
static constexpr Milliseconds PACE{250};
static constexpr int AT_MAXIMUM = 1325, NO_DIAMONDS = 1329, TOO_FEW = 1330;
static constexpr const char* SHORT = "资源不足,停止自动升级!";

void RiseMediator::initialize()
{
    _model->serverReturn = true;
    _model->signal->add(this, &RiseMediator::onRefusal);
}

void RiseMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->showAll((*_model).*view->kind.family); break;
    case ViewSignal::TYPE_CHANGE_ARTIFACT: choose(*payload.as<ArtifactVO>()); break;
    case ViewSignal::TYPE_UPGRADE_START: start(*payload.as<ArtifactVO>()); break;
    // The page has swapped its buttons before raising this, so only the timer is left to stop.
    case ViewSignal::TYPE_UPGRADE_STOP: stop(_timer); break;
    }
}

void RiseMediator::choose(ArtifactVO& record)
{
    // Returns before `halt`, so pressing a closed record leaves the shown one and its running
    // upgrade alone.
    if (!record.isOpen()) return _flyWords->toast("功能尚未开启");
    halt();
    view->showRecord(record);
}

void RiseMediator::start(ArtifactVO& record)
{
    // The page already shows its stop button when this is called, so each way out without a timer
    // must call `halt` to bring the start button back.
    if (record.isMax()) {
        _flyWords->toast("已达上限,无法继续升级");
        return halt();
    }
    if (!checkCondition(record)) return halt();
    // If an earlier request was never answered, the flag would still be false and the new timer
    // would tick without sending.
    _model->serverReturn = true;
    stop(_timer);
    _timer = every(PACE, [this, &record] { tick(record); });
}

void RiseMediator::tick(const ArtifactVO& record)
{
    if (!checkCondition(record)) {
        halt();
        Alerts::show(SHORT);
    } else if (std::exchange(_model->serverReturn, false)) {
        // The choice to buy what is missing goes along as 1 or 0. It is read at each request, so a
        // change of the check box during the upgrade counts from the next one.
        _requests->send(view->kind.rise, {record.growUpId, int(view->buysMissing())});
    }
}

void RiseMediator::halt()
{
    stop(_timer);
    view->stopUpgrade();
}

// Tells whether the next rise can be paid, and for a page that costs silver also says what is
// short. With 3 of 5 items and enough silver it names the material; if both are short it names the
// silver. Choosing to buy what is missing passes either way. A record without `base` fails with no
// toast.
bool RiseMediator::checkCondition(const ArtifactVO& record)
{
    if (!record.base) return false;
    const bool material = record.itemVO && record.itemVO->itemCount() >= record.base->itemNum;
    if (!view->kind.costsSilver) return material;
    const bool silver = _money->sliverCoin() >= record.base->costCoin;
    if ((silver && material) || view->buysMissing()) return true;
    _flyWords->toast(silver ? "材料不足" : "银币不足");
    return false;
}

void RiseMediator::onRefusal(int code, const Payload& reply)
{
    if (code != growth::ArtifactSignal::TYPE_RISE_FAILED) return;
    halt();
    const RiseKind& kind = view->kind;
    const int reason = reply["subCode"].integer();
    if (reason == NO_DIAMONDS) return Alerts::offerRecharge("钻石不足,停止自动升级");
    if (reason == kind.stepRefusal)
        return _flyWords->toast(text("所有", kind.name, "达到Lv.", reply[kind.stepKey].integer(), "才能继续升级"));
    // TOO_FEW is possible although the price was checked: the push that lowers the material's count may come after the reply.
    Alerts::show(reason == AT_MAXIMUM ? "已到最大等级,停止升级!" : reason == TOO_FEW ? SHORT : text(reason));
}

}
