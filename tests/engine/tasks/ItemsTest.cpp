/*
 * Exercises the tasks that act on an item's clip: playing and stopping at labels, fading,
 * resizing, hiding and smaller changes. Most tests work on the door, whose pictures are in the
 * child mcGraph. A task may end at once, wait for the clip or do a part of its work in each frame,
 * so the tests step the frames and compare the task's State with what the clip shows. The change
 * of Start target from a character to a thing is checked on one and the same task.
 */
#include <gtest/gtest.h>

#include "engine/inventory/Inventario.h"
#include "tests/engine/OneRoom.h"

namespace {

// A friend of two tasks: ABRE plays the door's label Abre, and SIGUE follows it. SIGUE does
// nothing but stays for 99 frames, so a test can see that it has left Ready. The friend is only
// built here; the test may still change ABRE before it runs the friend.
struct OpensTheDoor {
    explicit OpensTheDoor(OneRoom& play, std::string_view mode) : flow(play.flow()) {
        open = flow->AddTask("ABRE", ITEM, PLAY_LABEL, "", START);
        open->ItemName = "PUERTA";
        open->Label = "Abre";
        open->WaitMode = mode;
        after = flow->AddTask("SIGUE", NOP, "", "", "ABRE");
        after->WaitFramesAtEnd = 99;
    }
    bool followed() const { return after->State != Task::Ready; }
    Friend* flow;
    Task *open, *after;
};

}  // namespace

TEST(TaskItem, AWaitedForSegmentStopsOnItsLastFrameAndTheFollowerStartsAfterTheDelay) {
    OneRoom play;
    play.begin();
    OpensTheDoor it(play, WAIT);
    // These frames count from the end of the segment, not from the start of the task.
    it.open->WaitFramesAtEnd = 3;
    play.run(it.flow);
    const Clip* graph = play.door->mc->child("mcGraph");
    EXPECT_EQ(graph->frame(), 2);
    // The segment goes from frame 2 to frame 5. Two steps reach frame 4, where the task is still
    // running, and the third step ends it.
    play.frames(2);
    EXPECT_EQ(it.open->State, Task::Running);
    play.frames(1);
    EXPECT_EQ(graph->frame(), 5);
    EXPECT_FALSE(graph->playing());
    EXPECT_FALSE(isPlaying(graph));
    EXPECT_FALSE(it.followed());
    // The three frames of delay have passed now, and the clip must not have moved on from frame 5
    // meanwhile.
    play.frames(3);
    EXPECT_TRUE(it.followed());
    EXPECT_EQ(graph->frame(), 5);
}

TEST(TaskItem, ASegmentThatNobodyWaitsForStopsOnItsLastFrameToo) {
    OneRoom play;
    play.begin();
    OpensTheDoor it(play, NO_WAIT);
    play.run(it.flow);
    // Without waiting, the task is finished while its clip has just begun to play. The follower
    // starts a frame later, with the door still moving.
    EXPECT_EQ(it.open->State, Task::Finished);
    play.frames(1);
    EXPECT_TRUE(it.followed());
    const Clip* graph = play.door->mc->child("mcGraph");
    EXPECT_TRUE(graph->playing());
    // Emptied so that a value found later must have been set while the segment played or when it
    // stopped.
    play.door->GraphRect.reset();
    // Nine frames are more than the segment needs, so a clip that failed to stop at 5 would have
    // left it by now.
    play.frames(9);
    EXPECT_EQ(graph->frame(), 5);
    EXPECT_TRUE(play.door->GraphRect) << "the depth order goes by where it was";
    EXPECT_EQ(it.open->State, Task::Finished);
}

TEST(TaskItem, WaitingForALabelThatTheClipLacksEnds) {
    OneRoom play;
    play.begin();
    OpensTheDoor it(play, WAIT);
    it.open->Label = "Vuela";
    play.run(it.flow);
    // No segment can ever end here, so a task that went on waiting would hold up the whole friend.
    EXPECT_EQ(it.open->State, Task::Finished);
    EXPECT_EQ(play.door->mc->child("mcGraph")->frame(), 1);
}

