#pragma once

#include <cairo.h>

#include <span>

#include "host/paint/Seen.h"

namespace paint {

class KeptPicture;

// Items that stand still and are painted from one kept picture.
struct Run {
    int first, last;
    KeptPicture* kept;
    PixelBox box;
};

// Paints the items of a drawing into a box of whole pixels and leaves the rest of the surface alone. Where
// the boxes' edges lie doesn't show.
class Composer {
  public:
    Composer(std::span<const stage::DrawItem> items, std::span<const Seen> seen,
             const stage::Matrix& toPixels, std::span<const Run> runs = {})
        : items_(items), seen_(seen), toPixels_(toPixels), runs_(runs) {}

    void paint(cairo_surface_t* surface, const PixelBox& box, stage::Colour ground) const;

  private:
    int deepestSeen(const PixelBox& box) const;
    void paintItems(cairo_t* cairo, int first, int last, const PixelBox& box, bool asMask) const;
    void paintGroup(cairo_t* cairo, int first, const PixelBox& box, bool asMask) const;
    void paintMasked(cairo_t* cairo, int mask, const PixelBox& box, bool asMask) const;

    std::span<const stage::DrawItem> items_;
    std::span<const Seen> seen_;
    stage::Matrix toPixels_;
    std::span<const Run> runs_;
};

}  // namespace paint
