#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/state/Types.h"

// The sounds that belong to no clip, the same in all rooms. What a clip does by itself it also sounds by
// itself.
class Effects {
  public:
    static void play(std::string_view name);
    static void step(const Clip& walker);        // his foot comes down
    static void count(int secondsLeft);          // of a countdown that is shown
    static void becomes(std::string_view look);  // a thing that is carried takes another look

    static void Reset();  // all fields get their start values

  private:
    using Frames = std::map<std::string, uint64_t, std::less<>>;

#define FIELD(type, name, ...) static type name;
#include "engine/sound/Effects.fields"
#undef FIELD
};
