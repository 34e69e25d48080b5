#include "roomkit/Room.h"

// A corridor used as a tennis court. The spare net and a ball lie about.

void SF_CuartoPrevioHouseTasks() {
    Room room("CUARTO_PREVIO_HOUSE");
    room.startKit();
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_HOUSE_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("NET_INV", "mcNetInv");
    room.pickUp(BACK, "AgachaEspalda", "previo_house.malla");
    room.thing("PELOTA_TENIS", "mcPelotaTenis");
    room.pickUp(BACK, "AgachaEspalda", "previo_house.pelota_tenis");

    room.linkButton("BOTON_PREVIO_DOCTOR", "mcBotonPrevioDoctor")->AlwaysForward = true;
    room.exit(FRONT, "CUARTO_PREVIO_GALLINA", {.onMap = true});
    room.exit(RIGHT, "CUARTO_DOCTOR_HOUSE", {.onMap = true});
    room.exit(BACK, "CUARTO_JAULA");
}
