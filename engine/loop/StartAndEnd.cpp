/*
 * Takes the engine from loaded to running and, at the end, to the closing frame.
 * StartGameAfterLoading readies the scenes and then either resumes a saved game through the pause
 * code or starts a new one in the start scene. Both ways end with the loader's listeners removed
 * and the state set to running. FinishGame stops the engine before the root moves to the end
 * label.
 */
#include "engine/inventory/Inventario.h"
#include "engine/people/SceneGroup.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

namespace {

void moveSceneGroupTo(const Scene& scene) {
    // A scene with a character of its own looks for the group by that character and the scene;
    // others go by the scene name alone.
    SceneGroup* group = scene.Personaje
                            ? Engine::FindSceneGroupOfCharacterScene(scene.Personaje->name(), scene.Name)
                            : Engine::FindSceneGroupContaining(scene.Name);
    if (group) group->CurrentScene = scene.Name;
}

void resumeSavedGame() {
    // A saved game comes back as if from a pause. FullPause has to be set first, since RestartGame
    // resumes flows, clips and sounds only with it, and the volume muted here returns from
    // PrevVolume.
    Engine::FullPause = Main::child("mcGameLoader");
    Main::_stage->setVolume(0);
    Main::_stage->stopSounds();
    Engine::RestartGame();
    Engine::ContinueGame = false;
    Engine::AddMouseListenersEngine();  // now with the presses, which it left out
}

}  // namespace

bool gameRuns() { return Engine::GameState != Engine::STATE_LOADING && !isShown(Main::child("mcComenzar")); }

int Engine::StartGameAfterLoading() {
    // Taken before resumeSavedGame mutes the stage, because RestartGame sets this value again.
    PrevVolume = Main::_stage->volume();
    hide(Main::child("mcGameLoader"));
    hide(Main::child("mcComenzar"));
    // With -2 nothing is started, and the loader's listeners and the game state stay as they were.
    if (PrepareScenes() == -2) return -2;
    if (ContinueGame) {
        resumeSavedGame();
    } else {
        NewVersion = 0;
        StartGame();
    }
    if (SoundEffectsEnabled) SetMasterVolume(1);
    RemoveLoaderListeners();
    GameState = STATE_RUNNING;
    return 0;
}

void Engine::StartGame() {
    RefreshCaption();
    NotifyEvent("START_GAME", true);
    if (curScene && curScene->SortOnStart) SortDepths();
    // The start event above is sent before this, while curScene is still the earlier one.
    curScene = FindScene(StartSceneName);
    if (!Main::isMobileApp && ShareAllowed) AddFlag("ENGINE_SHOW_FACEBOOK_SHARE");
    if (!curScene) return Main::Log("FATAL ERROR!!!!!!!!!! ....Startgame ... no hay StartSceneName!!!");

    moveSceneGroupTo(*curScene);
    curScene->Start(!curScene->AmbientalSound.empty());
    if (curScene->HasStartFlow) InitTasks(curScene->StartFlow);
    // If the start flow has left a current flow friend, the mouse block stays as it is.
    if (!curFlowFriend) MouseBlocked = false;
    Main::setFrameRate(Main::startFrameRate);
}

// The saved game goes only when the end can be shown.
void Engine::FinishGame(bool stopSounds) {
    if (Clip* skip = Main::child("mcSkipIntroText"); isShown(skip)) {
        Main::Log("NO SE HA OCULTADO EL BOTON DE SALTAR INTRO!!!!!!!!!!!!!!!!!");
        skip->setVisible(false);
    }
    // Checked before anything is torn down: without the label the engine keeps running and only a
    // log line is written.
    if (!Main::Root->hasLabel(EndLabel))
        return Main::Log("No se encontró el label: " + EndLabel + " en la escena " + EndSceneName +
                         " ... o no existe la escena Scene2");
    GlobalSaveFinishGame();
    Main::Log("Despues de GlobalSaveFinishGame");
    Main::Log("Eliminamos todos los listeners");
    // Sets GameOver, at which a tick in progress stops right after its flows.
    StopEngine();
    Inventario::setVisible(false);
    if (stopSounds) StopAllSounds();
    Main::Log("Mandamos a :" + EndLabel);
    (void)Main::Root->gotoAndStop(EndLabel);
}
