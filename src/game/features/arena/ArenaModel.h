#pragma once
#include "game/features/arena/ArenaRow.h"
#include "game/features/arena/Matchmaker.h"
#include "game/mirror/battle/BattleSignal.h"

namespace game
{
class BagCells;
class BagVO;
}
namespace game::battle
{
class BattleReceiver;
}
namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
class SessionSignal;
}
namespace game::player
{
class InstanceVO;
class PlayerVO;
}
namespace game::tables
{
struct StcRankRewardModel;
}
namespace game::waiting
{
class FightStarter;
}

namespace game::arena
{

class ArenaBattle;

// Base of the arenas' models: the opponents, the tickets, the reward for the player's rank, and the battles.
class ArenaModel : public engine::Listener
{
public:
    static constexpr int COOLDOWN = 30; // seconds

    explicit ArenaModel(const ArenaRow& arena);
    ~ArenaModel() override;
    void initialize();

    const ArenaRow& arena;
    Matchmaker matchmaker{arena};
    OpponentVO challageTarget; // the challenged opponent, as a copy: after a win others are on offer
    // TYPE_BATTLE_START: a report is complete. TYPE_BATTLE_FINISHED_ONE, TYPE_BATTLE_FINISHED: with the CombatDamageVO.
    battle::BattleSignal battleSignal;

    bool startOnce(); // requests the player's lineups and rank, once per connection; true if this call has done so
    virtual void lineupReturn(const engine::Record& reply) = 0;
    virtual void setLineupSuccess(const engine::Record& reply) = 0;
    virtual void checkLineup() {} // the arenas of heroes save a lineup here if the server has none
    virtual void clearForLogout();

    int cooldown() const { return _cooldown; } // seconds until the next challenge is possible; 0 or -1: now
    player::InstanceVO* instanceVO() const;    // null if the server has sent none
    int leftTickets() const;
    BagVO* itemReward() const;
    BagVO* itemCertificate() const;
    int rewardCount() const; // how many of itemReward() the player's rank brings

    // Both return false if no challenge is possible. The player is told why, unless the opponent is not known yet. `failed` is called if
    // the challenge was sent, but no battle has come of it.
    bool checkTickets();
    bool challenge(const OpponentVO& opponent, engine::Callback<> failed = {});
    bool awaitsBattle() const;

    enum Part { SUMMARY, LINEUP_A, LINEUP_B, ROUND, PARTS };
    void addReport(int part, const engine::Record& body);
    void reportComplete();

    battle::BattleReceiver& playing() const;
    int playingIndex() const { return int(_playingIndex); }
    bool nextBattleReady() const;
    void resetInfo() { _playingIndex = 0, _seriesOver = false; }
    void doNextRound();
    void quickContinue(); // skips the rest of the current battle
    void quickFinish();   // skips the current battle and all later ones of the series
    void showResult2();

protected:
    virtual bool knows(Stance stance) const = 0;
    bool isNews(const engine::Record& reply, Stance stance) const; // false if the reply may be out of date about this lineup

    engine::Inject<ArenaSignal> _signal;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<player::PlayerVO> _player;

private:
    void initBattleInfo();
    void take(int part, const engine::Record& body);
    void onBattleFinished(size_t battle, const engine::Payload& damage);
    bool refuse(const char* why);

    engine::Inject<network::ServerTimeSignal> _clock;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<waiting::FightStarter> _fights;
    engine::Inject<BagCells> _cells;
    engine::Inject<tables::StcRankRewardModel> _rewards;
    std::vector<std::unique_ptr<ArenaBattle>> _battles;
    std::vector<std::pair<int, engine::Record>> _report; // the parts of the last report
    size_t _repeatedParts = 0;                           // how many parts of `_report` have arrived again
    size_t _summaries = 0, _playingIndex = 0;
    int _wins = 0, _cooldown = -1;
    bool _started = false, _seriesOver = false;
};

}
