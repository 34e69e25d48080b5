#include "roomkit/Room.h"
// clang-format off: tools/align-rooms lines up the tables

// The cellar corridor to the left of the zombies' dining room. Brain and net can be thrown in through the door, and
// one of the hosts comes out to say thank you.

namespace {

constexpr std::string_view zombie1 = "ZOMBIE1_CUARTO_PREVIO_ZOMBIES";
constexpr std::string_view zombie2 = "ZOMBIE2_CUARTO_PREVIO_ZOMBIES";

// Ends both visits, after the task REINICIA_JUEGO: they are put back to the table.
void putBack(Room& room, std::string_view loss) {
    room.goOn({
        {"SCREEN_PERDISTE",                "REINICIA_JUEGO",  gameOver(loss)},
        {"MUESTRA_FLECHA_DERECHA",         ALSO,              show("FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES")},
        {"MUESTRA_FLECHA_IZQUIERDA",       ALSO,              show("FLECHA_IZQUIERDA_CUARTO_PREVIO_ZOMBIES")},
        {"ORIENTA_LEFT",                   ALSO,              turn(LEFT, zombie1)},
        {"ORIENTA_LEFT_2",                 ALSO,              turn(LEFT, zombie2)},
        {"ORIENTA_LEFT_3",                 ALSO,              turn(LEFT, "ZOMBIE1_CUARTO_ZOMBIES")},
        {"VUELVE_ZOMBIE1",                 ALSO,              bringToScene("mcZombie1", "CUARTO_ZOMBIES")},
        {"VUELVE_ZOMBIE2",                 ALSO,              bringToScene("mcZombie2", "CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE1_CUARTO_ZOMBIES", ALSO,              show("ZOMBIE1_CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE2_CUARTO_ZOMBIES", ALSO,              show("ZOMBIE2_CUARTO_ZOMBIES")},
        {"MOUSE_ENABLED",                  ALSO,              freeInput()},
        {"MUESTRA_CURRENT_CHARACTER",      ALSO,              show(hero)},
        {"LIBERA_EXPRESION",               ALSO,              freeFace()},
        {"A_CUARTO_PREVIO_ZOMBIES_2",      ALSO,              enter("CUARTO_PREVIO_ZOMBIES", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                "SCREEN_PERDISTE", resumeMusic()},
    });
}

void visits(Room& room) {
    room.flow("DELAY_CUARTO_PREVIO_PIERDE_ZOMBIE1", {  // the brain has been eaten
        {NOP,                       START, nop()},
        {"REUBICA_ZOMBIE1",         THEN,  bringToScene("mcZombie1", "CUARTO_PREVIO_ZOMBIES")},
        {"MUEVE_ZOMBIE1_START",     ALSO,  place(zombie1, "mcGuiaStartZombie1")},
        {"A_CUARTO_PREVIO_ZOMBIES", ALSO,  enter("CUARTO_PREVIO_ZOMBIES", RIGHT, "mcGuiaLanzaCerebro")},
        {"OCULTA_FLECHA_DERECHA",   ALSO,  hide("FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES")},
        {"OCULTA_FLECHA_IZQUIERDA", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_PREVIO_ZOMBIES")},

        {"MUESTRA_ZOMBIE1",              "A_CUARTO_PREVIO_ZOMBIES", show(zombie1)},
        {"ACTIVA_ZOMBIE1_MASK",          ALSO,                      mask("mcZombie1", "mcMask")},
        {"START_CARTOON_SORPRENDE",      ALSO,                      sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",           ALSO,                      lockFace("Asustado")},
        {"CAMINAR",                      ALSO,                      walkTo("mcTobal.mcGuiaAtacaZombie1", LEFT, "mcZombie1")},
        {"DESACTIVA_ZOMBIE1_MASK",       THEN,                      unmask("mcZombie1").hold(10)},
        {"OCULTA_CURRENT_CHARACTER",     THEN,                      hide(hero)},
        {"ZOMBIE1_GPLAY_MUERDE_ZOMBIE1", ALSO,                      play(zombie1, "MuerdeZombie1").hold(20)},

        {"REINICIA_JUEGO",         THEN,   nop()},
        {"RED_ESC_GSTOP_NORMAL",   THEN,   stopAt("RED_ESC", "Normal")},
        {"DROP_LANZA_CEREBRO_IZQ", ALSO,   dropFlag("LANZA_CEREBRO_IZQ")},
        {"GANA_CEREBRO",           ALSO,   gain("CEREBRO")},
        {"DECIDE_UTILIZO_RED",     ALSO,   when("HAVE@UTILIZO_RED", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                CALLED, nop()},
        {"GANA_RED",               THEN,   gain("RED")},
        {"DROP_UTILIZO_RED",       ALSO,   dropFlag("UTILIZO_RED")},
    });
    putBack(room, "Zombies2");
    room.flow("DELAY_CUARTO_PREVIO_PIERDE_ZOMBIE2", {  // the net has caught the other one
        {NOP,                       START, nop()},
        {"REUBICA_ZOMBIE2",         THEN,  bringToScene("mcZombie2", "CUARTO_PREVIO_ZOMBIES")},
        {"MUEVE_ZOMBIE2_START",     ALSO,  place(zombie2, "mcGuiaStartZombie2")},
        {"A_CUARTO_PREVIO_ZOMBIES", ALSO,  enter("CUARTO_PREVIO_ZOMBIES", RIGHT, "mcGuiaLanzaCerebro")},
        {"OCULTA_FLECHA_DERECHA",   ALSO,  hide("FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES")},
        {"OCULTA_FLECHA_IZQUIERDA", ALSO,  hide("FLECHA_IZQUIERDA_CUARTO_PREVIO_ZOMBIES")},

        {"MUESTRA_ZOMBIE2",              "A_CUARTO_PREVIO_ZOMBIES", show(zombie2)},
        {"ACTIVA_ZOMBIE2_MASK",          ALSO,                      mask("mcZombie2", "mcMask")},
        {"START_CARTOON_SORPRENDE",      ALSO,                      sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",           ALSO,                      lockFace("Asustado")},
        {"CAMINAR",                      ALSO,                      walkTo("mcTobal.mcGuiaAtacaZombie2", LEFT, "mcZombie2")},
        {"DESACTIVA_ZOMBIE2_MASK",       THEN,                      unmask("mcZombie2").hold(10)},
        {"OCULTA_CURRENT_CHARACTER",     THEN,                      hide(hero)},
        {"ZOMBIE2_GPLAY_MUERDE_ZOMBIE2", ALSO,                      play(zombie2, "MuerdeZombie2").hold(20)},

        {"REINICIA_JUEGO",     THEN, nop()},
        {"DROP_LANZA_RED_IZQ", THEN, dropFlag("LANZA_RED_IZQ")},
        {"GANA_RED",           ALSO, gain("RED")},
    });
    putBack(room, "Zombie3");
}

}  // namespace

void SF_CuartoPrevioZombiesTasks() {
    Room room("CUARTO_PREVIO_ZOMBIES");
    room.scene().MultiCharacterSort = true;
    room.startKit({
        {NOP,                       START, nop()},
        {"GANA_RED",                THEN,  gain("RED")},
        {"GANA_RECIPIENTE_CEREBRO", ALSO,  gain("RECIPIENTE_CEREBRO")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_PREVIO_ZOMBIES_INTRO", {{NOP, START, nop()}});
    visits(room);
    room.ground();
    room.hero();

    room.person(zombie1, "mcZombie1");
    room.person(zombie2, "mcZombie2");

    room.scenery("AUX_CEREBREO_PREVIO", "mcAuxCerebreoPrevio");
    room.onDrop("CEREBRO", {
        {NOP,                        START,                   nop()},
        {"CAMINAR_LANZA_CEREBRO",    THEN,                    walkTo("mcGuiaLanzaCerebro", RIGHT)},
        {"PIERDE_CEREBRO",           ALSO,                    lose("CEREBRO")},
        {"CHAR_GPLAY_LANZA_CEREBRO", "CAMINAR_LANZA_CEREBRO", play(hero, "LanzaCerebro")},
        {"ADD_LANZA_CEREBRO_IZQ",    THEN,                    setFlag("LANZA_CEREBRO_IZQ")},
        {"DELAY_LANZA_CEREBRO",      ALSO,                    queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_CEREBRO")},
    });
    room.onDrop("RED", {
        {NOP,                     START, nop()},
        {"CAMINAR_LANZA_CEREBRO", THEN,  walkTo("mcGuiaLanzaCerebro", RIGHT)},
        {"PIERDE_RED",            THEN,  lose("RED")},
        {"CHAR_GPLAY_LANZA_RED",  ALSO,  play(hero, "LanzaRed")},
        {"ADD_LANZA_RED_IZQ",     THEN,  setFlag("LANZA_RED_IZQ")},
        {"DELAY_LANZA_RED",       ALSO,  queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_RED")},
    });

    room.linkButton("BOTON_PREVIO_ZOMBIES", "mcBotonPrevioZombies")->AlwaysForward = true;
    room.arrow(RIGHT);
    room.onClick({
        {"CAMINAR",                 START,  walkToClicked(RIGHT)},
        {"SHOW_MAP_CUARTO_ZOMBIES", THEN,   markOnMap("CUARTO_ZOMBIES")},
        {"DECIDE_DERROTO_ZOMBIES",  ALSO,   when("HAVE@DERROTO_ZOMBIES", "A_CUARTO_ZOMBIES").otherwise(NOP)},
        {"A_CUARTO_ZOMBIES",        CALLED, enter("CUARTO_ZOMBIES", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {NOP,                       CALLED, nop()},
        {"ADD_ENTRO_IZQUIERDA",     THEN,   setFlag("ENTRO_IZQUIERDA")},
        {"DELAY_INTRO",             ALSO,   queueIntro("CUARTO_ZOMBIES")},
    });
    room.exit(BACK, "CUARTO_DESPUES_CHARLIE", {.onMap = true});
    room.exit(LEFT, "CUARTO_DESPUES_PIZZA");

    room.hideClips({"mcGuiaStart", "mcGuiaLanzaCerebro", "mcGuiaStartZombie1", "mcMask", "mcGuiaStartZombie2", "mcIconZombies"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES", {"FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES", "FLECHA_IZQUIERDA_CUARTO_PREVIO_ZOMBIES"});
}
