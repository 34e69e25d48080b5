/*
 * Connects items with the pointer and decides whether a click or a press may start a flow.
 * AddMouseListeners puts the roll and click handlers on one sensitive clip, and
 * RemoveMouseListeners takes them off again. Rolling only changes the caption and the note of the
 * character under the pointer. OnClick must pass refusesClick and then isLocked before it reaches
 * the inventory code, while the ground has its own path, OnTerrainDown, which asks for a walkable
 * point. The handlers share the drag state in Inventario and the release point in Engine.
 */
#include "engine/debug/DebugView.h"
#include "engine/flow/Friend.h"
#include "engine/flow/InputLocks.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// A click on an item counts as if the scene's mouse item had been dropped on it, so that clicks and drops
// take one road: Inventario::DropOnItem.

namespace {

Clip* touchArea(const Item& item) { return Engine::TouchMode ? item.mc->child("mcGraphTouch") : nullptr; }

// The part of the item's clip that answers to the mouse
Clip* sensitiveClip(const Item& item) {
    // In touch mode the touch area comes first; otherwise a character answers with its whole clip
    // and a thing with its picture. Listeners are added and removed through this choice, so
    // TouchMode has to be the same at both times.
    if (!item.mc) return nullptr;
    if (Clip* area = touchArea(item)) return area;
    return item.IsCharacter ? item.mc.get() : item.mc->find("mcGraph");
}

Item* mouseItem() { return Engine::curScene ? Engine::curScene->MouseItem : nullptr; }

// The friend whose text tells what a click or a drop would do; null when there is none
Friend* hoverFriend(const Item& item) {
    // Without a drag the click flow counts, even if its message is empty. During a drag only a
    // flow named after the dragged item counts, and only with a message; AcceptsAny is not looked
    // at here.
    if (!Inventario::Dragging) return item.ClickFlow;
    const Item* dragged = Inventario::ItemDragged;
    Friend* flow = dragged ? item.FindFriend(dragged->ID) : nullptr;
    return flow && !flow->Message().empty() ? flow : nullptr;
}

bool isUnder(const Item* item, Point pointer) {
    return item && item->mc && item->mc->visible() && item->mc->hitsShape(pointer);
}

// Returns true so that a caller can log its reason and refuse in one statement.
bool refuse(const std::string& why) {
    Main::Log(why);
    return true;
}

// What the engine is busy with
bool refusesClick(const Item& item, const stage::Event& event) {
    // A walking character holds up clicks only while the debug map is shown.
    if (DebugView::ShowDebugMap()) {
        const MovieCharacter* walker = Engine::FindWalkingCharacterOfMouse();
        if (walker && walker->WalkTask) return refuse("Sale de onRrelease porque esta caminando");
    }
    // The flag is used up here: this one click is swallowed, and the next is judged afresh.
    if (Inventario::AuxRelease) {
        Inventario::AuxRelease = Engine::swDrag = false;
        return refuse("ABORTAMOS el click del item: " + item.ID +
                      " porque se está procesando un flujo por haber soltado un amigo sobre el item");
    }
    if (eventComesFirst()) {
        const Clip* clicked = event.current ? event.current : item.mc.get();
        Main::Log("Hizo click sobre: " + clicked->name() +
                  " en el mismo frame que se cumplia el check_event y se agendaba el delay!!!!!!!!!!!!!!");
        return refuse("No iniciamos el flujo del click!!!!!!!!!!!!!!");
    }
    return false;
}

// What the player may not do now
bool isLocked(const Item& item) {
    if (Inventario::Dragging) return refuse("Sale item.onRelease porque esta en dragging");
    // Blocked menus with no enabled list refuse each item.
    if (Engine::MenuSceneBlocked && Engine::EnabledMenuItems.empty())
        return refuse("Sale del item click porque han bloqueado los menus de escena");
    if (item.MouseBlocked)
        return refuse("El item :" + item.ID + " tiene el mouse bloqueado no hacemos caso al click en escena");
    // With a list, an item passes only if it is enabled and not disabled. If DOOR and KEY are
    // enabled and KEY is also disabled, DOOR passes and KEY is locked. This refusal is not logged.
    return Engine::MenuSceneBlocked && (!Engine::IsInList(Engine::EnabledMenuItems, item.ID) ||
                                        Engine::IsInList(Engine::DisabledMenuItems, item.ID));
}

}  // namespace

