/*
 * Builds one room as tables of steps, where a row has a name, a trigger and a deed: THEN follows
 * the group before it, ALSO runs with that group, and a CALLED row waits until a decision names
 * it. Clicks, drops and the remote talk to each other through flags, which the decisions read with
 * HAVE@. The button outside the lift starts the clown's attack as a flow of its own, and the
 * remote looks at the flag set at that moment to choose the outcome. Once he is beaten, the same
 * remote sends the lift up. Row names are jump targets and triggers, so renaming one means
 * changing the strings that point to it.
 */
#include "engine/state/ClipProperties.h"
#include "roomkit/Room.h"

// The lift lobby of a fairground hotel. A clown lives in the lift. A ball on the button beside it shuts the doors: on
// his neck, when it flies as he sticks it out. Then Tobal paints the lift, which is too narrow for him, and rides up.

namespace {

// These are item ids, not clip names: the clips behind them are mcPayaso, mcPuertaAscensor02 and
// mcLanzadorEsc, as declared further down. Deeds such as show, play and stopAt are given the id,
// while showClip, playClip and hideClips are given the clip.
constexpr std::string_view clown = "PAYASO_CUARTO_PAYASO";
constexpr std::string_view lift = "PUERTA_ASCENSOR02";
constexpr std::string_view launcher = "LANZADOR_ESC";

// Started by startBeside when AUX_TECLADO_JUEGO is clicked, so it runs while the remote can still
// be used. The remote ends it with endBeside under the same two names if the shot comes early or
// on time. Left alone, it runs through to the game over, with its three timing flags dropped
// again, so the next attempt starts without them.
void clownComesOut(Room& room) {
    // The timing flags follow one another. CIERRA_PUERTA covers the SalePayaso animation,
    // UTILIZAR_CONTROL_LANZADOR the hold(10) after it, and UTILIZA_CONTROL_AFUERA his walk to
    // mcGuiaAtacaPayaso. A press during the hold therefore hits; one during the walk comes too
    // late. The first lock leaves CONTROL_LANZADOR usable, and the second has no such exception,
    // so the attack can't be answered. From SCREEN_PERDISTE on, clown, lift and hero are put back
    // for a new try, while the music hangs on that row by name rather than on the group before it.
    room.flow("DELAY_CUARTO_PAYASO_FREE_SALE_PAYASO", {
        {NOP,                        START, nop()},
        {"MOUSE_DISABLED",           THEN,  lockInput().with(&Task::EnabledInventoryItems, "CONTROL_LANZADOR")},
        {"ADD_CIERRA_PUERTA",        ALSO,  setFlag("CIERRA_PUERTA")},
        {"PUERTA_GPLAY_SALE_PAYASO", ALSO,  play(lift, "SalePayaso")},

        // His neck is out: now!
        {"DROP_CIERRA_PUERTA",            THEN, dropFlag("CIERRA_PUERTA")},
        {"ADD_UTILIZAR_CONTROL_LANZADOR", ALSO, setFlag("UTILIZAR_CONTROL_LANZADOR")},
        {"DUMMY_2",                       ALSO, nop().hold(10)},

        // Too late
        {"DROP_UTILIZAR_CONTROL_LANZADOR", THEN, dropFlag("UTILIZAR_CONTROL_LANZADOR")},
        {"ADD_UTILIZA_CONTROL_AFUERA",     ALSO, setFlag("UTILIZA_CONTROL_AFUERA")},
        {"PUERTA_GSTOP_ABIERTO",           ALSO, stopAt(lift, "Abierto")},
        {"MUESTRA_PAYASO",                 ALSO, show(clown)},
        {"CAMINAR_PAYASO_ATACA",           ALSO, walkTo("mcGuiaAtacaPayaso", RIGHT, "mcPayaso")},
        {"DROP_UTILIZA_CONTROL_AFUERA",    THEN, dropFlag("UTILIZA_CONTROL_AFUERA")},
        {"MOUSE_DISABLED_2",               ALSO, lockInput()},
        {"PAYASO_GSTOP_PARADO_RIGHT",      ALSO, stopAt(clown, "ParadoRight")},
        {"START_CARTOON_SORPRENDE",        THEN, sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",             ALSO, lockFace("Asustado").hold(10)},
        {"PAYASO_GPLAY_ATACA_PAYASO1",     THEN, play(clown, "AtacaPayaso1")},
        {"OCULTA_TOBAL",                   THEN, hide(hero)},
        {"PAYASO_GPLAY_ATACA_PAYASO2",     ALSO, play(clown, "AtacaPayaso2").hold(25)},

        {"REINICIA_JUEGO",            THEN,              nop()},
        {"SCREEN_PERDISTE",           THEN,              gameOver("Payaso")},
        {"MUESTRA_ICON_PAYASO",       ALSO,              showClip("Main.Root.mcCuartoPayaso.mcIconPayaso")},
        {"MUESTRA_TOBAL",             ALSO,              show(hero)},
        {"LIBERA_EXPRESION",          ALSO,              freeFace()},
        {"OCULTA_PAYASO",             ALSO,              hide(clown)},
        {"MUEVE_PAYASO_START_PAYASO", ALSO,              place(clown, "mcGuiaStartPayaso")},
        {"ORIENTA_PAYASO_RIGHT",      ALSO,              turn(RIGHT, clown)},
        {"PUERTA_GSTOP_NORMAL",       ALSO,              stopAt(lift, "Normal")},
        {"A_CUARTO_PAYASO",           ALSO,              enter("CUARTO_PAYASO", FRONT, "mcGuiaStart")},
        {"MOUSE_ENABLED",             ALSO,              freeInput()},
        {"REACTIVA_SONIDO",           "SCREEN_PERDISTE", resumeMusic()},
    });
}

// Queued by the same button as the attack, when PAYASO_DENTRO says the head is in the lift. It
// sets DERROTO_PAYASO and drops PAYASO_DENTRO in one group. Both are needed: the remote asks for
// PAYASO_DENTRO first, and would keep answering MSJ_PANEL instead of sending the lift up. Hiding
// AUX_TECLADO_JUEGO takes away the button, so the attack can't be started again.
void headLeaves(Room& room) {
    // The head glides in two legs, 30 frames to mcGuiaSalePayaso1 and then 60 to mcGuiaSalePayaso,
    // 90 in all. The mask is put on before the first leg and comes off once the head is hidden.
    // The right arrow is away for the same stretch and has to be shown again at the end.
    room.flow("DELAY_CUARTO_PAYASO_DERROTO_PAYASO", {
        {NOP,                                START, nop()},
        {"OCULTA_PAYASO",                    THEN,  hide(clown)},
        {"PUERTA_GPLAY_ABRE_PUERTA2",        ALSO,  play(lift, "AbrePuerta2").hold(5)},
        {"MUESTRA_PAYASO_CABEZA",            THEN,  show("PAYASO_CABEZA")},
        {"PUERTA_GSTOP_ABIERTO",             ALSO,  stopAt(lift, "Abierto")},
        {"OCULTA_FLECHA_DERECHA",            ALSO,  hide("FLECHA_DERECHA_CUARTO_PAYASO")},
        {"MASK_PAYASO_CABEZA",               ALSO,  mask("mcPayasoCabeza", "mcMask")},
        {"PAYASO_CABEZA_GSTOP_CAMINA",       ALSO,  stopAt("PAYASO_CABEZA", "Camina")},
        {"MUEVE_PAYASO_CABEZA_SALE_PAYASO1", ALSO,  place("PAYASO_CABEZA", "mcGuiaSalePayaso1").with(&Task::MoveMode, TWEEN).with(&Task::Frames, 30)},
        {"MUEVE_PAYASO_CABEZA_SALE_PAYASO",  THEN,  place("PAYASO_CABEZA", "mcGuiaSalePayaso").with(&Task::MoveMode, TWEEN).with(&Task::Frames, 60)},
        {"OCULTA_PAYASO_CABEZA",             THEN,  hide("PAYASO_CABEZA")},
        {"PAYASO_CABEZA_GSTOP_NORMAL",       ALSO,  stopAt("PAYASO_CABEZA", "Normal")},
        {"UNMASK_PAYASO_CABEZA",             ALSO,  unmask("mcPayasoCabeza")},
        {"MUESTRA_FLECHA_DERECHA",           ALSO,  show("FLECHA_DERECHA_CUARTO_PAYASO")},
        {"OCULTA_AUX_TECLADO_JUEGO",         ALSO,  hide("AUX_TECLADO_JUEGO")},
        {"MOUSE_ENABLED",                    ALSO,  freeInput()},
        {"ORIENTA_FRONT",                    ALSO,  turn(FRONT)},
        {"ADD_DERROTO_PAYASO",               ALSO,  setFlag("DERROTO_PAYASO")},
        {"DROP_PAYASO_DENTRO",               ALSO,  dropFlag("PAYASO_DENTRO")},
        {"COMENTA_CABEZA",                   ALSO,  remark("payaso.cabeza_alta").margin(80)},
        {"SHOW_X_CUARTO_PAYASO",             ALSO,  crossOnMap("CUARTO_PAYASO")},
    });
}

// What the remote control does when it is pressed: the launcher's only ball flies, and the lift shuts. Who has entered the
// lift may have left it for a thing or an exit, so the place counts, too.
void pressRemote(Room& room) {
    // The first decision asks for the head in the lift, then for the defeat, then for the
    // launcher. A beaten clown with Tobal outside mcZonaAscensor thus gives MSJ_PANEL, even with a
    // ball loaded. Four branches share the rows of the shot, which start on any of them. The doors
    // wait for their own DUMMY and for LANZADOR_GPLAY_LANZA_PELOTA1 together; on the shot alone,
    // the doors of the other branches would move too. DUMMY_7 and DUMMY_2 end the clown's flow, so
    // they must free the input it had locked. DUMMY_6 lets him go on to the game over.
    room.onUse({
        {"DECIDE_COLOCO_LANZADOR", START_INV,
            when("HAVE@PAYASO_DENTRO", "MSJ_PANEL")
            .when("HAVE@DERROTO_PAYASO;HAVE@ENTRO_ASCENSOR;IN_SCENE@CUARTO_PAYASO;HIT_CHAR@mcZonaAscensor", "DUMMY_3")
            .when("HAVE@DERROTO_PAYASO", "MSJ_PANEL")
            .when("HAVE@COLOCO_LANZADOR;HAVE@LANZADOR_PELOTA", NOP)
            .when("HAVE@COLOCO_LANZADOR", "MSJ_PANEL_2")
            .otherwise("MSJ_PANEL_X")},
        {"MSJ_PANEL",   CALLED, remark("payaso.desde_dentro")},
        {"MSJ_PANEL_2", CALLED, remark("payaso.solo_aire").margin(20).at(0, -20)},
        {"MSJ_PANEL_X", CALLED, remark("payaso.sobre_su_marca")},

        {NOP, CALLED, nop()},
        {"DECIDE_UTILIZAR_CONTROL_LANZADOR", THEN,
            when("HAVE@CIERRA_PUERTA", "DUMMY_7")
            .when("HAVE@UTILIZA_CONTROL_AFUERA", "DUMMY_6")
            .when("HAVE@UTILIZAR_CONTROL_LANZADOR", "DUMMY_2")
            .otherwise("COMENTA_CERRAR")},
        {"COMENTA_CERRAR", CALLED, remark("payaso.puerta_cerrada")},

        {"DUMMY_3", CALLED, nop()},
        {"DECIDE_PINTO_ASCENSOR", THEN,
            when("HAVE@PINTO_ASCENSOR;HAVE@LANZADOR_PELOTA", "DUMMY_5")
            .when("HAVE@LANZADOR_PELOTA", "DUMMY_4")
            .otherwise("MSJ_PANEL_4")},
        {"MSJ_PANEL_4", CALLED, remark("payaso.boton_afuera").margin(20).at(0, -20)},

        // The ball
        {"CAMBIA_INFO",                  anyOf("DUMMY_7;DUMMY_2;DUMMY_5;DUMMY_4"), caption(launcher, "payaso.lanzador")},
        {"LANZADOR_GPLAY_LANZA_PELOTA1", ALSO,                                     play(launcher, "LanzaPelota1")},
        {"BOTONES_GSTOP_PRESIONADO",     THEN,                                     stopClipAt("mcBotones", "Presionado")},
        {"LANZADOR_GPLAY_LANZA_PELOTA2", ALSO,                                     play(launcher, "LanzaPelota2")},
        {"LANZADOR_GSTOP_NORMAL2",       THEN,                                     stopAt(launcher, "Normal2")},
        {"BOTONES_GSTOP_NORMAL",         ALSO,                                     stopClipAt("mcBotones", "Normal")},
        {"MUESTRA_PELOTA_PAYASO",        ALSO,                                     show("PELOTA_PAYASO")},
        {"MUESTRA_AUX_PELOTA_PAYASO",    ALSO,                                     show("AUX_PELOTA_PAYASO")},
        {"DROP_LANZADOR_PELOTA",         ALSO,                                     dropFlag("LANZADOR_PELOTA")},

        // Too early: he is still inside.
        {"DUMMY_7",                    CALLED,                                 nop()},
        {"FREE_FLOW_END_SALE_PAYASO",  THEN,                                   endBeside("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_FREE_SALE_PAYASO")},
        {"PUERTA_GSTOP_SALE_PAYASO",   ALSO,                                   stopAt(lift, "SalePayaso")},  // he listens
        {"PUERTA_PAYASO_GPLAY_CIERRA", "DUMMY_7;LANZADOR_GPLAY_LANZA_PELOTA1", playClip("mcPuertaAscensor02.mcGraph.PuertaPayaso", "Cierra")},
        {"PUERTA_GSTOP_SE_RIE",        THEN,                                   stopAt(lift, "SeRie")},
        {"PUERTA_PAYASO_GSTOP_NORMAL", ALSO,                                   stopClipAt("mcPuertaAscensor02.mcGraph.PuertaPayaso", "Normal")},
        {"DROP_CIERRA_PUERTA",         ALSO,                                   dropFlag("CIERRA_PUERTA")},
        {"MOUSE_ENABLED",              ALSO,                                   freeInput()},

        // Too late: he is out, and goes on.
        {"DUMMY_6",                             CALLED, nop()},
        {"PUERTA_GPLAY_CIERRA_ASCENSOR_NORMAL", THEN,   play(lift, "CierraAscensorNormal")},
        {"DROP_UTILIZA_CONTROL_AFUERA",         THEN,   dropFlag("UTILIZA_CONTROL_AFUERA")},

        // His neck is in the door.
        {"DUMMY_2",                             CALLED,                                 nop()},
        {"FREE_FLOW_END_SALE_PAYASO_2",         THEN,                                   endBeside("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_FREE_SALE_PAYASO")},
        {"PUERTA_GPLAY_CIERRA_ASCENSOR_CABEZA", "DUMMY_2;LANZADOR_GPLAY_LANZA_PELOTA1", play(lift, "CierraAscensorCabeza")},
        {"PUERTA_GSTOP_NORMAL2",                THEN,                                   stopAt(lift, "Normal2")},
        {"MUESTRA_PAYASO",                      ALSO,                                   show(clown)},
        {"ORIENTA_PAYASO_RIGHT",                ALSO,                                   turn(RIGHT, clown)},
        {"PAYASO_FORWARD_TRUE",                 ALSO,                                   keepInFront(clown)},
        {"PAYASO_GPLAY_CAE_CABEZA",             ALSO,                                   play(clown, "CaeCabeza")},
        {"PAYASO_FORWARD_FALSE",                THEN,                                   keepInFront(clown, false)},
        {"ADD_PAYASO_DENTRO",                   ALSO,                                   setFlag("PAYASO_DENTRO")},
        {"MOUSE_ENABLED_2",                     ALSO,                                   freeInput()},

        // Up, with a view
        {"DUMMY_5",                      CALLED,                                                  nop()},
        {"OCULTA_TOBAL",                 "DUMMY_5;LANZADOR_GPLAY_LANZA_PELOTA1",                  hide(hero)},
        {"FORWARD_FALSE",                ALSO,                                                    keepInFront(hero, false)},
        {"PUERTA_GSTOP_ENTRO_ASCENSOR2", ALSO,                                                    stopAt(lift, "EntroAscensor2").hold(5)},
        {"PUERTA_GPLAY_CIERRA_PINTADO",  THEN,                                                    play(lift, "CierraPintado").hold(5)},
        {"DELAY_INTRO",                  "PUERTA_GPLAY_CIERRA_PINTADO;MUESTRA_AUX_PELOTA_PAYASO", queueIntro("CUARTO_ARRIBA")},

        // Up, between four bare walls
        {"DUMMY_4",                      CALLED,                                 nop()},
        {"OCULTA_TOBAL_2",               "DUMMY_4;LANZADOR_GPLAY_LANZA_PELOTA1", hide(hero)},
        {"FORWARD_FALSE_2",              ALSO,                                   keepInFront(hero, false)},
        {"PUERTA_GSTOP_ENTRO_ASCENSOR",  ALSO,                                   stopAt(lift, "EntroAscensor").hold(5)},
        {"PUERTA_GPLAY_CIERRA_ASCENSOR", THEN,                                   play(lift, "CierraAscensor").hold(5)},
        {"DELAY_DESMAYA_TOBAL",          THEN,                                   queue("DELAY_CUARTO_ASCENSOR", "DELAY_CUARTO_ASCENSOR_DESMAYA_TOBAL")},
    });
}

}  // namespace

// The order of the calls matters: onClick, onDrop and onUse name no owner and belong to the thing
// or scenery declared just before them. That is why pressRemote comes straight after
// CONTROL_LANZADOR. A new thing put between such a pair would take over its steps.
void SF_CuartoPayasoTasks() {
    Room room("CUARTO_PAYASO");
    room.scene().ProximityPercent = 80;
    room.scene().MultiCharacterSort = true;
    // Sets COLOCO_LANZADOR and LANZADOR_PELOTA at once, so the remote gets past its first decision
    // without the launcher having been dropped or loaded by hand.
    room.startKit({
        {NOP,                     START, nop()},
        {"GANA_LANZADOR_PELOTA",  THEN,  gain("LANZADOR_PELOTA")},
        {"GANA_PINCEL",           ALSO,  gain("PINCEL")},
        {"GANA_PELOTA_TENIS",     ALSO,  gain("PELOTA_TENIS")},
        {"GANA_PALETA_COLORES",   ALSO,  gain("PALETA_COLORES")},
        {"GANA_CONTROL_LANZADOR", ALSO,  gain("CONTROL_LANZADOR")},
        {"GANA_MAPA",             ALSO,  gain("MAPA")},
        {"ADD_COLOCO_LANZADOR",   ALSO,  setFlag("COLOCO_LANZADOR")},
        {"ADD_LANZADOR_PELOTA",   ALSO,  setFlag("LANZADOR_PELOTA")},
    });
    room.sequences();
    // The way back down, the counterpart of the painted ride in pressRemote, which hid Tobal. He
    // stays hidden until the painted doors are open, then is shown, brought to the front and
    // placed in the lift within one group, before he walks out to mcGuiaStart. He goes back to
    // normal sorting when that walk is over. ENTRO_ASCENSOR is not touched here.
    room.flow("DELAY_CUARTO_PAYASO_REGRESA", {
        {NOP,                           START, nop()},
        {"A_CUARTO_PAYASO",             THEN,  enter("CUARTO_PAYASO", FRONT)},
        {"OCULTA_TOBAL",                ALSO,  hide(hero)},
        {"PUERTA_GPLAY_ABRE_PINTADO",   ALSO,  play(lift, "AbrePintado").hold(10)},
        {"PUERTA_GSTOP_NORMAL_PINTADO", THEN,  stopAt(lift, "NormalPintado")},
        {"MUESTRA_TOBAL",               ALSO,  show(hero)},
        {"FORWARD_TRUE",                ALSO,  keepInFront(hero)},
        {"MUEVE_TOBAL_ENTRA_ASCENSOR",  ALSO,  place(hero, "mcGuiaEntraAscensor")},
        {"CAMINAR_START",               THEN,  walkTo("mcGuiaStart", FRONT)},
        {"FORWARD_FALSE",               THEN,  keepInFront(hero, false)},
    });
    room.flow("DELAY_CUARTO_PAYASO_INTRO", {{NOP, START, nop()}});
    clownComesOut(room);
    headLeaves(room);
    // The brush is used up and the palette stays as the one item, with a new picture and caption.
    // COMBO_PALETA is what the lift asks for when the palette is dropped on it.
    room.flow("DELAY_CUARTO_PAYASO_PALETA_PINCEL", {             // wherever the two are combined
        {NOP,                            START, nop()},
        {"PIERDE_PINCEL",                THEN,  lose("PINCEL")},
        {"PALETA_COLORES_PALETA_PINCEL", ALSO,  picture("PALETA_COLORES", "PaletaPincel")},
        {"CAMBIA_INFO",                  ALSO,  caption("PALETA_COLORES", "payaso.paleta_pincel")},
        {"ADD_COMBO_PALETA",             ALSO,  setFlag("COMBO_PALETA")},
    });
    // Walking off is what ends a stay in the lift: with ENTRO_ASCENSOR set, the flag goes before
    // he walks. Without it, the click is a plain walk to the mouse.
    room.ground({
        {"DECIDE_ENTRO_ASCENSOR", START,  when("HAVE@ENTRO_ASCENSOR", NOP).otherwise("CAMINAR")},
        {"CAMINAR",               CALLED, Deed(WALK, MOUSE)},
        {NOP,                     CALLED, nop()},
        {"DROP_ENTRO_ASCENSOR",   THEN,   dropFlag("ENTRO_ASCENSOR")},
        {"CAMINAR_2",             ALSO,   Deed(WALK, MOUSE)},
        {"FORWARD_FALSE",         ALSO,   keepInFront(hero, false)},
    });
    room.hero();
    room.person(clown, "mcPayaso");

    room.thing("CONTROL_LANZADOR", "mcControlLanzador", "payaso.control_lanzador");
    room.onClick();
    pressRemote(room);

    room.thing("LANZADOR_PELOTA", "mcLanzadorPelota", "payaso.lanzador");
    room.onClick();

    room.scenery("AUX_LANZADOR", "mcAuxLanzador");
    // LANZADOR_PELOTA is the item in the bag up to here, and the flag for a loaded launcher later
    // on. Losing the item thus leaves the launcher standing but empty, and the remote answers
    // MSJ_PANEL_2. AUX_PELOTAS appears in the same group, so a ball can be dropped there once the
    // launcher is in place.
    room.onDrop("LANZADOR_PELOTA", {
        {"CAMINAR",                START, walkToItem(launcher, LEFT)},
        {"PIERDE_LANZADOR_PELOTA", THEN,  lose("LANZADOR_PELOTA")},
        {"AGACHA_PERFIL",          ALSO,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"CHAR_LEFT",              THEN,  turn(LEFT)},
        {"MUESTRA_LANZADOR_ESC",   ALSO,  show(launcher)},
        {"OCULTA_EQUIS",           ALSO,  hideClip("mcEquisPayaso_Lanzapelotas")},
        {"MUESTRA_AUX_PELOTAS",    ALSO,  show("AUX_PELOTAS")},
        {"ADD_COLOCO_LANZADOR",    ALSO,  setFlag("COLOCO_LANZADOR")},
    });

    room.thing(launcher, "mcLanzadorEsc", "payaso.lanzador");
    room.onClick();

    room.thing("AUX_TECLADO_JUEGO", "mcAuxTecladoJuego");
    // One button, two outcomes. With PAYASO_DENTRO set, the decision queues the head's exit;
    // otherwise it goes on at NOP, opens the lift and starts the attack. The input is locked with
    // the inventory left open, because the remote has to be within reach when the clown comes.
    // Tobal is sent to mcGuiaParado before the doors open.
    room.onClick({
        {"CAMINAR_JUEGO",               START,  walkTo("mcGuiaJuego", BACK)},
        {"ESTIRA_ESPALDA",              THEN,   stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"CHAR_BACK",                   THEN,   turn(BACK).hold(5)},
        {"CAMINAR_PARADO",              THEN,   walkTo("mcGuiaParado", LEFT)},
        {"SHOW_MAP_CUARTO_PAYASO",      THEN,   markOnMap("CUARTO_PAYASO")},
        {"DECIDE_PAYASO_DENTRO",        ALSO,   when("HAVE@PAYASO_DENTRO", "DELAY_DERROTO_PAYASO").otherwise(NOP)},
        {"DELAY_DERROTO_PAYASO",        CALLED, queue("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_DERROTO_PAYASO")},
        {NOP,                           CALLED, nop()},
        {"PUERTA_GPLAY_ABRE_PUERTA",    THEN,   play(lift, "AbrePuerta").hold(10)},
        {"MOUSE_DISABLED",              THEN,   lockInput().with(&Task::InventoryBlocked, false)},
        {"FREE_FLOW_START_SALE_PAYASO", ALSO,   startBeside("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_FREE_SALE_PAYASO")},
    });

    room.thing(lift, "mcPuertaAscensor02");
    // Nothing happens until the clown is beaten. Tobal and the launcher are both kept in front
    // during the walk and released after it, and ENTRO_ASCENSOR is set when he has arrived, not
    // when he sets out.
    room.onClick({
        {NOP,                      START,  nop()},
        {"DECIDE_DERROTO_PAYASO",  THEN,   when("HAVE@DERROTO_PAYASO", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                CALLED, nop()},
        {"LANZADOR_FORWARD_TRUE",  THEN,   keepInFront(launcher)},
        {"FORWARD_TRUE",           ALSO,   keepInFront(hero)},
        {"CAMINAR_ENTRA_ASCENSOR", ALSO,   walkTo("mcGuiaEntraAscensor", LEFT)},
        {"LANZADOR_FORWARD_FALSE", THEN,   keepInFront(launcher, false)},
        {"FORWARD_FALSE",          ALSO,   keepInFront(hero, false)},
        {"CHAR_LEFT",              ALSO,   turn(LEFT)},
        {"ADD_ENTRO_ASCENSOR",     ALSO,   setFlag("ENTRO_ASCENSOR")},
    });
    // The case with both flags has to come first, since COMBO_PALETA alone would match it as well.
    // Palette and brush combined but the clown not yet beaten gives MSJ_PANEL_2; a palette without
    // its brush gives MSJ_PANEL, beaten or not. ENTRO_ASCENSOR is dropped because he ends up at
    // mcGuiaStart. PintadoAscensor plays with Tobal hidden, and PINTO_ASCENSOR, which picks the
    // ride with a view, is set after he has walked back.
    room.onDrop("PALETA_COLORES", {
        {"DECIDE_COMBO_PALETA",           START,  when("HAVE@DERROTO_PAYASO;HAVE@COMBO_PALETA", NOP).when("HAVE@COMBO_PALETA", "MSJ_PANEL_2").otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",                     CALLED, remark("payaso.falta_pincel").margin(20)},
        {"MSJ_PANEL_2",                   CALLED, remark("payaso.que_se_mude")},
        {NOP,                             CALLED, nop()},
        {"DROP_ENTRO_ASCENSOR",           THEN,   dropFlag("ENTRO_ASCENSOR")},
        {"FORWARD_TRUE",                  ALSO,   keepInFront(hero)},
        {"CAMINAR_PINTA_ASCENSOR",        ALSO,   walkTo("mcGuiaPintaAscensor", LEFT)},
        {"PIERDE_PALETA_COLORES",         THEN,   lose("PALETA_COLORES")},
        {"OCULTA_TOBAL",                  ALSO,   hide(hero)},
        {"PUERTA_GPLAY_PINTADO_ASCENSOR", ALSO,   play(lift, "PintadoAscensor").hold(5)},
        {"PUERTA_GSTOP_NORMAL_PINTADO",   THEN,   stopAt(lift, "NormalPintado")},
        {"MUESTRA_TOBAL",                 ALSO,   show(hero)},
        {"CAMINAR_START",                 ALSO,   walkTo("mcGuiaStart", FRONT)},
        {"FORWARD_FALSE",                 THEN,   keepInFront(hero, false)},
        {"ADD_PINTO_ASCENSOR",            ALSO,   setFlag("PINTO_ASCENSOR")},
        {"COMENTA_PINTADO",               ALSO,   remark("payaso.vista_al_mar").margin(50)},
    });

    room.scenery("PAYASO_CABEZA", "mcPayasoCabeza")->AlwaysForward = true;

    room.thing("AUX_PELOTA_PAYASO", "mcAuxPelotaPayaso");
    // Picks up the ball that a shot left behind. The item gained is PELOTA_TENIS, while the scene
    // has two other names for the ball, so both must be hidden here.
    room.onClick({
        {"CAMINAR_PELOTA_PAYASO",    START, walkTo("mcGuiaPelotaPayaso", LEFT)},
        {"AGACHA_PERFIL",            THEN,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"CHAR_LEFT",                THEN,  turn(LEFT)},
        {"GANA_PELOTA_TENIS",        ALSO,  gain("PELOTA_TENIS")},
        {"OCULTA_AUX_PELOTA_PAYASO", ALSO,  hide("AUX_PELOTA_PAYASO")},
        {"OCULTA_PELOTA_PAYASO",     ALSO,  hide("PELOTA_PAYASO")},
        {"LANZADOR_GSTOP_NORMAL",    ALSO,  stopAt(launcher, "Normal")},
    });

    room.scenery("AUX_PELOTAS", "mcAuxPelotas");
    // Closes the round of the ball: a shot drops LANZADOR_PELOTA and shows the ball on the floor,
    // picking it up gives PELOTA_TENIS, and this drop turns that into the flag again. Loading
    // takes Tobal to the launcher, so he no longer counts as being in the lift.
    room.onDrop("PELOTA_TENIS", {
        {"CAMINAR_PELOTA",               START,  walkTo("mcGuiaPelota", LEFT)},
        {"PIERDE_PELOTA_TENIS",          THEN,   lose("PELOTA_TENIS")},
        {"FORWARD_TRUE",                 ALSO,   keepInFront(hero)},
        {"AGACHA_PERFIL",                ALSO,   stopAt(hero, "AgachaPerfil").hold(10)},
        {"CHAR_LEFT",                    THEN,   turn(LEFT)},
        {"FORWARD_FALSE",                ALSO,   keepInFront(hero, false)},
        {"LANZADOR_GSTOP_COLOCO_PELOTA", ALSO,   stopAt(launcher, "ColocoPelota")},
        {"CAMBIA_INFO",                  ALSO,   caption(launcher, "payaso.lanzador_cargado")},
        {"ADD_LANZADOR_PELOTA",          ALSO,   setFlag("LANZADOR_PELOTA")},
        {"DECIDE_ENTRO_ASCENSOR",        ALSO,   when("HAVE@ENTRO_ASCENSOR", "DROP_ENTRO_ASCENSOR").otherwise(NADA)},
        {"DROP_ENTRO_ASCENSOR",          CALLED, dropFlag("ENTRO_ASCENSOR")},
    });

    room.scenery("PELOTA_PAYASO", "mcPelotaPayaso");

    room.thing("BATERIA_PERRITO", "mcBateriaPerrito");
    room.onClick({
        {"CAMINAR",              START, walkToClicked(BACK)},
        {"AGACHA_PERFIL",        THEN,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"GANA_BATERIA_PERRITO", THEN,  gain("BATERIA_PERRITO")},
        {"CAMBIA_INFO",          ALSO,  caption("BATERIA_PERRITO", "payaso.bateria")},
        {"CHAR_BACK",            ALSO,  turn(BACK)},
    });

    room.linkButton("BOTON_PAYASO", "mcBotonPayaso")->AlwaysForward = true;
    room.exit(LEFT, "CUARTO_PREVIO_PAYASO");
    room.exit(RIGHT, "CUARTO_JAULA", {.onMap = true});

    room.scene().Movie->child("mcGetBook")->set(property::keepMouseEnabled, true);
    // Two kinds of clip start hidden: those that a later step shows, such as the launcher, the
    // clown and the ball, and the mcGuia markers, which serve as targets for walkTo and place. A
    // new marker belongs in this list too.
    room.hideClips({"mcLanzadorEsc", "mcPayaso", "mcPayasoCabeza", "mcAuxPelotaPayaso", "mcAuxPelotas", "mcPelotaPayaso", "mcIconPayaso", "mcMask",
                    "mcGuiaStart", "mcGuiaStartPayaso", "mcGuiaAtacaPayaso", "mcGuiaJuego", "mcGuiaParado", "mcGuiaSalePayaso1", "mcGuiaSalePayaso",
                    "mcGuiaEntraAscensor", "mcGuiaPintaAscensor", "mcGuiaPelotaPayaso", "mcGuiaPelota", "mcGetBook"});
    // From front to back: the ball lies before the launcher, and the lift is behind everything
    // named here, so the head passes in front of its doors.
    room.frontToBack("RULE_PELOTA_PAYASO", {"PELOTA_PAYASO", launcher, "FLECHA_DERECHA_CUARTO_PAYASO", "FLECHA_IZQUIERDA_CUARTO_PAYASO", "PAYASO_CABEZA", lift});
}
