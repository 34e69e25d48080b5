/*
 * Checks pausing by key, by leaving the game and by the autosave, and that play, music and tasks
 * go on afterwards. A request waits in BackPressed until a frame takes it up; the menu then needs
 * some frames to open, and the stage drops to one frame a second. The autosave goes through the
 * same request but must resume by itself. The tests count frames and compare NewVersion, which
 * stands still during a pause, with NewVersionSaved, the frame of the last save.
 */
#include <gtest/gtest.h>

#include "engine/save/AutoSave.h"
#include "engine/talk/BlockAdmin.h"
#include "host/headless/HeadlessHost.h"
#include "tests/engine/SmallGame.h"

constexpr int back = int(stage::Key::Back);

class Pause : public ::testing::Test {
  protected:
    Pause() {
        game.sound("fondo", 60);
        game.sound("golpe", 2);
        game.rooms["CUARTO_UNO"] = [] {
            Engine::CreateItem("mcPuerta", "PUERTA", "W");
            Engine::curScene->AmbientalSound = "fondo";
            Engine::CreateItem(nullptr, "DELAY_UNO", "D");
            Engine::AudioDetected = true;  // no device, but a game that plays its sounds
        };
        game.load();
        menu = game.menu();
    }
    void press(int key) {
        game.stage->keyPressed(key);
        game.stage->keyReleased(key);
    }
    // Four frames are what the menu needs until it takes the mouse.
    void pause() {
        press(back);
        game.frames(4);
    }
    // Starts a friend with a single task on DELAY_UNO. The fields are set before the parents are
    // resolved and the friend starts, since the task may act on them at once. The task is returned
    // so that its state can be followed.
    Task* run(std::string_view type, std::string_view subtype, const Value& value,
              const std::function<void(Task&)>& set) {
        Friend* flow = Engine::FindItem("DELAY_UNO")->AddFriend("PRUEBA");
        Task* task = flow->AddTask("T", type, subtype, value, START);
        set(*task);
        flow->ResolveParents();
        Engine::InitTasks(flow);
        return task;
    }
    SmallGame game;
    Clip* menu = nullptr;
};

class SavingPause : public Pause {
  protected:
    SavingPause() {
        // The game is loaded by now, as the base class is built first; from here on, saves go to
        // this host.
        Main::host = &host;
        Engine::LocalStorageEnabled = true;
    }
    void waitForAutosave() {
        // Puts the last save 300 seconds back, at 20 frames a second, so that an autosave is due.
        // Five frames later it is under way but not yet finished.
        Engine::NewVersionSaved = Engine::NewVersion - 300 * 20;
        game.frames(5);
        ASSERT_TRUE(Engine::SavingGame);
    }
    HeadlessHost host;
};

TEST_F(Pause, OpensAUsableMenuInFourFramesAndClosesItAtOnce) {
    const int played = Engine::NewVersion;
    press(back);
    EXPECT_FALSE(menu->visible()) << "never in the middle of a frame";
    game.frames(1);
    EXPECT_TRUE(menu->visible());
    press(back);  // ignored: the menu is still opening
    game.frames(2);
    EXPECT_FALSE(menu->takesMouse());
    game.frames(1);
    EXPECT_TRUE(menu->takesMouse());
    EXPECT_EQ(game.stage->frameRate(), 1);
    game.frames(20);
    EXPECT_EQ(Engine::NewVersion, played);

    game.frames(3);
    press(back);
    // At one frame a second the player would otherwise wait up to a second for the menu to close.
    EXPECT_EQ(game.stage->frameRate(), 25) << "it wakes at once";
    game.frames(1);
    EXPECT_FALSE(menu->visible());
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
    game.frames(1);
    EXPECT_GT(Engine::NewVersion, played);
}

