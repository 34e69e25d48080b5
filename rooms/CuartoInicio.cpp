/*
 * Plays a long opening scene and then leaves a plain room with a thing to pick up and three ways
 * out. The intro flow moves the figures and the camera and twice hands over to a conversation by
 * its name; the lines of both conversations stand in a separate function, so a name must match in
 * the two places. The first conversation holds a choice that comes round again until the third
 * answer is taken. The arrows start hidden, and no step here shows them.
 */
#include "roomkit/Room.h"

// The first hall: the villain's greeting, a plunger, and the ways to three rooms.

namespace {

void villainIntroduction(Room& room) {
    // SALUDO_SNOUTIX_1 and DIALOGO_SNOUTIX_1 are names of dialogue lines, and the steps after each
    // talk wait for its end. The first talk closes with the line about the screen, which is why
    // the zoom and mcGallinaScreen come right after it. ESPERA hangs on A_CUARTO_INICIO by name,
    // so its hold counts from the entry and not from the last ALSO step. The final step queues the
    // way on to CUARTO_DORMITORIO.
    room.flow("DELAY_CUARTO_INICIO_INTRO", {
        {"INICIO",             START,             nop()},
        {"A_CUARTO_INICIO",    THEN,              enter("CUARTO_INICIO")},
        {"ACTIVA_TOBAL",       ALSO,              activate("mcTobal")},
        {"TOBAL_A_ESCENA",     ALSO,              bringToScene("mcTobal", "CUARTO_INICIO")},
        {"MUEVE_TOBAL_START",  ALSO,              place(hero, "mcGuiaStart")},
        {"EXPRESION_ASUSTADO", ALSO,              lockFace("Asustado")},
        {"ORIENTA_LEFT",       ALSO,              turn(LEFT)},
        {"MUESTRA_INVENTARIO", ALSO,              showInventory()},
        {"ESPERA",             "A_CUARTO_INICIO", nop().hold(6)},

        {"CALLA_FONDO",           THEN, Deed(SOUND, STOP).with(&Task::SoundName, "fondo_celda")},
        {"SNOUTIX_GPLAY_APARECE", ALSO, play("SNOUTIX", "Aparece")},
        {"SNOUTIX_GSTOP_SNOUTIX", THEN, stopAt("SNOUTIX", "Snoutix")},
        {"MUSICA_SNOUTIX",        ALSO, music("snoutix_music").hold(8)},
        {"SALUDO_SNOUTIX_1",      THEN, talk("SALUDO_SNOUTIX_1").hold(5)},

        {"SNOUTIX_GSTOP_GALLINA",   THEN, stopAt("SNOUTIX", "Gallina").hold(10)},
        {"OCULTA_INVENTARIO",       THEN, hideInventory()},
        {"ZOOM_GALLINA",            ALSO, zoomTo("mcZoom", 30)},
        {"MUESTRA_GALLINA",         THEN, showClip("mcGallinaScreen")},
        {"START_MAULLA",            ALSO, sound("maulla")},
        {"GALLINA_AL_FRENTE",       ALSO, bringClipToFront("mcGallinaScreen").hold(30)},
        {"OCULTA_GALLINA",          THEN, hideClip("mcGallinaScreen")},
        {"ZOOM_RESET",              THEN, zoomBack(30)},
        {"SNOUTIX_GSTOP_SNOUTIX_2", THEN, stopAt("SNOUTIX", "Snoutix")},
        {"MUESTRA_INVENTARIO_2",    THEN, showInventory()},
        {"DIALOGO_SNOUTIX_1",       ALSO, talk("DIALOGO_SNOUTIX_1").hold(5)},

        {"SNOUTIX_GPLAY_APARECE_2", THEN, play("SNOUTIX", "Aparece")},
        {"SNOUTIX_GSTOP_NORMAL",    THEN, stopAt("SNOUTIX", "Normal").hold(7)},
        {"ORIENTA_FRONT",           THEN, turn(FRONT)},
        {"PIDE_AYUDA",              ALSO, remark("inicio.ayuda").margin(60).at(20, 20).unhurried()},
        {"LIBERA_EXPRESION",        THEN, freeFace()},
        {"SALTA_INTRO",             ALSO, queue("DELAY_CUARTO_DORMITORIO", SKIP_INTRO)},
    });
}

void InitDialogsInicio(Room& room) {
    constexpr std::string_view doll = "SNOUTIX";
    room.dialogue("Asustado", {
        {"SALUDO_SNOUTIX_1", doll, "inicio.saludo", next("DECISION_INTRO_SNOUTIX")},
    });
    // The second column names the line with which an answer goes on, so these three keys must
    // exist in the dialogue below.
    room.choice("DECISION_INTRO_SNOUTIX", {
        {"inicio.opcion_1", "OPCION_1"},
        {"inicio.opcion_2", "OPCION_2"},
        {"inicio.opcion_3", "OPCION_3"},
    });
    // A bare next() goes to the row below, so the order of rows is the order of speech and a row
    // put in between becomes part of the talk. OPCION_1 runs to OPCION_1_2, whose lastChoice()
    // offers the three answers again; OPCION_2 does the same. OPCION_3 runs down to OPCION_3_9,
    // where end() gives control back to the intro flow. The rows from DIALOGO_SNOUTIX_1 on are the
    // second talk, reached by its name.
    room.dialogue("Asustado", {
        {"OPCION_1",            hero, "",                        next()},
        {"OPCION_1_2",          doll, "inicio.no_es_broma",      lastChoice()},
        {"OPCION_2",            hero, "",                        next().margin(120).at(-10, 60)},
        {"OPCION_2_2",          doll, "inicio.apuesta_corbatin", lastChoice().faces("Asombrado", "Asustado")},
        {"OPCION_3",            hero, "",                        next()},
        {"OPCION_3_2",          doll, "inicio.soy_snoutix",      next()},
        {"OPCION_3_3",          doll, "inicio.te_he_visto",      next()},
        {"OPCION_3_4",          doll, "inicio.miedo_de_verdad",  next()},
        {"OPCION_3_5",          doll, "inicio.laberinto",        next()},
        {"OPCION_3_6",          hero, "inicio.no_jugare",        next().margin(150).faces("Normal", "Normal")},
        {"OPCION_3_7",          doll, "inicio.apuesto_mascota",  next()},
        {"OPCION_3_8",          hero, "inicio.rala",             next()},
        {"OPCION_3_9",          doll, "inicio.mira_pantalla",    end()},
        {"DIALOGO_SNOUTIX_1",   hero, "inicio.sueltala",         next()},
        {"DIALOGO_SNOUTIX_1_2", doll, "inicio.te_espera",        next()},
        {"DIALOGO_SNOUTIX_1_3", doll, "inicio.elige",            end()},
    });
}

}  // namespace

