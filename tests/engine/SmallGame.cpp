/*
 * Makes a game of two rooms and takes it through the engine's loading, with the loading bar and
 * listeners attached. The constructor describes the movie, `begin` installs the hooks and starts
 * the engine, and `load` runs frames until the game plays. When a room is needed, its hook calls
 * `buildRoom`, which makes the standard items and then the test's own.
 */
#include "tests/engine/SmallGame.h"

SmallGame::SmallGame() {
    thing("Puerta");
    person("Tobal");
    room("mcCuartoUno")
        .child("Puerta", "mcPuerta", {.x = 300, .y = 350})
        .child("Tobal", "mcTobal", {.x = 400, .y = 400})
        .child("MarkerBox", "mcGuiaFuera", {.x = 300, .y = 100});  // off the ground
    room("mcCuartoDos").child("Tobal", "mcTobal", {.x = 100, .y = 400});
    addScreen();
    // Empty builders keep both rooms callable when a test fills in only one; the keys also decide
    // which scenes are registered.
    rooms["CUARTO_UNO"] = [] {};
    rooms["CUARTO_DOS"] = [] {};
}

void SmallGame::load() {
    begin();
    for (int frame = 0; Engine::GameState != Engine::STATE_RUNNING && frame < 200; ++frame) frames(1);
    frames(1);
}

void SmallGame::begin() {
    start();
    menu()->setVisible(false);
    Main::registerScenes = [this] {
        for (const auto& [id, build] : rooms)
            Engine::CreateScene(id, root->child(Engine::SceneMovieName(id)), "");
    };
    Main::roomScript = [this](std::string_view id) -> Main::Operation {
        // The id is copied into the operation, since the view may be gone by the time it is
        // called.
        return [this, id = std::string(id)] { buildRoom(id); };
    };
    Main::setupMovieCharacters = [] {
        MovieCharacter* tobal = Engine::FindMovieCharacter("mcTobal");
        tobal->StartScene = "CUARTO_UNO";
        tobal->StartCharacter = true;
    };
    Engine::InitLanguages();
    Engine::InitNativeApp();
    Engine::AddLoaderListeners();
    Engine::setLoadingBar(root->child("mcStageLoader"));
    Engine::InitEngine();
}

void SmallGame::addScreen() {
    clip("Empty");
    clip("Words").text({});
    clip("PopUp").child("Words", "txtPopUp");
    clip("Bar").box({0, 0, 100, 10});
    clip("LoadingBar").child("Bar", "mcBar");
    clip("Exit").child("Bar", "mcSaving");
    for (const char* name : {"mcMain", "mcMain2", "mcDialogWindow", "mcGameLoader"})
        main().child("Empty", name);
    main().child("PopUp", "mcPopUp").child("PopUp", "mcPopUp2");
    main().child("LoadingBar", "mcStageLoader").child("Exit", "mcExit");
}

void SmallGame::buildRoom(const std::string& id) {
    Engine::curScene = Engine::FindScene(id);
    // Keeps the underscore: CUARTO_UNO gives "_UNO" and so MOUSE_UNO. An id without an underscore
    // would throw here.
    const std::string end = id.substr(id.find('_'));
    Engine::CreateItem(nullptr, "MOUSE" + end, "M");
    Engine::CreateItem(nullptr, "INVENTARIO" + end, "I");
    Engine::CreateItem("mcWalkRange", "PISO" + end, "T");
    Engine::CreateItem("mcTobal", "TOBAL" + end, "W");
    rooms[id]();
}
