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

// Base of the arenas' models: the opponents, what a challenge takes and brings, and its battles.
class ArenaModel : public engine::Listener
{
public:
    static constexpr int COOLDOWN = 30; // seconds

    explicit ArenaModel(const ArenaRow& arena);
    ~ArenaModel() override;
    void initialize();

    const ArenaRow& arena;
    Matchmaker matchmaker{arena};
    OpponentVO challageTarget; // a copy: a win changes the place, and with it the opponents on offer
    // TYPE_BATTLE_START: a report is complete. TYPE_BATTLE_FINISHED_ONE, TYPE_BATTLE_FINISHED: with the CombatDamageVO.
    battle::BattleSignal battleSignal;

    bool startOnce(); // asks for the own lineups and place, once a connection: whether it has just done so
    virtual void lineupReturn(const engine::Record& reply) = 0;
    virtual void setLineupSuccess(const engine::Record& reply) = 0;
    virtual void checkLineup() {} // before the arena opens
    virtual void clearForLogout();

    int cooldown() const { return _cooldown; } // challenges are barred above 0
    player::InstanceVO* instanceVO() const;    // null where the server has sent none
    int leftTickets() const;
    BagVO* itemReward() const;
    BagVO* itemCertificate() const;
    int rewardCount() const; // at the own place

    // Whoever is refused is told why. `failed`: the challenge went out, but no battle has come of it.
    bool checkTickets();
    bool challenge(const OpponentVO& opponent, engine::Callback<> failed = {});
    bool awaitsBattle() const;

    enum Part { SUMMARY, LINEUP_A, LINEUP_B, ROUND, PARTS };
    void addReport(int part, const engine::Record& body);
    void reportComplete();

    battle::BattleReceiver& playing() const;
    int playingIndex() const { return int(_playing); }
    bool nextBattleReady() const;
    void resetInfo() { _playing = 0, _seriesOver = false; }
    void doNextRound();
    void quickContinue(); // ends the battle that plays
    void quickFinish();   // and all that would follow it
    void showResult2();

protected:
    virtual bool knows(Stance stance) const = 0;
    bool isNews(const engine::Record& reply, Stance stance) const; // what a reply tells of that lineup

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
    std::vector<std::pair<int, engine::Record>> _report; // the parts of the last one
    size_t _repeated = 0;                                // how many of them have come again
    size_t _summaries = 0, _playing = 0;
    int _wins = 0, _cooldown = -1;
    bool _started = false, _seriesOver = false;
};

}
