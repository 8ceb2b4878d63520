/*
 * Draws smooth shapes on the CPU. The functions build closures that tell a point's signed distance
 * from an outline; Sketch::draw() asks one at the centre of each pixel, turns the distance into
 * coverage and blends the ink over what the bitmap holds. As a shape is just a function, one can
 * wrap another, as rimOf() does.
 */
#include "engine/display/Sketch.h"

namespace engine
{

static float length(Point p)
{
    return std::hypot(p.x, p.y);
}

// Projects `p` onto the line and clamps the result to its ends, which gives strokes() their round
// ends. If `a` and `b` coincide, `part` stays 0 instead of dividing by zero.
static float distanceToLine(Point p, Point a, Point b)
{
    const Point way = b - a, from = p - a;
    const float square = way.x * way.x + way.y * way.y;
    const float part = square > 0 ? std::clamp((from.x * way.x + from.y * way.y) / square, 0.f, 1.f) : 0;
    return length(from - way * part);
}

Shape roundedBox(const Rect& box, float radius)
{
    const Point half{box.width / 2 - radius, box.height / 2 - radius}, middle{box.x + box.width / 2, box.y + box.height / 2};
    return [=](Point p) {
        // Measures from an inner box that is smaller by the radius. For a box of 20 by 10 at 0,0
        // with radius 2, `half` is 8,3. The point 21,5 gives d = 3,-3, so 3 + 0 - 2 = 1 outside;
        // the middle gives 0 - 3 - 2 = -5.
        const Point d{std::abs(p.x - middle.x) - half.x, std::abs(p.y - middle.y) - half.y};
        return length(larger(d, {})) + std::min(std::max(d.x, d.y), 0.f) - radius;
    };
}

Shape polygon(std::vector<Point> corners)
{
    return [corners = std::move(corners)](Point p) {
        float distance = 1e9f;
        bool within = false;
        for (size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
            const Point a = corners[before], b = corners[i];
            distance = std::min(distance, distanceToLine(p, a, b));
            // Counts the edges that a ray to the right of `p` crosses: an odd number means within.
            // Comparing both ends in the same way counts a shared corner once and skips level
            // edges, whose height of 0 would be a divisor.
            if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) within = !within;
        }
        return within ? -distance : distance;
    };
}

Shape strokes(std::vector<Point> points, float width)
{
    return [points = std::move(points), width](Point p) {
        float distance = 1e9f;
        for (size_t i = 1; i < points.size(); ++i) distance = std::min(distance, distanceToLine(p, points[i - 1], points[i]));
        return distance - width / 2;
    };
}

Shape rimOf(Shape shape, float width)
{
    return [shape = std::move(shape), width](Point p) { return std::abs(shape(p)) - width / 2; };
}

Sketch::Sketch(int width, int height) : bitmap{width, height, std::vector<uint8_t>(size_t(width * height) * 4)} {}

void Sketch::draw(const Rect& area, const Shape& shape, Ink top, Ink foot, float blur)
{
    // Only the loop is cut to the bitmap. Points are still measured from `area`, so a shape that
    // hangs over the edge keeps its place.
    const Rect room = area.cut({0, 0, float(bitmap.width), float(bitmap.height)});
    for (int y = int(room.y); y < int(room.bottom()); ++y)
        for (int x = int(room.x); x < int(room.right()); ++x) {
            const Point at{float(x) + .5f - area.x, float(y) + .5f - area.y};
            // With a blur of 1, a distance of -0.5 or less covers the pixel fully, 0 covers half
            // of it, and 0.5 or more nothing.
            const float covered = std::clamp(.5f - shape(at) / blur, 0.f, 1.f), down = at.y / area.height;
            const float alpha = covered * std::lerp(top.alpha, foot.alpha, down);
            if (alpha <= 0) continue;
            uint8_t* pixel = &bitmap.pixels[size_t(y * bitmap.width + x) * 4];
            for (int i = 0; i < 4; ++i) {
                const int shift = 16 - 8 * i;
                // The opacity blends like a colour of 255, which keeps the pixels premultiplied.
                // It must be chosen before any shift, as `shift` is -8 there.
                const float ink = i == 3 ? 255 : std::lerp(float(top.colour >> shift & 255), float(foot.colour >> shift & 255), down);
                pixel[i] = uint8_t(std::lround(ink * alpha + float(pixel[i]) * (1 - alpha)));
            }
        }
}

}
