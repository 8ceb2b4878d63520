#pragma once
#include "game/services/tables/SplitTable.h"

namespace game::tables
{

// A skill. A column and the same with "inc" before it belong together: the value at level L is the first and L times the second.
// The price of a level has bands of 70 levels, each with columns of its own.
COLUMNS(SkillBaseColumns, int id, skillType, skillMaxLevel, attackStanceType, destNum, attackType, skillDamageAbsolute,
        incSkillDamageAbsolute, skillCureAbsolute, incSkillCureAbsolute, buff, buffLastRound, upgradeCoin, incUpgradeCoin,
        upgradeSkillPoint, incUpgradeSkillPoint, showEffect;
        Ints<1, 20> upgradeCoin_, incUpgradeCoin_; double skillRate, incSkillRate, skillDamagePercent, incSkillDamagePercent,
                                                   skillCurePercent, incSkillCurePercent, buffRate, incBuffRate;
        Text skillName, skillIcon, skillDesc, wordRes, picRes, fightEffect1;);
struct TBLSkillBaseVO : Row<SkillBaseColumns> {
    int64_t getUpgradeCoin(int level) const; // silver coins to rise from this level
    std::string getSkillType() const;
    std::string getTarget() const;
    std::string getHurtType() const;
    static std::string getBuffName(int buff);
};
struct StcSkillBaseModel : SplitTable<TBLSkillBaseVO, &TBLSkillBaseVO::id> {
    StcSkillBaseModel() : SplitTable("skills/skill_index") {}
    Found<TBLSkillBaseVO> getSkill(Id id) { return getItem(id); }
};

}
