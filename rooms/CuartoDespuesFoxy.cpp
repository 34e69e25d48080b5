#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Building site indoors.

void SF_CuartoDespuesFoxyTasks() {
    Room room("CUARTO_DESPUES_FOXY");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("FOXY_CUARTO_DESPUES_FOXY", "mcFoxy");
    room.scenery("MAQUINA2", "mcMaquina2");
    room.scenery("AUX_MAQUINA", "mcAuxMaquina");
    room.thing("BOTONERA", "mcBotonera");
    room.linkButton("BOTON_DESPUES_FOXY", "mcBotonDespuesFoxy");
    room.arrow(LEFT);
    room.arrow(BACK);
}
