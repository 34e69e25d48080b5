/*
 * Gives each page of the title its buttons and texts when its frame is reached, and moves between
 * the pages by frame label. From the menu a click leads to the instructions directly, through the
 * confirmation, or through the page for a save that does not fit. The handlers on the way set
 * ContinueGame or NewGameChosen, and the button of the instructions page then calls
 * Main::beginGame. The handlers keep a reference to the title, so it must outlive its buttons.
 */
#include "clips/Presentation.h"

#include "clips/Buttons.h"
#include "clips/ExitMenu.h"
#include "clips/LanguageFrame.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/WebPage.h"
#include "host/Host.h"

namespace {

void goTo(Clip& title, std::string_view page) { (void)title.gotoAndStop(page); }

void onPlayClick(Clip& title) {
    const bool saved = Engine::nSavedGames > 0;
    // A save of another version sets neither flag; the choice is left to the handler of the
    // "Incompatible" page.
    if (saved && Engine::SavedGameVersion != Main::GameVersion) return goTo(title, "Incompatible");
    (saved ? Engine::ContinueGame : Engine::NewGameChosen) = true;
    goTo(title, "Instructions");
}

void onConfirmNewGame(Clip& title) {
    goTo(title, "Instructions");
    Engine::NewGameChosen = true;
    Engine::DeleteSavedGame();
}

void onIncompatibleContinue(Clip& title) {
    if (Main::LoadAborted) {  // half a game has been loaded: only a new start helps
        if (Main::host) Main::host->exit(0);
        return;
    }
    Engine::SetSavedGameAside();
    Engine::NewGameChosen = true;
    goTo(title, "Instructions");
}

// Callers dereference this after asking pageScriptsAvailable alone, so that flag may be true only
// while there is a host with a page.
HostPage* page() { return Main::host ? Main::host->page() : nullptr; }

// Minutes since somebody was on the English page, which most come to by chance.
double minutesSinceEnglishPage() {
    constexpr double unknown = 10, noScripts = 20;
    if (!WebPage::pageScriptsAvailable) return noScripts;
    const double milliseconds = stage::textNumber(page()->call("GetTimeEn").value_or("0"));
    return milliseconds > 0 ? milliseconds / 60'000 : unknown;
}

bool asksForLanguage() {
    constexpr double soon = 5;  // minutes
    // The exchange comes first so that the first call uses up the flag whatever the other
    // conditions say. Further back in the chain it could stay set and bring the question on a
    // later visit to the menu.
    return std::exchange(WebPage::firstPresentation, false) && WebPage::isWebBuild &&
           Main::Language == "English" && minutesSinceEnglishPage() > soon;
}

void applyLanguage(Clip& title, const std::string& language) {
    // Main::Language keeps its value here, as the other page opens in place of this one. The
    // current language takes the ordinary way below.
    if (WebPage::FromPage && language != Main::Language) {  // which has a page of its own
        (void)Main::host->openAddress(WebPage::gamePageUrl(language), "_parent");
        return;
    }
    // Set before the menu's labels and the settings, which are brought up to date after it.
    Main::Language = language;
    if (Clip* menu = Main::child("mcExit")) ExitMenu::setLabelsLanguage(*menu);
    Engine::SaveSettings();
    goTo(title, "Intro");
}

void showLanguage(Clip& title, const std::string& language, bool offered) {
    Clip* button = title.child("btn" + language);
    Clip* name = childOf(title.child("mcLanguages"), "mcLangText" + language);
    show(button, offered);
    show(name, offered);
    if (!offered) return;
    writeText(childOf(name, "txtName"), "menu.languageName", language);  // each in its own words
    // The language is captured as a copy because languagePage passes a temporary string that is
    // gone before the click.
    onClick(button, [&title, language] { applyLanguage(title, language); });
}

}  // namespace

void Presentation::Init(Clip& title) {
    title.stop();
    if (asksForLanguage()) return goTo(title, "Language");
    // Must follow asksForLanguage, which reads the earlier time through GetTimeEn.
    if (WebPage::pageScriptsAvailable) (void)page()->call("SaveTimeEn");
    show(Main::child("mcSetupGame"));
    const bool saved = Engine::nSavedGames == 1;
    // btnMainJugar serves both cases, and onPlayClick tells them apart; only the label over it
    // changes. The separate button for a new game appears beside a save.
    show(title.child("mcTextoBotonJugar"), !saved);
    for (const std::string_view name :
         {"mcTextoBotonContinuarJuego", "btnMainNuevoJuego", "mcTextoNuevoJuego"})
        show(title.child(name), saved);
    // The labels lie over buttons and would otherwise catch the clicks meant for them.
    for (const std::string_view name :
         {"mcTextoBotonJugar", "mcTextoBotonContinuarJuego", "mcTextoNuevoJuego"})
        letMouseThrough(title.child(name));
    onClick(title.child("mcIdiomas"), [&title] { goTo(title, "Language"); });
    onClick(title.child("btnMainJugar"), [&title] { onPlayClick(title); });
    onClick(title.child("btnMainNuevoJuego"), [&title] { goTo(title, "Confirmacion"); });
    Engine::PlayMenuMusic();
}

void Presentation::confirmationPage(Clip& title) {
    onClick(title.child("mcConfirmacionSI"), [&title] { onConfirmNewGame(title); });
    onClick(title.child("mcConfirmacionNO"), [&title] { goTo(title, "Intro"); });
}

void Presentation::instructionsPage(Clip& title) {
    letMouseThrough(title.child("mcTextoContinuar"));
    onClick(title.child("btnMainContinuar"), Main::beginGame);
    Engine::SaveSettings();
}

void Presentation::languagePage(Clip& title) {
    title.stop();
    Clip* names = title.child("mcLanguages");
    letMouseThrough(names);
    if (const LanguageRecord* current = Engine::FindLanguage(Main::Language); current && names)
        names->gotoAndStop(current->index);
    const Texts extra = Engine::Split(Main::extraLanguages, ";");
    for (const LanguageRecord& language : Engine::Languages) {
        // The languages with index 1 or 2 are offered in any case, the rest only if their exact
        // name is in the list, whose entries are parted by semicolons.
        const bool always = language.index <= 2;
        showLanguage(title, std::string(language.Name),
                     always || std::find(extra.begin(), extra.end(), language.Name) != extra.end());
    }
}

void Presentation::incompatiblePage(Clip& title) {
    // Just one of the three explanations shows. An aborted load goes before the version number,
    // and the label of the button follows it too: close when damaged, continue otherwise, as
    // onIncompatibleContinue acts.
    const bool damaged = Main::LoadAborted, unreadable = Engine::SavedGameVersion < 0;
    show(title.child("mcTextoOtraVersion"), !damaged && !unreadable);
    show(title.child("mcTextoIlegible"), !damaged && unreadable);
    show(title.child("mcTextoDanado"), damaged);
    show(title.child("mcTextoContinuar"), !damaged);
    show(title.child("mcTextoCerrar"), damaged);
    letMouseThrough(title.child("mcTextoContinuar"));
    letMouseThrough(title.child("mcTextoCerrar"));
    onClick(title.child("btnMainContinuar"), [&title] { onIncompatibleContinue(title); });
}
