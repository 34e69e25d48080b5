#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Loading bay with parcels.

void SF_CuartoDespuesPizzaTasks() {
    Room room("CUARTO_DESPUES_PIZZA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("FOSFORO", "mcFosforo");
    room.thing("ZAPATILLA", "mcZapatilla");
    room.thing("ASIENTO", "mcAsiento");
    room.linkButton("BOTON_DESPUES_PIZZA", "mcBotonDespuesPizza");
    room.arrow(LEFT);
    room.arrow(RIGHT);
}
