#pragma once
#include "game/services/tables/SplitTable.h"

namespace game::tables
{

// A skill. The value at level L is a column plus L times the same column with "inc" before its name. For the price in silver coins, every
// 70 levels have a pair of columns of their own.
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
