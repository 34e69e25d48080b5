/*
 * Brings the engine from registered scenes to a ready interface, driven by repeated calls of
 * ProcessLoadingStep. LoadStep says which step is due, while LoadPage and LoadChunk count the
 * parts of a step that is spread over several calls. Rooms are built first, because the item
 * index, the chunk count and the later passes need their items. nextStep ends a step: it widens
 * the bar and moves LoadStep on. A failed build or a missing start scene stops the engine without
 * that advance.
 */
#include "engine/loop/Loader.h"

#include <algorithm>

#include "engine/debug/DebugView.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

// The staged loader: each call does one step, or one page of it, so that the loading bar moves on.

namespace {

// Rounds up: 23 scenes at 10 a page make 3 pages, and no scenes make 0.
constexpr int pagesOf(int count, int pageSize) { return (count + pageSize - 1) / pageSize; }

void widenBar() {
    Clip* bar = childOf(Engine::LoadingBarMovie, "mcBar");
    if (bar) bar->setWidth(bar->width() + Engine::LoadingBarUnit);
}

void nextStep() {
    widenBar();
    ++Engine::LoadStep;
}

void startBar() {
    // A continued game counts one unit beyond the steps, a new one counts a unit for each scene.
    // With 13 steps and 20 scenes the bar is divided by 14 or by 33.
    const int units = Engine::nLoadSteps + (Engine::ContinueGame ? 1 : Engine::Scenes.count());
    Engine::LoadingBarUnit = Engine::LoadingBarWidth / units;
    if (Clip* bar = childOf(Engine::LoadingBarMovie, "mcBar")) bar->setWidth(0);
    show(Engine::LoadingBarMovie);
    widenBar();  // and once more as the step ends
}

template <class Work>
void forScenesOfPage(Work work) {
    // Scenes and pages are numbered from 1. At 10 a page, page 2 covers 11 to 20, and page 3 of 23
    // scenes stops at 23.
    const int first = Engine::ScenesPerPage * (Engine::LoadPage - 1) + 1;
    const int last = std::min(first + Engine::ScenesPerPage - 1, Engine::Scenes.count());
    for (int number = first; number <= last; ++number) work(*Engine::Scenes[number]);
}

// Does the next page; true after the last.
bool turnPage(void (*work)()) {
    // Raised before the work, since forScenesOfPage needs 1 for the first page.
    ++Engine::LoadPage;
    work();
    if (Engine::LoadPage < Engine::nLoadPages) return false;
    // Building and setting up scenes share this counter, so the second must find it at 0.
    Engine::LoadPage = 0;
    return true;
}

void registerScenes() {
    Main::registerScenes();
    // The scenes can be counted only once they are registered; startBar needs their number too.
    Engine::nLoadPages = pagesOf(Engine::Scenes.count(), Engine::ScenesPerPage);
    startBar();
    Engine::SetMasterVolume(0);
}

void buildScenes() {
    // After a build error the step doesn't advance, and no index is made of the half-built items.
    if (!turnPage(Engine::BuildScenesPage) || Engine::BuildError) return;
    Engine::BuildItemIndex();
    // Counted only after the last page, when all the rooms have added their items.
    Engine::nLoadChunks = pagesOf(Engine::Items.count(), Engine::ItemsPerChunk);
    nextStep();
}

void placeCharacters() {
    Engine::InitItemsInitialState();
    Engine::CollectEventScenes();
    Main::setupMovieCharacters();
    Engine::InitStartScene();
    Engine::InitMovieCharacters();
}

void enterStartScene() {
    // A start scene set in Engine takes precedence over the one in Main. If both names are empty,
    // a curScene that is already set is kept.
    const std::string& name = Engine::StartSceneName.empty() ? Main::StartSceneName : Engine::StartSceneName;
    if (!name.empty()) Engine::curScene = Engine::FindScene(name);
    if (Engine::curScene) return nextStep();
    Main::Log("FATAL ERROR: No existe la escena de inicio: " + name);
    Engine::StopEngine();
}

void initItemsChunk() {
    ++Engine::LoadChunk;
    Engine::InitItemsChunk();
    // With no items at all, the first call already ends the step.
    if (Engine::LoadChunk >= Engine::nLoadChunks) nextStep();
}

void initMenuInv() {
    Clip* menu = Main::child("mcMenuInv");
    if (!menu) return;
    for (int number = 1; number <= 4; ++number) {
        Clip* option = menu->child("mcOpcion" + std::to_string(number));
        if (!option) continue;
        Engine::InitMenuInvOption(option, 1, 2, number);
        option->gotoAndStop(1);
    }
    hide(menu);
    hide(menu->child("mcTarget"));
    if (!Engine::TouchMode) return;
    // Multiplies the scale the menu already has, 0.5 becoming 0.6, so it must run only once for a
    // menu.
    menu->setScaleX(1.2 * menu->scaleX());
    menu->setScaleY(1.2 * menu->scaleY());
}

void initMenuScene() {
    const Clip* menu = Main::child("mcMenuScene");
    if (!menu) return;
    for (const std::string verb : {"Hand", "Mouth", "Eye"}) {
        Clip *button = menu->child("mc" + verb), *touch = menu->child("mcTouch" + verb);
        // Just one of each pair of clips takes the mouse: in touch mode the transparent touch
        // area, otherwise the visible button.
        if (Engine::TouchMode) {
            if (button) button->setMouse(false);
            if (touch) touch->setAlpha(0);  // it still takes the mouse
            if (touch) Engine::InitMenuSceneButton(touch);
        } else {
            hide(touch);
            if (button) Engine::InitMenuSceneButton(button);
        }
    }
    hide(Main::child("mcMenuScene"));
    hide(menu->child("mcTarget"));
}

void initInterface() {
    if (DebugView::ShowDebugMap() && !DebugView::ShowMapAtFlowEnd)
        Main::Log(
            "El Mapa solo se mostrará al finalizar ciertas tareas, no se mostrará al finalizar un flujo pues "
            "ShowMapAtFlowEnd=false");
    Engine::MouseBlocked = true;  // until play begins
    for (const std::string_view name : {"mcPopUp", "mcPopUp2"}) {
        Clip* popUp = Main::child(name);
        if (!popUp) continue;
        Engine::InitPopUpText(popUp);
        popUp->setMouse(false);
    }
    Engine::LastPopUpSource.clear();
    Engine::InitDialogOptions();
    initMenuInv();
    initMenuScene();
    hide(Main::child("mcComenzar"));
    if (Main::isLocal()) Engine::AddFlag("LOCAL_MODE");
}

}  // namespace

