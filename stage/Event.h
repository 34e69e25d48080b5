#pragma once

#include <functional>

#include "stage/Geometry.h"

namespace stage {

class Clip;

// clang-format off
enum class EventType {
    // to any clip, once a frame, whatever the clip's visibility
    EnterFrame, ExitFrame,
    // mouse and touch: to the topmost clip that takes the mouse, then to its parents up to the root
    Press, Release, Click,
    // to each clip that the pointer enters or leaves with all that is in it
    RollOver, RollOut,
    // keyboard: to the clip with the focus and its parents, or to the root
    KeyDown, KeyUp,
    // the application: to the root
    Activate, Deactivate, Exiting,
};

enum class Key : int {
    Back = 1, Backspace = 8, Enter = 13, Escape = 27, Space = 32, Left = 37, Up, Right, Down, Delete = 46,
};
// clang-format on

struct Event {
    EventType type;
    Clip* target = nullptr;   // the clip it happened to
    Clip* current = nullptr;  // the clip whose listener runs
    Point point;              // of the pointer, on the stage
    int key = 0;              // a Key, or the character for letters (upper case) and digits
    bool stopped = false;     // set by a listener: nobody else hears of it
    bool prevented = false;   // set by a listener: the host leaves out its own answer (exit, the back key)
};

using Listener = std::function<void(Event&)>;

}  // namespace stage
