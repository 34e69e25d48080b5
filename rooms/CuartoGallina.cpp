#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Theatre, the perch is the balcony.

void SF_CuartoGallinaTasks() {
    Room room("CUARTO_GALLINA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("GALLINA_CUARTO_GALLINA", "mcGallina");
    room.thing("GALLINA_ESC", "mcGallinaEsc");
    room.thing("RED_ESCENA", "mcRedEscena");
    room.linkButton("BOTON_GALLINA", "mcBotonGallina");
    room.exit(LEFT, "CUARTO_PREVIO_GALLINA");
    room.arrow(RIGHT);
}
