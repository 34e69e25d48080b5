#include "clips/SoundChoice.h"

#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// A pause silences the stage and keeps the volume for later.
bool isPaused() { return Engine::GameState == Engine::STATE_PAUSED; }
bool volumeIsOn() { return (isPaused() ? Engine::PrevVolume : Main::_stage->volume()) == 1; }

// Who had turned off everything gets back only what he asks for.
void choose(bool music, bool effects) {
    Engine::AmbientalSoundEnabled = music;
    Engine::SoundEffectsEnabled = effects;
    if (isPaused())
        Engine::PrevVolume = 1;
    else
        Main::_stage->setVolume(1);
    Engine::SaveSettings();
}

}  // namespace

bool SoundChoice::musicIsOn() { return volumeIsOn() && Engine::AmbientalSoundEnabled; }
bool SoundChoice::effectsAreOn() { return volumeIsOn() && Engine::SoundEffectsEnabled; }

void SoundChoice::turnMusic(bool on) { choose(on, effectsAreOn()); }
void SoundChoice::turnEffects(bool on) { choose(musicIsOn(), on); }

void SoundChoice::turnAll(bool on) {
    const bool hasNone = !Engine::AmbientalSoundEnabled && !Engine::SoundEffectsEnabled;
    if (on && hasNone) Engine::AmbientalSoundEnabled = Engine::SoundEffectsEnabled = true;
    Engine::SetGlobalVolume(on ? 1 : 0);
}
