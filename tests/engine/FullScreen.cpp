/*
 * Builds a synthetic movie with one room, the inventory, the dialogue window, menus and pop-ups,
 * then drives the engine through its own loading to a running game. The constructor only describes
 * clips; `begin` starts the world, installs the hooks for scenes, room script and characters, and
 * then calls InitEngine. The room hook leads to `buildRoom`, which fills the item pointers and
 * calls the test's `script` last. The pointer helpers and `run` act on the room made that way, so
 * they come after `begin`.
 */
#include "tests/engine/FullScreen.h"

FullScreen::FullScreen() {
    letters("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789 .,?!");
    person("Person");
    carried("Thing");
    room("mcCuartoUno")
        .child("Thing", "mcCubo", {.x = 200, .y = 450})
        .child("Thing", "mcCuerda", {.x = 300, .y = 450})
        .child("Person", "mcTobal", {.x = 400, .y = 400})
        .child("Person", "mcAna", {.x = 600, .y = 400});
    clip("Empty");
    for (const char* name : {"mcMain", "mcMain2", "mcGameLoader"}) main().child("Empty", name);
    addInventory();
    addDialogueWindow();
    addMenuAndPopUps();
}

void FullScreen::begin() {
    start();
    for (const char* name : {"mcScreen", "mcScreen2", "mcSkipIntroText"})
        root->child(name)->setVisible(false);
    // The hooks are in place before InitEngine. They capture this object, so it has to outlive the
    // loading.
    Main::registerScenes = [this] { Engine::CreateScene("CUARTO_UNO", root->child("mcCuartoUno"), ""); };
    // The room's id is ignored, as there is only one room. What is returned is an operation that
    // builds the room when it is called, not the finished room.
    Main::roomScript = [this](std::string_view) -> Main::Operation { return [this] { buildRoom(); }; };
    Main::setupMovieCharacters = [] {
        for (const char* name : {"mcTobal", "mcAna"})
            Engine::FindMovieCharacter(name)->StartScene = "CUARTO_UNO";
        Engine::FindMovieCharacter("mcTobal")->StartCharacter = true;
    };
    Engine::InitLanguages();
    Engine::InitEngine();
    // Gives up after 200 frames without reporting it, so a game that never gets to run shows up
    // only in the test's own expectations.
    for (int frame = 0; Engine::GameState != Engine::STATE_RUNNING && frame < 200; ++frame) frames(1);
    frames(1);
}

// Leaves the button down, so a test can drag before it releases; `tap` adds the release.
void FullScreen::press(double x, double y) {
    stage->pointerMoved({x, y});
    stage->pointerPressed();
}

void FullScreen::tap(double x, double y) {
    press(x, y);
    stage->pointerReleased();
}

void FullScreen::waitUntilFree() {
    // The limit keeps a friend that never ends from hanging the test. After 2000 frames this
    // returns even though the friend still runs.
    for (int frame = 0; Engine::curFlowFriend && frame < 2000; ++frame) frames(1);
}

Task* FullScreen::friendOf(Item* item, std::string_view trigger, std::string_view type,
                           std::string_view subtype) {
    return item->AddFriend(trigger)->AddTask("T", type, subtype, "", START);
}

// The friend hangs on the `scripts` item, which exists only once the room is built. Its name ends
// in the current number of friends: with 12 of them it is PRUEBA12. `set` is called before
// InitTasks, so the task starts with its extra fields filled in.
Task* FullScreen::run(std::string_view type, const Value& subtype, const Value& value,
                      const std::function<void(Task&)>& set) const {
    Friend* flow = scripts->AddFriend("PRUEBA" + std::to_string(Engine::Friends.count()));
    Task* task = flow->AddTask("T", type, subtype, value, START);
    if (set) set(*task);
    Engine::InitTasks(flow);
    return task;
}

// The area becomes a child of the item's clip, so `own` is measured from that clip's origin. Width
// and height go in as scales, as with the other marker boxes here: 50 wide is a scaleX of 50.
void FullScreen::giveDropArea(const Item* item, Rect own) const {
    const ClipRef area = stage->create("MarkerBox");
    area->setName("mcDrag");
    area->setPosition(own.x, own.y);
    area->setScaleX(own.width);
    area->setScaleY(own.height);
    item->mc->addChild(area);
}

// Gives an empty text for a hidden pop-up, whatever was last written in it.
std::string FullScreen::shownText(std::string_view popUp) const {
    const ::Clip* clip = root->child(popUp);
    return clip->visible() ? clip->child("txtPopUp")->text() : "";
}

