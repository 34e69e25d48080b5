#pragma once

#include <functional>
#include <string_view>

// All scenes of the game, for the engine's loader.
void registerScenes();
std::function<void()> roomScript(std::string_view sceneId);  // what builds its things
bool isBuilt(std::string_view sceneId);                      // else it is still a placeholder

// The room scripts, one a file. Each builds the things of its scene, and all that happens there.
void SF_CuartoDespuesZuziTasks();
void SF_CuartoDormitorioTasks();
void SF_CuartoInicioTasks();
void SF_CuartoLeyendaTasks();
void SF_CuartoMapaTasks();
void SF_CuartoPapaTasks();
void SF_CuartoPrevioYandereTasks();
void SF_CuartoZuziTasks();
