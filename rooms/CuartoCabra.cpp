/*
 * Builds a room where taking the can sets off the goat, and one flag, SOLTE_NET, decides between a
 * win and a lost game. plants() registers the drop of each post, and the net can be hung only
 * after both are in. The win fades the barrier out and opens the way to the right, while the loss
 * puts the can back and leaves the posts standing. The can then works from the inventory as a
 * source of worms, guarded by flags about the hen.
 */
#include "roomkit/Room.h"

// A goat minds a gate and charges at whoever takes the can of worms beside it. Two posts with a net between them
// send it back where it came from.

namespace {

// The picture of the net has a second post of its own.
Deed makeTransparent(std::string_view item) { return Deed(ITEM, ALPHA, 0).with(&Task::ItemName, item); }

// Registers the drop of one post on the item declared last, so it has to be called right after
// AUX_CABRA. The names of steps, flags and guide clips are all put together from the arguments.
// With "POSTE_INVENTARIO", "POSTE_CABRA1" and "2" the hero walks to mcGuiaCabra2, loses
// POSTE_INVENTARIO, sets SOLTE_POSTE_INVENTARIO and sees POSTE_CABRA1 appear. The net's drop tests
// those flag names as literal text, so a change to the prefix must be made there too.
void plants(Room& room, const std::string& post, std::string_view shown, const std::string& place) {
    room.onDrop(post, {
        {"CAMINAR_CABRA" + place,         START, walkTo("mcGuiaCabra" + place, RIGHT)},
        {NOP,                             THEN,  nop()},
        {"PIERDE_" + post,                THEN,  lose(post)},
        {"ADD_SOLTE_" + post,             ALSO,  setFlag("SOLTE_" + post)},
        {"MUESTRA_" + std::string(shown), ALSO,  show(shown)},
        {"START_GOLPE_METAL",             ALSO,  sound("golpe_metal")},
    });
}

}  // namespace

