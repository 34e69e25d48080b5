/*
 * Offers a mallet, four exits and one long scene played across several rooms. Dropping the
 * monkey's head on its placeholder tests PUSO_BATERIA_MONO and either gives a remark or queues
 * DELAY_GANA_PIZZA. That flow sends the monkey into the pizzeria, swaps the pizza for its pieces
 * behind a curtain, passes through the legend screen and sets DERROTO_PIZZA at the very end.
 */
#include "roomkit/Room.h"

// The crossing between the yandere, the pizzeria, the gym and the way back. A mallet hangs here. The robot monkey
// can be set down before the pizzeria, as a bait for what waits in its kitchen.

namespace {

// The monkey has a name in each room, but its clip is called mcMono in both. Walks and masks use
// the clip name, while turning, showing and placing use these, so the right one depends on which
// room the step plays in.
constexpr std::string_view mono = "MONO_CUARTO_DESPUES_YANDERE";
constexpr std::string_view monoPizza = "MONO_CUARTO_PIZZA";
constexpr std::string_view pizza = "PIZZA_CUARTO_PIZZA";

// Registers the scene that the monkey drop starts. It hides the right arrow at its beginning and
// shows it at its end, so a change that cuts the flow short has to bring the arrow back itself.
void pizzaFinale(Room& room) {
    // The head is lost here and not in the drop, so a refused drop keeps it. The monkey's clip is
    // brought to each scene before it is shown or turned there. The curtain covers the swap of
    // pizza and pieces, and opening it names two rows, ACTIVA_TOBAL_MASK and
    // MUEVE_MONO_PARADA_MONO, so hero and monkey are in place first. The pieces are hidden during
    // the legend screen, and the return waits for that screen's hold. Arrows, flag and map cross
    // come last, after the final remark.
    room.flow("DELAY_GANA_PIZZA", {
        {NOP,                        START, nop()},
        {"SHOW_MAP_CUARTO_PIZZA",    THEN,  markOnMap("CUARTO_PIZZA")},
        {"OCULTA_FLECHA_DERECHA",    ALSO,  hide("FLECHA_DERECHA_CUARTO_DESPUES_YANDERE")},
        {"CAMINAR_TOBAL_PUERTA",     ALSO,  walkTo("mcGuiaTobalPuerta", RIGHT)},
        {"ESTIRA_PERFIL",            THEN,  stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"PIERDE_CABEZA_INVENTARIO", THEN,  lose("CABEZA_INVENTARIO")},
        {"ORIENTA_RIGHT",            ALSO,  turn(RIGHT)},

        // The monkey walks through the door.
        {"ORIENTA_MONO_RIGHT",          THEN,                       turn(RIGHT, mono)},
        {"REUBICA_MONO",                ALSO,                       bringToScene("mcMono", "CUARTO_DESPUES_YANDERE")},
        {"MUESTRA_MONO",                ALSO,                       show(mono)},
        {"MUEVE_MONO_MONO_DESACTIVADO", ALSO,                       place(mono, "mcGuiaMonoDesactivado").hold(20)},
        {"CAMINAR_MONO_MONO_PUERTA",    THEN,                       walkTo("mcGuiaMonoPuerta", LEFT, "mcMono")},
        {"ACTIVA_MONO_MASK",            ALSO,                       mask("mcMono", "mcMaskCuartoPrevio")},
        {"OCULTA_MONO",                 "CAMINAR_MONO_MONO_PUERTA", hide(mono)},
        {"DESACTIVA_MONO_MASK",         THEN,                       unmask("mcMono")},
        {"A_CUARTO_PIZZA",              ALSO,                       enter("CUARTO_PIZZA", RIGHT)},

        {"OCULTA_TOBAL",             ALSO,             hide(hero)},
        {"ACTIVA_MONO_MASK_PIZZA",   "A_CUARTO_PIZZA", mask("mcMono", "mcMaskCuartoPizza")},
        {"REUBICA_MONO_PIZZA",       THEN,             bringToScene("mcMono", "CUARTO_PIZZA")},
        {"ORIENTA_MONO_PIZZA_RIGHT", THEN,             turn(RIGHT, monoPizza)},
        {"MUESTRA_PIZZA",            THEN,             show(pizza)},
        {"DUMMY_2",                  THEN,             nop()},

        // It stops before the pizza, which has seen it.
        {"CAMINAR_MONO_MONO_PIZZA",    THEN,                      walkTo("mcGuiaMonoPizza", LEFT, "mcMono")},
        {"DUMMY_3",                    ALSO,                      nop().hold(20)},
        {"DESACTIVA_MONO_MASK_PIZZA",  "CAMINAR_MONO_MONO_PIZZA", unmask("mcMono")},
        {"ORIENTA_MONO_PIZZA_RIGHT_2", ALSO,                      turn(RIGHT, monoPizza)},
        {"MONO_GSTOP_TRISTE",          ALSO,                      stopAt(monoPizza, "Triste")},
        {"MUEVE_MONO_PARADA_MONO",     ALSO,                      place(monoPizza, "mcGuiaParadaMono")},
        {"PIZZA_GPLAY_ASUSTA",         "DUMMY_3",                 play(pizza, "Asusta")},
        {"MUESTRA_CORTINA",            ALSO,                      show("CORTINA")},
        {"CORTINA_GPLAY_CIERRA",       ALSO,                      play("CORTINA", "Cierra").hold(20)},

        // Behind the curtain all is over.
        {"OCULTA_CORTINA",          THEN,                                       hide("CORTINA")},
        {"DUMMY_4",                 ALSO,                                       nop()},
        {"OCULTA_PIZZA",            THEN,                                       hide(pizza)},
        {"MUESTRA_PEDAZOS_PIZZA1",  ALSO,                                       show("PEDAZOS_PIZZA1")},
        {"MUESTRA_PEDAZOS_PIZZA2",  ALSO,                                       show("PEDAZOS_PIZZA2")},
        {"MUESTRA_PEDAZOS_PIZZA3",  ALSO,                                       show("PEDAZOS_PIZZA3")},
        {"MUESTRA_TOBAL",           ALSO,                                       show(hero)},
        {"CORTINA_AL_FRENTE",       ALSO,                                       bringToFront("CORTINA")},
        {"ACTIVA_TOBAL_MASK",       "MUESTRA_TOBAL",                            mask("mcTobal", "mcMaskCuartoPizza")},
        {"MUESTRA_CORTINA_2",       THEN,                                       show("CORTINA")},
        {"MUEVE_TOBAL_ENTRA_TOBAL", ALSO,                                       place(hero, "mcGuiaEntraTobal")},
        {"CORTINA_GPLAY_ABRE",      "ACTIVA_TOBAL_MASK;MUEVE_MONO_PARADA_MONO", play("CORTINA", "Abre")},
        {"OCULTA_CORTINA_2",        THEN,                                       hide("CORTINA")},
        {"CAMINAR_PARADA_TOBAL2",   ALSO,                                       walkTo("mcGuiaParadaTobal2", RIGHT)},
        {"DESACTIVA_TOBAL_MASK",    THEN,                                       unmask("mcTobal")},
        {"COMENTA_PLAN",            ALSO,                                       remark("despues_yandere.plan_funciono").hold(10)},

        {"A_CUARTO_LEYENDA",         THEN,                enter("CUARTO_LEYENDA", FRONT)},
        {"OCULTA_INVENTARIO",        ALSO,                hideInventory()},
        {"LEYENDA_GSTOP_10_MINUTOS", ALSO,                stopAt("LEYENDA_TEXTO", "10Minutos").hold(20)},
        {"OCULTA_PEDAZOS_PIZZA1",    "OCULTA_INVENTARIO", hide("PEDAZOS_PIZZA1")},
        {"OCULTA_PEDAZOS_PIZZA2",    ALSO,                hide("PEDAZOS_PIZZA2")},
        {"OCULTA_PEDAZOS_PIZZA3",    ALSO,                hide("PEDAZOS_PIZZA3")},

        {"A_CUARTO_PIZZA_2",         "LEYENDA_GSTOP_10_MINUTOS", enter("CUARTO_PIZZA", RIGHT)},
        {"MUEVE_TOBAL_PARADA_TOBAL", ALSO,                       place("TOBAL_CUARTO_PIZZA", "mcGuiaParadaTobal")},
        {"MUESTRA_INVENTARIO",       ALSO,                       showInventory()},
        {"ORIENTA_LEFT",             "MUEVE_TOBAL_PARADA_TOBAL", turn(LEFT)},
        {"CHAR_GPLAY_AGARRA_PANZA",  ALSO,                       play(hero, "AgarraPanza").hold(15)},
        {"ORIENTA_RIGHT_2",          THEN,                       turn(RIGHT)},
        {"COMENTA_DELICIOSA",        THEN,                       remark("despues_yandere.pizza_deliciosa")},

        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_PIZZA", THEN, show("FLECHA_IZQUIERDA_CUARTO_PIZZA")},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_PIZZA",   ALSO, show("FLECHA_DERECHA_CUARTO_PIZZA")},
        {"MUESTRA_FLECHA_ARRIBA_CUARTO_PIZZA",    ALSO, show("FLECHA_ARRIBA_CUARTO_PIZZA")},
        {"MUESTRA_FLECHA_ABAJO_CUARTO_PIZZA",     ALSO, show("FLECHA_ABAJO_CUARTO_PIZZA")},
        {"MUESTRA_FLECHA_DERECHA",                ALSO, show("FLECHA_DERECHA_CUARTO_DESPUES_YANDERE")},
        {"ADD_DERROTO_PIZZA",                     ALSO, setFlag("DERROTO_PIZZA")},
        {"SHOW_X_CUARTO_PIZZA",                   ALSO, crossOnMap("CUARTO_PIZZA")},
    });
}

}  // namespace

