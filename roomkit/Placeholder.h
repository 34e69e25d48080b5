#pragma once

#include <string_view>

class Scene;

// A room that waits for its script: nobody gets there, but the game numbers it, and the things that rooms
// with a script give or take exist.
void buildPlaceholder(std::string_view sceneId);

// Arrows that lead to such a room can't be seen or tapped, whatever a flow does with them.
void shutWaysToPlaceholders(const Scene& scene);
