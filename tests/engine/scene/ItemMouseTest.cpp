/*
 * Checks which item a click reaches and whether it starts that item's flow. The fixture gives the
 * door and the ground a click flow each; tap() moves the pointer and clicks, and started() tells
 * which flow the engine took up. The tests then lock items, hide them or take away their listeners
 * to see where the click goes instead.
 */
#include <gtest/gtest.h>

#include "engine/inventory/Inventario.h"
#include "tests/engine/OneRoom.h"

// The door and the ground, each with a click friend, ready to be clicked
class ItemMouse : public ::testing::Test {
  protected:
    ItemMouse() {
        play.main().child("MarkerBox", "mcPopUp", {.x = -100, .y = -100});
        play.begin();
        ground = Engine::CreateItem("mcWalkRange", "TERRENO", "T");
        doorClick = click(play.door);
        groundClick = click(ground);
        play.door->AddMouseListeners();
    }
    // Both Init calls are needed after the friend is added, as they tie it to the item as its
    // click flow. The task waits 5 frames, so the flow isn't over at once.
    static Friend* click(Item* item) {
        Friend* flow = item->AddFriend(MOUSE);
        flow->AddTask("A", NOP, "", "", START)->PostDelay = 5;
        item->InitItemsPass1();
        item->InitItemsChunk();
        return flow;
    }
    void tap(double x, double y) {
        play.stage->pointerMoved({x, y});
        play.stage->pointerPressed();
        play.stage->pointerReleased();
    }
    void tapDoor() { tap(300, 290); }
    // What the last tap has started
    Friend* started() { return std::exchange(Engine::curFlowFriend, nullptr); }

    OneRoom play;
    Item* ground = nullptr;
    Friend* doorClick = nullptr;
    Friend* groundClick = nullptr;
};

TEST_F(ItemMouse, AClickStartsTheItemsFriend) {
    tapDoor();
    EXPECT_EQ(started(), doorClick);
    EXPECT_EQ(doorClick->TargetItem, play.door);
    tap(600, 450);
    EXPECT_EQ(started(), groundClick);
    tap(600, 100);
    EXPECT_EQ(started(), nullptr) << "no ground there";
}

TEST_F(ItemMouse, LocksLetOnlyListedItemsThrough) {
    struct Case {
        const char *enabled, *disabled;
        bool starts;
    };
    Engine::MenuSceneBlocked = true;
    // With the menu lock on, an item must be in the enabled list and not in the disabled one.
    // PUERTA in both stays shut.
    for (const Case& one : {Case{"", "", false}, Case{"OTRO", "", false}, Case{"OTRO;PUERTA", "", true},
                            Case{"PUERTA", "PUERTA", false}}) {
        Engine::EnabledMenuItems = one.enabled;
        Engine::DisabledMenuItems = one.disabled;
        tapDoor();
        EXPECT_EQ(started() != nullptr, one.starts) << one.enabled << " / " << one.disabled;
    }
    // The general lock is off again, so what stops the click now is the door's own lock.
    Engine::MenuSceneBlocked = false;
    play.door->MouseBlocked = true;
    tapDoor();
    EXPECT_EQ(started(), nullptr);
}

TEST_F(ItemMouse, AnEventThatHasJustFiredComesBeforeTheClick) {
    Engine::FriendToLunch = groundClick;
    // Marks the event as fired in this very frame, so the click is dropped. One frame later the
    // same tap works.
    Engine::LastCheckEventDelayFrame = Engine::NewVersion;
    tapDoor();
    EXPECT_EQ(started(), nullptr);
    ++Engine::NewVersion;
    tapDoor();
    EXPECT_EQ(started(), doorClick);
}

TEST_F(ItemMouse, WithoutListenersTheClickGoesThroughToTheGround) {
    play.door->RemoveMouseListeners();
    // The door and the ground both lie under this point, and the door is in front.
    tap(300, 310);
    EXPECT_EQ(started(), groundClick);
    play.door->AddMouseListeners();
    tap(300, 310);
    EXPECT_EQ(started(), doorClick);
}

TEST_F(ItemMouse, TheFloorWalksAgainAfterAThingUnderThePointerHasGone) {
    play.stage->pointerMoved({300, 310});
    EXPECT_EQ(Inventario::ItemRolled, play.door);
    // The door vanishes while the pointer rests on it, so it is still the item rolled over. That
    // must not keep the click from the ground.
    play.door->mc->setVisible(false);
    tap(300, 310);
    EXPECT_EQ(started(), groundClick);
}

TEST_F(ItemMouse, AThingThatHidesItsPictureHasNoCaption) {
    play.stage->pointerMoved({300, 310});
    Engine::RefreshCaption();
    EXPECT_EQ(Inventario::ItemRolled, play.door);
    // The clip itself stays visible, and the pointer doesn't move; RefreshCaption has to notice by
    // itself that there is nothing left to name.
    play.door->mc->find("mcGraph")->setVisible(false);
    Engine::RefreshCaption();
    EXPECT_EQ(Inventario::ItemRolled, nullptr);
}
