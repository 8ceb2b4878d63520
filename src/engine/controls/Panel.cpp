/*
 * Lays out a panel from a header strip and a body below it. measure() adds up what the parts need,
 * and arrange() shares out the final size among them. The title lives in the middle place of the
 * header, so the header has to be constructed before it.
 */
#include "engine/controls/Panel.h"

#include "engine/controls/Label.h"

namespace engine
{

Header::Header(Themed themed) : left(make<Box>()), middle(make<Box>()), right(make<Box>())
{
    setGap(0);
    Theme::apply(*this, themed);
}

void Header::setGap(float gap)
{
    _gap = gap;
    for (Box* place : {left, middle, right}) place->setLayout({.kind = Layout::ROW, .gap = gap, .valign = VAlign::MIDDLE});
}

// The middle stays in the middle, so both sides need as much room as the wider one.
Point Header::measure() const
{
    const float side = std::max(left->width(), right->width());
    const float height = std::max({left->height(), middle->height(), right->height()});
    // With sides of 50 and 80, a gap of 10 and a middle of 200, the width is 200 + 2 * 90 = 380.
    // If both sides are empty, the gaps fall away too.
    return larger({middle->width() + (side ? 2 * (side + _gap) : 0), height}, backgroundSize());
}

void Header::arrange()
{
    Control::arrange();
    const auto put = [&](Box* place, Align align) {
        place->move(std::round(aligned(align, width(), place->width())), std::round((height() - place->height()) / 2));
    };
    put(left, Align::LEFT);
    put(middle, Align::CENTRE);
    put(right, Align::RIGHT);
}

Panel::Panel(const std::string& caption, Themed themed)
    : header(make<Header>(themed)), title(header->middle->make<Label>(caption, themed)), body(make<Box>())
{
    title->setVisible(!caption.empty());
    // Hidden children keep their place in a layout, so an empty title has to leave the layout as
    // well.
    title->setInLayout(!caption.empty());
    Theme::apply(*this, themed);
}

void Panel::setPadding(const Padding& padding, float gap)
{
    _padding = padding;
    _gap = gap;
    sizeChanged();
}

Point Panel::measure() const
{
    const Point rim{_padding.left + _padding.right, _padding.top + _padding.bottom + _gap};
    // arrange() sets the body's size, so the natural size is asked for here instead of the size
    // last set.
    const Point content{std::max(header->naturalSize().x, body->naturalSize().x), header->height() + body->naturalSize().y};
    return larger(content + rim, backgroundSize());
}

void Panel::arrange()
{
    Control::arrange();
    const float inside = width() - _padding.left - _padding.right, top = _padding.top + header->height() + _gap;
    header->setWidth(inside);
    header->move(_padding.left, _padding.top);
    body->move(_padding.left, top);
    body->setSize(inside, std::max(0.f, height() - top - _padding.bottom));
}

}
