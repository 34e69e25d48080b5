#pragma once

#include <SDL_events.h>

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "host/FrameClock.h"
#include "host/Game.h"
#include "host/Host.h"
#include "host/StagePointer.h"
#include "host/Timers.h"
#include "host/desktop/SoundDevice.h"
#include "host/desktop/Window.h"
#include "host/files/PrivateFiles.h"

// The game in a window. Frames follow the stage's frame rate, whatever the screen's: several may run between
// two pictures, and input waits for neither.
class DesktopHost final : public Host {
  public:
    DesktopHost(const stage::Movie& movie, std::string dataFolder);
    ~DesktopHost() override;

    // Gives what went wrong in one line, or nothing.
    [[nodiscard]] std::string open();
    int run(std::unique_ptr<Game> game);  // until it ends; gives its exit code

    bool present() const override { return sounds_->mixer(); }
    int play(std::string_view name, double start, int times, double volume) override;
    void stop(int handle) override;
    void setVolume(int handle, double volume) override;
    bool playing(int handle) const override;
    double position(int handle) const override;

    std::optional<std::string> readFile(std::string_view path) override { return files_.read(path); }
    bool replaceFile(std::string_view path, std::string_view bytes) override {
        return files_.replace(path, bytes);
    }
    bool moveFile(std::string_view from, std::string_view to) override { return files_.move(from, to); }
    bool deleteFile(std::string_view path) override { return files_.remove(path); }
    std::vector<std::string> listFiles(std::string_view folder) override { return files_.list(folder); }
    bool keepFilesOnDesktop() override { return files_.lieIn(FolderFiles::desktop()); }

    double now() const override;
    void after(double seconds, std::function<void()> then) override;
    bool openAddress(std::string_view url, std::string_view window) override;
    std::string version() const override;
    std::string language() const override;
    void keepAwake() override { SDL_DisableScreenSaver(); }
    void exit(int code) override { exitCode_ = code; }
    double movieLoaded() const override { return 1; }

  private:
    void wait();
    void paint();

    void handle(const SDL_Event& event);
    void handleWindow(const SDL_WindowEvent& event);
    void handleKey(const SDL_KeyboardEvent& event);
    void handleButton(const SDL_MouseButtonEvent& event);
    void movePointer();  // to where the last motion has left it
    void setActive(bool active);

    const stage::Movie& movie_;
    FolderFiles files_;
    std::optional<SoundDevice> sounds_;
    Window window_;
    Timers timers_;
    std::unique_ptr<Game> game_;
    stage::Stage* stage_ = nullptr;

    std::optional<int> exitCode_;
    FrameClock clock_;
    double lastPicture_ = 0;          // seconds of the steady clock
    bool stale_ = true;               // something has happened since the last picture
    std::optional<SDL_Point> moved_;  // where the pointer went since it was last handed on
    StagePointer pointer_;
    bool active_ = true, askedToStay_ = false;
};
