/*
 * Plays the moves of a report at a fixed pace and announces them. battleStart() begins round 0 and
 * takes its first move ahead; then advanceTime() moves the clock by a step, plays the taken move
 * or fetches the next one, and calls end() when there is none left. _roundsBegun and _movesTaken
 * mark the position in the report. A listener may destroy this object during a dispatch, so life()
 * is checked before members are used again.
 */
#include "game/mirror/battle/BattleRunning.h"

#include "engine/base/Loop.h"

namespace game::battle
{

void BattleTimeVO::setData(int64_t milliseconds)
{
    _value = milliseconds;
    countDownTime = 10;
}

void BattleTimeVO::update()
{
    const int before = second();
    _value += type == TYPE_ORDER ? step : -step;
    // With a step of 500 counting up from 0, the first step stays within second 0 and is silent;
    // the next reaches 1000 and is announced.
    if (second() != before) changed(VOSignal::TYPE_BATTLE_TIME_CHANGE);
}

int64_t BattleTimeVO::field(int64_t unit) const
{
    // Division cuts toward zero, so a negative remainder takes off one more to round down. At -500
    // ms the seconds are 0 - 1 = -1, which the next line wraps to 59.
    const int64_t count = _value / unit - (_value % unit < 0);
    return (count % 60 + 60) % 60;
}

BattleRunning::BattleRunning()
{
    battleTime.signal.add(this, [this](int, const engine::Payload& time) { signal.dispatch(BattleSignal::TYPE_BATTLE_TIME_CHANGE, time); });
}

const std::vector<BattleReportVO::Round>& BattleRunning::rounds() const
{
    static const std::vector<BattleReportVO::Round> NONE;
    return _report ? _report->arrAllRounds : NONE;
}

const BattleReportVO::Round& BattleRunning::round() const
{
    static const BattleReportVO::Round NONE;
    // _roundsBegun is one more than the index of the current round, and 0 before the first. The
    // size is compared as well, since the report can be gone or emptied by now.
    return _roundsBegun && _roundsBegun <= rounds().size() ? rounds()[_roundsBegun - 1] : NONE;
}

bool BattleRunning::beginRound()
{
    if (_roundsBegun >= rounds().size()) return false;
    _movesTaken = 0;
    const auto life = this->life(); // a listener may close the screen that owns this
    const int index = int(_roundsBegun);
    // Advanced before the dispatch, as no member may be written once a listener has destroyed this
    // object.
    ++_roundsBegun;
    signal.dispatch(BattleSignal::TYPE_ROUND_CHANGED, index);
    return !life.expired();
}

// Rounds without moves are begun too, as listeners count the rounds.
void BattleRunning::nextMove()
{
    while (_movesTaken >= round().size())
        if (!beginRound()) return;
    _nextMove = round()[_movesTaken++];
}

bool BattleRunning::allPlayed() const
{
    return !_nextMove && _roundsBegun >= rounds().size() && _movesTaken >= round().size();
}

bool BattleRunning::battleStart(const BattleReportVO& report, int count)
{
    _report = &report;
    _roundsBegun = _movesTaken = 0;
    _nextMove.reset();
    // If round 0 has no move, the state stays as it was and no frame listener is added, though the
    // round has been announced.
    if (!beginRound() || round().empty()) return false;
    nextMove();
    _elapsed = 0;
    _state = PLAYING;
    battleTime.setData(battleTime.type == BattleTimeVO::TYPE_REVERSE ? count * battleTime.step : 0);
    if (autoRun) engine::Loop::current().frame.add(this, &BattleRunning::advanceTime);
    return true;
}

void BattleRunning::advanceTime(double seconds)
{
    // The clamp keeps the product within the range of int.
    _elapsed += int(std::clamp(seconds, 0.0, 3600.0) * 1000);
    if (_elapsed < _interval) return;
    // A call with one second at an interval of 500 leaves 1000 - 500 = 500, still a full step,
    // which is dropped; so the call plays one move, not two.
    _elapsed -= _interval;
    if (_elapsed >= _interval) _elapsed = 0; // a delay of more than a step is not made up for

    const auto life = this->life();
    battleTime.update();
    if (life.expired()) return;
    if (_state != PLAYING) {
        if (!allwaysRunning) return;
        // After a battle three steps pass in silence and the fourth announces the wait. The
        // counter then starts again from 3.
        if (_stepsToWait > 0) {
            --_stepsToWait;
            return;
        }
        _stepsToWait = WAITING_STEPS;
        return signal.dispatch(BattleSignal::TYPE_WAITING_BATTLE);
    }
    // Moves that were added to the report since the last step are found here. If there are none,
    // the null move ends the battle below.
    if (!_nextMove) nextMove();
    if (life.expired()) return;
    // Emptied before the dispatch, because allPlayed() takes a filled _nextMove for a move still
    // to come.
    const auto move = std::exchange(_nextMove, nullptr);
    if (move) signal.dispatch(BattleSignal::TYPE_DO_ONCE_FIGHT_CLIP, move.get());
    if (life.expired() || _state != PLAYING) return; // a listener may have ended the battle
    if (!move || (allwaysRunning && allPlayed())) end();
}

void BattleRunning::end()
{
    // An endless playback keeps its frame listener, as advanceTime() also counts the wait between
    // battles.
    if (!allwaysRunning) engine::Loop::current().frame.remove(this, &BattleRunning::advanceTime);
    _state = ENDED;
    _stepsToWait = WAITING_STEPS;
    signal.dispatch(BattleSignal::TYPE_BATTLE_FINISHED);
}

void BattleRunning::stopAndClear()
{
    _report = nullptr;
    _roundsBegun = _movesTaken = 0;
    _nextMove.reset();
    end();
}

}
