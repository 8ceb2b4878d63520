#pragma once
#include "game/toolkit/widgets/LineupMediator.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::farm
{

class BattleFarmModel;

// The editor of the farm's team.
struct ChangeTeamView : widgets::LineupView {
    ChangeTeamView() : LineupView("changeTeam") {}
};

// Sends what has changed of profession, skin and heroes, and ends the battle that the old team fights. It waits for no reply.
class ChangeTeamMediator : public widgets::LineupMediator
{
private:
    static constexpr size_t PLACES = 4;

    void open() override;
    void save() override;
    void close() override;
    void did(Step step) override;
    std::vector<int> savedHeroes() const;
    void report();

    engine::Inject<BattleFarmModel> _farm;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
