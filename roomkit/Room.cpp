#include "roomkit/Room.h"

#include <memory>

#include "engine/depth/SortRule.h"
#include "engine/flow/Friend.h"
#include "engine/state/Clips.h"
#include "engine/state/Configuration.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "roomkit/Slips.h"
#include "roomkit/Texts.h"

namespace {

struct Way {
    std::string_view facing, item, clip;
    std::string_view entry;  // of the next room: the arrow opposite
};

// Who leaves to the RIGHT comes in at the left arrow of the next room, so each entry names the
// opposite clip.
constexpr Way ways[] = {
    {RIGHT, "FLECHA_DERECHA_", "mcFlechaDerecha", "mcFlechaIzquierda.mcTarget"},
    {LEFT, "FLECHA_IZQUIERDA_", "mcFlechaIzquierda", "mcFlechaDerecha.mcTarget"},
    {BACK, "FLECHA_ARRIBA_", "mcFlechaArriba", "mcFlechaAbajo.mcTarget"},
    {FRONT, "FLECHA_ABAJO_", "mcFlechaAbajo", "mcFlechaArriba.mcTarget"},
};

const Way& wayOf(std::string_view facing) {
    for (const Way& way : ways)
        if (way.facing == facing) return way;
    // An unknown facing is reported and then treated as RIGHT, so callers get a valid reference in
    // any case.
    Slips::add(std::string(facing) + ": an exit leads RIGHT, LEFT, BACK or FRONT");
    return ways[0];
}

// Crouching and reaching, as flows call it
std::string_view nameOfReach(std::string_view label) {
    if (label == "AgachaPerfil") return "AGACHA_PERFIL";
    if (label == "AgachaEspalda") return "AGACHA_ESPALDA";
    if (label == "EstiraManoPerfil") return "ESTIRA_PERFIL";
    if (label == "EstiraManoEspalda") return "ESTIRA_ESPALDA";
    Slips::add(std::string(label) + ": nobody picks things up like this");
    return label;
}

// THEN waits for the task above. ALSO copies what that task waits for, both lists, so the two
// start together instead of in turn. Anything else is a list of names: "A;B" adds two parents, or
// two finish parents if any is set.
void addParents(Task& task, const WaitsFor& waitsFor, const Task* above) {
    if (waitsFor.names == THEN) return task.AddParent(above->ID);
    if (waitsFor.names == ALSO) {
        for (const std::string& name : above->ParentNames) task.AddParent(name);
        for (const std::string& name : above->FinishParentNames) task.AddFinishParent(name);
        return;
    }
    for (const std::string& name : Engine::Split(waitsFor.names, ";"))
        waitsFor.any ? task.AddFinishParent(name) : task.AddParent(name);
}

Task* addTask(Friend& flow, const TaskLine& line) {
    const std::string_view names = line.waitsFor.names;
    const bool starts = names == START || names == START_INV;
    // Has to be read before AddTask(), after which the last task of the flow would be the new one
    // itself.
    const Task* above = flow.Tasks.empty() ? nullptr : flow.Tasks.back();
    if (!above && (names == THEN || names == ALSO))
        Slips::add((flow.Item ? flow.Item->ID : flow.Name) + " / " + std::string(line.name) +
                   ": there is no task above");
    const Deed& does = line.does;
    Task* task = flow.AddTask(line.name, does.type, does.subtype, does.value, starts ? names : "");
    // Start words have already gone into AddTask(), and a CALLED task gets no parents. THEN or
    // ALSO without a task above has been reported and is skipped here, since addParents() would
    // follow a null pointer.
    if (!starts && names != CALLED && (above || (names != THEN && names != ALSO)))
        addParents(*task, line.waitsFor, above);
    does.applyTo(*task);
    return task;
}

}  // namespace

Room::Room(std::string_view sceneId)
    : id_(sceneId), suffix_(Engine::CamelCase(sceneId)), scene_(Engine::FindScene(sceneId)) {
    if (!scene_) {
        Slips::add(id_ + ": there is no such scene");
        scene_ = Engine::curScene;
    }
    // Set before anything is created, as Engine::CreateItem() isn't told the scene. With an
    // unknown id the scene that was current stays so and receives the items.
    Engine::curScene = scene_;
}

void Room::startKit(Flow tasks) {
    thing_ = Engine::CreateItem("", SCENE_ITEM, "S");
    flow(SCENE_ITEM, tasks);
}

