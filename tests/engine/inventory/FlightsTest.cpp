/*
 * Checks the pictures that travel between the room, the inventory boxes and the hero when tasks
 * add or remove a thing. The tests send INVENTORY tasks, let frames pass and then measure how far
 * a picture is from where it should be. Frame counts matter: a few frames catch a picture in mid
 * flight, thirty let it land. A picture on its way out is one more child of the root, so children
 * are counted before the removal.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/inventory/Flights.h"
#include "tests/engine/FullScreen.h"

class FlightsTest : public ::testing::Test {
  protected:
    FlightsTest() {
        play.sound("Pierde", 1);
        // The script has to be set before begin, which brings the game to the point where lose can
        // be started.
        play.script = [this] {
            lose = play.scripts->AddFriend("PIERDE");
            lose->AddTask("A", NOP, "", "", START);
            lose->AddTask("B", SOUND, ASYNC, "", "A")->SoundName = "Pierde";
        };
        play.begin();
        Engine::AudioDetected = true;
    }
    void change(const char* operation, const char* item) {
        play.run(INVENTORY, ITEM, operation, [item](Task& task) { task.ItemName = item; });
        play.frames(1);
    }
    // Measures between centres, so the registration point and the scale of a picture do not
    // matter.
    static double distance(const Clip* picture, Point to) {
        const Point at = Engine::GetVisibleRect(picture).centre();
        return std::hypot(at.x - to.x, at.y - to.y);
    }

    FullScreen play;
    Friend* lose = nullptr;
};

TEST_F(FlightsTest, WhatIsTakenFliesFromItsPlaceIntoItsBox) {
    // Read before the task runs, because a thing that has been taken is no longer shown in the
    // room.
    const Point floor = Flights::placeOf(*play.bucket).centre();
    change("ADD", "CUBO");
    EXPECT_LT(distance(play.bucket->InventoryBox, floor), 40);
    play.frames(6);
    // The rope enters at the front, so the bucket's goal moves from box 0 to box 1 while it is in
    // the air.
    change("ADD", "CUERDA");  // which draws all boxes anew
    EXPECT_GT(distance(play.bucket->InventoryBox, FullScreen::box(1)), 40) << "it is still on its way";
    play.frames(30);
    EXPECT_LT(distance(play.bucket->InventoryBox, FullScreen::box(1)), 8);
    EXPECT_LT(distance(play.rope->InventoryBox, FullScreen::box(0)), 8);
}

TEST_F(FlightsTest, WhatWaitsBesideTheStageComesOutOfAHand) {
    // Left of the stage, where a flight would begin unseen; the picture must show from the first
    // frame on.
    play.bucket->mc->setX(-300);
    change("ADD", "CUBO");
    EXPECT_GT(Engine::GetVisibleRect(play.bucket->InventoryBox).right(), 0);
}

TEST_F(FlightsTest, WhatIsUsedLeavesNothingBehind) {
    change("ADD", "CUBO");
    play.frames(30);
    const int children = play.root->childCount();
    change("REMOVE", "CUBO");
    EXPECT_EQ(play.root->childCount(), children + 1) << "it flies out";
    play.frames(30);
    EXPECT_EQ(play.root->childCount(), children);
}

TEST_F(FlightsTest, WhatIsUsedBeforeItHasLandedTurnsRound) {
    change("ADD", "CUBO");
    const int children = play.root->childCount();
    // Eight frames are well short of a landing, so the removal meets a flight still under way.
    play.frames(8);
    change("REMOVE", "CUBO");
    play.frames(30);
    EXPECT_EQ(play.root->childCount(), children);
}

// Else it would fly to him while it already stands there, or while he has it in his hand.
TEST_F(FlightsTest, WhatIsSetDownOrInHisHandDoesNotFly) {
    // Takes the bucket, lets it land, runs meanwhile and tells whether the removal put a further
    // picture on the root. The last thirty frames clear the air for the next call.
    const auto flies = [this](const std::function<void()>& meanwhile) {
        change("ADD", "CUBO");
        play.frames(30);
        const int children = play.root->childCount();
        meanwhile();
        change("REMOVE", "CUBO");
        const bool flew = play.root->childCount() > children;
        play.frames(30);
        return flew;
    };
    EXPECT_TRUE(flies([] {}));
    EXPECT_FALSE(flies([this] { Flights::see(*play.rope, {}, true); })) << "it has become the rope";
    EXPECT_FALSE(flies([] { Engine::curScene->Personaje->setVisible(false); })) << "others show him with it";
}

TEST_F(FlightsTest, ALostGamePutsAllInItsPlaceAtOnce) {
    change("ADD", "CUBO");
    play.frames(5);
    EXPECT_GT(distance(play.bucket->InventoryBox, FullScreen::box(0)), 40);
    Engine::InitTasks(lose);
    play.frames(2);
    EXPECT_LT(distance(play.bucket->InventoryBox, FullScreen::box(0)), 8);
}

TEST_F(FlightsTest, AHiddenBarShowsNoFlight) {
    // Hidden before the bucket is added, so its picture must be in the box after the single frame
    // that change plays.
    Inventario::setVisible(false);
    change("ADD", "CUBO");
    EXPECT_LT(distance(play.bucket->InventoryBox, FullScreen::box(0)), 8);
}

TEST_F(FlightsTest, WhatHeTakesAlongReachesHimOnHisWay) {
    change("ADD", "CUBO");
    play.frames(30);
    const ClipRef picture = play.bucket->InventoryBox;
    change("REMOVE", "CUBO");
    Clip* hero = Engine::curScene->Personaje;
    // He moves after the flight has begun, so the picture must follow him and not head for where
    // he stood.
    hero->setPosition(700, 400);
    play.frames(9);
    EXPECT_LT(distance(picture, Engine::GetVisibleRect(hero).centre()), 60);
}

TEST_F(FlightsTest, WhatIsThrownAtSomebodyIsInHisHandFirst) {
    change("ADD", "CUERDA");
    play.frames(30);
    Clip* hero = Engine::curScene->Personaje;
    for (const double away : {400.0, 60.0}) {
        const ClipRef picture = play.rope->InventoryBox;
        // Puts him on the side with more room: a bucket at x 300 puts him at 700 for 400 away, one
        // at 500 puts him at 100. After nine frames the rope is still with him, hence far from the
        // bucket in the first pass and near it in the second.
        hero->setPosition(play.bucket->mc->x() + (play.bucket->mc->x() < 400 ? away : -away), 400);
        play.run(INVENTORY, ITEM, "REMOVE", [this](Task& task) {
            task.ItemName = "CUERDA";
            task.Flow->TargetItem = play.bucket;
        });
        play.frames(9);
        const Point bucket = Flights::placeOf(*play.bucket).centre();
        EXPECT_EQ(distance(picture, bucket) > 200, away > 200);
        play.frames(30);
        change("ADD", "CUERDA");
        play.frames(30);
    }
}

TEST_F(FlightsTest, WhatLiesInTheRoomAlreadyDoesNotFlyThere) {
    change("ADD", "CUERDA");
    play.frames(30);
    const ClipRef picture = play.rope->InventoryBox;
    play.run(INVENTORY, ITEM, "REMOVE", [](Task& task) {
        task.ItemName = "CUERDA";
        task.TargetItemName = "CUBO";
    });
    play.frames(3);
    // Without a parent the picture is off the stage, so no flight carries it.
    EXPECT_FALSE(picture->parent());
}
