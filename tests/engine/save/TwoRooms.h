/*
 * Sets up a game for the tests of saving and loading, with one flow for each kind of action that
 * can be under way when the player saves. start() makes the clips, hands the build over as the
 * script and lets the engine begin, with the saved game or without. A test then calls run() with
 * the name of a flow, lets some frames pass, saves, and starts again to compare. The host outlives
 * each run, so the files written by one are found by the next.
 */
#pragma once

#include <memory>
#include <string>

#include "clips/Marks.h"
#include "engine/depth/SortRule.h"
#include "engine/save/DataSlot.h"
#include "engine/save/FileCodec.h"
#include "engine/save/SavedGame.h"
#include "engine/save/Storage.h"
#include "engine/state/Random.h"
#include "engine/talk/Voice.h"
#include "host/headless/HeadlessHost.h"
#include "tests/engine/FullScreen.h"

// A made-up game of two rooms in which everything happens that a saved game has to keep. The program may end
// and start again; its files stay.
class TwoRooms {
  public:
    // With the saved game, or a new one
    void start(bool goOn = false) {
        play = nullptr;  // the old run ends first
        play = std::make_unique<FullScreen>();
        addClips();
        play->script = [this] { build(); };
        Main::host = &host;
        Engine::InitStorage();
        Engine::ContinueGame = goOn;
        // The same seed on each start makes two runs draw the same random numbers, so they can be
        // compared.
        Random::seed(1);
        play->begin();
    }

    // As the pause menu does
    [[nodiscard]] static bool save() {
        Engine::PauseGame();
        const bool saved = Engine::SaveGame(Engine::DefaultSlot) == Engine::Result::Done;
        Engine::RestartGame();
        return saved;
    }
    // Needs a slot file that exists and can be decoded, so save first.
    std::string slotText() { return *FileCodec::decode(*host.readFile(Storage::slotFile())); }

    // The flows hang on the item DELAY_DOS as friends, so the name is that of a friend, such as
    // "ABRE". The game must have been built before.
    static void run(std::string_view flow, bool free = false) {
        Engine::InitTasks(Engine::FindItem("DELAY_DOS")->FindFriend(flow), "", nullptr, free);
    }

    // Stands before play, so it is destroyed after the run that uses it.
    HeadlessHost host;
    std::unique_ptr<FullScreen> play;

  private:
    void addClips() {
        play->thing("Puerta");
        play->clip("Luz", 20).box({0, 0, 9, 9});  // blinks by itself
        play->clip("Lampara").child("Luz", "mc12345").box({0, 0, 20, 20});
        play->room("mcCuartoDos")
            .child("Puerta", "mcPuerta", {.x = 300, .y = 350})
            .child("Lampara", "mcLampara", {.x = 500, .y = 100})
            .child("Person", "mcTobal", {.x = 100, .y = 400})
            .child("MarkerBox", "mcGuia", {.x = 600, .y = 420})
            .child("MarkerBox", "mcZoom", {.x = 200, .y = 150, .scaleX = 400, .scaleY = 300});
    }

    void build() {
        handleMarks(*play->stage);
        // The items and the sort rule below go to the second room through curScene. The first room
        // is put back at the end, so that play begins there.
        Scene* first = Engine::curScene;
        Engine::CreateScene("CUARTO_DOS", play->root->child("mcCuartoDos"), "");
        Engine::CreateItem(nullptr, "RATON_DOS", "M");
        Engine::CreateItem(nullptr, "INVENTARIO_DOS", "I");
        Engine::CreateItem("mcWalkRange", "PISO_DOS", "T");
        Engine::CreateItem("mcTobal", "TOBAL_DOS", "W");
        Item* door = Engine::CreateItem("mcPuerta", "PUERTA", "W", "Una puerta");
        door->AddTranslation("A door");
        Voice* voice = door->CreateVoice();
        voice->SetMovies("mcCuartoDos.mcLampara", "mcCuartoDos.mcPuerta.mcGraph");
        voice->AddDialog("HOLA", {10, 20, 30});
        Engine::curScene->AddSortRule("REGLA")->AddItem("PUERTA");
        Engine::AddSceneGroup("GRUPO", "CUARTO_DOS", "mcTobal");
        buildFlows(Engine::CreateItem(nullptr, "DELAY_DOS", "D"));
        buildDialogue();
        // The mini game and the data slot share one score: both save the same text, and loading
        // either one sets it.
        MiniGameHooks hooks;
        hooks.Save = [this] { return score; };
        hooks.Load = [this](const std::string& saved) { score = saved; };
        Engine::AddMiniGame("JUEGO", hooks);
        DataSlot* slot = Engine::AddData("CLAVE");
        slot->Save = [this] { return score; };
        slot->Load = [this](const std::string& saved) { score = saved; };
        Engine::curScene = first;
    }

