/*
 * Decides whether a click or a drop may start a friend, and starts it. DropOnItem first sorts out
 * what is already going on: a drag that just ended, an open menu, or a running friend, which gives
 * way only if it is a walk to the ground that can still be cancelled. Then the lists of blocked
 * and enabled items have their say over drops, and what remains goes to InitTasks. The caption
 * methods below tidy up the pop-ups after a release.
 */
#include <utility>

#include "engine/flow/Friend.h"
#include "engine/flow/InputLocks.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/PopUpCodes.h"
#include "engine/tasks/TaskType.h"

// The one door through which clicks and drops reach the friends.

namespace {

constexpr std::string_view ground = "mcWalkRange";

bool isGround(const Item* item) { return item && item->mc && item->mc->name() == ground; }

// A press beside an open menu closes it and does nothing more, nor does one on the scene's menu.
bool menuTakesPress() {
    if (isShown(Main::child("mcMenuScene"))) {
        if (!Engine::IsMouseOverMenuScene()) Engine::CloseMenu("mcMenuScene");
        return true;
    }
    // A press on the inventory menu itself isn't used up here, so it can go on to its friend.
    if (!isShown(Main::child("mcMenuInv")) || Engine::IsMouseOverMenuInv()) return false;
    Engine::CloseMenu("mcMenuInv");
    return true;
}

// A walk by mouse is known by two signs together: the friend bears the ID of the scene's mouse
// item, and its target is the ground.
bool isMouseWalk(const Friend* flow) {
    const Item* mouse = Engine::curScene ? Engine::curScene->MouseItem : nullptr;
    return flow && mouse && flow->Name == mouse->ID && isGround(flow->TargetItem);
}

// A walk may be given up when the friend has done nothing else so far, unless its own setting decides.
bool mayCancelWalk(const Friend& flow) {
    bool walks = false, mayStop = false, mayNotStop = false, branches = false, stepDone = false;
    for (const Task* task : flow.Tasks) {
        // Tasks that haven't begun say nothing about what the friend has done so far.
        if (task->Kind->isAsked || task->State == Task::Ready) continue;
        const bool running = task->State != Task::Finished;
        if (task->Type == WALK && running) {
            walks = true;
            if (task->CanStopState == 2) (task->CanStop() ? mayStop : mayNotStop) = true;
        } else if (task->Kind->onlyDecides) {
            branches = branches || running;
        } else {
            stepDone = stepDone || !running;
        }
    }
    // A walk whose own setting allows a stop wins over the rest. Without one, a walk that follows
    // a finished step, say a line of talk, can't be given up, and neither can one beside a running
    // branch.
    return walks && (mayStop || (!branches && !stepDone && !mayNotStop));
}

// While things are blocked, only the enabled ones take a tap; else all but the disabled ones.
bool accepts(const Item& item, bool blocked, std::string_view enabled, std::string_view disabled,
             std::string_view deed) {
    // In this case neither the item's own MouseBlocked nor the disabled list is looked at.
    if (blocked) return Engine::IsInList(enabled, item.ID);
    if (item.MouseBlocked)
        Main::Log("El item :" + item.ID + " tiene el mouse bloqueado... no hacemos caso al " +
                  std::string(deed));
    return !item.MouseBlocked && !Engine::IsInList(disabled, item.ID);
}

bool showsCaption(std::string_view popUp, std::string_view source) {
    return isShown(Main::child(popUp)) && source == ITEM_LABEL;
}

}  // namespace

void Inventario::DropOnItem(Item* dropped, Item* target, Friend* flow, bool isClick) {
    // The mark is cleared before the first return, so that it swallows one click at most and the
    // next one counts.
    const bool endsDrag = std::exchange(Engine::swDrag, false);
    if (isClick && endsDrag) return Main::Log("Sale porque el release viene de un drag");
    if (!target || (isGround(target) && Engine::WalkBlocked)) return;
    if (Engine::curFlowFriend) {
        const bool terrainClick = target->Tipo == "T" && dropped && dropped->Tipo == "M";
        // Both must clear the way: a press that a menu takes ends here, and so does one during a
        // friend that can't be cancelled.
        if (menuTakesPress() || !CancelCurrentMouseWalkIfPossible(terrainClick)) return;
    }
    if (eventComesFirst() || (!isClick && !canDropOn(target))) return;
    // Remembered even when there is no friend to start.
    LastItemDragged = dropped;
    LastItemTargeted = target;
    if (!flow) return;
    // Without a dropped item the friend keeps the DragItem that it had.
    if (dropped) flow->DragItem = dropped;
    flow->TargetItem = target;
    Engine::InitTasks(flow, "", target);
}

bool Inventario::canDrag(const Item* item) {
    return item && accepts(*item, Engine::InventoryBlocked, Engine::DraggableItems, Engine::NotDraggableItems,
                           "click en inventario");
}

bool Inventario::canDropOn(const Item* target) {
    if (target->InInventory)
        return accepts(*target, Engine::InventoryDragBlocked, Engine::EnabledInventoryDragItems,
                       Engine::DisabledInventoryDragItems, "drop en inventario");
    return accepts(*target, Engine::SceneDragBlocked, Engine::EnabledSceneDragItems,
                   Engine::DisabledSceneDragItems, "drop en escena");
}

// True means that no friend is in the way any more. That holds at once when none is running, while
// one that isn't a mouse walk is left to run and gives false.
bool Inventario::CancelCurrentMouseWalkIfPossible(bool terrainClick) {
    Friend* flow = Engine::curFlowFriend;
    if (!isMouseWalk(flow)) return !flow;
    // A click on ground that can't be walked on must not end the walk under way, so the point is
    // tested before anything is stopped.
    if (terrainClick &&
        !Engine::curScene->PointIsWalkable(Engine::ReleaseXMouse, Engine::ReleaseYMouse, false)) {
        Main::Log("El punto no es caminable.... la caminata actual se mantendrá");
        return false;
    }
    if (!mayCancelWalk(*flow)) return false;
    // Looked up before anything stops, because the event at the end still needs to name the
    // walker.
    MovieCharacter* walker = Engine::FindWalkingCharacterOfMouse();
    if (walker) walker->StopWalking();
    Engine::StopAllTasks(flow, true);
    if (walker) Engine::NotifyEvent("WALK_CANCELED", false, walker);
    // Asked afresh, since the friend may not have let go, or another may have taken its place by
    // now.
    return !Engine::curFlowFriend;
}

// While something is dragged the pop-ups stay, though the item under the mouse may be forgotten.
// The main caption goes if no friend runs or if it shows an item's label, so a running friend's
// own text is kept. The second pop-up follows the same rule for the free flows.
void Inventario::hideCaptionsOnRelease() {
    if (!Engine::curFlowFriend || (showsCaption("mcPopUp", Engine::LastPopUpSource) && !Dragging)) {
        Engine::SobreItem = false;
        ItemRolled = nullptr;
        if (!Dragging) Engine::HidePopUp(HOVER);
    }
    if (Dragging) return;
    if (Engine::FreeFlows.empty() || showsCaption("mcPopUp2", Engine::LastPopUpSourceFreeFlow))
        Engine::HidePopUp(HOVER, true);
}

void Inventario::releaseOnNothing() {
    Engine::SobreItem = false;
    ItemRolled = nullptr;
    // With the mouse blocked or disabled the pop-up is left as it is; the item under the mouse is
    // forgotten all the same.
    if (!Engine::MouseBlocked && !Engine::MouseDisabled) Engine::HidePopUp(HOVER);
}
