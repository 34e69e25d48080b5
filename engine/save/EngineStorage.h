#pragma once

#include <string>
#include <string_view>

#include "engine/state/Types.h"
#include "stage/Sound.h"

// The engine's operations for files and sounds. Call them as Engine::SaveGame() and so on.
class EngineStorage {
  public:
    enum class Result { Done, Failed };

    static void InitStorage();
    static Result SaveGame(std::string_view slot);
    static Result LoadGame(std::string_view slot);  // a slot that is not there is no failure
    static void AbortLoadAndExit();
    static void DeleteSavedGame();
    static void SetSavedGameAside();  // keeps its file under another name; the slot is empty then
    static void GlobalSaveFinishGame();
    static void SaveSettings();
    static void LoadSettings();
    static void SaveLog();
    static int PrepareScenes();  // -2: a scene is not ready
    static void ReloadMapTerrains();
    static int FindMaskIndex(const Clip* clip);  // number in Engine::MaskedMovies, -1 for none

    // Null when nothing plays. `effect`: silent while the player has effects off. `start` in seconds.
    static stage::Ref<stage::Channel> PlaySound(std::string_view name, int loops = 1, bool forced = false,
                                                double start = 0, bool effect = false);
    static void StopAllSounds();

    static void OnAppActivate(stage::Event& event);
    static void OnAppDeactivate(stage::Event& event);
    static void onApplicationExiting(stage::Event& event);
};