    // Makes a flow of two tasks. The first does the work from the start; the second waits for it
    // and sets a flag, for example FIN_ABRE, by which a test sees that the flow has run to its
    // end. The first task is returned, so that the caller can fill in the rest.
    static Task* add(Item* scripts, std::string_view flow, std::string_view type, std::string_view subtype,
                     const Value& value = "") {
        Friend* one = scripts->AddFriend(flow);
        Task* task = one->AddTask("T", type, subtype, value, START);
        one->AddTask("FIN", FLAG, ADD, "FIN_" + std::string(flow), "T");
        return task;
    }

    // Most of these take several frames, which leaves time to save in the middle of them.
    static void buildFlows(Item* scripts) {
        Task* task = add(scripts, "ABRE", ITEM, PLAY_LABEL);
        task->ItemName = "PUERTA";
        task->Label = "Abre";
        task->WaitMode = WAIT;
        add(scripts, "DICE", PANEL, "", "Que frio hace aqui");
        add(scripts, "HABLA", TALK, "", "HOLA");
        add(scripts, "ESPERA", NOP, "")->PostDelay = 12;
        task = add(scripts, "DESLIZA", MOVE, ITEM);
        task->ItemName = "PUERTA";
        task->TargetMovieName = "mcGuia";
        task->MoveMode = TWEEN;
        task->DeltaX = task->DeltaY = 10;
        // Fades from 100 to 0 over 20 frames, so a game saved on the way has to keep a value in
        // between.
        task = add(scripts, "APAGA", ITEM, ALPHA);
        task->ItemName = "PUERTA";
        task->AlphaMode = TWEEN;
        task->AlphaFrom = 100;
        task->AlphaTo = 0;
        task->Frames = 20;
        task = add(scripts, "ACERCA", ZOOM, TWEEN);
        task->MovieName = "mcZoom";
        task->ZoomFrames = 20;
        add(scripts, "MIRA", SCREEN, "")->MovieName = "mcScreen";
        add(scripts, "CAMINA", WALK, MOVIE)->MovieName = "mcGuia";
        add(scripts, "VE", SCENE, GOTO_SCENE, "CUARTO_DOS")->Fade = false;
        task = add(scripts, "ALARMA", EVENT, TIMER);
        // The timer has its own time to keep, and when it is up it starts the flow ESPERA, which
        // must exist under just this name.
        task->TimerSeconds = 2;
        task->EnableAction = "ENCIENDE";
        task->FriendToLunch = "ESPERA";
    }

    // The talk runs from HOLA to a page with two options, and both lead to FIN, which ends it.
    // HOLA is also the name that the flow HABLA and the door's voice use.
    static void buildDialogue() {
        auto line = std::make_unique<Block>("HOLA", "ANA", "PREGUNTAS", "B");
        line->Text = "Hola";
        Engine::DialogAdmin->AddBlock(std::move(line));
        // The administrator takes ownership of the block; the pointer it returns is used to add
        // the options afterwards.
        Block* page = Engine::DialogAdmin->AddBlock(std::make_unique<Block>("PREGUNTAS", "", "", "O"));
        page->AddOptionBlock("Como estas?", "FIN");
        page->AddOptionBlock("Adios", "FIN");
        line = std::make_unique<Block>("FIN", CURRENT_CHARACTER_ALIAS, "", "B");
        line->EndsDialog = true;
        Engine::DialogAdmin->AddBlock(std::move(line));
    }

    // Signs among the digits, so that a text cut or changed at one of them on its way through the
    // file is noticed.
    std::string score = "7#@&8|9";
};
