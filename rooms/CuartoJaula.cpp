/*
 * Runs the end of the chase as a chain of flows that hand over to one another by queued names,
 * flags and two countdowns. A tap on the cage stops the first countdown and starts the escape
 * flow; a timely tap on FLECHA_IS leads to the way out and the second countdown; shutting the door
 * uncovers the place for the padlock, and the padlock stops that countdown. The losses go through
 * a step REINICIA_JUEGO into the shared restart steps. A new flag of the chase has to be dropped
 * there or in its own flow, or it outlives the loss.
 */
#include "roomkit/Room.h"

// The ring, where the great chase ends. The cage needs bait, and the bait needs a way out: in, out by the red arrow while
// the fat zombie is stuck, the door, the padlock.

namespace {

// These are item names for show, hide, turn, place and play. Steps that walk, mask or move a
// figure between scenes take the clip names mcGordo and mcChuky instead.
constexpr std::string_view fatOne = "GORDO_CUARTO_JAULA";
constexpr std::string_view doll = "CHUKY_CUARTO_JAULA";
constexpr std::string_view cage = "JAULA_ESC";

// Ends each of the losses, after the task REINICIA_JUEGO. The cage stays where it is, all else is as before the chase.
void restart(Room& room, std::string_view loss) {
    // goOn adds to the flow declared just before, so a caller declares its flow, with a step
    // REINICIA_JUEGO, and calls this at once. DECIDE_COLOCO_CANDADO stands ahead of DROP_FLAGS
    // because it reads one of the flags dropped there: after a loss with the padlock already on
    // the cage it goes to GANA_CANDADO, and the next try has a padlock again. With the flag
    // dropped first, the padlock would be gone. PUSO_JAULA is left out of the dropped flags, which
    // is how the cage keeps its place.
    room.goOn({
        {"SCREEN_PERDISTE",                       "REINICIA_JUEGO",  gameOver(loss)},
        {"MUSICA_CHUKY",                          ALSO,              musicIn("CUARTO_CHUKY", "fondo_celda")},
        {"MUSICA_JAULA",                          ALSO,              musicIn("CUARTO_JAULA", "fondo_celda")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_GORDO", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_GORDO")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_CHUKY",   ALSO,              show("FLECHA_DERECHA_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_CHUKY",     ALSO,              show("FLECHA_ABAJO_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_CHUKY", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_CHUKY")},
        {"OCULTA_CHUKY_CUARTO_CHUKY",             ALSO,              hide("CHUKY_CUARTO_CHUKY")},
        {"OCULTA_GORDO_CUARTO_CHUKY",             ALSO,              hide("GORDO_CUARTO_CHUKY")},
        {"MUEVE_GORDO_CUARTO_CHUKY",              ALSO,              place("GORDO_CUARTO_CHUKY", "mcGuiaStartGordo")},
        {"ORIENTA_GORDO_CUARTO_CHUKY",            ALSO,              turn(LEFT, "GORDO_CUARTO_CHUKY")},
        {"ORIENTA_CHUKY_CUARTO_CHUKY",            ALSO,              turn(RIGHT, "CHUKY_CUARTO_CHUKY")},
        {"OCULTA_FLECHA_IS",                      ALSO,              hide("FLECHA_IS")},
        {"OCULTA_AUX_PUERTA",                     ALSO,              hide("AUX_PUERTA")},
        {"OCULTA_AUX_CANDADO",                    ALSO,              hide("AUX_CANDADO")},
        {"ENABLE_JAULA_ESC",                      ALSO,              enable(cage)},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_JAULA", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_JAULA")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_JAULA",     ALSO,              show("FLECHA_ABAJO_CUARTO_JAULA")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_JAULA",   ALSO,              show("FLECHA_DERECHA_CUARTO_JAULA")},
        {"LIBERA_EXPRESION",                      ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER",             ALSO,              show(hero)},
        {"JAULA_ESC_GSTOP_NORMAL",                ALSO,              stopAt(cage, "Normal")},
        {"REUBICA_GORDO",                         ALSO,              bringToScene("mcGordo", "CUARTO_JAULA")},
        {"REUBICA_CHUKY",                         ALSO,              bringToScene("mcChuky", "CUARTO_JAULA")},
        {"MUEVE_GORDO_START",                     ALSO,              place(fatOne, "mcGuiaStartGordo")},
        {"MUEVE_CHUKY_START",                     ALSO,              place(doll, "mcGuiaStartChuky")},
        {"ORIENTA_GORDO_LEFT",                    ALSO,              turn(LEFT, fatOne)},
        {"ORIENTA_CHUKY_LEFT",                    ALSO,              turn(LEFT, doll)},
        {"DECIDE_COLOCO_CANDADO",                 ALSO,              when("HAVE@COLOCO_CANDADO", "GANA_CANDADO").otherwise(NADA)},
        {"DROP_FLAGS",                            ALSO,              dropFlag("COLOCO_CANDADO;CERRO_PUERTA;DERROTO_GORDO;DERROTO_CHUKY;SALIO_JAULA;LLAMO_GORDO;TRAJO_GORDO;CAMBIO_ESCENA")},
        {"A_CUARTO_JAULA",                        ALSO,              enter("CUARTO_JAULA", FRONT, "mcGuiaStartTobal")},
        {"GANA_CANDADO",                          CALLED,            gain("CANDADO")},
        {"REACTIVA_SONIDO",                       "SCREEN_PERDISTE", resumeMusic()},
    });
}

