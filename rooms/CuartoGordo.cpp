/*
 * Scripts one room as lists of steps handed to a Room: flows for coming in and for being caught,
 * and lists that run on a click or a drop. The danger zone leads to the capture, which ends in
 * game over and sets the scene up again; a click on the fat zombie leads to the taunt, which
 * queues a flow of CUARTO_CHUKY. In a list, THEN waits for the step before, ALSO runs along with
 * it, and a CALLED step waits until a decision names it.
 */
#include "roomkit/Room.h"

// The pantry, where the great chase begins. Up to the mustard on the floor the fat zombie puts up with visitors; who
// makes fun of him from there has him at his heels, through the nursery and into the ring. Behind him sticks an axe.

namespace {

// An item name, as turn, hide and place expect it; walkUpTo and bringToScene take the clip name
// mcGordo instead.
constexpr std::string_view fatOne = "GORDO_CUARTO_GORDO";

}  // namespace

void SF_CuartoGordoTasks() {
    Room room("CUARTO_GORDO");
    room.scene().MultiCharacterSort = true;
    room.startKit();

    room.sequences();
    // DERROTO_GORDO, set in the ring, splits the entry. With it, DUMMY_3 hides the zombie and
    // switches the zone off; without it, DUMMY_2 switches the zone on and puts him at his start.
    // DUMMY_2 is CALLED, so the first branch stops short of it; as a THEN step it would turn the
    // zone back on.
    room.flow("DELAY_CUARTO_GORDO_INTRO", {
        {NOP,                             START,  nop()},
        {"A_CUARTO_GORDO",                THEN,   enter("CUARTO_GORDO", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"MUESTRA_ICON_GORDO",            ALSO,   showClip("Main.Root.mcCuartoChuky.mcIconGordo")},
        {"DECIDE_DERROTO_GORDO",          ALSO,   when("HAVE@DERROTO_GORDO", "DUMMY_3").otherwise("DUMMY_2")},
        {"DUMMY_3",                       CALLED, nop()},
        {"OCULTA_GORDO_CUARTO_GORDO",     THEN,   hide(fatOne)},
        {"ADD_DESACTIVA_CHECKZONE_GORDO", ALSO,   setFlag("DESACTIVA_CHECKZONE_GORDO")},
        {"DUMMY_2",                       CALLED, nop()},
        {"ADD_ACTIVA_CHECKZONE_GORDO",    THEN,   setFlag("ACTIVA_CHECKZONE_GORDO")},
        {"REUBICA_GORDO",                 ALSO,   bringToScene("mcGordo", "CUARTO_GORDO")},
        {"MUEVE_GORDO_START",             ALSO,   place(fatOne, "mcGuiaStartGordo")},
        {"ORIENTA_RIGHT",                 ALSO,   turn(RIGHT, fatOne)},
    });
    // The hero vanishes in the same step in which the zombie takes the pose LevantaTobal, and is
    // shown again beside game over. REACTIVA_SONIDO names SCREEN_PERDISTE as its trigger, so the
    // music waits for that screen and not for the reset step above it.
    room.flow("DELAY_ATRAPA_GORDO", {
        {NOP,                                      START, nop()},
        {"ORIENTA_RIGHT_2",                        THEN,  turn(RIGHT)},
        {"EXPRESION_ASOMBRADO",                    ALSO,  lockFace("Asustado")},
        {"START_CARTOON_SORPRENDE",                ALSO,  sound("cartoon_sorprende").hold(5)},
        {"ORIENTA_LEFT",                           THEN,  turn(LEFT, fatOne).hold(5)},
        {"CAMINAR",                                THEN,  walkUpTo("mcTobal", "mcGuiaAtacaGordo", "mcGordo").hold(5)},
        {"OCULTA_CURRENT_CHARACTER",               THEN,  hide(hero)},
        {"GORDO_CUARTO_GORDO_GSTOP_LEVANTA_TOBAL", ALSO,  stopAt(fatOne, "LevantaTobal")},
        {"EXPRESION_ASUSTADO",                     ALSO,  lockFace("Asustado", fatOne).hold(30)},

        {"REINICIA_JUEGO",             THEN,              nop()},
        {"SCREEN_PERDISTE",            THEN,              gameOver("Gordo")},
        {"MUESTRA_CURRENT_CHARACTER",  ALSO,              show(hero)},
        {"LIBERA_EXPRESION",           ALSO,              freeFace()},
        {"MUEVE_GORDO_START",          ALSO,              place(fatOne, "mcGuiaStartGordo")},
        {"REUBICA_GORDO",              ALSO,              bringToScene("mcGordo", "CUARTO_GORDO")},
        {"ORIENTA_RIGHT",              ALSO,              turn(RIGHT, fatOne)},
        {"A_CUARTO_GORDO",             ALSO,              enter("CUARTO_GORDO", FRONT, "mcGuiaStart")},
        {"ADD_ACTIVA_CHECKZONE_GORDO", ALSO,              setFlag("ACTIVA_CHECKZONE_GORDO")},
        {"REACTIVA_SONIDO",            "SCREEN_PERDISTE", resumeMusic()},
    });
    // The flows above switch this zone through flags made of its name with ACTIVA_ or DESACTIVA_
    // in front, so a new name has to change there too.
    room.dangerZone("CHECKZONE_GORDO", "mcDangerZone", "DELAY_ATRAPA_GORDO");

    room.ground();
    room.hero();

    room.thing(fatOne, "mcGordo", "gordo.zombi");
    // The arrow goes first, so nobody leaves by it halfway through the taunt. The ring shows it
    // again, after a loss as after a win, and a new ending there must do the same.
    room.onClick({
        {NOP,                                    START, nop()},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_GORDO", THEN,  hide("FLECHA_IZQUIERDA_CUARTO_GORDO")},
        {"ACTIVA_TOBAL_MASK",                    ALSO,  mask("mcTobal", "mcMask")},
        {"CAMINAR_START",                        ALSO,  walkTo("mcGuiaStart", RIGHT)},
        {"MSJ_PANEL",                            THEN,  remark("gordo.soy_el_postre")},
        {"MUSICA_CHUKY",                         THEN,  musicIn("CUARTO_CHUKY", "persecucion")},
        {"MUSICA_JAULA",                         ALSO,  musicIn("CUARTO_JAULA", "persecucion")},
        {"MUSICA",                               ALSO,  music("persecucion").with(&Task::SoundFlag, false)},
        {"START_VOZ_GORDO",                      ALSO,  sound("voz_gordo")},
        {"ORIENTA_LEFT",                         ALSO,  turn(LEFT, fatOne).hold(7)},
        {"COMENTA_ATRAPAS",                      THEN,  remark("gordo.a_que_no_me_atrapas")},
        {"CAMINAR_SALE_TOBAL",                   THEN,  walkTo("mcGuiaSaleTobal", LEFT)},
        {"DESACTIVA_TOBAL_MASK",                 THEN,  unmask("mcTobal")},
        {"ADD_TRAJO_GORDO",                      ALSO,  setFlag("TRAJO_GORDO")},
        {"DELAY_ENTRA_GORDO",                    ALSO,  queue("DELAY_CUARTO_CHUKY", "DELAY_CUARTO_CHUKY_ENTRA_GORDO")},
    });

    room.thing("HACHA", "mcHacha");
    room.pickUp(RIGHT, "AgachaPerfil", "gordo.hacha");
    room.onDrop("TRAJE_INDIO", {
        {NOP,                         START_INV, nop()},
        {"DELAY_COMBINA_TRAJE_HACHA", THEN,      queue("DELAY_CUARTO_RAMPA", "DELAY_CUARTO_RAMPA_COMBINA_TRAJE_HACHA")},
    });

    room.linkButton("BOTON_GORDO", "mcBotonGordo")->AlwaysForward = true;
    room.arrow(LEFT);
    // No step here enters the next room; that is left to the flow queued after the walk.
    room.onClick({
        {"CAMINAR",           START, walkToClicked(LEFT)},
        {"DELAY_INTRO_GORDO", THEN,  queue("DELAY_CUARTO_CHUKY", "DELAY_CUARTO_CHUKY_INTRO_GORDO")},
    });

    room.hideClips({"mcGuiaStartGordo", "mcDangerZone", "mcGuiaStart", "mcGuiaSaleTobal", "mcMask"});
    room.frontToBack("RULE_HACHA", {"HACHA", "FLECHA_IZQUIERDA_CUARTO_GORDO"});
}
