#pragma once
#include "game/mirror/battle/BattleReportVO.h"
#include "game/mirror/battle/BattleSignal.h"

namespace game::battle
{

// The clock of a battle. It goes on by one step at a time, up or down.
class BattleTimeVO : public VOBase
{
public:
    enum Direction : int { TYPE_ORDER = 1, TYPE_REVERSE };

    Direction type = TYPE_ORDER;
    int64_t step = 500;     // milliseconds
    int countDownTime = 10; // seconds that the idle farm's screen counts down between two battles

    void clear() { setData(0); }
    void setData(int64_t milliseconds);
    void update(); // announces a change only if the shown second changes
    bool belowZero() const { return _value < 0; }
    int minute() const { return int(field(60'000)); }
    int second() const { return int(field(1000)); } // below zero the clock goes on from 59:59

private:
    int64_t field(int64_t unit) const;
    int64_t _value = 0;
};

// Plays a battle report back, one move a step, and says on its signal what happens. It knows nothing of fighters or screens.
//   timed:    the loop's frames drive it until the report has ended
//   stepped:  autoRun = false; each advanceTime(1) plays one move
//   endless:  allwaysRunning = true; between two battles it announces TYPE_WAITING_BATTLE
// A battle ends in the step after its last move, as the result would cover that blow. Only an endless playback, which shows no result, ends
// with the move itself: another step a battle would let it fall behind the server.
class BattleRunning : public engine::Listener
{
public:
    BattleRunning();

    BattleSignal signal;
    BattleTimeVO battleTime;
    bool allwaysRunning = false, recordRunning = false, autoRun = true;

    void timeType(BattleTimeVO::Direction direction) { battleTime.type = direction; }
    void interval(int milliseconds) { _interval = milliseconds; } // of a step

    // Begins the first round; false where it has no move. The report may still grow. A clock that counts down starts `count` steps
    // before zero.
    bool battleStart(const BattleReportVO& report, int count = 0);
    void advanceTime(double seconds); // at most one step a call
    void stopAndClear();
    bool isPlaying() const { return _state == PLAYING; }

private:
    enum State { IDLE, PLAYING, ENDED };

    const std::vector<BattleReportVO::Round>& rounds() const;
    const BattleReportVO::Round& round() const; // the one that has begun last
    bool beginRound();
    void nextMove();
    bool allPlayed() const;
    void end();

    engine::Weak<const BattleReportVO> _report;
    size_t _roundsBegun = 0, _movesTaken = 0; // moves: from the round that has begun last
    std::shared_ptr<BattleMovesVO> _nextMove; // taken, not played
    State _state = IDLE;
    int _interval = 500, _elapsed = 0; // milliseconds
    int _stepsToWait = WAITING_STEPS;
    static constexpr int WAITING_STEPS = 3;
};

}
