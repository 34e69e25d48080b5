/*
 * Builds a tiny movie with a door inside a room and records which sounds reach the host. The same
 * opening is played three times: in a visible room, in a hidden one and while the game is loading.
 */
#include <gtest/gtest.h>

#include "clips/Marks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Reset.h"
#include "host/headless/HeadlessHost.h"
#include "tests/stage/MovieBuilder.h"

// A door that creaks on its second frame is heard when it is opened before the player's eyes, and only then.
TEST(SoundMarks, AreHeardWhereTheClipIsSeen) {
    struct Ear : HeadlessHost {
        int play(std::string_view sound, double, int, double volume) override {
            // Zero volume leaves "(silent)" in the record, so an empty record below means that the
            // host was not asked to play at all.
            heard += std::string(sound) + (volume > 0 ? " " : "(silent) ");
            return 1;
        }
        bool present() const override { return true; }
        std::string heard;
    } host;
    MovieBuilder builder;
    builder.sound("creak", 1);
    builder.clip("Door", 3).mark(1, "stop").mark(2, "sound", "creak").mark(3, "stop");
    builder.clip("Room").child("Door", "mcDoor");
    builder.clip("Main").child("Room", "mcRoom");
    const stage::Movie movie = builder.build();
    stage::Stage stage(movie, &host);
    resetGame();
    Main::_stage = &stage;
    handleMarks(stage);
    Clip* room = stage.setRoot("Main")->child("mcRoom");
    // Four advances are enough to pass all three frames. The exchange empties the record, so each
    // opening is judged alone.
    const auto open = [&] {
        room->child("mcDoor")->gotoAndPlay(1);
        room->child("mcDoor")->play();
        for (int frame = 0; frame < 4; ++frame) stage.advance();
        return std::exchange(host.heard, "");
    };
    Engine::AudioDetected = Engine::SoundEffectsEnabled = true;
    EXPECT_EQ(open(), "creak ");
    room->setVisible(false);
    EXPECT_EQ(open(), "");
    room->setVisible(true);
    Engine::LoadingGame = true;
    EXPECT_EQ(open(), "");
    resetGame();
}
