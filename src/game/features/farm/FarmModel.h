#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/battle/FarmGainsVO.h"
#include "game/mirror/battle/FarmVO.h"

namespace game::chat
{
class ChatModel;
}
namespace game::heroes
{
class HerosSignal;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerSignal;
class PlayerSkinModel;
class PlayerVO;
}
namespace game::tables
{
class StcAreaDataModel;
}

namespace game::farm
{

class BattleFarmModel;
class FarmSignal;
using QuickFarmVO = battle::FarmGainsVO;

// Who stands on the idle farm and what happens to them, whether its screen is open or not. After each battle it moves the team to
// the map that suits its power.
class FarmModel : public engine::Listener
{
public:
    void initialize();

    engine::Inject<BattleFarmModel> loop;
    battle::FarmVO monster, lord;
    std::array<battle::FarmVO, 4> team; // from left to right: the first two heroes stand beside the player
    QuickFarmVO quickFarmVO;

    void refresh(); // puts everybody in their slot; between two battles with full health
    void findNextMap();
    void quickFarmReturn(const engine::Record& rewardQF);
    void clearForLogout() { quickFarmVO.clear(); }

private:
    std::array<battle::FarmVO*, 6> slots() { return {&monster, &lord, &team[0], &team[1], &team[2], &team[3]}; }
    battle::FarmVO* slotOf(int entityId);
    void seatPlayer();
    void seatHeroes();
    void heal();
    void onBattle(int code, const engine::Payload& payload);
    void deal(const battle::FightChipVO& hit);
    void checkMap();

    engine::Inject<FarmSignal> _signal;
    engine::Inject<chat::ChatModel> _chat;
    engine::Inject<heroes::HerosSignal> _herosSignal;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<player::PlayerSignal> _playerSignal;
    engine::Inject<player::PlayerSkinModel> _skins;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcAreaDataModel> _maps;
};

}
