/*
 * Brings up each screen in the table of states, in each spoken language, and measures the texts
 * that lie on buttons. A state names the label to start from and a function that leads on to the
 * screen; the test then collects the visible texts, asks the stage what lies at the middle of
 * their words, and compares the words with that button's bounds. It also counts the texts found on
 * buttons, so a caption that vanished or slid off its button is noticed although the measuring
 * skips it.
 */
#include <gtest/gtest.h>

#include <vector>

#include "clips/Buttons.h"
#include "engine/state/Clips.h"
#include "tests/clips/Screens.h"

// Whatever is written on a button lies inside it, in every language, on all screens that a player meets.

namespace {

// Least distance from the words to the button's edge: on a button from x 100 to 200 they must stay
// between 108 and 192.
constexpr double marginX = 8, marginY = 2;
constexpr double smallest = 13;  // a phone is held at arm's length

void goTo(const char* page) { (void)Main::child("mcPresentation")->gotoAndStop(page); }

// Sets the state by hand and uses the menu's own functions, without going through
// Engine::PauseGame.
void pause() {
    Clip* menu = Main::child("mcExit");
    Engine::GameState = Engine::STATE_PAUSED;
    menu->setVisible(true);
    call(menu, "addMenuHandlers");
    call(menu, "showMenuButtons", {true});
}

// The dialogs lie inside mcExit, so the menu must be visible before they can be seen.
void openInPause(Clip* dialog) {
    pause();
    dialog->setVisible(true);
}

// prepare gets a freshly built Screens. It is a plain function pointer, so its lambdas can't
// capture anything.
struct State {
    const char* name;
    const char* label;
    int onButtons;  // so many texts lie on buttons there
    void (*prepare)(Screens& screens);
    // Empty means the whole of Main::Root. A path keeps texts under a covering screen out of the
    // count: "music" expects 2, where the pause around it has 11.
    const char* part = "";  // of the screen, where it covers the rest
};
constexpr State states[] = {
    {"title", "BeginGame2", 4, [](Screens&) {}},
    {"title, saved", "BeginGame2", 5,
     [](Screens&) {
         // Leaving for another page and coming back enters Intro again, now with a saved game; the
         // title then has five captions instead of four.
         Engine::nSavedGames = 1;
         goTo("Language");
         goTo("Intro");
     }},
    {"new game", "BeginGame2", 2, [](Screens&) { goTo("Confirmacion"); }},
    {"instructions", "BeginGame2", 1, [](Screens&) { goTo("Instructions"); }},
    {"languages", "BeginGame2", 7, [](Screens&) { goTo("Language"); }},
    {"other version", "BeginGame2", 1, [](Screens&) { goTo("Incompatible"); }},
    {"damaged", "BeginGame2", 1,
     [](Screens&) {
         Main::LoadAborted = true;
         goTo("Incompatible");
     }},
    {"menu", "BeginGame2", 9, [](Screens&) { call(Main::child("mcExit"), "openMenu"); }, "mcExit"},
    {"pause", "BeginGame", 11, [](Screens&) { pause(); }},
    {"music", "BeginGame", 2, [](Screens& s) { openInPause(s.clip("mcExit.mcMovieConfirmMusic")); },
     "mcExit.mcMovieConfirmMusic"},
    {"help", "BeginGame", 1, [](Screens& s) { openInPause(s.clip("mcExit.mcInstrucciones2")); },
     "mcExit.mcInstrucciones2"},
    {"opening", "BeginGame", 1,
     [](Screens&) {
         show(Main::child("mcSkipIntroText"));
         onClick(Main::child("mcSkipIntroText"), [] {});
     }},
    {"lock", "BeginGame", 12, [](Screens& s) { s.show("mcIngresoCodigo", "Teclado"); }},
    {"lost", "BeginGame", 1,
     [](Screens& s) {
         s.show("mcPerdiste", "Arana");
         s.host.frames(32);  // its button lets the player read first
     }},
    {"end", "Ganaste", 3, [](Screens&) { onClick(Main::child("mcExit"), [] {}); }},
};

// A hidden clip hides its children too, so the search stops there. Empty fields are left out, as
// they have no words to measure.
void collectTexts(Clip* clip, std::vector<Clip*>& texts) {
    if (!clip->visible()) return;
    if (clip->kind() == Clip::Kind::Text && !clip->text().empty()) texts.push_back(clip);
    for (int i = 0; i < clip->childCount(); ++i) collectTexts(clip->childAt(i), texts);
}

// Where the words are; their field may be larger.
stage::Rect wordsOf(const Clip& text) {
    const stage::TextStyle& style = text.textStyle();
    // A field 200 wide with words of 120 has 80 to spare: the words begin at 0, 40 or 80 when set
    // left, centred or right. Words wider than their field make this negative, and then centred
    // ones begin left of it.
    const double spare = style.width - text.textWidth();
    using Align = stage::TextStyle::Align;
    const double x = style.align == Align::Left ? 0 : style.align == Align::Centre ? spare / 2 : spare;
    // Taking both corners to the stage brings in the position and scale of the parents, so the
    // result can be compared with bounds(nullptr).
    const Point first = text.toStage({x, 0});
    const Point last = text.toStage({x + text.textWidth(), text.textHeight()});
    return {first.x, first.y, last.x - first.x, last.y - first.y};
}

}  // namespace

TEST(Captions, StayInsideTheirButtonsInAllLanguages) {
    for (const LanguageRecord& spoken : spokenLanguages)
        for (const State& state : states) {
            const std::string language(spoken.Name);
            Screens screens(state.label, language);
            state.prepare(screens);
            std::vector<Clip*> texts;
            collectTexts(*state.part ? screens.clip(state.part) : Main::Root.get(), texts);
            int onButtons = 0;
            for (const Clip* text : texts) {
                SCOPED_TRACE(std::string(state.name) + ", " + language + ": " + text->text());
                const stage::Rect words = wordsOf(*text);
                // The middle decides which button the words belong to, so words that stick out at
                // one end still find it and then fail the margins.
                const Clip* button = Main::_stage->clipAt(words.centre());
                if (!button || button->kind() != Clip::Kind::Button) continue;
                ++onButtons;
                const stage::Rect room = button->bounds(nullptr);
                EXPECT_GE(words.left(), room.left() + marginX);
                EXPECT_LE(words.right(), room.right() - marginX);
                EXPECT_GE(words.top(), room.top() + marginY);
                EXPECT_LE(words.bottom(), room.bottom() - marginY);
                EXPECT_GE(text->textStyle().size, smallest);
            }
            EXPECT_EQ(onButtons, state.onButtons) << state.name << ", " << language;
        }
}
