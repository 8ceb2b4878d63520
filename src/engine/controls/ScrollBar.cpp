#include "engine/controls/ScrollBar.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"

namespace engine
{

constexpr float THICKNESS = 6, SHORTEST_THUMB = 24, FINGER_RIM = 8;
constexpr Colour THUMB_COLOUR = 0xc9a65a;

ScrollBar::ScrollBar(bool vertical) : _vertical(vertical)
{
    setSize(THICKNESS, THICKNESS);
    setThumb(std::make_unique<Quad>(THICKNESS, THICKNESS, THUMB_COLOUR));
    touched.add(this, &ScrollBar::onTouch);
}

ScrollBar::~ScrollBar() = default;

void ScrollBar::setThumb(std::unique_ptr<DisplayObject> thumb)
{
    replacePart(_thumb, std::move(thumb));
}

void ScrollBar::show(float position, float largest, float page)
{
    const bool sameLength = _largest == largest && _page == page;
    _position = position;
    _largest = largest;
    _page = page;
    sameLength ? placeThumb() : sizeChanged();
}

void ScrollBar::arrange()
{
    Control::arrange();
    _thumbLength = std::clamp(length() * _page / std::max(1.f, _page + _largest), std::min(SHORTEST_THUMB, length()), length());
    if (_thumb) _vertical ? _thumb->setSize(width(), _thumbLength) : _thumb->setSize(_thumbLength, height());
    placeThumb();
}

void ScrollBar::placeThumb()
{
    _thumbStart = _largest > 0 ? (length() - _thumbLength) * std::clamp(_position / _largest, 0.f, 1.f) : 0;
    if (_thumb) _vertical ? _thumb->move(0, _thumbStart) : _thumb->move(_thumbStart, 0);
}

void ScrollBar::draw(Painter& painter, const Look& look)
{
    Control::draw(painter, look);
    drawPart(_thumb.get(), painter, look);
}

DisplayObject* ScrollBar::hit(Point own)
{
    return Rect{-FINGER_RIM, -FINGER_RIM, width() + 2 * FINGER_RIM, height() + 2 * FINGER_RIM}.contains(own) ? this : nullptr;
}

void ScrollBar::onTouch(const Touch& touch)
{
    const Point own = touch.on(*this);
    const float at = _vertical ? own.y : own.x, room = length() - _thumbLength;
    if (touch.phase == Touch::BEGAN) {
        if (stage()) stage()->takeTouch(touch.id, this); // what it scrolls must not follow the finger too
        const bool onThumb = at >= _thumbStart && at < _thumbStart + _thumbLength;
        _grip = onThumb ? at - _thumbStart : _thumbLength / 2;
    }
    if (_grip && room > 0) dragged.dispatch(std::clamp((at - *_grip) / room, 0.f, 1.f) * _largest);
    if (touch.phase != Touch::ENDED || !_grip) return;
    _grip.reset();
    released.dispatch();
}

}
