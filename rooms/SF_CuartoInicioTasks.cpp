/*
 * Builds the first hall directly from engine items, friends and tasks. A friend is one flow on an
 * item, and the last argument of AddTask names the task to wait for, so a flow is a tree of names
 * in which tasks with the same predecessor start together. The long opening flow is spread over
 * four functions that hook into each other by those names, and its talks name dialogue blocks
 * added at the very end. All of these are plain strings, so renaming one means changing every
 * place that waits for it.
 */
#include "app/Configuration.h"
#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/model/Friend.h"
#include "engine/model/Item.h"
#include "engine/model/Scene.h"
#include "engine/model/SortRule.h"
#include "engine/model/Task.h"
#include "engine/ui/BlockAdmin.h"
#include "rooms/Rooms.h"
#include "rooms/Texts.h"

// The first hall: the villain's greeting, a plunger, and the ways to three rooms.

namespace {

Item* createThing(std::string_view clip, std::string_view name) {
    Item* item = Engine::CreateItem(clip, name, "W", "");
    item->AddTranslation("");
    return item;
}

// What the hero has when a new game starts here
void startKit() {
    // The gifts and the walk all hang on the same NOP, so none waits for another. MAPA and MAZO
    // are made in other rooms and are added here by name.
    Friend* flow = Engine::CreateItem("", SCENE_ITEM, "S")->AddFriend(SCENE_ITEM);
    flow->AddTask(NOP, NOP, "", "", START);
    flow->AddTask("GANA_MAPA", INVENTORY, ITEM, ADD, NOP)->ItemName = "MAPA";
    flow->AddTask("GANA_MAZO", INVENTORY, ITEM, ADD, NOP)->ItemName = "MAZO";
    flow->AddTask("SIN_VISIBILIDAD", VISIBILITY, DISABLED, "", NOP);
    flow->AddTask("GUIA_AL_FRENTE", MOVIE, BRING_TO_FRONT, "", NOP)->MovieName = "mcGuiaPrueba";
    Task* walk = flow->AddTask("CAMINAR", WALK, MOVIE, "", NOP);
    walk->MovieName = "mcGuiaStart";
    walk->Position = RIGHT;
}

// The task bears the name of the block it opens, so later tasks wait for the talk under that name,
// as the television does with SALUDO_SNOUTIX_1.
Task* talk(Friend* flow, std::string_view block, std::string_view after) {
    Task* task = flow->AddTask(block, TALK, "", block, after);
    task->DialogLocked = true;
    task->UseVoice = false;
    task->ClickSkips = true;
    task->PostDelay = 5;
    return task;
}

// Only a played label is waited for, since a stopped one is a still pose without an end. A pose
// that should last needs a PostDelay from the caller, like the 10 before the zoom.
Task* villain(Friend* flow, std::string_view name, std::string_view subtype, std::string_view label,
              std::string_view after) {
    Task* task = flow->AddTask(name, ITEM, subtype, "", after);
    task->ItemName = "SNOUTIX";
    task->Label = label;
    if (subtype == PLAY_LABEL) task->WaitMode = WAIT;
    return task;
}

Task* screen(Friend* flow, std::string_view name, std::string_view subtype, const Value& value,
             std::string_view after) {
    Task* task = flow->AddTask(name, MOVIE, subtype, value, after);
    task->MovieName = "mcGallinaScreen";
    return task;
}

// Zooming in and going back both take these 30 frames. The picture's own PostDelay of 30 comes in
// between.
Task* zoom(Friend* flow, std::string_view name, std::string_view subtype, std::string_view after) {
    Task* task = flow->AddTask(name, ZOOM, subtype, "", after);
    task->MovieName = "mcZoom";
    task->ZoomFrames = 30;
    return task;
}

// Everything up to the inventory hangs on INICIO and prepares the hero while the scene changes.
// ESPERA hangs on the change itself and adds a pause, and the greeting starts from there. The
// frightened face locked here is not freed until the farewell.
void arrival(Friend* flow) {
    flow->AddTask("INICIO", NOP, "", "", START);
    flow->AddTask("A_CUARTO_INICIO", SCENE, GOTO_SCENE, "CUARTO_INICIO", "INICIO")->Fade = false;
    flow->AddTask("ACTIVA_TOBAL", CHARACTER, ACTIVATE, "mcTobal", "INICIO");
    Task* scene = flow->AddTask("TOBAL_A_ESCENA", CHARACTER, SET_SCENE, "", "INICIO");
    scene->CharacterMovieName = "mcTobal";
    scene->SceneName = "CUARTO_INICIO";
    Task* move = flow->AddTask("MUEVE_TOBAL_START", MOVE, ITEM, "", "INICIO");
    move->ItemName = CURRENT_CHARACTER;
    move->MoveMode = DIRECT;
    move->TargetMovieName = "mcGuiaStart";
    flow->AddTask("EXPRESION_ASUSTADO", EXPRESSION, LOCK, "Asustado", "INICIO")->CharacterName =
        CURRENT_CHARACTER;
    flow->AddTask("ORIENTA_LEFT", ORIENTATION, "", LEFT, "INICIO");
    flow->AddTask("MUESTRA_INVENTARIO", INVENTORY, VISIBLE, true, "INICIO");
    flow->AddTask("ESPERA", NOP, "", "", "A_CUARTO_INICIO")->PostDelay = 6;
}

void greeting(Friend* flow) {
    flow->AddTask("CALLA_FONDO", SOUND, STOP, "", "ESPERA")->SoundName = "fondo_celda";
    villain(flow, "SNOUTIX_GPLAY_APARECE", PLAY_LABEL, "Aparece", "ESPERA");
    villain(flow, "SNOUTIX_GSTOP_SNOUTIX", STOP_LABEL, "Snoutix", "SNOUTIX_GPLAY_APARECE");
    Task* music = flow->AddTask("MUSICA_SNOUTIX", SCENE, CHANGE_SCENE_SOUND, "", "SNOUTIX_GPLAY_APARECE");
    music->SoundName = "snoutix_music";
    music->StartScene = music->SoundFlag = true;
    music->PostDelay = 8;
    talk(flow, "SALUDO_SNOUTIX_1", "MUSICA_SNOUTIX");
}

// The picture is shown and brought to the front together, but only the second task carries the
// delay, and hiding waits for that one. Hung on MUESTRA_GALLINA, it would vanish without its
// pause. The inventory stays away until the zoom is reset, and farewell continues from the last
// pose.
void television(Friend* flow) {
    villain(flow, "SNOUTIX_GSTOP_GALLINA", STOP_LABEL, "Gallina", "SALUDO_SNOUTIX_1")->PostDelay = 10;
    flow->AddTask("OCULTA_INVENTARIO", INVENTORY, VISIBLE, false, "SNOUTIX_GSTOP_GALLINA");
    zoom(flow, "ZOOM_GALLINA", TWEEN, "SNOUTIX_GSTOP_GALLINA");
    screen(flow, "MUESTRA_GALLINA", VISIBLE, true, "ZOOM_GALLINA");
    screen(flow, "GALLINA_AL_FRENTE", BRING_TO_FRONT, "", "ZOOM_GALLINA")->PostDelay = 30;
    screen(flow, "OCULTA_GALLINA", VISIBLE, false, "GALLINA_AL_FRENTE");
    zoom(flow, "ZOOM_RESET", TWEEN_RESET, "OCULTA_GALLINA");
    villain(flow, "SNOUTIX_GSTOP_SNOUTIX_2", STOP_LABEL, "Snoutix", "ZOOM_RESET");
    flow->AddTask("MUESTRA_INVENTARIO_2", INVENTORY, VISIBLE, true, "SNOUTIX_GSTOP_SNOUTIX_2");
}

// The panel cannot be clicked away, and both the freed face and the last step wait for it. That
// step starts the flow SKIP_INTRO on an item of the bedroom, so the introduction continues there.
void farewell(Friend* flow) {
    talk(flow, "DIALOGO_SNOUTIX_1", "SNOUTIX_GSTOP_SNOUTIX_2");
    villain(flow, "SNOUTIX_GPLAY_APARECE_2", PLAY_LABEL, "Aparece", "DIALOGO_SNOUTIX_1");
    villain(flow, "SNOUTIX_GSTOP_NORMAL", STOP_LABEL, "Normal", "SNOUTIX_GPLAY_APARECE_2")->PostDelay = 7;
    flow->AddTask("ORIENTA_FRONT", ORIENTATION, "", FRONT, "SNOUTIX_GSTOP_NORMAL");
    Task* panel = flow->AddTask("PIDE_AYUDA", PANEL, 0, textOf("inicio.ayuda")[0], "SNOUTIX_GSTOP_NORMAL");
    translate(panel, "inicio.ayuda");
    panel->PanelMargin = 60;
    panel->DeltaX = panel->DeltaY = 20;
    panel->ClickSkips = false;
    flow->AddTask("LIBERA_EXPRESION", EXPRESSION, UNLOCK, "", "PIDE_AYUDA")->CharacterName =
        CURRENT_CHARACTER;
    Task* next = flow->AddTask("SALTA_INTRO", DELAY, "", "0", "PIDE_AYUDA");
    next->ItemName = "DELAY_CUARTO_DORMITORIO";
    next->FriendToLunch = "SKIP_INTRO";
}

void villainIntroduction() {
    Friend* flow = Engine::CreateItem("", "DELAY_CUARTO_INICIO", "D")->AddFriend("DELAY_CUARTO_INICIO_INTRO");
    arrival(flow);
    greeting(flow);
    television(flow);
    farewell(flow);
}

// A click makes the hero walk over and crouch, and the thing, its caption and his turn to the
// right all follow the crouch. With NO_WAIT, the delay of 10 is what gives the crouch time to be
// seen. The rope uses up SOGA, but the plunger stays the same item, CHUPON, with another picture
// and caption; the flag records the change.
void plunger() {
    Item* item = createThing("mcChupon", "CHUPON");

    Friend* flow = item->AddFriend(MOUSE);
    flow->AddTask("CAMINAR", WALK, CLICKED_ITEM, "", START)->Position = RIGHT;
    Task* crouch = flow->AddTask("AGACHA_PERFIL", ITEM, STOP_LABEL, "", "CAMINAR");
    crouch->ItemName = CURRENT_CHARACTER;
    crouch->Label = "AgachaPerfil";
    crouch->WaitMode = NO_WAIT;
    crouch->PostDelay = 10;
    flow->AddTask("GANA_CHUPON", INVENTORY_LABEL, ITEM, ADD, "AGACHA_PERFIL")->ItemName = "CHUPON";
    Task* caption =
        flow->AddTask("CAMBIA_INFO", ITEM, DESCRIPTION, textOf("inicio.chupon")[0], "AGACHA_PERFIL");
    translate(caption, "inicio.chupon")->ItemName = "CHUPON";
    flow->AddTask("CHAR_RIGHT", ORIENTATION, "", RIGHT, "AGACHA_PERFIL");

    // Only while it is held: the rope is dropped on its box.
    flow = item->AddFriend("SOGA");
    flow->AddTask(NOP, NOP, "", "", START_INV);
    flow->AddTask("PIERDE_SOGA", INVENTORY, ITEM, REMOVE, NOP)->ItemName = "SOGA";
    flow->AddTask("CHUPON_CUERDA", ITEM, GRAPH_LABEL, "Cuerda", NOP)->ItemName = "CHUPON";
    caption = flow->AddTask("CAMBIA_INFO", ITEM, DESCRIPTION, textOf("inicio.chupon_soga")[0], NOP);
    translate(caption, "inicio.chupon_soga")->ItemName = "CHUPON";
    flow->AddTask("ADD_PUSE_CUERDA_CHUPON", FLAG, ADD, "PUSE_CUERDA_CHUPON", NOP);
}

struct Exit {
    std::string_view item, clip, facing, to, entry;
    int marks = 1;  // on the map
};

// Example: the right arrow has marks = 2, so SHOW_MAP_CUARTO_ZUZI is added twice. Then
// A_CUARTO_ZUZI puts the hero at the left arrow of the next room, still facing right. The copy in
// a std::string is needed to join the names with +.
void addExit(const Exit& exit) {
    Friend* flow = createThing(exit.clip, exit.item)->AddFriend(MOUSE);
    const std::string to(exit.to);
    flow->AddTask("CAMINAR", WALK, CLICKED_ITEM, "", START)->Position = exit.facing;
    for (int i = 0; i < exit.marks; ++i) flow->AddTask("SHOW_MAP_" + to, MAP, SHOW, to, "CAMINAR");
    Task* change = flow->AddTask("A_" + to, SCENE, GOTO_SCENE, to, "CAMINAR");
    change->Fade = false;
    change->Position = exit.facing;
    change->MovieName = exit.entry;
}

// Filled by position, so a line with its own face must also give its text. The frightened face is
// the default for both speakers.
struct Line {
    std::string_view name, speaker, next;
    std::string_view text = {};  // empty: the option just chosen
    std::string_view face = "Asustado", faceAfter = "Asustado";
};

// The block has to be translated before it is moved into DialogAdmin, because the local pointer is
// empty afterwards. The returned pointer lets the caller still set margins or EndsDialog.
Block* say(const Line& line) {
    auto block = std::make_unique<Block>(line.name, line.speaker, line.next, "B", line.face, line.faceAfter);
    if (!line.text.empty()) {
        block->Text = textOf(line.text)[0];
        translate(block.get(), line.text);
    }
    return Engine::DialogAdmin->AddBlock(std::move(block));
}

// Each option leads to the block in the second half of its pair. The first pair is written out
// because the type of the list is deduced from it.
void choice() {
    Block* page =
        Engine::DialogAdmin->AddBlock(std::make_unique<Block>("DECISION_INTRO_SNOUTIX", "", "", "O"));
    for (const auto& [text, next] : {std::pair{"inicio.opcion_1", "OPCION_1"},
                                     {"inicio.opcion_2", "OPCION_2"},
                                     {"inicio.opcion_3", "OPCION_3"}})
        translate(page->AddOptionBlock(textOf(text)[0], next), text);
}

// Two talks, each a chain in which a line names the next. After the greeting, options 1 and 2 get
// one answer and go on to LAST_OPTION. Only option 3 runs through to OPCION_3_9, which sets
// EndsDialog, and the television waits for that end. The second talk begins at DIALOGO_SNOUTIX_1
// and ends in the same way at its third line.
void InitDialogsInicio() {
    constexpr std::string_view hero = CURRENT_CHARACTER_ALIAS, doll = "SNOUTIX";
    say({"SALUDO_SNOUTIX_1", doll, "DECISION_INTRO_SNOUTIX", "inicio.saludo"});
    choice();
    say({"OPCION_1", hero, "OPCION_1_2"});
    say({"OPCION_1_2", doll, "LAST_OPTION", "inicio.no_es_broma"});
    Block* bet = say({"OPCION_2", hero, "OPCION_2_2"});
    bet->PanelMargin = 120;
    bet->DeltaX = -10;
    bet->DeltaY = 60;
    say({"OPCION_2_2", doll, "LAST_OPTION", "inicio.apuesta_corbatin", "Asombrado"});
    say({"OPCION_3", hero, "OPCION_3_2"});
    say({"OPCION_3_2", doll, "OPCION_3_3", "inicio.soy_snoutix"});
    say({"OPCION_3_3", doll, "OPCION_3_4", "inicio.te_he_visto"});
    say({"OPCION_3_4", doll, "OPCION_3_5", "inicio.miedo_de_verdad"});
    say({"OPCION_3_5", doll, "OPCION_3_6", "inicio.laberinto"});
    say({"OPCION_3_6", hero, "OPCION_3_7", "inicio.no_jugare", "Normal", "Normal"})->PanelMargin = 150;
    say({"OPCION_3_7", doll, "OPCION_3_8", "inicio.apuesto_mascota"});
    say({"OPCION_3_8", hero, "OPCION_3_9", "inicio.rala"});
    say({"OPCION_3_9", doll, "", "inicio.mira_pantalla"})->EndsDialog = true;
    say({"DIALOGO_SNOUTIX_1", hero, "DIALOGO_SNOUTIX_1_2", "inicio.sueltala"});
    say({"DIALOGO_SNOUTIX_1_2", doll, "DIALOGO_SNOUTIX_1_3", "inicio.te_espera"});
    say({"DIALOGO_SNOUTIX_1_3", doll, "", "inicio.elige"})->EndsDialog = true;
}

}  // namespace

