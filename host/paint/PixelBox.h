#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

#include "stage/Geometry.h"

namespace paint {

// Whole pixels, right and bottom excluded.
struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;

    // All pixels that the rectangle touches within a frame.
    static PixelBox around(const stage::Rect& r, const PixelBox& frame) {
        if (r.empty() || !(r.left() < frame.right && r.right() > frame.left && r.top() < frame.bottom &&
                           r.bottom() > frame.top))
            return {};
        return {int(std::floor(std::max(r.left(), double(frame.left)))),
                int(std::floor(std::max(r.top(), double(frame.top)))),
                int(std::ceil(std::min(r.right(), double(frame.right)))),
                int(std::ceil(std::min(r.bottom(), double(frame.bottom))))};
    }

    int width() const { return right - left; }
    int height() const { return bottom - top; }
    bool empty() const { return right <= left || bottom <= top; }
    double area() const { return empty() ? 0 : double(width()) * height(); }
    bool meets(const PixelBox& o) const {
        return left < o.right && o.left < right && top < o.bottom && o.top < bottom;
    }
    bool contains(const PixelBox& o) const {
        return o.empty() || (left <= o.left && top <= o.top && right >= o.right && bottom >= o.bottom);
    }
    PixelBox with(const PixelBox& o) const {
        if (empty()) return o;
        if (o.empty()) return *this;
        return {std::min(left, o.left), std::min(top, o.top), std::max(right, o.right),
                std::max(bottom, o.bottom)};
    }
    PixelBox within(const PixelBox& o) const {
        const PixelBox both{std::max(left, o.left), std::max(top, o.top), std::min(right, o.right),
                            std::min(bottom, o.bottom)};
        return both.empty() ? PixelBox{} : both;
    }
    stage::Rect rect() const { return {double(left), double(top), double(width()), double(height())}; }
    bool operator==(const PixelBox&) const = default;
};

// A few boxes that together cover all that was added, and seldom much more. They may overlap: what is painted
// twice looks the same.
class PixelBoxes {
  public:
    void add(PixelBox box);
    void clear() { boxes_.clear(); }
    bool meet(const PixelBox& box) const {
        return std::any_of(boxes_.begin(), boxes_.end(), [&](const PixelBox& b) { return b.meets(box); });
    }
    const std::vector<PixelBox>& boxes() const { return boxes_; }

  private:
    std::vector<PixelBox> boxes_;
};

}  // namespace paint
