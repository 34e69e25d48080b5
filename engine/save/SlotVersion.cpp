/*
 * Marks a saved game with the version and fingerprint of the game that wrote it. ofGame gives
 * those of the running game, writeTo puts them into a record, and of reads them back, or gives
 * nothing when the record isn't complete.
 */
#include "engine/save/SlotVersion.h"

#include <charconv>
#include <string>

#include "engine/save/Fingerprint.h"
#include "engine/save/SavedGame.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

constexpr std::string_view recordName = "version.txt";  // "5#@&11400714819323198485"

template <class T>
bool read(std::string_view digits, T& number) {
    const auto end = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The number must take up the whole text: "5x" is refused, and so are an empty text and a
    // number too large for its type.
    return end.ec == std::errc() && end.ptr == digits.data() + digits.size();
}

}  // namespace

SlotVersion SlotVersion::ofGame() {
    // The fingerprint is worked out on the first call and kept; 0 means that it isn't known yet.
    if (!Engine::GameFingerprint) Engine::GameFingerprint = Fingerprint::ofGame();
    return {Main::GameVersion, Engine::GameFingerprint};
}

std::optional<SlotVersion> SlotVersion::of(const SavedGame& game) {
    const std::string* record = game.GetSaveRecord(recordName);
    const Texts parts = Engine::Split(record ? *record : "", Engine::RecordSeparator);
    SlotVersion version;
    const bool complete =
        parts.size() == 2 && read(parts[0], version.gameVersion) && read(parts[1], version.fingerprint);
    return complete ? std::optional(version) : std::nullopt;
}

void SlotVersion::writeTo(SavedGame& game) const {
    game.SaveFile2(recordName, std::to_string(gameVersion) + std::string(Engine::RecordSeparator) +
                                   std::to_string(fingerprint));
}
