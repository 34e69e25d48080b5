#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// Until the device has shown that it can play, only forced sounds do. Effects that the player has switched
// off run on unheard, so that whoever waits for their end is told.
stage::Ref<stage::Channel> Engine::PlaySound(std::string_view name, int loops, bool forced, double start,
                                             bool effect) {
    if (!Main::_stage || (!Engine::AudioDetected && !forced && name != "detect_audio")) return nullptr;
    if (!Main::_stage->movie().sounds.contains(name)) {
        Main::Log("No se ha definido el sonido: " + std::string(name) +
                  " debe incluirlo con el comando EditSounds");
        return nullptr;
    }
    const bool silent = effect && !Engine::SoundEffectsEnabled;
    return Main::_stage->playSound(name, start, loops, silent ? 0 : 1, effect);
}

// For good: no music is wanted any more. Pauses and saved games, which bring it back, silence the stage
// alone.
void Engine::StopAllSounds() {
    if (Main::_stage) Main::_stage->stopSounds();
    Engine::PlayingSceneMusic = Engine::MenuMusicOn = false;
}
