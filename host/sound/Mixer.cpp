/*
 * Turns sound names into numbered voices and adds these up whenever the device asks for frames.
 * play() opens a tape, wraps it in a Reel that delivers the device's rate, and files the voice
 * under a new handle; mix() lets add() pull frames from each voice and erases those that have
 * ended. Both threads share voices_, so each access to it holds voicesTurn_. The cache effects_
 * has no lock, because only play() reaches it, on the game's thread.
 */
#include "host/sound/Mixer.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr double effectLength = 4;           // seconds: what is longer is decoded while it plays
constexpr size_t effectSamples = 3'000'000;  // kept decoded, 12 MB
constexpr double fadeTime = 0.006;           // seconds

// Blows that fall together are pressed into the range of the device, where cutting them off would crackle.
float pressed(float sample) {
    // Up to 0.75 a sample passes unchanged; beyond, tanh bends it towards 1. A sum of 1.0 becomes
    // 0.75 + 0.25 * tanh(1), about 0.94.
    constexpr float straight = 0.75f, rest = 1 - straight;
    const float size = std::abs(sample);
    return size <= straight ? sample
                            : std::copysign(straight + rest * std::tanh((size - straight) / rest), sample);
}

}  // namespace

int Mixer::play(std::string_view name, double start, int times, double volume) {
    const auto sound = movie_.sounds.find(name);
    // Handles count from 1, so 0 can stand for a sound that didn't start.
    if (sound == movie_.sounds.end()) return 0;
    auto tape = open(name, sound->second);
    if (!tape) return 0;
    const double seconds = sound->second.seconds;
    start = std::clamp(start, 0.0, seconds);
    Voice voice{.reel = Reel(std::move(tape), start, times, rate_),
                .start = start,
                .length = seconds,
                .volume = float(volume),
                .heard = start > 0 ? 0 : float(volume)};
    // Taken only now, after the opening and decoding, so that the device's thread needn't wait for
    // them. A sound that starts midway has heard at 0 and fades in; one from the beginning keeps
    // its full attack.
    const std::lock_guard turn(voicesTurn_);
    voices_.emplace(++lastHandle_, std::move(voice));
    return lastHandle_;
}

std::unique_ptr<Tape> Mixer::open(std::string_view name, const stage::SoundData& sound) {
    if (sound.seconds > effectLength) return openStream(sound.ogg);
    auto effect = effects_.find(name);
    if (effect == effects_.end()) {
        size_t samples = 0;
        for (const auto& [other, decoded] : effects_) samples += decoded->samples.size();
        // The sum is taken before the new effect is added, so the cache can exceed the limit by
        // that one.
        if (samples > effectSamples) effects_.clear();  // those that play hold on to theirs
        const auto decoded = decode(sound.ogg);
        if (!decoded) return nullptr;
        effect = effects_.emplace(name, decoded).first;
    }
    return openDecoded(effect->second);
}

void Mixer::stop(int handle) {
    const std::lock_guard turn(voicesTurn_);
    if (const auto voice = voices_.find(handle); voice != voices_.end()) {
        // The voice stays in the map until add() has faded it out, but playing() denies it at once
        // and setVolume() can't bring it back.
        voice->second.volume = 0;
        voice->second.leaves = true;
    }
}

void Mixer::setVolume(int handle, double volume) {
    const std::lock_guard turn(voicesTurn_);
    const auto voice = voices_.find(handle);
    if (voice != voices_.end() && !voice->second.leaves) voice->second.volume = float(volume);
}

bool Mixer::playing(int handle) const {
    const std::lock_guard turn(voicesTurn_);
    const auto voice = voices_.find(handle);
    return voice != voices_.end() && !voice->second.leaves;
}

double Mixer::position(int handle) const {
    const std::lock_guard turn(voicesTurn_);
    const auto found = voices_.find(handle);
    if (found == voices_.end()) return 0;
    const Voice& voice = found->second;
    // Start 1 s, length 4 s and 5 s played make 6 s in all, which is 2 s into the second round.
    const double inAll = voice.start + double(voice.played) / rate_;
    return voice.length > 0 ? std::fmod(inAll, voice.length) : 0;
}

void Mixer::mix(float* stereo, int frames) {
    std::fill_n(stereo, 2 * frames, 0.0f);
    {
        const std::lock_guard turn(voicesTurn_);
        for (auto voice = voices_.begin(); voice != voices_.end();)
            voice = add(voice->second, stereo, frames) ? std::next(voice) : voices_.erase(voice);
    }
    for (int i = 0; i < 2 * frames; ++i) stereo[i] = pressed(stereo[i]);
}

bool Mixer::add(Voice& voice, float* stereo, int frames) {
    std::array<float, 2048> part;
    const int channels = voice.reel.channels(), most = int(part.size()) / channels;
    // The most that heard may change per frame: at 48000 Hz the fade takes 288 frames, so 1/288.
    const float step = float(1 / (fadeTime * rate_));
    while (frames > 0) {
        const int wanted = std::min(frames, most), got = voice.reel.read(part.data(), wanted);
        for (int i = 0; i < got; ++i) {
            // Moves one step towards the wanted volume for each frame, not each sample, so both
            // sides stay equal. A mono sample goes to both sides, since its first channel is also
            // its last.
            voice.heard += std::clamp(voice.volume - voice.heard, -step, step);
            const float* sample = &part[size_t(i * channels)];
            *stereo++ += sample[0] * voice.heard;
            *stereo++ += sample[channels - 1] * voice.heard;
        }
        voice.played += got;
        frames -= got;
        // A short read means that the reel has run out; a stopped voice ends once its fade has
        // reached 0.
        if (got < wanted || (voice.leaves && voice.heard <= 0)) return false;
    }
    return true;
}