void SF_CuartoCabraTasks() {
    Room room("CUARTO_CABRA");
    room.startKit({
        {NOP,                      START, nop()},
        {"GANA_POSTE_INVENTARIO",  THEN,  gain("POSTE_INVENTARIO")},
        {"GANA_POSTE_INVENTARIO2", ALSO,  gain("POSTE_INVENTARIO2")},
        {"GANA_NET_INV",           ALSO,  gain("NET_INV")},
    });
    room.sequences();
    room.flow("DELAY_CUARTO_CABRA_INTRO", {{NOP, START, nop()}});
    room.ground();
    room.hero();

    room.scenery("CABRA_CORRE", "mcCabraCorre");
    room.scenery("POSTE_CABRA1", "mcPosteCabra1");
    room.scenery("POSTE_CABRA2", "mcPosteCabra2");
    // This one item is both the hanging net and the goat's bounce. It appears when the net is
    // dropped, so it must not bar the hero's way to the can.
    room.scenery("CABRA_REBOTA", "mcCabraRebota")->AlwaysWalkable = true;
    room.scenery("PUERTA_CABRA", "mcPuertaCabra");

    room.thing("ITEM_CABRA", "mcItemCabra");
    // The can is gained and hidden before the flag is tested, so both branches begin with it in
    // the hero's hands. Testing SOLTE_NET alone is enough, since the net cannot be hung without
    // both posts. After a bounce each fade is followed by a hide, and the right arrow is shown
    // only here. After a hit the can is lost and ITEM_CABRA shown again with the gate shut, which
    // makes another try possible. The hero is hidden while CABRA_GOLPEA plays, so the reset must
    // show him.
    room.onClick({
        {"CAMINAR",               START, walkToClicked(LEFT)},
        {"SHOW_MAP_CUARTO_CABRA", THEN,  markOnMap("CUARTO_CABRA")},
        {"AGACHA_PERFIL",         ALSO,  stopAt(hero, "AgachaPerfil").hold(10)},
        {"GANA_LATA_LOMBRICES",   THEN,  gain("LATA_LOMBRICES")},
        {"OCULTA_ITEM_CABRA",     ALSO,  hide("ITEM_CABRA")},
        {"DECIDE_SOLTE_NET",      ALSO,  when("DONTHAVE@SOLTE_NET", "CHAR_LEFT").otherwise("ORIENTA_RIGHT")},

        // It bounces off the net.
        {"ORIENTA_RIGHT",                       CALLED,               turn(RIGHT)},
        {"PUERTA_CABRA_GPLAY_ABRIR",            THEN,                 play("PUERTA_CABRA", "Abrir")},
        {"ACTIVA_CABRA_REBOTA_MASK",            THEN,                 mask("mcCabraRebota", "mcMaskCabra")},
        {"BORRA_POSTE_CABRA2",                  ALSO,                 makeTransparent("POSTE_CABRA2")},
        {"CABRA_REBOTA_GPLAY_REBOTA",           ALSO,                 play("CABRA_REBOTA", "Rebota")},
        {"DESACTIVA_CABRA_REBOTA_MASK",         THEN,                 unmask("mcCabraRebota")},
        {"GANE_PELOTA",                         THEN,                 remark("cabra.uno_a_cero").unhurried()},
        {"SHOW_X_CUARTO_CABRA",                 ALSO,                 crossOnMap("CUARTO_CABRA")},
        {"EXPRESION_ALEGRE",                    ALSO,                 look("Alegre")},
        {"APAGA_POSTE_CABRA1",                  "GANE_PELOTA",        fadeOut("POSTE_CABRA1", 10)},
        {"APAGA_POSTE_CABRA2",                  ALSO,                 fadeOut("POSTE_CABRA2", 10)},
        {"APAGA_CABRA_REBOTA",                  ALSO,                 fadeOut("CABRA_REBOTA", 10)},
        {"MUESTRA_FLECHA_DERECHA_CUARTO_CABRA", ALSO,                 show("FLECHA_DERECHA_CUARTO_CABRA")},
        {"OCULTA_POSTE_CABRA1",                 "APAGA_POSTE_CABRA1", hide("POSTE_CABRA1")},
        {"OCULTA_POSTE_CABRA2",                 ALSO,                 hide("POSTE_CABRA2")},
        {"OCULTA_CABRA_REBOTA",                 "APAGA_CABRA_REBOTA", hide("CABRA_REBOTA")},

        // Nothing stops it.
        {"CHAR_LEFT",                  CALLED,            turn(LEFT)},
        {"PUERTA_CABRA_GPLAY_ABRIR_2", THEN,              play("PUERTA_CABRA", "Abrir")},
        {"MUESTRA_CABRA_CORRE",        THEN,              show("CABRA_CORRE")},
        {"ACTIVA_CABRA_CORRE_MASK",    ALSO,              mask("mcCabraCorre", "mcMaskCabra")},
        {"CABRA_CORRE_GPLAY_CORRE",    ALSO,              play("CABRA_CORRE", "Corre")},
        {"DESACTIVA_CABRA_CORRE_MASK", THEN,              unmask("mcCabraCorre")},
        {"OCULTA_CABRA_CORRE",         ALSO,              hide("CABRA_CORRE")},
        {"MUESTRA_CABRA_GOLPEA",       ALSO,              show("CABRA_GOLPEA").hold(2)},
        {"OCULTA_CURRENT_CHARACTER",   ALSO,              hide(hero)},
        {"CABRA_GOLPEA_GPLAY_VUELA",   ALSO,              play("CABRA_GOLPEA", "Vuela").hold(30)},
        {"REINICIA_JUEGO",             THEN,              nop()},
        {"SCREEN_PERDISTE",            THEN,              gameOver("Cabra")},
        {"MUESTRA_ICON_CABRA",         ALSO,              showClip("mcIconCabra")},
        {"OCULTA_CABRA_GOLPEA",        ALSO,              hide("CABRA_GOLPEA")},
        {"MUESTRA_CURRENT_CHARACTER",  ALSO,              show(hero)},
        {"PIERDE_LATA_LOMBRICES",      ALSO,              lose("LATA_LOMBRICES")},
        {"MUESTRA_ITEM_CABRA",         ALSO,              show("ITEM_CABRA")},
        {"PUERTA_CABRA_GSTOP_NORMAL",  ALSO,              stopAt("PUERTA_CABRA", "Normal")},
        {"REACTIVA_SONIDO",            "SCREEN_PERDISTE", resumeMusic()},
    });

    room.scenery("CABRA_GOLPEA", "mcCabraGolpea");
    room.thing("POSTE_INVENTARIO", "mcPosteInventario", "cabra.poste");
    room.onClick();
    room.thing("POSTE_INVENTARIO2", "mcPosteInventario2", "cabra.poste");
    room.onClick();

    // The shared drop target for both posts and the net. The two plants() calls and the onDrop()
    // after them name no target and rely on this declaration coming last.
    room.scenery("AUX_CABRA", "mcAuxCabra");
    plants(room, "POSTE_INVENTARIO", "POSTE_CABRA1", "2");
    plants(room, "POSTE_INVENTARIO2", "POSTE_CABRA2", "3");
    // Both flags are needed: with only SOLTE_POSTE_INVENTARIO set, the drop ends in the remark and
    // the net stays in the inventory. Once it hangs, POSTE_CABRA2 is made transparent in the same
    // group that shows the net, or two posts would be seen in one place.
    room.onDrop("NET_INV", {
        {"DECIDE_SOLTE_POSTES",  START,  when("HAVE@SOLTE_POSTE_INVENTARIO;HAVE@SOLTE_POSTE_INVENTARIO2", "CAMINAR_CABRA").otherwise("COLOCAR_POSTES")},
        {"COLOCAR_POSTES",       CALLED, remark("cabra.faltan_postes")},
        {"CAMINAR_CABRA",        CALLED, walkTo("mcGuiaCabra", RIGHT)},
        {NOP,                    THEN,   nop()},
        {"PIERDE_NET_INV",       THEN,   lose("NET_INV")},
        {"ADD_SOLTE_NET",        ALSO,   setFlag("SOLTE_NET")},
        {"MUESTRA_CABRA_REBOTA", ALSO,   show("CABRA_REBOTA")},
        {"START_CUERDA",         ALSO,   sound("cuerda")},
        {"BORRA_POSTE_CABRA2",   ALSO,   makeTransparent("POSTE_CABRA2")},
    });

    // One worm at a time, until there is no hen left who would eat it.
    room.thing("LATA_LOMBRICES", "mcLataLombrices", "cabra.lata_lombrices");
    room.onClick();
    // The order of the tests matters. In the hen's room nothing happens, and elsewhere
    // DERROTO_GALLINA is asked before SACO_LOMBRICE, so once the hen is beaten the can is dragged
    // even if a worm was taken earlier. With neither flag set, NOP is the branch that gives a
    // worm, and it sets SACO_LOMBRICE so that the next use gets the remark.
    room.onUse({
        {"DECIDE_CUARTO_GALLINA", START_INV, when("IN_SCENE@CUARTO_GALLINA", NADA).otherwise("DECIDE_SACO_LOMBRICE")},
        {"DECIDE_SACO_LOMBRICE",  CALLED,    when("HAVE@DERROTO_GALLINA", "DELIVER").when("HAVE@SACO_LOMBRICE", "MSJ_PANEL").otherwise(NOP)},
        {"DELIVER",               CALLED,    Deed(START_DRAG)},
        {"MSJ_PANEL",             CALLED,    remark("cabra.cita_con_gallina")},
        {NOP,                     CALLED,    nop()},
        {"GANA_LOMBRICE",         THEN,      gain("LOMBRICE")},
        {"ADD_SACO_LOMBRICE",     ALSO,      setFlag("SACO_LOMBRICE")},
    });

    room.linkButton("BOTON_CABRA", "mcBotonCabra");
    room.exit(RIGHT, "CUARTO_CABRA2", {.onMap = true});
    room.exit(BACK, "CUARTO_PREVIO_PAYASO");
    // Unlike the two exits above, this arrow gets its own click flow, which walks to it and then
    // queues the intro of CUARTO_ARANA.
    room.arrow(FRONT);
    room.onClick({
        {"CAMINAR",     START, walkToClicked(FRONT)},
        {"DELAY_INTRO", THEN,  queueIntro("CUARTO_ARANA")},
    });

    // mcFlechaDerecha is in the list because the way on opens only when the goat has bounced.
    // mcIconCabra waits for the first lost game.
    room.hideClips({"mcFlechaDerecha", "mcPosteCabra1", "mcPosteCabra2", "mcCabraGolpea", "mcCabraCorre", "mcCabraRebota", "mcMaskCabra", "mcIconCabra", "mcGuiaCabra", "mcGuiaCabra2", "mcGuiaCabra3"});
    // POSTE_CABRA2 comes before the goat's clips and POSTE_CABRA1 after them, so the goat is drawn
    // passing between the two posts.
    room.frontToBack("RULE_POSTE_CABRA2", {"AUX_CABRA", "POSTE_CABRA2", "CABRA_GOLPEA", "CABRA_REBOTA", "ITEM_CABRA", "CABRA_CORRE", "FLECHA_DERECHA_CUARTO_CABRA", "POSTE_CABRA1", "PUERTA_CABRA", "FLECHA_ARRIBA_CUARTO_CABRA"});
}
