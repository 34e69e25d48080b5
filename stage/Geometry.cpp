#include "stage/Geometry.h"

#include <algorithm>
#include <cmath>

namespace stage {

Rect unite(const Rect& a, const Rect& b) {
    if (a.empty()) return b;
    if (b.empty()) return a;
    const double x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.right(), b.right()) - x, std::max(a.bottom(), b.bottom()) - y};
}

Rect Matrix::apply(const Rect& r) const {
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
    if (area == 0 || !std::isfinite(1 / area)) return {0, 0, 0, 0, 0, 0};
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

}  // namespace stage
