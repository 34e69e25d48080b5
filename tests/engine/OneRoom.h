#pragma once

#include <string_view>

#include "tests/World.h"

// A room in play: a door, Tobal in front of it, and one tick of all friends a frame. Further clips go in
// before `begin`:
//
//     OneRoom play;
//     play.begin();
//     Friend* flow = play.flow();
//     flow->AddTask("OPEN", ITEM, PLAY_LABEL, "", START)->ItemName = "PUERTA";
//     play.run(flow);
class OneRoom : public World {
  public:
    OneRoom();

    void begin();

    // A scene with open ground and a mouse item, and current from now on.
    Scene* addScene(std::string_view id);

    // After items were made
    void index();

    Friend* flow(std::string_view name = "PRUEBA");

    // One that runs on for a while
    Friend* lasting(std::string_view name);

    void run(Friend* flow);

    // A friend of a single task, which has started. The friend before it ends first.
    Task* run(std::string_view type, std::string_view subtype, const Value& value,
              const std::function<void(Task&)>& set = {});

    Scene* scene = nullptr;
    Item* door = nullptr;
    Item* hero = nullptr;

  private:
    static void tick();
};
