/*
 * Registers a start kit, an empty intro flow and four ways out on one Room object. The handlers
 * name no target, so each onClick belongs to the arrow declared just above it. The left and back
 * arrows spell out their own steps because their entry depends on a flag, while the other two are
 * plain exits marked on the map.
 */
#include "roomkit/Room.h"

// Crossroads with a lawn carpet and a painted sky. Behind the upper way a machine starts as soon as somebody comes.

void SF_CuartoDespuesCharlieTasks() {
    Room room("CUARTO_DESPUES_CHARLIE");
    room.startKit({
        {NOP,                    START, nop()},
        {"GANA_VENTILADOR_INV",  THEN,  gain("VENTILADOR_INV")},
        {"GANA_BATERIA_PERRITO", ALSO,  gain("BATERIA_PERRITO")},
        {"GANA_SOGA_PERRITO",    ALSO,  gain("SOGA_PERRITO")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_DESPUES_CHARLIE_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.linkButton("BOTON_DESPUES_CHARLIE", "mcBotonDespuesCharlie")->AlwaysForward = true;
    room.arrow(LEFT);
    // With DERROTO_CHARLIE held he enters the room directly; without it that room's intro is
    // queued in place of the entry.
    room.onClick({
        {"CAMINAR",                 START,  walkToClicked(LEFT)},
        {"SHOW_MAP_CUARTO_CHARLIE", THEN,   markOnMap("CUARTO_CHARLIE")},
        {"DECIDE_DERROTO_CHARLIE",  ALSO,   when("HAVE@DERROTO_CHARLIE", "A_CUARTO_CHARLIE").otherwise("DELAY_INTRO")},
        {"A_CUARTO_CHARLIE",        CALLED, enter("CUARTO_CHARLIE", LEFT, "mcFlechaDerecha.mcTarget")},
        {"DELAY_INTRO",             CALLED, queueIntro("CUARTO_CHARLIE")},
    });
    room.exit(RIGHT, "CUARTO_ARRIBA_ZOMBIES", {.onMap = true});
    room.arrow(BACK);
    // JALO_PERRITO picks the entry point. Held, he arrives at the left arrow's target and the
    // steps end there. Otherwise he arrives at mcGuiaTobal, and the rows below hang on that one:
    // icon, input lock and the machine's flow.
    room.onClick({
        {"CAMINAR",                      START,  walkToClicked(BACK)},
        {"SHOW_MAP_CUARTO_PERRITO",      THEN,   markOnMap("CUARTO_PERRITO")},
        {"DECIDE_LIBERO_PERRITO",        ALSO,   when("HAVE@JALO_PERRITO", "A_CUARTO_PERRITO").otherwise("A_CUARTO_PERRITO2")},
        {"A_CUARTO_PERRITO",             CALLED, enter("CUARTO_PERRITO", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"A_CUARTO_PERRITO2",            CALLED, enter("CUARTO_PERRITO", RIGHT, "mcGuiaTobal")},
        {"MUESTRA_ICON_PERRITO",         THEN,   showClip("Main.Root.mcCuartoDespuesCharlie.mcIconPerrito")},
        {"MOUSE_DISABLED",               ALSO,   lockInput().with(&Task::InventoryBlocked, false)},
        {"FREE_FLOW_START_BAJA_MAQUINA", ALSO,   startBeside("DELAY_CUARTO_PERRITO", "DELAY_CUARTO_PERRITO_BAJA_MAQUINA")},
    });
    room.exit(FRONT, "CUARTO_PREVIO_ZOMBIES", {.onMap = true});

    // mcIconPerrito starts hidden so that the back arrow can reveal it.
    room.hideClips({"mcGuiaStart", "mcIconPerrito"});
}
