#include "roomkit/Room.h"

// A few words between the bedroom and the first hall. The player never walks here.

void SF_CuartoLeyendaTasks() {
    Room room("CUARTO_LEYENDA");
    room.startKit();
    room.sequences();
    room.flow("DELAY_CUARTO_LEYENDA_INTRO", {
        {NOP,                 START,              nop()},
        {"A_CUARTO_LEYENDA",  THEN,               enter("CUARTO_LEYENDA")},
        {"OCULTA_INVENTARIO", ALSO,               hideInventory()},
        {"ESPERA",            "A_CUARTO_LEYENDA", nop().hold(60)},
        {"DELAY_INICIO",      THEN,               queueIntro("CUARTO_INICIO")},
    });
    room.ground();
    room.person("GORP_CUARTO_LEYENDA", "mcGorp");
    room.scenery("LEYENDA_TEXTO", "mcLeyendaTexto");
}
