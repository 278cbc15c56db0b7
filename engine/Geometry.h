// Points are surface pixels: x to the right, y up. Rectangles inside textures measure y from the top instead.
#pragma once
#include "engine/Std.h"

namespace engine {

// Serves for places as well as for distances and directions. Comparison is exact, so two
// calculated points may differ by rounding alone.
struct Point {
    float x = 0, y = 0;
    constexpr Point() = default;
    constexpr Point(float x, float y) : x(x), y(y) {}
    constexpr bool operator==(const Point&) const = default;
    constexpr Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    constexpr Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    constexpr Point operator*(float f) const { return {x * f, y * f}; }
    constexpr Point operator/(float f) const { return {x / f, y / f}; }
    constexpr Point operator-() const { return {-x, -y}; }
    Point& operator+=(Point o) { return *this = *this + o; }
    Point& operator-=(Point o) { return *this = *this - o; }
    float length() const { return std::sqrt(x * x + y * y); }
    float distance(Point o) const { return (*this - o).length(); }
};

struct Size {
    float width = 0, height = 0;
    constexpr Size() = default;
    constexpr Size(float width, float height) : width(width), height(height) {}
    constexpr bool operator==(const Size&) const = default;
    constexpr Size operator*(float f) const { return {width * f, height * f}; }
    constexpr Size operator/(float f) const { return {width / f, height / f}; }
};

// Sizes are expected not to be negative: with a width of -5, minX() exceeds maxX() and contains()
// finds no point.
struct Rect {
    Point origin;
    Size size;
    constexpr Rect() = default;
    constexpr Rect(float x, float y, float width, float height) : origin(x, y), size(width, height) {}
    constexpr Rect(Point origin, Size size) : origin(origin), size(size) {}
    constexpr bool operator==(const Rect&) const = default;
    constexpr float minX() const { return origin.x; }
    constexpr float maxX() const { return origin.x + size.width; }
    constexpr float midX() const { return origin.x + size.width / 2; }
    constexpr float minY() const { return origin.y; }
    constexpr float maxY() const { return origin.y + size.height; }
    constexpr float midY() const { return origin.y + size.height / 2; }
    // Points on the edges are inside.
    constexpr bool contains(Point p) const { return p.x >= minX() && p.x <= maxX() && p.y >= minY() && p.y <= maxY(); }
    // Touching is enough: a rectangle that ends at x = 10 meets one that begins there, if their
    // heights meet too.
    constexpr bool intersects(const Rect& o) const {
        return maxX() >= o.minX() && o.maxX() >= minX() && maxY() >= o.minY() && o.maxY() >= minY();
    }
};

// A transformed rectangle: its origin and the two sides that begin there.
struct Parallelogram {
    Point origin, right, up;
    Rect box() const {
        // A side that points left or down moves the corner. With the origin (20, 20), right (0,
        // 10) and up (-5, 0), `low` is (-5, 0), and the box begins at (15, 20) with the size 5 x
        // 10.
        const Point low(std::min(right.x, 0.f) + std::min(up.x, 0.f), std::min(right.y, 0.f) + std::min(up.y, 0.f));
        return {origin + low, {std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)}};
    }
};

struct Color {
    u8 r = 255, g = 255, b = 255;
    constexpr Color() = default;
    constexpr Color(u8 r, u8 g, u8 b) : r(r), g(g), b(b) {}
    constexpr bool operator==(const Color&) const = default;
};

struct ColorF {
    float r = 1, g = 1, b = 1, a = 1;
};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Affine {
    // The defaults change nothing: x' = x and y' = y.
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    constexpr bool operator==(const Affine&) const = default;
    constexpr Point operator()(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The order matters: a move by 10 times a scaling by 2 takes x = 3 to 16, the reverse product
    // takes it to 26.
    constexpr Affine operator*(const Affine& i) const {  // first `i`, then this transform
        return {a * i.a + c * i.b, b * i.a + d * i.b,        a * i.c + c * i.d,
                b * i.c + d * i.d, a * i.tx + c * i.ty + tx, b * i.tx + d * i.ty + ty};
    }
    Affine inverse() const;  // all zero for a flat transform (scale 0)
    // Worth asking before inverse(), whose all-zero result would take each point to (0, 0).
    constexpr bool isFlat() const { return a * d == b * c; }
    // Only the origin is moved by tx and ty; the sides are directions, which are just turned and
    // scaled.
    constexpr Parallelogram span(const Rect& r) const {
        return {(*this)(r.origin), Point(a, b) * r.size.width, Point(c, d) * r.size.height};
    }
    // For a turned rectangle the box is larger: a square of 10 turned by 45 degrees gets one of
    // about 14.1, so points in the box may lie outside the square.
    Rect operator()(const Rect& r) const { return span(r).box(); }  // the box around the transformed rectangle
};

}  // namespace engine
