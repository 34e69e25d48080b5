#pragma once

#include <string>
#include <vector>

#include "tools/sound/Instruments.h"

namespace sound {

// A score is one file of art/sounds/, read: who plays which notes when, and how it shall sound as a whole.
// docs/sounds.md tells how such a file is written.

struct Note {
    double start = 0, length = 0;   // seconds
    double pitch = 0, pitchTo = 0;  // half tones; 69 is the a of 440 Hz
    double force = 1;
};

struct Part {
    std::string instrument;
    double gain = 0;    // dB
    double pan = 0;     // -1 left to 1 right
    double width = 0;   // 0: from one point; 1: two players, one on each side
    double room = 0.3;  // how much of it the room gives back
    Stroke manner;      // what all its notes have in common
    std::vector<Note> notes;
};

struct Score {
    bool loop = false;
    bool stereo = false;
    int rate = 24000;
    double quality = 0;     // of Vorbis, -0.1 to 1
    double loudness = -24;  // LUFS; of the loudest moment, or, in a loop, of the whole
    double roomSeconds = 1.2;
    double seconds = 0;  // without what rings on
    std::vector<Part> parts;
};

struct Mistake {
    int line = 0;
    std::string text;
};

// Reads a whole file and finds all mistakes in it; the score is of use only when there are none.
Score readScore(const std::string& source, std::vector<Mistake>& mistakes);

}  // namespace sound
