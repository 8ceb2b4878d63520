#pragma once
#include "game/mirror/battle/BattleRunning.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/battle/CombatDamageVO.h"

namespace game::battle
{

// One battle of an instance: takes in its report as it arrives, plays it back and gives the hits to the fighters. Base of the
// battle models; the parts of a report reach them through network::BattleReportModel.
//
// By default it plays by the loop's time, and the clock counts down. For a playback in steps: battleRunning.autoRun = false,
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

    void addBattleSummary(const engine::Record& body); // first ends a battle that is still playing, and announces its end
    void addBattleALineup(const engine::Record& body);
    void addBattleBLineup(const engine::Record& body);
    void addBattleRound(const engine::Record& body);

    bool isComplete() const { return _complete; } // the last rounds have come

    void startOnceBattle();
    void goToNextFight(); // plays the next move; ignored once the playback has ended
    void quickFinish();   // ends the playback; parts of the report that are still to come are ignored
    void clear();         // forgets the battle, without announcing its end

    // The player's fighters in the order in which they shoot: getFirstBattle() gives up to 6, getNextFightSoldier() then one more.
    std::vector<BattleSoldierVO*> getFirstBattle();
    void getNextFightSoldier(); // answers with TYPE_SET_NEXT_SHOT_SOLDIER

protected:
    enum Side { OWN, ENEMY };
    virtual void summarized() {}                                             // called when the summary of a new report has been read
    virtual void adjust(engine::Record& /*entry*/, Side) {}                  // may change an entry of a lineup before it becomes a fighter
    virtual void arrived(int /*rounds*/, int /*of*/) {}                      // another part of the rounds has come
    virtual int clockSteps() const { return battleReport.getAllChip() + 1; } // the number of steps from which the clock counts down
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
