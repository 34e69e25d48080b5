/*
 * Puts things into the inventory, takes them out, and starts drags. For ADD, REMOVE and INSERT,
 * PerformInventory finds the item and gives it to change, which corrects the stack count, lets
 * Inventario move the item and picks a sound by comparing whether it was held before and after.
 * The other inventory tasks act on the inventory as a whole. A drag starts only after its task has
 * finished and the mouse is free again.
 */
#include <algorithm>
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/scene/Item.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// What the player gets, loses and holds in his hand.

namespace {

Item* findItem(const Task& task) {
    // The flow's own items are returned unchecked and may be null or lack a clip, so
    // PerformInventory tests the result again.
    if (task.SubType == CLICKED_ITEM) return task.Flow->TargetItem;
    if (task.SubType == ITEM_LABEL) return task.Flow->DragItem;
    if (task.SubType != ITEM) return nullptr;
    Item* item = Engine::FindItem(task.ItemName, &task);
    if (item && item->mc) return item;
    Main::Log(item ? "FATAL ERROR No se encontró el movie del item : " + task.ItemName + " !!!!!!!!!"
                   : "ERROR  No se encontró el item: " + task.ItemName + " !!!!!");
    return nullptr;
}

// The inventory keeps the look that the thing has in the scene.
void keepLook(const Task& task, Item& item) {
    Clip* picture = item.mc->find("mcGraph");
    if (!picture) return;
    if (!task.Label.empty()) {
        const std::string label = Engine::ExpandText(task.Label, &task).text();
        if (!picture->gotoAndStop(label))
            Main::Log("El movie: " + item.mc->name() + " no tiene definido el label:" + label);
        setPlaying(picture, false);
    }
    // An item already in the inventory keeps the frame stored earlier.
    if (!item.InInventory) item.curGraphFrame = picture->frame();
}

void countCollected(const Item& item) {
    // Things without a family, or whose family has no counter, are not counted.
    if (item.Family.empty()) return;
    if (ItemCounter* counter = Engine::FindItemCounter(item.Family)) ++counter->collected;
}

// How many pieces of a stack are meant. The inventory itself moves one.
int furtherPieces(const Task& task, const Item& item) {
    if (!item.Stackable || !task.InvMultipleCount.isSet()) return 0;
    const Value& count = task.InvMultipleCount;
    const bool isText = count.kind() == Value::Kind::Text;
    const double pieces = (isText ? Engine::ExpandText(count.text(), &task) : count).number();
    // One is taken off because the inventory moves that piece: a count of 5 gives 4. A count of 0
    // gives -1, which cancels the inventory's own piece. Something that is not a number gives 0,
    // so just one piece moves.
    return std::isnan(pieces) ? 0 : int(std::clamp<double>(pieces, 0, Inventario::MaxCount)) - 1;
}

// As the player sees it
bool isHeld(const Item& item) { return item.InInventory && !item.Used; }

void change(const Task& task, Item& item) {
    // Must be read before anything moves, as the sounds below depend on the difference.
    const bool wasHeld = isHeld(item);
    const bool hidden = !Inventario::Visible;
    // The inventory is shown while it changes and hidden again at the end; in that case no sound
    // is played.
    if (hidden) Inventario::setVisible(true);
    if (task.InventoryOp == REMOVE) {
        if (item.Stackable && task.ClearStack) item.InvMultipleCount = 0;
        // Removing 3 from a stack of 5 leaves 5 - 2 = 3 here, and dropItem takes the last one,
        // leaving 2. At least 1 is left for dropItem to take.
        if (const int pieces = furtherPieces(task, item))
            item.InvMultipleCount = std::max(item.InvMultipleCount - pieces, 1);
        Inventario::dropItem(&item);
    } else {
        // Has to come before the item enters the inventory, since keepLook stores the frame only
        // while it is outside.
        keepLook(task, item);
        if (task.InventoryOp == INSERT) {
            Inventario::insertItem(&item, task.InsertBefore);
        } else {
            // Adding 3 to a stack of 2 gives 2 + 2 = 4 here, and addItem brings the fifth.
            item.InvMultipleCount = std::max(item.InvMultipleCount + furtherPieces(task, item), 0);
            Inventario::addItem(&item, task.RefreshInventory.value_or(true), task.Owner);
        }
        countCollected(item);
    }
    if (hidden) return Inventario::setVisible(false);
    if (task.Flow->Name == SCENE_ITEM) return;  // a new game's first things
    if (!wasHeld && isHeld(item)) Effects::play("guarda");
    const Item* other = task.Flow->TargetItem;
    // An item that leaves while the flow's target is another item in the inventory was used on
    // that one, so the combining sound fits.
    if (wasHeld && !isHeld(item) && other && other != &item && other->InInventory) Effects::play("combina");
}

// The player gets back what he has used up of a family.
void PerformRestore(Task& task) {
    // Families are compared without regard to case, and an empty value restores nothing.
    const std::string family = upperCase(task.val.text());
    for (Item* item : Engine::Items)
        if (item->Used && !family.empty() && upperCase(item->Family) == family) Inventario::addItem(item);
}

void PerformInventory(Task& task) {
    if (task.InventoryOp == ADD || task.InventoryOp == REMOVE || task.InventoryOp == INSERT) {
        Item* item = findItem(task);
        if (item && item->mc) change(task, *item);
        return task.Finish();
    }
    if (task.SubType == SELECT_LAST_DRAGGED) Inventario::selectLastDragged();
    if (task.SubType == VISIBLE) Inventario::setVisible(task.val.flag());
    if (task.SubType == DISPLAY_OWNER) {
        Inventario::DisplayOwner = task.val.flag();
        Inventario::refresh();
    }
    if (task.SubType == RESTORE) PerformRestore(task);
    task.Finish();
}

void PerformStartDrag(Task& task) {
    task.Finish();
    Engine::UnblockMouse();
    // Stays -1 when no box is found or the subtype is another one, and then no drag starts.
    int box = -1;
    if (task.SubType.empty() || task.SubType == CLICKED_ITEM)
        box = Inventario::boxOfClip(task.Flow->DragMovie);
    if (task.SubType == ITEM) box = Inventario::boxOfItem(Engine::FindItem(task.ItemName, &task));
    if (box >= 0) Inventario::startDrag(box, true);
}

}  // namespace

const TaskTypes inventoryTasks = {
    {.code = INVENTORY, .start = PerformInventory},
    {.code = START_DRAG, .start = PerformStartDrag},
};
