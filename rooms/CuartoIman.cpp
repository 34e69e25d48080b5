/*
 * Moves a magnet between the inventory and the wall. AUX_IMAN_DER is the place that takes the
 * drop, IMAN_DER the magnet once it hangs there, hidden at first. The drop swaps one for the other
 * and queues a flow of CUARTO_ENFERMERA; the flag DERROTO_ENFERMERA later decides whether a click
 * may take the magnet down.
 */
#include "roomkit/Room.h"

// A steel corridor. A magnet on its wall pulls the syringe out of the nurse's hand, in the room behind.

void SF_CuartoImanTasks() {
    Room room("CUARTO_IMAN");
    room.startKit({
        {NOP,                START, nop()},
        {"GANA_IMAN",        THEN,  gain("IMAN")},
        {"GANA_SKATE",       ALSO,  gain("SKATE")},
        {"GANA_MUEBLE",      ALSO,  gain("MUEBLE")},
        {"GANA_CAJA_MADERA", ALSO,  gain("CAJA_MADERA")},
        {"GANA_PALO",        ALSO,  gain("PALO")},
        {"GANA_BERBIQUI",    ALSO,  gain("BERBIQUI")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_IMAN_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("IMAN_DER", "mcImanDer");
    // Without DERROTO_ENFERMERA the click ends in a remark, as the walk is CALLED and the steps
    // after it hang on it. With the flag, the magnet goes back to the inventory in the same step
    // in which the syringe lands on the floor and can be used.
    room.onClick({
        {"DECIDE_DERROTO_ENFERMERA",       START,  when("HAVE@DERROTO_ENFERMERA", "CAMINAR_COLOCA_IMAN").otherwise("COMENTA_IMAN")},
        {"COMENTA_IMAN",                   CALLED, remark("iman.debe_quedarse")},
        {"CAMINAR_COLOCA_IMAN",            CALLED, walkTo("mcGuiaColocaIman", RIGHT)},
        {"EMPINA_PERFIL",                  THEN,   stopAt(hero, "EmpinaPerfil").hold(10)},
        {"INYECCION_ENFERMERA_GSTOP_PISO", THEN,   stopAt("INYECCION_ENFERMERA", "Piso")},
        {"ENABLE_INYECCION_ENFERMERA",     ALSO,   enable("INYECCION_ENFERMERA")},
        {"OCULTA_IMAN_DER",                ALSO,   hide("IMAN_DER")},
        {"GANA_IMAN",                      ALSO,   gain("IMAN")},
        {"ORIENTA_RIGHT",                  ALSO,   turn(RIGHT)},
    });

    room.scenery("AUX_IMAN_DER", "mcAuxImanDer");
    // The drop place is hidden together with the loss of the item, and the hanging magnet appears
    // after the pose UtilizaIman.
    room.onDrop("IMAN", {
        {"CAMINAR_COLOCA_IMAN",      START, walkTo("mcGuiaColocaIman", RIGHT)},
        {"OCULTA_AUX_IMAN_DER",      THEN,  hide("AUX_IMAN_DER")},
        {"PIERDE_IMAN",              ALSO,  lose("IMAN")},
        {"CHAR_GPLAY_UTILIZA_IMAN",  ALSO,  play(hero, "UtilizaIman")},
        {"MUESTRA_IMAN_DER",         THEN,  show("IMAN_DER")},
        {"OCULTA_EQUIS_IMAN",        ALSO,  hideClip("mcEquisIman")},
        {"CHAR_GPLAY_UTILIZA_IMAN2", ALSO,  play(hero, "UtilizaIman2")},
        {"ORIENTA_RIGHT",            THEN,  turn(RIGHT).hold(10)},
        {"DELAY_INYECCION_IMAN",     THEN,  queue("DELAY_CUARTO_ENFERMERA", "DELAY_CUARTO_ENFERMERA_INYECCION_IMAN")},
    });

    room.linkButton("BOTON_IMAN", "mcBotonIman");
    room.exit(BACK, "CUARTO_PREVIO_SKATE", {.onMap = true});
    room.exit(FRONT, "CUARTO_PREVIO_YANDERE");

    room.hideClips({"mcGuiaColocaIman", "mcImanDer"});
    room.frontToBack("RULE_IMAN_DER", {"IMAN_DER", "FLECHA_ARRIBA_CUARTO_IMAN"});
}