TEST_F(Pause, AnAnimationStandsStillAndPlaysOn) {
    Clip* picture = Engine::FindItem("PUERTA")->mc->child("mcGraph");
    Task* task = run(ITEM, PLAY_LABEL, "", [](Task& made) {
        made.ItemName = "PUERTA";
        made.Label = "Abre";
        made.WaitMode = WAIT;
    });
    game.frames(1);
    const int frame = picture->frame();
    press(back);
    game.frames(20);
    // The frame that takes up the press may still move the picture by one.
    EXPECT_NEAR(picture->frame(), frame, 1);
    EXPECT_EQ(task->State, Task::Running);
    press(back);
    game.frames(6);
    EXPECT_EQ(task->State, Task::Finished);
    EXPECT_EQ(picture->frame(), 5);
}

TEST_F(Pause, MusicAndSoundsPlayOn) {
    Task* task = run(SOUND, SYNC, "", [](Task& made) { made.SoundName = "golpe"; });
    game.frames(20);
    ASSERT_TRUE(Engine::SceneMusicChannel);
    const double heard = Engine::SceneMusicChannel->position();
    pause();
    EXPECT_FALSE(Engine::SceneMusicChannel->playing());
    EXPECT_EQ(game.stage->volume(), 0);
    game.frames(50);
    press(back);
    game.frames(2);
    EXPECT_EQ(game.stage->volume(), 1);
    ASSERT_TRUE(Engine::SceneMusicChannel);
    EXPECT_TRUE(Engine::SceneMusicChannel->playing());
    // The music starts from its beginning, while the sound of the task below is carried on: the
    // task still runs and then comes to its end.
    EXPECT_LT(Engine::SceneMusicChannel->position(), heard) << "it begins anew";
    EXPECT_EQ(task->State, Task::Running);
    game.frames(32);
    EXPECT_EQ(task->State, Task::Finished);
}

TEST_F(Pause, MusicThatTheRoomHasStoppedStaysSilent) {
    game.frames(1);
    ASSERT_TRUE(Engine::SceneMusicChannel);
    // The pause brings the room's music back when it ends, but not if a task has silenced it
    // before.
    run(SYSTEM, STOPALLSOUNDS, "", [](Task&) {});
    pause();
    press(back);
    game.frames(2);
    EXPECT_FALSE(Engine::SceneMusicChannel && Engine::SceneMusicChannel->playing());
}

TEST_F(SavingPause, APlayerWhoLeavesFindsTheGamePausedAndSaved) {
    game.stage->tell(stage::EventType::Deactivate);
    game.frames(5);
    EXPECT_EQ(Engine::GameState, Engine::STATE_PAUSED);
    EXPECT_TRUE(menu->takesMouse());
    EXPECT_EQ(Engine::NewVersionSaved, Engine::NewVersion);

    // Closes the menu, plays on and pauses by hand, which does not save. Leaving must then save
    // within one frame and keep the game paused.
    press(back);
    game.frames(10);
    pause();
    ASSERT_LT(Engine::NewVersionSaved, Engine::NewVersion);
    game.stage->tell(stage::EventType::Deactivate);
    game.frames(1);
    EXPECT_EQ(Engine::NewVersionSaved, Engine::NewVersion) << "also when he has paused it himself";
}

TEST_F(SavingPause, APlayerWhoLeavesDuringAnAutosaveFindsTheGamePaused) {
    waitForAutosave();
    game.stage->tell(stage::EventType::Deactivate);
    // An undisturbed autosave has the game running again long before twelve frames are over, so
    // the pause that is left comes from the player's leaving.
    game.frames(12);
    EXPECT_EQ(Engine::GameState, Engine::STATE_PAUSED);
    EXPECT_TRUE(menu->takesMouse());
}

