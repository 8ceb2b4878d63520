#include "game/toolkit/ui/PreloadView.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/display/Image.h"
#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::ui
{

using namespace engine;

PreloadView::PreloadView()
{
    setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    setBackground(shade(0.15f));
    buildOnce("uiPreload");
    place<EffectMovieClip>("pic")->setMovieClip("preload"); // its textures stay loaded between showings
    write("percent", "");
}

void PreloadView::updatePrg(double percent)
{
    write("percent", text(int(percent), "%"));
}

static double now()
{
    return std::round(Loop::current().time() * 1000);
}

void PreloadMediator::initialize()
{
    _interval = Core::preloadTime;
    _start = now();
    _timer = every(Milliseconds(50), &PreloadMediator::tick);
    _session->add(this, &PreloadMediator::onSession);
}

// The percentage has equal parts: one for each reply of the server, and one for the panel's preloadTime.
void PreloadMediator::onSession(int code, const Payload& unanswered)
{
    if (code == network::SessionSignal::TYPE_QUERYING && _interval == UNTIL_ANSWERED)
        _filledByReplies = std::lerp(_filledByReplies, 1, 1 / (unanswered.number() + 2));
}

void PreloadMediator::tick()
{
    if (_interval == UNTIL_ANSWERED) _interval = Core::preloadTime; // set by the panel as it opens
    if (_interval == UNTIL_ANSWERED) _start = now();                // no panel has opened yet: its time has not begun
    const double passed = now() - _start;
    if (passed <= _interval) {
        const double part = std::clamp(passed / std::max(1., _interval), 0., 1.);
        return view->updatePrg(std::lerp(_filledByReplies, 1, part) * 100);
    }
    stop(_timer);
    _panels->close(UILayerSignal::TYPE_SHOW_PRELOAD);
}

}
