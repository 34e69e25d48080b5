/*
 * Turns the words of the room scripts into codes and fields for the engine's records. A word that
 * returns a Deed picks type, subtype and value at once and stores the other fields as changes; no
 * Task is touched until applyTo runs these in the order in which they were added. So the later of
 * two settings of one field wins, and branches and options keep their written order. The helpers
 * at the top hold what groups of words share. Follows does the same for the blocks of a dialogue.
 */
#include "roomkit/Vocabulary.h"

#include <utility>

#include "roomkit/Texts.h"

namespace {

// `with` returns a reference to the temporary Deed, so the return type must stay Deed: the copy is
// made before the temporary dies. The same goes for the words below.
Deed onItem(std::string_view subtype, std::string_view item, Value value = "") {
    return Deed(ITEM, subtype, std::move(value)).with(&Task::ItemName, item);
}

// The value is 100 in both directions; only AlphaFrom and AlphaTo tell them apart. fadeIn over 12
// frames gives 0 to 100, fadeOut 100 to 0.
Deed fade(std::string_view item, double from, double to, int frames) {
    return onItem(ALPHA, item, 100)
        .with(&Task::AlphaMode, TWEEN)
        .with(&Task::AlphaFrom, from)
        .with(&Task::AlphaTo, to)
        .with(&Task::Frames, frames);
}

// Counterpart of onItem for the same kind of subtypes: here the type is MOVIE and the target goes
// into MovieName, not ItemName.
Deed onClip(std::string_view subtype, std::string_view clip, Value value = "") {
    return Deed(MOVIE, subtype, std::move(value)).with(&Task::MovieName, clip);
}

Deed inventory(std::string_view operation, std::string_view item) {
    return Deed(INVENTORY, ITEM, operation).with(&Task::ItemName, item);
}

// A flow is addressed by two names, the item that owns it and its own. queue, startBeside and
// endBeside differ only in the codes that they pass in.
Deed flowOf(Deed deed, std::string_view item, std::string_view flow) {
    return deed.with(&Task::ItemName, item).with(&Task::FriendToLunch, flow);
}

// All three locks are written each time, so lockInput and freeInput stay exact opposites. A fourth
// lock belongs here, not in one of the two.
Deed input(std::string_view state, bool blocked) {
    return Deed(INPUT_LOCK, state)
        .with(&Task::WalkBlocked, blocked)
        .with(&Task::MenuSceneBlocked, blocked)
        .with(&Task::InventoryBlocked, blocked);
}

}  // namespace

// The list stays one string; only the flag changes "A;B" from both to either. `names` is a view,
// so the text behind it must live as long as the table.
WaitsFor anyOf(std::string_view tasks) {
    WaitsFor waitsFor(tasks);
    waitsFor.any = true;
    return waitsFor;
}

// `type` is kept as a view: pass a constant or a literal, not a string made on the spot.
Deed::Deed(std::string_view taskType, Value taskSubtype, Value taskValue)
    : type(taskType), subtype(std::move(taskSubtype)), value(std::move(taskValue)) {}

// The names are copied into the closure, because it runs only in applyTo, when the caller's
// strings may be gone.
Deed& Deed::when(std::string_view condition, std::string_view task) {
    return change([condition = std::string(condition), target = std::string(task)](Task& task_) {
        task_.AddBranch(condition, target);
    });
}

// AddOption takes the Spanish text and returns the new option, to which translate adds the other
// languages. Both lookups wait until the Deed is applied.
Deed& Deed::option(std::string_view text, std::string_view task) {
    return change([text = std::string(text), target = std::string(task)](Task& menu) {
        translate(menu.AddOption(textOf(text)[0], target), text);
    });
}

// The Spanish text replaces `value` at once, whatever it held; the other languages need the
// finished Task and follow in applyTo.
Deed& Deed::text(std::string_view key) {
    value = textOf(key)[0];
    return change([key = std::string(key)](Task& task) { translate(&task, key); });
}

Deed nop() { return Deed(NOP); }
Deed launch() { return Deed(LUNCHER); }
Deed when(std::string_view condition, std::string_view task) {
    return Deed(CONDITIONAL).when(condition, task);
}
// The first condition that holds decides, so the four that lead to NADA stand before `otherwise`.
// If only MOUSE_IS_BLOCKED holds, the third branch is taken and `task` doesn't start; if none
// holds, it does. A further condition has to go above `otherwise`, since a branch below it would
// never be reached.
Deed unlessBusy(std::string_view task) {
    return when(TIMER_RUNNING, NADA)
        .when("IS_FROZEN@CURRENT_CHARACTER", NADA)
        .when(MOUSE_IS_BLOCKED, NADA)
        .when(FREE_FLOW_RUNNING, NADA)
        .otherwise(task);
}

