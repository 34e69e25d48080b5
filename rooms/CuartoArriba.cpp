/*
 * Lets him talk to the winner, hand over the book and take the winner along, and supplies the
 * bucket and umbrella for the spiders' room. Two flags order the story: the talk raises
 * HABLO_GANADOR, without which the book is not accepted, and the handing over raises
 * ENTREGO_LIBRO, after which the intro no longer brings the winner in. Dialogue and tasks are
 * interlocked, since lines start tasks of the book's list by name, so a name changed in one place
 * must be changed in the other. He comes and goes by a lift, with the arrow hidden meanwhile.
 */
#include "roomkit/Room.h"

// The observatory on the top floor. A contest winner is about to move house, and needs advice in writing.

namespace {

// Speaker in the dialogue and thing in the room at once, so both must use this same name.
constexpr std::string_view winner = "GANADOR_CUARTO_ARRIBA";

void BuildDialogsArriba(Room& room) {
    // A click on the winner runs from GANADOR_1 to GANADOR_10, which ends the talk and raises
    // HABLO_GANADOR. GANADOR_11 is therefore never reached from there; the drop of the book starts
    // it. It names GANADOR_12 as its successor, which stands in the next table.
    room.dialogue("Normal", {
        {"GANADOR_1",  hero,   "arriba.hola",            next()},
        {"GANADOR_2",  winner, "arriba.hola_tobal",      next()},
        {"GANADOR_3",  hero,   "arriba.quien_eres",      next()},
        {"GANADOR_4",  winner, "arriba.lalo_podio",      next()},
        {"GANADOR_5",  hero,   "arriba.islas_migaja",    next()},
        {"GANADOR_6",  hero,   "arriba.como_llegaste",   next()},
        {"GANADOR_7",  winner, "arriba.segundo_premio",  next()},
        {"GANADOR_8",  hero,   "arriba.cara_de_ultimo",  next()},
        {"GANADOR_9",  winner, "arriba.me_mudo",         next().margin(100)},
        {"GANADOR_10", hero,   "arriba.buenos_consejos", end().flag("HABLO_GANADOR")},
        {"GANADOR_11", hero,   "arriba.toma_mi_libro",   next("GANADOR_12").margin(150).starts("CHAR_GSTOP_ENTREGA_LIBRO")},
    });
    // The table's mood matches the face that the book's list locks on the winner: GANADOR_12
    // starts DUMMY_LIBRO, and EXPRESION_ALEGRE follows from it.
    room.dialogue("Alegre", {
        {"GANADOR_12", winner, "arriba.mi_copa_cabe",    next().starts("DUMMY_LIBRO")},
        {"GANADOR_13", hero,   "arriba.rescatar_a_rala", next().margin(80)},
        {"GANADOR_14", winner, "arriba.hay_premio",      end()},
    });
}

}  // namespace

