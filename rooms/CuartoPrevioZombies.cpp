#include "rooms/BesideZombies.h"

// The cellar corridor to the left of the zombies' dining room. Brain and net can be thrown in through the door, and
// one of the hosts comes out to say thank you.

namespace {

const BesideZombies here = {"CUARTO_PREVIO", "IZQ", RIGHT, LEFT, "FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES", "FLECHA_IZQUIERDA_CUARTO_PREVIO_ZOMBIES"};

void visits(Room& room) {
    comesOut(room, here, 1);  // the brain has been eaten
    bites(room, here, 1, "ZOMBIE1_GPLAY_MUERDE_ZOMBIE1");
    givesBackBrain(room, here);
    goHome(room, here, "Zombies2");

    comesOut(room, here, 2);  // the net has caught the other one
    bites(room, here, 2, "ZOMBIE2_GPLAY_MUERDE_ZOMBIE2");
    givesBackNet(room, here);
    goHome(room, here, "Zombie3");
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

    room.person(here.zombie(1), "mcZombie1");
    room.person(here.zombie(2), "mcZombie2");

    room.scenery("AUX_CEREBREO_PREVIO", "mcAuxCerebreoPrevio");
    throwsIn(room, here);

    room.linkButton("BOTON_PREVIO_ZOMBIES", "mcBotonPrevioZombies")->AlwaysForward = true;
    doorToZombies(room, RIGHT, "ENTRO_IZQUIERDA");
    room.exit(BACK, "CUARTO_DESPUES_CHARLIE", {.onMap = true});
    room.exit(LEFT, "CUARTO_DESPUES_PIZZA", {.onMap = true});

    room.hideClips({"mcGuiaStart", "mcGuiaLanzaCerebro", "mcGuiaStartZombie1", "mcMask", "mcGuiaStartZombie2", "mcIconZombies"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_PREVIO_ZOMBIES", {here.door, here.other});
}
