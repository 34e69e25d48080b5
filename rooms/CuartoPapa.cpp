/*
 * Runs the father's errand in two stages, kept apart by the flag CONTO_CARLITOS. The first click
 * plays the long talk, which hands over GLOBO and sets the flag at its last line; later clicks get
 * one short line. Dropping NINO_INV on him is refused until the flag is set, then pays out LAPIZ
 * and CINTURON and disables him. Flows start the dialogues, and dialogue lines in turn start steps
 * of the flows by name, so the names must match on both sides.
 */
#include "roomkit/Room.h"

// A father has lost his little son. Who promises to find him gets a balloon, who brings him back a pencil and a
// belt. A skateboard lies about.

namespace {

void InitDialogsPapa(Room& room) {
    constexpr std::string_view papa = "PAPA";
    room.dialogue("Normal", {
        {"DIALOGO_PAPA_1",    hero, "papa.hola",                next().at(20, 0)},
        {"DIALOGO_PAPA_1_2",  papa, "papa.hola_muchacho",       next()},
        {"DIALOGO_PAPA_1_3",  hero, "papa.por_que_triste",      next().at(20, 0)},
        {"DIALOGO_PAPA_1_4",  papa, "papa.perdi_a_mi_hijo",     next().at(-50, 0)},
        {"DIALOGO_PAPA_1_5",  hero, "papa.como_se_llama",       next().at(20, 0)},
        {"DIALOGO_PAPA_1_6",  papa, "papa.carlitos",            next()},
        {"DIALOGO_PAPA_1_7",  hero, "papa.como_se_perdio",      next().at(20, 0)},
        {"DIALOGO_PAPA_1_8",  papa, "papa.preste_la_bicicleta", next().at(-100, 0).margin(40)},
        {"DIALOGO_PAPA_1_9",  hero, "papa.no_entiendo",         next().at(50, 0)},
        {"DIALOGO_PAPA_1_10", papa, "papa.asiento_de_atras",    next().at(-50, 0)},
        {"DIALOGO_PAPA_1_11", hero, "papa.irresponsable",       next().at(50, 0)},
        {"DIALOGO_PAPA_1_12", papa, "papa.cosas_valiosas",      next().at(-100, 0).margin(40)},
        {"DIALOGO_PAPA_1_13", hero, "papa.me_ofrezco",          next().at(100, 0).margin(40)},
        {"DIALOGO_PAPA_1_14", papa, "papa.podras",              next().at(-30, 0)},
        {"DIALOGO_PAPA_1_15", hero, "papa.seguro",              next().at(20, 0)},
        {"DIALOGO_PAPA_1_16", papa, "papa.adelanto",            next().at(-50, 0).margin(40).starts("GANA_GLOBO")},
        {"DIALOGO_PAPA_1_17", hero, "papa.volvere",             next().at(70, 0).margin(40)},
        {"DIALOGO_PAPA_1_18", papa, "papa.confio",              end().flag("CONTO_CARLITOS")},

        {"DIALOGO_PAPA_2", hero, "papa.lo_prometi", end()},

        {"DIALOGO_PAPA_3",    hero, "papa.es_su_hijo",       next().at(20, 0)},
        {"DIALOGO_PAPA_3_2",  papa, "papa.carlitos_por_fin", next().at(-50, 0).starts("DUMMY_PAPA")},
        {"DIALOGO_PAPA_3_3",  hero, "papa.no_fue_nada",      next().at(20, 0).starts("PAPA_GSTOP_PAPA_CONTENTO")},
        {"DIALOGO_PAPA_3_4",  papa, "papa.eres_un_heroe",    next().at(-50, 0)},
        {"DIALOGO_PAPA_3_5",  hero, "papa.nombre_completo",  next().at(20, 0)},
        {"DIALOGO_PAPA_3_6",  papa, "papa.como_pagarte",     next().at(-50, 0)},
        {"DIALOGO_PAPA_3_7",  hero, "papa.hablo_de_cosas",   next().at(50, 0)},
        {"DIALOGO_PAPA_3_8",  papa, "papa.lapiz_y_cinturon", next().at(-50, -50).starts("DUMMY_GANA_OBJETOS").unhurried()},
        {"DIALOGO_PAPA_3_9",  hero, "papa.debo_seguir",      next().at(100, 0).margin(40)},
        {"DIALOGO_PAPA_3_10", papa, "papa.lo_cuidare",       next().at(-20, 0)},
        {"DIALOGO_PAPA_3_11", hero, "papa.eso_espero",       end().at(20, 0)},
    });
}

}  // namespace

