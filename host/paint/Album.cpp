/*
 * Keeps painted pictures of runs of draw items, so that later frames can reuse them, within a
 * budget of pixels. nextFrame ages the pages and renews the painting allowance; take then looks
 * for a sharp picture or a scaled one, and makes a new one where needed and possible. An age of 0
 * marks a page as used in this frame: the searches pass over it and makeRoom doesn't drop it.
 */
#include "host/paint/Album.h"

#include <algorithm>
#include <cmath>

namespace paint {

namespace {

using stage::Matrix;

constexpr int forgetAfter = 250;                // frames
// For a frame of 800 by 600 that makes 1.8 million pixels.
constexpr double keptFrames = 3.75;             // at most, in all
constexpr double widePictures[] = {1.5, 0.75};  // frames: the second where there is no room for the first
constexpr double paintedAhead = 250e3;          // pixels in each frame
constexpr double coarsest = 0.4;  // own pixels on one of the screen: still soft, and not yet squares

// The root of the change in area, so unequal stretching is averaged: 2 across and 8 down give 4.
double scaleOf(const Matrix& m) { return std::sqrt(std::abs(m.a * m.d - m.b * m.c)); }

}  // namespace

void Album::setView(const Matrix& toPixels, const PixelBox& frame) {
    // Drops the pictures as well, so pointers that take gave out before are no longer valid.
    pages_.clear();
    toPixels_ = toPixels;
    frame_ = frame;
}

void Album::nextFrame() {
    sparePixels_ = paintedAhead;
    for (Page& page : pages_) ++page.unusedFor;
    std::erase_if(pages_, [](const Page& page) { return page.unusedFor > forgetAfter; });
}

// The album keeps ownership of what it gives. Null means that no picture fits and none could be
// made.
KeptPicture* Album::take(std::span<const stage::DrawItem> items, std::span<const Seen> run,
                         const PixelBox& visible, bool isScaled) {
    const bool moving = std::any_of(run.begin(), run.end(), [](const Seen& s) { return s.moving(); });
    const bool hasMoved =
        std::any_of(run.begin(), run.end(), [](const Seen& s) { return s.driftedAgo < Seen::longAgo; });
    const auto use = [&](Page* page) {
        page->unusedFor = 0;
        // Remembered before the update, so that the next frame can tell whether the picture's
        // scale has fallen.
        page->scale = page->picture->scale();
        page->picture->update(items);
        return page->picture.get();
    };
    KeptPicture* sharp = nullptr;
    Page* page = findSharp(run, visible);
    // A moving run gets no new sharp picture here, though one that still fits is used.
    if (!page && !moving) page = make(run, toPixels_, visible);
    if (page) {
        sharp = use(page);
        // What is left of the allowance goes on to the next run in the same frame.
        sparePixels_ = sharp->prepareSome(visible, toPixels_, sparePixels_);
    }
    if (!moving && !(isScaled && hasMoved)) return sharp;
    // A sharp picture that isn't finished yet gives way to a scaled one, if there is any.
    if (sharp && sharp->ready(visible, toPixels_)) return sharp;
    page = findScaled(run, visible);
    if (!page && !sharp) page = makeWide(items, run);
    if (!page) return sharp;

    // Has to be worked out before use, which resets the age and the scale. An age of 1 means that
    // the page served the frame just before.
    const bool comesNearer = page->unusedFor == 1 && page->picture->scale() < page->scale;
    KeptPicture* scaled = use(page);
    // With a screen scale of 2 the limit is 0.8; above it the enlarged picture is still good
    // enough.
    if (!comesNearer || scaled->scale() > coarsest * scaleOf(toPixels_)) return scaled;
    // Making room can't drop the scaled picture, as use has just set its age to 0. It therefore
    // remains as the answer if there is no room.
    page = make(run, toPixels_, visible);
    return page ? use(page) : scaled;
}

Album::Page* Album::findSharp(std::span<const Seen> run, const PixelBox& visible) {
    for (Page& page : pages_) {
        // A page serves one run in each frame, so those already taken are passed over.
        if (page.unusedFor == 0 || !page.picture->moveWith(run) || !page.picture->sharp(toPixels_)) continue;
        page.picture->grow(visible);
        return &page;
    }
    return nullptr;
}

// The finest that holds all of it
Album::Page* Album::findScaled(std::span<const Seen> run, const PixelBox& visible) {
    Page* best = nullptr;
    for (Page& page : pages_) {
        const KeptPicture& picture = *page.picture;
        if (page.unusedFor > 0 && page.picture->moveWith(run) && picture.reaches(visible, toPixels_) &&
            (!best || picture.scale() > best->picture->scale()))
            best = &page;
    }
    return best;
}

// For what moves and will bring more into view: it takes in what lies around too, no finer than a moving
// picture needs.
Album::Page* Album::makeWide(std::span<const stage::DrawItem> items, std::span<const Seen> run) {
    // Three frames wide and high, with the visible one in the middle.
    const PixelBox around{frame_.left - frame_.width(), frame_.top - frame_.height(),
                          frame_.right + frame_.width(), frame_.bottom + frame_.height()};
    PixelBox all;
    for (const Seen& s : see(items, {}, toPixels_, around)) all = all.with(s.box);
    for (const double size : widePictures) {
        // If the items fill all nine frames, the scales are sqrt(1.5 / 9) = 0.41 and then
        // sqrt(0.75 / 9) = 0.29. The cap of 1 keeps small runs from being painted finer than the
        // screen.
        const double scale = std::min(1.0, std::sqrt(size * frame_.area() / all.area()));
        const Matrix smaller{scale, 0, 0, scale, 0, 0};
        Page* page = make(run, smaller * toPixels_, PixelBox::around(smaller.apply(all.rect()), around));
        if (page) return page;
    }
    return nullptr;
}

Album::Page* Album::make(std::span<const Seen> run, const Matrix& toRaster, const PixelBox& area) {
    // Room is made first, so the limit holds before the new picture takes its memory.
    if (!makeRoom(area.area())) return nullptr;
    pages_.push_back({std::make_unique<KeptPicture>(run, toRaster, area)});
    return &pages_.back();
}

bool Album::makeRoom(double pixels) {
    const double limit = keptFrames * frame_.area();
    // Starts from the size asked for and adds what is already kept.
    for (const Page& page : pages_) pixels += page.picture->pixels();
    while (pixels > limit) {
        const auto oldest = std::max_element(pages_.begin(), pages_.end(), [](const Page& a, const Page& b) {
            return a.unusedFor < b.unusedFor;
        });
        // If even the longest unused page serves this frame, nothing more may go, since its
        // picture may already have been given out. Pages dropped in earlier rounds stay dropped.
        if (oldest == pages_.end() || oldest->unusedFor == 0) return false;
        pixels -= oldest->picture->pixels();
        pages_.erase(oldest);
    }
    return true;
}

}  // namespace paint
