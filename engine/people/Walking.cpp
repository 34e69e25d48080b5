#include "engine/people/Walking.h"

#include <cmath>
#include <optional>

#include "engine/flow/ClipTasks.h"
#include "engine/flow/Task.h"
#include "engine/people/Facings.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"

namespace {

struct Step {
    double x = 0, y = 0;
    bool vertical = false;
};

// A single step aside on the way up or down isn't worth a turn.
bool isVertical(MovieCharacter& walker, double stepX) {
    if (stepX == 0) {
        walker.HWalkCounter = 0;
        ++walker.VWalkCounter;
        return true;
    }
    const size_t at = size_t(walker.curWalking);
    const bool nextIsVertical = at > 0 && std::round(walker.fPath[at - 1].x - walker.fPath[at].x) == 0;
    if (walker.VWalkCounter >= 2 || nextIsVertical) {
        walker.HWalkCounter = walker.VWalkCounter = 1;
        return true;
    }
    ++walker.HWalkCounter;
    walker.VWalkCounter = 0;
    return false;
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
        clip->set(mark::Facing, toTheFront ? FRONT : BACK);
    } else {
        const std::string_view facing = step.x > 0 ? RIGHT : LEFT;
        flip(clip, (walker.LateralArtFacing == LEFT) == (facing == LEFT) ? POSITIVE : NEGATIVE);
        playWalk(walker, "Lateral", walker.SingleLateral ? "" : facing == RIGHT ? "_D" : "_I");
        clip->set(mark::Facing, facing);
    }
}

void walkOneStep(MovieCharacter& walker) {
    Clip* clip = walker.CurMovie;
    const Point next = walker.fPath[size_t(--walker.curWalking)];
    Step step{std::round(next.x - clip->x()), std::round(next.y - clip->y())};
    step.vertical = isVertical(walker, step.x);
    if (const auto fixed = fixedStep(walker)) step = *fixed;
    Engine::DeltaX = step.x;
    Engine::DeltaY = step.y;
    showStep(walker, step);
    if (walker.curWalking > 0)
        clip->setPosition(next.x, next.y);
    else
        clip->setPosition(walker.MouseX, walker.MouseY);
    if (walker.CurItem) walker.CurItem->ReScanBase = true;
}

void arrive(MovieCharacter& walker) {
    walker.swWalking = false;
    walker.curWalking = -1;
    Engine::RemoveWalkingCharacter(&walker);
    walker.curWalkMode = standingMode(walker);
    if (Item* item = walker.CurItem) item->Scene->StandCharacter(walker.curWalkMode, item);
    Task* walk = std::exchange(walker.WalkTask, nullptr);
    if (!walk) return;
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

}  // namespace

std::string standingMode(const MovieCharacter& character) {
    if (!character.curWalkMode.empty()) return character.curWalkMode;
    const std::string mode = character.CurMovie ? character.CurMovie->get(mark::LastWalkMode).text() : "";
    if (!mode.empty()) return mode;
    return character.LastWalkMode.empty() ? std::string(FRONT) : character.LastWalkMode;
}

void EngineWalk::CheckWalking() {
    const Numbered<MovieCharacter*> walkers = Engine::WalkingMovieCharacters;  // whoever arrives leaves it
    for (MovieCharacter* walker : walkers) moveOn(*walker);
    for (const MovieCharacter* walker : Engine::WalkingMovieCharacters) {
        ProcessProximity(walker->CurMovie);
        Engine::CheckVisibilityEnterFrame = true;
    }
}
