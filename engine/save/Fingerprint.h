#pragma once

#include <cstdint>
#include <optional>
#include <string>

// Saved games know everything by its number, so they fit only a game that registers the same things in the
// same order: ids and kinds count, texts and places don't.
class Fingerprint {
  public:
    static uint64_t ofGame();  // of this one, once its rooms are built

    // The build notes it beside the movie, so that the title knows it before the rooms are built.
    static std::string lineForBuild();
    static std::optional<uint64_t> fromBuild();
};
