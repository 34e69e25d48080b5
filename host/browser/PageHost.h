/*
 * Lets the game run on what a browser page offers, both as its host and as the page it can
 * question. The game's side calls the virtual methods. Module.cpp uses the public fields: it sets
 * loaded while the movie comes, runs the timers, and looks at left after the frames.
 */
#pragma once

#include <optional>
#include <string>

#include "host/Host.h"
#include "host/Timers.h"

namespace stage {
class Movie;
}

// The game in a browser page, whose scripts do all the work.
class PageHost final : public Host, public HostPage {
  public:
    // Keeps a reference, so the movie must outlive the host; play() looks up its sounds there each
    // time.
    explicit PageHost(const stage::Movie& movie) : movie_(movie) {}

    bool present() const override { return true; }
    int play(std::string_view name, double start, int times, double volume) override;
    void stop(int handle) override;
    void setVolume(int handle, double volume) override;
    bool playing(int handle) const override;
    double position(int handle) const override;

    std::optional<std::string> readFile(std::string_view path) override;
    bool replaceFile(std::string_view path, std::string_view bytes) override;
    bool moveFile(std::string_view from, std::string_view to) override;
    bool deleteFile(std::string_view path) override;
    std::vector<std::string> listFiles(std::string_view folder) override;
    bool keepsFiles() const override;

    double now() const override;
    void after(double seconds, std::function<void()> then) override;
    bool openAddress(std::string_view url, std::string_view window) override;
    std::string version() const override { return TOBAL_VERSION; }
    std::string language() const override;
    void keepAwake() override;
    // Only leaves a mark and drops the exit code. advance() in Module.cpp clears the mark and
    // begins a new game.
    void exit(int) override { left = true; }
    double movieLoaded() const override { return loaded; }

    HostPage* page() override { return this; }
    std::optional<std::string> call(std::string_view script) override;
    std::string parameter(std::string_view name) const override;
    std::string address() const override;

    bool left = false;  // the game wants to end, which a page can't
    // From 0 to 1: 500 of 2000 bytes give 0.25.
    double loaded = 0;  // of the movie
    Timers timers;

  private:
    const stage::Movie& movie_;
};
