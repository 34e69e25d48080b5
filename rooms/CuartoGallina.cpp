/*
 * Registers CUARTO_GALLINA and the four flows that tell its story. Two are entries, one for each
 * side, built by enterFrom, and they end in a loss unless DERROTO_GALLINA is set. The third brings
 * the worm and starts the fourth, where she eats and USO_PEGAMENTO decides between victory and a
 * quiet return to her perch. The first three share comesDown. Victory sets DERROTO_GALLINA, which
 * makes both entries harmless and gives the perched hen a remark when she is clicked.
 */
#include "roomkit/Room.h"

// A theatre in which a hen sits on the balcony. Whoever comes in is carried off. She leaves her perch for a worm
// that is thrown in from next door; while she eats, a whistle has the winner pour glue on it.

namespace {

// She is drawn by two items: this one walks, attacks and eats, while GALLINA_ESC is the hen on the
// balcony. They have to change over in the same moment, or she would be seen twice or not at all.
// Coming down, GALLINA_ESC stops at Normal2 as this one is shown; going up, this one is hidden as
// GALLINA_ESC starts to play behind mcMask.
constexpr std::string_view hen = "GALLINA_CUARTO_GALLINA";
// He belongs to the next room, where the glue ending is played out. There the hero is shown only
// after the step that changes rooms, so that he does not turn up in the theatre first.
constexpr std::string_view winner = "GANADOR_CUARTO_DESPUES_GALLINA";

// She looks about from her perch before she leaves it.
void comesDown(Room& room) {
    // goOn names no flow and lengthens the one opened last. Call this right after a flow that has
    // the step GALLINA_ESC_GSTOP_MIRADA_FRENTE, since the first row waits for it by name. The
    // looks and the climb down run one after another, and only then does the walking hen appear at
    // mcGuiaStartGallina. What the caller adds next hangs on that placing: a first row with ALSO
    // runs together with it, one with THEN after it.
    room.goOn({
        {"GALLINA_ESC_GPLAY_MIRADA1",      "GALLINA_ESC_GSTOP_MIRADA_FRENTE", play("GALLINA_ESC", "Mirada1").hold(10)},
        {"GALLINA_ESC_GPLAY_MIRADA2",      THEN,                              play("GALLINA_ESC", "Mirada2").hold(10)},
        {"GALLINA_ESC_GPLAY_MIRADA3",      THEN,                              play("GALLINA_ESC", "Mirada3").hold(10)},
        {"GALLINA_ESC_GPLAY_BAJA_GALLINA", THEN,                              play("GALLINA_ESC", "BajaGallina")},
        {"GALLINA_ESC_GSTOP_NORMAL2",      THEN,                              stopAt("GALLINA_ESC", "Normal2")},
        {"MUESTRA_GALLINA_CUARTO_GALLINA", ALSO,                              show(hen)},
        {"MUEVE_GALLINA_START_GALLINA",    ALSO,                              place(hen, "mcGuiaStartGallina")},
    });
}

// Holds what differs between the two ways in. The two facings have to be opposites, so that hen
// and hero look at each other.
struct Side {
    std::string_view entersFacing, entry;    // the hero
    std::string_view attackFrom, henFacing;  // the hen
    // Only the name of the step that turns her; the direction comes from henFacing, so change both
    // together. The reset at the end of the flow is called ORIENTA_LEFT_2 because ORIENTA_LEFT may
    // already be taken by this one.
    std::string_view turnName;
};

// A loss until she is beaten, and then nothing but an entry
void enterFrom(Room& room, std::string_view flow, const Side& side) {
    // Everything turns on DECIDE_DERROTO_GALLINA. With the flag set it answers NADA and the flow
    // is over, with the input free and the arrows untouched. Without it DUMMY_2 is called, and all
    // later steps hang on that one, directly or through others. The lock has to stay below
    // DUMMY_2: the step that frees the input belongs to the attack, so a lock above the choice
    // would hold the player fast once she is beaten. The walking hen is hidden before the choice,
    // because in both cases GALLINA_ESC shows her.
    room.flow(flow, {
        {NOP,                             START, nop()},
        {"A_CUARTO_GALLINA",              THEN,  enter("CUARTO_GALLINA", side.entersFacing, side.entry)},
        {"MUESTRA_ICON_GALLINA",          ALSO,  showClip("Main.Root.mcCuartoDespuesGallina.mcIconGallina")},
        {"MUESTRA_ICON_GALLINA_2",        ALSO,  showClip("Main.Root.mcCuartoPrevioGallina.mcIconGallina")},
        {"OCULTA_GALLINA_CUARTO_GALLINA", ALSO,  hide(hen)},
        {"DECIDE_DERROTO_GALLINA",        ALSO,  when("HAVE@DERROTO_GALLINA", NADA).otherwise("DUMMY_2")},

        // She has a look at him, and comes.
        {"DUMMY_2",                                CALLED, nop()},
        {"OCULTA_FLECHA_DERECHA_CUARTO_GALLINA",   THEN,   hide("FLECHA_DERECHA_CUARTO_GALLINA")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_GALLINA", ALSO,   hide("FLECHA_IZQUIERDA_CUARTO_GALLINA")},
        {"MOUSE_DISABLED",                         ALSO,   lockInput()},
        {"GALLINA_ESC_GSTOP_MIRADA_FRENTE",        ALSO,   stopAt("GALLINA_ESC", "MiradaFrente").hold(10)},
    });
    // Has to stay between the two tables: its first row waits for the last step above, and the
    // first row below runs together with its last.
    comesDown(room);
    // The hero is hidden at the moment the hen gets the frightened face, so he is not seen twice.
    // After SCREEN_PERDISTE the rows put back what the attack changed: input, arrows, hero, faces
    // and both forms of the hen; anything new that the attack changes needs a row there. The way
    // out is PREVIOUS_SCENE and not a named room, because the same table serves both sides. The
    // music waits for the lost screen by name, not for the resets.
    room.goOn({
        {"START_CARTOON_SORPRENDE",                    ALSO, sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                         ALSO, look("Asustado").hold(5)},
        {"CAMINAR",                                    THEN, walkTo(side.attackFrom, side.henFacing, "mcGallina")},
        {"GALLINA_CUARTO_GALLINA_GPLAY_ATACA_GALLINA", THEN, play(hen, "AtacaGallina")},

        // The frightened head in her beak is his.
        {"OCULTA_CURRENT_CHARACTER",                THEN,              hide(hero)},
        {"EXPRESION_ASUSTADO_2",                    ALSO,              lockFace("Asustado", hen)},
        {side.turnName,                             ALSO,              turn(side.henFacing, hen)},
        {"ACTIVA_GALLINA_MASK",                     THEN,              mask("mcGallina", "mcMask")},
        {"CAMINAR_2",                               ALSO,              walkTo("mcGuiaDejaTobal", LEFT, "mcGallina").hold(7)},
        {"DESACTIVA_GALLINA_MASK",                  THEN,              unmask("mcGallina")},
        {"ACTIVA_GALLINA_ESC_MASK",                 ALSO,              mask("mcGallinaEsc", "mcMask")},
        {"OCULTA_GALLINA_CUARTO_GALLINA_2",         ALSO,              hide(hen)},
        {"GALLINA_ESC_GPLAY_SUELTA_TOBAL",          ALSO,              play("GALLINA_ESC", "SueltaTobal")},
        {"DESACTIVA_GALLINA_ESC_MASK",              THEN,              unmask("mcGallinaEsc").hold(25)},
        {"REINICIA_JUEGO",                          THEN,              nop()},
        {"SCREEN_PERDISTE",                         THEN,              gameOver("Gallina")},
        {"MOUSE_ENABLED",                           ALSO,              freeInput()},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_GALLINA",   ALSO,              show("FLECHA_DERECHA_CUARTO_GALLINA")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_GALLINA", ALSO,              show("FLECHA_IZQUIERDA_CUARTO_GALLINA")},
        {"MUESTRA_CURRENT_CHARACTER",               ALSO,              show(hero)},
        {"LIBERA_EXPRESION",                        ALSO,              freeFace()},
        {"LIBERA_EXPRESION_GALLINA",                ALSO,              freeFace(hen)},
        {"LIBERA_EXPRESION_GALLINA_ESC",            ALSO,              freeFace("GALLINA_ESC")},
        {"GALLINA_ESC_GSTOP_NORMAL",                ALSO,              stopAt("GALLINA_ESC", "Normal")},
        {"ORIENTA_LEFT_2",                          ALSO,              turn(LEFT, hen)},
        {"REUBICA_GALLINA",                         ALSO,              bringToScene("mcGallina", "CUARTO_GALLINA")},
        {"MUEVE_GALLINA_START_GALLINA_2",           ALSO,              place(hen, "mcGuiaStartGallina")},
        {"A_ESCENA_PREVIA",                         ALSO,              Deed(SCENE, PREVIOUS_SCENE).with(&Task::Position, FRONT).with(&Task::MovieName, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                         "SCREEN_PERDISTE", resumeMusic()},
    });
}

}  // namespace

void SF_CuartoGallinaTasks() {
    Room room("CUARTO_GALLINA");
    room.scene().MultiCharacterSort = true;
    room.startKit({
        {NOP,           START, nop()},
        {"DELAY_INTRO", THEN,  queueIntro("CUARTO_GALLINA")},
    });

    room.sequences();
    // From the left: he comes in at mcGuiaStartTobal facing RIGHT, and she walks to
    // mcGuiaAtacaGallina and turns LEFT towards him.
    enterFrom(room, "DELAY_CUARTO_GALLINA_INTRO", {RIGHT, "mcGuiaStartTobal", "mcGuiaAtacaGallina", LEFT, "ORIENTA_LEFT"});
    // From the right, with guides of its own. In spite of its name this flow makes the same check,
    // so it too is a plain entry once DERROTO_GALLINA is set.
    enterFrom(room, "DELAY_CUARTO_GALLINA_PIERDE_GALLINA_2", {LEFT, "mcGuiaStartTobal2", "mcGuiaAtacaGallina2", RIGHT, "ORIENTA_RIGHT"});

    // A worm flies in, and the hero watches from next door.
    room.flow("DELAY_CUARTO_GALLINA_INGRESA_LOMBRICE", {
        {NOP,                                      START, nop()},
        {"A_CUARTO_GALLINA",                       THEN,  enter("CUARTO_GALLINA")},
        {"MUESTRA_ICON_GALLINA",                   ALSO,  showClip("Main.Root.mcCuartoDespuesGallina.mcIconGallina")},
        {"MUESTRA_ICON_GALLINA_2",                 ALSO,  showClip("Main.Root.mcCuartoPrevioGallina.mcIconGallina")},
        {"MOUSE_DISABLED",                         ALSO,  lockInput().with(&Task::InventoryBlocked, false)},
        {"OCULTA_GALLINA_CUARTO_GALLINA",          ALSO,  hide(hen)},
        {"OCULTA_CURRENT_CHARACTER",               ALSO,  hide(hero)},
        {"OCULTA_FLECHA_DERECHA_CUARTO_GALLINA",   ALSO,  hide("FLECHA_DERECHA_CUARTO_GALLINA")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_GALLINA", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_GALLINA")},
        {"GPLAY_LOMBRICE_ESC_ENTRA_LOMBRICE",      ALSO,  playClip("mcLombriceEsc.mcGraph", "EntraLombrice")},
        {"GALLINA_ESC_GSTOP_MIRADA_FRENTE",        THEN,  stopAt("GALLINA_ESC", "MiradaFrente").hold(10)},
    });
    // No one is attacked this time, so the hero and the arrows were hidden above. The input is
    // locked, but with InventoryBlocked set to false, so that the inventory can still be used
    // while she is busy. The lock outlasts this flow and is lifted at the end of the next.
    comesDown(room);
    // The meal gets a flow of its own, found by name. There UTILIZAR_PEGAMENTO is set before
    // ComeLombrice and dropped after ComeLombrice2, so it spans both plays. The choice falls
    // later, when she has walked back behind the mask, and reads a different flag, USO_PEGAMENTO.
    // It calls either DUMMY_3 or DUMMY_2. A CALLED row does not follow from the row above it,
    // which keeps the glue ending from running on into the peaceful one. Each ending has its own
    // freeInput(), since the worm flow's lock still holds.
    room.goOn({
        {"CAMINAR",                      THEN, walkTo("mcGuiaComeLombrice", LEFT, "mcGallina")},
        {"FREE_FLOW_START_FREE_GALLINA", THEN, startBeside("DELAY_CUARTO_GALLINA", "DELAY_CUARTO_GALLINA_FREE_GALLINA")},
    });

