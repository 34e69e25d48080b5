#pragma once

#include <cstdint>
#include <optional>

class SavedGame;

// What a saved game says of the game that wrote it. Only the same can read it.
struct SlotVersion {
    int gameVersion = 0;
    uint64_t fingerprint = 0;
    bool operator==(const SlotVersion&) const = default;

    static SlotVersion ofGame();  // of this one, once its rooms are built
    static std::optional<SlotVersion> of(const SavedGame& game);
    void writeTo(SavedGame& game) const;
};
