/*
 * Declares the mediator that turns the buttons of the detail screen into calls on the model, and
 * the model's change of hero into a new drawing.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/roster/HerosDetailView.h"

namespace game::heroes
{
class HerosModel;
class HerosSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::roster
{

// Leafs through the summoned heroes.
class HerosDetailMediator : public engine::Mediator<HerosDetailView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void onHeroes(int code, const engine::Payload&);

    // Holds the hero on show; the mediator keeps no copy.
    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<heroes::HerosSignal> _signal;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
