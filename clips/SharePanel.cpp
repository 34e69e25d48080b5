#include "clips/SharePanel.h"

#include "clips/Buttons.h"
#include "engine/flow/Task.h"
#include "engine/outside/UrlOpener.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"

namespace {

void showPage(Clip& panel) {
    (void)panel.gotoAndStop(Engine::HasFlag(PLAYER_SHARED_GAME) ? "Compartido" : "Compartir");
}

void leave() {
    if (Engine::ShareTask) Engine::ShareTask->Finish();
}

// The game rests while the player is on the other page. He comes back to its menu, and then to the thanks.
void share(Clip& panel) {
    const std::string page = EscapeUrlChars(WebPage::gamePageUrl(Main::Language));
    if (!UrlOpener::getURL(std::string(configuration::links.share) + page, "_blank")) return;
    Engine::AddFlag(PLAYER_SHARED_GAME);
    showPage(panel);
    Engine::HandleBackPressed();
}

}  // namespace

void SharePanel::question(Clip& panel) {
    offer(panel, "Init", showPage);
    onClick(panel.child("mcSi"), [&panel] { share(panel); });
    onClick(panel.child("mcNo"), leave);
}

void SharePanel::thanks(Clip& panel) { onClick(panel.child("mcSeguir"), leave); }
