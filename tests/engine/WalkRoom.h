#pragma once

#include <algorithm>

#include "engine/depth/SortRule.h"
#include "engine/people/MovieCharacter.h"
#include "tests/World.h"

// A room in play, 800 wide, whose floor runs from y 300 to 500. Tobal stands on the left, a crate in the
// middle and the monkey on the right. Further clips go in before `begin`.
class WalkRoom : public World {
  public:
    WalkRoom() {
        thing("Caja");
        person("Tobal");
        person("Mono");
        clips = &room("mcCuartoUno")
                     .child("Caja", "mcCaja", {.x = 400, .y = 400})
                     .child("Tobal", "mcTobal", {.x = 101.5, .y = 402.5})
                     .child("Mono", "mcMono", {.x = 703.5, .y = 402.5});
    }

    void begin() {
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
            item->mc->set(mark::Facing, "FRONT");
        }
        scene->ActivateCharacter("TOBAL");
        scene->Movie->setVisible(true);
        scene->InitMap();
        Engine::InitBaseScan(scene, ground);
        while (Engine::ScanBaseRows(scene, ground, true) == 0) continue;
        for (Item* item : {crate, monkey}) Engine::BlockItemBase(scene, item, true, true);
        root->listen(stage::EventType::ExitFrame, this, [](stage::Event&) { tick(); });
    }

    // Current from now on
    Scene* addScene(std::string_view id) {
        Scene* made = Engine::CreateScene(id, root->child(Engine::SceneMovieName(id)), "");
        Engine::CreateItem(nullptr, "RATON_" + std::string(id), "M");
        Engine::CreateItem(nullptr, "DELAY_" + std::string(id), "D");
        return made;
    }

    // After items were made
    void index() {
        Engine::BuildItemIndex();
        for (Scene* one : Engine::Scenes) {
            one->collectProcessItems();
            one->UpdateGraphRects();
        }
    }

    MovieCharacter* tobal() const { return hero->MovieCharacter; }

    Friend* flow(Item* owner = nullptr, std::string_view name = "PRUEBA") const {
        return (owner ? owner : Engine::FindItem("DELAY_CUARTO_UNO"))->AddFriend(name);
    }

    // A friend of a single task, which has started
    using Settings = std::function<void(Task&)>;
    Task* run(std::string_view type, std::string_view subtype, const Value& value, const Settings& set = {},
              Item* owner = nullptr) const {
        Friend* made = flow(owner, "PRUEBA" + std::to_string(Engine::Friends.count()));
        made->TargetItem = owner;
        Task* task = made->AddTask("T", type, subtype, value, START);
        if (set) set(*task);
        made->ResolveParents();
        Engine::InitTasks(made);
        return task;
    }

    // Tobal walks to a point of the floor.
    Task* walkTo(double x, double y, const Settings& set = {}) const {
        Engine::ReleaseXMouse = x;
        Engine::ReleaseYMouse = y;
        return run(WALK, MOUSE, "", set);
    }

    bool isOpen(double x, double y) const { return !scene->isCellBlocked(x, y); }
    bool isAbove(const Item* one, const Item* other) const {
        return scene->Movie->indexOf(one->mc) > scene->Movie->indexOf(other->mc);
    }

    static std::string labelOf(const ::Clip* clip) {
        std::string name;
        for (const stage::Label& label : clip->labels())
            if (label.frame <= clip->frame()) name = label.name;
        return name;
    }

    Clip* clips = nullptr;  // of the room, for more children
    Scene* scene = nullptr;
    Item *ground = nullptr, *crate = nullptr, *hero = nullptr, *monkey = nullptr;

  private:
    static void tick() {
        ++Engine::NewVersion;
        Engine::ProcessingExitFrame = true;
        Engine::CheckWalking();
        Engine::ProcessFlows();
        if (std::exchange(Engine::CheckVisibilityEnterFrame, false)) Engine::SortDepths();
        Engine::ProcessingExitFrame = false;
    }
};
