#pragma once

#include <vector>

#include "engine/state/Types.h"

class Item;

struct Flight {
    const Item* item = nullptr;
    ClipRef picture;  // in the box, or one that has just left it
    bool leaves = false;
    bool joins = false;  // something else that is held
    bool aimed = false;  // its far end is known, and not just the hero's hand
    int frame = 0;
    Point outside, inside;  // both ends, on the stage
    double size = 1;        // outside; in the box it is 1
    Point rest;             // the picture's place and scale in its box
    double scaleX = 1, scaleY = 1;
};

// Who has last come into the room or gone from it, without walking
struct Sight {
    const Item* item = nullptr;
    Rect where;
    bool appears = false;
    int frame = -99;
};

// What is taken flies into its box, and what is used up flies out of it to whoever gets it. Companions come
// and go in a puff of smoke. All this is only seen and heard: the game has long gone on, and a saved game
// knows nothing of it.
class Flights {
  public:
    static Rect placeOf(const Item& item);  // in the room; empty when it can't be seen there
    static void take(const Item& item, const Rect& from);
    static void use(const Item& item, const Item* taker, const ClipRef& picture, const Rect& box);
    static void see(const Item& item, const Rect& where, bool appears);
    static void Process();  // once a frame
    static void Reset();    // all fields get their start values

  private:
    static void start(const Flight& flight);
    static void meet();
#define FIELD(type, name, ...) static type name;
#include "engine/inventory/Flights.fields"
#undef FIELD
};
