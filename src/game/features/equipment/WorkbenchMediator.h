#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/equipment/WorkbenchView.h"

namespace game::player
{
class PlayerModel;
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::equipment
{

class EquipStrengthenModel;

// Shows the player's choice of a piece, sets its locks, and has it polished or refined if the materials are there.
class WorkbenchMediator : public engine::Mediator<WorkbenchView>
{
public:
    void initialize() override;

private:
    void onNews(int code, const engine::Payload& payload); // called for the signals of the view, the player and the chosen cell
    void showChoice();
    void toggleLock(std::string_view key);
    bool canPay();

    engine::Weak<BagVO> _cell;
    engine::Weak<player::StrengthenEquipVO> _piece;
    engine::Inject<EquipStrengthenModel> _model;
    engine::Inject<player::PlayerModel> _records;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
