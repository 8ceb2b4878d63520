#pragma once
#include "engine/controls/Control.h"

namespace engine
{

struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
};

// Where something begins in its room. What is larger begins at the left and top all the same: scrolling shows the rest.
float aligned(Align align, float room, float size);
float aligned(VAlign align, float room, float size);

// How a box places its children.
struct Layout {
    enum Kind {
        NONE,          // each at its own x and y
        ROW,           // side by side
        COLUMN,        // one below the other
        TILED_COLUMNS, // equal cells, filled downwards, then on to the next column
        TILED_ROWS     // equal cells, filled to the right, then on to the next row
    };
    Kind kind = NONE;
    float gap = 0;
    Padding padding = {};
    Align align = Align::LEFT;
    VAlign valign = VAlign::TOP;
    float rowGap = -1; // between the rows of tiles; below 0: the same as `gap`
    bool operator==(const Layout&) const = default;

    // Places the children that take part, in a box of the given size (0: as large as they need), and gives the size they need.
    Point place(const Container& box, Point size, bool move) const;
};

// The plain container control: a background, a layout, clipping.
class Box : public Control
{
public:
    const Layout& layout() const { return _layout; }
    void setLayout(const Layout& layout);
    void setClipped(bool clipped); // to its size

protected:
    virtual Point placeChildren(); // gives the room that they take, padding included
    Point content() const { return _content; }

    Point measure() const override;
    void arrange() override;

private:
    Layout _layout;
    Point _content; // what placeChildren() last gave
    bool _clipped = false;
};

}
