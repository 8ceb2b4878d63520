#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/battle/FightChipVO.h"
#include "game/mirror/state/VOBase.h"

#include <deque>

namespace game::battle
{

// One move: a fighter acts once, with one hit or several.
struct BattleMovesVO : engine::Listener {
    int roundId = 0, srcId = 0;
    std::vector<std::unique_ptr<FightChipVO>> arrData;
};

// What the server tells of a battle: who won, and every move. The client only plays it back. A new summary begins the next battle.
class BattleReportVO : public VOBase
{
public:
    using Round = std::vector<std::shared_ptr<BattleMovesVO>>;

    int win = 0; // 1: side A, the player's, won
    int roundTotal = 0;
    Field<int> roundCurr{this, VOSignal::TYPE_BATTLE_ROUND_CHANGE}; // rounds that have not begun yet, as BattleReceiver counts them down
    std::vector<Round> arrAllRounds;                                // by round, from 0; one without moves is empty
    double allDamageSelf = 0, allDamageEnemy = 0;

    // arrMonsterId holds the ids of side B. A move of any other fighter counts as a shot.
    std::vector<int> arrMonsterId;
    Field<int> shotCurr{this, VOSignal::TYPE_BATTLE_SHOT_CHANGE}; // shots of the current round that have been played
    int shotTotal = 0;                                            // all shots of the current round

    void parserData(const engine::Record& summary);
    int addOneRound(const engine::Record& move); // returns the move's round, or -1 if the move was dropped
    void renew();

    int getAllChip() const;                  // the number of moves
    void calcShot(int round);                // starts counting the shots of this round
    std::vector<int> getFirstBattle() const; // who shoots first: at most 6
    int popShotSequence();                   // who shoots next; -1: nobody

private:
    static constexpr int MOST_ROUNDS = 1000, SHOWN_TOGETHER = 6;
    bool isShot(const BattleMovesVO& move) const;

    std::deque<int> _shotSequence;
    engine::Inject<tables::StcSkillBaseModel> _skills;
};

}
