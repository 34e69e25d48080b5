#pragma once

#include <string_view>

// What a damaged disk or a curious player may leave in the place of the game's files. Both functions take any
// input and have to come back soon, with little memory. The fuzzers (tests/fuzz) call them with inputs of
// their own, and the tests with those that are kept in tests/engine/save/inputs.

void readAsFile(std::string_view bytes);

// A saved game after unscrambling, read by a game of two rooms, which is then played. Records that the input
// lacks are those of a good save, so that a small input tells all.
void loadAsGame(std::string_view text);
