#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Menagerie without animals.

void SF_CuartoJaulaTasks() {
    Room room("CUARTO_JAULA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("JAULA", "mcJaula");
    room.thing("JAULA_ESC", "mcJaulaEsc");
    room.scenery("AUX_JAULA", "mcAuxJaula");
    room.thing("AUX_PUERTA", "mcAuxPuerta");
    room.scenery("AUX_CANDADO", "mcAuxCandado");
    room.linkButton("BOTON_CABRA", "mcBotonCabra");
    room.linkButton("BOTON_JAULA", "mcBotonJaula");
    room.arrow(RIGHT);
    room.thing("FLECHA_IS", "mcFlechaIS");
    room.arrow(LEFT);
    room.arrow(FRONT);
}
