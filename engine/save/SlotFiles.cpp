#include "engine/save/Fingerprint.h"
#include "engine/save/SavedGame.h"
#include "engine/save/SlotVersion.h"
#include "engine/save/Storage.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/Host.h"

// Whether there is a saved game, and what becomes of one that nobody will go on with.

namespace {

bool fits(const SlotVersion& version) {
    const std::optional<uint64_t> present = Fingerprint::fromBuild();
    return !present || *present == version.fingerprint;
}

// The title refuses a game whose version is not its own: -1 of one that can't be read, 0 of another build.
void CheckSavedGames() {
    const std::optional<std::string> text = Storage::LoadFile(Storage::slotFile());
    Engine::SavedGameVersion = -1;
    Engine::nSavedGames = !text || !text->empty();
    Main::Log(Engine::nSavedGames ? "Hay un juego grabado" : "No hay juegos grabados");
    const std::optional<SavedGame> game = SavedGame::ParseSaveBuffer(text.value_or(""));
    const std::optional<SlotVersion> version = game ? SlotVersion::of(*game) : std::nullopt;
    if (version) Engine::SavedGameVersion = fits(*version) ? version->gameVersion : 0;
}

std::string freeName() {
    const std::string slot = Storage::slotFile(), stem = slot.substr(0, slot.size() - 4);
    for (int number = 1;; ++number) {
        const std::string name = stem + "_" + std::to_string(number) + ".txt";
        if (!Storage::IsThere(name)) return name;
    }
}

}  // namespace

void Engine::InitStorage() {
    Engine::LocalStorageEnabled = Main::host && Main::host->keepsFiles();
    CheckSavedGames();
    LoadSettings();
}

void Engine::DeleteSavedGame() {
    if (!Storage::SaveFile(Storage::slotFile(), "") && Main::host)
        Main::host->deleteFile(Storage::slotFile());
    Engine::nSavedGames = 0;
}

void Engine::SetSavedGameAside() {
    Engine::nSavedGames = 0;
    if (!Engine::LocalStorageEnabled || !Main::host) return;
    const std::string slot = Storage::slotFile(), name = freeName();
    if (Main::host->moveFile(slot, name)) return;
    if (const auto bytes = Main::host->readFile(slot)) Main::host->replaceFile(name, *bytes);
}

void Engine::GlobalSaveFinishGame() {
    if (Engine::LocalStorageEnabled) DeleteSavedGame();
}
