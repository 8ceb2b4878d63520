/*
 * Lets a finger or the program choose a value in a range and shows it by a thumb. Both ways go
 * through slideTo(), which rounds to the step, lets the range clamp the result and moves the
 * thumb, but leaves the signal to its callers. _drag exists only while a finger holds the slider;
 * it remembers the value from before and makes placeThumb() enlarge the thumb.
 */
#include "engine/controls/Slider.h"

#include "engine/display/Stage.h"

namespace engine
{

static constexpr float HELD_SCALE = 1.12f, DRAG_STARTS = 6;

Slider::Slider(Direction direction, Themed themed) : _direction(direction)
{
    touched.add(this, &Slider::onTouch);
    Theme::apply(*this, themed);
}

void Slider::setValue(double value)
{
    if (slideTo(value)) valueChanged.dispatch(*this);
}

void Slider::setRange(double lowest, double highest, double step)
{
    _range.lowest = lowest;
    _range.highest = highest;
    _step = step;
    setValue(_range.value);
    // The thumb may have to move although the value is the same, as its part of the range has
    // changed.
    placeThumb();
}

bool Slider::slideTo(double value)
{
    // Steps count from the lowest value: with 0 and a step of 0.25, 0.4 becomes round(1.6) * 0.25
    // = 0.5.
    if (_step > 0) value = _range.lowest + std::round((value - _range.lowest) / _step) * _step;
    if (!_range.set(value)) return false;
    placeThumb();
    return true;
}

void Slider::setThumb(std::unique_ptr<DisplayObject> thumb)
{
    replacePart(_thumb, std::move(thumb));
}

void Slider::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::BEGAN && !_drag && enabled())
        _drag = {touch.id, touch.position, value()};
    else if (!_drag || _drag->finger != touch.id || touch.phase == Touch::BEGAN)
        return;

    const bool ended = touch.phase == Touch::ENDED;
    const Drag drag = *_drag;
    if (ended) _drag.reset();
    bool moved;
    if (touch.cancelled) {
        moved = slideTo(drag.before);
    } else {
        const Point at = touch.on(*this);
        const bool flat = _direction == HORIZONTAL;
        const float thumb = !_thumb ? 0 : flat ? _thumb->width() : _thumb->height(), room = (flat ? width() : height()) - thumb;
        // The thumb's centre follows the finger, and vertical sliders grow upwards. With a height
        // of 200 and a thumb of 20, a touch at y = 100 gives (100 - 10) / 180 = 0.5. Parts outside
        // 0 to 1 are clamped by the range.
        const float part = room > 0 ? ((flat ? at.x : height() - at.y) - thumb / 2) / room : 0;
        moved = slideTo(_range.lowest + double(part) * (_range.highest - _range.lowest));
        // A list around the slider must not scroll while the thumb is dragged along the track.
        const Point way = touch.position - drag.start;
        if (!ended && !drag.taken && std::abs(flat ? way.x : way.y) > DRAG_STARTS) {
            _drag->taken = true;
            if (stage()) stage()->takeTouch(touch.id, this);
        }
    }
    // Needed even if the value stayed, since the thumb's scale changes when a drag begins or ends.
    placeThumb();
    // A live slider reports each change; otherwise one report comes at the end, if the value
    // differs from that before the drag.
    if (_live ? moved : ended && value() != drag.before) valueChanged.dispatch(*this);
}

void Slider::leave()
{
    _drag.reset();
    Control::leave();
}

Point Slider::measure() const
{
    const Point thumb = _thumb ? Point{_thumb->width(), _thumb->height()} : Point{};
    return larger(backgroundSize(), thumb);
}

// The pivot is the thumb's centre, about which it grows while a finger holds it.
void Slider::placeThumb()
{
    if (!_thumb) return;
    const float w = _thumb->width(), h = _thumb->height(), part = _range.part();
    _thumb->setPivot(w / 2, h / 2);
    _thumb->setScale(_drag ? HELD_SCALE : 1);
    if (_direction == HORIZONTAL)
        _thumb->move(w / 2 + part * (width() - w), height() / 2);
    else
        _thumb->move(width() / 2, height() - h / 2 - part * (height() - h));
}

void Slider::arrange()
{
    Control::arrange();
    placeThumb();
}

void Slider::drawContent(Painter& painter, const Look& look)
{
    drawPart(background(), painter, look);
    drawPart(_thumb.get(), painter, look);
    Container::drawContent(painter, look);
}

}
