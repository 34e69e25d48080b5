#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Linen corridor.

void SF_CuartoDummy1Tasks() {
    Room room("CUARTO_DUMMY1");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("COLCHON", "mcColchon");
    room.thing("TRAJE_INDIO", "mcTrajeIndio");
    room.linkButton("BOTON_DUMMY1", "mcBotonDummy1");
    room.arrow(FRONT);
    room.arrow(LEFT);
}
