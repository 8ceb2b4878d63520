/*
 * Declares one mediator for two activity panels. The shared class does the work, and the two small
 * structs at the end choose the model and the panel code, which they pass to its constructor. The
 * signals and models that both need are injected.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/activities/ActivityPanelView.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
}

namespace game::activities
{

// Shows the activity of the chosen tab, and hands claims and purchases to the panel's model.
class ActivityPanelMediator : public engine::Mediator<ActivityPanelView>
{
public:
    void initialize() override;

protected:
    // Protected, so that only a subclass with its own model and panel code can be made.
    ActivityPanelMediator(ActivityPanelModel& model, ui::UILayerSignal::Code panel) : _model(model), _panel(panel) {}

private:
    void onView(int code, const engine::Payload& box) override;
    void showEntries(int selected);
    void showSelected();
    void showDay();
    std::string dayOf(const tables::TBLActiveListVO& group) const;
    bool isWonderful() const { return _panel == ui::UILayerSignal::TYPE_SHOW_WONDERFUL; }

    // Held by reference and not owned, so it must outlive this mediator.
    ActivityPanelModel& _model;
    // Names the panel to close and also decides isWonderful().
    const ui::UILayerSignal::Code _panel;
    engine::Inject<campaigns::ActivitesModel> _activities;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<network::ServerTimeModel> _clock;
    engine::Inject<network::ServerTimeSignal> _ticks;
    engine::Inject<ui::UILayerSignal> _panels;
};

// The model is fetched before the base is constructed, so the injector must be current by then.
struct OpenServerMediator : ActivityPanelMediator {
    OpenServerMediator()
        : ActivityPanelMediator(engine::Injector::current().get<OpenServerModel>(), ui::UILayerSignal::TYPE_SHOW_OPEN_SERVER)
    {
    }
};

struct WonderfulMediator : ActivityPanelMediator {
    WonderfulMediator() : ActivityPanelMediator(engine::Injector::current().get<WonderfulModel>(), ui::UILayerSignal::TYPE_SHOW_WONDERFUL)
    {
    }
};

}
