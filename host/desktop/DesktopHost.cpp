/*
 * Runs the game in a desktop window, on one loop. `open` has to succeed before `run`, since it
 * makes the window and the sounds that the rest relies on. Each round of `run` sleeps until
 * something is due, handles the waiting events, hands on the pointer, runs timers and frames, and
 * paints if `stale_` is set and the last picture is old enough. The loop ends once `exitCode_`
 * holds a value, which the game sets through `exit` and the player by closing the window.
 */
#include "host/desktop/DesktopHost.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <string_view>
#include <utility>

#include "host/desktop/Icon.h"
#include "host/desktop/Keys.h"

namespace {

// English has to stay last, as it serves for languages that aren't listed.
constexpr std::pair<std::string_view, const char*> alreadyOpen[] = {
    {"es", "El juego ya está abierto en otra ventana."},
    {"pt", "O jogo já está aberto em outra janela."},
    {"fr", "Le jeu est déjà ouvert dans une autre fenêtre."},
    {"de", "Das Spiel ist schon in einem anderen Fenster offen."},
    {"it", "Il gioco è già aperto in un'altra finestra."},
    {"ru", "Игра уже открыта в другом окне."},
    {"en", "The game is already open in another window."},
};

// Who starts it by its icon sees no terminal.
std::string tellThatItIsOpen(std::string_view language) {
    // The search stops before the last entry, and not finding gives just that one: "nl" matches
    // none of the six and ends at "en".
    const auto* text = std::find_if(std::begin(alreadyOpen), std::end(alreadyOpen) - 1,
                                    [language](const auto& one) { return one.first == language; });
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Tobal", text->second, nullptr);
    return text->second;
}

// Unlike `now`, this doesn't jump when the system's clock is set. Only differences between two
// times mean anything.
double steadyTime() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

DesktopHost::DesktopHost(const stage::Movie& movie, std::string dataFolder)
    : movie_(movie), files_(std::move(dataFolder)), clock_(steadyTime) {}

// The game goes while all members still stand. Left to itself, it would outlive those declared
// after it, such as `exitCode_` and `clock_`.
DesktopHost::~DesktopHost() { game_.reset(); }

std::string DesktopHost::open() {
    // SDL keeps the screen awake unless told so before its video starts; `keepAwake` does it later
    // on request.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint("SDL_APP_NAME", "Tobal");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return std::string("Tobal needs a screen: ") + SDL_GetError();
    // Without a screen SDL may fall back on a window that nobody sees. Only tests ask for that.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !std::getenv("SDL_VIDEODRIVER"))
        return "Tobal needs a screen: start it on a desktop.";
    // Claimed before sounds and window are made, so a second start shows no more than its message.
    // That text is also the fault returned, which makes `open` fail.
    if (!files_.claim()) return tellThatItIsOpen(language());
    sounds_.emplace(movie_);
    const std::string fault = window_.open("Tobal");
    if (!fault.empty()) return fault;
    paint::Painter icon;
    // A movie without an icon is no fault.
    if (paintIcon(movie_, 128, icon)) window_.setIcon(icon.picture());
    return {};
}

int DesktopHost::run(std::unique_ptr<Game> game) {
    game_ = std::move(game);
    stage_ = &game_->stage();
    game_->start();
    clock_.start();
    // Tests whether there is a code, not its value, so `exit(0)` ends the loop too, even from
    // within `start`.
    while (!exitCode_) {
        wait();
        SDL_Event event;
        while (!exitCode_ && SDL_PollEvent(&event)) handle(event);
        movePointer();
        timers_.run(steadyTime());
        // The clock asks between frames whether to go on, so that a frame which calls `exit` can
        // be the last.
        if (clock_.run(*stage_, [this] { return !exitCode_; })) stale_ = true;
        if (stale_ && steadyTime() >= lastPicture_ + FrameClock::pictureTime) paint();
    }
    return *exitCode_;
}

// Until the next frame, timer or picture, or until the player does something.
void DesktopHost::wait() {
    const double time = steadyTime();
    double next = std::min(timers_.next(clock_.next(*stage_)), clock_.next(*stage_));
    if (stale_) next = std::min(next, lastPicture_ + FrameClock::pictureTime);
    // Rounded up: with 0.4 ms left, a wait of 0 would return at once and the loop would spin.
    // Without a place to put it, the event stays queued for `run` to poll.
    if (next > time) SDL_WaitEventTimeout(nullptr, int(std::ceil(1000 * (next - time))));
}

void DesktopHost::paint() {
    window_.show(stage_->draw());
    // Outside the stage the cursor shows even if the game hides its own.
    window_.setCursor(stage_->pointerShown() || !pointer_.inside(),
                      pointer_.inside() && stage_->handCursor());
    lastPicture_ = steadyTime();
    stale_ = false;
}

void DesktopHost::handle(const SDL_Event& event) {
    stale_ = true;
    // Motions are only noted, so ten in a row become one move to the last place. Before any other
    // event that move is made up for, so a click finds the pointer where it was.
    if (event.type == SDL_MOUSEMOTION) {
        moved_ = {event.motion.x, event.motion.y};
        return;
    }
    movePointer();
    if (event.type == SDL_KEYDOWN || event.type == SDL_MOUSEBUTTONDOWN) askedToStay_ = false;
    switch (event.type) {
        case SDL_QUIT:  // the game may ask to stay; who asks again at once gets his way
            // If `tell` gives true, the first request only sets `askedToStay_`; a second one finds
            // it set and ends the game, unless a key or button was pressed between. A code that
            // the game has set meanwhile is kept.
            if (!stage_->tell(stage::EventType::Exiting) || std::exchange(askedToStay_, true))
                exitCode_ = exitCode_.value_or(0);
            break;
        case SDL_WINDOWEVENT:
            handleWindow(event.window);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            handleKey(event.key);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            handleButton(event.button);
            break;
        default:
            break;
    }
}

void DesktopHost::handleWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_EXPOSED:
            window_.expose();
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            setActive(true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            setActive(false);
            break;
        case SDL_WINDOWEVENT_LEAVE:
            pointer_.leave(*stage_);
            break;
        default:
            break;
    }
}

