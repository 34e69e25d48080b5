/*
 * Wires link buttons from one table when their clips reach frame 1. The configuration decides
 * which of them appear: a button whose page is empty has its contents hidden and gets no handlers.
 * The maker's link is wired apart, as its page depends on the language.
 */
#include "clips/LinkButton.h"

#include "clips/Buttons.h"
#include "engine/outside/UrlOpener.h"
#include "engine/state/Clips.h"
#include "engine/state/Configuration.h"
#include "engine/state/Main.h"

using configuration::Links;
using stage::EventType;

namespace {

constexpr char hover = 0;  // its address is the key under which the lights listen

void openPage(const Clip&, std::string_view page) { UrlOpener::getURL(page, "_blank"); }

void openFromEnd(const Clip& button, std::string_view page) {
    // The sound of the end screen would otherwise play on behind the opened page.
    if (Main::SoundChannel) Main::SoundChannel->stop();
    openPage(button, page);
}

// Only the end screen has it.
void openStore(const Clip&, std::string_view) { call(Main::Root, "openStoreAndExit"); }

// By whoever has placed the button
void doAsTold(const Clip& button, std::string_view) { call(&button, "OnRelease"); }

// `page` is a pointer to a member, so a row names a field of the links and the address is read
// when the button is wired. `lights` asks for the picture's second frame under the pointer.
struct Link {
    std::string_view className;
    std::string_view Links::*page;
    void (*click)(const Clip& button, std::string_view page);
    bool lights;
};
constexpr Link all[] = {
    {"mcFembraButton_1248", &Links::song, openPage, false},
    {"mcTobalBookButton_490", &Links::book, openPage, false},
    {"mcSuscribeKastrumoButton_1582", &Links::hero, openFromEnd, true},
    {"mcSuscribeGorpButton_36", &Links::hero, openPage, true},
    {"mcGooglePlayButton_1576", &Links::store, openStore, false},
    {"mcBotonMoreGames2_1551", &Links::store, openStore, true},
    {"mcBotonMoreGames_1579", nullptr, doAsTold, true},
    {"mcBotonRanking_1547", nullptr, doAsTold, true},
};

// Rooms show and hide the button itself, so all that is in it goes.
void hideAll(const Clip& button) {
    for (int i = 0; i < button.childCount(); ++i) hide(button.childAt(i));
}

void wire(Clip& button, const Link& link) {
    const std::string_view page = link.page ? configuration::links.*link.page : "";
    // A null `page` means that the row has no address of its own, and the button stays. For the
    // store rows the address is not opened here; it just decides whether they are shown.
    if (link.page && page.empty()) return hideAll(button);
    Clip *ground = button.child("mcFondo"), *picture = button.child("mcMovie");
    letMouseThrough(picture);
    onClick(ground, [&button, page, click = link.click] { click(button, page); });
    if (!ground || !picture || !link.lights) return;
    picture->gotoAndStop(1);
    ground->listen(EventType::RollOver, &hover, [picture](stage::Event&) { picture->gotoAndStop(2); });
    ground->listen(EventType::RollOut, &hover, [picture](stage::Event&) { picture->gotoAndStop(1); });
}

void wireMaker(Clip& button) {
    if (configuration::links.maker.empty()) return hideAll(button);
    letMouseThrough(button.child("mcTexto"));
    onClick(button.child("mcBrivoLink"), [&button] {
        const Links& links = configuration::links;
        // Chosen at the click, so a change of language after the wiring still counts.
        openPage(button, Main::Language == "Spanish" ? links.makerSpanish : links.maker);
    });
}

}  // namespace

void scriptLinkButtons(stage::Stage& stage) {
    // The rows have static storage, so the references kept by the handlers stay valid.
    for (const Link& link : all)
        stage.onFrame(link.className, 1, [&link](Clip& button) { wire(button, link); });
    stage.onFrame("mcBrivoGamesLink_5", 1, wireMaker);
}
