/*
 * Sets up a single room by hand, without the engine's loading, and runs all friends once a frame.
 * `begin` makes the scene and its items, indexes them, places the hero and only then hooks `tick`
 * to the end of the frame. Friends made by `flow` hang on the first room's delay item, whichever
 * scene is current.
 */
#include "tests/engine/OneRoom.h"

OneRoom::OneRoom() {
    thing("Puerta");
    person("Tobal");
    room("mcCuartoUno")
        .child("Puerta", "mcPuerta", {.x = 300, .y = 320})
        .child("Tobal", "mcTobal", {.x = 400, .y = 400});
}

void OneRoom::begin() {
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

Scene* OneRoom::addScene(std::string_view id) {
    Scene* made = Engine::CreateScene(id, root->child(Engine::SceneMovieName(id)), "");
    made->InitMap();
    // Comes after InitMap and overwrites both grids with 1, so the whole ground is open whatever
    // the movie shows.
    for (WalkGrid* grid : {&made->Terrain, &made->TerrainMask})
        for (auto& row : *grid) std::fill(row.begin(), row.end(), uint8_t(1));
    Engine::CreateItem(nullptr, "Mouse" + std::string(id), "M");
    // For CUARTO_UNO this makes DELAY_CUARTO_UNO, the name `flow` looks up.
    Engine::CreateItem(nullptr, "DELAY_" + std::string(id), "D");
    return made;
}

void OneRoom::index() {
    Engine::BuildItemIndex();
    for (Scene* one : Engine::Scenes) one->collectProcessItems();
}

Friend* OneRoom::flow(std::string_view name) { return Engine::FindItem("DELAY_CUARTO_UNO")->AddFriend(name); }

Friend* OneRoom::lasting(std::string_view name) {
    Friend* made = flow(name);
    // The wait of 99 frames is what keeps the friend running after its empty task.
    made->AddTask("A", NOP, "", "", START)->WaitFramesAtEnd = 99;
    made->ResolveParents();
    return made;
}

void OneRoom::run(Friend* flow) {
    flow->ResolveParents();
    Engine::InitTasks(flow);
}

Task* OneRoom::run(std::string_view type, std::string_view subtype, const Value& value,
                   const std::function<void(Task&)>& set) {
    Friend* made = flow("PRUEBA" + std::to_string(Engine::Friends.count()));
    Task* task = made->AddTask("T", type, subtype, value, START);
    if (set) set(*task);
    // The new friend is started only after the current one has ended, or after 99 frames if it
    // doesn't.
    for (int frame = 0; Engine::curFlowFriend && frame < 99; ++frame) frames(1);
    run(made);
    return task;
}

void OneRoom::tick() {
    ++Engine::NewVersion;
    Engine::ProcessingExitFrame = true;
    Engine::ProcessFlows();
    Engine::ProcessingExitFrame = false;
}
