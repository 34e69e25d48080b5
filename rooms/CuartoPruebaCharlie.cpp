#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Rehearsal stage.

void SF_CuartoPruebaCharlieTasks() {
    Room room("CUARTO_PRUEBA_CHARLIE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.linkButton("BOTON_PRUEBA_CHARLIE", "mcBotonPruebaCharlie");
    room.arrow(LEFT);
    room.arrow(RIGHT);
}
