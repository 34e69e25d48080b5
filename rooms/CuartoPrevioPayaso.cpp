/*
 * Offers a palette and a brush, and links three rooms. Dropping either of the two things on the
 * other queues the same flow of CUARTO_PAYASO, which does the combining.
 */
#include "roomkit/Room.h"

// A corridor that somebody began to paint. Palette and brush still lie there.

void SF_CuartoPrevioPayasoTasks() {
    Room room("CUARTO_PREVIO_PAYASO");
    room.startKit({
        {NOP,                     START, nop()},
        {"GANA_LANZADOR_PELOTA",  THEN,  gain("LANZADOR_PELOTA")},
        {"GANA_PINCEL",           ALSO,  gain("PINCEL")},
        {"GANA_PELOTA_TENIS",     ALSO,  gain("PELOTA_TENIS")},
        {"GANA_PALETA_COLORES",   ALSO,  gain("PALETA_COLORES")},
        {"GANA_CONTROL_LANZADOR", ALSO,  gain("CONTROL_LANZADOR")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_PAYASO_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("PALETA_COLORES", "mcPaletaColores");
    room.pickUp(BACK, "AgachaEspalda", "previo_payaso.paleta");
    // Nothing is gained or lost in this table, so what becomes of palette and brush is up to the
    // queued flow.
    room.onDrop("PINCEL", {
        {"DELAY_PALETA_PINCEL", START_INV, queue("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_PALETA_PINCEL")},
    });

    room.thing("PINCEL", "mcPincel");
    room.pickUp(BACK, "AgachaEspalda", "previo_payaso.pincel");
    // Mirror of the drop on the palette. Both have to queue the same flow, or the result would
    // depend on which item is dragged.
    room.onDrop("PALETA_COLORES", {
        {"DELAY_PALETA_PINCEL", START_INV, queue("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_PALETA_PINCEL")},
    });

    room.linkButton("BOTON_PREVIO_PAYASO", "mcBotonPrevioPayaso");
    room.exit(FRONT, "CUARTO_CABRA");
    room.exit(BACK, "CUARTO_PIZZA");
    room.exit(RIGHT, "CUARTO_PAYASO");
}
