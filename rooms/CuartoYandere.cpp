/*
 * Fills the room CUARTO_YANDERE with flows, dialogues and things to take. The intro flow plays the
 * meeting, its dialogue leaves a flag behind, and that flag sends the story to the loss or to
 * Zuzi's entry, where BRAZO_ZUZI_MAZO decides between rescue and curtain. The flows hand over to
 * each other by queueing names, and the dialogues start single steps in them by name as well, so
 * flows and dialogues must be changed together. Once DERROTO_YANDERE is set, the intro does no
 * more than bring him in.
 */
#include "roomkit/Room.h"

#include "engine/state/ClipProperties.h"

// A girl lives here who takes Tobal for her sweetheart. Only Zuzi can save him, if she waits next door and has the
// mallet. Afterwards a block, a rope and a bar can be taken.

namespace {

// Item names, used for faces, remarks, dialogue lines, turning, placing and animations. Walks and
// masks take the clip names mcYandere, mcZuzi and mcDorla; the person calls in the setup tie each
// pair together.
constexpr std::string_view yandere = "YANDERE_CUARTO_YANDERE";
constexpr std::string_view zuzi = "ZUZI_CUARTO_YANDERE";
constexpr std::string_view dorla = "DORLA_CUARTO_YANDERE";
// The first argument of each queue step here. It names the holder of this room's flows, and the
// second argument picks the flow.
constexpr std::string_view sequences = "DELAY_CUARTO_YANDERE";

// Both roads to defeat end here, the wrong answer straight from the intro and the failed rescue by
// way of the curtain. The resets therefore have to undo what either road has changed, even if just
// one of them was taken.
void lossAndRestart(Room& room) {
    // TOBAL_AUXILIO picks the screen: after a call for help it is YandereNovios, otherwise
    // YandereGorp. The resets name REINICIA_JUEGO and so run while the screen is up; naming it
    // again after REUBICA_ZUZI is needed because that row is a branch that may not run. The music
    // waits with anyOf, since one screen is shown and a wait for both would never end.
    // PIERDE_YANDERE_TOBAL has to be down at the end, or the next meeting would be lost whatever
    // he answers.
    room.flow("DELAY_CUARTO_YANDERE_REINICIA_JUEGO", {
        {"REINICIA_JUEGO",                              START,                                           nop()},
        {"DECIDE_TOBAL_AUXILIO",                        THEN,                                            when("HAVE@TOBAL_AUXILIO", "SCREEN_PERDISTE_NOVIOS").otherwise("SCREEN_PERDISTE")},
        {"SCREEN_PERDISTE",                             CALLED,                                          gameOver("YandereGorp")},
        {"SCREEN_PERDISTE_NOVIOS",                      CALLED,                                          gameOver("YandereNovios")},
        {"OCULTA_CORTINA_YANDERE",                      "REINICIA_JUEGO",                                hide("CORTINA_YANDERE")},
        {"CORTINA_YANDERE_GSTOP_NORMAL",                ALSO,                                            stopAt("CORTINA_YANDERE", "Normal")},
        {"OCULTA_ZUZI_CUARTO_YANDERE",                  ALSO,                                            hide(zuzi)},
        {"ACTIVA_VISIBILIDAD",                          ALSO,                                            Deed(VISIBILITY, ENABLED)},
        {"DECIDE_PUSO_ZUZI",                            ALSO,                                            when("HAVE@PUSO_ZUZI", "REUBICA_ZUZI").otherwise(NADA)},
        {"REUBICA_ZUZI",                                CALLED,                                          bringToScene("mcZuzi", "CUARTO_PREVIO_YANDERE")},
        {"EXPRESION_NORMAL",                            "REINICIA_JUEGO",                                look("Normal", zuzi)},
        {"ADD_PIERDE_YANDERE_TOBAL",                    ALSO,                                            setFlag("PIERDE_YANDERE_TOBAL")},
        {"MUEVE_YANDERE_CUARTO_YANDERE_YANDERE_INICIO", ALSO,                                            place(yandere, "mcGuiaYandereInicio")},
        {"LIBERA_EXPRESION",                            ALSO,                                            freeFace(yandere)},
        {"LIBERA_EXPRESION_2",                          ALSO,                                            freeFace()},
        {"PUERTA_YANDERE_GSTOP_CERRADA",                ALSO,                                            stopAt("PUERTA_YANDERE", "Cerrada")},
        {"BRING_FORWARD_PUERTA_YANDERE",                ALSO,                                            bringToFront("PUERTA_YANDERE")},
        {"DROP_PIERDE_YANDERE_TOBAL",                   ALSO,                                            dropFlag("PIERDE_YANDERE_TOBAL")},
        {"ORIENTA_RIGHT_2",                             ALSO,                                            turn(RIGHT, yandere)},
        {"YANDERE_CUARTO_YANDERE_GSTOP_INICIO",         ALSO,                                            stopAt(yandere, "Inicio")},
        {"A_CUARTO_DESPUES_YANDERE",                    ALSO,                                            enter("CUARTO_DESPUES_YANDERE", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                             anyOf("SCREEN_PERDISTE;SCREEN_PERDISTE_NOVIOS"), resumeMusic()},
    });
}

// Zuzi came with empty hands.
void curtainAttack(Room& room) {
    // Her face was locked to Amargo when she came in, so the lock is freed before she looks
    // astonished. Visibility is switched off here and on again in the restart flow, which also
    // hides the curtain and sets it back to Normal; a change to one of the two flows needs a look
    // at the other. The curtain is brought to the front before it is shown and closes, then
    // attacks, and the restart is queued when that is over.
    room.flow("DELAY_CUARTO_YANDERE_CORTINA", {
        {NOP,                                      START, nop()},
        {"COMENTA_SUELTALO",                       THEN,  remark("yandere.sueltalo", zuzi).with(&Task::Expresion, "Amargo").unhurried()},
        {"LIBERA_EXPRESION",                       THEN,  freeFace(zuzi)},
        {"EXPRESION_ASUSTADO_2",                   ALSO,  look("Asombrado", zuzi)},
        {"YANDERE_CUARTO_YANDERE_GSTOP_MIRA_ZUZI", ALSO,  stopAt(yandere, "MiraZuzi")},
        {"COMENTA_QUITAR",                         ALSO,  remark("yandere.vienes_a_quitarmelo", yandere).at(50, -80).margin(100)},
        {"EXPRESION_AMARGO_YANDEREX",              THEN,  lockFace("Amargo", yandere)},
        {"BRING_FORWARD_YANDERE_CUARTO_YANDERE",   ALSO,  bringToFront(yandere)},
        {"DESACTIVA_VISIBILIDAD",                  ALSO,  Deed(VISIBILITY, DISABLED)},
        {"YANDERE_CUARTO_YANDERE_GPLAY_MEDIO",     ALSO,  play(yandere, "Medio").hold(10)},
        {"COMENTA_MERECIDO",                       THEN,  remark("yandere.su_merecido", yandere).at(90, 0).margin(100).unhurried()},
        {"BRING_FORWARD_CORTINA_YANDERE",          THEN,  bringToFront("CORTINA_YANDERE")},
        {"MUESTRA_CORTINA_YANDERE",                ALSO,  show("CORTINA_YANDERE")},
        {"CORTINA_YANDERE_GPLAY_CIERRA",           ALSO,  play("CORTINA_YANDERE", "Cierra").hold(10)},
        {"CORTINA_YANDERE_GPLAY_ATACA",            THEN,  play("CORTINA_YANDERE", "Ataca").hold(10)},
        {"DELAY_REINICIA_JUEGO",                   THEN,  queue(sequences, "DELAY_CUARTO_YANDERE_REINICIA_JUEGO")},
    });
}

// Holds everything from Zuzi's entry to the freed room in one flow, with the curtain as a side
// exit near the top. Talk, walks and faces often run side by side, which is why many rows name the
// step they wait for instead of using THEN.
void rescueAndFarewell(Room& room) {
    // With BRAZO_ZUZI_MAZO she strikes, without it the curtain flow is queued and the rest of this
    // table is not reached. Two names joined by a semicolon wait for both: the melody starts when
    // she and he have both arrived. The rows CALLED during the visit are started by lines of
    // Dorla's dialogue, so the mask after them names DORLA_1, the end of that talk.
    // DERROTO_YANDERE is set with the arrows. The advertisement comes last and is skipped if
    // ADS_RETURNED is not set, so nothing in the story depends on it.
    room.flow("DELAY_CUARTO_YANDERE_ENTRA_ZUZI", {
        {"DUMMY_ENTRA_ZUZI",               START,  nop()},
        {"REUBICA_ZUZI",                   THEN,   bringToScene("mcZuzi", "CUARTO_YANDERE")},
        {"MUESTRA_ZUZI_CUARTO_YANDERE",    ALSO,   show(zuzi)},
        {"MUEVE_ZUZI_CUARTO_YANDERE_ZUZI", ALSO,   place(zuzi, "mcGuiaZuzi")},
        {"ACTIVA_ZUZI_MASK",               ALSO,   mask("mcZuzi", "mcMaskYandere")},
        {"EXPRESION_AMARGO",               ALSO,   lockFace("Amargo", zuzi)},
        {"CAMINAR_ZUZI_ZUZI_INICIO",       ALSO,   walkTo("mcGuiaZuziInicio", RIGHT, "mcZuzi")},
        {"DESACTIVA_ZUZI_MASK_YANDERE",    THEN,   unmask("mcZuzi")},
        {"DECIDE_BRAZO_ZUZI_FIERRO",       ALSO,   when("HAVE@BRAZO_ZUZI_MAZO", "ZUZI_CUARTO_YANDERE_GPLAY_PEGA_MAZO").otherwise("DELAY_CUARTO_YANDERE_CORTINA")},
        {"DELAY_CUARTO_YANDERE_CORTINA",   CALLED, queue(sequences, "DELAY_CUARTO_YANDERE_CORTINA")},

        // The mallet
        {"ZUZI_CUARTO_YANDERE_GPLAY_PEGA_MAZO",  CALLED, play(zuzi, "PegaMazo")},
        {"ZUZI_CUARTO_YANDERE_GPLAY_PEGA_MAZO2", THEN,   play(zuzi, "PegaMazo2")},
        {"YANDERE_CUARTO_YANDERE_GPLAY_MAZO",    ALSO,   play(yandere, "Mazo")},
        {"YANDERE_CUARTO_YANDERE_GPLAY_MAZO2",   THEN,   play(yandere, "Mazo2")},
        {"MUESTRA_CURRENT_CHARACTER",            ALSO,   show(hero)},
        {"LIBERA_EXPRESION_4",                   ALSO,   freeFace()},
        {"EXPRESION_ALEGRE_2",                   ALSO,   look("Alegre")},
        {"ORIENTA_LEFT",                         ALSO,   turn(LEFT).hold(20)},
        {"APAGA_YANDERE_CUARTO_YANDERE",         THEN,   fadeOut(yandere, 10)},
        {"OCULTA_YANDERE_CUARTO_YANDERE",        THEN,   hide(yandere)},
        {"ORIENTA_RIGHT_3",                      ALSO,   turn(RIGHT, zuzi)},
        {"DROP_BRAZO_ZUZI_MAZO",                 ALSO,   dropFlag("BRAZO_ZUZI_MAZO")},
        {"LIBERA_EXPRESION_5",                   ALSO,   freeFace(zuzi)},
        {"CAMINAR_ZUZI_YANDERE_CONVERSA",        ALSO,   walkTo("mcGuiaYandereConversa", RIGHT, "mcZuzi")},
        {"CAMINAR_TOBAL_CONVERSA",               ALSO,   walkTo("mcGuiaTobalConversa", LEFT)},

        // The later of melody and talk ends the quiet moment.
        {"DUMMY_MUSIC",                      "CAMINAR_ZUZI_YANDERE_CONVERSA;CAMINAR_TOBAL_CONVERSA", nop()},
        {"STOPALLSOUNDS",                    THEN,                                                   Deed(SYSTEM, STOPALLSOUNDS)},
        {"START_CARTOON_MELODIA",            ALSO,                                                   Deed(SOUND, SYNC).with(&Task::SoundName, "Tobal_asi_es_normal_zuzi_low")},
        {"ZOOM_TWEEN",                       ALSO,                                                   zoomTo("mcZoom", 30)},
        {"OCULTA_INVENTARIO",                THEN,                                                   hideInventory()},
        {"MUEVE_DORLA_CUARTO_YANDERE_DORLA", ALSO,                                                   place(dorla, "mcGuiaDorlaEntra")},
        {"AGRADECE_ZUZI_1",                  ALSO,                                                   talk("AGRADECE_ZUZI_1").fontSize(16).unhurried()},
        {"DUMMY_RESET",                      "START_CARTOON_MELODIA;AGRADECE_ZUZI_1",                nop()},
        {"MUESTRA_INVENTARIO",               THEN,                                                   showInventory()},
        {"ZOOM_RESET",                       ALSO,                                                   endZoom()},

        // A visitor
        {"REACTIVA_SONIDO",              THEN,            resumeMusic()},
        {"START_CARTOON_SORPRESA",       ALSO,            sound("cartoon_sorpresa")},
        {"EXPRESION_ASOMBRADO",          ALSO,            lockFace("Asombrado")},
        {"COMENTA_DORLA",                ALSO,            remark("yandere.es_dorla").with(&Task::Expresion, "Asombrado").fontSize(18).unhurried()},
        {"ORIENTA_LEFT_2",               ALSO,            turn(LEFT, zuzi)},
        {"EXPRESION_ASOMBRADO_2",        ALSO,            lockFace("Asombrado", zuzi)},
        {"DORLA_1",                      "COMENTA_DORLA", talk("DORLA_1")},
        {"DUMMY_DORLA_AMARGA",           CALLED,          nop()},
        {"EXPRESION_AMARGO_2",           THEN,            lockFace("Amargo", dorla)},
        {"ADD_DORLA_AMARGA",             ALSO,            setFlag("DORLA_AMARGA")},
        {"EXPRESION_ASOMBRADO_3",        CALLED,          look("Asombrado", dorla)},
        {"EXPRESION_ZUZI_SERIO",         CALLED,          lockFace("Serio", zuzi)},
        {"ACTIVA_DORLA_MASK_YANDERE",    "DORLA_1",       mask("mcDorla", "mcMaskYandere")},
        {"CAMINAR_DORLA_DORLA",          THEN,            walkTo("mcGuiaDorla", LEFT, "mcDorla")},
        {"OCULTA_DORLA_CUARTO_YANDERE",  THEN,            hide(dorla)},
        {"DESACTIVA_DORLA_MASK_YANDERE", ALSO,            unmask("mcDorla")},

        // The farewell
        {"ORIENTA_RIGHT",                     ALSO,                             turn(RIGHT, zuzi)},
        {"COMENTA_ESTABAMOS",                 ALSO,                             remark("yandere.en_que_estabamos", zuzi).unhurried()},
        {"EXPRESION_ALEGRE",                  "ORIENTA_RIGHT",                  lockFace("Alegre", zuzi)},
        {"COMENTA_MOMENTO",                   "COMENTA_ESTABAMOS",              remark("yandere.disfrutando_del_momento").unhurried()},
        {"EXPRESION_ALEGRE_3",                "CAMINAR_DORLA_DORLA",            lockFace("Alegre")},
        {"COMENTA_AQUI",                      "COMENTA_MOMENTO",                remark("yandere.solo_hasta_aqui", zuzi)},
        {"COMENTA_ENTIENDO",                  THEN,                             remark("yandere.lo_entiendo")},
        {"COMENTA_ALGO",                      THEN,                             remark("yandere.antes_de_irme", zuzi)},
        {"EXPRESION_ASOMBRADO_4",             ALSO,                             look("Asombrado")},
        {"CAMINAR_ZUZI_ZUZI_BESA",            "COMENTA_ALGO",                   walkTo("mcGuiaZuziBesa", RIGHT, "mcZuzi").hold(20)},
        {"ZUZI_CUARTO_YANDERE_GPLAY_BESA",    THEN,                             play(zuzi, "Besa")},
        {"BRING_FORWARD_ZUZI_CUARTO_YANDERE", ALSO,                             bringToFront(zuzi)},
        {"CHAR_GSTOP_BESADO",                 ALSO,                             stopAt(hero, "Besado")},
        {"COMENTA_LUEGO",                     "ZUZI_CUARTO_YANDERE_GPLAY_BESA", remark("yandere.hasta_luego", zuzi)},
        {"ACTIVA_ZUZI_MASK_YANDERE",          THEN,                             mask("mcZuzi", "mcMaskYandere")},
        {"CAMINAR_ZUZI_ZUZI",                 ALSO,                             walkTo("mcGuiaZuzi", LEFT, "mcZuzi")},
        {"OCULTA_ZUZI_CUARTO_YANDERE",        THEN,                             hide(zuzi)},
        {"CHAR_GPLAY_CAE",                    ALSO,                             play(hero, "CaeBeso").hold(40)},
        {"EXPRESION_ALEGRE_4",                THEN,                             lockFace("Alegre")},
        {"CHAR_GPLAY_LEVANTA_BESO",           ALSO,                             play(hero, "LevantaBeso")},
        {"SYNC_POSITION",                     THEN,                             Deed(ITEM, SYNC_POSITION).with(&Task::ItemName, hero)},
        {"ORIENTA_LEFT_3",                    ALSO,                             turn(LEFT)},
        {"COMENTA_KAWAI",                     ALSO,                             remark("yandere.a_rescatar_a_rala")},

        // The room is free.
        {"LIBERA_EXPRESION",                             THEN,   freeFace()},
        {"ADD_DERROTO_YANDERE",                          ALSO,   setFlag("DERROTO_YANDERE")},
        {"SHOW_X_CUARTO_YANDERE",                        ALSO,   crossOnMap("CUARTO_YANDERE")},
        {"MUESTRA_FEMBRA",                               ALSO,   showClip("mcFullSong")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_YANDERE",      ALSO,   show("FLECHA_IZQUIERDA_CUARTO_YANDERE")},
        {"PUERTA_PREVIO_YANDERE_GSTOP_ABIERTA",          ALSO,   stopAt("PUERTA_PREVIO_YANDERE", "Abierta")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_PREVIO_YANDERE", ALSO,   show("FLECHA_DERECHA_CUARTO_PREVIO_YANDERE")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_YANDERE",        ALSO,   show("FLECHA_DERECHA_CUARTO_YANDERE").hold(10)},
        {"DUMMY_ANUNCIO",                                THEN,   nop()},
        {"REQUEST_AD",                                   THEN,   Deed(REQUEST_AD)},
        {"DECIDE_ADS_RETURNED",                          THEN,   when("HAVE@ADS_RETURNED", "MUESTRA_ANUNCIO").otherwise(NADA)},
        {"MUESTRA_ANUNCIO",                              CALLED, Deed(SHOW_AD)},
    });
}

// Plays the meeting up to the point where his answer counts. It is also the normal way into the
// room later on, and so it tests for her defeat before anything frightening starts.
void confrontation(Room& room) {
    // The test names A_CUARTO_YANDERE, so he is in the room before the door opens. The leap names
    // YANDERE_1 and so waits for the first talk to end; the row between them is started by the
    // line YANDERE_9. He is hidden from the leap on, and the rescue or the restart has to show him
    // again. At the end PIERDE_YANDERE_TOBAL is tested before TOBAL_AUXILIO, so a wrong answer
    // counts even if both are set.
    room.flow("DELAY_CUARTO_YANDERE_INTRO", {
        {NOP,                                   START,              nop()},
        {"A_CUARTO_YANDERE",                    THEN,               enter("CUARTO_YANDERE", LEFT, "mcFlechaDerecha.mcTarget")},
        {"MUESTRA_ICON_YANDERE",                ALSO,               showClip("Main.Root.mcCuartoDespuesYandere.mcIconYandere")},
        {"DECIDE_DERROTO_YANDERE",              "A_CUARTO_YANDERE", when("HAVE@DERROTO_YANDERE", NADA).otherwise("DUMMY_ASUSTAR")},
        {"DUMMY_ASUSTAR",                       CALLED,             nop()},
        {"PUERTA_YANDERE_GPLAY_ABRIR",          THEN,               play("PUERTA_YANDERE", "Abrir")},
        {"START_CARTOON_SORPRENDE",             ALSO,               sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                  ALSO,               lockFace("Asustado")},
        {"COMENTA_YANDERE",                     THEN,               remark("yandere.una_yandere").unhurried()},
        {"START_CARTOON_SORPRENDE_2",           ALSO,               sound("cartoon_sorprende")},
        {"ORIENTA_RIGHT",                       "COMENTA_YANDERE",  turn(RIGHT, yandere)},
        {"EXPRESION_ALEGRE",                    ALSO,               lockFace("Alegre", yandere)},
        {"START_PSICOSIS2",                     ALSO,               sound("psicosis2")},
        {"COMENTA_HOLA",                        ALSO,               remark("yandere.hola_bomboncito", yandere).unhurried()},
        {"CAMINAR_TOBAL",                       THEN,               walkTo("mcGuiaTobal", LEFT)},
        {"CAMINAR_YANDERE_YANDERE_CONVERSA",    ALSO,               walkTo("mcGuiaYandereConversa", RIGHT, "mcYandere").hold(10)},
        {"YANDERE_1",                           THEN,               talk("YANDERE_1").with(&Task::AdjustPanelPosition, true)},
        {"EXPRESION_AMARGO_YANDERE",            CALLED,             lockFace("Amargo", yandere)},
        {"YANDERE_CUARTO_YANDERE_GPLAY_SALTA",  "YANDERE_1",        play(yandere, "Salta")},
        {"OCULTA_CURRENT_CHARACTER",            THEN,               hide(hero)},
        {"YANDERE_CUARTO_YANDERE_GSTOP_SALTA2", ALSO,               stopAt(yandere, "Salta2")},
        {"EXPRESION_FURIOSO_2",                 ALSO,               lockFace("Furioso", yandere)},
        {"YANDERE_14",                          THEN,               talk("YANDERE_14")},
        {"DECIDE_PIERDE_YANDERE_TOBAL",         THEN,               when("HAVE@PIERDE_YANDERE_TOBAL", "DELAY_REINICIA_JUEGO").when("HAVE@TOBAL_AUXILIO", "DELAY_ENTRA_ZUZI").otherwise(NADA)},
        {"DELAY_ENTRA_ZUZI",                    CALLED,             queue(sequences, "DELAY_CUARTO_YANDERE_ENTRA_ZUZI")},
        {"DELAY_REINICIA_JUEGO",                CALLED,             queue(sequences, "DELAY_CUARTO_YANDERE_REINICIA_JUEGO")},
    });
}

// Two talks, a choice and the answers to it. The flags set by the last lines are how the outcome
// gets back to the intro flow.
void buildYandereDialogue(Room& room) {
    // The first talk runs from YANDERE_1 to the end() in YANDERE_10, which lets the intro go on
    // with her leap. The second is started on its own at YANDERE_14 and does not end here: its
    // last line leads to the choice. YANDERE_9 also starts a step of the intro flow that makes her
    // bitter, so that name has to exist there.
    room.dialogue("Asustado", {
        {"YANDERE_1",  yandere, "yandere.vienes_a_invitarme", next().margin(80)},
        {"YANDERE_2",  hero,    "yandere.es_sangre",          next().at(250, 0).margin(80)},
        {"YANDERE_3",  yandere, "yandere.es_pintura",         next().margin(80)},
        {"YANDERE_4",  hero,    "yandere.espada_samurai",     next().at(250, 0).margin(80)},
        {"YANDERE_5",  yandere, "yandere.que_espada",         next().margin(80)},
        {"YANDERE_6",  hero,    "yandere.me_llamo_tobal",     next().at(250, 0).margin(80)},
        {"YANDERE_7",  yandere, "yandere.que_bromista",       next().margin(80)},
        {"YANDERE_8",  hero,    "yandere.muy_ocupado",        next().at(250, 0).margin(80)},
        {"YANDERE_9",  yandere, "yandere.guardo_tu_calcetin", next().margin(80).starts("EXPRESION_AMARGO_YANDERE")},
        {"YANDERE_10", hero,    "yandere.ya_tiene_duena",     end().at(250, 0).margin(80)},

        {"YANDERE_14", yandere, "yandere.que_tiene_duena",  next()},
        {"YANDERE_15", hero,    "yandere.podemos_hablarlo", next()},
        {"YANDERE_16", yandere, "yandere.quieres_hablar",   next()},
        {"YANDERE_17", hero,    "yandere.si",               next().at(160, 84)},
        {"YANDERE_18", yandere, "yandere.ultimas_palabras", next("DECISION_PALABRAS")},
    });
    // Each option leads to the first line of its answer. The call for help carries a condition and
    // is offered when PUSO_ZUZI is set, that is, when there is somebody to hear it.
    room.choice("DECISION_PALABRAS", {
        {"yandere.opcion_no_soy",    "SENPAI_1"},
        {"yandere.opcion_invitarte", "SALIR_1"},
        {"yandere.opcion_auxilio",   "AUXILIO_1", "HAVE@PUSO_ZUZI"},
    });
    // Each answer ends with a flag, and the intro flow reads it right after the talk. Choosing
    // SALIR_1 goes on to SALIR_2, sets PIERDE_YANDERE_TOBAL and queues the restart; SENPAI_1 does
    // the same by way of SENPAI_2. AUXILIO_1 sets TOBAL_AUXILIO and queues Zuzi's entry. A new
    // answer without one of these flags would leave him hidden, with nothing to carry the story
    // on.
    room.dialogue("Amargo", {
        {"AUXILIO_1", hero,    "",                        end().flag("TOBAL_AUXILIO").faces("Asustado", "Asustado")},
        {"SALIR_1",   hero,    "",                        next().faces("Normal", "Asustado")},
        {"SALIR_2",   yandere, "yandere.demasiado_tarde", end().flag("PIERDE_YANDERE_TOBAL")},
        {"SENPAI_1",  hero,    "",                        next()},
        {"SENPAI_2",  yandere, "yandere.te_reconoci",     end().flag("PIERDE_YANDERE_TOBAL")},
    });
}

// Spoken while the melody plays. The zoom ends when both are over, so lines can be added or cut
// without timing them to the music, as long as the last one keeps end().
void buildThanksDialogue(Room& room) {
    room.dialogue("Alegre", {
        {"AGRADECE_ZUZI_1", hero, "yandere.me_salvaste",        next()},
        {"AGRADECE_ZUZI_2", zuzi, "yandere.cuenta_conmigo",     next()},
        {"AGRADECE_ZUZI_3", hero, "yandere.y_tu_conmigo",       next()},
        {"AGRADECE_ZUZI_4", zuzi, "yandere.una_melodia",        next()},
        {"AGRADECE_ZUZI_5", hero, "yandere.yo_tambien_la_oigo", next()},
        {"AGRADECE_ZUZI_6", zuzi, "yandere.para_siempre",       end()},
    });
}

// Three lines change faces in the middle of the talk by starting CALLED rows of the rescue flow.
// DORLA_3 makes Zuzi serious, DORLA_5 astonishes Dorla, and DORLA_6 turns her bitter and sets
// DORLA_AMARGA. He speaks both DORLA_4 and DORLA_5, and the break between them is what lets her
// face change halfway through his words.
void buildVisitorDialogue(Room& room) {
    room.dialogue("Asombrado", {
        {"DORLA_1",  dorla, "yandere.ya_puedes_aplaudir",    next()},
        {"DORLA_2",  hero,  "yandere.vestido_navideno",      next()},
        {"DORLA_3",  dorla, "yandere.reina_del_bosque",      next().margin(100).starts("EXPRESION_ZUZI_SERIO")},
        {"DORLA_4",  hero,  "yandere.estoy_con_zuzi",        next()},
        {"DORLA_5",  hero,  "yandere.no_puedo_ir",           next().starts("EXPRESION_ASOMBRADO_3")},
        {"DORLA_6",  dorla, "yandere.no_a_dorla",            next().starts("DUMMY_DORLA_AMARGA")},
        {"DORLA_7",  zuzi,  "yandere.ya_lo_oiste",           next()},
        {"DORLA_8",  dorla, "yandere.se_me_secan_las_ramas", next()},
        {"DORLA_9",  dorla, "yandere.en_sapos",              next()},
        {"DORLA_10", dorla, "yandere.nada_de_aplausos",      end()},
    });
}

}  // namespace

void SF_CuartoYandereTasks() {
    Room room("CUARTO_YANDERE");
    // Puts him on the mark where he stands during the talk and sets the flag for the mallet, so
    // that Zuzi would strike and not be met by the curtain.
    room.startKit({
        {NOP,                             START, nop()},
        {"ADD_BRAZO_ZUZI_MAZO",           THEN,  setFlag("BRAZO_ZUZI_MAZO")},
        {"MUEVE_CURRENT_CHARACTER_TOBAL", ALSO,  place(hero, "mcGuiaTobal")},
    });
    // Opens the holder that the next four calls add their flows to, so it has to come first.
    room.sequences();
    // The flows queue one another by name while the game runs, so this one may stand before those
    // that lead to it.
    lossAndRestart(room);
    curtainAttack(room);
    rescueAndFarewell(room);
    confrontation(room);
    room.ground();
    room.hero();

    // The call returns the character it has made, and the setting is made on that. Dorla and the
    // girl get it, Zuzi does not.
    room.person(dorla, "mcDorla")->AlwaysWalkable = true;
    room.person(zuzi, "mcZuzi");
    room.person(yandere, "mcYandere")->AlwaysWalkable = true;
    // The curtain and the door below both change during the meeting, and the restart flow sets
    // them back, the curtain to Normal and hidden, the door to Cerrada.
    room.scenery("CORTINA_YANDERE", "mcCortinaYandere");
    room.scenery("PUERTA_YANDERE", "mcPuertaYandere");

    // The pick-up and the two drop tables that follow belong to this block. It keeps the name
    // CAJA_MADERA through all its changes; picture and caption are what change, so CUARTO_SKATE
    // needs one drop table for it and tells the states apart by a flag.
    room.thing("CAJA_MADERA", "mcCajaMadera");
    room.pickUp(RIGHT, "AgachaPerfil", "yandere.bloque");
    // Starts with START_INV, as the block is worked on while he carries it. The drill is used up,
    // so the hole is made once, and HIZO_HUECO_CAJA remembers it for the bar.
    room.onDrop("BERBIQUI", {
        {NOP,                       START_INV, nop()},
        {"CAJA_MADERA_CAJA_HUECO",  THEN,      picture("CAJA_MADERA", "CajaHueco")},
        {"PIERDE_BERBIQUI",         ALSO,      lose("BERBIQUI")},
        {"CAMBIA_INFO_CAJA_MADERA", ALSO,      caption("CAJA_MADERA", "yandere.bloque_agujero")},
        {"ADD_HIZO_HUECO_CAJA",     ALSO,      setFlag("HIZO_HUECO_CAJA")},
    });
    // The bar goes in if there is a hole. Without HIZO_HUECO_CAJA he just makes a remark and keeps
    // the bar, so he can come back to it after drilling. With it the bar is used up and
    // CAJA_FIERRO is set, which is what CUARTO_SKATE asks for before the block may go on the
    // chest.
    room.onDrop("PALO", {
        {NOP,                       START_INV, nop()},
        {"DECIDE_HIZO_HUECO_CAJA",  THEN,      when("HAVE@HIZO_HUECO_CAJA", "DUMMY_2").otherwise("MSJ_PANEL")},
        {"DUMMY_2",                 CALLED,    nop()},
        {"PIERDE_PALO",             THEN,      lose("PALO")},
        {"CAJA_MADERA_CAJA_PALO",   ALSO,      picture("CAJA_MADERA", "CajaPalo")},
        {"CAMBIA_INFO_CAJA_MADERA", ALSO,      caption("CAJA_MADERA", "yandere.bloque_barra")},
        {"ADD_CAJA_FIERRO",         ALSO,      setFlag("CAJA_FIERRO")},
        {"MSJ_PANEL",               CALLED,    remark("yandere.por_donde_la_meto").margin(20)},
    });

    room.thing("SOGA", "mcSoga");
    room.pickUp(LEFT, "AgachaPerfil", "cosas.soga");

    // This is the bar that goes into the block above, so without picking it up he can't make the
    // block heavy enough.
    room.thing("PALO", "mcPalo");
    room.pickUp(RIGHT, "AgachaPerfil", "cosas.palo");

    room.linkButton("BOTON_YANDERE", "mcBotonYandere");
    // This exit and the next are declared at once, but their arrows are hidden at the start and
    // shown at the end of the rescue. Until then there is no way to walk out of the meeting.
    room.exit(RIGHT, "CUARTO_DESPUES_YANDERE");
    room.exit(LEFT, "CUARTO_PREVIO_YANDERE");

    // Most of these are marks for walking, placing, zooming and masking, which do their work
    // unseen. The two arrows and mcFullSong are different: the last part of the rescue shows them.
    room.hideClips({"mcZoom", "mcMaskYandere", "mcGuiaDorlaEntra", "mcGuiaYandereConversa", "mcGuiaZuzi", "mcGuiaDorla",
                    "mcGuiaTobalConversa", "mcGuiaZuziBesa", "mcGuiaZuziInicio", "mcGuiaTobal", "mcGuiaYandereInicio",
                    "mcFlechaIzquierda", "mcFlechaDerecha", "mcFullSong"});
    // Set straight on the clip, since no step in the tables does it. The clip has to be in the
    // scene's movie, because the result of child() is used at once.
    room.scene().Movie->child("mcFullSong")->set(property::keepMouseEnabled, true);

    // The dialogues come last, after the people who speak in them. The names of their first lines
    // must agree with the talk steps in the flows above.
    buildYandereDialogue(room);
    buildThanksDialogue(room);
    buildVisitorDialogue(room);
}
