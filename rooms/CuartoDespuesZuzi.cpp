/*
 * Sets up a plain passage: an intro flow that does nothing, one tool to pick up and three exits,
 * with no flag read or set and no click that branches.
 */
#include "roomkit/Room.h"

// A passage with a hand drill.

void SF_CuartoDespuesZuziTasks() {
    Room room("CUARTO_DESPUES_ZUZI");
    room.startKit();
    room.sequences();
    room.flow("DELAY_CUARTO_DESPUES_ZUZI_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("BERBIQUI", "mcBerbiqui");
    room.pickUp(LEFT, "AgachaPerfil", "despues_zuzi.berbiqui");

    room.linkButton("BOTON_DESPUES_ZUZI", "mcBotonDespuesZuzi");
    room.exit(FRONT, "CUARTO_MONO_ESPALDA", {.onMap = true});
    room.exit(BACK, "CUARTO_DESPUES_YANDERE", {.onMap = true});
    room.exit(LEFT, "CUARTO_ZUZI", {.onMap = true});
}
