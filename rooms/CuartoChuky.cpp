/*
 * Sets up a bedroom with two dangers: a doll that attacks when her grenade is taken, and a chase
 * against a countdown. Two flags steer the clicks: TRAJO_GORDO makes the bed a way out by jumping,
 * and CAMBIO_ESCENA turns the left arrow into a flight with the zombie behind. The chase ends in
 * the catch, the jump or the flight, and the last two queue the same entry flow of CUARTO_JAULA.
 * The jump also sets DERROTO_CHUKY, which the intro and the grenade read later.
 */
#include "roomkit/Room.h"

// The nursery, the great chase's second room. A doll guards a grenade in her sleep. Who jumps over her bed with the fat
// zombie behind him is rid of her.

namespace {

// Item names, as show, hide, turn, place and play take them. Walks, masks and bringToScene go by
// the clip instead, mcGordo for this one.
constexpr std::string_view fatOne = "GORDO_CUARTO_CHUKY";
constexpr std::string_view doll = "CHUKY_CUARTO_CHUKY";
constexpr std::string_view bed = "CAMA_CHUKY";

void chase(Room& room) {
    // Lets both in, the hero at mcGuiaSaltaTobal and the zombie at his start guide. The right and
    // down arrows are taken away, which leaves him the bed and the left arrow, and CAMBIO_ESCENA
    // changes what that arrow does. The timer's flag waits for A_CUARTO_CHUKY by name, so the
    // count doesn't begin before the hero has entered.
    room.flow("DELAY_CUARTO_CHUKY_ENTRA_GORDO", {
        {NOP,                                  START,            nop()},
        {"MUESTRA_CURRENT_CHARACTER",          THEN,             show(hero)},
        {"OCULTA_FLECHA_DERECHA_CUARTO_CHUKY", ALSO,             hide("FLECHA_DERECHA_CUARTO_CHUKY")},
        {"OCULTA_FLECHA_ABAJO_CUARTO_CHUKY",   ALSO,             hide("FLECHA_ABAJO_CUARTO_CHUKY")},
        {"A_CUARTO_CHUKY",                     ALSO,             enter("CUARTO_CHUKY", LEFT, "mcGuiaSaltaTobal")},
        {"REUBICA_GORDO",                      ALSO,             bringToScene("mcGordo", "CUARTO_CHUKY")},
        {"MUESTRA_GORDO_CUARTO_CHUKY",         ALSO,             show(fatOne)},
        {"MUEVE_GORDO_START",                  ALSO,             place(fatOne, "mcGuiaStartGordo")},
        {"ORIENTA_LEFT",                       ALSO,             turn(LEFT, fatOne)},
        {"ADD_CAMBIO_ESCENA",                  ALSO,             setFlag("CAMBIO_ESCENA")},
        {"CAMA_CHUKY_GSTOP_PERSECUCION",       ALSO,             stopAt(bed, "Persecucion")},
        {"ADD_ACTIVA_TIMER_CHUKY",             "A_CUARTO_CHUKY", setFlag("ACTIVA_TIMER_CHUKY")},
        {"START_VOZ_GORDO",                    ALSO,             sound("voz_gordo")},
    });
    // Both chase flags are dropped at the start, so a click on the bed or the left arrow no longer
    // takes the chase's branch. From zone 1 or 2 he is first walked to that zone's guide;
    // elsewhere DUMMY_NADA stands in, and CAMINAR waits for whichever of the three ran. After
    // REINICIA_JUEGO the rows bring back the arrows, one of them in CUARTO_GORDO, the music of two
    // rooms, the zombie's place and the hero at mcGuiaStart. The sound waits for SCREEN_PERDISTE
    // by name.
    room.flow("DELAY_ATRAPA_CHUKY", {
        {NOP,                                      START,                                                       nop()},
        {"DROP_TRAJO_GORDO",                       THEN,                                                        dropFlag("TRAJO_GORDO")},
        {"DROP_CAMBIO_ESCENA",                     ALSO,                                                        dropFlag("CAMBIO_ESCENA")},
        {"CAMA_CHUKY_GSTOP_NORMAL",                ALSO,                                                        stopAt(bed, "Normal")},
        {"ORIENTA_RIGHT",                          ALSO,                                                        turn(RIGHT)},
        {"EXPRESION_ASUSTADO",                     ALSO,                                                        lockFace("Asustado")},
        {"START_CARTOON_SORPRENDE",                ALSO,                                                        sound("cartoon_sorprende")},
        {"ACTIVA_GORDO_MASK",                      ALSO,                                                        mask("mcGordo", "mcMask")},
        {"DECIDE_CHUKY_ZONA1",                     ALSO,                                                        when("HIT_CHAR@mcChukyZona1", "CAMINAR_CHUKY_ZONA1").when("HIT_CHAR@mcChukyZona2", "CAMINAR_CHUKY_ZONA2").otherwise("DUMMY_NADA")},
        {"CAMINAR_CHUKY_ZONA1",                    CALLED,                                                      walkTo("mcGuiaChukyZona1", RIGHT)},
        {"CAMINAR_CHUKY_ZONA2",                    CALLED,                                                      walkTo("mcGuiaChukyZona2", RIGHT)},
        {"DUMMY_NADA",                             CALLED,                                                      nop()},
        {"CAMINAR",                                anyOf("CAMINAR_CHUKY_ZONA1;CAMINAR_CHUKY_ZONA2;DUMMY_NADA"), walkUpTo("mcTobal", "mcGuiaAtacaGordo", "mcGordo")},
        {"DESACTIVA_GORDO_MASK",                   THEN,                                                        unmask("mcGordo").hold(7)},
        {"OCULTA_CURRENT_CHARACTER",               THEN,                                                        hide(hero)},
        {"GORDO_CUARTO_CHUKY_GSTOP_LEVANTA_TOBAL", ALSO,                                                        stopAt(fatOne, "LevantaTobal")},
        {"EXPRESION_ASUSTADO_2",                   ALSO,                                                        lockFace("Asustado", fatOne).hold(30)},

        {"REINICIA_JUEGO",                        THEN,              nop()},
        {"MUESTRA_ICON_CHUKY",                    THEN,              showClip("Main.Root.mcCuartoChuky.mcIconChuky")},
        {"SCREEN_PERDISTE",                       ALSO,              gameOver("Gordo2")},
        {"MUSICA_CHUKY",                          ALSO,              musicIn("CUARTO_CHUKY", "fondo_celda")},
        {"MUSICA_JAULA",                          ALSO,              musicIn("CUARTO_JAULA", "fondo_celda")},
        {"MOUSE_ENABLED",                         ALSO,              freeInput()},
        {"LIBERA_EXPRESION",                      ALSO,              freeFace()},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_CHUKY",   ALSO,              show("FLECHA_DERECHA_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_CHUKY",     ALSO,              show("FLECHA_ABAJO_CUARTO_CHUKY")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_GORDO", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_GORDO")},
        {"MUESTRA_CURRENT_CHARACTER",             ALSO,              show(hero)},
        {"ORIENTA_LEFT",                          ALSO,              turn(LEFT, fatOne)},
        {"MUEVE_GORDO_START",                     ALSO,              place(fatOne, "mcGuiaStartGordo")},
        {"REUBICA_GORDO",                         ALSO,              bringToScene("mcGordo", "CUARTO_CHUKY")},
        {"A_CUARTO_CHUKY",                        ALSO,              enter("CUARTO_CHUKY", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                       "SCREEN_PERDISTE", resumeMusic()},
    });
    // Entering the chase sets ACTIVA_TIMER_CHUKY; the jump and the flight set
    // DESACTIVA_TIMER_CHUKY as they begin. If neither comes in time, the catch above runs.
    room.countdown("TIMER_CHUKY", 3, "DELAY_ATRAPA_CHUKY");
    // The timer is switched off first, so that the catch doesn't break into the jump. The bed's
    // own clip plays the leap, which is why the hero is hidden meanwhile. The zombie walks to the
    // bed during it and is hidden once both the walk and SaltaTobal are over, whichever takes
    // longer. Then the hero is put at mcGuiaCaeTobal, waits 7 frames and walks out to the left.
    // DERROTO_CHUKY is set when that walk is done, and from then on the intro shows the bed at
    // BajaGordo2.
    room.flow("DELAY_CUARTO_CHUKY_DERROTA_CHUKY", {
        {NOP,                                    START,                                  nop()},
        {"ADD_DESACTIVA_TIMER_CHUKY",            THEN,                                   setFlag("DESACTIVA_TIMER_CHUKY")},
        {"OCULTA_CURRENT_CHARACTER",             ALSO,                                   hide(hero)},
        {"CAMA_CHUKY_GPLAY_SALTA_TOBAL",         ALSO,                                   play(bed, "SaltaTobal")},
        {"ACTIVA_GORDO_MASK",                    ALSO,                                   mask("mcGordo", "mcMask")},
        {"CAMINAR",                              ALSO,                                   walkTo("mcGuiaSaltaTobal", LEFT, "mcGordo")},
        {"DESACTIVA_GORDO_MASK",                 THEN,                                   unmask("mcGordo")},
        {"OCULTA_GORDO_CUARTO_CHUKY",            "CAMINAR;CAMA_CHUKY_GPLAY_SALTA_TOBAL", hide(fatOne)},
        {"CAMA_CHUKY_GPLAY_BAJA_TOBAL",          ALSO,                                   play(bed, "BajaTobal")},
        {"CAMA_CHUKY_GSTOP_BAJA_TOBAL2",         THEN,                                   stopAt(bed, "BajaTobal2")},
        {"MUESTRA_CURRENT_CHARACTER",            ALSO,                                   show(hero)},
        {"MUEVE_TOBAL_CAE_TOBAL",                ALSO,                                   place(hero, "mcGuiaCaeTobal").hold(7)},
        {"DUMMY_2",                              THEN,                                   nop()},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_CHUKY", THEN,                                   hide("FLECHA_IZQUIERDA_CUARTO_CHUKY")},
        {"ACTIVA_TOBAL_MASK",                    ALSO,                                   mask("mcTobal", "mcMask")},
        {"CAMINAR_SALE_TOBAL",                   ALSO,                                   walkTo("mcGuiaSaleTobal", LEFT)},
        {"DESACTIVA_TOBAL_MASK",                 THEN,                                   unmask("mcTobal")},
        {"ADD_DERROTO_CHUKY",                    ALSO,                                   setFlag("DERROTO_CHUKY")},
        {"DELAY_ENTRA_TOBAL_GORDO",              ALSO,                                   queue("DELAY_CUARTO_JAULA", "DELAY_CUARTO_JAULA_ENTRA_TOBAL_GORDO")},
    });
}

void dollWakes(Room& room) {
    // Queued when he takes the grenade and she is not beaten yet. She first climbs out as part of
    // the bed's clip; then the bed goes to Normal2 and her own clip appears at mcGuiaStartChuky.
    // After the game over the theft is undone: GRANADA leaves the inventory, OBJETO_CHUKY is back
    // in its place, the doll is hidden and the bed is at Normal, so he can try again.
    room.flow("DELAY_CUARTO_CHUKY_ATACA_CHUKY", {
        {"CAMA_CHUKY_GPLAY_SALE_CHUKY", START, play(bed, "SaleChuky")},
        {"CAMA_CHUKY_GSTOP_NORMAL2",    THEN,  stopAt(bed, "Normal2")},
        {"REUBICA_CHUKY",               ALSO,  bringToScene("mcChuky", "CUARTO_CHUKY")},
        {"MUESTRA_CHUKY_CUARTO_CHUKY",  ALSO,  show(doll)},
        {"MUEVE_CHUKY_START",           ALSO,  place(doll, "mcGuiaStartChuky")},
        {"ORIENTA_RIGHT",               ALSO,  turn(RIGHT, doll)},
        {"EXPRESION_ASUSTADO",          ALSO,  lockFace("Asustado")},
        {"START_CARTOON_SORPRENDE",     ALSO,  sound("cartoon_sorprende").hold(15)},
        {"CHUKY_GPLAY_ATACA_CHUKY",     THEN,  play(doll, "AtacaChuky")},
        {"OCULTA_CURRENT_CHARACTER",    THEN,  hide(hero)},
        {"CHUKY_GPLAY_ATACA_CHUKY2",    ALSO,  play(doll, "AtacaChuky2").hold(25)},

        {"REINICIA_JUEGO",            THEN,              nop()},
        {"MUESTRA_ICON_CHUKY",        THEN,              showClip("mcIconChuky")},
        {"SCREEN_PERDISTE",           ALSO,              gameOver("Chuky")},
        {"LIBERA_EXPRESION",          ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER", ALSO,              show(hero)},
        {"CAMA_CHUKY_GSTOP_NORMAL",   ALSO,              stopAt(bed, "Normal")},
        {"REUBICA_CHUKY_2",           ALSO,              bringToScene("mcChuky", "CUARTO_CHUKY")},
        {"ORIENTA_RIGHT_2",           ALSO,              turn(RIGHT, doll)},
        {"OCULTA_CHUKY_CUARTO_CHUKY", ALSO,              hide(doll)},
        {"PIERDE_GRANADA",            ALSO,              lose("GRANADA")},
        {"MUESTRA_OBJETO_CHUKY",      ALSO,              show("OBJETO_CHUKY")},
        {"A_CUARTO_CHUKY",            ALSO,              enter("CUARTO_CHUKY", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",           "SCREEN_PERDISTE", resumeMusic()},
    });
}

}  // namespace

void SF_CuartoChukyTasks() {
    Room room("CUARTO_CHUKY");
    room.scene().MultiCharacterSort = true;
    // GRANADA is not in the kit: he gets it by taking OBJETO_CHUKY in the room.
    room.startKit({
        {NOP,                   START, nop()},
        {"GANA_CANDADO",        THEN,  gain("CANDADO")},
        {"GANA_JAULA",          ALSO,  gain("JAULA")},
        {"DELAY_INTRO",         ALSO,  queueIntro("CUARTO_CHUKY")},
        {"GANA_PINCEL",         ALSO,  gain("PINCEL")},
        {"GANA_PALETA_COLORES", ALSO,  gain("PALETA_COLORES")},
    });

    room.sequences();
    // Doll and zombie are hidden on each entry, since the flows below bring them in when needed.
    // The left arrow has to be shown again because the jump and the flight both hide it. The bed
    // follows DERROTO_CHUKY: BajaGordo2 if she is beaten, else Normal.
    room.flow("DELAY_CUARTO_CHUKY_INTRO", {
        {NOP,                                     START,  nop()},
        {"REUBICA_CHUKY",                         THEN,   bringToScene("mcChuky", "CUARTO_CHUKY")},
        {"A_CUARTO_CHUKY",                        ALSO,   enter("CUARTO_CHUKY", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"OCULTA_CHUKY_CUARTO_CHUKY",             ALSO,   hide(doll)},
        {"OCULTA_GORDO_CUARTO_CHUKY",             ALSO,   hide(fatOne)},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_CHUKY", ALSO,   show("FLECHA_IZQUIERDA_CUARTO_CHUKY")},
        {"DECIDE_DERROTO_CHUKY",                  ALSO,   when("HAVE@DERROTO_CHUKY", "CAMA_CHUKY_GSTOP_BAJA_GORDO2").otherwise("CAMA_CHUKY_GSTOP_NORMAL")},
        {"CAMA_CHUKY_GSTOP_BAJA_GORDO2",          CALLED, stopAt(bed, "BajaGordo2")},
        {"CAMA_CHUKY_GSTOP_NORMAL",               CALLED, stopAt(bed, "Normal")},
    });
    // The entry at the right arrow, facing LEFT. Unlike the intro above, it leaves the bed and the
    // left arrow as they are.
    room.flow("DELAY_CUARTO_CHUKY_INTRO_GORDO", {
        {NOP,                         START, nop()},
        {"A_CUARTO_CHUKY",            THEN,  enter("CUARTO_CHUKY", LEFT, "mcFlechaDerecha.mcTarget")},
        {"OCULTA_CHUKY_CUARTO_CHUKY", ALSO,  hide(doll)},
        {"OCULTA_GORDO_CUARTO_CHUKY", ALSO,  hide(fatOne)},
    });
    dollWakes(room);
    chase(room);
    room.ground();
    room.hero();

    room.person(fatOne, "mcGordo");
    room.person(doll, "mcChuky");
    room.scenery("COMODA1_CHUKY", "mcComoda1Chuky");
    room.scenery("COMODA2_CHUKY", "mcComoda2Chuky");

    room.thing(bed, "mcCamaChuky");
    // NOP is not the start here but the branch for the chase. TRAJO_GORDO is dropped before the
    // jump is queued, so a second click gets the remark and not a second jump. The map marks
    // CUARTO_JAULA already, as the jump ends by queuing the entry there.
    room.onClick({
        {"DECIDE_TRAJO_GORDO",    START,  when("HAVE@TRAJO_GORDO", NOP).otherwise("MSJ_PANEL")},
        {"MSJ_PANEL",             CALLED, remark("chuky.cama_ocupada")},
        {NOP,                     CALLED, nop()},
        {"DROP_TRAJO_GORDO",      THEN,   dropFlag("TRAJO_GORDO")},
        {"SHOW_MAP_CUARTO_JAULA", ALSO,   markOnMap("CUARTO_JAULA")},
        {"DELAY_DERROTA_CHUKY",   ALSO,   queue("DELAY_CUARTO_CHUKY", "DELAY_CUARTO_CHUKY_DERROTA_CHUKY")},
    });

    room.thing("OBJETO_CHUKY", "mcObjetoChuky");
    // With the zombie behind him he is told to jump and gets no grenade. Otherwise he takes it,
    // and DERROTO_CHUKY decides what follows. If she is beaten the choice is NADA, a name that no
    // row here bears, and the grenade is his; if not, NOP holds for 7 frames and the attack is
    // queued. The room is marked on the map before that, so the mark doesn't depend on how it
    // ends.
    room.onClick({
        {"DECIDE_TRAJO_GORDO",    START,  when("HAVE@TRAJO_GORDO", "COMENTA_RAPIDO").otherwise("CAMINAR_ATACA_CHUKY")},
        {"COMENTA_RAPIDO",        CALLED, remark("chuky.salta_la_cama")},
        {"CAMINAR_ATACA_CHUKY",   CALLED, walkTo("mcGuiaAtacaChuky", LEFT)},
        {"SHOW_MAP_CUARTO_CHUKY", THEN,   markOnMap("CUARTO_CHUKY")},
        {"AGACHA_PERFIL",         ALSO,   stopAt(hero, "AgachaPerfil").hold(10)},
        {"OCULTA_OBJETO_CHUKY",   THEN,   hide("OBJETO_CHUKY")},
        {"GANA_GRANADA",          ALSO,   gain("GRANADA")},
        {"CHAR_LEFT",             ALSO,   turn(LEFT)},
        {"DECIDE_DERROTO_CHUKY",  THEN,   when("HAVE@DERROTO_CHUKY", NADA).otherwise(NOP)},
        {NOP,                     CALLED, nop().hold(7)},
        {"DELAY_ATACA_CHUKY",     THEN,   queue("DELAY_CUARTO_CHUKY", "DELAY_CUARTO_CHUKY_ATACA_CHUKY")},
    });

    room.linkButton("BOTON_CHUKY", "mcBotonChuky")->AlwaysForward = true;
    room.arrow(LEFT);
    // One list for two ways out. Without CAMBIO_ESCENA he walks off and the intro of CUARTO_JAULA
    // follows. With it the rows from NOP on run: the timer goes off, the hero leaves, and the
    // zombie sets out once he is through. Teleport is off for both, so neither walk is cut short.
    // It queues the same flow as the jump but leaves DERROTO_CHUKY unset, so the next intro shows
    // the bed at Normal and the grenade still wakes her.
    room.onClick({
        {"SHOW_MAP_CUARTO_JAULA", START,  markOnMap("CUARTO_JAULA")},
        {"DECIDE_CAMBIO_ESCENA",  THEN,   when("HAVE@CAMBIO_ESCENA", NOP).otherwise("CAMINAR")},
        {"CAMINAR",               CALLED, walkToClicked(LEFT)},
        {"DELAY_INTRO",           THEN,   queueIntro("CUARTO_JAULA")},

        // With the zombie behind him he gets away, but nobody has fallen on the doll, and now she is awake.
        {NOP,                                    CALLED, nop()},
        {"ADD_DESACTIVA_TIMER_CHUKY",            THEN,   setFlag("DESACTIVA_TIMER_CHUKY")},
        {"CAMA_CHUKY_GSTOP_NORMAL",              ALSO,   stopAt(bed, "Normal")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_CHUKY", ALSO,   hide("FLECHA_IZQUIERDA_CUARTO_CHUKY")},
        {"ACTIVA_TOBAL_MASK",                    ALSO,   mask("mcTobal", "mcMask")},
        {"CAMINAR_SALE_TOBAL",                   ALSO,   walkTo("mcGuiaSaleTobal", LEFT).with(&Task::Teleport, false)},
        {"DESACTIVA_TOBAL_MASK",                 THEN,   unmask("mcTobal")},
        {"DROP_CAMBIO_ESCENA",                   ALSO,   dropFlag("CAMBIO_ESCENA")},
        {"ACTIVA_GORDO_MASK",                    ALSO,   mask("mcGordo", "mcMask")},
        {"CAMINAR_SALE_GORDO",                   ALSO,   walkTo("mcGuiaSaleGordo", LEFT, "mcGordo").with(&Task::Teleport, false)},
        {"DESACTIVA_GORDO_MASK",                 THEN,   unmask("mcGordo")},
        {"CAMA_CHUKY_GPLAY_SALE_CHUKY",          ALSO,   play(bed, "SaleChuky")},
        {"CAMA_CHUKY_GSTOP_NORMAL2",             THEN,   stopAt(bed, "Normal2")},
        {"REUBICA_CHUKY",                        ALSO,   bringToScene("mcChuky", "CUARTO_CHUKY")},
        {"MUESTRA_CHUKY_CUARTO_CHUKY",           ALSO,   show(doll)},
        {"MUEVE_CHUKY_START",                    ALSO,   place(doll, "mcGuiaStartChuky")},
        {"ORIENTA_LEFT",                         ALSO,   turn(LEFT, doll).hold(10)},
        {"DELAY_ENTRA_TOBAL_GORDO",              THEN,   queue("DELAY_CUARTO_JAULA", "DELAY_CUARTO_JAULA_ENTRA_TOBAL_GORDO")},
    });
    room.exitIntoIntro(RIGHT, "CUARTO_GORDO");
    room.exit(FRONT, "CUARTO_DOCTOR_HOUSE", {.onMap = true});

    // Marks for walking, placing, masking and the HIT_CHAR tests, hidden from the player.
    // mcIconChuky is a picture that both lost games show again.
    room.hideClips({"mcGuiaAtacaChuky", "mcGuiaStartChuky", "mcGuiaStart", "mcMask", "mcGuiaStartGordo", "mcGuiaCaeTobal",
                    "mcGuiaSaltaTobal", "mcGuiaSaleTobal", "mcGuiaCaeGordo", "mcChukyZona1", "mcChukyZona2", "mcGuiaChukyZona2",
                    "mcGuiaChukyZona1", "mcGuiaSaleGordo", "mcIconGordo", "mcIconChuky"});
    // The grenade comes first, so neither the bed nor the arrows cover it; the bed in turn stands
    // before both chests.
    room.frontToBack("RULE_OBJETO_CHUKY", {"OBJETO_CHUKY", "FLECHA_DERECHA_CUARTO_CHUKY", "FLECHA_IZQUIERDA_CUARTO_CHUKY", bed, "COMODA2_CHUKY", "COMODA1_CHUKY"});
}
