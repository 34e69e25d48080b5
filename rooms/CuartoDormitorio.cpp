/*
 * Plays the opening as one long flow that stops for talk and goes on when the talk ends. The flow
 * and the dialogue steer each other through flags: an answer sets MOSTRAR_ARMARIO to send the hero
 * to his wardrobe, and the flow sets SALIO_CONEJO and later SALIO_CONEJO_2 to change what can be
 * asked next. The kit at the bottom seats the hero, hides the inventory and queues the flow. A
 * second flow jumps straight to the first hall and must leave the game ready to play by itself.
 */
#include "roomkit/Room.h"

// The bedroom, where every new game begins. It is all cut-scene: Tobal's live video, until Charlie Charlie comes
// out of the wardrobe. Nobody ever comes back here.

namespace {

// The end of the opening, also for who skips it: Tobal stands in the first hall and the game is the player's.
void skipIntro(Room& room) {
    // This flow cannot count on anything the cut-scene has done, so it sets the whole state
    // itself: hero, place, map, arrows, music and face. It also undoes what the opening changed,
    // such as the inventory hidden by the start kit and the locked face. STOPALLSOUNDS stands
    // before the music rows, so that fondo_celda is not among the sounds it stops. Whatever is
    // added to the opening and must not outlast it needs a row here too. IsSkipIntro marks the
    // flow as the one for skipping.
    room.flow(SKIP_INTRO, {
        {NOP,                                    START, nop()},
        {"OCULTA_GALLINA",                       THEN,  hideClip("Main.Root.mcCuartoInicio.mcGallinaScreen")},
        {"HIDESKIP",                             ALSO,  Deed(SYSTEM, HIDESKIP)},
        {"REUBICA_TOBAL",                        ALSO,  bringToScene("mcTobal", "CUARTO_INICIO")},
        {"A_CUARTO_INICIO",                      ALSO,  enter("CUARTO_INICIO", FRONT, "mcGuiaStart")},
        {"ACTIVA_TOBAL",                         ALSO,  activate("mcTobal")},
        {"MUESTRA_TOBAL_CUARTO_INICIO",          ALSO,  show("TOBAL_CUARTO_INICIO")},
        {"GANA_MAPA",                            ALSO,  gain("MAPA")},
        {"MUESTRA_INVENTARIO",                   ALSO,  showInventory()},
        {"ZOOM_RESET",                           ALSO,  endZoom()},
        {"ORIENTA_FRONT",                        ALSO,  turn(FRONT)},
        {"STOPALLSOUNDS",                        ALSO,  Deed(SYSTEM, STOPALLSOUNDS)},
        {"REACTIVA_SONIDO",                      ALSO,  resumeMusic()},
        {"MUSICA_FONDO_CELDA",                   ALSO,  music("fondo_celda")},
        {"SNOUTIX_GSTOP_NORMAL",                 ALSO,  stopAt("SNOUTIX", "Normal")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_INICIO", ALSO,  show("FLECHA_DERECHA_CUARTO_INICIO")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_INICIO",  ALSO,  show("FLECHA_ARRIBA_CUARTO_INICIO")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_INICIO",   ALSO,  show("FLECHA_ABAJO_CUARTO_INICIO")},
        {"MUEVE_TOBAL_START",                    ALSO,  place(hero, "mcGuiaStart")},
        {"LIBERA_EXPRESION",                     ALSO,  freeFace()},
        {"EXPRESION_NORMAL",                     ALSO,  look("Normal")},
    })->IsSkipIntro = true;
}

// The scene stops for the viewers three times. After DIALOGO_INTRO_1 the flow goes on only if
// MOSTRAR_ARMARIO was set; then DECISION_INTRO is opened twice more, and the flags set just before
// decide which page it shows. Left to run to its end, the scene queues the intro of
// CUARTO_LEYENDA, while the skip flow goes directly to CUARTO_INICIO.
void cutScene(Room& room) {
    // THEN and ALSO hang on the row above, so a row that must wait for something else names it.
    // DECIDE_MOSTRAR_ARMARIO names DIALOGO_INTRO_1 because the row above it is CALLED and runs
    // only when an answer asks for it. CHAR_GPLAY_CAE names Charlie's blow, not the pencil rows
    // above it, so the hero falls while the pencil is still on its way. A row put in between
    // changes what the next THEN or ALSO waits for, but not what a named row waits for.
    room.flow("DELAY_CUARTO_DORMITORIO_INTRO", {
        {NOP,                      START,             nop()},
        {"SHOWSKIP",               THEN,              Deed(SYSTEM, SHOWSKIP)},
        {"DIALOGO_INTRO_1",        ALSO,              talk("DIALOGO_INTRO_1")},
        {"DROP_DIJO_APUESTA",      CALLED,            dropFlag("DIJO_APUESTA")},
        {"DECIDE_MOSTRAR_ARMARIO", "DIALOGO_INTRO_1", when("HAVE@MOSTRAR_ARMARIO", "CHAR_GSTOP_SIENTA2").otherwise(NADA)},

        // He gets up and shows his wardrobe.
        {"CHAR_GSTOP_SIENTA2",       CALLED,                     stopAt(hero, "Sienta2").hold(5)},
        {"CHAR_GSTOP_SIENTA1",       THEN,                       stopAt(hero, "Sienta1").hold(5)},
        {"ORIENTA_RIGHT",            ALSO,                       turn(RIGHT)},
        {"CAMINAR_ABRE_ARMARIO",     THEN,                       walkTo("mcGuiaAbreArmario", BACK).hold(10)},
        {"CHAR_GPLAY_ABRE_ARMARIO",  THEN,                       play(hero, "AbreArmario")},
        {"CHAR_GPLAY_ABRE_ARMARIO2", THEN,                       play(hero, "AbreArmario2").hold(10)},
        {"ARMARIO_GPLAY_ABRE",       ALSO,                       play("ARMARIO", "Abre")},
        {"CAMINAR_MUESTRA_ARMARIO",  "CHAR_GPLAY_ABRE_ARMARIO2", walkTo("mcGuiaMuestraArmario", RIGHT)},
        {"ARMARIO_3",                THEN,                       talk("ARMARIO_3")},
        {"CAMINAR_SIENTA",           THEN,                       walkTo("mcGuiaSienta", RIGHT)},
        {"DUMMY_SIENTA",             THEN,                       nop()},
        {"ORIENTA_LEFT",             THEN,                       turn(LEFT)},
        {"CHAR_GSTOP_SIENTA1_2",     ALSO,                       stopAt(hero, "Sienta1").hold(5)},
        {"CHAR_GSTOP_SIENTA2_2",     THEN,                       stopAt(hero, "Sienta2").hold(5)},
        {"CHAR_GSTOP_SENTADO2",      THEN,                       stopAt(hero, "Sentado2").hold(5)},

        // Charlie Charlie comes out, and hides again before he is seen.
        {"CHARLIE_INTRO_GPLAY_SALE_CHARLIE", THEN,                           play("CHARLIE_INTRO", "SaleCharlie")},
        {"COMENTA_SIGUE_LEYENDO",            THEN,                           remark("dormitorio.sigue_leyendo").at(-150, 150)},
        {"ADD_SALIO_CONEJO",                 ALSO,                           setFlag("SALIO_CONEJO")},
        {"DECISION_INTRO",                   "COMENTA_SIGUE_LEYENDO",        talk("DECISION_INTRO").hold(5)},
        {"CHARLIE_INTRO_GPLAY_ESCONDE",      THEN,                           play("CHARLIE_INTRO", "Esconde").hold(5)},
        {"CHARLIE_INTRO_GPLAY_ESCONDE2",     THEN,                           play("CHARLIE_INTRO", "Esconde2").hold(5)},
        {"ARMARIO_GSTOP_SIN_COJIN",          ALSO,                           stopAt("ARMARIO", "SinCojin").hold(5)},
        {"CHAR_GSTOP_VOLTEA1",               "CHARLIE_INTRO_GPLAY_ESCONDE2", stopAt(hero, "Voltea1").hold(5)},
        {"CHAR_GSTOP_VOLTEA2",               THEN,                           stopAt(hero, "Voltea2").hold(5)},
        {"COMENTA_NO_LO_VEO",                THEN,                           remark("dormitorio.no_lo_veo").at(-150, 160).unhurried()},
        {"EXPRESION_ALEGRE",                 THEN,                           lockFace("Alegre")},
        {"CHAR_GSTOP_VOLTEA2_2",             ALSO,                           stopAt(hero, "Voltea2").hold(5)},
        {"CHAR_GSTOP_VOLTEA1_2",             THEN,                           stopAt(hero, "Voltea1").hold(5)},
        {"CHAR_GSTOP_SENTADO2_2",            THEN,                           stopAt(hero, "Sentado2").hold(10)},
        {"COMENTA_BUENA_BROMA",              THEN,                           remark("dormitorio.buena_broma").at(-150, 160)},

        // He comes out once more, with his pencil.
        {"CHARLIE_INTRO_GPLAY_SALE",       THEN,                         play("CHARLIE_INTRO", "Sale")},
        {"CHARLIE_INTRO_GSTOP_SALE2",      THEN,                         stopAt("CHARLIE_INTRO", "Sale2").hold(5)},
        {"CHARLIE_INTRO_GSTOP_FRENTE",     THEN,                         stopAt("CHARLIE_INTRO", "Frente").hold(5)},
        {"ARMARIO_GSTOP_ABIERTO",          "CHARLIE_INTRO_GPLAY_SALE",   stopAt("ARMARIO", "Abierto").hold(10)},
        {"DROP_SALIO_CONEJO",              THEN,                         dropFlag("SALIO_CONEJO")},
        {"ADD_SALIO_CONEJO_2",             ALSO,                         setFlag("SALIO_CONEJO_2")},
        {"DECISION_INTRO_2",               "CHARLIE_INTRO_GSTOP_FRENTE", talk("DECISION_INTRO").hold(5)},
        {"CHARLIE_INTRO_GPLAY_SACA_LAPIZ", THEN,                         play("CHARLIE_INTRO", "SacaLapiz").hold(20)},
        {"CHARLIE_INTRO_GPLAY_GOLPEA",     THEN,                         play("CHARLIE_INTRO", "Golpea")},
        {"DUMMY_GOLPEA",                   THEN,                         nop().hold(10)},
        {"CHARLIE_INTRO_GSTOP_GOLPEA2",    THEN,                         stopAt("CHARLIE_INTRO", "Golpea2")},
        {"MUESTRA_LAPIZ_INTRO",            THEN,                         show("LAPIZ_INTRO")},
        {"LAPIZ_INTRO_GPLAY_CAE",          ALSO,                         play("LAPIZ_INTRO", "Cae")},
        {"CHAR_GPLAY_CAE",                 "CHARLIE_INTRO_GPLAY_GOLPEA", play(hero, "Cae")},
        {"CHARLIE_INTRO_GPLAY_SALTA",      "LAPIZ_INTRO_GPLAY_CAE",      play("CHARLIE_INTRO", "Salta")},

        // To the camera
        {"CHARLIE_INTRO_GSTOP_MIRA_CAMARA",   THEN, stopAt("CHARLIE_INTRO", "MiraCamara").hold(10)},
        {"CHARLIE_INTRO_GSTOP_MUEVE_CAMARA",  THEN, stopAt("CHARLIE_INTRO", "MueveCamara").hold(5)},
        {"MESA_INTRO_GSTOP_BAJO_CAMARA",      THEN, stopAt("MESA_INTRO", "BajoCamara").hold(5)},
        {"CHARLIE_INTRO_GSTOP_MIRA_CAMARA_2", THEN, stopAt("CHARLIE_INTRO", "MiraCamara").hold(40)},
        {"START_PSICOSIS2",                   THEN, sound("psicosis2")},
        {"BRING_FORWARD_REC",                 ALSO, bringToFront("REC")},
        {"REC_GSTOP_REC",                     ALSO, stopAt("REC", "Rec").hold(50)},
        {"DELAY_LEYENDA",                     THEN, queueIntro("CUARTO_LEYENDA")},
    });
}

// The viewers ask, the player chooses what. Each of the three pages has one question that leads on.
void buildIntroDialogue(Room& room) {
    // The greeting. Its second line leads into DECISION_INTRO, so the talk the flow waits for is
    // not over after these two lines, but only when an answer reaches end().
    room.dialogue("Alegre", {
        {"DIALOGO_INTRO_1", hero, "dormitorio.hola",        next().fontSize(18)},
        {"DIALOGO_INTRO_2", hero, "dormitorio.bienvenidos", next("DECISION_INTRO")},
    });
    // The third column holds the conditions, joined by a semicolon when both must hold; an empty
    // one leaves the question always open. At first neither rabbit flag is set and the wardrobe
    // question shows. With SALIO_CONEJO it gives way to avisa_charlie, and once that flag is
    // dropped for SALIO_CONEJO_2, to insiste_charlie. The two flags must not be set together, or
    // both warnings would show. The two bet questions exclude each other in the same way, so a
    // page has three questions: bet, rala, and the one that leads on.
    room.choice("DECISION_INTRO", {
        {"dormitorio.pide_apuesta",      "APUESTA_1",  "DONTHAVE@DIJO_APUESTA"},
        {"dormitorio.pide_otra_apuesta", "APUESTAB_1", "HAVE@DIJO_APUESTA"},
        {"dormitorio.pregunta_rala",     "RALA_1",     ""},
        {"dormitorio.pregunta_armario",  "ARMARIO_1",  "DONTHAVE@SALIO_CONEJO;DONTHAVE@SALIO_CONEJO_2"},
        {"dormitorio.avisa_charlie",     "CHARLIE_1",  "HAVE@SALIO_CONEJO"},
        {"dormitorio.insiste_charlie",   "CHARLIEB_1", "HAVE@SALIO_CONEJO_2"},
    });
    // Answers closed by lastChoice() bring the questions back, and those closed by end() let the
    // flow go on. The bet swings between two versions: APUESTA_3 sets DIJO_APUESTA, so the second
    // version is offered next, and APUESTAB_3 starts the row DROP_DIJO_APUESTA in the cut-scene,
    // which drops the flag and brings the first one back. That row must keep its name and stay in
    // the flow that is running during the talk.
    room.dialogue("Alegre", {
        {"CHARLIEB_1", hero, "dormitorio.basta_de_bromas",    next().at(-150, 180)},
        {"CHARLIEB_2", hero, "dormitorio.no_se_atreveria",    end().at(-150, 180)},
        {"CHARLIE_1",  hero, "dormitorio.charlie_tartamudeo", end().at(-150, 180).faces("Asustado", "Asustado")},
        {"APUESTA_1",  hero, "dormitorio.apuesta_acepto",     next()},
        {"APUESTA_2",  hero, "dormitorio.apuesta_gritar",     next().with(&Block::AditionalDelay, 40)},
        {"APUESTA_3",  hero, "dormitorio.apuesta_silencio",   lastChoice().flag("DIJO_APUESTA")},
        {"APUESTAB_1", hero, "dormitorio.otra_acepto",        next()},
        {"APUESTAB_2", hero, "dormitorio.otra_cosquillas",    next()},
        {"APUESTAB_3", hero, "dormitorio.otra_gano",          lastChoice().starts("DROP_DIJO_APUESTA").faces("Alegre", "Normal")},
        {"RALA_1",     hero, "dormitorio.rala_repite",        next()},
        {"RALA_2",     hero, "dormitorio.rala_jugando",       lastChoice()},
    });
    // Two talks in one table. The player's question starts ARMARIO_1, and ARMARIO_2 ends it with
    // the flag that sends the hero to the wardrobe. The flow itself starts ARMARIO_3 once the
    // wardrobe is open and he stands beside it, and that one runs through to ARMARIO_5.
    room.dialogue("Normal", {
        {"ARMARIO_1", hero, "dormitorio.armario_repite",      next()},
        {"ARMARIO_2", hero, "dormitorio.armario_interesante", end().flag("MOSTRAR_ARMARIO")},
        {"ARMARIO_3", hero, "dormitorio.armario_sudaderas",   next().at(-240, 0)},
        {"ARMARIO_4", hero, "dormitorio.armario_caja",        next().at(-240, 0)},
        {"ARMARIO_5", hero, "dormitorio.armario_cojin",       end().at(-240, 0)},
    });
}

}  // namespace

void SF_CuartoDormitorioTasks() {
    Room room("CUARTO_DORMITORIO");
    room.scene().ProximityPercent = 35;
    // The hero must already be sitting when the intro begins, since its first words are spoken
    // from the chair and its first movement is getting up from it.
    room.startKit({
        {"EMPIEZA",             START, launch()},
        {"CHAR_GSTOP_SENTADO2", THEN,  stopAt(hero, "Sentado2")},
        {"OCULTA_INVENTARIO",   ALSO,  hideInventory()},
        {"DELAY_INTRO",         ALSO,  queueIntro("CUARTO_DORMITORIO")},
    });
    room.sequences();
    skipIntro(room);
    cutScene(room);
    room.ground();
    room.hero();

    room.scenery("LAPIZ_INTRO", "mcLapizIntro");
    room.scenery("ARMARIO", "mcArmario");
    room.scenery("PUERTA", "mcPuerta");
    room.scenery("SILLA_INTRO", "mcSillaIntro");
    room.scenery("CHARLIE_INTRO", "mcCharlieIntro");
    room.scenery("MESA_INTRO", "mcMesaIntro");
    room.scenery("REC", "mcRec")->AlwaysForward = true;

    // The three guides only mark where the hero walks to. The pencil is hidden with them, and the
    // flow shows it after Charlie's blow, just as it starts to fall.
    room.hideClips({"mcLapizIntro", "mcGuiaMuestraArmario", "mcGuiaAbreArmario", "mcGuiaSienta"});
    buildIntroDialogue(room);
}
