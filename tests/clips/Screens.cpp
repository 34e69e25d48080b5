/*
 * Puts the real movie on a headless stage at a chosen label, where a test can click clips and open
 * screens. The constructor resets the game's static state before it starts the host. `show` makes
 * a scene if there is none and runs a single SCREEN task in it.
 */
#include "tests/clips/Screens.h"

Screens::Screens(const char* label, const std::string& language) {
    resetGame();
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

void Screens::click(const std::string& path) {
    const stage::Rect box = clip(path)->bounds(nullptr);
    host.click(box.centre());
}

Task* Screens::show(const std::string& screen, const char* label, const Value& parameter) {
    // Runs only while no scene is current, so further calls reuse the scene made here.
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

const stage::Movie& Screens::movie() {
    // Loaded once per process and shared by all instances; a non-empty fault text aborts the run.
    static const stage::Movie loaded = [] {
        stage::Movie movie;
        if (const std::string fault = loadMovie(GAME_MOVIE, movie); !fault.empty()) std::abort();
        return movie;
    }();
    return loaded;
}
