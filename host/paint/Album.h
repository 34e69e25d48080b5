#pragma once

#include <memory>
#include <span>
#include <vector>

#include "host/paint/KeptPicture.h"

namespace paint {

// The kept pictures, within a bound on memory. Those not needed now wait for a while: a room that was zoomed
// in finds its old picture again when it is zoomed out.
class Album {
  public:
    void setView(const stage::Matrix& toPixels, const PixelBox& frame);
    void nextFrame();
    // The picture of a run, up to date: a scaled one while the run moves, which gets finer as the run comes
    // nearer, and afterwards, if the screen `isScaled` still, until a sharp one is ready, which is painted
    // bit by bit. Null when there is no memory left for it.
    KeptPicture* take(std::span<const stage::DrawItem> items, std::span<const Seen> run,
                      const PixelBox& visible, bool isScaled);

  private:
    struct Page {
        std::unique_ptr<KeptPicture> picture;
        int unusedFor = 0;  // frames
        double scale = 0;   // at which it was used last
    };
    Page* findSharp(std::span<const Seen> run, const PixelBox& visible);
    Page* findScaled(std::span<const Seen> run, const PixelBox& visible);
    Page* makeWide(std::span<const stage::DrawItem> items, std::span<const Seen> run);
    Page* make(std::span<const Seen> run, const stage::Matrix& toRaster, const PixelBox& area);
    bool makeRoom(double pixels);

    std::vector<Page> pages_;
    double sparePixels_ = 0;  // that may still be painted in this frame before they are needed
    stage::Matrix toPixels_;
    PixelBox frame_;
};

}  // namespace paint
