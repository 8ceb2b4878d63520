#pragma once
#include "engine/display/Geometry.h"

namespace engine
{

class Container;

struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
};

// Where something of the size begins within the room.
template<class A> // Align or VAlign
float aligned(A align, float room, float size)
{
    return float(int(align)) * (room - size) / 2;
}

// How a container places its children.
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
    Align align = Align::LEFT; // of all children together, and of each one in its cell
    VAlign valign = VAlign::TOP;
    float rowGap = -1;  // between the rows of tiles; below 0: the same as `gap`
    size_t perLine = 0; // tiles in a row (or column); 0: as many as there is room for
    bool operator==(const Layout&) const = default;

    // Places the children, except those that are not inLayout(), in a container of the given size (0: as large as they need), and returns
    // the size that they need. Without `move` it only measures. Hidden children keep their place.
    Point place(const Container& box, Point size, bool move) const;
};

}
