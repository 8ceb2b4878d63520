#pragma once
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::ui
{

// Leads from one panel to another: the first closes, the second opens a moment later.
inline void hop(UILayerSignal& panels, UILayerSignal::Code from, UILayerSignal::Code to,
                engine::Milliseconds pause = engine::Milliseconds(100))
{
    panels.after(pause, [&panels, to] { panels.open(to); });
    panels.close(from);
}

}
