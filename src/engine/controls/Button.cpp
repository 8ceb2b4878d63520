/*
 * Turns touches into presses and draws the faces that belong to the current state. onTouch()
 * follows one finger at a time, and state() works out the state from that finger, the hovering and
 * enabled(), so that it is never stored. shown() then picks skin and icon at each drawing. Both
 * measure() and arrange() rely on content(), which keeps the measured size and the placing in
 * step. Several states can share a face, which release() ends when the last of them gives it up.
 */
#include "engine/controls/Button.h"

#include "engine/display/Painter.h"
#include "engine/text/TextField.h"

namespace engine
{

Button::Button(std::string text, Themed themed)
{
    touched.add(this, &Button::onTouch);
    Theme::apply(*this, themed);
    setText(std::move(text));
}

Button::~Button() = default;

Button::State Button::state() const
{
    const State plain = !enabled() ? DISABLED : _finger && _fingerInside ? DOWN : _hovered ? HOVER : UP;
    // The SELECTED states follow in the same order: DOWN is 2, SELECTED_DOWN is 2 + 5.
    return showsSelected() ? State(plain + SELECTED_DEFAULT) : plain;
}

void Button::setEnabled(bool enabled)
{
    // Forgets a finger that is holding the button, so that the end of its touch no longer presses
    // it.
    if (!enabled) letGo();
    Control::setEnabled(enabled);
}

void Button::setSkin(State state, std::unique_ptr<DisplayObject> skin)
{
    replace(_skins, state, std::move(skin));
}

void Button::setIcon(State state, std::unique_ptr<DisplayObject> icon)
{
    replace(_icons, state, std::move(icon));
}

void Button::shareSkin(State state, State from)
{
    release(std::exchange(_skins[state], _skins[from]));
    sizeChanged();
}

void Button::replace(Faces& faces, State state, std::unique_ptr<DisplayObject> object)
{
    const struct ReleaseAtEnd { // keeps the new face until the end: as its object joins the stage, it may already set another
        Button& button;
        std::shared_ptr<Skin> face;
        ~ReleaseAtEnd() { button.release(std::move(face)); }
    } added{*this, object ? std::make_shared<Skin>() : nullptr};
    // `added` holds a second reference. If a nested call takes the slot, it finds a count of 2 and
    // leaves the new face alone; the destructor then finds 1 and ends it.
    release(std::exchange(faces[state], added.face));
    if (added.face) replaceSkin(*added.face, std::move(object));
}

// Ends the face, unless another state still uses it.
void Button::release(std::shared_ptr<Skin> face)
{
    // The parameter itself counts as one, so callers must hand over their pointer and not keep a
    // copy. Null has a count of 0.
    if (face.use_count() == 1) replaceSkin(*face, nullptr);
}

DisplayObject* Button::shown(const Faces& faces) const
{
    // SELECTED_HOVER, for example, tries itself, SELECTED_DEFAULT, SELECTED_UP, HOVER, DEFAULT and
    // UP. Without a selection some entries just repeat `now`.
    const State now = state(), plain = State(now % SELECTED_DEFAULT);
    for (const State s : {now, showsSelected() ? SELECTED_DEFAULT : now, showsSelected() ? SELECTED_UP : now, plain, DEFAULT, UP})
        if (faces[s]) return faces[s]->get();
    return nullptr;
}

const std::string& Button::text() const
{
    static const std::string none;
    return _caption ? _caption->text() : none;
}

void Button::setText(std::string text)
{
    if (!_caption && text.empty()) return;
    if (!_caption) replacePart(_caption, std::make_unique<TextField>());
    _format.show(*_caption, std::move(text));
}

std::string Button::plainText() const
{
    return _caption ? _caption->plainText() : "";
}

void Button::setFormat(const TextFormat& format)
{
    _format = format;
    // Shows the same text again in the new format. The parameter is a copy, as text() refers into
    // the caption that is about to change.
    setText(text());
}

void Button::setArrangement(const Arrangement& arrangement)
{
    _arrangement = arrangement;
    sizeChanged();
}

void Button::setScales(float whenDown, float whenHovering)
{
    _scaleWhenDown = whenDown;
    _scaleWhenHovering = whenHovering;
    changed();
}

void Button::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::HOVER || touch.phase == Touch::LEFT) {
        const bool over = touch.phase == Touch::HOVER;
        if (std::exchange(_hovered, over) != over) changed();
        return;
    }
    if (touch.phase == Touch::BEGAN) {
        if (_finger || !enabled()) return;
        for (DisplayObject* o = touch.target; o && o != this; o = o->parent())
            if (dynamic_cast<Button*>(o)) return; // a button on this button is pressed alone
        _finger = touch.id;
        _fingerInside = true;
        // Without listeners no timer runs, and a touch held for long still presses the button.
        if (longPressed.hasListeners()) _longPress = after(Milliseconds(500), &Button::holdLong);
        return changed();
    }
    if (_finger != touch.id) return;
    // A finger may slide off and come back before it ends. A cancelled touch counts as outside, so
    // it can't press.
    const bool inside = !touch.cancelled && hit(touch.on(*this));
    if (std::exchange(_fingerInside, inside) != inside) changed();
    if (touch.phase != Touch::ENDED) return;
    // Worked out before letGo() clears _heldLong. press() comes last, so that its listeners find
    // the button already let go.
    const bool pressed = inside && !_heldLong;
    letGo();
    if (pressed) press();
}

