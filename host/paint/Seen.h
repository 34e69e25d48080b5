#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "host/paint/PixelBox.h"
#include "stage/Drawing.h"

namespace paint {

// What the painter remembers of an item, to find out what has changed since the last picture. It never looks
// at the shapes of an earlier drawing, since they may be gone.
struct Seen {
    uint64_t thing = 0;   // its shape, however faint
    uint64_t kind = 0;    // what it paints, wherever that stands
    uint64_t look = 0;    // the same with its place
    uint64_t around = 0;  // the groups and masks around it
    stage::Matrix matrix;
    PixelBox box;    // where it can be seen; for the ends of a group all that the group can
    PixelBox solid;  // hides all that lies behind it
    int last = 0;  // where it ends: a shape at itself, a group at its End, a mask at the End of what it masks
    int paths = 0;
    int stillFor = 0;          // pictures; moving with the whole room counts as standing still
    int driftedAgo = longAgo;  // pictures since it last moved with the whole room, as in a zoom

    static constexpr int longAgo = 1000;
    // A zoom may pause for a picture or two.
    bool moving() const { return driftedAgo < 3; }
};

// Places are taken as `toSpace` gives them, so that a list that has moved as a whole looks the same as
// before.
std::vector<Seen> see(std::span<const stage::DrawItem> items, const stage::Matrix& toSpace,
                      const stage::Matrix& toPixels, const PixelBox& frame);

uint64_t lookOf(uint64_t kind, const stage::Matrix& matrix);

// For each item of `now` the one of `before` that looks the same, in the same order, or -1.
std::vector<int> findAgain(const std::vector<Seen>& before, const std::vector<Seen>& now);

// All that differs between the two.
void addChanges(const std::vector<Seen>& before, const std::vector<Seen>& now, const std::vector<int>& again,
                PixelBoxes& changes);

}  // namespace paint