TEST_F(SavingPause, AnAutosaveNeedsNoHelpFromThePlayer) {
    waitForAutosave();
    EXPECT_FALSE(menu->takesMouse());
    // The rate does not drop as in a pause by the player, since the autosave has to end within a
    // few frames.
    EXPECT_EQ(game.stage->frameRate(), 25);
    game.frames(3);
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING);
    EXPECT_FALSE(menu->visible());
    EXPECT_TRUE(host.readFile("tobal_vexo_game/Player1/slot1.txt"));
    game.frames(2);
    EXPECT_FALSE(Engine::SavingGame);
    EXPECT_LT(Engine::SecondsSinceSave, 1);
    EXPECT_TRUE(Engine::SceneMusicChannel->playing());
}

TEST_F(SavingPause, AnAutosaveWaitsForWhatRuns) {
    // Puts the last save one frame more than the given seconds back, so 301 makes 6021 frames, and
    // plays a single frame through both handlers. The result tells whether the autosave asked for
    // its pause. The request is cleared on the way out, so the game does not really pause between
    // the checks.
    const auto comesAfter = [](int seconds) {
        Engine::AutoSavePending = Engine::BackPressed = false;
        Engine::NewVersionSaved = Engine::NewVersion - seconds * 20 - 1;
        stage::Event none{};
        Engine::OnEnterFrame(none);
        Engine::OnExitFrame(none);
        return std::exchange(Engine::BackPressed, false);
    };
    Engine::AutoSaveSetupRunning = true;
    EXPECT_FALSE(comesAfter(999));
    // An answer of 1 keeps the autosave waiting, and 0 lets it go ahead.
    Engine::AutoSaveSetupCallBack(1);
    EXPECT_FALSE(comesAfter(999));
    Engine::AutoSaveSetupCallBack(0);
    EXPECT_TRUE(comesAfter(301));
    // A running friend puts the autosave off at 301 seconds but no longer at 361.
    run(DELAY, "", 99, [](Task&) {});
    EXPECT_FALSE(comesAfter(301));
    EXPECT_TRUE(comesAfter(361));
    Engine::AutoSavePending = false;
    Engine::FinishFriend();
    Friend* free = Engine::FindItem("DELAY_UNO")->AddFriend("LIBRE");
    free->AddTask("T", DELAY, "", 99, START);
    // Started beside the current friend, it holds the autosave back even at 999 seconds, with no
    // such limit.
    Engine::InitTasks(free, "", nullptr, true);
    EXPECT_FALSE(comesAfter(999));
}

// A player who goes on with that game would find the monster upon him.
TEST_F(SavingPause, AnAutosaveWaitsForTheEndOfACountdown) {
    Friend* watcher = Engine::FindItem("DELAY_UNO")->AddFriend("VIGILA");
    Engine::curScene = Engine::FindItem("DELAY_UNO")->Scene;
    Task* timer = watcher->AddTask("E", EVENT, TIMER, "", "");
    timer->EnableAction = "CORRE";
    timer->DisableAction = "PARA";
    timer->TimerSeconds = 5;
    // The watcher is made after the loading, so its parents and the scenes with events have to be
    // worked out here.
    watcher->ResolveParents();
    Engine::CollectEventScenes();
    Engine::AddFlag("CORRE");
    game.frames(2);
    Engine::NewVersionSaved = Engine::NewVersion - 999 * 20;
    // The save is long overdue, yet a hundred frames must pass without one while the timer is
    // waiting.
    game.frames(100);
    ASSERT_TRUE(timer->Waiting);
    EXPECT_FALSE(host.readFile("tobal_vexo_game/Player1/slot1.txt"));
    // Stops the countdown, after which the save comes within ten frames.
    Engine::AddFlag("PARA");
    game.frames(10);
    EXPECT_TRUE(host.readFile("tobal_vexo_game/Player1/slot1.txt"));
}

