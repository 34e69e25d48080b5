/*
 * Checks the answer to a use in vain: a picture of the thing shakes where it was let go, or in its
 * own box, and then goes home. The tests pick a thing up with one tap, use it with the next and
 * look for the shaking picture on top of the root. Since it vanishes when it is done, they have to
 * ask for it within the right frames.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/inventory/HeadShakes.h"
#include "tests/engine/FullScreen.h"

// The bucket lies in the first box, the rope in the second one. Ana has no use for either.
class HeadShakesTest : public ::testing::Test {
  protected:
    HeadShakesTest() {
        play.script = [this] { play.friendOf(play.ana, MOUSE, NOP); };
        play.begin();
        play.ana->InitItemsChunk();
        for (Item* item : {play.rope, play.bucket}) play.take(item);
        // Lets the flights into the boxes end, so that no picture in the air disturbs the search
        // for a head.
        play.frames(30);
    }
    void drop(Point place, int box = 0) {
        play.tap(play.box(box));
        play.frames(10);
        play.tap(place);
    }
    static Clip* head() {  // what shakes is the top-most of all
        Clip* top = Main::Root->childAt(Main::Root->childCount() - 1);
        // The single child is checked first, so childAt is not asked of an empty clip. Anything
        // else on top counts as no head.
        return top->childCount() == 1 && top->childAt(0)->name().ends_with("_y") ? top : nullptr;
    }
    static double distance(Point to) {
        // Without a head the result is 999, which fails the upper limits but would pass a lower
        // one; lower limits therefore need an upper one beside them.
        return head() ? std::hypot(head()->x() - to.x, head()->y() - to.y) : 999;
    }

    FullScreen play;
    const Point anasFace{600, 330};
};

TEST_F(HeadShakesTest, WhatIsUsedInVainSaysSoWhereItWasLetGoAndFliesHome) {
    drop(anasFace);
    EXPECT_LT(distance(anasFace), 25) << "in the very next picture";
    double left = 0, right = 0;
    int frames = 0;
    for (; head(); play.frames(1), ++frames) {
        ASSERT_LT(frames, 25);
        // Farther than 40 away it is flying home, and that way must not count as a swing of the
        // shaking.
        if (distance(anasFace) > 40) continue;
        left = std::min(left, head()->x() - anasFace.x);
        right = std::max(right, head()->x() - anasFace.x);
        EXPECT_FALSE(play.bucket->InventoryBox->visible()) << "it lies in one place only";
    }
    EXPECT_TRUE(left < -10 && right > 10);
    // Together with the limit in the loop, shaking and flight home last from 15 to 25 frames.
    EXPECT_GE(frames, 15);
    EXPECT_TRUE(play.bucket->InventoryBox->visible());
    EXPECT_EQ(Inventario::Boxes[0].DragClip->parent(), Inventario::Boxes[0].DragBox);
}

TEST_F(HeadShakesTest, ItIsInNobodysWay) {
    drop(anasFace);
    play.frames(2);
    drop({600, 380}, 1);
    EXPECT_LT(distance({600, 380}), 25) << "another one";
    play.tap(play.box(0));
    EXPECT_EQ(Inventario::ItemDragged, play.bucket) << "it is still in the air";
    play.frames(10);
    // Both things leave the inventory while their pictures may still be out, so neither has a box
    // to return to.
    Inventario::dropItem(play.bucket);
    play.frames(1);
    Inventario::dropItem(play.rope);
    play.frames(30);
    EXPECT_FALSE(head()) << "what is used up leaves nothing behind";
}

TEST_F(HeadShakesTest, AFingerDoesNotHideIt) {
    constexpr double fingertip = 18;
    for (const Point place : {anasFace, Point{600, 20}, Point{100, 20}}) {
        // Ana goes along, 50 below the finger, so that the thing meets her at each of the three
        // places.
        play.ana->mc->setPosition(place.x, place.y + 50);
        play.tap(play.box(0));
        play.stage->pointerMoved(place);
        play.stage->pointerPressed(fingertip);
        play.stage->pointerReleased();
        // That is 50 + 2 * 18 = 86 at least. At y 20 there is no such room above the finger, so
        // the head must go elsewhere and still stay below y 40.
        EXPECT_GT(distance(place), 50 + 2 * fingertip);
        EXPECT_LT(distance(place), 160);
        EXPECT_GT(head()->y(), 40);
        play.frames(30);
    }
}

TEST_F(HeadShakesTest, AThingThatIsNoUseForAnotherOneGivesWayToIt) {
    drop(play.box(1));
    EXPECT_TRUE(head());
    EXPECT_LT(head()->y(), 440) << "the other one and its name are seen";
    EXPECT_EQ(Inventario::ItemDragged, play.rope);
}

TEST_F(HeadShakesTest, WhatMayNotBePickedUpNowShakesInItsBox) {
    Engine::MouseDisabled = true;
    Inventario::startDrag(0);
    play.frames(2);
    EXPECT_FALSE(Inventario::Dragging);
    EXPECT_GT(distance(play.box(0)), 3);
    EXPECT_LT(distance(play.box(0)), 15);
    play.frames(20);
    EXPECT_TRUE(play.bucket->InventoryBox->visible());
}

TEST_F(HeadShakesTest, APressInTheBoxThatLeadsNowhereIsAnswered) {
    play.bucket->InventoryFlow = play.bucket->AddFriend("INVENTARIO");
    // A condition with nothing to lead on to: the press starts the friend, but no step follows.
    play.bucket->InventoryFlow->AddTask("DECIDE", CONDITIONAL, "", "", START_INV);
    play.tap(play.box(0));
    play.frames(4);
    EXPECT_LT(distance(play.box(0)), 15);
}

TEST_F(HeadShakesTest, WhatIsPressedWhileSomethingGoesOnShakesInItsBoxUnlessWordsTakeThePress) {
    play.run(NOP, "", "", [](Task& task) { task.WaitFramesAtEnd = 20; });
    play.tap(play.box(0));
    play.frames(2);
    EXPECT_LT(distance(play.box(0)), 15);
    play.waitUntilFree();
    // The first head must be gone by now, as the second half expects none at all.
    play.frames(20);
    play.run(PANEL, "", "Not now");
    play.frames(2);
    play.tap(play.box(0));
    play.frames(2);
    EXPECT_FALSE(head());
}

TEST_F(HeadShakesTest, AFloorAndAnEmptyBoxOnlyPutItAway) {
    drop({150, 400});
    EXPECT_FALSE(head());
    drop(play.box(7));
    EXPECT_FALSE(head());
}

TEST_F(HeadShakesTest, AScreenOverTheRoomEndsIt) {
    drop(anasFace);
    // Hiding the bar in the midst of the shaking must also give the picture back to its box.
    Inventario::setVisible(false);
    play.frames(1);
    EXPECT_FALSE(head());
    EXPECT_TRUE(play.bucket->InventoryBox->visible());
}
