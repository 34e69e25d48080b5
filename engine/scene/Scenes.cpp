/*
 * Makes the rooms, finds them again by id or clip name, and swaps the previous one for the current
 * one on the stage. CreateScene makes its checks before it stores anything, and then leaves the
 * new room in curScene. putPreviousSceneAway reads PrevScene and curScene, so both must be set
 * before it is called.
 */
#include "engine/debug/DebugView.h"
#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

void hideAreasOf(const Clip& room) {
    if (!DebugView::ShowDebugMap()) clear(room.child("mcWalkRange"));
    hide(room.child("mcProximityLine1"));
    hide(room.child("mcProximityLine2"));
}

}  // namespace

Scene* Engine::CreateScene(std::string_view sceneId, Clip* clip, std::string_view ambientalSound) {
    const std::string id(sceneId);
    if (!clip) {
        Main::Log("ERROR!!!: no se encontro el movie :" + SceneMovieName(id) + " para  LA ESCENA :" + id);
        return nullptr;
    }
    // A clip with several frames stops the engine, while a missing clip or a repeated id just logs
    // and gives null.
    if (clip->frameCount() > 1) {
        Main::Log("ERROR!!!: La escena: " + SceneMovieName(id) + " tiene mas de un frame!!!!!");
        StopEngine();
        return nullptr;
    }
    if (FindScene(id)) {
        Main::Log("La escena: " + id + " ya existe");
        return nullptr;
    }
    clip->setVisible(false);
    hideAreasOf(*clip);
    // From here on CURRENT_SCENE finds the new room.
    curScene = Scenes.make(id, clip, ambientalSound);
    // The exchange sets the flag and hands back its old value, so the ANY item comes with the
    // first room and later ones skip it.
    if (!std::exchange(AnyItemAdded, true)) CreateItem(nullptr, ANY, "A");
    curScene->hideWalkBlocks();
    return curScene;
}

Scene* Engine::FindScene(std::string_view sceneId) {
    if (sceneId == CURRENT_SCENE) return curScene;
    return Scenes.first([sceneId](const Scene& scene) { return scene.Name == sceneId; });
}

Scene* Engine::FindSceneByMovie(std::string_view clipName) {
    return Scenes.first(
        [clipName](const Scene& scene) { return scene.Movie && scene.Movie->name() == clipName; });
}

std::string Engine::SceneMovieName(std::string_view sceneId) { return "mc" + CamelCase(sceneId); }

void setSceneMouse(bool on) {
    if (Engine::curScene && Engine::curScene->Movie) Engine::curScene->Movie->setMouse(on);
}

void putPreviousSceneAway() {
    Scene* old = Engine::PrevScene;
    // When both are the same room it must not be saved, as saveView would take its mouse away.
    if (old && old->Movie && old != Engine::curScene) {
        old->saveView();
        old->Movie->setVisible(false);
        old->Movie->setAlpha(0);
    }
    if (!Engine::curScene || !Engine::curScene->Movie) return;
    Engine::curScene->Movie->setVisible(true);
    Engine::curScene->Movie->setAlpha(1);
}
