#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Cellar corridor, fog on the floor.

void SF_CuartoPrevioZombiesTasks() {
    Room room("CUARTO_PREVIO_ZOMBIES");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("ZOMBIE1_CUARTO_PREVIO_ZOMBIES", "mcZombie1");
    room.thing("ZOMBIE2_CUARTO_PREVIO_ZOMBIES", "mcZombie2");
    room.scenery("AUX_CEREBREO_PREVIO", "mcAuxCerebreoPrevio");
    room.linkButton("BOTON_PREVIO_ZOMBIES", "mcBotonPrevioZombies");
    room.arrow(RIGHT);
    room.arrow(BACK);
    room.arrow(LEFT);
}
