#pragma once
#include "game/mirror/state/Flag.h"

namespace game::heroes
{

// What can be done now to train one hero: the red dots of its screens.
struct GuideHeroVO {
    Flag canUpgrade, canSummon, canSkill, canEquipment, canStar, canWonderLevel, canWonderQuality, canWingStar, canWingQuality,
        canDevilFruit, canRune;
    AnyFlag canWonder{&canWonderLevel, &canWonderQuality}, canWing{&canWingStar, &canWingQuality};
    AnyFlag showDot{&canUpgrade, &canSummon, &canSkill, &canEquipment, &canStar, &canWonder, &canWing, &canDevilFruit, &canRune};
};

}
