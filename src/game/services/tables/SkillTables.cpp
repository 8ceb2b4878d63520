/*
 * Computes a skill's upgrade price and turns its type codes into display names.
 */
#include "game/services/tables/SkillTables.h"

namespace game::tables
{

// Codes count from 0; callers whose columns start at 1 subtract 1, so their 0 becomes -1 and gives
// `other`.
static std::string oneOf(std::initializer_list<const char*> names, int code, const char* other)
{
    return code >= 0 && size_t(code) < names.size() ? names.begin()[code] : other;
}

int64_t TBLSkillBaseVO::getUpgradeCoin(int level) const
{
    // Rounds up: level 70 is in band 1, level 71 in band 2. The 20 bands cover levels 1 to 1400.
    const int band = level / 70 + (level % 70 > 0);
    return upgradeCoin_[band] + int64_t(incUpgradeCoin_[band]) * level;
}

std::string TBLSkillBaseVO::getSkillType() const
{
    return oneOf({"伤害类", "治疗类", "状态类"}, skillType - 1, "未知的的类型");
}

std::string TBLSkillBaseVO::getTarget() const
{
    return oneOf({"随机前后排", "优先前排", "优先后排"}, attackStanceType - 1, "未知的");
}

std::string TBLSkillBaseVO::getHurtType() const
{
    return oneOf({"治疗", "物理伤害", "冰霜伤害", "火焰伤害", "雷电伤害", "毒素伤害", "神圣伤害"}, attackType, "无效的");
}

std::string TBLSkillBaseVO::getBuffName(int buff)
{
    return oneOf({"无效", "定身", "沉默", "魅惑", "混乱", "虚弱", "易伤"}, buff, "");
}

}
