#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Layout.h"

namespace engine
{

// The plain container control: a background, a layout, clipping.
class Box : public Control
{
public:
    const Layout& layout() const { return _layout; }
    void setLayout(const Layout& layout);
    void setClipped(bool clipped); // to its size

protected:
    Point measure() const override;
    void arrange() override;
    virtual Point placeChildren(); // gives the room that the layout needs, padding included
    Point contentSize() const { return _contentSize; }

private:
    Layout _layout;
    Point _contentSize; // what placeChildren() last gave
    bool _clipped = false;
};

}
