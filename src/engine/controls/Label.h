#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Layout.h"
#include "engine/controls/TextFormat.h"
#include "engine/controls/Theme.h"

namespace engine
{

class TextField;

// A text with a background, paddings and word wrap.
class Label : public Control
{
public:
    explicit Label(std::string text = {}, Themed themed = THEMED);
    ~Label() override;

    const std::string& text() const; // as it was set, markup included
    void setText(std::string text);
    std::string plainText() const; // what a reader sees

    const TextFormat& format() const { return _format; }
    void setFormat(const TextFormat& format);
    void setPadding(const Padding& padding);
    void setWordWrap(bool wrap); // at the width that was set, or else at the maximum width

protected:
    Point measure() const override;
    void arrange() override;
    void forgetSize() override;
    void drawContent(Painter& painter, const Look& look) override;

private:
    std::unique_ptr<TextField> _field;
    TextFormat _format;
    Padding _padding;
    bool _wordWrap = false;
};

}
