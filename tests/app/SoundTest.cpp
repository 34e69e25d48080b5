/*
 * Tests which sounds are heard, and how loud, when music and effects are switched on and off.
 * LoudHost keeps each sound under a handle until it is stopped and writes the names into heard as
 * they begin. The fixture Sound skips the title and starts in a room, while FromTitle works its
 * way through the buttons of the title. Many checks rest on the difference between -1, a sound
 * that isn't playing, and 0, one that plays without being heard.
 */
#include <map>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Effects.h"
#include "tests/app/RealGame.h"

namespace {

// A machine with loudspeakers, on which a sound plays until it is stopped
struct LoudHost final : HeadlessHost {
    struct Sound {
        std::string name;
        double volume;
    };
    std::map<int, Sound> playing_;
    // Raised before it is used, so the first sound gets handle 1 and none gets 0.
    int last = 0;
    std::string heard;  // all of them, in their order

    bool present() const override { return true; }
    int play(std::string_view name, double, int, double volume) override {
        playing_[++last] = {std::string(name), volume};
        // The space after each name lets a test compare the whole text and so count the sounds
        // too: "guarda guarda " is two.
        heard += std::string(name) + " ";
        return last;
    }
    void stop(int handle) override { playing_.erase(handle); }
    void setVolume(int handle, double volume) override { playing_[handle].volume = volume; }
    bool playing(int handle) const override { return playing_.contains(handle); }

    // The map is ordered by handle, so of several sounds with one name the oldest still playing
    // counts.
    double volumeOf(std::string_view name) const {
        for (const auto& [handle, sound] : playing_)
            if (sound.name == name) return sound.volume;
        return -1;  // it doesn't play
    }
};

class Sound : public testing::Test {
  protected:
    LoudHost host;

    Sound() {
        // RealGame owns a plain HeadlessHost, so only its movie is borrowed here.
        host.start(std::make_unique<TobalGame>(host, RealGame::movie()));
        Main::skipPresentation = true;
        Main::StartSceneName = "CUARTO_INICIO";
        // Enough to get through the loading and into the room with its music on, from where the
        // tests begin.
        wait(200);
    }
    void wait(int frames) { host.frames(frames); }
    void press(const char* path) {
        host.click(descendantOf(Main::Root, path)->bounds(nullptr).centre());
        wait(5);
    }
    void playEffect() {
        Friend* flow = Engine::CreateItem("", "DELAY_RUIDO", "D")->AddFriend("RUIDO");
        // The sound isn't an argument of AddTask; it is set on the task that comes back, before
        // the flow starts.
        flow->AddTask("RUIDO", SOUND, ASYNC, "", START)->SoundName = "puerta_abre";
        Engine::InitTasks(flow);
        wait(3);
    }
};

TEST_F(Sound, EffectsThatAreSwitchedOffLeaveTheMusicOn) {
    ASSERT_EQ(host.volumeOf("fondo_celda"), 1);
    press("mcSetupGame");
    EXPECT_EQ(host.volumeOf("fondo_celda"), -1) << "a pause is silent";
    // The switches are in the menu, so each change needs mcSetupGame before it and mcContinue
    // after it.
    press("mcExit.mcEfectoSonido");
    press("mcExit.mcContinue");
    wait(5);
    ASSERT_FALSE(Engine::SoundEffectsEnabled);
    EXPECT_EQ(host.volumeOf("fondo_celda"), 1);
    playEffect();
    // 0 and not -1: an effect that is switched off is still played, but without volume.
    EXPECT_EQ(host.volumeOf("puerta_abre"), 0);
}

TEST_F(Sound, WithoutMusicTheEffectsAreHeard) {
    press("mcSetupGame");
    press("mcExit.mcSonidoAmbiental");
    press("mcExit.mcContinue");
    wait(5);
    // Music that is switched off doesn't play at all, unlike the effects, which go on at volume 0.
    EXPECT_EQ(host.volumeOf("fondo_celda"), -1);
    playEffect();
    EXPECT_EQ(host.volumeOf("puerta_abre"), 1);
}

TEST_F(Sound, WhatBelongsToNoClipIsHeardInEveryRoom) {
    const auto hears = [this](std::string_view sound) { return host.heard.find(sound) != std::string::npos; };
    host.heard.clear();
    host.click(Engine::GetVisibleRect(Engine::FindItem("CHUPON")->mc->find("mcGraph")).centre());
    wait(100);
    EXPECT_TRUE(hears("paso_piedra")) << host.heard;
    EXPECT_TRUE(hears("guarda")) << host.heard;
    // heard isn't cleared before the next step, so this makes sure that a later "saca" comes from
    // there.
    EXPECT_FALSE(hears("saca"));
    press("mcBox2");
    EXPECT_TRUE(hears("saca")) << host.heard;
    host.heard.clear();
    press("mcBox2");  // back into its own box
    EXPECT_TRUE(hears("guarda")) << host.heard;
}

class FromTitle : public testing::Test {
  protected:
    LoudHost host;

