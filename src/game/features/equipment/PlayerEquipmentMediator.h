#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/equipment/PlayerEquipmentView.h"

namespace game::bag
{
class BagModel;
class BagSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::equipment
{

// Fills the picker, and makes a touched piece the player's choice.
class PlayerEquipmentMediator : public engine::Mediator<PlayerEquipmentView>
{
public:
    void initialize() override;

private:
    void onNews(int code, const engine::Payload& payload); // called for the signals of the view and of the bag
    void choose(BagVO* cell);

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<bag::BagSignal> _bagSignal;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
