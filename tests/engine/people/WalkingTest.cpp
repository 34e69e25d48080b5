/*
 * Sends characters over the ground of a test room and checks their steps, the label and mirroring
 * of their clips, and how the task that asked for the walk ends. A WALK task puts a path into the
 * character's record and sets swWalking; each frame then takes him one point further, and the task
 * finishes some frames after he has arrived. Where no path is found, the flow ends or goes on,
 * depending on the task and on what the flow has done before. Frames are counted exactly, so a
 * change in the order of work within a frame shows up here.
 */
#include <gtest/gtest.h>

#include "tests/engine/WalkRoom.h"

TEST(Walking, TheHeroGoesOneCellAFrameAndArrivesAtTheVeryPoint) {
    WalkRoom play;
    play.begin();
    const Task* walk = play.walkTo(160, 401);
    Clip* tobal = play.hero->mc;
    EXPECT_EQ(tobal->x(), 101.5) << "his first step comes in the next frame";
    play.frames(1);
    EXPECT_EQ(tobal->x(), 108.5);
    EXPECT_EQ(WalkRoom::labelOf(tobal), "Walk_Lateral");
    EXPECT_LT(tobal->scaleX(), 0) << "he is drawn looking left";
    // Eight steps of 7 from 101.5 would end at 157.5, the middle of the goal's cell, but the last
    // one puts him on the clicked point itself.
    play.frames(7);
    EXPECT_EQ((Point{tobal->x(), tobal->y()}), (Point{160, 401}));
    EXPECT_NE(walk->State, Task::Finished);
    // Arriving and standing are two frames: he reaches the point in the eighth and takes his
    // standing pose in the ninth. The task ends only after that.
    play.frames(1);
    EXPECT_EQ(WalkRoom::labelOf(tobal), "Stand_Lateral");
    EXPECT_EQ(tobal->get(property::Facing).text(), "RIGHT");
    EXPECT_FALSE(play.tobal()->swWalking);
    play.frames(3);
    EXPECT_EQ(walk->State, Task::Finished);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
}

TEST(Walking, AnArrivalCostsNoOtherWalkerAStep) {
    WalkRoom play;
    play.begin();
    // The goal is one cell away, so the hero leaves the list of walkers in the second frame. The
    // monkey must still get its step in that frame: 703.5 - 2 * 7 = 689.5.
    play.walkTo(109, 402);
    Engine::ProcessTerrainClick(600, 402, play.monkey->MovieCharacter);
    play.frames(2);
    EXPECT_FALSE(play.tobal()->swWalking);
    EXPECT_EQ(play.monkey->mc->x(), 689.5);
    EXPECT_EQ(Engine::WalkingMovieCharacters.count(), 1);
}

TEST(Walking, AWalkWithinHisOwnCellMovesAndTurnsNobody) {
    WalkRoom play;
    play.begin();
    play.scene->StandCharacter("LEFT", play.hero);
    // 103 lies in the cell around 101.5, which reaches from 98 to 105, so there is no step to
    // take. He is not moved to the exact point either, and the task still finishes.
    Task* walk = play.walkTo(103, 403);
    play.frames(4);
    EXPECT_EQ(play.hero->mc->x(), 101.5);
    EXPECT_EQ(play.hero->mc->get(property::Facing).text(), "LEFT");
    EXPECT_EQ(walk->State, Task::Finished);
}

TEST(Walking, WhoHasNoStepToTakeStandsAsHeWalkedLast) {
    WalkRoom play;
    play.begin();
    play.walkTo(160, 401);
    play.frames(12);
    play.scene->StandCharacter("FRONT", play.hero);
    // 158 and 160 share a cell, so again he takes no step. Unlike someone who has not walked yet,
    // he gives up the FRONT pose for the side view of his last walk.
    play.walkTo(158, 402);
    play.frames(4);
    EXPECT_EQ(play.hero->mc->x(), 160);
    EXPECT_EQ(WalkRoom::labelOf(play.hero->mc), "Stand_Lateral");
}

TEST(Walking, ASingleStepAsideOnTheWayUpOrDownIsNoTurn) {
    struct Case {
        const char* steps;  // D down, U up, r down and to the right
        const char* modes;
    };
    // One letter stands for each step: B back, F front, L sideways. In DDDrDD the lone r stays F.
    // In DDDrrrr the first r is still F and the second turns him; in rrrDD the last r is already
    // F, because a step down follows it.
    for (const Case& one : {Case{"UUUU", "BBBB"}, Case{"DDDrDD", "FFFFFF"}, Case{"DDDrrrr", "FFFFLLL"},
                            Case{"rrrDD", "LLFFF"}}) {
        WalkRoom play;
        play.begin();
        MovieCharacter& tobal = *play.tobal();
        std::vector<Point> way{{play.hero->mc->x(), play.hero->mc->y()}};
        for (const char* step = one.steps; *step; ++step) {
            Point next = way.back();
            if (*step == 'r') next.x += 7;
            next.y += *step == 'U' ? -5 : 5;
            way.push_back(next);
        }
        // A path is stored from goal to start, so index 0 is the goal and curWalking, the index of
        // the point he stands on, counts down from the end.
        tobal.fPath.assign(way.rbegin(), way.rend());
        tobal.curWalking = int(way.size()) - 1;
        tobal.curWalkMode.clear();
        tobal.swWalking = true;
        tobal.MouseX = way.back().x, tobal.MouseY = way.back().y;
        // No task started this walk, so he has to be put among the walkers by hand, or the frames
        // would not move him.
        Engine::AddWalkingCharacter(&tobal);
        std::string modes;
        for (size_t step = 1; step < way.size(); ++step) {
            play.frames(1);
            modes += tobal.curWalkMode[0];
        }
        EXPECT_EQ(modes, one.modes) << one.steps;
    }
}

