/*
 * Turns a position, its largest value and the length in view into a thumb on a track, and a finger
 * on that track back into a position. show() stores the numbers, arrange() derives the thumb's
 * length and placeThumb() its start; onTouch() reads both. A drag only dispatches the wanted
 * position, so the thumb follows once the owner calls show() again.
 */
#include "engine/controls/ScrollBar.h"

#include "engine/display/Stage.h"

namespace engine
{

constexpr float SHORTEST_THUMB = 24, FINGER_RIM = 8;

ScrollBar::ScrollBar(bool vertical, Themed themed) : _vertical(vertical)
{
    touched.add(this, &ScrollBar::onTouch);
    Theme::apply(*this, themed);
}

void ScrollBar::setThumb(std::unique_ptr<DisplayObject> thumb)
{
    replaceSkin(_thumb, std::move(thumb));
}

Point ScrollBar::measure() const
{
    return larger(backgroundSize(), _thumb.naturalSize());
}

void ScrollBar::show(float position, float largest, float page)
{
    const bool sameLength = _largest == largest && _page == page;
    _position = position;
    _largest = largest;
    _page = page;
    if (sameLength)
        placeThumb();
    else
        sizeChanged();
}

void ScrollBar::arrange()
{
    Control::arrange();
    // A track of 200 with a page of 100 and a largest position of 300 gives 200 * 100 / 400 = 50.
    // The inner min keeps the bounds in order on a track shorter than SHORTEST_THUMB, as
    // std::clamp requires.
    _thumbLength = std::clamp(length() * _page / std::max(1.f, _page + _largest), std::min(SHORTEST_THUMB, length()), length());
    if (_vertical)
        _thumb.stretch(width(), _thumbLength);
    else
        _thumb.stretch(_thumbLength, height());
    placeThumb();
}

void ScrollBar::placeThumb()
{
    _thumbStart = _largest > 0 ? (length() - _thumbLength) * std::clamp(_position / _largest, 0.f, 1.f) : 0;
    if (thumb()) thumb()->move(_vertical ? 0 : _thumbStart, _vertical ? _thumbStart : 0);
}

void ScrollBar::drawContent(Painter& painter, const Look& look)
{
    Control::drawContent(painter, look);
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
        // A touch beside the thumb grips it by its middle, so the dispatch below asks for a jump
        // to the finger at once.
        _grip = onThumb ? at - _thumbStart : _thumbLength / 2;
    }
    if (_grip && room > 0) dragged.dispatch(std::clamp((at - *_grip) / room, 0.f, 1.f) * _largest);
    if (touch.phase != Touch::ENDED || !_grip) return;
    _grip.reset();
    released.dispatch();
}

}
