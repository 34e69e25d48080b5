/*
 * Turns running friends and their tasks into texts and back, so that a loaded game can go on in
 * the middle of them. Each of the two types has a table of fields that its save and load methods
 * share. Two rows of tasks are written by hand: the state, which has to be one of a list, and a
 * text that is written even though it is empty. The tables take in counters, positions and deltas,
 * not just settings, because a task may be saved halfway through.
 */
#include <algorithm>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/save/SavedFields.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"

// What saved games keep of running friends and their tasks. The order of rows is their format.

namespace {

// A row by hand, because the valid states are a list of named constants and not given as a range.
constexpr Field<Task> taskState = {
    "State", [](const Task& task) { return Value(task.State); },
    [](Task& task, const Value& value) {
        // A new state of Task has to be added to these seven, or a game saved while a task is in
        // it will be refused on loading.
        constexpr int states[] = {Task::Ready,       Task::Running,  Task::RefreshingTerrain, Task::Finished,
                                  Task::InPostDelay, Task::PerFrame, Task::WaitingForTerrain};
        // The order matters: take has to fill task.State before the search looks at it. If take
        // fails, the search is skipped. A number that is none of the seven is refused, but by then
        // it is already in the task.
        return saved::take(task.State, value) &&
               std::find(std::begin(states), std::end(states), task.State) != std::end(states);
    }};

// Only texts that are set are written as texts, but for this one, which is always empty.
constexpr Field<Task> targetCharacterMovieName = {
    "TargetCharacterMovieName", [](const Task& task) { return Value(task.TargetCharacterMovieName); },
    [](Task& task, const Value& value) { return saved::take(task.TargetCharacterMovieName, value); }};

// Two rows stand on a line and are counted across, so EventTask is the second and Tasks the third.
// The COUNTED row of Messages comes before the KEPT one, the other way round than in the table of
// items. State is bounded by 0 and 1, conFinalizado by 0 and 2.
constexpr Field<Friend> fieldsOfFriend[] = {
    KEPT(Friend, TargetItem),    WRITTEN(Friend, EventTask),
    WRITTEN(Friend, Tasks),      KEPT(Friend, DragMovie),
    KEPT(Friend, DragItem),      COUNTED(Friend, Messages),
    KEPT(Friend, Messages),      KEPT(Friend, Messages2),
    KEPT(Friend, FinishedTasks), KEPT(Friend, PassedFrames),
    KEPT(Friend, LastWalkTask),  KEPT(Friend, FreeFlow),
    WITHIN(Friend, State, 0, 1), WITHIN(Friend, conFinalizado, 0, 2),
};

// AsyncItem is marked as unused, with nullptr as its value, and keeps its row so that Position and
// all after it stay where they are. curCharXFiles has bounds that begin at -1, so -1 is a valid
// value there and not a sign of a broken text. taskState and targetCharacterMovieName are copied
// in from above, and their places count like those of other rows.
constexpr Field<Task> fieldsOfTask[] = {
    KEPT(Task, ReleaseNearBases),
    KEPT(Task, FreeTargetPointIfBlocked),
    KEPT(Task, HasEnableAction),
    KEPT(Task, HasDisableAction),
    KEPT(Task, mcTarget),
    taskState,
    KEPT(Task, val),
    KEPT(Task, DeltaAlpha),
    KEPT(Task, curWaitFramesAtEnd),
    KEPT(Task, mcMenuInv),
    KEPT(Task, mcMenuScene),
    KEPT(Task, CurrentMovie),
    KEPT(Task, Waiting),
    KEPT(Task, CheckCode),
    KEPT(Task, AniMovieTarget),
    KEPT(Task, FriendToLunch),
    KEPT(Task, PlayingSound),
    KEPT(Task, PlayingSoundID),
    KEPT(Task, PlayingSoundPosition),
    KEPT(Task, ItemName),
    KEPT(Task, Item),
    UNUSED(Task, AsyncItem, nullptr),
    KEPT(Task, Position),
    KEPT(Task, SceneName),
    KEPT(Task, SceneNameVar),
    KEPT(Task, Scene),
    KEPT(Task, TextoXFilesCurDelay),
    KEPT(Task, pRefreshTerrain),
    KEPT(Task, RefreshTerrainState),
    KEPT(Task, WaitTerrainUntilFinish),
    KEPT(Task, MovingClip),
    KEPT(Task, DistanceX),
    KEPT(Task, DistanceY),
    KEPT(Task, TargetX),
    KEPT(Task, TargetY),
    KEPT(Task, DeltaX),
    KEPT(Task, DeltaY),
    KEPT(Task, CurrentX),
    KEPT(Task, CurrentY),
    KEPT(Task, TargetMovie),
    KEPT(Task, Expresion),
    KEPT(Task, CurScreenDelay),
    WITHIN(Task, curCharXFiles, -1, 1000000),
    KEPT(Task, CharXFileDelay),
    KEPT(Task, CharXFileCurDelay),
    KEPT(Task, TimerState),
    KEPT(Task, TimerCounter),
    KEPT(Task, TimerFrameCounter),
    KEPT(Task, ItemCharacter),
    KEPT(Task, CharacterName),
    KEPT(Task, CharacterMovieName),
    targetCharacterMovieName,
    KEPT(Task, TargetMovieCharacter),
    KEPT(Task, TargetCharMovie),
    KEPT(Task, StartFrame),
    KEPT(Task, DeltaXScale),
    KEPT(Task, DeltaYScale),
    KEPT(Task, TargetXScale),
    KEPT(Task, TargetYScale),
    KEPT(Task, TargetWidth),
    KEPT(Task, TargetHeight),
    KEPT(Task, DeltaWidth),
    KEPT(Task, DeltaHeight),
    KEPT(Task, CurWaitForActionFrames),
    KEPT(Task, CurZoomFrame),
    KEPT(Task, ZoomFrames),
    KEPT(Task, PositionType),
};

}  // namespace

// The parameter is called flow because friend is a keyword of C++.
std::string SaveCodec::saveFriend(const Friend& flow) { return saved::write(flow, fieldsOfFriend); }
bool SaveCodec::loadFriend(std::string_view text, Friend& flow) {
    return saved::read(text, flow, fieldsOfFriend);
}

std::string SaveCodec::saveTask(const Task& task) { return saved::write(task, fieldsOfTask); }
bool SaveCodec::loadTask(std::string_view text, Task& task) { return saved::read(text, task, fieldsOfTask); }

// Friends come before tasks. The names are those in the rows, so the two rows written by hand are
// listed by the strings given in them.
std::string SaveCodec::fieldNamesOfTasks() {
    return saved::namesOf(fieldsOfFriend) + saved::namesOf(fieldsOfTask);
}
