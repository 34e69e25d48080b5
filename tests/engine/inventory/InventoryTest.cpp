/*
 * Checks the inventory bar, from what its boxes hold to what happens with a thing in hand. The
 * first group deals with order, owners, a full bar, stacks and hiding; the second taps boxes and
 * the scene and asks which friend has run. Friends that a test needs are made in play.script,
 * which must be set before begin. Results are read from state the engine shares, such as Boxes,
 * Dragging and curFlowFriend, so a test has to wait or cancel before a step that needs a free game
 * or an empty hand.
 */
#include <gtest/gtest.h>

#include "engine/inventory/AttemptTracker.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/save/RestoredView.h"
#include "tests/engine/FullScreen.h"

namespace {

// What lies in the boxes, from the first on
std::string shown() {
    std::string names;
    // Empty boxes are passed over, so the text tells the order of the things and not which box
    // holds them.
    for (const InventoryBox& box : Inventario::Boxes)
        if (box.BoxItem) names += (names.empty() ? "" : " ") + box.BoxItem->ID;
    return names;
}

class InventoryTest : public ::testing::Test {
  protected:
    FullScreen play;
};

}  // namespace

TEST_F(InventoryTest, ThingsEnterAtTheFrontAndLeaveNoGap) {
    play.begin();
    Item *bucket = play.bucket, *rope = play.rope;
    play.take(bucket);
    // The rope enters at the front and pushes the bucket into the second box.
    play.take(rope);
    EXPECT_EQ(shown(), "CUERDA CUBO");
    EXPECT_FALSE(bucket->mc->visible());
    EXPECT_EQ(Inventario::Boxes[0].ShowClip->name(), "mcCuerda_x");
    EXPECT_NEAR(Inventario::Boxes[0].ShowClip->width(), 50, 0.01);

    Inventario::dropItem(rope);
    EXPECT_EQ(shown(), "CUBO");
    EXPECT_FALSE(Inventario::Boxes[1].mc->child("mcFondo")->visible()) << "an empty box takes no press";
    Inventario::addItem(rope, false);
    EXPECT_EQ(shown(), "CUERDA CUBO") << "its old place";
    play.take(bucket);
    // Taking a thing that is already there moves it to the front; doing it once more neither
    // doubles nor moves it.
    play.take(bucket);
    EXPECT_EQ(shown(), "CUBO CUERDA");

    Inventario::dropItem(bucket);
    Inventario::removeUsed(bucket);
    // After both calls the list holds the rope alone, and the first box must point at its new
    // index, 0.
    EXPECT_EQ(Inventario::Items, std::vector<Item*>{rope});
    EXPECT_EQ(Inventario::Boxes[0].ItemIndex, 0);
    // The name tells before which thing the bucket goes, so it lands ahead of the rope.
    Inventario::insertItem(bucket, "CUERDA");
    EXPECT_EQ(shown(), "CUBO CUERDA");
    EXPECT_TRUE(Inventario::ownsItem("mcTobal", rope));
}

TEST_F(InventoryTest, PinnedThingsComeFirstAndOthersSeeOnlyWhatTheyMay) {
    play.begin();
    for (Item* item : {play.bucket, play.rope}) play.take(item);
    play.bucket->AlwaysFirstInInventory = true;
    // The fields are set straight on the things, and the boxes follow them only once they are
    // drawn anew. Before, the rope was first as the last one taken.
    Inventario::refresh();
    EXPECT_EQ(shown(), "CUBO CUERDA");

    play.rope->Owner = "mcAna";
    // Forced, Ana's rope is out of sight although no task has asked for a display by owner.
    play.rope->ForceOwner = true;
    Inventario::refresh();
    EXPECT_EQ(shown(), "CUBO");
    // Now nothing but the task's setting keeps the rope out.
    play.rope->ForceOwner = false;
    play.run(INVENTORY, DISPLAY_OWNER, true);
    EXPECT_EQ(shown(), "CUBO");
    play.run(INVENTORY, DISPLAY_OWNER, false);
    play.waitUntilFree();
}

