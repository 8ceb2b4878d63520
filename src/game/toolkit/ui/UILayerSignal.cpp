#include "game/toolkit/ui/UILayerSignal.h"

namespace game::ui
{

using namespace engine;

void UILayerSignal::dispatch(int code, const Payload& flag)
{
    const bool closes = !flag.isNothing() && !flag.isObject() && !flag.truth();
    // Forgets which panels to reopen. TYPE_HIDEL_ALL closes panels without sending their codes, so their entries would remain, even after a
    // logout. The recharge panel closes the panels that would cover it, and these must not reopen others over it.
    if (code == TYPE_HIDEL_ALL || (code == TYPE_SHOW_RECHARGE && !closes)) _previous.clear();
    BaseSignal::dispatch(code, flag);
    const auto found = closes ? _previous.find(code) : _previous.end();
    if (found == _previous.end()) return;
    const int previous = found->second;
    _previous.erase(found);
    after(Milliseconds(50), [this, previous] { dispatch(previous, true); });
}

void UILayerSignal::dispatch(Code panel, bool flag, int parameter, Code previous)
{
    _previous.erase(panel);
    if (parameter == PARAM_RECORD_PREV) _previous[panel] = previous;
    BaseSignal::dispatch(panel, flag);
}

}
