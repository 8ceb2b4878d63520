#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/VOBase.h"
#include "game/services/tables/Columns.h"

#include <cmath>

namespace game::tables
{
struct StcSkillBaseModel;
struct TBLSkillBaseVO;
}

// The parts that every fighter is made of.
namespace game
{

// One skill slot. Id 0 is an empty one.
class SkillVO : public VOBase
{
public:
    Field<int> skillId{this, VOSignal::TYPE_SKILL_CHANGE};
    Field<int> skillLevel{this, VOSignal::TYPE_SKILL_LEVEL};
    Field<int> skillMaxLevel{this, VOSignal::TYPE_SKILL_MAX_LEVEL}; // 0: the limit in the table row counts
    tables::Found<tables::TBLSkillBaseVO> skillTBL;                 // the table row of skillId

    void init(int id, int level); // ignored if the id is 0

protected:
    void keys(Keys& k) override { k("skillId", skillId)("skillLevel", skillLevel)("skillMaxLevel", skillMaxLevel); }
    void changed(int code) override;

private:
    engine::Inject<tables::StcSkillBaseModel> _skills;
};

// Combat power: the sum of three parts that the server tells.
class PowerVO : public VOBase
{
public:
    int64_t powerCure = 0, powerDamage = 0, powerResist = 0;
    Field<int64_t> power{this, VOSignal::TYPE_POWER};
    int64_t oldPower = 0; // before the last report: screens show the rise

    void parse(const engine::Record& record) override;
    std::string toString() const;

protected:
    void keys(Keys& k) override { k("powerCure", powerCure)("powerDamage", powerDamage)("powerResist", powerResist); }
};

// Hit points. Both numbers are NAN until they are set.
class HealthPointVO : public VOBase
{
public:
    Field<double> maxValue{this, VOSignal::TYPE_MAX_HP, NAN};

    double value() const { return _value(); }
    void setValue(double points) { _value = points < 0 ? 0 : points; }
    void add(double points) { setValue(value() + points); } // damage is negative
    void init() { _value.setSilently(maxValue()); }         // full health, silently
    double percentage() const { return maxValue() > 0 ? value() / maxValue() : 0; }

protected:
    void keys(Keys& k) override { k("maxHp", maxValue); }

private:
    Field<double> _value{this, VOSignal::TYPE_HP, NAN};
};

}
