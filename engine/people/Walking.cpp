/*
 * Moves each walking person one path point per call of CheckWalking, turns him and plays his walk
 * to suit the step, and ends the walk at the target. fPath holds the target first, so curWalking
 * counts down to 0; the next call then makes him stand and finishes his task. The list of walkers
 * is joined through AddWalkingCharacter and left on arrival or by StopWalking.
 */
#include "engine/people/Walking.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/people/Facings.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/tasks/TaskType.h"

namespace {

struct Step {
    double x = 0, y = 0;
    bool vertical = false;
};

// One step aside on the way up or down is no turn.
bool isVertical(MovieCharacter& walker, double aside) {
    const auto next = walker.fPath.begin() + walker.curWalking;
    // The index is already lowered, so next[-1] is the point after the next one.
    const bool goesOnUpright = walker.curWalking > 0 && std::round(next[-1].x - next->x) == 0;
    const bool vertical = aside == 0 || goesOnUpright || walker.VWalkCounter >= 2;
    // After three upright steps the counter is 3: a step with aside 4 still counts as upright and
    // sets it to 1, so a second such step turns him unless the path goes on upright.
    walker.VWalkCounter = aside == 0 ? walker.VWalkCounter + 1 : vertical;
    return vertical;
}

// Some walk on without turning: crabs, and people on belts.
std::optional<Step> fixedStep(const MovieCharacter& walker) {
    const bool fixedByTask = walker.WalkTask && !walker.WalkTask->WalkFacing.empty();
    const std::string& facing = fixedByTask ? walker.WalkTask->WalkFacing : walker.WalkFacing;
    if (facing == LEFT) return Step{-1, 0, false};
    if (facing == RIGHT) return Step{1, 0, false};
    if (facing == FRONT) return Step{0, 1, true};
    if (facing == BACK) return Step{0, -1, true};
    return {};
}

void playWalk(MovieCharacter& walker, std::string_view mode, std::string_view side = {}) {
    // The label is started only on a change of mode; otherwise the walk would begin anew with each
    // step.
    if (walker.curWalkMode == mode) return;
    std::string label = "Walk_" + std::string(mode) + std::string(side);
    if (!walker.WalkAlias.empty()) label += "@" + walker.WalkAlias;
    (void)walker.CurMovie->gotoAndPlay(label);  // without the label he glides
    setPlaying(walker.CurMovie, true);
    walker.curWalkMode = mode;
}

void showStep(MovieCharacter& walker, const Step& step) {
    Clip* clip = walker.CurMovie;
    if (step.vertical) {
        const bool toTheFront = step.y > 0;
        if (!walker.NoFrontView) flip(clip, POSITIVE);
        playWalk(walker, toTheFront ? "Front" : "Back");
    } else {
        const std::string_view facing = step.x > 0 ? RIGHT : LEFT;
        flip(clip, (walker.LateralArtFacing == LEFT) == (facing == LEFT) ? POSITIVE : NEGATIVE);
        playWalk(walker, "Lateral", walker.SingleLateral ? "" : facing == RIGHT ? "_D" : "_I");
    }
}

void walkOneStep(MovieCharacter& walker) {
    Clip* clip = walker.CurMovie;
    // Needs curWalking above 0. From 3 he steps to points 2, 1 and 0, and a fourth call makes him
    // arrive.
    const Point next = walker.fPath[size_t(--walker.curWalking)];
    Engine::DeltaX = std::round(next.x - clip->x());
    Engine::DeltaY = std::round(next.y - clip->y());
    const Step step{Engine::DeltaX, Engine::DeltaY, isVertical(walker, Engine::DeltaX)};
    // A fixed facing changes only the picture; the position still follows the path.
    showStep(walker, fixedStep(walker).value_or(step));
    if (walker.curWalking > 0)
        clip->setPosition(next.x, next.y);
    else
        clip->setPosition(walker.MouseX, walker.MouseY);
}

void arrive(MovieCharacter& walker) {
    walker.swWalking = false;
    walker.curWalking = -1;
    Engine::RemoveWalkingCharacter(&walker);
    // No step has set a mode, so the direction he last stood in is used.
    if (walker.curWalkMode.empty()) walker.curWalkMode = walker.LastWalkMode;
    if (Item* item = walker.CurItem) item->Scene->StandCharacter(walker.curWalkMode, item);
    // Finish comes last, when the record no longer says that he walks and holds no task.
    Task* walk = std::exchange(walker.WalkTask, nullptr);
    if (!walk) return;
    // Comes after StandCharacter, which may set the mirroring itself.
    if (!walk->ScaleSign.empty()) flip(walker.CurMovie, walk->ScaleSign);
    walk->Finish();
}

void moveOn(MovieCharacter& walker) {
    if (!walker.swWalking || !walker.CurMovie) return;
    if (walker.curWalking > 0)
        walkOneStep(walker);
    else
        arrive(walker);
}

// The player has asked for it, and nothing else has begun.
bool isPlayersWish(const Task& walk) {
    const Friend& flow = *walk.Flow;
    // Another task that has left Ready, unless its kind only decides, means that the flow has
    // begun.
    return flow.Item->Tipo != "D" &&
           std::none_of(flow.Tasks.begin(), flow.Tasks.end(), [&walk](const Task* task) {
               return task != &walk && !task->Kind->onlyDecides && task->State != Task::Ready;
           });
}

// Compares names, not pointers; 0 means absent, as numbers begin at 1.
int placeOf(const MovieCharacter& character) {
    const auto& walkers = Engine::WalkingMovieCharacters;
    for (int number = 1; number <= walkers.count(); ++number)
        if (walkers[number]->MovieName == character.MovieName) return number;
    return 0;
}

}  // namespace