void Item::AddMouseListeners(bool force) {
    // A second call does nothing unless it is forced.
    if (!mc || (HasMouseEvents && !force)) return;
    if (Clip* target = sensitiveClip(*this)) {
        using stage::EventType;
        target->listen(EventType::RollOver, this, [this](stage::Event& event) { OnRollOver(event); });
        target->listen(EventType::RollOut, this, [this](stage::Event& event) { OnRollOut(event); });
        target->listen(EventType::Click, this, [this](stage::Event& event) { OnClick(event); });
        target->setHandCursor(true);
        // When a child is the target, the clip itself stops taking the mouse, but its children
        // must go on, or the target would not be reached.
        if (target != mc) mc->setTakesMouse(false), mc->setChildrenTakeMouse(true);
        target->setTakesMouse(true);
        target->setChildrenTakeMouse(false);
    }
    // Only one of the two areas stays in play: the touch area is hidden outside touch mode, and in
    // touch mode the picture gives up the mouse to it.
    Clip* area = mc->child("mcGraphTouch");
    if (area && !Engine::TouchMode) area->setVisible(false);
    if (area && Engine::TouchMode)
        if (Clip* graph = mc->find("mcGraph")) graph->setMouse(false);
    HasMouseEvents = WantMouseEvents = RefreshPanel = true;
}

void Item::RemoveMouseListeners(bool force) {
    // Set even when there are no listeners to remove.
    MouseRemoved = true;
    if (!mc || (!HasMouseEvents && !force)) return;
    if (Clip* target = sensitiveClip(*this)) {
        for (const auto type :
             {stage::EventType::RollOver, stage::EventType::RollOut, stage::EventType::Click})
            target->unlisten(type, this);
        target->setHandCursor(false);
    }
    mc->setMouse(false);
    mc->setHandCursor(false);
    HasMouseEvents = WantMouseEvents = RefreshPanel = false;
    // It will not hear that the pointer leaves it.
    if (Inventario::ItemRolled == this) Inventario::ItemRolled = nullptr;
    if (Engine::RolledCharacterItem == this) Engine::RolledCharacterItem = nullptr;
}

void Item::OnRollOver(stage::Event&) {
    // Noted before the tests below, so the character under the pointer is known even while a flow
    // or dialogue keeps the caption away.
    if (IsCharacter) Engine::RolledCharacterItem = this;
    if (Engine::curFlowFriend || Engine::DialogTask || sceneIsLocked()) return;
    if (Friend* flow = hoverFriend(*this)) Inventario::showDragHitCaption(mouseItem(), this, flow);
}

void Item::OnRollOut(stage::Event&) {
    if (!Main::child("mcPopUp")) return;
    if (IsCharacter) Engine::RolledCharacterItem = nullptr;
    if (Engine::DialogTask || sceneIsLocked()) return;
    // A drag over an item with no matching friend showed no caption, so there is nothing to take
    // back.
    if (!Inventario::Dragging || hoverFriend(*this)) Inventario::releaseOnNothing();
}

void Item::OnTerrainDown(stage::Event& event) {
    const ::Scene* current = Engine::curScene;
    // A press counts only while the room that holds the ground is visible.
    if (!current || !mc->parent() || !mc->parent()->visible()) return;
    // A press on the item under the pointer belongs to that item and must not also send the
    // character walking.
    if (Inventario::Dragging || isUnder(Inventario::ItemRolled, event.point)) return;
    // Stored before the walkable test, so a press on blocked ground changes the release point too.
    Engine::ReleaseXMouse = event.point.x;
    Engine::ReleaseYMouse = event.point.y;
    if (current->PointIsWalkable(event.point.x, event.point.y, true))
        Inventario::DropOnItem(current->MouseItem, this, ClickFlow, true);
}

void Item::OnClick(stage::Event& event) {
    if (refusesClick(*this, event)) return;
    // A locked item still updates the release point, but a click turned away by refusesClick does
    // not.
    Engine::ReleaseXMouse = event.point.x;
    Engine::ReleaseYMouse = event.point.y;
    if (!isLocked(*this)) Inventario::DropOnItem(mouseItem(), this, ClickFlow, true);
}
