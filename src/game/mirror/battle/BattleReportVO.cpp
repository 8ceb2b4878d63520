/*
 * Turns the server's records of a battle into moves grouped by round, and keeps the shot counters
 * and the queue of shooters that a playback reads. parserData() comes first, as it wipes the moves
 * and the queue; addOneRound() then files one move at a time. arrMonsterId must be filled before
 * the moves arrive, because a move is judged a shot or not when it is added, and renew() leaves
 * those ids alone.
 */
#include "game/mirror/battle/BattleReportVO.h"

#include "engine/base/Log.h"

namespace game::battle
{

using engine::Record;

// Moves added before the summary are lost, as renew() runs first. A negative round count becomes
// 0.
void BattleReportVO::parserData(const Record& summary)
{
    renew();
    win = summary["win"].integer();
    roundTotal = std::max(summary["roundCount"].integer(), 0);
    roundCurr = roundTotal;
    const Record& sides = summary["campStats"];
    allDamageSelf = sides[1]["damageHp"].finite().value_or(0);
    allDamageEnemy = sides[2]["damageHp"].finite().value_or(0);
}

void BattleReportVO::renew()
{
    win = roundTotal = shotTotal = 0;
    roundCurr.setSilently(0);
    shotCurr.setSilently(0);
    arrAllRounds.clear();
    _shotSequence.clear();
}

int BattleReportVO::addOneRound(const Record& record)
{
    auto move = std::make_shared<BattleMovesVO>();
    move->roundId = record["roundId"].integer();
    move->srcId = record["srcId"].integer();
    for (const Record& chip : record["chips"].items()) {
        FightChipVO& hit = *move->arrData.emplace_back(std::make_unique<FightChipVO>());
        hit.srcId = move->srcId;
        hit.skillId = record["skillId"].integer();
        hit.skillLevel = record["skillLevel"].integer();
        hit.skill = _skills->getSkill(hit.skillId);
        hit.destId = chip["destId"].integer();
        hit.damage = chip["addHp"].finite().value_or(0);
        hit.isBang = chip["isBang"].truth();
        hit.isDecDamage = chip["isDodge"].truth();
    }
    if (move->arrData.empty()) return -1;
    // The upper limit keeps a wild round number from making arrAllRounds huge, as the resize below
    // follows that number.
    if (move->roundId < 0 || move->roundId >= MOST_ROUNDS) {
        engine::Log::warning("battle report: move of round ", move->roundId, " dropped");
        return -1;
    }
    if (isShot(*move)) {
        _shotSequence.push_back(move->srcId);
        // Only round 0 is counted here; calcShot() counts the shots of a given round afresh.
        if (move->roundId == 0) ++shotTotal;
    }
    const size_t round = size_t(move->roundId);
    // Rounds may be skipped or come out of order: a first move for round 3 makes four lists, and 0
    // to 2 stay empty until moves for them come.
    if (arrAllRounds.size() <= round) arrAllRounds.resize(round + 1);
    arrAllRounds[round].push_back(std::move(move));
    return int(round);
}

bool BattleReportVO::isShot(const BattleMovesVO& move) const
{
    return std::ranges::find(arrMonsterId, move.srcId) == arrMonsterId.end();
}

int BattleReportVO::getAllChip() const
{
    size_t moves = 0;
    for (const Round& round : arrAllRounds) moves += round.size();
    return int(moves);
}

void BattleReportVO::calcShot(int round)
{
    shotCurr.setSilently(0);
    shotTotal = 0;
    // A round that has no list leaves both counters at 0.
    if (round < 0 || round >= int(arrAllRounds.size())) return;
    for (const auto& move : arrAllRounds[size_t(round)]) shotTotal += isShot(*move);
}

std::vector<int> BattleReportVO::getFirstBattle() const
{
    std::vector<int> first;
    if (arrAllRounds.empty()) return first;
    for (const auto& move : arrAllRounds[0]) {
        if (first.size() == SHOWN_TOGETHER) break;
        // A fighter that moves twice in the round is listed once, in the place of its first move.
        if (isShot(*move) && std::ranges::find(first, move->srcId) == first.end()) first.push_back(move->srcId);
    }
    return first;
}

int BattleReportVO::popShotSequence()
{
    if (_shotSequence.empty()) return -1;
    const int next = _shotSequence.front();
    _shotSequence.pop_front();
    return next;
}

}
