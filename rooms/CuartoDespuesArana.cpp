/*
 * Prepares the winner in three drops that must come in order: the seat, then the winner, then the
 * ball. Order is kept partly by which drop area is visible and partly by flags, and what has been
 * placed is drawn as frames of ASIENTO_ESC, not as separate items. A separate flow, for when the
 * spiders are beaten, empties the seat, lets the winner speak and returns him to the inventory.
 */
#include "roomkit/Room.h"

// A bowling alley with a hole in its wall, and the spiders behind it. The contest winner waits beside it, on a
// seat and with a ball, for a whistle.

namespace {

// This is the winner on his feet, shown only while the spider flow runs. Once seated he is a frame
// of ASIENTO_ESC, and his lines are spoken from that item.
constexpr std::string_view winner = "GANADOR_CUARTO_DESPUES_ARANA";

}  // namespace

void SF_CuartoDespuesAranaTasks() {
    Room room("CUARTO_DESPUES_ARANA");
    room.scene().MultiCharacterSort = true;
    // Supplies what the drops below need: seat, winner and ball, plus COLOCO_BANCA, without which
    // the seat would be refused.
    room.startKit({
        {NOP,                                              START, nop()},
        {"GANA_GANADOR_INV",                               THEN,  gain("GANADOR_INV")},
        {"GANA_BOLA_BOLICHE",                              ALSO,  gain("BOLA_BOLICHE")},
        {"GANA_ASIENTO",                                   ALSO,  gain("ASIENTO")},
        {"GANA_TRAMPOLIN",                                 ALSO,  gain("TRAMPOLIN")},
        {"GANA_PARAGUAS",                                  ALSO,  gain("PARAGUAS")},
        {"GANA_BALDE_PEGAMENTO",                           ALSO,  gain("BALDE_PEGAMENTO")},
        {"GANA_SILBATO",                                   ALSO,  gain("SILBATO")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_PREVIO_GALLINA", ALSO,  show("FLECHA_IZQUIERDA_CUARTO_PREVIO_GALLINA")},
        {"ADD_COLOCO_BANCA",                               ALSO,  setFlag("COLOCO_BANCA")},
    });

    room.sequences();
    room.flow("DELAY_CUARTO_DESPUES_ARANA_INTRO", {{NOP, START, nop()}});
    // The seat goes back to its empty frame before the standing winner is shown, so he is never
    // seen twice. After the talk he is gained and hidden together, and both drop areas are closed
    // so he can't be seated again. The advertisement comes last, after a hold of 20, and is shown
    // only if ADS_RETURNED is held at that check; otherwise the flow simply ends.
    room.flow("DELAY_CUARTO_DESPUES_ARANA_GANA_ARANA", {
        {NOP,                                    START,  nop()},
        {"ASIENTO_ESC_GSTOP_NORMAL",             THEN,   stopAt("ASIENTO_ESC", "Normal")},
        {"MUESTRA_GANADOR_CUARTO_DESPUES_ARANA", ALSO,   show(winner)},
        {"ORIENTA_RIGHT_2",                      ALSO,   turn(RIGHT, winner)},
        {"EXPRESION_ALEGRE",                     ALSO,   lockFace("Alegre", winner)},
        {"A_CUARTO_DESPUES_ARANA",               ALSO,   enter("CUARTO_DESPUES_ARANA", LEFT, "mcGuiaHablaGanador")},
        {"COMENTA_SENTIDO",                      THEN,   remark("despues_arana.queda_una_gallina")},
        {"COMENTA_SI",                           THEN,   remark("despues_arana.hasta_yo_gano", winner)},
        {"GANA_GANADOR_INV",                     THEN,   gain("GANADOR_INV")},
        {"OCULTA_GANADOR_CUARTO_DESPUES_ARANA",  ALSO,   hide(winner)},
        {"OCULTA_AUX_GANADOR_ARANA",             ALSO,   hide("AUX_GANADOR_ARANA")},
        {"OCULTA_AUX_ASIENTO",                   ALSO,   hide("AUX_ASIENTO").hold(20)},
        {"DUMMY_ANUNCIO",                        THEN,   nop()},
        {"REQUEST_AD",                           THEN,   Deed(REQUEST_AD)},
        {"DECIDE_ADS_RETURNED",                  THEN,   when("HAVE@ADS_RETURNED", "MUESTRA_ANUNCIO").otherwise(NADA)},
        {"MUESTRA_ANUNCIO",                      CALLED, Deed(SHOW_AD)},
    });

    room.ground();
    room.hero();

    room.thing(winner, "mcGanador");
    room.onClick({{"COMENTA_LUGAR", START, remark("despues_arana.demasiadas_patas")}});

    room.scenery("ASIENTO_ESC", "mcAsientoEsc");
    room.thing("GANADOR_INV", "mcGanadorInv", "despues_arana.ganador");
    room.onClick();

    // The seat stays here for good, so it has to have served in the gym before.
    room.scenery("AUX_ASIENTO", "mcAuxAsiento");
    // Without COLOCO_BANCA the seat stays in the inventory. With it, this drop swaps the areas:
    // AUX_ASIENTO is hidden and AUX_GANADOR_ARANA shown, which is what lets the winner and the
    // ball be placed next.
    room.onDrop("ASIENTO", {
        {"DECIDE_COLOCO_BANCA",              START,  when("HAVE@COLOCO_BANCA", "CAMINAR_ASIENTO_ESC").otherwise("COMENTA_DESPUES")},
        {"COMENTA_DESPUES",                  CALLED, remark("despues_arana.falta_bajo_un_aro")},
        {"CAMINAR_ASIENTO_ESC",              CALLED, walkToItem("ASIENTO_ESC", LEFT)},
        {"PIERDE_ASIENTO",                   THEN,   lose("ASIENTO")},
        {"ESTIRA_PERFIL",                    ALSO,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"MUESTRA_ASIENTO_ESC",              THEN,   show("ASIENTO_ESC")},
        {"START_GOLPE_MADERA",               ALSO,   sound("golpe_madera")},
        {"OCULTA_EQUIS_DESPUES_ARANA_BANCA", ALSO,   hideClip("mcEquisDespuesArana_Banca")},
        {"MUESTRA_AUX_GANADOR_ARANA",        ALSO,   show("AUX_GANADOR_ARANA")},
        {"CHAR_LEFT",                        ALSO,   turn(LEFT)},
        {"OCULTA_AUX_ASIENTO",               ALSO,   hide("AUX_ASIENTO")},
    });
    // Covers the winner being offered before the seat. Nothing is taken from the inventory, so he
    // can be tried again later.
    room.onDrop("GANADOR_INV", {
        {NOP,             START, nop()},
        {"COMENTA_ANTES", THEN,  remark("despues_arana.falta_asiento")},
    });

    room.scenery("AUX_GANADOR_ARANA", "mcAuxGanadorArana");
    // The same item now lands on the second area, which exists for the player only after the seat
    // is down. COLOCA_GANADOR, set at the end, is the ball's condition; it is one letter away from
    // COLOCO_BANCA, the seat's, and not the same flag.
    room.onDrop("GANADOR_INV", {
        {NOP,                                 START, nop()},
        {"CAMINAR_ASIENTO_ESC",               THEN,  walkToItem("ASIENTO_ESC", LEFT)},
        {"PIERDE_GANADOR_INV",                THEN,  lose("GANADOR_INV")},
        {"ESTIRA_PERFIL",                     ALSO,  stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"ASIENTO_ESC_GSTOP_GANADOR_DERECHA", THEN,  stopAt("ASIENTO_ESC", "GanadorDerecha")},
        {"START_TELA",                        ALSO,  sound("tela")},
        {"MUESTRA_AUX_GANADOR_ARANA",         ALSO,  show("AUX_GANADOR_ARANA")},
        {"CHAR_GSTOP_MIRA_ARRIBA",            ALSO,  stopAt(hero, "MiraArriba")},
        {"MSJ_PANEL",                         THEN,  remark("despues_arana.esperame_aqui").at(100, -50)},
        {"MSJ_PANEL_2",                       THEN,  remark("despues_arana.medalla_de_oro", "ASIENTO_ESC")},
        {"CHAR_LEFT",                         THEN,  turn(LEFT)},
        {"ADD_COLOCA_GANADOR",                ALSO,  setFlag("COLOCA_GANADOR")},
    });
    // If the winner isn't seated yet the drop does nothing and the ball is kept. Otherwise the
    // pick-up sound starts when the walk ends, while the new frame waits for the raised pose and
    // its hold of 10, so the ball doesn't appear on the seat before the hero has reached up. The
    // winner first faces the hero to talk, and turns back once both have spoken.
    room.onDrop("BOLA_BOLICHE", {
        {NOP,                                     START,                 nop()},
        {"DECIDE_COLOCA_GANADOR",                 THEN,                  when("HAVE@COLOCA_GANADOR", "CAMINAR_ASIENTO_ESC").otherwise(NADA)},
        {"CAMINAR_ASIENTO_ESC",                   CALLED,                walkToItem("ASIENTO_ESC", LEFT)},
        {"PIERDE_BOLA_BOLICHE",                   THEN,                  lose("BOLA_BOLICHE")},
        {"EMPINA_PERFIL",                         ALSO,                  stopAt(hero, "EmpinaPerfil").hold(10)},
        {"START_RECOGE",                          "CAMINAR_ASIENTO_ESC", sound("recoge")},
        {"ASIENTO_ESC_GSTOP_BOLICHE_GANADOR_DER", "EMPINA_PERFIL",       stopAt("ASIENTO_ESC", "BolicheGanadorDer")},
        {"ADD_GANADOR_PREPARADO",                 ALSO,                  setFlag("GANADOR_PREPARADO")},
        {"CHAR_GSTOP_MIRA_ARRIBA",                ALSO,                  stopAt(hero, "MiraArriba")},
        {"MSJ_PANEL",                             THEN,                  remark("despues_arana.suelta_la_bola").at(100, -30)},
        {"MSJ_PANEL_2",                           THEN,                  remark("despues_arana.me_falta_esa_copa", "ASIENTO_ESC")},
        {"CHAR_LEFT",                             THEN,                  turn(LEFT)},
        {"ASIENTO_ESC_GSTOP_BOLICHE_GANADOR",     ALSO,                  stopAt("ASIENTO_ESC", "BolicheGanador")},
    });

    room.thing("BOLA_BOLICHE", "mcBolaBoliche", "despues_arana.bola_boliche");
    room.onClick();

    room.thing("RAMPA", "mcRampa");
    room.pickUp(RIGHT, "AgachaPerfil", "despues_arana.rampa");

    room.linkButton("BOTON_DESPUES_ARANA", "mcBotonDespuesArana")->AlwaysForward = true;
    room.exit(RIGHT, "CUARTO_PREVIO_GALLINA");

    // The seat, the second drop area and the winner stay hidden until a flow shows them.
    // mcAuxAsiento is left out because it has to accept the first drop.
    room.hideClips({"mcAsientoEsc", "mcAuxGanadorArana", "mcGuiaSaleGanador", "mcGuiaStartGanador", "mcGanador", "mcGuiaHablaGanador", "mcMask"});
    // The ramp is listed first and so lies in front of the arrow, with the occupied seat behind
    // both.
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_DESPUES_ARANA", {"RAMPA", "FLECHA_DERECHA_CUARTO_DESPUES_ARANA", "ASIENTO_ESC"});
}
