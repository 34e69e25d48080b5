/*
 * Keeps families of scenes and finds the one that a character or a scene belongs to. A family is
 * made by its first AddSceneGroup and grows with each further one; RefreshSceneGroups then writes
 * its ID into the scenes that exist. The searches through the registry return the first family
 * that fits, or null.
 */
#include "engine/people/SceneGroup.h"

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"

namespace {

bool hasMember(const SceneGroup& group, std::string_view character, std::string_view scene) {
    // Numbers begin at 1, and both lists grow together in AddMember, so one number names one pair.
    // With the pairs (S1, A) and (S2, B), asking for A in S2 finds nothing.
    for (int number = 1; number <= group.Scenes.count(); ++number)
        if (group.Scenes[number] == scene && group.BlockItems[number] == character) return true;
    return false;
}

}  // namespace

void SceneGroup::AddMember(std::string_view sceneName, std::string_view characterMovieName) {
    Scenes.add(std::string(sceneName));
    BlockItems.add(std::string(characterMovieName));
    // The first scene added is the current one until SetCurrent.
    if (CurrentScene.empty()) CurrentScene = sceneName;
}

bool SceneGroup::hasScene(std::string_view sceneName) const {
    return Scenes.contains(std::string(sceneName));
}

void SceneGroup::tagScenes() {
    // Names without a scene are passed over; a scene in two families keeps the ID of the one
    // tagged last.
    for (const std::string& name : Scenes)
        if (Scene* scene = Engine::FindScene(name)) scene->SceneFamily = ID;
}

void SceneGroup::SetCurrent(std::string_view sceneName) {
    // Choosing the same scene twice makes both names equal.
    PreviousScene = std::exchange(CurrentScene, std::string(sceneName));
    Engine::LastSceneGroupUsed = ID;
}

void Engine::AddSceneGroup(std::string_view groupId, std::string_view sceneName,
                           std::string_view characterMovieName) {
    SceneGroup* group = FindSceneGroup(groupId);
    if (!group) group = SceneGroups.make(groupId);
    group->AddMember(sceneName, characterMovieName);
}

void Engine::RefreshSceneGroups() {
    for (SceneGroup* group : SceneGroups) group->tagScenes();
}

SceneGroup* Engine::FindSceneGroup(std::string_view groupId) {
    return SceneGroups.first([groupId](const SceneGroup& group) { return group.ID == groupId; });
}

SceneGroup* Engine::FindSceneGroupOfCharacterScene(std::string_view characterMovieName,
                                                   std::string_view sceneName) {
    return SceneGroups.first(
        [&](const SceneGroup& group) { return hasMember(group, characterMovieName, sceneName); });
}

SceneGroup* Engine::FindSceneGroupOfCharacter(std::string_view characterMovieName) {
    const std::string character(characterMovieName);
    return SceneGroups.first([&](const SceneGroup& group) { return group.BlockItems.contains(character); });
}

SceneGroup* Engine::FindSceneGroupContaining(std::string_view sceneName) {
    return SceneGroups.first([sceneName](const SceneGroup& group) { return group.hasScene(sceneName); });
}

// The one that a change to this scene moves along
SceneGroup* Engine::FindSceneGroupOfScene(std::string_view sceneName) {
    // With a controlled person his pair decides, and a null from here is final: the family used
    // last is asked only when there is nobody.
    if (curScene && curScene->Personaje)
        return FindSceneGroupOfCharacterScene(curScene->Personaje->name(), sceneName);
    SceneGroup* last = LastSceneGroupUsed.empty() ? nullptr : FindSceneGroup(LastSceneGroupUsed);
    return last && last->hasScene(sceneName) ? last : nullptr;
}

std::string Engine::GetSceneGroupCurrent(std::string_view groupId) {
    if (const SceneGroup* group = FindSceneGroup(groupId)) return group->CurrentScene;
    Main::Log("No existe la familia:" + std::string(groupId));
    return {};
}