void refuseWalk(MovieCharacter& walker) {
    Task* walk = std::exchange(walker.WalkTask, nullptr);
    if (!walk) return;
    // A walk with WalkOption that the player asked for takes its whole flow with it. Otherwise the
    // walk alone is finished, and only one without WalkOption raises NOT_WALKABLE.
    if (walk->WalkOption && isPlayersWish(*walk)) return Engine::StopAllTasks(walk->Flow);
    if (!walk->WalkOption) Engine::AddFlag(NOT_WALKABLE);
    walk->Finish();
}

void Engine::CheckWalking() {
    const Numbered<MovieCharacter*> walkers = Engine::WalkingMovieCharacters;  // whoever arrives leaves it
    // A walker stopped by another during this loop is still in the copy, but moveOn passes over
    // him.
    for (MovieCharacter* walker : walkers) moveOn(*walker);
    // The live list now lacks those who arrived; StandCharacter takes care of their size.
    for (const MovieCharacter* walker : Engine::WalkingMovieCharacters) {
        ProcessProximity(walker->CurMovie);
        Engine::CheckVisibilityEnterFrame = true;
    }
}

void Engine::AddWalkingCharacter(MovieCharacter* character) {
    if (!placeOf(*character)) Engine::WalkingMovieCharacters.add(character);
}

void Engine::RemoveWalkingCharacter(MovieCharacter* character) {
    if (const int number = placeOf(*character)) Engine::WalkingMovieCharacters.removeAt(number);
}

MovieCharacter* Engine::FindWalkingCharacterOfMouse() {
    return MovieCharacters.first([](const MovieCharacter& character) {
        const Task* walk = character.WalkTask;
        return character.swWalking && walk && walk->Type == WALK && walk->SubType == MOUSE;
    });
}

bool Engine::IsAnyoneWalking(bool mouseWalkOnly) {
    if (mouseWalkOnly) return FindWalkingCharacterOfMouse();
    return MovieCharacters.first([](const MovieCharacter& character) { return character.swWalking; });
}

void Engine::StopWalking(bool finishFlows) {
    StopAllCharacters();
    if (!finishFlows) return;
    Main::Log("FinishAllFlows desde StopWalking");
    FinishAllFlows();
}

void Engine::StopAllCharacters() {
    // Goes through all records, not the list of walkers, which StopWalking shortens as it runs.
    for (MovieCharacter* character : MovieCharacters) character->StopWalking();
}
