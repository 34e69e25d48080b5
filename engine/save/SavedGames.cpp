#include "engine/save/SavedGames.h"

#include <charconv>

#include "engine/save/Fingerprint.h"
#include "engine/save/SavedGame.h"
#include "engine/save/SlotFiles.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/Host.h"

// Whether there is a saved game, and what becomes of one that nobody will go on with.

namespace {

bool RequestStoragePermission() {
    if (!Main::host || !Main::host->keepsFiles()) return false;
    if (!Main::TestVersion || Main::host->keepFilesOnDesktop()) return true;
    Main::Log("1.El app no tiene permiso para escribir en el dispositivo!!!!!!");
    return false;
}

bool fits(const SavedGame& game) {
    const std::string* fingerprint = game.GetSaveRecord(Fingerprint::recordName);
    const std::string present = Fingerprint::fromBuild();
    return fingerprint && (present.empty() || present == *fingerprint);
}

int LoadGameVersion() {
    const std::string text = Storage::LoadFile(Storage::versionFile()).value_or("");
    int version = 0;
    std::from_chars(text.data(), text.data() + text.size(), version);
    return version;
}

bool isThere(const std::optional<SavedGame>& game) { return !game || !game->records().empty(); }

void listSavedGames() {
    Engine::SavedGameNames.clear();
    for (const std::string& name : Storage::ListFiles(Storage::GameFolder()))
        if (isThere(SlotFiles(name).read())) Engine::SavedGameNames.add(name);
    Engine::nSavedGames = Engine::SavedGameNames.count();
}

// The title refuses a game whose version is not its own: -1 of one that can't be read, 0 of another build or
// when nobody has noted it.
void CheckSavedGames() {
    const std::optional<SavedGame> game = SlotFiles().read();
    Engine::SavedGameVersion = !game ? -1 : fits(*game) ? LoadGameVersion() : 0;
    Engine::nSavedGames = isThere(game);
    if (!Engine::SingleFileSave) listSavedGames();
    Main::Log(Engine::nSavedGames ? "Hay un juego grabado" : "No hay juegos grabados");
}

}  // namespace

void Engine::InitStorage() {
    Engine::LocalStorageEnabled = RequestStoragePermission();
    CheckSavedGames();
    LoadSettings();
}

// Where each record has a file of its own, the old game stays until the next one is saved.
void Engine::DeleteSavedGame() {
    if (!Engine::SingleFileSave) return;
    if (!Storage::SaveFile(Storage::slotFile(), "") && Main::host)
        Main::host->deleteFile(Storage::slotFile());
    Engine::nSavedGames = 0;
}

void Engine::SetSavedGameAside() {
    Engine::nSavedGames = 0;
    if (Engine::LocalStorageEnabled && Main::host) SlotFiles().setAside();
}

void Engine::GlobalSaveFinishGame() {
    if (Engine::LocalStorageEnabled) DeleteSavedGame();
}
