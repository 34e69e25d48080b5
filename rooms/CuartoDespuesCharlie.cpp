#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Crossroads with a lawn carpet and a painted sky.

void SF_CuartoDespuesCharlieTasks() {
    Room room("CUARTO_DESPUES_CHARLIE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.linkButton("BOTON_DESPUES_CHARLIE", "mcBotonDespuesCharlie");
    room.arrow(LEFT);
    room.arrow(RIGHT);
    room.arrow(BACK);
    room.arrow(FRONT);
}
