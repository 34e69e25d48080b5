/*
 * Builds the cement puzzle from tables of steps that talk to each other through flags. Setting
 * down the machine shows the mixer and its buttons, water and cement each leave a flag in either
 * order, and the buttons turn the two into HIZO_MEZCLA, which the rope asks for. The pouring flow
 * needs ATO_FOXY and sets DERROTO_FOXY, which decides whether a visit to the fox ends the game. In
 * a table a row starts after the one above (THEN), along with it (ALSO), after a row it names, or
 * when a decision picks it (CALLED).
 */
#include "roomkit/Room.h"

// A building site behind the fox's room. A cement mixer can be set up, filled and started here, and a rope thrown from
// it to the fox. Once he hangs on it, the remote control pours the cement.

namespace {

// The fox has one name per room. The rope and attack steps address this one, next door, while the
// cement animation plays on the other; swapping them would act on the figure in the wrong room.
constexpr std::string_view fox = "FOXY_CUARTO_FOXY";
constexpr std::string_view foxBehind = "FOXY_CUARTO_DESPUES_FOXY";

// Registers the pouring flow and does not start it; a starter has to use the name
// DELAY_ECHA_CEMENTO. It also undoes what the rope drop in mixer() left behind, showing again the
// two arrows between the rooms that were hidden there.
void cementSequence(Room& room) {
    // Without ATO_FOXY the decision picks PANEL_1 and the steps stop at the remark, so CONTROL is
    // kept for another try. With it the decision jumps to the row named NOP and the chain below
    // runs. DUMMY_2 is an anchor: the flag, the map cross and the disabling hang on it and do not
    // wait for the animations, whereas A_CUARTO_FOXY names the fox's Cemento step, so the view
    // changes after that. Keep row names and triggers in step when renaming.
    room.flow("DELAY_ECHA_CEMENTO", {
        {"DECIDE_ATO_FOXY",                              START,                                    when("HAVE@ATO_FOXY", NOP).otherwise("PANEL_1")},
        {"PANEL_1",                                      CALLED,                                   remark("despues_foxy.falta_el_zorro")},
        {NOP,                                            CALLED,                                   nop()},
        {"PIERDE_CONTROL",                               THEN,                                     lose("CONTROL")},
        {"ADD_DESACTIVA_TIMER_TIMER_FOXY",               ALSO,                                     setFlag("DESACTIVA_TIMER_TIMER_FOXY")},
        {"DUMMY_2",                                      THEN,                                     nop()},
        {"MAQUINA2_GPLAY_VACEA",                         THEN,                                     play("MAQUINA2", "Vacea")},
        {"FOXY_CUARTO_DESPUES_FOXY_GPLAY_CEMENTO",       ALSO,                                     play(foxBehind, "Cemento")},
        {"ORIENTA_RIGHT",                                THEN,                                     turn(RIGHT)},
        {"ADD_DERROTO_FOXY",                             "DUMMY_2",                                setFlag("DERROTO_FOXY")},
        {"SHOW_X_CUARTO_FOXY",                           ALSO,                                     crossOnMap("CUARTO_FOXY")},
        {"OCULTA_ASOMA_FOXY",                            ALSO,                                     hideClip("Main.Root.mcCuartoPrevioFoxy.mcAsomaFoxy")},  // he looked in there
        {"DISABLE_EVENTS_MAQUINA2",                      ALSO,                                     disable("MAQUINA2")},
        {"DISABLE_EVENTS_BOTONERA",                      ALSO,                                     disable("BOTONERA")},
        {"A_CUARTO_FOXY",                                "FOXY_CUARTO_DESPUES_FOXY_GPLAY_CEMENTO", enter("CUARTO_FOXY", RIGHT)},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_DESPUES_FOXY",    THEN,                                     show("FLECHA_ARRIBA_CUARTO_DESPUES_FOXY")},
        {"EXPRESION_NORMAL",                             ALSO,                                     look("Normal")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_FOXY",           ALSO,                                     show("FLECHA_DERECHA_CUARTO_FOXY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_FOXY",         ALSO,                                     show("FLECHA_IZQUIERDA_CUARTO_FOXY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY", ALSO,                                     show("FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY")},
        {"MOUSE_ENABLED",                                ALSO,                                     freeInput()},
    });
}

// Declares the mixer and the three things that can be dropped on it. The clip is hidden at setup,
// so these drops come into play after the MAQUINA_CEMENTO drop has shown it. Each item is lost in
// its own table, and the flags are what later steps test.
void mixer(Room& room) {
    room.scenery("MAQUINA2", "mcMaquina2");
    // ECHO_AGUA hangs on the opening NOP row, so it is set right at the start and not after the
    // pouring. ORIENTA_RIGHT names the EchaAgua step, since the row above it no longer marks the
    // end of the animation. He is turned left a second time because the walk in between is given
    // RIGHT.
    room.onDrop("BALDE", {
        {NOP,                      START,                  nop()},
        {"PIERDE_BALDE",           THEN,                   lose("BALDE")},
        {"ORIENTA_LEFT",           ALSO,                   turn(LEFT)},
        {"MAQUINA2_GSTOP_COSTADO", ALSO,                   stopAt("MAQUINA2", "Costado")},
        {"CAMINAR_TOBAL_FOXY",     THEN,                   walkTo("mcGuiaTobalFoxy", RIGHT)},
        {"ORIENTA_LEFT_2",         THEN,                   turn(LEFT)},
        {"CHAR_GPLAY_ECHA_AGUA",   ALSO,                   play(hero, "EchaAgua")},
        {"ADD_ECHO_AGUA",          NOP,                    setFlag("ECHO_AGUA")},
        {"ORIENTA_RIGHT",          "CHAR_GPLAY_ECHA_AGUA", turn(RIGHT)},
    });
    // Mirrors the bucket, with its own flag. Neither table tests the other's flag, so the order is
    // free: after the cement alone, ECHO_CEMENTO is set and the buttons still answer that the
    // recipe is incomplete.
    room.onDrop("CEMENTO", {
        {NOP,                       START,                     nop()},
        {"PIERDE_CEMENTO",          THEN,                      lose("CEMENTO")},
        {"MAQUINA2_GSTOP_COSTADO",  ALSO,                      stopAt("MAQUINA2", "Costado")},
        {"CAMINAR_TOBAL_FOXY",      THEN,                      walkTo("mcGuiaTobalFoxy", RIGHT)},
        {"ORIENTA_LEFT",            THEN,                      turn(LEFT)},
        {"CHAR_GPLAY_ECHA_CEMENTO", ALSO,                      play(hero, "EchaCemento")},
        {"ADD_ECHO_CEMENTO",        NOP,                       setFlag("ECHO_CEMENTO")},
        {"ORIENTA_RIGHT",           "CHAR_GPLAY_ECHA_CEMENTO", turn(RIGHT)},
    });
    // Before HIZO_MEZCLA the drop ends in a remark and the rope stays in the inventory, because
    // losing it comes below DUMMY_3. The throw is shown in two rooms: the hero is masked here,
    // unmasked before the change, and then the fox is masked while he catches it. The mixer gets
    // its ConSoga pose while the view is next door, so it is in place on the return. Both arrows
    // between the rooms are hidden and this table does not bring them back.
    room.onDrop("SOGA_FOXY", {
        {NOP,                                           START,                nop()},
        {"DECIDE_DECIDE_AGUA_CEMENTO",                  THEN,                 when("HAVE@HIZO_MEZCLA", "DUMMY_3").otherwise("PANEL_FALTA")},
        {"PANEL_FALTA",                                 CALLED,               remark("despues_foxy.primero_la_mezcla")},
        {"DUMMY_3",                                     CALLED,               nop()},
        {"PIERDE_SOGA_FOXY",                            THEN,                 lose("SOGA_FOXY")},
        {"CAMINAR_TOBAL_FOXY",                          ALSO,                 walkTo("mcGuiaAtaSoga", RIGHT)},
        {"ADD_PUSO_SOGA",                               ALSO,                 setFlag("PUSO_SOGA")},
        {"ORIENTA_LEFT",                                "CAMINAR_TOBAL_FOXY", turn(LEFT)},
        {"CHAR_GPLAY_ATA_SOGA",                         ALSO,                 play(hero, "AtaSoga").hold(10)},
        {"DUMMY_2",                                     THEN,                 nop()},
        {"ACTIVA_TOBAL_MASK_DESPUES_FOXY",              THEN,                 mask("mcTobal", "mcMaskDespuesFoxy")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY", ALSO,                 hide("FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY")},
        {"CHAR_GPLAY_TIRA_SOGA",                        ALSO,                 play(hero, "TiraSoga").hold(5)},
        {"DUMMY_4",                                     THEN,                 nop()},

        // Next door
        {"DESACTIVA_TOBAL_MASK_DESPUES_FOXY",  THEN,                    unmask("mcTobal")},
        {"A_CUARTO_FOXY",                      ALSO,                    enter("CUARTO_FOXY").hold(10)},
        {"ACTIVA_FOXY_MASK_FOXY",              ALSO,                    mask("mcFoxy", "mcMaskFoxy")},
        {"OCULTA_CURRENT_CHARACTER",           ALSO,                    hide(hero)},
        {"OCULTA_FLECHA_DERECHA_CUARTO_FOXY",  ALSO,                    hide("FLECHA_DERECHA_CUARTO_FOXY")},
        {"FOXY_CUARTO_FOXY_GPLAY_RECIBE_SOGA", "ACTIVA_FOXY_MASK_FOXY", play(fox, "RecibeSoga").hold(10)},
        {"MAQUINA2_GSTOP_CON_SOGA",            THEN,                    stopAt("MAQUINA2", "ConSoga")},
        {"DESACTIVA_FOXY_MASK_FOXY",           THEN,                    unmask("mcFoxy")},
        {"A_CUARTO_DESPUES_FOXY",              THEN,                    enter("CUARTO_DESPUES_FOXY", LEFT)},
        {"ACTIVA_MAQUINA2_MASK_DESPUES_FOXY2", ALSO,                    mask("mcMaquina2", "mcMaskDespuesFoxy2")},
    });
}

// Handles the left arrow, which is safe to use once DERROTO_FOXY is set: the decision then picks
// NADA and the steps end with the entry. Without the flag the same click leads to the attack and
// the lost game, so the flag has to be set before the player can walk in unharmed.
void entryIntoFoxRoom(Room& room) {
    room.arrow(LEFT);
    // The icon is shown in two rooms, the one before the fox and this one. In the attack branch
    // REINICIA_JUEGO does nothing in spite of its name; the reset is done after it, by returning
    // to the previous scene at mcGuiaStart, putting ATAQUE_FOXY back to Normal and turning the fox
    // left again. Without those last two the next attempt would begin with the poses of the lost
    // one. The music names SCREEN_PERDISTE as its trigger and does not depend on the reset rows.
    room.onClick({
        {"CAMINAR",              START, walkToClicked(LEFT)},
        {"SHOW_MAP_CUARTO_FOXY", THEN,  markOnMap("CUARTO_FOXY")},
        {"A_CUARTO_FOXY",        ALSO,  enter("CUARTO_FOXY", LEFT, "mcFlechaDerecha.mcTarget")},
        {"MUESTRA_ICON_FOXY",    ALSO,  showClip("Main.Root.mcCuartoPrevioFoxy.mcIconFoxy")},
        {"MUESTRA_ICON_FOXY_2",  ALSO,  showClip("Main.Root.mcCuartoDespuesFoxy.mcIconFoxy")},
        {"DECIDE_DERROTO_FOXY",  ALSO,  when("HAVE@DERROTO_FOXY", NADA).otherwise("ORIENTA_RIGHT")},

        // He has heard it.
        {"ORIENTA_RIGHT",            CALLED,            turn(RIGHT, fox).hold(10)},
        {"EXPRESION_ASUSTADO",       THEN,              look("Asustado").hold(10)},
        {"OCULTA_INVENTARIO",        THEN,              hideInventory()},
        {"ATAQUE_FOXY_GPLAY_ATACA",  ALSO,              play("ATAQUE_FOXY", "Ataca").hold(10)},
        {"REINICIA_JUEGO",           THEN,              nop()},
        {"SCREEN_PERDISTE",          THEN,              gameOver("Foxy")},
        {"A_ESCENA_PREVIA",          ALSO,              Deed(SCENE, PREVIOUS_SCENE).with(&Task::MovieName, "mcGuiaStart")},
        {"ATAQUE_FOXY_GSTOP_NORMAL", ALSO,              stopAt("ATAQUE_FOXY", "Normal")},
        {"ORIENTA_LEFT_2",           ALSO,              turn(LEFT, fox)},
        {"REACTIVA_SONIDO",          "SCREEN_PERDISTE", resumeMusic()},
    });
}

}  // namespace

// Assembles the room. The flows come after sequences(), and every onDrop or onClick follows the
// object it belongs to, so a new object must not be put between such a pair.
void SF_CuartoDespuesFoxyTasks() {
    Room room("CUARTO_DESPUES_FOXY");
    room.scene().MultiCharacterSort = true;
    // Apart from PINCEL, each item given here is used up by a table in this file: four by drops
    // and CONTROL by the pouring flow. The kit sets no puzzle flags, so the whole chain still has
    // to be played from setting down the machine.
    room.startKit({
        {NOP,                                    START, nop()},
        {"GANA_PINCEL",                          THEN,  gain("PINCEL")},
        {"GANA_CEMENTO",                         ALSO,  gain("CEMENTO")},
        {"GANA_BALDE",                           ALSO,  gain("BALDE")},
        {"GANA_SOGA_FOXY",                       ALSO,  gain("SOGA_FOXY")},
        {"GANA_MAQUINA_CEMENTO",                 ALSO,  gain("MAQUINA_CEMENTO")},
        {"GANA_CONTROL",                         ALSO,  gain("CONTROL")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_INICIO",   ALSO,  show("FLECHA_ABAJO_CUARTO_INICIO")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_INICIO", ALSO,  show("FLECHA_DERECHA_CUARTO_INICIO")},
    });
    room.sequences();
    cementSequence(room);
    room.flow("DELAY_CUARTO_DESPUES_FOXY_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    // The fox is needed here as a figure for the Cemento animation, not as something to click, so
    // his mouse listeners are taken off.
    room.person(foxBehind, "mcFoxy")->RemoveMouseListeners();
    mixer(room);

    // Stands in for the mixer as the drop target until the real one is shown.
    room.scenery("AUX_MAQUINA", "mcAuxMaquina");
    // The target is hidden as soon as the steps begin and once more after MAQUINA2 is shown. The
    // buttons wait for the outstretched hand by name, and PUSO_MAQUINA is set from the opening row
    // without waiting for the walk.
    room.onDrop("MAQUINA_CEMENTO", {
        {NOP,                      START,                nop()},
        {"OCULTA_AUX_MAQUINA_2",   THEN,                 hide("AUX_MAQUINA")},
        {"PIERDE_MAQUINA_CEMENTO", ALSO,                 lose("MAQUINA_CEMENTO")},
        {"CAMINAR_ATA_SOGA",       ALSO,                 walkTo("mcGuiaAtaSoga", RIGHT)},
        {"ESTIRA_MANO_PERFIL",     THEN,                 stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"ORIENTA_RIGHT",          THEN,                 turn(RIGHT)},
        {"MUESTRA_MAQUINA2",       ALSO,                 show("MAQUINA2")},
        {"OCULTA_EQUIS_MAQUINA",   ALSO,                 hideClip("mcEquisMaquina")},
        {"OCULTA_AUX_MAQUINA",     "MUESTRA_MAQUINA2",   hide("AUX_MAQUINA")},
        {"MUESTRA_BOTONERA",       "ESTIRA_MANO_PERFIL", show("BOTONERA")},
        {"ADD_PUSO_MAQUINA",       NOP,                  setFlag("PUSO_MAQUINA")},
    });

    room.thing("BOTONERA", "mcBotonera");
    // The order of the two tests matters. ECHO_AGUA and ECHO_CEMENTO stay set after mixing, so if
    // they were tested first a second press would mix again. Water alone fails both tests and
    // gives PANEL_FALTA_MATERIAL; both flags without HIZO_MEZCLA lead to the walk and the mixing.
    // HIZO_MEZCLA waits for the SubeYGira step, so a rope dropped while the drum still turns is
    // refused.
    room.onClick({
        {NOP,                         START,                       nop()},
        {"DECIDE_HIZO_MEZCLA",        THEN,                        when("HAVE@HIZO_MEZCLA", "PANEL_MEZCLE").when("HAVE@ECHO_AGUA;HAVE@ECHO_CEMENTO", "CAMINAR_BOTONERA").otherwise("PANEL_FALTA_MATERIAL")},
        {"PANEL_MEZCLE",              CALLED,                      remark("despues_foxy.ya_mezclado")},
        {"PANEL_FALTA_MATERIAL",      CALLED,                      remark("despues_foxy.receta_incompleta")},
        {"CAMINAR_BOTONERA",          CALLED,                      walkTo("mcGuiaBotonera", BACK)},
        {"ESTIRA_MANO_ESPALDA",       THEN,                        stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"MAQUINA2_GPLAY_SUBE_YGIRA", THEN,                        play("MAQUINA2", "SubeYGira")},
        {"ORIENTA_BACK",              ALSO,                        turn(BACK)},
        {"ADD_HIZO_MEZCLA",           "MAQUINA2_GPLAY_SUBE_YGIRA", setFlag("HIZO_MEZCLA")},
    });

    room.linkButton("BOTON_DESPUES_FOXY", "mcBotonDespuesFoxy");
    // Declares its own arrow before its handler, so it can stand anywhere among these calls.
    entryIntoFoxRoom(room);
    room.exit(BACK, "CUARTO_MONO_ESPALDA");

    // Guides and masks stay hidden because they serve as positions and shapes. The mixer, the
    // buttons and the fox icon are hidden until a step shows them. mcAuxMaquina and mcEquisMaquina
    // are left out, since they go away when the machine is set down.
    room.hideClips({"mcMaquina2", "mcFoxy", "mcMaskDespuesFoxy", "mcGuiaTobalFoxy", "mcGuiaTimer", "mcBotonera",
                    "mcGuiaBotonera", "mcGuiaAtaSoga", "mcMaskDespuesFoxy2", "mcGuiaInicioFoxy", "mcGuiaStart",
                    "mcGuiaCaminaFoxy", "mcIconFoxy"});
    // The list runs from front to back, so its order is what counts: the mixer lies in front of
    // the left arrow and of the spot it replaces.
    room.frontToBack("RULE_MAQUINA2", {"MAQUINA2", "FLECHA_IZQUIERDA_CUARTO_DESPUES_FOXY",
                                       "FLECHA_ARRIBA_CUARTO_DESPUES_FOXY", "AUX_MAQUINA", "BOTONERA"});
}