void firstCountdown(Room& room) {
    // The chase arrives here. The three arrows are hidden, so the cage is the way to go on, and
    // LLAMO_GORDO is what makes a tap on it count as more than a remark. ACTIVA_TIMER_JAULA starts
    // the countdown below; the zombie himself is shown later, by the cage or by the capture.
    room.flow("DELAY_CUARTO_JAULA_ENTRA_TOBAL_GORDO", {
        {NOP,                                    START, nop()},
        {"REUBICA_GORDO",                        THEN,  bringToScene("mcGordo", "CUARTO_JAULA")},
        {"MOUSE_ENABLED",                        ALSO,  freeInput()},
        {"ADD_LLAMO_GORDO",                      ALSO,  setFlag("LLAMO_GORDO")},
        {"ADD_ACTIVA_TIMER_JAULA",               ALSO,  setFlag("ACTIVA_TIMER_JAULA")},
        {"MUESTRA_CURRENT_CHARACTER",            ALSO,  show(hero)},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_JAULA", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_JAULA")},
        {"OCULTA_FLECHA_ABAJO_CUARTO_JAULA",     ALSO,  hide("FLECHA_ABAJO_CUARTO_JAULA")},
        {"OCULTA_FLECHA_DERECHA_CUARTO_JAULA",   ALSO,  hide("FLECHA_DERECHA_CUARTO_JAULA")},
        {"START_VOZ_GORDO",                      ALSO,  sound("voz_gordo")},
        {"A_CUARTO_JAULA",                       ALSO,  enter("CUARTO_JAULA", LEFT, "mcFlechaDerecha.mcTarget")},
    });
    // Started by the flag ACTIVA_TIMER_JAULA and stopped by DESACTIVA_TIMER_JAULA, which a tap on
    // the cage sets. If it runs out, the named flow plays. The flags carry the timer's name, so
    // the three have to change together.
    room.countdown("TIMER_JAULA", 10, "DELAY_ATRAPA_JAULA");
    // With the cage standing, the hero first walks to a fixed spot if he is in one of the two
    // zones. The tests are tried in order: without PUSO_JAULA the answer is DUMMY_NADA even if he
    // stands in mcZonea; with it, mcZonea gives CAMINAR_POSICION_A. One branch runs, so DUMMY_2X
    // waits for whichever ends and not for all three; a new branch must be added to that anyOf, or
    // the flow stops there. The zombie stays masked from his entry until after the loss, when the
    // mask is taken off for the next try.
    room.flow("DELAY_ATRAPA_JAULA", {
        {NOP,                                      START,                                                     nop()},
        {"DECIDE_ZONEA",                           THEN,                                                      when("DONTHAVE@PUSO_JAULA", "DUMMY_NADA").when("HIT_CHAR@mcZonea", "CAMINAR_POSICION_A").when("HIT_CHAR@mcZoneb", "CAMINAR_POSICION_B").otherwise("DUMMY_NADA")},
        {"CAMINAR_POSICION_A",                     CALLED,                                                    walkTo("mcGuiaPosicionA", RIGHT)},
        {"CAMINAR_POSICION_B",                     CALLED,                                                    walkTo("mcGuiaPosicionB", LEFT)},
        {"DUMMY_NADA",                             CALLED,                                                    nop()},
        {"DUMMY_2X",                               anyOf("CAMINAR_POSICION_A;CAMINAR_POSICION_B;DUMMY_NADA"), nop()},
        {"MUESTRA_GORDO_CUARTO_JAULA",             THEN,                                                      show(fatOne)},
        {"MUEVE_GORDO_START_2",                    ALSO,                                                      place(fatOne, "mcGuiaStartGordo")},
        {"ACTIVA_GORDO_MASK",                      THEN,                                                      mask("mcGordo", "mcMask")},
        {"CAMINAR",                                ALSO,                                                      walkUpTo("mcTobal", "mcGuiaAtacaGordo", "mcGordo")},
        {"START_CARTOON_SORPRENDE",                THEN,                                                      sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                     ALSO,                                                      lockFace("Asustado").hold(5)},
        {"OCULTA_CURRENT_CHARACTER",               THEN,                                                      hide(hero)},
        {"GORDO_CUARTO_JAULA_GSTOP_LEVANTA_TOBAL", ALSO,                                                      stopAt(fatOne, "LevantaTobal")},
        {"EXPRESION_ASUSTADO_2",                   ALSO,                                                      lockFace("Asustado", fatOne).hold(30)},
        {"REINICIA_JUEGO",                         THEN,                                                      nop()},
        {"DESACTIVA_GORDO_MASK",                   THEN,                                                      unmask("mcGordo")},
        {"CAMA_CHUKY_GSTOP_NORMAL",                ALSO,                                                      stopAt("CAMA_CHUKY", "Normal")},
    });
    // Joins the flow above at REINICIA_JUEGO, beside the steps that take off the mask and reset
    // the bed.
    restart(room, "Gordo3");
}

