#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/people/MovieCharacter.h"
#include "tests/World.h"

// A game of two rooms that starts and loads as the real one does. The rooms hold what their scripts make:
//
//     SmallGame game;
//     game.rooms["CUARTO_UNO"] = [] { ... items and friends ... };
//     game.load();
class SmallGame : public World {
  public:
    SmallGame() {
        thing("Puerta");
        person("Tobal");
        room("mcCuartoUno")
            .child("Puerta", "mcPuerta", {.x = 300, .y = 350})
            .child("Tobal", "mcTobal", {.x = 400, .y = 400});
        room("mcCuartoDos").child("Tobal", "mcTobal", {.x = 100, .y = 400});
        addScreen();
        rooms["CUARTO_UNO"] = [] {};
        rooms["CUARTO_DOS"] = [] {};
    }

    // The first frame of play has run.
    void load() {
        begin();
        for (int frame = 0; Engine::GameState != Engine::STATE_RUNNING && frame < 200; ++frame) frames(1);
        frames(1);
    }

    // All that comes before the loader
    void begin() {
        start();
        menu()->setVisible(false);
        Main::registerScenes = [this] {
            for (const auto& [id, build] : rooms)
                Engine::CreateScene(id, root->child(Engine::SceneMovieName(id)), "");
        };
        Main::roomScript = [this](std::string_view id) -> Main::Operation {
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

    ::Clip* menu() const { return root->child("mcExit"); }

    std::map<std::string, std::function<void()>> rooms;

  private:
    void addScreen() {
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

    void buildRoom(const std::string& id) {
        Engine::curScene = Engine::FindScene(id);
        const std::string end = id.substr(id.find('_'));
        Engine::CreateItem(nullptr, "MOUSE" + end, "M");
        Engine::CreateItem(nullptr, "INVENTARIO" + end, "I");
        Engine::CreateItem("mcWalkRange", "PISO" + end, "T");
        Engine::CreateItem("mcTobal", "TOBAL" + end, "W");
        rooms[id]();
    }
};
