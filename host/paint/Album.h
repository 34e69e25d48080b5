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
    // A frame that changes little makes few new pictures: the next ones will make the rest.
    void nextFrame(bool changesMuch);
    // The picture of a run, up to date. Null when it has to wait, or when there is no memory left for it.
    KeptPicture* take(std::span<const stage::DrawItem> items, std::span<const Seen> run,
                      const PixelBox& visible);

  private:
    struct Page {
        std::unique_ptr<KeptPicture> picture;
        int unusedFor;  // frames
    };
    Page* find(std::span<const Seen> run, const PixelBox& visible, bool moving);
    Page* make(std::span<const stage::DrawItem> items, std::span<const Seen> run, const PixelBox& visible,
               bool moving);
    bool makeRoom(double pixels);

    std::vector<Page> pages_;
    double newPixels_ = 0;  // that may still be painted for new pictures in this frame
    stage::Matrix toPixels_;
    PixelBox frame_;
};

}  // namespace paint