    FromTitle() {
        host.start(std::make_unique<TobalGame>(host, RealGame::movie()));
        until([this] { return host.volumeOf("snoutix_music") == 1; });
    }
    // Gives up after 999 frames and fails instead of hanging. done is asked once more at the end,
    // so it must not change anything.
    void until(const std::function<bool()>& done) {
        for (int frame = 0; frame < 999 && !done(); ++frame) host.frames();
        ASSERT_TRUE(done());
    }
    static Clip* clip(const std::string& path) { return descendantOf(Main::Root, path); }
    // Waits for the clip to appear, because each screen of the title comes only after a button of
    // the one before.
    void press(const std::string& path) {
        until([&] { return clip(path); });
        host.frames(3);
        host.click(clip(path)->bounds(nullptr).centre());
        host.frames(5);
    }
    void beginGame() {
        press("mcPresentation.btnMainJugar");
        press("mcPresentation.btnMainContinuar");
        until([] { return Engine::GameState == Engine::STATE_RUNNING; });
    }
};

TEST_F(FromTitle, TheMusicEndsWhenTheGameBegins) {
    beginGame();
    // Once the room's music plays, the change is complete, and only then does the silence of the
    // title's music prove anything.
    until([this] { return host.volumeOf("fondo_celda") == 1; });
    EXPECT_EQ(host.volumeOf("snoutix_music"), -1);
}

TEST_F(FromTitle, WhatItsButtonHasSilencedComesBackInTheMenuOfTheGame) {
    press("mcPresentation.mcAudio");
    EXPECT_EQ(host.volumeOf("snoutix_music"), -1);
    beginGame();
    // The first round brings the sound back through the switch for music, the second through the
    // one for effects.
    for (const bool withMusic : {true, false}) {
        host.frames(50);
        // Holds for music that doesn't play (-1) and for music without volume (0).
        EXPECT_LE(host.volumeOf("fondo_celda"), 0);
        press("mcSetupGame");
        for (int tap = 0; tap < 2; ++tap)  // off, and on again
            press(withMusic ? "mcExit.mcSonidoAmbiental" : "mcExit.mcEfectoSonido");
        // The music has a confirmation of its own to press; the effects have none.
        if (withMusic) press("mcExit.mcMovieConfirmMusic.mcActivate");
        press("mcExit.mcContinue");
        EXPECT_EQ(host.volumeOf("fondo_celda"), 1);
        // Silences the stage again, so that the second round starts like the first.
        Main::_stage->setVolume(0);
    }
    // The loop has left the volume at 0, so the 1 expected below can only come from the saved
    // settings.
    Engine::LoadSettings();
    EXPECT_EQ(Main::_stage->volume(), 1) << "the next run remembers";
}

TEST_F(FromTitle, EffectsAreSilentWhileTheGameLoadsAndNeverForGood) {
    const auto loudness = [this] {
        Engine::PlaySound("clavo", 1, false, 0, true);
        return host.volumeOf("clavo");
    };
    Engine::SoundEffectsEnabled = false;
    // Both buttons are pressed here because beginGame would wait until the loading is over.
    press("mcPresentation.btnMainJugar");
    press("mcPresentation.btnMainContinuar");
    ASSERT_EQ(Engine::GameState, Engine::STATE_LOADING);
    // Even with the switch on, effects have no volume in STATE_LOADING.
    Engine::SoundEffectsEnabled = true;
    EXPECT_EQ(loudness(), 0);
    // Off again, so that the one press in the menu switches them on. The volume must then be 1 and
    // not the 0 of the loading.
    Engine::SoundEffectsEnabled = false;
    until([] { return Engine::GameState == Engine::STATE_RUNNING; });
    press("mcSetupGame");
    press("mcExit.mcEfectoSonido");
    press("mcExit.mcContinue");
    EXPECT_EQ(loudness(), 1);
}

TEST_F(Sound, SeveralThingsAtOnceSoundLikeOne) {
    host.heard.clear();
    for (int i = 0; i < 3; ++i) Effects::play("guarda");
    EXPECT_EQ(host.heard, "guarda ");
    // The limit holds for one frame: the three calls above gave one sound, and a frame later the
    // next call is heard again.
    wait(1);
    Effects::play("guarda");
    EXPECT_EQ(host.heard, "guarda guarda ");
}

TEST_F(Sound, TimeThatRunsOutComesNearer) {
    // The sound changes between 6 and 5 and again between 5 and 3; at 0 there is none.
    const std::pair<int, const char*> sounds[] = {
        {9, "tic1 "}, {6, "tic1 "}, {5, "tic2 "}, {3, "tic3 "}, {0, ""}};
    for (const auto& [seconds, sound] : sounds) {
        // A new frame for each round, because 9 and 6 give the same sound, which is played only
        // once in a frame.
        wait(1);
        host.heard.clear();
        Effects::count(seconds);
        EXPECT_EQ(host.heard, sound) << seconds;
    }
}

}  // namespace
