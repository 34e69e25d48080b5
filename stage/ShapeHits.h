#pragma once

#include "stage/Geometry.h"

namespace stage {

struct Shape;

// Where a drawing's surface is: whatever it fills or strokes counts, transparent paint included.

// Sets the shape's bounds and its paths' boxes. Call it once the paths are complete; the movie's reader and
// the Pen do it by themselves.
void measure(Shape& shape);

bool hitsShape(const Shape& shape, Point local);

// The tight upright box around the transformed drawing, strokes included. For a matrix that turns by no more
// than quarter turns it costs nothing.
Rect shapeBounds(const Shape& shape, const Matrix& matrix);

}  // namespace stage
