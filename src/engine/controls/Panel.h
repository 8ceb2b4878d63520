#pragma once
#include "engine/controls/Box.h"
#include "engine/controls/Theme.h"

namespace engine
{

class Label;

// A strip with places for controls at its left, in its middle and at its right.
class Header : public Control
{
public:
    explicit Header(Themed themed = THEMED);

    Box* const left;
    Box* const middle;
    Box* const right;

    void setGap(float gap); // between the controls of each place, and between the places

protected:
    Point measure() const override;
    void arrange() override;

private:
    float _gap = 0;
};

// A framed part of a screen: a header, with a title in its middle if there is one, and a body below it.
class Panel : public Control
{
public:
    explicit Panel(const std::string& title = {}, Themed themed = THEMED);

    Header* const header;
    Label* const title;
    Box* const body; // fills the panel below the header

    void setPadding(const Padding& padding, float gap); // the gap: between header and body

protected:
    Point measure() const override;
    void arrange() override;

private:
    Padding _padding;
    float _gap = 0;
};

}
