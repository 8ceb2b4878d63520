/*
 * Shows a long list with a pool of controls that are filled anew as other items come into view.
 * _items and _sizes run in parallel, so an edit has to change both. In a layout, plan() turns
 * known or assumed lengths into line positions, inView() looks up the items at the scroll
 * position, fill() hands them to controls and learnLengths() corrects the lengths; placeChildren()
 * repeats this until they settle or its passes run out. Changes to the items free the rows through
 * refill() and leave the filling to the next layout.
 */
#include "engine/controls/List.h"

#include "engine/controls/Label.h"
#include "engine/display/Image.h"

namespace engine
{

constexpr Colour SELECTED_COLOUR = 0xd8b36a;
constexpr float SELECTED_ALPHA = 0.3f;

static std::unique_ptr<Label> makeLabel(const TextFormat& format)
{
    auto label = std::make_unique<Label>("", UNTHEMED);
    label->setFormat(format);
    label->setWordWrap(true);
    return label;
}

List::List(const TextFormat& rows, const TextFormat& headers)
{
    setLayout({Layout::COLUMN});
    setRows<Label>(
        [](Label& row, const Record& item, bool selected) {
            row.setText(item["text"].text());
            if (selected != bool(row.background())) row.setBackground(selected ? std::make_unique<Quad>(0, 0, SELECTED_COLOUR) : nullptr);
            if (selected) row.background()->setAlpha(SELECTED_ALPHA);
        },
        [rows] { return makeLabel(rows); });
    setHeaders<Label>([](Label& row, const Record& item, bool) { row.setText(item["header"].text()); },
                      [headers] { return makeLabel(headers); });
}

List::~List() = default;

void List::setKind(bool header, std::function<std::unique_ptr<Control>()> make, Show<Control> show)
{
    _kinds[header] = {std::move(make), std::move(show), nullptr};
    // Rows of both kinds go, not just those of the replaced one. _rows is emptied first, so that
    // it never points to a control already removed.
    for (const Row& r : std::exchange(_rows, {})) remove(r.control);
    _plan.tile = {};
    _sizes.assign(_items.size(), {});
    refill();
}

// The rows in view are filled anew when the list is laid out next.
void List::refill()
{
    for (Row& r : _rows) r.item = NONE;
    sizeChanged();
}

void List::setItems(std::vector<Record> items)
{
    _items = std::move(items);
    _plan.tile = {};
    _sizes.assign(_items.size(), {});
    refill();
    // Has to follow refill(): select() shows every filled row again, and the old index of a row
    // could lie past the end of the new items.
    select(NONE);
}

void List::insertItem(size_t index, Record item)
{
    index = std::min(index, _items.size());
    _items.insert(_items.begin() + long(index), std::move(item));
    _sizes.insert(_sizes.begin() + long(index), Point{});
    // The selection stays with its item: if 2 is selected, an insertion at 2 makes it 3. It is
    // still the same item, so no signal is sent.
    if (_selected >= int(index)) ++_selected;
    refill();
}

void List::setItem(size_t index, Record item)
{
    if (index >= _items.size()) return;
    _items[index] = std::move(item);
    _sizes[index] = {};
    refill();
}

void List::removeItem(size_t index)
{
    if (index >= _items.size()) return;
    _items.erase(_items.begin() + long(index));
    _sizes.erase(_sizes.begin() + long(index));
    refill();
    if (_selected == int(index)) return select(NONE);
    if (_selected > int(index)) --_selected;
}

void List::select(int index)
{
    if (index < 0 || size_t(index) >= _items.size() || isHeader(size_t(index))) index = NONE;
    if (_selected == index) return;
    _selected = index;
    for (const Row& r : _rows)
        if (r.item != NONE) _kinds[r.header].show(*r.control, _items[size_t(r.item)], r.item == _selected);
    selectionChanged.dispatch(_selected);
}

void List::onTouch(Control* control, const Touch& touch)
{
    if (!_selectable || !touch.released() || !control->area().contains(touch.on(*control))) return;
    // A control serves different items over time, so its item is looked up at the moment of the
    // touch.
    for (const Row& r : _rows)
        if (r.control == control && r.item != NONE && !r.header) return select(r.item);
}

Control* List::row(size_t index) const
{
    for (const Row& r : _rows)
        if (r.item == int(index)) return r.control;
    return nullptr;
}

void List::scrollToItem(size_t index, double seconds)
{
    if (index >= _items.size()) return;
    // Rows that come into view may be larger than assumed: then the item has moved, and another pass is needed.
    for (int pass = 0; pass < (seconds > 0 ? 1 : 3); ++pass) {
        layOut();
        const size_t line = index / _plan.perLine;
        const bool last = line + 2 == _plan.starts.size();
        const float start = _plan.along(_plan.rim) + _plan.starts[line],
                    end = start + _plan.starts[line + 1] - _plan.starts[line] - (last ? 0 : _plan.lineGap);
        const float page = _plan.along({width(), height()}), at = _plan.along(position());
        // Moves no further than needed: with a page of 300 at position 0, an item from 400 to 450
        // leads to 150. An item longer than the page is shown from its start, as min() has the
        // last word.
        scrollTo(_plan.point(_plan.across(position()), std::min(start, std::max(at, end - page))), seconds);
    }
}

Point List::measured(size_t index) const
{
    const Kind& kind = _kinds[isHeader(index)];
    auto& ruler = kind.ruler;
    if (!ruler) ruler = kind.make();
    // Drops the size set for the previous item. The breadth must be in place before layOut(), as a
    // row that wraps gets its height from it.
    ruler->setNaturalSize();
    if (_plan.breadth > 0 && !_plan.tiled) {
        if (_plan.down)
            ruler->setWidth(_plan.breadth);
        else
            ruler->setHeight(_plan.breadth);
    }
    kind.show(*ruler, _items[index], false);
    ruler->layOut();
    return {ruler->width(), ruler->height()};
}

void List::plan() const
{
    const Layout& l = layout();
    const Layout::Kind kind = l.kind;
    Plan& p = _plan;
    p.down = kind != Layout::ROW && kind != Layout::TILED_COLUMNS;
    p.tiled = kind == Layout::TILED_ROWS || kind == Layout::TILED_COLUMNS;
    p.rim = {l.padding.left, l.padding.top};
    const float rowGap = l.rowGap < 0 ? l.gap : l.rowGap;
    p.tileGap = kind == Layout::TILED_COLUMNS ? rowGap : l.gap;
    p.lineGap = kind == Layout::TILED_ROWS ? rowGap : l.gap;

    float breadth = 0;
    if (p.down && hasOwnWidth()) breadth = width() - l.padding.left - l.padding.right;
    if (!p.down && hasOwnHeight()) breadth = height() - l.padding.top - l.padding.bottom;
    // Rows can wrap differently at another breadth, so everything measured at the old one is
    // forgotten.
    if (p.breadth != breadth) {
        p.breadth = breadth;
        p.tile = {};
        _sizes.assign(_items.size(), {});
    }
    const size_t count = _items.size();
    if (count && p.tile == Point{}) p.tile = measured(0);

    const float tile = p.across(p.tile) + p.tileGap;
    // A breadth of 320 with tiles of 100 and a gap of 10 fits 330 / 110 = 3 tiles. Without a
    // breadth, all of them go into one line.
    const size_t fitting = breadth > 0 && tile > 0 ? size_t((breadth + p.tileGap) / tile) : count;
    p.perLine = p.tiled ? std::max<size_t>(1, l.perLine ? l.perLine : fitting) : 1;
    const size_t lines = (count + p.perLine - 1) / p.perLine;
    p.starts.resize(lines + 1);
    float at = 0;
    for (size_t i = 0; i < lines; ++i) {
        p.starts[i] = at;
        // Without tiles a line is one item, so `i` is an index into _sizes too. A row measured as
        // 40 and one assumed as 30, with a gap of 5, give starts of 0 and 45 and an end of 75.
        const float known = p.tiled ? 0 : p.along(_sizes[i]);
        at += (known > 0 ? known : p.along(p.tile)) + p.lineGap;
    }
    p.starts[lines] = lines ? at - p.lineGap : 0;
}

Point List::measure() const
{
    plan();
    const bool ownLength = _plan.down ? hasOwnHeight() : hasOwnWidth();
    float breadth = _plan.across(_plan.tile);
    if (_plan.tiled) {
        breadth = float(std::min(_plan.perLine, _items.size())) * (breadth + _plan.tileGap) - _plan.tileGap;
    } else if (!ownLength) {
        // Without a length of its own the list is as long as its content, so the rows not yet
        // measured are measured now, and plan() runs again to take in the results.
        for (size_t i = 0; i < _items.size(); ++i) {
            if (_sizes[i] == Point{}) _sizes[i] = measured(i);
            breadth = std::max(breadth, _plan.across(_sizes[i]));
        }
        plan();
    }
    const Padding& rim = layout().padding;
    return _plan.point(std::max(0.f, breadth), _plan.starts.back()) + Point{rim.left + rim.right, rim.top + rim.bottom};
}

List::Range List::inView() const
{
    const auto& starts = _plan.starts;
    if (starts.size() < 2) return {0, 0};
    const float from = _plan.along(position()) - _plan.along(_plan.rim), to = from + _plan.along({width(), height()});
    const auto first = std::upper_bound(starts.begin(), starts.end() - 1, from), end = std::lower_bound(first, starts.end() - 1, to);
    const auto line = [&](auto i) { return size_t(i - starts.begin()); };
    return {(first == starts.begin() ? 0 : line(first) - 1) * _plan.perLine, std::min(line(end) * _plan.perLine, _items.size())};
}

void List::positionChanged()
{
    if (inView() != _filled) sizeChanged();
}

void List::fill(Range range)
{
    _filled = range;
    // Rows out of range are freed first, so that the loop below can reuse them before it makes new
    // ones.
    for (Row& r : _rows)
        if (r.item != NONE && (size_t(r.item) < range.begin || size_t(r.item) >= range.end)) r.item = NONE;
    for (size_t i = range.begin; i < range.end; ++i) {
        if (row(i)) continue;
        const bool header = isHeader(i);
        auto spare = std::ranges::find_if(_rows, [&](const Row& r) { return r.item == NONE && r.header == header; });
        if (spare == _rows.end()) {
            Control* control = add(_kinds[header].make());
            control->touched.add(this, [this, control](const Touch& t) { onTouch(control, t); });
            // insert() invalidates `spare`, so its result takes over.
            spare = _rows.insert(spare, {control, header, NONE});
        }
        spare->item = int(i);
        _kinds[header].show(*spare->control, _items[i], int(i) == _selected);
    }
    for (const Row& r : _rows) r.control->setVisible(r.item != NONE);
}

// Measures the rows in view. True if one has another length than assumed.
bool List::learnLengths()
{
    const Padding& rim = layout().padding;
    bool learned = false;
    for (const Row& r : _rows) {
        if (r.item == NONE || _plan.tiled) continue;
        if (_plan.down)
            r.control->setWidth(width() - rim.left - rim.right);
        else
            r.control->setHeight(height() - rim.top - rim.bottom);
        r.control->layOut();
        const size_t i = size_t(r.item);
        const float length = _plan.along({r.control->width(), r.control->height()}), known = _plan.along(_sizes[i]);
        const float more = length - (known > 0 ? known : _plan.along(_plan.tile));
        _sizes[i] = _plan.point(_plan.across(_sizes[i]), length);
        if (std::abs(more) < 0.01f) continue;
        learned = true;
        // If a row that begins above the scroll position was assumed as 30 and proves to be 50,
        // all that follows it shifts by 20, and follow() is given that difference.
        if (_plan.starts[i] + _plan.along(_plan.rim) < _plan.along(position())) follow(_plan.point(0, more));
    }
    return learned;
}

Point List::placeChildren()
{
    // Corrected lengths move the lines and can bring other rows into view, so the plan and the
    // range are worked out anew. The limit ends this even if lengths keep changing.
    for (int pass = 0; pass < 4; ++pass) {
        plan();
        fill(inView());
        if (!learnLengths()) break;
    }
    const Padding& rim = layout().padding;
    const Point room{width() - rim.left - rim.right, height() - rim.top - rim.bottom};
    const float total = _plan.starts.back();
    // Content longer than the room would give a negative offset, so it begins at 0 and alignment
    // only affects shorter content.
    const float before = std::max(0.f, _plan.down ? aligned(layout().valign, room.y, total) : aligned(layout().align, room.x, total));
    const Point begin = _plan.rim + _plan.point(0, before);
    for (const Row& r : _rows) {
        if (r.item == NONE) continue;
        const size_t line = size_t(r.item) / _plan.perLine, tile = size_t(r.item) % _plan.perLine;
        const Point at = begin + _plan.point(float(tile) * (_plan.across(_plan.tile) + _plan.tileGap), _plan.starts[line]);
        r.control->move(std::round(at.x), std::round(at.y));
    }
    return _plan.point(0, total) + Point{rim.left + rim.right, rim.top + rim.bottom};
}

}
