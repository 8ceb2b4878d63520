/*
 * Builds tabs from captions, puts them in a group that starts with the first selected, and sizes
 * them before the row is placed.
 */
#include "engine/controls/TabBar.h"

namespace engine
{

Tab::Tab(std::string text, Themed themed) : ToggleButton(std::move(text), UNTHEMED)
{
    Theme::apply(*this, themed);
}

TabBar::TabBar(const std::vector<std::string>& captions, Themed themed)
{
    setLayout({.kind = Layout::ROW});
    Theme::apply(*this, themed);
    for (const std::string& caption : captions) _group.add(make<Tab>(caption, themed));
    select(0);
}

void TabBar::arrange()
{
    // With a width of 320, a gap of 10 and 3 tabs, each gets (320 - 20) / 3 = 100.
    const float share = (width() - layout().gap * float(count() - 1)) / float(std::max<size_t>(1, count()));
    for (size_t i = 0; i < count(); ++i) {
        if (hasOwnWidth()) child(i)->setWidth(share);
        if (hasOwnHeight()) child(i)->setHeight(height());
    }
    Box::arrange();
}

}
