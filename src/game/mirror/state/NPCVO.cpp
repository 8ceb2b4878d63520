/*
 * Moves fighters between server records and value objects. One chain of keys() overrides, from the
 * base class up to the monster, serves both directions: reading fills the members, writing puts
 * them into a record. Skill levels also date a record, so that a late reply to an upgrade cannot
 * undo a newer one. Monsters look up their table row as well.
 */
#include "game/mirror/state/NPCVO.h"

#include "engine/base/Utf8.h"
#include "game/services/tables/InstanceTables.h"

namespace game
{

using engine::Record;

void EntityPropertyVO::keys(Keys& k)
{
    EntityVO::keys(k);
    if (k.in()) return parseProperties(*k.in());
    // An amount that is not a number was never read or not readable, so it gets no key.
    for (const PropertyVO& property : dicProperty)
        if (!std::isnan(property.value)) k.out()->set(property.key, property.value);
}

void NPCVO::keys(Keys& k)
{
    EntityPropertyVO::keys(k);
    if (k.in()) name = engine::toOneLine(name); // a player may have typed it
    k("kindType", kindType)("phyle", phyle)("mainProp", mainProp)("stance", stance)("baseExp", baseExp)("baseCoin", baseCoin);
    k("campId", campId)("mobType", mobType)("statDamage", statDamage);
    k.part("health", healthVO).part("power", power);
    for (size_t i = 0; i < skills().size(); ++i) {
        SkillVO& skill = *skills()[i];
        // For i = 1 the slot is "Q": reading takes "skillIdQ" and "skillLevelQ", while writing
        // puts the whole state under "skillQ". A slot without a numeric id in the record keeps its
        // skill.
        const std::string slot(1, SLOTS[i]);
        if (k.out())
            k.out()->set("skill" + slot, skill.state());
        else if (const Record& id = (*k.in())["skillId" + slot]; id.finite())
            skill.init(id.integer(), (*k.in())["skillLevel" + slot].integer());
    }
}

// The first match in slot order wins. The pointer leads to a member of this fighter, so it must
// not outlive it.
SkillVO* NPCVO::getSkillById(int skillId)
{
    const auto all = skills();
    const auto found = std::ranges::find_if(all, [&](SkillVO* skill) { return skill->skillId() == skillId; });
    return found == all.end() ? nullptr : *found;
}

// One lower level decides for OLDER at once, whatever the other slots say. With Q known at 3 and W
// at 2, a record with Q 3 and W 3 is NEWER, and one with only Q 3 is SAME. If no slot can be
// compared, the record counts as NEWER.
NPCVO::Age NPCVO::ageOf(const Record& record) const
{
    bool same = false, newer = false;
    for (const auto& [slot, skill] : {std::pair("Q", &skillQ), {"W", &skillW}, {"E", &skillE}, {"R", &skillR}}) {
        const auto id = valueOf<int>(record[std::string("skillId") + slot]), level = valueOf<int>(record[std::string("skillLevel") + slot]);
        // Levels of different skills cannot be compared, so such a slot is left out. A record
        // without the id is taken to mean the known skill.
        if (!level || id.value_or(skill->skillId()) != skill->skillId()) continue;
        if (*level < skill->skillLevel()) return OLDER;
        same |= *level == skill->skillLevel();
        newer |= *level > skill->skillLevel();
    }
    return same && !newer ? SAME : NEWER;
}

void NPCVO::skillUpgrade(const Record& reply)
{
    if (ageOf(reply) != NEWER) {
        power.oldPower = power.power(); // nothing is new, so screens show no rise
        return;
    }
    power.parse(reply);
    Keys::from(reply)("skillLevelQ", skillQ.skillLevel)("skillLevelW", skillW.skillLevel)("skillLevelE", skillE.skillLevel)(
        "skillLevelR", skillR.skillLevel);
}

void MonsterVO::keys(Keys& k)
{
    NPCVO::keys(k);
    k("profession", profession)("skinID", skinID)("skinStar", skinStar)("skinQuality", skinQuality);
}

void MonsterVO::parse(const Record& record)
{
    NPCVO::parse(record);
    // The number is tried first; the name serves only if that finds no row.
    tbl = _types->getTBLVO(record["mobType"].integer());
    if (!tbl) tbl = _types->getTBLVOByName(record["name"].view());
}

std::string MonsterVO::icon() const
{
    return tbl->icon;
}

}
