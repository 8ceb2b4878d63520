#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::mainui
{

// Stands in for the panel of a feature that no room brings, and says so.
class ComingView : public ui::UILayerScreen
{
public:
    ComingView(ui::UILayerSignal::Code code, std::string title, std::string figure);
    static void standIn(engine::Wiring& w); // for each feature of the main screen that has no panel

    const ui::UILayerSignal::Code code;

protected:
    void addToStage() override;

private:
    const std::string _title, _figure;
};

class ComingMediator : public engine::Mediator<ComingView>
{
public:
    void initialize() override;

private:
    engine::Inject<ui::UILayerSignal> _panels;
};

}
