#include "engine/state/Engine.h"

// The marks PlayingSceneMusic and MenuMusicOn tell which music is wanted. What plays follows them.

namespace {

constexpr int menuRounds = 9999999;

using Channel = stage::Ref<stage::Channel>;

// A channel that something else has stopped counts as none.
void start(Channel& channel, std::string_view sound, int rounds, bool forced) {
    if (!channel || !channel->playing()) channel = Engine::PlaySound(sound, rounds, forced);
}

}  // namespace

void Engine::MusicOn() {
    if (!AmbientalSoundEnabled) return;
    if (!gameRuns()) {
        if (MenuMusicOn) start(MenuMusicChannel, Main::menuMusic, menuRounds, true);
    } else if (PlayingSceneMusic) {
        start(SceneMusicChannel, PrevAmbSound, forGood, false);
    }
}

void Engine::MusicOff() {
    if (const Channel& playing = gameRuns() ? SceneMusicChannel : MenuMusicChannel) playing->stop();
}

// Once a run
void Engine::PlayMenuMusic() {
    if (std::exchange(Main::menuMusicStarted, true)) return;
    StopAllSounds();
    MenuMusicOn = true;
    MusicOn();
}

void Engine::StopMenuMusic() {
    if (const Channel playing = std::exchange(MenuMusicChannel, nullptr)) playing->stop();
    MenuMusicOn = false;
}

// A device that opened can play. The short sound wakes those that sleep until they are used.
void Engine::DetectAudio() {
    AudioDetected = Main::_stage && Main::_stage->soundPresent();
    if (AudioDetected) PlaySound("detect_audio");
}

void Engine::SetGlobalVolume(double volume) {
    if (Main::_stage) Main::_stage->setVolume(volume);
    if (GameOver) return;
    SaveSettings();
    if (volume > 0)
        MusicOn();
    else
        MusicOff();
}

void Engine::SetMasterVolume(double volume) {
    if (Main::_stage) Main::_stage->setEffectsVolume(volume);
}
