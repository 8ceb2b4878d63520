/*
 * Keeps a tab bound to one hero at a time and relays what its popup raises. buildTab() has to run
 * before a hero is given, as it creates the power digits that updateData() uses.
 */
#include "game/features/herogear/GearTab.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/PowerDigits.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::herogear
{

using namespace engine;

void GearTab::buildTab(const char* layout, int helpRow, const char* powerBox)
{
    build(layout);
    tips<ui::DescTips>("tips", widgets::helpText(helpRow));
    _power = place<widgets::PowerDigits>(powerBox);
}

heroes::HeroVO* GearTab::hero() const
{
    return _hero.get();
}

void GearTab::updateData(heroes::HeroVO* hero)
{
    // Unsubscribing must come before _hero is overwritten. Otherwise changes of the former hero
    // would still reach onHero().
    if (_hero) _hero->signal.removeAll(this);
    _hero = hero;
    if (!hero) return;
    hero->signal.add(this, [this, hero](int code, const Payload&) { onHero(*hero, code); });
    _power->follow(&hero->entity.power);
    showHero(*hero);
}

ui::UIView* GearTab::open(std::unique_ptr<ui::UIView> made)
{
    closePopup();
    made->setSize(width(), height());
    made->signal.add(this, [this](int code, const Payload& payload) {
        // The close code ends here, while other codes go on through the tab's own signal.
        code == ViewSignal::TYPE_BTN_CLOSE ? closePopup() : signal.dispatch(code, payload);
    });
    UIView* opened = add(std::move(made));
    _popup = opened;
    return opened;
}

}
