#pragma once

#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Item;
class SortRule;

// The place between two items of a sort rule, with the characters that stand there. Only for
// rooms without UseSceneSort, and there are none.
class SortBucket {
  public:
    explicit SortBucket(SortRule* rule) : Parent(rule) {}
    void addItem(Item* item) { BlockItems.add(item); }
    void Process(Clip* container, int slot);

    SortRule* Parent;
    Numbered<Item*> BlockItems;
};
