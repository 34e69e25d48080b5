#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Kitchen of a pizzeria.

void SF_CuartoPizzaTasks() {
    Room room("CUARTO_PIZZA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("PIZZA_CUARTO_PIZZA", "mcPizza");
    room.scenery("MONO_CUARTO_PIZZA", "mcMono");
    room.scenery("CORTINA", "mcCortina");
    room.scenery("PEDAZOS_PIZZA3", "mcPedazosPizza3");
    room.scenery("PEDAZOS_PIZZA2", "mcPedazosPizza2");
    room.scenery("PEDAZOS_PIZZA1", "mcPedazosPizza1");
    room.person("CABEZA_INVENTARIO", "mcCabezaInventario");
    room.thing("INFLADOR", "mcInflador");
    room.linkButton("BOTON_PIZZA", "mcBotonPizza");
    room.arrow(LEFT);
    room.arrow(RIGHT);
    room.arrow(FRONT);
    room.arrow(BACK);
}
