#include "host/desktop/Window.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr stage::Colour ground = 0x0e0a1cff;

}  // namespace

std::string Window::open(const std::string& title) {
    // As large as the screen comfortably holds: twice the stage's units, or less.
    SDL_Rect screen{0, 0, 1280, 800};
    SDL_GetDisplayUsableBounds(0, &screen);
    const double scale = std::clamp(
        0.85 * std::min(screen.w / stage::Stage::width, screen.h / stage::Stage::height), 0.25, 2.0);
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                               int(stage::Stage::width * scale), int(stage::Stage::height * scale),
                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window_) return std::string("Tobal cannot open a window: ") + SDL_GetError();
    renderer_ = SDL_CreateRenderer(window_, -1, 0);
    if (!renderer_) renderer_ = SDL_CreateRenderer(window_, -1, SDL_RENDERER_SOFTWARE);
    if (!renderer_) return std::string("Tobal cannot paint in its window: ") + SDL_GetError();
    arrow_ = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW);
    hand_ = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    fit();
    return {};
}

Window::~Window() {
    SDL_FreeCursor(arrow_);
    SDL_FreeCursor(hand_);
    if (texture_) SDL_DestroyTexture(texture_);
    if (renderer_) SDL_DestroyRenderer(renderer_);
    if (window_) SDL_DestroyWindow(window_);
}

void Window::setIcon(cairo_surface_t* picture) {
    const int width = cairo_image_surface_get_width(picture),
              height = cairo_image_surface_get_height(picture);
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(cairo_image_surface_get_data(picture), width, height, 32,
                                           cairo_image_surface_get_stride(picture), SDL_PIXELFORMAT_ARGB8888);
    if (!icon) return;
    SDL_SetWindowIcon(window_, icon);
    SDL_FreeSurface(icon);
}

// Asked for each picture, since the news of a new size may come before the renderer knows of it.
void Window::fit() {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    const double scale = std::min(width / stage::Stage::width, height / stage::Stage::height);
    place_.w = std::max(1, int(std::lround(stage::Stage::width * scale)));
    place_.h = std::max(1, int(std::lround(stage::Stage::height * scale)));
    place_.x = (width - place_.w) / 2;
    place_.y = (height - place_.h) / 2;
    makeTexture();
}

void Window::makeTexture() {
    if (texture_) SDL_DestroyTexture(texture_);
    SDL_RendererInfo card{};
    SDL_GetRendererInfo(renderer_, &card);
    const auto within = [](int wanted, int most) { return most > 0 ? std::min(wanted, most) : wanted; };
    const int width = within(place_.w, card.max_texture_width),
              height = within(place_.h, card.max_texture_height);
    texture_ =
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING, width, height);
    if (texture_) SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_NONE);
    painter_.setView(width, height, {width / stage::Stage::width, 0, 0, height / stage::Stage::height, 0, 0},
                     ground);
    whole_ = shown_ = false;
}

void Window::lostPicture() { makeTexture(); }

void Window::show(const stage::Drawing& drawing) {
    fit();
    const std::vector<paint::PixelBox>& changes = painter_.paint(drawing);
    if ((changes.empty() && shown_) || !texture_) return;
    const unsigned char* pixels = cairo_image_surface_get_data(painter_.picture());
    const int stride = cairo_image_surface_get_stride(painter_.picture());
    if (!whole_) SDL_UpdateTexture(texture_, nullptr, pixels, stride);
    for (const paint::PixelBox& box : changes) {
        if (!whole_) break;
        const SDL_Rect part{box.left, box.top, box.width(), box.height()};
        SDL_UpdateTexture(texture_, &part, pixels + box.top * stride + box.left * 4, stride);
    }
    whole_ = shown_ = true;
    SDL_SetRenderDrawColor(renderer_, ground >> 24, ground >> 16 & 255, ground >> 8 & 255, 255);
    SDL_RenderClear(renderer_);
    SDL_RenderCopy(renderer_, texture_, nullptr, &place_);
    SDL_RenderPresent(renderer_);
}

stage::Point Window::toStage(int x, int y) const {
    int width = 1, height = 1;  // in points, of which a high-density screen has fewer than pixels
    SDL_GetWindowSize(window_, &width, &height);
    const double pixelX = (x + 0.5) * width_ / std::max(width, 1),
                 pixelY = (y + 0.5) * height_ / std::max(height, 1);
    return {(pixelX - place_.x) * stage::Stage::width / place_.w,
            (pixelY - place_.y) * stage::Stage::height / place_.h};
}

void Window::toggleFullScreen() {
    const bool full = SDL_GetWindowFlags(window_) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_SetWindowFullscreen(window_, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::setCursor(bool visible, bool hand) {
    if ((SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE) != visible)
        SDL_ShowCursor(visible ? SDL_ENABLE : SDL_DISABLE);
    SDL_Cursor* wanted = hand ? hand_ : arrow_;
    if (wanted && std::exchange(cursor_, wanted) != wanted) SDL_SetCursor(wanted);
}
