/*
 * Collects the shapes of one clip into a drawing and fits it, centred, into a square picture.
 */
#include "host/desktop/Icon.h"

#include <algorithm>

bool paintIcon(const stage::Movie& movie, int size, paint::Painter& painter) {
    const stage::ClipDef* icon = movie.find("mcIcon");
    if (!icon) return false;
    stage::Drawing drawing;
    stage::Rect box;
    for (const stage::Track& track : icon->tracks) {
        if (track.makes != stage::Track::Makes::Shape) continue;
        drawing.push_back({.shape = &movie.shapes[track.index]});
        box = stage::unite(box, drawing.back().shape->bounds);
    }
    // An empty box would make the scale below a division by zero.
    if (box.empty()) return false;
    // The longer side fills the picture: a box of 64 by 32 at size 128 is doubled, leaving 32
    // pixels free above and below.
    const double scale = size / std::max(box.width, box.height);
    const stage::Point centre = box.centre();
    painter.keepPictures(false);
    painter.setView(size, size,
                    {scale, 0, 0, scale, size / 2.0 - scale * centre.x, size / 2.0 - scale * centre.y}, 0);
    painter.paint(drawing);
    return true;
}
