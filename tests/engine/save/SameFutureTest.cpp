/*
 * Checks that loading a game changes nothing in what follows. Each Moment brings a game of two
 * rooms into some state and saves it; the game then plays on and is saved again. After that the
 * first file is put back, a new run loads it and plays equally long, and both later saves must be
 * the same text. A last test loads a save that holds odd values.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "tests/engine/save/TwoRooms.h"

namespace {

// One state to save in. isIt confirms that the state is really reached after the given frames;
// without it a change of timing could leave a test that compares two idle games.
struct Moment {
    const char* name;
    std::function<void(FullScreen&)> begin;
    int frames;  // until the game is saved
    std::function<bool(FullScreen&)> isIt;
};
// Lets gtest show the name where it would otherwise print the bytes of the struct.
void PrintTo(const Moment& moment, std::ostream* out) { *out << moment.name; }

std::function<void(FullScreen&)> flow(const char* name) {
    return [name](FullScreen&) { TwoRooms::run(name); };
}
// Waits until the change of room is over, so that begin acts on a free player. It keeps its own
// copy of begin, as the argument may be gone when the function is called.
std::function<void(FullScreen&)> there(const std::function<void(FullScreen&)>& begin) {  // in the other room
    return [begin](FullScreen& play) {
        TwoRooms::run("VE");
        play.waitUntilFree();
        begin(play);
    };
}
bool runs(FullScreen&) { return Engine::curFlowFriend; }
// Looked up anew at each call, since every run of the game builds its own clips.
const Clip* door() { return Engine::FindItem("PUERTA")->mc; }

// The frame counts are chosen to stop in the middle: after 5 frames the sliding door must be
// between 300 and 600, and the fading one neither gone nor whole. Whoever changes the speed of
// such a task may have to change its count here.
const Moment moments[] = {
    {"Quiet", [](FullScreen&) {}, 3, [](FullScreen&) { return !Engine::curFlowFriend; }},
    {"Walk", [](FullScreen& play) { play.tap(650, 470); }, 12,
     [](FullScreen&) { return !Engine::WalkingMovieCharacters.empty(); }},
    {"WaitedForAnimation", flow("ABRE"), 1, [](FullScreen&) { return door()->child("mcGraph")->playing(); }},
    {"Remark", flow("DICE"), 20, [](FullScreen& play) { return !play.shownText().empty(); }},
    {"SpokenLine", flow("HABLA"), 10, [](FullScreen& play) { return play.shownText() == "Hola"; }},
    {"Choice", flow("HABLA"), 120,
     [](FullScreen&) { return Engine::DialogTask && Engine::DialogAdmin->curBlock->OptionsShowed; }},
    {"Delay", flow("ESPERA"), 3, runs},
    {"Slide", there(flow("DESLIZA")), 5, [](FullScreen&) { return door()->x() > 300 && door()->x() < 600; }},
    {"Fade", flow("APAGA"), 5, [](FullScreen&) { return door()->alpha() > 0 && door()->alpha() < 1; }},
    {"Zoom", there(flow("ACERCA")), 5,
     [](FullScreen&) { return Engine::curScene->Movie->scaleX() > 1 && Engine::curFlowFriend; }},
    {"Screen", flow("MIRA"), 3, [](FullScreen&) { return bool(Engine::ScreenTask); }},
    {"OtherRoom", flow("VE"), 10, [](FullScreen&) { return Engine::curScene->Name == "CUARTO_DOS"; }},
    {"Countdown", there([](FullScreen&) { Engine::AddFlag("ENCIENDE"); }), 20,
     [](FullScreen&) { return Engine::TimerRunning; }},
    {"ThingInHand",
     [](FullScreen& play) {
         play.take(play.bucket);
         play.take(play.rope);
         play.frames(2);
         play.tap(play.box(1));
     },
     3, [](FullScreen& play) { return Inventario::ItemDragged == play.bucket; }},
    {"PlayedGame", [](FullScreen&) { Engine::FindMiniGame("JUEGO")->State = MiniGame::PLAYING; }, 3,
     [](FullScreen&) { return true; }},
};

struct SameFuture : testing::TestWithParam<Moment> {};

}  // namespace

// gtest makes test names of these, so they must be unique and hold nothing but letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(, SameFuture, testing::ValuesIn(moments),
                         [](const auto& moment) { return std::string(moment.param.name); });

// Whoever leaves and comes back plays the same game as somebody who has stayed.
TEST_P(SameFuture, WhetherTheGameWasLeftOrNot) {
    constexpr int later = 50;
    TwoRooms game;
    game.start();
    GetParam().begin(*game.play);
    game.play->frames(GetParam().frames);
    ASSERT_TRUE(GetParam().isIt(*game.play));
    ASSERT_TRUE(game.save());
    // Kept aside, because the next save writes to the same file.
    const std::string saved = *game.host.readFile(Storage::slotFile());
    game.play->frames(later);
    ASSERT_TRUE(game.save());
    const std::string stayed = game.slotText();

    ASSERT_TRUE(game.host.replaceFile(Storage::slotFile(), saved));
    game.start(true);
    ASSERT_FALSE(Engine::GameOver);
    // The start of the loaded game has used up one frame, so 49 more make the 50 that the other
    // game has played.
    game.play->frames(later - 1);  // one has run
    ASSERT_TRUE(game.save());
    const std::string left = game.slotText();
    // Two unequal saves are compared record by record, so that a failure names the record and
    // doesn't print the whole text.
    if (stayed == left) return;
    const auto one = SavedGame::ParseSaveBuffer(stayed), other = SavedGame::ParseSaveBuffer(left);
    for (const auto& [name, record] : one->records()) EXPECT_EQ(record, *other->GetSaveRecord(name)) << name;
}

// What the engine may leave behind must not cost a saved game.
TEST(SaveGame, OddValuesCanBeLoaded) {
    TwoRooms game;
    game.start();
    // An unset value, a NaN, a number in place of a yes or no, and a clip that has no place in the
    // room: the save must succeed with them, and loading must not end the game.
    game.play->bucket->curGraphFrame = Value();
    game.play->bucket->Front_m = std::nan("");
    for (Friend* flow : Engine::Friends) flow->conFinalizado = 3;
    Engine::LastMovieScreen = game.play->stage->createEmpty();
    ASSERT_TRUE(game.save());
    game.start(true);
    EXPECT_FALSE(Engine::GameOver);
}
