#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"

namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcVIPDetailModel;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::inventory
{

// Buys more cells for the bag. Its dialogs stay open when the bag is closed.
class BagCapacityModel : public engine::Listener
{
public:
    void offer(bool asksFirst = true);
    void clearForLogout() { endCallbacks(); }

private:
    void buy();
    void buyBagCellReturn(const engine::Record& reply);

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcVIPDetailModel> _levels;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
