/*
 * Fills the boxes of the bar from the list of items and shows the captions. addBox() registers a
 * box once; refresh() empties them all and deals the items out again, so a change to the list is
 * seen only after it. An item gets two copies of its clip: ShowClip is seen at rest, and DragClip
 * can be carried away from the box. Box numbers are indexes into Boxes, and ItemIndex leads back
 * into Items. As refresh() replaces the copies, a clip or number kept from before it may be out of
 * date.
 */
#include "engine/inventory/Inventario.h"

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/PopUpCodes.h"

// The boxes of the inventory bar: what lies in them, and their captions.

namespace {

void setCounter(const InventoryBox& box, int count) {
    Clip* counter = childOf(box.mc, "txtCounter");
    if (!counter) return;
    counter->setText(std::to_string(count));
    counter->setVisible(count > 1);
}

void showPicture(const Item& item, Clip* picture) {
    if (picture->frameCount() <= 1) return;
    setTask(picture, Engine::GlobalTask);
    const Value& frame = item.curGraphFrame;
    // curGraphFrame holds either a frame number or a label. A jump that fails is only logged, and
    // the picture stays in the box.
    if (frame.kind() == Value::Kind::Number ? picture->gotoAndStop(int(frame.number()))
                                            : picture->gotoAndStop(frame.text()))
        return;
    Main::Log("No se ha definido el label: " + frame.text() + " para el item: " + item.ID);
}

// A copy of the item's clip that fills the area. Null when it has no picture.
ClipRef makeCopy(const Item& item, std::string_view suffix, Clip* area) {
    ClipRef copy = Main::_stage->create(item.ExportMovieName);
    if (!copy) return nullptr;
    copy->setName(item.mc->name() + std::string(suffix));
    (void)copy->gotoAndStop("Inventory");
    // Measured in the area's own coordinates and before the copy is added, so that the copy has no
    // part in the size it is given.
    const Rect size = area->bounds(area);
    copy->setHeight(size.height);
    copy->setWidth(size.width);
    Clip* picture = copy->child("mcGraph");
    if (!picture) return nullptr;
    showPicture(item, picture);
    hide(copy->child("mcDrag"));
    if (Clip* ground = copy->child("mcFondo")) ground->setAlpha(0);
    area->addChild(copy);
    return copy;
}

void clearBox(InventoryBox& box) {
    for (ClipRef* copy : {&box.ShowClip, &box.DragClip}) {
        // The parent need not be the box: during a head shake DragClip hangs in the shake's head,
        // and it has to be taken from there. An item's own InventoryBox still points to the old
        // copy, which now has no parent; Flights knows by this that no box shows it.
        if (*copy && (*copy)->parent()) (*copy)->parent()->removeChild(*copy);
        *copy = nullptr;
    }
    box.BoxItem = nullptr;
    box.ItemIndex = -1;
    hide(childOf(box.mc, "mcFondo"));
    hide(childOf(box.mc, "txtCounter"));
}

bool placeItem(int number, int position) {
    InventoryBox& box = Inventario::Boxes[size_t(number)];
    Item* item = Inventario::Items[size_t(position)];
    box.ShowClip = makeCopy(*item, "_x", box.ShowBox);
    box.DragClip = makeCopy(*item, "_y", box.DragBox);
    // On false the box stays without an item, and refresh() tries the next item in the same one,
    // so no gap is left.
    if (!box.ShowClip) {
        Main::Log("No se encontró el movie Graph en el item: " + item->ID +
                  " revisar los frames del item y verificar que los movies se llamen : mcGraph!!!!!!!!!!");
        return false;
    }
    box.BoxItem = item;
    box.ItemIndex = position;
    item->InventoryBox = box.ShowClip;
    item->BoxIndex = number;
    if (item->Stackable) setCounter(box, item->InvMultipleCount);
    show(childOf(box.mc, "mcFondo"));
    item->ApplyDisfraces();
    return true;
}

// Each group has its turn, the pinned ones first.
bool isInGroup(const Item& item, int turn) {
    const bool pinned[] = {item.AlwaysFirstInInventory, item.AlwaysSecondInInventory,
                           item.AlwaysThirdInInventory};
    // Turns 0 to 2 each ask for one flag, and turn 3 takes the items that have none of them.
    return turn < 3 ? pinned[turn] : !pinned[0] && !pinned[1] && !pinned[2];
}

bool isShownToCharacter(const Item& item) {
    const Clip* character = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    if (!character) return true;
    const bool own = item.Owner == character->name();
    // Another's item is seen only while DisplayOwner is off, and not even then if it has
    // ForceOwner.
    return own || (!Inventario::DisplayOwner && !item.ForceOwner);
}

bool mainDialogueRuns() {
    const Task* dialogue = Engine::DialogTask;
    // A dialogue whose flow is a FreeFlow doesn't count, so captions still come up on roll-over
    // while it runs.
    return dialogue && !dialogue->Flow->FreeFlow;
}

void onBoxRollOver(int box) {
    if (!Engine::curFlowFriend && !mainDialogueRuns() && !Inventario::Dragging)
        Inventario::showBoxCaption(box);
}

void onBoxRollOut() {
    if (!Engine::DialogTask && !Inventario::Dragging) Engine::HidePopUp(ROLLOUT_BOX);
}

}  // namespace

