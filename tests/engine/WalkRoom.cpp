/*
 * Sets up a room with a scanned floor, a crate and two characters, for tests of walking and depth.
 * `begin` makes and indexes the items, places the characters, scans the floor and blocks the
 * ground under the obstacles before it hooks `tick` to the end of the frame. Tests then start
 * friends with `run` or `walkTo` and let frames pass.
 */
#include "tests/engine/WalkRoom.h"

WalkRoom::WalkRoom() {
    thing("Caja");
    person("Tobal");
    person("Mono");
    clips = &room("mcCuartoUno")
                 .child("Caja", "mcCaja", {.x = 400, .y = 400})
                 .child("Tobal", "mcTobal", {.x = 101.5, .y = 402.5})
                 .child("Mono", "mcMono", {.x = 703.5, .y = 402.5});
}

void WalkRoom::begin() {
    start();
    Engine::GlobalTask = Engine::Tasks.make("", GLOBAL_TASK, "", "", nullptr, "");
    scene = addScene("CUARTO_UNO");
    ground = Engine::CreateItem("mcWalkRange", "PISO", "T");
    crate = Engine::CreateItem("mcCaja", "CAJA", "W");
    hero = Engine::CreateItem("mcTobal", "TOBAL", "W");
    monkey = Engine::CreateItem("mcMono", "MONO", "W");
    index();
    for (Item* item : {hero, monkey}) {
        Engine::PlaceCharacterInScene(item->mc->name(), scene);
        item->mc->set(property::Facing, "FRONT");
    }
    scene->ActivateCharacter("TOBAL");
    scene->Movie->setVisible(true);
    scene->InitMap();
    // The scan works in portions and is repeated until it returns something other than 0. The
    // crate and the monkey are blocked afterwards, on the finished map; the hero isn't, as he is
    // the one who walks.
    Engine::InitBaseScan(scene, ground);
    while (Engine::ScanBaseRows(scene, ground, true) == 0) continue;
    for (Item* item : {crate, monkey}) Engine::BlockItemBase(scene, item, true, true);
    root->listen(stage::EventType::ExitFrame, this, [](stage::Event&) { tick(); });
}

Scene* WalkRoom::addScene(std::string_view id) {
    Scene* made = Engine::CreateScene(id, root->child(Engine::SceneMovieName(id)), "");
    Engine::CreateItem(nullptr, "RATON_" + std::string(id), "M");
    Engine::CreateItem(nullptr, "DELAY_" + std::string(id), "D");
    return made;
}

void WalkRoom::index() {
    Engine::BuildItemIndex();
    for (Scene* one : Engine::Scenes) {
        one->collectProcessItems();
        one->UpdateGraphRects();
    }
}

Friend* WalkRoom::flow(Item* owner, std::string_view name) const {
    // Without an owner the friend goes to the first room's delay item, even if another scene is
    // current.
    return (owner ? owner : Engine::FindItem("DELAY_CUARTO_UNO"))->AddFriend(name);
}

Task* WalkRoom::run(std::string_view type, std::string_view subtype, const Value& value, const Settings& set,
                    Item* owner) const {
    Friend* made = flow(owner, "PRUEBA" + std::to_string(Engine::Friends.count()));
    made->TargetItem = owner;
    Task* task = made->AddTask("T", type, subtype, value, START);
    if (set) set(*task);
    made->ResolveParents();
    Engine::InitTasks(made);
    return task;
}

Task* WalkRoom::walkTo(double x, double y, const Settings& set) const {
    // The release point is where a walk to MOUSE leads, so it is set before the task starts.
    Engine::ReleaseXMouse = x;
    Engine::ReleaseYMouse = y;
    return run(WALK, MOUSE, "", set);
}

bool WalkRoom::isAbove(const Item* one, const Item* other) const {
    return scene->Movie->indexOf(one->mc) > scene->Movie->indexOf(other->mc);
}

std::string WalkRoom::labelOf(const ::Clip* clip) {
    std::string name;
    // The last label at or before the current frame wins, provided they come in frame order: with
    // labels on 1 and 10, frame 12 gives the second. Before the first label the name is empty.
    for (const stage::Label& label : clip->labels())
        if (label.frame <= clip->frame()) name = label.name;
    return name;
}

void WalkRoom::tick() {
    ++Engine::NewVersion;
    Engine::ProcessingExitFrame = true;
    Engine::CheckWalking();
    Engine::ProcessFlows();
    // Sorting comes after walking and friends, so a request either of them makes is met in the
    // same frame. The exchange clears it, so it is met once.
    if (std::exchange(Engine::CheckVisibilityEnterFrame, false)) Engine::SortDepths();
    Engine::ProcessingExitFrame = false;
}
