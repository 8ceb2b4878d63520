/*
 * Puts the sky box and the main interface on their layers, registers the welcome panel under its
 * signal code, and hands the wiring on to ComingView.
 */
#include "game/mainui/ComingView.h"
#include "game/mainui/MainUIMediator.h"
#include "game/mainui/SkyBoxView.h"
#include "game/mainui/WelcomeView.h"
#include "game/ui/Panels.h"

namespace game::mainui
{

void wire(engine::Wiring& w)
{
    ui::layer<SkyBoxView, SkyBoxMediator>(w, ui::Panels::SKY);
    ui::layer<MainUILayer, MainUIMediator>(w, ui::Panels::MAIN);
    ui::panel<WelcomeView, WelcomeMediator>(w, ui::UILayerSignal::TYPE_SHOW_WELCOME);
    ComingView::standIn(w);
}

}
