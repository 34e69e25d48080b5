#pragma once

#include <cairo.h>

#include <span>

#include "host/paint/Compose.h"
#include "host/paint/Seen.h"

namespace paint {

// A run of items that stands still, painted once, and each part of it only when it is needed. When a few of
// the items change, only their place is painted anew. When all move together, as in a zoom, the picture moves
// with them and is scaled.
class KeptPicture {
  public:
    // `toRaster` leads from the stage to the picture's own pixels, of which it holds those in `area`.
    KeptPicture(std::span<const Seen> run, const stage::Matrix& toRaster, const PixelBox& area);
    ~KeptPicture();
    KeptPicture(const KeptPicture&) = delete;
    KeptPicture& operator=(const KeptPicture&) = delete;

    // Follows the run to where it stands now. False when it is not the run of this picture, which is known by
    // the item that takes most painting.
    bool moveWith(std::span<const Seen> run);
    // What the following ask for is known after moving. Boxes are those of the screen.
    bool sharp(const stage::Matrix& toPixels) const;
    bool reaches(const PixelBox& visible, const stage::Matrix& toPixels) const;
    void grow(const PixelBox& visible);  // of a sharp picture

    void update(std::span<const stage::DrawItem> items);  // the run's, for all that follows in this frame
    bool ready(const PixelBox& visible, const stage::Matrix& toPixels) const;
    void prepare(const PixelBox& visible, const stage::Matrix& toPixels);
    // Gives what is left of the pixels that may be painted.
    double prepareSome(const PixelBox& visible, const stage::Matrix& toPixels, double pixels);
    void paint(cairo_t* cairo, const stage::Matrix& toPixels, const PixelBox& box) const;

    double pixels() const { return area_.area(); }
    double scale() const;  // own pixels on a stage unit, where it stands now

  private:
    stage::Matrix toOwn(const stage::Matrix& toPixels) const;  // from the screen
    PixelBox ownPixels(const PixelBox& visible, const stage::Matrix& toPixels) const;
    void paintDue(const PixelBox& part);

    cairo_surface_t* surface_;
    PixelBox area_;
    PixelSet due_;  // still to be painted
    std::span<const stage::DrawItem> items_;
    stage::Matrix toRaster_;  // where the items stood when the picture was made
    stage::Matrix moved_;     // how all of them together have moved since, on the stage
    std::vector<Seen> seen_;
    uint64_t dearest_;
    stage::Matrix dearestPlace_;  // when the picture was made
};

}  // namespace paint
