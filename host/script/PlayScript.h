#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace stage {
class Movie;
class Stage;
}  // namespace stage

// Plays the game from a text of one action a line, without window, sound or real time. docs/playing.md lists
// the actions.
struct PlayScript {
    std::string file;
    std::string scene;  // a new game starts there, with its start kit; else the script begins at the title
    std::string keep;   // the folder for saved games, which else are gone afterwards
    std::optional<uint64_t> seed;  // of every random draw
    std::string language = "es";   // of the game's words
    bool readsAlong = false;       // prints what a player couldn't read
    std::string recording{};       // what is heard goes there, as .wav and .tsv
    std::function<void(stage::Stage&)> afterFrame{};

    // What went wrong, with its line; nothing when all has been done.
    [[nodiscard]] std::string run(const stage::Movie& movie) const;
};
