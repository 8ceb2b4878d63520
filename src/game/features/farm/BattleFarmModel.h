#pragma once
#include "game/features/farm/BattleInfoVO.h"
#include "game/features/farm/FightEfficiencyVO.h"
#include "game/mirror/battle/BattleRunning.h"

namespace game::chat
{
class ChatModel;
}
namespace game::network
{
class SessionSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcAreaDataModel;
}

namespace game::farm
{

// Plays the battles of the idle farm one after another, without end, and tells the chat how they end. While one plays, the next
// may arrive.
class BattleFarmModel : public engine::Listener
{
public:
    void initialize();

    // TYPE_MONSTER_INFO comes with the first monster, TYPE_DO_ONCE_FIGHT_CLIP with the first hit of a move.
    battle::BattleSignal signal;
    FightEfficiencyVO efficiencyVO;
    battle::BattleTimeVO& getBattleTimeVO() { return _running.battleTime; }

    void addFarmSummary(const engine::Record& body);
    void addFarmMobs(const engine::Record& body);
    void addFarmRound(const engine::Record& body);
    void addFarmReward(const engine::Record& body);

    void chackStart();   // the team is known: a battle that has come before may begin
    void finishBattle(); // ends the one that plays, and drops the next
    void clearForLogout();

private:
    BattleInfoVO* bufferOf(const engine::Record& body); // null for a battle that is not held
    void start();
    void end();
    void onRunning(int code, const engine::Payload& payload);

    BattleInfoVO _buffers[2];
    BattleInfoVO *_current = &_buffers[0], *_next = &_buffers[1];
    battle::BattleRunning _running;
    bool _started = false;

    engine::Inject<chat::ChatModel> _chat;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcAreaDataModel> _maps;
};

}
