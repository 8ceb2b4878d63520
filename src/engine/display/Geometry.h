#pragma once
#include <algorithm>
#include <array>
#include <cmath>

namespace engine
{

enum class Align { LEFT, CENTRE, RIGHT };
enum class VAlign { TOP, MIDDLE, BOTTOM };

struct Point {
    float x = 0, y = 0;
    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
    bool operator==(const Point&) const = default;
};

inline Point larger(Point a, Point b) // the larger x and the larger y
{
    return {std::max(a.x, b.x), std::max(a.y, b.y)};
}

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float right() const { return x + width; }
    float bottom() const { return y + height; }
    bool empty() const { return !(width > 0 && height > 0); }
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    Rect cut(const Rect& o) const // the common part, empty if there is none
    {
        const float l = std::max(x, o.x), t = std::max(y, o.y);
        return {l, t, std::max(0.f, std::min(right(), o.right()) - l), std::max(0.f, std::min(bottom(), o.bottom()) - t)};
    }
    Rect join(const Rect& o) const // the smallest rectangle around both; empty ones are ignored
    {
        if (empty()) return o;
        if (o.empty()) return *this;
        const float l = std::min(x, o.x), t = std::min(y, o.y);
        return {l, t, std::max(right(), o.right()) - l, std::max(bottom(), o.bottom()) - t};
    }
    bool operator==(const Rect&) const = default;
};

// Rotates, scales and moves points: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static Matrix moved(Point by) { return {1, 0, 0, 1, by.x, by.y}; }

    Point operator*(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Matrix operator*(const Matrix& m) const // first `m`, then this
    {
        return {a * m.a + c * m.b, b * m.a + d * m.b,        a * m.c + c * m.d,
                b * m.c + d * m.d, a * m.tx + c * m.ty + tx, b * m.tx + d * m.ty + ty};
    }
    Rect operator*(const Rect& r) const // the upright rectangle around the rotated one
    {
        const Point p = *this * Point{r.x, r.y}, q = *this * Point{r.right(), r.y}, s = *this * Point{r.x, r.bottom()},
                    t = *this * Point{r.right(), r.bottom()};
        const auto [l, right] = std::minmax({p.x, q.x, s.x, t.x});
        const auto [top, bottom] = std::minmax({p.y, q.y, s.y, t.y});
        return {l, top, right - l, bottom - top};
    }
    // If the matrix cannot be inverted, as with a scale of 0, the result maps every point to the origin.
    Matrix inverse() const
    {
        const float det = a * d - b * c;
        if (std::abs(det) < 1e-12f) return {0, 0, 0, 0, 0, 0};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
    bool operator==(const Matrix&) const = default;
};

// A rotation out of the screen's plane, seen in perspective: the rows of a 3 by 3 matrix that is applied to (x, y, 1).
struct Projection {
    std::array<float, 9> m{1, 0, 0, 0, 1, 0, 0, 0, 1};

    Projection() = default;
    explicit Projection(const std::array<float, 9>& rows) : m(rows) {}
    explicit Projection(const Matrix& t) : m{t.a, t.c, t.tx, t.b, t.d, t.ty, 0, 0, 1} {}
    // Rotated by the angles about the x and y axes through the point, looked at from `distance` in front of it.
    static Projection rotated(float aboutX, float aboutY, Point centre, float distance = 1000)
    {
        const float sx = std::sin(aboutX), cx = std::cos(aboutX), sy = std::sin(aboutY), cy = std::cos(aboutY);
        // Depth of a point grows with -sy x + sx cy y; dividing by 1 + depth / distance gives the perspective.
        const Projection rotation(std::array<float, 9>{cy, sx * sy, 0, 0, cx, 0, -sy / distance, sx * cy / distance, 1});
        return Projection(Matrix::moved(centre)) * rotation * Projection(Matrix::moved(centre * -1));
    }
    Projection operator*(const Projection& o) const // first `o`, then this
    {
        Projection r;
        for (size_t row = 0; row < 3; ++row)
            for (size_t col = 0; col < 3; ++col)
                r.m[row * 3 + col] = m[row * 3] * o.m[col] + m[row * 3 + 1] * o.m[3 + col] + m[row * 3 + 2] * o.m[6 + col];
        return r;
    }
    // x, y and the weight that both are still to be divided by
    std::array<float, 3> operator*(Point p) const
    {
        return {m[0] * p.x + m[1] * p.y + m[2], m[3] * p.x + m[4] * p.y + m[5], m[6] * p.x + m[7] * p.y + m[8]};
    }
};

}