// There are 26 boxes, with indexes 0 to 25. The bucket is taken first and 25 more things push it
// to index 25; the rope, as the 27th, pushes it out. It still belongs to the inventory without a
// box and comes back as soon as the rope leaves.
TEST_F(InventoryTest, TheTwentySeventhThingHasNoBox) {
    play.script = [this] {
        for (int i = 1; i <= 25; ++i) {
            const ClipRef clip = play.stage->create("Thing");
            Engine::curScene->Movie->addChild(clip);
            Engine::CreateItem(clip, "COSA" + std::to_string(i), "W");
        }
    };
    play.begin();
    play.take(play.bucket);
    for (int i = 1; i <= 25; ++i) play.take(Engine::FindItem("COSA" + std::to_string(i)));
    EXPECT_EQ(Inventario::boxOfItem(play.bucket), 25);
    play.take(play.rope);
    EXPECT_EQ(Inventario::boxOfItem(play.bucket), -1);
    EXPECT_TRUE(play.bucket->InInventory);
    Inventario::dropItem(play.rope);
    EXPECT_EQ(Inventario::boxOfItem(play.bucket), 25);
}

TEST_F(InventoryTest, TasksMoveStacksByAnyNumber) {
    play.script = [this] { play.bucket->Family = "CUBOS"; };
    play.begin();
    Item* stack = play.bucket;
    stack->Stackable = true;
    struct Step {
        std::string_view operation;
        Value count;
        bool clear;
        int left;
        const char* shown;
    };
    // The steps build on each other, so their order counts. No count means one piece: 0 becomes 1,
    // then 1 + 2 = 3, and the text "2" takes it to 1. Adding 200 stops at 99, removing 500 stops
    // at 0, 5 makes 5, and clearing empties the stack without a count.
    for (const Step& step :
         {Step{ADD, {}, false, 1, ""}, Step{ADD, 2, false, 3, "3"}, Step{REMOVE, "2", false, 1, ""},
          Step{ADD, 200, false, 99, "99"}, Step{REMOVE, 500, false, 0, ""}, Step{ADD, 5, false, 5, "5"},
          Step{REMOVE, {}, true, 0, ""}}) {
        play.run(INVENTORY, ITEM, step.operation, [&](Task& task) {
            task.ItemName = "CUBO";
            task.InvMultipleCount = step.count;
            task.ClearStack = step.clear;
        });
        play.waitUntilFree();
        EXPECT_EQ(stack->InvMultipleCount, step.left) << step.operation << step.count.text();
        EXPECT_EQ(stack->InInventory, step.left > 0);
        const Clip* counter = play.root->child("mcBox1")->child("txtCounter");
        // A hidden counter reads as empty whatever text it still holds; it shows for 3, 99 and 5
        // but not for a single piece.
        EXPECT_EQ(counter->visible() ? counter->text() : "", step.shown);
    }
    // The four ADD steps count once each, however many pieces they bring.
    EXPECT_EQ(Engine::FindItemCounter("CUBOS")->collected, 4);
}

TEST_F(InventoryTest, AHiddenBarStaysHiddenAndAScreenHidesIt) {
    play.begin();
    play.run(INVENTORY, VISIBLE, false);
    play.waitUntilFree();
    // Adding a thing must not bring back a bar that a task has hidden.
    play.run(INVENTORY, ITEM, ADD, [](Task& task) { task.ItemName = "CUBO"; });
    play.waitUntilFree();
    EXPECT_TRUE(play.bucket->InInventory);
    EXPECT_FALSE(play.root->child("mcBox1")->visible());
    play.run(INVENTORY, VISIBLE, true);
    play.waitUntilFree();

    Task* screen = play.run(SCREEN, "", "", [](Task& task) { task.MovieName = "mcScreen"; });
    EXPECT_FALSE(Inventario::Visible);
    // Taking a thing draws the boxes anew, which must not show the bar over the screen; the end of
    // the screen does that.
    play.take(play.rope);
    EXPECT_FALSE(Inventario::Visible);
    screen->Finish();
    EXPECT_TRUE(Inventario::Visible);

    play.waitUntilFree();
    // With HideInventory off the screen leaves the bar alone, so it stays visible throughout.
    play.run(SCREEN, "", "", [](Task& task) { task.MovieName = "mcScreen", task.HideInventory = false; });
    play.take(play.bucket);
    EXPECT_TRUE(Inventario::Visible);
}

