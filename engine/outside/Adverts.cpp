/*
 * Decides how the game waits for an advert and how it goes on afterwards, on top of the manager,
 * which deals with the library. Before the title, an advert is requested only when adverts are on
 * and the last one is long enough ago. In play, a request lets a task wait in AdWaitTask until the
 * advert is ready, and ShowInterstitialAd then shows it. Both ways end in IMA_ResumeGame, with or
 * without an advert.
 */
#include "engine/outside/Adverts.h"

#include "engine/flow/Task.h"
#include "engine/outside/AdvertManager.h"
#include "engine/save/AutoSave.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"
#include "host/Host.h"

namespace {

// The title begins once the movie has come as well.
void goOnStarting() {
    // Advert and movie may end in either order. If the movie is still loading, adEndedBeforeLoad
    // records that the advert is done, and the preloader shows meanwhile.
    if (Main::gameLoaded) {
        Main::Log("Juego ya cargado hace rato ... termina anuncio ... play");
        return Main::Root->play();
    }
    Main::Log("Juego aun no carga ... anuncio listo ... esperamos al loader");
    Main::adEndedBeforeLoad = true;
    show(Main::child("mcPreloader"));
}

void finishWaiting(Task*& waiting) {
    // The pointer is cleared before Finish runs, so a wait set during Finish is not lost, and a
    // second call finds nothing to do.
    if (Task* task = std::exchange(waiting, nullptr)) task->Finish();
}

}  // namespace

bool isStartingUp() { return Main::Root && Main::Root->frame() == 1; }

void showPreloaderAdvert() {
    if (!Main::ShowAds) {
        Main::Log("NOT (Main.Root.FromPage || isLocal()) &&  Main.ShowAds)");
        Main::Log("xxxxxxxxxxxxxxNO invocamos al IMA SDK ... continuamos con el juego!!!");
        return Engine::IMA_ResumeGame();
    }
    Main::Log(
        (WebPage::pageScriptsAvailable ? "SI soporta scripts MINUTOS=" : "No soporta scripts MINUTOS=") +
        stage::numberText(Main::minutesSinceLastAd));
    // At exactly 2 minutes the game still goes on without an advert; at 3 one is requested.
    if (Main::minutesSinceLastAd <= 2) return Engine::IMA_ResumeGame();
    Main::Log("Ya pasaron mas de 2 minutos segun logica");
    Main::Log("INVOCAMOS A IMA SDK!!");
    Main::AdsManager->Init();
    if (!Main::ShowAds) return;  // the manager has told that it failed
    Main::Log("IMA_RequestPreloaderAd()");
    Main::AdsManager->requestPreloaderAd();
}

// Before the title it is shown at once, in play when the room's flow wants it.
void onAdReady(AdvertManager& manager) {
    if (isStartingUp()) return manager.ShowAd();
    // The flag is set first, so that whatever follows from Finish already finds it.
    Engine::AddFlag(ADS_RETURNED);
    finishWaiting(Engine::AdWaitTask);
}

std::string_view adChannelForLanguage(std::string_view language) {
    const LanguageRecord* record = Engine::FindLanguage(language);
    // A record's index counts from 1: index 3 takes advertChannels[2]. An unknown language takes
    // the first channel.
    return configuration::advertChannels[record ? record->index - 1 : 0];
}

void IMA_HandleAdsError() {
    if (isStartingUp()) {
        Main::Log("Main.IMA_HandleAdsError");
        Main::Log("Invocamos a IMA_ResumeGame");
    }
    Engine::IMA_ResumeGame();
}

void ShowAdBackGround_IMA_SDK() {
    Main::Log("MAIN.ShowAdBackGround_IMA_SDK");
    if (isStartingUp() && WebPage::pageScriptsAvailable) (void)Main::host->page()->call("SaveTime");
    show(Main::child("mcAdBackground"));
}

void HideAdBackGround_IMA_SDK() {
    Main::Log("HideAdBackGround_IMA_SDK");
    hide(Main::child("mcAdBackground"));
}

void Engine::IMA_RequestMidRollAd() {
    Main::AdsManager->Init();
    if (!Main::ShowAds) return;  // the manager has told that it failed
    Main::Log("IMA_RequestMidRollAd()");
    Main::AdsManager->requestMidRollAd();
}

void Engine::ShowInterstitialAd() {
    // Silence comes before ShowAd because that can fail at once and resume the game, which turns
    // the music on again. The other way round, the music would stay off.
    Main::_stage->stopSounds();
    MusicOff();
    Main::AdsManager->ShowAd();
}

void Engine::IMA_ResumeGame() {
    Main::Log("IMA_ResumeGame");
    HideAdBackGround_IMA_SDK();
    // Before the title there are no waiting tasks to finish, so only the start goes on.
    if (isStartingUp()) return goOnStarting();
    postponeAutoSave(30);
    finishWaiting(AdWaitTask2);
    // onAdReady has usually emptied this one already; it is still set when no advert came.
    finishWaiting(AdWaitTask);
    MusicOn();
    AdShowing = false;
    if (GameState == STATE_PAUSED) HandleBackPressed();
}

void Engine::StartAdTimer() {
    Main::Log("Se agregan los eventos enterframe para anuncios");
    AdTimerRunning = true;
    if (!Main::host) return;
    // The host's call is not withdrawn, so each start takes a number of its own. If a timer with
    // number 4 is stopped and a new one gets 5, the old call finds 5 and returns.
    Main::host->after(AdTimerSeconds, [number = ++AdTimer] {
        if (!AdTimerRunning || number != AdTimer) return;  // stopped, and maybe started anew
        Main::Log("Se alcanzó TimerAdcompleteHandler");
        Main::AdsManager->onAdTimeout();
    });
}

void Engine::StopAdTimer() {
    // The call itself still comes, and does nothing.
    AdTimerRunning = false;
    Main::Log("Se quitan los eventos enterframe de anuncios");
}
