/*
 * Derives the player's progress in a dream from the server's record. setInst() attaches a record
 * and loads its line-up quietly, while later changes arrive in onRecord(), which reloads the
 * line-up before it announces them, so that listeners read the new one.
 */
#include "game/features/dream/EmeraldDreamVO.h"

#include "game/services/tables/InstanceTables.h"

namespace game::dream
{

using engine::Record;

void EmeraldDreamVO::setInst(player::InstanceVO* record)
{
    // Another record starts from an empty team, because readTeam() overwrites just the parts that
    // the record holds and would leave the rest of the old team.
    if (!record || record != _inst.get()) team = {};
    _inst = record;
    if (record) readTeam();
}

void EmeraldDreamVO::onRecord(int code)
{
    if (code != VOSignal::TYPE_INSTANCE_CHANGE) return;
    readTeam();
    changed(code);
}

void EmeraldDreamVO::readTeam()
{
    const Record saved = Record::parse(_inst->instanceVars).value_or(Record());
    if (saved.has("playerSkinId")) {
        team.skinId = saved["playerSkinId"].integer();
        team.profession = team.skinId / 100;
    }
    if (!saved.has("heroes")) return;
    team.heroes.clear();
    for (size_t i = 0; i < HERO_PLACES; ++i) team.heroes.push_back(saved["heroes"].at(i).integer());
}

bool EmeraldDreamVO::opensOn(int weekday) const
{
    const tables::TBLInsTemporaryVO& t = *tblTemporary;
    return std::array{t.week0Open, t.week1Open, t.week2Open, t.week3Open, t.week4Open, t.week5Open, t.week6Open}.at(size_t(weekday));
}

int EmeraldDreamVO::achiveLevel() const
{
    return _inst ? std::max(_inst->achiveLevel, 0) : 0;
}

int EmeraldDreamVO::sweepLevel() const
{
    return _inst ? std::max(Record(_inst->reserve_val1).integer(), 0) : 0;
}

int64_t EmeraldDreamVO::doneToday() const
{
    const bool swept = _inst && _inst->reserve_val2 == 1;
    // With 12 floors cleared and a sweep level of 10, this gives 10 + 2 = 12 after today's sweep,
    // so canSweep() is false; before it, 0 + 2 = 2, and a sweep is possible.
    return int64_t(swept ? sweepLevel() : 0) + std::max(achiveLevel() - sweepLevel(), 0);
}

const EmeraldDreamFloorVO* EmeraldDreamVO::getSweepFloor() const
{
    const size_t level = size_t(sweepLevel());
    return level >= 1 && level <= floors.size() ? floors[level - 1].get() : nullptr;
}

}