TEST_F(Pause, ABounceOfTheBackKeyCountsOnceWhenItGoesUp) {
    game.stage->keyPressed(back);
    game.stage->keyReleased(back);
    game.frames(1);
    game.stage->keyPressed(back);  // 40 ms later
    // Half transparent while the key is held: the second press is noted but asks for nothing until
    // it goes up.
    EXPECT_EQ(game.root->alpha(), 0.5);
    EXPECT_FALSE(Engine::BackPressed);
    game.frames(5);
    game.stage->keyReleased(back);
    EXPECT_EQ(game.root->alpha(), 1);
    EXPECT_TRUE(Engine::BackPressed);

    game.stage->keyPressed(back);
    game.stage->keyReleased(back);
    game.stage->keyPressed(back);
    Engine::AdShowing = true;  // an advert comes before it goes up
    Engine::BackPressed = false;
    game.stage->keyReleased(back);
    // The look is restored in any case, but the request is dropped because of the advert.
    EXPECT_EQ(game.root->alpha(), 1);
    EXPECT_FALSE(Engine::BackPressed);
}

TEST_F(Pause, EscapeQuitsADialogueOrElseOpensTheMenu) {
    constexpr int escape = int(stage::Key::Escape);
    auto line = std::make_unique<Block>("HOLA", "TOBAL_UNO", "", "B");
    line->Text = "Hola";
    Engine::DialogAdmin->AddBlock(std::move(line));
    run(TALK, "", "HOLA", [](Task&) {});
    ASSERT_TRUE(Engine::DialogTask);
    // A locked dialogue cannot be quit, so Escape asks for the menu. The request is taken back at
    // once, as the second half must start without one.
    Engine::DialogsLocked = true;
    press(escape);
    EXPECT_TRUE(std::exchange(Engine::BackPressed, false));

    Engine::DialogsLocked = false;
    game.frames(5);
    // The press alone ends the dialogue, with no release needed, and must not open the menu as
    // well.
    game.stage->keyPressed(escape);
    EXPECT_EQ(Engine::DialogTask, nullptr);
    EXPECT_TRUE(Engine::HasFlag(DIALOG_CANCELED));
    EXPECT_FALSE(Engine::BackPressed);
}

// Gives the menu an openMenu that shows it at once. The function holds the game by reference, so
// the game must outlive it.
void letMenuOpen(const SmallGame& game) {
    game.menu()->set("openMenu", stage::Function([&game](const stage::List&) {
                         game.menu()->setVisible(true);
                         return Value();
                     }));
}

TEST(PauseWhileLoading, HoldsTheLoader) {
    SmallGame game;
    game.begin();
    letMenuOpen(game);
    // Differs from the rates for play and pause, so the checks below show that the pause sets 1
    // and the return sets 25.
    game.stage->setFrameRate(250);
    game.frames(3);
    Engine::HandleBackPressed();
    game.frames(2);
    const int step = Engine::LoadStep;
    // The step must not move in nine frames of pause; after the second request it goes on from
    // there.
    game.frames(9);
    EXPECT_EQ(Engine::LoadStep, step);
    EXPECT_EQ(game.stage->frameRate(), 1);
    Engine::HandleBackPressed();
    game.frames(3);
    EXPECT_GT(Engine::LoadStep, step);
    EXPECT_EQ(game.stage->frameRate(), 25);
}

TEST(PauseWhileLoading, ARequestThatMeetsTheSavedGamePausesItOnceItIsThere) {
    SmallGame game;
    HeadlessHost host;
    Main::host = &host;
    Engine::ContinueGame = true;
    game.begin();
    letMenuOpen(game);
    while (Engine::GameState == Engine::STATE_LOADING) game.frames(1);  // until it has been read
    // Comes right after the state has left loading, before the restored game has played a frame.
    // The request must be kept and not lost with the change of state.
    Engine::HandleBackPressed();
    game.frames(10);
    EXPECT_EQ(Engine::GameState, Engine::STATE_PAUSED);
    EXPECT_TRUE(game.menu()->takesMouse());
    Engine::HandleBackPressed();
    game.frames(1);
    EXPECT_EQ(Engine::GameState, Engine::STATE_RUNNING) << "the menu still answers";
}
