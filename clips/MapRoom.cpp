/*
 * Handles the map's close button and the hiding of its markers. Closing starts the flow that the
 * scene's script left on the root; hiding goes through the engine's scenes and finds each marker
 * by its scene's name.
 */
#include "clips/MapRoom.h"

#include "clips/Buttons.h"
#include "engine/flow/Friend.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Map.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// The scene's script has left this friend on the root.
void onCloseClick() {
    Friend* close = Main::Root->get("closeMapTask").as<Friend>();
    // While a flow is current the click does nothing, so closing cannot cut in on it.
    if (close && !Engine::curFlowFriend) Engine::InitTasks(close);
}

}  // namespace

void MapRoom::firstFrame(Clip& map) {
    offer(map, "hideRoomMarkers", hideRoomMarkers);
    stopAllChildren(map);
    Clip* button = map.child("btnCerrar");
    if (!button) return;
    button->set(property::keepMouseEnabled, true);
    onClick(button, onCloseClick);
}

void MapRoom::hideRoomMarkers(Clip& map) {
    for (const Scene* scene : Engine::Scenes) {
        if (scene->Movie == &map) continue;  // mcMapa is the thing that is carried
        hide(map.child("mc" + signNameOf(scene->Name)));
    }
    stopAllChildren(map);
}

void MapRoom::stopAllChildren(Clip& map) {
    Main::Log("Se paran todos los movies del mapa");
    // Children of other kinds are passed over; clips go back to frame 1 and stand there.
    for (int i = 0; i < map.childCount(); ++i)
        if (Clip* child = map.childAt(i); child && child->kind() == Clip::Kind::Clip) child->gotoAndStop(1);
}
