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

    static void knock();                                    // the player taps a door that nothing opens
    static bool losesNow() { return beginsNow("Pierde"); }  // the game is lost in this frame

    static double volumeOf(std::string_view name);     // of an effect that begins now
    static std::string inTurn(std::string_view name);  // it, or another that stands for it this time

    static void Reset();  // all fields get their start values

  private:
    struct Beginning {
        uint64_t frame;
        double volume;
        int times;
    };
    using HeardSounds = std::map<std::string, Beginning, std::less<>>;
    static bool beginsNow(std::string_view name);

#define FIELD(type, name, ...) static type name;
#include "engine/sound/Effects.fields"
#undef FIELD
};
