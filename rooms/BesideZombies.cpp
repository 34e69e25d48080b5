/*
 * Writes the flows of a room beside CUARTO_ZOMBIES: the way in, the brain or net thrown through
 * the door, and the loss when a zombie comes out and bites. The loss is one flow put together by
 * several calls: comesOut opens it, bites goes on, then givesBackBrain or givesBackNet, and
 * goHome. Since goOn adds to the last flow made, no other flow may be started in between. Task
 * names are the joints: bites waits for the NOP of comesOut, and what follows waits for its
 * REINICIA_JUEGO.
 */
#include "rooms/BesideZombies.h"

// For zombie 1 the flow's name ends in _PIERDE_ZOMBIE1. Names put together here are temporary
// strings that the table only views; they last until the call returns.
void comesOut(Room& room, const BesideZombies& here, int zombie) {
    const std::string number = std::to_string(zombie);
    room.flow("DELAY_" + here.name + "_PIERDE_ZOMBIE" + number, {
        {NOP,                                                       START, nop()},
        {"REUBICA_ZOMBIE" + number,                                 THEN,  bringToScene("mcZombie" + number, here.room())},
        {"MUEVE_" + here.zombie(zombie) + "_START_ZOMBIE" + number, ALSO,  place(here.zombie(zombie), "mcGuiaStartZombie" + number)},
    });
}

