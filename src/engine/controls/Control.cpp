/*
 * Gives a container a size of its own: the one that was set, or else the measured one, held
 * between minimum and maximum. Measuring happens on demand, and its result is kept until
 * forgetSize() drops it, so whatever alters the content has to report it through sizeChanged().
 * After arranging, arranged() announces a size that differs from the last one announced.
 */
#include "engine/controls/Control.h"

#include "engine/display/Painter.h"

namespace engine
{

Point Control::naturalSize() const
{
    if (!_naturalSize) _naturalSize = measure();
    return *_naturalSize;
}

float Control::width() const
{
    // The minimum wins over a smaller maximum, as std::clamp needs ordered limits: 100 and 80 give
    // 100.
    return std::clamp(_width ? *_width : naturalSize().x, _minWidth, std::max(_minWidth, _maxWidth));
}

float Control::height() const
{
    return std::clamp(_height ? *_height : naturalSize().y, _minHeight, std::max(_minHeight, _maxHeight));
}

void Control::setSize(float width, float height)
{
    // An unset side equals no number, so setting the present natural size still fixes it.
    if (_width == width && _height == height) return;
    _width = width;
    _height = height;
    sizeChanged();
}

void Control::setWidth(float width)
{
    if (_width == width) return;
    _width = width;
    sizeChanged();
}

void Control::setHeight(float height)
{
    if (_height == height) return;
    _height = height;
    sizeChanged();
}

void Control::setNaturalSize()
{
    if (!_width && !_height) return;
    _width.reset();
    _height.reset();
    sizeChanged();
}

void Control::setMinSize(float width, float height)
{
    _minWidth = width;
    _minHeight = height;
    sizeChanged();
}

void Control::setMaxSize(float width, float height)
{
    _maxWidth = width;
    _maxHeight = height;
    sizeChanged();
}

void Control::setEnabled(bool enabled)
{
    if (_enabled == enabled) return;
    _enabled = enabled;
    changed();
}

void Control::setBackground(std::unique_ptr<DisplayObject> background)
{
    replaceSkin(_background, std::move(background));
}

void Control::setInLayout(bool in)
{
    if (_inLayout == in) return;
    _inLayout = in;
    sizeChanged();
}

void Control::replaceSkin(Skin& skin, std::unique_ptr<DisplayObject> object)
{
    skin._size = {};
    replacePart(skin.object, std::move(object));
}

Point Control::childrenSize() const
{
    Rect all;
    // Measured from the control's origin: a child 50 wide at x = 10 needs 60.
    for (size_t i = 0; i < count(); ++i) all = all.join(child(i)->matrix() * child(i)->area());
    return {all.right(), all.bottom()};
}

Point Control::measure() const
{
    return larger(childrenSize(), backgroundSize());
}

void Control::arrange()
{
    _background.stretch(width(), height());
}

void Control::arranged()
{
    const Point size{width(), height()};
    if (size == _announcedSize) return;
    // Stored before the dispatch, so that a listener that causes another arranging at the same
    // size isn't called again.
    _announcedSize = size;
    resized.dispatch(*this);
}

void Control::drawContent(Painter& painter, const Look& look)
{
    drawPart(_background.get(), painter, look);
    Container::drawContent(painter, look);
}

DisplayObject* Control::hit(Point own)
{
    if (DisplayObject* found = Container::hit(own)) return found;
    return area().contains(own) ? this : nullptr;
}

}
