#include "rooms/BesideZombies.h"

// The hardware shop's back room, to the right of the zombies' dining room: nails, and another door through which
// brain and net can be thrown in vain.

namespace {

const BesideZombies here = {"CUARTO_DESPUES", "DER", LEFT, RIGHT, "FLECHA_IZQUIERDA_CUARTO_DESPUES_ZOMBIES", "FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES"};

void visits(Room& room) {
    comesOut(room, here, 2);  // the brain has been eaten
    room.goOn({{"ORIENTA_RIGHT", ALSO, turn(RIGHT, here.zombie(2))}});
    bites(room, here, 2, "ZOMBIE2_CUARTO_DESPUES_ZOMBIES_GPLAY_MUERDE_ZOMBIE2_2");
    givesBackBrain(room, here);
    goHome(room, here, "Zombies2");

    comesOut(room, here, 1);  // the net has caught the other one
    bites(room, here, 1, "ZOMBIE1_CUARTO_PREVIO_ZOMBIES_GPLAY_MUERDE_ZOMBIE1");
    room.goOn({{"ORIENTA_LEFT", THEN, turn(LEFT, "ZOMBIE1_CUARTO_ZOMBIES")}});
    givesBackNet(room, here);
    goHome(room, here, "Zombie3");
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

    room.person(here.zombie(1), "mcZombie1");
    room.person(here.zombie(2), "mcZombie2");

    room.scenery("AUX_CEREBRO_DESPUES", "mcAuxCerebroDespues");
    throwsIn(room, here);

    room.thing("CLAVOS", "mcClavos");
    room.pickUp(RIGHT, "AgachaPerfil", "despues_zombies.clavos");
    room.onDrop("MARTILLO", {{"DELAY_MARTILLO_CLAVO", START_INV, queue("DELAY_CUARTO_FANTASMA", "DELAY_CUARTO_FANTASMA_MARTILLO_CLAVO")}});
    room.onDrop("TABLAS", {{"DELAY_TABLA_CLAVO", START_INV, queue("DELAY_CUARTO_FANTASMA", "DELAY_CUARTO_FANTASMA_TABLA_CLAVO")}});

    room.linkButton("BOTON_DESPUES_ZOMBIES", "mcBotonDespuesZombies")->AlwaysForward = true;
    doorToZombies(room, LEFT, "ENTRO_DERECHA");
    room.exit(RIGHT, "CUARTO_ARRIBA_ZOMBIES", {.facing = LEFT});  // he comes out at the gallery's right end
    room.exit(BACK, "CUARTO_DUMMY1");

    room.hideClips({"mcGuiaStart", "mcGuiaStartZombie1", "mcMask", "mcGuiaLanzaCerebro"});
    room.frontToBack("RULE_FLECHA_DERECHA_CUARTO_DESPUES_ZOMBIES", {here.other, here.door});
}
