/*
 * Ties a page to one hero at a time and follows that hero's signal. buildPage has to run first,
 * since initData uses the digits it places; initData then moves the subscription to the new hero,
 * feeds the shared widgets and ends with the derived page's showHero.
 */
#include "game/toolkit/pages/HeroPage.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/HeroSkinFrame.h"
#include "game/toolkit/widgets/PowerDigits.h"
#include "game/toolkit/widgets/SuccessEffect.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::pages
{

void HeroPage::buildPage(const std::string& layout, std::string_view powerBox, int helpRow, std::string_view successBox)
{
    build(layout);
    container()->setVisible(false);
    _card = ui::CindralUIParser::getControlByName(container(), "heroSkin") ? place<widgets::HeroSkinFrame>("heroSkin") : nullptr;
    _power = place<widgets::PowerDigits>(powerBox);
    _success = successBox.empty() ? nullptr : widgets::SuccessEffect::over(*get(successBox));
    tips<ui::DescTips>("tips", widgets::helpText(helpRow));
}

void HeroPage::initData(heroes::HeroVO& hero)
{
    // Otherwise a hero shown earlier would still call onHero, which would redraw the new one.
    // Passing the same hero twice still leaves one subscription.
    if (_hero) _hero->signal.remove(this, &HeroPage::onHero);
    _hero = &hero;
    hero.signal.add(this, &HeroPage::onHero);
    container()->setVisible(true);
    if (_card) _card->updateData(hero);
    _power->follow(&hero.entity.power);
    if (_success) _success->follow(&hero);
    showHero(hero);
}

// Needs a page built with a successBox, as _success is null without one.
void HeroPage::showUpgradeSuccess(const heroes::HeroVO* of)
{
    _success->playFor(of);
}

void HeroPage::onHero(int code, const engine::Payload&)
{
    // The card is refreshed for these three codes only, while heroChanged receives every code,
    // after the card.
    const bool onCard =
        code == VOSignal::TYPE_HERO_STAR_CHANGE || code == VOSignal::TYPE_HERO_QUALITY_CHANGE || code == VOSignal::TYPE_POWER;
    if (_card && onCard) _card->updateData(*_hero);
    heroChanged(*_hero, code);
}

}
