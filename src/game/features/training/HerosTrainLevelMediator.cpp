/*
 * Turns the level tab's signals into requests to drink potions. A feed passes the checks in
 * feed(), choosePotions() picks the potions, and drink() marks the hero's expValue as awaiting a
 * result before it sends them. Both ways to drink test waits() on that value first, so the view's
 * timer may ask as often as it likes.
 */
#include "game/features/training/HerosTrainLevelMediator.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::training
{

using namespace engine;
using heroes::HeroVO;

static constexpr auto DRINK = network::GatewayReqSignal::TYPE_HERO_USE_HERO_UPGRADE_ITEM;

static Record entry(const BagVO& cell, int count)
{
    return Record::map({{"typeId", cell.typeId()}, {"itemCount", count}});
}

// With 3 potions of 100, then 5 of 500, and a need of 1000, the first cell is used up for 300. Of
// the missing 700 the second covers all, so ceil(700 / 500) = 2 are taken, and `experience` ends
// at 1300.
Potions choosePotions(const std::vector<BagVO*>& cells, double need)
{
    Potions chosen;
    for (const BagVO* cell : cells) {
        if (cell->itemCount() <= 0) continue;
        const double each = std::floor(cell->addExpValue), left = need - chosen.experience;
        const bool enough = each * cell->itemCount() >= left;
        int count = 1; // even if no experience is missing
        // If `each` is 0 while experience is missing, `enough` is false, so the division below
        // never has a divisor of 0.
        if (!enough)
            count = cell->itemCount();
        else if (left > 0)
            count = int(std::ceil(left / each));
        chosen.list.add(entry(*cell, count));
        chosen.experience += each * count;
        if (enough) break;
    }
    return chosen;
}

void HerosTrainLevelMediator::onView(int code, const Payload&, HeroVO& hero)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->setItems(_bag->getHeroUpgradeItems());
        specialItem().signal.add(this, [this](int, const Payload&) { chooseButton(); });
        break;
    case ViewSignal::TYPE_STATE_CHANGE: chooseButton(); break;
    case ViewSignal::TYPE_UPGRADE_ONE_KEY:
        feed(hero);
        stepDone();
        break;
    case ViewSignal::TYPE_USE_SPECIAL_ITEM:
        // `experience` stays 0 here, so no number flies up after the reply. capReached() is not
        // asked on this way.
        if (!hero.entity.expValue.waits()) drink(hero, {Record::list({entry(specialItem(), 1)})});
        stepDone();
        break;
    }
}

BagVO& HerosTrainLevelMediator::specialItem()
{
    // The special potion is the last of the upgrade items. The list must not be empty, as back()
    // needs an element.
    return *_bag->getHeroUpgradeItems().back();
}

void HerosTrainLevelMediator::chooseButton()
{
    const HeroVO* hero = _heroes->heroCurrShow.get();
    view->updateSpecialItem(hero && hero->level() < EmpiricalValueVO::MAX_LEVEL && specialItem().itemCount() > 0);
}

// A hero with peak levels is measured against the lord's peak level alone. Any other is held at
// the lord's level only while the lord has no peak level: hero 80 and lord 80 is refused, but not
// once the lord's peak level is 1.
const char* HerosTrainLevelMediator::capReached(const HeroVO& hero) const
{
    const EmpiricalValueVO& lord = _player->expValue;
    if (hero.peakLevel() > 0) return hero.peakLevel() >= lord.peakLevel() ? "佣兵巅峰等级不能超过城主巅峰等级" : nullptr;
    return hero.level() >= lord.level() && lord.peakLevel() <= 0 ? "佣兵等级不能超过城主等级" : nullptr;
}

void HerosTrainLevelMediator::feed(HeroVO& hero)
{
    // The timer comes here while a reply is still due. It must pass silently, as refuse() would
    // end the automatic mode.
    if (hero.entity.expValue.waits()) return;
    if (const char* why = capReached(hero)) return refuse(why);
    const Potions potions = choosePotions(_bag->getHeroUpgradeItems(), std::trunc(hero.entity.expValue.missing()));
    if (!potions.list.size()) return refuse("没有道具可供使用");
    drink(hero, potions);
}

void HerosTrainLevelMediator::drink(HeroVO& hero, const Potions& potions)
{
    hero.entity.expValue.await(potions.experience);
    // The hero is held weakly, since it may be gone when the reply comes. The touch is read now,
    // so that the number appears where this feed was pressed.
    const auto answered = [this, fed = Weak(&hero), gained = potions.experience, at = view->lastTouch()](const Record& reply) {
        if (reply["code"].integer() == network::GatewayType::ROUTE_RETURN_FAIL) {
            if (fed) fed->entity.expValue.settle();
            if (_refused) view->stopTimer(); // one refusal may only mean that the feed before has used up the potions
            _refused = true;
            return;
        }
        // A success between two refusals clears the count, so only two in a row stop the timer.
        _refused = false;
        if (gained) _flyWords->number(gained, at);
    };
    _requests->send(DRINK, {hero.heroId, potions.list}, {this, answered});
}

void HerosTrainLevelMediator::refuse(const char* why)
{
    _flyWords->toast(why);
    view->stopTimer();
}

}
