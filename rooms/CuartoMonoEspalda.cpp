#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Gap behind a plank wall.

void SF_CuartoMonoEspaldaTasks() {
    Room room("CUARTO_MONO_ESPALDA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("AUX_TOBAL", "mcAuxTobal");
    room.linkButton("BOTON_MONO_ESPALDA", "mcBotonMonoEspalda");
    room.exit(FRONT, "CUARTO_DESPUES_FOXY", {.onMap = true});
    room.exit(BACK, "CUARTO_DESPUES_ZUZI");
}
