#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Playroom; the floor is a board game.

void SF_CuartoCharlieTasks() {
    Room room("CUARTO_CHARLIE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("MUNECO_CUARTO_CHARLIE", "mcMuneco");
    room.scenery("TABLERO", "mcTablero");
    room.scenery("AUX_SI_IZQ", "mcAuxSiIzq");
    room.scenery("AUX_SI_DER", "mcAuxSiDer");
    room.scenery("AUX_TABLERO", "mcAuxTablero");
    room.scenery("MUNECO_ESC", "mcMunecoEsc");
    room.linkButton("BOTON_CHARLIE", "mcBotonCharlie");
    room.exit(LEFT, "CUARTO_PREVIO_CHARLIE");
    room.exit(RIGHT, "CUARTO_DESPUES_CHARLIE");
    room.arrow(FRONT);
}
