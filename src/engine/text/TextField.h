#pragma once
#include "engine/display/DisplayObject.h"
#include "engine/text/TextStyle.h"

#include <memory>

namespace engine
{

// Shows text: plain, or HTML with style classes. It is as large as its text until it is given a size; then the text is aligned within its
// width.
class TextField : public DisplayObject
{
public:
    explicit TextField(const TextStyle& style = {});
    ~TextField() override;

    const std::string& text() const; // as it was set, markup included
    void setText(std::string text);
    // HTML of <p>, <span> and <br>, with classes from the sheet, which must outlive the field. Broken markup is no error.
    void setHtml(std::string html, const StyleSheet& sheet);
    std::string shownText() const override { return plainText(); }
    std::string plainText() const; // what a reader sees

    const TextStyle& style() const; // of plain text, and of HTML outside any known class
    void setStyle(const TextStyle& style);

    // Lines break at this width; 0: only where the text says so.
    float wrapWidth() const;
    void setWrapWidth(float width);

    Rect area() const override;
    Point textSize() const;                           // of the text alone
    void setSize(float width, float height) override; // a width or height of 0: as large as the text
    void draw(Painter& painter, const Look& look) override;

private:
    void set(std::string text, const StyleSheet* sheet);
    void layoutChanged();

    struct Inner;
    std::unique_ptr<Inner> _inner;
};

}
