#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Observatory on the top floor.

void SF_CuartoArribaTasks() {
    Room room("CUARTO_ARRIBA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("GANADOR_CUARTO_ARRIBA", "mcGanador");
    room.scenery("PUERTA_ASCENSOR_ARRIBA", "mcPuertaAscensorArriba");
    room.thing("BALDE_PEGAMENTO", "mcBaldePegamento");
    room.thing("PARAGUAS", "mcParaguas");
    room.linkButton("BOTON_ARRIBA", "mcBotonArriba");
    room.arrow(BACK);
}
