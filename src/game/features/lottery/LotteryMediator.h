/*
 * Declares the buying flow that the lottery mediators share. A derived class passes its model and
 * panel code to the constructor, and its overrides of onView and onLottery must hand on the codes
 * that still need the common treatment.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/lottery/LotteryModel.h"
#include "game/features/lottery/LotteryView.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
}

namespace game::lottery
{

// Base of the lotteries' mediators: buying, the currency strip, the tutorial. The player cannot leave while a draw is shown.
class LotteryMediator : public engine::Mediator<LotteryView>
{
public:
    void initialize() override;

protected:
    LotteryMediator(LotteryModel& model, ui::UILayerSignal::Code panel) : _model(model), _panel(panel) {}

    void onView(int code, const engine::Payload& payload) override;
    virtual void onLottery(int code, const engine::Payload& payload);

private:
    void updateStrip();
    bool mayLeave();

    // Held by reference, so the model must outlive the mediator.
    LotteryModel& _model;
    // The panel that the close button shuts.
    const ui::UILayerSignal::Code _panel;
    engine::Inject<LotterySignal> _signal;
    engine::Inject<MoneyVO> _money;
    engine::Inject<BagCells> _cells;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::FlyWordModel> _gains;
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
