/*
 * Evens out the delays of tasks, ties each flow to the item that triggers it and has the flows
 * resolve their parents. InitItemsChunk finds triggers through the item index, so BuildItemIndex
 * must have run before it. The remaining methods count family members, play the walk cycle and put
 * a clip back as it was made.
 */
#include <cmath>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

// What the loader does with items and their friends once all rooms are built, in three passes.

void Item::InitItemsPass1() {
    for (::Friend* flow : Friends) {
        // If several flows carry the same mark, the last one visited is kept.
        if (flow->IsSkipIntro) Engine::SkipIntroFriend = flow;
        if (flow->NoFriendHandle) Engine::NoFriendHandle = flow;
        for (Task* task : flow->Tasks) {
            // Afterwards both fields hold the same number, and a positive PostDelay wins. With 5
            // and 12 both become 5; with 0 and 12 both become 12.
            if (task->PostDelay > 0)
                task->WaitFramesAtEnd = task->PostDelay;
            else
                task->PostDelay = task->WaitFramesAtEnd;
        }
    }
}

// A friend bears the name of the item that triggers it. Those whose names are no item's are started by name.
void Item::InitItemsChunk() {
    for (::Friend* flow : Friends) {
        Item* trigger = Engine::FindItem(flow->Name);
        if (!trigger) continue;
        if (trigger->Tipo == "M") ClickFlow = flow;
        if (trigger->Tipo == "I") InventoryFlow = flow;
        // The link is kept by the trigger and points to this item. For a flow named KEY on DOOR,
        // KEY gets the link, DragItem is KEY and TargetItem is DOOR; FindItem later answers from
        // these two fields for the clicked and dragged items.
        trigger->AddFriendLink(this, trigger, flow);
        flow->DragItem = trigger;
        flow->TargetItem = this;
    }
}

void Item::AddFriendLink(Item* target, Item* dragged, ::Friend* flow) {
    FriendLinks.push_back({target, dragged, flow});
}

int Item::InitItemsPass3() {
    // The first failure ends the pass and leaves the later flows unresolved.
    for (::Friend* flow : Friends)
        if (flow->ResolveParents() == -2) return -2;
    return 0;
}

void Item::AddToFamily(std::string_view family) {
    ItemCounter* counter = Engine::FindItemCounter(family);
    // The first member creates the counter. A second call for the same item would count it twice.
    if (!counter) counter = Engine::AddCounter(family);
    ++counter->nItems;
}

void Item::PlayWalkCycle(std::string_view direction) {
    // Does nothing unless the character is walking. An empty direction plays "Walk_Lateral".
    if (!mc || !MovieCharacter || !MovieCharacter->swWalking) return;
    (void)mc->gotoAndPlay("Walk_" + std::string(direction.empty() ? "Lateral" : direction));
    setPlaying(mc, true);
    Engine::NotifyEvent("WALK_CYCLE", false, MovieCharacter);
}

void Item::RestoreVisual() {
    // The tolerance absorbs rounding, as positions and sizes are doubles that can differ slightly
    // after arithmetic.
    const auto same = [](double a, double b) { return std::abs(a - b) < 1e-6; };
    // An item whose place and size are unchanged is left alone and keeps its present frame.
    if (!mc || (same(mc->x(), StartX) && same(mc->y(), StartY) && same(mc->width(), StartWidth) &&
                same(mc->height(), StartHeight) && same(mc->scaleX(), StartXScale)))
        return;
    Clip* animated = IsCharacter ? mc.get() : mc->find("mcGraph");
    if (animated) {
        animated->gotoAndStop(InitialFrame);
        setPlaying(animated, false);
    }
    mc->setPosition(StartX, StartY);
    mc->setScaleX(StartXScale);
    mc->setScaleY(StartYScale);
    mc->setAlpha(StartAlpha);
}
