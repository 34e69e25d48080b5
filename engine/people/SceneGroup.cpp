#include "engine/people/SceneGroup.h"

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

void SceneGroup::AddMember(std::string_view sceneName, std::string_view characterMovieName) {
    Scenes.add(std::string(sceneName));
    BlockItems.add(std::string(characterMovieName));
    if (CurrentScene.empty()) CurrentScene = sceneName;
}

bool SceneGroup::hasScene(std::string_view sceneName) const {
    return Scenes.contains(std::string(sceneName));
}

void SceneGroup::tagScenes() {
    for (const std::string& name : Scenes)
        if (Scene* scene = Engine::FindScene(name)) scene->SceneFamily = ID;
}

void SceneGroup::SetCurrent(std::string_view sceneName) {
    PreviousScene = std::exchange(CurrentScene, std::string(sceneName));
    Engine::LastSceneGroupUsed = ID;
}
