#pragma once

#include <cstdint>
#include <vector>

#include "stage/Geometry.h"

namespace stage {

struct Shape;

// What the stage looks like in one frame, back to front, for a host to paint. The list is the same as in the
// last frame when nothing has changed, so a host finds what to paint anew by comparing the two.
struct DrawItem {
    enum class Op : uint8_t {
        Shape,   // fill the shape
        Group,   // until the matching End: paint it by itself, then lay it down with `alpha`
        Mask,    // until the matching End: nothing is painted, the shapes form a mask ...
        Masked,  // ... that follows at once and cuts what stands until the matching End
        End,
    };
    Op op = Op::Shape;
    const Shape* shape = nullptr;  // of the movie, or made at run time; then `version` counts its changes
    uint32_t version = 0;
    Matrix matrix{};  // shape to stage
    float alpha = 1;
    Colour tint = 0;      // not 0: fill all of it with this colour (letters)
    float glowWidth = 0;  // above 0: a soft rim of this width in `tint` instead of the fill (behind letters)
    bool operator==(const DrawItem&) const = default;
};

using Drawing = std::vector<DrawItem>;

// Lines, curves and fills drawn by code into a clip: the speech bubble, the developer views.
class Pen {
  public:
    explicit Pen(Shape& shape, uint32_t& version) : shape_(shape), version_(version) {}
    void clear();
    void fill(Colour colour);                // for the outlines that follow; 0 for none
    void line(double width, Colour colour);  // width 0 for none
    void moveTo(double x, double y);
    void lineTo(double x, double y);
    void curveTo(double controlX, double controlY, double x, double y);
    void close();
    void rect(double x, double y, double width, double height);
    void roundRect(double x, double y, double width, double height, double radius);

  private:
    Shape& shape_;
    uint32_t& version_;
};

}  // namespace stage
