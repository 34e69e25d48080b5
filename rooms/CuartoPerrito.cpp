/*
 * Sets the hall up as a race between one running flow and the items dropped meanwhile. The entry
 * flow tips the bucket and reads ENCENDIO_VENTILADOR to pick the wall or the head. The wall branch
 * sets LIBERO_PERRITO, which the rope drop needs, and later reads JALO_PERRITO, which the rope
 * drop sets. A missed chance queues the loss flow, which shows a game over, moves the hero to
 * CUARTO_DESPUES_CHARLIE and puts clips, flags, fan and battery back. The tables talk through
 * these flags, so a renamed flag has to change in its HAVE@ readers too.
 */
#include "roomkit/Room.h"

// A test hall. A machine tips radioactive liquid over a shackled puppy as soon as somebody enters. A fan with a
// battery blows it against the wall, where it opens the shackle; then a rope has to be quick.

namespace {

// First argument of both queue calls that start the loss flow. It is also the prefix of this
// room's flow names, as in DELAY_CUARTO_PERRITO_PIERDE.
constexpr std::string_view sequences = "DELAY_CUARTO_PERRITO";

}  // namespace

// In the loss flow, PERRITO_GPLAY_SALTA and OCULTA_PERRITO name the step they wait for, because
// the row above them is a CALLED one that runs in some cases only. The chain is opened there just
// for the head case, since the wall branch has opened it already. DECIDE_PIERDE_PERRITO has to
// stay above DROP_PIERDE_PERRITO: it chooses between the Perrito and Perrito2 screens by a flag
// that the next row drops. Fan and battery come back only if their flags are set, and each flag is
// dropped after its item is gained.
void SF_CuartoPerritoTasks() {
    Room room("CUARTO_PERRITO");
    room.startKit();

    // The way in starts it beside everything else: only the inventory can be used while it runs.
    room.sequences();
    // The table has three outcomes. If ENCENDIO_VENTILADOR is missing when the bucket has turned,
    // LUNCHER_CABEZA locks input, sets PIERDE_PERRITO_CABEZA and queues the loss. If it is set,
    // LUNCHER_PARED opens the chain, and the hold of 60 plus the LiquidoPared2 animation are the
    // time left for the rope. With JALO_PERRITO set by then, DECIDE_JALO_PERRITO goes to NADA and
    // no loss is queued; without it, input is locked before the loss, so that a late rope cannot
    // mix with it. The fan is checked once, so a battery placed afterwards does not change the
    // branch.
    room.flow("DELAY_CUARTO_PERRITO_BAJA_MAQUINA", {
        {NOP,                          START, nop()},
        {"BALDE_PERRITO_GPLAY_BAJA",   THEN,  play("BALDE_PERRITO", "Baja")},
        {"BALDE_PERRITO_GPLAY_VOLTEA", THEN,  play("BALDE_PERRITO", "Voltea")},
        {"DECIDE_ENCENDIO_VENTILADOR", THEN,  when("HAVE@ENCENDIO_VENTILADOR", "LUNCHER_PARED").otherwise("LUNCHER_CABEZA")},

        // Against the wall
        {"LUNCHER_PARED",                      CALLED, launch()},
        {"BALDE_PERRITO_GSTOP_VACIO",          THEN,   stopAt("BALDE_PERRITO", "Vacio")},
        {"BALDE_PERRITO_GPLAY_LIQUIDO_PARED",  THEN,   play("BALDE_PERRITO", "LiquidoPared")},
        {"VENTILADOR_GSTOP_APAGADO",           THEN,   stopAt("VENTILADOR", "Apagado")},
        {"PERRITO_GSTOP_NORMAL",               ALSO,   stopAt("PERRITO", "Parado")},
        {"ADD_LIBERO_PERRITO",                 ALSO,   setFlag("LIBERO_PERRITO")},
        {"MUESTRA_CADENA_PERRITO",             ALSO,   show("CADENA_PERRITO")},
        {"CADENA_PERRITO_GPLAY_ABRE",          ALSO,   play("CADENA_PERRITO", "Abre")},
        {"DUMMY_2",                            ALSO,   nop().hold(60)},
        {"BALDE_PERRITO_GPLAY_LIQUIDO_PARED2", THEN,   play("BALDE_PERRITO", "LiquidoPared2")},
        {"DECIDE_JALO_PERRITO",                THEN,   when("HAVE@JALO_PERRITO", NADA).otherwise("MOUSE_DISABLED_2")},
        {"MOUSE_DISABLED_2",                   CALLED, lockInput()},
        {"ADD_PIERDE_PERRITO_PARED",           THEN,   setFlag("PIERDE_PERRITO_PARED")},
        {"DELAY_PIERDE",                       ALSO,   queue(sequences, "DELAY_CUARTO_PERRITO_PIERDE")},

        // Onto his head
        {"LUNCHER_CABEZA",               CALLED, launch()},
        {"MOUSE_DISABLED",               THEN,   lockInput()},
        {"ADD_PIERDE_PERRITO_CABEZA",    ALSO,   setFlag("PIERDE_PERRITO_CABEZA")},
        {"BALDE_PERRITO_GSTOP_VACIO_2",  ALSO,   stopAt("BALDE_PERRITO", "Vacio")},
        {"PERRITO_GPLAY_LIQUIDO_CABEZA", ALSO,   play("PERRITO", "LiquidoCabeza").hold(30)},
        {"DELAY_PIERDE_2",               THEN,   queue(sequences, "DELAY_CUARTO_PERRITO_PIERDE")},
    });
    room.flow("DELAY_CUARTO_PERRITO_LIQUIDO_CAE", {{NOP, START, nop()}});

    // He is no puppy any more.
    room.flow("DELAY_CUARTO_PERRITO_PIERDE", {
        {NOP,                              START,                                        nop()},
        {"MUESTRA_CADENA_PERRITO",         THEN,                                         show("CADENA_PERRITO")},
        {"DECIDE_PIERDE_PERRITO_CABEZA",   ALSO,                                         when("HAVE@PIERDE_PERRITO_CABEZA", "CADENA_PERRITO_GPLAY_ABRE").otherwise(NADA)},
        {"EXPRESION_ASUSTADO",             ALSO,                                         look("Asustado")},
        {"PERRITO_GPLAY_TRANSFORMA",       ALSO,                                         play("PERRITO", "Transforma").hold(10)},
        {"CADENA_PERRITO_GPLAY_ABRE",      CALLED,                                       play("CADENA_PERRITO", "Abre")},
        {"PERRITO_GPLAY_SALTA",            "PERRITO_GPLAY_TRANSFORMA",                   play("PERRITO", "Salta")},
        {"DECIDE_PUSE_VENTILADOR",         THEN,                                         when("HAVE@PUSE_VENTILADOR", "VENTILADOR_GPLAY_CAE").otherwise(NADA)},
        {"ACTIVA_PERRITO_MASK_PERRITO",    ALSO,                                         mask("mcPerrito", "mcMaskPerrito")},
        {"PERRITO_GPLAY_SALTA2",           ALSO,                                         play("PERRITO", "Salta2").hold(15)},
        {"OCULTA_CURRENT_CHARACTER_2",     ALSO,                                         hide(hero)},
        {"VENTILADOR_GPLAY_CAE",           CALLED,                                       play("VENTILADOR", "Cae")},
        {"OCULTA_PERRITO",                 "PERRITO_GPLAY_SALTA2",                       hide("PERRITO")},
        {"DESACTIVA_PERRITO_MASK_PERRITO", THEN,                                         unmask("mcPerrito")},
        {"REINICIA_JUEGO",                 ALSO,                                         nop()},
        {"DECIDE_PIERDE_PERRITO",          THEN,                                         when("HAVE@PIERDE_PERRITO_CABEZA", "SCREEN_PERDISTE_2").otherwise("SCREEN_PERDISTE_1")},
        {"DROP_PIERDE_PERRITO",            ALSO,                                         dropFlag("PIERDE_PERRITO_CABEZA;PIERDE_PERRITO_PARED")},
        {"A_CUARTO_DESPUES_CHARLIE",       ALSO,                                         enter("CUARTO_DESPUES_CHARLIE", FRONT, "mcGuiaStart")},
        {"DROP_LIBERO_PERRITO",            ALSO,                                         dropFlag("LIBERO_PERRITO")},
        {"OCULTA_CADENA_PERRITO",          ALSO,                                         hide("CADENA_PERRITO")},
        {"EXPRESION_NORMAL",               ALSO,                                         look("Normal", "TOBAL_CUARTO_PERRITO")},
        {"OCULTA_VENTILADOR",              ALSO,                                         hide("VENTILADOR")},
        {"VENTILADOR_GSTOP_NORMAL",        ALSO,                                         stopAt("VENTILADOR", "Normal")},
        {"MUESTRA_PERRITO",                ALSO,                                         show("PERRITO")},
        {"PERRITO_GSTOP_NORMAL",           ALSO,                                         stopAt("PERRITO", "Normal")},
        {"BALDE_PERRITO_GSTOP_NORMAL",     ALSO,                                         stopAt("BALDE_PERRITO", "Normal")},
        {"MOUSE_ENABLED",                  ALSO,                                         freeInput()},
        {"DECIDE_PUSE_VENTILADOR_2",       ALSO,                                         when("HAVE@PUSE_VENTILADOR", "GANA_VENTILADOR_INV").otherwise(NADA)},
        {"DECIDE_PUSE_VENTILADOR_3",       ALSO,                                         when("HAVE@ENCENDIO_VENTILADOR", "GANA_BATERIA_PERRITO").otherwise(NADA)},
        {"SCREEN_PERDISTE_1",              CALLED,                                       gameOver("Perrito")},
        {"SCREEN_PERDISTE_2",              CALLED,                                       gameOver("Perrito2")},
        {"GANA_VENTILADOR_INV",            CALLED,                                       gain("VENTILADOR_INV")},
        {"DROP_PUSE_VENTILADOR",           THEN,                                         dropFlag("PUSE_VENTILADOR")},
        {"GANA_BATERIA_PERRITO",           CALLED,                                       gain("BATERIA_PERRITO")},
        {"DROP_ENCENDIO_VENTILADOR",       THEN,                                         dropFlag("ENCENDIO_VENTILADOR")},
        {"REACTIVA_SONIDO",                anyOf("SCREEN_PERDISTE_1;SCREEN_PERDISTE_2"), resumeMusic()},
    });

    room.ground();
    room.hero();

    room.scenery("BALDE_PERRITO", "mcBaldePerrito", "perrito.balde_perrito");

    room.thing("PERRITO", "mcPerrito");
    // Click and drop tables carry no object name and belong to the object declared just above
    // them. Until JALO_PERRITO is set, a click here brings a remark and nothing else; afterwards
    // PERRITO_INV replaces the clip in the room.
    room.onClick({
        {"DECIDE_JALO_PERRITO", START,  when("HAVE@JALO_PERRITO", NOP).otherwise("COMENTA_RESCATAR")},
        {"COMENTA_RESCATAR",    CALLED, remark("perrito.antes_del_bano")},
        {NOP,                   CALLED, nop()},
        {"CAMINAR_TOBAL",       THEN,   walkTo("mcGuiaAgarraPerrito", RIGHT)},
        {"ESTIRA_MANO_PERFIL",  THEN,   stopAt(hero, "EstiraManoPerfil").hold(10)},
        {"ORIENTA_RIGHT",       THEN,   turn(RIGHT)},
        {"GANA_PERRITO_INV",    ALSO,   gain("PERRITO_INV")},
        {"OCULTA_PERRITO",      ALSO,   hide("PERRITO")},
    });
    // LIBERO_PERRITO is set by the wall branch of the entry flow, so a rope used earlier only
    // brings the remark about the chain and is kept. On success JALO_PERRITO is set first, ahead
    // of the animation, because the entry flow may read it at any moment; set after the pull, it
    // could come too late and the loss would start. The hero is hidden during the pull and returns
    // after the hold of 27, together with free input and the left arrow.
    room.onDrop("SOGA_PERRITO", {
        {"DECIDE_LIBERO_PERRITO",                   START,  when("HAVE@LIBERO_PERRITO", "ADD_JALO_PERRITO").otherwise("COMENTA_CADENA")},
        {"COMENTA_CADENA",                          CALLED, remark("perrito.encadenado")},
        {"ADD_JALO_PERRITO",                        CALLED, setFlag("JALO_PERRITO")},
        {NOP,                                       THEN,   nop()},
        {"PIERDE_SOGA_PERRITO",                     THEN,   lose("SOGA_PERRITO")},
        {"OCULTA_CURRENT_CHARACTER",                ALSO,   hide(hero)},
        {"PERRITO_GPLAY_JALADO",                    THEN,   play("PERRITO", "Jalado")},
        {"DUMMY_2",                                 ALSO,   nop().hold(27)},
        {"MUESTRA_CURRENT_CHARACTER",               THEN,   show(hero)},
        {"MOUSE_ENABLED",                           ALSO,   freeInput()},
        {"MUESTRA_FLECHA_IZQUIERDA_CUARTO_PERRITO", ALSO,   show("FLECHA_IZQUIERDA_CUARTO_PERRITO")},
        {"OCULTA_EQUIS_PERRITO_VENTILADOR",         ALSO,   hideClip("mcEquisPerrito_Ventilador")},
    });

    // Takes the drop of the fan, since the clip mcVentilador itself stays hidden until the fan has
    // been placed.
    room.scenery("AUX_VENTILADOR", "mcAuxVentilador");
    // PUSE_VENTILADOR records that the fan left the inventory; the loss flow uses it to let the
    // fan fall and to give it back.
    room.onDrop("VENTILADOR_INV", {
        {NOP,                     START, nop()},
        {"MUESTRA_VENTILADOR",    THEN,  show("VENTILADOR")},
        {"START_GOLPE_METAL",     ALSO,  sound("golpe_metal")},
        {"PIERDE_VENTILADOR_INV", ALSO,  lose("VENTILADOR_INV")},
        {"ADD_PUSE_VENTILADOR",   ALSO,  setFlag("PUSE_VENTILADOR")},
    });

    room.scenery("VENTILADOR", "mcVentilador");
    // The flag comes first because the entry flow decides by it as soon as the bucket has turned.
    // That decision does not ask for PUSE_VENTILADOR: this drop belongs to VENTILADOR, which is
    // hidden until the fan is placed, so the fan has to come before the battery.
    room.onDrop("BATERIA_PERRITO", {
        {"ADD_ENCENDIO_VENTILADOR",    START, setFlag("ENCENDIO_VENTILADOR")},
        {"PIERDE_BATERIA_PERRITO",     THEN,  lose("BATERIA_PERRITO")},
        {"VENTILADOR_GSTOP_ENCENDIDO", ALSO,  stopAt("VENTILADOR", "Encendido")},
        {"START_VENTILADOR",           ALSO,  sound("ventilador")},
        {"PERRITO_GSTOP_VENTILADOR",   ALSO,  stopAt("PERRITO", "Ventilador")},
    });

    room.scenery("CADENA_PERRITO", "mcCadenaPerrito");
    room.thing("PERRITO_INV", "mcPerritoInv", "perrito.perrito");
    room.onClick();

    room.thing("POSTES_PERRITO", "mcPostesPerrito");
    // One clip yields two inventory items, and it is hidden in the same group, so the posts are
    // taken once.
    room.onClick({
        {"CAMINAR",                START, walkToClicked(BACK)},
        {"ESTIRA_ESPALDA",         THEN,  stopAt(hero, "EstiraManoEspalda").hold(10)},
        {"GANA_POSTE_INVENTARIO",  THEN,  gain("POSTE_INVENTARIO")},
        {"GANA_POSTE_INVENTARIO2", ALSO,  gain("POSTE_INVENTARIO2")},
        {"OCULTA_POSTES_PERRITO",  ALSO,  hide("POSTES_PERRITO")},
        {"CHAR_BACK",              ALSO,  turn(BACK)},
    });

    room.linkButton("BOTON_PERRITO", "mcBotonPerrito")->AlwaysForward = true;
    room.arrow(LEFT);
    room.onClick({
        {"CAMINAR",                  START, walkToClicked(LEFT)},
        {"A_CUARTO_DESPUES_CHARLIE", THEN,  enter("CUARTO_DESPUES_CHARLIE", FRONT, "mcFlechaArriba.mcTarget")},
    });

    // The chain, the fan and the left arrow are brought back by the flows above, the arrow only
    // once the rope has worked. The guides and the mask stay hidden but are still needed: walkTo
    // and mask refer to them by these names.
    room.hideClips({"mcCadenaPerrito", "mcGuiaTobal", "mcMaskPerrito", "mcGuiaAgarraPerrito", "mcVentilador", "mcFlechaIzquierda"});
    room.frontToBack("RULE_PERRITO", {"CADENA_PERRITO", "PERRITO", "BALDE_PERRITO", "VENTILADOR", "POSTES_PERRITO"});
}
