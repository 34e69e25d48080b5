#pragma once

#include <cairo.h>

#include "host/paint/PixelBox.h"

namespace paint {

// Takes a radial gradient as source, as a picture of the box: that is several times faster than Cairo's own.
// `toCircle` leads from pixels to the circle of radius 1 around the origin. `colours`, from its middle to its
// rim, go from 0 to 1 on the x axis.
void setRadialSource(cairo_t* cairo, cairo_pattern_t* colours, const stage::Matrix& toCircle,
                     const PixelBox& box);

}  // namespace paint
