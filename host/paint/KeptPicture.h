#pragma once

#include <cairo.h>

#include <span>

#include "host/paint/Compose.h"
#include "host/paint/Seen.h"

namespace paint {

// A run of items that stands still, painted once. When a few of them change, only their place is painted
// anew. When all move together, as in a zoom, the picture moves with them and is scaled.
class KeptPicture {
  public:
    // `toRaster` leads from the stage to the picture's own pixels, of which it holds those in `area`.
    KeptPicture(std::span<const Seen> run, const stage::Matrix& toRaster, const PixelBox& area);
    ~KeptPicture();
    KeptPicture(const KeptPicture&) = delete;
    KeptPicture& operator=(const KeptPicture&) = delete;

    // Follows the run to where it stands now. False when it is not the run of this picture, which is known by
    // its largest item.
    bool moveWith(std::span<const Seen> run);
    // What the two following ask for is known after moving.
    bool sharp(const stage::Matrix& toPixels) const;
    bool reaches(const PixelBox& visible, const stage::Matrix& toPixels) const;

    void update(std::span<const stage::DrawItem> items);  // the run's
    void grow(const PixelBox& visible);                   // of a sharp picture
    void paint(cairo_t* cairo, const stage::Matrix& toPixels, const PixelBox& box) const;

    double pixels() const { return area_.area(); }
    double scale() const;  // own pixels on a stage unit, where it stands now

  private:
    cairo_surface_t* surface_;
    PixelBox area_;
    PixelBoxes unpainted_;    // where it has grown
    stage::Matrix toRaster_;  // where the items stood when the picture was made
    stage::Matrix moved_;     // how all of them together have moved since, on the stage
    std::vector<Seen> seen_;
    uint64_t largest_;
    stage::Matrix largestPlace_;  // when the picture was made
};

}  // namespace paint
