/*
 * Finds the boxes around curves and turned rectangles, and combines and inverts matrices.
 * curveBounds measures each direction by itself through reach, which looks at the ends and at the
 * points where the curve turns back.
 */
#include "stage/Geometry.h"

#include <algorithm>
#include <cmath>

namespace stage {

namespace {

struct Span {
    double low, high;
};

// How far a cubic curve reaches in one direction.
Span reach(double from, double a, double b, double to) {
    auto [low, high] = std::minmax({from, to});
    // A curve never leaves the range of its four points, so here the ends alone decide.
    if (std::min(a, b) >= low && std::max(a, b) <= high) return {low, high};
    // It turns back where its derivative p t² + 2 q t + r is zero.
    const double p = to - from + 3 * (a - b), q = from - 2 * a + b, r = a - from;
    const double inner = q * q - p * r;
    if (inner < 0) return {low, high};
    // Both terms have the same sign, so no digits cancel out; the two solutions are then s / p and
    // r / s.
    const double s = -(q + (q < 0 ? -1 : 1) * std::sqrt(inner));
    for (double t : {s / p, r / s}) {
        // Written this way round, it also drops the NaN or infinity that a zero p or s gives. For
        // 0, 1, 1, 0, p is 0 and s is 2, so only t = 0.5 remains and the curve reaches 0.75.
        if (!(t > 0 && t < 1)) continue;
        const double u = 1 - t, value = u * u * u * from + 3 * u * t * (u * a + t * b) + t * t * t * to;
        low = std::min(low, value), high = std::max(high, value);
    }
    return {low, high};
}

}  // namespace

Rect curveBounds(Point from, Point a, Point b, Point to) {
    const Span x = reach(from.x, a.x, b.x, to.x), y = reach(from.y, a.y, b.y, to.y);
    return {x.low, y.low, x.high - x.low, y.high - y.low};
}

Rect unite(const Rect& a, const Rect& b) {
    // Only a box with neither width nor height is empty, so a flat line still counts.
    if (a.empty()) return b;
    if (b.empty()) return a;
    const double x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.right(), b.right()) - x, std::max(a.bottom(), b.bottom()) - y};
}

Rect Matrix::apply(const Rect& r) const {
    // Each product is smallest and largest at an edge, so the four sums need no corners. A quarter
    // turn with b = 1 and c = -1 makes a box 4 by 2 at 0, 0 into one 2 by 4 at -2, 0.
    const auto [left, right] = std::minmax({a * r.left(), a * r.right()});
    const auto [slantLeft, slantRight] = std::minmax({c * r.top(), c * r.bottom()});
    const auto [top, bottom] = std::minmax({d * r.top(), d * r.bottom()});
    const auto [slantTop, slantBottom] = std::minmax({b * r.left(), b * r.right()});
    return {left + slantLeft + tx, top + slantTop + ty, (right - left) + (slantRight - slantLeft),
            (bottom - top) + (slantBottom - slantTop)};
}

Matrix Matrix::operator*(const Matrix& inner) const {
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
}

Matrix Matrix::inverse() const {
    const double area = a * d - b * c;
    // The second test catches an area so small that dividing by it overflows.
    if (area == 0 || !std::isfinite(1 / area)) return {0, 0, 0, 0, 0, 0};
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

}  // namespace stage
