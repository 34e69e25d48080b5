/*
 * Sets up a room whose long flow, DELAY_CUARTO_ASCENSOR_DESMAYA_TOBAL, runs without a branch from
 * entering the lift to a lost game. It then undoes what the scene changed and puts the player in
 * CUARTO_PAYASO for another try.
 */
#include "roomkit/Room.h"

// Inside the lift, as long as nobody has painted it. Tobal can't bear narrow rooms.

void SF_CuartoAscensorTasks() {
    Room room("CUARTO_ASCENSOR");
    room.startKit();
    room.sequences();
    room.flow("DELAY_CUARTO_ASCENSOR_INTRO", {{NOP, START, nop()}});
    // ASCENSOR_ESC plays the faint while the hero is hidden, so MUESTRA_TOBAL must bring him back
    // after the loss. The flag, the door and the lift clip are reset in the same group.
    // REACTIVA_SONIDO names SCREEN_PERDISTE as its trigger, which ties the music to that screen
    // and not to the row above.
    room.flow("DELAY_CUARTO_ASCENSOR_DESMAYA_TOBAL", {
        {NOP,                 START, nop()},
        {"OCULTA_INVENTARIO", THEN,  hideInventory()},
        {"A_CUARTO_ASCENSOR", ALSO,  enter("CUARTO_ASCENSOR", LEFT, "mcGuiaStart").hold(5)},

        {"START_CARTOON_SORPRENDE",          THEN, sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",               ALSO, lockFace("Asustado")},
        {"MSJ_PANEL",                        ALSO, remark("ascensor.claustrofobia").unhurried()},
        {"OCULTA_TOBAL",                     THEN, hide(hero)},
        {"ASCENSOR_ESC_GPLAY_CAE_DESMAYADO", ALSO, play("ASCENSOR_ESC", "CaeDesmayado").hold(25)},

        {"REINICIA_JUEGO",                  THEN,              nop()},
        {"SCREEN_PERDISTE",                 THEN,              gameOver("Payaso2")},
        {"MUESTRA_TOBAL",                   ALSO,              show(hero)},
        {"LIBERA_EXPRESION",                ALSO,              freeFace()},
        {"A_CUARTO_PAYASO",                 ALSO,              enter("CUARTO_PAYASO", FRONT, "mcGuiaStart")},
        {"PUERTA_ASCENSOR02_GSTOP_ABIERTO", ALSO,              stopAt("PUERTA_ASCENSOR02", "Abierto")},
        {"DROP_ENTRO_ASCENSOR",             ALSO,              dropFlag("ENTRO_ASCENSOR")},
        {"ASCENSOR_ESC_GSTOP_NORMAL",       ALSO,              stopAt("ASCENSOR_ESC", "Normal")},
        {"REACTIVA_SONIDO",                 "SCREEN_PERDISTE", resumeMusic()},
        {"MUESTRA_INVENTARIO",              ALSO,              showInventory()},
    });
    room.ground();
    room.hero();

    room.scenery("ASCENSOR_ESC", "mcAscensorEsc");

    // This clip is the entry point that enter() is given, not part of the picture.
    room.hideClips({"mcGuiaStart"});
    room.frontToBack("RULE_ASCENSOR_ESC", {"ASCENSOR_ESC"});
}
