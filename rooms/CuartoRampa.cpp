#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Roof with a skate ramp.

void SF_CuartoRampaTasks() {
    Room room("CUARTO_RAMPA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("PARED_RAMPA", "mcParedRampa");
    room.scenery("NUBE", "mcNube");
    room.person("GLOBO", "mcGlobo");
    room.person("GRANADA", "mcGranada");
    room.scenery("RAMPA_ESC", "mcRampaEsc");
    room.scenery("POSTE_BOLA", "mcPosteBola");
    room.scenery("RAMPA_GRANDE", "mcRampaGrande");
    room.scenery("AUX_NUBE", "mcAuxNube");
    room.scenery("AUX_GRANADA", "mcAuxGranada");
    room.scenery("AUX_POSTE", "mcAuxPoste");
    room.scenery("AUX_BICICLETA_NINO", "mcAuxBicicletaNino");
    room.thing("BICICLETA", "mcBicicleta");
    room.thing("NINO", "mcNino");
    room.scenery("AUX_RAMPA", "mcAuxRampa");
    room.person("NINO_INV", "mcNinoInv");
    room.thing("DINAMITA", "mcDinamita");
    room.scenery("AUX_BOLA_RAMPA", "mcAuxBolaRampa");
    room.arrow(LEFT);
}
