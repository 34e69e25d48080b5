/*
 * Keeps a list of scene items, front-most first, and makes the room's clips follow it.
 * AddItemByName fills the list and ties each item to the rule, through which Item::ProcessSortRule
 * later gets to Process. The SortType of the items, which spreadSortType passes on by touch,
 * limits which of them Process may swap.
 */
#include "engine/depth/SortRule.h"

#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

const Clip* graphOf(const ::Item* item) { return item->mc ? item->mc->find("mcGraph") : nullptr; }

bool touch(const ::Item* one, const ::Item* other) {
    const Clip *graph = graphOf(one), *otherGraph = graphOf(other);
    return graph && otherGraph && graph->hits(*otherGraph);
}

}  // namespace

SortRule::SortRule(std::string_view name, ::Scene* scene) : Name(name), Scene(scene) { addBucket(); }

void SortRule::AddItemByName(std::string_view itemId) {
    ::Item* item = Scene->FindItem(itemId);
    // An item without a clip is turned away with a warning, and the rule goes on without it.
    if (!item || !item->mc)
        return Main::Log("SORTRULE WARNING!!!: EL ITEM: " + std::string(itemId) +
                         (item ? " NO tiene un movie en la escena:" : " NO PERTENECE A LA ESCENA:") +
                         Scene->Name);
    Items.add(item);
    addBucket();
    if (item->HasFrontCompuesto) Scene->HasFrontCompuestoItems = true;
    // From here on Item::IsInFront asks the table instead of the item.
    if (!item->ItemTable.empty()) item->ItemTableObject = Scene->FindItem(item->ItemTable);
    if (!Enabled) return;
    item->HaveRule = true;
    item->RuleName = Name;
    item->SortRule = this;
}

void SortRule::addBucket() { Buckets.emplace_back(this); }

// Empties the buckets but keeps them, since their number has to match the items.
void SortRule::clearBuckets() {
    for (SortBucket& bucket : Buckets) bucket.BlockItems.clear();
}

void SortRule::Reset() {
    clearBuckets();
    Activated = false;
}

// What stands in front of a character and what stands behind him is sorted apart, so that nothing passes him.
void SortRule::Process() {
    Clip* room = Scene->Movie;
    const bool apart = Strict || Engine::MultiCharacterMode;
    for (int i = 1; i < Items.count(); ++i) {
        for (int j = i + 1; j <= Items.count(); ++j) {
            const ::Item *front = Items[i], *back = Items[j];
            if (!isShown(front->mc) || !isShown(back->mc) || (apart && front->SortType != back->SortType))
                continue;
            // A swap uses only places that the two already hold, so other clips stay put. Items at
            // 4, 7 and 5 become 7, 4, 5 and then 7, 5, 4.
            if (room->indexOf(front->mc) < room->indexOf(back->mc)) room->swapChildren(front->mc, back->mc);
        }
    }
}

void SortRule::markItems() {
    for (::Item* item : Items) {
        item->HaveRule = true;
        item->RuleName = Name;
        item->SortRule = this;
    }
}

void SortRule::unmarkItems() {
    for (::Item* item : Items) {
        item->HaveRule = false;
        item->RuleName.clear();
        item->SortRule = nullptr;
    }
}

// The given item must already have a type other than DEFAULT. Each item reached gets it before the
// recursion goes on, so none is visited twice and the recursion ends.
void SortRule::spreadSortType(::Item* item) {
    for (::Item* other : Items) {
        if (other->SortType != DEFAULT || !touch(item, other)) continue;
        other->SortType = item->SortType;
        spreadSortType(other);
    }
}
