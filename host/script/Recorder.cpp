/*
 * Mixes what the game plays into a sound file and keeps a list of starts and stops beside it. play
 * and stop pass on to the mixer and note the event, and frame then mixes the time that has passed
 * and appends it. samples_ is the clock of both files: the list takes its seconds from it, and the
 * header its length.
 */
#include "host/script/Recorder.h"

#include <array>
#include <cmath>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

Recorder::Recorder(const stage::Movie& movie, const std::string& name)
    : mixer_(movie, rate),
      wave_(std::fopen((name + ".wav").c_str(), "wb"), std::fclose),
      list_(std::fopen((name + ".tsv").c_str(), "w"), std::fclose) {
    if (!opened()) return;
    writeHeader();
    std::fputs("frame\tsecond\tscene\twhat\thandle\tsound\tvolume\tfrom\n", list_.get());
}

Recorder::~Recorder() {
    if (opened()) writeHeader();  // now that its length is known
}

// Called first with no samples, which only keeps the 44 bytes free, and at the end with the true
// length. One second is 24000 * 2 * 2 = 96000 bytes.
void Recorder::writeHeader() {
    constexpr uint32_t channels = 2, sampleSize = 2;
    const uint32_t bytes = samples_ * channels * sampleSize;
    const std::array<uint32_t, 11> header = {
        0x46464952, 36 + bytes, 0x45564157,                         // RIFF, WAVE
        0x20746d66, 16,         1 | channels << 16,                 // fmt: plain samples
        rate,       rate * 4,   channels * sampleSize | 16u << 16,  //
        0x61746164, bytes,                                          // data
    };
    std::rewind(wave_.get());
    std::fwrite(header.data(), sizeof header, 1, wave_.get());
}

void Recorder::note(const char* what, int handle, std::string_view name, double volume, double from) {
    const double second = double(samples_) / rate;  // frames are shorter while the game loads
    std::fprintf(list_.get(), "%d\t%.2f\t%s\t%s\t%d\t%.*s\t%.2f\t%.2f\n", frame_, second,
                 Engine::curScene ? Engine::curScene->Name.c_str() : "-", what, handle, int(name.size()),
                 name.data(), volume, from);
}

int Recorder::play(std::string_view name, double start, int times, double volume) {
    const int handle = mixer_.play(name, start, times, volume);
    note(times > 1 ? "loop" : "play", handle, name, volume, start);
    return handle;
}

void Recorder::stop(int handle) {
    // The position has to be read before the sound is stopped. One that has ended by itself gets
    // no line.
    if (mixer_.playing(handle)) note("stop", handle, "", 0, mixer_.position(handle));
    mixer_.stop(handle);
}

void Recorder::frame(double seconds) {
    ++frame_;
    // At 25 frames a second, 960 for each channel.
    const int count = int(std::lround(seconds * rate));
    mixed_.resize(size_t(2 * count));
    written_.resize(mixed_.size());
    mixer_.mix(mixed_.data(), count);
    for (size_t i = 0; i < mixed_.size(); ++i) written_[i] = int16_t(std::lround(mixed_[i] * 32767));
    std::fwrite(written_.data(), sizeof written_[0], written_.size(), wave_.get());
    samples_ += uint32_t(count);
}
