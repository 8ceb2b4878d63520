#include "engine/controls/ProgressBar.h"

#include "engine/display/Image.h"

namespace engine
{

ProgressBar::ProgressBar(Themed themed)
{
    Theme::apply(*this, themed);
}

void ProgressBar::setValue(double value)
{
    if (_range.set(value)) placeFill();
}

void ProgressBar::setFill(std::unique_ptr<DisplayObject> fill)
{
    replacePart(_fill, std::move(fill));
}

void ProgressBar::setFill(Colour colour)
{
    setFill(std::make_unique<Quad>(1, 1, colour));
}

void ProgressBar::setInsets(const Padding& insets)
{
    _insets = insets;
    placeFill();
}

void ProgressBar::placeFill()
{
    if (!_fill) return;
    const float room = width() - _insets.left - _insets.right, length = room * _range.part();
    _filling = true;
    _fill->setVisible(length > 0);
    _fill->move(_insets.left, _insets.top);
    if (length > 0) _fill->setSize(length, height() - _insets.top - _insets.bottom);
    if (auto* parts = dynamic_cast<Container*>(_fill.get())) parts->layOut(); // needed here, as sizeChanged() requests no layout meanwhile
    _filling = false;
}

void ProgressBar::arrange()
{
    Control::arrange();
    placeFill();
}

// While placeFill() resizes the fill, the bar keeps its own size: it needs a new frame, but no new layout.
void ProgressBar::sizeChanged()
{
    if (_filling)
        changed();
    else
        Control::sizeChanged();
}

void ProgressBar::drawContent(Painter& painter, const Look& look)
{
    drawPart(background(), painter, look);
    drawPart(_fill.get(), painter, look);
    Container::drawContent(painter, look);
}

}
