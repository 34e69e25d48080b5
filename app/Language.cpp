/*
 * Turns language codes, names and page addresses into the names and codes that the game uses, with
 * English as the last resort. takeLanguageOfPage is the one that writes state: it fills WebPage,
 * then Main::DeviceLanguage and Main::defaultLanguage, which frame 1 of the main timeline copies
 * into Main::Language. The other functions only return a value.
 */
#include "app/Language.h"

#include <algorithm>

#include "engine/state/Configuration.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"
#include "engine/talk/Languages.h"
#include "host/Host.h"

std::string languageOfDevice(std::string_view code) {
    // The match is exact, case included; a code with a region added finds nothing unless the table
    // holds it in that form.
    for (const LanguageRecord& language : spokenLanguages)
        if (language.IsoCode == code) return std::string(language.Name);
    return "English";
}

std::string languageFromUrl(std::string_view address) {
    const auto holds = [address](std::string_view part) { return address.find(part) != address.npos; };
    const auto& sites = configuration::spanishSites;
    // The words may stand anywhere in the address, in the path too: "/juegos/" holds "juego". A
    // local run counts as Spanish whatever its address.
    const bool spanish =
        Main::isLocal() || holds("juego") || std::any_of(std::begin(sites), std::end(sites), holds);
    return spanish ? "Spanish" : "English";
}

void takeLanguageOfPage(HostPage& page) {
    const std::optional<std::string> answer = page.call("GetLanguage");
    Main::Log(answer ? "Si soporta Scripts!!!" : "No soporta Scripts!!!");
    // An empty answer still proves that scripts work; only a missing one clears the flag. Both
    // lead on to the parameter.
    WebPage::pageScriptsAvailable = answer.has_value();
    WebPage::pageLanguage = answer.value_or("");
    if (WebPage::pageLanguage.empty()) WebPage::pageLanguage = page.parameter("Language");
    if (Main::child("txtLog")) Main::Log(page.address());
    // Decided before the guess from the address, so a guessed language doesn't count as coming
    // from the page.
    WebPage::FromPage = !WebPage::pageLanguage.empty();
    Main::DeviceLanguage = WebPage::FromPage ? WebPage::pageLanguage : languageFromUrl(page.address());
    Main::defaultLanguage = Main::DeviceLanguage;
}

std::string languageIsoCode(std::string_view name) {
    for (const LanguageRecord& language : allLanguages)
        if (language.Name == name) return std::string(language.IsoCode);
    return "en";
}
