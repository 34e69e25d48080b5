/*
 * Fills the room CUARTO_SKATE with tables of named steps and ties them to a timer, props and
 * arrows. The second field of a row says when its step starts: THEN after the row above, ALSO
 * along with it, CALLED when something picks it by name, a quoted name after that step. The chase
 * ends by the countdown or by a drop of the board, and both run into the same losing steps unless
 * PUSO_MUEBLE and PUSO_CAJA_FIERRO are both set. Drop and click tables belong to the item or arrow
 * declared just before them, so the order of calls matters.
 */
#include "roomkit/Room.h"

// The hospital ramp, where the chase by the nurse ends. She steps on a skateboard that lies in her way. Only
// a chest of drawers with an iron box on it stops her for good.

namespace {

// The item name of the nurse, for play, show, hide, turn, place and keepInFront. Steps that walk,
// mask or move her between scenes take her clip name mcEnfermera instead, so the two must not be
// swapped.
constexpr std::string_view nurse = "ENFERMERA_CUARTO_SKATE";
// This way and the one to the left are hidden when the nurse comes in. Both outcomes of the chase
// have to show them again, or he would be shut in after a loss.
constexpr std::string_view arrowUp = "FLECHA_ARRIBA_CUARTO_SKATE";
constexpr std::string_view arrowLeft = "FLECHA_IZQUIERDA_CUARTO_SKATE";
// Unlike the other two, this arrow starts hidden. Beating the nurse shows it, and so does the
// start kit.
constexpr std::string_view arrowDown = "FLECHA_ABAJO_CUARTO_SKATE";

// She has come up to him. Afterwards all is as before the chase, but what he has set up stays.
void caught(Room& room) {
    // goOn adds to the table begun last, and the first row is THEN, so the caller's last row
    // decides when the capture starts. The game-over screen and the resets start together after
    // REINICIA_JUEGO, so the room is put back while the screen is up. PUSO_MUEBLE and
    // PUSO_CAJA_FIERRO are left alone. SALIR_ESC_ENFERMERA is dropped, and until it is set again
    // the board can't be laid down: that drop ends in a remark.
    room.goOn({
        {"ENFERMERA_CUARTO_SKATE_GPLAY_ATACA_ENFERMERA",  THEN, play(nurse, "AtacaEnfermera")},
        {"OCULTA_CURRENT_CHARACTER",                      THEN, hide(hero)},
        {"ENFERMERA_CUARTO_SKATE_GPLAY_ATACA_ENFERMERA2", ALSO, play(nurse, "AtacaEnfermera2").hold(25)},
        {"REINICIA_JUEGO",                                THEN, nop()},
        {"SCREEN_PERDISTE",                               THEN, gameOver("Enfermera3")},
        {"MOUSE_ENABLED",                                 ALSO, freeInput()},
        {"LIBERA_EXPRESION",                              ALSO, freeFace()},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_SKATE",            ALSO, show(arrowUp)},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_SKATE",         ALSO, show(arrowLeft)},
        {"MUESTRA_CURRENT_CHARACTER",                     ALSO, show(hero)},
        {"ORIENTA_LEFT",                                  ALSO, turn(LEFT, nurse)},
        {"REUBICA_ENFERMERA",                             ALSO, bringToScene("mcEnfermera", "CUARTO_SKATE")},
        {"MUEVE_ENFERMERA_CUARTO_SKATE_START_ENFERMERA",  ALSO, place(nurse, "mcGuiaEnfermera")},
        {"A_CUARTO_SKATE_2",                              ALSO, enter("CUARTO_SKATE", FRONT, "mcGuiaStart")},
        {"DROP_SALIR_ESC_ENFERMERA",                      ALSO, dropFlag("SALIR_ESC_ENFERMERA")},
    });
}

