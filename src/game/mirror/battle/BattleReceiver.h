#pragma once
#include "game/mirror/battle/BattleRunning.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/battle/CombatDamageVO.h"

namespace game::battle
{

// One battle of an instance: takes in its report as it arrives, plays it back and gives the hits to the fighters. Base of the
// battle models; the parts of a report reach them through network::BattleReportModel.
//
// As it stands it plays by the loop's time, and the clock counts down. For a playback in steps: battleRunning.autoRun = false,
// timeType(TYPE_ORDER), and goToNextFight() for each move.
class BattleReceiver : public engine::Listener
{
public:
    BattleReceiver();

    BattleSignal signal; // TYPE_BATTLE_FINISHED comes with combatDamage
    BattleReportVO battleReport;
    BattleSoldiersVO soldiersA, soldiersB; // A is the player's
    CombatDamageVO combatDamage;
    BattleRunning battleRunning;

    void addBattleSummary(const engine::Record& body); // ends the battle that still plays, which is told first
    void addBattleALineup(const engine::Record& body);
    void addBattleBLineup(const engine::Record& body);
    void addBattleRound(const engine::Record& body);

    bool isComplete() const { return _complete; } // the last rounds have come

    void startOnceBattle();
    void goToNextFight(); // nothing once the playback has ended
    void quickFinish();   // what is still on its way is left aside
    void clear();         // forgets the battle, and tells nobody of its end

    // Those of the player's side who shoot, in their order: the first ones, then one after another.
    std::vector<BattleSoldierVO*> getFirstBattle();
    void getNextFightSoldier(); // answers with TYPE_SET_NEXT_SHOT_SOLDIER

protected:
    enum Side { OWN, ENEMY };
    virtual void summarized() {}                                             // a new report begins
    virtual void adjust(engine::Record& /*entry*/, Side) {}                  // of a lineup, before it becomes a fighter
    virtual void arrived(int /*rounds*/, int /*of*/) {}                      // another part of the rounds
    virtual int clockSteps() const { return battleReport.getAllChip() + 1; } // that a clock which counts down starts with
    BattleSoldierVO* soldier(int entityId) const;                            // of either side, or null

private:
    bool isCurrent(const engine::Record& body) const { return !_complete && _seed && body["instanceSeed"].finite() == _seed; }
    engine::Record adjusted(engine::Record lineup, Side side);
    void onRunning(int code, const engine::Payload& payload);
    void play(const BattleMovesVO& move);

    std::optional<double> _seed; // of the battle whose report is taken in
    int _roundCount = 0;
    bool _complete = false, _silent = false;
};

}
