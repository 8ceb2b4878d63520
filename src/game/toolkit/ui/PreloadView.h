#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::network
{
class SessionSignal;
}

namespace game::ui
{

// Covers a panel while it builds itself and its images load: dims the stage, and counts up to 100% during Core::preloadTime.
class PreloadView : public UILayerScreen
{
public:
    PreloadView();
    void updatePrg(double percent); // fractions are dropped
};

class PreloadMediator : public engine::Mediator<PreloadView>
{
public:
    static constexpr int UNTIL_ANSWERED = std::numeric_limits<int>::max(); // for Core::preloadTime: until a panel opens and sets its own

    void initialize() override;
    void destroy() override { view->updatePrg(0); }

private:
    void onSession(int code, const engine::Payload& unanswered);
    void tick();

    engine::Inject<UILayerSignal> _panels;
    engine::Inject<network::SessionSignal> _session;
    double _start = 0, _interval = 0; // milliseconds
    double _filledByReplies = 0;      // part of the percentage, 0 to 1
    engine::TimerId _timer = 0;
};

}
