#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// The hardware shop's back room, to the right of the zombies' dining room: nails, and another door through which
// brain and net can be thrown in vain.

namespace {

constexpr std::string_view zombie1 = "ZOMBIE1_CUARTO_DESPUES_ZOMBIES";
constexpr std::string_view zombie2 = "ZOMBIE2_CUARTO_DESPUES_ZOMBIES";

// Ends both visits, after the task REINICIA_JUEGO: they are put back to the table.
void putBack(Room& room, std::string_view loss) {
    room.goOn({
        {"SCREEN_PERDISTE",                "REINICIA_JUEGO",  gameOver(loss)},
        {"MUESTRA_FLECHA_IZQUIERDA",       ALSO,              show("FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES")},
        {"MUESTRA_FLECHA_DERECHA",         ALSO,              show("FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES")},
        {"ORIENTA_RIGHT_2",                ALSO,              turn(RIGHT, zombie1)},
        {"ORIENTA_RIGHT_3",                ALSO,              turn(RIGHT, zombie2)},
        {"ORIENTA_RIGHT_4",                ALSO,              turn(RIGHT, "ZOMBIE2_CUARTO_ZOMBIES")},
        {"VUELVE_ZOMBIE1",                 ALSO,              bringToScene("mcZombie1", "CUARTO_ZOMBIES")},
        {"VUELVE_ZOMBIE2",                 ALSO,              bringToScene("mcZombie2", "CUARTO_ZOMBIES")},
        {"MOUSE_ENABLED",                  ALSO,              freeInput()},
        {"MUESTRA_ZOMBIE1_CUARTO_ZOMBIES", ALSO,              show("ZOMBIE1_CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE2_CUARTO_ZOMBIES", ALSO,              show("ZOMBIE2_CUARTO_ZOMBIES")},
        {"MUESTRA_CURRENT_CHARACTER",      ALSO,              show(hero)},
        {"LIBERA_EXPRESION",               ALSO,              freeFace()},
        {"A_CUARTO_DESPUES_ZOMBIES_2",     ALSO,              enter("CUARTO_DESPUES_ZOMBIES", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                "SCREEN_PERDISTE", resumeMusic()},
    });
}

void visits(Room& room) {
    room.flow("DELAY_CUARTO_DESPUES_PIERDE_ZOMBIE2", {  // the brain has been eaten
        {NOP,                                                  START, nop()},
        {"REUBICA_ZOMBIE2",                                    THEN,  bringToScene("mcZombie2", "CUARTO_DESPUES_ZOMBIES")},
        {"MUEVE_ZOMBIE2_CUARTO_DESPUES_ZOMBIES_START_ZOMBIE2", ALSO,  place(zombie2, "mcGuiaStartZombie2")},
        {"ORIENTA_RIGHT",                                      ALSO,  turn(RIGHT, zombie2)},
        {"A_CUARTO_DESPUES_ZOMBIES",                           ALSO,  enter("CUARTO_DESPUES_ZOMBIES", LEFT, "mcGuiaLanzaCerebro")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES",     ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES")},
        {"OCULTA_FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES",       ALSO,  hide("FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES")},

        {"MUESTRA_ZOMBIE2_CUARTO_DESPUES_ZOMBIES",                "A_CUARTO_DESPUES_ZOMBIES", show(zombie2)},
        {"ACTIVA_ZOMBIE2_MASK",                                   ALSO,                       mask("mcZombie2", "mcMask")},
        {"START_CARTOON_SORPRENDE",                               ALSO,                       sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                                    ALSO,                       lockFace("Asustado")},
        {"CAMINAR",                                               ALSO,                       walkTo("mcTobal.mcGuiaAtacaZombie2", RIGHT, "mcZombie2")},
        {"DESACTIVA_ZOMBIE2_MASK",                                THEN,                       unmask("mcZombie2").hold(10)},
        {"OCULTA_CURRENT_CHARACTER",                              THEN,                       hide(hero)},
        {"ZOMBIE2_CUARTO_DESPUES_ZOMBIES_GPLAY_MUERDE_ZOMBIE2_2", ALSO,                       play(zombie2, "MuerdeZombie2").hold(20)},

        {"REINICIA_JUEGO",         THEN,   nop()},
        {"RED_ESC_GSTOP_NORMAL",   THEN,   stopAt("RED_ESC", "Normal")},
        {"DROP_LANZA_CEREBRO_DER", ALSO,   dropFlag("LANZA_CEREBRO_DER")},
        {"GANA_CEREBRO",           ALSO,   gain("CEREBRO")},
        {"DECIDE_UTILIZO_RED",     ALSO,   when("HAVE@UTILIZO_RED", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                CALLED, nop()},
        {"GANA_RED",               THEN,   gain("RED")},
        {"DROP_UTILIZO_RED",       ALSO,   dropFlag("UTILIZO_RED")},
    });
    putBack(room, "Zombies2");
    room.flow("DELAY_CUARTO_DESPUES_PIERDE_ZOMBIE1", {  // the net has caught the other one
        {NOP,                                                  START, nop()},
        {"REUBICA_ZOMBIE1",                                    THEN,  bringToScene("mcZombie1", "CUARTO_DESPUES_ZOMBIES")},
        {"MUEVE_ZOMBIE1_CUARTO_DESPUES_ZOMBIES_START_ZOMBIE1", ALSO,  place(zombie1, "mcGuiaStartZombie1")},
        {"A_CUARTO_DESPUES_ZOMBIES",                           ALSO,  enter("CUARTO_DESPUES_ZOMBIES", LEFT, "mcGuiaLanzaCerebro")},
        {"OCULTA_FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES",     ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES")},
        {"OCULTA_FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES",       ALSO,  hide("FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES")},

        {"MUESTRA_ZOMBIE1_CUARTO_DESPUES_ZOMBIES",             "A_CUARTO_DESPUES_ZOMBIES", show(zombie1)},
        {"ACTIVA_ZOMBIE1_MASK",                                ALSO,                       mask("mcZombie1", "mcMask")},
        {"START_CARTOON_SORPRENDE",                            ALSO,                       sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                                 ALSO,                       lockFace("Asustado")},
        {"CAMINAR",                                            ALSO,                       walkTo("mcTobal.mcGuiaAtacaZombie1", RIGHT, "mcZombie1")},
        {"DESACTIVA_ZOMBIE1_MASK",                             THEN,                       unmask("mcZombie1").hold(10)},
        {"OCULTA_CURRENT_CHARACTER",                           THEN,                       hide(hero)},
        {"ZOMBIE1_CUARTO_PREVIO_ZOMBIES_GPLAY_MUERDE_ZOMBIE1", ALSO,                       play(zombie1, "MuerdeZombie1").hold(20)},

        {"REINICIA_JUEGO",     THEN, nop()},
        {"ORIENTA_LEFT",       THEN, turn(LEFT, "ZOMBIE1_CUARTO_ZOMBIES")},
        {"DROP_LANZA_RED_DER", ALSO, dropFlag("LANZA_RED_DER")},
        {"GANA_RED",           ALSO, gain("RED")},
    });
    putBack(room, "Zombie3");
}

}  // namespace

void SF_CuartoDespuesZombiesTasks() {
    Room room("CUARTO_DESPUES_ZOMBIES");
    room.scene().MultiCharacterSort = true;
    room.startKit({
        {NOP,                       START, nop()},
        {"GANA_RECIPIENTE_CEREBRO", THEN,  gain("RECIPIENTE_CEREBRO")},
        {"GANA_RED",                ALSO,  gain("RED")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_DESPUES_ZOMBIES_INTRO", {{NOP, START, nop()}});
    visits(room);
    room.ground();
    room.hero();

    room.person(zombie1, "mcZombie1");
    room.person(zombie2, "mcZombie2");

    room.scenery("AUX_CEREBRO_DESPUES", "mcAuxCerebroDespues");
    room.onDrop("CEREBRO", {
        {NOP,                        START,                   nop()},
        {"CAMINAR_LANZA_CEREBRO",    THEN,                    walkTo("mcGuiaLanzaCerebro", LEFT)},
        {"PIERDE_CEREBRO",           ALSO,                    lose("CEREBRO")},
        {"CHAR_GPLAY_LANZA_CEREBRO", "CAMINAR_LANZA_CEREBRO", play(hero, "LanzaCerebro")},
        {"ADD_LANZA_CEREBRO_DER",    THEN,                    setFlag("LANZA_CEREBRO_DER")},
        {"DELAY_LANZA_CEREBRO",      ALSO,                    queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_CEREBRO")},
    });
    room.onDrop("RED", {
        {NOP,                     START, nop()},
        {"CAMINAR_LANZA_CEREBRO", THEN,  walkTo("mcGuiaLanzaCerebro", LEFT)},
        {"PIERDE_RED",            THEN,  lose("RED")},
        {"CHAR_GPLAY_LANZA_RED",  ALSO,  play(hero, "LanzaRed")},
        {"ADD_LANZA_RED_DER",     THEN,  setFlag("LANZA_RED_DER")},
        {"DELAY_LANZA_RED",       ALSO,  queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_RED")},
    });

    room.thing("CLAVOS", "mcClavos");
    room.pickUp(RIGHT, "AgachaPerfil", "despues_zombies.clavos");
    room.onDrop("MARTILLO", {{"DELAY_MARTILLO_CLAVO", START_INV, queue("DELAY_CUARTO_FANTASMA", "DELAY_CUARTO_FANTASMA_MARTILLO_CLAVO")}});
    room.onDrop("TABLAS", {{"DELAY_TABLA_CLAVO", START_INV, queue("DELAY_CUARTO_FANTASMA", "DELAY_CUARTO_FANTASMA_TABLA_CLAVO")}});

    room.linkButton("BOTON_DESPUES_ZOMBIES", "mcBotonDespuesZombies")->AlwaysForward = true;
    room.arrow(LEFT);
    room.onClick({
        {"CAMINAR",                 START,  walkToClicked(LEFT)},
        {"SHOW_MAP_CUARTO_ZOMBIES", THEN,   markOnMap("CUARTO_ZOMBIES")},
        {"DECIDE_DERROTO_ZOMBIES",  ALSO,   when("HAVE@DERROTO_ZOMBIES", "A_CUARTO_ZOMBIES").otherwise(NOP)},
        {"A_CUARTO_ZOMBIES",        CALLED, enter("CUARTO_ZOMBIES", LEFT, "mcFlechaDerecha.mcTarget")},
        {NOP,                       CALLED, nop()},
        {"ADD_ENTRO_DERECHA",       THEN,   setFlag("ENTRO_DERECHA")},
        {"DELAY_INTRO",             ALSO,   queueIntro("CUARTO_ZOMBIES")},
    });
    room.exit(RIGHT, "CUARTO_ARRIBA_ZOMBIES", {.facing = LEFT});  // he comes out at the gallery's right end
    room.exit(BACK, "CUARTO_DUMMY1");

    // The warning sign is put up after the first bite.
    room.hideClips({"mcGuiaStart", "mcGuiaStartZombie1", "mcMask", "mcGuiaLanzaCerebro", "mcIconZombies"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES", {"FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES", "FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES"});
}
