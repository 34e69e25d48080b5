#include "clips/LinkButton.h"

#include "clips/Buttons.h"
#include "engine/loop/UrlOpener.h"
#include "engine/screens/Overlays.h"
#include "engine/state/Configuration.h"
#include "engine/state/Main.h"

using stage::EventType;

namespace {

constexpr char hover = 0;  // its address is the key under which the lights listen

void open(std::string_view page) { UrlOpener::getURL(page, "_blank"); }

void openSong(const Clip&) { open(configuration::songPage); }
void openBook(const Clip&) { open(configuration::bookPage); }
void openChannel(const Clip&) { open(configuration::heroPage); }

void openChannelFromEnd(const Clip& button) {
    if (Main::SoundChannel) Main::SoundChannel->stop();
    openChannel(button);
}

void openStore(const Clip&) { call(Main::Root, "openStoreAndExit"); }  // only the end screen has it
void doAsTold(const Clip& button) { call(&button, "OnRelease"); }      // by whoever has placed the button

void openMaker(const Clip&) {
    open(Main::Language == "Spanish" ? configuration::makerPageSpanish : configuration::makerPage);
}

struct Link {
    std::string_view className;
    void (*click)(const Clip& button);
    bool lights;
};
constexpr Link links[] = {
    {"mcFembraButton_1248", openSong, false},
    {"mcTobalBookButton_490", openBook, false},
    {"mcSuscribeKastrumoButton_1582", openChannelFromEnd, true},
    {"mcSuscribeGorpButton_36", openChannel, true},
    {"mcGooglePlayButton_1576", openStore, false},
    {"mcBotonMoreGames2_1551", openStore, true},
    {"mcBotonMoreGames_1579", doAsTold, true},
    {"mcBotonRanking_1547", doAsTold, true},
};

void wire(Clip& button, const Link& link) {
    Clip *ground = button.child("mcFondo"), *picture = button.child("mcMovie");
    letMouseThrough(picture);
    onClick(ground, [&button, click = link.click] { click(button); });
    if (!ground || !picture || !link.lights) return;
    picture->gotoAndStop(1);
    ground->listen(EventType::RollOver, &hover, [picture](stage::Event&) { picture->gotoAndStop(2); });
    ground->listen(EventType::RollOut, &hover, [picture](stage::Event&) { picture->gotoAndStop(1); });
}

}  // namespace

void scriptLinkButtons(stage::Stage& stage) {
    for (const Link& link : links)
        stage.onFrame(link.className, 1, [&link](Clip& button) { wire(button, link); });
    stage.onFrame("mcBrivoGamesLink_5", 1, [](Clip& button) {
        onClick(button.child("mcBrivoLink"), [&button] { openMaker(button); });
    });
}
