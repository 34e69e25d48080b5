#pragma once

#include <SDL.h>

#include <string>

#include "host/paint/Painter.h"
#include "stage/Stage.h"

// A window that shows the stage, as large as its proportions allow and sharp in the screen's own pixels.
// Around it the ground is dark.
class Window {
  public:
    Window() = default;
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Gives what went wrong in one line, or nothing.
    [[nodiscard]] std::string open(const std::string& title);
    void setIcon(cairo_surface_t* picture);

    void expose() { shown_ = false; }
    void show(const stage::Drawing& drawing);  // costs nothing when nothing has changed

    // From the window's own coordinates. The point may lie beside the stage.
    stage::Point toStage(int x, int y) const;

    void toggleFullScreen();
    void setCursor(bool visible, bool hand);

  private:
    void fit(const SDL_Surface& pixels);

    SDL_Window* window_ = nullptr;
    const SDL_Surface* pixels_ = nullptr;  // the window's own, in which the last picture was shown
    SDL_Cursor *arrow_ = nullptr, *hand_ = nullptr, *cursor_ = nullptr;
    int width_ = 1, height_ = 1;  // in pixels
    SDL_Rect place_{0, 0, 1, 1};  // of the stage, in pixels
    paint::Painter painter_;
    bool shown_ = false;  // the window still shows what it was given
};
