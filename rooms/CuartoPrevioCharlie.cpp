#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Hall with a ceiling that is too low.

void SF_CuartoPrevioCharlieTasks() {
    Room room("CUARTO_PREVIO_CHARLIE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("TRAMPOLIN", "mcTrampolin");
    room.linkButton("BOTON_PREVIO_CHARLIE", "mcBotonPrevioCharlie");
    room.arrow(BACK);
    room.arrow(RIGHT);
    room.arrow(FRONT);
}
