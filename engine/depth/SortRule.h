#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/depth/SortBucket.h"
#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Item;
class Scene;

// The order of some items of a scene, front-most first, with a bucket before, between and behind them for the
// characters. Made by Scene::AddSortRule.
class SortRule : public stage::Object {
  public:
    SortRule(std::string_view name, ::Scene* scene);

    void AddItemByName(std::string_view itemId);
    void AddItem(std::string_view itemId) { AddItemByName(itemId); }  // as room scripts say it
    void addBucket();
    void clearBuckets();
    void Reset();
    void Process();
    void markItems();
    void unmarkItems();
    void spreadSortType(::Item* item);  // to the undecided items that it touches, and on from those

    int Index = 0;  // number in Engine::SortRules
    std::string Name;
    ::Scene* Scene;
    Numbered<::Item*> Items;
    std::vector<SortBucket> Buckets;  // always one more than the items
    bool FixCharacterOverlap = false;
    bool Activated = false;
    bool Enabled = true;
    bool HasFrontCompuesto = false;
    bool Strict = true;
    bool ProcessAllItems = false;
};