void SF_CuartoArribaTasks() {
    Room room("CUARTO_ARRIBA");
    room.scene().ProximityPercent = 80;
    room.startKit({
        {NOP,           START, nop()},
        {"DELAY_INTRO", THEN,  queueIntro("CUARTO_ARRIBA")},
        {"GANA_LIBRO",  ALSO,  gain("LIBRO")},
    });
    room.sequences();
    // He is hidden until the lift has opened, then appears inside it and walks out. He is kept in
    // front during that walk only; without FORWARD_FALSE he would stay in front of everything
    // afterwards. REUBICA_GANADOR stands last and is CALLED, so it runs only when the decision
    // above finds ENTREGO_LIBRO missing.
    room.flow("DELAY_CUARTO_ARRIBA_INTRO", {
        {NOP,                                           START,  nop()},
        {"SHOW_MAP_CUARTO_ARRIBA",                      THEN,   markOnMap("CUARTO_ARRIBA")},
        {"OCULTA_FLECHA_ARRIBA_CUARTO_ARRIBA",          ALSO,   hide("FLECHA_ARRIBA_CUARTO_ARRIBA")},
        {"A_CUARTO_ARRIBA",                             ALSO,   enter("CUARTO_ARRIBA", FRONT)},
        {"DECIDE_ENTREGO_LIBRO",                        ALSO,   when("DONTHAVE@ENTREGO_LIBRO", "REUBICA_GANADOR").otherwise(NADA)},
        {"OCULTA_TOBAL",                                ALSO,   hide(hero)},
        {"PUERTA_ASCENSOR_ARRIBA_GPLAY_ABRE_PINTADO",   ALSO,   play("PUERTA_ASCENSOR_ARRIBA", "AbrePintado").hold(10)},
        {"PUERTA_ASCENSOR_ARRIBA_GSTOP_NORMAL_PINTADO", THEN,   stopAt("PUERTA_ASCENSOR_ARRIBA", "NormalPintado")},
        {"MUESTRA_TOBAL",                               ALSO,   show(hero)},
        {"FORWARD_TRUE",                                ALSO,   keepInFront(hero)},
        {"MUEVE_TOBAL_ENTRA_ASCENSOR",                  ALSO,   place(hero, "mcGuiaEntraAscensor")},
        {"CAMINAR_FLECHA",                              THEN,   walkToItem("FLECHA_ARRIBA_CUARTO_ARRIBA", FRONT).hold(10)},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_ARRIBA",         THEN,   show("FLECHA_ARRIBA_CUARTO_ARRIBA")},
        {"FORWARD_FALSE",                               ALSO,   keepInFront(hero, false)},
        {"REUBICA_GANADOR",                             CALLED, bringToScene("mcGanador", "CUARTO_ARRIBA")},
    });
    room.ground();
    room.hero();

    room.thing(winner, "mcGanador");
    // The long talk can be had once. After HABLO_GANADOR is set, a click brings a remark only, and
    // he does not even walk over.
    room.onClick({
        {"DECIDE_HABLO_GANADOR", START,  when("HAVE@HABLO_GANADOR", "COMENTA_CONSEJOS").otherwise("CAMINAR_TARGET")},
        {"COMENTA_CONSEJOS",     CALLED, remark("arriba.por_escrito")},
        {"CAMINAR_TARGET",       CALLED, walkToItem(winner, RIGHT)},
        {"GANADOR_1",            THEN,   talk("GANADOR_1").unhurried()},
    });
    // Runs in two strands. The first walks, talks from GANADOR_11 on and, when the talk is over,
    // hides the winner and puts GANADOR_INV into the inventory. The second is started by the lines
    // themselves: GANADOR_11 makes him hold out the book, and GANADOR_12 calls DUMMY_LIBRO, where
    // LIBRO is lost and ENTREGO_LIBRO set. So the book changes hands in the middle of the talk and
    // not at the drop. MUESTRA_GET_BOOK is called in Spanish only.
    room.onDrop("LIBRO", {
        {"DECIDE_HABLO_GANADOR",         START,  when("HAVE@HABLO_GANADOR", "CAMINAR_TARGET").otherwise("COMENTA_HARIA")},
        {"COMENTA_HARIA",                CALLED, remark("arriba.ni_un_hola")},
        {"CAMINAR_TARGET",               CALLED, walkToItem(winner, RIGHT)},
        {"GANADOR_11",                   THEN,   talk("GANADOR_11").unhurried()},
        {NOP,                            THEN,   nop()},
        {"OCULTA_GANADOR_CUARTO_ARRIBA", THEN,   hide(winner)},
        {"GANA_GANADOR_INV",             ALSO,   gain("GANADOR_INV")},

        // His words and the winner's thanks call them.
        {"CHAR_GSTOP_ENTREGA_LIBRO", CALLED, stopAt(hero, "EntregaLibro")},
        {"DUMMY_LIBRO",              CALLED, nop()},
        {"PIERDE_LIBRO",             THEN,   lose("LIBRO")},
        {"EXPRESION_ALEGRE",         ALSO,   lockFace("Alegre", winner)},
        {"ADD_ENTREGO_LIBRO",        ALSO,   setFlag("ENTREGO_LIBRO")},
        {"DECIDE_SPANISH",           ALSO,   when("LANGUAGE_IS@SPANISH", "MUESTRA_GET_BOOK").otherwise(NADA)},
        {"GANADOR_GSTOP_LIBRO",      ALSO,   stopAt(winner, "Libro")},
        {"START_PAPEL",              ALSO,   sound("papel")},
        {"CHAR_RIGHT",               ALSO,   turn(RIGHT)},
        {"MUESTRA_GET_BOOK",         CALLED, showClip("Main.Root.mcCuartoPayaso.mcGetBook")},
    });

    room.scenery("PUERTA_ASCENSOR_ARRIBA", "mcPuertaAscensorArriba");

    // Used up for good when it is poured out in CUARTO_ARANA, while the umbrella below comes back
    // after a loss there.
    room.thing("BALDE_PEGAMENTO", "mcBaldePegamento");
    room.pickUp(BACK, "AgachaEspalda", "arriba.balde_pegamento");

    room.thing("PARAGUAS", "mcParaguas");
    room.pickUp(BACK, "AgachaEspalda", "arriba.paraguas");
    // The cases are tried in order. In CUARTO_ARANA with UTILIZAR_PARAGUAS up, it is opened and
    // USO_PARAGUAS tells the first spider's flow so. There with the mouse blocked but the flag
    // down, the click is ignored, as during her fall. Otherwise DELIVER lets him drag it like
    // other items. The mouse is locked in the right moment too, so with the first two cases
    // swapped the umbrella would never open.
    room.onUse({                                                 // against what falls from the spider's ceiling
        {"DECIDE_UTILIZAR_PARAGUAS",   START_INV, when("IN_SCENE@CUARTO_ARANA;HAVE@UTILIZAR_PARAGUAS", NOP).when("IN_SCENE@CUARTO_ARANA;MOUSE_IS_BLOCKED", NADA).otherwise("DELIVER")},
        {NOP,                          CALLED,    launch()},
        {"PIERDE_PARAGUAS",            THEN,      lose("PARAGUAS")},
        {"CHAR_GSTOP_COLOCA_PARAGUAS", ALSO,      stopAt(hero, "ColocaParaguas")},
        {"ADD_USO_PARAGUAS",           ALSO,      setFlag("USO_PARAGUAS")},
        {"DELIVER",                    CALLED,    Deed(START_DRAG)},
    });

    room.linkButton("BOTON_ARRIBA", "mcBotonArriba")->AlwaysForward = true;
    room.arrow(BACK);
    // The arrow is hidden before he enters the lift, and the intro shows it again on his return.
    // He stays in front until the door has closed, and only then is the way back queued in the
    // flows of CUARTO_PAYASO, so the room does not change while the door is still moving.
    room.onClick({
        {"CAMINAR",                                     START, walkToClicked(BACK).with(&Task::Teleport, false)},
        {"OCULTA_FLECHA_ARRIBA_CUARTO_ARRIBA",          THEN,  hide("FLECHA_ARRIBA_CUARTO_ARRIBA")},
        {"FORWARD_TRUE",                                ALSO,  keepInFront(hero)},
        {"CAMINAR_ENTRA_ASCENSOR",                      ALSO,  walkTo("mcGuiaEntraAscensor", LEFT).with(&Task::Teleport, false)},
        {"OCULTA_TOBAL",                                THEN,  hide(hero)},
        {"PUERTA_ASCENSOR_ARRIBA_GSTOP_NORMAL_PINTADO", ALSO,  stopAt("PUERTA_ASCENSOR_ARRIBA", "NormalPintado")},
        {"PUERTA_ASCENSOR_ARRIBA_GPLAY_CIERRA_PINTADO", ALSO,  play("PUERTA_ASCENSOR_ARRIBA", "CierraPintado")},
        {"FORWARD_FALSE",                               THEN,  keepInFront(hero, false)},
        {"DELAY_REGRESA",                               THEN,  queue("DELAY_CUARTO_PAYASO", "DELAY_CUARTO_PAYASO_REGRESA")},
    });

    // The arrow comes before the lift's door, which could otherwise cover it.
    room.frontToBack("RULE_FLECHA_ARRIBA_CUARTO_ARRIBA", {"FLECHA_ARRIBA_CUARTO_ARRIBA", "PUERTA_ASCENSOR_ARRIBA"});
    BuildDialogsArriba(room);
}
