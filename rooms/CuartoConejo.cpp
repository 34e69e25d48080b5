#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Magician's stage.

void SF_CuartoConejoTasks() {
    Room room("CUARTO_CONEJO");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("CONEJO_CUARTO_CONEJO", "mcConejo");
    room.person("CINTURON", "mcCinturon");
    room.scenery("ATAQUE_CONEJO", "mcAtaqueConejo");
    room.thing("BORRADOR", "mcBorrador");
    room.linkButton("BOTON_CONEJO", "mcBotonConejo");
    room.arrow(LEFT);
}
