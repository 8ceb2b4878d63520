#pragma once
#include "game/mirror/state/VOBase.h"

namespace game::tables
{
struct TBLPropMobTypeVO;
}

namespace game
{

class HealthPointVO;

// What battles, the farm and lists of fighters see of a fighter.
class IEntity
{
public:
    virtual ~IEntity() = default;
    virtual VOSignal& eSignal() = 0;
    virtual int eID() const = 0;
    virtual int eType() const = 0; // an EntityVO::Kind
    virtual std::string eName() const = 0;
    virtual int eLevel() const = 0;
    virtual HealthPointVO* hpVO() { return nullptr; }
    virtual const tables::TBLPropMobTypeVO* tblMobTypeVO() const { return nullptr; }
};

// Anything that has an id, a kind, a name and a level.
class EntityVO : public VOBase, public IEntity
{
public:
    enum Kind : int { PROFESSION = 10, MONSTER = 20, HERO = 30, ITEM = 40 };

    int entityId = 0, entityType = 0, level = 0;
    std::string name;

    VOSignal& eSignal() override { return signal; }
    int eID() const override { return entityId; }
    int eType() const override { return entityType; }
    std::string eName() const override { return name; }
    int eLevel() const override { return level; }

protected:
    void keys(Keys& k) override
    {
        // Large ids wrap, as those in a FightChipVO do: so they still match.
        k("entityId", engine::Record(entityId), [this](const engine::Record& id) { entityId = id.integer(); });
        k("entityType", entityType)("name", name)("level", level);
    }
};

}
