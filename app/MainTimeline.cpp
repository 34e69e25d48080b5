/*
 * Scripts the frames of the root clip, from start-up through the title to play and the end. Frame
 * 1 fills the shared state in Main, WebPage and Engine and stops the timeline for the opening
 * advert; frame 2 sets up languages, storage and timing; the later frames prepare their own
 * screens. Order counts: frame 1 needs Main::host and Main::_stage, and later frames use the
 * Main::Root, Main::startFrameRate and Main::Language that it sets.
 */
#include "app/MainTimeline.h"

#include "app/Language.h"
#include "app/Links.h"
#include "app/TestPanel.h"
#include "clips/Buttons.h"
#include "engine/debug/DebugView.h"
#include "engine/loop/Clock.h"
#include "engine/state/Clips.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"
#include "host/Host.h"

using stage::EventType;

namespace {

constexpr char shell = 0;  // its address is the key under which the shell listens
// Holds on frame 1 and again from frame 7; the title between them runs at the movie's own rate.
constexpr double loadingRate = 250;

void makeButton(Clip* clip, EventType event, stage::Listener answer) {
    if (!clip) return;
    clip->setHandCursor(true);
    clip->setChildrenTakeMouse(false);
    // The fixed key lets resetPanels wire the same clip on frame 5 and again on frame 7 without
    // piling up answers.
    clip->listen(event, &shell, std::move(answer));
}

// Before its first frame
void reachStage(Clip& root) {
    // Comes first, because makeTestPanel adds its clips to this root.
    Main::Root = &root;
    WebPage::isWebBuild = Main::host->page();
    Main::isMobileApp = !WebPage::isWebBuild;
    // Must stand before makeTestPanel, which builds nothing unless TestVersion is set.
    if (configuration::testVersion) Main::TestVersion = Main::logEnabled = Main::SaveLogEnabled = true;
    makeTestPanel();
    // Kept before the next line overwrites it; title gives it back to the stage.
    Main::startFrameRate = Main::_stage->frameRate();
    Main::_stage->setFrameRate(loadingRate);
    for (const std::string_view name :
         {"txtLog", "mcAdBackground", "mcPreloader", "mcPreloaderTitles", "mcExit", "mcMsgInvBorde"})
        hide(Main::child(name));
    Main::DeviceLanguage = languageOfDevice(Main::host->language());
    Main::Log("Se detectó DeviceLanguage=" + Main::DeviceLanguage);
    // In a page this replaces the device's language found above, so it has to come second.
    if (WebPage::isWebBuild) takeLanguageOfPage(*Main::host->page());
    WebPage::gamePageUrl = [](std::string_view language) { return gamePageUrl(language); };
    Engine::ShareAllowed = !configuration::links.share.empty();
}

// Title and game both begin with this, so their panels stand the same whichever frame came before.
void resetPanels() {
    if (Clip* log = Main::child("txtLog")) log->setPosition(10, 30);
    hide(Main::child("mcExit"));
    hide(childOf(Main::child("mcExit"), "mcFondoNegro2"));
    hide(Main::child("mcFacebookShare"));
    show(Main::child("mcSetupGame"));
    makeButton(Main::child("mcSetupGame"), EventType::Press, Engine::OnSetupGameMouseDown);
}

void logStart() {
    const auto log = [](std::string_view name, bool on) {
        Main::Log(std::string(name) + "=" + Value(on).text());
    };
    Main::Log("Language=" + Main::Language);
    Main::Log("2.Language=" + Main::Language);
    log("Main.Root.FromPage", WebPage::FromPage);
    log("isLocal()", Main::isLocal());
    log("Main.ShowAds", Main::ShowAds);
}

void frame1(Clip& root) {
    reachStage(root);
    // Stops before the advert step, since the way on from an advert is a call of play on the root;
    // a later stop could undo it.
    root.stop();
    Engine::ReadAppVersion();
    Main::userPages = configuration::links.users;
    Main::Language = Main::defaultLanguage;
    logStart();
    showPreloaderAdvert();
}

void frame2(Clip&) {
    Engine::StartTiming();
    Engine::TouchMode = true;
    Engine::AddLoaderListeners();
    if (Main::child("mcMain2")) Engine::InitLanguages();
    Main::Log("Main.Root.Language=" + Main::Language);
    Engine::InitNativeApp();
    Engine::InitStorage();
}

// With skipPresentation set the jump goes past the title to frame 7, otherwise to the title on
// frame 5.
void frame4(Clip& root) { (void)root.gotoAndStop(Main::skipPresentation ? "BeginGame" : "BeginGame2"); }

void title(Clip& root) {
    resetPanels();
    root.stop();
    Main::_stage->setFrameRate(Main::startFrameRate);  // its figures move
}

void game(Clip&) {
    resetPanels();
    Main::_stage->setFrameRate(loadingRate);
    Engine::setStartButton(Main::child("mcComenzar"));
    Engine::setLoadingBar(Main::child("mcStageLoader"));
    Engine::SceneTransitions = false;
    Engine::UseTerrainMaps = true;
    Engine::SkipTerrain = false;
    DebugLog::setTimeMonitoring(false);
    DebugView::setShowDebugMap(false);
    onClick(Main::child("mcSkipIntroText"), Engine::OnSkipIntroClick);
    for (const std::string_view name :
         {"mcTimer", "mcTimer2", "mcSkipIntroText", "mcXFiles", "mcIngresoCodigo", "mcPerdiste", "mcScreen"})
        hide(Main::child(name));
    if (Clip* cross = Main::child("mcCruzTest")) cross->setMouse(false);
    // Last, so that the engine starts with its button, loading bar and switches set and the play
    // panels hidden.
    Engine::InitEngine();
}

void end(Clip&) {
    hide(Main::child("mcBotonMoreGames"));
    show(Main::child("mcGooglePlay"));
    Clip* exit = Main::child("mcExit");
    show(exit);
    onClick(exit, [] { Main::host->exit(0); });
    // Silence comes before the closing music; the other way round would cut that music off too.
    Engine::StopAllSounds();
    Main::SoundChannel = Engine::PlaySound("fondo_tobal_final_low", 99999, false, 0, true);
    // Kept on the root under its name, for clips that call it from there.
    offer(*Main::Root, "openStoreAndExit", [](const stage::List&) { openStoreAndExit(); });
}

}  // namespace

// Only registers the functions, which run when the root reaches their frames. It must therefore be
// called before setRoot, as TobalGame::start does.
void scriptMainTimeline(stage::Stage& stage) {
    const auto script = [&stage](int frame, void (*run)(Clip&)) { stage.onFrame("mcRoot", frame, run); };
    script(1, frame1);
    script(2, frame2);
    script(4, frame4);
    script(5, title);
    script(7, game);
    script(13, end);
}
