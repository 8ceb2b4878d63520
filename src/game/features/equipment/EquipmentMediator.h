/*
 * Declares the link between the equipment page and the player's data: signals of the view enter
 * through onView(), which passes the chosen profession on to the injected models.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/equipment/EquipmentView.h"

namespace game::bag
{
class BagModel;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::hints
{
class GuidePlayerModel;
}
namespace game::player
{
class PlayerModel;
class PlayerSkinModel;
class PlayerVO;
}

namespace game::equipment
{

// Shows a profession's equipment, and puts on the best or takes off everything at one press.
class EquipmentMediator : public engine::Mediator<EquipmentView>
{
private:
    void onView(int code, const engine::Payload&) override;
    // Hands all filled places to the bag in one call, so at most one profession request follows.
    void takeOffAll(int profession);

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PlayerModel> _model;
    engine::Inject<player::PlayerSkinModel> _skins;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<hints::GuidePlayerModel> _hints;
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