// The subtype of a walk decides which field holds the goal: MovieName here, ItemName in
// walkToItem, and no field in walkToClicked.
Deed walkTo(std::string_view clip, std::string_view facing, std::string_view walkerClip) {
    return Deed(WALK, MOVIE)
        .with(&Task::MovieName, clip)
        .with(&Task::Position, facing)
        .with(&Task::CharacterMovieName, walkerClip);
}
Deed walkToItem(std::string_view item, std::string_view facing) {
    return Deed(WALK, ITEM).with(&Task::ItemName, item).with(&Task::Position, facing);
}
Deed walkToClicked(std::string_view facing) { return Deed(WALK, CLICKED_ITEM).with(&Task::Position, facing); }
// The goal is the person in TargetMovieCharacter; MovieName holds the guide clip, not the goal as
// in walkTo.
Deed walkUpTo(std::string_view personClip, std::string_view guideInClip, std::string_view walkerClip) {
    return Deed(WALK, CHARACTER)
        .with(&Task::TargetMovieCharacter, personClip)
        .with(&Task::MovieName, guideInClip)
        .with(&Task::CharacterMovieName, walkerClip);
}
Deed turn(std::string_view facing, std::string_view who) {
    return Deed(ORIENTATION, "", facing).with(&Task::ItemName, who);
}
Deed place(std::string_view item, std::string_view clip) {
    return Deed(MOVE, ITEM).with(&Task::ItemName, item).with(&Task::TargetMovieName, clip);
}
// Words for faces name the person in CharacterName, whereas turn uses ItemName.
Deed look(std::string_view expression, std::string_view who) {
    return Deed(EXPRESSION, "", expression).with(&Task::CharacterName, who);
}
Deed lockFace(std::string_view expression, std::string_view who) {
    return Deed(EXPRESSION, LOCK, expression).with(&Task::CharacterName, who);
}
Deed freeFace(std::string_view who) { return Deed(EXPRESSION, UNLOCK).with(&Task::CharacterName, who); }
Deed bringToScene(std::string_view personClip, std::string_view scene) {
    return Deed(CHARACTER, SET_SCENE)
        .with(&Task::CharacterMovieName, personClip)
        .with(&Task::SceneName, scene);
}
Deed activate(std::string_view personClip) { return Deed(CHARACTER, ACTIVATE, personClip); }

Deed play(std::string_view item, std::string_view label) {
    return onItem(PLAY_LABEL, item).with(&Task::Label, label).with(&Task::WaitMode, WAIT);
}
Deed stopAt(std::string_view item, std::string_view label) {
    return onItem(STOP_LABEL, item).with(&Task::Label, label);
}
Deed show(std::string_view item) { return onItem(VISIBLE, item, true); }
Deed hide(std::string_view item) { return onItem(VISIBLE, item, false); }
Deed bringToFront(std::string_view item) { return onItem(BRING_TO_FRONT, item); }
Deed keepInFront(std::string_view item, bool on) { return onItem(ALWAYS_FORWARD, item, on); }
Deed fadeIn(std::string_view item, int frames) { return fade(item, 0, 100, frames); }
Deed fadeOut(std::string_view item, int frames) { return fade(item, 100, 0, frames); }
Deed picture(std::string_view item, std::string_view label) { return onItem(GRAPH_LABEL, item, label); }
Deed caption(std::string_view item, std::string_view text) { return onItem(DESCRIPTION, item).text(text); }
Deed disable(std::string_view item) { return Deed(DISABLE_ITEM).with(&Task::ItemName, item); }
Deed enable(std::string_view item) { return Deed(ENABLE_ITEM).with(&Task::ItemName, item); }

Deed showClip(std::string_view clip) { return onClip(VISIBLE, clip, true); }
Deed hideClip(std::string_view clip) { return onClip(VISIBLE, clip, false); }
Deed playClip(std::string_view clip, std::string_view label) {
    return onClip(PLAY_LABEL, clip).with(&Task::Label, label).with(&Task::WaitMode, WAIT);
}
Deed stopClipAt(std::string_view clip, std::string_view label) {
    return onClip(STOP_LABEL, clip).with(&Task::Label, label);
}
Deed bringClipToFront(std::string_view clip) { return onClip(BRING_TO_FRONT, clip); }
// The masked clip is the value and MovieName is the mask, unlike in the clip words above, where
// MovieName is the clip acted on. unmask takes the same clip as its value.
Deed mask(std::string_view clip, std::string_view maskClip) {
    return Deed(MASK, START, clip).with(&Task::MovieName, maskClip);
}
Deed unmask(std::string_view clip) { return Deed(MASK, END, clip); }

