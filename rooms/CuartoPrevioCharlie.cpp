/*
 * Links three neighbouring rooms and offers a trampoline to pick up. The right door is the one
 * with a condition: it leads straight in after Charlie's defeat and otherwise leaves the entry to
 * the intro of CUARTO_CHARLIE.
 */
#include "roomkit/Room.h"

// A hall with a ceiling that is too low for its trampoline. Charlie waits behind the right door.

void SF_CuartoPrevioCharlieTasks() {
    Room room("CUARTO_PREVIO_CHARLIE");
    room.startKit({
        {NOP,                                   START, nop()},
        {"GANA_ZAPATILLA",                      THEN,  gain("ZAPATILLA")},
        {"GANA_LIBRO",                          ALSO,  gain("LIBRO")},
        {"GANA_BORRADOR",                       ALSO,  gain("BORRADOR")},
        {"GANA_LAPIZ",                          ALSO,  gain("LAPIZ")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_PIZZA", ALSO,  show("FLECHA_DERECHA_CUARTO_PIZZA")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_CHARLIE_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("TRAMPOLIN", "mcTrampolin");
    room.pickUp(BACK, "EstiraManoEspalda", "previo_charlie.trampolin");

    room.linkButton("BOTON_PREVIO_CHARLIE", "mcBotonPrevioCharlie");
    room.exitIntoIntro(BACK, "CUARTO_PARVU");
    room.arrow(RIGHT);
    // With DERROTO_CHARLIE set, A_CUARTO_CHARLIE runs and the CALLED row below it keeps the rest
    // from following. Without it, this table has no entry step: it sets ENTRO_CHARLIE_IZQ, which
    // marks this door, and queues the intro.
    room.onClick({
        {"CAMINAR",                START,  walkToClicked(RIGHT)},
        {"DECIDE_DERROTO_CHARLIE", THEN,   when("HAVE@DERROTO_CHARLIE", "A_CUARTO_CHARLIE").otherwise(NOP)},
        {"A_CUARTO_CHARLIE",       CALLED, enter("CUARTO_CHARLIE", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {NOP,                      CALLED, nop()},
        {"ADD_ENTRO_CHARLIE_IZQ",  THEN,   setFlag("ENTRO_CHARLIE_IZQ")},
        {"DELAY_INTRO",            ALSO,   queueIntro("CUARTO_CHARLIE")},
    });
    room.exit(FRONT, "CUARTO_PIZZA");
}
