#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "host/headless/HeadlessHost.h"
#include "host/script/Hand.h"
#include "host/script/PeopleWatch.h"
#include "host/script/ReadingWatch.h"
#include "host/script/Recorder.h"

class Item;

// Carries out the actions of a play script, one after the other. Each waits for the first frame in which it
// is possible, and answers with what went wrong, or nothing.
class ScriptPlayer {
  public:
    using Words = std::vector<std::string>;

    ScriptPlayer(const stage::Movie& movie, std::unique_ptr<PrivateFiles> files,
                 const std::string& language = "es");

    int patience = 3000;  // frames in which nothing moves on
    std::function<void(stage::Stage&)> afterFrame;
    HeadlessHost& host() { return host_; }
    Hand& hand() { return hand_; }

    std::string beginAtTitle();
    std::string beginIn(const std::string& scene);
    std::string perform(const std::string& line);  // of a script
    void readAlong();                              // from now on, and print what can't be read
    int readingFaults();                           // printed so far
    void watchPeople();                            // from now on
    std::string whoVanished() const;               // for a moment; empty for nobody
    std::string record(const std::string& name);   // what is heard

    std::string click(const Words& words);
    std::string tap(const Words& words);
    std::string drop(const Words& words);
    std::string walk(const Words& words);
    std::string press(const Words& words);
    std::string choose(const Words& words);
    std::string code(const Words& words);
    std::string skip(const Words& words);
    std::string wait(const Words& words);
    std::string expect(const Words& words);
    std::string given(const Words& words);
    std::string save(const Words& words);
    std::string restart(const Words& words);
    std::string picture(const Words& words);

  private:
    // What an attempt still lacks; nothing when it has succeeded. What will never come is a mistake.
    struct Missing {
        Missing() = default;
        Missing(std::string what, bool isMistake = false) : text(std::move(what)), mistake(isMistake) {}
        Missing(const char* what) : text(what) {}
        std::string text;
        bool mistake = false;
    };
    // Tries once a frame, until the game has stood still for too long.
    std::string until(const std::function<Missing()>& attempt);

    Missing tapClip(const stage::Clip* clip, const std::string& name);
    Missing tapItem(const std::string& name);
    Missing tapGround(const std::string& marker);
    Missing pickUp(const std::string& name);
    Missing dropOn(const std::string& name);

    const stage::Movie& movie_;
    std::unique_ptr<ReadingWatch> reader_;
    std::unique_ptr<Recorder> recorder_;
    std::unique_ptr<PeopleWatch> people_;
    HeadlessHost host_;
    Hand hand_;
};
