/*
 * Shows the screens that interrupt a room (keypad, sheet with a code, lost game) and works their
 * buttons. Screens::show gives the task that waits for the screen, and the tests follow it to
 * Task::Finished, without which the room couldn't go on. What a screen found out is read
 * elsewhere: the keypad's code from the Engine, the door's code from its room and its data slot.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/save/DataSlot.h"
#include "tests/clips/Screens.h"

// The screens that a room's task shows and waits for.

namespace {

// Clicks one button for each character: "12" presses btnNum1, then btnNum2. Other characters than
// digits would name buttons that the keypad isn't known to have.
void type(Screens& screens, const char* digits) {
    for (; *digits; ++digits) screens.click(std::string("mcIngresoCodigo.btnNum") + *digits);
}

std::string entered() { return Engine::GetDynVar("CLAVE_INGRESADA").text(); }

}  // namespace

TEST(Keypad, TakesAsManyDigitsAsTheDoorHas) {
    Screens screens("BeginGame");
    // The last argument is the number of digits that the door takes.
    Task* task = screens.show("mcIngresoCodigo", "Teclado", 4);
    const Clip* display = screens.clip("mcIngresoCodigo.txtCodigo");
    EXPECT_EQ(entered(), "UNDEFINED");
    type(screens, "12");
    screens.click("mcIngresoCodigo.btnLimpiarTablero");
    // The fifth digit finds the display full and is dropped: 61959 leaves 6195. The 12 typed
    // before was wiped.
    type(screens, "61959");
    EXPECT_EQ(display->text(), "6195");
    screens.click("mcIngresoCodigo.btnAceptarTablero");
    EXPECT_EQ(entered(), "6195");
    EXPECT_EQ(Engine::CodigoIngresado, "6195");
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(screens.shown("mcIngresoCodigo"));
}

TEST(Keypad, ClosedWithoutAcceptingItHasNoCode) {
    Screens screens("BeginGame");
    Task* task = screens.show("mcIngresoCodigo", "Teclado", 4);
    type(screens, "61");
    screens.click("mcIngresoCodigo.mcCloseScreen");
    // The task ends without a code too, or the room would wait forever.
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_EQ(entered(), "UNDEFINED");
}

TEST(CloseButton, IsAsLargeAsAFingertip) {
    // ASSERT_TRUE returns from this lambda alone, so a missing button on one screen doesn't keep
    // the others from being measured.
    const auto expectLarge = [](const char* screen, const char* label, const std::string& button) {
        Screens screens("BeginGame");
        // With an empty label no task is started, and the clip is measured as it stands.
        if (*label) screens.show(screen, label);
        const Clip* clip = screens.clip(screen + ("." + button));
        ASSERT_TRUE(clip) << screen;
        const stage::Rect box = clip->bounds(nullptr);
        EXPECT_GE(std::min(box.width, box.height), 60) << screen;
    };
    expectLarge("mcCuartoMapa", "", "btnCerrar");
    expectLarge("mcIngresoCodigo", "Teclado", "mcCloseScreen");
    expectLarge("mcScreen", "Libro", "mcCloseScreen");
}

TEST(DoorCode, TheSheetShowsTheCodeOfThisGame) {
    Screens screens("BeginGame");
    std::set<std::string> drawn;
    // Each new room draws its code. If the four are equally likely, the chance that forty draws
    // miss one is about 4 * 0.75^40, or 1 in 25,000.
    for (int game = 1; game <= 40; ++game)
        drawn.insert(Main::_stage->create("mcCuartoPrevioGallina")->get("mcSolucionCarta2").text());
    EXPECT_EQ(drawn, (std::set<std::string>{"6859", "6195", "6519", "6915"}));

    const Clip* room = screens.clip("mcCuartoPrevioGallina");
    DataSlot* slot = Engine::DataSlots[1];
    // The record holds the index 3 and the code 6519 with a separator between them, and saving
    // must give the same text back.
    slot->Load("3#@&6519");
    EXPECT_EQ(slot->Save(), "3#@&6519");
    slot->Load("7#@&1234");  // not a code of this door
    // Neither an unknown code nor an empty record may replace what was loaded before, so the index
    // is still 3.
    slot->Load("");
    EXPECT_EQ(room->get("codeIndex").number(), 3);

    Task* task = screens.show("mcScreen", "ClaveMono");
    // The sheet has a frame for each code, chosen by the index loaded above.
    EXPECT_EQ(screens.frame("mcScreen.mcScreenBruja.mcSolucionMono"), 3);
    screens.click("mcScreen.mcCloseScreen");
    EXPECT_EQ(task->State, Task::Finished);
}

namespace {

// Frames to wait until the button answers.
constexpr int untilOneMayTryAgain = 32;

}  // namespace

TEST(GameOver, NoTapThatWasMeantForTheGameClosesIt) {
    Screens screens("BeginGame");
    Task* task = screens.show("mcPerdiste", "Foxy2");
    const Clip* button = screens.clip("mcPerdiste")->child("mcVolverJuegoGameOver");
    EXPECT_LT(button->y() + 40, screens.clip("mcBox1")->y()) << "the bar has the most hurried taps";
    for (int tap = 0; tap < 3; ++tap) {
        // Taps come after 0, 8 and 16 frames, and 24 have passed at the check, which is still
        // short of the 32.
        screens.host.click({button->x(), button->y()});
        screens.host.frames(8);
    }
    EXPECT_NE(task->State, Task::Finished);
}

TEST(GameOver, TryingAgainEndsTheTaskAndTheSound) {
    Screens screens("BeginGame");
    // In a running game the screen silences the music; the next test shows the same in a pause,
    // where the music plays on.
    Engine::GameState = Engine::STATE_RUNNING;
    Engine::AudioDetected = true;
    const auto music = Main::_stage->playSound("fondo_celda", 0, 99);
    Task* task = screens.show("mcPerdiste", "Foxy2");
    EXPECT_EQ(screens.frame("mcPerdiste"), screens.clip("mcPerdiste")->labelFrame("Foxy2"));
    EXPECT_FALSE(music->playing());
    screens.host.frames(untilOneMayTryAgain);
    screens.click("mcPerdiste.mcVolverJuegoGameOver");
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_FALSE(screens.shown("mcPerdiste"));
}

TEST(GameOver, InAPausedGameTheOtherSoundsGoOn) {
    Screens screens("BeginGame");
    Engine::GameState = Engine::STATE_PAUSED;
    const auto music = Main::_stage->playSound("fondo_celda", 0, 99);
    Task* task = screens.show("mcPerdiste", "Arana");
    EXPECT_TRUE(music->playing());
    screens.host.frames(untilOneMayTryAgain);
    screens.click("mcPerdiste.mcVolverJuegoGameOver");
    EXPECT_EQ(task->State, Task::Finished);
}

TEST(GameOver, ASavedGameThatComesBackToItCanGoOn) {
    Screens screens("BeginGame");
    // True just while the screen is shown, as when a loaded game brings it back. The button must
    // still come to answer after the usual wait.
    Engine::LoadingGame = true;
    Task* lost = screens.show("mcPerdiste", "Arana");
    Engine::LoadingGame = false;
    screens.host.frames(untilOneMayTryAgain);
    screens.click("mcPerdiste.mcVolverJuegoGameOver");
    EXPECT_EQ(lost->State, Task::Finished);
}
