#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Ward with curtains.

void SF_CuartoEnfermeraTasks() {
    Room room("CUARTO_ENFERMERA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("ENFERMERA_CUARTO_ENFERMERA", "mcEnfermera");
    room.thing("INYECCION_ENFERMERA", "mcInyeccionEnfermera");
    room.thing("BALLESTA", "mcBallesta", "enfermera.ballesta");
    room.linkButton("BOTON_ENFERMERA", "mcBotonEnfermera");
    room.arrow(BACK);
}