// Both are in the cage, and only one of them gets out: the arrow must be tapped before the belly is through the door.
void escape(Room& room) {
    // The time to escape is the length of the animation IngresaGordoReja. Input is locked except
    // for FLECHA_IS, whose tap just sets SALIO_JAULA; the decision waits for the animation by
    // name, so an early tap does not cut it short, and a tap after its end comes too late. With
    // the flag, DUMMY_2 frees the input and queues the way out. Without it, DUMMY_3 locks the
    // input fully, hides the arrow and plays the loss. Both branches free the input again, and a
    // new one has to do so too.
    room.flow("DELAY_CUARTO_JAULA_FREE_JAULA", {
        {"LUNCHER",                            START,                                launch()},
        {"MOUSE_DISABLED_2",                   THEN,                                 lockInput().with(&Task::EnabledMenuItems, "FLECHA_IS")},
        {NOP,                                  ALSO,                                 launch().hold(5)},
        {"ADD_SALIR_JAULA",                    THEN,                                 setFlag("SALIR_JAULA")},
        {"OCULTA_GORDO_CUARTO_JAULA",          ALSO,                                 hide(fatOne)},
        {"JAULA_ESC_GPLAY_INGRESA_GORDO_REJA", ALSO,                                 play(cage, "IngresaGordoReja")},
        {"CAMA_CHUKY_GSTOP_NORMAL",            ALSO,                                 stopAt("CAMA_CHUKY", "Normal")},
        {"DROP_SALIR_JAULA",                   "JAULA_ESC_GPLAY_INGRESA_GORDO_REJA", dropFlag("SALIR_JAULA")},
        {"DECIDE_SALIO_JAULA",                 ALSO,                                 when("HAVE@SALIO_JAULA", "DUMMY_2").otherwise("DUMMY_3")},

        {"DUMMY_2",         CALLED, nop()},
        {"MOUSE_ENABLED",   THEN,   freeInput()},
        {"DELAY_SALE_REJA", ALSO,   queue("DELAY_CUARTO_JAULA", "DELAY_CUARTO_JAULA_SALE_REJA")},

        {"DUMMY_3",                       CALLED, nop()},
        {"MOUSE_DISABLED",                THEN,   lockInput()},
        {"OCULTA_FLECHA_IS_2",            ALSO,   hide("FLECHA_IS")},
        {"START_CARTOON_SORPRENDE",       ALSO,   sound("cartoon_sorprende")},
        {"JAULA_ESC_GSTOP_PIERDE_TOBAL",  ALSO,   stopAt(cage, "PierdeTobal").hold(10)},
        {"JAULA_ESC_GSTOP_PIERDE_TOBAL2", THEN,   stopAt(cage, "PierdeTobal2").hold(30)},
        {"REINICIA_JUEGO",                THEN,   nop()},
        {"MOUSE_ENABLED_2",               THEN,   freeInput()},
    });
    // Has to stand before the next flow: it belongs to the one above, and
    // DELAY_CUARTO_JAULA_SALE_REJA has no step REINICIA_JUEGO to join.
    restart(room, "Gordo3");
    // Queued by the escape when the arrow was tapped in time. The hero was hidden since he went
    // into the cage, so he is shown and placed outside while the cage plays on. The door can be
    // tapped from the same moment at which the second countdown starts, once the zombie stands in
    // the pose EstiraManos; starting the timer sooner would take time from the player.
    room.flow("DELAY_CUARTO_JAULA_SALE_REJA", {
        {"JAULA_ESC_GPLAY_INGRESA_GORDO_REJA2", START, play(cage, "IngresaGordoReja2")},
        {"MUESTRA_CURRENT_CHARACTER",           THEN,  show(hero)},
        {"MUEVE_TOBAL_SALE",                    ALSO,  place(hero, "mcGuiaTobalSale")},
        {"ORIENTA_LEFT",                        ALSO,  turn(LEFT)},
        {"JAULA_ESC_GPLAY_INGRESA_GORDO_REJA3", ALSO,  play(cage, "IngresaGordoReja3").hold(7)},
        {"JAULA_ESC_GSTOP_ESTIRA_MANOS",        THEN,  stopAt(cage, "EstiraManos")},
        {"MUESTRA_AUX_PUERTA",                  ALSO,  show("AUX_PUERTA")},
        {"ADD_ACTIVA_TIMER_CERRAR_JAULA",       ALSO,  setFlag("ACTIVA_TIMER_CERRAR_JAULA")},
    });
}

