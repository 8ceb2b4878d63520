#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/farm/FarmNewView.h"

namespace game
{
class ShowNewSignal;
}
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
class PurchaseModel;
}
namespace game::tables
{
class StcAreaDataModel;
struct StcQuicklyFightModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::farm
{

class FarmModel;
class FarmSignal;

// Keeps the farm's screen up to date, and sells quick runs.
class FarmMediator : public engine::Mediator<FarmNewView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void onFarm(int code, const engine::Payload&);
    void onEfficiency(int, const engine::Payload&);
    void open();
    void showMap();
    // Asks first, unless the player has agreed to the price. `show` opens the dialog of the run.
    void requestQuickFarm(bool show, int agreed = -1);

    engine::Inject<FarmModel> _model;
    engine::Inject<FarmSignal> _signal;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<player::KillNumsVO> _kills;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PurchaseModel> _purchases;
    engine::Inject<tables::StcAreaDataModel> _maps;
    engine::Inject<tables::StcQuicklyFightModel> _runs;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
