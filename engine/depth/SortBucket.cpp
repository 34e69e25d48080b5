/*
 * Stacks a bucket's characters by raising their clips one by one, smallest y first, so that the
 * last one raised is front-most; AlwaysForward ones are raised again afterwards.
 */
#include "engine/depth/SortBucket.h"

#include <algorithm>

#include "engine/scene/Item.h"

void SortBucket::Process(Clip* container, int) {
    std::stable_sort(BlockItems.begin(), BlockItems.end(),
                     [](const Item* a, const Item* b) { return a->mc->y() < b->mc->y(); });
    const auto bringToTop = [container](const Item* item) {
        if (item->mc->parent() == container) item->mc->bringToTop();
    };
    for (const Item* item : BlockItems)
        if (!item->AlwaysBackward) bringToTop(item);
    for (const Item* item : BlockItems)
        if (item->AlwaysForward) bringToTop(item);
}
