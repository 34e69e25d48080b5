/*
 * Collects the records that LoadGame reads back, under the names that both sides take from
 * RecordNames.h and GameRecords.h. gather() gives nothing if storage is off, DialogAdmin is
 * missing or a scene tree can't be written, and SaveGame then fails before it touches a file.
 * Otherwise the version is noted first and the slot written second.
 */
#include "engine/loop/Clock.h"
#include "engine/save/DataSlot.h"
#include "engine/save/Escape.h"
#include "engine/save/Fingerprint.h"
#include "engine/save/GameRecords.h"
#include "engine/save/RecordNames.h"
#include "engine/save/SavedGame.h"
#include "engine/save/SceneRecords.h"
#include "engine/save/SceneTree.h"
#include "engine/save/SlotFiles.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

// A save gathers everything in memory, and then puts the new game in the old one's place in one step.

namespace {

// A data slot without a Save function still gets a record, an empty one, because loadOwnTexts
// fails on a missing record. The mini games' condition has to stay the same as there.
void saveOwnTexts(SavedGame& game) {
    const auto text = [](const std::function<std::string()>& save) {
        return escaped(save ? save() : "", {Engine::SavePartSeparator});
    };
    for (const MiniGame* one : Engine::MiniGames)
        if (one->State != MiniGame::IDLE && one->Movie.Save)
            game.SaveFile2(recordOf(*one), text(one->Movie.Save));
    for (const DataSlot* slot : Engine::DataSlots) game.SaveFile2(recordOf(*slot), text(slot->Save));
}

bool saveTrees(SavedGame& game) {
    for (const Scene* scene : Engine::Scenes) {
        std::optional<std::string> tree = SceneTree::write(*scene->Movie);
        if (!tree) return false;
        game.SaveFile2(treeRecordOf(*scene), std::move(*tree));
    }
    return true;
}

void save(std::span<const GameRecord> records, SavedGame& game) {
    for (const GameRecord& record : records) game.SaveFile2(record.name, record.write());
}

std::optional<SavedGame> gather() {
    if (!Engine::LocalStorageEnabled || !Engine::DialogAdmin) return {};
    Engine::StartTiming();
    SavedGame game;
    const Clip* keypad = childOf(Main::child("mcIngresoCodigo"), "txtCodigo");
    // Has to precede the writing of the engine's fields, as TextoIngresoCodigo is one of them.
    Engine::TextoIngresoCodigo = keypad ? keypad->text() : "";
    game.SaveFile2(Fingerprint::recordName, Fingerprint::ofGame());
    saveOwnTexts(game);
    // Clips are found again by path, so clips that share one would be mixed up. The test version
    // refuses such a save.
    if (!saveTrees(game) || (Main::TestVersion && !frozenClipsHaveOwnNames())) return {};
    save(clipRecords(), game);
    for (const Scene* scene : Engine::Scenes)
        game.SaveFile2(variablesRecordOf(*scene), SaveSceneDynVars(*scene->Movie));
    save(stateRecords(), game);
    return game;
}

// Writes only if the file differs: with GameVersion 3 and a file that says "3", nothing is written
// and the result is true.
bool noteVersion() {
    const std::string version = std::to_string(Main::GameVersion);
    return Storage::LoadFile(Storage::versionFile()) == version ||
           Storage::SaveFile(Storage::versionFile(), version);
}

}  // namespace

Engine::Result Engine::SaveGame(std::string_view slot) {
    const std::optional<SavedGame> game = gather();
    if (!game) return Result::Failed;
    // If the version can't be noted, the slot isn't written at all.
    if (!noteVersion() || !SlotFiles(slot).write(*game)) {
        Main::Log("No se pudo grabar el juego");
        return Result::Failed;
    }
    // Set after the write, so that a failed save doesn't count as this version's.
    NewVersionSaved = NewVersion;
    LogDuration("SaveGame");
    Main::Log("Termina SaveGame", true);
    return Result::Done;
}
