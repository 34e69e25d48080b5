/*
 * Builds small rooms with the words that room scripts use and checks the tasks, dialogue lines and
 * messages that come of them. Each test hands its script to build(), which stores it as the
 * builder of the first room and then loads the game; only after that can items and flows be looked
 * up. The first tests check correct scripts, the last two check how mistakes are reported.
 */
#include <gtest/gtest.h>

#include "engine/talk/BlockAdmin.h"
#include "roomkit/Room.h"
#include "roomkit/Slips.h"
#include "tests/engine/SmallGame.h"
#include "tools/rooms/RoomChecker.h"

namespace {

using testing::Test;

// Two rooms that load as the real ones do, with a hero and ground. What is in the first is written in the
// words of roomkit/Vocabulary.h.
class Vocabulary : public Test {
  protected:
    // The clips have to be there before build() loads the game. Each room gets one arrow, and the
    // two arrows face each other, so that an exit to the right finds its counterpart in the second
    // room.
    Vocabulary() {
        game.clip("mcFlechaDerecha").child("Puerta", "mcGraph").child("MarkerBox", "mcTarget");
        game.clip("mcFlechaIzquierda").child("Puerta", "mcGraph").child("MarkerBox", "mcTarget");
        game.clip("mcCuartoUno").child("mcFlechaDerecha", "mcFlechaDerecha");
        game.clip("mcCuartoDos").child("mcFlechaIzquierda", "mcFlechaIzquierda");
    }

    void build(const std::function<void(Room&)>& things) {
        // The script is captured by value, so the stored builder keeps its own copy.
        game.rooms["CUARTO_UNO"] = [things] {
            Room room("CUARTO_UNO");
            things(room);
        };
        game.load();
    }

    // at() throws if the item has no flow, which fails the test instead of reading beyond the
    // list.
    static Friend* clickOf(const char* item) { return Engine::FindItem(item)->Friends.at(0); }
    static Texts parentsOf(const Friend* flow, const char* task) { return flow->FindTask(task)->ParentNames; }

