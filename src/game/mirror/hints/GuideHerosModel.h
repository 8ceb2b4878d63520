#pragma once
#include "game/mirror/state/Flag.h"

namespace game::hints
{

// What can be done now for some hero of the roster. What can be done for one stands in its `guideVO`.
class GuideHerosModel : public engine::Listener
{
public:
    Flag heroSummon, heroUpgrade, heroSkill, heroEquipment, heroStar, heroWonder, heroWing, heroFruit, heroRune;
    AnyFlag mainUIBtnNewDot{&heroSummon, &heroUpgrade, &heroSkill, &heroEquipment, &heroStar,
                            &heroWonder, &heroWing,    &heroFruit, &heroRune};
};

}
