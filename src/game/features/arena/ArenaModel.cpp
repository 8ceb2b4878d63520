#include "game/features/arena/ArenaModel.h"

#include "game/features/arena/ArenaBattle.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/PlayerRankVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/RewardTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/waiting/FightStarter.h"

namespace game::arena
{

using namespace engine;
using battle::BattleSignal;
using guide::GuideCmdSignal;

static void tellTutorial(int code)
{
    Injector::current().get<GuideCmdSignal>().doSignal(code);
}

ArenaModel::ArenaModel(const ArenaRow& arena) : arena(arena)
{
    for (int i = 0; i < std::max(arena.teams, 1); ++i) _battles.push_back(std::make_unique<ArenaBattle>(*this, i == 0));
}

ArenaModel::~ArenaModel() = default;

void ArenaModel::initialize()
{
    matchmaker.playerRank().signal.add(this, [this](int code, const Payload&) {
        if (code != VOSignal::TYPE_PLAYER_RANK_CHANGE) return;
        matchmaker.updateTarget();
        _signal->dispatch(arena.event.rankChange);
    });
    _clock->add(this, [this](int code, const Payload&) {
        if (code != network::ServerTimeSignal::TYPE_TIME_SECONDS || _cooldown < 0) return;
        _cooldown = std::max(_cooldown - _time->passed(), -1);
        _signal->dispatch(arena.event.cooldown, _cooldown);
    });
    _session->add(this, [this](int code, const Payload&) {
        if (code == network::SessionSignal::TYPE_CONNECTION_LOST) _started = false; // the replies may have been lost with it
        if (code == network::SessionSignal::TYPE_BAG_QUERIED && _started) {
            _started = false; // earlier requests may be lost
            startOnce();
        }
    });
    for (OpponentVO& offered : matchmaker.opponents())
        offered.signal.add(this, [this, &offered](int, const Payload&) { challageTarget.complete(offered); });
    for (size_t i = 0; i < _battles.size(); ++i)
        _battles[i]->signal.add(this, [this, i](int code, const Payload& damage) {
            if (code == BattleSignal::TYPE_BATTLE_FINISHED) onBattleFinished(i, damage);
        });
}

bool ArenaModel::startOnce()
{
    if (_started) return false;
    _started = true;
    matchmaker.clear();
    _requests->send(arena.askLineup);
    matchmaker.askPlace();
    return true;
}

void ArenaModel::clearForLogout()
{
    _started = false;
    _cooldown = -1;
    matchmaker.clear();
    challageTarget.setRank(nullptr);
    initBattleInfo();
}

// The reply to a save contains both lineups. The one that was not saved may be out of date, so it counts only if none is known yet.
bool ArenaModel::isNews(const Record& reply, Stance stance) const
{
    return !knows(stance) || reply["isAtk"].isNothing() || reply["isAtk"].integer() == stance;
}

player::InstanceVO* ArenaModel::instanceVO() const
{
    return _player->instInfoLst->getInstance(arena.instanceId);
}

int ArenaModel::leftTickets() const
{
    return instanceVO() ? instanceVO()->leftTickets : 0;
}

BagVO* ArenaModel::itemReward() const
{
    return _cells->getItemsByTypeId(arena.rewardItem);
}

BagVO* ArenaModel::itemCertificate() const
{
    return _cells->getItemsByTypeId(CERTIFICATE);
}

int ArenaModel::rewardCount() const
{
    return _rewards->getTBLVO(arena.rewardRow)->getCount(matchmaker.playerRank().rankId());
}

// In the tutorial the reason is a toast, as an alert would be in the way of the next step. The current step ends, as its arrow would
// otherwise keep pointing at the button.
bool ArenaModel::refuse(const char* why)
{
    if (Core::startGuide)
        Injector::current().get<ui::FlyWordSignal>().toast(why);
    else
        AlertMsg::show(why);
    tellTutorial(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    return false;
}

bool ArenaModel::checkTickets()
{
    return leftTickets() > 0 || itemCertificate()->itemCount() > 0 || refuse("剩余次数不足，无法挑战！");
}

bool ArenaModel::awaitsBattle() const
{
    return _fights->awaitsBattle();
}

bool ArenaModel::challenge(const OpponentVO& opponent, Callback<> failed)
{
    if (!opponent.rankVO()) return false;
    if (!awaitsBattle()) { // while a battle is awaited, _fights->start() refuses and tells the player
        if (_cooldown > 0) return refuse("冷却时间未到,不能发起挑战!");
        if (!checkTickets()) return false;
    }
    const auto giveUp = [failed] {
        failed();
        tellTutorial(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    };
    if (!_fights->start(arena.challenge, {opponent.rankVO()->playerId}, {this, giveUp})) return false;
    challageTarget.copy(opponent);
    initBattleInfo();
    tellTutorial(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
    return true;
}

void ArenaModel::initBattleInfo()
{
    for (const auto& battle : _battles) battle->clear();
    _report.clear();
    _repeatedParts = _summaries = 0;
    _wins = 0;
    resetInfo();
}

// Drops a report that is sent twice. Battles of a series may have the same seed and the same first parts, so a report counts as repeated
// only while all of its parts equal those of the last one.
void ArenaModel::addReport(int part, const Record& body)
{
    if (part == SUMMARY) _repeatedParts = 0;
    if (part == SUMMARY || _repeatedParts) {
        if (_repeatedParts < _report.size() && _report[_repeatedParts] == std::pair(part, body)) {
            ++_repeatedParts;
            if (_repeatedParts == _report.size()) _repeatedParts = 0;
            return;
        }
        // This is a new report. Its first parts were dropped, as they equal those of the last one: they are taken now.
        auto dropped = std::exchange(_report, {});
        dropped.resize(_repeatedParts);
        _repeatedParts = 0;
        for (const auto& [earlier, its] : dropped) take(earlier, its);
    }
    take(part, body);
}

void ArenaModel::take(int part, const Record& body)
{
    if (part == SUMMARY && _summaries < _battles.size()) {
        ++_summaries;
        _wins += body["win"].integer() == 1;
    }
    if (!_summaries) return;
    _report.emplace_back(part, body);
    ArenaBattle& receiving = *_battles[_summaries - 1];
    switch (part) {
    case SUMMARY:
        receiving.addBattleSummary(body);
        if (_battles.size() == 1 && receiving.battleReport.win == 1) matchmaker.askPlace();
        break;
    case LINEUP_A: return receiving.addBattleALineup(body);
    case LINEUP_B: return receiving.addBattleBLineup(body);
    case ROUND: return receiving.addBattleRound(body);
    }
}

void ArenaModel::reportComplete()
{
    _cooldown = COOLDOWN;
    battleSignal.dispatch(BattleSignal::TYPE_BATTLE_START);
}

battle::BattleReceiver& ArenaModel::playing() const
{
    return *_battles[_playingIndex];
}

bool ArenaModel::nextBattleReady() const
{
    return !_seriesOver && _playingIndex + 1 < _battles.size() && _battles[_playingIndex + 1]->isComplete();
}

void ArenaModel::onBattleFinished(size_t battle, const Payload& damage)
{
    if (battle != _playingIndex) return;
    _seriesOver |= _playingIndex + 1 == _battles.size();
    battleSignal.dispatch(_seriesOver ? BattleSignal::TYPE_BATTLE_FINISHED : BattleSignal::TYPE_BATTLE_FINISHED_ONE, damage);
}

void ArenaModel::doNextRound()
{
    if (!nextBattleReady()) return;
    ++_playingIndex;
    _signal->dispatch(ArenaSignal::TYPE_BATTLE_DO_NEXT);
}

void ArenaModel::quickContinue()
{
    playing().battleRunning.stopAndClear();
}

void ArenaModel::quickFinish()
{
    _seriesOver = true;
    for (const auto& battle : _battles) battle->quickFinish();
}

void ArenaModel::showResult2()
{
    if (size_t(_wins) * 2 > _battles.size()) matchmaker.askPlace();
    _signal->dispatch(ArenaSignal::TYPE_SHOW_RESULT_2, _wins);
}

}