// The scene has to be made current first, since CreateItem is not told which one it works on.
void SF_CuartoInicioTasks() {
    Scene* scene = Engine::curScene = Engine::FindScene("CUARTO_INICIO");
    startKit();
    villainIntroduction();
    Engine::CreateItem("", "InventoryCuartoInicio", "I");
    Engine::CreateItem("", "MouseCuartoInicio", "M");
    Engine::CreateItem("mcWalkRange", "TerrenoCuartoInicio", "T")
        ->AddFriend(MOUSE)
        ->AddTask("CAMINAR", WALK, MOUSE, "", START);
    Engine::CreateItem("mcTobal", "TOBAL_CUARTO_INICIO", "W")->AddFriend(MOUSE);
    Item* snoutix = createThing("mcSnoutix", "SNOUTIX");
    snoutix->PanelAligment = "MID;LEFT";
    // He speaks and moves only through the flows, so clicks on him are not wanted.
    snoutix->RemoveMouseListeners();
    plunger();
    Item* link = createThing("mcBotonTobalInicio", "BOTON_TOBAL_INICIO");
    link->AlwaysForward = true;
    link->AddFriend(MOUSE)->AddTask("LINK_TOBAL", LINK_YOUTUBE, URL, configuration::heroPage, START);
    // Each exit enters the next room at the arrow opposite to the one taken: right leads in at the
    // left arrow, up at the lower one.
    addExit({"FLECHA_DERECHA_CUARTO_INICIO", "mcFlechaDerecha", RIGHT, "CUARTO_ZUZI",
             "mcFlechaIzquierda.mcTarget", 2});
    addExit({"FLECHA_ARRIBA_CUARTO_INICIO", "mcFlechaArriba", BACK, "CUARTO_PREVIO_YANDERE",
             "mcFlechaAbajo.mcTarget"});
    addExit({"FLECHA_ABAJO_CUARTO_INICIO", "mcFlechaAbajo", FRONT, "CUARTO_PAPA", "mcFlechaArriba.mcTarget"});

    // The ways open once the villain has gone.
    for (const std::string_view name :
         {"mcFlechaDerecha", "mcFlechaAbajo", "mcFlechaArriba", "mcGuiaStart", "mcGallinaScreen", "mcZoom"})
        if (Clip* clip = scene->Movie->child(name)) clip->setVisible(false);
    SortRule* rule = scene->AddSortRule("RULE_FLECHA_DERECHA_CUARTO_INICIO");
    rule->AddItem("FLECHA_DERECHA_CUARTO_INICIO");
    rule->AddItem("SNOUTIX");
    scene->AddSortRule("RULE_FLECHA_DERECHA_CUARTO_INICIO")->AddItem("FLECHA_DERECHA_CUARTO_INICIO");
    // The blocks can come last because the talks made earlier only hold their names.
    InitDialogsInicio();
}
