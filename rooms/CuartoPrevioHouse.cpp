#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Corridor used as a tennis court.

void SF_CuartoPrevioHouseTasks() {
    Room room("CUARTO_PREVIO_HOUSE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("NET_INV", "mcNetInv");
    room.thing("PELOTA_TENIS", "mcPelotaTenis");
    room.linkButton("BOTON_PREVIO_DOCTOR", "mcBotonPrevioDoctor");
    room.exit(FRONT, "CUARTO_PREVIO_GALLINA", {.onMap = true});
    room.exit(RIGHT, "CUARTO_DOCTOR_HOUSE", {.onMap = true});
    room.exit(BACK, "CUARTO_JAULA");
}
