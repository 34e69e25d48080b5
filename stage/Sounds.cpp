/*
 * Plays sounds on the host's device or, without one, keeps their time itself, so that they end
 * either way. Started sounds stay in the stage's list, and advanceSounds() moves them on and drops
 * those that no longer play. A sound's own volume is multiplied by the common one, which
 * tellVolume() passes on after a change.
 */
#include <algorithm>
#include <utility>

#include "stage/PlayingSound.h"
#include "stage/StageState.h"

namespace stage {

PlayingSound::PlayingSound(SoundOutput* output, std::string_view name, double length, double start, int times,
                           double volume, double commonVolume, bool effect)
    : length_(std::max(0.0, length)),
      at_(std::clamp(start, 0.0, length_)),
      rounds_(std::max(1, times)),
      volume_(volume),
      effect_(effect) {
    if (!output || !output->present()) return;
    handle_ = output->play(name, at_, rounds_, volume_ * commonVolume);
    // Handle 0 leaves `output_` null, and the sound then runs on its own clock as if there were no
    // device.
    if (handle_) output_ = output;
}

void PlayingSound::stop() {
    if (!std::exchange(playing_, false)) return;
    // Noted before the device is told to stop and let go.
    at_ = position();
    if (output_) output_->stop(handle_);
    output_ = nullptr;
    const auto last = std::exchange(onEnd, nullptr);  // it may hold this very channel
}

void PlayingSound::setCommonVolume(double volume) {
    if (output_) output_->setVolume(handle_, volume_ * volume);
}

void PlayingSound::advance(double seconds) {
    if (!playing_) return;
    if (output_) {
        if (output_->playing(handle_)) return;
    } else {
        // What goes beyond a round is carried into the next: with a length of 2 and 3 rounds left,
        // 1.9 + 0.2 gives 0.1 and 2 rounds. A sound without length ends at the first call.
        at_ += seconds;
        while (at_ >= length_ && --rounds_ > 0 && length_ > 0) at_ -= length_;
        if (rounds_ > 0 && length_ > 0) return;
    }
    output_ = nullptr;
    at_ = length_;
    playing_ = false;
    // Told last, when the sound already counts as ended, so a stop() from the listener does
    // nothing. Taking `onEnd` out makes it run once.
    if (const auto tell = std::exchange(onEnd, nullptr)) tell();
}

Ref<Channel> Stage::playSound(std::string_view name, double start, int times, double volume, bool effect) {
    const auto found = movie().sounds.find(name);
    if (found == movie().sounds.end()) {
        state_->say("No sound is named " + std::string(name));
        return nullptr;
    }
    const Ref<PlayingSound> sound = new PlayingSound(state_->output, name, found->second.seconds, start,
                                                     times, volume, state_->volumeOf(effect), effect);
    state_->sounds.push_back(sound);
    return sound.get();
}

void Stage::stopSounds() {
    // The list is emptied first; stop() doesn't call `onEnd`.
    for (const auto& sound : std::exchange(state_->sounds, {})) sound->stop();
}

void Stage::State::advanceSounds(double seconds) {
    if (sounds.empty()) return;
    const auto all = sounds;  // an end may start and stop others
    for (const auto& sound : all) sound->advance(seconds);
    // Also drops sounds ended by stop() since the last frame. A sound started by a listener just
    // now isn't in `all` and first moves on in the next frame.
    std::erase_if(sounds, [](const auto& sound) { return !sound->playing(); });
}

void Stage::State::tellVolume() const {
    for (const auto& sound : sounds) sound->setCommonVolume(volumeOf(sound->isEffect()));
}

double Stage::volume() const { return state_->volume; }

void Stage::setVolume(double volume) {
    state_->volume = volume;
    state_->tellVolume();
}

void Stage::setEffectsVolume(double volume) {
    state_->effectsVolume = volume;
    state_->tellVolume();
}

bool Stage::soundPresent() const { return state_->output && state_->output->present(); }

}  // namespace stage
