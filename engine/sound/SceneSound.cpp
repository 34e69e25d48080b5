#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

void stopMusic() {
    if (Engine::SceneMusicChannel) Engine::SceneMusicChannel->stop();
    Engine::SceneMusicChannel = nullptr;
}

// The music stays wanted while the player has it off, so that it plays when he switches it on.
void startMusic(const std::string& sound) {
    if (Main::skipAudioDetection) return;
    stopMusic();
    if (Engine::AmbientalSoundEnabled) Engine::SceneMusicChannel = Engine::PlaySound(sound, forGood);
    Engine::PlayingSceneMusic = true;
}

}  // namespace

void Scene::playAmbientSound(std::optional<std::string> sound, bool makeDefault, bool force) {
    const std::string name = sound.value_or(AmbientalSound);
    if (name.empty()) return;
    if (name == Engine::PrevAmbSound && !force) return;         // it plays on from scene to scene
    if (Engine::PrevAmbSound.empty()) Engine::StopAllSounds();  // out of the title
    startMusic(name);
    Engine::PrevAmbSound = name;
    if (makeDefault) AmbientalSound = name;
}

void Scene::stopAmbientSound() {
    if (this != Engine::curScene)
        return Main::Log("La escena :" + Name + " no es la actual, no puede detener su sonido ambiental");
    if (!Engine::PlayingSceneMusic) return;
    stopMusic();
    Engine::PlayingSceneMusic = false;
}
