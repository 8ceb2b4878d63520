/*
 * Turns the tab's two buttons into requests and the roster's news into redraws. Both lines take
 * the same path: kind.step() gives the price, canPay() compares it with what the player owns, and
 * only then is a request sent.
 */
#include "game/features/herogear/GrowthTabMediator.h"

#include "game/mirror/state/MoneyVO.h"

namespace game::herogear
{

using heroes::HerosSignal;

void GrowthTabMediator::onView(int code, const engine::Payload&, heroes::HeroVO& hero)
{
    const GrowthKind& kind = view->kind;
    if (code == ViewSignal::TYPE_BTN_STRENGTH) {
        if (hero.heroQuality() < kind.heroQuality) return _flyWords->toast(kind.lockedText(STRENGTH));
        if (canPay(kind.step(hero, STRENGTH), "升级材料不足")) _requests->send(kind.strengthen, {hero.heroCardId()});
    }
    if (code == ViewSignal::TYPE_BTN_UPGRADE && canPay(kind.step(hero, QUALITY), "材料不足"))
        _requests->send(kind.advance, {hero.heroCardId(), 0});
}

// Material is looked at first, so a player short of both hears only about material. Owning exactly
// the amount asked for is enough.
bool GrowthTabMediator::canPay(const GrowthStep& step, const char* lackOfMaterial)
{
    const bool lacks = !step.material || step.material->itemCount() < step.itemNum;
    if (!lacks && _money->sliverCoin() >= step.costCoin) return true;
    _flyWords->toast(lacks ? lackOfMaterial : "银币不足");
    return false;
}

void GrowthTabMediator::onRoster(int code, const engine::Payload& payload)
{
    if (code == view->kind.success) view->showUpgradeSuccess(payload.as<heroes::HeroVO>());
    // The range test below relies on the total codes being four consecutive numbers; the assertion
    // stops the build if their distance changes.
    static_assert(HerosSignal::TYPE_WING_TOTAL_QUALITY - HerosSignal::TYPE_WONDER_TOTAL_LEVEL == 3);
    // The hero's own level changes first and the roster's totals after it. Only now is it known whether the next step is allowed.
    if (code >= HerosSignal::TYPE_WONDER_TOTAL_LEVEL && code <= HerosSignal::TYPE_WING_TOTAL_QUALITY) view->updatePages();
}

}
