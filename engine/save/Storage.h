#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/state/EngineState.h"

// The game's private files, which the host keeps.
//
//     tobal_vexo_game/settings.txt, game_version.txt, log.txt, log_2.txt
//     tobal_vexo_game/Player1/slot1.txt     the saved game; empty when there is none
//     tobal_vexo_game/Player1/slot1_1.txt   one that this version can't read, kept for another
//     tobal_vexo_game/Player1/Items.txt     one of its records, when each has a file of its own (SlotFiles)
//
// All but the logs are scrambled, unless Engine::ScrambleFiles is off. In the test version all are plain, and
// lie in a folder on the desktop.
class Storage {
  public:
    // Folders end with "/". They are made with their first file.
    static std::string GameFolder();
    static std::string PlayerFolder() { return GetSubFolder(GameFolder(), Engine::DefaultSlot); }
    static std::string slotFile() { return PlayerFolder() + "slot1.txt"; }
    static std::string versionFile() { return GameFolder() + "game_version.txt"; }

    static std::string GetSubFolder(std::string_view parent, std::string_view name);
    static std::string_view GetLastPathPart(std::string_view path);  // "" when there is no "/" in it

    static bool SaveFile(std::string_view path, std::string_view text);  // whole or not at all
    // "" when there is none, nothing for one that is damaged or can't be read
    static std::optional<std::string> LoadFile(std::string_view path);

    static Texts ListFiles(std::string_view folder);  // names only, with those of folders
    static bool IsThere(std::string_view path);       // readable or not

    static inline bool FirstLogSave = true;
};
