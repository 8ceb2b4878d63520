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

// Asks to polish or to refine a piece. No push tells of its new properties, so the answer is awaited here, beyond any screen.
class EquipStrengthenModel : public engine::Listener
{
public:
    void polish(const player::StrengthenEquipVO& piece);
    void refine(const player::StrengthenEquipVO& piece);

private:
    void send(network::AnsweredRequest<2> request, const player::StrengthenEquipVO& piece, const engine::Record& argument);

    engine::Inject<bag::BagModel> _bag;
    engine::Inject<network::GatewayReqSignal> _requests;
};

}