// Assembles the room; pizzaFinale() is called after sequences() like the other flow, and it has to
// register the name that the drop on AUX_MONO queues.
void SF_CuartoDespuesYandereTasks() {
    Room room("CUARTO_DESPUES_YANDERE");
    // CABEZA_INVENTARIO is the item this room takes. The kit does not set PUSO_BATERIA_MONO, so
    // with the kit alone a drop on the monkey's place leads to the remark about having no energy.
    room.startKit({
        {NOP,                      START, nop()},
        {"ADD_BRAZO_ZUZI_MAZO",    THEN,  setFlag("BRAZO_ZUZI_MAZO")},
        {"GANA_BATERIA",           ALSO,  gain("BATERIA")},
        {"GANA_CABEZA_INVENTARIO", ALSO,  gain("CABEZA_INVENTARIO")},
        {"GANA_DOCTOR_INV",        ALSO,  gain("DOCTOR_INV")},
        {"GANA_PELOTA",            ALSO,  gain("PELOTA")},
        {"GANA_TRAMPOLIN",         ALSO,  gain("TRAMPOLIN")},
        {"GANA_ASIENTO",           ALSO,  gain("ASIENTO")},
        {"GANA_COLCHON",           ALSO,  gain("COLCHON")},
        {"GANA_INFLADOR",          ALSO,  gain("INFLADOR")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_DESPUES_YANDERE_INTRO", {{NOP, START, nop()}});
    pizzaFinale(room);
    room.ground();
    room.hero();

    // The figure is declared here but its clip is hidden below; the flow shows it when the scene
    // begins.
    room.person(mono, "mcMono");

    room.thing("MAZO", "mcMazo");
    // The remark comes from the shared cosas texts and not from this room's own.
    room.pickUp(BACK, "EstiraManoEspalda", "cosas.mazo");

    // Marks the place where the head can be dropped, as the monkey itself is still hidden then.
    room.scenery("AUX_MONO", "mcAuxMono");
    // DELAY_GANA_PIZZA is two things here: the row that the decision picks and the flow that this
    // row queues. They may be renamed apart, but the decision must match the row and the queue
    // call must match the flow in pizzaFinale(). For example, with PUSO_BATERIA_MONO held the row
    // queues the flow; without it COMENTA_NOTIENE speaks and the head stays in the inventory.
    room.onDrop("CABEZA_INVENTARIO", {
        {"DECIDE_PUSO_BATERIA_MONO", START,  when("HAVE@PUSO_BATERIA_MONO", "DELAY_GANA_PIZZA").otherwise("COMENTA_NOTIENE")},
        {"COMENTA_NOTIENE",          CALLED, remark("despues_yandere.sin_energia")},
        {"DELAY_GANA_PIZZA",         CALLED, queue("DELAY_CUARTO_DESPUES_YANDERE", "DELAY_GANA_PIZZA")},
    });

    room.linkButton("BOTON_DESPUES_YANDERE", "mcBotonDespuesYandere");
    // The three neighbours reached this way are entered through their intros, so what happens on
    // arrival is decided by the flows of those rooms.
    room.exitIntoIntro(LEFT, "CUARTO_YANDERE");
    room.exitIntoIntro(RIGHT, "CUARTO_PIZZA");
    // The way back is a plain exit that is marked on the map and does not go through an intro.
    room.exit(FRONT, "CUARTO_DESPUES_ZUZI", {.onMap = true});
    room.exitIntoIntro(BACK, "CUARTO_BASKET");

    // The mask and the guides are used by pizzaFinale() while hidden, as shape and positions.
    // mcAuxMono is not in the list, because it has to be there to take the drop.
    room.hideClips({"mcGuiaStart", "mcMono", "mcMaskCuartoPrevio", "mcGuiaMonoDesactivado", "mcGuiaMonoPuerta",
                    "mcGuiaTobalPuerta", "mcIconPizza", "mcIconYandere"});
}
