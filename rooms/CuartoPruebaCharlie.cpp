#include "roomkit/Room.h"

// The rehearsal stage: no way leads here, and both doors lead to Charlie, each to another side of his room.

void SF_CuartoPruebaCharlieTasks() {
    Room room("CUARTO_PRUEBA_CHARLIE");
    room.startKit({
        {NOP,             START, nop()},
        {"GANA_BORRADOR", THEN,  gain("BORRADOR")},
        {"GANA_LAPIZ",    ALSO,  gain("LAPIZ")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PRUEBA_CHARLIE_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.linkButton("BOTON_PRUEBA_CHARLIE", "mcBotonPruebaCharlie")->AlwaysForward = true;
    room.arrow(LEFT);
    room.onClick({
        {"CAMINAR",     START, walkToClicked(LEFT)},
        {"DELAY_INTRO", THEN,  queueIntro("CUARTO_CHARLIE")},
    });
    room.arrow(RIGHT);
    room.onClick({
        {"CAMINAR",               START, walkToClicked(RIGHT)},
        {"ADD_ENTRO_CHARLIE_IZQ", THEN,  setFlag("ENTRO_CHARLIE_IZQ")},
        {"DELAY_INTRO",           ALSO,  queueIntro("CUARTO_CHARLIE")},
    });
}
