/*
 * Decides whether the hero may gain a star, and sends the request if the price can be paid.
 * limit() gives the view its reason to hide the buttons, and rise() checks silver and stones after
 * a press. The price is shown again on the view's TYPE_STATE_CHANGE and when the total of
 * awakenings changes.
 */
#include "game/features/training/HerosTrainStarMediator.h"

#include "engine/base/Text.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::training
{

using namespace engine;
using heroes::HerosSignal;
using heroes::HeroVO;

void HerosTrainStarMediator::onView(int code, const Payload&, HeroVO& hero)
{
    if (code == ViewSignal::TYPE_STATE_CHANGE) view->showPrice(hero, limit(hero));
    if (code != ViewSignal::TYPE_BTN_UPGRADE) return;
    rise(hero);
    // Reached even if rise() has only shown a toast.
    stepDone();
}

void HerosTrainStarMediator::onRoster(int code, const Payload& payload)
{
    if (code == HerosSignal::TYPE_STAR_UPGRADE_SUCCESS) view->showUpgradeSuccess(payload.as<HeroVO>());
    // The total of awakenings changes only after the hero has announced its new star.
    if (const HeroVO* hero = _heroes->heroCurrShow.get(); hero && code == HerosSignal::TYPE_TOTAL_AWAKEN_CHANGE)
        view->showPrice(*hero, limit(*hero));
}

std::string HerosTrainStarMediator::limit(const HeroVO& hero) const
{
    // Comes first, so that the row exists where its need is read below. With a need of 10, a total
    // of 7 gives the text with 7/10, and a total of 10 gives an empty string.
    if (hero.heroStar() >= _constants->heroStarLimit() || !hero.tblPropHeroStarVO) return "已达上限";
    const int64_t total = _heroes->totalAwaken(), need = hero.tblPropHeroStarVO->needTotalExceedStar;
    return total < need ? text("佣兵总觉醒阶数达到", need, "可继续觉醒(", total, "/", need, ")") : "";
}

void HerosTrainStarMediator::rise(const HeroVO& hero)
{
    const tables::TBLPropHeroStarVO& price = *hero.tblPropHeroStarVO;
    const BagVO* stones = hero.itemUpgradeStar;
    // Silver is checked first, so a player who lacks both is told only of the silver.
    if (price.upgradeStarNeedCoin > _money->sliverCoin())
        return _flyWords->toast(text("本次操作需要消耗", price.upgradeStarNeedCoin, "银币"));
    // A hero without an upgrade item counts as having 0 stones, and the toast then names none.
    if ((stones ? stones->itemCount() : 0) < price.upgradeStarItemNeedNum)
        return _flyWords->toast("缺少" + (stones ? std::string(stones->tbl->getName()) : ""));
    _requests->send(network::GatewayReqSignal::TYPE_HERO_STAR_UPGRADE, {hero.heroId});
}

}
