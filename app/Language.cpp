#include "app/Language.h"

#include <algorithm>
#include <iterator>

#include "engine/state/Configuration.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"
#include "host/Host.h"

namespace {

struct Language {
    std::string_view code, name;
    bool spoken = true;  // the game has texts in it
};

constexpr Language languages[] = {
    {"en", "English"},  {"es", "Spanish"}, {"pt", "Portugues"},    {"fr", "Frances"},        {"de", "Aleman"},
    {"it", "Italiano"}, {"ru", "Ruso"},    {"zh", "Chino", false}, {"ja", "Japones", false},
};

template <class Test>
const Language& find(Test test) {
    const auto* found = std::find_if(std::begin(languages), std::end(languages), test);
    return found == std::end(languages) ? languages[0] : *found;
}

}  // namespace

std::string languageOfDevice(std::string_view code) {
    return std::string(find([code](const Language& one) { return one.spoken && one.code == code; }).name);
}

std::string languageFromUrl(std::string_view address) {
    const auto holds = [address](std::string_view part) { return address.find(part) != address.npos; };
    const auto& sites = configuration::spanishSites;
    const bool spanish =
        Main::isLocal() || holds("juego") || std::any_of(std::begin(sites), std::end(sites), holds);
    return spanish ? "Spanish" : "English";
}

void takeLanguageOfPage(HostPage& page) {
    const std::optional<std::string> answer = page.call("GetLanguage");
    Main::Log(answer ? "Si soporta Scripts!!!" : "No soporta Scripts!!!");
    WebPage::pageScriptsAvailable = answer.has_value();
    WebPage::pageLanguage = answer.value_or("");
    if (WebPage::pageLanguage.empty()) WebPage::pageLanguage = page.parameter("Language");
    if (Main::child("txtLog")) Main::Log(page.address());
    WebPage::FromPage = !WebPage::pageLanguage.empty();
    Main::DeviceLanguage = WebPage::FromPage ? WebPage::pageLanguage : languageFromUrl(page.address());
    Main::defaultLanguage = Main::DeviceLanguage;
}

std::string languageIsoCode(std::string_view name) {
    return std::string(find([name](const Language& one) { return one.name == name; }).code);
}
