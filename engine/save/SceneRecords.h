#pragma once

#include <string>
#include <string_view>

#include "engine/state/Types.h"

// Records of the saved game that tell of clips. Those that give an answer refuse texts that are none of
// theirs; what the game no longer has is passed over.

std::string SaveSceneDynVars(const Clip& room);  // what is kept on its clips
void LoadSceneDynVars(std::string_view text, Clip& room);

std::string SavePlayingMovies();  // they play on after the pause in which a loaded game begins
bool frozenClipsHaveOwnNames();   // else one could be taken for its neighbour
[[nodiscard]] bool LoadPlayingMovies(std::string_view text);

std::string SaveMasks();
[[nodiscard]] bool LoadMasks(std::string_view text);
