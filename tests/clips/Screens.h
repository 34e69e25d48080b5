#pragma once

#include <memory>
#include <string>

#include "clips/ClipScripts.h"
#include "clips/Marks.h"
#include "engine/debug/DebugView.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Flights.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "engine/talk/Speech.h"
#include "host/files/MovieFile.h"
#include "host/headless/HeadlessHost.h"

// The screens of the real movie with their scripts, at a label of the main timeline. The shell that leads
// there is left out, so nothing loads and no rooms are played.
//
//     Screens screens("BeginGame2");
//     screens.click("mcPresentation.btnMainJugar");
class Screens {
  public:
    explicit Screens(const char* label, const std::string& language = "Spanish") {
        reset();
        Main::Language = language;
        Engine::InitLanguages();
        Engine::LocalStorageEnabled = true;
        host.start(std::make_unique<Showing>(host, label));
        for (const char* name : {"mcGameLoader", "mcStageLoader"})  // the rooms have loaded
            if (Clip* cover = Main::child(name)) cover->setVisible(false);
        for (int i = 0; i < Main::Root->childCount(); ++i)
            if (Clip* room = Main::Root->childAt(i); room->name().starts_with("mcCuarto"))
                room->setVisible(false);
    }
    ~Screens() { reset(); }

    Clip* clip(const std::string& path) const { return descendantOf(Main::Root, path); }
    bool shown(const std::string& path) const { return clip(path) && clip(path)->visible(); }
    int frame(const std::string& path) const { return clip(path)->frame(); }

    // A tap in its middle, as a player sees it. Whatever lies over it gets the tap instead.
    void click(const std::string& path) {
        const stage::Rect box = clip(path)->bounds(nullptr);
        host.click(box.centre());
    }

    // A room's task shows the screen and waits for the player.
    Task* show(const std::string& screen, const char* label, const Value& parameter = {}) {
        if (!Engine::curScene) {
            Engine::GlobalTask = Engine::Tasks.make("", GLOBAL_TASK, "", "", nullptr, "");
            Engine::curScene = Engine::CreateScene("CUARTO_INICIO", clip("mcCuartoInicio"), "");
        }
        Friend* flow = Engine::CreateItem("", "DELAY", "D")->AddFriend("MIRA");
        Task* task = flow->AddTask("SCREEN", SCREEN, "", "", START);
        task->MovieName = screen;
        task->Label = label;
        task->ScreenParam = parameter;
        Engine::InitTasks(flow);
        return task;
    }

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

    static const stage::Movie& movie() {
        static const stage::Movie loaded = [] {
            stage::Movie movie;
            if (const std::string fault = loadMovie(GAME_MOVIE, movie); !fault.empty()) std::abort();
            return movie;
        }();
        return loaded;
    }

    static void reset() {
        Main::Reset();
        DebugLog::Reset();
        DebugView::Reset();
        Engine::Reset();
        Inventario::Reset();
        Flights::Reset();
        Speech::Reset();
        Random::Reset();
    }
};
