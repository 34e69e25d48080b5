#pragma once

#include "engine/state/Types.h"

class Item;

// One place of the inventory bar, and what lies in it.
struct InventoryBox {
    ClipRef mc;                  // mcBox1 and so on
    ClipRef ShowBox, DragBox;    // its areas: for the picture at rest, and for the one that is picked up
    ClipRef ShowClip, DragClip;  // the two copies of the item; null when empty
    Item* BoxItem = nullptr;
    int ItemIndex = -1;  // place in Inventario::Items
};
