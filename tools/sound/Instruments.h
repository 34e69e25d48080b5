#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace sound {

// What an instrument is told: one note, played alone.
struct Stroke {
    double rate = 24000;                // samples a second
    double hertz = 440, hertzTo = 440;  // glides from the one to the other while it is held
    double seconds = 1;                 // how long it is held; what was struck or plucked rings on
    double force = 1;
    double bright = 0.5;                       // 0 to 1
    double ring = 1, attack = 1, vibrato = 1;  // times what the instrument does by itself
    uint32_t seed = 1;  // no two notes are quite alike, and all are the same in the next run
};

using Instrument = std::vector<float> (*)(const Stroke&);

struct InstrumentInfo {
    const char* name;
    Instrument play;
    bool glides;
    double gain;  // dB; makes all of them about equally loud
};

const InstrumentInfo* findInstrument(const std::string& name);
std::string instrumentNames();

}  // namespace sound
