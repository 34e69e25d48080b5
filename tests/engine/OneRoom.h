#pragma once

#include <algorithm>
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
    OneRoom() {
        thing("Puerta");
        person("Tobal");
        room("mcCuartoUno")
            .child("Puerta", "mcPuerta", {.x = 300, .y = 320})
            .child("Tobal", "mcTobal", {.x = 400, .y = 400});
    }

    void begin() {
        start();
        Engine::GlobalTask = Engine::Tasks.make("", GLOBAL_TASK, "", "", nullptr, "");
        scene = addScene("CUARTO_UNO");
        door = Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta");
        hero = Engine::CreateItem("mcTobal", "TOBAL_UNO", "W");
        index();
        scene->ActivateCharacter("TOBAL_UNO");
        Engine::PlaceCharacterInScene("mcTobal", scene);
        scene->Movie->setVisible(true);
        Engine::GameState = Engine::STATE_RUNNING;
        root->listen(stage::EventType::ExitFrame, this, [](stage::Event&) { tick(); });
    }

    // A scene with open ground and a mouse item, and current from now on.
    Scene* addScene(std::string_view id) {
        Scene* made = Engine::CreateScene(id, root->child(Engine::SceneMovieName(id)), "");
        made->InitMap();
        for (WalkGrid* grid : {&made->Terrain, &made->TerrainMask})
            for (auto& row : *grid) std::fill(row.begin(), row.end(), uint8_t(1));
        Engine::CreateItem(nullptr, "Mouse" + std::string(id), "M");
        Engine::CreateItem(nullptr, "DELAY_" + std::string(id), "D");
        return made;
    }

    // After items were made
    void index() {
        Engine::BuildItemIndex();
        for (Scene* one : Engine::Scenes) one->collectProcessItems();
    }

    Friend* flow(std::string_view name = "PRUEBA") {
        return Engine::FindItem("DELAY_CUARTO_UNO")->AddFriend(name);
    }

    // One that runs on for a while
    Friend* lasting(std::string_view name) {
        Friend* made = flow(name);
        made->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 99;
        made->ResolveParents();
        return made;
    }

    void run(Friend* flow) {
        flow->ResolveParents();
        Engine::InitTasks(flow);
    }

    // A friend of a single task, which has started. The friend before it ends first.
    Task* run(std::string_view type, std::string_view subtype, const Value& value,
              const std::function<void(Task&)>& set = {}) {
        Friend* made = flow("PRUEBA" + std::to_string(Engine::Friends.count()));
        Task* task = made->AddTask("T", type, subtype, value, START);
        if (set) set(*task);
        for (int frame = 0; Engine::curFlowFriend && frame < 99; ++frame) frames(1);
        run(made);
        return task;
    }

    Scene* scene = nullptr;
    Item* door = nullptr;
    Item* hero = nullptr;

  private:
    static void tick() {
        ++Engine::NewVersion;
        Engine::ProcessingExitFrame = true;
        Engine::ProcessFlows();
        Engine::ProcessingExitFrame = false;
    }
};