// A tap picks a thing up, the next one uses it.
class PickUpTest : public InventoryTest {
  protected:
    void begin() {
        play.begin();
        // The bucket is taken last and so lies in box 0, the rope in box 1; the tests below count
        // on these places.
        play.take(play.rope);
        play.take(play.bucket);
    }
    // Who has run since the last call
    std::string ran() {
        // The name is read before the wait, because curFlowFriend is empty once the friend has
        // ended. A friend that is already over when this is called gives an empty text, as does
        // none at all.
        const std::string name = Engine::curFlowFriend ? Engine::curFlowFriend->Item->ID : "";
        play.waitUntilFree();
        return name;
    }
    static bool isLit(int box) { return Inventario::Boxes[size_t(box)].mc->child("mcBorde")->visible(); }
};

TEST_F(PickUpTest, TheNextTapUsesTheThingAndClicksNothing) {
    play.script = [this] {
        play.friendOf(play.ana, MOUSE, NOP);
        play.friendOf(play.ana, "CUBO", NOP)->PostDelay = 3;
        // The area is relative to Ana, who stands at x 600, so it reaches from 585 to 615 and the
        // tap at 600 meets it.
        play.giveDropArea(play.ana, {-15, -90, 30, 90});
    };
    begin();
    play.tap(play.box(0));
    EXPECT_TRUE(Inventario::Dragging);
    EXPECT_TRUE(isLit(0));
    EXPECT_EQ(play.shownText(), "Un cubo");

    play.tap(600, 350);
    ASSERT_TRUE(Engine::curFlowFriend);
    EXPECT_EQ(Engine::curFlowFriend->Name, "CUBO") << "and not the click's friend";
    EXPECT_EQ(Engine::curFlowFriend->DragItem, play.bucket);
    EXPECT_FALSE(isLit(0));
    play.waitUntilFree();

    play.tap(150, 400);
    EXPECT_EQ(ran(), "PISO") << "the first tap on the floor walks again";
    // With nothing in hand, the same tap on Ana now runs her friend for the click.
    play.tap(600, 350);
    EXPECT_EQ(ran(), "ANA");
}

TEST_F(PickUpTest, AThingThatFitsNowhereIsPutDownOrGivesWayToAnother) {
    begin();
    play.tap(play.box(0));
    play.tap(play.box(0));
    EXPECT_FALSE(Inventario::Dragging) << "its own box";
    play.tap(play.box(0));
    // Neither thing has a friend for the other here, so the tap on the second box changes what is
    // in hand and does not use it.
    play.tap(play.box(1));
    EXPECT_EQ(Inventario::ItemDragged, play.rope);
    EXPECT_TRUE(isLit(1) && !isLit(0));
    play.tap(150, 400);
    EXPECT_FALSE(Inventario::Dragging);
    EXPECT_EQ(ran(), "") << "that tap does not walk";
}

TEST_F(PickUpTest, WhatWasInHandIsSoAgainInASavedGame) {
    begin();
    play.tap(play.box(1));
    // Puts out the lit border while the rope stays in hand, so that restoreView has to light it
    // again from the drag state alone.
    Inventario::hideBorders();
    restoreView();
    EXPECT_TRUE(isLit(1));
    // Dragging is still set but names no thing; restoreView must then end the drag and light
    // nothing.
    Inventario::ItemDragged = nullptr;  // in a damaged file
    restoreView();
    EXPECT_FALSE(Inventario::Dragging || isLit(1));
}

TEST_F(PickUpTest, OfTwoHeldThingsEitherMayBeUsedOnTheOther) {
    play.script = [this] {
        // The bucket alone has such a friend; the rope has none for the bucket.
        play.bucket->AddFriend("CUERDA")->AddTask("T", NOP, "", "", START_INV)->PostDelay = 3;
    };
    begin();
    // First the bucket is held and used on the rope, then the other way round. Both times the
    // bucket's friend runs with the rope as the dragged thing, so the roles are swapped when the
    // held thing is the one with the friend.
    for (const int first : {0, 1}) {
        play.tap(play.box(first));
        play.tap(play.box(1 - first));
        EXPECT_EQ(ran(), "CUBO");
        EXPECT_FALSE(Inventario::Dragging);
        EXPECT_EQ(Inventario::LastItemDragged, play.rope);
    }
}

