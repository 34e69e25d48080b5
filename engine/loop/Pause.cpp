/*
 * Stops the world when the pause menu opens and sets it going again. PauseGame shows the menu,
 * mutes the stage and, in a full pause, halts sounds, walkers, flows, mini-games and scene clips,
 * leaving in the Engine fields what RestartGame needs: the volume, the frozen clips and their
 * frames. FullPause is decided at the pause and read again at the resume, so both take the same
 * branches. Without it only the menu, the state and the sound are touched.
 */
#include "engine/loop/Pause.h"

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/talk/Voice.h"

namespace {

void fadePopUps(double alpha) {
    for (const std::string_view name : {"mcPopUp", "mcPopUp2"})
        if (Clip* popUp = Main::child(name)) popUp->setAlpha(alpha);
}

void openMenu() {
    Clip* menu = Main::child("mcExit");
    if (!menu) return;
    Engine::SaveFailed = false;
    menu->gotoAndStop(1);
    call(menu, "addMenuHandlers");
    // The menu is on view before the pause is done, so it must not take clicks yet.
    menu->setMouse(false);  // until the pause is complete
    call(menu, "showMenuButtons", {!Engine::AutoSavePending});
    menu->setAlpha(1);
}

void freezeWithin(const Clip* container) {
    // Goes through the whole tree, also below clips that stand still, since a stopped parent can
    // hold a playing child. Only clips with more than one frame that are playing are recorded. A
    // second freeze therefore adds none of those already stopped, and clips that stood still
    // before the pause stay still after it.
    for (int i = container->childCount(); i-- > 0;) {
        Clip* clip = container->childAt(i);
        if (clip->kind() == Clip::Kind::Clip && clip->frameCount() > 1 && clip->playing()) {
            clip->stop();
            Engine::FrozenMovies.add(clip);
            Engine::FrozenFrames.add(clip->frame());
        }
        freezeWithin(clip);
    }
}

void replayFrozenMovies() {
    // The two lists run in parallel and count from 1: entry 3 of FrozenFrames is the frame of
    // entry 3 of FrozenMovies. They must be filled and cleared together, or clips would resume on
    // the wrong frames.
    for (int number = 1; number <= Engine::FrozenMovies.count(); ++number)
        Engine::FrozenMovies[number]->gotoAndPlay(Engine::FrozenFrames[number]);
    Engine::FrozenMovies.clear();
    Engine::FrozenFrames.clear();
}

void stopWalkingMovies(bool stop) {
    for (const MovieCharacter* character : Engine::WalkingMovieCharacters) {
        if (!character->CurMovie) continue;
        if (stop)
            character->CurMovie->stop();
        else
            character->CurMovie->play();
    }
}

void pauseSounds() {
    // PlayingSound stays set on a paused voice or task, and resumeSounds goes by it to find what
    // to restart.
    for (Voice* voice : Engine::Voices)
        if (voice->PlayingSound) voice->Pause();
    for (Task* task : Engine::SoundHolders)
        if (task->PlayingSound) task->PauseSound();
}

void resumeSounds() {
    for (Voice* voice : Engine::Voices)
        if (voice->PlayingSound) voice->Restart();
    for (Task* task : Engine::SoundHolders)
        if (task->PlayingSound) task->ResumeSound();
}

void saveTimerDisplay(std::string_view name, bool& visible, std::string& text) {
    const Clip* timer = Main::child(name);
    // The display is kept as plain values; a timer without its text field gives an empty text.
    visible = isShown(timer);
    const Clip* field = childOf(timer, "txtTimer");
    text = field ? field->text() : "";
}

}  // namespace

void freezeMovies() {
    for (const Scene* scene : Engine::Scenes)
        if (scene->Movie) freezeWithin(scene->Movie);
}

void Engine::PauseGame() {
    if (!DevPauseClick) {
        show(Main::child("mcExit"));
        fadePopUps(0);
    }
    // Full when the stage has an mcGameLoader child, whether or not it is visible.
    FullPause = Main::child("mcGameLoader");
    openMenu();
    GameState = STATE_PAUSED;
    PauseStep = 0;
    if (FullPause) setSceneMouse(false);

    if (FullPause) pauseSounds();  // first, since a sound that was stopped has no position
    // Must be read before the stage is muted, or the resume would bring back a volume of 0.
    PrevVolume = Main::_stage->volume();
    Main::Log("PauseGame ... PrevVolume=" + stage::numberText(PrevVolume));
    Main::_stage->setVolume(0);
    Main::_stage->stopSounds();
    MusicOff();
    if (!FullPause) return;
    // Comes before freezeMovies, which then finds the walkers' clips stopped and does not record
    // them. They go on through play() and not through the frozen lists.
    stopWalkingMovies(true);
    PauseFlows(true);
    PauseMiniGames();
    freezeMovies();
    PauseWalking();
    CloseMenus();
    saveTimerDisplay("mcTimer", mcTimerVisible, mcTimerText);
    saveTimerDisplay("mcTimer2", mcTimerVisible2, mcTimerText2);
    btnAlcanzarVisible = isShown(Main::child("btnTimerAlcanzar"));
    btnPausarVisible = isShown(Main::child("btnTimerPausar"));
    btnContinuarVisible = isShown(Main::child("btnTimerContinuar"));
}

void Engine::RestartGame() {
    Main::Log("/////EMPIEZA RESTARTGAME*****");
    GameState = STATE_RUNNING;
    // Also reached from resumeSavedGame with ContinueGame still set, in which case the press
    // listener is left out here.
    if (FullPause) {
        AddMouseListenersEngine();
        setSceneMouse(true);
    }
    // The volume returns before the sounds are resumed below, so they are not restarted on a muted
    // stage.
    Main::_stage->setVolume(PrevVolume);
    MusicOn();
    if (FullPause) {
        stopWalkingMovies(false);
        PauseFlows(false);
        replayFrozenMovies();
        resumeSounds();
        RestartMiniGames();
    }
    Main::Log("Engine.GameFrameRate=" + stage::numberText(GameFrameRate));
    Main::setFrameRate(GameFrameRate);
    hide(Main::child("mcExit"));
    fadePopUps(1);
    NewVersionSaved = NewVersion;
    Main::refreshTestPanel();
    Main::Log("/////TERMINO RESTARTGAME*****");
}

void Engine::PauseFlows(bool pause) {
    if (curFlowFriend) curFlowFriend->PauseFlows(pause);
    for (Friend* flow : FreeFlows) flow->PauseFlows(pause);
}

// The saved game can hold flat lists only.
void Engine::PauseWalking() {
    for (MovieCharacter* character : MovieCharacters)
        if (character->swWalking) character->splitPath();
}

void Engine::ResumeWalking() {
    for (MovieCharacter* character : MovieCharacters)
        if (character->swWalking) character->joinPath();
}

void Engine::CloseMenus() {
    CloseMenu("mcMenuScene");
    CloseMenu("mcMenuInv");
}
