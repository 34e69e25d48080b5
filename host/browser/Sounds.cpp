#include <algorithm>
#include <charconv>
#include <vector>

#include "host/browser/Page.h"
#include "host/sound/Reel.h"
#include "stage/Movie.h"

// The movie's sounds, which come after it, and what the page hears of them (site/sounds.js): pieces that are
// decoded while the ones before are heard. So no browser holds a long sound as a whole.

extern stage::Movie movie;

namespace {

std::vector<uint8_t> file;  // as far as it has come: for each sound its name and size, a line, and its bytes
size_t known = 0;           // bytes of it that the movie has

std::vector<float> piece;  // what was read last

// Whether there was another whole one
bool takeSound(size_t come) {
    const char *start = reinterpret_cast<const char*>(file.data()) + known, *end = start + (come - known);
    const char* line = std::find(start, end, '\n');
    const char* name = std::find(start, line, ' ');
    size_t size = 0;
    if (line == end || name == line) return false;
    std::from_chars(name + 1, line, size);
    if (size_t(end - line) <= size) return false;
    const auto sound = movie.sounds.find(std::string_view(start, name));
    if (sound != movie.sounds.end()) sound->second.ogg.assign(line + 1, line + 1 + size);
    known += size_t(line + 1 + size - start);
    return true;
}

}  // namespace

extern "C" {

FOR_PAGE(soundSpace) uint8_t* soundSpace(int size) {
    file.resize(size_t(size));
    return file.data();
}
FOR_PAGE(soundsHave) void soundsHave(int size) {
    while (takeSound(size_t(size))) {
    }
    if (known == file.size()) file = std::vector<uint8_t>();  // {} would keep its memory
}

// Null when the sound hasn't come yet, or is none.
FOR_PAGE(openReel) Reel* openReel(const stage::SoundData* sound, double start, int rounds, int rate) {
    auto tape = openStream(sound->ogg);
    return tape ? new Reel(std::move(tape), start, rounds, rate) : nullptr;
}
FOR_PAGE(closeReel) void closeReel(Reel* reel) { delete reel; }
FOR_PAGE(channels) int channels(const Reel* reel) { return reel->channels(); }
FOR_PAGE(readReel) int readReel(Reel* reel, int frames) {
    piece.resize(size_t(frames * reel->channels()));
    return reel->read(piece.data(), frames);
}
FOR_PAGE(samples) const float* samples() { return piece.data(); }
}
