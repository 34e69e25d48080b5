/*
 * Checks the event tasks, which watch for a condition and then launch another friend.
 * Watched::watch builds both sides: a watcher holding the event, and a friend that sets the flag
 * PASO, by which a test sees that the event has fired. Flags switch an event on, off or to a
 * pause, so tests steer it through the Engine and advance frames in between. Begin must come
 * before watch, and the condition under test is normally brought about after it.
 */
#include <gtest/gtest.h>

#include "engine/inventory/ItemCounter.h"
#include "tests/engine/WalkRoom.h"

namespace {

// An event that launches a friend, which sets the flag "PASO"
struct Watched : WalkRoom {
    // The zone reaches from x 200 to 250 and from y 390 to 420; the positions in the tests below
    // are chosen around these edges.
    Watched() { clips->child("MarkerBox", "mcZona", {.x = 200, .y = 390, .scaleX = 50, .scaleY = 30}); }
    Task* watch(std::string_view subtype, const Settings& set = {}) {
        Friend* launched = flow(nullptr, "SUSTO");
        launched->AddTask("T", FLAG, ADD, "PASO", START);
        Friend* watcher = flow(nullptr, "VIGILA");
        Task* event = watcher->AddTask("E", EVENT, subtype, "", "");
        event->FriendToLunch = "SUSTO";
        event->EnableAction = "ENCIENDE";
        event->DisableAction = "APAGA";
        event->PauseAction = "PAUSA";
        event->TimerSeconds = 3;
        // Runs after the defaults, so a test can override them. The three seconds matter only to
        // timers.
        if (set) set(*event);
        for (Friend* one : {launched, watcher}) one->ResolveParents();
        Engine::CollectEventScenes();
        // Switched on last, when parents are resolved and the event has been collected, so it
        // begins to watch with all its settings in place.
        Engine::AddFlag("ENCIENDE");
        return event;
    }
    bool happened() const { return Engine::HasFlag("PASO"); }
    // How many frames until it happens
    int framesUntil() {
        // Gives 0 if the flag is already there. A result of 500 is how a test sees that the event
        // did not fire.
        int count = 0;
        while (!happened() && count < 500) frames(1), ++count;
        return count;
    }
};

}  // namespace

TEST(TaskEvent, ACountdownFiresOnTimeAndOnce) {
    Watched play;
    play.begin();
    const Task* timer = play.watch(TIMER);
    // Three seconds at 25 frames a second are 75 frames; the countdown is expected to end on the
    // 78th. The launched friend may need one frame more to set its flag.
    play.frames(77);
    EXPECT_TRUE(timer->Waiting);
    play.frames(1);
    EXPECT_FALSE(timer->Waiting);
    EXPECT_LE(play.framesUntil(), 1);
    // Taken away so that a second firing would show.
    Engine::RemoveFlag("PASO");
    play.frames(200);
    EXPECT_FALSE(play.happened());
}

TEST(TaskEvent, APausedCountdownGoesOnWhereItStood) {
    Watched play;
    play.begin();
    const Task* timer = play.watch(TIMER);
    play.frames(30);
    Engine::AddFlag("PAUSA");
    play.frames(100);
    // After 30 frames one whole second is gone, so the counter stands at 2 and stays there for the
    // 100 frames of the pause. The flag PAUSA is used up when it takes effect. Of the 78 frames 48
    // are left once the timer goes on.
    EXPECT_EQ(timer->TimerCounter, 2);
    EXPECT_FALSE(Engine::HasFlag("PAUSA"));
    Engine::AddFlag("ENCIENDE");
    EXPECT_NEAR(play.framesUntil(), 48, 2);
}

TEST(TaskEvent, WhatIsSwitchedOffNeverFires) {
    Watched play;
    play.begin();
    const Task* timer = play.watch(TIMER);
    Engine::AddFlag("APAGA");  // before it has begun
    play.frames(100);
    EXPECT_FALSE(timer->Waiting);
    Engine::AddFlag("ENCIENDE");
    // Fewer than the 75 frames of the countdown, so it is switched off while still counting.
    play.frames(40);
    Engine::AddFlag("APAGA");
    EXPECT_EQ(play.framesUntil(), 500);
}

TEST(TaskEvent, ATimerThatWaitsForTheMainFriendCountsMeanwhile) {
    Watched play;
    play.begin();
    play.watch(TIMER, [](Task& task) { task.OnlyWithoutMainFlow = true; });
    Friend* busy = play.flow();
    busy->AddTask("T", NOP, "", "", START)->PostDelay = 100;
    busy->Tasks[0]->WaitFramesAtEnd = 100;
    Engine::InitTasks(busy);
    // The countdown is over by now, but the main friend is still busy and holds the event back. If
    // counting began only when that friend ended, the event would need some 78 frames more and not
    // fewer than 15.
    play.frames(95);
    EXPECT_FALSE(play.happened());
    EXPECT_LT(play.framesUntil(), 15);
}

