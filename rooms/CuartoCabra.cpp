#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Barn.

void SF_CuartoCabraTasks() {
    Room room("CUARTO_CABRA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("CABRA_CORRE", "mcCabraCorre");
    room.scenery("POSTE_CABRA1", "mcPosteCabra1");
    room.scenery("POSTE_CABRA2", "mcPosteCabra2");
    room.scenery("CABRA_REBOTA", "mcCabraRebota");
    room.scenery("PUERTA_CABRA", "mcPuertaCabra");
    room.thing("ITEM_CABRA", "mcItemCabra");
    room.scenery("CABRA_GOLPEA", "mcCabraGolpea");
    room.thing("POSTE_INVENTARIO", "mcPosteInventario");
    room.thing("POSTE_INVENTARIO2", "mcPosteInventario2");
    room.scenery("AUX_CABRA", "mcAuxCabra");
    room.thing("LATA_LOMBRICES", "mcLataLombrices", "cabra.lata_lombrices");
    room.linkButton("BOTON_CABRA", "mcBotonCabra");
    room.arrow(RIGHT);
    room.arrow(BACK);
    room.arrow(FRONT);
}