void SF_CuartoPapaTasks() {
    Room room("CUARTO_PAPA");
    // The kit holds the boy, the item that the father's drop flow takes.
    room.startKit({
        {NOP,             START, nop()},
        {"GANA_NINO_INV", THEN,  gain("NINO_INV")},
    });
    room.sequences();
    // Nothing needs setting up on entry, so this intro is a single step that does nothing.
    room.flow("DELAY_CUARTO_PAPA_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.thing("PAPA", "mcPapa", "papa.hombre_preocupado");
    // With CONTO_CARLITOS set, the answer comes from where the hero stands; without it, DUMMY_2
    // heads the branch that walks up to the father first. GANA_GLOBO is CALLED so that it waits
    // for its line in the talk instead of following the talk's end.
    room.onClick({
        {NOP,                     START,  nop()},
        {"DECIDE_CONTO_CARLITOS", THEN,   when("HAVE@CONTO_CARLITOS", "DIALOGO_PAPA_2").otherwise("DUMMY_2")},
        {"DIALOGO_PAPA_2",        CALLED, talk("DIALOGO_PAPA_2")},
        {"DUMMY_2",               CALLED, nop()},
        {"CAMINAR_PAPA",          THEN,   walkToItem("PAPA", LEFT)},
        {"DIALOGO_PAPA_1",        THEN,   talk("DIALOGO_PAPA_1")},
        {"GANA_GLOBO",            CALLED, gain("GLOBO")},
    });
    // Without CONTO_CARLITOS the hero only remarks on it and keeps the boy. Otherwise the boy
    // leaves the inventory before the talk, and the father is disabled after it, so the reward is
    // not given twice. The two DUMMY steps let one starts() set off several steps: DUMMY_PAPA
    // brings both the PapaHijo picture and the sound, DUMMY_GANA_OBJETOS both gifts.
    room.onDrop("NINO_INV", {
        {"DECIDE_CONTO_CARLITOS", START,  when("HAVE@CONTO_CARLITOS", "CAMINAR_PAPA").otherwise("COMENTA_NO_LO_HARIA")},
        {"COMENTA_NO_LO_HARIA",   CALLED, remark("papa.no_lo_haria")},
        {"CAMINAR_PAPA",          CALLED, walkToItem("PAPA", LEFT)},
        {"PIERDE_NINO_INV",       THEN,   lose("NINO_INV")},
        {"ESTIRA_PERFIL",         ALSO,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"PAPA_GSTOP_NORMAL2",    THEN,   stopAt("PAPA", "Normal2")},
        {"CHAR_LEFT",             ALSO,   turn(LEFT).hold(5)},
        {"DIALOGO_PAPA_3",        THEN,   talk("DIALOGO_PAPA_3")},
        {"DISABLE_PAPA",          THEN,   disable("PAPA")},

        // The dialogue calls these.
        {"DUMMY_PAPA",               CALLED, nop()},
        {"PAPA_GSTOP_PAPA_HIJO",     THEN,   stopAt("PAPA", "PapaHijo")},
        {"START_CARTOON_SORPRENDE",  ALSO,   sound("cartoon_sorprende")},
        {"PAPA_GSTOP_PAPA_CONTENTO", CALLED, stopAt("PAPA", "PapaContento")},
        {"DUMMY_GANA_OBJETOS",       CALLED, nop()},
        {"GANA_LAPIZ",               THEN,   gain("LAPIZ")},
        {"GANA_CINTURON",            ALSO,   gain("CINTURON")},
    });

    room.thing("SKATE", "mcSkate");
    room.pickUp(BACK, "AgachaEspalda", "papa.patineta");

    room.linkButton("BOTON_PAPA", "mcBotonPapa");
    // The way to CUARTO_MONO goes through that room's intro, which does the entering itself and
    // decides whether the monkey attacks. A plain exit would not ask for that intro.
    room.exitIntoIntro(RIGHT, "CUARTO_MONO");
    room.exit(BACK, "CUARTO_INICIO");
    room.exit(FRONT, "CUARTO_PREVIO_FOXY", {.onMap = true});

    // mcGuiaStart is a position; a lost game in CUARTO_MONO names it when going back to the
    // previous scene. That same flow, or a look through the hole, shows mcIconMono.
    room.hideClips({"mcGuiaStart", "mcIconMono"});
    InitDialogsPapa(room);
}
