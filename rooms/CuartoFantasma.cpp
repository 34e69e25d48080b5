/*
 * Runs a trap in three steps: open the wardrobe, survive what is inside, and shut it for good. The
 * click on the wardrobe gives the battery and then looks for COLOCO_VELA, so a lit candle must
 * stand in the room beforehand. If it does, the door is shut, ENTRO_FANTASMA is set and the
 * countdown begins; the finished planks end it, and if they come too late the room is put back to
 * a state from which the player can try again. The flows that join the tools stand apart from this
 * and talk to it only through HERRAMIENTA_COMPLETA.
 */
#include "roomkit/Room.h"

// An attic with a wardrobe that somebody lives in, who is afraid of light. Whoever takes the battery out of it has
// five counts to nail it shut, with planks, hammer and nails in one hand. They are put together in any order.

namespace {

// The planks take hammer and nails. `completes` leads to DUMMY_2 when the other one is there already.
void putOnPlanks(Room& room, std::string_view flow, std::string_view decides, Deed completes, const std::string& thing,
                 const std::string& both, std::string_view label, std::string_view text) {
    // Both branches use up the thing that was dropped, and they differ in what becomes of the
    // planks. DUMMY_2 makes the finished kit and sets HERRAMIENTA_COMPLETA, the only flag the
    // wardrobe asks for. DUMMY_3 is the half-made kit, with its own picture and text and a flag
    // named by `both`, which the other call of this function tests. The row names are put together
    // from `thing` and `both`, and the second PIERDE_ row carries _2 to keep its name different
    // from the first.
    room.flow(flow, {
        {NOP,                            START,  nop()},
        {decides,                        THEN,   completes.otherwise("DUMMY_3")},
        {"DUMMY_2",                      CALLED, nop()},
        {"PIERDE_" + thing,              THEN,   lose(thing)},
        {"TABLAS_HERRA_MIENTA_COMPLETA", ALSO,   picture("TABLAS", "HerraMientaCompleta")},
        {"ADD_HERRAMIENTA_COMPLETA",     ALSO,   setFlag("HERRAMIENTA_COMPLETA")},
        {"CAMBIA_INFO_TABLAS",           ALSO,   caption("TABLAS", "fantasma.herramienta_completa")},
        {"DUMMY_3",                      CALLED, nop()},
        {"PIERDE_" + thing + "_2",       THEN,   lose(thing)},
        {"TABLAS_" + both,               ALSO,   picture("TABLAS", label)},
        {"ADD_" + both,                  ALSO,   setFlag(both)},
        {"CAMBIA_INFO_TABLAS_2",         ALSO,   caption("TABLAS", text)},
    });
}

}  // namespace

