#pragma once
#include "game/mirror/state/EntityVO.h"
#include "game/mirror/state/FighterParts.h"
#include "game/mirror/state/PropertyVO.h"

namespace game::tables
{
class StcPropMobTypeModel;
}

namespace game
{

// An entity with attributes.
class EntityPropertyVO : public EntityVO, public PropertySet
{
protected:
    void keys(Keys& k) override;
};

// A fighter: five skills, health and power.
class NPCVO : public EntityPropertyVO
{
public:
    SkillVO skillA, skillQ, skillW, skillE, skillR;
    HealthPointVO healthVO;
    PowerVO power;

    int kindType = 0, stance = 0, baseExp = 0, baseCoin = 0, campId = 0, mobType = 0;
    int mainProp = 0; // a PlayerType::MainAttribute
    std::string phyle;
    double statDamage = 0; // the damage that it has done in a battle, as counted by the server

    // The letters of the skill slots, in the order of skills() and of PlayerSkillLevelVO.
    static constexpr char SLOTS[] = "AQWER";
    std::array<SkillVO*, 5> skills() { return {&skillA, &skillQ, &skillW, &skillE, &skillR}; }
    SkillVO* getSkillById(int skillId);

    // Replies and pushes overtake each other, but within a login no skill level falls: so the levels in a record tell its age.
    enum Age { OLDER, SAME, NEWER }; // of a record, compared with what is known
    Age ageOf(const engine::Record& record) const;
    // Takes the new levels of the slots Q to R, and the power, from a reply. If the levels are known already, it changes neither: the
    // record that brought them may have a newer power.
    void skillUpgrade(const engine::Record& reply);

    HealthPointVO* hpVO() override { return &healthVO; }

protected:
    void keys(Keys& k) override;
};

// A monster is a fighter of a type that a table describes.
class MonsterVO : public NPCVO
{
public:
    tables::Found<tables::TBLPropMobTypeVO> tbl;
    int profession = 0, skinID = 0, skinStar = 0, skinQuality = 0;

    void parse(const engine::Record& record) override;
    std::string icon() const; // empty where no type is known
    const tables::TBLPropMobTypeVO* tblMobTypeVO() const override { return tbl; }

protected:
    void keys(Keys& k) override;

private:
    engine::Inject<tables::StcPropMobTypeModel> _types;
};

}