    // As long as she eats, the whistle counts.
    room.flow("DELAY_CUARTO_GALLINA_FREE_GALLINA", {
        {NOP,                                           START, nop()},
        {"ADD_UTILIZAR_PEGAMENTO",                      THEN,  setFlag("UTILIZAR_PEGAMENTO")},
        {"GALLINA_CUARTO_GALLINA_GPLAY_COME_LOMBRICE",  ALSO,  play(hen, "ComeLombrice")},
        {"GSTOP_LOMBRICE_ESC_NORMAL",                   THEN,  stopClipAt("mcLombriceEsc.mcGraph", "Normal")},
        {"GALLINA_CUARTO_GALLINA_GPLAY_COME_LOMBRICE2", ALSO,  play(hen, "ComeLombrice2")},
        {"DROP_UTILIZAR_PEGAMENTO",                     THEN,  dropFlag("UTILIZAR_PEGAMENTO")},
        {"ORIENTA_LEFT",                                ALSO,  turn(LEFT, hen)},
        {"ACTIVA_GALLINA_MASK",                         THEN,  mask("mcGallina", "mcMask")},
        {"CAMINAR_2",                                   ALSO,  walkTo("mcGuiaDejaTobal", LEFT, "mcGallina").hold(7)},
        {"DESACTIVA_GALLINA_MASK",                      THEN,  unmask("mcGallina")},
        {"DECIDE_USO_PEGAMENTO",                        ALSO,  when("HAVE@USO_PEGAMENTO", "DUMMY_3").otherwise("DUMMY_2")},

        // She sits down in the glue, and the winner takes his leave.
        {"DUMMY_3",                                         CALLED,                       nop()},
        {"ACTIVA_GALLINA_ESC_MASK",                         THEN,                         mask("mcGallinaEsc", "mcMask")},
        {"OCULTA_GALLINA_CUARTO_GALLINA",                   ALSO,                         hide(hen)},
        {"GALLINA_ESC_GPLAY_SUBE_GALLINA_PEGAMENTO",        ALSO,                         play("GALLINA_ESC", "SubeGallinaPegamento")},
        {"DESACTIVA_GALLINA_ESC_MASK",                      THEN,                         unmask("mcGallinaEsc").hold(7)},
        {"GALLINA_ESC_GPLAY_GALLINA_PEGADA",                THEN,                         play("GALLINA_ESC", "GallinaPegada").hold(7)},
        {"ORIENTA_LEFT_2",                                  THEN,                         turn(LEFT, winner)},
        {"ORIENTA_RIGHTX",                                  ALSO,                         turn(RIGHT, winner)},
        {"A_CUARTO_DESPUES_GALLINA_2",                      ALSO,                         enter("CUARTO_DESPUES_GALLINA", LEFT, "mcGuiaHablaGanador")},
        {"MUEVE_GANADOR_ENTREGA_PEGAMENTO",                 ALSO,                         place(winner, "mcGuiaEntregaPegamento")},
        {"MUESTRA_CURRENT_CHARACTER",                       "A_CUARTO_DESPUES_GALLINA_2", show(hero)},
        {"ADD_DERROTO_GALLINA_2",                           ALSO,                         setFlag("DERROTO_GALLINA")},
        {"EXPRESION_ALEGRE",                                ALSO,                         lockFace("Alegre")},
        {"MSJ_PANEL",                                       ALSO,                         remark("gallina.no_despega").at(40, -20)},
        {"MSJ_PANEL_2",                                     THEN,                         remark("gallina.canto_con_ella", winner).at(0, -60).margin(50)},
        {"ACTIVA_GANADOR_MASK",                             THEN,                         mask("mcGanador", "mcMaskDespuesGallina")},
        {"CAMINAR",                                         ALSO,                         walkTo("mcGuiaSaleGanador", LEFT, "mcGanador")},
        {"DESACTIVA_GANADOR_MASK",                          THEN,                         unmask("mcGanador")},
        {"MSJ_PANEL_3",                                     ALSO,                         remark("gallina.suerte_campeon").at(0, -20)},
        {"LIBERA_EXPRESION",                                THEN,                         freeFace()},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_DESPUES_GALLINA",    ALSO,                         show("FLECHA_ARRIBA_CUARTO_DESPUES_GALLINA")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_DESPUES_GALLINA", ALSO,                         show("FLECHA_IZQUIERDA_CUARTO_DESPUES_GALLINA")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_GALLINA",           ALSO,                         show("FLECHA_DERECHA_CUARTO_GALLINA")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_GALLINA",         ALSO,                         show("FLECHA_IZQUIERDA_CUARTO_GALLINA")},
        {"MOUSE_ENABLED",                                   ALSO,                         freeInput()},

        // She has eaten in peace.
        {"DUMMY_2",                         CALLED, nop()},
        {"ACTIVA_GALLINA_ESC_MASK_2",       THEN,   mask("mcGallinaEsc", "mcMask")},
        {"OCULTA_GALLINA_CUARTO_GALLINA_2", ALSO,   hide(hen)},
        {"GALLINA_ESC_GPLAY_SUBE_GALLINA",  ALSO,   play("GALLINA_ESC", "SubeGallina")},
        {"DESACTIVA_GALLINA_ESC_MASK_2",    THEN,   unmask("mcGallinaEsc")},
        {"GALLINA_ESC_GSTOP_NORMAL",        ALSO,   stopAt("GALLINA_ESC", "Normal").hold(7)},
        {"A_CUARTO_PREVIO_GALLINA",         THEN,   enter("CUARTO_PREVIO_GALLINA", RIGHT)},
        {"MOUSE_ENABLED_2",                 THEN,   freeInput()},
    });

    room.ground();
    room.hero();
    room.person(hen, "mcGallina");

    room.thing("GALLINA_ESC", "mcGallinaEsc");
    // Belongs to the thing declared just above, as onClick names none. Until DERROTO_GALLINA is
    // set the answer is NADA and a click on her does nothing. MSJ_PANEL is CALLED, so it runs only
    // when the choice picks it.
    room.onClick({
        {"DECIDE_DERROTO_GALLINA", START,  when("HAVE@DERROTO_GALLINA", "MSJ_PANEL").otherwise(NADA)},
        {"MSJ_PANEL",              CALLED, remark("gallina.no_sale_a_saludar").margin(20)},
    });

    room.thing("RED_ESCENA", "mcRedEscena");
    // He has to reach the net and bend down before he gains RED. RED_ESCENA is hidden together
    // with the gain, so the net is not in the scene and in his inventory at once.
    room.onClick({
        {"CAMINAR",           START, walkToClicked(LEFT)},
        {"AGACHA_PERFIL",     THEN,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"GANA_RED",          THEN,  gain("RED")},
        {"OCULTA_RED_ESCENA", ALSO,  hide("RED_ESCENA")},
        {"CHAR_LEFT",         ALSO,  turn(LEFT)},
    });

    room.linkButton("BOTON_GALLINA", "mcBotonGallina")->AlwaysForward = true;
    room.exit(LEFT, "CUARTO_PREVIO_GALLINA");
    room.exit(RIGHT, "CUARTO_DESPUES_GALLINA");

    // The steps above use each of these clips by name, as a place to stand or walk to or as the
    // mask. They are not meant to be seen, so a new guide clip should be added here as well.
    room.hideClips({"mcGuiaStartGallina", "mcGuiaAtacaGallina", "mcGuiaComeLombrice", "mcGuiaDejaTobal", "mcMask", "mcGuiaStartTobal", "mcGuiaStartTobal2", "mcGuiaAtacaGallina2"});
    // The order counts: GALLINA_ESC comes last, so the arrows and the net lie in front of her.
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_GALLINA", {"FLECHA_DERECHA_CUARTO_GALLINA", "FLECHA_IZQUIERDA_CUARTO_GALLINA", "RED_ESCENA", "GALLINA_ESC"});
}
