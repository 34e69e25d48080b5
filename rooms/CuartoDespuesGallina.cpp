/*
 * Runs a small exchange with the contest winner and offers four things to pick up. Dropping
 * GANADOR_INV on a placeholder puts the winner beside the nest, and from then on he is the target
 * for PEGAMENTO, which sets ENTREGO_PEGAMENTO. The left arrow does not enter the hen's room by
 * itself but queues a flow there.
 */
#include "roomkit/Room.h"

// The hen's nest, behind her perch. The contest winner waits beside it with the glue, for a whistle. Four things
// for other rooms lie in the straw.

namespace {

constexpr std::string_view winner = "GANADOR_CUARTO_DESPUES_GALLINA";

}  // namespace

void SF_CuartoDespuesGallinaTasks() {
    Room room("CUARTO_DESPUES_GALLINA");
    room.scene().MultiCharacterSort = true;
    // Puts the winner in sight with the same locked happy face that the GANADOR_INV drop gives
    // him; a change to one belongs in the other too.
    room.startKit({
        {NOP,                                      START, nop()},
        {"MUESTRA_GANADOR_CUARTO_DESPUES_GALLINA", THEN,  show(winner)},
        {"EXPRESION_ALEGRE",                       ALSO,  lockFace("Alegre", winner)},
    });
    room.sequences();
    // This intro enters its own room, at the right arrow's target and facing left, where the
    // intros of the neighbouring files consist of an empty step.
    room.flow("DELAY_CUARTO_DESPUES_GALLINA_INTRO", {
        {NOP,                        START, nop()},
        {"A_CUARTO_DESPUES_GALLINA", THEN,  enter("CUARTO_DESPUES_GALLINA", LEFT, "mcFlechaDerecha.mcTarget")},
    });
    room.ground();
    room.hero();

    room.thing(winner, "mcGanador");
    room.onClick({{"DECIDE_DERROTO_GALLINA", START, when("HAVE@DERROTO_GALLINA", NADA).otherwise(NADA)}});
    // The glue is lost after the walk, together with the outstretched hand, and the flag is set as
    // the winner takes it. The two remarks follow each other, first the hero's and then the
    // winner's. His UsaPegamento pose is set again alongside the turn to the left at the end.
    room.onDrop("PEGAMENTO", {
        {NOP,                             START,          nop()},
        {"CAMINAR_ENTREGA_PEGAMENTO",     THEN,           walkTo("mcGuiaEntregaPegamento", LEFT)},
        {"PIERDE_PEGAMENTO",              THEN,           lose("PEGAMENTO")},
        {"ESTIRA_PERFIL",                 ALSO,           stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"GANADOR_GSTOP_USA_PEGAMENTO",   THEN,           stopAt(winner, "UsaPegamento")},
        {"ORIENTA_LEFT",                  ALSO,           turn(LEFT)},
        {"ADD_ENTREGO_PEGAMENTO",         ALSO,           setFlag("ENTREGO_PEGAMENTO")},
        {"MSJ_PANEL",                     "ORIENTA_LEFT", remark("despues_gallina.echa_el_pegamento").at(100, -20)},
        {"MSJ_PANEL_2",                   THEN,           remark("despues_gallina.segundo_puesto", winner).at(0, -20)},
        {"ORIENTA_LEFT_2",                THEN,           turn(LEFT, winner)},
        {"GANADOR_GSTOP_USA_PEGAMENTO_2", ALSO,           stopAt(winner, "UsaPegamento")},
    });

    room.thing("PEGAMENTO", "mcPegamento", "despues_gallina.pegamento");
    room.onClick();
    room.thing("LOMBRICE", "mcLombrice", "despues_gallina.lombriz");
    room.onClick();

    room.scenery("AUX_GANADOR_GALLINA", "mcAuxGanadorGallina");
    // Once DERROTO_GALLINA is set the decision picks NADA, so nothing below DUMMY_2 runs and the
    // winner stays in the inventory. Otherwise the left arrow is hidden first, before the walk,
    // and this table does not show it again. The figure is shown, placed at mcGuiaStartGanador and
    // given its face in one go, since all those rows share a start.
    room.onDrop("GANADOR_INV", {
        {NOP,                                              START,  nop()},
        {"DECIDE_DERROTO_GALLINA",                         THEN,   when("HAVE@DERROTO_GALLINA", NADA).otherwise("DUMMY_2")},
        {"DUMMY_2",                                        CALLED, nop()},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_DESPUES_GALLINA", THEN,   hide("FLECHA_IZQUIERDA_CUARTO_DESPUES_GALLINA")},
        {"CAMINAR_ENTREGA_PEGAMENTO",                      ALSO,   walkTo("mcGuiaEntregaPegamento", LEFT)},
        {"PIERDE_GANADOR_INV",                             THEN,   lose("GANADOR_INV")},
        {"ESTIRA_PERFIL",                                  ALSO,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"MUESTRA_GANADOR_CUARTO_DESPUES_GALLINA",         THEN,   show(winner)},
        {"OCULTA_EQUIS_DESPUES_GALLINA_GANADOR",           ALSO,   hideClip("mcEquisDespuesGallina_Ganador")},
        {"MUEVE_GANADOR_START_GANADOR",                    ALSO,   place(winner, "mcGuiaStartGanador")},
        {"EXPRESION_ALEGRE",                               ALSO,   lockFace("Alegre", winner)},
        {"ORIENTA_RIGHT",                                  ALSO,   turn(RIGHT, winner)},
        {"ORIENTA_LEFT",                                   ALSO,   turn(LEFT)},
        {"MSJ_PANEL",                                      THEN,   remark("despues_gallina.junto_al_nido").at(50, 0)},
        {"MSJ_PANEL_2",                                    THEN,   remark("despues_gallina.tercera_medalla", winner).at(0, -20)},
    });

    room.thing("CEMENTO", "mcCemento");
    // Each pick-up gets its own direction and pose: bending down with his back turned for cement
    // and bucket, reaching up for the fan, bending sideways for the rope. CEMENTO and BALDE are
    // the names the mixer behind the fox's room accepts, so they have to match there.
    room.pickUp(BACK, "AgachaEspalda", "despues_gallina.cemento");
    room.thing("BALDE", "mcBalde");
    room.pickUp(BACK, "AgachaEspalda", "despues_gallina.balde");
    room.thing("VENTILADOR_INV", "mcVentiladorInv");
    room.pickUp(BACK, "EstiraManoEspalda", "despues_gallina.ventilador");
    room.thing("SOGA_PERRITO", "mcSogaPerrito");
    room.pickUp(RIGHT, "AgachaPerfil", "despues_gallina.soga_lazo");

    room.linkButton("BOTON_DESPUES_GALLINA", "mcBotonDespuesGallina")->AlwaysForward = true;
    room.arrow(LEFT);
    // There is no enter row here. After the walk and the map mark, going on is left to the queued
    // flow of CUARTO_GALLINA.
    room.onClick({
        {"CAMINAR",                 START, walkToClicked(LEFT)},
        {"SHOW_MAP_CUARTO_GALLINA", THEN,  markOnMap("CUARTO_GALLINA")},
        {"DELAY_PIERDE_GALLINA_2",  ALSO,  queue("DELAY_CUARTO_GALLINA", "DELAY_CUARTO_GALLINA_PIERDE_GALLINA_2")},
    });
    room.exit(BACK, "CUARTO_FANTASMA");

    // mcGanador has to start hidden, as he appears through the start kit or the drop.
    room.hideClips({"mcGuiaStart", "mcGuiaLanzaLombrice", "mcGuiaStartGanador", "mcGanador", "mcGuiaEntregaPegamento", "mcMaskDespuesGallina", "mcGuiaHablaGanador", "mcGuiaSaleGanador", "mcIconGallina"});
    // The rope comes before the left arrow in this list, so it lies in front of it.
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_DESPUES_GALLINA", {"SOGA_PERRITO", "FLECHA_IZQUIERDA_CUARTO_DESPUES_GALLINA", "CEMENTO", "BALDE", "VENTILADOR_INV"});
}
