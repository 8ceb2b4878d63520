#pragma once
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class ProgressBar;
}
namespace game::battle
{
class BattleSoldierVO;
struct FightChipVO;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::player
{
class PlayerSkinDataVO;
}
namespace game::tables
{
struct TBLPropMobTypeVO;
}

namespace game::cells
{

// Base of the cells that show a head in a frame. The constructor builds everything, so that lists can use them as rows.
class HeadBase : public ui::UIView
{
protected:
    explicit HeadBase(const char* layout) { buildOnce(layout); }
    void showHero(int cardId, int quality);
    void showSkin(int skinId);
    void showMonster(const tables::TBLPropMobTypeVO& type);
};

// A head in a line-up editor: in a slot of the line-up, or among the candidates for one. A touch dispatches TYPE_CHANGE_TEAM_CELL, with the
// cell, on `owner`.
class HeadCell : public HeadBase
{
public:
    explicit HeadCell(ViewSignal& owner, bool fighting = false); // fighting: in a slot of the line-up

    const bool fighting;
    engine::Payload subject() const { return _subject.get(); } // a HeroVO, a PlayerSkinDataVO, the id of a skin, or nothing

    void setHero(heroes::HeroVO* hero); // null hides the cell
    void setPlayerSkin(player::PlayerSkinDataVO& skin);
    void showFightingPlayer(int skinId);

private:
    void onTouch(const engine::Touch& touch);

    ViewSignal& _owner;
    engine::KeptPayload _subject;
};

class HeadCell1 : public HeadBase
{
public:
    HeadCell1() : HeadBase("feicuiComponent1") {}
    void updatePlayer(const player::PlayerSkinDataVO& skin);
    void updateHero(const heroes::HeroVO* hero); // null hides the cell
    void updateMonster(const tables::TBLPropMobTypeVO* type);
};

// A fighter's head and life in a battle. It shakes when the fighter strikes, and shows the number and the effect of each hit that it takes.
class HeadCell2 : public HeadBase
{
public:
    HeadCell2();
    void updateSoldier(battle::BattleSoldierVO* soldier); // null hides the cell

private:
    void onSoldier(int code, const engine::Payload& payload);
    void showHit(const battle::FightChipVO& hit);

    engine::Weak<battle::BattleSoldierVO> _soldier;
    engine::ProgressBar* _life;
    ui::SkillAttackEffect* _effect;
};

}
