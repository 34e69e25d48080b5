#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Inside the lift.

void SF_CuartoAscensorTasks() {
    Room room("CUARTO_ASCENSOR");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("ASCENSOR_ESC", "mcAscensorEsc");
}
