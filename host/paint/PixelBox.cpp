#include "host/paint/PixelBox.h"

namespace paint {

namespace {

constexpr size_t mostBoxes = 8;

}  // namespace

void PixelBoxes::add(PixelBox box) {
    if (box.empty()) return;
    // A grown box may reach others in turn.
    for (size_t i = 0; i < boxes_.size();) {
        if (!boxes_[i].meets(box)) {
            ++i;
            continue;
        }
        if (boxes_[i].contains(box)) return;
        box = box.with(boxes_[i]);
        boxes_.erase(boxes_.begin() + std::ptrdiff_t(i));
        i = 0;
    }
    if (boxes_.size() < mostBoxes) {
        boxes_.push_back(box);
        return;
    }
    const auto waste = [&](const PixelBox& other) { return other.with(box).area() - other.area(); };
    const auto nearest =
        std::min_element(boxes_.begin(), boxes_.end(),
                         [&](const PixelBox& a, const PixelBox& b) { return waste(a) < waste(b); });
    box = box.with(*nearest);
    boxes_.erase(nearest);
    add(box);
}

}  // namespace paint
