/*
 * Checks that a mouth follows the times noted for a recording, and that a line ends properly when
 * paused, quit or left without sound. TalkingFace builds a face of four clips and must be begun
 * before its voice and mouth pointers can be used. Stage frames drive the Voice tests, while the
 * Gesture test calls Process itself.
 */
#include <gtest/gtest.h>

#include "engine/people/Gesture.h"
#include "engine/talk/Dialog.h"
#include "engine/talk/Voice.h"
#include "tests/engine/WalkRoom.h"

namespace {

// A face of moving parts, and a recording of two seconds
struct TalkingFace : WalkRoom {
    TalkingFace() {
        clip("Parte", 5).box({0, 0, 5, 5});
        clip("Cara")
            .child("Parte", "mcOjos")
            .child("Parte", "mcBoca")
            .child("Parte", "mcDer")
            .child("Parte", "mcIzq");
        clips->child("Cara", "mcCara");
        sound("hola.mp3", 2);
    }
    void begin() {
        WalkRoom::begin();
        Engine::AudioDetected = true;
        voice = crate->CreateVoice();
        const std::string face = "mcCuartoUno.mcCara.";
        voice->SetMovies(face + "mcOjos", face + "mcBoca", face + "mcDer", face + "mcIzq");
        // The times are in milliseconds and switch the mouth in turn: it moves until 500, rests
        // until 900, moves until 1400 and then rests.
        voice->AddDialog("hola", {500, 900, 1400});
        mouth = scene->Movie->child("mcCara")->child("mcBoca");
    }
    Voice* voice = nullptr;
    ::Clip* mouth = nullptr;
};

}  // namespace

TEST(Voice, TheMouthMovesWhileTheRecordingSpeaks) {
    TalkingFace play;
    play.begin();
    play.voice->Speak("hola", 2);
    std::string track;
    for (int tenth = 1; tenth <= 19; ++tenth) {
        // A tenth of a second is 2.5 frames, hence three and two by turns. The fifth sample falls
        // at frame 13, or 520 ms, just after the first switch; the ninth at 920 ms and the
        // fourteenth at 1400 ms show the other two.
        play.frames(tenth % 2 ? 3 : 2);  // at 25 frames a second
        track += play.mouth->playing() ? 'M' : '-';
    }
    EXPECT_EQ(track, "MMMM----MMMMM------");
    // 48 frames have gone by; ten more make 2.32 seconds, past the end of the recording.
    play.frames(10);
    EXPECT_EQ(play.voice->CurDialog, nullptr);
    EXPECT_TRUE(play.voice->dialogFinished("hola"));
}

TEST(Voice, APauseHoldsTheLineAndAQuitCutsIt) {
    TalkingFace play;
    play.begin();
    play.voice->Speak("hola", 0);
    play.frames(10);
    const double position = play.voice->CurSoundPosition;
    play.voice->Pause();
    play.stage->advance();
    play.voice->Restart();
    play.frames(1);
    // A frame lasts 40 ms, so the tolerance covers the one frame played since Restart but not a
    // line begun again from 0.
    EXPECT_NEAR(play.voice->CurSoundPosition, position, 50);
    play.voice->QuitDialog();
    EXPECT_TRUE(play.voice->dialogFinished("hola"));
    EXPECT_EQ(play.mouth->frame(), 1);
    EXPECT_FALSE(play.mouth->playing());
}

TEST(Voice, WithoutSoundOrTrackNobodyWaits) {
    TalkingFace play;
    play.begin();
    play.voice->Speak("nada", 0);
    EXPECT_EQ(play.voice->CurDialog, nullptr);
    Engine::AudioDetected = false;
    play.voice->Speak("hola", 3);
    // Six frames are 0.24 seconds, far less than the recording, so without audio the line does not
    // last its usual time.
    play.frames(6);
    EXPECT_TRUE(play.voice->dialogFinished("hola"));
}

TEST(Gesture, WaitsTwentyOneFramesBetweenTwoMoves) {
    TalkingFace play;
    play.begin();
    Gesture* eyes = play.voice->GestoOjo;
    eyes->Start(play.mouth, 1, 1);
    std::vector<int> begins;
    for (int frame = 1; frame <= 60; ++frame) {
        const bool wasPlaying = play.mouth->playing();
        eyes->Process();
        if (play.mouth->playing() && !wasPlaying) begins.push_back(frame);
        // No stage frame passes here, so the loop turns the clip's five frames by hand, going from
        // 5 back to 1. The first move begins on call 22, after 21 calls of waiting; five frames of
        // movement and 21 more calls of waiting bring the next to 48.
        if (play.mouth->playing()) play.mouth->gotoAndPlay(play.mouth->frame() % 5 + 1);
    }
    EXPECT_EQ(begins, (std::vector<int>{22, 48}));  // five frames of its own between them
}
