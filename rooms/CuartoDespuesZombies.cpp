#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Hardware shop's back room.

void SF_CuartoDespuesZombiesTasks() {
    Room room("CUARTO_DESPUES_ZOMBIES");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("ZOMBIE1_CUARTO_DESPUES_ZOMBIES", "mcZombie1");
    room.person("ZOMBIE2_CUARTO_DESPUES_ZOMBIES", "mcZombie2");
    room.scenery("AUX_CEREBRO_DESPUES", "mcAuxCerebroDespues");
    room.thing("CLAVOS", "mcClavos", "despues_zombies.clavos");
    room.linkButton("BOTON_DESPUES_ZOMBIES", "mcBotonDespuesZombies");
    room.arrow(LEFT);
    room.arrow(RIGHT);
    room.arrow(BACK);
}
