/*
 * Shows the attributes of one fighter as text in numbered controls on a scrolling sheet.
 * updateInfo() subscribes to the fighter it is given, formats the values through rows() and writes
 * them in order. When that fighter reports a profession property change, onFighter() runs
 * updateInfo() again. Rows and controls are matched by position alone.
 */
#include "game/toolkit/widgets/PropDetail.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "game/mirror/state/NPCVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/SkillTables.h"
#include "game/toolkit/cells/AttributeCell.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::widgets
{

using namespace engine;

// The bonus of the main attribute: 0.1 percent for each point.
static std::string mainBonus(const NPCVO& fighter)
{
    // Without a key for the main attribute the bonus is 0. With one, 250 points give 25.
    const char* key = PlayerType::mainProp(fighter.mainProp);
    return StringFormatting::formatPercentage(key ? fighter.getPropertyValue(key) * 0.1 : 0, 2, false);
}

// The damage bonus for the element of the first skill.
static std::string elementBonus(const NPCVO& fighter)
{
    static constexpr const char* ELEMENTS[] = {"addPhysics", "addIce", "addFire", "addFlash", "addPoison", "addHoly"};
    // The type counts from 1: 1 reads addPhysics and 6 reads addHoly. A type outside 1 to 6 yields
    // 0 instead of reading past the array.
    const int type = fighter.skillQ.skillTBL->attackType;
    return StringFormatting::formatPercentage(type >= 1 && type <= std::ssize(ELEMENTS) ? fighter.getPropertyValue(ELEMENTS[type - 1]) : 0);
}

// An entry's position is its control's number: the attack range goes to prop1, mainBonus to prop5,
// incCoin to prop29. An entry inserted midway shifts all later ones, so the layout has to change
// with it.
static std::vector<std::string> rows(const NPCVO& fighter)
{
    const auto of = [&](const char* key) { return PropertyType::getAttributeByType(key, fighter.getPropertyValue(key)); };
    // clang-format off
    return {of("attackMin") + "-" + of("attackMax"), of("attackSpeed"), of("bangRate"), of("bangDamage"), mainBonus(fighter),
            elementBonus(fighter), of("addSpriteDamage"), of("addHeadDamage"), of("addAbsBangDamage"), of("addBreakArmorDamage"),
            of("addBreakResistDamage"), of("realDamage"), of("propEndu"), of("incHp"), of("armor"), of("decDamageRate"),
            of("decDamageMin") + "-" + of("decDamageMax"), of("decIce"), of("decFire"), of("decFlash"), of("decPoison"), of("decHoly"),
            of("decSpriteDamage"), of("decHeadDamage"), of("decAbsBangDamage"), of("decBreakArmorDamage"), of("decBreakResistDamage"),
            of("incExp"), of("incCoin")};
    // clang-format on
}

PropDetail::PropDetail(const std::string& layout)
{
    buildOnce(layout);
    Control* sheet = get("fill");
    auto* scroller = place("blank", ui::ControlFactory::scrollContainer());
    scroller->setLayout({.kind = Layout::COLUMN, .align = Align::CENTRE});
    scroller->setBars(ScrollContainer::NO_BARS, ScrollContainer::FIXED); // or nothing would tell that there is more
    // The sheet leaves its old parent before the scroller takes it over.
    scroller->add(sheet->parent()->take(sheet));
    tips<ui::DescTips>("btnTips", helpText(67));
}

void PropDetail::updateInfo(NPCVO& fighter)
{
    // The same fighter given again only refreshes the text, so the handler is not added a second
    // time.
    if (_fighter.get() != &fighter) {
        // The pointer is weak: if the former fighter is gone, there is nothing to unsubscribe
        // from.
        if (_fighter) _fighter->signal.remove(this, &PropDetail::onFighter);
        _fighter = &fighter;
        fighter.signal.add(this, &PropDetail::onFighter);
    }
    const std::vector<std::string> values = rows(fighter);
    for (size_t i = 0; i < values.size(); ++i) cells::AttributeCell(*get(text("prop", i + 1))).setValue(values[i]);
}

void PropDetail::onFighter(int code, const Payload&)
{
    // This passes the fighter already followed, so the subscription is not touched while its
    // signal is being dispatched.
    if (code == VOSignal::TYPE_PROFESSION_PROPERTY_CHANGE && _fighter) updateInfo(*_fighter);
}

}
