/*
 * Declares the welcome dialog and its mediator, which meet only through the view's signal and the
 * two particle methods.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ParticlePlayer;
struct ParticleStyle;
}
namespace game::guide
{
class GuideArrowModel;
class GuideCmdSignal;
class GuideRewardModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::mainui
{

// Greets a new player, and hands over to the tutorial.
class WelcomeView : public ui::UILayerScreen
{
public:
    void showParticle(const engine::ParticleStyle& style); // in the middle of the stage, behind the panel
    // May be called when no particles were shown, or twice, as the pointer is tested and then
    // cleared.
    void hideParticle();

protected:
    void addToStage() override;
    // The pointer does not own the particles, so it must not be kept once the view leaves the
    // stage.
    void removeFromStage() override { _particle = nullptr; }

private:
    engine::ParticlePlayer* _particle = nullptr;
};

class WelcomeMediator : public engine::Mediator<WelcomeView>
{
private:
    void onView(int code, const engine::Payload&) override;
    void start();

    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<guide::GuideArrowModel> _arrows;
    engine::Inject<guide::GuideRewardModel> _reward;
};

}
