/*
 * Tests how the game loads, shows and gives up on adverts, first on the loading screen before the
 * title and then inside a room's flow. Library plays the part of the advert library and keeps its
 * data in a State that belongs to the fixture, so a test can still reach it after the library has
 * moved into the game. The callbacks come in through init, and arrive and close fire them when the
 * test says so. In between, the tests let frames pass and look at the main timeline or the
 * engine's flags.
 */
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/state/Configuration.h"
#include "tests/app/RealGame.h"

namespace {

constexpr int loading = 1, title = 5;  // frames of the main timeline

// Adverts that come, fail and are closed when the test says so
struct Library final : AdvertLibrary {
    struct State {
        // Filled in by init, so arrive and close only make sense once the game has initialised the
        // library.
        Events events;
        std::string initFault;
        bool ready = false, showing = false, fails = false;
        int loads = 0, destroyed = 0;

        // ready is set before the callback, so that code run by received already finds the advert
        // ready to show.
        void arrive() {
            ready = true;
            events.received(true, "800x600");
        }
        void close() {
            showing = false;
            events.dismissed();
        }
    };
    explicit Library(State& state, bool works = true) : its(state), works(works) {}

    std::string_view name() const override { return itsName; }
    bool supported() const override { return works; }
    std::string version() const override { return "1"; }
    // The callbacks are kept even when a fault is reported, and the fault text is the whole answer
    // to the game.
    std::string init(std::string_view, bool, Events events) override {
        its.events = std::move(events);
        return its.initFault;
    }
    // The comma counts the request before the answer is given. loads is how the tests see whether
    // an advert was asked for at all.
    std::string loadInterstitial(std::string_view) override { return ++its.loads, ""; }
    std::string loadVideo(std::string_view, bool) override { return "none"; }
    std::string setBannerVisible(bool) override { return "none"; }
    bool interstitialReady() const override { return its.ready; }
    // An assignment, not a comparison: showing becomes the opposite of fails and is also the
    // result. With fails set, the game hears false and showing stays false.
    bool showInterstitial() override { return its.showing = !its.fails; }
    bool videoReady() const override { return false; }
    void showVideo() override {}
    void showBanner(Banner) override {}
    void refreshBanner() override {}
    // Nothing else sets ready back to false, so a test can tell from it that the game has dropped
    // an advert.
    void destroy() override { its.ready = false, ++its.destroyed; }

    State& its;
    bool works;
    // Starts as the configured library's name, so that the game accepts it. A test that wants
    // another has to change it before the library moves into the game.
    std::string_view itsName = configuration::advertLibrary;
};

class Adverts : public testing::Test {
  protected:
    // Declared before game, so it is built first and destroyed last: the library inside the game
    // holds a reference to it.
    Library::State advert;
    RealGame game{std::make_unique<Library>(advert)};

    // Uses the frame rate of the moment and drops fractions: 0.1 seconds are 25 frames at a rate
    // of 250, but int(2.5) = 2 frames at 25.
    void seconds(double count) { game.host.frames(int(count * game.host.stage().frameRate())); }

    // None comes before the title.
    void play() {
        game.start();
        // The loading screen would wait for an advert, so a failure is reported at once. If the
        // game hasn't initialised the library, there is no callback and the call is skipped.
        if (advert.events.failed) advert.events.failed("no advert");
        Main::skipPresentation = true;
        Main::StartSceneName = "CUARTO_INICIO";
        game.until([] { return Engine::GameState == Engine::STATE_RUNNING; });
    }

