#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Store room, shelves to the ceiling.

void SF_CuartoPrevioFoxyTasks() {
    Room room("CUARTO_PREVIO_FOXY");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("MAQUINA_CEMENTO", "mcMaquinaCemento");
    room.thing("MUEBLE", "mcMueble");
    room.thing("CAJA_FOSFORO", "mcCajaFosforo");
    room.thing("PELOTA", "mcPelota");
    room.linkButton("BOTON_PREVIO_FOXY", "mcBotonPrevioFoxy");
    room.arrow(RIGHT);
    room.exit(BACK, "CUARTO_PAPA");
}