// `bite` only names the task; the label played comes from the number, such as MuerdeZombie2. The
// mask stays on while the zombie walks up to the hero and comes off on arrival. Ten frames later
// the hero is hidden and the bite starts, both in one step. His locked face and his hiding last
// until goHome undoes them.
void bites(Room& room, const BesideZombies& here, int zombie, std::string_view bite) {
    const std::string number = std::to_string(zombie), who = here.zombie(zombie), clip = "mcZombie" + number;
    // MUESTRA_ waits for this name, as THEN would mean the hide just above it. The
    // std::string_view around it is needed because WaitsFor has no constructor for std::string.
    const std::string comesIn = "A_" + here.room();
    room.goOn({
        {comesIn,                             NOP,  enter(here.room(), here.in, "mcGuiaLanzaCerebro")},
        {"OCULTA_" + std::string(here.door),  ALSO, hide(here.door)},
        {"OCULTA_" + std::string(here.other), ALSO, hide(here.other)},

        {"MUESTRA_" + who,                      std::string_view(comesIn), show(who)},
        {"ACTIVA_ZOMBIE" + number + "_MASK",    ALSO,                      mask(clip, "mcMask")},
        {"START_CARTOON_SORPRENDE",             ALSO,                      sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",                  ALSO,                      lockFace("Asustado")},
        {"CAMINAR",                             ALSO,                      walkTo("mcTobal.mcGuiaAtacaZombie" + number, here.out, clip)},
        {"DESACTIVA_ZOMBIE" + number + "_MASK", THEN,                      unmask(clip).hold(10)},
        {"OCULTA_CURRENT_CHARACTER",            THEN,                      hide(hero)},
        {bite,                                  ALSO,                      play(who, "MuerdeZombie" + number).hold(20)},
        {"REINICIA_JUEGO",                      THEN,                      nop()},
    });
}

// The brain always comes back, the net only if the flag UTILIZO_RED is held: the branch then calls
// DUMMY_2, on which GANA_RED and DROP_UTILIZO_RED hang. Otherwise NADA ends this strand alone.
void givesBackBrain(Room& room, const BesideZombies& here) {
    room.goOn({
        {"RED_ESC_GSTOP_NORMAL",            "REINICIA_JUEGO", stopAt("RED_ESC", "Normal")},
        {"DROP_LANZA_CEREBRO_" + here.side, ALSO,             dropFlag("LANZA_CEREBRO_" + here.side)},
        {"GANA_CEREBRO",                    ALSO,             gain("CEREBRO")},
        {"DECIDE_UTILIZO_RED",              ALSO,             when("HAVE@UTILIZO_RED", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                         CALLED,           nop()},
        {"GANA_RED",                        THEN,             gain("RED")},
        {"DROP_UTILIZO_RED",                ALSO,             dropFlag("UTILIZO_RED")},
    });
}

// Goes into a flow in place of givesBackBrain, not beside it: both name a task GANA_RED.
void givesBackNet(Room& room, const BesideZombies& here) {
    room.goOn({
        {"DROP_LANZA_RED_" + here.side, "REINICIA_JUEGO", dropFlag("LANZA_RED_" + here.side)},
        {"GANA_RED",                    ALSO,             gain("RED")},
    });
}

// Nearly all of this waits for REINICIA_JUEGO, so the room is put back while the screen shows;
// only the music waits for the screen to end. With `out` LEFT, ZOMBIE1_CUARTO_ZOMBIES is the one
// turned at this door, else ZOMBIE2. The suffix _2 keeps the entry apart from the one in bites.
void goHome(Room& room, const BesideZombies& here, std::string_view loss) {
    const std::string atThisDoor = here.out == LEFT ? "ZOMBIE1_CUARTO_ZOMBIES" : "ZOMBIE2_CUARTO_ZOMBIES";
    room.goOn({
        {"SCREEN_PERDISTE",                    "REINICIA_JUEGO",  gameOver(loss)},
        {"MUESTRA_" + std::string(here.door),  ALSO,              show(here.door)},
        {"MUESTRA_" + std::string(here.other), ALSO,              show(here.other)},
        {"ORIENTA_" + here.zombie(1),          ALSO,              turn(here.out, here.zombie(1))},
        {"ORIENTA_" + here.zombie(2),          ALSO,              turn(here.out, here.zombie(2))},
        {"ORIENTA_" + atThisDoor,              ALSO,              turn(here.out, atThisDoor)},
        {"VUELVE_ZOMBIE1",                     ALSO,              bringToScene("mcZombie1", "CUARTO_ZOMBIES")},
        {"VUELVE_ZOMBIE2",                     ALSO,              bringToScene("mcZombie2", "CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE1_CUARTO_ZOMBIES",     ALSO,              show("ZOMBIE1_CUARTO_ZOMBIES")},
        {"MUESTRA_ZOMBIE2_CUARTO_ZOMBIES",     ALSO,              show("ZOMBIE2_CUARTO_ZOMBIES")},
        {"MOUSE_ENABLED",                      ALSO,              freeInput()},
        {"MUESTRA_CURRENT_CHARACTER",          ALSO,              show(hero)},
        {"LIBERA_EXPRESION",                   ALSO,              freeFace()},
        {"A_" + here.room() + "_2",            ALSO,              enter(here.room(), FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                    "SCREEN_PERDISTE", resumeMusic()},
    });
}

// Both drops belong to the last thing made, so call this right after it. The brain leaves the
// inventory as the walk begins; the flag and the queued flow name the walk, because THEN would
// wait only for the loss.
void throwsIn(Room& room, const BesideZombies& here) {
    room.onDrop("CEREBRO", {
        {NOP,                              START,                   nop()},
        {"CAMINAR_LANZA_CEREBRO",          THEN,                    walkTo("mcGuiaLanzaCerebro", here.in)},
        {"PIERDE_CEREBRO",                 ALSO,                    lose("CEREBRO")},
        {"ADD_LANZA_CEREBRO_" + here.side, "CAMINAR_LANZA_CEREBRO", setFlag("LANZA_CEREBRO_" + here.side)},
        {"DELAY_LANZA_CEREBRO",            ALSO,                    queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_CEREBRO")},
    });
    // Here the loss waits with THEN, so the net is kept until the hero has arrived.
    room.onDrop("RED", {
        {NOP,                          START, nop()},
        {"CAMINAR_LANZA_CEREBRO",      THEN,  walkTo("mcGuiaLanzaCerebro", here.in)},
        {"PIERDE_RED",                 THEN,  lose("RED")},
        {"ADD_LANZA_RED_" + here.side, ALSO,  setFlag("LANZA_RED_" + here.side)},
        {"DELAY_LANZA_RED",            ALSO,  queue("DELAY_CUARTO_ZOMBIES", "DELAY_CUARTO_ZOMBIES_LANZA_RED")},
    });
}

// The hero comes in by the opposite arrow: RIGHT leads to mcFlechaIzquierda, LEFT to
// mcFlechaDerecha, any other way to mcFlechaArriba. With DERROTO_ZOMBIES held he simply enters.
// Otherwise the branch calls NOP, which here is no start but a joint: it sets the flag `entered`
// and queues the intro.
void doorToZombies(Room& room, std::string_view facing, std::string_view entered) {
    const std::string_view entry = facing == RIGHT ? "mcFlechaIzquierda.mcTarget" : facing == LEFT ? "mcFlechaDerecha.mcTarget" : "mcFlechaArriba.mcTarget";
    room.arrow(facing);
    room.onClick({
        {"CAMINAR",                     START,  walkToClicked(facing)},
        {"SHOW_MAP_CUARTO_ZOMBIES",     THEN,   markOnMap("CUARTO_ZOMBIES")},
        {"DECIDE_DERROTO_ZOMBIES",      ALSO,   when("HAVE@DERROTO_ZOMBIES", "A_CUARTO_ZOMBIES").otherwise(NOP)},
        {"A_CUARTO_ZOMBIES",            CALLED, enter("CUARTO_ZOMBIES", facing, entry)},
        {NOP,                           CALLED, nop()},
        {"ADD_" + std::string(entered), THEN,   setFlag(entered)},
        {"DELAY_INTRO",                 ALSO,   queueIntro("CUARTO_ZOMBIES")},
    });
}
