#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/equipment/PlaceStrengthenView.h"

namespace game::growth
{
class PlaceStrengthenModel;
}
namespace game::guide
{
class GuideCmdSignal;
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

// Keeps one slot selected, and asks to raise its level, or the levels of all the lowest slots.
class PlaceStrengthenMediator : public engine::Mediator<PlaceStrengthenView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onSet(int code, const engine::Payload&);
    void onSelected(int code, const engine::Payload&);
    void fill();
    void select(growth::PlaceStrengthenVO& place);
    void upgrade();
    void upgradeAll();

    growth::PlaceStrengthenVO* _selected = nullptr;
    bool _resting = false; // true for 0.3 s after a press: further ones are ignored
    engine::Inject<growth::PlaceStrengthenModel> _model;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
