#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Pantry.

void SF_CuartoGordoTasks() {
    Room room("CUARTO_GORDO");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("GORDO_CUARTO_GORDO", "mcGordo");
    room.thing("HACHA", "mcHacha");
    room.linkButton("BOTON_GORDO", "mcBotonGordo");
    room.arrow(LEFT);
}
