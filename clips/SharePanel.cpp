/*
 * Answers the two buttons of the panel. Both end Engine::ShareTask, if there is one, but a yes
 * first opens the share address with the escaped address of the game's page in the current
 * language.
 */
#include "clips/SharePanel.h"

#include "clips/Buttons.h"
#include "engine/flow/Task.h"
#include "engine/outside/UrlOpener.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"

namespace {

void leave() {
    if (Engine::ShareTask) Engine::ShareTask->Finish();
}

// The game rests while the player is on the other page.
void share() {
    const std::string page = EscapeUrlChars(WebPage::gamePageUrl(Main::Language));
    // If the page can't be opened, no flag is added and the task goes on, so the panel still waits
    // for an answer.
    if (!UrlOpener::getURL(std::string(configuration::links.share) + page, "_blank")) return;
    Engine::AddFlag(PLAYER_SHARED_GAME);
    leave();
    Engine::HandleBackPressed();
}

}  // namespace

void SharePanel::firstFrame(Clip& panel) {
    onClick(panel.child("mcSi"), share);
    onClick(panel.child("mcNo"), leave);
}
