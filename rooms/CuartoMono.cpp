/*
 * Registers the items, flows and exits of CUARTO_MONO, with the flag DESACTIVAMOS_MONO splitting
 * the room into two states. Without the flag, the intro leads to a lost game and a reset; with it,
 * the intro ends after the entrance, and a click on the monkey yields CABEZA_INVENTARIO. The flag
 * is set by the flows of CUARTO_MONO_ESPALDA, which also animate this room's items, so item and
 * clip names here are shared with that room.
 */
#include "roomkit/Room.h"

// The winter garden. A robot monkey pots whoever comes in by the door, until he is switched off from behind.

void SF_CuartoMonoTasks() {
    // The item name, for calls such as hide, turn and place; walkTo and bringToScene are given the
    // clip name mcMono instead.
    constexpr std::string_view monkey = "MONO_CUARTO_MONO";
    Room room("CUARTO_MONO");
    room.startKit();
    room.sequences();
    // The attack swaps the walking monkey for the separate item MONO_ATAQUE. The steps after the
    // game-over screen restore things for another try: previous scene, normal face, MONO_ATAQUE
    // hidden, monkey shown and back at mcGuiaInicioMono.
    room.flow("DELAY_CUARTO_MONO_INTRO", {
        {"ENTRA",                    START, launch()},
        {"A_CUARTO_MONO",            THEN,  enter("CUARTO_MONO", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"DECIDE_DESACTIVAMOS_MONO", ALSO,  when("DONTHAVE@DESACTIVAMOS_MONO", "ATACA").otherwise(NADA)},

        {"ATACA",                           CALLED,            launch()},
        {"REUBICA_MONO",                    THEN,              bringToScene("mcMono", "CUARTO_MONO")},
        {"EXPRESION_ASUSTADO",              ALSO,              look("Asustado")},
        {"CAMINAR_MONO_ENTRADA",            ALSO,              walkTo("mcGuiaTobalEntrada", LEFT, "mcMono")},
        {"OCULTA_MONO",                     THEN,              hide(monkey)},
        {"OCULTA_INVENTARIO",               THEN,              hideInventory()},
        {"MUESTRA_MONO_ATAQUE",             THEN,              show("MONO_ATAQUE")},
        {"MONO_ATAQUE_GPLAY_ATAQUE",        ALSO,              play("MONO_ATAQUE", "Ataque")},
        {"MONO_ATAQUE_GSTOP_NORMAL",        THEN,              stopAt("MONO_ATAQUE", "Normal")},
        {"REINICIA_JUEGO",                  THEN,              nop()},
        {"SCREEN_PERDISTE",                 THEN,              gameOver("Mono")},
        {"MUESTRA_ICON_MONO",               ALSO,              showClip("Main.Root.mcCuartoMonoEspalda.mcIconMono")},
        {"MUESTRA_ICON_MONO_2",             ALSO,              showClip("Main.Root.mcCuartoPapa.mcIconMono")},
        {"EXPRESION_NORMAL",                ALSO,              look("Normal")},
        {"A_ESCENA_PREVIA",                 ALSO,              Deed(SCENE, PREVIOUS_SCENE).with(&Task::MovieName, "mcGuiaStart").with(&Task::Position, FRONT)},
        {"MUEVE_TOBAL_CUARTO_MONO_ESPALDA", ALSO,              place("TOBAL_CUARTO_MONO_ESPALDA", "mcGuiaGuiaInicioTobal")},
        {"OCULTA_MONO_ATAQUE",              ALSO,              hide("MONO_ATAQUE")},
        {"MUESTRA_MONO",                    ALSO,              show(monkey)},
        {"ORIENTA_MONO_LEFT",               ALSO,              turn(LEFT, monkey)},
        {"REACTIVA_SONIDO",                 "SCREEN_PERDISTE", resumeMusic()},
        {"MUEVE_MONO_INICIO",               THEN,              place(monkey, "mcGuiaInicioMono")},
    });
    room.ground();

    room.thing(monkey, "mcMono");
    // With the flag unset the click does nothing. Taking the head also hides his reflection in the
    // room behind, which would otherwise still show him.
    room.onClick({
        {"DECIDE_DESACTIVAMOS_MONO", START,  when("HAVE@DESACTIVAMOS_MONO", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                  CALLED, nop()},
        {"CAMINAR",                  THEN,   walkToClicked(RIGHT)},
        {"ESTIRA_PERFIL",            THEN,   stopAt(hero, "EstiraManoPerfil").hold(20)},
        {"OCULTA_MONO",              THEN,   hide(monkey)},
        {"GANA_CABEZA_INVENTARIO",   ALSO,   gain("CABEZA_INVENTARIO")},
        {"CHAR_RIGHT",               ALSO,   turn(RIGHT)},
        {"OCULTA_REFLEJO",           ALSO,   hideClip("Main.Root.mcCuartoMonoEspalda.mcReflejo")},
    });

    room.hero();
    room.scenery("MONO_ATAQUE", "mcMonoAtaque");

    room.thing("BATERIA", "mcBateria", "mono.bateria");
    room.onClick();

    room.scenery("HUECO_MONO", "mcHuecoMono");

    room.thing("FLECHA_SALIR_HUECO_MONO", "mcFlechaDerecha2D");
    // Ends the look through the hole begun in CUARTO_MONO_ESPALDA. That flow left this arrow as
    // the one enabled item, so the click must free input again.
    room.onClick({
        {NOP,                              START, nop()},
        {"MOUSE_ENABLED",                  THEN,  freeInput()},
        {"OCULTA_FLECHA_SALIR_HUECO_MONO", ALSO,  hide("FLECHA_SALIR_HUECO_MONO")},
        {"A_CUARTO_MONO_ESPALDA",          ALSO,  enter("CUARTO_MONO_ESPALDA")},
        {"HUECO_MONO_GSTOP_NORMAL",        ALSO,  stopAt("HUECO_MONO", "Normal")},
    });

    room.linkButton("BOTON_MONO", "mcBotonMono");
    room.exit(LEFT, "CUARTO_PAPA");

    // Hidden clips still serve as positions and masks. The left arrow is hidden too, until the
    // shot from behind shows FLECHA_IZQUIERDA_CUARTO_MONO.
    room.hideClips({"mcMaskVentana", "mcMaskMonoPuerta", "mcGuiaTobalEntrada", "mcGuiaInicioMono", "mcFlechaIzquierda", "mcFlechaDerecha2D"});
}
