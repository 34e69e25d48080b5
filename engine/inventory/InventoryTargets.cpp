/*
 * Finds the partner for the item in ItemDragged by testing drop areas against a probe clip set at
 * the pointer. checkDragHit first lets swapRoles try the pair of held items the other way round,
 * then asks findTarget for a linked item or one that accepts any. The result is left in
 * CurTargetItem, CurFriend and HitBoxIndex, which the drop reads, and showDragHitCaption puts it
 * into words. findSceneTarget is a separate search that ignores links.
 */
#include <algorithm>
#include <vector>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

// On what a picked-up item drops, and what the caption says about it.

namespace {

struct Target {
    Item* item = nullptr;
    Friend* flow = nullptr;
};

// A small clip that marks where the player has pressed
const Clip* probeAtPointer() {
    Clip* probe = Main::child("mcGlobalDrag");
    const Point pointer = Main::_stage->pointer();
    if (probe) probe->setPosition(pointer.x, pointer.y);
    return probe;
}

// A missing area covers nothing, so callers can pass on the null that the two functions below
// return.
bool covers(const Clip* area, const Clip& probe) { return area && area->onStage() && area->hits(probe); }

const Clip* dropAreaInBox(const Item& item) {
    return item.InInventory ? childOf(item.InventoryBox, "mcDrag") : nullptr;
}

const Clip* dropAreaInScene(const Item& item) {
    const Clip* clip = item.mc;
    // The parent is checked too, since a clip can be set visible inside a hidden one.
    const bool seen = clip && clip->visible() && clip->parent() && clip->parent()->visible();
    return seen && item.Tipo != "T" ? clip->child("mcDrag") : nullptr;
}

// Those made for this item come before those that accept any.
std::vector<Target> targetsOf(const Item& dragged) {
    // The order matters to findTarget: at equal distance the earlier entry wins, so a direct link
    // beats an item that accepts any.
    std::vector<Target> targets;
    for (const DropTarget& link : dragged.FriendLinks)
        if (link.TargetItem) targets.push_back({link.TargetItem, link.Friend});
    for (Item* item : Engine::Items)
        if (item->AcceptsAny) targets.push_back({item, item->FindFriend(ANY)});
    return targets;
}

bool hasLinkTo(const Item& dragged, const Item& target) {
    return std::any_of(
        dragged.FriendLinks.begin(), dragged.FriendLinks.end(),
        [&target](const DropTarget& link) { return link.TargetItem && link.TargetItem->ID == target.ID; });
}

Friend* friendForHeld(const Item& owner, const Item& dropped) {
    // The first match wins, so a flow for ANY that stands before the one named after the item is
    // taken instead of it.
    for (Friend* flow : owner.Friends)
        if ((flow->Name == dropped.ID || flow->Name == ANY) && flow->StartInvTask &&
            flow->AcceptsInventoryDrop)
            return flow;
    return nullptr;
}

// Of two held items only one may know the other, whichever the player has picked up first.
bool swapRoles(const Clip& probe) {
    for (int i = 0; i < Inventario::nBoxesVisible; ++i) {
        Item* dragged = Inventario::ItemDragged;
        Item* other = Inventario::Boxes[size_t(i)].BoxItem;
        if (!other || other->ID == dragged->ID || !covers(dropAreaInBox(*other), probe)) continue;
        // Noted even if no roles are swapped: onMouseUp then treats the drop as a press on this
        // box.
        Inventario::HitBoxIndex = i;
        // The picked-up item already knows the other one, so findTarget will find the pair the
        // right way round.
        if (hasLinkTo(*dragged, *other)) continue;
        Friend* flow = friendForHeld(*dragged, *other);
        if (!flow) continue;
        // Say A is carried onto B, and only A has a flow named B. Then A becomes the target and B
        // the dragged item, as if B had been dropped on A.
        Inventario::CurTargetItem = dragged;
        Inventario::CurFriend = flow;
        Inventario::ItemDragged = other;
        return true;
    }
    return false;
}

// The nearest one in the scene, else one that is held
Target findTarget(const Item& dragged, const Clip& probe) {
    Target best, held;
    double bestDistance = 0;
    for (const Target& target : targetsOf(dragged)) {
        const Item& item = *target.item;
        if (item.InInventory) {
            if (!covers(dropAreaInBox(item), probe)) continue;
            // The first held target under the probe ends the search. It is returned only if no
            // scene target came before it.
            held = target;
            break;
        }
        if (!item.mc) {
            Main::Log("FATAL ERROR El item :" + item.ID + " amigo de " + dragged.ID +
                      "  no tiene asociado un movie");
            continue;
        }
        const Clip* area = dropAreaInScene(item);
        if (!covers(area, probe)) continue;
        // Measured from the area's own origin, not its middle. Squared distances are enough for
        // comparing: offsets of 3 and 4 give 25, which beats 6 and 0 with 36.
        const Point origin = area->toStage({}), pressed = Main::_stage->pointer();
        const double x = origin.x - pressed.x, y = origin.y - pressed.y, distance = x * x + y * y;
        if (best.item && distance >= bestDistance) continue;
        best = target;
        bestDistance = distance;
    }
    return best.item ? best : held;
}

void showCaption(const std::string& text, Clip* anchor) { Engine::ShowPopUp(text, anchor, ITEM_LABEL, "A"); }

}  // namespace

