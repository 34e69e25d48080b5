#pragma once

#include "engine/state/Types.h"

class Scene;

// The rooms. The loader makes them, and they stay.
namespace Engine {

Scene* CreateScene(std::string_view sceneId, Clip* clip, std::string_view ambientalSound);
Scene* FindScene(std::string_view sceneId);
Scene* FindSceneByMovie(std::string_view clipName);
std::string SceneMovieName(std::string_view sceneId);  // CUARTO_INICIO: mcCuartoInicio

}  // namespace Engine

void setSceneMouse(bool on);  // of the current one
void putPreviousSceneAway();  // and shows the current one alone