void secondCountdown(Room& room) {
    // Shutting the door does not stop this one; the padlock does, through
    // DESACTIVA_TIMER_CERRAR_JAULA. The player has to manage both within the one countdown.
    room.countdown("TIMER_CERRAR_JAULA", 10, "DELAY_ATRAPA_CERRAR_JAULA");
    // The countdown can end while the hero is hidden in the animation at the door, so he is shown
    // first, and if CERRO_PUERTA is not yet set, the cage and the door clip go back to their open
    // look. Next he steps aside as in the first capture, and ESTA_A or ESTA_B records the side for
    // the flow queued last. A shut door costs the zombie three animations, ending in
    // GordoSaleJaula2; an open one costs him GordoSaleJaula alone. Either end leads to
    // MUESTRA_PUERTA_JAULA, where the figure in the cage is exchanged for the walking zombie.
    room.flow("DELAY_ATRAPA_CERRAR_JAULA", {
        {NOP,                         START,                                     nop()},
        {"MUESTRA_CURRENT_CHARACTER", THEN,                                      show(hero)},  // he may have had his hand on the door
        {"DECIDE_SUELTA_PUERTA",      ALSO,                                      when("HAVE@CERRO_PUERTA", NADA).otherwise("JAULA_ESC_GSTOP_ESTIRA_MANOS")},
        {"DECIDE_ZONEA",              ALSO,                                      when("DONTHAVE@PUSO_JAULA", "DUMMY_NADA").when("HIT_CHAR@mcZonea", "CAMINAR_POSICION_A").when("HIT_CHAR@mcZoneb", "CAMINAR_POSICION_B").otherwise("DUMMY_NADA")},
        {"CAMINAR_POSICION_A",        CALLED,                                    walkTo("mcGuiaPosicionA", RIGHT)},
        {"ADD_ESTA_A",                THEN,                                      setFlag("ESTA_A")},
        {"CAMINAR_POSICION_B",        CALLED,                                    walkTo("mcGuiaPosicionB", LEFT)},
        {"ADD_ESTA_B",                THEN,                                      setFlag("ESTA_B")},
        {"DUMMY_NADA",                CALLED,                                    nop()},
        {"DUMMY_2",                   anyOf("ADD_ESTA_A;ADD_ESTA_B;DUMMY_NADA"), nop()},
        {"DECIDE_CERRO_PUERTA",       THEN,                                      when("HAVE@CERRO_PUERTA", "DUMMY_3").otherwise("DUMMY_4")},

        {"JAULA_ESC_GSTOP_ESTIRA_MANOS", CALLED, stopAt(cage, "EstiraManos")},
        {"MUESTRA_PUERTA_JAULA_2",       THEN,   showClip("mcPuertaJaula")},

        {"DUMMY_3",                                   CALLED, nop()},
        {"JAULA_ESC_GPLAY_CAMINA_PUERTA_SIN_CANDADO", THEN,   play(cage, "CaminaPuertaSinCandado").hold(5)},
        {"JAULA_ESC_GPLAY_GORDO_ABRE_PUERTA",         THEN,   play(cage, "GordoAbrePuerta").hold(5)},
        {"JAULA_ESC_GPLAY_GORDO_SALE_JAULA2",         THEN,   play(cage, "GordoSaleJaula2")},
        {"DUMMY_4",                                   CALLED, nop()},
        {"JAULA_ESC_GPLAY_GORDO_SALE_JAULA",          THEN,   play(cage, "GordoSaleJaula")},

        {"MUESTRA_PUERTA_JAULA",       anyOf("JAULA_ESC_GPLAY_GORDO_SALE_JAULA;JAULA_ESC_GPLAY_GORDO_SALE_JAULA2"), showClip("mcPuertaJaula")},
        {"JAULA_ESC_GSTOP_NORMAL",     ALSO,                                                                        stopAt(cage, "Normal")},
        {"MUEVE_GORDO_SALE_JAULA",     ALSO,                                                                        place(fatOne, "mcGuiaSaleJaulaGordo")},
        {"MUESTRA_GORDO_CUARTO_JAULA", ALSO,                                                                        show(fatOne)},
        {"ORIENTA_RIGHT",              ALSO,                                                                        turn(RIGHT, fatOne)},
        {"DELAY_PIERDE_TOBAL_GORDO",   THEN,                                                                        queue("DELAY_CUARTO_JAULA", "DELAY_CUARTO_JAULA_PIERDE_TOBAL_GORDO")},
    });
    // The flag left by the flow before tells which way the zombie must turn to face the hero. In
    // zone B the hero walked to his spot and looks left, so ESTA_B turns the zombie right; ESTA_A
    // turns him left. With neither flag the decision names DUMMY_2 itself, which is also where the
    // two turns meet. ESTA_A and ESTA_B are missing from the restart's list of dropped flags, so
    // they are dropped here; left standing, they would turn him by the side of an earlier try.
    room.flow("DELAY_CUARTO_JAULA_PIERDE_TOBAL_GORDO", {
        {NOP,                                      START,                               nop()},
        {"CAMA_CHUKY_GSTOP_NORMAL",                THEN,                                stopAt("CAMA_CHUKY", "Normal")},
        {"CAMINAR",                                ALSO,                                walkUpTo("mcTobal", "mcGuiaAtacaGordo", "mcGordo")},
        {"DECIDE_ESTA_B",                          THEN,                                when("HAVE@ESTA_B", "ORIENTA_RIGHT").when("HAVE@ESTA_A", "ORIENTA_LEFT").otherwise("DUMMY_2")},
        {"ORIENTA_RIGHT",                          CALLED,                              turn(RIGHT, fatOne)},
        {"ORIENTA_LEFT",                           CALLED,                              turn(LEFT, fatOne)},
        {"DUMMY_2",                                anyOf("ORIENTA_RIGHT;ORIENTA_LEFT"), nop().hold(6)},
        {"OCULTA_CURRENT_CHARACTER",               THEN,                                hide(hero)},
        {"GORDO_CUARTO_JAULA_GSTOP_LEVANTA_TOBAL", ALSO,                                stopAt(fatOne, "LevantaTobal")},
        {"EXPRESION_ASUSTADO",                     ALSO,                                lockFace("Asustado", fatOne).hold(30)},
        {"REINICIA_JUEGO",                         THEN,                                nop()},
        {"DROP_ESTA_A_B",                          THEN,                                dropFlag("ESTA_A;ESTA_B")},
    });
    restart(room, "Gordo4");
}

