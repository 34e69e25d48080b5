/*
 * Keeps two kinds of lists of pixel boxes. One stays short at the price of exactness: a new box
 * swallows old ones that are cheap to unite with it, and when the list is full it is forced into
 * one of them. The other stays exact: it cuts the old boxes apart around the new one.
 */
#include "host/paint/PixelBox.h"

namespace paint {

namespace {

constexpr size_t mostBoxes = 12;

// Painting a few pixels more is quicker than painting two boxes.
bool worthUniting(const PixelBox& a, const PixelBox& b) {
    constexpr double few = 4000;
    return a.with(b).area() <= a.area() + b.area() + few;
}

}  // namespace

void PixelBoxes::add(PixelBox box) {
    if (box.empty()) return;
    for (size_t i = 0; i < boxes_.size();) {
        if (boxes_[i].contains(box)) return;
        if (!worthUniting(boxes_[i], box)) {
            ++i;
            continue;
        }
        box = box.with(boxes_[i]);
        boxes_.erase(boxes_.begin() + std::ptrdiff_t(i));
        i = 0;  // the grown box may be worth uniting with others
    }
    if (boxes_.size() < mostBoxes) {
        boxes_.push_back(box);
        return;
    }
    const auto waste = [&](const PixelBox& other) { return other.with(box).area() - other.area(); };
    // The list is full here, so there is a box to find; grown, it may overlap its neighbours.
    const auto nearest =
        std::min_element(boxes_.begin(), boxes_.end(),
                         [&](const PixelBox& a, const PixelBox& b) { return waste(a) < waste(b); });
    *nearest = nearest->with(box);
}

void PixelSet::add(const PixelBox& box) {
    if (box.empty()) return;
    // Cutting the new box out of the old ones first keeps them free of overlaps.
    remove(box);
    boxes_.push_back(box);
}

void PixelSet::remove(const PixelBox& box) {
    std::vector<PixelBox> rest;
    for (const PixelBox& b : boxes_) {
        const PixelBox both = b.within(box);
        if (both.empty()) {
            rest.push_back(b);
            continue;
        }
        // Up to four strips remain. Of a box from 0 to 10 both ways, less 4 to 6 both ways, rows 0
        // to 4 and 6 to 10 stay whole, while rows 4 to 6 keep columns 0 to 4 and 6 to 10.
        for (const PixelBox& side :
             {PixelBox{b.left, b.top, b.right, both.top}, PixelBox{b.left, both.top, both.left, both.bottom},
              PixelBox{both.right, both.top, b.right, both.bottom},
              PixelBox{b.left, both.bottom, b.right, b.bottom}})
            if (!side.empty()) rest.push_back(side);
    }
    boxes_ = std::move(rest);
}

}  // namespace paint
