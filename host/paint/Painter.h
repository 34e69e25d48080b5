#pragma once

#include <cairo.h>

#include <string>

#include "stage/Drawing.h"

namespace paint {

// Paints the stage's drawings into a picture in memory, for a window, for a file and for the viewer alike.
class Painter {
  public:
    Painter() = default;
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    // The picture's size in pixels, where the stage lies in it, and what lies behind everything.
    void setView(int width, int height, const stage::Matrix& toPixels, stage::Colour ground);
    void paint(const stage::Drawing& drawing);

    cairo_surface_t* picture() const { return picture_; }
    bool writePng(const std::string& path) const;

  private:
    cairo_surface_t* picture_ = nullptr;
    stage::Matrix toPixels_;
    stage::Colour ground_ = 0;
};

}  // namespace paint