    SmallGame game;
};

// THEN waits for the row above, whereas ALSO waits for whatever the row above waits for. So B and
// C both follow A, and D follows C, not B.
TEST_F(Vocabulary, ATaskWaitsForTheOneAboveOrStartsBesideIt) {
    build([](Room& room) {
        room.thing("PUERTA", "mcPuerta");
        room.onClick({
            {"A", START, nop()},
            {"B", THEN, nop()},
            {"C", ALSO, nop()},
            {"D", THEN, nop()},
            {"E", "B;D", nop()},
            {"F", anyOf("B;D"), nop()},
            {"G", ALSO, nop()},
            {"H", CALLED, nop()},
        });
    });
    const Friend* flow = clickOf("PUERTA");
    EXPECT_EQ(flow->StartTask->ID, "A");
    EXPECT_EQ(parentsOf(flow, "B"), Texts{"A"});
    EXPECT_EQ(parentsOf(flow, "C"), Texts{"A"});
    EXPECT_EQ(parentsOf(flow, "D"), Texts{"C"});
    EXPECT_EQ(parentsOf(flow, "E"), (Texts{"B", "D"}));
    // anyOf fills the other list of parents and leaves the first empty. G stands beside F and has
    // to take over both the names and the kind of waiting.
    for (const char* task : {"F", "G"}) {
        EXPECT_EQ(parentsOf(flow, task), Texts{});
        EXPECT_EQ(flow->FindTask(task)->FinishParentNames, (Texts{"B", "D"}));
    }
    EXPECT_EQ(flow->FindTask("H")->ParentMode, MANUAL);
}

TEST_F(Vocabulary, AFlowGoesOnBelowItsTable) {
    build([](Room& room) {
        room.thing("PUERTA", "mcPuerta");
        room.onClick({{"A", START, nop()}, {"B", THEN, nop()}});
        // THEN in the first row reaches back to the last row of the table before, here B.
        room.goOn({{"C", THEN, nop()}});
    });
    EXPECT_EQ(parentsOf(clickOf("PUERTA"), "C"), Texts{"B"});
}

// One line of script makes three tasks: walk to the arrow, show the room on the map, and enter it.
// He leaves by the right arrow, so he arrives at the left one of the next room and still faces
// right.
TEST_F(Vocabulary, AnExitLeadsToTheArrowOpposite) {
    build([](Room& room) { room.exit(RIGHT, "CUARTO_DOS", {.onMap = true}); });
    const Friend* flow = clickOf("FLECHA_DERECHA_CUARTO_UNO");
    std::string tasks;
    for (const Task* task : flow->Tasks) tasks += task->ID + " ";
    // The loop puts a space behind each name, hence the one at the end.
    EXPECT_EQ(tasks, "CAMINAR SHOW_MAP_CUARTO_DOS A_CUARTO_DOS ");
    EXPECT_EQ(flow->FindTask("A_CUARTO_DOS")->MovieName, "mcFlechaIzquierda.mcTarget");
    EXPECT_EQ(flow->FindTask("A_CUARTO_DOS")->Position, RIGHT);
}

// next() without a name goes to the line below, as from UNO to DOS, while next("CUATRO") passes
// over TRES. The expression given for the whole dialogue becomes the end expression of UNO, which
// names none itself.
TEST_F(Vocabulary, ADialogueGoesOnWithTheLineBelow) {
    build([](Room& room) {
        room.dialogue("Alegre", {
                                    {"UNO", hero, "", next()},
                                    {"DOS", "PUERTA", "", next("CUATRO").faces("Normal", "Alegre")},
                                    {"TRES", hero, "", lastChoice()},
                                    {"CUATRO", hero, "", end().flag("DICHO")},
                                });
    });
    const auto line = [](const char* name) {
        return Engine::DialogAdmin->Blocks[Engine::DialogAdmin->blockIndex(name)];
    };
    EXPECT_EQ(line("UNO")->NextBlock, "DOS");
    EXPECT_EQ(line("UNO")->Speaker, CURRENT_CHARACTER_ALIAS);
    EXPECT_EQ(line("UNO")->MainEndExpression, "Alegre");
    EXPECT_EQ(line("DOS")->NextBlock, "CUATRO");
    EXPECT_EQ(line("DOS")->MainStartExpression, "Normal");
    EXPECT_TRUE(line("TRES")->lastOptionMarker);
    EXPECT_TRUE(line("CUATRO")->EndsDialog);
}

// The first row of the click table is correct and must not appear in the list. Most others hold
// one slip each, but GANA_PERRO and DECIDE hold two and HABLA three. The list follows the order of
// the script, with the drop flow first.
TEST_F(Vocabulary, SlipsAreListedWithTheirPlace) {
    build([](Room& room) {
        room.thing("PUERTA", "mcPuerta");
        room.onDrop("PUERTA", {{NOP, START, nop()}});
        room.onClick({
            {"PUERTA_GPLAY_ABRE", START, play("PUERTA", "Abre")},
            {"PUERTA_GPLAY_CIERRA", THEN, play("PUERTA", "Cierra")},
            {"PUERTA_GPLAY_NORMAL", THEN, play("PUERTA", "Normal")},
            {"GANA_PERRO", "NADIE", gain("PERRO")},
            {"DECIDE", THEN, when("HAVE@X", NADA).when("HAVE@Y", "OTRA")},
            {"CAMINAR", ALSO, walkTo("mcGuiaPerdida", LEFT)},
            {"CAMINAR_2", ALSO, walkTo("Main.Root.mcCuartoUno.mcPuerta", LEFT)},
            {"A_CUARTO_TRES", ALSO, enter("CUARTO_TRES")},
            {"HABLA", ALSO, talk("HOLA")},
            {"CAMINAR_FUERA", ALSO, walkTo("mcGuiaFuera", LEFT)},
            {"EN_ZONA", ALSO, when("HAVE@X;HIT_CHAR@mcZonaPerdida", NADA).otherwise(NADA)},
        });
        // HABLA names only HOLA, so the check has to follow the dialogue itself to find the wrong
        // expression, the unknown task and the missing next line.
        room.dialogue("Furioso", {{"HOLA", hero, "", next("ADIOS").starts("SALTA")}});
    });
    const std::vector<std::string> mistakes = findRoomMistakes(game.stage->movie());
    std::string text;
    for (const std::string& mistake : mistakes) text += mistake + "\n";
    EXPECT_EQ(text, R"(CUARTO_UNO / PUERTA / PUERTA: its clip has no mcDrag on which things are dropped
CUARTO_UNO / PUERTA / PUERTA_GPLAY_CIERRA: PuertaGraph has no label "Cierra"
CUARTO_UNO / PUERTA / PUERTA_GPLAY_NORMAL: PuertaGraph plays "Normal" without a cue at its end
CUARTO_UNO / PUERTA / GANA_PERRO: it waits for "NADIE", which is no task
CUARTO_UNO / PUERTA / GANA_PERRO: there is no item "PERRO"
CUARTO_UNO / PUERTA / DECIDE: it branches to "OTRA", which is no task
CUARTO_UNO / PUERTA / DECIDE: its last branch is not for all other cases
CUARTO_UNO / PUERTA / CAMINAR: there is no clip "mcGuiaPerdida"
CUARTO_UNO / PUERTA / CAMINAR_2: "Main.Root.mcCuartoUno.mcPuerta" has to be a clip of the room
CUARTO_UNO / PUERTA / A_CUARTO_TRES: there is no scene "CUARTO_TRES"
CUARTO_UNO / PUERTA / HABLA: the head of mcTobal has no label "Furioso"
CUARTO_UNO / PUERTA / HABLA: its line HOLA starts "SALTA", which is no task of this flow
CUARTO_UNO / PUERTA / HABLA: there is no dialogue line "ADIOS"
CUARTO_UNO / PUERTA / CAMINAR_FUERA: it walks to mcGuiaFuera, which doesn't lie on the ground
CUARTO_UNO / PUERTA / EN_ZONA: there is no clip "mcZonaPerdida"
)");
}

// Slips made while a room is being built are collected, and building goes on to the next line. The
// checks at the end show both the messages in their order and what became of the lamp.
TEST_F(Vocabulary, TheGameGoesOnAfterASlip) {
    Main::logEnabled = Main::SaveLogEnabled = true;
    // The list is shared by the whole process, so slips from earlier tests have to go first.
    Slips::all.clear();
    build([](Room& room) {
        room.thing("PUERTA", "mcPuerta");
        room.thing("PUERTA", "mcPuerta", "puerta");
        room.onClick();
        room.linkButton("CANAL", "mcCanal");
        // The scene doesn't exist, so the lamp ends up in the room being built, as the last check
        // shows.
        Room("CUARTO_TRES").thing("LAMPARA", "mcLampara");
        Engine::curScene->MouseItem = nullptr;  // as without room.ground()
        room.onClick();
    });
    EXPECT_EQ(Slips::all, (std::vector<std::string>{
                              "CUARTO_UNO / puerta: there is no such text",
                              "CUARTO_UNO / PUERTA: another thing has its name, or the clip mcPuerta",
                              "CUARTO_UNO / CUARTO_TRES: there is no such scene",
                              "CUARTO_UNO / CANAL: room.ground() has to stand above it"}));
    // The missing clip of the button isn't among the slips but in the boot log, which is why
    // logging is switched on above.
    EXPECT_NE(DebugLog::bootLog.find("mcCanal en la escena"), std::string::npos);
    EXPECT_EQ(Engine::FindItem("LAMPARA")->Scene->Name, "CUARTO_UNO");
}

}  // namespace