// One is locked up, but nobody has fallen on the other.
void dollComes(Room& room) {
    // Queued by the padlock steps when DERROTO_CHUKY is missing. The hero walks to his spot first,
    // then the doll comes in masked and jumps; he is hidden between AtacaChuky and AtacaChuky2, as
    // the second animation takes over. The door clip is shown again after the loss because the
    // shut door had hidden it.
    room.flow("DELAY_CUARTO_JAULA_PIERDE_TOBAL_CHUKY", {
        {"REUBICA_CHUKY_2",          START, bringToScene("mcChuky", "CUARTO_JAULA")},
        {"CAMINAR_ATACA_CHUKY",      THEN,  walkTo("mcGuiaAtacaChuky", RIGHT)},
        {"ACTIVA_CHUKY_MASK",        THEN,  mask("mcChuky", "mcMask")},
        {"CAMINAR_SALTA_CHUKY",      ALSO,  walkTo("mcGuiaSaltaChuky", LEFT, "mcChuky")},
        {"DESACTIVA_CHUKY_MASK",     THEN,  unmask("mcChuky")},
        {"EXPRESION_ASUSTADO",       ALSO,  lockFace("Asustado")},
        {"START_CARTOON_SORPRENDE",  ALSO,  sound("cartoon_sorprende").hold(5)},
        {"CHUKY_GPLAY_ATACA_CHUKY",  THEN,  play(doll, "AtacaChuky")},
        {"OCULTA_CURRENT_CHARACTER", THEN,  hide(hero)},
        {"CHUKY_GPLAY_ATACA_CHUKY2", ALSO,  play(doll, "AtacaChuky2").hold(25)},
        {"REINICIA_JUEGO",           THEN,  nop()},
        {"MUESTRA_PUERTA_JAULA",     THEN,  showClip("mcPuertaJaula")},
        {"CAMA_CHUKY_GSTOP_NORMAL",  ALSO,  stopAt("CAMA_CHUKY", "Normal")},
    });
    // The padlock was already on the cage when this flow began, so here COLOCO_CANDADO is set and
    // the restart gives CANDADO back.
    restart(room, "Chuky2");
}

}  // namespace

