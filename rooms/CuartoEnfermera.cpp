/*
 * Decides at the door what the nurse does to whoever comes in, from two flags: DERROTO_ENFERMERA
 * takes her away, QUITO_INYECCION leaves her without the syringe. With the syringe she ends the
 * game at once; without it a second flow runs beside the game and gives the player a short time to
 * use the one arrow that answers. That arrow and the timed flow share SALIR_ESC_ENFERMERA, which
 * is set only while escape is possible. Both defeats put nurse and hero back, so that the room can
 * be entered again.
 */
#include "roomkit/Room.h"

// The ward. As long as the nurse has her syringe, she throws it at whoever comes in. Without it she runs
// after him, into the skate room. Her crossbow can be loaded with a plunger on a rope, and with a metal belt.

namespace {

constexpr std::string_view nurse = "ENFERMERA_CUARTO_ENFERMERA";
constexpr std::string_view arrowUp = "FLECHA_ARRIBA_CUARTO_ENFERMERA";

// DELAY_CUARTO_ENFERMERA_FREE_ENFERMERA is started with startBeside, not queued, because the
// player has to be able to click while it counts. It locks input except for the arrow and the
// inventory, sets SALIR_ESC_ENFERMERA and holds for 40. If nobody ends it by then, it locks
// everything and drops the flag before she attacks, so a late click on the arrow cannot count as
// an escape any more.
void scenes(Room& room) {
    // The order of the decision matters: a beaten nurse has usually lost her syringe too, and
    // nothing here drops QUITO_INYECCION, so DERROTO_ENFERMERA must be asked first. In the syringe
    // branch the arrow is hidden before she throws, so there is no way out. The rows after
    // SCREEN_PERDISTE put back arrow, face, hero and nurse and move the hero to CUARTO_SKATE. No
    // flag changes there, so coming in again gives the same throw. Only the music names
    // SCREEN_PERDISTE as the row it waits for.
    room.flow("DELAY_CUARTO_ENFERMERA_INTRO", {
        {NOP,                        START,  nop()},
        {"A_CUARTO_ENFERMERA",       THEN,   enter("CUARTO_ENFERMERA", LEFT, "mcGuiaEntraArriba")},
        {"REUBICA_ENFERMERA",        ALSO,   bringToScene("mcEnfermera", "CUARTO_ENFERMERA")},
        {"MUEVE_ENFERMERA_START",    ALSO,   place(nurse, "mcGuiaStartEnfermera")},
        {"ORIENTA_ENFERMERA_LEFT",   ALSO,   turn(LEFT, nurse)},
        {"LIBERA_EXPRESION",         ALSO,   freeFace()},
        {"DECIDE_DERROTO_ENFERMERA", ALSO,   when("HAVE@DERROTO_ENFERMERA", "OCULTA_ENFERMERA").when("HAVE@QUITO_INYECCION", "DUMMY_2").otherwise("OCULTA_FLECHA_ARRIBA")},
        {"OCULTA_ENFERMERA",         CALLED, hide(nurse)},

        // Her hands are empty.
        {"DUMMY_2",                 CALLED, nop().hold(10)},
        {"START_CARTOON_SORPRENDE", THEN,   sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO",      ALSO,   lockFace("Asustado")},
        {"ORIENTA_ENFERMERA_RIGHT", ALSO,   turn(RIGHT, nurse)},
        {"START_FREE_ENFERMERA",    THEN,   startBeside("DELAY_CUARTO_ENFERMERA", "DELAY_CUARTO_ENFERMERA_FREE_ENFERMERA")},

        // She has the syringe.
        {"OCULTA_FLECHA_ARRIBA",             CALLED,            hide(arrowUp).hold(10)},
        {"START_CARTOON_SORPRENDE_2",        THEN,              sound("cartoon_sorprende")},
        {"EXPRESION_ASUSTADO_2",             ALSO,              lockFace("Asustado")},
        {"ORIENTA_ENFERMERA_RIGHT_2",        ALSO,              turn(RIGHT, nurse).hold(10)},
        {"ENFERMERA_GPLAY_LANZA_INYECCION1", THEN,              play(nurse, "LanzaInyeccion1")},
        {"OCULTA_CURRENT_CHARACTER",         THEN,              hide(hero)},
        {"ENFERMERA_GPLAY_LANZA_INYECCION2", ALSO,              play(nurse, "LanzaInyeccion2").hold(25)},
        {"REINICIA_JUEGO",                   THEN,              nop()},
        {"SCREEN_PERDISTE",                  THEN,              gameOver("Enfermera2")},
        {"MUESTRA_FLECHA_ARRIBA",            ALSO,              show(arrowUp)},
        {"LIBERA_EXPRESION_2",               ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER",        ALSO,              show(hero)},
        {"ORIENTA_ENFERMERA_LEFT_2",         ALSO,              turn(LEFT, nurse)},
        {"A_CUARTO_SKATE",                   ALSO,              enter("CUARTO_SKATE", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                  "SCREEN_PERDISTE", resumeMusic()},
    });

    // A look into the ward from elsewhere: hero and arrow are hidden while the nurse loses her
    // syringe, then shown again as the scene moves on to CUARTO_IMAN. ADD_QUITO_INYECCION is what
    // lasts, for the next intro of this room then takes the branch with her empty hands. Hero and
    // arrow must be shown before leaving, since the normal intro shows neither of them.
    room.flow("DELAY_CUARTO_ENFERMERA_INYECCION_IMAN", {
        {NOP,                               START,                nop()},
        {"A_CUARTO_ENFERMERA",              THEN,                 enter("CUARTO_ENFERMERA")},
        {"REUBICA_ENFERMERA",               ALSO,                 bringToScene("mcEnfermera", "CUARTO_ENFERMERA")},
        {"OCULTA_FLECHA_ARRIBA",            ALSO,                 hide(arrowUp)},
        {"OCULTA_CURRENT_CHARACTER",        ALSO,                 hide(hero)},
        {"ENFERMERA_GPLAY_ATRAE_INYECCION", "A_CUARTO_ENFERMERA", play(nurse, "AtraeInyeccion")},
        {"MUESTRA_INYECCION_ENFERMERA",     THEN,                 show("INYECCION_ENFERMERA")},
        {"DISABLE_INYECCION_ENFERMERA",     ALSO,                 disable("INYECCION_ENFERMERA")},
        {"ADD_BRAZO_ENFER2",                ALSO,                 setFlag("BRAZO_ENFER2")},
        {"ORIENTA_ENFERMERA_LEFT",          ALSO,                 turn(LEFT, nurse).hold(7)},
        {"ADD_QUITO_INYECCION",             THEN,                 setFlag("QUITO_INYECCION")},
        {"MUESTRA_CURRENT_CHARACTER",       ALSO,                 show(hero)},
        {"MUESTRA_FLECHA_ARRIBA",           ALSO,                 show(arrowUp)},
        {"A_CUARTO_IMAN",                   ALSO,                 enter("CUARTO_IMAN", RIGHT)},
        {"MUESTRA_ICON_ENFERMERA",          ALSO,                 showClip("Main.Root.mcCuartoSkate.mcIconEnfermera")},
    });

    // Runs beside the game: the player has 40 frames to get out.
    room.flow("DELAY_CUARTO_ENFERMERA_FREE_ENFERMERA", {
        {"SOLO_FLECHA",                      START,             lockInput().with(&Task::InventoryBlocked, false).with(&Task::EnabledMenuItems, arrowUp)},
        {"ADD_SALIR_ESC_ENFERMERA",          THEN,              setFlag("SALIR_ESC_ENFERMERA").hold(40)},
        {"ATACA",                            THEN,              launch()},
        {"MOUSE_DISABLED",                   THEN,              lockInput()},
        {"DROP_SALIR_ESC_ENFERMERA",         ALSO,              dropFlag("SALIR_ESC_ENFERMERA")},
        {"CAMINAR_ENFERMERA_ATACA",          ALSO,              walkTo("mcGuiaAtacaEnfermera", RIGHT, "mcEnfermera").hold(5)},
        {"ENFERMERA_GPLAY_ATACA_ENFERMERA",  THEN,              play(nurse, "AtacaEnfermera")},
        {"OCULTA_CURRENT_CHARACTER",         THEN,              hide(hero)},
        {"ENFERMERA_GPLAY_ATACA_ENFERMERA2", ALSO,              play(nurse, "AtacaEnfermera2").hold(25)},
        {"REINICIA_JUEGO",                   THEN,              nop()},
        {"SCREEN_PERDISTE",                  THEN,              gameOver("Enfermera")},
        {"MOUSE_ENABLED",                    ALSO,              freeInput()},
        {"LIBERA_EXPRESION",                 ALSO,              freeFace()},
        {"MUESTRA_CURRENT_CHARACTER",        ALSO,              show(hero)},
        {"ORIENTA_ENFERMERA_LEFT",           ALSO,              turn(LEFT, nurse)},
        {"REUBICA_ENFERMERA",                ALSO,              bringToScene("mcEnfermera", "CUARTO_ENFERMERA")},
        {"MUEVE_ENFERMERA_START",            ALSO,              place(nurse, "mcGuiaStartEnfermera")},
        {"A_CUARTO_SKATE",                   ALSO,              enter("CUARTO_SKATE", FRONT, "mcGuiaStart")},
        {"REACTIVA_SONIDO",                  "SCREEN_PERDISTE", resumeMusic()},
    });
}

}  // namespace

void SF_CuartoEnfermeraTasks() {
    Room room("CUARTO_ENFERMERA");
    room.scene().MultiCharacterSort = true;
    room.startKit();
    room.sequences();
    scenes(room);
    room.ground();
    room.hero();

    room.person(nurse, "mcEnfermera");

    room.thing("INYECCION_ENFERMERA", "mcInyeccionEnfermera");
    room.onClick({
        {"COMENTA_MIEDO", START, remark("enfermera.miedo_a_las_agujas")},
    });

    room.thing("BALLESTA", "mcBallesta");
    room.pickUp(LEFT, "AgachaPerfil", "enfermera.ballesta");
    // The plunger is taken only with its rope on. Without PUSE_CUERDA_CHUPON the decision ends in
    // NADA: the plunger stays in the inventory and the crossbow keeps its picture and caption.
    room.onDrop("CHUPON", {
        {"DECIDE_PUSE_CUERDA",            START_INV, when("HAVE@PUSE_CUERDA_CHUPON", "DUMMY_2").otherwise(NADA)},
        {"DUMMY_2",                       CALLED,    nop()},
        {"PIERDE_CHUPON",                 THEN,      lose("CHUPON")},
        {"BALLESTA_DESATORADOR",          ALSO,      picture("BALLESTA", "Desatorador")},
        {"CAMBIA_INFO",                   ALSO,      caption("BALLESTA", "enfermera.ballesta_cargada")},
        {"ADD_PUSE_CHUPON_SOGA_BALLESTA", ALSO,      setFlag("PUSE_CHUPON_SOGA_BALLESTA")},
        {"ADD_DESACTIVA_TIMER_CONEJO",    ALSO,      setFlag("DESACTIVA_TIMER_CONEJO")},
    });
    // The belt has no condition. It goes onto the same BALLESTA item and replaces its picture and
    // caption, and PUSO_CINTURON_BALLESTA records it apart from the plunger's flag.
    room.onDrop("CINTURON", {
        {NOP,                          START_INV, nop()},
        {"PIERDE_CINTURON",            THEN,      lose("CINTURON")},
        {"BALLESTA_CINTURON",          ALSO,      picture("BALLESTA", "Cinturon")},
        {"CAMBIA_INFO",                ALSO,      caption("BALLESTA", "enfermera.ballesta_cinturon")},
        {"ADD_PUSO_CINTURON_BALLESTA", ALSO,      setFlag("PUSO_CINTURON_BALLESTA")},
    });

    room.linkButton("BOTON_ENFERMERA", "mcBotonEnfermera");

    room.arrow(BACK);
    // This arrow has its own tasks, where a plain exit would only walk away. While
    // SALIR_ESC_ENFERMERA is set, a click means flight: the timed flow has to be ended, or its 40
    // would run out and she would attack a hero who has already left, and
    // DELAY_CUARTO_SKATE_INGRESA_ENFERMERA is queued to carry on in the next room. Otherwise he
    // walks out as usual, and so he does once she is beaten, whatever the other flag says.
    room.onClick({
        {"DECIDE_SALIDA",           START,  when("HAVE@DERROTO_ENFERMERA", "CAMINAR").when("HAVE@SALIR_ESC_ENFERMERA", "HUYE").otherwise("CAMINAR")},
        {"CAMINAR",                 CALLED, walkToClicked(BACK)},
        {"A_CUARTO_SKATE",          THEN,   enter("CUARTO_SKATE", RIGHT, "mcFlechaIzquierda.mcTarget")},
        {"HUYE",                    CALLED, launch()},
        {"END_FREE_ENFERMERA",      THEN,   endBeside("DELAY_CUARTO_ENFERMERA", "DELAY_CUARTO_ENFERMERA_FREE_ENFERMERA")},
        {"DELAY_INGRESA_ENFERMERA", ALSO,   queue("DELAY_CUARTO_SKATE", "DELAY_CUARTO_SKATE_INGRESA_ENFERMERA")},
    });

    // Apart from the syringe these are guides, used as places to stand or walk to. The syringe
    // stays hidden until the magnet scene shows it.
    room.hideClips({"mcGuiaEntraArriba", "mcGuiaStartEnfermera", "mcGuiaEntraIzquierda", "mcInyeccionEnfermera", "mcGuiaIntentaInyeccion", "mcGuiaAtacaEnfermera"});
    room.frontToBack("RULE_INYECCION_ENFERMERA", {"INYECCION_ENFERMERA", arrowUp});
}