void DesktopHost::setActive(bool active) {
    // Nothing is told twice when the same focus event repeats.
    if (std::exchange(active_, active) == active) return;
    // Keys let go while another window has the focus are never reported here, and would stay held.
    if (!active) stage_->releaseKeys();
    stage_->tell(active ? stage::EventType::Activate : stage::EventType::Deactivate);
}

void DesktopHost::handleKey(const SDL_KeyboardEvent& event) {
    const SDL_Keycode key = event.keysym.sym;
    if (event.repeat) return;
    // Both press and release are swallowed, so the game gets no release without its press.
    if (key == SDLK_F11 || (key == SDLK_RETURN && event.keysym.mod & KMOD_ALT)) {
        if (event.type == SDL_KEYDOWN) window_.toggleFullScreen();
        return;
    }
    const int code = stageKey(key);
    if (!code) return;
    // Back ends the game when `keyPressed` gives false for it; for other keys that answer is
    // ignored.
    if (event.type == SDL_KEYUP)
        stage_->keyReleased(code);
    else if (!stage_->keyPressed(code) && code == int(stage::Key::Back))
        exit(0);
}

void DesktopHost::handleButton(const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT) return;
    moved_ = {event.x, event.y};  // a finger comes without moving there first
    movePointer();
    if (event.type == SDL_MOUSEBUTTONDOWN) {
        // With the mouse captured, the release arrives even from outside the window.
        if (pointer_.press(*stage_, steadyTime())) SDL_CaptureMouse(SDL_TRUE);
    } else if (pointer_.release(*stage_)) {
        SDL_CaptureMouse(SDL_FALSE);
        // Noted again, so the stage hears once more where the pointer is, now that the press is
        // over.
        moved_ = {event.x, event.y};
    }
}

void DesktopHost::movePointer() {
    if (!moved_) return;
    const stage::Point point = window_.toStage(moved_->x, moved_->y);
    moved_.reset();
    pointer_.move(*stage_, point);
}

// Without loudspeakers the handle is 0, and the calls below do nothing or answer false or 0.
int DesktopHost::play(std::string_view name, double start, int times, double volume) {
    return present() ? sounds_->mixer()->play(name, start, times, volume) : 0;
}

void DesktopHost::stop(int handle) {
    if (present()) sounds_->mixer()->stop(handle);
}

void DesktopHost::setVolume(int handle, double volume) {
    if (present()) sounds_->mixer()->setVolume(handle, volume);
}

bool DesktopHost::playing(int handle) const { return present() && sounds_->mixer()->playing(handle); }

double DesktopHost::position(int handle) const { return present() ? sounds_->mixer()->position(handle) : 0; }

double DesktopHost::now() const {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

void DesktopHost::after(double seconds, std::function<void()> then) {
    timers_.add(steadyTime() + seconds, std::move(then));
}

bool DesktopHost::openAddress(std::string_view url, std::string_view) {
    // Copied because a view needn't end in the null that SDL looks for.
    return SDL_OpenURL(std::string(url).c_str()) == 0;
}

std::string DesktopHost::version() const { return TOBAL_VERSION; }

std::string DesktopHost::language() const {
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    // Language and country come apart, so Brazilian Portuguese gives "pt", as in the table above.
    // The text is copied before SDL's list is freed.
    const std::string first = preferred && preferred->language ? preferred->language : "en";
    SDL_free(preferred);
    return first;
}
