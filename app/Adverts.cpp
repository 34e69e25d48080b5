/*
 * Joins the advert manager to the start of the game and to play. initAds fills Main's hooks with
 * closures that call the manager, and showPreloaderAdvert asks for the opening advert or goes on
 * without one. IMA_ResumeGame is the meeting point, for an advert that has failed as well. There
 * the root's frame decides: on frame 1 the start goes on, on another frame Engine takes over.
 */
#include "app/Adverts.h"

#include "app/AdvertManager.h"
#include "engine/screens/Overlays.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"
#include "host/Host.h"

namespace {

// The title begins once the movie has come as well.
void goOnStarting() {
    // Load and advert may end in either order, and the later one starts the title. If the movie is
    // still loading, adEndedBeforeLoad records that the advert is over.
    if (Main::gameLoaded) {
        Main::Log("Juego ya cargado hace rato ... termina anuncio ... play");
        return Main::Root->play();
    }
    Main::Log("Juego aun no carga ... anuncio listo ... esperamos al loader");
    Main::adEndedBeforeLoad = true;
    show(Main::child("mcPreloader"));
}

}  // namespace

// Without a root the answer is false, so IMA_ResumeGame then takes the way of play.
bool isStartingUp() { return Main::Root && Main::Root->frame() == 1; }

void initAds(AdvertManager& manager) {
    Main::ShowAds = manager.supported();
    // The closures hold the manager by reference, so it must live as long as Main can call them.
    Main::initAdsLibrary = [&manager] { manager.Init(); };
    Main::requestMidRollAd = [&manager] { manager.requestMidRollAd(); };
    Main::ShowAd = [&manager] { manager.ShowAd(); };
    Main::onAdTimeout = [&manager] { manager.onAdTimeout(); };
}

void showPreloaderAdvert(AdvertManager& manager) {
    if (!Main::ShowAds) {
        Main::Log("NOT (Main.Root.FromPage || isLocal()) &&  Main.ShowAds)");
        Main::Log("xxxxxxxxxxxxxxNO invocamos al IMA SDK ... continuamos con el juego!!!");
        return IMA_ResumeGame();
    }
    Main::Log("INVOCAMOS A IMA SDK!!");
    manager.Init();
    if (!Main::ShowAds) return;  // the manager has told that it failed
    Main::Log("IMA_RequestPreloaderAd()");
    manager.requestPreloaderAd();
}

void IMA_ResumeGame() {
    if (!isStartingUp()) return Engine::IMA_ResumeGame();
    HideAdBackGround_IMA_SDK();
    goOnStarting();
}

void IMA_HandleAdsError() {
    if (isStartingUp()) {
        Main::Log("Main.IMA_HandleAdsError");
        Main::Log("Invocamos a IMA_ResumeGame");
    }
    IMA_ResumeGame();
}

void ShowAdBackGround_IMA_SDK() {
    Main::Log("MAIN.ShowAdBackGround_IMA_SDK");
    // The flag means that the page has answered GetLanguage, so page() is used here without a null
    // check.
    if (isStartingUp() && WebPage::pageScriptsAvailable) (void)Main::host->page()->call("SaveTime");
    show(Main::child("mcAdBackground"));
}

void HideAdBackGround_IMA_SDK() {
    Main::Log("HideAdBackGround_IMA_SDK");
    hide(Main::child("mcAdBackground"));
}
