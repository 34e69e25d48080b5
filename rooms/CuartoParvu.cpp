#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Baggage hall of a very small airport.

void SF_CuartoParvuTasks() {
    Room room("CUARTO_PARVU");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("PARVU_CUARTO_PARVU", "mcParvu", "parvu.parvu");
    room.scenery("NOVIA_CUARTO_PARVU", "mcNovia");
    room.thing("NOVIO_CUARTO_PARVU", "mcNovio");
    room.scenery("BANDA_TRANSPORTADORA", "mcBandaTransportadora");
    room.thing("MALETA", "mcMaleta", "parvu.maleta");
    room.thing("TARJETA", "mcTarjeta", "parvu.tarjeta");
    room.thing("LIBRO", "mcLibro", "parvu.libro");
    room.scenery("AUX_BANDA", "mcAuxBanda");
    room.linkButton("BOTON_PARVU", "mcBotonParvu");
    room.arrow(LEFT);
}
