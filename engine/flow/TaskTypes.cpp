/*
 * Ties the code of each task type to the functions that start, step and end it. Task::Start gets a
 * row through findTaskType and calls its start function; a null step or end means that the type
 * has nothing to do at that point. The end functions put away screens, menus and dialogues, clear
 * the Engine pointers to the task that held them, and bring depths and front lines up to date
 * after clips have changed.
 */
#include "engine/flow/TaskTypes.h"

#include <algorithm>

#include "engine/flow/ClipTasks.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"

namespace {

// Makes a plain function out of a Task method without arguments, since TaskType holds plain
// function pointers. The method is a template argument, so nothing has to be stored for the call.
template <void (Task::*operation)()>
void run(Task& task) {
    (task.*operation)();
}

// In each frame

void stepFade(Task& task) {
    if (isOneOf(task.SubType, ALPHA, ALPHA_TWEEN)) task.StepAlpha();
}

// PLAY_LABEL and RESIZE have steps of their own. The rest go to stepFade, which acts only on ALPHA
// and ALPHA_TWEEN, so other subtypes pass through untouched.
void stepItem(Task& task) {
    if (task.SubType == PLAY_LABEL) return task.StepPlay();
    if (task.SubType == RESIZE) return task.StepResize();
    stepFade(task);
}

// At the end

void face(Clip* clip, std::string_view direction) {
    // Art drawn for the other side is mirrored: with LateralArtFacing LEFT and direction RIGHT the
    // flag is true. A clip without a character has no known side and gets true for either
    // direction.
    const Item* owner = itemOf(clip);
    const MovieCharacter* character = owner ? owner->MovieCharacter : nullptr;
    mirror(clip, !character || character->LateralArtFacing != direction);
}

// Whoever has walked up to somebody looks at him, and he looks back.
void turnToEachOther(Task& task) {
    // The walker's action tells on which side he has ended up: with WALK_CHARACTER_RIGHT he is
    // turned LEFT and the other one RIGHT. With an action that is neither of the two, nobody
    // turns.
    Item* walker = task.Item;
    Clip* other = task.TargetCharMovie;
    if (!walker || !other || !Engine::curScene) return;
    const bool onTheRight = walker->FaceToFaceAction == WALK_CHARACTER_RIGHT;
    if (!onTheRight && walker->FaceToFaceAction != WALK_CHARACTER_LEFT) return;
    Engine::curScene->StandCharacter(onTheRight ? LEFT : RIGHT, walker);
    const std::string_view back = onTheRight ? RIGHT : LEFT;
    Item* owner = itemOf(other);
    Scene* scene = task.ItemCharacter ? task.ItemCharacter->Scene : Engine::curScene;
    // A proper turn through StandCharacter needs TurnTarget, an item behind the clip and a scene.
    // Otherwise only the clip is mirrored, which also works for a clip that belongs to no item.
    if (task.TurnTarget && owner && scene)
        scene->StandCharacter(back, owner, true);
    else
        face(other, back);
}

// A walk that was stopped skips the turn, as the walker may not have reached the other one. The
// rest is done in both cases.
void endWalk(Task& task, bool stopped) {
    if (task.CanStop()) task.Flow->LastWalkTask = true;
    Engine::RefreshCaption();
    if (task.SubType == CHARACTER && task.FaceToFace && !stopped) turnToEachOther(task);
    Item* walker = task.Item;
    const Item* hero = Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr;
    const bool seen = walker && walker->mc && walker->mc->visible();
    // Only a visible walker other than the scene's current character gets his base blocked where
    // he has come to stand. Blocking the current character here would put an obstacle under the
    // one who has to walk next.
    if (seen && hero && walker != hero) Engine::BlockItemBase(walker->Scene, walker, true, true);
}

void endItem(Task& task, bool) {
    Item* item = task.Item;
    Clip* clip = task.CurrentMovie;
    if (isOneOf(task.SubType, RESTORE_VISUAL_PROPERTIES, SYNC_POSITION, FLIP, RESIZE, RESIZE_DIRECT, SCALE))
        item->FitFrontLine();
    if (clip && isOneOf(task.SubType, STOP_LABEL, PLAY_LABEL, GOTOANDSTOPMC, GOTOANDPLAYMC, GRAPH_LABEL)) {
        Engine::SyncItemSubMovies(clip);
        const Clip* front = clip->child("mcFront");
        // An mcFront with several frames may have another shape at the new label, so the front
        // line is fitted again; with a single frame it is left alone.
        if (front && front->frameCount() > 1) item->FitFrontLine();
    }
    if (clip && isOneOf(task.SubType, PLAY_LABEL, STOP_LABEL)) {
        Clip* shadow = clip->child("mcSombra");
        // The clip's own shadow is shown only when mcGraph brings none, or there would be two.
        if (shadow && !childOf(clip->find("mcGraph"), "mcSombra")) shadow->setVisible(true);
    }
    // This stands before the return because depths have to be sorted even when the task has no
    // clip.
    task.SortDepthsSoon();
    if (!clip) return;
    if (Item* owner = clip->get(mark::ItemRef).as<Item>()) owner->HideHelpers();
}

void endMove(Task& task, bool) {
    Item* item = itemOf(task.MovingClip);
    if (!item) return;
    item->FitFrontLine();
    item->UpdateGraphRect();
}

void endScreen(Task& task, bool) {
    Engine::HideTaskScreen();
    // The scene may have changed behind a screen that left the old one alone: the new one is still put away.
    Scene* scene = Engine::curScene;
    const bool putAway = scene && scene->Movie && (scene->Parked || !scene->Movie->takesMouse());
    // There are two reasons to restore: this task suspended the scene, or the current scene is
    // still parked or deaf to the mouse. A scene to which neither applies keeps its view.
    if (scene && (task.SuspendScene || putAway)) scene->restoreView();
    if (task.HideInventory) Inventario::setVisible(true);
    Engine::ScreenTask = nullptr;
    if (Main::_stage) Main::_stage->showPointer(true);
}

// Undoes what PerformTalk set up. DialogTask is cleared last, so it still names this task while
// the window and the options are being hidden.
void endTalk(Task&, bool) {
    if (Engine::DialogAdmin) {
        hide(Engine::DialogAdmin->DialogWindow);
        Engine::DialogAdmin->DialogWindowVisible = false;
    }
    Engine::HideDialogOptions();
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::DialogTask = nullptr;
}

void endMenuScene(Task&, bool) {
    Engine::HideMenuScene();
    Engine::MenuSceneTask = nullptr;
}

void endMenuInv(Task&, bool) {
    Engine::HideMenuInv();
    Engine::MenuInvTask = nullptr;
}

void endScene(Task& task, bool) {
    // Only these subtypes release SceneChangeTask; the end of another SCENE task must not drop a
    // change that is still under way.
    if (isOneOf(task.SubType, GOTO_SCENE, PREVIOUS_SCENE, CHANGE_ACTIVATED, CHANGE_FAMILY))
        Engine::SceneChangeTask = nullptr;
}

void endMovie(Task& task, bool) {
    // Another task may have taken over the clip in the meantime. Its mark has to stay, so the mark
    // is removed only while it still names this task.
    if (taskOf(task.AniMovieTarget) == &task) setTask(task.AniMovieTarget, nullptr);
    task.SortDepthsSoon();
}

void endOrientation(Task& task, bool) { task.SortDepthsSoon(); }

// A row gives code, start, step and end, and members left out are null. ZOOM, for one, starts with
// PerformZoom, goes on with StepZoom and has no end function. The start of EVENT is null, so
// perform must catch that type before it calls through the table. Codes must differ, since the
// lookup stops at the first match.
constexpr TaskType taskTypes[] = {
    // Clips and items
    {ITEM, run<&Task::PerformItem>, stepItem, endItem},
    {MOVIE, run<&Task::PerformMovie>, stepFade, endMovie},
    {MOVE, run<&Task::PerformMove>, run<&Task::StepMove>, endMove},
    {ALIGN, run<&Task::PerformAlign>},
    {MASK, run<&Task::PerformMask>},
    {ENABLE_ITEM, run<&Task::PerformEnableItem>},
    {DISABLE_ITEM, run<&Task::PerformDisableItem>},
    {DISABLE, run<&Task::PerformDisableItem>},
    {SORT_RULE, run<&Task::PerformSortRule>},
    {VISIBILITY, run<&Task::PerformVisibility>},
    {DISFRAZ, run<&Task::PerformDisguise>},
    // Characters
    {WALK, run<&Task::PerformWalk>, nullptr, endWalk},
    {ORIENTATION, run<&Task::PerformOrientation>, nullptr, endOrientation},
    {EXPRESSION, run<&Task::PerformExpression>},
    {CHARACTER, run<&Task::PerformCharacter>},
    {CHARACTER_POSITION, run<&Task::PerformCharacterPosition>},
    {WATCH, run<&Task::PerformWatch>},
    {FREEZE, run<&Task::PerformFreeze>},
    {PROXIMITY, run<&Task::PerformProximity>},
    // Scenes and sounds
    {SCENE, run<&Task::PerformScene>, nullptr, endScene},
    {ZOOM, run<&Task::PerformZoom>, run<&Task::StepZoom>},
    {MAP, run<&Task::PerformMap>},
    {SOUND, run<&Task::PerformSound>},
    // Speech, screens and menus
    {PANEL, run<&Task::PerformSay>},
    {TALK, run<&Task::PerformTalk>, nullptr, endTalk},
    {XFILESTEXT, run<&Task::PerformTypewriter>, run<&Task::StepTypewriter>},
    {SCREEN, run<&Task::PerformScreen>, run<&Task::StepScreen>, endScreen},
    {MENU_SCENE, run<&Task::PerformMenuScene>, nullptr, endMenuScene},
    {MENU_INV, run<&Task::PerformMenuInv>, nullptr, endMenuInv},
    {FLOW_MESSAGE, run<&Task::PerformFlowMessage>},
    // Inventory and input
    {INVENTORY, run<&Task::PerformInventory>},
    {START_DRAG, run<&Task::PerformStartDrag>},
    {INPUT_LOCK, run<&Task::PerformMouseState>},
    {ITEM_RESTRICTION, run<&Task::PerformItemRestriction>},
    // Flows, flags and variables
    {NOP, run<&Task::PerformNop>},
    {CONDITIONAL, run<&Task::PerformCondition>},
    {LUNCHER, run<&Task::PerformLauncher>},
    {DELAY, run<&Task::PerformDelay>},
    {FREE_FLOW, run<&Task::PerformFreeFlow>},
    {JUMP_FLOW, run<&Task::PerformJumpFlow>},
    {FINISH_MAIN_FLOW, run<&Task::PerformFinishMainFlow>},
    {EVENT, nullptr},  // PerformEvent: it alone takes an argument
    {CHECKTASK_ENABLE, run<&Task::EnableEventTask>},
    {FLAG, run<&Task::PerformAction>},
    {VARIABLE, run<&Task::PerformVariable>},
    {WAIT_FOR_ACTION, run<&Task::PerformWaitForAction>, run<&Task::StepWaitForAction>},
    // The game itself
    {SYSTEM, run<&Task::PerformSystem>},
    {FINISH_GAME, run<&Task::PerformFinishGame>},
    {POOL, run<&Task::PerformPool>},
    {DATA, run<&Task::PerformData>},
    {SCORE_TIMER, run<&Task::PerformScoreTimer>},
    {FRAME_RATE, run<&Task::PerformFrameRate>},
    {TEST_MODE, run<&Task::PerformTestMode>},
    {LINK_YOUTUBE, run<&Task::PerformLink>},
    {FACEBOOK_SHARE, run<&Task::PerformShare>},
    {SHOW_AD, run<&Task::PerformShowAd>},
    {REQUEST_AD, run<&Task::PerformRequestAd>},
};

}  // namespace

// The result points into the constant table, so it stays valid for the whole run and nobody frees
// it. For an unknown code it is null, which IsType turns into false and perform into an immediate
// Finish.
const TaskType* findTaskType(std::string_view code) {
    const auto found = std::find_if(std::begin(taskTypes), std::end(taskTypes),
                                    [code](const TaskType& type) { return type.code == code; });
    return found == std::end(taskTypes) ? nullptr : found;
}
