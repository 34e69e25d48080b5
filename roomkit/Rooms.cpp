/*
 * Ties scene ids to the functions that build their rooms. One constant table serves both entry
 * points: registerScenes walks it from top to bottom and has the engine create a scene for each
 * row, while roomScript finds a row by its id and hands its builder back. Neither calls a builder
 * directly; that is left to whoever asked for the function.
 */
#include "roomkit/Rooms.h"

#include <algorithm>

#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "roomkit/Slips.h"

namespace {

// `build` is a plain function pointer, which lets the whole table be constexpr; roomScript wraps
// it in a std::function on the way out.
struct SceneScript {
    // The search key, so it has to be unique: of two rows with the same id roomScript would find
    // only the first.
    std::string_view sceneId;
    void (*build)();
    // A row that stops after its function gets this sound; CUARTO_LEYENDA is the one row with a
    // third value.
    std::string_view sound = "fondo_celda";
};

// A change here ends the saved games of players (Fingerprint).
constexpr SceneScript scripts[] = {
    {"CUARTO_LEYENDA", SF_CuartoLeyendaTasks, ""},
    {"CUARTO_INICIO", SF_CuartoInicioTasks},
    {"CUARTO_ZUZI", SF_CuartoZuziTasks},
    {"CUARTO_DESPUES_ZUZI", SF_CuartoDespuesZuziTasks},
    {"CUARTO_PREVIO_YANDERE", SF_CuartoPrevioYandereTasks},
    {"CUARTO_YANDERE", SF_CuartoYandereTasks},
    {"CUARTO_DESPUES_YANDERE", SF_CuartoDespuesYandereTasks},
    {"CUARTO_ENFERMERA", SF_CuartoEnfermeraTasks},
    {"CUARTO_IMAN", SF_CuartoImanTasks},
    {"CUARTO_SKATE", SF_CuartoSkateTasks},
    {"CUARTO_BASKET", SF_CuartoBasketTasks},
    {"CUARTO_PAPA", SF_CuartoPapaTasks},
    {"CUARTO_MONO", SF_CuartoMonoTasks},
    {"CUARTO_MONO_ESPALDA", SF_CuartoMonoEspaldaTasks},
    {"CUARTO_PREVIO_FOXY", SF_CuartoPrevioFoxyTasks},
    {"CUARTO_FOXY", SF_CuartoFoxyTasks},
    {"CUARTO_DESPUES_FOXY", SF_CuartoDespuesFoxyTasks},
    {"CUARTO_PIZZA", SF_CuartoPizzaTasks},
    {"CUARTO_DESPUES_PIZZA", SF_CuartoDespuesPizzaTasks},
    {"CUARTO_CONEJO", SF_CuartoConejoTasks},
    {"CUARTO_CABRA", SF_CuartoCabraTasks},
    {"CUARTO_CABRA2", SF_CuartoCabra2Tasks},
    {"CUARTO_DORMITORIO", SF_CuartoDormitorioTasks},
    {"CUARTO_ARANA", SF_CuartoAranaTasks},
    {"CUARTO_DESPUES_ARANA", SF_CuartoDespuesAranaTasks},
    {"CUARTO_JAULA", SF_CuartoJaulaTasks},
    {"CUARTO_GORDO", SF_CuartoGordoTasks},
    {"CUARTO_CHUKY", SF_CuartoChukyTasks},
    {"CUARTO_GALLINA", SF_CuartoGallinaTasks},
    {"CUARTO_DESPUES_GALLINA", SF_CuartoDespuesGallinaTasks},
    {"CUARTO_ZOMBIES", SF_CuartoZombiesTasks},
    {"CUARTO_PREVIO_ZOMBIES", SF_CuartoPrevioZombiesTasks},
    {"CUARTO_DESPUES_ZOMBIES", SF_CuartoDespuesZombiesTasks},
    {"CUARTO_ARRIBA_ZOMBIES", SF_CuartoArribaZombiesTasks},
    {"CUARTO_DOCTOR_HOUSE", SF_CuartoDoctorHouseTasks},
    {"CUARTO_CHARLIE", SF_CuartoCharlieTasks},
    {"CUARTO_PRUEBA_CHARLIE", SF_CuartoPruebaCharlieTasks},
    {"CUARTO_RAMPA", SF_CuartoRampaTasks},
    {"CUARTO_PAYASO", SF_CuartoPayasoTasks},
    {"CUARTO_ASCENSOR", SF_CuartoAscensorTasks},
    {"CUARTO_FANTASMA", SF_CuartoFantasmaTasks},
    {"CUARTO_PARVU", SF_CuartoParvuTasks},
    {"CUARTO_ARRIBA", SF_CuartoArribaTasks},
    {"CUARTO_RALA", SF_CuartoRalaTasks},
    {"CUARTO_MAPA", SF_CuartoMapaTasks},
    {"CUARTO_PREVIO_SKATE", SF_CuartoPrevioSkateTasks},
    {"CUARTO_PREVIO_CHARLIE", SF_CuartoPrevioCharlieTasks},
    {"CUARTO_PREVIO_PAYASO", SF_CuartoPrevioPayasoTasks},
    {"CUARTO_DESPUES_CHARLIE", SF_CuartoDespuesCharlieTasks},
    {"CUARTO_PREVIO_HOUSE", SF_CuartoPrevioHouseTasks},
    {"CUARTO_PREVIO_GALLINA", SF_CuartoPrevioGallinaTasks},
    {"CUARTO_DUMMY1", SF_CuartoDummy1Tasks},
    {"CUARTO_PERRITO", SF_CuartoPerritoTasks},
};

}  // namespace

// The list is emptied before the first scene is made, so slips of an earlier load don't stay in
// it, while those noted during the loop are kept.
void registerScenes() {
    Slips::all.clear();
    for (const SceneScript& scene : scripts)
        Engine::CreateScene(scene.sceneId, Main::child(Engine::SceneMovieName(scene.sceneId)), scene.sound);
}

// An unknown id ends the search at std::end, and the null pointer then becomes an empty
// std::function.
std::function<void()> roomScript(std::string_view sceneId) {
    const auto script = std::ranges::find(scripts, sceneId, &SceneScript::sceneId);
    return script == std::end(scripts) ? nullptr : script->build;
}
