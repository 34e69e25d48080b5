#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"

// A named family of scenes, of which one is the current one. Each scene is paired with a character's clip
// name. No room is in one yet.
class SceneGroup : public stage::Object {
  public:
    explicit SceneGroup(std::string_view id) : ID(id) {}

    void AddMember(std::string_view sceneName, std::string_view characterMovieName);
    bool hasScene(std::string_view sceneName) const;
    void tagScenes();
    void SetCurrent(std::string_view sceneName);
    const std::string& getCurrentScene() const { return CurrentScene; }

    int Index = 0;  // number in Engine::SceneGroups
    std::string ID;
    std::string CurrentScene, PreviousScene;
    Numbered<std::string> Scenes;      // side by side with
    Numbered<std::string> BlockItems;  // the clip names of the characters
};

namespace Engine {

void AddSceneGroup(std::string_view groupId, std::string_view sceneName, std::string_view characterMovieName);
void RefreshSceneGroups();
SceneGroup* FindSceneGroup(std::string_view groupId);
SceneGroup* FindSceneGroupOfCharacterScene(std::string_view characterMovieName, std::string_view sceneName);
SceneGroup* FindSceneGroupOfCharacter(std::string_view characterMovieName);
SceneGroup* FindSceneGroupContaining(std::string_view sceneName);
SceneGroup* FindSceneGroupOfScene(std::string_view sceneName);
std::string GetSceneGroupCurrent(std::string_view groupId);

}  // namespace Engine