// Registers the nurse's entry and the capture when time runs out. The calls fill tables; the steps
// themselves run later, when a flow is started by its name.
void chase(Room& room) {
    // The intro holds one empty step. It neither hides the arrows nor sets the timer flag, so it
    // starts no chase; that is the task of the next flow.
    room.flow("DELAY_CUARTO_SKATE_INTRO", {{NOP, START, nop()}});
    // The timer flag is THEN after the step that brings him into the room, so the time he has does
    // not shrink while the scene changes. Input is freed in the same group, since he must be able
    // to act before the count ends.
    room.flow("DELAY_CUARTO_SKATE_INGRESA_ENFERMERA", {
        {NOP,                                    START, nop()},
        {"LIBERA_EXPRESION",                     THEN,  freeFace()},
        {"REUBICA_ENFERMERA_2",                  ALSO,  bringToScene("mcEnfermera", "CUARTO_SKATE")},
        {"OCULTA_FLECHA_ARRIBA_CUARTO_SKATE",    ALSO,  hide(arrowUp)},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_SKATE", ALSO,  hide(arrowLeft)},
        {"MOUSE_ENABLED",                        ALSO,  freeInput()},
        {"A_CUARTO_SKATE",                       ALSO,  enter("CUARTO_SKATE", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"ADD_ACTIVA_TIMER_SKATE",               THEN,  setFlag("ACTIVA_TIMER_SKATE")},
    });
    // He walks to his place first. Then the lock on input, the mask and the nurse's walk start
    // together, because her walk names CAMINAR_ENTRA_TOBAL. With THEN she would wait for the pause
    // of 10 and for the fright as well. The mask comes off once she has arrived, as that row
    // follows her walk.
    room.flow("DELAY_ATRAPA_SKATE", {
        {NOP,                                 START,                 nop()},
        {"CAMINAR_ENTRA_TOBAL",               THEN,                  walkTo("mcGuiaEntraTobal", LEFT)},
        {"MOUSE_DISABLED",                    THEN,                  lockInput()},
        {"ACTIVA_ENFERMERA_MASK",             ALSO,                  mask("mcEnfermera", "mcMask")},
        {"DUMMY_2",                           ALSO,                  nop().hold(10)},
        {"START_CARTOON_SORPRENDE_2",         THEN,                  sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_2",              ALSO,                  lockFace("Asustado")},
        {"CAMINAR_ENFERMERA_START_ENFERMERA", "CAMINAR_ENTRA_TOBAL", walkTo("mcGuiaStartEnfermera", RIGHT, "mcEnfermera")},
        {"DESACTIVA_ENFERMERA_MASK",          THEN,                  unmask("mcEnfermera").hold(10)},
    });
    // Hangs on the unmasking of the nurse, the last row above. A row or flow put in between would
    // change what the capture waits for.
    caught(room);
    // The last row of caught belongs to the resets, so THEN would bring the music back after a
    // mere reset step. Naming the screen makes it wait until that has ended.
    room.goOn({{"REACTIVA_SONIDO", "SCREEN_PERDISTE", resumeMusic()}});
    // When the count of 5 is up, the capture flow is started by name. The flags
    // ACTIVA_TIMER_SKATE, set on entry, and DESACTIVA_TIMER_SKATE, set when the board is laid
    // down, carry the timer's name, so rename them together.
    room.countdown("TIMER_SKATE", 5, "DELAY_ATRAPA_SKATE");
}

// Plays the laying of the board and the three ways it can end. The two failing branches meet in a
// row with anyOf, because just one of them runs and a wait for both would never end. The winning
// branch is added after the losing steps, so that those follow the failing branches and not the
// win.
void skateboardInHerWay(Room& room) {
    // The test for both flags stands before the test for PUSO_MUEBLE, which holds in that case
    // too. No flag leads to DUMMY_2 and GolpeaEnfermera3, PUSO_MUEBLE alone to DUMMY_5 and
    // GolpeaEnfermera1, both to DUMMY_4 and GolpeaEnfermera2. The flag against the timer is set as
    // he starts to walk, not when the board lies there, since the scene that follows takes time of
    // its own.
    room.onDrop("SKATE", {
        {"DECIDE_SALIR_ESC_ENFERMERA",            START,  when("HAVE@SALIR_ESC_ENFERMERA", NOP).otherwise("MSJ_PANEL_2")},
        {"MSJ_PANEL_2",                           CALLED, remark("skate.que_nos_persiga").at(0, -20).margin(40)},
        {NOP,                                     CALLED, nop()},
        {"ADD_DESACTIVA_TIMER_SKATE",             THEN,   setFlag("DESACTIVA_TIMER_SKATE")},
        {"CAMINAR_SUBE_SKATE",                    ALSO,   walkToItem("SUBE_SKATE", BACK)},
        {"PIERDE_SKATE",                          THEN,   lose("SKATE")},
        {"CHAR_GSTOP_AGACHA_ESPALDA",             ALSO,   stopAt(hero, "AgachaEspalda").hold(10)},
        {"MUESTRA_SUBE_SKATE_2",                  THEN,   show("SUBE_SKATE")},
        {"ORIENTA_BACK",                          ALSO,   turn(BACK)},
        {"CAMINAR_ENTRA_TOBAL",                   ALSO,   walkTo("mcGuiaEntraTobal", LEFT)},
        {"DUMMY_3",                               THEN,   nop()},
        {"ACTIVA_ENFERMERA_MASK_2",               THEN,   mask("mcEnfermera", "mcMask")},
        {"CAMINAR_ENFERMERA_START_ENFERMERA_2",   ALSO,   walkTo("mcGuiaSubeSkate", RIGHT, "mcEnfermera")},
        {"DESACTIVA_ENFERMERA_MASK_2",            THEN,   unmask("mcEnfermera")},
        {"OCULTA_ENFERMERA_CUARTO_SKATE",         ALSO,   hide(nurse)},
        {"SUBE_SKATE_GPLAY_SUBE",                 ALSO,   play("SUBE_SKATE", "Sube")},
        {"OCULTA_SUBE_SKATE",                     THEN,   hide("SUBE_SKATE")},
        {"ENFERMERA_CUARTO_SKATE_ALWAYS_FORWARD", ALSO,   keepInFront(nurse)},
        {"MUESTRA_ENFERMERA_CUARTO_SKATE",        ALSO,   show(nurse)},
        {"DECIDE_PUSO_CAJA_FIERRO",               ALSO,   when("HAVE@PUSO_MUEBLE;HAVE@PUSO_CAJA_FIERRO", "DUMMY_4").when("HAVE@PUSO_MUEBLE", "DUMMY_5").otherwise("DUMMY_2")},

        // Nothing is in her way
        {"DUMMY_2",                                        CALLED, nop()},
        {"ENFERMERA_CUARTO_SKATE_GPLAY_GOLPEA_ENFERMERA3", THEN,   play(nurse, "GolpeaEnfermera3")},
        {"ENFERMERA_CUARTO_SKATE_GSTOP_PARADO3",           THEN,   stopAt(nurse, "Parado3")},
        {"SUBE_SKATE_GSTOP_NORMAL_3",                      ALSO,   stopAt("SUBE_SKATE", "Normal")},
        {"MUEVE_ENFERMERA_CUARTO_SKATE_MUEVE_ENFERMERA2",  THEN,   place(nurse, "mcGuiaMueveEnfermera2")},
        {"ORIENTA_RIGHT_2",                                ALSO,   turn(RIGHT, nurse)},

        // Only the chest of drawers
        {"DUMMY_5",                                        CALLED, nop()},
        {"ENFERMERA_CUARTO_SKATE_GPLAY_GOLPEA_ENFERMERA1", THEN,   play(nurse, "GolpeaEnfermera1")},
        {"ENFERMERA_CUARTO_SKATE_GSTOP_PARADO1",           THEN,   stopAt(nurse, "Parado1")},
        {"SUBE_SKATE_GSTOP_NORMAL",                        ALSO,   stopAt("SUBE_SKATE", "Normal")},
        {"MUESTRA_SUBE_SKATE",                             ALSO,   show("SUBE_SKATE")},  // it has rolled back to its mark
        {"MUEVE_ENFERMERA_CUARTO_SKATE_MUEVE_ENFERMERA",   THEN,   place(nurse, "mcGuiaMueveEnfermera")},
        {"ORIENTA_RIGHT",                                  ALSO,   turn(RIGHT, nurse)},

        // After either she comes back for him.
        {"ENFERMERA_CUARTO_SKATE_ALWAYS_FORWARD_2", anyOf("ORIENTA_RIGHT;ORIENTA_RIGHT_2"), keepInFront(nurse, false)},

        {"ORIENTA_RIGHT_3",                    ALSO, turn(RIGHT)},
        {"START_CARTOON_SORPRENDE",            THEN, sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                 ALSO, lockFace("Asustado")},
        {"CAMINAR_ENFERMERA_START_ENFERMERA2", THEN, walkTo("mcGuiaStartEnfermera2", LEFT, "mcEnfermera").hold(10)},
    });
    // The first row waits for her walk to mcGuiaStartEnfermera2, so that walk has to stay the last
    // row of the table above.
    caught(room);
    // The first two rows join the resets in caught. The board is hidden because the branch with
    // the chest alone has shown it, and given back because PIERDE_SKATE took it; without that he
    // could not try again. The winning branch starts at a CALLED row and gives no board back.
    // Hiding ENFERMERA_PERDIO names the fade, as the row above it is a sound, and the flag for her
    // defeat is set after that.
    room.goOn({
        {"OCULTA_SUBE_SKATE_2", ALSO,              hide("SUBE_SKATE")},
        {"GANA_SKATE",          ALSO,              gain("SKATE")},
        {"REACTIVA_SONIDO",     "SCREEN_PERDISTE", resumeMusic()},

        // The chest of drawers with the box
        {"DUMMY_4",                                        CALLED,                   nop()},
        {"ENFERMERA_CUARTO_SKATE_GPLAY_GOLPEA_ENFERMERA2", THEN,                     play(nurse, "GolpeaEnfermera2")},
        {"ENFERMERA_CUARTO_SKATE_GSTOP_PARADO2",           THEN,                     stopAt(nurse, "Parado2")},
        {"SUBE_SKATE_GSTOP_NORMAL_2",                      THEN,                     stopAt("SUBE_SKATE", "Normal")},
        {"ENFERMERA_CUARTO_SKATE_ALWAYS_FORWARD_3",        THEN,                     keepInFront(nurse, false)},
        {"OCULTA_ENFERMERA_CUARTO_SKATE_2",                ALSO,                     hide(nurse)},
        {"ARMARIO_ENFERMERA_GSTOP_NORMAL",                 ALSO,                     stopAt("ARMARIO_ENFERMERA", "Normal")},
        {"MUESTRA_ENFERMERA_PERDIO",                       ALSO,                     show("ENFERMERA_PERDIO").hold(20)},
        {"APAGA_ENFERMERA_PERDIO",                         THEN,                     fadeOut("ENFERMERA_PERDIO", 10)},
        {"START_LASER_DESVANECE2",                         ALSO,                     sound("laser_desvanece2")},
        {"OCULTA_ENFERMERA_PERDIO",                        "APAGA_ENFERMERA_PERDIO", hide("ENFERMERA_PERDIO")},
        {"ADD_DERROTO_ENFERMERA",                          THEN,                     setFlag("DERROTO_ENFERMERA")},
        {"SHOW_X_CUARTO_ENFERMERA",                        ALSO,                     crossOnMap("CUARTO_ENFERMERA")},
        {"OCULTA_EQUIS_SKATE_SKATE",                       ALSO,                     hideClip("mcEquisSkate_Skate")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_SKATE_3",           ALSO,                     show(arrowUp)},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_SKATE_3",        ALSO,                     show(arrowLeft)},
        {"MSJ_PANEL",                                      ALSO,                     remark("skate.adios_enfermera").margin(20)},
        {"MOUSE_ENABLED_3",                                ALSO,                     freeInput()},

        // A way down opens.
        {"MUESTRA_FLECHA_ABAJO_CUARTO_SKATE",  "MSJ_PANEL",                          show(arrowDown)},
        {"ENCIENDE_FLECHA_ABAJO_CUARTO_SKATE", ALSO,                                 fadeIn(arrowDown, 10)},
        {"START_LASER_AVISO_LISTO",            ALSO,                                 sound("laser_aviso_listo")},
        {"COMENTA_ABAJO",                      "ENCIENDE_FLECHA_ABAJO_CUARTO_SKATE", remark("skate.flecha_abajo").with(&Task::Position, FRONT).unhurried()},
    });
}

}  // namespace

// Rows refer to items, clips and other steps by strings, so the compiler will not notice a name
// that is changed in one place and not in the others.
void SF_CuartoSkateTasks() {
    Room room("CUARTO_SKATE");
    room.scene().MultiCharacterSort = true;
    // The kit holds none of the three things this room accepts, SKATE, MUEBLE and CAJA_MADERA. It
    // does show the arrow down, which otherwise waits for the nurse's defeat.
    room.startKit({
        {NOP,                                 START, nop()},
        {"GANA_TRAJE_INDIO",                  THEN,  gain("TRAJE_INDIO")},
        {"GANA_IMAN",                         ALSO,  gain("IMAN")},
        {"GANA_GRANADA",                      ALSO,  gain("GRANADA")},
        {"GANA_HACHA",                        ALSO,  gain("HACHA")},
        {"GANA_GLOBO",                        ALSO,  gain("GLOBO")},
        {"GANA_RAMPA",                        ALSO,  gain("RAMPA")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_SKATE", ALSO,  show(arrowDown)},
    });
    // Comes before chase, whose flows are added to what is opened here.
    room.sequences();
    chase(room);
    room.ground();
    room.hero();

    // Ties the item name to the clip name, so that steps using either one reach the same nurse.
    room.person(nurse, "mcEnfermera");
    room.scenery("ARMARIO_ENFERMERA", "mcArmarioEnfermera");
    room.scenery("SUBE_SKATE", "mcSubeSkate");

    // The place where the board is dropped. SUBE_SKATE can't serve for that, as it stays hidden
    // until he has laid the board down.
    room.scenery("AUX_SKATE", "mcAuxSkate");
    skateboardInHerWay(room);

    // Takes the nurse's place after the winning blow: she is hidden in the same group in which
    // this is shown, and this is what fades out.
    room.scenery("ENFERMERA_PERDIO", "mcEnfermeraPerdio");

    // Takes both the chest and the box, as the two drop tables below belong to it.
    room.scenery("AUX_MUEBLE", "mcAuxMueble");
    // Without the chest nothing happens. With it, CAJA_FIERRO decides, a flag set in
    // CUARTO_YANDERE when the bar goes into the block. The item is called CAJA_MADERA in each
    // state, so a block with a hole but no bar also arrives here, fails the test and gets the
    // remark that it is too light. It is then kept, since PIERDE_CAJA_MADERA lies on the other
    // branch.
    room.onDrop("CAJA_MADERA", {
        {NOP,                                   START,  nop()},
        {"DECIDE_CAJA_FIERRO",                  THEN,   when("DONTHAVE@PUSO_MUEBLE", NADA).when("HAVE@CAJA_FIERRO", "DUMMY_2").otherwise("COMENTA_AGREGAR")},
        {"DUMMY_2",                             CALLED, nop()},
        {"CAMINAR_COLOCA_CAJA",                 THEN,   walkTo("mcGuiaColocaCaja", RIGHT)},
        {"CHAR_GSTOP_EMPINA_PERFIL",            THEN,   stopAt(hero, "EmpinaPerfil").hold(10)},
        {"ORIENTA_RIGHT",                       THEN,   turn(RIGHT)},
        {"PIERDE_CAJA_MADERA",                  ALSO,   lose("CAJA_MADERA")},
        {"ARMARIO_ENFERMERA_GSTOP_CAJA_FIERRO", ALSO,   stopAt("ARMARIO_ENFERMERA", "CajaFierro")},
        {"ADD_PUSO_CAJA_FIERRO",                ALSO,   setFlag("PUSO_CAJA_FIERRO")},
        {"COMENTA_AGREGAR",                     CALLED, remark("skate.caja_ligera")},
    });
    // The flag goes up in the same group that shows the chest, so what the nurse runs into agrees
    // with what is seen. It also opens the way for the box.
    room.onDrop("MUEBLE", {
        {"CAMINAR_ARMARIO_ENFERMERA",     START, walkToItem("ARMARIO_ENFERMERA", RIGHT)},
        {"CHAR_GSTOP_ESTIRA_MANO_PERFIL", THEN,  stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"MUESTRA_ARMARIO_ENFERMERA",     THEN,  show("ARMARIO_ENFERMERA")},
        {"START_GOLPE_MADERA",            ALSO,  sound("golpe_madera")},
        {"OCULTA_EQUIS_SKATE_MUEBLE",     ALSO,  hideClip("mcEquisSkate_Mueble")},
        {"PIERDE_MUEBLE",                 ALSO,  lose("MUEBLE")},
        {"ORIENTA_RIGHT",                 ALSO,  turn(RIGHT)},
        {"MUESTRA_AUX_MUEBLE",            ALSO,  show("AUX_MUEBLE")},
        {"ADD_PUSO_MUEBLE",               ALSO,  setFlag("PUSO_MUEBLE")},
    });

    room.linkButton("BOTON_SKATE", "mcBotonSkate");
    room.exit(BACK, "CUARTO_PREVIO_SKATE", {.facing = LEFT});

    room.arrow(LEFT);
    // There is no enter step here, unlike on the way down. The click ends by queueing the intro of
    // the other room.
    room.onClick({
        {"CAMINAR",                   START, walkToClicked(LEFT)},
        {"MUESTRA_ICON_ENFERMERA",    THEN,  showClip("mcIconEnfermera")},
        {"SHOW_MAP_CUARTO_ENFERMERA", ALSO,  markOnMap("CUARTO_ENFERMERA")},
        {"DELAY_INTRO",               ALSO,  queueIntro("CUARTO_ENFERMERA")},
    });

    room.arrow(FRONT);
    // The map step names CAMINAR because the row above it is a branch that may not run. With THEN
    // or ALSO he could not leave once he has GANO_RAMPA_NINO.
    room.onClick({
        {"CAMINAR",                 START,     walkToClicked(FRONT)},
        {"DECIDE_GANO_RAMPA_NINO",  THEN,      when("DONTHAVE@GANO_RAMPA_NINO", "DISABLE_EVENTS_DINAMITA").otherwise(NADA)},
        {"DISABLE_EVENTS_DINAMITA", CALLED,    disable("DINAMITA")},
        {"SHOW_MAP_CUARTO_RAMPA",   "CAMINAR", markOnMap("CUARTO_RAMPA")},
        {"A_CUARTO_RAMPA",          ALSO,      enter("CUARTO_RAMPA", RIGHT, "mcFlechaIzquierda.mcTarget")},
    });

    // The guides are marks for walking and placing and are not meant to be seen. The board, the
    // chest, the beaten nurse, the arrow down and the icon are hidden just at first and shown by
    // later steps.
    room.hideClips({"mcGuiaStartEnfermera", "mcMask", "mcGuiaEnfermera", "mcGuiaColocaCaja", "mcGuiaStart", "mcGuiaEntraTobal",
                    "mcSubeSkate", "mcGuiaMueveEnfermera", "mcGuiaStartEnfermera2", "mcEnfermeraPerdio", "mcArmarioEnfermera",
                    "mcGuiaParado", "mcGuiaSubeSkate", "mcGuiaMueveEnfermera2", "mcFlechaAbajo", "mcIconEnfermera"});
    // Listed from front to back. The nurse is not in the list, as keepInFront changes her depth
    // during the scene.
    room.frontToBack("RULE_FLECHA_IZQUIERDA_CUARTO_SKATE", {arrowLeft, "ENFERMERA_PERDIO", "SUBE_SKATE", "ARMARIO_ENFERMERA", arrowUp});
}
