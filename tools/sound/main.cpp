// Renders one score to one sound file: sound art/sounds/NAME.yaml build/sounds/NAME.ogg
// With --report it also tells how loud, long and big it became.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include "tools/sound/Mix.h"
#include "tools/sound/Ogg.h"
#include "tools/sound/Score.h"

// Returns 2 for a wrong call, 1 when reading, the score or writing fails, and 0 when the sound is
// written.
int main(int argc, char** argv) {
    bool report = argc == 4 && std::strcmp(argv[1], "--report") == 0;
    if (argc != 3 && !report) {
        std::cerr << "usage: sound [--report] SCORE.yaml OUT.ogg\n";
        return 2;
    }
    // Counted from the end, so that both forms of the call find their paths.
    const std::filesystem::path from = argv[argc - 2], to = argv[argc - 1];
    std::ifstream in(from);
    std::stringstream source;
    source << in.rdbuf();
    // An empty file sets the error in source, not in this stream, so it goes on to readScore() as
    // an empty text.
    if (!in) {
        std::cerr << from.string() << ": can't be read\n";
        return 1;
    }

    std::vector<sound::Mistake> mistakes;
    sound::Score score = sound::readScore(source.str(), mistakes);
    for (const sound::Mistake& mistake : mistakes)
        std::cerr << from.string() << ":" << mistake.line << ": " << mistake.text << "\n";
    if (!mistakes.empty()) return 1;

    sound::Recording recording = sound::play(score);
    std::vector<uint8_t> ogg = sound::encode(recording, score.quality);
    std::ofstream out(to, std::ios::binary);
    out.write(reinterpret_cast<const char*>(ogg.data()), static_cast<std::streamsize>(ogg.size()));
    // Flushing brings out errors that the buffer still hides; a file that couldn't be opened shows
    // up here too.
    if (ogg.empty() || !out.flush()) {
        std::cerr << to.string() << ": can't be written\n";
        return 1;
    }
    if (report) {
        // A peak of 1 is printed as 0 dB, 0.5 as -6 dB, and silence as minus infinity.
        float peak = 0;
        for (const auto& channel : recording.channels)
            for (float sample : channel) peak = std::max(peak, std::abs(sample));
        std::printf("%-34s %6.2f s %5.0f KB %6.1f LUFS  peak %5.1f dB\n", from.stem().c_str(),
                    static_cast<double>(recording.channels[0].size()) / recording.rate,
                    static_cast<double>(ogg.size()) / 1000, sound::loudness(recording, score.loop),
                    20 * std::log10(static_cast<double>(peak)));
    }
    return 0;
}
