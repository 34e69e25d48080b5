/*
 * Keeps the state of one carried item in Inventario's shared fields, from the press that takes it
 * to the one that lets it go. onBoxPress leads through startDrag to pickUp, which sets Dragging,
 * BoxDragged and ItemDragged. onMouseUp then has checkDragHit fill in CurTargetItem, CurFriend and
 * HitBoxIndex, and chooses from these between a combination, a press on another box and a plain
 * return. Both onMouseUp and cancelDrag end the drag with putDown, and clear the items themselves
 * afterwards.
 */
#include <utility>

#include "engine/flow/Friend.h"
#include "engine/flow/InputLocks.h"
#include "engine/flow/Task.h"
#include "engine/inventory/AttemptTracker.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/StageMouse.h"
#include "engine/sound/Effects.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/PopUpCodes.h"

// Things are used by two presses. The first picks one up from its box, whose border lights; the next one,
// anywhere on the stage, drops it on what lies there.

namespace {

constexpr int boxesInRow = 13, hintsAtMost = 20;

void lightBorder(int box, bool lit) {
    if (box >= 0) show(childOf(Inventario::Boxes[size_t(box)].mc, "mcBorde"), lit);
}

void pickUp(int box) {
    Inventario::hideBorders();
    Inventario::BoxDragged = box;
    Inventario::ItemDragged = Inventario::Boxes[size_t(box)].BoxItem;
    Inventario::Dragging = true;
    lightBorder(box, true);
    Effects::play("saca");
    Inventario::showBoxCaption(box);
}

void putDown() {
    // BoxDragged is emptied as its border goes out. If no box was set it is -1, which lightBorder
    // ignores.
    lightBorder(std::exchange(Inventario::BoxDragged, -1), false);
    hide(Main::child("mcMsgInvBorde"));
    Inventario::ItemRolled = nullptr;
    Engine::SobreItem = false;
    Inventario::swAuxDrag = true;
    Inventario::Dragging = false;
    // Reads the target of this very drop, so callers may clear CurTargetItem only after putDown.
    if (!Inventario::CurTargetItem) Inventario::AnulaBoxOnPress = true;
}

// What a press on the item's box starts in place of a pick-up
void runInventoryFlow(int number) {
    const InventoryBox& box = Inventario::Boxes[size_t(number)];
    Item* item = box.BoxItem;
    Friend* flow = item->InventoryFlow;
    // The flow is told its clip and items before InitTasks starts it. DragItem is null for an item
    // without a scene.
    flow->DragMovie = box.DragBox;
    flow->TargetItem = item;
    flow->DragItem = item->Scene ? item->Scene->InventoryItem : nullptr;
    if (!eventComesFirst()) Engine::InitTasks(flow, "", item);
}

// True when the press may also pick something up.
bool closePanel() {
    const Task* panel = Engine::PanelTask;
    if (!panel || !panel->Flow) return true;
    if (!canSkip(panel) || !isShown(Main::child("mcPopUp"))) return false;
    Main::Log("Se oculto el panel por click en FondoBox Press");
    // Copied first, so that the answer doesn't lean on the panel's task after ClosePanel. If the
    // panel doesn't end its flow, this press closes it and picks nothing up.
    const bool endsFlow = panel->SkipEndsFlow;
    Engine::ClosePanel(endsFlow);
    return endsFlow;
}

void trackAttempt() {
    if (!Engine::TrackNoFriendCombos || !Engine::RepeatCombos) return;
    const bool fruitless = !Inventario::CurTargetItem;
    // A drop without a target is counted too, against whatever findSceneTarget finds under the
    // pointer. That thing then becomes the target, with NoFriendHandle as its flow, so that
    // onMouseUp can pass the pair to DropOnItem like a real combination.
    Item* target = fruitless ? Inventario::findSceneTarget() : Inventario::CurTargetItem;
    if (!target) return;
    Engine::RepeatCombos->Process(Inventario::ItemDragged, target, fruitless);
    if (!fruitless) return;
    Inventario::CurTargetItem = target;
    Inventario::CurFriend = Engine::NoFriendHandle;
    if (Engine::NoFriendHandle) Engine::NoFriendHandle->TargetItem = target;
}

void pressOtherBox(int box) {
    const Item* item = Inventario::Boxes[size_t(box)].BoxItem;
    if (!Inventario::canDrag(item)) return;
    if (item->InventoryFlow)
        runInventoryFlow(box);
    else
        pickUp(box);
}

}  // namespace

