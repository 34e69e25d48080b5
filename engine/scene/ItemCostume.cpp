/*
 * Shows or hides the costume parts of an item according to their conditions. AddDisfraz stores a
 * part and registers the item with the engine and its scene; ApplyDisfraces then tests each part
 * and passes the result to the clips that show the item at that moment. Those are its clip in the
 * room or, when that is hidden, the clips of its inventory box.
 */
#include "engine/inventory/Inventario.h"
#include "engine/people/CostumePart.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// The clips that show the item now: two at most, null where there is none.
struct Bodies {
    Clip* first = nullptr;
    Clip* second = nullptr;
};

// The item must have a clip, which ApplyDisfraces checks first. A visible clip in the room takes
// precedence over the box.
Bodies bodiesOf(const Item& item) {
    if (item.mc->visible()) {
        // During a change of scenes a character can be seen in both.
        const Scene* previous = item.IsCharacter ? Engine::PrevScene : nullptr;
        return {item.mc, previous ? childOf(previous->Movie, item.mc->name()) : nullptr};
    }
    // BoxIndex is -1 for an item without a box, so both ends of the range are tested before it is
    // used as an index.
    const bool inBox =
        item.InInventory && item.BoxIndex >= 0 && item.BoxIndex < int(Inventario::Boxes.size());
    if (!inBox) return {};
    const InventoryBox& box = Inventario::Boxes[size_t(item.BoxIndex)];
    return {box.ShowClip, box.DragClip};
}

}  // namespace

void Item::AddDisfraz(std::string_view clipPath, std::string_view condition) {
    if (!mc)
        return Main::Log("FATAL ERROR: objItem.AddDisfraz El item: " + ID +
                         " de la escena: " + (Scene ? Scene->Name : "") +
                         " no tiene un movie asociado o seguramente ya se elimino el movie y quedó el "
                         "código en vano!!!");
    Engine::RegisterAnimatedItem(this);
    if (Scene) Scene->RegisterAnimatedItem(this);
    Disfraces.add(std::make_shared<CostumePart>(Engine::DotsToSlashes(clipPath), condition));
}

void Item::ApplyDisfraces() {
    if (!mc || Disfraces.empty()) return;
    const Bodies bodies = bodiesOf(*this);
    for (const auto& part : Disfraces) {
        // Tested once for each part, so that both bodies get the same answer.
        const bool shown = part->CheckConditions(nullptr);
        part->showIn(bodies.first, shown);
        part->showIn(bodies.second, shown);
    }
}
