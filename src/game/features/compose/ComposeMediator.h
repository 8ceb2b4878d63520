/*
 * Connects the compose screen to the game state in both directions. Changes of quality and silver
 * and finished composing flow in through signals and refresh the view, while the view's own codes
 * arrive in onView and end in a new list, a compose request or a closed panel.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/compose/ComposeView.h"

namespace game
{
class MoneyVO;
}
namespace game::heroes
{
class HerosModel;
class HerosSignal;
}
namespace game::recipes
{
class ComposeModel;
class ComposeSignal;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::compose
{

// Lists the recipes that the heroes' quality allows, and has the chosen one composed.
class ComposeMediator : public engine::Mediator<ComposeView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void reload();
    void compose(const recipes::ComposeVO& recipe, int count);

    engine::Inject<recipes::ComposeModel> _model;
    engine::Inject<recipes::ComposeSignal> _signal;
    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<heroes::HerosSignal> _herosSignal;
    engine::Inject<MoneyVO> _money;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
