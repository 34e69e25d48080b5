#include "host/paint/Album.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace paint {

namespace {

using stage::Matrix;

constexpr int forgetAfter = 250;     // frames
constexpr double keptPixels = 10.5e6;  // 42 MB, or ...
constexpr double keptFrames = 5;     // ... so many whole frames, whichever is more
constexpr double widePicture = 1.5;  // frames

}  // namespace

void Album::setView(const Matrix& toPixels, const PixelBox& frame) {
    pages_.clear();
    toPixels_ = toPixels;
    frame_ = frame;
}

void Album::nextFrame(bool changesMuch) {
    newPixels_ = changesMuch ? std::numeric_limits<double>::infinity() : frame_.area() / 2;
    for (Page& page : pages_) ++page.unusedFor;
    std::erase_if(pages_, [](const Page& page) { return page.unusedFor > forgetAfter; });
}

KeptPicture* Album::take(std::span<const stage::DrawItem> items, std::span<const Seen> run,
                         const PixelBox& visible) {
    const bool moving = std::any_of(run.begin(), run.end(), [](const Seen& s) { return s.moving(); });
    Page* page = find(run, visible, moving);
    if (!page) page = make(items, run, visible, moving);
    if (!page) return nullptr;
    page->unusedFor = 0;
    page->picture->update(items);
    return page->picture.get();
}

// A sharp one, or while the run moves the finest that holds all of it.
Album::Page* Album::find(std::span<const Seen> run, const PixelBox& visible, bool moving) {
    Page* best = nullptr;
    for (Page& page : pages_) {
        KeptPicture& picture = *page.picture;
        if (page.unusedFor == 0 || !picture.moveWith(run)) continue;
        if (picture.sharp(toPixels_)) {
            picture.grow(visible);
            return &page;
        }
        if (moving && picture.reaches(visible, toPixels_) &&
            (!best || picture.scale() > best->picture->scale()))
            best = &page;
    }
    return best;
}

Album::Page* Album::make(std::span<const stage::DrawItem> items, std::span<const Seen> run,
                         const PixelBox& visible, bool moving) {
    Matrix smaller;
    PixelBox area = visible;
    if (moving) {
        // It will bring more into view: take in what lies around too, no finer than a moving picture needs.
        const PixelBox around{frame_.left - frame_.width(), frame_.top - frame_.height(),
                              frame_.right + frame_.width(), frame_.bottom + frame_.height()};
        PixelBox all;
        for (const Seen& s : see(items, {}, toPixels_, around)) all = all.with(s.box);
        const double scale = std::min(1.0, std::sqrt(widePicture * frame_.area() / all.area()));
        smaller = {scale, 0, 0, scale, 0, 0};
        area = PixelBox::around(smaller.apply(all.rect()), around);
    }
    if (newPixels_ <= 0 || !makeRoom(area.area())) return nullptr;
    newPixels_ -= area.area();
    pages_.push_back({std::make_unique<KeptPicture>(run, smaller * toPixels_, area), 0});
    return &pages_.back();
}

bool Album::makeRoom(double pixels) {
    const double limit = std::max(keptPixels, keptFrames * frame_.area());
    for (const Page& page : pages_) pixels += page.picture->pixels();
    while (pixels > limit) {
        const auto oldest = std::max_element(pages_.begin(), pages_.end(), [](const Page& a, const Page& b) {
            return a.unusedFor < b.unusedFor;
        });
        if (oldest == pages_.end() || oldest->unusedFor == 0) return false;
        pixels -= oldest->picture->pixels();
        pages_.erase(oldest);
    }
    return true;
}

}  // namespace paint
