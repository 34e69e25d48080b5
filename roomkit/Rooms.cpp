#include "roomkit/Rooms.h"

#include <algorithm>

#include "engine/sound/Effects.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "roomkit/Slips.h"

namespace {

struct SceneScript {
    std::string_view sceneId;
    void (*build)();
    std::string_view air;  // its wing's own noises, over the sound that all rooms share
    std::string_view sound = "fondo_celda";
};

constexpr std::string_view home = "aire_casa", clinic = "aire_clinica", workshop = "aire_taller",
                           cellar = "aire_sotano", theatre = "aire_feria", outdoors = "aire_campo";

// A change here ends the saved games of players (Fingerprint).
constexpr SceneScript scripts[] = {
    {"CUARTO_LEYENDA", SF_CuartoLeyendaTasks, "", ""},
    {"CUARTO_INICIO", SF_CuartoInicioTasks, home},
    {"CUARTO_ZUZI", SF_CuartoZuziTasks, home},
    {"CUARTO_DESPUES_ZUZI", SF_CuartoDespuesZuziTasks, home},
    {"CUARTO_PREVIO_YANDERE", SF_CuartoPrevioYandereTasks, home},
    {"CUARTO_YANDERE", SF_CuartoYandereTasks, home},
    {"CUARTO_DESPUES_YANDERE", SF_CuartoDespuesYandereTasks, home},
    {"CUARTO_ENFERMERA", SF_CuartoEnfermeraTasks, clinic},
    {"CUARTO_IMAN", SF_CuartoImanTasks, workshop},
    {"CUARTO_SKATE", SF_CuartoSkateTasks, clinic},
    {"CUARTO_BASKET", SF_CuartoBasketTasks, theatre},
    {"CUARTO_PAPA", SF_CuartoPapaTasks, home},
    {"CUARTO_MONO", SF_CuartoMonoTasks, outdoors},
    {"CUARTO_MONO_ESPALDA", SF_CuartoMonoEspaldaTasks, outdoors},
    {"CUARTO_PREVIO_FOXY", SF_CuartoPrevioFoxyTasks, workshop},
    {"CUARTO_FOXY", SF_CuartoFoxyTasks, workshop},
    {"CUARTO_DESPUES_FOXY", SF_CuartoDespuesFoxyTasks, workshop},
    {"CUARTO_PIZZA", SF_CuartoPizzaTasks, cellar},
    {"CUARTO_DESPUES_PIZZA", SF_CuartoDespuesPizzaTasks, workshop},
    {"CUARTO_CONEJO", SF_CuartoConejoTasks, theatre},
    {"CUARTO_CABRA", SF_CuartoCabraTasks, outdoors},
    {"CUARTO_CABRA2", SF_CuartoCabra2Tasks, outdoors},
    {"CUARTO_DORMITORIO", SF_CuartoDormitorioTasks, home},
    {"CUARTO_ARANA", SF_CuartoAranaTasks, cellar},
    {"CUARTO_DESPUES_ARANA", SF_CuartoDespuesAranaTasks, cellar},
    {"CUARTO_JAULA", SF_CuartoJaulaTasks, theatre},
    {"CUARTO_GORDO", SF_CuartoGordoTasks, cellar},
    {"CUARTO_CHUKY", SF_CuartoChukyTasks, home},
    {"CUARTO_GALLINA", SF_CuartoGallinaTasks, theatre},
    {"CUARTO_DESPUES_GALLINA", SF_CuartoDespuesGallinaTasks, outdoors},
    {"CUARTO_ZOMBIES", SF_CuartoZombiesTasks, cellar},
    {"CUARTO_PREVIO_ZOMBIES", SF_CuartoPrevioZombiesTasks, cellar},
    {"CUARTO_DESPUES_ZOMBIES", SF_CuartoDespuesZombiesTasks, cellar},
    {"CUARTO_ARRIBA_ZOMBIES", SF_CuartoArribaZombiesTasks, cellar},
    {"CUARTO_DOCTOR_HOUSE", SF_CuartoDoctorHouseTasks, clinic},
    {"CUARTO_CHARLIE", SF_CuartoCharlieTasks, theatre},
    {"CUARTO_PRUEBA_CHARLIE", SF_CuartoPruebaCharlieTasks, theatre},
    {"CUARTO_RAMPA", SF_CuartoRampaTasks, outdoors},
    {"CUARTO_PAYASO", SF_CuartoPayasoTasks, theatre},
    {"CUARTO_ASCENSOR", SF_CuartoAscensorTasks, workshop},
    {"CUARTO_FANTASMA", SF_CuartoFantasmaTasks, home},
    {"CUARTO_PARVU", SF_CuartoParvuTasks, workshop},
    {"CUARTO_ARRIBA", SF_CuartoArribaTasks, outdoors},
    {"CUARTO_RALA", SF_CuartoRalaTasks, home},
    {"CUARTO_MAPA", SF_CuartoMapaTasks, ""},
    {"CUARTO_PREVIO_SKATE", SF_CuartoPrevioSkateTasks, clinic},
    {"CUARTO_PREVIO_CHARLIE", SF_CuartoPrevioCharlieTasks, theatre},
    {"CUARTO_PREVIO_PAYASO", SF_CuartoPrevioPayasoTasks, clinic},
    {"CUARTO_DESPUES_CHARLIE", SF_CuartoDespuesCharlieTasks, theatre},
    {"CUARTO_PREVIO_HOUSE", SF_CuartoPrevioHouseTasks, clinic},
    {"CUARTO_PREVIO_GALLINA", SF_CuartoPrevioGallinaTasks, workshop},
    {"CUARTO_DUMMY1", SF_CuartoDummy1Tasks, home},
    {"CUARTO_PERRITO", SF_CuartoPerritoTasks, workshop},
};

}  // namespace

void registerScenes() {
    Slips::all.clear();
    for (const SceneScript& scene : scripts) {
        Engine::CreateScene(scene.sceneId, Main::child(Engine::SceneMovieName(scene.sceneId)), scene.sound);
        Effects::setAir(scene.sceneId, scene.air);
    }
}

std::function<void()> roomScript(std::string_view sceneId) {
    const auto script = std::ranges::find(scripts, sceneId, &SceneScript::sceneId);
    return script == std::end(scripts) ? nullptr : script->build;
}
