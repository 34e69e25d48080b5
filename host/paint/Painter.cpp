#include "host/paint/Painter.h"

#include <vector>

#include "host/paint/Fill.h"

namespace paint {

using stage::DrawItem;

Painter::~Painter() {
    if (picture_) cairo_surface_destroy(picture_);
}

void Painter::setView(int width, int height, const stage::Matrix& toPixels, stage::Colour ground) {
    if (picture_) cairo_surface_destroy(picture_);
    picture_ = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    toPixels_ = toPixels;
    ground_ = ground;
}

void Painter::paint(const stage::Drawing& drawing) {
    cairo_t* cairo = cairo_create(picture_);
    cairo_set_operator(cairo, CAIRO_OPERATOR_SOURCE);
    cairo_set_source_rgba(cairo, (ground_ >> 24) / 255.0, (ground_ >> 16 & 255) / 255.0,
                          (ground_ >> 8 & 255) / 255.0, (ground_ & 255) / 255.0);
    cairo_paint(cairo);
    cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);

    std::vector<const DrawItem*> open;
    cairo_pattern_t* mask = nullptr;
    int masks = 0;  // open ones: what is painted there counts by its surface alone
    for (const DrawItem& item : drawing) {
        switch (item.op) {
            case DrawItem::Op::Shape:
                if (masks > 0) {
                    DrawItem surface = item;
                    surface.tint = 0xff;
                    surface.alpha = 1;
                    fillShape(cairo, surface, toPixels_);
                } else {
                    fillShape(cairo, item, toPixels_);
                }
                break;
            case DrawItem::Op::Mask:
                ++masks;
                [[fallthrough]];
            case DrawItem::Op::Group:
            case DrawItem::Op::Masked:
                open.push_back(&item);
                cairo_push_group(cairo);
                break;
            case DrawItem::Op::End:
                if (open.back()->op == DrawItem::Op::Mask) {
                    --masks;
                    mask = cairo_pop_group(cairo);
                } else {
                    cairo_pop_group_to_source(cairo);
                    if (open.back()->op == DrawItem::Op::Group) {
                        cairo_paint_with_alpha(cairo, double(open.back()->alpha));
                    } else {
                        cairo_mask(cairo, mask);
                        cairo_pattern_destroy(mask);
                    }
                }
                open.pop_back();
                break;
        }
    }
    cairo_destroy(cairo);
    cairo_surface_flush(picture_);
}

bool Painter::writePng(const std::string& path) const {
    return cairo_surface_write_to_png(picture_, path.c_str()) == CAIRO_STATUS_SUCCESS;
}

}  // namespace paint