// Returns 0 while loading goes on, and -2 when InitItemsPass3 does; LoadStep then stays at 12.
int Engine::ProcessLoadingStep() {
    switch (LoadStep) {
        case 1:
            registerScenes();
            break;
        case 2:
            buildScenes();
            // buildScenes calls nextStep itself after its last page, so this case must not reach
            // the call below. Cases 7 and 11 return for the same reason.
            return 0;
        case 3:
            placeCharacters();
            break;
        case 4:
            // LoadStep stays at 4 until the last page is done.
            if (!turnPage(SetupScenesPage)) return 0;
            break;
        case 5:
            Main::registerTerrainMaps();
            break;
        case 6:
            Main::registerObjectShapes();
            break;
        case 7:
            enterStartScene();
            return 0;
        case 8:
            InitCostumes();
            break;
        case 9:
            InitInventoryBoxes();
            break;
        case 10:
            InitItemsPass1();
            break;
        case 11:
            initItemsChunk();
            return 0;
        case 12:
            if (InitItemsPass3() == -2) return -2;
            break;
        case 13:
            initInterface();
            break;
    }
    nextStep();
    return 0;
}

void Engine::BuildScenesPage() {
    forScenesOfPage([](Scene& scene) {
        // The return leaves only the lambda, so the loop still visits the page's other scenes;
        // this test makes them do nothing after an error.
        if (BuildError) return;
        if (const Main::Operation build = Main::roomScript(scene.Name))
            build();
        else
            Main::Log("FATAL ERROR: La escena: " + scene.Name + " no tiene quien construya sus items");
        // The room's script may just have set the error. A room without a script is only logged,
        // and loading goes on.
        if (BuildError) return StopEngine();
        scene.enableFlaggedMouse();
    });
}

void Engine::InitItemsInitialState() {
    for (Scene* scene : Scenes) {
        for (Item* item : scene->Items) {
            const Clip* picture = item->mc ? item->mc->find("mcGraph") : nullptr;
            // Without a picture an item gets neither a first frame nor mouse listeners here.
            if (!picture) continue;
            // A character's frame is read from its whole clip, that of other items from the
            // picture inside.
            item->InitialFrame = (item->IsCharacter ? item->mc.get() : picture)->frame();
            if (!item->MouseRemoved) item->AddMouseListeners(false);
        }
        scene->collectProcessItems();
    }
}

void Engine::CollectEventScenes() {
    for (Scene* scene : Scenes)
        if (!scene->EventTasks.empty()) EventScenes.add(scene);
}

void Engine::SetupScenesPage() {
    forScenesOfPage([](Scene& scene) {
        // A fine grid has cells of 4 by 3, the usual one of 7 by 5.
        scene.CellWidth = scene.FineGrid ? 4 : 7;
        scene.CellHeight = scene.FineGrid ? 3 : 5;
        scene.collectSortCharacters();
        for (const Item* item : scene.Items) {
            // The first character whose clip bears the start name is put in charge of this scene;
            // the return then ends the search here, and other scenes are searched in their turn.
            if (!item->IsCharacter || item->mc->name() != StartCharacterMovieName) continue;
            return scene.ChangeCharacter(item->ID, true, false);
        }
    });
}

void Engine::AddTerrainMap(std::string_view sceneId, WalkRunList walk, WalkRunList ground) {
    Scene* scene = FindScene(sceneId);
    if (!scene) return;
    // Both lists are moved into the scene, not copied. For an unknown scene they are dropped
    // without a message.
    scene->TerrainData = std::move(walk);
    scene->WalkRuns = std::move(ground);
}

void Engine::AddItemBaseCache(std::string_view itemId, std::string_view shape) {
    // A shape for an unknown item is passed over in silence.
    if (Item* item = FindItem(itemId)) item->LoadBaseCache(shape);
}
