#include "roomkit/Room.h"

#include "engine/state/Main.h"

// The map is a scene of its own, which a click on the map in the inventory opens from any room. Other rooms keep
// it up to date with markOnMap and crossOnMap.

void SF_CuartoMapaTasks() {
    Room room("CUARTO_MAPA");
    room.startKit();
    room.sequences();
    room.flow("DELAY_CUARTO_MAPA_INTRO", {
        {NOP,                 START, nop()},
        {"OCULTA_INVENTARIO", THEN,  hideInventory()},
        {"A_CUARTO_MAPA",     ALSO,  enter("CUARTO_MAPA", BACK)},
        {"UPDATE_MAPA",       ALSO,  Deed(MAP, UPDATE)},
    });
    Friend* close = room.flow("DELAY_CUARTO_MAPA_CERRAR", {
        {NOP,                  START, nop()},
        {"A_ESCENA_PREVIA",    THEN,  Deed(SCENE, PREVIOUS_SCENE).with(&Task::Position, FRONT)},
        {"MUESTRA_INVENTARIO", ALSO,  showInventory()},
    });
    room.ground();

    room.thing("MAPA", "mcMapa", "mapa.mapa")->AlwaysFirstInInventory = true;
    room.onClick();
    room.onUse({
        {"DECIDE_CUARTO_LAB1",      START_INV, unlessBusy("DELAY_CUARTO_MAPA_INTRO")},
        {"DELAY_CUARTO_MAPA_INTRO", CALLED,    queueIntro("CUARTO_MAPA")},
    });

    // Only signs to begin with: neither the rooms behind them nor the crosses
    room.hideClips({"mcGordoMapa", "mcFantasmaMapa", "mcGallinaMapa", "mcDoctorHouseMapa", "mcChukyMapa", "mcZombiesMapa",
                    "mcConejoMapa", "mcPerritoMapa", "mcCharlieMapa", "mcAranaMapa", "mcCabraMapa", "mcPizzaMapa",
                    "mcPapaMapa", "mcFoxyMapa", "mcMonoMapa", "mcZuziMapa", "mcYandereMapa", "mcParvuMapa",
                    "mcBasketMapa", "mcRampaMapa", "mcEnfermeraMapa", "mcPrevioSkateMapa", "mcArribaMapa", "mcPayasoMapa"});
    room.hideClips({"mcEquisFantasma", "mcEquisConejo", "mcEquisGallina", "mcEquisZombies", "mcEquisGordo",
                    "mcEquisChuky", "mcEquisPayaso", "mcEquisCharlie", "mcEquisPizza", "mcEquisCabra",
                    "mcEquisArana", "mcEquisFoxy", "mcEquisMono", "mcEquisEnfermera", "mcEquisYandere"});
    Main::Root->set("closeMapTask", close);  // for the map's own button
}
