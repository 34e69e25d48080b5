#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Gallery around a hole in the floor.

void SF_CuartoArribaZombiesTasks() {
    Room room("CUARTO_ARRIBA_ZOMBIES");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("ZOMBIE1_CUARTO_ARRIBA_ZOMBIES", "mcZombie1");
    room.scenery("ZOMBIE2_CUARTO_ARRIBA_ZOMBIES", "mcZombie2");
    room.scenery("AUX_CEREBRO_ARRIBA", "mcAuxCerebroArriba");
    room.scenery("ZOMBIES_ESC02", "mcZombiesEsc02");
    room.thing("HONDA", "mcHonda", "arriba_zombies.honda");
    room.linkButton("BOTON_ARRIBA_ZOMBIES", "mcBotonArribaZombies");
    room.arrow(FRONT);
    room.arrow(BACK);
    room.exit(LEFT, "CUARTO_DESPUES_CHARLIE");
    room.exit(RIGHT, "CUARTO_DUMMY1", {.onMap = true});
}
