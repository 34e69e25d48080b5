#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Bank vault's anteroom.

void SF_CuartoPrevioGallinaTasks() {
    Room room("CUARTO_PREVIO_GALLINA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("AUX_LOMBRICE", "mcAuxLombrice");
    room.scenery("PUERTA_PREVIO_GALLINA", "mcPuertaPrevioGallina");
    room.thing("TECLADO_PREVIO_GALLINA", "mcTecladoPrevioGallina");
    room.thing("MARTILLO", "mcMartillo");
    room.thing("TABLAS", "mcTablas");
    room.linkButton("BOTON_PREVIO_GALLINA", "mcBotonPrevioGallina");
    room.exit(BACK, "CUARTO_PREVIO_HOUSE");
    room.exit(LEFT, "CUARTO_DESPUES_ARANA", {.onMap = true});
    room.arrow(RIGHT);
}