TEST(Walking, ASecondWalkIsRefusedAndTheFirstGoesOn) {
    WalkRoom play;
    play.begin();
    const Task* first = play.walkTo(300, 402);
    play.frames(2);
    Friend* second = play.flow();
    Task* refused = second->AddTask("T", WALK, MOVIE, "", START);
    refused->MovieName = "mcMono";
    refused->Position = "FRONT";
    Engine::InitTasks(second, {}, nullptr, true);
    EXPECT_EQ(play.tobal()->WalkTask, first);
    play.frames(3);
    // The refused task finishes instead of waiting, so its flow is not stuck. The first walk has
    // lost nothing by it: five frames have brought five steps, and the FRONT of the second is not
    // applied.
    EXPECT_EQ(refused->State, Task::Finished);
    EXPECT_EQ(play.hero->mc->x(), 101.5 + 5 * 7);
    EXPECT_EQ(WalkRoom::labelOf(play.hero->mc), "Walk_Lateral");
}

TEST(Walking, WhoIsStoppedStandsAsHeWalked) {
    WalkRoom play;
    play.begin();
    // BACK is meant for the arrival. He is stopped on the way, so he stands sideways, as he was
    // walking.
    Task* walk = play.walkTo(300, 402, [](Task& task) { task.Position = "BACK"; });
    play.frames(3);
    Engine::StopAllTasks(walk->Flow);
    EXPECT_EQ(WalkRoom::labelOf(play.hero->mc), "Stand_Lateral");
    EXPECT_FALSE(play.hero->mc->playing());
    EXPECT_TRUE(Engine::WalkingMovieCharacters.empty());
    EXPECT_EQ(play.tobal()->WalkTask, nullptr);
}

TEST(Walking, WhereNoWayLeadsThePlayersFriendEndsOrLearnsItByAFlag) {
    WalkRoom play;
    play.begin();
    const auto toTheSky = [](Task& task) { task.MovieName = "mcCielo"; };
    play.scene->Movie->set("mcCielo", play.root);  // at 0, 0
    play.run(WALK, MOVIE, "", toTheSky, play.crate);
    EXPECT_EQ(Engine::curFlowFriend, nullptr);
    EXPECT_FALSE(Engine::HasFlag("NOT_WALKABLE"));

    Friend* flow = play.flow();
    Task* walk = flow->AddTask("WALK", WALK, MOVIE, "", START);
    toTheSky(*walk);
    // With WalkOption off the failed walk counts as done: it leaves the flag NOT_WALKABLE, and the
    // task after it runs although nobody moved. The flow above ended without a flag.
    walk->WalkOption = false;
    flow->AddTask("NEXT", FLAG, ADD, "LLEGUE", "WALK");
    // Tasks name the one they wait for by its ID, so this comes after the last AddTask and before
    // InitTasks.
    flow->ResolveParents();
    Engine::InitTasks(flow);
    play.frames(4);
    EXPECT_TRUE(Engine::HasFlag("NOT_WALKABLE"));
    EXPECT_TRUE(Engine::HasFlag("LLEGUE"));
    EXPECT_EQ(play.hero->mc->x(), 101.5);
}

TEST(Walking, WhoIsSentOffTheGroundDoesNotStayBentDown) {
    WalkRoom play;
    play.begin();
    play.walkTo(160, 401);
    play.frames(12);
    // Puts him into a walking pose by hand. The walk that cannot start has to bring him back to a
    // standing one.
    ASSERT_TRUE(play.hero->mc->gotoAndStop("Walk_Front"));
    play.scene->Movie->set("mcCielo", play.root);  // at 0, 0
    play.run(
        WALK, MOVIE, "", [](Task& task) { task.MovieName = "mcCielo"; }, play.crate);
    EXPECT_EQ(WalkRoom::labelOf(play.hero->mc), "Stand_Lateral");
}

