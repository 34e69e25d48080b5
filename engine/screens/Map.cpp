/*
 * Derives the names of a room's clips on the map from its id, and switches those clips.
 */
#include "engine/screens/Map.h"

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

Clip* map() { return Main::child("mcCuartoMapa"); }

}  // namespace

std::string signNameOf(std::string_view sceneId) {
    return Engine::CamelCase(Engine::ReplaceAll(sceneId, "CUARTO_", ""));
}

void showOnMap(std::string_view sceneId, bool crossed) {
    const std::string room = signNameOf(sceneId);
    hide(childOf(map(), "mcSigno" + room));
    show(childOf(map(), "mc" + room + "Mapa"));
    // Nothing here hides a cross, so a later call with crossed false leaves one that is already
    // shown.
    if (crossed) show(childOf(map(), "mcEquis" + room));
}

void showWhereThePlayerIs() {
    call(map(), "hideRoomMarkers");
    const Scene* room = Engine::PrevScene;  // the map is a scene, too
    Clip* marker = room ? childOf(map(), "mc" + signNameOf(room->Name)) : nullptr;
    if (!marker) return;
    marker->setVisible(true);
    // Playing from frame 1 restarts the marker's animation each time the map is shown this way.
    marker->gotoAndPlay(1);
}
