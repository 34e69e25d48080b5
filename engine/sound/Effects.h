#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/state/Types.h"

// The sounds that belong to no clip, the same in all rooms. What a clip does by itself it also sounds by
// itself.
inline constexpr std::string_view floorMark = "Suelo";  // room clip: "boards", "grass"; else stone

class Effects {
  public:
    static void play(std::string_view name);
    static void step(const Clip& walker);        // his foot comes down
    static void count(int secondsLeft);          // of a countdown that is shown
    static void becomes(std::string_view look);  // a thing that is carried takes another look

    static void knock();                               // the player taps a door that nothing opens
    static bool soundsAlready(std::string_view name);  // it has begun in this very frame

    static void Reset();  // all fields get their start values

  private:
#define FIELD(type, name, ...) static type name;
#include "engine/sound/Effects.fields"
#undef FIELD
};
