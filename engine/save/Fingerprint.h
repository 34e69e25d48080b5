#pragma once

#include <string>
#include <string_view>

// Saved games know everything by its number, so they fit only a game that registers the same things in the
// same order: ids and kinds count, texts and places don't.
class Fingerprint {
  public:
    static constexpr std::string_view recordName = "fingerprint.txt";  // in the saved game

    static std::string ofGame();  // of this one, once its rooms are built

    // The build notes it beside the movie, so that the title knows it before the rooms are built.
    static std::string lineForBuild();
    static std::string fromBuild();  // "" when it has noted none
};
