#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Dining room, laid for two.

void SF_CuartoZombiesTasks() {
    Room room("CUARTO_ZOMBIES");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("ZOMBIE1_CUARTO_ZOMBIES", "mcZombie1");
    room.thing("ZOMBIE2_CUARTO_ZOMBIES", "mcZombie2");
    room.scenery("ZOMBIES_ESC", "mcZombiesEsc");
    room.thing("RED", "mcRed", "zombies.red");
    room.thing("CEREBRO", "mcCerebro", "zombies.cerebro");
    room.thing("RECIPIENTE_CEREBRO", "mcRecipienteCerebro", "zombies.recipiente_cerebro");
    room.thing("AUX_ZOMBIES_RED", "mcAuxZombiesRed");
    room.thing("RED_ESC", "mcRedEsc");
    room.thing("ZOMBIES_PIERDE", "mcZombiesPierde");
    room.thing("LAPIZ", "mcLapiz");
    room.thing("SOGA_FOXY", "mcSogaFoxy");
    room.linkButton("BOTON_ZOMBIES", "mcBotonZombies");
    room.arrow(BACK);
    room.arrow(LEFT);
    room.arrow(RIGHT);
}
