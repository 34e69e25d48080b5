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

    void resized();      // its size may have changed
    void lostPicture();  // the graphics card has forgotten it
    void expose() { shown_ = false; }
    void show(const stage::Drawing& drawing);  // costs nothing when nothing has changed

    // From the window's own coordinates. The point may lie beside the stage.
    stage::Point toStage(int x, int y) const;

    void toggleFullScreen();
    void setCursor(bool visible, bool hand);

  private:
    void fit();
    void makeTexture();

    SDL_Window* window_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    SDL_Texture* texture_ = nullptr;
    SDL_Cursor *arrow_ = nullptr, *hand_ = nullptr, *cursor_ = nullptr;
    int width_ = 0, height_ = 0;  // in pixels
    SDL_Rect place_{};            // of the stage, in pixels
    paint::Painter painter_;
    bool whole_ = false;  // the texture holds all of the picture
    bool shown_ = false;  // and the window shows the texture
};
