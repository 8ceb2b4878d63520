/*
 * Registers the sky and the main screen as layers, and the welcome dialog as a panel tied to its
 * signal code.
 */
#include "game/features/mainui/MainUIMediator.h"
#include "game/features/mainui/SkyBoxView.h"
#include "game/features/mainui/WelcomeView.h"
#include "game/toolkit/ui/Panels.h"

namespace game::mainui
{

void wire(engine::Wiring& w)
{
    ui::layer<SkyBoxView, SkyBoxMediator>(w, ui::Panels::SKY);
    ui::layer<MainUILayer, MainUIMediator>(w, ui::Panels::MAIN);
    ui::panel<WelcomeView, WelcomeMediator>(w, ui::UILayerSignal::TYPE_SHOW_WELCOME);
}

}
