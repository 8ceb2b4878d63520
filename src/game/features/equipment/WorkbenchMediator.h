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

// Shows the player's choice of a piece, sets its locks, and has it polished or refined if the materials are there. Whether the silver is
// enough is left to the server: it may refine in steps, and take less than the price of all steps to the maximum, which is shown.
class WorkbenchMediator : public engine::Mediator<WorkbenchView>
{
public:
    void initialize() override;

private:
    void onNews(int code, const engine::Payload& payload); // called for the signals of the view, the player and the chosen cell
    void showChoice();
    void toggleLock(std::string_view key);
    bool hasMaterials(); // if not, the player is told
    void refused();      // by the server: the player is told if the silver is short

    engine::Weak<BagVO> _cell;
    engine::Weak<player::StrengthenEquipVO> _piece;
    engine::Inject<EquipStrengthenModel> _model;
    engine::Inject<player::PlayerModel> _records;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
