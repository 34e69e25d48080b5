#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Yard behind it, under a painted night.

void SF_CuartoCabra2Tasks() {
    Room room("CUARTO_CABRA2");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("NOVIO_CUARTO_CABRA2", "mcNovio");
    room.person("PIZZA_CUARTO_CABRA2", "mcPizza");
    room.person("MONO_CUARTO_CABRA2", "mcMono");
    room.thing("CABRA_GOLPEADA", "mcCabraGolpeada", "cabra2.cabra_golpeada");
    room.thing("MAQUINA_CABRA", "mcMaquinaCabra");
    room.thing("CONTROL", "mcControl", "cabra2.control");
    room.linkButton("BOTON_CABRA2", "mcBotonCabra2");
    room.exit(LEFT, "CUARTO_CABRA");
}
