/*
 * Runs the two things the hero can do at the hole, looking and shooting, both of which cut over to
 * CUARTO_MONO and back. A click shows the monkey from this side, and dropping the loaded BALLESTA
 * plays the shot and the pull on the rope. The shot uses up the flag PUSE_CHUPON_SOGA_BALLESTA and
 * sets DESACTIVAMOS_MONO, which CUARTO_MONO reads to decide whether the monkey attacks and whether
 * his head can be taken.
 */
#include "roomkit/Room.h"

// The gap behind the winter garden. Through a hole in the boards one sees the monkey's back, and can shoot at
// it.

void SF_CuartoMonoEspaldaTasks() {
    // This item is registered by CUARTO_MONO; the string must stay the same in both rooms, or the
    // steps here no longer reach him.
    constexpr std::string_view monkey = "MONO_CUARTO_MONO";
    Room room("CUARTO_MONO_ESPALDA");
    // The kit gives the three items but not PUSE_CHUPON_SOGA_BALLESTA, so a drop of the BALLESTA
    // still gets the empty remark until that flag is set.
    room.startKit({
        {NOP,             START, nop()},
        {"GANA_SOGA",     THEN,  gain("SOGA")},
        {"GANA_CHUPON",   ALSO,  gain("CHUPON")},
        {"GANA_BALLESTA", ALSO,  gain("BALLESTA")},
    });
    room.sequences();
    room.ground();
    room.hero();

    room.thing("AUX_TOBAL", "mcAuxTobal");
    // Input is locked to FLECHA_SALIR_HUECO_MONO before the scene changes, so that arrow is the
    // way back and its own flow frees input. The hero is hidden because CUARTO_MONO is only being
    // looked into here. Looking is enough to mark the room on the map and reveal the monkey's icon
    // here and in CUARTO_PAPA.
    room.onClick({
        {"CAMINAR_MIRA_HUECO",              START, walkTo("mcGuiaMiraHueco", LEFT)},
        {"SHOW_MAP_CUARTO_MONO",            THEN,  markOnMap("CUARTO_MONO")},
        {"SOLO_FLECHA",                     ALSO,  lockInput().with(&Task::EnabledMenuItems, "FLECHA_SALIR_HUECO_MONO")},
        {NOP,                               THEN,  nop()},
        {"MUESTRA_FLECHA_SALIR_HUECO_MONO", THEN,  show("FLECHA_SALIR_HUECO_MONO")},
        {"HUECO_MONO_GSTOP_MIRA",           ALSO,  stopAt("HUECO_MONO", "Mira")},
        {"A_CUARTO_MONO",                   ALSO,  enter("CUARTO_MONO")},
        {"MUESTRA_ICON_MONO",               ALSO,  showClip("Main.Root.mcCuartoMonoEspalda.mcIconMono")},
        {"MUESTRA_ICON_MONO_2",             ALSO,  showClip("Main.Root.mcCuartoPapa.mcIconMono")},
        {"OCULTA_CURRENT_CHARACTER",        ALSO,  hide(hero)},
    });
    // The shot cuts between the two rooms: fire here, hit there, pull here, fall there, remark
    // here. Each side is masked to its window while it is seen through the hole, and unmasked
    // after its part. Steps that name another step as their link wait for that one rather than for
    // the line above: JalaCuerda follows the placing of the hero, and the second monkey mask
    // follows the second entry. DESACTIVAMOS_MONO is set only after the monkey stands at Triste,
    // together with the cross on the map and the BATERIA.
    room.onDrop("BALLESTA", {
        {"DECIDE_BALLESTA_CARGADA", START,  when("HAVE@PUSE_CHUPON_SOGA_BALLESTA", "CAMINAR_TIRAR_CUERDA").otherwise("COMENTA_VACIA")},
        {"COMENTA_VACIA",           CALLED, remark("mono_espalda.ballesta_vacia")},

        // The shot
        {"CAMINAR_TIRAR_CUERDA",     CALLED, walkTo("mcGuiaTiraBallesta", LEFT)},
        {"SHOW_MAP_CUARTO_MONO",     THEN,   markOnMap("CUARTO_MONO")},
        {"CHAR_GSTOP_TIRA_BALLESTA", ALSO,   stopAt(hero, "TiraBallesta").hold(30)},
        {"A_CUARTO_MONO",            THEN,   enter("CUARTO_MONO", RIGHT).hold(30)},
        {"ACTIVA_MONO_MASK",         ALSO,   mask("mcMono", "mcMaskVentana")},
        {"OCULTA_CURRENT_CHARACTER", ALSO,   hide(hero)},
        {"MUESTRA_MONO",             ALSO,   show(monkey)},
        {"MONO_GPLAY_RECIBE_CHUPON", THEN,   play(monkey, "RecibeChupon")},

        // He pulls the rope.
        {"BALLESTA_NORMAL",                      THEN,                       picture("BALLESTA", "Normal")},
        {"CAMBIA_INFO",                          ALSO,                       caption("BALLESTA", "enfermera.ballesta")},
        {"DROP_PUSE_CHUPON_SOGA_BALLESTA",       ALSO,                       dropFlag("PUSE_CHUPON_SOGA_BALLESTA")},
        {"A_CUARTO_MONO_ESPALDA",                ALSO,                       enter("CUARTO_MONO_ESPALDA", LEFT).hold(20)},
        {"MUEVE_TOBAL_TIRAR_CUERDA",             ALSO,                       place("TOBAL_CUARTO_MONO_ESPALDA", "mcGuiaTirarCuerda")},
        {"ACTIVA_TOBAL_MASK",                    ALSO,                       mask("mcTobal", "mcMaskVentanaEspalda")},
        {"CHAR_GPLAY_JALA_CUERDA",               "MUEVE_TOBAL_TIRAR_CUERDA", play(hero, "JalaCuerda")},
        {"DESACTIVA_TOBAL_MASK",                 THEN,                       unmask("mcTobal")},
        {"A_CUARTO_MONO_2",                      THEN,                       enter("CUARTO_MONO", RIGHT).hold(20)},
        {"OCULTA_CURRENT_CHARACTER_2",           ALSO,                       hide(hero)},
        {"ACTIVA_MONO_MASK_2",                   "A_CUARTO_MONO_2",          mask("mcMono", "mcMaskVentana")},
        {"MONO_GPLAY_JALADO",                    THEN,                       play(monkey, "Jalado")},
        {"MONO_GSTOP_TRISTE",                    THEN,                       stopAt(monkey, "Triste").hold(30)},
        {"ADD_DESACTIVAMOS_MONO",                THEN,                       setFlag("DESACTIVAMOS_MONO")},
        {"SHOW_X_CUARTO_MONO",                   ALSO,                       crossOnMap("CUARTO_MONO")},
        {"DESACTIVA_MONO_MASK",                  ALSO,                       unmask("mcMono")},
        {"GANA_BATERIA",                         ALSO,                       gain("BATERIA")},
        {"APAGA_REFLEJO",                        ALSO,                       hideClip("Main.Root.mcCuartoMonoEspalda.mcReflejo.mcLuces")},
        {"A_CUARTO_MONO_ESPALDA_2",              THEN,                       enter("CUARTO_MONO_ESPALDA", LEFT).hold(20)},
        {"COMENTA_APAGADO",                      THEN,                       remark("mono_espalda.mono_apagado")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_MONO", THEN,                       show("FLECHA_IZQUIERDA_CUARTO_MONO")},
    });
    // The CHUPON on its own gets a remark and stays in the inventory; no flag changes.
    room.onDrop("CHUPON", {{"COMENTA_ALCANCE", START, remark("mono_espalda.mas_alcance")}});

    room.linkButton("BOTON_MONO_ESPALDA", "mcBotonMonoEspalda");
    room.exit(FRONT, "CUARTO_DESPUES_FOXY", {.onMap = true});
    room.exit(BACK, "CUARTO_DESPUES_ZUZI");

    // The guides are positions for walkTo and place, so they are needed though never seen.
    // mcIconMono stays hidden until a look through the hole or a lost game in CUARTO_MONO shows
    // it.
    room.hideClips({"mcMaskCuartoEspalda", "mcMaskVentanaEspalda", "mcGuiaTobalPuerta", "mcGuiaGuiaInicioTobal",
                    "mcGuiaTirarCuerda", "mcGuiaTiraBallesta", "mcGuiaMiraHueco", "mcIconMono"});
}
