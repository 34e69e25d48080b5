#include "roomkit/Rooms.h"

#include <algorithm>

#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "roomkit/Placeholder.h"

namespace {

struct Room {
    std::string_view sceneId;
    void (*build)() = nullptr;  // null for a room that waits for its script
    std::string_view sound = "fondo_celda";
};

// Order is saved: add new rooms at the end.
constexpr Room rooms[] = {
    {"CUARTO_LEYENDA", SF_CuartoLeyendaTasks, ""},
    {"CUARTO_INICIO", SF_CuartoInicioTasks},
    {"CUARTO_ZUZI", SF_CuartoZuziTasks},
    {"CUARTO_DESPUES_ZUZI", SF_CuartoDespuesZuziTasks},
    {"CUARTO_PREVIO_YANDERE", SF_CuartoPrevioYandereTasks},
    {"CUARTO_YANDERE"},
    {"CUARTO_DESPUES_YANDERE"},
    {"CUARTO_ENFERMERA"},
    {"CUARTO_IMAN"},
    {"CUARTO_SKATE"},
    {"CUARTO_BASKET"},
    {"CUARTO_PAPA", SF_CuartoPapaTasks},
    {"CUARTO_MONO"},
    {"CUARTO_MONO_ESPALDA"},
    {"CUARTO_PREVIO_FOXY"},
    {"CUARTO_FOXY"},
    {"CUARTO_DESPUES_FOXY"},
    {"CUARTO_PIZZA"},
    {"CUARTO_DESPUES_PIZZA"},
    {"CUARTO_CONEJO"},
    {"CUARTO_CABRA"},
    {"CUARTO_CABRA2"},
    {"CUARTO_DORMITORIO", SF_CuartoDormitorioTasks},
    {"CUARTO_ARANA"},
    {"CUARTO_DESPUES_ARANA"},
    {"CUARTO_JAULA"},
    {"CUARTO_GORDO"},
    {"CUARTO_CHUKY"},
    {"CUARTO_GALLINA"},
    {"CUARTO_DESPUES_GALLINA"},
    {"CUARTO_ZOMBIES"},
    {"CUARTO_PREVIO_ZOMBIES"},
    {"CUARTO_DESPUES_ZOMBIES"},
    {"CUARTO_ARRIBA_ZOMBIES"},
    {"CUARTO_DOCTOR_HOUSE"},
    {"CUARTO_CHARLIE"},
    {"CUARTO_PRUEBA_CHARLIE"},
    {"CUARTO_RAMPA"},
    {"CUARTO_PAYASO"},
    {"CUARTO_ASCENSOR"},
    {"CUARTO_FANTASMA"},
    {"CUARTO_PARVU"},
    {"CUARTO_ARRIBA"},
    {"CUARTO_RALA"},
    {"CUARTO_MAPA", SF_CuartoMapaTasks},
    {"CUARTO_PREVIO_SKATE"},
    {"CUARTO_PREVIO_CHARLIE"},
    {"CUARTO_PREVIO_PAYASO"},
    {"CUARTO_DESPUES_CHARLIE"},
    {"CUARTO_PREVIO_HOUSE"},
    {"CUARTO_PREVIO_GALLINA"},
    {"CUARTO_DUMMY1"},
    {"CUARTO_PERRITO"},
};

const Room* find(std::string_view sceneId) {
    const auto found =
        std::find_if(std::begin(rooms), std::end(rooms), [&](const Room& r) { return r.sceneId == sceneId; });
    return found == std::end(rooms) ? nullptr : found;
}

}  // namespace

void registerScenes() {
    for (const Room& room : rooms)
        Engine::CreateScene(room.sceneId, Main::child(Engine::SceneMovieName(room.sceneId)), room.sound);
}

std::function<void()> roomScript(std::string_view sceneId) {
    const Room* room = find(sceneId);
    if (!room) return nullptr;
    return [room] {
        if (!room->build) return buildPlaceholder(room->sceneId);
        room->build();
        shutWaysToPlaceholders(*Engine::FindScene(room->sceneId));
    };
}

bool isBuilt(std::string_view sceneId) {
    const Room* room = find(sceneId);
    return room && room->build;
}
