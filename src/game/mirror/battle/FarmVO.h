#pragma once
#include "game/mirror/battle/FightChipVO.h"
#include "game/mirror/state/EntityVO.h"

namespace game
{
class ItemVO;
}
namespace game::player
{
class PlayerSkinDataVO;
}

// The fighters and rewards of the idle farm's battles.
namespace game::battle
{

// A slot of the idle farm: for the monster, the player or one of the heroes. It holds the game's own record of the fighter, and changes its
// hit points.
class FarmVO : public VOBase, public IEntity
{
public:
    enum Kind : int { TYPE_PLAYER = 1, TYPE_HERO, TYPE_MONSTER };
    int type = 0;

    IEntity* iEntity() const { return _entityLife ? _entity : nullptr; } // null for an empty slot
    void setIEntity(IEntity* entity);                                    // announced even if it is the same entity
    player::PlayerSkinDataVO* skin() const { return _skin.get(); }       // of the player
    void setSkin(player::PlayerSkinDataVO* skin);

    const FightChipVO* fightClip() const { return _fightClip.get(); }
    bool isDamage() const { return _isDamage; } // the last hit was received here
    tables::Found<tables::TBLSkillBaseVO> skill() const { return _fightClip ? _fightClip->skill : nullptr; }
    void setFightClip(const FightChipVO& hit, bool received = false);
    void initHP();

    VOSignal& eSignal() override { return iEntity() ? iEntity()->eSignal() : signal; }
    int eID() const override { return iEntity() ? iEntity()->eID() : 0; }
    int eType() const override { return iEntity() ? iEntity()->eType() : 0; }
    std::string eName() const override { return iEntity() ? iEntity()->eName() : ""; }
    int eLevel() const override { return iEntity() ? iEntity()->eLevel() : 0; }
    HealthPointVO* hpVO() override { return iEntity() ? iEntity()->hpVO() : nullptr; }
    const tables::TBLPropMobTypeVO* tblMobTypeVO() const override { return iEntity() ? iEntity()->tblMobTypeVO() : nullptr; }

private:
    engine::Weak<VOBase> _entityLife;
    IEntity* _entity = nullptr;
    engine::Weak<player::PlayerSkinDataVO> _skin;
    engine::Weak<const FightChipVO> _fightClip;
    bool _isDamage = false;
};

// What one battle of the idle farm has earned.
class RewardVO : public VOBase
{
public:
    int64_t coin = 0, exp = 0;
    std::vector<std::shared_ptr<ItemVO>> itemList;

    void addReward(const engine::Record& body);
    void renew();
};

}
