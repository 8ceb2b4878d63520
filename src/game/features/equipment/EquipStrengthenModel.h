#pragma once
#include "engine/base/Injector.h"
#include "game/services/network/GatewayReqSignal.h"

namespace game::bag
{
class BagModel;
}
namespace game::player
{
class StrengthenEquipVO;
}

namespace game::equipment
{

// Polishes and refines pieces. The replies bring the new properties. They are handled here, as the screen may have closed.
class EquipStrengthenModel : public engine::Listener
{
public:
    void polish(const player::StrengthenEquipVO& piece, engine::Callback<> refused);
    void refine(const player::StrengthenEquipVO& piece, engine::Callback<> refused);

private:
    void send(network::AnsweredRequest<2> request, const player::StrengthenEquipVO& piece, const engine::Record& argument,
              engine::Callback<> refused);

    engine::Inject<bag::BagModel> _bag;
    engine::Inject<network::GatewayReqSignal> _requests;
};

}
