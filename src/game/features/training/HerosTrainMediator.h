#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/training/HerosTrainView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::heroes
{
class HerosModel;
class HerosSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::training
{

// Chooses the hero and the first tab, hides the hero list beneath, and tells the tutorial what was done.
class HerosTrainMediator : public engine::Mediator<HerosTrainView>
{
public:
    void initialize() override;
    void destroy() override;

private:
    void onView(int code, const engine::Payload&) override;
    void step(int direction);

    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<heroes::HerosSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
