/*
 * Compares each drop with the one before and counts on, or sets both counts to 0 when the drop
 * isn't counted.
 */
#include "engine/inventory/AttemptTracker.h"

#include "engine/scene/Item.h"

void AttemptTracker::Process(Item* dragged, Item* target, bool counted) {
    // Must be worked out before the lines below overwrite the last pair.
    const bool same = lastA && lastB && dragged->ID == lastA->ID && target->ID == lastB->ID;
    curA = lastA = dragged;
    CurTargetItem = lastB = target;
    Repeats = counted && same ? Repeats + 1 : 0;
    Attempts = counted ? Attempts + 1 : 0;
}
