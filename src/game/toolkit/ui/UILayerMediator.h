#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/FlyWordModel.h"
#include "game/toolkit/ui/UILayerView.h"

namespace game::network
{
class SessionSignal;
}

namespace game::ui
{

// Shows and hides the panels as UILayerSignal asks. The preload overlay covers those of navigators 1, 11 and 12 (see UILayerView) while
// they are built.
class UILayerMediator : public engine::Mediator<UILayerView>
{
public:
    void initialize() override;

private:
    void onSession(int code, const engine::Payload& goesOn);
    void openDeferred();
    void onSignal(int code, const engine::Payload& flag);
    bool heldBack(int code, const PanelRow* panel, bool opens) const;
    void await(const PanelRow& panel);
    void open(const PanelRow& panel);
    void openCovered(const PanelRow& panel);
    void reveal(); // closes the preload overlay and shows the panels behind it

    engine::Inject<UILayerSignal> _signal;
    engine::Inject<FlyWordModel> _flyWords;
    engine::Inject<network::SessionSignal> _session;
    std::vector<const PanelRow*> _covered; // by the preload overlay
    const PanelRow* _deferred = nullptr;   // the panel that opens once the server has sent the player's data, or null
    engine::TimerId _querying = 0;         // time-out of the server's next reply, while the player's data arrives
};

}