void Button::holdLong()
{
    // The class name is needed because shown(faces) hides the inherited shown().
    if (!_fingerInside || !DisplayObject::shown()) return;
    // Keeps the end of this touch from pressing the button as well.
    _heldLong = true;
    longPressed.dispatch(*this);
}

void Button::letGo()
{
    _finger.reset();
    _heldLong = false;
    stop(_longPress);
    changed();
}

void Button::press()
{
    triggered.dispatch(*this);
}

void Button::leave()
{
    letGo();
    _hovered = false;
    Control::leave();
}

Button::Content Button::content() const
{
    // The icon's room is that of the largest icon of any state, so a change of state doesn't move
    // the caption. With an icon of 24 x 24 on the left, a caption of 60 x 20 and a gap of 6,
    // `whole` is 90 x 24.
    Content c{};
    for (const auto& face : _icons)
        if (face) c.icon = larger(c.icon, face->naturalSize());
    if (!text().empty()) c.caption = _caption->textSize();
    c.gap = c.icon.x && c.caption.x ? _arrangement.gap : 0;
    const Point sum = c.icon + c.caption + Point{c.gap, c.gap};
    c.whole = larger(c.icon, c.caption);
    if (_arrangement.icon == Arrangement::BEHIND) return c;
    if (_arrangement.icon <= Arrangement::RIGHT)
        c.whole.x = sum.x;
    else
        c.whole.y = sum.y;
    return c;
}

Point Button::measure() const
{
    Point face = backgroundSize();
    for (const State s : {DEFAULT, UP})
        if (_skins[s]) face = larger(face, _skins[s]->naturalSize());
    const Padding& p = _arrangement.padding;
    return larger(face, content().whole + Point{p.left + p.right, p.top + p.bottom});
}

void Button::arrange()
{
    Control::arrange();
    // Hidden skins are stretched too, as a change of state only draws another one.
    for (const auto& face : _skins)
        if (face) face->stretch(width(), height());

    const Content c = content();
    const Arrangement& a = _arrangement;
    const Point room{width() - a.padding.left - a.padding.right, height() - a.padding.top - a.padding.bottom};
    const Rect whole{a.padding.left + aligned(a.align, room.x, c.whole.x), a.padding.top + aligned(a.valign, room.y, c.whole.y), c.whole.x,
                     c.whole.y};
    // Places the icon or the caption at its end of the area that both take, centred in the other direction.
    const auto put = [&](DisplayObject* part, Point size, bool first, Point offset) {
        const bool beside = a.icon <= Arrangement::RIGHT, above = !beside && a.icon != Arrangement::BEHIND;
        // In the example of 90 x 24 the caption comes second, so it starts 90 - 60 = 30 from the
        // left, after icon and gap, and (24 - 20) / 2 = 2 from the top.
        const Point end{beside && !first ? whole.width - size.x : 0, above && !first ? whole.height - size.y : 0};
        const Point across{beside ? 0 : (whole.width - size.x) / 2, above ? 0 : (whole.height - size.y) / 2};
        part->move(std::round(whole.x + end.x + across.x + offset.x), std::round(whole.y + end.y + across.y + offset.y));
    };
    const bool iconFirst = a.icon == Arrangement::LEFT || a.icon == Arrangement::TOP;
    for (const auto& face : _icons)
        if (face) put(face->get(), face->naturalSize(), iconFirst, {});
    if (_caption) put(_caption.get(), c.caption, !iconFirst, a.captionOffset);
}

void Button::draw(Painter& painter, const Look& look)
{
    const State now = State(state() % SELECTED_DEFAULT);
    const float scale = now == DOWN ? _scaleWhenDown : now == HOVER ? _scaleWhenHovering : 1;
    Look own = look;
    // The shift keeps the middle in place: at width 100 and scale 0.9 it is 5, so the button is
    // drawn from 5 to 95. Its area for touches stays unscaled.
    if (scale != 1) own.matrix = look.matrix * Matrix{scale, 0, 0, scale, width() * (1 - scale) / 2, height() * (1 - scale) / 2};
    Control::draw(painter, own);
}

void Button::drawContent(Painter& painter, const Look& look)
{
    drawPart(background(), painter, look);
    drawPart(shown(_skins), painter, look);
    drawPart(shown(_icons), painter, look);
    drawPart(_caption.get(), painter, look);
    // Container's version, because Control's would draw the background again, over the skin and
    // the caption.
    Container::drawContent(painter, look);
}

}
