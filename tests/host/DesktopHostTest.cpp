/*
 * Runs the desktop host with SDL's dummy drivers and checks how window events reach a small game.
 * The tests hand play() a list of steps, which it runs from the host's timer with a pause between
 * them, so that pushed events are handled before the next step. The game notes what happens to it,
 * and play() returns those notes and keeps the exit code. Window x runs 100 ahead of stage x,
 * because of the bar at the left.
 */
#include <SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "host/desktop/DesktopHost.h"
#include "tests/host/OneBox.h"

namespace {

using Steps = std::vector<std::function<void()>>;
using Happened = std::vector<std::string>;

// A window that nobody sees, with events as the system would send them.
struct DesktopHostTest : testing::Test {
    DesktopHostTest() {
        // SDL reads these when it starts its video and audio, so they must be set before a host
        // opens.
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    ~DesktopHostTest() override {
        SDL_Quit();
        std::filesystem::remove_all(folder);
    }

    // Runs the steps one after the other, in a game of that frame rate; then the game exits.
    Happened play(const Steps& steps, double frameRate = 25) {
        const stage::Movie movie = OneBox::movie();
        DesktopHost host(movie, folder.string());
        EXPECT_EQ(host.open(), "");
        // The window's number is not known from outside the host, so the first of the numbers 1 to
        // 99 that has a window is taken.
        for (Uint32 id = 1; id < 100 && !(window = SDL_GetWindowFromID(id)); ++id) {
        }
        SDL_SetWindowSize(window, 1000, 600);  // the stage lies between two dark bars of 100
        auto made = std::make_unique<OneBox>(host, movie);
        OneBox* game = made.get();
        game->stage().setFrameRate(frameRate);
        Happened happened;
        auto step = steps.begin();
        // The function captures itself and the locals by reference. That holds because host.run()
        // below does not return before the game has ended.
        const std::function<void()> next = [&, game] {  // events have their turn between two steps
            if (step != steps.end()) {
                (*step++)();
                host.after(0.02, next);
            } else {
                // Copied before the exit, because the game has been handed over to the host and
                // may not outlive the run.
                happened = game->happened;
                // The code 7 tells that the steps ran out. A test that gets 0 instead knows that
                // the window was closed first.
                host.exit(7);
            }
        };
        host.after(0.05, next);
        exitCode = host.run(std::move(made));
        return happened;
    }

    void send(SDL_Event event) const {
        event.common.timestamp = SDL_GetTicks();
        SDL_PushEvent(&event);
    }
    void move(int x, int y) const {
        SDL_Event event{};
        event.type = SDL_MOUSEMOTION;
        event.motion.x = x, event.motion.y = y;
        send(event);
    }
    void button(Uint32 type, int x, int y, Uint8 which = SDL_BUTTON_LEFT) const {
        SDL_Event event{};
        event.type = type;
        event.button.button = which, event.button.x = x, event.button.y = y;
        send(event);
    }
    void click(int x, int y) const { button(SDL_MOUSEBUTTONDOWN, x, y), button(SDL_MOUSEBUTTONUP, x, y); }
    void key(Uint32 type, SDL_Keycode code, Uint16 mod = 0, Uint8 repeat = 0) const {
        SDL_Event event{};
        event.type = type;
        event.key.keysym.sym = code, event.key.keysym.mod = mod, event.key.repeat = repeat;
        send(event);
    }
    void window_event(Uint8 what) const {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        send(event);
    }

    // The process number keeps runs at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("tobal-window-" + std::to_string(getpid()));
    SDL_Window* window = nullptr;
    int exitCode = 0;
};

}  // namespace

TEST_F(DesktopHostTest, InputReachesTheStageWhateverTheFrameRate) {
    // At one frame a second the steps are over after about 0.11 seconds, before a frame is due, so
    // input must not wait for one. Window x 500 is the box's middle at stage x 400, and 200 is
    // stage x 100, outside it.
    EXPECT_EQ(play({[&] { move(500, 300); }, [&] { click(500, 300); }, [&] { move(200, 300); }}, 1),
              (Happened{"over mcBox", "click mcBox", "out mcBox"}));
    EXPECT_EQ(exitCode, 7);
}

TEST_F(DesktopHostTest, NothingCanBeTouchedBesideTheStage) {
    // Window x 960 would be stage x 860, where the parked box lies under the right bar. It must
    // note nothing.
    EXPECT_EQ(play({[&] { move(960, 300); }, [&] { click(960, 300); },
                    // a drag that leaves the stage goes on at its edge
                    [&] { move(500, 300), button(SDL_MOUSEBUTTONDOWN, 500, 300); }, [&] { move(960, 300); },
                    [&] { button(SDL_MOUSEBUTTONUP, 960, 300); },
                    // other buttons do nothing
                    [&] { button(SDL_MOUSEBUTTONDOWN, 500, 300, SDL_BUTTON_RIGHT); }}),
              (Happened{"over mcBox", "out mcBox"}));
}

TEST_F(DesktopHostTest, KeysAreLetGoWithTheFocus) {
    // The second press is marked as a repeat and is not passed on. Losing the focus releases the
    // held key before the game hears that it is inactive.
    EXPECT_EQ(play({[&] { key(SDL_KEYDOWN, SDLK_ESCAPE), key(SDL_KEYDOWN, SDLK_ESCAPE, 0, 1); },
                    [&] { window_event(SDL_WINDOWEVENT_FOCUS_LOST); },
                    [&] { window_event(SDL_WINDOWEVENT_FOCUS_GAINED); },
                    [&] { key(SDL_KEYDOWN, SDLK_q), key(SDL_KEYUP, SDLK_q); },
                    // these are the window's own
                    [&] { key(SDL_KEYDOWN, SDLK_F11), key(SDL_KEYDOWN, SDLK_RETURN, KMOD_LALT); }}),
              (Happened{"key 27", "key up 27", "inactive", "active", "key 81", "key up 81"}));
}

TEST_F(DesktopHostTest, StaysOpenWhenTheGameAsksForItUntilThePlayerAsksTwiceInARow) {
    // The game refuses to exit when asked, so one request alone leaves the window open.
    const auto close = [&] {
        SDL_Event event{};
        event.type = SDL_QUIT;
        send(event);
    };
    play({close});
    EXPECT_EQ(exitCode, 7) << "the test has left it";
    // The click between the two requests makes the second one count as a first again.
    play({close, [&] { click(500, 300); }, close});  // he has played on
    EXPECT_EQ(exitCode, 7);
    play({close, close});
    EXPECT_EQ(exitCode, 0);
}

TEST_F(DesktopHostTest, ASecondCopyOnTheSameFolderSaysSoAndEnds) {
    // Holds its claim to the end of the test, so the host below finds the folder taken and open()
    // returns a message.
    FolderFiles first(folder.string());
    ASSERT_TRUE(first.claim());
    const stage::Movie movie = OneBox::movie();
    EXPECT_NE(DesktopHost(movie, folder.string()).open(), "");
}

TEST_F(DesktopHostTest, SurvivesAnySizeOfItsWindow) {
    Steps steps;
    // The last size fits the stage exactly, without bars, so that window and stage points agree
    // again and (400, 300) meets the box.
    for (const auto& [width, height] : {std::pair(1, 1), {8000, 200}, {3, 2000}, {800, 600}})
        steps.push_back([=, this, w = width, h = height] { SDL_SetWindowSize(window, w, h); });
    steps.push_back([&] { move(400, 300); });
    EXPECT_EQ(play(steps, 250), Happened{"over mcBox"});
}
