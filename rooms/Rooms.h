#pragma once

#include <functional>
#include <string_view>

// All scenes of the game, for the engine's loader.
void registerScenes();
std::function<void()> roomScript(std::string_view sceneId);  // what builds its things
bool isBuilt(std::string_view sceneId);                      // else it is still a placeholder

// The room scripts. Each fills its scene: things, then what happens to each, in the order in which they are
// made, because saved games know them by their numbers.
void SF_CuartoInicioTasks();
