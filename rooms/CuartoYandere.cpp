#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Girl's room that has become a shrine to Tobal.

void SF_CuartoYandereTasks() {
    Room room("CUARTO_YANDERE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("DORLA_CUARTO_YANDERE", "mcDorla");
    room.thing("ZUZI_CUARTO_YANDERE", "mcZuzi");
    room.thing("YANDERE_CUARTO_YANDERE", "mcYandere");
    room.scenery("CORTINA_YANDERE", "mcCortinaYandere");
    room.scenery("PUERTA_YANDERE", "mcPuertaYandere");
    room.thing("CAJA_MADERA", "mcCajaMadera");
    room.thing("SOGA", "mcSoga");
    room.thing("PALO", "mcPalo");
    room.linkButton("BOTON_YANDERE", "mcBotonYandere");
    room.arrow(RIGHT);
    room.arrow(LEFT);
}
