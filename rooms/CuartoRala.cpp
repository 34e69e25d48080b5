#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Entrance hall, at last.

void SF_CuartoRalaTasks() {
    Room room("CUARTO_RALA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("SNOUTIX_FINAL_CUARTO_RALA", "mcSnoutixFinal");
    room.scenery("PUERTA_FINAL", "mcPuertaFinal");
}