void Inventario::addBox(Clip* clip, std::string_view row) {
    Clip* plate = childOf(clip, "mcFondo");
    Clip *rest = childOf(clip, "mcShowBox"), *dragged = childOf(clip, "mcDragBox");
    if (!plate || !rest || !dragged) return;
    // The index that emplace_back() below will give this box. The listeners keep this number and
    // not a pointer, as the vector may move its boxes when it grows.
    const int number = int(Boxes.size());

    for (const std::string_view name : {"txtCounter", "mcBorde", "mcShowBox", "mcDragBox"})
        if (Clip* part = clip->child(name)) part->setMouse(false);  // only the plate takes it
    for (const std::string_view name : {"txtCounter", "mcBorde", "mcFondo", "mcDragBox"})
        hide(clip->child(name));  // the copy at rest is the one that is seen
    hide(Main::child("mcMsgInvBorde"));
    // Both areas must coincide, or the picture would jump when DragClip takes the place of
    // ShowClip.
    dragged->setPosition(rest->x(), rest->y());
    dragged->setScaleX(rest->scaleX());
    dragged->setScaleY(rest->scaleY());

    plate->set(property::Position, row);
    plate->setChildrenTakeMouse(false);
    plate->setHandCursor(true);
    using stage::EventType;
    plate->listen(EventType::Press, &Boxes, [number](stage::Event& event) { onBoxPress(number, event); });
    plate->listen(EventType::RollOver, &Boxes, [number](stage::Event&) { onBoxRollOver(number); });
    plate->listen(EventType::RollOut, &Boxes, [](stage::Event&) { onBoxRollOut(); });

    InventoryBox& box = Boxes.emplace_back();
    box.mc = clip;
    box.ShowBox = rest;
    box.DragBox = dragged;
}

void Inventario::refresh() {
    // Something else may lie under the name now.
    if (!Dragging && Engine::LastPopUpSource == INVENTORY_LABEL) Engine::HidePopUp();
    // All boxes are emptied before any is filled, since an item may move to another box and the
    // last boxes may stay empty.
    for (InventoryBox& box : Boxes) clearBox(box);
    int box = 0;
    // One box counter runs through all four turns. With a plain A, a second-pinned B and a
    // first-pinned C in the list, the boxes show C, B, A. Items left over when the boxes run out
    // are not shown.
    for (int turn = 0; turn < 4; ++turn)
        for (int i = 0; i < int(Items.size()) && box < int(Boxes.size()); ++i) {
            const Item& item = *Items[size_t(i)];
            const bool shown = item.mc && !item.Used && isInGroup(item, turn) && isShownToCharacter(item);
            if (shown && placeItem(box, i)) ++box;
        }
    nBoxesVisible = box;

    // Must come before the next check: hiding also hides mcFondoInventario, so the boxes are not
    // shown again right after.
    if (Engine::ScreenTask && Engine::ScreenTask->HideInventory) setVisible(false);
    if (isShown(Main::child("mcFondoInventario"))) setVisible(true);
}

void Inventario::setVisible(bool shown) {
    show(Main::child("mcFondoInventario"), shown);
    Visible = shown;
    if (!shown) cancelDrag();
    for (const InventoryBox& box : Boxes) box.mc->setVisible(shown);
}

int Inventario::boxOfItem(const Item* item) {
    for (size_t i = 0; item && i < Boxes.size(); ++i) {
        const int index = Boxes[i].ItemIndex;
        // Compares IDs and not pointers. The index is checked first, because the list may have
        // become shorter since the boxes were filled.
        if (index >= 0 && index < int(Items.size()) && Items[size_t(index)]->ID == item->ID) return int(i);
    }
    return -1;
}

int Inventario::boxOfClip(const Clip* part) {
    // A null part has to be kept out by the loop condition, as it would match the null DragClip of
    // an empty box.
    for (size_t i = 0; part && i < Boxes.size(); ++i)
        if (Boxes[i].DragBox == part || Boxes[i].DragClip == part) return int(i);
    return -1;
}

int Inventario::boxAtPointer() {
    if (!isShown(Main::child("mcFondoInventario"))) return -1;
    // Empty boxes are passed over, and the plate alone decides whether the pointer is on a box.
    for (size_t i = 0; i < Boxes.size(); ++i)
        if (Boxes[i].BoxItem && Boxes[i].mc->visible() && isUnderPointer(childOf(Boxes[i].mc, "mcFondo")))
            return int(i);
    return -1;
}

void Inventario::hideBorders() {
    for (const InventoryBox& box : Boxes) hide(childOf(box.mc, "mcBorde"));
}

void Inventario::showBoxCaption(int box) {
    const InventoryBox& shown = Boxes[size_t(box)];
    // The number must be a valid index, so callers sort out -1 first; an empty box shows nothing.
    // INVENTORY_LABEL is the source by which refresh() finds this caption and hides it.
    if (shown.BoxItem)
        Engine::ShowPopUp(shown.BoxItem->Description(), childOf(shown.mc, "mcFondo"), INVENTORY_LABEL, "A");
}

void Inventario::refreshBoxCaptions() {
    if (sceneIsLocked()) return;
    // During a drag the caption stays that of the dragged item, wherever the pointer is.
    const int box = Dragging ? BoxDragged : boxAtPointer();
    if (box >= 0) showBoxCaption(box);
}

void Engine::ProcessInventoryMouse() {
    // Gives a caption to a box that the pointer rests on without a new roll-over, as after a
    // refresh. A pop-up already on show is left alone.
    if (!Engine::curFlowFriend && !Inventario::Dragging && !isShown(Main::child("mcPopUp")))
        Inventario::refreshBoxCaptions();
}