TEST(TaskItem, WhoeverLosesTheClipNoLongerWaitsForIt) {
    OneRoom play;
    play.begin();
    OpensTheDoor it(play, WAIT);
    play.run(it.flow);
    Friend* other = play.flow("OTRO");
    Task* close = other->AddTask("CIERRA", ITEM, STOP_LABEL, "", START);
    close->ItemName = "PUERTA";
    close->Label = "Normal";
    other->ResolveParents();
    // The second friend runs as a free one beside the first and takes the same clip to another
    // label. The segment that ABRE waits for will then never reach its end, so ABRE has to be
    // finished at that moment for SIGUE to follow.
    Engine::InitTasks(other, {}, nullptr, true);
    EXPECT_EQ(it.open->State, Task::Finished);
    play.frames(1);
    EXPECT_TRUE(it.followed());
    EXPECT_EQ(play.door->mc->child("mcGraph")->frame(), 1);
}

TEST(TaskItem, OnACharacterTheWholeClipMovesAndTheNextItemIsChosenAnew) {
    OneRoom play;
    play.begin();
    Engine::SetDynVar("QUIEN", "TOBAL_UNO");
    Task* task = play.run(ITEM, STOP_LABEL, "", [](Task& made) {
        made.ItemName = "<QUIEN>";
        made.Label = "Walk_Back";
    });
    EXPECT_EQ(play.hero->mc->frame(), 6);
    // For a character the task swaps its own SubType for the one that moves the whole clip. The
    // item's name is a variable, so the next Start may find a thing instead, and the swap must be
    // undone for it. Otherwise the door's whole clip would be moved and not its mcGraph.
    EXPECT_EQ(task->SubType, GOTOANDSTOPMC);
    Engine::SetDynVar("QUIEN", "PUERTA");
    task->Label = "Inventory";
    task->Start();
    EXPECT_EQ(play.door->mc->child("mcGraph")->frame(), 6);
    EXPECT_EQ(task->SubType, STOP_LABEL);
}

TEST(TaskItem, AFadeEndsExactlyAtItsTarget) {
    OneRoom play;
    play.begin();
    Task* fade = play.run(ITEM, ALPHA, "", [](Task& made) {
        made.ItemName = "PUERTA";
        made.AlphaMode = TWEEN;
        made.AlphaFrom = 100;
        made.AlphaTo = 0;
        made.Frames = 10;
    });
    // From 100 to 0 in 10 frames makes a tenth for each frame. The start shows full alpha, nine
    // frames leave 0.1, and the tenth must land on exactly 0 without a rounding rest.
    EXPECT_EQ(play.door->mc->alpha(), 1);
    play.frames(9);
    EXPECT_NEAR(play.door->mc->alpha(), 0.1, 1e-9);
    EXPECT_EQ(fade->State, Task::PerFrame);
    play.frames(1);
    EXPECT_EQ(play.door->mc->alpha(), 0);
    EXPECT_EQ(fade->State, Task::Finished);

    // Without a tween the value is set at once, in percent: 50 becomes an alpha of 0.5.
    play.run(ITEM, ALPHA, 50, [](Task& made) { made.ItemName = "PUERTA"; });
    EXPECT_EQ(play.door->mc->alpha(), 0.5);
}

TEST(TaskItem, AResizeReturnsToTheSizeAtTheBeginning) {
    OneRoom play;
    play.begin();
    Clip* clip = play.door->mc;
    const double width = clip->width(), height = clip->height();
    // The clip is doubled after the room has begun, so ORIGINAL must mean the size from before
    // this line. Half of the 10 frames brings it from 2 to 1.5 times that width.
    clip->setWidth(width * 2);
    Task* task = play.run(ITEM, RESIZE, "", [](Task& made) {
        made.ItemName = "PUERTA";
        made.TargetMovieName = ORIGINAL;
        made.Frames = 10;
    });
    play.frames(5);
    EXPECT_NEAR(clip->width(), width * 1.5, 1e-6);
    play.frames(5);
    EXPECT_NEAR(clip->width(), width, 1e-9);
    EXPECT_NEAR(clip->height(), height, 1e-9);
    EXPECT_NE(task->State, Task::PerFrame);
}

