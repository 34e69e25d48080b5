#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Lift lobby of a fairground hotel.

void SF_CuartoPayasoTasks() {
    Room room("CUARTO_PAYASO");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("PAYASO_CUARTO_PAYASO", "mcPayaso");
    room.thing("CONTROL_LANZADOR", "mcControlLanzador", "payaso.control_lanzador");
    room.thing("LANZADOR_PELOTA", "mcLanzadorPelota");
    room.scenery("AUX_LANZADOR", "mcAuxLanzador");
    room.thing("LANZADOR_ESC", "mcLanzadorEsc");
    room.thing("AUX_TECLADO_JUEGO", "mcAuxTecladoJuego");
    room.thing("PUERTA_ASCENSOR02", "mcPuertaAscensor02");
    room.scenery("PAYASO_CABEZA", "mcPayasoCabeza");
    room.thing("AUX_PELOTA_PAYASO", "mcAuxPelotaPayaso");
    room.scenery("AUX_PELOTAS", "mcAuxPelotas");
    room.scenery("PELOTA_PAYASO", "mcPelotaPayaso");
    room.thing("BATERIA_PERRITO", "mcBateriaPerrito");
    room.linkButton("BOTON_PAYASO", "mcBotonPayaso");
    room.arrow(LEFT);
    room.arrow(RIGHT);
}
