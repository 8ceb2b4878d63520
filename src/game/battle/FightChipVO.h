#pragma once
#include "game/tables/SkillTables.h"

namespace game::battle
{

// One hit of a battle.
struct FightChipVO {
    int srcId = 0;     // entity that dealt it
    double damage = 0; // change of the target's hit points: below 0 for a loss
    tables::Found<tables::TBLSkillBaseVO> skill;
    int skillLevel = 0;
    bool isBang = false, isDecDamage = false; // critical, blocked
};

}