TEST(TaskEvent, TheHeroIsCaughtWhereHisFeetAre) {
    Watched play;
    play.begin();
    play.watch("HIT_CHAR", [](Task& task) {
        task.HitMovieName = "mcZona";
        task.ScaleSignMovie = "mcTobal";
        task.ScaleSignValue = "NEGATIVE";
        task.ForbiddenAction = "PROTEGIDO";
        task.ActionsOnTrigger = "ATRAPADO";
    });
    play.hero->mc->setX(220);
    play.frames(3);
    EXPECT_FALSE(play.happened()) << "he looks the other way";
    // Set before he turns, because with the right sign he would be caught at once. Each of the two
    // conditions is thus seen to hold the event back alone.
    Engine::AddFlag("PROTEGIDO");
    play.hero->mc->setScaleX(-1);
    play.frames(3);
    EXPECT_FALSE(play.happened());
    Engine::RemoveFlag("PROTEGIDO");
    play.frames(3);
    EXPECT_TRUE(play.happened());
    EXPECT_TRUE(Engine::HasFlag("ATRAPADO"));
}

TEST(TaskEvent, WhicheverWayHeLooksHeIsCaughtAtTheSamePlace) {
    for (const double side : {1.0, -1.0}) {
        for (const auto& [x, caught] :
             {std::pair{190.0, false}, {210.0, true}, {240.0, true}, {260.0, false}}) {
            // A new game for each case, since a flag set by an earlier catch would still be there.
            // Positions 190 and 260 lie outside the zone, 210 and 240 inside, and the result must
            // not depend on the sign of his scale.
            Watched play;
            play.begin();
            play.hero->mc->setPosition(x, 402);
            play.hero->mc->setScaleX(side);
            play.watch("HIT_CHAR", [](Task& task) { task.HitMovieName = "mcZona"; });
            play.frames(3);
            EXPECT_EQ(play.happened(), caught) << x << " " << side;
        }
    }
}

TEST(TaskEvent, WhatWatchesInOneRoomStaysSilentInAnother) {
    for (const bool everywhere : {false, true}) {
        Watched play;
        play.room("mcCuartoDos");
        play.begin();
        play.watch("HAVE_ACTION", [everywhere](Task& task) {
            task.RequiredAction = "LISTO";
            task.OnlyInOwnScene = !everywhere;
        });
        play.addScene("CUARTO_DOS");
        play.index();
        Engine::AddFlag("LISTO");
        play.frames(5);
        EXPECT_EQ(play.happened(), everywhere);
        // LISTO is still set, so an event confined to its own room fires as soon as that room is
        // current again.
        Engine::curScene = play.scene;
        play.frames(5);
        EXPECT_TRUE(play.happened());
    }
}

TEST(TaskEvent, EachKindWatchesForItsOwn) {
    struct Case {
        std::string_view subtype;
        WalkRoom::Settings set;
        std::function<void(Watched&)> happen;
    };
    // Some cases sit on a limit: frame 4 is the last of the range 3 to 4 and still counts, and x
    // 149.9 is accepted for a wanted 100, so X_VALUE allows some distance.
    const Case cases[] = {
        {"HIT_MOVIE", [](Task& t) { t.HitMovie1 = "mcCaja", t.HitMovie2 = "mcZona"; },
         [](Watched& play) { play.crate->mc->setX(230); }},
        {"MATCH_FRAME", [](Task& t) { t.FrameMovie = "mcCaja/mcGraph", t.FrameFrom = 3, t.FrameTo = 4; },
         [](Watched& play) { play.crate->mc->child("mcGraph")->gotoAndStop(4); }},
        {"X_VALUE", [](Task& t) { t.XValueMovie = "mcCaja", t.XValue = 100; },
         [](Watched& play) { play.crate->mc->setX(149.9); }},
        {"HAVE_ACTION", [](Task& t) { t.RequiredAction = "LISTO"; },
         [](Watched&) { Engine::AddFlag("LISTO"); }},
        {"FAMILY", [](Task& t) { t.Family = "LLAVES"; }, [](Watched&) { Engine::AddCounter("LLAVES"); }},
        {"HIT_MOVIE_FRAME",
         [](Task& t) {
             // The range is the single frame 1. Only the crate's position changes later, so the
             // frame already fits during the silent first three frames, and the event needs the
             // touch as well.
             t.FrameMovie = "mcCaja/mcGraph", t.FrameFrom = t.FrameTo = 1;
             t.HitMovie1 = "mcCaja", t.HitMovie2 = "mcZona";
         },
         [](Watched& play) { play.crate->mc->setX(265); }},  // its side touches the zone
    };
    for (const Case& one : cases) {
        Watched play;
        play.begin();
        play.watch(one.subtype, one.set);
        // Shows that the event does not fire by itself before its condition is brought about.
        play.frames(3);
        EXPECT_FALSE(play.happened()) << one.subtype;
        one.happen(play);
        play.frames(3);
        EXPECT_TRUE(play.happened()) << one.subtype;
    }
}

TEST(TaskEvent, ATimerShowsMinutesAndSeconds) {
    Task task("A", GLOBAL_TASK, "", "", nullptr, "");
    // 75 seconds are one minute and 15. There are no hours: 6000 seconds become 100 minutes, and
    // the field grows to three digits.
    const std::pair<int, const char*> cases[] = {
        {0, "00:00"}, {59, "00:59"}, {75, "01:15"}, {6000, "100:00"}};
    for (const auto& [count, text] : cases) {
        task.TimerCounter = count;
        EXPECT_EQ(task.TimerText(), text);
    }
}
