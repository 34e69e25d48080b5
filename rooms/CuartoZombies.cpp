/*
 * Builds the dining room as a set of named flows that pick a branch by flags telling which way the
 * hero, the brain or the net came in. Three of them open a visit, one for each of these, and all
 * three first put both zombies back at their places. They end by queueing a follow-up flow, here
 * or in a neighbouring room, or, for the brain, by starting the eating flow beside themselves.
 * During that meal the flag LANZAR_RED opens a short window for the net, and a net from above in
 * that window is what defeats the zombies.
 */
#include "roomkit/Room.h"

// The zombies' dining room. Whoever walks in is adopted. Supper has to come from the gallery above, and while they
// eat, the net: what comes in by a door, they trace back to the sender.

namespace {

// These are item names, as hide, show, play, stopAt, place and turn take them. The helpers walkTo,
// mask, unmask and bringToScene take the clip names mcZombie1 and mcZombie2 instead. The two kinds
// of name are tied together by the room.person calls further down, so a new step has to use the
// kind its helper takes.
constexpr std::string_view zombie1 = "ZOMBIE1_CUARTO_ZOMBIES";
constexpr std::string_view zombie2 = "ZOMBIE2_CUARTO_ZOMBIES";

// How each visit begins
void bothAreAtHome(Room& room, std::string_view flow) {
    // Opens the flow, and the three callers add their own rows to it with goOn right afterwards.
    // Both zombies are put back whatever the last visit left, since after walking to attack or to
    // eat they stand elsewhere. They are brought to the scene before they are placed, because the
    // start guides are clips of this room. The arrows are hidden so that nobody leaves in the
    // middle of a scene. The endings here that give the input back also show the arrows again.
    room.flow(flow, {
        {NOP,                       START, nop()},
        {"REUBICA_ZOMBIE1",         THEN,  bringToScene("mcZombie1", "CUARTO_ZOMBIES")},
        {"REUBICA_ZOMBIE2",         ALSO,  bringToScene("mcZombie2", "CUARTO_ZOMBIES")},
        {"MUEVE_ZOMBIE1_START",     ALSO,  place(zombie1, "mcGuiaStartZombie1")},
        {"MUEVE_ZOMBIE2_START",     ALSO,  place(zombie2, "mcGuiaStartZombie2")},
        {"ORIENTA_RIGHT",           ALSO,  turn(RIGHT, zombie2)},
        {"OCULTA_FLECHA_ARRIBA",    ALSO,  hide("FLECHA_ARRIBA_CUARTO_ZOMBIES")},
        {"OCULTA_FLECHA_IZQUIERDA", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_ZOMBIES")},
        {"OCULTA_FLECHA_DERECHA",   ALSO,  hide("FLECHA_DERECHA_CUARTO_ZOMBIES")},
    });
}

// All three ways in end in the same loss and differ only in how it is staged. From the left the
// hero walks up to zombie 1, from the right to zombie 2, and from above both walk to their attack
// places, where the group clip ZOMBIES_ESC replaces the single figures. Left is tested first, then
// right, and above is whatever remains, so ENTRO_ARRIBA is not looked at. The flags are only read
// here and must survive until the losing flow, which needs them to choose the room to go back to.
void heroWalksIn(Room& room) {
    bothAreAtHome(room, "DELAY_CUARTO_ZOMBIES_INTRO");
    // A CALLED row waits until a when or an otherwise names it, which keeps one branch from
    // running on into the next. Example: with only ENTRO_DERECHA set, the first test fails and the
    // second calls DUMMY_3, so the hero enters at the right arrow facing left, is startled, walks
    // to zombie 2 and is hidden as the bite plays. The DUMMY names count within one flow only:
    // DUMMY_2 is the left door here, but the right door in the losing flow.
    room.goOn({
        {"MOUSE_DISABLED",         ALSO, lockInput()},
        {"DECIDE_ENTRO_IZQUIERDA", ALSO, when("HAVE@ENTRO_IZQUIERDA", "DUMMY_2").when("HAVE@ENTRO_DERECHA", "DUMMY_3").otherwise("DUMMY_4")},

        {"DUMMY_2",                      CALLED, nop()},
        {"A_CUARTO_ZOMBIES_2",           THEN,   enter("CUARTO_ZOMBIES", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"START_CARTOON_SORPRENDE",      THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",           ALSO,   lockFace("Asustado").hold(7)},
        {"CAMINAR",                      THEN,   walkTo("mcTobal.mcGuiaAtacaZombie1", LEFT, "mcZombie1").hold(7)},
        {"OCULTA_CURRENT_CHARACTER",     THEN,   hide(hero)},
        {"ZOMBIE1_GPLAY_MUERDE_ZOMBIE1", ALSO,   play(zombie1, "MuerdeZombie1").hold(20)},
        {"DELAY_PIERDE_TOBAL_ZOMBIE",    THEN,   queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_PIERDE_TOBAL_ZOMBIE")},

        {"DUMMY_3",                      CALLED, nop()},
        {"A_CUARTO_ZOMBIES",             THEN,   enter("CUARTO_ZOMBIES", LEFT, "mcFlechaDerecha.mcTarget")},
        {"START_CARTOON_SORPRENDE_2",    THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_2",         ALSO,   lockFace("Asustado").hold(7)},
        {"CAMINAR_2",                    THEN,   walkTo("mcTobal.mcGuiaAtacaZombie2", RIGHT, "mcZombie2").hold(7)},
        {"OCULTA_CURRENT_CHARACTER_2",   THEN,   hide(hero)},
        {"ZOMBIE2_GPLAY_MUERDE_ZOMBIE2", ALSO,   play(zombie2, "MuerdeZombie2").hold(20)},
        {"DELAY_PIERDE_TOBAL_ZOMBIE_2",  THEN,   queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_PIERDE_TOBAL_ZOMBIE")},

        {"DUMMY_4",                         CALLED, nop()},
        {"A_CUARTO_ZOMBIES_3",              THEN,   enter("CUARTO_ZOMBIES", FRONT, "mcGuiaEntraArriba")},
        {"START_CARTOON_SORPRENDE_3",       THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_3",            ALSO,   lockFace("Asustado")},
        {"ORIENTA_LEFT",                    ALSO,   turn(LEFT, zombie2)},
        {"ORIENTA_RIGHT_2",                 ALSO,   turn(RIGHT, zombie1).hold(7)},
        {"CAMINAR_ZOMBIE2_ATACA2_ARRIBA",   THEN,   walkTo("mcGuiaAtaca2Arriba", LEFT, "mcZombie2")},
        {"CAMINAR_ZOMBIE1_ATACA1_ARRIBA",   ALSO,   walkTo("mcGuiaAtaca1Arriba", RIGHT, "mcZombie1")},
        {"OCULTA_CURRENT_CHARACTER_3",      THEN,   hide(hero)},
        {"OCULTA_ZOMBIE1",                  ALSO,   hide(zombie1)},
        {"OCULTA_ZOMBIE2",                  ALSO,   hide(zombie2)},
        {"MUESTRA_ZOMBIES_ESC",             ALSO,   show("ZOMBIES_ESC")},
        {"ZOMBIES_ESC_GPLAY_ATACA_ZOMBIES", ALSO,   play("ZOMBIES_ESC", "AtacaZombies").hold(20)},
        {"DELAY_PIERDE_TOBAL_ZOMBIE_3",     THEN,   queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_PIERDE_TOBAL_ZOMBIE")},
    });
    // Puts back what the visit changed along with the game over screen, so that the next one
    // starts afresh. Both zombies are turned outward again because the attack from above turned
    // them inward, and the face is freed because each branch of the intro locked it. Each way back
    // drops the flag of its own door: if ENTRO_IZQUIERDA stayed set, a later entry from the right
    // would still play the left branch, which is tested first. The music waits for SCREEN_PERDISTE
    // by name, so it does not depend on which branch ran.
    room.flow("DELAY_CUARTO_ZOMBIES_PIERDE_TOBAL_ZOMBIE", {
        {NOP,                         START,             nop()},
        {"REINICIA_JUEGO",            THEN,              nop()},
        {"MUESTRA_ICON_ZOMBIES",      THEN,              showClip("Main.Root.mcCuartoPrevioZombies.mcIconZombies")},
        {"MUESTRA_ICON_ZOMBIES_2",    ALSO,              showClip("Main.Root.mcCuartoDespuesZombies.mcIconZombies")},
        {"MUESTRA_ICON_ZOMBIES_3",    ALSO,              showClip("Main.Root.mcCuartoArribaZombies.mcIconZombies")},
        {"SCREEN_PERDISTE",           ALSO,              gameOver("Zombies")},
        {"MOUSE_ENABLED",             ALSO,              freeInput()},
        {"MUESTRA_FLECHA_ARRIBA",     ALSO,              show("FLECHA_ARRIBA_CUARTO_ZOMBIES")},
        {"MUESTRA_FLECHA_IZQUIERDA",  ALSO,              show("FLECHA_IZQUIERDA_CUARTO_ZOMBIES")},
        {"MUESTRA_FLECHA_DERECHA",    ALSO,              show("FLECHA_DERECHA_CUARTO_ZOMBIES")},
        {"LIBERA_EXPRESION",          ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER", ALSO,              show(hero)},
        {"REUBICA_ZOMBIE1",           ALSO,              bringToScene("mcZombie1", "CUARTO_ZOMBIES")},
        {"REUBICA_ZOMBIE2",           ALSO,              bringToScene("mcZombie2", "CUARTO_ZOMBIES")},
        {"MUEVE_ZOMBIE1_START",       ALSO,              place(zombie1, "mcGuiaStartZombie1")},
        {"MUEVE_ZOMBIE2_START",       ALSO,              place(zombie2, "mcGuiaStartZombie2")},
        {"ORIENTA_LEFT",              ALSO,              turn(LEFT, zombie1)},
        {"ORIENTA_RIGHT",             ALSO,              turn(RIGHT, zombie2)},
        {"OCULTA_ZOMBIES_ESC",        ALSO,              hide("ZOMBIES_ESC")},
        {"ZOMBIES_ESC_GSTOP_NORMAL",  ALSO,              stopAt("ZOMBIES_ESC", "Normal")},
        {"DECIDE_ENTRO_DERECHA",      ALSO,              when("HAVE@ENTRO_IZQUIERDA", "DUMMY_5").when("HAVE@ENTRO_DERECHA", "DUMMY_2").otherwise("DUMMY_3")},
        {"DUMMY_5",                   CALLED,            nop()},
        {"DROP_ENTRO_IZQUIERDA",      THEN,              dropFlag("ENTRO_IZQUIERDA")},
        {"A_CUARTO_PREVIO_ZOMBIES",   ALSO,              enter("CUARTO_PREVIO_ZOMBIES", FRONT, "mcGuiaStart")},
        {"DUMMY_2",                   CALLED,            nop()},
        {"DROP_ENTRO_DERECHA",        THEN,              dropFlag("ENTRO_DERECHA")},
        {"A_CUARTO_DESPUES_ZOMBIES",  ALSO,              enter("CUARTO_DESPUES_ZOMBIES", FRONT, "mcGuiaStart")},
        {"DUMMY_3",                   CALLED,            nop()},
        {"DROP_ENTRO_ARRIBA",         THEN,              dropFlag("ENTRO_ARRIBA")},
        {"A_CUARTO_ARRIBA_ZOMBIES",   ALSO,              enter("CUARTO_ARRIBA_ZOMBIES", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",           "SCREEN_PERDISTE", resumeMusic()},
    });
}

// The brain flies in, they come to it, and share. The inventory stays free: the net can fall while they eat.
void brainFliesIn(Room& room) {
    // The player watches the room without the hero in it: enter gets no place to put him, and he
    // is hidden. The LANZA_CEREBRO flags tell where the brain comes from, with above as the
    // remainder. They have to stay set beyond this flow, because the eating flow reads them again
    // to decide who leaves, and the dropped net reads them to decide whether it hits.
    bothAreAtHome(room, "DELAY_CUARTO_ZOMBIES_LANZA_CEREBRO");
    // The decision waits for A_CUARTO_ZOMBIES by name, not for the row above it, so no throw plays
    // before the room has changed. The three branches meet again at DESACTIVA_ZOMBIES_ESC_MASK.
    // Only one of the throws runs, so that row lists all three with anyOf; a plain THEN would
    // follow just the last one, and a brain from the left or right would get stuck there. A
    // further kind of throw needs its row name in that list.
    room.goOn({
        {"MOUSE_DISABLED",           ALSO,               lockInput().with(&Task::InventoryBlocked, false)},
        {"A_CUARTO_ZOMBIES",         ALSO,               enter("CUARTO_ZOMBIES")},
        {"OCULTA_CURRENT_CHARACTER", ALSO,               hide(hero)},
        {"DECIDE_LANZA_CEREBRO_IZQ", "A_CUARTO_ZOMBIES", when("HAVE@LANZA_CEREBRO_IZQ", "DUMMY_2").when("HAVE@LANZA_CEREBRO_DER", "DUMMY_3").otherwise("DUMMY_4")},

        {"DUMMY_2",                     CALLED, nop()},
        {"ACTIVA_ZOMBIES_ESC_MASK",     THEN,   mask("mcZombiesEsc", "mcMask")},
        {"MUESTRA_ZOMBIES_ESC",         ALSO,   show("ZOMBIES_ESC")},
        {"LANZA_IZQ",                   ALSO,   play("ZOMBIES_ESC", "LanzaCerebroIqz")},
        {"DUMMY_3",                     CALLED, nop()},
        {"ACTIVA_ZOMBIES_ESC_MASK_2",   THEN,   mask("mcZombiesEsc", "mcMask")},
        {"MUESTRA_ZOMBIES_ESC_2",       ALSO,   show("ZOMBIES_ESC")},
        {"LANZA_DER",                   ALSO,   play("ZOMBIES_ESC", "LanzaCerebroDer")},
        {"DUMMY_4",                     CALLED, nop()},
        {"ACTIVA_ZOMBIES_ESC_MASK_2_2", THEN,   mask("mcZombiesEsc", "mcMask")},
        {"MUESTRA_ZOMBIES_ESC_2_2",     ALSO,   show("ZOMBIES_ESC")},
        {"LANZA_ARRIBA",                ALSO,   play("ZOMBIES_ESC", "LanzaCerebroArriba")},

        {"DESACTIVA_ZOMBIES_ESC_MASK",         anyOf("LANZA_IZQ;LANZA_DER;LANZA_ARRIBA"), unmask("mcZombiesEsc").hold(5)},
        {"MUESTRA_ZOMBIE1",                    THEN,                                      show(zombie1)},
        {"MUESTRA_ZOMBIE2",                    ALSO,                                      show(zombie2)},
        {"CAMINAR_ZOMBIE2_COME",               ALSO,                                      walkTo("mcGuiaZombie2Come", LEFT, "mcZombie2")},
        {"CAMINAR_ZOMBIE1_COME",               ALSO,                                      walkTo("mcGuiaZombie1Come", RIGHT, "mcZombie1").hold(5)},
        {"OCULTA_ZOMBIE1",                     THEN,                                      hide(zombie1)},
        {"OCULTA_ZOMBIE2",                     ALSO,                                      hide(zombie2)},
        {"START_CARTOON_SORPRENDE",            ALSO,                                      sound("cartoon_sorprende")},
        {"ZOMBIES_ESC_GSTOP_ZOMBIES_ALEGRES",  ALSO,                                      stopAt("ZOMBIES_ESC", "ZombiesAlegres").hold(10)},
        {"ZOMBIES_ESC_GPLAY_COMEN_CEREBRO",    THEN,                                      play("ZOMBIES_ESC", "ComenCerebro")},
        {"FREE_FLOW_START_FREE_COMEN_CEREBRO", THEN,                                      startBeside("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_FREE_COMEN_CEREBRO")},
    });
    // Runs beside the main flow so that the net can end it by name halfway through. LANZAR_RED is
    // up just while ComenCerebro2 plays: the clip starts together with the flag, and the row that
    // drops the flag waits for the clip. After that the single figures return and the brain's
    // direction decides the rest. From the left, zombie 1 walks out on that side and the room
    // before gets its flow; from the right, zombie 2 leaves for the room after; from above nobody
    // walks, and the upper room gets the flow for both.
    room.flow("DELAY_CUARTO_ZOMBIES_FREE_COMEN_CEREBRO", {
        {NOP,                                START, nop()},
        {"ADD_LANZAR_RED",                   THEN,  setFlag("LANZAR_RED")},
        {"ZOMBIES_ESC_GPLAY_COMEN_CEREBRO2", ALSO,  play("ZOMBIES_ESC", "ComenCerebro2")},
        {"DROP_LANZAR_RED",                  THEN,  dropFlag("LANZAR_RED")},
        {"OCULTA_ZOMBIES_ESC",               ALSO,  hide("ZOMBIES_ESC")},
        {"ZOMBIES_ESC_GSTOP_NORMAL",         ALSO,  stopAt("ZOMBIES_ESC", "Normal")},
        {"MUESTRA_ZOMBIE1_CUARTO_ZOMBIES",   ALSO,  show(zombie1)},
        {"MUESTRA_ZOMBIE2_CUARTO_ZOMBIES_2", ALSO,  show(zombie2).hold(15)},
        {"DECIDE_LANZA_CEREBRO_IZQ",         THEN,  when("HAVE@LANZA_CEREBRO_IZQ", "DUMMY_2").when("HAVE@LANZA_CEREBRO_DER", "DUMMY_3").otherwise("DUMMY_4")},

        {"DUMMY_2",                            CALLED, nop()},
        {"ACTIVA_ZOMBIE1_MASK",                THEN,   mask("mcZombie1", "mcMask")},
        {"CAMINAR_ZOMBIE1_SALE_ZOMBIE1",       ALSO,   walkTo("mcGuiaSaleZombie1", LEFT, "mcZombie1")},
        {"DESACTIVA_ZOMBIE1_MASK",             THEN,   unmask("mcZombie1")},
        {"DELAY_CUARTO_PREVIO_PIERDE_ZOMBIE1", ALSO,   queue("DELAY_CUARTO_PREVIO_ZOMBIES", "DELAY_CUARTO_PREVIO_PIERDE_ZOMBIE1")},

        {"DUMMY_3",                             CALLED, nop()},
        {"ACTIVA_ZOMBIE2_MASK",                 THEN,   mask("mcZombie2", "mcMask")},
        {"CAMINAR_ZOMBIE2_SALE_ZOMBIE2",        ALSO,   walkTo("mcGuiaSaleZombie2", RIGHT, "mcZombie2")},
        {"DESACTIVA_ZOMBIE2_MASK",              THEN,   unmask("mcZombie2")},
        {"DELAY_CUARTO_DESPUES_PIERDE_ZOMBIE2", ALSO,   queue("DELAY_CUARTO_DESPUES_ZOMBIES", "DELAY_CUARTO_DESPUES_PIERDE_ZOMBIE2")},

        {"DUMMY_4",                    CALLED, nop()},
        {"DELAY_PIERDE_AMBOS_ZOMBIES", THEN,   queue("DELAY_CUARTO_ARRIBA_ZOMBIES", "DELAY_CUARTO_ARRIBA_ZOMBIES_PIERDE_AMBOS_ZOMBIES")},
    });
}

// The net without a meal: one of them is caught, or none.
void netFliesIn(Room& room) {
    // A net from one side stops the zombie on that side, and the other one goes after the thrower.
    // With LANZA_RED_IZQ, zombie 1 is netted and ends in the label RedZombie1Triste, then zombie 2
    // walks out by mcGuiaSaleZombie1. The right side is the mirror image. From above neither is
    // caught: both step to their attack places and the upper room gets the flow for both.
    bothAreAtHome(room, "DELAY_CUARTO_ZOMBIES_LANZA_RED");
    // The queued flow is named after the zombie that is still free, not the one in the net. That
    // is why the room before gets PIERDE_ZOMBIE2 here, while after a brain from the left it gets
    // PIERDE_ZOMBIE1. A mask goes on together with the movement it covers and comes off with THEN,
    // once that movement is over; taken off earlier, it would uncover the rest. For the throw from
    // above, keepInFront lifts the net to the front and is taken back with false when the throw
    // has ended.
    room.goOn({
        {"MOUSE_DISABLED",           ALSO,               lockInput()},
        {"A_CUARTO_ZOMBIES",         ALSO,               enter("CUARTO_ZOMBIES")},
        {"OCULTA_CURRENT_CHARACTER", ALSO,               hide(hero)},
        {"DECIDE_LANZA_RED_IZQ",     "A_CUARTO_ZOMBIES", when("HAVE@LANZA_RED_IZQ", "DUMMY_2").when("HAVE@LANZA_RED_DER", "DUMMY_3").otherwise("DUMMY_4")},

        {"DUMMY_2",                            CALLED, nop()},
        {"ACTIVA_ZOMBIE1_MASK",                THEN,   mask("mcZombie1", "mcMask")},
        {"ZOMBIE1_GPLAY_RED_ZOMBIE1",          ALSO,   play(zombie1, "RedZombie1")},
        {"DESACTIVA_ZOMBIE1_MASK",             THEN,   unmask("mcZombie1").hold(35)},
        {"ZOMBIE1_GSTOP_RED_ZOMBIE1_TRISTE",   THEN,   stopAt(zombie1, "RedZombie1Triste").hold(10)},
        {"ACTIVA_ZOMBIE2_MASK",                THEN,   mask("mcZombie2", "mcMask")},
        {"CAMINAR_ZOMBIE2_SALE_ZOMBIE1",       ALSO,   walkTo("mcGuiaSaleZombie1", LEFT, "mcZombie2")},
        {"DESACTIVA_ZOMBIE2_MASK",             THEN,   unmask("mcZombie2")},
        {"DELAY_CUARTO_PREVIO_PIERDE_ZOMBIE2", ALSO,   queue("DELAY_CUARTO_PREVIO_ZOMBIES", "DELAY_CUARTO_PREVIO_PIERDE_ZOMBIE2")},

        {"DUMMY_3",                             CALLED, nop()},
        {"ACTIVA_ZOMBIE2_MASK_2",               THEN,   mask("mcZombie2", "mcMask")},
        {"ZOMBIE2_GPLAY_RED_ZOMBIE2",           ALSO,   play(zombie2, "RedZombie2")},
        {"DESACTIVA_ZOMBIE2_MASK_2",            THEN,   unmask("mcZombie2").hold(35)},
        {"ZOMBIE2_GSTOP_RED_ZOMBIE2_TRISTE",    THEN,   stopAt(zombie2, "RedZombie2Triste").hold(10)},
        {"ACTIVA_ZOMBIE1_MASK_2",               THEN,   mask("mcZombie1", "mcMask")},
        {"CAMINAR_ZOMBIE1_SALE_ZOMBIE2_2",      ALSO,   walkTo("mcGuiaSaleZombie2", RIGHT, "mcZombie1")},
        {"DESACTIVA_ZOMBIE1_MASK_2",            THEN,   unmask("mcZombie1")},
        {"DELAY_CUARTO_DESPUES_PIERDE_ZOMBIE1", ALSO,   queue("DELAY_CUARTO_DESPUES_ZOMBIES", "DELAY_CUARTO_DESPUES_PIERDE_ZOMBIE1")},

        {"DUMMY_4",                        CALLED, nop()},
        {"RED_ESC_ALWAYS_FORWARD",         THEN,   keepInFront("RED_ESC")},
        {"RED_ESC_GPLAY_LANZA_RED_ARRIBA", ALSO,   play("RED_ESC", "LanzaRedArriba")},
        {"RED_ESC_ALWAYS_FORWARD_2",       THEN,   keepInFront("RED_ESC", false).hold(10)},
        {"CAMINAR_ZOMBIE2_ATACA2_ARRIBA",  THEN,   walkTo("mcGuiaAtaca2Arriba", LEFT, "mcZombie2")},
        {"CAMINAR_ZOMBIE1_ATACA1_ARRIBA",  ALSO,   walkTo("mcGuiaAtaca1Arriba", RIGHT, "mcZombie1").hold(10)},
        {"DELAY_PIERDE_AMBOS_ZOMBIES",     THEN,   queue("DELAY_CUARTO_ARRIBA_ZOMBIES", "DELAY_CUARTO_ARRIBA_ZOMBIES_PIERDE_AMBOS_ZOMBIES")},
    });
}

}  // namespace

// The flows are added before the zombies, the group clip and the flying net exist, so they can
// refer to these only by name, and the compiler will not notice a misspelt one. A new thing put in
// the middle would shift the numbers of those after it.
void SF_CuartoZombiesTasks() {
    Room room("CUARTO_ZOMBIES");
    room.scene().MultiCharacterSort = true;
    room.startKit();
    room.sequences();
    heroWalksIn(room);
    brainFliesIn(room);
    netFliesIn(room);
    room.ground();
    room.hero();

    room.person(zombie1, "mcZombie1");
    room.person(zombie2, "mcZombie2");
    // One clip with the zombies as a group. The flows show it in place of the two single figures
    // for the attack from above and for the meal, and set it back to the label Normal when they
    // put it away.
    room.scenery("ZOMBIES_ESC", "mcZombiesEsc");

    // Net, brain and pencil are found elsewhere. A click takes the brain out of its jar, wherever he is.
    room.thing("RED", "mcRed", "zombies.red");
    // Calls such as onClick, onUse, onDrop and pickUp do not say which thing they mean: they
    // belong to the one made just before, so each must stay directly below it.
    room.onClick();
    room.thing("CEREBRO", "mcCerebro", "zombies.cerebro");
    room.onClick();
    room.thing("RECIPIENTE_CEREBRO", "mcRecipienteCerebro", "zombies.recipiente_cerebro");
    room.onClick();
    // START_INV makes this the use of the jar from the inventory, not a click in the room. Nothing
    // changes hands until the SacaCerebro animation is over. Then the brain comes and the jar goes
    // in the same step, so one jar gives one brain.
    room.onUse({
        {NOP,                         START_INV, nop()},
        {"CHAR_GPLAY_SACA_CEREBRO",   THEN,      play(hero, "SacaCerebro").hold(7)},
        {"ORIENTA_FRONT",             THEN,      turn(FRONT)},
        {"GANA_CEREBRO",              ALSO,      gain("CEREBRO")},
        {"PIERDE_RECIPIENTE_CEREBRO", ALSO,      lose("RECIPIENTE_CEREBRO")},
    });

    room.scenery("AUX_ZOMBIES_RED", "mcAuxZombiesRed");
    // A drop counts only while LANZAR_RED is set. Otherwise the flow goes to NADA and the net is
    // kept, since it is taken away only after that test. Example: the brain came from the left and
    // the net falls during ComenCerebro2, so DUMMY_2 takes the net, DUMMY_4 sets UTILIZO_RED and
    // plays the miss, and the eating flow goes on to send zombie 1 out. From above, endBeside has
    // to come first: left running, the eating flow would still queue the loss to both zombies on
    // top of the victory.
    room.onDrop("RED", {
        {NOP,                        START,  nop()},
        {"DECIDE_LANZAR_RED",        THEN,   when("HAVE@LANZAR_RED", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                  CALLED, nop()},
        {"PIERDE_RED",               THEN,   lose("RED")},
        {"DECIDE_LANZA_CEREBRO_IZQ", ALSO,   when("HAVE@LANZA_CEREBRO_IZQ", "DUMMY_4").when("HAVE@LANZA_CEREBRO_DER", "DUMMY_5").otherwise("DUMMY_3")},

        // From a side it misses, and they go on eating.
        {"DUMMY_4",                     CALLED, nop()},
        {"ADD_UTILIZO_RED",             THEN,   setFlag("UTILIZO_RED")},
        {"ACTIVA_RED_ESC_MASK",         ALSO,   mask("mcRedEsc", "mcMask")},
        {"RED_ESC_GPLAY_LANZA_RED_IZQ", ALSO,   play("RED_ESC", "LanzaRedIzq")},
        {"DESACTIVA_RED_ESC_MASK",      THEN,   unmask("mcRedEsc")},
        {"DUMMY_5",                     CALLED, nop()},
        {"ADD_UTILIZO_RED_2",           THEN,   setFlag("UTILIZO_RED")},
        {"ACTIVA_RED_ESC_MASK_2",       ALSO,   mask("mcRedEsc", "mcMask")},
        {"RED_ESC_GPLAY_LANZA_RED_DER", ALSO,   play("RED_ESC", "LanzaRedDer")},
        {"DESACTIVA_RED_ESC_MASK_2",    THEN,   unmask("mcRedEsc")},

        // From above it falls on both.
        {"DUMMY_3",                             CALLED, nop()},
        {"FREE_FLOW_END_FREE_COMEN_CEREBRO",    THEN,   endBeside("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_FREE_COMEN_CEREBRO")},
        {"ZOMBIES_ESC_GPLAY_ZOMBIES_ATRAPADOS", THEN,   play("ZOMBIES_ESC", "ZombiesAtrapados")},
        {"OCULTA_ZOMBIES_ESC",                  THEN,   hide("ZOMBIES_ESC")},
        {"OCULTA_EQUIS_ARRIBA_ZOMBIES_CEREBRO", ALSO,   hideClip("Main.Root.mcCuartoArribaZombies.mcEquisArribaZombies_Cerebro")},
        {"MUESTRA_ZOMBIES_PIERDE",              ALSO,   show("ZOMBIES_PIERDE").hold(15)},
        {"A_CUARTO_ARRIBA_ZOMBIES",             THEN,   enter("CUARTO_ARRIBA_ZOMBIES", FRONT, "mcGuiaLanzaCerebro")},
        {"MUESTRA_FLECHA_ARRIBA",               THEN,   show("FLECHA_ARRIBA_CUARTO_ZOMBIES")},
        {"MUESTRA_FLECHA_IZQUIERDA",            ALSO,   show("FLECHA_IZQUIERDA_CUARTO_ZOMBIES")},
        {"MUESTRA_FLECHA_DERECHA",              ALSO,   show("FLECHA_DERECHA_CUARTO_ZOMBIES")},
        {"ADD_DERROTO_ZOMBIES",                 ALSO,   setFlag("DERROTO_ZOMBIES")},
        {"SHOW_X_CUARTO_ZOMBIES",               ALSO,   crossOnMap("CUARTO_ZOMBIES")},
        {"OCULTA_OJOS_ZOMBIES",                 ALSO,   hideClip("Main.Root.mcCuartoPrevioZombies.mcOjosZombies")},
        {"MOUSE_ENABLED",                       ALSO,   freeInput()},
        {"MSJ_PANEL",                           ALSO,   remark("zombies.fuera_del_menu").margin(50).at(0, -20)},
    });
    // The net as it flies across the stage. RED, above, is the net as a thing to carry, and the
    // two are shown and lost separately.
    room.scenery("RED_ESC", "mcRedEsc");
    // Hidden at the start and shown by the net from above. No flow here hides it again, so it
    // stays in the room after the victory.
    room.scenery("ZOMBIES_PIERDE", "mcZombiesPierde");

    room.thing("LAPIZ", "mcLapiz", "cosas.lapiz");
    room.onClick();

    room.thing("SOGA_FOXY", "mcSogaFoxy");
    // Takes the same facing and crouching label that the plunger in the first hall sets by hand.
    room.pickUp(RIGHT, "AgachaPerfil", "zombies.soga_gancho");

    room.linkButton("BOTON_ZOMBIES", "mcBotonZombies")->AlwaysForward = true;
    // The exits supply the arrows that the flows hide and show by name: BACK is the up arrow, LEFT
    // and RIGHT are the ones at the sides.
    room.exit(BACK, "CUARTO_ARRIBA_ZOMBIES");
    room.exit(LEFT, "CUARTO_PREVIO_ZOMBIES", {.onMap = true});
    room.exit(RIGHT, "CUARTO_DESPUES_ZOMBIES", {.onMap = true});

    // The guides only mark places and still serve as targets while hidden. The two group clips
    // wait here until a flow shows them.
    room.hideClips({"mcGuiaStartZombie1", "mcGuiaStartZombie2", "mcGuiaEntraArriba", "mcGuiaAtaca1Arriba", "mcGuiaAtaca2Arriba",
                    "mcZombiesEsc", "mcMask", "mcGuiaZombie1Come", "mcGuiaZombie2Come", "mcGuiaSaleZombie1",
                    "mcGuiaSaleZombie2", "mcZombiesPierde"});
    // The first name is the one in front. The net therefore falls over the group, the side arrows
    // stay above the zombies while they eat, and the up arrow lies behind them.
    room.frontToBack("RULE_RED_ESC", {"RED_ESC", "ZOMBIES_PIERDE", "FLECHA_DERECHA_CUARTO_ZOMBIES", "FLECHA_IZQUIERDA_CUARTO_ZOMBIES",
                                      "ZOMBIES_ESC", "FLECHA_ARRIBA_CUARTO_ZOMBIES"});
}
