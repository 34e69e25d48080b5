#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Long hospital corridor with a slope.

void SF_CuartoSkateTasks() {
    Room room("CUARTO_SKATE");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("ENFERMERA_CUARTO_SKATE", "mcEnfermera");
    room.scenery("ARMARIO_ENFERMERA", "mcArmarioEnfermera");
    room.scenery("SUBE_SKATE", "mcSubeSkate");
    room.scenery("AUX_SKATE", "mcAuxSkate");
    room.scenery("ENFERMERA_PERDIO", "mcEnfermeraPerdio");
    room.scenery("AUX_MUEBLE", "mcAuxMueble");
    room.linkButton("BOTON_SKATE", "mcBotonSkate");
    room.arrow(BACK);
    room.arrow(LEFT);
    room.arrow(FRONT);
}
