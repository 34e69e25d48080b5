#include "clips/MapRoom.h"

#include "clips/Buttons.h"
#include "engine/flow/Friend.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

// The scene's script has left this friend on the root.
void onCloseClick() {
    Friend* close = Main::Root->get("closeMapTask").as<Friend>();
    if (close && !Engine::curFlowFriend) Engine::InitTasks(close);
}

// CUARTO_DOCTOR_HOUSE has the marker mcDoctorHouse.
std::string markerOf(const Scene& scene) {
    constexpr std::string_view prefix = "CUARTO_";
    const std::string_view name = scene.Name;
    return "mc" + Engine::CamelCase(name.starts_with(prefix) ? name.substr(prefix.size()) : name);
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
        if (Clip* marker = map.child(markerOf(*scene))) marker->setVisible(false);
    }
    stopAllChildren(map);
}

void MapRoom::stopAllChildren(Clip& map) {
    Main::Log("Se paran todos los movies del mapa");
    for (int i = 0; i < map.childCount(); ++i)
        if (Clip* child = map.childAt(i); child && child->kind() == Clip::Kind::Clip) child->gotoAndStop(1);
}
