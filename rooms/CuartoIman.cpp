#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Steel corridor in which all metal has wandered to one wall.

void SF_CuartoImanTasks() {
    Room room("CUARTO_IMAN");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("IMAN_DER", "mcImanDer");
    room.scenery("AUX_IMAN_DER", "mcAuxImanDer");
    room.linkButton("BOTON_IMAN", "mcBotonIman");
    room.exit(BACK, "CUARTO_PREVIO_SKATE", {.onMap = true});
    room.exit(FRONT, "CUARTO_PREVIO_YANDERE");
}
