#pragma once

#include "engine/depth/SortRule.h"
#include "engine/people/MovieCharacter.h"
#include "tests/World.h"

// A room in play, 800 wide, whose floor runs from y 300 to 500. Tobal stands on the left, a crate in the
// middle and the monkey on the right. Further clips go in before `begin`.
class WalkRoom : public World {
  public:
    WalkRoom();

    void begin();

    // Current from now on
    Scene* addScene(std::string_view id);

    // After items were made
    void index();

    MovieCharacter* tobal() const { return hero->MovieCharacter; }

    Friend* flow(Item* owner = nullptr, std::string_view name = "PRUEBA") const;

    // A friend of a single task, which has started
    using Settings = std::function<void(Task&)>;
    Task* run(std::string_view type, std::string_view subtype, const Value& value, const Settings& set = {},
              Item* owner = nullptr) const;

    // Tobal walks to a point of the floor.
    Task* walkTo(double x, double y, const Settings& set = {}) const;

    bool isOpen(double x, double y) const { return !scene->isCellBlocked(x, y); }
    bool isAbove(const Item* one, const Item* other) const;

    static std::string labelOf(const ::Clip* clip);

    Clip* clips = nullptr;  // of the room, for more children
    Scene* scene = nullptr;
    Item *ground = nullptr, *crate = nullptr, *hero = nullptr, *monkey = nullptr;

  private:
    static void tick();
};
