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
    static constexpr int UNTIL_ANSWERED = std::numeric_limits<int>::max(); // until another time is set

    void initialize() override;
    void destroy() override { view->updatePrg(0); }

private:
    void onSession(int code, const engine::Payload& unanswered);
    void tick();

    engine::Inject<UILayerSignal> _panels;
    engine::Inject<network::SessionSignal> _session;
    double _start = 0, _interval = 0; // milliseconds
    double _answered = 0;             // the part of the number that the server has brought
    engine::TimerId _timer = 0;
};

}
