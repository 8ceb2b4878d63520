/*
 * Keeps a bounded column of text lines: showText() appends one, dropping the oldest at capacity,
 * and arranged() then scrolls to the end.
 */
#include "game/toolkit/ui/ScrollTextEx.h"

#include "engine/controls/Label.h"
#include "game/services/core/Core.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::ui
{

using namespace engine;

ScrollTextEx::ScrollTextEx(size_t capacity) : _capacity(capacity)
{
    setLayout({.kind = Layout::COLUMN, .gap = 2, .valign = VAlign::BOTTOM});
    setElastic(false);
    setDraggable(Core::isMobile);
    setBars(NO_BARS, Core::isMobile ? NO_BARS : FIXED);
}

void ScrollTextEx::showText(const std::string& html)
{
    if (html.empty()) return;
    if (count() >= _capacity) remove(child(0));
    Label* line = add(ControlFactory::labelFactory(html));
    line->setWidth(width() - 16);
    line->setWordWrap(true);
    _grown = true;
}

// Scrolls to the end once for all lines added since the last frame.
void ScrollTextEx::arranged()
{
    ScrollContainer::arranged();
    // Clearing the flag here keeps later layouts without new lines from pulling back a reader who
    // has scrolled up.
    if (std::exchange(_grown, false)) scrollToEnd();
}

}
