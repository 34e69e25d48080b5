/*
 * Describes a small movie of things, persons and rooms for tests, then runs a stage on it. Clips
 * have to be described before start(), which builds the movie from them, answers its marks and
 * hands stage and root to Main. After that frames() moves time on.
 */
#include "tests/World.h"

MovieBuilder::Clip& World::thing(const std::string& className) {
    clip(className + "Graph", 6)
        .box({-20, -60, 40, 60})
        .label("Normal", 1)
        .mark(1, "rest")
        .label("Abre", 2)
        .mark(5, "cue")
        .label("Inventory", 6);
    // Returns the outer clip, not its graph, so further calls add to the thing itself.
    return markers(clip(className).child(className + "Graph", "mcGraph"));
}

MovieBuilder::Clip& World::person(const std::string& className) {
    clip(className + "Mouth", 5).box({-4, 0, 8, 2}).label("Habla", 2).mark(1, "rest");
    clip(className + "Head", 2)
        .box({-10, -10, 20, 20})
        .child(className + "Mouth", "mcBoca")
        .label("Normal", 1)
        .label("Alegre", 2);
    // The body's top is at -90, where the head is placed.
    Clip& made = clip(className, 9).box({-15, -90, 30, 90});
    made.child(className + "Head", "mcCabeza", {.y = -90});
    made.child("MarkerBox", "mcBlock", {.scaleX = 30, .scaleY = 10});
    made.label("Stand_Front", 1).label("Stand_Back", 2).label("Stand_Lateral", 3);
    // Each walk label is followed one frame later by the mark that passes on its direction.
    made.label("Walk_Front", 4).mark(5, "walk", "Front").label("Walk_Back", 6).mark(7, "walk", "Back");
    made.label("Walk_Lateral", 8).mark(9, "walk", "Lateral").mark(1, "rest");
    return markers(made);
}

MovieBuilder::Clip& World::room(const std::string& className) {
    main_.child(className, className);
    return clip(className).child("MarkerBox", "mcWalkRange", {.y = 300, .scaleX = 800, .scaleY = 200});
}

void World::start() {
    // One unit wide and high, so a marker's scale is its size: mcWalkRange covers 800 by 200, from
    // y 300 to 500.
    clip("MarkerBox").area().box({0, 0, 1, 1});
    movie_ = build();
    // The stage's state refers to the movie without copying it, so movie_ must outlast the stage.
    stage = std::make_unique<stage::Stage>(movie_);
    // What the movie's own marks do in the game
    stage->handleMark("rest", [](::Clip& at, const std::string&) {
        if (!taskOf(&at)) at.stop();
    });
    stage->handleMark("cue", [](::Clip& at, const std::string&) {
        if (Task* task = taskOf(&at)) task->Finish();
    });
    stage->handleMark("walk", [](::Clip& at, const std::string& direction) {
        if (Item* item = itemOf(&at)) item->PlayWalkCycle(direction);
    });
    // Comes after the handlers, so that no mark is met before its handler is there.
    root = stage->setRoot("Main");
    Main::_stage = stage.get();
    Main::Root = root;
}

void World::frames(int count) {
    while (count-- > 0) stage->advance();
}

MovieBuilder::Clip& World::markers(Clip& of) {
    return of.child("MarkerBox", "mcBase", {.x = -20, .y = -5, .scaleX = 40, .scaleY = 10})
        .child("MarkerBox", "mcTarget", {.y = 20});
}
