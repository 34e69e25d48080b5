/*
 * Changes the list of held items and the flags that go with it. Items gives the order, InInventory
 * says whether a thing is held, and Used marks an entry that stays listed without being available.
 * addItem and insertItem clear Used, dropItem can set it, and removeUsed takes a used entry out
 * and corrects the places noted in the boxes.
 */
#include <algorithm>

#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// What the player carries. A thing that is used up keeps its place in the list, unseen, until it is taken
// again or lies in its scene again.

namespace {

void leaveScene(Item& item) {
    item.mc->setVisible(false);
    Engine::BlockItemBase(item.Scene, &item, false, true);
}

void giveTo(Item& item, std::string_view owner) {
    // Without a given owner, the current scene's character gets the item. If there is none, the
    // old owner stays.
    if (!owner.empty())
        item.Owner = owner;
    else if (Engine::curScene && Engine::curScene->Personaje)
        item.Owner = Engine::curScene->Personaje->name();
}

}  // namespace

void Inventario::addItem(Item* item, bool toFront, std::string_view owner) {
    if (!Engine::HasFrameLabel(item->mc, "Inventory"))
        return Main::Log("FATAL ERROR: El movie:" + (item->mc ? item->mc->name() : item->ID) +
                         "no tiene el frame 'Inventory'");
    const bool held = item->InInventory;
    // A held stack keeps its place when one more joins it; anything else that is already listed
    // moves to the front.
    if (toFront && !(item->Stackable && held)) moveToFront(item);
    if (item->Stackable) item->InvMultipleCount = std::min(item->InvMultipleCount + 1, MaxCount);
    if (held && !item->Used) return refresh();

    giveTo(*item, owner);
    // A used item is still in the list, so inserting it again would make a duplicate. Used may be
    // cleared only after this test.
    if (!item->Used) Items.insert(Items.begin(), item);
    item->Used = false;
    item->InInventory = true;
    leaveScene(*item);
    refresh();
}

void Inventario::moveToFront(Item* item) {
    const auto found =
        std::find_if(Items.begin(), Items.end(), [item](auto* one) { return one->ID == item->ID; });
    // With A, B, C and C found, the rotation gives C, A, B: the others keep their order.
    if (found != Items.end()) std::rotate(Items.begin(), found, found + 1);
}

void Inventario::dropItem(Item* item) {
    if (!item->InInventory)
        return Main::Log("WARNING!!!!!! DROP TIEM : El item " + item->ID + " no esta en el Inventario");
    if (item->Used && !item->Stackable)
        return Main::Log("WARNING!!!!!! El item esta en el Inventario pero ya se utilizo");
    if (item->Used && item->InvMultipleCount == 0)
        return Main::Log("WARNING!!!!!! El item (multiple) esta en el Inventario pero ya se agoto el stock");

    if (boxOfItem(item) == -1) {
        item->Used = true;
        return;
    }
    // A stack of 3 becomes 2 and stays held. From 1 it becomes 0, and then counts as used up like
    // a single item.
    if (item->Stackable) item->InvMultipleCount = std::max(item->InvMultipleCount - 1, 0);
    if (!item->Stackable || item->InvMultipleCount == 0) {
        item->Used = true;
        item->InInventory = false;
    }
    refresh();
}

void Inventario::insertItem(Item* item, std::string_view anchorName) {
    Item* anchor = Engine::FindItem(anchorName);
    // An item can't be its own anchor: the erase below would take the anchor out of the list.
    if (!anchor || !anchor->InInventory || anchor == item) return addItem(item);
    std::erase(Items, item);  // it lies in one place only
    // The anchor is searched for after the erase, which shifts places and invalidates iterators.
    // The item lands just before it.
    Items.insert(std::find(Items.begin(), Items.end(), anchor), item);
    item->Used = false;
    item->InInventory = true;
    refresh();
}

void Inventario::removeUsed(Item* item) {
    if (!item->Used) return;
    const size_t removed = std::erase_if(Items, [item](const Item* one) { return one->ID == item->ID; });
    if (removed) {
        item->Used = item->InInventory = false;
        item->InventoryBox = nullptr;
    }
    // The erase has moved later items up: if place 2 was removed, the item at 5 is now at 4, and
    // its box must say so.
    for (InventoryBox& box : Boxes) {
        const auto found = std::find(Items.begin(), Items.end(), box.BoxItem);
        if (box.ItemIndex != -1 && found != Items.end()) box.ItemIndex = int(found - Items.begin());
    }
}

bool Inventario::ownsItem(std::string_view ownerName, const Item* item) {
    return item && item->InInventory && !item->Used && item->Owner == ownerName;
}