    // A room's flow that asks for an advert and then shows it
    void playFlow() {
        Friend* flow = Engine::CreateItem("", "DELAY_ANUNCIO", "D")->AddFriend("ANUNCIO");
        flow->AddTask("PIDE", REQUEST_AD, "", "", START);
        flow->AddTask("MUESTRA", SHOW_AD, "", "", "PIDE");
        // Comes after both AddTask calls, because MUESTRA names PIDE as its parent.
        flow->ResolveParents();
        // The engine has one curFlowFriend for the whole game, so the room's own flow has to end
        // before this one begins.
        game.until([] { return !Engine::curFlowFriend; });
        Engine::InitTasks(flow);
        // Two frames let the request go out, so that the callers find the flow already waiting.
        game.host.frames(2);
    }
};

TEST_F(Adverts, TheTitleComesWhenTheAdvertIsClosed) {
    game.start();
    advert.arrive();
    // Longer than the fifteen seconds that an advert may take to come: once it is on show, the
    // title waits until it is closed.
    seconds(20);
    EXPECT_TRUE(advert.showing);
    EXPECT_EQ(game.frame(), loading);
    advert.close();
    seconds(0.1);
    EXPECT_EQ(game.frame(), title);
}

TEST_F(Adverts, TheTitleWaitsFifteenSecondsAtMostAndALateAdvertIsThrownAway) {
    game.start();
    // 14 seconds and then 2 more step over the limit of fifteen, with a second to spare on each
    // side.
    seconds(14);
    EXPECT_EQ(game.frame(), loading);
    seconds(2);
    EXPECT_EQ(game.frame(), title);
    advert.arrive();
    EXPECT_FALSE(advert.showing || advert.ready);
}

TEST_F(Adverts, WithoutAWorkingLibraryNothingIsAskedFor) {
    advert.initFault = "no network";
    game.start();
    seconds(0.1);
    EXPECT_EQ(game.frame(), title);
    EXPECT_FALSE(Main::ShowAds);
    EXPECT_EQ(advert.loads, 0);

    // The other way to have no adverts: supported() answers false. Both games share one State, so
    // loads must still be 0 after the two of them.
    RealGame other{std::make_unique<Library>(advert, false)};
    other.start();
    // seconds would run the frames of game, not those of other.
    other.host.frames(20);
    EXPECT_EQ(other.frame(), title);
    EXPECT_EQ(advert.loads, 0);
}

TEST_F(Adverts, NoneComesRightAfterAnotherOrFromAnotherLibrary) {
    Main::minutesSinceLastAd = 2;
    game.start();
    seconds(0.1);
    EXPECT_EQ(game.frame(), title);
    EXPECT_EQ(advert.loads, 0);

    auto library = std::make_unique<Library>(advert);
    library->itsName = "OTRA";
    RealGame other{std::move(library)};
    other.start();
    other.host.frames(20);
    EXPECT_EQ(other.frame(), title);
    EXPECT_EQ(advert.loads, 0);
}

TEST_F(Adverts, InPlayAFlowWaitsForTheAdvertAndForItsEnd) {
    play();
    playFlow();
    EXPECT_TRUE(Engine::AdWaitTask);
    advert.arrive();
    game.host.frames(3);
    // Only an advert that came sets this flag. After a failed one it stays unset, as a later test
    // checks.
    EXPECT_TRUE(Engine::HasFlag(ADS_RETURNED));
    EXPECT_TRUE(advert.showing && game.shown("mcAdBackground"));
    advert.close();
    game.host.frames(5);
    EXPECT_FALSE(game.shown("mcAdBackground") || Engine::AdShowing || Engine::curFlowFriend);
}

TEST_F(Adverts, AGameThatIsSavedWhileOneLoadsGoesOnWithoutIt) {
    play();
    playFlow();
    // Saved and loaded while PIDE still waits for its answer. Afterwards nothing waits for an
    // advert any more, and the flow runs to its end without one.
    Engine::PauseGame();
    ASSERT_EQ(Engine::SaveGame(Engine::DefaultSlot), Engine::Result::Done);
    ASSERT_EQ(Engine::LoadGame(Engine::DefaultSlot), Engine::Result::Done);
    Engine::RestartGame();
    EXPECT_FALSE(Engine::AdWaitTask);
    game.host.frames(5);
    EXPECT_FALSE(Engine::AdShowing || Engine::curFlowFriend);
}

TEST_F(Adverts, InPlayAFailedAdvertHoldsNothingUp) {
    play();
    playFlow();
    advert.events.failed("no advert");
    game.host.frames(5);
    EXPECT_FALSE(Engine::HasFlag(ADS_RETURNED) || Engine::AdShowing || Engine::curFlowFriend);

    // The second way to fail: the advert arrives, but showInterstitial answers false. The
    // background must not stay behind, and the flow must end here too.
    playFlow();
    advert.fails = true;
    advert.arrive();
    game.host.frames(5);
    EXPECT_FALSE(game.shown("mcAdBackground") || Engine::AdShowing || Engine::curFlowFriend);
}

TEST_F(Adverts, InPlayNothingIsAskedOfALibraryThatDoesNotStart) {
    Main::minutesSinceLastAd = 2;  // so that it isn't asked before
    advert.initFault = "no network";
    play();
    playFlow();
    game.host.frames(5);
    EXPECT_EQ(advert.loads, 0);
    EXPECT_FALSE(Engine::AdTimerRunning || Engine::AdShowing || Engine::curFlowFriend);
}

}  // namespace
