/*
 * Sets up a plain room with three things to pick up and two exits; no flag is tested or set here,
 * so nothing depends on the order of play.
 */
#include "roomkit/Room.h"

// The loading bay behind the pizzeria: a match, a sneaker and a stool for later.

void SF_CuartoDespuesPizzaTasks() {
    Room room("CUARTO_DESPUES_PIZZA");
    room.startKit({
        {NOP,            START, nop()},
        {"GANA_CEREBRO", THEN,  gain("CEREBRO")},
        {"GANA_RED",     ALSO,  gain("RED")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_DESPUES_PIZZA_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("FOSFORO", "mcFosforo");
    room.pickUp(BACK, "AgachaEspalda", "despues_pizza.fosforo");

    room.thing("ZAPATILLA", "mcZapatilla");
    room.pickUp(BACK, "AgachaEspalda", "despues_pizza.zapatilla");

    room.thing("ASIENTO", "mcAsiento");
    // ASIENTO is also given by the start kit of the room after the yandere, so the name must stay
    // the same in both.
    room.pickUp(BACK, "EstiraManoEspalda", "despues_pizza.asiento");

    room.linkButton("BOTON_DESPUES_PIZZA", "mcBotonDespuesPizza");
    room.exit(LEFT, "CUARTO_PIZZA");
    // This exit is marked on the map, while the one to the pizzeria is not.
    room.exit(RIGHT, "CUARTO_PREVIO_ZOMBIES", {.onMap = true});
}
