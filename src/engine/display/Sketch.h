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
Shape rimOf(Shape shape, float width);                 // a line along the outline, with half of `width` on either side

// A colour with an opacity.
struct Ink {
    Colour colour = 0;
    float alpha = 1;
};

// Draws smooth shapes into a bitmap. For small images only, as every shape visits all pixels of its area.
class Sketch
{
public:
    Sketch(int width, int height);

    // Draws the part of the shape that lies in the area. The shape is in the area's own coordinates. Its ink changes from `top` at the top
    // of the area to `foot` at the bottom. `blur` is the width of the soft outline in pixels.
    void draw(const Rect& area, const Shape& shape, Ink top, Ink foot, float blur = 1);
    void draw(const Rect& area, const Shape& shape, Ink ink) { draw(area, shape, ink, ink); }

    Bitmap bitmap;
};

}
