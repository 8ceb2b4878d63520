#include "engine/controls/Box.h"

namespace engine
{

float aligned(Align a, float room, float size)
{
    return a == Align::LEFT ? 0 : std::max(0.f, a == Align::CENTRE ? (room - size) / 2 : room - size);
}
float aligned(VAlign a, float room, float size)
{
    return a == VAlign::TOP ? 0 : std::max(0.f, a == VAlign::MIDDLE ? (room - size) / 2 : room - size);
}

Point Layout::place(const Container& box, Point size, bool move) const
{
    std::vector<DisplayObject*> items;
    Point widest, sum;
    for (size_t i = 0; i < box.count(); ++i) {
        DisplayObject* c = box.child(i);
        if (const auto* control = dynamic_cast<Control*>(c); control && !control->inLayout()) continue;
        items.push_back(c);
        const Point s{c->width() * std::abs(c->scaleX()), c->height() * std::abs(c->scaleY())};
        widest = {std::max(widest.x, s.x), std::max(widest.y, s.y)};
        sum = sum + s;
    }
    const Point rim{padding.left + padding.right, padding.top + padding.bottom};
    if (items.empty()) return rim;

    const float count = float(items.size()), gaps = gap * (count - 1);
    const Point room{std::max(0.f, size.x - rim.x), std::max(0.f, size.y - rim.y)};
    const auto put = [&](DisplayObject* c, Rect cell) {
        if (!move) return;
        const float w = c->width() * std::abs(c->scaleX()), h = c->height() * std::abs(c->scaleY());
        c->move(std::round(padding.left + cell.x + aligned(align, cell.width, w)) + c->pivotX() * c->scaleX(),
                std::round(padding.top + cell.y + aligned(valign, cell.height, h)) + c->pivotY() * c->scaleY());
    };

    if (kind == ROW || kind == COLUMN) {
        const Point need = kind == ROW ? Point{sum.x + gaps, widest.y} : Point{widest.x, sum.y + gaps};
        float at = kind == ROW ? (size.x ? aligned(align, room.x, need.x) : 0) : (size.y ? aligned(valign, room.y, need.y) : 0);
        for (DisplayObject* c : items) {
            const float length = kind == ROW ? c->width() * std::abs(c->scaleX()) : c->height() * std::abs(c->scaleY());
            put(c, kind == ROW ? Rect{at, 0, length, std::max(room.y, need.y)} : Rect{0, at, std::max(room.x, need.x), length});
            at += length + gap;
        }
        return need + rim;
    }

    // Tiles. As many to a line as the room allows; without a limit, one line.
    const float lineGap = rowGap < 0 ? gap : rowGap;
    const bool down = kind == TILED_COLUMNS;
    const float cell = down ? widest.y : widest.x, line = down ? widest.x : widest.y, limit = down ? room.y : room.x;
    const float along = down ? lineGap : gap, across = down ? gap : lineGap;
    const size_t perLine = limit > 0 ? std::max<size_t>(1, size_t((limit + along) / std::max(1.f, cell + along))) : items.size();
    for (size_t i = 0; i < items.size(); ++i) {
        const float a = float(i % perLine) * (cell + along), b = float(i / perLine) * (line + across);
        put(items[i], down ? Rect{b, a, widest.x, widest.y} : Rect{a, b, widest.x, widest.y});
    }
    const float inLine = float(std::min(perLine, items.size())), lines = float((items.size() + perLine - 1) / perLine);
    const Point need{inLine * (cell + along) - along, lines * (line + across) - across};
    return (down ? Point{need.y, need.x} : need) + rim;
}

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
    const Point need = _layout.place(*this, {hasOwnWidth() ? width() : 0, hasOwnHeight() ? height() : 0}, false);
    return background() ? Point{std::max(need.x, background()->width()), std::max(need.y, background()->height())} : need;
}

Point Box::placeChildren()
{
    return _layout.kind == Layout::NONE ? Point{} : _layout.place(*this, {width(), height()}, true);
}

void Box::arrange()
{
    Control::arrange();
    _content = placeChildren();
    if (_clipped) setClip(area());
}

}
