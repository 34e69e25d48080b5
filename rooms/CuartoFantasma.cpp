#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Attic with furniture under sheets.

void SF_CuartoFantasmaTasks() {
    Room room("CUARTO_FANTASMA");
    room.unfinished();
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.scenery("VELA_ESC", "mcVelaEsc");
    room.scenery("AUX_VELA", "mcAuxVela");
    room.person("VELA", "mcVela");
    room.person("OBJETO_FANTASMA", "mcObjetoFantasma");
    room.thing("ARMARIO_FANTASMA", "mcArmarioFantasma");
    room.scenery("FANTASMA", "mcFantasma");
    room.linkButton("BOTON_FANTASMA", "mcBotonFantasma");
    room.arrow(LEFT);
    room.arrow(FRONT);
}
