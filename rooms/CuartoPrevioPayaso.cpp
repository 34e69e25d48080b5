#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Corridor that somebody began to paint.

void SF_CuartoPrevioPayasoTasks() {
    Room room("CUARTO_PREVIO_PAYASO");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("PALETA_COLORES", "mcPaletaColores");
    room.thing("PINCEL", "mcPincel", "previo_payaso.pincel");
    room.linkButton("BOTON_PREVIO_PAYASO", "mcBotonPrevioPayaso");
    room.arrow(FRONT);
    room.arrow(BACK);
    room.arrow(RIGHT);
}
