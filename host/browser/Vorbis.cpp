#include "host/browser/Page.h"
#include "host/sound/Vorbis.cpp"

// For browsers that can't read the game's sounds themselves: a module of its own, which the others never load.

namespace {

int channels = 0, rate = 0;
short* samples = nullptr;

}  // namespace

extern "C" {
FOR_PAGE(space) void* space(int size) { return malloc(size_t(size)); }
FOR_PAGE(free) void release(void* place) { free(place); }
FOR_PAGE(decode) int decode(const unsigned char* file, int size) {  // frames; -1 for a damaged file
    return stb_vorbis_decode_memory(file, size, &channels, &rate, &samples);
}
FOR_PAGE(samples) const short* decoded() { return samples; }
FOR_PAGE(channels) int channelCount() { return channels; }
FOR_PAGE(rate) int sampleRate() { return rate; }
}
