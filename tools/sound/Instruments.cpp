/*
 * Ties the names used in scores to the functions that play them. A lookup hands out a pointer into
 * the constant table, which stays valid for the whole run.
 */
#include "tools/sound/Instruments.h"

#include "tools/sound/Held.h"
#include "tools/sound/Noisy.h"
#include "tools/sound/Plucked.h"
#include "tools/sound/Struck.h"

namespace sound {
namespace {

// The mixer adds the last number to the part's own gain, so 6 for the block about doubles its
// amplitude: 10^(6/20) = 1.995.
constexpr InstrumentInfo instruments[] = {
    {"musicbox", playMusicBox, false, 1}, {"celesta", playCelesta, false, 0},
    {"marimba", playMarimba, false, 1},   {"string", playString, false, 4},
    {"bass", playBass, false, 0},         {"bowl", playBowl, false, -1},
    {"block", playBlock, false, 6},       {"drum", playDrum, false, 2},
    {"metal", playMetal, false, 3},       {"reed", playReed, true, -3},
    {"flute", playFlute, true, -3},       {"hum", playHum, true, -4},
    {"pad", playPad, true, -3},           {"bow", playBow, true, -4},
    {"saw", playSaw, true, -2},           {"brush", playBrush, false, 4},
    {"breath", playBreath, true, 4},      {"wind", playWind, true, 4},
    {"creak", playCreak, true, 8},        {"whistle", playWhistle, true, -2},
    {"spring", playSpring, true, 1},
};

}  // namespace

// The name must match exactly, upper and lower case included; an unknown one gives null.
const InstrumentInfo* findInstrument(const std::string& name) {
    for (const InstrumentInfo& instrument : instruments)
        if (name == instrument.name) return &instrument;
    return nullptr;
}

std::string instrumentNames() {
    std::string names;
    for (const InstrumentInfo& instrument : instruments)
        names += (names.empty() ? "" : ", ") + std::string(instrument.name);
    return names;
}

}  // namespace sound
