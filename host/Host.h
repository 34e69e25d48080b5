#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "stage/Sound.h"
#include "stage/Stage.h"

// The page around a game that is played in a browser.
class HostPage {
  public:
    virtual ~HostPage() = default;
    // What the page's own script of that name answers; nothing when the page has none.
    virtual std::optional<std::string> call(std::string_view script) = 0;
    virtual std::string parameter(std::string_view name) const = 0;  // of its address; empty for none
    virtual std::string address() const = 0;
};

// What the game asks of the machine it runs on. There is one host for a window, one without, one for a page.
// A host also owns the loop: it hands input to the stage, calls Stage::advance at the stage's frame rate, and
// paints what Stage::draw gives when it has changed.
class Host : public stage::SoundOutput {
  public:
    // Private files, by relative path with "/". Every answer says whether it worked.
    virtual std::optional<std::string> readFile(std::string_view path) = 0;
    // Whole or not at all, and on disk when it answers
    virtual bool replaceFile(std::string_view path, std::string_view bytes) = 0;
    virtual bool moveFile(std::string_view from, std::string_view to) = 0;    // in one step
    virtual bool deleteFile(std::string_view path) = 0;                       // true when it is gone
    virtual std::vector<std::string> listFiles(std::string_view folder) = 0;  // names only, sorted
    virtual bool keepsFiles() const { return true; }  // false in a browser that refuses to
    // The test version's files lie where developers look for them. From now on; false when the system refuses
    // it. A machine without a desktop keeps them where they are.
    virtual bool keepFilesOnDesktop() { return true; }

    virtual double now() const = 0;  // wall clock, seconds since 1970
    // Runs `then` once after `seconds`, between frames. Without real time, frames stand for time.
    virtual void after(double seconds, std::function<void()> then) = 0;

    virtual bool openAddress(std::string_view url, std::string_view window) = 0;
    virtual std::string version() const = 0;   // of the app, "1.2.3"
    virtual std::string language() const = 0;  // of the device, two letters
    virtual void keepAwake() = 0;              // the screen, from now on
    virtual void exit(int code) = 0;           // after the present frame

    // How much of the movie has come: 0 to 1. Everything is there from the start, but in a page.
    virtual double movieLoaded() const = 0;

    virtual HostPage* page() { return nullptr; }  // null in the app
};
