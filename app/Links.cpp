/*
 * Builds the address of the game's page and opens the store before leaving the game. Spanish has a
 * folder, page name and ending of its own; other languages share a folder and name and differ in
 * the code from languageIsoCode, so an unknown name leads to the "_en.html" page.
 */
#include "app/Links.h"

#include "app/Language.h"
#include "engine/outside/UrlOpener.h"
#include "engine/state/Configuration.h"
#include "engine/state/Main.h"
#include "host/Host.h"

std::string gamePageUrl(std::string_view language, bool secure) {
    const std::string site = (secure ? "https://" : "http://") + std::string(configuration::gameSite) + "/";
    if (language == "Spanish")
        return site + "juegos_flash/" + std::string(configuration::pageNameSpanish) + "_es.html";
    return site + "flash_games/" + std::string(configuration::pageNameOther) + "_" +
           languageIsoCode(language) + ".html";
}

void openStoreAndExit() {
    UrlOpener::getURL("https://" + std::string(configuration::links.store) +
                      "/store/apps/developer?id=" + std::string(configuration::storeDeveloper));
    // Comes last, as nothing after an exit can be counted on to run.
    Main::host->exit(0);
}