void SF_CuartoFantasmaTasks() {
    Room room("CUARTO_FANTASMA");
    room.startKit({
        {NOP,                 START, nop()},
        {"GANA_CAJA_FOSFORO", THEN,  gain("CAJA_FOSFORO")},
        {"GANA_FOSFORO",      ALSO,  gain("FOSFORO")},
        {"GANA_CLAVOS",       ALSO,  gain("CLAVOS")},
        {"GANA_MARTILLO",     ALSO,  gain("MARTILLO")},
        {"GANA_TABLAS",       ALSO,  gain("TABLAS")},
        {"GANA_VELA",         ALSO,  gain("VELA")},
    });

    room.sequences();
    room.flow("DELAY_CUARTO_FANTASMA_INTRO", {{NOP, START, nop()}});

    // The tool kit. The third piece completes it, whichever it is.
    room.flow("DELAY_CUARTO_FANTASMA_MARTILLO_CLAVO", {
        {NOP,                       START, nop()},
        {"PIERDE_CLAVOS",           THEN,  lose("CLAVOS")},
        {"MARTILLO_MARTILLO_CLAVO", ALSO,  picture("MARTILLO", "MartilloClavo")},
        {"ADD_MARTILLO_CLAVO",      ALSO,  setFlag("MARTILLO_CLAVO")},
        {"CAMBIA_INFO_MARTILLO",    ALSO,  caption("MARTILLO", "fantasma.martillo_clavos")},
    });
    // Nails onto planks. Only the hammer can still be lacking, so one flag is enough to ask for:
    // with TABLA_MARTILLO set the kit is complete, otherwise TABLA_CLAVO is set and the hammer
    // will finish it. MARTILLO_CLAVO needs no test, because nails put on the hammer have already
    // left the inventory and cannot be dropped here.
    putOnPlanks(room, "DELAY_CUARTO_FANTASMA_TABLA_CLAVO", "DECIDE_TABLA_MARTILLO", when("HAVE@TABLA_MARTILLO", "DUMMY_2"),
                "CLAVOS", "TABLA_CLAVO", "TablaClavo", "fantasma.tablas_clavos");
    // Hammer onto planks, where the nails may have come by two ways: on the hammer
    // (MARTILLO_CLAVO) or on the planks (TABLA_CLAVO). Either one completes the kit. Take planks
    // with nails on them: TABLA_CLAVO is set, the hammer is dropped, the second test leads to
    // DUMMY_2 and HERRAMIENTA_COMPLETA is set. With neither flag only TABLA_MARTILLO is set, and
    // the nails find it there when they come.
    putOnPlanks(room, "DELAY_CUARTO_FANTASMA_TABLA_MARTILLO", "DECIDE_MARTILLO_CLAVO", when("HAVE@MARTILLO_CLAVO", "DUMMY_2").when("HAVE@TABLA_CLAVO", "DUMMY_2"),
                "MARTILLO", "TABLA_MARTILLO", "TablaMartillo", "fantasma.tablas_martillo");

    // It comes out again.
    room.flow("DELAY_ATRAPA_FANTASMA", {
        {"CAMINAR_ATACA1_FANTASMA",                  START,                                                                  walkTo("mcGuiaAtaca1Fantasma", RIGHT)},
        {"ARMARIO_FANTASMA_GPLAY_ABRE_PUERTA_F",     THEN,                                                                   play("ARMARIO_FANTASMA", "AbrePuertaF")},
        {"START_CARTOON_SORPRENDE",                  THEN,                                                                   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                       ALSO,                                                                   lockFace("Asustado").hold(5)},
        {"ACTIVA_FANTASMA_MASK",                     THEN,                                                                   mask("mcFantasma", "mcMask")},
        {"FANTASMA_GPLAY_SALE_ARMARIO",              ALSO,                                                                   play("FANTASMA", "SaleArmario").hold(10)},
        {"OCULTA_CURRENT_CHARACTER",                 THEN,                                                                   hide(hero)},
        {"FANTASMA_GPLAY_JALA_TOBAL",                ALSO,                                                                   play("FANTASMA", "JalaTobal")},
        {"FANTASMA_GPLAY_JALA_TOBAL2",               THEN,                                                                   play("FANTASMA", "JalaTobal2")},
        {"ARMARIO_FANTASMA_GPLAY_CIERRA_SOLA",       ALSO,                                                                   play("ARMARIO_FANTASMA", "CierraSola")},
        {"DESACTIVA_FANTASMA_MASK",                  anyOf("ARMARIO_FANTASMA_GPLAY_CIERRA_SOLA;FANTASMA_GPLAY_JALA_TOBAL2"), unmask("mcFantasma").hold(30)},
        {"REINICIA_JUEGO",                           THEN,                                                                   nop()},
        {"MUESTRA_ICON_FANTASMA",                    THEN,                                                                   showClip("mcIconFantasma")},
        {"SCREEN_PERDISTE",                          ALSO,                                                                   gameOver("Fantasma2")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_FANTASMA", ALSO,                                                                   show("FLECHA_IZQUIERDA_CUARTO_FANTASMA")},
        {"OCULTA_VELA_ESC",                          ALSO,                                                                   hide("VELA_ESC")},
        {"MUESTRA_CURRENT_CHARACTER",                ALSO,                                                                   show(hero)},
        {"LIBERA_EXPRESION",                         ALSO,                                                                   freeFace()},
        {"FANTASMA_GSTOP_NORMAL",                    ALSO,                                                                   stopAt("FANTASMA", "Normal")},
        {"ARMARIO_FANTASMA_GSTOP_NORMAL",            ALSO,                                                                   stopAt("ARMARIO_FANTASMA", "Normal")},
        {"ENABLE_EVENTS_ARMARIO_FANTASMA",           ALSO,                                                                   enable("ARMARIO_FANTASMA")},
        {"PIERDE_BATERIA_PERRITO",                   ALSO,                                                                   lose("BATERIA_PERRITO")},
        {"MUESTRA_OBJETO_FANTASMA",                  ALSO,                                                                   show("OBJETO_FANTASMA")},
        {"A_CUARTO_FANTASMA",                        ALSO,                                                                   enter("CUARTO_FANTASMA", FRONT, "mcGuiaStart")},
        {"DROP_COLOCO_VELA",                         ALSO,                                                                   dropFlag("COLOCO_VELA")},
        {"GANA_VELA",                                ALSO,                                                                   gain("VELA")},
        {"VELA_PRENDIDO",                            ALSO,                                                                   picture("VELA", "Prendido")},
        {"CAMBIA_INFO_VELA",                         ALSO,                                                                   caption("VELA", "fantasma.vela_encendida")},
        {"DROP_ENTRO_FANTASMA",                      ALSO,                                                                   dropFlag("ENTRO_FANTASMA")},
        {"REACTIVA_SONIDO",                          "SCREEN_PERDISTE",                                                      resumeMusic()},
    });
    // When the five counts are over, DELAY_ATRAPA_FANTASMA ends the game and prepares another try.
    // It takes the battery away and shows OBJETO_FANTASMA again, enables the wardrobe, and drops
    // COLOCO_VELA and ENTRO_FANTASMA. The candle goes back to the inventory with its lit picture
    // and text, because VELA_PRENDIDA is not dropped and it can be set down again without another
    // match. The planks and tools are left as they are, so work done on them is not lost.
    room.countdown("TIMER_FANTASMA", 5, "DELAY_ATRAPA_FANTASMA");

    room.ground();
    room.hero();

    room.scenery("VELA_ESC", "mcVelaEsc");
    // The spot that takes the candle. VELA_ESC above is the candle once it stands there, and is
    // shown and hidden separately.
    room.scenery("AUX_VELA", "mcAuxVela");
    // An unlit candle gets only a remark and stays with the hero. A lit one leaves the inventory,
    // appears as VELA_ESC and sets COLOCO_VELA, the flag that decides later whether the opened
    // wardrobe is survived. The equis clip is hidden along with it. Asking for VELA_PRENDIDA here
    // means the wardrobe need not ask whether the candle burns: standing there is proof enough.
    room.onDrop("VELA", {
        {"DECIDE_VELA_PRENDIDA",       START,  when("HAVE@VELA_PRENDIDA", "CAMINAR_VELA_ESC").otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",                  CALLED, remark("fantasma.vela_apagada").margin(20)},
        {"CAMINAR_VELA_ESC",           CALLED, walkToItem("VELA_ESC", LEFT)},
        {"PIERDE_VELA",                THEN,   lose("VELA")},
        {"CHAR_GSTOP_AGACHA_PERFIL",   ALSO,   stopAt(hero, "AgachaPerfil").hold(10)},
        {"ORIENTA_LEFT",               THEN,   turn(LEFT)},
        {"MUESTRA_VELA_ESC",           ALSO,   show("VELA_ESC")},
        {"OCULTA_EQUIS_FANTASMA_VELA", ALSO,   hideClip("mcEquisFantasma_Vela")},
        {"ADD_COLOCO_VELA",            ALSO,   setFlag("COLOCO_VELA")},
    });

    // The candle as it is carried. Its picture and text change when it is lit, and are set once
    // more when the hero is caught and gets it back.
    room.thing("VELA", "mcVela", "fantasma.vela");
    room.onClick();
    // The match must be burning first, which PRENDIO_FOSFORO tells; otherwise there is just a
    // remark. The match is not used up by this. Picture, text and VELA_PRENDIDA change together,
    // so what the player sees agrees with what the drop in the room tests.
    room.onDrop("FOSFORO", {
        {"DECIDE_PRENDIO_FOSFORO", START_INV, when("HAVE@PRENDIO_FOSFORO", "DUMMY_2").otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",              CALLED,    remark("fantasma.doble_oscuridad").margin(20)},
        {"DUMMY_2",                CALLED,    nop()},
        {"CAMBIA_INFO_VELA",       THEN,      caption("VELA", "fantasma.vela_encendida")},
        {"VELA_PRENDIDO",          ALSO,      picture("VELA", "Prendido")},
        {"ADD_VELA_PRENDIDA",      ALSO,      setFlag("VELA_PRENDIDA")},
    });

    // What can be seen of the battery in the wardrobe. It is hidden when the hero gains
    // BATERIA_PERRITO and shown again wherever he loses it, so the two have to change together. It
    // takes ARMARIO_FANTASMA as its item table and has no tasks of its own here.
    room.thing("OBJETO_FANTASMA", "mcObjetoFantasma")->ItemTable = "ARMARIO_FANTASMA";
    room.onClick();

    // Opening it without the candle costs the game. That branch gives back less than the countdown
    // does: the battery is lost, its object shown, and wardrobe, ghost, hero and arrow are put
    // right. The candle was not set down, ENTRO_FANTASMA was not set and the wardrobe was not
    // disabled, so those need no row.
    room.thing("ARMARIO_FANTASMA", "mcArmarioFantasma");
    // The rows down to DECIDE_COLOCO_VELA run in both cases, so the battery is already in hand
    // when the ghost shows itself. With the candle standing, the chain from DUMMY_3 drives it back
    // and shuts the door. The wardrobe is then disabled, so it cannot be opened a second time, and
    // the two last flags are set: ACTIVA_TIMER_FANTASMA for the countdown, ENTRO_FANTASMA to let
    // the planks be used. The left arrow was hidden at the start and stays hidden, so he cannot
    // walk away from the count. The next CALLED row closes the chain.
    room.onClick({
        {"CAMINAR_ARMARIO",                         START, walkTo("mcGuiaArmario", RIGHT)},
        {"SHOW_MAP_CUARTO_FANTASMA",                THEN,  markOnMap("CUARTO_FANTASMA")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_FANTASMA", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_FANTASMA")},
        {"OCULTA_CURRENT_CHARACTER",                ALSO,  hide(hero)},
        {"ARMARIO_FANTASMA_GPLAY_ABRE_PUERTA",      ALSO,  play("ARMARIO_FANTASMA", "AbrePuerta")},
        {"ACTIVA_TOBAL_MASK",                       THEN,  mask("mcTobal", "mcMask")},
        {"MUESTRA_CURRENT_CHARACTER",               ALSO,  show(hero)},
        {"ARMARIO_FANTASMA_GSTOP_NORMAL2",          ALSO,  stopAt("ARMARIO_FANTASMA", "Normal2")},
        {"CHAR_GSTOP_AGACHA_PERFIL",                ALSO,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"DESACTIVA_TOBAL_MASK",                    THEN,  unmask("mcTobal")},
        {"GANA_BATERIA_PERRITO",                    ALSO,  gain("BATERIA_PERRITO")},
        {"CAMBIA_INFO_BATERIA_PERRITO",             ALSO,  caption("BATERIA_PERRITO", "payaso.bateria")},
        {"OCULTA_OBJETO_FANTASMA",                  ALSO,  hide("OBJETO_FANTASMA")},
        {"ORIENTA_RIGHT",                           ALSO,  turn(RIGHT)},
        {"OCULTA_CURRENT_CHARACTER_2",              ALSO,  hide(hero)},
        {"ARMARIO_FANTASMA_GSTOP_ABIERTA2",         ALSO,  stopAt("ARMARIO_FANTASMA", "Abierta2")},
        {"DECIDE_COLOCO_VELA",                      THEN,  when("HAVE@COLOCO_VELA", "DUMMY_3").otherwise("DUMMY_2")},

        // The light drives it back, and the hero shuts the door.
        {"DUMMY_3",                               CALLED, nop()},
        {"FANTASMA_GPLAY_BAJA_FANTASMA2",         THEN,   play("FANTASMA", "BajaFantasma2")},
        {"ACTIVA_FANTASMA_MASK_2",                THEN,   mask("mcFantasma", "mcMask")},
        {"ARMARIO_FANTASMA_GPLAY_MUEVE_PUERTA",   ALSO,   play("ARMARIO_FANTASMA", "MuevePuerta")},
        {"FANTASMA_GPLAY_ENTRA_ARMARIO",          ALSO,   play("FANTASMA", "EntraArmario")},
        {"DESACTIVA_FANTASMA_MASK_2",             THEN,   unmask("mcFantasma").hold(5)},
        {"DUMMY_4",                               THEN,   nop()},
        {"ARMARIO_FANTASMA_GSTOP_CIERRA2",        THEN,   stopAt("ARMARIO_FANTASMA", "Cierra2")},
        {"MUEVE_CURRENT_CHARACTER_MUEVE_ARMARIO", ALSO,   place(hero, "mcGuiaMueveArmario")},
        {"MUESTRA_CURRENT_CHARACTER_2",           ALSO,   show(hero)},
        {"CAMINAR_ARMARIO_2",                     ALSO,   walkTo("mcGuiaArmario", RIGHT)},
        {"OCULTA_CURRENT_CHARACTER_3",            THEN,   hide(hero)},
        {"ARMARIO_FANTASMA_GPLAY_CIERRA_PUERTA",  ALSO,   play("ARMARIO_FANTASMA", "CierraPuerta")},
        {"ARMARIO_FANTASMA_GSTOP_NORMAL",         THEN,   stopAt("ARMARIO_FANTASMA", "Normal")},
        {"MUESTRA_CURRENT_CHARACTER_3",           ALSO,   show(hero)},
        {"ORIENTA_RIGHT_2",                       ALSO,   turn(RIGHT)},
        {"DISABLE_EVENTS_ARMARIO_FANTASMA",       ALSO,   disable("ARMARIO_FANTASMA")},
        {"ADD_ACTIVA_TIMER_FANTASMA",             ALSO,   setFlag("ACTIVA_TIMER_FANTASMA")},
        {"ADD_ENTRO_FANTASMA",                    ALSO,   setFlag("ENTRO_FANTASMA")},

        // In the dark it takes whoever is there.
        {"DUMMY_2",                                  CALLED,            nop()},
        {"FANTASMA_GPLAY_BAJA_FANTASMA",             THEN,              play("FANTASMA", "BajaFantasma").hold(10)},
        {"ARMARIO_FANTASMA_GSTOP_NORMAL2_2",         THEN,              stopAt("ARMARIO_FANTASMA", "Normal2")},
        {"ACTIVA_FANTASMA_MASK",                     ALSO,              mask("mcFantasma", "mcMask")},
        {"FANTASMA_GPLAY_ATACA_FANTASMA",            ALSO,              play("FANTASMA", "AtacaFantasma")},
        {"DESACTIVA_FANTASMA_MASK",                  THEN,              unmask("mcFantasma").hold(25)},
        {"REINICIA_JUEGO",                           THEN,              nop()},
        {"MUESTRA_ICON_FANTASMA",                    THEN,              showClip("mcIconFantasma")},
        {"SCREEN_PERDISTE",                          ALSO,              gameOver("Fantasma")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_FANTASMA", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_FANTASMA")},
        {"MUESTRA_CURRENT_CHARACTER_4",              ALSO,              show(hero)},
        {"ARMARIO_FANTASMA_GSTOP_NORMAL_2",          ALSO,              stopAt("ARMARIO_FANTASMA", "Normal")},
        {"FANTASMA_GSTOP_NORMAL",                    ALSO,              stopAt("FANTASMA", "Normal")},
        {"A_CUARTO_FANTASMA",                        ALSO,              enter("CUARTO_FANTASMA", FRONT, "mcGuiaStart")},
        {"PIERDE_BATERIA_PERRITO",                   ALSO,              lose("BATERIA_PERRITO")},
        {"MUESTRA_OBJETO_FANTASMA",                  ALSO,              show("OBJETO_FANTASMA")},
        {"REACTIVA_SONIDO",                          "SCREEN_PERDISTE", resumeMusic()},
    });
    // Three outcomes. An unfinished kit does nothing. A finished one before ENTRO_FANTASMA gets a
    // remark and is kept, since nailing the door earlier would shut the battery in for good. With
    // both flags he nails it. DESACTIVA_TIMER_FANTASMA is set beside the first walk, not after the
    // hammering, so that the count does not run out while he is at work. He is hidden while the
    // wardrobe clip plays the hammering, and shown in between to walk to the other side. At the
    // end the ghost is hidden, the candle fades, and both arrows are there to use.
    room.onDrop("TABLAS", {
        {"DECIDE_HERRAMIENTA_COMPLETA",               START,  when("HAVE@HERRAMIENTA_COMPLETA;HAVE@ENTRO_FANTASMA", "DUMMY_2").when("HAVE@HERRAMIENTA_COMPLETA;DONTHAVE@ENTRO_FANTASMA", "MSJ_PANEL").otherwise(NADA)},
        {"MSJ_PANEL",                                 CALLED, remark("fantasma.primero_lo_saco").margin(200)},
        {"DUMMY_2",                                   CALLED, nop()},
        {"ADD_DESACTIVA_TIMER_FANTASMA",              THEN,   setFlag("DESACTIVA_TIMER_FANTASMA")},
        {"CAMINAR_ARMARIO",                           ALSO,   walkTo("mcGuiaArmario", RIGHT)},
        {"PIERDE_TABLAS",                             THEN,   lose("TABLAS")},
        {"OCULTA_CURRENT_CHARACTER",                  ALSO,   hide(hero)},
        {"ARMARIO_FANTASMA_GPLAY_MARTILLA_DERECHA",   ALSO,   play("ARMARIO_FANTASMA", "MartillaDerecha")},
        {"ARMARIO_FANTASMA_GSTOP_MARTILLA_DERECHA2",  THEN,   stopAt("ARMARIO_FANTASMA", "MartillaDerecha2")},
        {"MUESTRA_CURRENT_CHARACTER",                 ALSO,   show(hero)},
        {"CAMINAR_ARMARIO2",                          ALSO,   walkTo("mcGuiaArmario2", RIGHT)},
        {"OCULTA_CURRENT_CHARACTER_2",                THEN,   hide(hero)},
        {"ARMARIO_FANTASMA_GPLAY_MARTILLA_IZQUIERDA", ALSO,   play("ARMARIO_FANTASMA", "MartillaIzquierda")},
        {"MUEVE_CURRENT_CHARACTER_START_TOBAL",       THEN,   place(hero, "mcGuiaStartTobal")},
        {"MUESTRA_CURRENT_CHARACTER_2",               ALSO,   show(hero)},
        {"ARMARIO_FANTASMA_GSTOP_CERRADO_TABLAS",     ALSO,   stopAt("ARMARIO_FANTASMA", "CerradoTablas").hold(10)},
        {"ARMARIO_FANTASMA_GSTOP_EMPUJA_TABLAS",      THEN,   stopAt("ARMARIO_FANTASMA", "EmpujaTablas").hold(32)},
        {"ARMARIO_FANTASMA_GSTOP_CERRADO_TABLAS_2",   THEN,   stopAt("ARMARIO_FANTASMA", "CerradoTablas")},
        {"OCULTA_FANTASMA",                           ALSO,   hide("FANTASMA")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_FANTASMA",  ALSO,   show("FLECHA_IZQUIERDA_CUARTO_FANTASMA")},
        {"MSJ_PANEL_2",                               ALSO,   remark("fantasma.sabana_al_armario").margin(40)},
        {"START_LASER_DESVANECE2",                    THEN,   sound("laser_desvanece2")},
        {"APAGA_VELA_ESC",                            ALSO,   fadeOut("VELA_ESC", 20)},
        {"OCULTA_VELA_ESC",                           THEN,   hide("VELA_ESC")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_FANTASMA",      ALSO,   show("FLECHA_ABAJO_CUARTO_FANTASMA")},
        {"SHOW_X_CUARTO_FANTASMA",                    ALSO,   crossOnMap("CUARTO_FANTASMA")},
        {"ENCIENDE_FLECHA_ABAJO_CUARTO_FANTASMA",     ALSO,   fadeIn("FLECHA_ABAJO_CUARTO_FANTASMA", 10)},
        {"COMENTA_ABAJO",                             THEN,   remark("fantasma.flecha_abajo").unhurried().with(&Task::Position, FRONT)},
    });

    room.scenery("FANTASMA", "mcFantasma");

    room.linkButton("BOTON_FANTASMA", "mcBotonFantasma")->AlwaysForward = true;
    room.exit(LEFT, "CUARTO_DOCTOR_HOUSE");
    // The way on. Its arrow is hidden when the room is set up, and only nailing the wardrobe shows
    // it, fading it in and pointing it out with a remark. Until then the hero can leave only to
    // the left.
    room.exit(FRONT, "CUARTO_DESPUES_GALLINA", {.onMap = true});

    // Most of these are guides for walking and standing. The others wait for their moment:
    // mcVelaEsc for the candle, mcFlechaAbajo for the nailed door, mcIconFantasma for the first
    // defeat, and mcMask serves the flows that mask hero and ghost at the wardrobe door.
    room.hideClips({"mcVelaEsc", "mcGuiaAtaca1Fantasma", "mcMask", "mcGuiaArmario", "mcGuiaStart", "mcGuiaMueveArmario", "mcGuiaArmario2", "mcGuiaStartTobal", "mcFlechaAbajo", "mcIconFantasma"});
    // The ghost comes before the wardrobe, so that it is seen when it reaches out of it; where it
    // should be cut off by the door, the flows use the mask and take it off again afterwards. The
    // battery object lies behind the wardrobe in the same order.
    room.frontToBack("RULE_ARMARIO_FANTASMA", {"FANTASMA", "ARMARIO_FANTASMA", "OBJETO_FANTASMA", "VELA_ESC", "FLECHA_IZQUIERDA_CUARTO_FANTASMA"});
}
