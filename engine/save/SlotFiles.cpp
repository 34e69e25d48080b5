/*
 * Keeps a saved game in the folder of its slot. A write puts the whole game into slot1.txt, then
 * spreads it over the record files and deletes slot1.txt once they are all right. Reading goes by
 * slot1.txt as long as it has text, and gathers the records only when it has none. So a write that
 * stops halfway is still read from the one file.
 */
#include "engine/save/SlotFiles.h"

#include <algorithm>

#include "engine/save/SavedGame.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "host/Host.h"

namespace {

// Besides them lie there the log, the one file, and games that were set aside.
bool isRecord(std::string_view name) { return name != "log.txt" && !name.starts_with("slot1"); }

std::string freePlaceIn(const std::string& folder) {
    const Texts taken = Storage::ListFiles(folder);
    const auto isFree = [&taken](const std::string& name) {
        return std::find(taken.begin(), taken.end(), name) == taken.end();
    };
    for (int number = 1;; ++number) {
        // The number must be free both as a folder and as a text file, since setAside uses both.
        // With slot1_1.txt and a folder slot1_2 there, the place is slot1_3.
        const std::string name = "slot1_" + std::to_string(number);
        if (isFree(name) && isFree(name + ".txt")) return folder + name;
    }
}

}  // namespace

Texts SlotFiles::records() const {
    if (Engine::SingleFileSave) return {};
    Texts names = Storage::ListFiles(folder_);
    std::erase_if(names, [](const std::string& name) { return !isRecord(name); });
    return names;
}

bool SlotFiles::write(const SavedGame& game) const {
    if (!Storage::SaveFile(slotFile(), game.SaveBuffer())) return false;
    // A failed spread is no failed save: slot1.txt stays, holds the whole game and is read first.
    if (!Engine::SingleFileSave && spread(game)) Main::host->deleteFile(slotFile());
    return true;
}

// True once nothing else lies there. What is there already isn't written again: disks take their time.
bool SlotFiles::spread(const SavedGame& game) const {
    Texts old = records();
    for (const auto& [name, content] : game.records()) {
        // Names of the new game are struck from the old ones, so what is left at the end are
        // records that it no longer has.
        const bool isThere = std::erase(old, name) > 0;
        // A record that can't be read equals no content, and so is written anew.
        if (isThere && Storage::LoadFile(folder_ + name) == content) continue;
        if (!Storage::SaveFile(folder_ + name, content)) return false;
    }
    return std::all_of(old.begin(), old.end(),
                       [this](const std::string& name) { return Main::host->deleteFile(folder_ + name); });
}

std::optional<SavedGame> SlotFiles::read() const {
    const std::optional<std::string> all = Storage::LoadFile(slotFile());
    // The records are no way out here, for a spread that stopped may have left old and new ones
    // side by side.
    if (!all) return {};
    if (!all->empty()) return SavedGame::ParseSaveBuffer(*all);
    SavedGame game;
    for (const std::string& name : records()) {
        std::optional<std::string> content = Storage::LoadFile(folder_ + name);
        if (!content) return {};
        game.SaveFile2(name, std::move(*content));
    }
    return game;
}

void SlotFiles::setAside() const {
    const std::string place = freePlaceIn(folder_);
    for (const std::string& name : records()) Main::host->moveFile(folder_ + name, place + "/" + name);
    Main::host->moveFile(slotFile(), place + ".txt");  // last: it counts for as long as it is there
}
