#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "host/Game.h"
#include "host/Host.h"
#include "host/Timers.h"
#include "host/files/PrivateFiles.h"

// The game without window, sound and real time: frames are stepped by hand, and they alone let time pass. For
// tests, play scripts and pictures.
class HeadlessHost : public Host {
  public:
    explicit HeadlessHost(std::unique_ptr<PrivateFiles> files = std::make_unique<MemoryFiles>());
    ~HeadlessHost() override;

    void start(std::unique_ptr<Game> game);
    stage::Stage& stage() { return game_->stage(); }
    void frames(int count = 1);  // ends early when the game exits

    // What a player does, on the stage's 800 x 600 units.
    void moveTo(stage::Point point);
    void click(stage::Point point);

    [[nodiscard]] bool writePng(const std::string& path);  // of the stage as it looks now

    // What the game has asked for, and what it is told about the machine.
    std::function<void()> afterFrame;
    std::optional<int> exitCode;
    std::vector<std::string> openedAddresses;
    std::string deviceLanguage = "es";
    double loaded = 1;
    bool keeps = true, keepsOnDesktop = true;  // files
    HostPage* pageAround = nullptr;            // as in a browser

    // Nobody hears anything, unless somebody listens.
    stage::SoundOutput* listener = nullptr;
    bool present() const override { return listener; }
    int play(std::string_view name, double start, int times, double volume) override {
        return listener ? listener->play(name, start, times, volume) : 0;
    }
    void stop(int handle) override {
        if (listener) listener->stop(handle);
    }
    void setVolume(int handle, double volume) override {
        if (listener) listener->setVolume(handle, volume);
    }
    bool playing(int handle) const override { return listener && listener->playing(handle); }
    double position(int handle) const override { return listener ? listener->position(handle) : 0; }

    std::optional<std::string> readFile(std::string_view path) override { return files_->read(path); }
    bool replaceFile(std::string_view path, std::string_view bytes) override {
        return files_->replace(path, bytes);
    }
    bool moveFile(std::string_view from, std::string_view to) override { return files_->move(from, to); }
    bool deleteFile(std::string_view path) override { return files_->remove(path); }
    std::vector<std::string> listFiles(std::string_view folder) override { return files_->list(folder); }

    double now() const override { return 1'700'000'000 + passed_; }
    void after(double seconds, std::function<void()> then) override;
    bool openAddress(std::string_view url, std::string_view window) override;
    std::string version() const override;
    std::string language() const override { return deviceLanguage; }
    void keepAwake() override {}
    void exit(int code) override { exitCode = code; }
    double movieLoaded() const override { return loaded; }
    bool keepsFiles() const override { return keeps; }
    bool keepFilesOnDesktop() override { return keepsOnDesktop; }
    HostPage* page() override { return pageAround; }

  private:
    std::unique_ptr<PrivateFiles> files_;
    Timers timers_;
    double passed_ = 0;  // seconds, by the frames
    std::unique_ptr<Game> game_;
};
