#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/debug/DebugView.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Flights.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/Speech.h"
#include "stage/Stage.h"
#include "tests/stage/MovieBuilder.h"

// A game in its first state, on a small movie made by code:
//
//     World world;
//     world.thing("Puerta");
//     world.room("mcCuartoUno").child("Puerta", "mcPuerta", {.x = 300, .y = 200});
//     world.start();
//     Scene* scene = Engine::CreateScene("CUARTO_UNO", world.root->child("mcCuartoUno"), "");
class World : public MovieBuilder {
  public:
    World() : main_(clip("Main")) { reset(); }
    ~World() { reset(); }  // lets go of all clips before the stage ends

    // A picture of 40 x 60 that stands on the clip's origin. Its frames are "Normal" (1), "Abre" (2 to 5,
    // ends with a cue) and "Inventory" (6); its base is 40 x 10, its target 20 below.
    Clip& thing(const std::string& className) {
        clip(className + "Graph", 6)
            .box({-20, -60, 40, 60})
            .label("Normal", 1)
            .mark(1, "rest")
            .label("Abre", 2)
            .mark(5, "cue")
            .label("Inventory", 6);
        return markers(clip(className).child(className + "Graph", "mcGraph"));
    }

    // Somebody who stands, walks (two frames each way) and has a head with the faces "Normal" and "Alegre" and a
    // mouth that can speak.
    Clip& person(const std::string& className) {
        clip(className + "Mouth", 5).box({-4, 0, 8, 2}).label("Habla", 2).mark(1, "rest");
        clip(className + "Head", 2)
            .box({-10, -10, 20, 20})
            .child(className + "Mouth", "mcBoca")
            .label("Normal", 1)
            .label("Alegre", 2);
        Clip& made = clip(className, 9).box({-15, -90, 30, 90});
        made.child(className + "Head", "mcCabeza", {.y = -90});
        made.child("MarkerBox", "mcBlock", {.scaleX = 30, .scaleY = 10});
        made.label("Stand_Front", 1).label("Stand_Back", 2).label("Stand_Lateral", 3);
        made.label("Walk_Front", 4).mark(5, "walk", "Front").label("Walk_Back", 6).mark(7, "walk", "Back");
        made.label("Walk_Lateral", 8).mark(9, "walk", "Lateral").mark(1, "rest");
        return markers(made);
    }

    // A room of the whole stage with ground from y 300 to 500. It stands on the root.
    Clip& room(const std::string& className) {
        main_.child(className, className);
        return clip(className).child("MarkerBox", "mcWalkRange", {.y = 300, .scaleX = 800, .scaleY = 200});
    }

    Clip& main() { return main_; }  // the root, for further clips

    void start() {
        clip("MarkerBox").area().box({0, 0, 1, 1});
        movie_ = build();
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
        root = stage->setRoot("Main");
        Main::_stage = stage.get();
        Main::Root = root;
    }

    void frames(int count) {
        while (count-- > 0) stage->advance();
    }

  private:
    stage::Movie movie_;  // outlives the stage

  public:
    std::unique_ptr<stage::Stage> stage;
    ::Clip* root = nullptr;

  private:
    static Clip& markers(Clip& of) {
        return of.child("MarkerBox", "mcBase", {.x = -20, .y = -5, .scaleX = 40, .scaleY = 10})
            .child("MarkerBox", "mcTarget", {.y = 20});
    }
    static void reset() {
        Main::Reset();
        DebugLog::Reset();
        DebugView::Reset();
        Engine::Reset();
        Inventario::Reset();
        Flights::Reset();
        Speech::Reset();
    }

    Clip& main_;
};
