/*
 * Connects the engine's loader with the scripts that build the rooms. Each builder takes no
 * arguments and is reached through roomScript, which finds it by scene id. A new room needs a
 * declaration here and a row in the table of Rooms.cpp: without the row no scene is created for it
 * and roomScript doesn't know it. The declarations are sorted by name, which has no effect; the
 * order that counts is that of the table.
 */
#pragma once

#include <functional>
#include <string_view>

// All scenes of the game, for the engine's loader.
void registerScenes();
// Test the result before calling it: for an id that has no row it is empty, and calling an empty
// std::function throws std::bad_function_call.
std::function<void()> roomScript(std::string_view sceneId);  // what builds its things

// The room scripts, one a file. Each builds the things of its scene, and all that happens there.
void SF_CuartoAranaTasks();
void SF_CuartoArribaTasks();
void SF_CuartoArribaZombiesTasks();
void SF_CuartoAscensorTasks();
void SF_CuartoBasketTasks();
void SF_CuartoCabra2Tasks();
void SF_CuartoCabraTasks();
void SF_CuartoCharlieTasks();
void SF_CuartoChukyTasks();
void SF_CuartoConejoTasks();
void SF_CuartoDespuesAranaTasks();
void SF_CuartoDespuesCharlieTasks();
void SF_CuartoDespuesFoxyTasks();
void SF_CuartoDespuesGallinaTasks();
void SF_CuartoDespuesPizzaTasks();
void SF_CuartoDespuesYandereTasks();
void SF_CuartoDespuesZombiesTasks();
void SF_CuartoDespuesZuziTasks();
void SF_CuartoDoctorHouseTasks();
void SF_CuartoDormitorioTasks();
void SF_CuartoDummy1Tasks();
void SF_CuartoEnfermeraTasks();
void SF_CuartoFantasmaTasks();
void SF_CuartoFoxyTasks();
void SF_CuartoGallinaTasks();
void SF_CuartoGordoTasks();
void SF_CuartoImanTasks();
void SF_CuartoInicioTasks();
void SF_CuartoJaulaTasks();
void SF_CuartoLeyendaTasks();
void SF_CuartoMapaTasks();
void SF_CuartoMonoEspaldaTasks();
void SF_CuartoMonoTasks();
void SF_CuartoPapaTasks();
void SF_CuartoParvuTasks();
void SF_CuartoPayasoTasks();
void SF_CuartoPerritoTasks();
void SF_CuartoPizzaTasks();
void SF_CuartoPrevioCharlieTasks();
void SF_CuartoPrevioFoxyTasks();
void SF_CuartoPrevioGallinaTasks();
void SF_CuartoPrevioHouseTasks();
void SF_CuartoPrevioPayasoTasks();
void SF_CuartoPrevioSkateTasks();
void SF_CuartoPrevioYandereTasks();
void SF_CuartoPrevioZombiesTasks();
void SF_CuartoPruebaCharlieTasks();
void SF_CuartoRalaTasks();
void SF_CuartoRampaTasks();
void SF_CuartoSkateTasks();
void SF_CuartoYandereTasks();
void SF_CuartoZombiesTasks();
void SF_CuartoZuziTasks();
