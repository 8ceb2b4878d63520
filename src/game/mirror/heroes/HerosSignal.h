#pragma once
#include "engine/base/CodedSignal.h"

namespace game::heroes
{

// What concerns the roster of heroes, and what the hero screens tell each other. It also carries VOSignal's TYPE_UPDATE_HERO_LIST,
// TYPE_POWER (of any hero), TYPE_FARM_HERO_CHANGE and TYPE_FIGHTED_HERO; their payload is the HerosModel.
class HerosSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_HERO_CHANGE = engine::codesOf("HerosSignal"), // another hero is looked at
        TYPE_QUALITY_UPGRADE_SUCCESS,                           // payload of this and the next four: the HeroVO
        TYPE_QUALITY_UPGRADE_FAIL,
        TYPE_STAR_UPGRADE_SUCCESS,
        TYPE_ADD_ONE_SUMMONED_HERO,
        TYPE_DEVIL_FRUIT_CHANGE,
        TYPE_TOTAL_QUALITY_CHANGE, // payload of this and the next six: the HerosModel
        TYPE_TOTAL_STAR_CHANGE,
        TYPE_TOTAL_AWAKEN_CHANGE,
        TYPE_WONDER_TOTAL_LEVEL, // these four stay together: listeners ask for them as a range
        TYPE_WONDER_TOTAL_QUALITY,
        TYPE_WING_TOTAL_STAR,
        TYPE_WING_TOTAL_QUALITY,
        TYPE_HERO_RUNE_CHANGED,      // no payload
        TYPE_WONDER_UPGRADE_SUCCESS, // payload: the HeroVO
        TYPE_WING_UPGRADE_SUCCESS,   // payload: the HeroVO
        TYPE_SHOW_HEROS_LIST,        // no payload, as for the next one
        TYPE_HIDE_HEROS_LIST,
    };
};

}
