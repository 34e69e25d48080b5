#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Wine cellar, long given up.

void SF_CuartoAranaTasks() {
    Room room("CUARTO_ARANA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.person("ARANA_CUARTO_ARANA", "mcArana");
    room.thing("TRAMPOLIN_ESC", "mcTrampolinEsc");
    room.scenery("PEGAMENTO_ESC", "mcPegamentoEsc");
    room.scenery("ARANA1", "mcArana1");
    room.scenery("ARANA2", "mcArana2");
    room.thing("OBJETO_ARANA", "mcObjetoArana");
    room.scenery("AUX_PEGAMENTO_ARANA", "mcAuxPegamentoArana");
    room.scenery("AUX_TRAMPOLIN_ARANA", "mcAuxTrampolinArana");
    room.person("SILBATO", "mcSIlbato");
    room.linkButton("BOTON_ARANA", "mcBotonArana");
    room.arrow(BACK);
}
