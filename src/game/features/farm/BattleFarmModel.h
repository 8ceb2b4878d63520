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

// Plays the battles of the idle farm one after another, without end, and reports them in the chat. While one plays, the next may arrive.
class BattleFarmModel : public engine::Listener
{
public:
    void initialize();

    // The payload of TYPE_MONSTER_INFO is the first monster, that of TYPE_DO_ONCE_FIGHT_CLIP the first hit of a move.
    battle::BattleSignal signal;
    FightEfficiencyVO efficiencyVO;
    battle::BattleTimeVO& getBattleTimeVO() { return _running.battleTime; }

    void addFarmSummary(const engine::Record& body);
    void addFarmMobs(const engine::Record& body);
    void addFarmRound(const engine::Record& body);
    void addFarmReward(const engine::Record& body);

    void chackStart();   // called when the heroes have been queried; starts a battle that arrived earlier
    void finishBattle(); // ends the current battle, and drops the next one
    void clearForLogout();

private:
    BattleInfoVO* bufferOf(const engine::Record& body); // null if neither buffer holds this battle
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
