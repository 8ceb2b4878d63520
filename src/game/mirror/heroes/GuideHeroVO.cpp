/*
 * Announces a change of one training flag of a hero under its own code, and after it whether any
 * of the eleven flags is set.
 */
#include "game/mirror/heroes/GuideHeroVO.h"

namespace game::heroes
{

std::array<const Field<bool>*, 11> GuideHeroVO::flags() const
{
    return {&canUpgrade,       &canSummon,   &canSkill,       &canEquipment,  &canStar, &canWonderLevel,
            &canWonderQuality, &canWingStar, &canWingQuality, &canDevilFruit, &canRune};
}

bool GuideHeroVO::showDot() const
{
    return std::ranges::any_of(flags(), [](const Field<bool>* flag) { return (*flag)(); });
}

// `code` must be that of a field in flags(), so a new flag has to be listed there too.
void GuideHeroVO::changed(int code)
{
    const auto all = flags();
    const auto flag = std::ranges::find(all, code, &Field<bool>::code);
    signal.dispatch(code, (**flag)());
    signal.dispatch(VOSignal::TYPE_GUIDE_HERO_SHOW_DOT, showDot());
}

}
