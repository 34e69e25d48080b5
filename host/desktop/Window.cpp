/*
 * Keeps the stage fitted and centred in an SDL window and copies the painter's pixels straight
 * into the window's own surface. Once open has succeeded, show drives the rest: it takes the
 * current surface, lets fit work out the stage's place when the size has changed, has the painter
 * paint, and sends the changed boxes or the whole picture. toStage turns pointer positions back
 * through the same place, so both agree on where the stage lies.
 */
#include "host/desktop/Window.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <utility>
#include <vector>

namespace {

// Red, green, blue and alpha from the highest byte down, which is why show shifts by 24, 16 and 8
// to get 0x0e, 0x0a and 0x1c.
constexpr stage::Colour ground = 0x0e0a1cff;

// The same pixels, as SDL sees them.
SDL_Surface* borrow(cairo_surface_t* picture) {
    // The surface shares cairo's memory, so the picture must live longer than it. Freeing the
    // surface leaves the pixels alone.
    return SDL_CreateRGBSurfaceWithFormatFrom(
        cairo_image_surface_get_data(picture), cairo_image_surface_get_width(picture),
        cairo_image_surface_get_height(picture), 32, cairo_image_surface_get_stride(picture),
        SDL_PIXELFORMAT_ARGB8888);
}

}  // namespace

std::string Window::open(const std::string& title) {
    // Only changed pixels travel, so the graphics card has nothing to offer, and its driver needs time and
    // memory. Where a card is the only way to the screen, SDL takes it whatever we say.
    if (SDL_GetCurrentVideoDriver() == std::string_view("x11"))
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // As large as the screen comfortably holds: twice the stage's units, or less.
    SDL_Rect screen{0, 0, 1280, 800};
    // If SDL can't tell, the 1280 by 800 above stand.
    SDL_GetDisplayUsableBounds(0, &screen);
    // For a stage of 800 by 600 on 1280 by 800 the height decides: 0.85 * 800 / 600 is about 1.13,
    // a window some 906 wide.
    const double scale = std::clamp(
        0.85 * std::min(screen.w / stage::Stage::width, screen.h / stage::Stage::height), 0.25, 2.0);
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                               int(stage::Stage::width * scale), int(stage::Stage::height * scale),
                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    // The surface is asked for already here, so that its failure is reported now and not at the
    // first picture.
    if (!window_ || !SDL_GetWindowSurface(window_))
        return std::string("Tobal cannot open a window: ") + SDL_GetError();
    arrow_ = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW);
    // Either cursor may be null; setCursor then leaves the pointer as it is.
    hand_ = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    return {};
}

Window::~Window() {
    SDL_FreeCursor(arrow_);
    SDL_FreeCursor(hand_);
    // The surface in pixels_ belongs to the window and goes with it.
    if (window_) SDL_DestroyWindow(window_);
}

void Window::setIcon(cairo_surface_t* picture) {
    // SDL makes its own copy of the icon, so the borrowed surface can go at once.
    SDL_Surface* icon = borrow(picture);
    if (icon) SDL_SetWindowIcon(window_, icon);
    SDL_FreeSurface(icon);
}

// The stage as large as it fits, in the middle.
void Window::fit(const SDL_Surface& pixels) {
    width_ = pixels.w;
    height_ = pixels.h;
    // The tighter side decides. In 1920 by 1080 that is 1080 / 600 = 1.8, so the stage takes 1440
    // by 1080 and starts at x = 240.
    const double scale = std::min(width_ / stage::Stage::width, height_ / stage::Stage::height);
    // At least one pixel, since toStage divides by these sizes.
    place_.w = std::max(1, int(std::lround(stage::Stage::width * scale)));
    place_.h = std::max(1, int(std::lround(stage::Stage::height * scale)));
    place_.x = (width_ - place_.w) / 2;
    place_.y = (height_ - place_.h) / 2;
    // The scales come from the rounded sizes, so the picture fills its place to the last pixel.
    painter_.setView(place_.w, place_.h,
                     {place_.w / stage::Stage::width, 0, 0, place_.h / stage::Stage::height, 0, 0}, ground);
}

void Window::show(const stage::Drawing& drawing) {
    SDL_Surface* pixels = SDL_GetWindowSurface(window_);  // a new one after the size has changed
    if (!pixels) return;
    // pixels_ is compared and not read through, for the surface it names may be gone.
    const bool whole = pixels != pixels_ || !shown_;
    // Before painting, because fit gives the painter its new view.
    if (pixels->w != width_ || pixels->h != height_) fit(*pixels);
    const std::vector<paint::PixelBox>& changes = painter_.paint(drawing);
    if (changes.empty() && !whole) return;

    std::vector<SDL_Rect> parts;
    // In the picture's coordinates until the copying below adds the stage's place.
    for (const paint::PixelBox& box : changes)
        parts.push_back({box.left, box.top, box.width(), box.height()});
    if (whole) {
        // The margins are painted here and nowhere else; later partial updates leave them alone.
        SDL_FillRect(pixels, nullptr,
                     SDL_MapRGB(pixels->format, ground >> 24, ground >> 16 & 255, ground >> 8 & 255));
        parts.assign(1, {0, 0, place_.w, place_.h});
    }
    SDL_Surface* picture = borrow(painter_.picture());
    // pixels_ and shown_ keep their values, so a whole picture that was due stays due.
    if (!picture) return;
    // A surface with alpha would otherwise be blended with the old pixels instead of replacing
    // them.
    SDL_SetSurfaceBlendMode(picture, SDL_BLENDMODE_NONE);
    for (SDL_Rect& part : parts) {
        SDL_Rect target{part.x + place_.x, part.y + place_.y, part.w, part.h};
        // SDL clips the target to what it really copied, and that is what the update below gets.
        SDL_BlitSurface(picture, &part, pixels, &target);
        part = target;
    }
    SDL_FreeSurface(picture);
    if (whole)
        SDL_UpdateWindowSurface(window_);
    else
        SDL_UpdateWindowSurfaceRects(window_, parts.data(), int(parts.size()));
    pixels_ = pixels;
    shown_ = true;
}

stage::Point Window::toStage(int x, int y) const {
    int width = 1, height = 1;  // in points, of which a high-density screen has fewer than pixels
    SDL_GetWindowSize(window_, &width, &height);
    // Half a point is added to aim at the middle. With 960 points for 1920 pixels, x = 480 gives
    // pixel 961; with the stage at 240 and 1440 wide that is 400.6 of 800 units.
    const double pixelX = (x + 0.5) * width_ / std::max(width, 1),
                 pixelY = (y + 0.5) * height_ / std::max(height, 1);
    return {(pixelX - place_.x) * stage::Stage::width / place_.w,
            (pixelY - place_.y) * stage::Stage::height / place_.h};
}

void Window::toggleFullScreen() {
    // This flag includes the bit of plain full screen, so either kind counts as full.
    const bool full = SDL_GetWindowFlags(window_) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_SetWindowFullscreen(window_, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::setCursor(bool visible, bool hand) {
    if ((SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE) != visible)
        SDL_ShowCursor(visible ? SDL_ENABLE : SDL_DISABLE);
    SDL_Cursor* wanted = hand ? hand_ : arrow_;
    // cursor_ remembers the last choice, so SDL is called just when it changes.
    if (wanted && std::exchange(cursor_, wanted) != wanted) SDL_SetCursor(wanted);
}
