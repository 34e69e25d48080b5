#pragma once

#include <cairo.h>

#include "stage/Drawing.h"
#include "stage/Geometry.h"

namespace paint {

// Fills and strokes one shape of a drawing with Cairo. `toPixels` leads from the stage to the surface.
// Nothing is painted for a shape that is squeezed flat.
void fillShape(cairo_t* cairo, const stage::DrawItem& item, const stage::Matrix& toPixels);

// False when it squeezes everything flat.
bool usable(const stage::Matrix& matrix);

// Surfaces that lie over one another in the shape must not show through when it is half transparent: it has
// to be painted whole, and laid down then.
bool fadesAsOne(const stage::DrawItem& item);

// What the item can touch, in pixels, soft edges and glow included.
stage::Rect reach(const stage::DrawItem& item, const stage::Matrix& toPixels);

// A rectangle, in pixels, behind which the item hides everything. Empty for most.
stage::Rect solidPart(const stage::DrawItem& item, const stage::Matrix& toPixels);

}  // namespace paint