TEST_F(PickUpTest, WhatACountdownHasQueuedComesBeforeAnyUse) {
    Friend *loss = nullptr, *use = nullptr;
    play.script = [&] {
        play.friendOf(play.scripts, "PIERDE", NOP)->PostDelay = 3;
        // friendOf gives back the task, so the friend itself is looked up by name.
        loss = play.scripts->FindFriend("PIERDE");
        use = play.bucket->AddFriend("CUERDA");
        use->AddTask("T", NOP, "", "", START_INV)->PostDelay = 3;
    };
    begin();
    // Leaves the loss waiting in the queue, as a countdown does that runs out in the current
    // frame.
    const auto countdownEnds = [&] {
        Engine::FriendToLunch = loss;
        Engine::LastCheckEventDelayFrame = Engine::NewVersion;
    };
    countdownEnds();
    // Called directly, with no frame in between, so the loss is still waiting when the use is
    // tried. The use must hold back, or it would take the place of the loss.
    Inventario::DropOnItem(play.rope, play.bucket, use, false);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    // With a friend for the press, startDrag would run it at once, so this is a second way in that
    // must respect the queue.
    play.bucket->InventoryFlow = use;
    countdownEnds();
    Inventario::startDrag(0);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    play.frames(1);
    EXPECT_EQ(Engine::curFlowFriend, loss);
    play.waitUntilFree();
}

TEST_F(PickUpTest, ATargetInTheSceneWinsOverAHeldOne) {
    play.script = [this] {
        play.bucket->AddFriend("CUERDA")->AddTask("T", NOP, "", "", START_INV);
        play.friendOf(play.ana, "CUERDA", NOP)->PostDelay = 3;
    };
    play.begin();
    play.take(play.rope);
    play.take(play.bucket);
    // Wide enough to lie over the boxes as well, so the tap on the bucket's box meets Ana too.
    // Both have a friend for the rope, and hers must run.
    play.giveDropArea(play.ana, {-600, -400, 800, 600});
    play.tap(play.box(1));
    play.tap(play.box(0));
    EXPECT_EQ(ran(), "ANA");
}

TEST_F(PickUpTest, OfTwoTargetsInTheSceneTheNearerWins) {
    play.script = [this] {
        for (Item* item : {play.ana, play.tobal}) play.friendOf(item, "CUBO", NOP)->PostDelay = 3;
    };
    begin();
    for (const Item* item : {play.ana, play.tobal}) play.giveDropArea(item, {-200, -90, 400, 90});
    // What counts is where an area begins, not where its owner stands. At 420 both areas hold the
    // tap, but Ana's begins 20 away and Tobal's 220, so she wins although he stands closer. At 300
    // the tap is before the start of hers and falls to him.
    for (const auto& [x, target] : {std::pair{420.0, "ANA"}, std::pair{300.0, "TOBAL"}}) {
        play.tap(play.box(0));
        play.tap(x, 350);  // the areas begin at x 400 and 200
        EXPECT_EQ(ran(), target);
    }
}

TEST_F(PickUpTest, AFruitlessUseGoesToTheFriendForIt) {
    play.script = [this] { play.friendOf(play.scripts, NOFRIEND_HANDLE, NOP)->PostDelay = 3; };
    begin();
    // Ana can be hit but has no friend for the bucket, which makes the use fruitless.
    play.giveDropArea(play.ana, {-15, -90, 30, 90});
    Engine::TrackNoFriendCombos = true;
    play.tap(play.box(0));
    play.tap(600, 350);
    ASSERT_TRUE(Engine::curFlowFriend);
    EXPECT_EQ(Engine::curFlowFriend, Engine::NoFriendHandle);
    EXPECT_EQ(Engine::curFlowFriend->TargetItem, play.ana);
    // With the tracking on, the attempt is counted as well as answered.
    EXPECT_EQ(Engine::RepeatCombos->Attempts, 1);
}

