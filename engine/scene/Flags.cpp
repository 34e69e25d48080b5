#include <algorithm>

#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"

// The flags tell how far the game has got. Whatever depends on them is redrawn as soon as one changes.

namespace {

auto find(std::string_view name) { return std::find(Engine::Actions.begin(), Engine::Actions.end(), name); }

void refresh() {
    if (!Engine::curScene) return;
    Engine::RefreshScene();
    Engine::RefreshCharactersInScene();
}

}  // namespace

void EngineInterface::AddFlag(std::string_view name) {
    if (name.empty()) return;
    if (!HasFlag(name) && !Engine::CheckEventTaskAction(name)) Engine::Actions.emplace_back(name);
    refresh();
}

void EngineInterface::RemoveFlag(std::string_view name) {
    const auto flag = find(name);
    if (flag != Engine::Actions.end()) Engine::Actions.erase(flag);
    refresh();
}

bool EngineInterface::HasFlag(std::string_view name) {
    return !name.empty() && find(name) != Engine::Actions.end();
}

void EngineInterface::AddFlags(std::string_view list) {
    if (list.empty()) return;
    for (const std::string& name : Engine::Split(list, ";")) AddFlag(name);
}

void EngineInterface::RemoveFlags(std::string_view list) {
    if (list.empty()) return;
    for (const std::string& name : Engine::Split(list, ";")) RemoveFlag(name);
}

void EngineInterface::RefreshCharactersInScene() {
    for (MovieCharacter* character : Engine::ConditionalCharacters) {
        const Clip* clip = character->CurMovie;
        const Item* item = itemOf(clip);
        if (item && item->Scene == Engine::curScene && clip->visible()) character->ApplyDisfraces();
    }
}

void EngineInterface::RefreshScene() { Engine::curScene->NotifyEvent("SCENE"); }
