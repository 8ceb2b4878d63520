#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

#include <array>

namespace engine
{
class ProgressBar;
}
namespace game::battle
{
class BattleSoldierVO;
class CombatDamageVO;
struct BattleMovesVO;
struct FightChipVO;
}
namespace game::cells
{
class DamageStatisticsCell;
class MultilayerProgressBar;
}
namespace game::player
{
class PlayerSkinDataVO;
}
namespace game::ui
{
class DigitalGroup;
class SkillAttackEffect;
}

namespace game::trials
{

class BossResultView;
class TeamMemberCell;
struct BossMode;

// A battle against one boss: each move of the team is a card that flies from its cell. The screen sets the pace: it raises
// TYPE_NEXT_SOLDIER_DO_FIGHT when the next move may be played, and TYPE_GET_NEXT_FIGHT_SOLDIER when a cell is free.
class BossBattleView : public ui::UILayerScreen
{
public:
    explicit BossBattleView(const BossMode& mode) : mode(mode) {}
    const BossMode& mode;

    void updateMonster(battle::BattleSoldierVO* boss, player::PlayerSkinDataVO* skin); // with a skin it is shown as a card
    void updateRound(int left, int total) { count("fightInfo.lbl1", int64_t(total) - left, total); }
    void updateAlive(int alive, int total) { count("fightInfo.lbl2", alive, total); }
    void updateShot(int shot, int total) { count("fightInfo.lbl3", shot, total); }
    void updateTeams(const std::vector<battle::BattleSoldierVO*>& soldiers);
    void statisticsInit(battle::CombatDamageVO& table);
    void initTotalHP();
    void updateTotalHP(int64_t left, int64_t total);

    void showRoundEffect(int round);
    void showTeamShowEffect(); // ends with TYPE_TWEEN_FINISH
    void showMove(const battle::BattleMovesVO& move);
    void setNextShotSoldier(battle::BattleSoldierVO& soldier); // into the cell whose card started last
    bool isStopped() const { return _bFinish; }
    void showBattleFinished(battle::CombatDamageVO& table);

protected:
    void addToStage() override;

private:
    void buildBoss();
    void buildTeam();
    void count(const char* label, int64_t value, int total);
    void doOneFlip(TeamMemberCell& cell, const battle::FightChipVO& hit);
    void showImpact(double damage, const std::string& effect);
    void endMove();

    engine::Box* _flyScreen = nullptr;
    engine::Control *_scrBoss = nullptr, *_lblRoundEffect = nullptr;
    ui::SkillAttackEffect* _skillEffect = nullptr;
    cells::MultilayerProgressBar* _multilayerPrg = nullptr;
    ui::DigitalGroup* _digitalBossHP = nullptr;
    std::array<TeamMemberCell*, 6> _team{}; // the cell that was filled last stands at the end
    TeamMemberCell* _currShotCell = nullptr;
    engine::ProgressBar* _teamHPPrg = nullptr;
    engine::TimerId _hideRound = 0;
    cells::DamageStatisticsCell* _statistics = nullptr;
    BossResultView* _result = nullptr;
    engine::Weak<battle::BattleSoldierVO> _monsterVO;
    bool _bFinish = false; // the player has ended the battle: cards go no further
};

}