void Inventario::checkDragHit() {
    // Cleared before the early returns, so that a hit from an earlier test can't be taken for this
    // one. During a dialogue whose flow isn't free, no target is sought.
    CurTargetItem = nullptr;
    HitBoxIndex = -1;
    if (Engine::DialogTask && !Engine::DialogTask->Flow->FreeFlow) return;
    const Clip* probe = ItemDragged ? probeAtPointer() : nullptr;
    // After a swap the fields are already complete, and findTarget would overwrite them.
    if (!probe || swapRoles(*probe)) return;

    const Target target = findTarget(*ItemDragged, *probe);
    CurTargetItem = target.item;
    CurFriend = target.flow;
    if (target.item) return showDragHitCaption(ItemDragged, target.item, target.flow, true);
    Engine::HidePopUp(ITEM_LABEL);
    refreshBoxCaptions();
}

void Inventario::showDragHitCaption(Item*, Item* target, Friend* flow, bool fromHitTest) {
    // Set before the checks below, so it holds even when no caption may be shown.
    Engine::SobreItem = true;
    if (Engine::MouseBlocked || Engine::MouseDisabled || Engine::curFlowFriend ||
        isShown(Main::child("mcMenuScene")))
        return;
    ItemRolled = target;
    const std::string& description = target->Description();
    if (target->InInventory) {
        if (!flow || !flow->ShowInvHoverText) return;
        const Friend* click = target->ClickFlow;
        // For a held target the flow's second message comes first, then the message of its click
        // flow, then the description.
        const std::string& text = !flow->Message2().empty()            ? flow->Message2()
                                  : click && !click->Message().empty() ? click->Message()
                                                                       : description;
        showCaption(text, target->InventoryBox);
        if (fromHitTest) LabelFromDragHit = true;
        return;
    }
    if (!flow)
        return Main::Log(
            "WARNING: No se encontró a Mouse como amigo o no se destruyeron los eventos para el item: " +
            target->ID);
    const std::string& text = flow->Message().empty() ? description : flow->Message();
    // A text that is just the item's ID is not shown to the player.
    if (flow->ShowHoverText && text != target->ID) showCaption(text, target->mc->find("mcGraph"));
}

// What lies under a fruitless drop: the topmost thing in the scene, else one in a box
Item* Inventario::findSceneTarget() {
    const Clip* probe = probeAtPointer();
    const Scene* scene = Engine::curScene;
    if (!probe || !scene) return nullptr;
    Item* topmost = nullptr;
    int height = -1;
    for (Item* item : scene->Items) {
        // The current character is passed over, so that it can't hide the thing it stands in front
        // of.
        if (item->mc == scene->Personaje || !covers(dropAreaInScene(*item), *probe)) continue;
        // The height is the clip's index in its parent, which exists because dropAreaInScene has
        // checked it. Starting from -1 lets index 0 count.
        const int index = item->mc->parent()->indexOf(item->mc);
        if (index <= height) continue;
        height = index;
        topmost = item;
    }
    if (topmost) return topmost;
    const auto held = std::find_if(Items.begin(), Items.end(),
                                   [&](const Item* item) { return covers(dropAreaInBox(*item), *probe); });
    return held == Items.end() ? nullptr : *held;
}
