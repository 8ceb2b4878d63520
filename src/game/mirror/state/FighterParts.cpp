/*
 * Keeps values derived from a fighter's record in step: a skill's table row and the total power.
 * In both, the derived value is ready before listeners are told of the change.
 */
#include "game/mirror/state/FighterParts.h"

#include "game/services/tables/SkillTables.h"

namespace game
{

void SkillVO::init(int id, int level)
{
    // An id of 0 leaves the slot as it was; it does not empty it.
    if (!id) return;
    skillId = id;
    skillLevel = level;
}

void SkillVO::changed(int code)
{
    if (code == VOSignal::TYPE_SKILL_CHANGE) skillTBL = _skills->getSkill(skillId());
    VOBase::changed(code);
}

void PowerVO::parse(const engine::Record& record)
{
    if (!record.has("powerCure") && !record.has("powerDamage") && !record.has("powerResist")) return;
    VOBase::parse(record);
    // Saved before the new sum is set: going from 100 to 130 leaves 100 here, a rise of 30.
    oldPower = power();
    power = powerCure + powerDamage + powerResist;
    if (!oldPower) oldPower = power(); // the first report is no rise
}

std::string PowerVO::toString() const
{
    return "治:" + std::to_string(powerCure) + "伤:" + std::to_string(powerDamage) + "坚:" + std::to_string(powerResist);
}

}
