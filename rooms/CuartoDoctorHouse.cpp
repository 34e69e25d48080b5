#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Television studio with a hospital set.

void SF_CuartoDoctorHouseTasks() {
    Room room("CUARTO_DOCTOR_HOUSE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("DOCTOR_INV", "mcDoctorInv");
    room.thing("DOCTOR_HOUSE", "mcDoctorHouse");
    room.linkButton("BOTON_DOCTOR", "mcBotonDoctor");
    room.exit(LEFT, "CUARTO_PREVIO_HOUSE");
    room.exit(RIGHT, "CUARTO_FANTASMA");
    room.exit(BACK, "CUARTO_CHUKY");
}
