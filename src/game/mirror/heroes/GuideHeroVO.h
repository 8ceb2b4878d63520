#pragma once
#include "game/mirror/state/VOBase.h"

namespace game::heroes
{

// What can be done now to train one hero: the red dots of its screens. Each flag is announced with its value.
class GuideHeroVO : public VOBase
{
public:
    int heroId = 0; // of the card
    Field<bool> canUpgrade{this, VOSignal::TYPE_GUIDE_HERO_UPGRADE}, canSummon{this, VOSignal::TYPE_GUIDE_HERO_CAN_SUMMON},
        canSkill{this, VOSignal::TYPE_GUIDE_HERO_SKILL}, canEquipment{this, VOSignal::TYPE_GUIDE_HERO_EQUIPMENT},
        canStar{this, VOSignal::TYPE_GUIDE_HERO_STAR}, canWonderLevel{this, VOSignal::TYPE_GUIDE_HERO_WONDER_LEVEL},
        canWonderQuality{this, VOSignal::TYPE_GUIDE_HERO_WONDER_QUALITY}, canWingStar{this, VOSignal::TYPE_GUIDE_HERO_WING_STAR},
        canWingQuality{this, VOSignal::TYPE_GUIDE_HERO_WING_QUALITY}, canDevilFruit{this, VOSignal::TYPE_GUIDE_HERO_DEVIL_FRUIT},
        canRune{this, VOSignal::TYPE_GUIDE_HERO_RUNE};

    bool showDot() const;

protected:
    void changed(int code) override;

private:
    std::array<const Field<bool>*, 11> flags() const;
};

}
