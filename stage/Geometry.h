#pragma once

#include <cstdint>

namespace stage {

struct Point {
    double x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    double left() const { return x; }
    double top() const { return y; }
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point centre() const { return {x + width / 2, y + height / 2}; }
    bool empty() const { return width <= 0 && height <= 0; }
    bool contains(Point p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < bottom(); }
    bool meets(const Rect& other) const {
        return x < other.right() && other.x < right() && y < other.bottom() && other.y < bottom();
    }
    bool operator==(const Rect&) const = default;
};

Rect unite(const Rect& a, const Rect& b);  // an empty rectangle adds nothing
// The tight box around a cubic curve with the control points a and b.
Rect curveBounds(Point from, Point a, Point b, Point to);

// x' = a x + c y + tx, y' = b x + d y + ty
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect apply(const Rect& r) const;              // the upright box around the turned one
    Matrix operator*(const Matrix& inner) const;  // inner first, then this
    Matrix inverse() const;                       // all zero when there is none
    bool operator==(const Matrix&) const = default;
};

// 0xRRGGBBAA
using Colour = uint32_t;

}  // namespace stage
