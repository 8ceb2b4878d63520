#pragma once
#include "engine/base/CodedSignal.h"

namespace game::guide
{

// What the tutorial's overlay and reward dialog show, and the red dots of the screens: those carry true or false.
class GuideSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_GUIDE_PLAYER_UPGRADE = engine::codesOf("GuideSignal"),
        TYPE_GUIDE_PLAYER_SKILL,
        TYPE_GUIDE_PLAYER_EQUIPMENT,
        TYPE_GUIDE_PLAYER_11_EQUIPMENT,
        TYPE_GUIDE_PLAYER_12_EQUIPMENT,
        TYPE_GUIDE_PLAYER_13_EQUIPMENT,
        TYPE_GUIDE_PLAYER_PLACE_STRENGTHEN,
        TYPE_GUIDE_PLAYER_SKIN,
        TYPE_GUIDE_PLAYER_SKIN_11,
        TYPE_GUIDE_PLAYER_SKIN_12,
        TYPE_GUIDE_PLAYER_SKIN_13,
        TYPE_GUIDE_HERO_CAN_SUMMON,
        TYPE_GUIDE_HERO_UPGRADE,
        TYPE_GUIDE_HERO_SKILL,
        TYPE_GUIDE_HERO_EQUIPMENT,
        TYPE_GUIDE_HERO_STAR,
        TYPE_GUIDE_HERO_WONDER,
        TYPE_GUIDE_HERO_WING,
        TYPE_GUIDE_HERO_DEVIL_FRUIT,
        TYPE_GUIDE_HERO_RUNE,
        TYPE_GUIDE_BAG_FULL,
        TYPE_GUIDE_ARTIFACT,
        TYPE_GUIDE_MAGIC_BOOK,
        TYPE_GUIDE_ARROW_ALL_FINISH,
        TYPE_GUIDE_ARROW_DO_ONE_STEP, // with the step
        TYPE_GUIDE_ARROW_DO_WAITING,  // nothing may be touched until the next step
        TYPE_GUIDE_ARROW_HIDE,
        TYPE_GUIDE_REWARD_SHOWING_CHANGE, // another reward is offered, or none
    };
};

}
