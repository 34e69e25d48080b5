/*
 * Gives the marks in the movie's frames their handlers. Those that stop, play, walk or end a task
 * do nothing while a game is being loaded; those that set up a clip, such as the floor and the
 * language, work then too.
 */
#include "clips/Marks.h"

#include "clips/LanguageFrame.h"
#include "engine/flow/Task.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"

namespace {

using Argument = const std::string&;

void rest(Clip& clip, Argument) {
    // A clip with a task on it runs on past this mark, since the task is playing its segment.
    if (!Engine::LoadingGame && !taskOf(&clip)) clip.stop();
}

void cue(Clip& clip, Argument) {
    if (Engine::LoadingGame) return;
    if (Task* task = taskOf(&clip)) task->Finish();
}

void stop(Clip& clip, Argument) {
    if (!Engine::LoadingGame) clip.stop();
}

// Climbs the parents up to null: one hidden ancestor is enough to keep the sound from being heard.
bool isSeen(const Clip* clip) { return !clip || (clip->visible() && isSeen(clip->parent())); }

void sound(Clip& clip, Argument name) {
    if (!Engine::LoadingGame && isSeen(&clip)) Engine::PlaySound(name, 1, false, 0, true);
}

void step(Clip& clip, Argument) {
    const Item* item = itemOf(&clip);
    const bool walks = item && item->MovieCharacter && item->MovieCharacter->swWalking;
    if (walks && !Engine::LoadingGame) Effects::step(clip);
}

// Kept as a property of the room, so it has to be set during loading as well.
void floorOf(Clip& room, Argument kind) { room.set(property::Floor, kind); }

void walk(Clip& clip, Argument direction) {
    Item* item = itemOf(&clip);
    if (item && !Engine::LoadingGame) item->PlayWalkCycle(direction);
}

void language(Clip& clip, Argument) {
    // Stops first, so that a clip with no fitting label does not play on.
    clip.stop();
    showLanguageFrame(clip);
}

// It covers its item's picture, and takes the finger in its place.
void touch(Clip& area, Argument) { hideTouchArea(&area); }

void target(Clip& marker, Argument) { marker.setVisible(false); }

void guide(Clip& marker, Argument) {
    if (!Engine::LoadingGame) marker.setVisible(false);
}

}  // namespace

void handleMarks(stage::Stage& stage) {
    stage.handleMark("rest", rest);
    stage.handleMark("cue", cue);
    stage.handleMark("stop", stop);
    stage.handleMark("sound", sound);
    stage.handleMark("walk", walk);
    stage.handleMark("step", step);
    stage.handleMark("floor", floorOf);
    stage.handleMark("language", language);
    stage.handleMark("touch", touch);
    stage.handleMark("target", target);
    stage.handleMark("guide", guide);
}
