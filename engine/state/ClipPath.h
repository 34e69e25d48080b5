#pragma once

#include <string_view>

#include "engine/state/Types.h"

// Finds what a path such as "Main.Root.mcExit.mcSaving" or "mcPuerta/mcGraph" names: from the scope, else
// from the root, else from the current scene.
class ClipPath {
  public:
    static Value eval(Clip* scope, const Value& path);  // a path that is no text is the answer itself
    static Clip* find(Clip* scope, std::string_view path) { return eval(scope, path).clip(); }
};
