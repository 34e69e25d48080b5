#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Waiting room.

void SF_CuartoPrevioSkateTasks() {
    Room room("CUARTO_PREVIO_SKATE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("VELK_CUARTO_PREVIO_SKATE", "mcVelk", "previo_skate.velk");
    room.scenery("PERRITO_VELK", "mcPerritoVelk");
    room.linkButton("BOTON_PREVIO_SKATE", "mcBotonPrevioSkate");
    room.exit(FRONT, "CUARTO_IMAN");
    room.arrow(RIGHT);
}