TEST_F(PickUpTest, LocksForbidPickingUpAndDropping) {
    play.script = [this] {
        play.bucket->AddFriend("CUERDA")->AddTask("T", NOP, "", "", START_INV)->PostDelay = 3;
    };
    begin();
    // Ends the drag again after asking, so that each probe starts with an empty hand.
    const auto picks = [this](int box) {
        play.tap(play.box(box));
        const bool picked = Inventario::Dragging;
        Inventario::cancelDrag();
        return picked;
    };
    Engine::InventoryBlocked = true;
    EXPECT_FALSE(picks(0));
    // While the bar is blocked, the things in this list, parted by semicolons, are the exceptions.
    Engine::DraggableItems = "NADA;CUBO";
    EXPECT_TRUE(picks(0));
    EXPECT_FALSE(picks(1));
    play.tap(play.box(0));
    // The list changes with the bucket already in hand, so the check has to put it down.
    Engine::DraggableItems = "CUERDA";
    Inventario::checkDraggedAllowed();
    EXPECT_FALSE(Inventario::Dragging);

    Engine::InventoryBlocked = false;
    // With the bar open the rule turns round: what is listed is locked and the rope stays free.
    Engine::NotDraggableItems = "CUBO";
    EXPECT_FALSE(picks(0));
    EXPECT_TRUE(picks(1));
    // Locks the bucket as a target, whereas the list before locks it as a thing to pick up.
    Engine::DisabledInventoryDragItems = "CUBO";
    play.tap(play.box(1));
    play.tap(play.box(0));
    EXPECT_EQ(ran(), "") << "it takes no drops now";
    Engine::InventoryDragBlocked = true;
    // Under the general block this list decides, although the bucket is still named among the
    // disabled ones.
    Engine::EnabledInventoryDragItems = "CUBO";
    play.tap(play.box(1));
    play.tap(play.box(0));
    EXPECT_EQ(ran(), "CUBO");
}

TEST_F(PickUpTest, AThingWithAFriendForThePressRunsIt) {
    play.script = [this] {
        // A friend of this name takes the press in the box, so no drag begins by itself.
        Friend* flow = play.bucket->AddFriend(INVENTORY);
        Task* menu = flow->AddTask("MENU", MENU_INV, "", "", START_INV);
        menu->AddOption("Mirar", "MIRAR");
        // The name DRAG stands for no task of the friend: choosing it puts the bucket in hand,
        // while MIRAR leads to the task of that name.
        menu->AddOption("Coger este cubo", std::string(DRAG));
        flow->AddTask("MIRAR", NOP);
    };
    begin();
    const Clip* menu = play.root->child("mcMenuInv");
    play.tap(play.box(0));
    EXPECT_FALSE(Inventario::Dragging);
    ASSERT_TRUE(menu->visible());
    EXPECT_TRUE(menu->child("mcOpcion2")->visible());
    EXPECT_FALSE(menu->child("mcOpcion3")->visible());
    play.tap(500, 100);
    play.waitUntilFree();
    EXPECT_FALSE(menu->visible()) << "a press beside it closes it";

    play.tap(play.box(0));
    // The point is given within the option and converted, so the test does not depend on where the
    // menu opens.
    play.tap(menu->child("mcOpcion2")->toStage({20, 5}));
    play.waitUntilFree();
    EXPECT_FALSE(menu->visible());
    EXPECT_EQ(Inventario::ItemDragged, play.bucket);
}

TEST_F(PickUpTest, ASecondTapOnTheGroundRedirectsTheWalk) {
    begin();
    play.tap(150, 450);
    play.frames(3);
    // Kept for comparison: the second tap must change the goal of the running walk and not start
    // another friend.
    const Friend* walk = Engine::curFlowFriend;
    MovieCharacter* tobal = play.tobal->MovieCharacter;
    ASSERT_TRUE(walk && tobal->swWalking);
    play.tap(700, 450);
    EXPECT_EQ(Engine::curFlowFriend, walk);
    EXPECT_EQ(tobal->MouseX, 700) << "in the same press";
    play.tap(700, 100);
    EXPECT_EQ(tobal->MouseX, 700) << "there is no ground: the walk goes on";
    // A press without a release, to show that the walk stops and the bucket is picked up before
    // the finger goes up.
    play.press(play.box(0).x, play.box(0).y);
    EXPECT_FALSE(tobal->swWalking);
    EXPECT_EQ(Inventario::ItemDragged, play.bucket) << "picked up in the press that stops the walk";
    Inventario::cancelDrag();

    // The long delay keeps an ordinary friend running through both taps, which may neither
    // redirect nor end it.
    Task* other = play.run(NOP, "", "", [](Task& task) { task.PostDelay = 50; });
    play.tap(150, 450);
    play.tap(play.box(0));
    EXPECT_EQ(Engine::curFlowFriend, other->Flow) << "any other friend goes on undisturbed";
    EXPECT_FALSE(Inventario::Dragging);
}
