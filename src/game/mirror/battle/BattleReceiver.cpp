/*
 * Takes in a battle report part by part and turns its playback into hits on the fighters. The
 * summary must come first, since its seed decides which lineups and rounds are accepted; both
 * lineups must arrive before the last round, after which further parts are ignored. Playback runs
 * in battleRunning, whose codes return to onRunning(): it updates the report's counters, hands
 * moves to play() and passes on the end.
 */
#include "game/mirror/battle/BattleReceiver.h"

#include "game/mirror/heroes/HeroVO.h"

#include <climits>

namespace game::battle
{

using engine::Payload;
using engine::Record;

BattleReceiver::BattleReceiver()
{
    battleRunning.timeType(BattleTimeVO::TYPE_REVERSE);
    battleRunning.signal.add(this, &BattleReceiver::onRunning);
}

void BattleReceiver::addBattleSummary(const Record& body)
{
    // Done before anything is overwritten, so listeners to the end still see the old battle's
    // combatDamage.
    if (battleRunning.isPlaying()) battleRunning.stopAndClear(); // else it would go on with the new moves
    _seed = body["instanceSeed"].number();
    _roundCount = body["roundCount"].integer();
    _complete = false;
    battleReport.parserData(body);
    combatDamage.clear();
    combatDamage.win = battleReport.win;
    combatDamage.setAllDamageSelf(battleReport.allDamageSelf);
    combatDamage.setAllDamageEnemy(battleReport.allDamageEnemy);
    summarized();
}

Record BattleReceiver::adjusted(Record lineup, Side side)
{
    // Entries that are not maps skip adjust() and stay in the lineup as they came.
    for (size_t i = 0; i < lineup.items().size(); ++i)
        if (lineup[i].isMap()) adjust(lineup.edit(i), side);
    return lineup;
}

void BattleReceiver::addBattleALineup(const Record& body)
{
    if (!isCurrent(body)) return;
    soldiersA.addSoldiers(adjusted(body["ALineup"], OWN));
    combatDamage.setPlayerProfession(soldiersA.getPlayerByType());
    for (const auto& soldier : soldiersA.arrSoldiers)
        if (soldier->hero()) combatDamage.setSoldier(*soldier->hero());
}

void BattleReceiver::addBattleBLineup(const Record& body)
{
    if (!isCurrent(body)) return;
    soldiersB.addSoldiers(adjusted(body["BLineup"], ENEMY));
    battleReport.arrMonsterId = soldiersB.arrSoldiersId;
    for (const auto& soldier : soldiersB.arrSoldiers)
        combatDamage.setSoldierEnemy(*soldier, soldier->hero() ? BattleSoldierVO::TYPE_HERO : BattleSoldierVO::TYPE_MONSTER);
}

void BattleReceiver::addBattleRound(const Record& body)
{
    if (!isCurrent(body)) return;
    for (const Record& move : body["rounds"].items()) battleReport.addOneRound(move);
    // Round ids start at 0: with a count of 5, id 4 gives 5 and completes the report. The wider
    // type keeps the addition from overflowing.
    const int64_t rounds = int64_t(body["roundId"].integer()) + 1;
    if (rounds >= _roundCount) {
        _complete = true;
        combatDamage.initSortAll();
        combatDamage.allRoundFinish();
    }
    // Comes after the completion above, so an override already sees isComplete() as true on the
    // last part.
    arrived(int(std::clamp<int64_t>(rounds, 0, INT_MAX)), _roundCount);
}

void BattleReceiver::startOnceBattle()
{
    // If the playback does not start, the end is announced at once, so that listeners are not left
    // waiting.
    if (!battleRunning.battleStart(battleReport, clockSteps())) onRunning(BattleSignal::TYPE_BATTLE_FINISHED, {});
}

void BattleReceiver::quickFinish()
{
    // Reset before the stop, so that a listener to the end may take in a new summary without
    // losing its seed.
    _seed.reset();
    battleRunning.stopAndClear();
}

void BattleReceiver::goToNextFight()
{
    if (battleRunning.isPlaying()) battleRunning.advanceTime(1);
}

void BattleReceiver::clear()
{
    // Holds back the end that stopping the playback would announce.
    _silent = true;
    quickFinish();
    _silent = _complete = false;
    battleReport.renew();
    soldiersA.addSoldiers({});
    soldiersB.addSoldiers({});
    combatDamage.clear();
    combatDamage.win = 0;
}

std::vector<BattleSoldierVO*> BattleReceiver::getFirstBattle()
{
    std::vector<BattleSoldierVO*> first;
    for (const int id : battleReport.getFirstBattle()) {
        // Taken off even when the id is not one of the player's fighters, so getNextFightSoldier()
        // carries on after these.
        battleReport.popShotSequence();
        if (BattleSoldierVO* shooter = soldiersA.getSoldierByEntityId(id)) first.push_back(shooter);
    }
    return first;
}

void BattleReceiver::getNextFightSoldier()
{
    const int id = battleReport.popShotSequence();
    // Listeners must accept null: it is sent when the sequence gives -1 or the id is not on the
    // player's side.
    signal.dispatch(BattleSignal::TYPE_SET_NEXT_SHOT_SOLDIER, id == -1 ? nullptr : soldiersA.getSoldierByEntityId(id));
}

BattleSoldierVO* BattleReceiver::soldier(int entityId) const
{
    // The player's side is searched first and wins if both sides hold the id.
    BattleSoldierVO* own = soldiersA.getSoldierByEntityId(entityId);
    return own ? own : soldiersB.getSoldierByEntityId(entityId);
}

void BattleReceiver::onRunning(int code, const Payload& payload)
{
    switch (code) {
    case BattleSignal::TYPE_ROUND_CHANGED:
        battleReport.roundCurr = battleReport.roundCurr() - 1;
        battleReport.calcShot(payload.integer());
        break;
    case BattleSignal::TYPE_DO_ONCE_FIGHT_CLIP: play(*payload.as<BattleMovesVO>()); break;
    case BattleSignal::TYPE_BATTLE_FINISHED:
        if (!_silent) signal.dispatch(code, &combatDamage);
        break;
    }
}

void BattleReceiver::play(const BattleMovesVO& move)
{
    if (BattleSoldierVO* attacker = soldier(move.srcId)) {
        // The attacker gets only the first hit of the move, so a move needs at least one.
        attacker->setFightClip(*move.arrData.front());
        if (!attacker->monster()) battleReport.shotCurr = battleReport.shotCurr() + 1;
    }
    // A destId of 0 means no target. A fighter hit twice in one move gets both clips in order.
    for (const auto& hit : move.arrData)
        if (BattleSoldierVO* target = hit->destId ? soldier(hit->destId) : nullptr) target->setFightClip(*hit);
}

}
