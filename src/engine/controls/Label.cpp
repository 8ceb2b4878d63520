/*
 * Shows a text inside paddings over a background, leaving wrapping and drawing of the text to one
 * TextField part. A text passes through the format into the field, which holds it from then on.
 * forgetSize() has to give the field its wrap width before measure() reads the text size;
 * arrange() then fits the field into what the paddings leave.
 */
#include "engine/controls/Label.h"

#include "engine/text/TextField.h"

namespace engine
{

Label::Label(std::string text, Themed themed)
{
    replacePart(_field, std::make_unique<TextField>());
    Theme::apply(*this, themed);
    setText(std::move(text));
}

Label::~Label() = default;

const std::string& Label::text() const
{
    return _field->text();
}

void Label::setText(std::string text)
{
    _format.show(*_field, std::move(text));
}

std::string Label::plainText() const
{
    return _field->plainText();
}

void Label::setFormat(const TextFormat& format)
{
    _format = format;
    // setText() takes its string by value, so the field's text is copied before the field is
    // written to.
    setText(text());
}

void Label::setPadding(const Padding& padding)
{
    if (_padding == padding) return;
    _padding = padding;
    sizeChanged();
}

void Label::setWordWrap(bool wrap)
{
    if (_wordWrap == wrap) return;
    _wordWrap = wrap;
    sizeChanged();
}

// Wraps the text anew, as measure() needs its lines. They break at the width that was set, never at a measured one, which would itself
// depend on the lines.
void Label::forgetSize()
{
    Control::forgetSize();
    const float room = hasOwnWidth() ? width() : maxWidth();
    // A width of 200 with 10 of padding on both sides wraps at 180, while 0 stands for no
    // wrapping. The floor of 1 keeps a very narrow label from arriving at that 0.
    _field->setWrapWidth(_wordWrap && room < NO_LIMIT ? std::max(1.f, room - _padding.left - _padding.right) : 0);
}

Point Label::measure() const
{
    const Point text = _field->textSize();
    return larger({text.x + _padding.left + _padding.right, text.y + _padding.top + _padding.bottom}, backgroundSize());
}

void Label::arrange()
{
    Control::arrange();
    _field->move(_padding.left, _padding.top);
    _field->setSize(std::max(1.f, width() - _padding.left - _padding.right), std::max(1.f, height() - _padding.top - _padding.bottom));
}

void Label::drawContent(Painter& painter, const Look& look)
{
    drawPart(background(), painter, look);
    drawPart(_field.get(), painter, look);
    Container::drawContent(painter, look);
}

}
