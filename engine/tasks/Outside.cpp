#include "engine/flow/Task.h"
#include "engine/outside/UrlOpener.h"
#include "engine/save/AutoSave.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

// What leads out of the game: adverts and links.

namespace {

void PerformShowAd(Task& task) {
    if (!Main::ShowAds) {
        task.Finish();
        return Main::Log("Anuncio no mostrado porque no ShowAds=false");
    }
    Main::Log("Empieza la tarea: PerformShowAd");
    Engine::AdShowing = true;
    Engine::AdWaitTask2 = &task;  // finished when the advert closes, or when there is none
    Engine::ShowInterstitialAd();
}

void PerformRequestAd(Task& task) {
    Main::Log("Empieza la tarea: PerformRequestAd");
    Engine::RemoveFlag(ADS_RETURNED);
    if (Main::isMobileApp && Main::ShowAds) {
        Engine::AdWaitTask = &task;
        return Engine::IMA_RequestMidRollAd();
    }
    Main::Log(
        "Ha pasado menos de 10 minutos o no está en la página de Brivo games ni tampoco en el IDE... o no se "
        "han activado los anuncios NO  mostramos nada");
    task.Finish();
}

// None is on its way in a game that goes on from a file.
void giveUpAdvert(Task& task) {
    Engine::AdWaitTask = Engine::AdWaitTask2 = nullptr;
    Engine::AdShowing = false;
    task.Finish();
}

void PerformLink(Task& task) {
    if (task.SubType == URL)
        UrlOpener::getURL(task.val.text(), "_blank");
    else if (!Main::userPages.empty())
        UrlOpener::getURL(Main::userPages + task.val.text(), "_blank");
    task.Finish();
}

// ---- What no room uses yet ----

// The panel's buttons finish the task.
void showSharePanel(Task& task) {
    Clip* panel = Main::child("mcFacebookShare");
    if (!panel || !Engine::ShareAllowed) return task.Finish();
    Engine::ShareTask = &task;
    show(panel);
}

void PerformShare(Task& task) {
    if (Engine::ShareAllowed) Engine::RemoveFlag(PLAYER_SHARED_GAME);
    showSharePanel(task);
}

void endShare(Task&) {
    Engine::ShareTask = nullptr;
    hide(Main::child("mcFacebookShare"));
    postponeAutoSave(60);
}

}  // namespace

const TaskTypes outsideTasks = {
    {.code = REQUEST_AD, .start = PerformRequestAd, .restored = giveUpAdvert},
    {.code = SHOW_AD, .start = PerformShowAd, .restored = giveUpAdvert},
    {.code = LINK_YOUTUBE, .start = PerformLink},
    // No room uses this yet.
    {.code = FACEBOOK_SHARE, .start = PerformShare, .end = endShare, .restored = showSharePanel},
};
