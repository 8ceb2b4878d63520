/*
 * Receives the battles of the idle farm in pieces and plays them in turn. Two buffers are used:
 * pushes are matched to one of them by seed, _current is played, and _next collects the battle
 * after it. A reward completes a buffer and may start it; the runner's signals pass through
 * onRunning(), and its finish leads to end(), which reports the result, swaps the buffers and goes
 * on with the next battle if that is complete.
 */
#include "game/features/farm/BattleFarmModel.h"

#include "game/features/chat/ChatModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/InstanceTables.h"

namespace game::farm
{

using namespace engine;
using battle::BattleSignal;

void BattleFarmModel::initialize()
{
    _running.allwaysRunning = _running.recordRunning = true;
    _running.timeType(battle::BattleTimeVO::TYPE_REVERSE);
    _running.battleTime.countDownTime = 0;
    _running.signal.add(this, &BattleFarmModel::onRunning);
    _session->add(this, [this](int code, const Payload&) {
        if (code == network::SessionSignal::TYPE_HEROS_QUERIED) chackStart();
        if (code == network::SessionSignal::TYPE_CONNECTING) finishBattle();
    });
    after(Milliseconds(2000), [this] { _chat->outputFindingMonster(); });
}

BattleInfoVO* BattleFarmModel::bufferOf(const Record& body)
{
    // The test of inUsing matters because an emptied buffer has seed 0 and would otherwise match a
    // push with that number. Pushes that match neither buffer are dropped by the callers.
    for (BattleInfoVO* buffer : {_current, _next})
        if (buffer->inUsing && buffer->farmSeed == body["farmSeed"].number()) return buffer;
    return nullptr;
}

// The battle goes to _next while _current is in use. If _next is filled too, the new summary
// replaces what it held.
void BattleFarmModel::addFarmSummary(const Record& body)
{
    // Without a seed, the other pushes could not be matched to the battle. It would never be complete, and would hold up all later ones.
    if (body["farmSeed"].finite()) (_current->inUsing ? _next : _current)->addFarmSummary(body);
}

void BattleFarmModel::addFarmMobs(const Record& body)
{
    if (BattleInfoVO* buffer = bufferOf(body)) buffer->addFarmMobs(body);
}

void BattleFarmModel::addFarmRound(const Record& body)
{
    if (BattleInfoVO* buffer = bufferOf(body)) buffer->addFarmRound(body);
}

void BattleFarmModel::addFarmReward(const Record& body)
{
    BattleInfoVO* buffer = bufferOf(body);
    if (!buffer) return;
    buffer->addFarmReward(body);
    // A reward for _next starts nothing, as end() will find that buffer complete. If the heroes
    // are not there yet, chackStart() makes up for it later.
    if (buffer == _current && Core::farmHerosInited) start();
}

void BattleFarmModel::chackStart()
{
    // The heroes can be queried again while a battle plays. Without _started, that would start the
    // same battle from its beginning.
    if (!_started && _current->complete) start();
}

void BattleFarmModel::start()
{
    const auto map = _maps->getAreaDataVO(_player->mapId());
    if (!map) return _running.stopAndClear();

    const bool plays = _running.battleStart(_current->battleReportVO, map->fightChipMax);
    const int moves = _current->battleReportVO.getAllChip();
    // Whole numbers are divided here, so a half is cut off. With a fightChipMin of 20 and 13 moves
    // this gives 7 / 2 = 3, while the efficiency below is counted over max(20, 13) * 0.5 = 10.
    _running.battleTime.countDownTime = std::abs(map->fightChipMin - moves) / 2;
    const battle::RewardVO& reward = _current->rewardVO;
    efficiencyVO.count(std::max(map->fightChipMin, moves) * 0.5, double(reward.coin), double(reward.exp), _player->calcPower());
    // Tested only now, so a battle that can't be played still counts for the efficiency.
    if (!plays) return _running.stopAndClear();

    _started = true;
    signal.dispatch(BattleSignal::TYPE_MONSTER_INFO, _current->monster());
    signal.dispatch(BattleSignal::TYPE_BATTLE_START);
}

void BattleFarmModel::end()
{
    // A stop of the runner while no battle is loaded has nothing to report.
    if (!_current->inUsing) return;
    const int win = _current->battleReportVO.win;
    const NPCVO* beaten = win == 1 ? _current->monster() : nullptr;
    // With 2 or 0 the player's own profession is reported as beaten. Any other value except 1
    // names nobody.
    if (win == 2 || win == 0) beaten = _player->useProf();
    if (beaten) _chat->outputEnd(*beaten);
    signal.dispatch(BattleSignal::TYPE_BATTLE_FINISHED, &_current->battleReportVO);
    _chat->outputReward(_current->rewardVO);
    signal.dispatch(BattleSignal::TYPE_BATTLE_REWARD, &_current->rewardVO);

    // The signals above carry pointers into this buffer, so it may be emptied only after them.
    // After the swap it is the free _next for the coming summary.
    _current->renew();
    std::swap(_current, _next);
    if (_current->complete)
        start();
    else
        _chat->outputFindingMonster();
}

void BattleFarmModel::onRunning(int code, const Payload& payload)
{
    switch (code) {
    case BattleSignal::TYPE_ROUND_CHANGED:
        signal.dispatch(code, payload);
        // Round 0 is passed on to the listeners but gets no line in the chat.
        if (payload.integer()) _chat->outputNewRound(payload.integer());
        break;
    case BattleSignal::TYPE_BATTLE_TIME_CHANGE: signal.dispatch(code, payload); break;
    case BattleSignal::TYPE_DO_ONCE_FIGHT_CLIP: {
        const auto& hits = payload.as<battle::BattleMovesVO>()->arrData;
        // The first hit stands for the whole move, so a move must hold at least one. It is sent
        // again below, as damage.
        signal.dispatch(code, hits.front().get());
        for (const auto& hit : hits) signal.dispatch(BattleSignal::TYPE_DO_ONCE_DAMAGE, hit.get());
        break;
    }
    case BattleSignal::TYPE_BATTLE_FINISHED: end(); break;
    case BattleSignal::TYPE_WAITING_BATTLE: _chat->outputFindingMonster(); break;
    }
}

void BattleFarmModel::finishBattle()
{
    // Emptied before the stop: if the stop leads to end(), a complete _next would be swapped in
    // and started at once.
    _next->renew();
    _running.stopAndClear();
}

void BattleFarmModel::clearForLogout()
{
    // Emptied before the stop, so that an end() during it finds no battle in use and reports
    // nothing.
    for (BattleInfoVO& buffer : _buffers) buffer.renew();
    _running.allwaysRunning = false; // otherwise stopAndClear() would leave it subscribed to the loop's frames
    _running.stopAndClear();
    _running.allwaysRunning = true;
    _running.battleTime.clear();
    _running.battleTime.countDownTime = 0;
    efficiencyVO.clear();
    _started = false;
}

}