Deed gain(std::string_view item) { return inventory(ADD, item); }
Deed lose(std::string_view item) { return inventory(REMOVE, item); }
Deed showInventory() { return Deed(INVENTORY, VISIBLE, true); }
Deed hideInventory() { return Deed(INVENTORY, VISIBLE, false); }
Deed setFlag(std::string_view flags) { return Deed(FLAG, ADD, flags); }
Deed dropFlag(std::string_view flags) { return Deed(FLAG, REMOVE, flags); }
Deed markOnMap(std::string_view scene) { return Deed(MAP, SHOW, scene); }
Deed crossOnMap(std::string_view scene) { return Deed(MAP, SHOW_X, scene); }

Deed remark(std::string_view text, std::string_view who) {
    return Deed(PANEL, 0).text(text).with(&Task::ItemName, who);
}
Deed talk(std::string_view block) {
    return Deed(TALK, "", block).with(&Task::DialogLocked, true).with(&Task::UseVoice, false);
}
Deed menu() { return Deed(MENU_INV); }
Deed screen(std::string_view clip, std::string_view label) {
    return Deed(SCREEN).with(&Task::MovieName, clip).with(&Task::Label, label);
}
Deed gameOver(std::string_view label) { return screen("mcPerdiste", label); }

Deed enter(std::string_view scene, std::string_view facing, std::string_view clip) {
    return Deed(SCENE, GOTO_SCENE, scene).with(&Task::Position, facing).with(&Task::MovieName, clip);
}
Deed queue(std::string_view item, std::string_view flow) { return flowOf(Deed(DELAY, "", "0"), item, flow); }
// For "CUARTO_ZOMBIES" this queues the flow DELAY_CUARTO_ZOMBIES_INTRO of the item
// DELAY_CUARTO_ZOMBIES, so a scene used here needs both under exactly these names.
Deed queueIntro(std::string_view scene) {
    const std::string item = "DELAY_" + std::string(scene);
    return queue(item, item + "_INTRO");
}
Deed startBeside(std::string_view item, std::string_view flow) {
    return flowOf(Deed(FREE_FLOW, START), item, flow);
}
// Takes the same pair of names as the startBeside that it ends.
Deed endBeside(std::string_view item, std::string_view flow) {
    return flowOf(Deed(FREE_FLOW, END), item, flow);
}
Deed lockInput() { return input(DISABLED, true); }
Deed freeInput() { return input(ENABLED, false); }
Deed zoomTo(std::string_view clip, int frames) {
    return Deed(ZOOM, TWEEN).with(&Task::MovieName, clip).with(&Task::ZoomFrames, frames);
}
Deed zoomBack(int frames) { return Deed(ZOOM, TWEEN_RESET).with(&Task::ZoomFrames, frames); }
Deed endZoom() { return Deed(ZOOM, RESET); }

Deed sound(std::string_view name) { return Deed(SOUND, ASYNC).with(&Task::SoundName, name); }
Deed music(std::string_view name) { return Deed(SCENE, CHANGE_SCENE_SOUND).with(&Task::SoundName, name); }
// The scene goes into the value, which music leaves out, and StartScene is false because the hero
// isn't there yet.
Deed musicIn(std::string_view scene, std::string_view name) {
    return Deed(SCENE, CHANGE_SCENE_SOUND, scene).with(&Task::SoundName, name).with(&Task::StartScene, false);
}
Deed resumeMusic() { return Deed(SCENE, RESUME_SCENE_SOUND); }

Follows& Follows::faces(std::string_view expression, std::string_view after) {
    return with(&Block::MainStartExpression, expression).with(&Block::MainEndExpression, after);
}

// THEN and "LAST_OPTION" share the field with the names of lines, so no line of a dialogue should
// bear either name.
Follows next() { return Follows(THEN); }
Follows next(std::string_view block) { return Follows(block); }
Follows lastChoice() { return Follows("LAST_OPTION"); }
Follows end() { return Follows("").with(&Block::EndsDialog, true); }
