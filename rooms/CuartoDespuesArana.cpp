#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Bowling alley under a hole in the ceiling.

void SF_CuartoDespuesAranaTasks() {
    Room room("CUARTO_DESPUES_ARANA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("GANADOR_CUARTO_DESPUES_ARANA", "mcGanador");
    room.scenery("ASIENTO_ESC", "mcAsientoEsc");
    room.person("GANADOR_INV", "mcGanadorInv");
    room.scenery("AUX_ASIENTO", "mcAuxAsiento");
    room.scenery("AUX_GANADOR_ARANA", "mcAuxGanadorArana");
    room.person("BOLA_BOLICHE", "mcBolaBoliche");
    room.thing("RAMPA", "mcRampa");
    room.linkButton("BOTON_DESPUES_ARANA", "mcBotonDespuesArana");
    room.arrow(RIGHT);
}
