#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Toy maker's workshop after closing time.

void SF_CuartoFoxyTasks() {
    Room room("CUARTO_FOXY");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("FOXY_CUARTO_FOXY", "mcFoxy");
    room.scenery("ATAQUE_FOXY", "mcAtaqueFoxy");
    room.thing("CANDADO", "mcCandado");
    room.linkButton("BOTON_FOXY", "mcBotonFoxy");
    room.arrow(LEFT);
    room.arrow(RIGHT);
}
