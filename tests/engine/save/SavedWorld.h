#pragma once

#include <functional>
#include <memory>
#include <string>

#include "clips/Marks.h"
#include "engine/save/FileCodec.h"
#include "engine/save/SavedGame.h"
#include "engine/save/Storage.h"
#include "host/headless/HeadlessHost.h"
#include "tests/engine/SmallGame.h"

// A small game that is played, saved, and continued by a later run of the program. All runs share the files:
//
//     SavedWorld world;
//     world.play();
//     Engine::AddFlag("ABIERTA");
//     ASSERT_TRUE(world.save());
//     world.goOn();
//     EXPECT_TRUE(Engine::HasFlag("ABIERTA"));
class SavedWorld {
  public:
    explicit SavedWorld(std::unique_ptr<PrivateFiles> files = std::make_unique<MemoryFiles>())
        : host(std::move(files)) {}

    void play() {
        start();
        run();
    }
    // With the saved game, as the title does when there is one that fits
    void goOn() {
        start();
        Engine::ContinueGame = true;
        run();
    }
    // The program's next run, up to where all rooms are built
    void start() {
        game = nullptr;  // the old run ends first
        game = std::make_unique<SmallGame>();
        Main::host = &host;
        build(*game);
        Engine::InitStorage();
        game->begin();
        handleMarks(*game->stage);
        for (int frame = 0; Engine::LoadStep <= Engine::nLoadSteps && frame < 200; ++frame) game->frames(1);
    }
    bool save() const { return Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Done; }
    // From the menu, as players do: the game is paused meanwhile.
    bool pauseAndSave() const {
        Engine::PauseGame();
        const bool saved = save();
        Engine::RestartGame();
        return saved;
    }

    std::string slotText() { return *FileCodec::decode(*host.readFile(Storage::slotFile())); }
    void setSlotText(std::string_view text) {
        host.replaceFile(Storage::slotFile(), *FileCodec::encode(text));
    }

    std::function<void(SmallGame&)> build = [](SmallGame&) {};  // adds to each run's movie and rooms
    HeadlessHost host;
    std::unique_ptr<SmallGame> game;

  private:
    void run() {
        for (int frame = 0; Engine::GameState != Engine::STATE_RUNNING && !Engine::GameOver && frame < 200;
             ++frame)
            game->frames(1);
    }
};
