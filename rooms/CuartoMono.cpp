#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Winter garden of plastic plants.

void SF_CuartoMonoTasks() {
    Room room("CUARTO_MONO");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("MONO_CUARTO_MONO", "mcMono");
    room.scenery("MONO_ATAQUE", "mcMonoAtaque");
    room.thing("BATERIA", "mcBateria", "mono.bateria");
    room.scenery("HUECO_MONO", "mcHuecoMono");
    room.thing("FLECHA_SALIR_HUECO_MONO", "mcFlechaDerecha2D");
    room.linkButton("BOTON_MONO", "mcBotonMono");
    room.arrow(LEFT);
}
