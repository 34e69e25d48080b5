/*
 * Paints a flat list of items, back to front, into one clipped box of a Cairo surface. It starts
 * at the topmost item that hides the whole box, and lays the ground first when there is none. A
 * group or a mask spans several entries up to its `last` in `seen_`: paintItems hands the span to
 * paintGroup or paintMasked, which call paintItems again for what is inside, and then goes on
 * behind it. A run is drawn in one go from its kept picture.
 */
#include "host/paint/Compose.h"

#include <algorithm>

#include "host/paint/Fill.h"
#include "host/paint/KeptPicture.h"

namespace paint {

using stage::DrawItem;

namespace {

// Pixels that a curve may be off. Nobody sees it, and outlines are painted faster than with Cairo's own 0.1.
constexpr double curveTolerance = 0.2;

// What is painted until the end of its life can't leave the box.
class Clipped {
  public:
    Clipped(cairo_t* cairo, const PixelBox& box) : cairo_(cairo) {
        cairo_save(cairo);
        cairo_rectangle(cairo, box.left, box.top, box.width(), box.height());
        cairo_clip(cairo);
    }
    ~Clipped() { cairo_restore(cairo_); }
    Clipped(const Clipped&) = delete;
    Clipped& operator=(const Clipped&) = delete;

  private:
    cairo_t* cairo_;
};

}  // namespace

void Composer::paint(cairo_surface_t* surface, const PixelBox& box, stage::Colour ground) const {
    if (box.empty()) return;
    cairo_t* cairo = cairo_create(surface);
    {
        // The inner block ends the clip before cairo_destroy, as its destructor still calls
        // cairo_restore on the context.
        const Clipped clip(cairo, box);
        cairo_set_tolerance(cairo, curveTolerance);
        const int first = deepestSeen(box);
        if (first < 0) {
            // SOURCE replaces the old pixels, alpha included, so even a transparent ground clears
            // the box.
            cairo_set_operator(cairo, CAIRO_OPERATOR_SOURCE);
            cairo_set_source_rgba(cairo, (ground >> 24) / 255.0, (ground >> 16 & 255) / 255.0,
                                  (ground >> 8 & 255) / 255.0, (ground & 255) / 255.0);
            cairo_paint(cairo);
            cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);
        }
        paintItems(cairo, std::max(first, 0), int(items_.size()) - 1, box, false);
    }
    cairo_destroy(cairo);
    cairo_surface_flush(surface);
}

// The item that hides all others behind it, and the ground. -1 when there is none.
int Composer::deepestSeen(const PixelBox& box) const {
    int first = int(seen_.size()) - 1;
    while (first >= 0 && !seen_[size_t(first)].solid.contains(box)) --first;
    // paintItems knows a run by its first index, so painting can't start in the middle of one. If
    // item 5 hides the box and the run is 3 to 7, the answer is 3.
    for (const Run& run : runs_) {
        if (first < run.first || first > run.last) continue;
        return run.kept->sharp(toPixels_) ? run.first : -1;  // a scaled picture has soft edges
    }
    return first;
}

void Composer::paintItems(cairo_t* cairo, int first, int last, const PixelBox& box, bool asMask) const {
    // Needs `runs_` sorted by `first`.
    auto run =
        std::lower_bound(runs_.begin(), runs_.end(), first, [](const Run& r, int i) { return r.first < i; });
    for (int i = first; i <= last; ++i) {
        if (run != runs_.end() && run->first == i) {
            run->kept->paint(cairo, toPixels_, box.within(run->box));
            i = run->last;
            ++run;
            continue;
        }
        const Seen& seen = seen_[size_t(i)];
        if (seen.box.meets(box)) {
            const DrawItem& item = items_[size_t(i)];
            if (item.op == DrawItem::Op::Group) {
                paintGroup(cairo, i, seen.box.within(box), asMask);
            } else if (item.op == DrawItem::Op::Mask) {
                paintMasked(cairo, i, seen.box.within(box), asMask);
            } else if (asMask) {
                // A mask is the surface of its shapes, whatever their paint.
                DrawItem surface = item;
                surface.tint = 0x000000ff;
                surface.alpha = 1;
                fillShape(cairo, surface, toPixels_);
            } else {
                fillShape(cairo, item, toPixels_);
            }
        }
        // Runs inside the span were painted by the nested call, or lie outside the box with it.
        // They are passed over, so that `run` is again the next one ahead.
        i = seen.last;
        while (run != runs_.end() && run->first <= i) ++run;
    }
}

void Composer::paintGroup(cairo_t* cairo, int first, const PixelBox& box, bool asMask) const {
    // The clip comes before the group, as Cairo makes the group's surface no larger than the clip.
    const Clipped clip(cairo, box);
    cairo_push_group(cairo);
    paintItems(cairo, first + 1, seen_[size_t(first)].last - 1, box, asMask);
    cairo_pop_group_to_source(cairo);
    cairo_paint_with_alpha(cairo, asMask ? 1 : double(items_[size_t(first)].alpha));
}

void Composer::paintMasked(cairo_t* cairo, int mask, const PixelBox& box, bool asMask) const {
    const int last = seen_[size_t(mask)].last;
    // A nested mask has a Masked entry too, but with another `last`, so both are compared.
    int masked = mask + 1;
    while (items_[size_t(masked)].op != DrawItem::Op::Masked || seen_[size_t(masked)].last != last) ++masked;

    const Clipped clip(cairo, box);
    cairo_push_group_with_content(cairo, CAIRO_CONTENT_ALPHA);
    // Only coverage is kept of these shapes. The entry just before Masked and the one at `last`
    // are left out of both paintings.
    paintItems(cairo, mask + 1, masked - 2, box, true);
    cairo_pattern_t* shape = cairo_pop_group(cairo);
    cairo_push_group(cairo);
    paintItems(cairo, masked + 1, last - 1, box, asMask);
    cairo_pop_group_to_source(cairo);
    cairo_mask(cairo, shape);
    cairo_pattern_destroy(shape);
}

}  // namespace paint
