/*
 * Works out where the children of a container go and how much room they need, with the same
 * arithmetic for measuring and for moving. The scaled sizes of the children are gathered first.
 * Rows and columns then advance by the size of each child, while the other kinds use equal cells,
 * as wide as the widest child and as high as the highest. Nothing is kept between calls.
 */
#include "engine/controls/Layout.h"

#include "engine/controls/Control.h"

namespace engine
{

Point Layout::place(const Container& box, Point size, bool move) const
{
    struct Item {
        DisplayObject* object;
        Point size;
    };
    std::vector<Item> items;
    Point widest, sum;
    for (size_t i = 0; i < box.count(); ++i) {
        DisplayObject* c = box.child(i);
        if (const auto* control = dynamic_cast<Control*>(c); control && !control->inLayout()) continue;
        const Point s{c->width() * std::abs(c->scaleX()), c->height() * std::abs(c->scaleY())};
        items.push_back({c, s});
        widest = larger(widest, s);
        sum = sum + s;
    }
    const Point rim{padding.left + padding.right, padding.top + padding.bottom};
    // From here on there is at least one item, which items.size() - 1 and the clamp further down
    // rely on.
    if (items.empty()) return rim;

    const auto put = [&](const Item& item, const Rect& cell) {
        if (!move) return;
        DisplayObject* c = item.object;
        // Only the corner is rounded; the scaled pivot is added afterwards, so that it does not
        // enter the rounding.
        c->move(std::round(padding.left + cell.x + aligned(align, cell.width, item.size.x)) + c->pivotX() * c->scaleX(),
                std::round(padding.top + cell.y + aligned(valign, cell.height, item.size.y)) + c->pivotY() * c->scaleY());
    };
    // Where the children begin, all together: never before the padding, even if there is too little room.
    const Point room{size.x - rim.x, size.y - rim.y};
    const auto start = [&](Point need) {
        return Point{size.x ? std::max(0.f, aligned(align, room.x, need.x)) : 0,
                     size.y ? std::max(0.f, aligned(valign, room.y, need.y)) : 0};
    };

    if (kind == ROW || kind == COLUMN) {
        const float gaps = gap * float(items.size() - 1);
        const Point need = kind == ROW ? Point{sum.x + gaps, widest.y} : Point{widest.x, sum.y + gaps};
        Point at = start(need);
        for (const Item& item : items) {
            // The cell is exactly as long as its child but as broad as the whole line, so
            // alignment within it only shows across the line.
            put(item,
                kind == ROW ? Rect{at.x, 0, item.size.x, size.y ? room.y : need.y} : Rect{0, at.y, size.x ? room.x : need.x, item.size.y});
            at = at + item.size + Point{gap, gap};
        }
        return need + rim;
    }

    const bool down = kind == TILED_COLUMNS;
    const Point step = widest + Point{gap, rowGap < 0 ? gap : rowGap};
    const float stepInLine = down ? step.y : step.x, lastGap = stepInLine - (down ? widest.y : widest.x);
    const float limit = down ? room.y : room.x;
    size_t inLine = std::min(perLine, items.size());
    // With a limit of 320, cells of 100 and a gap of 10, (320 + 10 + .01) / 110 gives 3 tiles. One
    // gap is added because none follows the last tile, and the .01 makes up for rounding errors.
    // Without a given size all tiles share one line.
    if (!inLine)
        inLine = (down ? size.y : size.x)
                     ? size_t(std::clamp((limit + lastGap + .01f) / std::max(1.f, stepInLine), 1.f, float(items.size())))
                     : items.size();
    const size_t lines = (items.size() + inLine - 1) / inLine;
    const Point need = Point{float(down ? lines : inLine) * step.x, float(down ? inLine : lines) * step.y} - (step - widest);
    const Point first = start(need);
    for (size_t i = 0; i < items.size(); ++i) {
        const size_t column = down ? i / inLine : i % inLine, row = down ? i % inLine : i / inLine;
        put(items[i], {first.x + float(column) * step.x, first.y + float(row) * step.y, widest.x, widest.y});
    }
    return need + rim;
}

}
