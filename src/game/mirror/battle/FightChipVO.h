#pragma once
#include "engine/base/Listener.h"
#include "game/services/tables/SkillTables.h"

namespace game::battle
{

// One hit of a battle.
struct FightChipVO : engine::Listener {
    int srcId = 0, destId = 0; // the fighters; a hit may have no target, 0
    double damage = 0;         // change of the target's hit points: below 0 for a loss
    int skillId = 0, skillLevel = 0;
    tables::Found<tables::TBLSkillBaseVO> skill; // none for a plain attack
    bool isBang = false, isDecDamage = false;    // critical, blocked
};

}
