/*
 * Reads a slot's records, checks their fingerprint against the running game, and restores in a
 * fixed order: scene trees, clip records, scene variables, state records, then the texts that mini
 * games and data slots handle themselves. The helpers stop at the first record that is missing or
 * refused, and what was applied before it stays applied. LoadGame rebuilds the view only once the
 * whole chain has succeeded. AbortLoadAndExit is the way out of a half restored game.
 */
#include "engine/save/DataSlot.h"
#include "engine/save/Escape.h"
#include "engine/save/Fingerprint.h"
#include "engine/save/GameRecords.h"
#include "engine/save/RecordNames.h"
#include "engine/save/RestoredView.h"
#include "engine/save/SavedGame.h"
#include "engine/save/SceneRecords.h"
#include "engine/save/SceneTree.h"
#include "engine/save/SlotFiles.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// A load puts the records of a saved game over the state of a game that has just been built. It ends as a
// pause does: the caller resumes it.

namespace {

// Null means that the record is missing. It is logged here, so callers just pass the failure on.
const std::string* find(const SavedGame& game, std::string_view name) {
    const std::string* record = game.GetSaveRecord(name);
    if (!record) Main::Log("Falta " + std::string(name));
    return record;
}

bool loadTrees(const SavedGame& game) {
    for (Scene* scene : Engine::Scenes) {
        const std::string* record = find(game, treeRecordOf(*scene));
        if (!record) return false;
        if (!SceneTree::read(*record, *scene->Movie)) {
            Main::Log("La cantidad grabada de Movies de la escena :" + scene->Name +
                      " no coincide con la cantidad de Movies de la escena en el juego actual" +
                      std::string(46, '!'));
            return false;
        }
        // Parked follows from the height that the tree has just given the scene's clip, so it has
        // to be set after the read.
        scene->Parked = scene->Movie->y() == Engine::HiddenSceneY;
    }
    return true;
}

bool loadVariables(const SavedGame& game) {
    for (const Scene* scene : Engine::Scenes) {
        const std::string* record = find(game, variablesRecordOf(*scene));
        if (!record) return false;
        LoadSceneDynVars(*record, *scene->Movie);
    }
    return true;
}

// Records before the refused one have already changed the game; the caller has to treat false as a
// broken state.
bool load(std::span<const GameRecord> records, const SavedGame& game) {
    for (const GameRecord& record : records) {
        const std::string* text = find(game, record.name);
        if (!text) return false;
        if (record.read(*text)) continue;
        Main::Log("No se pudo leer " + std::string(record.name));
        return false;
    }
    return true;
}

// The State test has to choose the same mini games as saveOwnTexts did, or a record is looked for
// that was not written. So State must already be the saved one. An empty text isn't handed to a
// mini game, but a data slot gets it.
bool loadOwnTexts(const SavedGame& game) {
    for (const MiniGame* one : Engine::MiniGames) {
        if (one->State == MiniGame::IDLE || !one->Movie.Save) continue;
        const std::string* text = find(game, recordOf(*one));
        if (!text) return false;
        if (!text->empty() && one->Movie.Load) one->Movie.Load(unescaped(*text));
    }
    for (const DataSlot* slot : Engine::DataSlots) {
        const std::string* text = find(game, recordOf(*slot));
        if (!text) return false;
        if (slot->Load) slot->Load(unescaped(*text));
    }
    return true;
}

// The chain stops at the first false. curScene is tested after the state records because they set
// it: a game without a current scene counts as failed.
bool restore(const SavedGame& game) {
    return loadTrees(game) && load(clipRecords(), game) && loadVariables(game) &&
           load(stateRecords(), game) && Engine::curScene && loadOwnTexts(game);
}

}  // namespace

Engine::Result Engine::LoadGame(std::string_view slot) {
    const std::optional<SavedGame> game = SlotFiles(slot).read();
    // A readable slot without records, while nSavedGames is 0, means that there is nothing to
    // load: the new game stays as it is.
    if (game && game->records().empty() && Engine::nSavedGames == 0) return Result::Done;
    const std::string* fingerprint = game ? game->GetSaveRecord(Fingerprint::recordName) : nullptr;
    // Tested before anything is changed, so a refusal here leaves the running game untouched.
    if (!Engine::DialogAdmin || !fingerprint || *fingerprint != Fingerprint::ofGame()) return Result::Failed;

    Main::Log("LoadingGame=true!!!!!");
    Engine::LoadingGame = true;  // clips that are sent to their frames neither stop there nor report it
    Engine::HideTaskScreen();
    Main::Log("Entra a LoadGame!!!!!!!!!");
    setSceneMouse(true);
    Engine::ResetMiniGames();
    const bool done = restore(*game);
    // Cleared before the result is looked at, so that a failed restore doesn't leave the flag on.
    Engine::LoadingGame = false;
    if (!done) return Result::Failed;
    Engine::ResumeWalking();
    restoreView();
    setSceneMouse(false);
    return Result::Done;
}

// Half a game has been restored: none of it goes on, and the file is kept.
void Engine::AbortLoadAndExit() {
    Main::Log("Entra a : AbortLoadAndExit!!!!!!");
    SetSavedGameAside();
    Engine::StopEngine();
    Main::LoadAborted = true;
    if (!Main::Root) return;
    (void)Main::Root->gotoAndStop("BeginGame2");
    if (Clip* title = Main::child("mcPresentation")) (void)title->gotoAndStop("Incompatible");
}
