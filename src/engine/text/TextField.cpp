/*
 * Shows a text whose layout is made only when it is needed. Setters that change something drop the
 * layout and report a new size; the next question about the size, or the next drawing, makes it
 * again through laidOut(). The text is kept as it was set, with its markup, and is read anew for
 * each layout and each plainText().
 */
#include "engine/text/TextField.h"

#include "engine/base/Utf8.h"
#include "engine/text/TextDrawing.h"
#include "engine/text/TextLayout.h"

#include <optional>

namespace engine
{

struct TextField::Inner {
    std::string text;
    const StyleSheet* sheet = nullptr; // of the HTML; null for plain text
    TextStyle style;
    float wrapWidth = 0;
    Point size; // as set; 0: that of the text
    std::optional<TextLayout> layout;
    TextDrawing drawing;

    RichText rich() const { return sheet ? RichText::html(text, style, *sheet) : RichText::plain(text, style); }

    const TextLayout& laidOut()
    {
        if (!layout) {
            layout.emplace(rich(), wrapWidth);
            // The drawing compares only scale, room and cache generation, which may all be the
            // same for the new layout, so it has to be told.
            drawing.forget();
        }
        return *layout;
    }
};

TextField::TextField(const TextStyle& style) : _inner(std::make_unique<Inner>())
{
    _inner->style = style;
}

TextField::~TextField() = default;

const std::string& TextField::text() const
{
    return _inner->text;
}

void TextField::setText(std::string text)
{
    set(std::move(text), nullptr);
}

void TextField::setHtml(std::string html, const StyleSheet& sheet)
{
    set(std::move(html), &sheet);
}

void TextField::set(std::string text, const StyleSheet* sheet)
{
    // Sheets are compared by address, so a change of the content of the same sheet does not count
    // as a new one.
    if (_inner->text == text && _inner->sheet == sheet) return;
    _inner->text = std::move(text);
    _inner->sheet = sheet;
    layoutChanged();
}

void TextField::layoutChanged()
{
    _inner->layout.reset();
    sizeChanged();
}

std::string TextField::plainText() const
{
    return toUtf8(_inner->rich().text);
}

const TextStyle& TextField::style() const
{
    return _inner->style;
}

void TextField::setStyle(const TextStyle& style)
{
    if (_inner->style == style) return;
    _inner->style = style;
    layoutChanged();
}

float TextField::wrapWidth() const
{
    return _inner->wrapWidth;
}

void TextField::setWrapWidth(float width)
{
    if (_inner->wrapWidth == width) return;
    _inner->wrapWidth = width;
    layoutChanged();
}

Point TextField::textSize() const
{
    return _inner->laidOut().size;
}

Rect TextField::area() const
{
    const Point set = _inner->size;
    // The text is laid out only if a side is not set. With a width of 200 and a height of 0, the
    // area is 200 wide and as high as the text.
    const Point text = set.x > 0 && set.y > 0 ? set : textSize();
    return {0, 0, set.x > 0 ? set.x : text.x, set.y > 0 ? set.y : text.y};
}

void TextField::setSize(float width, float height)
{
    if (_inner->size == Point{width, height}) return;
    _inner->size = {width, height};
    sizeChanged();
}

void TextField::draw(Painter& painter, const Look& look)
{
    // Asks for another frame while the glyphs are stretched, so that they become sharp when the
    // scale has settled.
    if (!_inner->drawing.draw(painter, look, _inner->laidOut(), area().width)) changed();
}

}
