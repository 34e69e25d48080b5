#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Test hall with a machine from the ceiling.

void SF_CuartoPerritoTasks() {
    Room room("CUARTO_PERRITO");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("BALDE_PERRITO", "mcBaldePerrito", "perrito.balde_perrito");
    room.thing("PERRITO", "mcPerrito");
    room.scenery("AUX_VENTILADOR", "mcAuxVentilador");
    room.scenery("VENTILADOR", "mcVentilador");
    room.scenery("CADENA_PERRITO", "mcCadenaPerrito");
    room.person("PERRITO_INV", "mcPerritoInv");
    room.thing("POSTES_PERRITO", "mcPostesPerrito");
    room.linkButton("BOTON_PERRITO", "mcBotonPerrito");
    room.arrow(LEFT);
}
