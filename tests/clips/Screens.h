#pragma once

#include <memory>
#include <string>

#include "clips/ClipScripts.h"
#include "clips/Marks.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Reset.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"

// The screens of the real movie with their scripts, at a label of the main timeline. The shell that leads
// there is left out, so nothing loads and no rooms are played.
//
//     Screens screens("BeginGame2");
//     screens.click("mcPresentation.btnMainJugar");
class Screens {
  public:
    explicit Screens(const char* label, const std::string& language = "Spanish");
    ~Screens() { resetGame(); }

    Clip* clip(const std::string& path) const { return descendantOf(Main::Root, path); }
    bool shown(const std::string& path) const { return clip(path) && clip(path)->visible(); }
    int frame(const std::string& path) const { return clip(path)->frame(); }

    // A tap in its middle, as a player sees it. Whatever lies over it gets the tap instead.
    void click(const std::string& path);

    // A room's task shows the screen and waits for the player.
    Task* show(const std::string& screen, const char* label, const Value& parameter = {});

    HeadlessHost host;

  private:
    class Showing final : public Game {
      public:
        Showing(Host& host, const char* label) : stage_(movie(), &host), label_(label) {
            Main::host = &host;
            Main::_stage = &stage_;
        }
        stage::Stage& stage() override { return stage_; }
        void start() override {
            handleMarks(stage_);
            scriptClips(stage_);
            Main::Root = stage_.setRoot("mcRoot");
            (void)Main::Root->gotoAndStop(label_);
        }

      private:
        stage::Stage stage_;
        const char* label_;
    };

    static const stage::Movie& movie();
};
