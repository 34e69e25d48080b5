/*
 * A click on Zuzi runs one chain: the hero walks to her, remarks on her, and talks. The talk step
 * only names the first block, ZUZI_GANA_1; next() leads from each row to the one below, and end()
 * closes the talk.
 */
#include "roomkit/Room.h"

// Zuzi waits here. Once greeted she comes along, in the inventory.

namespace {

void InitDialogsZuzi(Room& room) {
    constexpr std::string_view zuzi = "ZUZI_CUARTO_ZUZI";
    room.dialogue("Alegre", {
        {"ZUZI_GANA_1", zuzi, "zuzi.hola",         next()},
        {"ZUZI_GANA_2", hero, "zuzi.que_sorpresa", next()},
        {"ZUZI_GANA_3", zuzi, "zuzi.me_llamaron",  next()},
        {"ZUZI_GANA_4", hero, "zuzi.que_alegria",  next()},
        {"ZUZI_GANA_5", zuzi, "zuzi.vamos_juntos", next()},
        {"ZUZI_GANA_6", hero, "zuzi.claro",        end().faces("Alegre", "Normal")},
    });
}

}  // namespace

void SF_CuartoZuziTasks() {
    Room room("CUARTO_ZUZI");
    room.startKit();
    room.sequences();
    room.ground();
    room.hero();

    room.thing("ZUZI_CUARTO_ZUZI", "mcZuzi", "zuzi.zuzi");
    // Hiding her and giving ZUZI_INV wait for the talk, so she is not in both places while it
    // runs. The face locked before the remark is freed last, or he would keep smiling in later
    // rooms.
    room.onClick({
        {"CAMINAR_ZUZI",            START, walkToItem("ZUZI_CUARTO_ZUZI", RIGHT)},
        {"EXPRESION_ALEGRE",        THEN,  lockFace("Alegre", "TOBAL_CUARTO_ZUZI")},
        {"COMENTA_ZUZI",            THEN,  remark("zuzi.llama").with(&Task::Expresion, "Alegre")},
        {"ZUZI_GANA_1",             THEN,  talk("ZUZI_GANA_1")},
        {"OCULTA_ZUZI_CUARTO_ZUZI", THEN,  hide("ZUZI_CUARTO_ZUZI")},
        {"GANA_ZUZI_INV",           ALSO,  gain("ZUZI_INV")},
        {"LIBERA_EXPRESION",        ALSO,  freeFace()},
    });

    room.linkButton("BOTON_ZUZI", "mcBotonZuzi");
    room.exit(LEFT, "CUARTO_INICIO");
    room.exit(RIGHT, "CUARTO_DESPUES_ZUZI", {.onMap = true});
    InitDialogsZuzi(room);
}
