#pragma once

#include <optional>
#include <string>

#include "engine/save/Storage.h"

class SavedGame;

// The files of a saved game: one for all its records or, with SingleFileSave off, one for each. Many files
// can't change in one step. So a new game is written as one file first, which counts until all records are in
// their places.
class SlotFiles {
  public:
    explicit SlotFiles(std::string_view slot = Engine::DefaultSlot)
        : folder_(Storage::GetSubFolder(Storage::GameFolder(), slot)) {}

    [[nodiscard]] bool write(const SavedGame& game) const;
    // Without records when there is no game, nothing for a damaged one
    std::optional<SavedGame> read() const;
    void setAside() const;  // under other names

  private:
    std::string slotFile() const { return folder_ + "slot1.txt"; }
    Texts records() const;
    bool spread(const SavedGame& game) const;

    std::string folder_;
};
