/*
 * Offers two sign-in buttons over a dimmed screen. The mediator turns the pressed one into a
 * custom login at the channel, then asks for the prompt.
 */
#include "game/app/login/PallixView.h"

#include "engine/display/Image.h"
#include "game/app/login/ANEModel.h"
#include "game/app/login/MobileLoginSignal.h"

namespace game::login
{

using namespace engine;

void PallixView::addToStage()
{
    setBackground(shade(.45f));
    setLayout({.kind = Layout::ROW, .padding = {0, 320, 0, 0}, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    build("login_pallix");
    press("btn1", ViewSignal::TYPE_BTN_START, 1);
    press("btn2", ViewSignal::TYPE_BTN_START, 2);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void PallixMediator::initialize()
{
    view->signal.add(this, [this](int code, const Payload& which) {
        if (code != ViewSignal::TYPE_BTN_START) return;
        // The payload is the number given to press above; whatever is not 1 counts as the second
        // button.
        _channel->loginCustom(which.integer() == 1 ? "Zelo" : "PX");
        _flow->dispatch(MobileLoginSignal::TYPE_SHOW_PROMPT);
    });
}

}
