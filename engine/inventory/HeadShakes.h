#pragma once

#include <optional>
#include <vector>

#include "engine/state/Types.h"

class Item;

struct HeadShake {
    const Item* item = nullptr;
    ClipRef head;                // over everything; it carries the picture
    std::optional<Point> where;  // without one in its box
    int frame = 0;
};

// What is used in vain says no: where the player has let it go it shakes as a head does, over everything, and
// flies home. What may not be picked up just now shakes in its box. It is only seen and heard: the player may
// tap on at once, and a saved game knows nothing of it.
class HeadShakes {
  public:
    static void letGo(const Item& item);  // by the player, at the pointer
    static void refuse();                 // what he has let go last
    static void refuseInBox(const Item& item);
    static void Process();  // once a frame
    static void Reset();    // all fields get their start values

  private:
    static void start(const Item& item, std::optional<Point> where);
#define FIELD(type, name, ...) static type name;
#include "engine/inventory/HeadShakes.fields"
#undef FIELD
};
