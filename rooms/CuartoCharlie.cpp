#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// Charlie's playroom. He sits in the lamp, and the ring on the floor is his. The board answers what the hero asks
// him, and it says YES on both sides until somebody corrects it.

namespace {

constexpr std::string_view muneco = "MUNECO_CUARTO_CHARLIE";

// What stands on the board
constexpr std::string_view twoNo = "HAVE@COLOCO_NO_DER;HAVE@COLOCO_NO_IZQ";
constexpr std::string_view onlyRightNo = "HAVE@COLOCO_NO_DER;DONTHAVE@COLOCO_NO_IZQ";
constexpr std::string_view onlyLeftNo = "DONTHAVE@COLOCO_NO_DER;HAVE@COLOCO_NO_IZQ";
constexpr std::string_view rightBlank = "HAVE@BORRO_SI_DER;DONTHAVE@COLOCO_NO_DER";
constexpr std::string_view leftBlank = "HAVE@BORRO_SI_IZQ;DONTHAVE@COLOCO_NO_IZQ";

const Deed walkToHero = walkUpTo("mcTobal", "mcGuiaAtacaMuneco", "mcMuneco");
const Deed fadeRing = Deed(MOVIE, ALPHA_TWEEN, 100).with(&Task::MovieName, "mcLineasCharlie").with(&Task::AlphaFrom, 100).with(&Task::AlphaTo, 0).with(&Task::Frames, 10);

// Whoever comes in has to pass the ring.
void entrance(Room& room) {
    room.flow("DELAY_CUARTO_CHARLIE_INTRO", {
        {"DUMMY_2",                      START,     nop()},
        {"DECIDE_ENTRO_CHARLIE_IZQ",     THEN,      when("HAVE@ENTRO_CHARLIE_IZQ", "DUMMY_4").otherwise("A_CUARTO_CHARLIE_2")},
        {"DUMMY_4",                      CALLED,    nop()},
        {"DROP_ENTRO_CHARLIE_IZQ",       THEN,      dropFlag("ENTRO_CHARLIE_IZQ")},
        {"A_CUARTO_CHARLIE",             ALSO,      enter("CUARTO_CHARLIE", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"A_CUARTO_CHARLIE_2",           CALLED,    enter("CUARTO_CHARLIE", LEFT, "mcFlechaDerecha.mcTarget")},
        {"OCULTA_MUNECO_CUARTO_CHARLIE", "DUMMY_2", hide(muneco)},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE", ALSO,      setFlag("ACTIVA_CHECKZONE_CHARLIE")},
    });
}

void wayToRala(Room& room) {
    room.flow("DELAY_CUARTO_CHARLIE_MUESTRA_RALA", {
        {"DUMMY_2",                                START, nop()},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_CHARLIE",    THEN,  show("FLECHA_ABAJO_CUARTO_CHARLIE")},
        {"ENCIENDE_FLECHA_ABAJO_CUARTO_CHARLIE",   ALSO,  fadeIn("FLECHA_ABAJO_CUARTO_CHARLIE", 10)},
        {"OCULTA_FLECHA_DERECHA_CUARTO_CHARLIE",   ALSO,  hide("FLECHA_DERECHA_CUARTO_CHARLIE")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_CHARLIE", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_CHARLIE")},
    });
}

// The hero stepped into the ring.
void caughtInTheRing(Room& room) {
    room.flow("DELAY_ATRAPA_CHARLIE", {
        {NOP,                       START, nop()},
        {"SHOW_MAP_CUARTO_CHARLIE", THEN,  markOnMap("CUARTO_CHARLIE")},
        {"DECIDE_ZONE",             ALSO,  when("HIT_CHAR@mcZonaA", "DUMMY_2").when("HIT_CHAR@mcZonaB", "DUMMY_3").otherwise("DUMMY_2")},

        // On the left
        {"DUMMY_2",                                  CALLED,            nop()},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE",            THEN,              show(muneco)},
        {"ORIENTA_LEFT",                             ALSO,              turn(LEFT, muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_BAJA_MUNECO",  ALSO,              play(muneco, "BajaMuneco")},
        {"ORIENTA_RIGHT_4",                          THEN,              turn(RIGHT)},
        {"START_CARTOON_SORPRENDE",                  ALSO,              sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                       ALSO,              lockFace("Asustado").hold(10)},
        {"CAMINAR",                                  THEN,              walkToHero},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA1",      THEN,              play(muneco, "Abraza1")},
        {"OCULTA_CURRENT_CHARACTER",                 THEN,              hide(hero)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA2",      ALSO,              play(muneco, "Abraza2").hold(20)},
        {"REINICIA_JUEGO",                           THEN,              nop()},
        {"SCREEN_PERDISTE",                          THEN,              gameOver("Charlie")},
        {"MUESTRA_ICON_CHARLIE",                     ALSO,              showClip("Main.Root.mcCuartoCharlie.mcIconCharlie")},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO", ALSO,              place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_RIGHT_3",                          ALSO,              turn(RIGHT, muneco)},
        {"OCULTA_MUNECO_CUARTO_CHARLIE",             ALSO,              hide(muneco)},
        {"LIBERA_EXPRESION",                         ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER",                ALSO,              show(hero)},
        {"A_CUARTO_CHARLIE",                         ALSO,              enter("CUARTO_CHARLIE", FRONT, "mcGuiaStartIzq")},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE",             ALSO,              setFlag("ACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_AUX_SI_DER_2",                     ALSO,              show("AUX_SI_DER")},
        {"MUESTRA_AUX_SI_IZQ_2",                     ALSO,              show("AUX_SI_IZQ")},
        {"MUESTRA_AUX_TABLERO_2",                    ALSO,              show("AUX_TABLERO")},
        {"TABLERO_GSTOP_NORMAL",                     ALSO,              stopAt("TABLERO", "Normal")},
        {"GSTOP_TABLERO_NORMAL_DER_2",               ALSO,              stopClipAt("mcTablero.mcGraph.mcValor2Der", "Normal")},
        {"GSTOP_TABLERO_NORMAL_IZQ_2",               ALSO,              stopClipAt("mcTablero.mcGraph.mcValor1Izq", "Normal")},
        {"DROP_COLOCO_NO_DER_2",                     ALSO,              dropFlag("COLOCO_NO_DER")},
        {"DROP_BORRO_SI_DER_2",                      ALSO,              dropFlag("BORRO_SI_DER")},
        {"DROP_COLOCO_NO_IZQ_2_2",                   ALSO,              dropFlag("COLOCO_NO_IZQ")},
        {"DROP_BORRO_SI_IZQ_2_2",                    ALSO,              dropFlag("BORRO_SI_IZQ")},
        {"REACTIVA_SONIDO",                          "SCREEN_PERDISTE", resumeMusic()},

        // On the right
        {"DUMMY_3",                                    CALLED,              nop()},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE_2",            THEN,                show(muneco)},
        {"ORIENTA_RIGHT",                              ALSO,                turn(RIGHT, muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_BAJA_MUNECO_2",  ALSO,                play(muneco, "BajaMuneco")},
        {"ORIENTA_LEFT_2",                             THEN,                turn(LEFT)},
        {"START_CARTOON_SORPRENDE_2",                  ALSO,                sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_2",                       ALSO,                lockFace("Asustado").hold(10)},
        {"CAMINAR_2",                                  THEN,                walkToHero},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA1_2",      THEN,                play(muneco, "Abraza1")},
        {"OCULTA_CURRENT_CHARACTER_2",                 THEN,                hide(hero)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA2_2",      ALSO,                play(muneco, "Abraza2").hold(20)},
        {"REINICIA_JUEGO_2",                           THEN,                nop()},
        {"SCREEN_PERDISTE_2",                          THEN,                gameOver("Charlie")},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO_2", ALSO,                place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_RIGHT_2",                            ALSO,                turn(RIGHT, muneco)},
        {"OCULTA_MUNECO_CUARTO_CHARLIE_2",             ALSO,                hide(muneco)},
        {"LIBERA_EXPRESION_2",                         ALSO,                freeFace()},
        {"MUESTRA_CURRENT_CHARACTER_2",                ALSO,                show(hero)},
        {"A_CUARTO_CHARLIE_2",                         ALSO,                enter("CUARTO_CHARLIE", FRONT, "mcGuiaStartDer")},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE_2",             ALSO,                setFlag("ACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_AUX_SI_DER",                         ALSO,                show("AUX_SI_DER")},
        {"MUESTRA_AUX_SI_IZQ",                         ALSO,                show("AUX_SI_IZQ")},
        {"MUESTRA_AUX_TABLERO",                        ALSO,                show("AUX_TABLERO")},
        {"TABLERO_GSTOP_NORMAL_2",                     ALSO,                stopAt("TABLERO", "Normal")},
        {"GSTOP_TABLERO_NORMAL_DER",                   ALSO,                stopClipAt("mcTablero.mcGraph.mcValor2Der", "Normal")},
        {"GSTOP_TABLERO_NORMAL_IZQ",                   ALSO,                stopClipAt("mcTablero.mcGraph.mcValor1Izq", "Normal")},
        {"DROP_COLOCO_NO_DER",                         ALSO,                dropFlag("COLOCO_NO_DER")},
        {"DROP_BORRO_SI_DER",                          ALSO,                dropFlag("BORRO_SI_DER")},
        {"DROP_COLOCO_NO_IZQ_2",                       ALSO,                dropFlag("COLOCO_NO_IZQ")},
        {"DROP_BORRO_SI_IZQ_2",                        ALSO,                dropFlag("BORRO_SI_IZQ")},
        {"REACTIVA_SONIDO_2",                          "SCREEN_PERDISTE_2", resumeMusic()},
    });

    room.dangerZone("CHECKZONE_CHARLIE", "mcDangerZone", "DELAY_ATRAPA_CHARLIE");
}

// He lays the pencil on the board and asks. With two NOs Charlie has no answer; else the pencil falls on a YES.
void question(Room& room) {
    room.flow("DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO", {
        {NOP,                       START, nop()},
        {"SHOW_MAP_CUARTO_CHARLIE", THEN,  markOnMap("CUARTO_CHARLIE")},
        {"DECIDE_ZONE",             ALSO,  when("HIT_CHAR@mcZonaA", "DUMMY_2").when("HIT_CHAR@mcZonaB", "DUMMY_3").otherwise("DUMMY_2")},

        // From the left
        {"DUMMY_2",                          CALLED, nop()},
        {"CAMINAR_COLOCA_LAPIZ_IZQ",         THEN,   walkTo("mcGuiaColocaLapizIzq", RIGHT)},
        {"CHAR_GPLAY_COLOCO_LAPIZ1",         THEN,   play(hero, "ColocoLapiz1")},
        {"TABLERO_GSTOP_MUESTRA_LAPIZ_IZQ",  THEN,   stopAt("TABLERO", "MuestraLapizIzq")},
        {"CHAR_GPLAY_COLOCO_LAPIZ2",         ALSO,   play(hero, "ColocoLapiz2")},
        {"ORIENTA_RIGHT",                    THEN,   turn(RIGHT).hold(7)},
        {"MSJ_PANEL_3",                      THEN,   remark("charlie.preguntemosle_algo").margin(20).hold(5)},
        {"DECISION_MUNECO_CUARTO_CHARLIE_1", THEN,   talk("DECISION_MUNECO_CUARTO_CHARLIE_1").hold(5)},
        {"DECIDE_COLOCO_NO_DER",             THEN,   when(twoNo, "DUMMY_8").when(onlyRightNo, "DUMMY_7").when(onlyLeftNo, "DUMMY_6").otherwise("DUMMY_10")},

        {"DUMMY_8",                                    CALLED, nop()},
        {"PIERDE_LAPIZ",                               THEN,   lose("LAPIZ")},
        {"TABLERO_GPLAY_EXPLOTA_LAPIZ",                THEN,   play("TABLERO", "ExplotaLapiz").hold(10)},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO_2", THEN,   place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_LEFT_3_2",                           ALSO,   turn(LEFT, muneco)},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE",              ALSO,   show(muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_CAE_MUNECO",     ALSO,   play(muneco, "CaeMuneco")},
        {"OCULTA_MUNECO_CUARTO_CHARLIE_2",             THEN,   hide(muneco)},
        {"MUESTRA_MUNECO_ESC_2",                       ALSO,   show("MUNECO_ESC").hold(10)},
        {"MSJ_PANEL",                                  THEN,   remark("charlie.cortocircuito").margin(20)},
        {"ADD_DERROTO_CHARLIE",                        THEN,   setFlag("DERROTO_CHARLIE")},
        {"SHOW_X_CUARTO_CHARLIE",                      ALSO,   crossOnMap("CUARTO_CHARLIE")},
        {"ADD_DESACTIVA_CHECKZONE_CHARLIE",            ALSO,   setFlag("DESACTIVA_CHECKZONE_CHARLIE")},
        {"OCULTA_AUX_TABLERO",                         ALSO,   hide("AUX_TABLERO").hold(10)},
        {"START_LASER_DESVANECE2_2",                   THEN,   sound("laser_desvanece2")},
        {"APAGA_LINEAS_CHARLIE_2",                     ALSO,   fadeRing},
        {"APAGA_MUNECO_ESC",                           ALSO,   fadeOut("MUNECO_ESC", 10)},
        {"APAGA_TABLERO",                              ALSO,   fadeOut("TABLERO", 10)},
        {"OCULTA_MUNECO_ESC",                          THEN,   hide("MUNECO_ESC")},
        {"OCULTA_TABLERO",                             ALSO,   hide("TABLERO")},
        {"OCULTA_LINEAS_CHARLIE_2",                    ALSO,   hideClip("mcLineasCharlie")},
        {"OCULTA_AUX_SI_DER",                          ALSO,   hide("AUX_SI_DER")},
        {"OCULTA_AUX_SI_IZQ",                          ALSO,   hide("AUX_SI_IZQ")},
        {"DELAY_CUARTO_CHARLIE_MUESTRA_RALA",          ALSO,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_MUESTRA_RALA")},

        // NO only on the right: it falls on the left YES.
        {"DUMMY_7",                    CALLED, nop()},
        {"TABLERO_GSTOP_CAE_SI_IZQ",   THEN,   stopAt("TABLERO", "CaeSiIzq")},
        {"LAPIZ_DUDA",                 THEN,   nop().hold(50)},
        {"GSTOP_TABLERO_ESCENARY_2_3", THEN,   stopClipAt("mcTablero.mcGraph.mcCaeSiIzq", "Detiene").hold(5)},
        {"START_CARTOON_SORPRENDE",    THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",         ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_LEFT_3",   THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_LEFT")},

        // NO only on the left: it falls on the right YES.
        {"DUMMY_6",                    CALLED, nop()},
        {"TABLERO_GSTOP_CAE_SI_DER_2", THEN,   stopAt("TABLERO", "CaeSiDer").hold(10)},
        {"LAPIZ_DUDA_2",               THEN,   nop().hold(50)},
        {"GSTOP_TABLERO_ESCENARY_2_2", THEN,   stopClipAt("mcTablero.mcGraph.mcCaeSiDer", "Detiene").hold(5)},
        {"START_CARTOON_SORPRENDE_2",  THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_2",       ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_LEFT_2",   THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_LEFT")},

        // Nothing has been corrected: it falls on the near YES.
        {"DUMMY_10",                     CALLED, nop()},
        {"TABLERO_GSTOP_CAE_SI_DER_2_2", THEN,   stopAt("TABLERO", "CaeSiIzq")},
        {"LAPIZ_DUDA_3",                 THEN,   nop().hold(50)},
        {"GSTOP_TABLERO_ESCENARY_2_4",   THEN,   stopClipAt("mcTablero.mcGraph.mcCaeSiIzq", "Detiene").hold(5)},
        {"START_CARTOON_SORPRENDE_3",    THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_3",         ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_LEFT_4",     THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_LEFT")},

        // From the right he keeps the pencil.
        {"DUMMY_3",                            CALLED, nop()},
        {"CAMINAR_COLOCA_LAPIZ_DER",           THEN,   walkTo("mcGuiaColocaLapizDer", LEFT)},
        {"CHAR_GPLAY_COLOCO_LAPIZ1_2",         THEN,   play(hero, "ColocoLapiz1")},
        {"TABLERO_GSTOP_MUESTRA_LAPIZ_DER",    THEN,   stopAt("TABLERO", "MuestraLapizDer")},
        {"CHAR_GPLAY_COLOCO_LAPIZ2_2",         ALSO,   play(hero, "ColocoLapiz2")},
        {"ORIENTA_LEFT",                       THEN,   turn(LEFT).hold(7)},
        {"MSJ_PANEL_2",                        THEN,   remark("charlie.preguntemosle_algo").margin(20).hold(5)},
        {"DECISION_MUNECO_CUARTO_CHARLIE_1_2", THEN,   talk("DECISION_MUNECO_CUARTO_CHARLIE_1").hold(5)},
        {"DECIDE_COLOCO_NO_DER_2",             THEN,   when(twoNo, "DUMMY_5").when(onlyRightNo, "DUMMY_4").when(onlyLeftNo, "DUMMY_9").otherwise("DUMMY_11")},

        {"DUMMY_5",                                  CALLED, nop()},
        {"TABLERO_GPLAY_EXPLOTA_LAPIZ_2",            THEN,   play("TABLERO", "ExplotaLapiz").hold(10)},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO", THEN,   place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_LEFT_3",                           ALSO,   turn(LEFT, muneco)},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE_2",          ALSO,   show(muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_CAE_MUNECO_2", ALSO,   play(muneco, "CaeMuneco")},
        {"OCULTA_MUNECO_CUARTO_CHARLIE",             THEN,   hide(muneco)},
        {"MUESTRA_MUNECO_ESC",                       ALSO,   show("MUNECO_ESC")},
        {"ADD_DERROTO_CHARLIE_2",                    ALSO,   setFlag("DERROTO_CHARLIE")},
        {"ADD_DESACTIVA_CHECKZONE_CHARLIE_2",        ALSO,   setFlag("DESACTIVA_CHECKZONE_CHARLIE")},
        {"OCULTA_AUX_TABLERO_2",                     ALSO,   hide("AUX_TABLERO").hold(15)},
        {"START_LASER_DESVANECE2_2_2",               THEN,   sound("laser_desvanece2")},
        {"APAGA_LINEAS_CHARLIE_3",                   ALSO,   fadeRing},
        {"APAGA_MUNECO_ESC_3",                       ALSO,   fadeOut("MUNECO_ESC", 10)},
        {"APAGA_TABLERO_3",                          ALSO,   fadeOut("TABLERO", 10)},
        {"OCULTA_MUNECO_ESC_3",                      THEN,   hide("MUNECO_ESC")},
        {"OCULTA_TABLERO_3",                         ALSO,   hide("TABLERO")},
        {"OCULTA_LINEAS_CHARLIE_3",                  ALSO,   hideClip("mcLineasCharlie")},
        {"OCULTA_AUX_SI_DER_2",                      ALSO,   hide("AUX_SI_DER")},
        {"OCULTA_AUX_SI_IZQ_2",                      ALSO,   hide("AUX_SI_IZQ")},
        {"DELAY_CUARTO_CHARLIE_MUESTRA_RALA_2",      ALSO,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_MUESTRA_RALA")},

        // NO only on the right: it falls on the left YES.
        {"DUMMY_4",                   CALLED, nop()},
        {"TABLERO_GSTOP_CAE_SI_IZQ2", THEN,   stopAt("TABLERO", "CaeSiIzq2").hold(8)},
        {"LAPIZ_DUDA_4",              THEN,   nop().hold(50)},
        {"GSTOP_TABLERO_ESCENARY",    THEN,   stopClipAt("mcTablero.mcGraph.mcCaeSiIzq2", "Detiene").hold(5)},
        {"START_CARTOON_SORPRENDE_4", THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_4",      ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_RIGHT",   THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_RIGHT")},

        // NO only on the left: it falls on the right YES.
        {"DUMMY_9",                   CALLED, nop()},
        {"TABLERO_GSTOP_CAE_SI_DER2", THEN,   stopAt("TABLERO", "CaeSiDer2")},
        {"LAPIZ_DUDA_5",              THEN,   nop().hold(50)},
        {"GSTOP_TABLERO_ESCENARY_2",  THEN,   stopClipAt("mcTablero.mcGraph.mcCaeSiDer2", "Detiene2").hold(5)},
        {"START_CARTOON_SORPRENDE_5", THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_5",      ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_RIGHT_2", THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_RIGHT")},

        // Nothing has been corrected: it falls on the near YES.
        {"DUMMY_11",                    CALLED, nop()},
        {"TABLERO_GSTOP_CAE_SI_IZQ2_2", THEN,   stopAt("TABLERO", "CaeSiDer2")},
        {"LAPIZ_DUDA_6",                THEN,   nop().hold(50)},
        {"GSTOP_TABLERO_ESCENARY_10",   THEN,   stopClipAt("mcTablero.mcGraph.mcCaeSiDer2", "Detiene2").hold(5)},
        {"START_CARTOON_SORPRENDE_6",   THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_6",        ALSO,   lockFace("Asustado").hold(10)},
        {"DELAY_CAR_MIRANDO_RIGHT_10",  THEN,   queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_CAR_MIRANDO_RIGHT")},
    });
}

// The pencil said yes.
void attacked(Room& room) {
    room.flow("DELAY_CUARTO_CHARLIE_CAR_MIRANDO_LEFT", {
        {NOP,                                        START,             nop()},
        {"ADD_DESACTIVA_CHECKZONE_CHARLIE",          THEN,              setFlag("DESACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE",            ALSO,              show(muneco)},
        {"ORIENTA_LEFT",                             ALSO,              turn(LEFT, muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_BAJA_MUNECO",  ALSO,              play(muneco, "BajaMuneco").hold(10)},
        {"CAMINAR",                                  THEN,              walkToHero},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA1",      THEN,              play(muneco, "Abraza1")},
        {"OCULTA_CURRENT_CHARACTER",                 THEN,              hide(hero)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA2",      ALSO,              play(muneco, "Abraza2").hold(20)},
        {"REINICIA_JUEGO",                           THEN,              nop()},
        {"SCREEN_PERDISTE",                          THEN,              gameOver("Charlie2")},
        {"MUESTRA_ICON_CHARLIE",                     ALSO,              showClip("Main.Root.mcCuartoCharlie.mcIconCharlie")},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO", ALSO,              place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_RIGHT_3",                          ALSO,              turn(RIGHT, muneco)},
        {"OCULTA_MUNECO_CUARTO_CHARLIE",             ALSO,              hide(muneco)},
        {"LIBERA_EXPRESION",                         ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER",                ALSO,              show(hero)},
        {"A_CUARTO_CHARLIE",                         ALSO,              enter("CUARTO_CHARLIE", FRONT, "mcGuiaStartIzq")},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE",             ALSO,              setFlag("ACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_AUX_SI_DER",                       ALSO,              show("AUX_SI_DER")},
        {"MUESTRA_AUX_SI_IZQ",                       ALSO,              show("AUX_SI_IZQ")},
        {"MUESTRA_AUX_TABLERO",                      ALSO,              show("AUX_TABLERO")},
        {"TABLERO_GSTOP_NORMAL",                     ALSO,              stopAt("TABLERO", "Normal")},
        {"GSTOP_TABLERO_NORMAL_DER_2",               ALSO,              stopClipAt("mcTablero.mcGraph.mcValor2Der", "Normal")},
        {"GSTOP_TABLERO_NORMAL_IZQ_2",               ALSO,              stopClipAt("mcTablero.mcGraph.mcValor1Izq", "Normal")},
        {"DROP_COLOCO_NO_DER_2",                     ALSO,              dropFlag("COLOCO_NO_DER")},
        {"DROP_BORRO_SI_DER_2",                      ALSO,              dropFlag("BORRO_SI_DER")},
        {"DROP_COLOCO_NO_IZQ_2_2",                   ALSO,              dropFlag("COLOCO_NO_IZQ")},
        {"DROP_BORRO_SI_IZQ_2_2",                    ALSO,              dropFlag("BORRO_SI_IZQ")},
        {"REACTIVA_SONIDO",                          "SCREEN_PERDISTE", resumeMusic()},
    });
    room.flow("DELAY_CUARTO_CHARLIE_CAR_MIRANDO_RIGHT", {
        {NOP,                                          START,               nop()},
        {"ADD_DESACTIVA_CHECKZONE_CHARLIE",            THEN,                setFlag("DESACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_MUNECO_CUARTO_CHARLIE_2",            ALSO,                show(muneco)},
        {"ORIENTA_RIGHT",                              ALSO,                turn(RIGHT, muneco)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_BAJA_MUNECO_2",  ALSO,                play(muneco, "BajaMuneco").hold(10)},
        {"CAMINAR_2",                                  THEN,                walkToHero},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA1_2",      THEN,                play(muneco, "Abraza1")},
        {"OCULTA_CURRENT_CHARACTER_2",                 THEN,                hide(hero)},
        {"MUNECO_CUARTO_CHARLIE_GPLAY_ABRAZA2_2",      ALSO,                play(muneco, "Abraza2").hold(20)},
        {"REINICIA_JUEGO_2",                           THEN,                nop()},
        {"SCREEN_PERDISTE_2",                          THEN,                gameOver("Charlie2")},
        {"MUEVE_MUNECO_CUARTO_CHARLIE_START_MUNECO_2", ALSO,                place(muneco, "mcGuiaStartMuneco")},
        {"ORIENTA_RIGHT_2",                            ALSO,                turn(RIGHT, muneco)},
        {"OCULTA_MUNECO_CUARTO_CHARLIE_2",             ALSO,                hide(muneco)},
        {"LIBERA_EXPRESION_2",                         ALSO,                freeFace()},
        {"MUESTRA_CURRENT_CHARACTER_2",                ALSO,                show(hero)},
        {"A_CUARTO_CHARLIE_2",                         ALSO,                enter("CUARTO_CHARLIE", FRONT, "mcGuiaStartDer")},
        {"ADD_ACTIVA_CHECKZONE_CHARLIE_2",             ALSO,                setFlag("ACTIVA_CHECKZONE_CHARLIE")},
        {"MUESTRA_AUX_SI_DER",                         ALSO,                show("AUX_SI_DER")},
        {"MUESTRA_AUX_SI_IZQ",                         ALSO,                show("AUX_SI_IZQ")},
        {"MUESTRA_AUX_TABLERO",                        ALSO,                show("AUX_TABLERO")},
        {"TABLERO_GSTOP_NORMAL",                       ALSO,                stopAt("TABLERO", "Normal")},
        {"GSTOP_TABLERO_NORMAL_DER_2",                 ALSO,                stopClipAt("mcTablero.mcGraph.mcValor2Der", "Normal")},
        {"GSTOP_TABLERO_NORMAL_IZQ_2",                 ALSO,                stopClipAt("mcTablero.mcGraph.mcValor1Izq", "Normal")},
        {"DROP_COLOCO_NO_DER_2",                       ALSO,                dropFlag("COLOCO_NO_DER")},
        {"DROP_BORRO_SI_DER_2",                        ALSO,                dropFlag("BORRO_SI_DER")},
        {"DROP_COLOCO_NO_IZQ_2_2",                     ALSO,                dropFlag("COLOCO_NO_IZQ")},
        {"DROP_BORRO_SI_IZQ_2_2",                      ALSO,                dropFlag("BORRO_SI_IZQ")},
        {"REACTIVA_SONIDO_2",                          "SCREEN_PERDISTE_2", resumeMusic()},
    });
}

void leftWord(Room& room) {
    room.scenery("AUX_SI_IZQ", "mcAuxSiIzq");
    room.onDrop("BORRADOR", {
        {NOP,                           START,  nop()},
        {"DECIDE_COLOCO_NO_IZQ",        THEN,   when("HAVE@COLOCO_NO_IZQ", "MSJ_PANEL").when("HAVE@BORRO_SI_IZQ", "MSJ_PANEL_2").otherwise("CAMINAR_UTILIZA_LAPIZ_IZQ")},
        {"MSJ_PANEL_2",                 CALLED, remark("charlie.ya_esta_borrado")},
        {"MSJ_PANEL",                   CALLED, remark("charlie.ya_no_hace_falta")},
        {"CAMINAR_UTILIZA_LAPIZ_IZQ",   CALLED, walkTo("mcGuiaUtilizaLapizIzq", RIGHT)},
        {"GPLAY_TABLERO",               THEN,   playClip("mcTablero.mcGraph.mcValor1Izq", "BorraSiIzq")},
        {"CHAR_GSTOP_UTILIZA_BORRADOR", ALSO,   stopAt(hero, "UtilizaBorrador").hold(48)},
        {"ORIENTA_RIGHT",               THEN,   turn(RIGHT)},
        {"ADD_BORRO_SI_IZQ",            THEN,   setFlag("BORRO_SI_IZQ")},
    });
    room.onDrop("LAPIZ", {
        {NOP,                         START,  nop()},
        {"DECIDE_BORRO_SI_IZQ",       THEN,   when("HAVE@COLOCO_NO_IZQ", "MSJ_PANEL_2").when("HAVE@BORRO_SI_IZQ", "CAMINAR_UTILIZA_LAPIZ_IZQ").otherwise("DECIDE_BORRO_SI_DER")},
        {"MSJ_PANEL_2",               CALLED, remark("charlie.ya_no_hace_falta")},
        {"DECIDE_BORRO_SI_DER",       CALLED, when(rightBlank, "MSJ_PANEL").otherwise("DELAY_LAPIZ_TABLERO")},
        {"MSJ_PANEL",                 CALLED, remark("charlie.buena_idea_izquierda").margin(20)},
        {"DELAY_LAPIZ_TABLERO",       CALLED, queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO")},
        {"CAMINAR_UTILIZA_LAPIZ_IZQ", CALLED, walkTo("mcGuiaUtilizaLapizIzq", RIGHT)},
        {"GPLAY_TABLERO",             THEN,   playClip("mcTablero.mcGraph.mcValor1Izq", "V1IzqNo")},
        {"CHAR_GSTOP_UTILIZA_LAPIZ",  ALSO,   stopAt(hero, "UtilizaLapiz").hold(24)},
        {"ORIENTA_RIGHT",             THEN,   turn(RIGHT)},
        {"ADD_COLOCO_NO_IZQ",         THEN,   setFlag("COLOCO_NO_IZQ")},
        {"OCULTA_AUX_SI_IZQ",         ALSO,   hide("AUX_SI_IZQ")},
    });
}

void rightWord(Room& room) {
    room.scenery("AUX_SI_DER", "mcAuxSiDer");
    room.onDrop("LAPIZ", {
        {NOP,                         START,  nop()},
        {"DECIDE_BORRO_SI_DER",       THEN,   when("HAVE@COLOCO_NO_DER", "MSJ_PANEL_2").when("HAVE@BORRO_SI_DER", "CAMINAR_UTILIZA_LAPIZ_DER").otherwise("DECIDE_BORRO_SI_IZQ")},
        {"MSJ_PANEL_2",               CALLED, remark("charlie.ya_no_hace_falta")},
        {"DECIDE_BORRO_SI_IZQ",       CALLED, when(leftBlank, "MSJ_PANEL").otherwise("DELAY_LAPIZ_TABLERO")},
        {"MSJ_PANEL",                 CALLED, remark("charlie.buena_idea_derecha").margin(20)},
        {"DELAY_LAPIZ_TABLERO",       CALLED, queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO")},
        {"CAMINAR_UTILIZA_LAPIZ_DER", CALLED, walkTo("mcGuiaUtilizaLapizDer", LEFT)},
        {"GPLAY_TABLERO",             THEN,   playClip("mcTablero.mcGraph.mcValor2Der", "V2DerNo")},
        {"CHAR_GSTOP_UTILIZA_LAPIZ",  ALSO,   stopAt(hero, "UtilizaLapiz").hold(24)},
        {"ORIENTA_LEFT",              THEN,   turn(LEFT)},
        {"ADD_COLOCO_NO_DER",         THEN,   setFlag("COLOCO_NO_DER")},
        {"OCULTA_AUX_SI_DER",         ALSO,   hide("AUX_SI_DER")},
    });
    room.onDrop("BORRADOR", {
        {NOP,                           START,  nop()},
        {"DECIDE_COLOCO_NO_DER",        THEN,   when("HAVE@COLOCO_NO_DER", "MSJ_PANEL").when("HAVE@BORRO_SI_DER", "MSJ_PANEL_2").otherwise("CAMINAR_UTILIZA_LAPIZ_DER")},
        {"MSJ_PANEL_2",                 CALLED, remark("charlie.ya_esta_borrado")},
        {"MSJ_PANEL",                   CALLED, remark("charlie.ya_no_hace_falta")},
        {"CAMINAR_UTILIZA_LAPIZ_DER",   CALLED, walkTo("mcGuiaUtilizaLapizDer", LEFT)},
        {"GPLAY_TABLERO",               THEN,   playClip("mcTablero.mcGraph.mcValor2Der", "BorraSiDer")},
        {"CHAR_GSTOP_UTILIZA_BORRADOR", ALSO,   stopAt(hero, "UtilizaBorrador").hold(48)},
        {"ORIENTA_LEFT",                THEN,   turn(LEFT)},
        {"ADD_BORRO_SI_DER",            THEN,   setFlag("BORRO_SI_DER")},
    });
}

// Until Charlie is beaten he has to walk to the arrow, and may be caught on the way.
void sideExit(Room& room, std::string_view facing, std::string_view scene, std::string_view entry) {
    room.arrow(facing);
    room.onClick({
        {"DECIDE_DERROTO_CHARLIE",  START,                     when("HAVE@DERROTO_CHARLIE", "CAMINAR2").otherwise("CAMINAR")},
        {"CAMINAR",                 CALLED,                    walkToClicked(facing).with(&Task::Teleport, false)},
        {"CAMINAR2",                CALLED,                    walkToClicked(facing)},
        {"A_" + std::string(scene), anyOf("CAMINAR;CAMINAR2"), enter(scene, facing, entry)},
    });
}

// He doesn't mind which question it is.
void BuildDialogsCharlie(Room& room) {
    room.choice("DECISION_MUNECO_CUARTO_CHARLIE_1", {
        {"charlie.opcion_odias",    "PERDIO_1"},
        {"charlie.opcion_atacar",   "PERDIO_2"},
        {"charlie.opcion_vengarte", "PERDIO_3"},
    });
    room.dialogue("Normal", {
        {"PERDIO_1", hero, "", end().margin(40)},
        {"PERDIO_2", hero, "", end().margin(40)},
        {"PERDIO_3", hero, "", end().margin(40)},
    });
}

}  // namespace

void SF_CuartoCharlieTasks() {
    Room room("CUARTO_CHARLIE");
    room.scene().MultiCharacterSort = true;
    room.startKit({
        {NOP,                                   START, nop()},
        {"GANA_LAPIZ",                          THEN,  gain("LAPIZ")},
        {"GANA_BORRADOR",                       ALSO,  gain("BORRADOR")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_PIZZA",  ALSO,  show("FLECHA_ARRIBA_CUARTO_PIZZA")},
        {"OCULTA_PIZZA_CUARTO_PIZZA",           ALSO,  hide("PIZZA_CUARTO_PIZZA")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_PIZZA", ALSO,  show("FLECHA_DERECHA_CUARTO_PIZZA")},
        {"DELAY_INTRO",                         ALSO,  queueIntro("CUARTO_CHARLIE")},
    });
    room.sequences();
    wayToRala(room);
    entrance(room);
    caughtInTheRing(room);
    question(room);
    attacked(room);
    room.ground();
    room.hero();

    room.person(muneco, "mcMuneco")->AlwaysWalkable = true;
    room.scenery("TABLERO", "mcTablero");
    leftWord(room);
    rightWord(room);

    room.scenery("AUX_TABLERO", "mcAuxTablero");
    room.onDrop("LAPIZ", {
        {"DECIDE_BORRO_SI_DER", START,  when(rightBlank, "MSJ_PANEL").when(leftBlank, "MSJ_PANEL").otherwise("DELAY_LAPIZ_TABLERO")},
        {"DELAY_LAPIZ_TABLERO", CALLED, queue("DELAY_CUARTO_CHARLIE", "DELAY_CUARTO_CHARLIE_LAPIZ_TABLERO")},
        {"MSJ_PANEL",           CALLED, remark("charlie.buena_idea_derecha").margin(20)},
    });

    room.scenery("MUNECO_ESC", "mcMunecoEsc")->AlwaysWalkable = true;
    room.linkButton("BOTON_CHARLIE", "mcBotonCharlie")->AlwaysForward = true;

    sideExit(room, LEFT, "CUARTO_PREVIO_CHARLIE", "mcFlechaDerecha.mcTarget");
    sideExit(room, RIGHT, "CUARTO_DESPUES_CHARLIE", "mcFlechaIzquierda.mcTarget");
    room.arrow(FRONT);
    room.onClick({
        {"CAMINAR",     START, walkToClicked(FRONT)},
        {"DELAY_INTRO", THEN,  queueIntro("CUARTO_RALA")},
    });

    room.hideClips({"mcGuiaStartMuneco", "mcDangerZone", "mcGuiaColocaLapizIzq", "mcGuiaColocaLapizDer", "mcZonaB", "mcZonaA", "mcGuiaStartIzq", "mcGuiaStartDer", "mcGuiaUtilizaLapizDer", "mcGuiaUtilizaLapizIzq", "mcMunecoEsc", "mcFlechaAbajo", "mcIconCharlie"});
    room.frontToBack("RULE_AUX_SI_IZQ", {"AUX_SI_IZQ", "AUX_SI_DER", "AUX_TABLERO", "MUNECO_ESC", "TABLERO", "FLECHA_DERECHA_CUARTO_CHARLIE", "FLECHA_IZQUIERDA_CUARTO_CHARLIE"});
    BuildDialogsCharlie(room);
}
