#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Nest as large as a room.

void SF_CuartoDespuesGallinaTasks() {
    Room room("CUARTO_DESPUES_GALLINA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("GANADOR_CUARTO_DESPUES_GALLINA", "mcGanador");
    room.person("PEGAMENTO", "mcPegamento");
    room.person("LOMBRICE", "mcLombrice");
    room.scenery("AUX_GANADOR_GALLINA", "mcAuxGanadorGallina");
    room.thing("CEMENTO", "mcCemento");
    room.thing("BALDE", "mcBalde");
    room.thing("VENTILADOR_INV", "mcVentiladorInv");
    room.thing("SOGA_PERRITO", "mcSogaPerrito");
    room.linkButton("BOTON_DESPUES_GALLINA", "mcBotonDespuesGallina");
    room.arrow(LEFT);
    room.arrow(BACK);
}
