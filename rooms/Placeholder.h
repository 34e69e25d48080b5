#pragma once

#include <string_view>

// A room that waits for its script: nobody gets there, but the game numbers it, and the things that rooms
// with a script give or take exist.
void buildPlaceholder(std::string_view sceneId);
