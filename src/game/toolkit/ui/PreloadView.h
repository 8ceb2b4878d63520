#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::ui
{

// Covers a panel while it builds itself and its pictures come: dims the stage and counts up for a given time.
class PreloadView : public UILayerScreen
{
public:
    PreloadView();
    void updatePrg(double percent); // fractions are dropped
};

class PreloadMediator : public engine::Mediator<PreloadView>
{
public:
    void initialize() override;
    void destroy() override { view->updatePrg(0); }

private:
    void tick();

    engine::Inject<UILayerSignal> _panels;
    double _start = 0, _interval = 0; // milliseconds
    engine::TimerId _timer = 0;
};

}