void Inventario::onBoxPress(int box, stage::Event& event) {
    if (!CancelCurrentMouseWalkIfPossible(false))
        return Main::Log("Sale de CancelCurrentMouseWalkIfPossible");
    if (Dragging) return;  // the press goes on to the stage, and drops it here
    event.stopped = true;
    if (!closePanel() || Engine::curFlowFriend) return;
    LastBoxPressed = childOf(Boxes[size_t(box)].mc, "mcFondo");
    startDrag(box);
}

void Inventario::startDrag(int box, bool forced) {
    const Item* item = Boxes[size_t(box)].BoxItem;
    if (Dragging || !item) return;
    // A forced start passes over the mouse locks and the item's own flow, but canDrag still
    // decides.
    if (!canDrag(item) || (!forced && (Engine::MouseBlocked || Engine::MouseDisabled))) return;
    if (!forced && item->InventoryFlow) return runInventoryFlow(box);
    // Counts pick-ups while fewer than 13 boxes show, and stops at 20.
    if (nBoxesVisible < boxesInRow && ConMsgInvBorde < hintsAtMost) ++ConMsgInvBorde;
    pickUp(box);
}

void Inventario::checkDraggedAllowed() {
    if (Dragging && !Engine::IsInList(Engine::DraggableItems, ItemDragged->ID)) cancelDrag();
}

void Inventario::selectLastDragged() {
    // The item is looked up anew by its ID. If it isn't found, a running drag stays as it is; if
    // it is found but can't be picked up, the drag ends.
    const Item* item = LastItemDragged ? Engine::FindItem(LastItemDragged->ID) : nullptr;
    if (!item) return;
    const int box = item->InInventory ? boxOfItem(item) : -1;
    if (box >= 0 && canDrag(item)) return pickUp(box);
    cancelDrag();
}

void Inventario::onMouseUp() {
    AnulaBoxOnPress = false;
    if (!Dragging) {
        AuxRelease = Engine::swDrag = false;
        if (!Engine::IsMouseOverMenuScene()) Engine::CloseMenu("mcMenuScene");
        if (!Engine::IsMouseOverMenuInv()) Engine::CloseMenu("mcMenuInv");
        return;
    }
    // The hit test must come first, since trackAttempt and putDown both read its target.
    // trackAttempt must precede putDown, because it may still supply a target.
    checkDragHit();
    Engine::HidePopUp(PRESS_BOX);
    AuxRelease = true;
    trackAttempt();
    putDown();
    Engine::swDrag = false;

    // What starts now may pick something up again.
    Item* dropped = std::exchange(ItemDragged, nullptr);
    Item* target = std::exchange(CurTargetItem, nullptr);
    Friend* flow = std::exchange(CurFriend, nullptr);
    const int otherBox = std::exchange(HitBoxIndex, -1);
    // A combination needs both target and flow. Failing that, a drop on another box counts as a
    // press on that box, so one press is enough to change from one held item to another.
    if (target && flow) return DropOnItem(dropped, target, flow, false);
    if (otherBox >= 0) return pressOtherBox(otherBox);
    Effects::play("guarda");
}

void Inventario::cancelDrag() {
    if (!Dragging) return;
    Main::Log("BoxDragged=" + std::to_string(BoxDragged));
    AnulaBoxOnPress = AuxRelease = false;
    Engine::HidePopUp(PRESS_BOX);
    putDown();
    CurTargetItem = ItemDragged = nullptr;
    CurFriend = nullptr;
}