void FullScreen::buildRoom() {
    // The room becomes current before its items are made, and the test's script comes last, when
    // all the item pointers are set.
    Engine::curScene = Engine::FindScene("CUARTO_UNO");
    Engine::CreateItem(nullptr, "RATON", "M");
    Engine::CreateItem(nullptr, "INVENTARIO", "I");
    scripts = Engine::CreateItem(nullptr, "DELAY_CUARTO_UNO", "D");
    floor = Engine::CreateItem("mcWalkRange", "PISO", "T");
    friendOf(floor, MOUSE, WALK, MOUSE);
    tobal = Engine::CreateItem("mcTobal", "TOBAL", "W");
    ana = Engine::CreateItem("mcAna", "ANA", "W", "Ana");
    bucket = Engine::CreateItem("mcCubo", "CUBO", "W", "Un cubo");
    rope = Engine::CreateItem("mcCuerda", "CUERDA", "W", "Una cuerda");
    script();
}

// Frame 1 is the look in the scene, frame 2 the look in the inventory. The picture spans y -40 to
// 0 and stands on its origin; the key on frame 2 moves it down by 20, to -20 to 20, so it is
// centred. The drag area likewise goes from -45 to 5 to -25 to 25.
void FullScreen::carried(const std::string& className) {
    clip(className + "Graph").box({-20, -40, 40, 40});
    clip(className, 2)
        .label("Escenary", 1)
        .label("Inventory", 2)
        .mark(1, "rest")
        .child(className + "Graph", "mcGraph")
        .key(2, {.y = 20})
        .child("MarkerBox", "mcDrag", {.x = -25, .y = -45, .scaleX = 50, .scaleY = 50})
        .key(2, {.x = -25, .y = -25, .scaleX = 50, .scaleY = 50})
        .child("MarkerBox", "mcBase", {.x = -20, .y = -5, .scaleX = 40, .scaleY = 10}, 1, 1);
}

void FullScreen::addInventory() {
    clip("Plate").box({0, 0, 58, 54});
    clip("Words").text({.width = 100, .height = 20, .text = ""});
    clip("BoxArea").child("MarkerBox", "mcBorder", {.x = -25, .y = -25, .scaleX = 50, .scaleY = 50});
    clip("Box")
        .child("Plate", "mcFondo")
        .child("BoxArea", "mcShowBox", {.x = 29, .y = 27})
        .child("BoxArea", "mcDragBox", {.x = 29, .y = 27})
        .child("Plate", "mcBorde")
        .child("Words", "txtCounter");
    clip("Bar").box({0, 478, 800, 122});
    main().child("Bar", "mcFondoInventario");
    // Two rows of 13, with 60 from one box to the next. mcBox13 (i = 12) is at x 725, and mcBox14
    // starts the second row at x 5, y 541. The middle of the first box is (5 + 29, 483 + 27) =
    // (34, 510), on which `box` in the header relies.
    for (int i = 0; i < 26; ++i)
        main().child("Box", "mcBox" + std::to_string(i + 1),
                     {.x = float(5 + 60 * (i % 13)), .y = float(i < 13 ? 483 : 541)});
    main().child("MarkerBox", "mcGlobalDrag", {.scaleX = 2, .scaleY = 2});
}

void FullScreen::addDialogueWindow() {
    clip("Option", 5).child("Words", "txtOpcion");
    clip("OptionButton").box({0, 0, 740, 30});
    MovieBuilder::Clip& window = clip("Window").box({0, 478, 800, 122});
    for (int i = 1; i <= 3; ++i) {
        const std::string name = "mcOption" + std::to_string(i);
        // The options lie at y 485, 520 and 555. A button is 30 high, so 5 stay free between two
        // of them and the last ends at 585, inside the window.
        window.child("Option", name, {.y = float(450 + 35 * i)})
            .child("OptionButton", name + "Button", {.y = float(450 + 35 * i)});
    }
    window.child("Plate", "btnQuitDialogSpanish", {.x = 742, .y = 480});
    window.child("Plate", "btnQuitDialogEnglish", {.x = 742, .y = 480});
    main().child("Window", "mcDialogWindow");
}

void FullScreen::addMenuAndPopUps() {
    clip("MenuRow").child("Plate", "mcFondo", {.scaleY = 0.4f}).child("Words", "txtOpcion", {.x = 8});
    MovieBuilder::Clip& menu = clip("Menu").child("Plate", "mcFondo");
    // Rows begin at y 0, 30, 60 and 90. The plate behind each is 54 * 0.4 = 21.6 high and so
    // doesn't reach the next row.
    for (int i = 1; i <= 4; ++i)
        menu.child("MenuRow", "mcOpcion" + std::to_string(i), {.y = float(30 * i - 30)});
    menu.child("MarkerBox", "mcTarget", {.x = 10, .y = 20});
    clip("PopUp").child("MarkerBox", "mcBarFondo2").child("Words", "txtPopUp", {.x = 10, .y = 10});
    clip("ScreenGraph", 3).label("Uno", 2).label("Dos", 3).box({100, 100, 600, 300}).mark(1, "rest");
    main().child("Menu", "mcMenuInv").child("ScreenGraph", "mcScreen").child("ScreenGraph", "mcScreen2");
    main().child("Plate", "mcSkipIntroText", {.x = 700}).child("PopUp", "mcPopUp2").child("PopUp", "mcPopUp");
}
