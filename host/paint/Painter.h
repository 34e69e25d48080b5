#pragma once

#include <cairo.h>

#include <string>
#include <vector>

#include "host/paint/Album.h"
#include "host/paint/Compose.h"
#include "stage/Drawing.h"

namespace paint {

// Paints the stage's drawings into a picture in memory, for a window, for a file and for the viewer alike.
// It compares each drawing with the last one and paints only what has changed. What stands still for a while
// is kept as pictures.
class Painter {
  public:
    Painter() = default;
    ~Painter();
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    // The picture's size in pixels, where the stage lies in it, and what lies behind everything.
    void setView(int width, int height, const stage::Matrix& toPixels, stage::Colour ground);
    // Whether its picture is that of the drawing, so that painting it would change nothing.
    bool shows(const stage::Drawing& drawing) const { return settled_ && drawing == drawing_; }
    // The boxes that have changed; none when the drawing is the same. Call it for each frame: a picture that
    // was scaled in a zoom is made sharp a few calls after it.
    const std::vector<PixelBox>& paint(const stage::Drawing& drawing);

    cairo_surface_t* picture() const { return picture_; }
    bool writePng(const std::string& path) const;

    // Off: every change paints all items anew. For tests and for pictures that are painted once.
    void keepPictures(bool on) { keeps_ = on; }

  private:
    bool changesMuch() const;  // as in a new scene, a zoom or a fade
    void age(const stage::Drawing& drawing, std::vector<Seen>& now, const std::vector<int>& again) const;
    void findRuns(const stage::Drawing& drawing, const std::vector<Seen>& now, int first, int last);
    void keepRuns(const stage::Drawing& drawing, const std::vector<Seen>& now);

    cairo_surface_t* picture_ = nullptr;
    PixelBox frame_;
    stage::Matrix toPixels_;
    stage::Colour ground_ = 0;
    bool keeps_ = true;
    bool settled_ = false;  // nothing is left to be made sharp

    stage::Drawing drawing_;  // the last one; its shapes may be gone
    std::vector<Seen> seen_;
    std::vector<Run> runs_;
    Album album_;
    PixelBoxes changes_;
};

}  // namespace paint
