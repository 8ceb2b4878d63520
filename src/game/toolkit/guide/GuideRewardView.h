/*
 * Declares the tutorial's reward dialog and its mediator. The view only draws what it is given and
 * reports presses; the mediator reads the state from GuideRewardModel and passes it to showInfo().
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/mirror/state/RewardCells.h"
#include "game/services/tables/ActivityTables.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::bag
{
class BagModel;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::ui
{
class EffectMovieClip;
class UILayerSignal;
}
namespace game::widgets
{
class HeroFace;
}

namespace game::guide
{

class GuideCmdSignal;
class GuideRewardModel;
class GuideSignal;

// Shows the reward (a hero and items) and what earns it. A button starts the guide to it; after the guide, another claims the reward.
class GuideRewardView : public ui::UILayerScreen
{
public:
    // `finished` means that the guide has run, `missed` that a claim was refused after it. Call it
    // only after addToStage(), which creates the face and the arrow.
    void showInfo(const tables::TBLActiveDetailVO& box, bool finished, bool missed);

protected:
    void addToStage() override;

private:
    RewardCells _reward;
    widgets::RewardSlots _slots;
    widgets::HeroFace* _hero;
    ui::EffectMovieClip* _arrow;
};

class GuideRewardMediator : public engine::Mediator<GuideRewardView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    // Closes the dialog if no reward is on offer. The default suits a changed offer or a finished
    // guide, as both clear the refusal.
    void showReward(bool missed = false);
    void getReward();
    void close();

    engine::Inject<GuideRewardModel> _model;
    engine::Inject<GuideSignal> _signal;
    engine::Inject<GuideCmdSignal> _commands;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<bag::BagModel> _bag;
};

}
