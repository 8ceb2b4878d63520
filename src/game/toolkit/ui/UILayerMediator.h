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

// Shows and hides the panels as UILayerSignal asks. Those of the main navigators build behind the preload overlay.
class UILayerMediator : public engine::Mediator<UILayerView>
{
public:
    void initialize() override;

private:
    void onSession(int code, const engine::Payload& goesOn);
    void openEarly();
    void onSignal(int code, const engine::Payload& flag);
    bool heldBack(int code, const PanelRow* panel, bool opens) const;
    void await(const PanelRow& panel);
    void open(const PanelRow& panel);
    void openCovered(const PanelRow& panel);
    void reveal(); // the preload overlay has had its time, or gives way

    engine::Inject<UILayerSignal> _signal;
    engine::Inject<FlyWordModel> _flyWords;
    engine::Inject<network::SessionSignal> _session;
    std::vector<const PanelRow*> _covered; // by the preload overlay
    const PanelRow* _early = nullptr;      // opens once the server has told what belongs to the player
    engine::TimerId _querying = 0;         // runs until then, anew from each answer
};

}
