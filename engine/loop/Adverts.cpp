/*
 * Hands adverts over to Main and brings the game back afterwards: the waiting tasks finish, music
 * returns and an open pause is asked to close. A separate timer reports an advert that takes too
 * long.
 */
#include "engine/flow/Task.h"
#include "engine/loop/AutoSave.h"
#include "engine/screens/Overlays.h"
#include "engine/state/Engine.h"
#include "host/Host.h"

namespace {

void finishWaiting(Task*& waiting) {
    // Emptied before Finish runs, so that a new wait started from there isn't wiped out.
    if (Task* task = std::exchange(waiting, nullptr)) task->Finish();
}

}  // namespace

void Engine::ShowInterstitialAd() {
    Main::_stage->stopSounds();
    MusicOff();
    Main::ShowAd();
}

void Engine::IMA_RequestMidRollAd() {
    Main::initAdsLibrary();
    Main::Log("IMA_RequestMidRollAd()");
    Main::requestMidRollAd();
}

void Engine::IMA_ResumeGame() {
    Main::Log("IMA_ResumeGame");
    Main::Log("HideAdBackGround_IMA_SDK");
    hide(Main::child("mcAdBackground"));
    // On frame 1 the timeline only has to move on; no waiting task or autosave is touched.
    if (Main::Root->frame() == 1) {
        Main::Log("Se cerro el anuncio del Preloader");
        AdShowing = false;
        Main::Log(" IMA_ResumeGame Avanza el timeline");
        return Main::Root->play();
    }
    postponeAutoSave(30);
    finishWaiting(AdWaitTask2);
    finishWaiting(AdWaitTask);
    MusicOn();
    AdShowing = false;
    if (GameState == STATE_PAUSED) HandleBackPressed();
}

void Engine::StartAdTimer() {
    Main::Log("Se agregan los eventos enterframe para anuncios");
    AdTimerRunning = true;
    if (!Main::host) return;
    // Each start takes a new number. If timer 4 is stopped and 5 started, the late call of 4 sees
    // the difference and does nothing.
    Main::host->after(AdTimerSeconds, [number = ++AdTimer] {
        if (!AdTimerRunning || number != AdTimer) return;  // stopped, and maybe started anew
        Main::Log("Se alcanzó TimerAdcompleteHandler");
        Main::onAdTimeout();
    });
}

void Engine::StopAdTimer() {
    AdTimerRunning = false;
    Main::Log("Se quitan los eventos enterframe de anuncios");
}
