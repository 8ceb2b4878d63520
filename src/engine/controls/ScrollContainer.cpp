/*
 * Scrolls the content of a box by finger, wheel, bars or scrollTo(). Each axis has its own
 * position and speed, while one State is shared by both and decides who moves them: onTouch()
 * during a drag, onFrame() while coasting or gliding. Layout sets the range in arrange(), and
 * arranged() then fits the position to it. Changes of position end in applyPosition(), which needs
 * the position from before the change to tell whether to update the bars and announce it.
 */
#include "engine/controls/ScrollContainer.h"

#include "engine/base/Loop.h"
#include "engine/controls/ScrollBar.h"
#include "engine/display/TapFilter.h"

namespace engine
{

constexpr float DRAG_BEGINS = 8;                       // points that a finger moves before it scrolls
constexpr float FRICTION = 2, BRAKE = 25, SPRING = 12; // per second: after t seconds exp(-t * this) of the speed or overshoot is left
constexpr float SMOOTHING = 55;                        // per second: after t seconds the finger's earlier speed counts exp(-t * this)
constexpr double STOPPED = 0.05;                       // seconds; a finger that rests longer before it is lifted gives no momentum
constexpr float SLOWEST = 15;                          // points a second; slower content stops
constexpr float WHEEL_STEP = 60;                       // points a notch
constexpr float BAR_RIM = 2;

void ScrollContainer::Axis::drag(float by, double seconds, bool elastic)
{
    if (!scrolls()) return;
    // The minimum keeps the division below finite when two touch events carry the same time.
    const float time = std::max(0.001f, float(seconds)), kept = std::exp(-SMOOTHING * time);
    // Blends the earlier speed with that of the latest move, which weighs more the longer it took.
    // From rest, 10 points in 0.01 seconds are 1000 a second, of which 1 - exp(-0.55), about 0.42,
    // is taken over: 423.
    velocity = velocity * kept + by / time * (1 - kept);
    const float next = position + by, reached = inside(next);
    const bool pulled = elastic && next != reached; // beyond an edge, where the content moves half as far as the finger
    // With a largest position of 100, a move by 10 from 95 would reach 105: an elastic axis goes
    // to 95 + 5 = 100, and a further 10 takes it to 105. Without elasticity it stays at 100.
    position = pulled ? position + by / 2 : reached;
}

bool ScrollContainer::Axis::coast(float seconds, bool elastic)
{
    constexpr float STEP = 1 / 120.f, LONGEST = 1; // seconds; LONGEST, because a phone may have slept for days
    seconds = std::min(seconds, LONGEST);
    for (float step; seconds > 0; seconds -= step) {
        // Short steps make the movement depend little on the frame rate; a frame of 1/60 second is
        // computed as two.
        step = std::min(seconds, STEP);
        position += velocity * step;
        const float edge = inside(position);
        if (position == edge) {
            velocity *= std::exp(-FRICTION * step);
        } else {
            velocity *= elastic ? std::exp(-BRAKE * step) : 0;
            position = edge + (elastic ? (position - edge) * std::exp(-SPRING * step) : 0);
        }
    }
    if (std::abs(velocity) >= SLOWEST) return true;
    velocity = 0;
    // Content that is slow but still more than half a point beyond an edge goes on until the
    // spring has brought it back; then it snaps to the edge.
    if (std::abs(position - inside(position)) > 0.5f) return true;
    position = inside(position);
    return false;
}

ScrollContainer::ScrollContainer()
{
    setClipped(true);
    touched.add(this, &ScrollContainer::onTouch);
}

ScrollContainer::~ScrollContainer() = default;

void ScrollContainer::setPolicies(Policy horizontal, Policy vertical)
{
    _axes[0].policy = horizontal;
    _axes[1].policy = vertical;
    sizeChanged();
}

void ScrollContainer::setBars(Bars horizontal, Bars vertical)
{
    _axes[0].bars = horizontal;
    _axes[1].bars = vertical;
    setBarMaker(_barMaker);
}

void ScrollContainer::setBarMaker(BarMaker maker)
{
    _barMaker = std::move(maker);
    // Only removes the bars. The next arrange() that wants them makes new ones, with the present
    // maker and styles.
    for (Axis& a : _axes) replacePart(a.bar, std::unique_ptr<ScrollBar>());
}

Point ScrollContainer::largestPosition()
{
    layOut();
    return {_axes[0].largest, _axes[1].largest};
}

void ScrollContainer::setPosition(Point position)
{
    layOut();
    // A finger that holds or drags the content keeps it. A coasting or gliding movement is cut
    // short without scrollEnded.
    if (_state == COASTING || _state == GLIDING) setState(REST);
    const Point before = this->position();
    _axes[0].position = _axes[0].inside(position.x);
    _axes[1].position = _axes[1].inside(position.y);
    applyPosition(before);
}

void ScrollContainer::scrollTo(Point position, double seconds)
{
    if (seconds <= 0) return setPosition(position);
    layOut();
    _glideFrom = this->position();
    _glideTo = {_axes[0].inside(position.x), _axes[1].inside(position.y)};
    _glideSeconds = 0;
    _glideDuration = seconds;
    // This also takes the content from a dragging finger: onTouch() ignores its further moves, as
    // the state is no longer HELD or DRAGGED.
    setState(GLIDING);
}

bool ScrollContainer::wheelTurned(Point by)
{
    const bool vertical = _axes[1].scrolls();
    if (!vertical && !_axes[0].scrolls()) return false;
    const Point step = vertical ? by : Point{by.x ? by.x : by.y, 0};
    // Counts from the target of a glide under way, so that quick notches add up: two from 0 lead
    // to 120, not to 60 plus wherever the first had got to.
    scrollTo((_state == GLIDING ? _glideTo : position()) + step * WHEEL_STEP, 0.15);
    return true;
}

void ScrollContainer::onTouch(const Touch& touch)
{
    const Point at = touch.on(*this);
    const double now = TapFilter::when.value_or(Loop::current().time());
    const bool held = _state == HELD || _state == DRAGGED;
    if (touch.phase == Touch::BEGAN) {
        if (!_draggable || (held && touch.id != _finger)) return;
        const bool caught = _state > HELD; // a finger that stops a movement presses nothing
        _finger = touch.id;
        _fingerAt = at;
        _fingerTime = now;
        setState(caught ? DRAGGED : HELD);
        if (caught && stage()) stage()->takeTouch(touch.id, this);
        return;
    }
    if (!held || touch.id != _finger) return;
    const double passed = now - std::exchange(_fingerTime, now);
    if (touch.phase == Touch::ENDED) {
        if (_state == HELD) return setState(REST);
        if (passed > STOPPED)
            for (Axis& a : _axes) a.velocity = 0;
        // Coasts even at speed 0, because onFrame() must still spring back any overshoot and
        // dispatch scrollEnded.
        return setState(COASTING);
    }

    const Point by = at - _fingerAt;
    if (_state == HELD) {
        const bool vertical = std::abs(by.y) > std::abs(by.x);
        // The larger part of the movement picks the axis that must scroll. Until then _fingerAt
        // stays where the touch began, so small moves add up to DRAG_BEGINS.
        if (std::max(std::abs(by.x), std::abs(by.y)) < DRAG_BEGINS || !_axes[vertical].scrolls()) return;
        setState(DRAGGED);
        if (stage()) stage()->takeTouch(touch.id, this);
    }
    _fingerAt = at;
    const Point before = position();
    // The position grows against the finger: moving it up by 10 scrolls 10 further down.
    _axes[0].drag(-by.x, passed, _elastic);
    _axes[1].drag(-by.y, passed, _elastic);
    applyPosition(before);
}

// Stops all movement, so that a screen that is kept does not scroll on while it is off the stage.
void ScrollContainer::leave()
{
    if (_state != REST)
        Loop::current().guard("leaving the stage", [this] {
            setState(REST);
            // Brings content that was pulled beyond an edge back inside, since no frame will do it
            // any more.
            setPosition(position());
        });
    Box::leave();
}

void ScrollContainer::onFrame(double seconds)
{
    // The signal stays connected during a drag, but then the finger alone sets the position.
    if (seconds <= 0 || _state == DRAGGED) return;
    const Point before = position();
    bool rests = false;
    if (_state == GLIDING) {
        _glideSeconds += seconds;
        const Point now = _glideFrom + (_glideTo - _glideFrom) * float(eased(Ease::CUBIC_OUT, _glideSeconds / _glideDuration));
        _axes[0].position = now.x;
        _axes[1].position = now.y;
        rests = _glideSeconds >= _glideDuration;
    } else {
        // Both axes must advance in each frame, so both calls come before the test; a
        // short-circuit would skip the second.
        const bool x = _axes[0].coast(float(seconds), _elastic), y = _axes[1].coast(float(seconds), _elastic);
        rests = !x && !y;
    }
    // Comes before applyPosition(), whose listeners may call scrollTo(); setting REST afterwards
    // would stop that new glide.
    if (rests) setState(REST);
    applyPosition(before);
    if (rests) scrollEnded.dispatch();
}

void ScrollContainer::setState(State state)
{
    // Relies on the order of State: everything after HELD counts as movement. Going from DRAGGED
    // to COASTING therefore neither connects onFrame() twice nor fades the bars.
    const bool moving = state > HELD, movedBefore = _state > HELD;
    _state = state;
    if (state != COASTING)
        for (Axis& a : _axes) a.velocity = 0;
    if (moving == movedBefore) return;
    Signal<double>& frame = Loop::current().frame;
    if (moving)
        frame.add(this, &ScrollContainer::onFrame);
    else
        frame.remove(this, &ScrollContainer::onFrame);
    for (Axis& a : _axes) {
        if (!a.bar || a.bars != FLOATING) continue;
        stopTweens(*a.bar);
        if (moving)
            a.bar->setAlpha(1);
        else
            tween(*a.bar, 0.4).to(ALPHA, 0).delay(0.3);
    }
}

void ScrollContainer::applyPosition(Point before)
{
    // The content is drawn at whole points, while the position keeps its fraction so that slow
    // movement is not lost: 10.4 is shown at -10.
    setShift({-std::round(_axes[0].position), -std::round(_axes[1].position)});
    if (position() == before) return;
    showBars();
    positionChanged();
    scrolled.dispatch();
}

void ScrollContainer::follow(Point by)
{
    _axes[0].position += by.x;
    _axes[1].position += by.y;
    // Both ends of a glide move too, so that it goes on to the same content.
    _glideFrom = _glideFrom + by;
    _glideTo = _glideTo + by;
}

void ScrollContainer::showBars()
{
    const float pages[] = {width(), height()};
    for (int i = 0; i < 2; ++i)
        if (_axes[i].bar) _axes[i].bar->show(_axes[i].position, _axes[i].largest, pages[i]);
}

Point ScrollContainer::placeChildren()
{
    return layout().kind == Layout::NONE ? childrenSize() : Box::placeChildren();
}

void ScrollContainer::arrange()
{
    Box::arrange();
    const Point size{width(), height()}, over = contentSize() - size;
    _axes[0].largest = over.x < 0.5f ? 0 : over.x; // less is a rounding error
    _axes[1].largest = over.y < 0.5f ? 0 : over.y;
    // The range may have shrunk since scrollTo() chose its target.
    _glideTo = {_axes[0].inside(_glideTo.x), _axes[1].inside(_glideTo.y)};

    for (int i = 0; i < 2; ++i) {
        Axis& a = _axes[i];
        const bool vertical = i;
        const bool wanted = a.bars != NO_BARS && a.policy != OFF && a.largest > 0;
        if (wanted && !a.bar) {
            replacePart(a.bar, _barMaker ? _barMaker(vertical) : std::make_unique<ScrollBar>(vertical));
            a.bar->setTouchable(a.bars == FIXED);
            if (a.bars == FLOATING) a.bar->setBackground(nullptr); // a thumb alone covers less
            // setState() shows floating bars only when a movement starts, so one made during a
            // movement must be visible from the outset.
            if (a.bars == FLOATING && _state < DRAGGED) a.bar->setAlpha(0);
            a.bar->dragged.add(this, [this, vertical](float p) {
                if (vertical)
                    setVerticalPosition(p);
                else
                    setHorizontalPosition(p);
            });
            a.bar->released.add(this, [this] { scrollEnded.dispatch(); });
        }
        if (!a.bar) continue;
        a.bar->setVisible(wanted);
        if (vertical) {
            a.bar->setHeight(size.y - 2 * BAR_RIM);
            a.bar->move(size.x - a.bar->width() - BAR_RIM, BAR_RIM);
        } else {
            a.bar->setWidth(size.x - 2 * BAR_RIM);
            a.bar->move(BAR_RIM, size.y - a.bar->height() - BAR_RIM);
        }
    }
    showBars();
}

void ScrollContainer::arranged()
{
    Box::arranged();
    const Point before = position();
    // Moving content may be beyond an edge on purpose, and drag() or coast() deals with that; only
    // content at rest or merely held is fitted to the new range.
    if (_state < DRAGGED)
        for (Axis& a : _axes) a.position = a.inside(a.position);
    applyPosition(before);
}

void ScrollContainer::drawContent(Painter& painter, const Look& look)
{
    Box::drawContent(painter, look);
    for (const Axis& a : _axes) drawPart(a.bar.get(), painter, look);
}

DisplayObject* ScrollContainer::hit(Point own)
{
    // Bars are drawn over the content, so they are asked first, with the point converted to their
    // own coordinates.
    for (const Axis& a : _axes)
        if (a.bar && a.bar->visible() && a.bar->touchable())
            if (DisplayObject* bar = a.bar->hit(a.bar->matrix().inverse() * own)) return bar;
    return Box::hit(own);
}

}
