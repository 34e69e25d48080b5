#include "roomkit/Room.h"

// The linen corridor: a mattress, and half a costume. With an axe it is good enough for rain.

void SF_CuartoDummy1Tasks() {
    Room room("CUARTO_DUMMY1");
    room.startKit();
    room.sequences();
    room.flow("DELAY_CUARTO_DUMMY1_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("COLCHON", "mcColchon");
    room.pickUp(RIGHT, "AgachaPerfil", "dummy1.colchon");

    room.thing("TRAJE_INDIO", "mcTrajeIndio");
    room.pickUp(BACK, "AgachaEspalda", "dummy1.sombrero");
    room.onDrop("HACHA", {
        {"DELAY_COMBINA_TRAJE_HACHA", START_INV, queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_COMBINA_TRAJE_HACHA")},
    });

    room.linkButton("BOTON_DUMMY1", "mcBotonDummy1")->AlwaysForward = true;
    room.exit(FRONT, "CUARTO_DESPUES_ZOMBIES", {.onMap = true});
    room.exit(LEFT, "CUARTO_ARRIBA_ZOMBIES");
}