TEST(Walking, WhatARoomHasBegunGoesOnAlsoWhereNoWayLeads) {
    for (const char* walker : {"mcMono", ""}) {
        WalkRoom play;
        play.begin();
        play.scene->Movie->set("mcCielo", play.root);  // at 0, 0
        Friend* flow = play.flow(play.crate);
        flow->LockInput = true;
        // This task has run by the time the walk fails, so the flow has already changed the game.
        // It must therefore go on to LUEGO instead of being dropped halfway.
        flow->AddTask("YA", FLAG, ADD, "EMPEZO", START);
        Task* walk = flow->AddTask("WALK", WALK, MOVIE, "", "YA");
        walk->CharacterMovieName = walker;
        walk->MovieName = "mcCielo";
        flow->AddTask("LUEGO", FLAG, ADD, "LLEGO", "WALK");
        flow->ResolveParents();
        Engine::InitTasks(flow);
        for (int frame = 0; Engine::curFlowFriend && frame < 200; ++frame) play.frames(1);
        EXPECT_TRUE(Engine::HasFlag("LLEGO")) << walker;
        EXPECT_FALSE(Engine::WalkBlocked) << walker;
    }
}

TEST(Walking, SideViewsAreMirroredByTheWayTheyAreDrawn) {
    for (const bool drawnToTheLeft : {true, false}) {
        for (const double target : {50.0, 160.0}) {
            WalkRoom play;
            play.begin();
            play.tobal()->LateralArtFacing = drawnToTheLeft ? "LEFT" : "RIGHT";
            play.walkTo(target, 402);
            play.frames(1);
            // He starts at 101.5, so 50 lies to his left and 160 to his right. The scale is
            // positive when he goes the way he is drawn, and negative otherwise.
            EXPECT_EQ(play.hero->mc->scaleX() > 0, (target < 100) == drawnToTheLeft);
        }
    }
}

// An exit is left at once, but a thing that is taken there is walked to.
TEST(Walking, NobodyWaitsForTheHeroToReachAnExit) {
    for (const bool takesSomething : {false, true}) {
        WalkRoom play;
        play.begin();
        play.crate->ID = "FLECHA_DERECHA";
        Friend* flow = play.flow(play.crate);
        flow->TargetItem = play.crate;
        Task* walk = flow->AddTask("WALK", WALK, CLICKED_ITEM, "", START);
        walk->Position = "RIGHT";
        // No task is called NEVER, so TAKE does not run. Its mere presence in the flow makes him
        // walk instead of being put at the exit.
        if (takesSomething) flow->AddTask("TAKE", INVENTORY, ADD, "", "NEVER");
        flow->ResolveParents();
        Engine::InitTasks(flow);
        EXPECT_EQ(play.tobal()->swWalking, takesSomething);
        // No frame has passed yet: at an exit he already stands at 400 and faces RIGHT, otherwise
        // he has not taken his first step.
        EXPECT_EQ(play.hero->mc->x(), takesSomething ? 101.5 : 400);
        EXPECT_EQ(play.hero->mc->get(property::Facing).text(), takesSomething ? "FRONT" : "RIGHT");
    }
}

TEST(Walking, ASlowWalkTakesHalfSteps) {
    WalkRoom play;
    play.begin();
    play.walkTo(300, 402, [](Task& task) { task.WalkSpeed = SLOW; });
    play.frames(4);
    // A slow step is 3.5, half a cell, so four frames take him 14 to the right.
    EXPECT_EQ(play.hero->mc->x(), 101.5 + 4 * 3.5);
}

TEST(Walking, APathSurvivesASavedGame) {
    WalkRoom play;
    play.begin();
    play.walkTo(300, 402);
    const std::vector<Point> path = play.tobal()->fPath;
    play.tobal()->splitPath();
    // Emptying the path in between proves that joinPath builds it again from what splitPath
    // stored, in the same order.
    play.tobal()->fPath.clear();
    play.tobal()->joinPath();
    EXPECT_EQ(play.tobal()->fPath, path);
}

TEST(Walking, SomebodyWhoIsCalledToAnotherRoomLeavesNoObstacleBehind) {
    WalkRoom play;
    play.room("mcCuartoDos").child("Mono", "mcMono", {.x = 200, .y = 402.5});
    play.begin();
    Scene* next = play.addScene("CUARTO_DOS");
    Engine::CreateItem("mcWalkRange", "PISO_DOS", "T");
    const Item* copy = Engine::CreateItem("mcMono", "MONO_DOS", "W");
    play.index();
    next->InitMap();
    // The second room borrows the ground of the first, so the same coordinates are walkable in
    // both.
    next->TerrainMask = next->Terrain = play.scene->TerrainMask;
    // The monkey blocks the cell it stands on. The move has to free that cell and block the one
    // under its copy in the other room.
    EXPECT_FALSE(play.isOpen(703.5, 402.5));
    Engine::MoveCharacterToScene("mcMono", "CUARTO_DOS", true, true);
    EXPECT_TRUE(play.isOpen(703.5, 402.5));
    EXPECT_FALSE(play.monkey->mc->visible());
    EXPECT_TRUE(copy->mc->visible());
    EXPECT_TRUE(next->isCellBlocked(200, 402.5));
    // There is no room of this name, so the call leaves the monkey where it is.
    Engine::MoveCharacterToScene("mcMono", "CUARTO_NADA", true, true);
    EXPECT_EQ(play.monkey->MovieCharacter->CurrentScene, next);
}
