#pragma once
#include "engine/display/Painter.h"

#include <functional>

namespace engine
{

// A shape as a signed distance: how far a point lies outside the outline, below 0 inside.
using Shape = std::function<float(Point)>;

Shape roundedBox(const Rect& box, float radius);
Shape polygon(std::vector<Point> corners);
Shape strokes(std::vector<Point> points, float width); // a line from point to point, with round ends
Shape rimOf(Shape shape, float width);                 // along its outline, half of it on either side

// A colour with an opacity.
struct Ink {
    Colour colour = 0;
    float alpha = 1;
};

// Draws smooth shapes into a bitmap. For small pictures made at the start: every shape visits all pixels of its area.
class Sketch
{
public:
    Sketch(int width, int height);

    // Within the area, in the area's own coordinates, fading from the top of the area to its foot. `blur` softens the outline.
    void draw(const Rect& area, const Shape& shape, Ink top, Ink foot, float blur = 1);
    void draw(const Rect& area, const Shape& shape, Ink ink) { draw(area, shape, ink, ink); }

    Bitmap bitmap;
};

}
