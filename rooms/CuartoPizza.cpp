/*
 * Builds the kitchen around an intro flow that makes the entry itself and decides by DERROTO_PIZZA
 * whether the hero walks in normally or is crushed. The objects declared afterwards are the actors
 * and props of that scene, an inventory head that takes a battery, and an inflator to pick up. The
 * arrows start hidden, so the four exits cannot be used before they are shown.
 */
#include "roomkit/Room.h"

// The kitchen of a pizzeria. A giant pizza jumps on whoever comes in first; from the room behind the
// yandere's the monkey is sent ahead. Then four ways lead on.

void SF_CuartoPizzaTasks() {
    constexpr std::string_view pizza = "PIZZA_CUARTO_PIZZA";
    Room room("CUARTO_PIZZA");
    room.scene().MultiCharacterSort = true;
    // Besides the two items, the kit hides the pizza and shows the hero and two of the arrows that
    // are hidden further down.
    room.startKit({
        {NOP,                                   START, nop()},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_PIZZA", THEN,  show("FLECHA_DERECHA_CUARTO_PIZZA")},
        {"MUESTRA_CURRENT_CHARACTER",           ALSO,  show(hero)},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_PIZZA",  ALSO,  show("FLECHA_ARRIBA_CUARTO_PIZZA")},
        {"OCULTA_PIZZA_CUARTO_PIZZA",           ALSO,  hide(pizza)},
        {"GANA_LAPIZ",                          ALSO,  gain("LAPIZ")},
        {"GANA_BORRADOR",                       ALSO,  gain("BORRADOR")},
    });
    room.sequences();
    // With DERROTO_PIZZA set, A_CUARTO_PIZZA enters at the left arrow and the flow is done.
    // Otherwise DUMMY_2 starts the losing scene: the hero enters frightened at mcGuiaAplastaPizza,
    // the pizza speaks and jumps twice, and after the game over he is back in
    // CUARTO_DESPUES_YANDERE. A_CUARTO_PIZZA2 names DUMMY_2 because the row between them belongs
    // to the other case, and the music waits for the screen by name.
    room.flow("DELAY_CUARTO_PIZZA_INTRO", {
        {NOP,                               START,             nop()},
        {"DECIDE_DERROTO_PIZZA",            THEN,              when("HAVE@DERROTO_PIZZA", "A_CUARTO_PIZZA").otherwise("DUMMY_2")},
        {"DUMMY_2",                         CALLED,            nop()},
        {"A_CUARTO_PIZZA",                  CALLED,            enter("CUARTO_PIZZA", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"A_CUARTO_PIZZA2",                 "DUMMY_2",         enter("CUARTO_PIZZA", RIGHT, "mcGuiaAplastaPizza").with(&Task::Expresion, "Asustado").hold(20)},
        {"MUESTRA_ICON_PIZZA",              ALSO,              showClip("Main.Root.mcCuartoDespuesYandere.mcIconPizza")},
        {"START_CARTOON_SORPRENDE",         ALSO,              sound("cartoon_sorprende")},
        {"COMENTA_ENCANTA",                 "A_CUARTO_PIZZA2", remark("pizza.te_encanta", pizza).hold(10)},
        {"PIZZA_CUARTO_PIZZA_GPLAY_SALTA",  THEN,              play(pizza, "Salta")},
        {"OCULTA_CURRENT_CHARACTER",        THEN,              hide(hero)},
        {"PIZZA_CUARTO_PIZZA_GPLAY_SALTA2", ALSO,              play(pizza, "Salta2").hold(30)},
        {"REINICIA_JUEGO",                  THEN,              nop()},
        {"SCREEN_PERDISTE",                 THEN,              gameOver("GAME_OVER_PIZZA")},
        {"EXPRESION_NORMAL",                ALSO,              look("Normal")},
        {"A_CUARTO_DESPUES_YANDERE",        ALSO,              enter("CUARTO_DESPUES_YANDERE", FRONT, "mcGuiaStart")},
        {"ORIENTA_LEFT",                    ALSO,              turn(LEFT, pizza)},
        {"REACTIVA_SONIDO",                 "SCREEN_PERDISTE", resumeMusic()},
    });
    room.ground();

    room.person(pizza, "mcPizza");
    room.hero();

    room.scenery("MONO_CUARTO_PIZZA", "mcMono");
    room.onClick();
    room.scenery("CORTINA", "mcCortina")->AlwaysForward = true;
    room.scenery("PEDAZOS_PIZZA3", "mcPedazosPizza3");
    room.scenery("PEDAZOS_PIZZA2", "mcPedazosPizza2");
    room.scenery("PEDAZOS_PIZZA1", "mcPedazosPizza1");

    room.thing("CABEZA_INVENTARIO", "mcCabezaInventario", "pizza.cabeza_inventario");
    room.onClick();
    // The battery is used up, and the head stays in the inventory with a new caption.
    // PUSO_BATERIA_MONO is what records the change for other flows.
    room.onDrop("BATERIA", {
        {NOP,                             START_INV, nop()},
        {"PIERDE_BATERIA",                THEN,      lose("BATERIA")},
        {"CAMBIA_INFO_CABEZA_INVENTARIO", ALSO,      caption("CABEZA_INVENTARIO", "pizza.cabeza_operativa")},
        {"ADD_PUSO_BATERIA_MONO",         ALSO,      setFlag("PUSO_BATERIA_MONO")},
    });

    // Once picked up, it can be dropped on the flat ball from CUARTO_PREVIO_FOXY.
    room.thing("INFLADOR", "mcInflador");
    room.pickUp(LEFT, "EstiraManoPerfil", "pizza.inflador");

    room.linkButton("BOTON_PIZZA", "mcBotonPizza");
    room.exit(LEFT, "CUARTO_DESPUES_YANDERE");
    room.exit(RIGHT, "CUARTO_DESPUES_PIZZA", {.onMap = true});
    room.exit(FRONT, "CUARTO_PREVIO_PAYASO", {.onMap = true});
    room.exit(BACK, "CUARTO_PREVIO_CHARLIE", {.onMap = true});

    // The ways open once the pizza is beaten.
    room.hideClips({"mcCortina", "mcMaskCuartoPizza", "mcTobal", "mcGuiaPizza", "mcGuiaMonoPizza", "mcGuiaParadaTobal",
                    "mcGuiaParadaMono", "mcGuiaParadaTobal2", "mcPedazosPizza1", "mcPedazosPizza2", "mcPedazosPizza3",
                    "mcFlechaAbajo", "mcFlechaArriba", "mcFlechaDerecha", "mcFlechaIzquierda", "mcGuiaEntraTobal", "mcGuiaAplastaPizza"});
    // Runs from front to back, so the curtain covers the pizza and the monkey.
    room.frontToBack("RULE_CORTINA", {"CORTINA", "INFLADOR", "FLECHA_IZQUIERDA_CUARTO_PIZZA", pizza, "MONO_CUARTO_PIZZA"});
}