void SF_CuartoJaulaTasks() {
    Room room("CUARTO_JAULA");
    room.scene().MultiCharacterSort = true;
    // The kit queues the intro flow declared below, which brings the hero in at the right arrow,
    // the same spot at which the chase enters.
    room.startKit({
        {NOP,            START, nop()},
        {"GANA_JAULA",   THEN,  gain("JAULA")},
        {"GANA_CANDADO", ALSO,  gain("CANDADO")},
        {"DELAY_INTRO",  ALSO,  queueIntro("CUARTO_JAULA")},
    });

    room.sequences();
    room.flow("DELAY_CUARTO_JAULA_INTRO", {{"A_CUARTO_JAULA", START, enter("CUARTO_JAULA", LEFT, "mcFlechaDerecha.mcTarget")}});
    // Called in the order of play. Each function declares its own flows and ties the restart to
    // them, so they share no local state; what links them is the queued names and the flags.
    firstCountdown(room);
    escape(room);
    secondCountdown(room);
    dollComes(room);
    room.ground();
    room.hero();
    // Neither figure has click steps in this room, unlike the fat zombie in his own.
    room.person(fatOne, "mcGordo");
    room.person(doll, "mcChuky");

    room.thing("JAULA", "mcJaula", "jaula.jaula");
    room.onClick();

    // JAULA is the cage as an item to carry, JAULA_ESC the one that stands in the room. The second
    // is hidden until the first is dropped on its place.
    room.thing(cage, "mcJaulaEsc");
    // Outside the chase LLAMO_GORDO is not set and the tap brings a remark. In the chase the flag
    // is dropped at once, so a second tap on the way falls back to the remark and does not start
    // the steps twice. The timer is stopped before the walk and not after it, or it could run out
    // while the hero is on his way in. The cage stays disabled from then on until a restart
    // enables it. FLECHA_IS appears just as the escape flow is started beside this list.
    room.onClick({
        {"DECIDE_LLAMO_GORDO",                 START,  when("HAVE@LLAMO_GORDO", NOP).otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",                          CALLED, remark("jaula.hotel_malo")},
        {NOP,                                  CALLED, nop()},
        {"DROP_LLAMO_GORDO",                   THEN,   dropFlag("LLAMO_GORDO")},
        {"ADD_DESACTIVA_TIMER_JAULA",          ALSO,   setFlag("DESACTIVA_TIMER_JAULA")},
        {"CAMINAR",                            ALSO,   walkTo("mcGuiaRejaTobal", LEFT)},
        {"OCULTA_CURRENT_CHARACTER",           THEN,   hide(hero)},
        {"JAULA_ESC_GPLAY_INGRESA_TOBAL_REJA", ALSO,   play(cage, "IngresaTobalReja")},
        {"DISABLE_JAULA_ESC",                  THEN,   disable(cage)},
        {"MUEVE_GORDO_START",                  ALSO,   place(fatOne, "mcGuiaStartGordo")},
        {"MUESTRA_GORDO_CUARTO_JAULA",         ALSO,   show(fatOne)},
        {"OCULTA_FLECHA_DERECHA_CUARTO_JAULA", ALSO,   hide("FLECHA_DERECHA_CUARTO_JAULA")},
        {"ACTIVA_GORDO_MASK",                  ALSO,   mask("mcGordo", "mcMask")},
        {"CAMINAR_REJA_GORDO",                 ALSO,   walkTo("mcGuiaRejaGordo", LEFT, "mcGordo")},
        {"DESACTIVA_GORDO_MASK",               THEN,   unmask("mcGordo")},
        {"MUESTRA_FLECHA_IS",                  ALSO,   show("FLECHA_IS")},
        {"FREE_FLOW_START_FREE_JAULA",         ALSO,   startBeside("DELAY_CUARTO_JAULA", "DELAY_CUARTO_JAULA_FREE_JAULA")},
    });

    room.scenery("AUX_JAULA", "mcAuxJaula");
    // Nothing here hides AUX_JAULA; a second drop is ruled out because JAULA is lost. PUSO_JAULA
    // outlives a restart, and both captures read it to learn whether the hero has to step aside.
    room.onDrop("JAULA", {
        {"CAMINAR",              START, walkToItem(cage, BACK)},
        {"ESTIRA_ESPALDA",       THEN,  stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"PIERDE_JAULA",         THEN,  lose("JAULA")},  // with the flag, or a countdown could end between them
        {"MUESTRA_JAULA_ESC",    ALSO,  show(cage)},
        {"START_GOLPE_METAL",    ALSO,  sound("golpe_metal")},
        {"OCULTA_EQUIS_JAULA",   ALSO,  hideClip("mcEquisJaula_Jaula")},
        {"MUESTRA_PUERTA_JAULA", ALSO,  showClip("mcPuertaJaula")},
        {"ORIENTA_BACK",         ALSO,  turn(BACK)},
        {"ADD_PUSO_JAULA",       ALSO,  setFlag("PUSO_JAULA")},
    });

    room.thing("AUX_PUERTA", "mcAuxPuerta");
    // The tapped place is hidden before the walk, so the steps cannot be started twice.
    // CERRO_PUERTA is set after the animation CierraPuerta, not before: if the countdown ends
    // while he is still pushing, the door counts as open and the capture puts its clip back. The
    // place for the padlock appears with the flag, so the padlock cannot go on before the door is
    // shut.
    room.onClick({
        {NOP,                                 START, nop()},
        {"OCULTA_AUX_PUERTA",                 THEN,  hide("AUX_PUERTA")},
        {"CAMINAR",                           ALSO,  walkTo("mcGuiaCierraPuerta", LEFT)},
        {"OCULTA_CURRENT_CHARACTER",          THEN,  hide(hero)},
        {"OCULTA_PUERTA_JAULA",               ALSO,  hideClip("mcPuertaJaula")},
        {"JAULA_ESC_GPLAY_CIERRA_PUERTA",     ALSO,  play(cage, "CierraPuerta")},
        {"ADD_CERRO_PUERTA",                  THEN,  setFlag("CERRO_PUERTA")},
        {"JAULA_ESC_GSTOP_JAULA_SIN_CANDADO", ALSO,  stopAt(cage, "JaulaSinCandado")},
        {"MUESTRA_CURRENT_CHARACTER",         ALSO,  show(hero)},
        {"MUESTRA_AUX_CANDADO",               ALSO,  show("AUX_CANDADO")},
    });

    room.scenery("AUX_CANDADO", "mcAuxCandado");
    // The second countdown is stopped first, so the walk to the door cannot be overtaken by it.
    // COLOCO_CANDADO is set when the padlock is on, for the restart to read if the doll still
    // wins. DERROTO_GORDO follows the remark, and then DERROTO_CHUKY decides. Without it, the
    // doll's flow is queued and the arrows stay hidden until the restart shows them. With it,
    // DUMMY_2 opens the arrows in the three rooms of the chase, sets the bed to BajaGordo2 and
    // crosses two rooms off the map. SHOW_AD runs if ADS_RETURNED is set; otherwise the list ends
    // there.
    room.onDrop("CANDADO", {
        {NOP,                                     START,  nop()},
        {"ADD_DESACTIVA_TIMER_CERRAR_JAULA",      THEN,   setFlag("DESACTIVA_TIMER_CERRAR_JAULA")},
        {"OCULTA_AUX_CANDADO",                    ALSO,   hide("AUX_CANDADO")},
        {"CAMINAR",                               ALSO,   walkTo("mcGuiaCandado", LEFT)},
        {"PIERDE_CANDADO",                        THEN,   lose("CANDADO")},
        {"ESTIRA_PERFIL3",                        ALSO,   stopAt(hero, "EstiraManoPerfil3").hold(10)},
        {"JAULA_ESC_GSTOP_COLOCA_CANDADO",        THEN,   stopAt(cage, "ColocaCandado")},
        {"MUSICA_CHUKY",                          ALSO,   musicIn("CUARTO_CHUKY", "fondo_celda")},
        {"MUSICA_JAULA",                          ALSO,   music("fondo_celda")},
        {"ORIENTA_LEFT",                          ALSO,   turn(LEFT)},
        {"ADD_COLOCO_CANDADO",                    ALSO,   setFlag("COLOCO_CANDADO").hold(5)},
        {"JAULA_ESC_GPLAY_CAMINA_PUERTA_CERRADA", THEN,   play(cage, "CaminaPuertaCerrada")},
        {"JAULA_ESC_GPLAY_INTENTA_ABRIR_CERRDO",  THEN,   play(cage, "IntentaAbrirCerrdo").hold(5)},
        {"MSJ_PANEL",                             THEN,   remark("jaula.feliz_estancia").hold(10)},
        {"ADD_DERROTO_GORDO",                     THEN,   setFlag("DERROTO_GORDO")},
        {"DECIDE_DERROTO_CHUKY",                  ALSO,   when("HAVE@DERROTO_CHUKY", "DUMMY_2").otherwise("DELAY_PIERDE_TOBAL_CHUKY")},
        {"DELAY_PIERDE_TOBAL_CHUKY",              CALLED, queue("DELAY_CUARTO_JAULA", "DELAY_CUARTO_JAULA_PIERDE_TOBAL_CHUKY")},

        {"DUMMY_2",                               CALLED, nop()},
        {"DROP_CAMBIO_ESCENA",                    THEN,   dropFlag("CAMBIO_ESCENA")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_JAULA",   ALSO,   show("FLECHA_DERECHA_CUARTO_JAULA")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_JAULA", ALSO,   show("FLECHA_IZQUIERDA_CUARTO_JAULA")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_JAULA",     ALSO,   show("FLECHA_ABAJO_CUARTO_JAULA")},
        {"OCULTA_LINEA_GORDO",                    ALSO,   hideClip("Main.Root.mcCuartoGordo.mcLineaGordo")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_CHUKY",   ALSO,   show("FLECHA_DERECHA_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_CHUKY", ALSO,   show("FLECHA_IZQUIERDA_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_CHUKY",     ALSO,   show("FLECHA_ABAJO_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_GORDO", ALSO,   show("FLECHA_IZQUIERDA_CUARTO_GORDO")},
        {"CAMA_CHUKY_GSTOP_BAJA_GORDO2",          ALSO,   stopAt("CAMA_CHUKY", "BajaGordo2")},
        {"SHOW_X_CUARTO_GORDO",                   ALSO,   crossOnMap("CUARTO_GORDO")},
        {"SHOW_X_CUARTO_CHUKY",                   ALSO,   crossOnMap("CUARTO_CHUKY").hold(20)},
        {"REQUEST_AD",                            THEN,   Deed(REQUEST_AD)},
        {"DECIDE_ADS_RETURNED",                   THEN,   when("HAVE@ADS_RETURNED", "SHOW_AD").otherwise(NADA)},
        {"SHOW_AD",                               CALLED, Deed(SHOW_AD)},
    });

    room.linkButton("BOTON_CABRA", "mcBotonCabra")->AlwaysForward = true;
    room.linkButton("BOTON_JAULA", "mcBotonJaula")->AlwaysForward = true;
    room.exitIntoIntro(RIGHT, "CUARTO_CHUKY");
    // The red arrow of the escape. Its tap moves nobody: it leaves SALIO_JAULA for the escape flow
    // to read when the zombie's animation ends, and hides itself so that one tap is enough.
    room.thing("FLECHA_IS", "mcFlechaIS");
    room.onClick({
        {NOP,                START, nop()},
        {"ADD_SALIO_JAULA",  THEN,  setFlag("SALIO_JAULA")},
        {"OCULTA_FLECHA_IS", ALSO,  hide("FLECHA_IS")},
    });
    room.exit(LEFT, "CUARTO_PAYASO");
    room.exit(FRONT, "CUARTO_PREVIO_HOUSE", {.onMap = true});

    // Besides the markers for walking, the list holds clips that steps show later: the standing
    // cage, its door, the red arrow and the places for door and padlock. mcZonea and mcZoneb are
    // hidden too, yet the captures test the hero against them by name.
    room.hideClips({"mcGuiaTobalSale", "mcJaulaEsc", "mcFlechaIS", "mcGuiaRejaTobal", "mcGuiaStartGordo", "mcGuiaRejaGordo",
                    "mcMask", "mcAuxPuerta", "mcGuiaCierraPuerta", "mcGuiaCandado", "mcAuxCandado", "mcGuiaPosicionA",
                    "mcGuiaPosicionB", "mcGuiaSaleJaulaGordo", "mcGuiaStartChuky", "mcGuiaAtacaChuky", "mcGuiaSaltaChuky",
                    "mcZonea", "mcZoneb", "mcGuiaStartTobal", "mcPuertaJaula"});
    // The cage comes first and so lies in front of both arrows, with the red one at the very back.
    room.frontToBack("RULE_JAULA_ESC", {cage, "FLECHA_DERECHA_CUARTO_JAULA", "FLECHA_IS"});
}