void Room::sequences() { thing_ = Engine::CreateItem("", "DELAY_" + id_, "D"); }

void Room::ground() { ground({{"CAMINAR", START, Deed(WALK, MOUSE)}}); }

// The terrain is made last, so that thing_ is the ground when onClick() attaches the tasks. Things
// with flows of their own come after this call; flow() points to it when a trigger is refused.
void Room::ground(Flow tasks) {
    Engine::CreateItem("", "Inventory" + suffix_, "I");
    Engine::CreateItem("", "Mouse" + suffix_, "M");
    make("mcWalkRange", "Terreno" + suffix_, "T");
    onClick(tasks);
}

Item* Room::hero() { return person("TOBAL_" + id_, "mcTobal"); }

Item* Room::thing(std::string_view item, std::string_view clip, std::string_view caption) {
    make(clip, item, "W", caption.empty() ? "" : textOf(caption)[0]);
    if (!caption.empty()) translate(thing_, caption);
    return thing_;
}

void Room::make(std::string_view clip, std::string_view item, std::string_view kind, std::string_view text) {
    thing_ = Engine::CreateItem(clip, item, kind, text);
    // A refused thing is reported and tried again without its clip; callers such as scenery() use
    // the result straight away.
    if (thing_) return;
    Slips::add(std::string(item) + ": another thing has its name, or the clip " + std::string(clip));
    thing_ = Engine::CreateItem(nullptr, item, kind, text);
}

Item* Room::scenery(std::string_view item, std::string_view clip, std::string_view caption) {
    thing(item, clip, caption)->RemoveMouseListeners();
    return thing_;
}

Item* Room::person(std::string_view item, std::string_view clip) {
    thing(item, clip);
    onClick();
    return thing_;
}

Item* Room::linkButton(std::string_view item, std::string_view clip) {
    // Without a configured page the button is hidden, though its flow is still added.
    const std::string_view page = configuration::links.hero;
    ::show(thing(item, clip)->mc, !page.empty());
    onClick({{"LINK_TOBAL", START, Deed(LINK_YOUTUBE, URL, page)}});
    return thing_;
}

Item* Room::arrow(std::string_view facing) {
    const Way& way = wayOf(facing);
    return thing(std::string(way.item) + id_, way.clip);
}

void Room::exit(std::string_view facing, std::string_view scene, const Entry& entry) {
    const std::string to(scene);
    // Normally the hero keeps his direction: exit(RIGHT, ...) has him enter at
    // mcFlechaIzquierda.mcTarget. A facing in entry replaces it and, through wayOf(), also picks
    // the arrow where he comes in.
    const std::string_view entersFacing = entry.facing.empty() ? facing : entry.facing;
    arrow(facing);
    Friend* leave = flow(MOUSE, {{"CAMINAR", START, walkToClicked(facing)}});
    // Map mark and room change both wait for CAMINAR by name, so neither waits for the other, and
    // the second works the same whether or not the first is there.
    if (entry.onMap) addTask(*leave, {"SHOW_MAP_" + to, "CAMINAR", markOnMap(to)});
    addTask(*leave, {"A_" + to, "CAMINAR", enter(to, entersFacing, wayOf(entersFacing).entry)});
}

void Room::exitIntoIntro(std::string_view facing, std::string_view scene) {
    const std::string showOnMap = "SHOW_MAP_" + std::string(scene);
    arrow(facing);
    onClick({
        {"CAMINAR", START, walkToClicked(facing)},
        {showOnMap, THEN, markOnMap(scene)},
        {"DELAY_INTRO", ALSO, queueIntro(scene)},
    });
}

Friend* Room::flow(std::string_view trigger, Flow tasks) {
    flow_ = thing_->AddFriend(trigger);
    if (!flow_) {
        Slips::add(thing_->ID + ": room.ground() has to stand above it");
        // A flow under NOP takes the tasks instead, so that flow_ isn't null and the rest of the
        // script can be checked too.
        flow_ = thing_->AddFriend(NOP);
    }
    goOn(tasks);
    return flow_;
}

void Room::goOn(Flow tasks) {
    // A THEN in the first line refers to the last task that the flow already has, not to the
    // beginning of this list.
    for (const TaskLine& line : tasks) addTask(*flow_, line);
}

