#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/people/MovieCharacter.h"
#include "engine/talk/BlockAdmin.h"
#include "tests/World.h"

// One room with the whole interface over it, loaded as the real game is. Tobal stands at (400, 400), Ana at
// (600, 400). On the floor lie a bucket (200, 450) and a rope (300, 450), which can be carried off. The
// room's script makes what a test needs besides:
//
//     FullScreen play;
//     play.script = [] { Engine::FindItem ... };
//     play.begin();
class FullScreen : public World {
  public:
    FullScreen();

    void begin();

    void press(double x, double y);
    void tap(double x, double y);
    void tap(Point point) { tap(point.x, point.y); }
    static Point box(int number) { return {34 + 60.0 * number, 510}; }  // of the upper row, from 0

    // Until no main friend runs
    void waitUntilFree();

    // A friend of one task, which starts when the player clicks the item or uses `trigger` on it
    static Task* friendOf(Item* item, std::string_view trigger, std::string_view type,
                          std::string_view subtype = "");

    // A friend of one task, which has started
    Task* run(std::string_view type, const Value& subtype, const Value& value,
              const std::function<void(Task&)>& set = {}) const;

    void giveDropArea(const Item* item, Rect own) const;

    // Adds it to the inventory, in front.
    static void take(Item* item) { Inventario::addItem(item); }

    std::string shownText(std::string_view popUp = "mcPopUp") const;

    std::function<void()> script = [] {};
    Item *tobal = nullptr, *ana = nullptr, *bucket = nullptr, *rope = nullptr, *floor = nullptr,
         *scripts = nullptr;

  private:
    void buildRoom();

    // A picture of 40 x 40 in the scene and of 50 x 50 in its box
    void carried(const std::string& className);

    void addInventory();

    void addDialogueWindow();

    void addMenuAndPopUps();
};
