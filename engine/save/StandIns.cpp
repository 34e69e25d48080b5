// Simple stand-ins for files and saved games: nothing is stored. Sounds play.
#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/model/Scene.h"

// Answers the calls for saving and loading at once and without any files. Saving still clears the
// pending autosave and marks the new version as saved, and deleting a game or setting it aside
// puts the count of games to 0, so that the engine's state moves on. The scenes, the masks and the
// sounds get real work.
void EngineStorage::InitStorage() {}
EngineStorage::Result EngineStorage::SaveGame(std::string_view) {
    Engine::NewVersionSaved = Engine::NewVersion;
    Engine::AutoSavePending = false;
    return Result::Done;
}
EngineStorage::Result EngineStorage::LoadGame(std::string_view) { return Result::Done; }
void EngineStorage::AbortLoadAndExit() { Engine::StopEngine(); }
void EngineStorage::DeleteSavedGame() { Engine::nSavedGames = 0; }
void EngineStorage::SetSavedGameAside() { Engine::nSavedGames = 0; }
void EngineStorage::GlobalSaveFinishGame() {}
void EngineStorage::SaveSettings() {}
void EngineStorage::LoadSettings() {}
void EngineStorage::SaveLog() {}

int EngineStorage::PrepareScenes() {
    // The first scene that answers -2 ends the loop, and the later ones aren't prepared. Other
    // answers are ignored.
    for (Scene* scene : Engine::Scenes)
        if (scene->UpdateGraphRects() == -2) return -2;
    return 0;
}

void EngineStorage::ReloadMapTerrains() {}

int EngineStorage::FindMaskIndex(const Clip* clip) {
    // Masks are counted from 1, so the last number is the count itself.
    for (int number = 1; number <= Engine::MaskedMovies.count(); ++number)
        if (Engine::MaskedMovies[number].get() == clip) return number;
    return -1;
}

stage::Ref<stage::Channel> EngineStorage::PlaySound(std::string_view name, int loops, bool forced,
                                                    double start, bool effect) {
    if (!Main::_stage || (!Engine::AudioDetected && !forced)) return nullptr;
    // While effects are off, an effect is still started, with 0 in place of 1, and the caller gets
    // what the stage returns.
    return Main::_stage->playSound(name, start, loops, effect && !Engine::SoundEffectsEnabled ? 0 : 1);
}

void EngineStorage::StopAllSounds() {
    if (Main::_stage) Main::_stage->stopSounds();
}

void EngineStorage::OnAppActivate(stage::Event&) {}
void EngineStorage::OnAppDeactivate(stage::Event&) {}
void EngineStorage::onApplicationExiting(stage::Event&) {}
