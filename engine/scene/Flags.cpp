/*
 * Keeps the flags as names in Engine::Actions and tests conditions against them. Lists joined by
 * ";" are taken apart and go through AddFlag or RemoveFlag name by name, so the scene and then its
 * characters are refreshed after each name.
 */
#include <algorithm>

#include "engine/flow/ConditionCodes.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

// The flags tell how far the game has got. Whatever depends on them is redrawn as soon as one changes.

namespace {

auto find(std::string_view name) { return std::find(Engine::Actions.begin(), Engine::Actions.end(), name); }

void refresh() {
    // RefreshScene uses the current scene without a test, so this one must come first.
    if (!Engine::curScene) return;
    Engine::RefreshScene();
    Engine::RefreshCharactersInScene();
}

}  // namespace

void Engine::AddFlag(std::string_view name) {
    if (name.empty()) return;
    // A name for which CheckEventTaskAction answers true isn't kept as a flag, and one already
    // kept isn't offered to it again. As no name is added twice here, erasing one entry is enough
    // to remove a flag.
    if (!HasFlag(name) && !Engine::CheckEventTaskAction(name)) Engine::Actions.emplace_back(name);
    refresh();
}

void Engine::RemoveFlag(std::string_view name) {
    const auto flag = find(name);
    if (flag != Engine::Actions.end()) Engine::Actions.erase(flag);
    refresh();
}

bool Engine::HasFlag(std::string_view name) { return !name.empty() && find(name) != Engine::Actions.end(); }

void Engine::AddFlags(std::string_view list) {
    if (list.empty()) return;
    for (const std::string& name : Engine::Split(list, ";")) AddFlag(name);
}

void Engine::RemoveFlags(std::string_view list) {
    if (list.empty()) return;
    for (const std::string& name : Engine::Split(list, ";")) RemoveFlag(name);
}

void Engine::RefreshCharactersInScene() {
    for (MovieCharacter* character : Engine::ConditionalCharacters) {
        const Clip* clip = character->CurMovie;
        const Item* item = itemOf(clip);
        if (item && item->Scene == Engine::curScene && clip->visible()) character->ApplyDisfraces();
    }
}

void Engine::RefreshScene() { Engine::curScene->NotifyEvent("SCENE"); }

bool Engine::CheckConditions(std::string_view text) {
    if (text.empty()) return true;
    for (const std::string& term : Split(text, ";")) {
        const size_t at = term.find('@');
        // A term without "@" is a HAVE test of the whole term.
        const std::string test = at == term.npos ? std::string(HAVE) : term.substr(0, at);
        // HasFlag compares letter by letter, so a term can only match a flag that is kept in upper
        // case.
        const std::string flag = upperCase(at == term.npos ? term : term.substr(at + 1));
        if (test == HAVE && !HasFlag(flag)) return false;
        // All terms must hold. A test that is neither of the two doesn't make the conditions fail.
        if (test == DONTHAVE && HasFlag(flag)) return false;
    }
    return true;
}
