#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Crossing of four corridors with worn red carpets.

void SF_CuartoDespuesYandereTasks() {
    Room room("CUARTO_DESPUES_YANDERE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("MONO_CUARTO_DESPUES_YANDERE", "mcMono");
    room.thing("MAZO", "mcMazo");
    room.scenery("AUX_MONO", "mcAuxMono");
    room.linkButton("BOTON_DESPUES_YANDERE", "mcBotonDespuesYandere");
    room.arrow(LEFT);
    room.arrow(RIGHT);
    room.exit(FRONT, "CUARTO_DESPUES_ZUZI");
    room.arrow(BACK);
}