void SF_CuartoInicioTasks() {
    Room room("CUARTO_INICIO");
    room.startKit({
        {NOP,               START, nop()},
        {"GANA_MAPA",       THEN,  gain("MAPA")},
        {"GANA_MAZO",       ALSO,  gain("MAZO")},
        {"SIN_VISIBILIDAD", ALSO,  Deed(VISIBILITY, DISABLED)},
        {"GUIA_AL_FRENTE",  ALSO,  bringClipToFront("mcGuiaPrueba")},
        {"CAMINAR",         ALSO,  walkTo("mcGuiaStart", RIGHT)},
    });
    room.sequences();
    villainIntroduction(room);
    room.ground();
    room.hero();

    room.scenery("SNOUTIX", "mcSnoutix")->PanelAligment = "MID;LEFT";

    room.thing("CHUPON", "mcChupon");
    room.pickUp(RIGHT, "AgachaPerfil", "inicio.chupon");
    // The rope is used up, but the plunger stays the same item CHUPON with a new picture and
    // caption. What tells the two states apart for other steps is the flag PUSE_CUERDA_CHUPON.
    room.onDrop("SOGA", {
        {NOP,                      START_INV, nop()},
        {"PIERDE_SOGA",            THEN,      lose("SOGA")},
        {"CHUPON_CUERDA",          ALSO,      picture("CHUPON", "Cuerda")},
        {"CAMBIA_INFO",            ALSO,      caption("CHUPON", "inicio.chupon_soga")},
        {"ADD_PUSE_CUERDA_CHUPON", ALSO,      setFlag("PUSE_CUERDA_CHUPON")},
    });

    room.linkButton("BOTON_TOBAL_INICIO", "mcBotonTobalInicio")->AlwaysForward = true;

    room.arrow(RIGHT);
    // Written out by hand where the other two ways use exit: walk to the arrow, mark the room on
    // the map, then enter it beside its left arrow, still facing right.
    room.onClick({
        {"CAMINAR",                START, walkToClicked(RIGHT)},
        {"SHOW_MAP_CUARTO_ZUZI",   THEN,  markOnMap("CUARTO_ZUZI")},
        {"SHOW_MAP_CUARTO_ZUZI_2", ALSO,  markOnMap("CUARTO_ZUZI")},
        {"A_CUARTO_ZUZI",          ALSO,  enter("CUARTO_ZUZI", RIGHT, "mcFlechaIzquierda.mcTarget")},
    });
    room.exit(BACK, "CUARTO_PREVIO_YANDERE", {.onMap = true});
    room.exit(FRONT, "CUARTO_PAPA", {.onMap = true});

    // The ways open once the villain has gone.
    room.hideClips({"mcFlechaDerecha", "mcFlechaAbajo", "mcFlechaArriba", "mcGuiaStart", "mcGallinaScreen", "mcZoom"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_INICIO", {"FLECHA_DERECHA_CUARTO_INICIO", "SNOUTIX"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_INICIO", {"FLECHA_DERECHA_CUARTO_INICIO"});
    InitDialogsInicio(room);
}
