/*
 * Builds a room around one character, velk, whose answers depend on the flag CONTO_TRUFO and on
 * the item PERRITO_INV. Until the flag is set, a click plays the greeting, which sets it partway
 * through, and a drop of the item gets just a remark. Once it is set, the two swap over: the click
 * gives a remark, and the drop runs the exchange. Flows and dialogue lines find each other by
 * name, so a renamed row must be changed on both sides.
 */
#include "roomkit/Room.h"

// The waiting room. Velk has lost his dog; who brings it back gets a cage.

namespace {

constexpr std::string_view velk = "VELK_CUARTO_PREVIO_SKATE";

void InitDialogsPrevioSkate(Room& room) {
    room.dialogue("Normal", {
        {"VELK_PERRITO_1", hero, "previo_skate.te_suena",           next()},
        {"VELK_PERRITO_2", velk, "previo_skate.igualito",           next()},
        {"VELK_PERRITO_3", hero, "previo_skate.me_prometiste",      next()},
        {"VELK_PERRITO_4", velk, "previo_skate.una_jaula_gigante",  next().margin(150).starts("GANA_JAULA")},
        {"VELK_PERRITO_5", hero, "previo_skate.cabe_el_mas_grande", next()},
        {"VELK_PERRITO_6", velk, "previo_skate.el_zapato_no",       end()},

        {"VELK_SALUDO_1",  hero, "previo_skate.que_haces_aqui",           next()},
        {"VELK_SALUDO_2",  velk, "previo_skate.hasta_que_hierva_el_agua", next().margin(200)},
        {"VELK_SALUDO_3",  hero, "previo_skate.todo_el_dia",              next()},
        {"VELK_SALUDO_4",  velk, "previo_skate.leo_tu_libro",             next()},
        {"VELK_SALUDO_5",  hero, "previo_skate.un_lema",                  next()},
        {"VELK_SALUDO_6",  velk, "previo_skate.el_lema",                  next().margin(150).faces("Asombrado", "Asombrado").unhurried()},
        {"VELK_SALUDO_7",  hero, "previo_skate.asi_se_venden",            next().faces("Asombrado", "Asombrado")},
        {"VELK_SALUDO_8",  velk, "previo_skate.ya_devoro_cuatro",         next().faces("Alegre", "Alegre")},
        {"VELK_SALUDO_9",  hero, "previo_skate.lector_fiel",              next().faces("Alegre", "Normal")},
        {"VELK_SALUDO_10", hero, "previo_skate.algo_util",                next()},
        {"VELK_SALUDO_11", velk, "previo_skate.si_me_traes_a_trufo",      next().flag("CONTO_TRUFO").unhurried()},
        {"VELK_SALUDO_12", hero, "previo_skate.el_de_los_carteles",       next()},
        {"VELK_SALUDO_13", velk, "previo_skate.los_tres",                 next().unhurried()},
        {"VELK_SALUDO_14", hero, "previo_skate.una_papa_con_collar",      end()},
    });
}

}  // namespace

void SF_CuartoPrevioSkateTasks() {
    Room room("CUARTO_PREVIO_SKATE");
    room.startKit({
        {NOP,                START, nop()},
        {"GANA_PERRITO_INV", THEN,  gain("PERRITO_INV")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_SKATE_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing(velk, "mcVelk", "previo_skate.velk");
    room.onClick({
        {"DECIDE_CONTO_TRUFO", START,  when("HAVE@CONTO_TRUFO", "COMENTA_TRAER").otherwise("CAMINAR_TARGET")},
        {"COMENTA_TRAER",      CALLED, remark("previo_skate.hay_que_traerle_a_trufo")},
        {"CAMINAR_TARGET",     CALLED, walkToClicked(LEFT)},
        {"VELK_SALUDO_1",      THEN,   talk("VELK_SALUDO_1")},
    });
    // Without CONTO_TRUFO the drop ends at the remark, and PERRITO_INV is kept because lose() is
    // on the other branch. With it, the dog's rows are tied by name to the walk and do not wait
    // for the talk. The cage comes from VELK_PERRITO_4, so that line has to be reached after velk
    // is already disabled.
    room.onDrop("PERRITO_INV", {
        {"DECIDE_CONTO_TRUFO",   START,            when("HAVE@CONTO_TRUFO", "CAMINAR_TARGET").otherwise("COMENTA_PERRITO")},
        {"COMENTA_PERRITO",      CALLED,           remark("previo_skate.esa_correa_vacia")},
        {"CAMINAR_TARGET",       CALLED,           walkToClicked(LEFT)},
        {"VELK_PERRITO_1",       THEN,             talk("VELK_PERRITO_1")},
        {"GANA_JAULA",           CALLED,           gain("JAULA")},  // called by the dialogue
        {"MUESTRA_PERRITO_VELK", "CAMINAR_TARGET", show("PERRITO_VELK")},
        {"PIERDE_PERRITO_INV",   ALSO,             lose("PERRITO_INV")},
        {"EXPRESION_ALEGRE",     ALSO,             lockFace("Alegre", velk)},
        {"DISABLE_VELK",         ALSO,             disable(velk)},
        {"START_LAMETAZO",       ALSO,             sound("lametazo")},  // he has been missed
    });

    room.scenery("PERRITO_VELK", "mcPerritoVelk");
    room.linkButton("BOTON_PREVIO_SKATE", "mcBotonPrevioSkate");
    room.exit(FRONT, "CUARTO_IMAN");
    room.exit(RIGHT, "CUARTO_SKATE", {.facing = FRONT, .onMap = true});

    // The dog starts out of sight and appears when MUESTRA_PERRITO_VELK shows it in the drop flow.
    room.hideClips({"mcPerritoVelk"});
    room.frontToBack("RULE_PERRITO_VELK", {"PERRITO_VELK", velk});
    InitDialogsPrevioSkate(room);
}
