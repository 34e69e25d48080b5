/*
 * Runs a timed fight as tables of steps that pass their state along in flags. Entering locks input
 * and starts a first countdown; firing the belt stops it and starts a second; dynamite stops both.
 * Every failure sets one of PIERDE_CONEJO_1 to PIERDE_CONEJO_5 and queues the same losing flow,
 * which reads that flag to choose the picture and the items to give back, then drops it. Only
 * dynamite from the slingshot after the belt, with TIRE_CINTURON held, wins, and that sets
 * DERROTE_BONNIE so the fight doesn't start again.
 */
#include "roomkit/Room.h"

// The magician's stage, and the last fight. The rabbit throws everything back, so his arms have to be bound first: a
// metal belt, a magnet for ears. Then dynamite, from far enough away. He sits on a giant eraser.

namespace {

// Every flow that moves, hides or fades the rabbit finds him by this name, and the scenery below
// is registered under it, so both must stay the same string.
constexpr std::string_view conejo = "CONEJO_CUARTO_CONEJO";

// Once DERROTE_BONNIE is held the decision goes to NADA, and the room can be visited with no lock,
// no countdown and no drum roll. Otherwise input stays locked and the frightened face stays on
// until another flow undoes them: losing and winning both call freeInput, and the belt, dynamite,
// slingshot and losing flows each call freeFace. A new way to end the fight has to do both, or the
// player is left stuck. The decision names the arrival as its trigger because the icon step sits
// between them.
void entrance(Room& room) {
    room.flow("DELAY_CUARTO_CONEJO_INTRO", {
        {NOP,                     START,             nop()},
        {"A_CUARTO_CONEJO",       THEN,              enter("CUARTO_CONEJO", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"MUESTRA_ICON_CONEJO",   ALSO,              showClip("Main.Root.mcCuartoArribaZombies.mcIconConejo")},
        {"DECIDE_DERROTE_BONNIE", "A_CUARTO_CONEJO", when("HAVE@DERROTE_BONNIE", NADA).otherwise("MOUSE_DISABLED")},

        // He can't run away, but he can reach into his boxes.
        {"MOUSE_DISABLED",          CALLED, Deed(INPUT_LOCK, DISABLED).with(&Task::WalkBlocked, true)},
        {"ADD_ACTIVA_TIMER_CONEJO", THEN,   setFlag("ACTIVA_TIMER_CONEJO")},
        {"EXPRESION_ASUSTADO",      ALSO,   lockFace("Asustado")},
        {"START_VOZ_CONEJO",        ALSO,   sound("voz_conejo")},
        {"MUSICA_REDOBLE",          ALSO,   music("redoble")},
    });
}

// Builds the flow for a countdown that ran out; it is registered twice, with a different flow name
// and loss flag each time. With PIERDE_CONEJO_2, for instance, the flag step becomes
// ADD_PIERDE_CONEJO_2, and the losing flow then shows Conejo2 and puts the belt back on the
// crossbow. The inventory is hidden before the attack is shown, so nothing more can be dragged out
// of it while he strikes. The flag must be set by the time the queued flow runs, since that flow
// has no other way to know how the player lost.
void tooLate(Room& room, std::string_view flow, std::string_view loss) {
    room.flow(flow, {
        {NOP,                          START, nop().hold(30)},
        {"OCULTA_INVENTARIO",          THEN,  hideInventory()},
        {"ATAQUE_CONEJO_GSTOP_ATAQUE", THEN,  stopAt("ATAQUE_CONEJO", "Ataque").hold(50)},
        {"ADD_" + std::string(loss),   THEN,  setFlag(loss)},
        {"DELAY_PIERDE",               ALSO,  queue("DELAY_CUARTO_CONEJO", "DELAY_CUARTO_CONEJO_PIERDE")},
    });
}

// Back to the gallery, with all that the attempt has cost.
void lost(Room& room) {
    // Each loss flag tells what had been spent. After 1 nothing comes back, as nothing had been
    // fired. After 2 the crossbow is loaded again, after 3 the lit dynamite returns, after 4 both
    // do, and after 5 the slingshot holds its dynamite once more. These steps read the loss flags,
    // so the drops are listed after them; a flag left behind would bring its picture and its gifts
    // into the next defeat. TIRE_CINTURON goes too, because the next attempt starts with his arms
    // free. CINTURON is taken away whenever PUSO_CINTURON_BALLESTA is held, whatever the loss.
    room.flow("DELAY_CUARTO_CONEJO_PIERDE", {
        {"REINICIA_JUEGO",                           START, nop()},
        {"MUSICA_CONEJO",                            THEN,  music("fondo_celda")},  // which the picture silences
        {"DECIDE_PIERDE_CONEJO",                     ALSO,  when("HAVE@PIERDE_CONEJO_1", "SCREEN_PERDISTE_1").when("HAVE@PIERDE_CONEJO_2", "SCREEN_PERDISTE_2").when("HAVE@PIERDE_CONEJO_3", "SCREEN_PERDISTE_3").when("HAVE@PIERDE_CONEJO_4", "SCREEN_PERDISTE_4").when("HAVE@PIERDE_CONEJO_5", "SCREEN_PERDISTE_5").otherwise(NADA)},
        {"LIBERA_EXPRESION",                         ALSO,  freeFace()},
        {"A_CUARTO_ARRIBA_ZOMBIES",                  ALSO,  enter("CUARTO_ARRIBA_ZOMBIES", FRONT, "mcGuiaStart")},
        {"MOUSE_ENABLED_2",                          ALSO,  freeInput()},
        {"ATAQUE_CONEJO_GSTOP_NORMAL",               ALSO,  stopAt("ATAQUE_CONEJO", "Normal")},
        {"CONEJO_CUARTO_CONEJO_GSTOP_STAND_LATERAL", ALSO,  stopAt(conejo, "Stand_Lateral")},
        {"DECIDE_PIERDE_CONEJO_2",                   ALSO,  when("HAVE@PIERDE_CONEJO_2", "BALLESTA_CINTURON").otherwise(NADA)},
        {"DECIDE_PIERDE_CONEJO_3",                   ALSO,  when("HAVE@PIERDE_CONEJO_3", "GANA_DINAMITA").otherwise(NADA)},
        {"DECIDE_PUSO_CINTURON_BALLESTA",            ALSO,  when("HAVE@PUSO_CINTURON_BALLESTA", "PIERDE_CINTURON").otherwise(NADA)},
        {"DECIDE_PIERDE_CONEJO_4",                   ALSO,  when("HAVE@PIERDE_CONEJO_4", "DUMMY_2").otherwise(NADA)},
        {"DECIDE_PIERDE_CONEJO_5",                   ALSO,  when("HAVE@PIERDE_CONEJO_5", "HONDA_DINAMITA").otherwise(NADA)},
        {"DROP_PIERDE_CONEJO",                       ALSO,  dropFlag("PIERDE_CONEJO_1;PIERDE_CONEJO_2;PIERDE_CONEJO_3;PIERDE_CONEJO_4;PIERDE_CONEJO_5")},
        {"DROP_TIRE_CINTURON",                       ALSO,  dropFlag("TIRE_CINTURON")},
        {"DROP_TIRO_DINAMITA_HONDA",                 ALSO,  dropFlag("TIRO_DINAMITA_HONDA")},

        {"SCREEN_PERDISTE_1", CALLED,                                                                                             gameOver("Conejo1")},
        {"SCREEN_PERDISTE_2", CALLED,                                                                                             gameOver("Conejo2")},
        {"SCREEN_PERDISTE_3", CALLED,                                                                                             gameOver("Conejo3")},
        {"SCREEN_PERDISTE_4", CALLED,                                                                                             gameOver("Conejo4")},
        {"SCREEN_PERDISTE_5", CALLED,                                                                                             gameOver("Conejo5")},
        {"REACTIVA_SONIDO",   anyOf("SCREEN_PERDISTE_1;SCREEN_PERDISTE_2;SCREEN_PERDISTE_3;SCREEN_PERDISTE_4;SCREEN_PERDISTE_5"), resumeMusic()},

        {"BALLESTA_CINTURON",      CALLED, picture("BALLESTA", "Cinturon")},
        {"CAMBIA_INFO_BALLESTA",   THEN,   caption("BALLESTA", "enfermera.ballesta_cinturon")},
        {"GANA_DINAMITA",          CALLED, gain("DINAMITA")},
        {"DINAMITA_PRENDIDA",      THEN,   picture("DINAMITA", "Prendida")},
        {"PIERDE_CINTURON",        CALLED, lose("CINTURON")},
        {"DUMMY_2",                CALLED, nop()},
        {"BALLESTA_CINTURON_2",    THEN,   picture("BALLESTA", "Cinturon")},
        {"CAMBIA_INFO_BALLESTA_2", ALSO,   caption("BALLESTA", "enfermera.ballesta_cinturon")},
        {"GANA_DINAMITA_2",        ALSO,   gain("DINAMITA")},
        {"DINAMITA_PRENDIDA_2",    ALSO,   picture("DINAMITA", "Prendida")},
        {"HONDA_DINAMITA",         CALLED, picture("HONDA", "Dinamita")},
        {"CAMBIA_INFO_HONDA",      THEN,   caption("HONDA", "arriba_zombies.honda_dinamita")},
    });
}

// Needs a crossbow with the belt already on it; an empty one only earns a remark and the countdown
// runs on. A loaded one stops the first countdown before the animation, so it can't run out in
// mid-shot, and starts the second only once the belt has landed. TIRE_CINTURON is what the
// dynamite, the slingshot and the attack picture look at afterwards. PUSO_CINTURON_BALLESTA is
// left set, which is why a crossbow reloaded by the losing flow passes the check again.
void theBelt(Room& room) {
    room.onDrop("BALLESTA", {
        {"DECIDE_PUSO_CINTURON_BALLESTA", START,  when("HAVE@PUSO_CINTURON_BALLESTA", "ADD_DESACTIVA_TIMER_CONEJO").otherwise("COMENTA_CARGADA")},
        {"COMENTA_CARGADA",               CALLED, remark("conejo.ballesta_vacia")},

        {"ADD_DESACTIVA_TIMER_CONEJO",                 CALLED, setFlag("DESACTIVA_TIMER_CONEJO")},
        {"LIBERA_EXPRESION",                           THEN,   freeFace()},
        {NOP,                                          ALSO,   nop()},
        {"ORIENTA_LEFT",                               THEN,   turn(LEFT)},
        {"ADD_TIRE_CINTURON",                          ALSO,   setFlag("TIRE_CINTURON")},
        {"CHAR_GPLAY_TIRA_CINTURON_CON_BALLESTA",      ALSO,   play(hero, "TiraCinturonConBallesta")},
        {"BALLESTA_NORMAL",                            THEN,   picture("BALLESTA", "Normal")},
        {"CAMBIA_INFO",                                ALSO,   caption("BALLESTA", "enfermera.ballesta")},
        {"CONEJO_CUARTO_CONEJO_GSTOP_RECIBE_CINTURON", ALSO,   stopAt(conejo, "RecibeCinturon")},
        {"ORIENTA_RIGHT",                              THEN,   turn(RIGHT)},
        {"ADD_ACTIVA_TIMER_CONEJO2",                   ALSO,   setFlag("ACTIVA_TIMER_CONEJO2")},
    });
}

// Thrown by hand it always comes back.
void theDynamite(Room& room) {
    // Both ways through end in defeat, and TIRE_CINTURON only chooses which. With his arms free he
    // throws it back and PIERDE_CONEJO_3 is set; with the belt on he kicks it back and
    // PIERDE_CONEJO_4 is set, so the belt is returned as well as the dynamite. Both countdowns are
    // stopped first, since this can be tried before or after the belt, and a timeout during the
    // throw would add a second loss. DUMMY_3 names the rabbit's throw as its trigger so that it
    // waits for that animation and not for the turn listed just above it.
    room.onDrop("DINAMITA", {
        {"DECIDE_PRENDI_DINAMITA", START,  when("HAVE@PRENDI_DINAMITA", "LUNCHER").otherwise("COMENTA_ENCENDIDA")},
        {"COMENTA_ENCENDIDA",      CALLED, remark("conejo.dinamita_apagada")},

        {"LUNCHER",                     CALLED, launch()},
        {"LIBERA_EXPRESION",            THEN,   freeFace()},
        {"ADD_DESACTIVA_TIMER_CONEJO",  ALSO,   setFlag("DESACTIVA_TIMER_CONEJO")},
        {"ADD_DESACTIVA_TIMER_CONEJO2", ALSO,   setFlag("DESACTIVA_TIMER_CONEJO2")},
        {NOP,                           ALSO,   nop()},
        {"PIERDE_DINAMITA",             THEN,   lose("DINAMITA")},
        {"ORIENTA_LEFT",                ALSO,   turn(LEFT)},
        {"CHAR_GPLAY_TIRA_DINAMITA",    ALSO,   play(hero, "TiraDinamita")},
        {"DECIDE_TIRE_CINTURON",        THEN,   when("HAVE@TIRE_CINTURON", "LUNCHERX").otherwise("DUMMY_2")},

        {"DUMMY_2",                                  CALLED,                                     nop()},
        {"CONEJO_CUARTO_CONEJO_GPLAY_TIRA_DINAMITA", THEN,                                       play(conejo, "TiraDinamita")},
        {"ORIENTA_RIGHT",                            ALSO,                                       turn(RIGHT)},
        {"DUMMY_3",                                  "CONEJO_CUARTO_CONEJO_GPLAY_TIRA_DINAMITA", nop()},
        {"ORIENTA_LEFT_2",                           THEN,                                       turn(LEFT)},
        {"CHAR_GPLAY_RECIBE_DINAMITA2",              ALSO,                                       play(hero, "RecibeDinamita2").hold(20)},
        {"ADD_PIERDE_CONEJO_3",                      THEN,                                       setFlag("PIERDE_CONEJO_3")},
        {"DELAY_PIERDE_2",                           THEN,                                       queue("DELAY_CUARTO_CONEJO", "DELAY_CUARTO_CONEJO_PIERDE")},

        {"LUNCHERX",                                  CALLED, launch()},
        {"ORIENTA_RIGHTX",                            THEN,   turn(RIGHT)},
        {"CONEJO_CUARTO_CONEJO_GPLAY_PATEA_DINAMITA", ALSO,   play(conejo, "PateaDinamita")},
        {"DUMMY_4",                                   THEN,   nop()},
        {"ORIENTA_LEFT_3",                            THEN,   turn(LEFT)},
        {"CHAR_GPLAY_RECIBE_DINAMITA2_2",             ALSO,   play(hero, "RecibeDinamita2").hold(20)},
        {"ADD_PIERDE_CONEJO_4",                       THEN,   setFlag("PIERDE_CONEJO_4")},
        {"DELAY_PIERDE",                              THEN,   queue("DELAY_CUARTO_CONEJO", "DELAY_CUARTO_CONEJO_PIERDE")},
    });
}

// The order of play is decided here: belt first, then slingshot, wins; slingshot alone sets
// PIERDE_CONEJO_5. An unloaded slingshot only gets a remark and stops no countdown. The shot
// itself is common to both outcomes, and the split comes after it, when the slingshot has already
// gone back to its empty picture and caption. A defeat therefore has to load it again, which the
// losing flow does.
void theSlingshot(Room& room) {
    // Steps that name their trigger wait for an animation that isn't the line above. The turn to
    // the right, for example, follows the shot and not the flag with its hold of 10. In the
    // winning branch the hit, the explosion and the fade follow one another in this way, and the
    // rabbit is hidden only after the fade's hold of 20. Input is freed after the last remark and
    // before DERROTE_BONNIE is set, and the eraser and the left arrow, both hidden until now,
    // appear here.
    room.onDrop("HONDA", {
        {"DECIDE_CARGUE_HONDA", START,  when("HAVE@CARGUE_HONDA", "LUNCHER").otherwise("PANEL_FALTA")},
        {"PANEL_FALTA",         CALLED, remark("conejo.honda_vacia")},

        {"LUNCHER",                            CALLED,                               launch()},
        {"LIBERA_EXPRESION",                   THEN,                                 freeFace()},
        {"ADD_DESACTIVA_TIMER_CONEJO",         ALSO,                                 setFlag("DESACTIVA_TIMER_CONEJO")},
        {"ADD_DESACTIVA_TIMER_CONEJO2X",       ALSO,                                 setFlag("DESACTIVA_TIMER_CONEJO2")},
        {NOP,                                  ALSO,                                 nop()},
        {"ORIENTA_LEFT",                       THEN,                                 turn(LEFT)},
        {"CHAR_GPLAY_TIRA_DINAMITA_CON_HONDA", ALSO,                                 play(hero, "TiraDinamitaConHonda")},
        {"ADD_TIRO_DINAMITA_HONDA",            ALSO,                                 setFlag("TIRO_DINAMITA_HONDA").hold(10)},
        {"ORIENTA_RIGHT",                      "CHAR_GPLAY_TIRA_DINAMITA_CON_HONDA", turn(RIGHT)},
        {"HONDA_NORMAL",                       ALSO,                                 picture("HONDA", "Normal")},
        {"CAMBIA_INFO",                        ALSO,                                 caption("HONDA", "arriba_zombies.honda")},
        {"DECIDE_TIRE_CINTURON",               ALSO,                                 when("HAVE@TIRE_CINTURON", "DUMMY_2").otherwise("DUMMY_3")},

        // He can't catch it: the show is over.
        {"DUMMY_2",                                                 CALLED,                                                    nop()},
        {"ORIENTA_LEFT_2",                                          THEN,                                                      turn(LEFT)},
        {"CHAR_GPLAY_TIRA_DINAMITA_CON_HONDA2",                     ALSO,                                                      play(hero, "TiraDinamitaConHonda2")},
        {"ADD_DESACTIVA_TIMER_CONEJO2Y",                            ALSO,                                                      setFlag("DESACTIVA_TIMER_CONEJO2")},
        {"CONEJO_CUARTO_CONEJO_GPLAY_RECIBE_DINAMITA_CON_CINTURON", "CHAR_GPLAY_TIRA_DINAMITA_CON_HONDA2",                     play(conejo, "RecibeDinamitaConCinturon").hold(20)},
        {"CHAR_GSTOP_TOBAL_HONDA_SOLO_2",                           ALSO,                                                      stopAt(hero, "TobalHondaSolo")},
        {"CONEJO_CUARTO_CONEJO_GPLAY_EXPLOTA_CONEJO",               "CONEJO_CUARTO_CONEJO_GPLAY_RECIBE_DINAMITA_CON_CINTURON", play(conejo, "ExplotaConejo").hold(20)},
        {"MUSICA_FONDO_CELDA",                                      ALSO,                                                      music("fondo_celda")},
        {"APAGA_CONEJO_CUARTO_CONEJO",                              "CONEJO_CUARTO_CONEJO_GPLAY_EXPLOTA_CONEJO",               fadeOut(conejo, 10).hold(20)},
        {"OCULTA_CONEJO_CUARTO_CONEJO",                             THEN,                                                      hide(conejo)},
        {"ORIENTA_RIGHT_3",                                         THEN,                                                      turn(RIGHT)},
        {"PANEL_DERROTAMOS",                                        ALSO,                                                      remark("conejo.tachan").hold(10)},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_CONEJO",                  THEN,                                                      show("FLECHA_IZQUIERDA_CUARTO_CONEJO")},
        {"MOUSE_ENABLED",                                           THEN,                                                      freeInput()},
        {"ADD_DERROTE_BONNIE",                                      THEN,                                                      setFlag("DERROTE_BONNIE")},
        {"MUESTRA_BORRADOR",                                        ALSO,                                                      show("BORRADOR")},
        {"ENCIENDE_BORRADOR",                                       ALSO,                                                      fadeIn("BORRADOR", 10)},
        {"START_DETECT_AUDIO",                                      ALSO,                                                      sound("laser_aviso_listo")},
        {"SHOW_X_CUARTO_CONEJO",                                    "ADD_DERROTE_BONNIE",                                      crossOnMap("CUARTO_CONEJO")},
        {"GSTOP_PALOMAS_APLAUDEN",                                  "OCULTA_CONEJO_CUARTO_CONEJO",                             stopClipAt("mcPalomas", "Aplauden")},
        {"START_APLAUSO",                                           ALSO,                                                      sound("aplauso")},

        // With his arms free he catches it, and aims better.
        {"DUMMY_3",                                        CALLED, nop()},
        {"CHAR_GSTOP_TOBAL_HONDA_SOLO",                    THEN,   stopAt(hero, "TobalHondaSolo")},
        {"ORIENTA_RIGHT_2",                                ALSO,   turn(RIGHT)},
        {"CONEJO_CUARTO_CONEJO_GPLAY_TIRA_DINAMITA_HONDA", ALSO,   play(conejo, "TiraDinamitaHonda")},
        {"DUMMY_4",                                        THEN,   launch()},
        {"ORIENTA_LEFT_3",                                 THEN,   turn(LEFT)},
        {"ORIENTA_LEFT_4",                                 ALSO,   turn(LEFT, conejo)},
        {"CHAR_GPLAY_RECIBE_DINAMITA2",                    ALSO,   play(hero, "RecibeDinamita2").hold(20)},
        {"ADD_PIERDE_CONEJO_5",                            THEN,   setFlag("PIERDE_CONEJO_5")},
        {"DELAY_PIERDE",                                   THEN,   queue("DELAY_CUARTO_CONEJO", "DELAY_CUARTO_CONEJO_PIERDE")},
    });
}

}  // namespace

void SF_CuartoConejoTasks() {
    Room room("CUARTO_CONEJO");
    // No items are handed out, only the first countdown's two flags: on, then off after a hold of
    // 50. The off flag has to come second, or the countdown would be left running.
    room.startKit({
        {NOP,                          START, nop()},
        {"ADD_ACTIVA_TIMER_CONEJO",    THEN,  setFlag("ACTIVA_TIMER_CONEJO").hold(50)},
        {"ADD_DESACTIVA_TIMER_CONEJO", THEN,  setFlag("DESACTIVA_TIMER_CONEJO")},
    });
    room.sequences();
    // Each countdown is paired with the flow it fires, and the name must match in both calls. The
    // first covers the time before the belt, the second the time after it, so running out means
    // PIERDE_CONEJO_1 or PIERDE_CONEJO_2.
    tooLate(room, "DELAY_ATRAPA_CONEJO", "PIERDE_CONEJO_1");
    room.countdown("TIMER_CONEJO", 5, "DELAY_ATRAPA_CONEJO");
    entrance(room);
    lost(room);
    tooLate(room, "DELAY_ATRAPA_CONEJO2", "PIERDE_CONEJO_2");
    room.countdown("TIMER_CONEJO2", 5, "DELAY_ATRAPA_CONEJO2");
    room.ground();

    // The three drop handlers don't name their target. They attach to the item declared last, so
    // they have to follow the rabbit directly; an item declared between them would take the drops
    // in his place.
    room.scenery(conejo, "mcConejo");
    theBelt(room);
    theDynamite(room);
    theSlingshot(room);
    room.hero();

    room.thing("CINTURON", "mcCinturon", "cosas.cinturon");
    room.onClick();

    // The attack picture carries two pairs of arms, and the two conditions are opposites, so
    // exactly one pair shows. If the first countdown runs out he attacks with normal arms; if the
    // second does, TIRE_CINTURON is held and they are belted. The losing flow drops that flag only
    // after the attack has been seen.
    Item* attack = room.scenery("ATAQUE_CONEJO", "mcAtaqueConejo");
    attack->AddDisfraz("mcGraph.mcAtaqueConejo.mcCuerpoAtaqueConejo.mcBrazosCinturonAtaqueConejo", "TIRE_CINTURON");
    attack->AddDisfraz("mcGraph.mcAtaqueConejo.mcCuerpoAtaqueConejo.mcBrazosNormalesAtaqueConejo", "DONTHAVE@TIRE_CINTURON");

    // Its clip starts hidden and only the winning branch shows it, so it can't be picked up while
    // the rabbit is still there.
    room.thing("BORRADOR", "mcBorrador");
    room.pickUp(RIGHT, "AgachaPerfil", "conejo.borrador");

    room.linkButton("BOTON_CONEJO", "mcBotonConejo");
    // Leads to the same room, with the same facing, as the losing flow. The way out by choice
    // opens when the winning branch shows the arrow and frees input.
    room.exit(LEFT, "CUARTO_ARRIBA_ZOMBIES", {.facing = FRONT});

    // The arrow is hidden here but entrance still uses the mcTarget inside it as the place to walk
    // to, so the clip can't be removed or renamed on its own.
    room.hideClips({"mcFlechaIzquierda", "mcGuiaStart", "mcBorrador"});
}
