/*
 * Checks how playheads, scripts and the tree of clips work together, frame by frame. Each test
 * builds a small movie, puts it on a stage, moves it by frames or by jumps, and compares frame
 * numbers, properties, child names or the marks that a Log wrote down. Setting the root already
 * runs the scripts of the first frame, so handlers have to be in place before setRoot to see them.
 */
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

namespace stage {
namespace {

// Writes down the marks that are reached, as "clip:argument".
struct Log {
    // The handler holds this, so a Log must stay where it is and outlive the last mark that its
    // stage runs.
    explicit Log(Stage& stage) {
        stage.handleMark("say", [this](Clip& clip, const std::string& argument) {
            said += clip.name() + ":" + argument + " ";
        });
    }
    // Empties the log while reading it, so each check sees only the marks since the one before.
    std::string take() { return std::exchange(said, ""); }
    std::string said;
};

TEST(ClipTimeline, AFrameMovesEveryPlayheadBeforeItRunsScriptsAndTellsItsExit) {
    MovieBuilder builder;
    builder.clip("Eye", 2).mark(1, "say", "open").mark(2, "say", "shut");
    builder.clip("Head", 2)
        .child("Eye", "left")
        .child("Eye", "right")
        .mark(1, "say", "1")
        .mark(2, "say", "2");
    builder.clip("Main", 3)
        .child("Head", "head")
        .child("Eye", "late", {}, 2, 2)
        .child("Head", "last")
        .mark(2, "say", "2");
    const Movie movie = builder.build();
    Stage stage(movie);
    Log log(stage);
    Clip* root = stage.setRoot("Main");
    // A parent comes before its children and a child's whole branch before the next child, and all
    // of it has run when setRoot returns.
    EXPECT_EQ(log.take(), "head:1 left:open right:open last:1 left:open right:open ");

    root->listen(EventType::EnterFrame, &log, [&](Event&) { log.said += "enter "; });
    root->listen(EventType::ExitFrame, &log, [&](Event&) { log.said += "exit "; });
    stage.advance();
    // What the frame has made runs in its place among the others, and on its first frame.
    EXPECT_EQ(log.take(),
              "enter root:2 head:2 left:shut right:shut late:open last:2 left:shut right:shut exit ");
    // An invisible clip plays on. Frame 3 of Main has neither a mark nor the late eye, while the
    // heads, two frames long, are back at 1.
    root->setVisible(false);
    stage.advance();
    EXPECT_EQ(log.take(), "enter head:1 left:open right:open last:1 left:open right:open exit ");
}

TEST(ClipTimeline, AClipAtRestStandsStillButForWhatRunsOn) {
    MovieBuilder builder;
    builder.clip("Loop", 9);
    builder.clip("Lamp", 9).child("Loop", "bulb");
    builder.clip("Room").child("Lamp", "lamp").child("Lamp", "door");
    builder.clip("Main").child("Room", "room").child("Loop", "clock");
    const Movie movie = builder.build();
    Stage stage(movie);
    Clip* root = stage.setRoot("Main");
    Clip *room = root->child("room"), *lamp = room->child("lamp"), *door = room->child("door");
    // One digit for each clip, in the order clock, lamp, its bulb, door, its bulb. This can be
    // read because no clip here has more than nine frames.
    const auto frames = [&] {
        std::string all;
        for (const Clip* clip : {root->child("clock"), lamp, lamp->child("bulb"), door, door->child("bulb")})
            all += std::to_string(clip->frame());
        return all;
    };
    room->setResting(true);
    stage.advance();
    EXPECT_EQ(frames(), "21111");
    // Running on counts for the door alone: it goes from 1 to 2 while its own bulb still rests.
    door->setRunsOn(true);
    stage.advance();
    EXPECT_EQ(frames(), "31121");
    lamp->gotoAndPlay(5);  // it plays, as before, and rests all the same
    stage.advance();
    EXPECT_EQ(frames(), "45131");
    door->setRunsOn(false);
    stage.advance();
    EXPECT_EQ(frames(), "55131");
    room->setResting(false);
    stage.advance();
    EXPECT_EQ(frames(), "66242");
    const Ref<Clip> kept(door);  // who runs on is counted out and in with the clip
    door->setRunsOn(true);
    room->removeChild(door);
    // Out of the tree the door stays at 4 although it runs on; back in the resting room it goes to
    // 5, and its bulb still doesn't move.
    room->setResting(true);
    stage.advance();
    EXPECT_EQ(frames(), "76242");
    room->addChild(door);
    stage.advance();
    EXPECT_EQ(frames(), "86252");
}

TEST(ClipTimeline, PlaysInALoopUntilStoppedAndAClipOfOneFrameArrivesOnce) {
    MovieBuilder builder;
    builder.clip("Still").mark(1, "say", "1");
    builder.clip("Loop", 3).mark(3, "say", "3");
    builder.clip("Main").child("Still", "still").child("Loop", "loop");
    const Movie movie = builder.build();
    Stage stage(movie);
    Log log(stage);
    Clip* loop = stage.setRoot("Main")->child("loop");
    EXPECT_EQ(log.take(), "still:1 ");
    std::vector<int> frames;
    // The only frame of a clip is reached once, when the clip is made, so these advances don't
    // repeat its mark, while the loop passes its frame 3 twice.
    for (int i = 0; i < 5; ++i) {
        stage.advance();
        frames.push_back(loop->frame());
    }
    EXPECT_EQ(frames, (std::vector{2, 3, 1, 2, 3}));
    EXPECT_EQ(log.take(), "loop:3 loop:3 ");
    loop->stop();
    stage.advance();
    EXPECT_EQ(loop->frame(), 3);
    loop->play();
    stage.advance();
    EXPECT_EQ(loop->frame(), 1);
}

TEST(ClipTimeline, AJumpRunsScriptsBeforeItReturnsAndTheInnerJumpWins) {
    MovieBuilder builder;
    builder.clip("Part").mark(1, "say", "new");
    builder.clip("Main", 9)
        .label("Walk", 3)
        .label("Stand", 7)
        .mark(3, "say", "3")
        .mark(5, "jump", "Stand")
        .mark(7, "say", "7")
        .child("Part", "part", {}, 3, 3);
    const Movie movie = builder.build();
    Stage stage(movie);
    Log log(stage);
    stage.handleMark("jump",
                     [](Clip& clip, const std::string& label) { EXPECT_TRUE(clip.gotoAndStop(label)); });
    Clip* root = stage.setRoot("Main");

    EXPECT_TRUE(root->gotoAndPlay("Walk"));
    EXPECT_EQ(log.take(), "root:3 part:new ");
    EXPECT_TRUE(root->gotoAndPlay("Walk"));  // it stands there already
    EXPECT_EQ(log.take(), "");

    // The script on 5 jumps to 7 and stops there. When the outer call finishes, it neither goes
    // back to 5 nor starts the clip playing.
    EXPECT_TRUE(root->gotoAndPlay(5));
    EXPECT_EQ(root->frame(), 7);
    EXPECT_FALSE(root->playing());
    EXPECT_EQ(log.take(), "root:7 ");

    // Unknown labels and frames outside 1 to 9 are refused, and the clip keeps both its frame and
    // its stopped state.
    EXPECT_FALSE(root->gotoAndPlay("Fly"));
    EXPECT_FALSE(root->gotoAndPlay(0));
    EXPECT_FALSE(root->gotoAndPlay(10));
    EXPECT_EQ(root->frame(), 7);
    EXPECT_FALSE(root->playing());
}

TEST(ClipTimeline, AJumpDuringTheScriptsOfAFrameReplacesTheScriptThatStillWaits) {
    MovieBuilder builder;
    builder.clip("Child", 5).mark(2, "say", "2").mark(4, "say", "4");
    builder.clip("Main", 2).child("Child", "child").mark(2, "send");
    const Movie movie = builder.build();
    Stage stage(movie);
    Log log(stage);
    stage.handleMark("send", [](Clip& clip, const std::string&) { clip.child("child")->gotoAndStop(4); });
    stage.setRoot("Main");
    // Main and its child both reach frame 2 here, but Main's script runs first and sends the child
    // to 4, so the child's mark on 2 is dropped.
    stage.advance();
    EXPECT_EQ(log.take(), "child:4 ");
}

TEST(ClipTimeline, AChildPlacedOnceForBothFramesStaysAndOnePlacedAnewIsNew) {
    MovieBuilder builder;
    builder.clip("Hat", 4);
    // The two renewed hats share class and name but are separate tracks: the first ends on 1, so
    // frame 2 makes another clip.
    builder.clip("Main", 3)
        .child("Hat", "kept")
        .child("Hat", "renewed", {}, 1, 1)
        .child("Hat", "renewed", {}, 2, 3);
    const Movie movie = builder.build();
    Stage stage(movie);
    Clip* root = stage.setRoot("Main");
    // These are Refs because the jump below takes the first renewed hat out of the tree, and the
    // test still asks it afterwards.
    const Ref<Clip> kept = root->child("kept"), renewed = root->child("renewed");
    kept->set("colour", "red");
    renewed->set("colour", "red");
    kept->gotoAndStop(3);
    renewed->gotoAndStop(3);
    root->gotoAndStop(2);
    EXPECT_EQ(root->child("kept"), kept);
    EXPECT_EQ(kept->frame(), 3);
    EXPECT_NE(root->child("renewed"), renewed);
    EXPECT_EQ(root->child("renewed")->frame(), 1);
    EXPECT_FALSE(root->child("renewed")->has("colour"));

    // The old one is safe to ask, and says that it is out.
    EXPECT_FALSE(renewed->onStage());
    EXPECT_EQ(renewed->parent(), nullptr);
    EXPECT_EQ(renewed->get("colour").text(), "red");
    // A clip outside the tree isn't advanced even when it plays, so it stays on 3.
    renewed->play();
    stage.advance();
    EXPECT_EQ(renewed->frame(), 3);
}

TEST(ClipTimeline, WhatCodeSetsStaysSetWhileTheTimelineMovesTheRest) {
    MovieBuilder builder;
    builder.clip("Ball");
    builder.clip("Main", 3)
        .child("Ball", "ball", {.x = 10, .y = 10, .alpha = 0.3f})
        .key(2, {.x = 20, .y = 20.1f, .rotation = 45})
        .key(3, {.x = 30, .y = 30, .visible = false});
    const Movie movie = builder.build();
    Stage stage(movie);
    Clip* ball = stage.setRoot("Main")->child("ball");
    // Exactly 0.3, though the pose holds 0.3f, which is about 0.30000001 as a double: the clip
    // gives back the short decimal. The same goes for 20.1f below.
    EXPECT_EQ(ball->alpha(), 0.3);
    // This takes only x away from the timeline; y and rotation still follow the keys.
    ball->setX(5);
    stage.advance();
    EXPECT_EQ(ball->x(), 5);
    EXPECT_EQ(ball->y(), 20.1);
    EXPECT_EQ(ball->rotation(), 45);
    // The ball is visible already, but the call still claims the property, so the key on 3 can't
    // hide it.
    ball->setVisible(true);
    stage.advance();
    EXPECT_EQ(ball->y(), 30);
    EXPECT_TRUE(ball->visible());
    stage.root()->gotoAndStop(1);
    EXPECT_EQ(ball->x(), 5);
    EXPECT_EQ(ball->y(), 10);
}

TEST(ClipTimeline, ATrackIsMaskedByItsNeighbourUntilCodeDecides) {
    MovieBuilder builder;
    builder.clip("Part").box({0, 0, 10, 10});
    builder.clip("Main", 3)
        .child("Part", "window", {}, 1, 2)
        .child("Part", "view")
        .maskedBy("window")
        .child("Part", "other")
        .maskedBy("window");
    const Movie movie = builder.build();
    Stage stage(movie);
    Clip* root = stage.setRoot("Main");
    EXPECT_EQ(root->child("view")->mask(), root->child("window"));
    // Setting no mask is a decision too, so frame 2 doesn't bring the window back as mask. The
    // view, left to the timeline, loses its mask on 3, where the window's track has ended.
    root->child("other")->setMask(nullptr);
    stage.advance();
    EXPECT_EQ(root->child("view")->mask(), root->child("window"));
    EXPECT_EQ(root->child("other")->mask(), nullptr);
    stage.advance();
    EXPECT_EQ(root->child("view")->mask(), nullptr);
}

// Lists the children by rising index, each name followed by a blank.
std::string names(const Clip& clip) {
    std::string all;
    for (int i = 0; i < clip.childCount(); ++i) all += clip.childAt(i)->name() + " ";
    return all;
}

TEST(ClipTimeline, ANewChildTakesItsPlaceAmongTheTimelinesOwn) {
    MovieBuilder builder;
    builder.clip("Part");
    builder.clip("Main", 3)
        .child("Part", "a")
        .child("Part", "b", {}, 2, 2)
        .child("Part", "c")
        .child("Part", "d", {}, 3, 3);
    const Movie movie = builder.build();
    Stage stage(movie);
    Clip* root = stage.setRoot("Main");
    const Ref<Clip> mine = stage.create("Part");
    mine->setName("mine");
    root->addChildAt(mine, 0);
    // The new b goes between its timeline neighbours a and c, although mine has shifted their
    // indices.
    root->gotoAndStop(2);
    EXPECT_EQ(names(*root), "mine a b c ");
    root->child("c")->bringToTop();
    root->addChild(mine);
    // Here d lands right above c, its neighbour in the timeline, and so below mine, which code has
    // put on top.
    root->gotoAndStop(3);
    EXPECT_EQ(names(*root), "a c d mine ");

    // What code takes out comes back only where the timeline places it anew.
    root->removeChild(root->child("a"));
    // One track holds a for all three frames, so going from 3 to 2 doesn't place it anew. The
    // track of b begins and ends on 2, so b is made again.
    root->gotoAndStop(2);
    EXPECT_EQ(names(*root), "b c mine ");
}

TEST(ClipTimeline, TheTreeMayChangeWhileScriptsRun) {
    MovieBuilder builder;
    builder.clip("Victim", 2).mark(2, "say", "alive");
    builder.clip("Suicide", 2).mark(2, "leave").mark(2, "say", "done");
    builder.clip("Main", 2).child("Suicide", "suicide").child("Victim", "victim").mark(2, "kill", "victim");
    const Movie movie = builder.build();
    Stage stage(movie);
    Log log(stage);
    // The clip leaves the tree from inside its own script, and its second mark on the same frame
    // still runs, as the log shows.
    stage.handleMark("leave", [](Clip& clip, const std::string&) { clip.parent()->removeChild(&clip); });
    stage.handleMark("kill", [](Clip& clip, const std::string& name) { clip.removeChild(clip.child(name)); });
    Clip* root = stage.setRoot("Main");
    stage.advance();
    EXPECT_EQ(log.take(), "suicide:done ");  // the victim's script was still to run
    EXPECT_EQ(root->childCount(), 0);
    stage.advance();
}

TEST(ClipTimeline, ScriptsOfAClipThatCodeMakesRunBeforeCodeGetsIt) {
    MovieBuilder builder;
    builder.clip("Marker");
    builder.clip("Thing", 2).child("Marker", "marker");
    const Movie movie = builder.build();
    Stage stage(movie);
    std::vector<std::string> complaints;
    stage.log = [&](const std::string& line) { complaints.push_back(line); };
    stage.onFrame("Marker", 1, [](Clip& clip) { clip.setVisible(false); });
    stage.onFrame("Thing", 1, [](Clip& clip) { clip.set("made", clip.child("marker")->visible()); });
    const Ref<Clip> thing = stage.create("Thing");
    // True because Thing's script ran while the marker was still visible: first the parent's, then
    // the child's, both before create returned.
    EXPECT_TRUE(thing->get("made").flag());
    EXPECT_FALSE(thing->child("marker")->visible());
    EXPECT_EQ(thing->name(), "instance1");
    // An unknown class gives an empty Ref and one line in the log.
    EXPECT_FALSE(stage.create("Nothing"));
    EXPECT_EQ(complaints.size(), 1u);

    // It runs only in the tree.
    stage.advance();
    EXPECT_EQ(thing->frame(), 1);
    stage.root()->addChild(thing);
    stage.advance();
    EXPECT_EQ(thing->frame(), 2);
}

}  // namespace
}  // namespace stage
