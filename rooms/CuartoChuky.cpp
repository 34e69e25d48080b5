#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Nursery.

void SF_CuartoChukyTasks() {
    Room room("CUARTO_CHUKY");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("GORDO_CUARTO_CHUKY", "mcGordo");
    room.thing("CHUKY_CUARTO_CHUKY", "mcChuky");
    room.scenery("COMODA1_CHUKY", "mcComoda1Chuky");
    room.scenery("COMODA2_CHUKY", "mcComoda2Chuky");
    room.thing("CAMA_CHUKY", "mcCamaChuky");
    room.thing("OBJETO_CHUKY", "mcObjetoChuky");
    room.linkButton("BOTON_CHUKY", "mcBotonChuky");
    room.arrow(LEFT);
    room.arrow(RIGHT);
    room.arrow(FRONT);
}
