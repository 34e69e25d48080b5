/*
 * Does the painter's arithmetic in whole pixels. Rectangles become boxes, rounded outwards or
 * inwards and clipped to a frame; from then on boxes are united, cut and compared as integers. An
 * empty box may have any corners, so uniting and cutting treat it apart. The two collections
 * differ in whether they may cover more than was added.
 */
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
        // The comparisons are negated as a whole, so that an edge that is not a number gives an
        // empty box too.
        if (r.empty() || !(r.left() < frame.right && r.right() > frame.left && r.top() < frame.bottom &&
                           r.bottom() > frame.top))
            return {};
        // Clipped while still doubles, so that a huge rectangle can't overflow an int. Edges at
        // 2.3 and 5.1 give 2 and 6.
        return {int(std::floor(std::max(r.left(), double(frame.left)))),
                int(std::floor(std::max(r.top(), double(frame.top)))),
                int(std::ceil(std::min(r.right(), double(frame.right)))),
                int(std::ceil(std::min(r.bottom(), double(frame.bottom))))};
    }

    // Only those that lie wholly in the rectangle.
    static PixelBox inside(const stage::Rect& r, const PixelBox& frame) {
        const PixelBox outer = around(r, frame);
        if (outer.empty()) return {};
        // An edge moves in by one where rounding had moved it out: 2.3 to 5.1 gives 3 to 5. An
        // edge clipped by the frame stays. A sliver from 2.3 to 2.8 gives 3 to 2, which counts as
        // empty.
        return PixelBox{outer.left + (outer.left < r.left()), outer.top + (outer.top < r.top()),
                        outer.right - (outer.right > r.right()), outer.bottom - (outer.bottom > r.bottom())};
    }

    int width() const { return right - left; }
    int height() const { return bottom - top; }
    bool empty() const { return right <= left || bottom <= top; }
    // Multiplied as doubles, since the product of two ints could overflow. Without the test, two
    // negative sides would give a positive area.
    double area() const { return empty() ? 0 : double(width()) * height(); }
    bool meets(const PixelBox& o) const {
        return left < o.right && o.left < right && top < o.bottom && o.top < bottom;
    }
    bool contains(const PixelBox& o) const {
        return o.empty() || (left <= o.left && top <= o.top && right >= o.right && bottom >= o.bottom);
    }
    PixelBox with(const PixelBox& o) const {
        // The corners of an empty box must not count, or a default one would stretch the union to
        // the origin.
        if (empty()) return o;
        if (o.empty()) return *this;
        return {std::min(left, o.left), std::min(top, o.top), std::max(right, o.right),
                std::max(bottom, o.bottom)};
    }
    PixelBox within(const PixelBox& o) const {
        const PixelBox both{std::max(left, o.left), std::max(top, o.top), std::min(right, o.right),
                            std::min(bottom, o.bottom)};
        // All empty results become the same box, so that they compare as equal.
        return both.empty() ? PixelBox{} : both;
    }
    // What is left of it behind the other, as one box.
    PixelBox behind(const PixelBox& o) const {
        // Cuts only where the other spans the whole width or height, since otherwise the rest is
        // no box. So it may keep hidden pixels but loses no visible ones. A box from 0 to 10 both
        // ways, behind one that covers its rows 0 to 4, keeps rows 4 to 10; behind one that covers
        // only a corner it stays whole.
        PixelBox seen = *this;
        if (o.left <= left && o.right >= right) {
            if (o.top <= top) seen.top = std::max(top, o.bottom);
            if (o.bottom >= bottom) seen.bottom = std::min(bottom, o.top);
        } else if (o.top <= top && o.bottom >= bottom) {
            if (o.left <= left) seen.left = std::max(left, o.right);
            if (o.right >= right) seen.right = std::min(right, o.left);
        }
        return seen.empty() ? PixelBox{} : seen;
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
    // Each box that was added lies wholly in one of these, since boxes are only replaced by larger
    // ones.
    std::vector<PixelBox> boxes_;
};

// Any set of pixels, exactly, as boxes that don't overlap.
class PixelSet {
  public:
    void add(const PixelBox& box);
    void remove(const PixelBox& box);
    bool meets(const PixelBox& box) const {
        return std::any_of(boxes_.begin(), boxes_.end(), [&](const PixelBox& b) { return b.meets(box); });
    }
    const std::vector<PixelBox>& boxes() const { return boxes_; }

  private:
    // No two of these share a pixel, so their areas can be summed.
    std::vector<PixelBox> boxes_;
};

}  // namespace paint
