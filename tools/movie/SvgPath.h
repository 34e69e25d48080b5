#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "stage/Movie.h"

namespace movie {

// The outline of a path's `d`, appended to `path` as lines and cubic curves. The answer says what is wrong,
// or nothing.
std::string readOutline(std::string_view d, stage::Path& path);

// All numbers of a list like "1,2 3-4"; false when something else stands in it.
bool readNumbers(std::string_view text, std::vector<double>& numbers);

void addEllipse(stage::Path& path, double x, double y, double radiusX, double radiusY);
void addRect(stage::Path& path, double x, double y, double width, double height, double radiusX,
             double radiusY);
void addPolygon(stage::Path& path, const std::vector<double>& points);

// Moves the outline, its gradients and its stroke's width.
void transform(stage::Path& path, const stage::Matrix& matrix);

// Encloses the outline without its stroke.
stage::Rect outlineBox(const stage::Path& path);

}  // namespace movie
