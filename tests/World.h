#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/debug/DebugView.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Reset.h"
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
    Clip& thing(const std::string& className);

    // Somebody who stands, walks (two frames each way) and has a head with the faces "Normal" and "Alegre"
    // and a mouth that can speak.
    Clip& person(const std::string& className);

    // A room of the whole stage with ground from y 300 to 500. It stands on the root.
    Clip& room(const std::string& className);

    Clip& main() { return main_; }  // the root, for further clips

    void start();

    void frames(int count);

  private:
    stage::Movie movie_;  // outlives the stage

  public:
    std::unique_ptr<stage::Stage> stage;
    ::Clip* root = nullptr;

  private:
    static Clip& markers(Clip& of);
    static void reset() { resetGame(); }

    Clip& main_;
};