TEST(TaskItem, AThingThatIsHiddenLetsPeoplePassAndBlocksAgainWhenShown) {
    OneRoom play;
    play.begin();
    // Blocks the ground under the door first, so that hiding it has something to open.
    Engine::BlockItemBase(play.scene, play.door, true, true);
    const auto isOpen = [&play] { return play.scene->PointIsWalkable(300, 320, true); };
    const auto show = [&play](bool shown) {
        play.run(ITEM, VISIBLE, shown, [](Task& made) { made.ItemName = "PUERTA"; });
        // The ground is looked at some frames after the task, not in the same one.
        play.frames(3);
    };
    ASSERT_FALSE(isOpen());
    show(false);
    EXPECT_FALSE(play.door->mc->visible());
    EXPECT_TRUE(isOpen());
    show(true);
    EXPECT_TRUE(play.door->mc->visible());
    EXPECT_FALSE(isOpen());
}

TEST(TaskItem, SmallChangesAreOverAtOnce) {
    OneRoom play;
    play.begin();
    const auto act = [&play](std::string_view subtype, const Value& value) {
        const Task* task = play.run(ITEM, subtype, value, [](Task& made) { made.ItemName = "PUERTA"; });
        play.frames(4);
        EXPECT_EQ(task->State, Task::Finished) << subtype;
    };
    Clip* clip = play.door->mc;
    act(FLIP, NEGATIVE);
    EXPECT_LT(clip->scaleX(), 0);
    // Undoes the flip of the step before, so these two have to stay in this order.
    act(RESTORE_VISUAL_PROPERTIES, "");
    EXPECT_GT(clip->scaleX(), 0);
    act(BRING_TO_FRONT, "");
    // The last child is the one drawn in front.
    EXPECT_EQ(clip->parent()->indexOf(clip), clip->parent()->childCount() - 1);
    act(ALWAYS_FORWARD, true);
    EXPECT_TRUE(play.door->AlwaysForward);
    act(MOUSE_DISABLED, "");
    EXPECT_TRUE(play.door->MouseBlocked);
    act(CHANGE_OWNER, "mcGordo");
    EXPECT_EQ(play.door->Owner, "mcGordo");
    // A subtype that does not exist must end like the others and not hold up the friend.
    act("NADA", "");
}

TEST(TaskItem, APlayThatIsWaitedForEndsAtTheNextCue) {
    OneRoom play;
    play.begin();
    // Puts the door on the first frame of Abre, so that the play below starts inside a segment.
    play.run(ITEM, STOP_LABEL, "", [](Task& made) {
        made.ItemName = "PUERTA";
        made.Label = "Abre";
    });
    const Task* open = play.run(ITEM, PLAY, "", [](Task& made) {
        made.ItemName = "PUERTA";
        made.WaitMode = WAIT;
    });
    play.frames(2);
    EXPECT_EQ(open->State, Task::Running);
    play.frames(5);
    EXPECT_EQ(open->State, Task::Finished);
    // Reaching the cue ends the wait but not the playing, unlike a segment played by its label,
    // which stops on its last frame.
    EXPECT_TRUE(play.door->mc->child("mcGraph")->playing());
}

TEST(TaskItem, GetsAnotherLookAndAnotherText) {
    OneRoom play;
    play.begin();
    const auto ofDoor = [](Task& task) {
        task.ItemName = "PUERTA";
        task.AddTranslation("A wall");
    };
    play.run(ITEM, GRAPH_LABEL, "Abre", ofDoor);
    EXPECT_EQ(play.door->mc->child("mcGraph")->frame(), 2);
    EXPECT_EQ(play.door->curGraphFrame.text(), "Abre");
    play.run(ITEM, DESCRIPTION, "Un muro", ofDoor);
    // Index 1 gives the text from the task's value, and index 2 gives the first translation added
    // to it.
    Engine::LanguageIndex = 1;
    EXPECT_EQ(play.door->Description(), "Un muro");
    Engine::LanguageIndex = 2;
    EXPECT_EQ(play.door->Description(), "A wall");
}