void Room::pickUp(std::string_view facing, std::string_view label, std::string_view caption) {
    const std::string item = thing_->ID;
    // Walking and reaching follow one another. The three tasks after them start together: each
    // ALSO copies the parents of the line above, so both end up waiting for the reach, just as
    // GANA_ does.
    onClick({
        {"CAMINAR", START, walkToClicked(facing)},
        {nameOfReach(label), THEN, stopAt(::hero, label).hold(10)},
        {"GANA_" + item, THEN, gain(item)},
        {"CAMBIA_INFO", ALSO, ::caption(item, caption)},
        {"CHAR_" + std::string(facing), ALSO, turn(facing)},
    });
}

void Room::countdown(std::string_view name, double seconds, std::string_view flowAtZero) {
    const std::string timer(name);
    // The flow hangs on the current thing, and its only task is CALLED, so it has no parents. A
    // countdown named BOMBA answers to ACTIVA_BOMBA, DESACTIVA_BOMBA and PAUSA_BOMBA; flows have
    // to use exactly these names.
    Task* task = flow(timer, {{"TIMER_TASK", CALLED, Deed(EVENT, TIMER)}})->Tasks[0];
    task->OnlyInOwnScene = task->OnlyWithoutMainFlow = false;
    task->EnableAction = "ACTIVA_" + timer;
    task->DisableAction = "DESACTIVA_" + timer;
    task->PauseAction = "PAUSA_" + timer;
    task->TimerSeconds = seconds;
    task->mcTimer = Main::child("mcTimer");
    task->FriendToLunch = flowAtZero;
}

void Room::dangerZone(std::string_view name, std::string_view clip, std::string_view flowWhenCaught) {
    const std::string zone(name);
    // Built like a countdown, but with no action for pausing, and with the two Only flags left as
    // AddTask() sets them.
    Task* task = flow(zone, {{"CHECK_TASK", CALLED, Deed(EVENT, HIT_CHAR)}})->Tasks[0];
    task->HitMovieName = clip;
    task->EnableAction = "ACTIVA_" + zone;
    task->DisableAction = "DESACTIVA_" + zone;
    task->FriendToLunch = flowWhenCaught;
}

void Room::hideClips(std::initializer_list<std::string_view> clips) {
    // A missing clip is logged, not added to Slips, and the remaining ones are still hidden.
    for (const std::string_view name : clips)
        if (Clip* clip = scene_->Movie->child(name))
            clip->setVisible(false);
        else
            Main::Log("FATAL ERROR: NO EXISTE EL MOVIE:" + std::string(name) + " en la escena = " + id_);
}

void Room::frontToBack(std::string_view rule, std::initializer_list<std::string_view> items) {
    SortRule* order = scene_->AddSortRule(rule);
    for (const std::string_view item : items) order->AddItem(item);
}

void Room::dialogue(std::string_view look, std::initializer_list<SpokenLine> lines) {
    for (const SpokenLine* line = lines.begin(); line != lines.end(); ++line) {
        // THEN stands for the line below and is replaced by its name: of the lines A and B, an A
        // that ends with THEN leads to B. On the last line there is nothing to put in, so it is
        // reported and the word stays as it is.
        const bool goesOn = line->then.block == THEN;
        const bool isLast = line + 1 == lines.end();
        if (goesOn && isLast) Slips::add("line " + std::string(line->name) + ": there is no line below");
        const std::string_view speaker = line->who == ::hero ? CURRENT_CHARACTER_ALIAS : line->who;
        auto block = std::make_unique<Block>(
            line->name, speaker, goesOn && !isLast ? line[1].name : line->then.block, "B", look, look);
        if (!line->text.empty()) {
            block->Text = textOf(line->text)[0];
            translate(block.get(), line->text);
        }
        line->then.applyTo(*block);
        // Ownership passes to the admin here, so text, translations and the effects of then are
        // filled in before.
        Engine::DialogAdmin->AddBlock(std::move(block));
    }
}

void Room::choice(std::string_view name, std::initializer_list<Answer> answers) {
    // The page itself has neither speaker nor text; the pointer that AddBlock() returns is used to
    // add the answers. Each answer names the block it leads to and brings its own condition for
    // being shown.
    Block* page = Engine::DialogAdmin->AddBlock(std::make_unique<Block>(name, "", "", "O"));
    for (const Answer& answer : answers) {
        DialogOption* option = page->AddOptionBlock(textOf(answer.text)[0], answer.block);
        option->ShowCondition = answer.condition;
        translate(option, answer.text);
    }
}
