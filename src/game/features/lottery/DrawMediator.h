#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/lottery/DrawModel.h"
#include "game/features/lottery/DrawView.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::ui
{
class FlyWordModel;
class FlyWordSignal;
}

namespace game::lottery
{

// What the mediators of all draw games share: buying, the strip, the tutorial, and no way out while a draw shows.
class DrawMediator : public engine::Mediator<DrawView>
{
public:
    void initialize() override;

protected:
    DrawMediator(DrawModel& model, ui::UILayerSignal::Code panel) : _model(model), _panel(panel) {}

    void onView(int code, const engine::Payload& payload) override;
    virtual void onDraw(int code, const engine::Payload& payload);

private:
    void updateStrip();
    bool mayLeave();

    DrawModel& _model;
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
