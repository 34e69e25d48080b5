/*
 * Sets up a locked door, a worm to throw and tools to combine. The keypad compares the entry with
 * a value kept in another clip and, if it matches, opens the door and shows the left arrow. The
 * worm and the tool pairs are only started here: their drops queue flows that belong to
 * CUARTO_GALLINA and CUARTO_FANTASMA.
 */
#include "roomkit/Room.h"

// A bank vault's anteroom. Its door wants a code, which somebody has written down; hammer and planks lie about,
// and a worm can be thrown into the theatre next door.

namespace {

// Compares the entered code with what mcSolucionCarta2 holds, so the solution is not written here
// and follows that clip if it changes.
constexpr std::string_view rightCode = "DYNVAR@CLAVE_INGRESADA=Main.Root.mcCuartoPrevioGallina.mcSolucionCarta2";

// The digit count travels to the keypad screen in ScreenParam; the door below asks for 4.
Deed openKeypad(int digits) { return screen("mcIngresoCodigo", "Teclado").with(&Task::ScreenParam, digits); }

// The tool kit is put together by the ghost's room.
Deed combine(std::string_view flow) { return queue("DELAY_CUARTO_FANTASMA", flow); }

}  // namespace

void SF_CuartoPrevioGallinaTasks() {
    Room room("CUARTO_PREVIO_GALLINA");
    room.startKit({
        {NOP,                     START, nop()},
        {"GANA_PAPEL",            THEN,  gain("PAPEL")},
        {"GANA_LATA_LOMBRICES",   ALSO,  gain("LATA_LOMBRICES")},
        {"GANA_LOMBRICE",         ALSO,  gain("LOMBRICE")},
        {"GANA_SILBATO",          ALSO,  gain("SILBATO")},
        {"GANA_MAPA",             ALSO,  gain("MAPA")},
        {"ADD_ENTREGO_PEGAMENTO", ALSO,  setFlag("ENTREGO_PEGAMENTO")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_GALLINA_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.scenery("AUX_LOMBRICE", "mcAuxLombrice");
    // The worm leaves the inventory and SACO_LOMBRICE is dropped with it, so both agree that it is
    // gone before the other room's flow brings it in.
    room.onDrop("LOMBRICE", {
        {NOP,                      START, nop()},
        {"CAMINAR_LANZA_LOMBRICE", THEN,  walkTo("mcGuiaLanzaLombrice", RIGHT)},
        {"PIERDE_LOMBRICE",        THEN,  lose("LOMBRICE")},
        {"DROP_SACO_LOMBRICE",     ALSO,  dropFlag("SACO_LOMBRICE")},
        {"DELAY_INGRESA_LOMBRICE", ALSO,  queue("DELAY_CUARTO_GALLINA", "DELAY_CUARTO_GALLINA_INGRESA_LOMBRICE")},
    });

    room.scenery("PUERTA_PREVIO_GALLINA", "mcPuertaPrevioGallina");

    room.thing("TECLADO_PREVIO_GALLINA", "mcTecladoPrevioGallina", "previo_gallina.teclado");
    // The decision has to follow the keypad step, since it reads what was entered there. A right
    // code opens the door, takes the paper away and disables the keypad, so this runs to success
    // once. A wrong one brings only a turn and a remark; paper and keypad remain for another try.
    room.onClick({
        {"CAMINAR",                                        START,  walkToClicked(BACK)},
        {"CHAR_GSTOP_ESTIRA_MANO_ESPALDA_BRUJA",           THEN,   stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"SCREEN_NORMAL",                                  THEN,   openKeypad(4)},
        {"DECIDE_CLAVE_INGRESADA_BRUJA",                   THEN,   when(rightCode, NOP).otherwise("DUMMY_FALLO")},
        {NOP,                                              CALLED, nop()},
        {"PUERTA_PREVIO_GALLINA_GPLAY_ABRIR",              THEN,   play("PUERTA_PREVIO_GALLINA", "Abrir")},
        {"ORIENTA_LEFT",                                   ALSO,   turn(LEFT)},
        {"COMENTA_BINGO",                                  ALSO,   remark("previo_gallina.bingo")},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_PREVIO_GALLINA", ALSO,   show("FLECHA_IZQUIERDA_CUARTO_PREVIO_GALLINA")},
        {"DISABLE_EVENTS_TECLADO_PREVIO_GALLINA",          ALSO,   disable("TECLADO_PREVIO_GALLINA")},
        {"PIERDE_PAPEL",                                   ALSO,   lose("PAPEL")},
        {"DUMMY_FALLO",                                    CALLED, nop()},
        {"ORIENTA_LEFT_2",                                 THEN,   turn(LEFT)},
        {"MSJ_FALLO",                                      ALSO,   remark("previo_gallina.no_era").at(0, -10)},
    });

    room.thing("MARTILLO", "mcMartillo");
    room.pickUp(RIGHT, "AgachaPerfil", "previo_gallina.martillo");
    // Hammer, nails and boards are combined in pairs. Hammer and boards lie in this room, so that
    // pair is declared on both of them with the same flow, and it does not matter which one is
    // dropped on the other.
    room.onDrop("CLAVOS", {{"DELAY_MARTILLO_CLAVO", START_INV, combine("DELAY_CUARTO_FANTASMA_MARTILLO_CLAVO")}});
    room.onDrop("TABLAS", {{"DELAY_TABLA_MARTILLO", START_INV, combine("DELAY_CUARTO_FANTASMA_TABLA_MARTILLO")}});

    room.thing("TABLAS", "mcTablas");
    room.pickUp(LEFT, "AgachaPerfil", "previo_gallina.tablas");
    room.onDrop("CLAVOS", {{"DELAY_TABLA_CLAVO", START_INV, combine("DELAY_CUARTO_FANTASMA_TABLA_CLAVO")}});
    room.onDrop("MARTILLO", {{"DELAY_TABLA_MARTILLO", START_INV, combine("DELAY_CUARTO_FANTASMA_TABLA_MARTILLO")}});

    room.linkButton("BOTON_PREVIO_GALLINA", "mcBotonPrevioGallina")->AlwaysForward = true;
    room.exit(BACK, "CUARTO_PREVIO_HOUSE");
    room.exit(LEFT, "CUARTO_DESPUES_ARANA", {.onMap = true});
    room.exitIntoIntro(RIGHT, "CUARTO_GALLINA");

    // The left arrow comes back with the right code; until then the way to CUARTO_DESPUES_ARANA is
    // closed.
    room.hideClips({"mcFlechaIzquierda", "mcGuiaStart", "mcGuiaLanzaLombrice", "mcIconGallina"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_PREVIO_GALLINA", {"FLECHA_DERECHA_CUARTO_PREVIO_GALLINA", "MARTILLO"});
}
