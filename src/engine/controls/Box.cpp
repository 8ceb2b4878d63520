/*
 * Sizes a control by its layout and places its children through the same place() call, whose last
 * argument tells measuring from placing.
 */
#include "engine/controls/Box.h"

namespace engine
{

void Box::setLayout(const Layout& layout)
{
    if (_layout == layout) return;
    _layout = layout;
    sizeChanged();
}

void Box::setClipped(bool clipped)
{
    _clipped = clipped;
    if (!clipped) setClip({});
    sizeChanged();
}

Point Box::measure() const
{
    if (_layout.kind == Layout::NONE) return Control::measure();
    // An unset side goes in as 0: width() would ask for the natural size being measured here,
    // without end.
    return larger(_layout.place(*this, {hasOwnWidth() ? width() : 0, hasOwnHeight() ? height() : 0}, false), backgroundSize());
}

Point Box::placeChildren()
{
    return _layout.kind == Layout::NONE ? Point{} : _layout.place(*this, {width(), height()}, true);
}

void Box::arrange()
{
    Control::arrange();
    _contentSize = placeChildren();
    if (_clipped) setClip(area());
}

}
