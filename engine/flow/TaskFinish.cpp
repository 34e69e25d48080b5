#include <algorithm>

#include "engine/flow/ClipTasks.h"
#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/loop/AutoSave.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"

namespace {

bool isPlayTask(const Task& task) { return isOneOf(task.SubType, PLAY_LABEL, GOTOANDPLAYMC); }

void refreshItem(std::string_view event, Item* item) {
    item->UpdateGraphRect();
    refreshCostume(event, item);
}

// The friend has been started anew since this task ran: what its clip or sound reports belongs to the run
// before, and must not let the children start.
bool isFromLastRun(const Task& task) {
    return task.Type != EVENT && task.State == Task::Ready && task.StartFrame < 0;
}

// A task that doesn't wait has finished long before its clip comes to the end of the segment.
bool isLate(const Task& task) {
    const bool friendEnded = task.Flow->State == 0 && task.State != Task::Ready;
    return task.WaitMode == NO_WAIT && (task.State == Task::Finished || friendEnded);
}

void stopClip(Clip* clip) {
    if (clip) setRunning(clip, false);
}

// Whoever reports from outside the tick is the clip itself, a sound or a click. During the task's own start
// it may be the clip, too: when the label's first frame is also its last.
void stopReportingClip(const Task& task) {
    const bool plays = isPlayTask(task) || (task.SubType == GRAPH_LABEL && task.WaitMode == WAIT);
    if (!task.AniMovieTarget || !plays) return;
    if (task.WaitMode == WAIT ? !Engine::ProcessingExitFrame || task.State == Task::Ready
                              : !Engine::ProcessingExitFrame && Engine::NewVersion > task.StartFrame)
        stopClip(task.AniMovieTarget);
}

void refreshItemOf(Task& task) {
    Item* item = task.Item;
    const Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    const bool isHero = hero && item && item->mc && item->mc->name() == hero->name();  // in any scene
    if (item && item->IsCharacter && !isHero) task.ApplyExpression({}, false, item);
    if (isPlayTask(task)) {
        if (Item* owner = itemOf(task.mcTarget)) refreshItem(PLAY_LABEL, owner);
    } else if (item && isOneOf(task.SubType, STOP_LABEL, GOTOANDSTOPMC)) {
        refreshItem(STOP_LABEL, item);
    } else if (item && isOneOf(task.SubType, STOP, RESTORE_VISUAL_PROPERTIES, SYNC_POSITION, FLIP, RESIZE,
                               RESIZE_DIRECT, PLAY, GRAPH_LABEL)) {
        refreshItem(task.SubType, item);
    }
}

void logEnd(const Task& task) {
    if (task.Type == EVENT) return;
    Main::Log((task.Flow->FreeFlow ? "######Finaliza la Tarea : " : "---Finaliza la Tarea : ") + task.ID);
}

void complete(Task& task) {
    logEnd(task);
    if (task.Type == XFILESTEXT) hide(Main::child("mcXFiles"));
    task.State = Task::Finished;
    if (Task* other = task.Flow->FindTask(task.ResetTaskOnFinish)) other->State = Task::Ready;
}

void takeEndPosition(Task& task) {
    if (task.Position.empty() || isOneOf(task.Type, SCENE, ORIENTATION, PANEL) || task.SubType == GOTO_SCENE)
        return;
    Item* character = task.ItemCharacter;
    Scene* scene = character ? character->Scene : Engine::curScene;
    if (scene) scene->StandCharacter(task.Position, character, true);
    task.SortDepthsSoon();
}

void face(Clip* clip, std::string_view direction) {
    const Item* owner = itemOf(clip);
    const MovieCharacter* character = owner ? owner->MovieCharacter : nullptr;
    mirror(clip, !character || character->LateralArtFacing != direction);
}

// Whoever has walked up to somebody looks at him, and he looks back.
void turnToEachOther(Task& task) {
    Item* walker = task.Item;
    Clip* other = task.TargetCharMovie;
    if (!walker || !other || !Engine::curScene) return;
    const bool onTheRight = walker->FaceToFaceAction == WALK_CHARACTER_RIGHT;
    if (!onTheRight && walker->FaceToFaceAction != WALK_CHARACTER_LEFT) return;
    Engine::curScene->StandCharacter(onTheRight ? LEFT : RIGHT, walker);
    const std::string_view back = onTheRight ? RIGHT : LEFT;
    Item* owner = itemOf(other);
    Scene* scene = task.ItemCharacter ? task.ItemCharacter->Scene : Engine::curScene;
    if (task.TurnTarget && owner && scene)
        scene->StandCharacter(back, owner, true);
    else
        face(other, back);
}

void endWalk(Task& task, bool stopped) {
    if (task.CanStop()) task.Flow->LastWalkTask = true;
    Engine::RefreshCaption();
    if (task.SubType == CHARACTER && task.FaceToFace && !stopped) turnToEachOther(task);
    Item* walker = task.Item;
    const Item* hero = Engine::curScene ? Engine::curScene->CurCharacterItem : nullptr;
    const bool seen = walker && walker->mc && walker->mc->visible();
    if (seen && hero && walker != hero) Engine::BlockItemBase(walker->Scene, walker, true, true);
}

void endItem(Task& task) {
    Item* item = task.Item;
    Clip* clip = task.CurrentMovie;
    if (isOneOf(task.SubType, RESTORE_VISUAL_PROPERTIES, SYNC_POSITION, FLIP, RESIZE, RESIZE_DIRECT, SCALE))
        item->FitFrontLine();
    if (clip && isOneOf(task.SubType, STOP_LABEL, PLAY_LABEL, GOTOANDSTOPMC, GOTOANDPLAYMC, GRAPH_LABEL)) {
        Engine::SyncItemSubMovies(clip);
        const Clip* front = clip->child("mcFront");
        if (front && front->frameCount() > 1) item->FitFrontLine();
    }
    if (clip && isOneOf(task.SubType, PLAY_LABEL, STOP_LABEL)) {
        Clip* shadow = clip->child("mcSombra");
        if (shadow && !childOf(clip->find("mcGraph"), "mcSombra")) shadow->setVisible(true);
    }
    task.SortDepthsSoon();
    if (!clip) return;
    if (Item* owner = clip->get(mark::ItemRef).as<Item>()) owner->HideHelpers();
}

void endMove(const Task& task) {
    Item* item = itemOf(task.MovingClip);
    if (!item) return;
    item->FitFrontLine();
    item->UpdateGraphRect();
}

void endScreen(const Task& task) {
    Engine::HideTaskScreen();
    // The scene may have changed behind a screen that left the old one alone: the new one is still put away.
    Scene* scene = Engine::curScene;
    const bool putAway = scene && scene->Movie && (scene->Parked || !scene->Movie->takesMouse());
    if (scene && (task.SuspendScene || putAway)) scene->restoreView();
    if (task.HideInventory) Inventario::setVisible(true);
    Engine::ScreenTask = nullptr;
    if (Main::_stage) Main::_stage->showPointer(true);
}

void endTalk() {
    if (Engine::DialogAdmin) {
        hide(Engine::DialogAdmin->DialogWindow);
        Engine::DialogAdmin->DialogWindowVisible = false;
    }
    Engine::HideDialogOptions();
    if (Main::_stage) Main::_stage->showPointer(true);
    Engine::DialogTask = nullptr;
}

// Puts away what the task has held open.
void cleanUp(Task& task, bool stopped) {
    if (task.Type == ORIENTATION) task.SortDepthsSoon();
    if (task.Type == MOVE) endMove(task);
    if (task.Type == ITEM) endItem(task);
    if (task.Type == WALK) endWalk(task, stopped);
    if (task.Type == SCREEN) endScreen(task);
    if (task.Type == TALK) endTalk();
    if (task.Type == MENU_SCENE) {
        Engine::HideMenuScene();
        Engine::MenuSceneTask = nullptr;
    }
    if (task.Type == MENU_INV) {
        Engine::HideMenuInv();
        Engine::MenuInvTask = nullptr;
    }
    if (task.Type == SCENE &&
        isOneOf(task.SubType, GOTO_SCENE, PREVIOUS_SCENE, CHANGE_ACTIVATED, CHANGE_FAMILY))
        Engine::SceneChangeTask = nullptr;
    if (task.Type == MOVIE) {
        if (taskOf(task.AniMovieTarget) == &task) setTask(task.AniMovieTarget, nullptr);
        task.SortDepthsSoon();
    }
    if (!stopped || task.Type == ITEM || task.Type == MOVIE) takeEndPosition(task);
}

// The scheduler blocks the cells under the item's base again before the task counts as finished.
bool leavesGroundToScheduler(const Task& task) {
    if (!task.RefreshTerrain()) return false;
    return task.Type != ITEM || !isOneOf(task.SubType, VISIBLE, UNBLOCK_BASE, BLOCK_BASE, ALWAYS_BACKWARD,
                                         ALWAYS_FORWARD, ALWAYS_WALKABLE, BRING_TO_FRONT, ALPHA);
}

void hideHeroGraph() {
    Clip* hero = Engine::curScene ? Engine::curScene->Personaje : nullptr;
    if (!hero) return;
    if (Clip* graph = hero->find("mcGraph"))
        graph->setVisible(false);
    else
        Main::Log(
            "FATAL ERROR .... El personaje:" + hero->name() +
                " ha perdido el graph. En algún frame se ha nombrado algún movie con : mcGraph, ejecute "
                "el comando: ScanGraph.jsfl",
            false, true);
}

void finish(Task& task, bool stopped) {
    if (isFromLastRun(task)) {
        if (isPlayTask(task)) stopClip(task.Type == MOVIE ? task.CurrentMovie : task.AniMovieTarget);
        return;
    }
    if (isOneOf(task.Type, FLAG, SCENE)) {
        Engine::NotifyEvent(task.Type, true);
        task.SortDepthsSoon();
    }
    if (task.Type == ITEM) {
        refreshItemOf(task);
        if (isPlayTask(task) && task.mcTarget && isLate(task)) {
            if (task.FindItemTarget(false)) stopClip(task.mcTarget);
            return;
        }
    }
    if (task.Type == FACEBOOK_SHARE) {
        Engine::ShareTask = nullptr;
        hide(Main::child("mcFacebookShare"));
        postponeAutoSave(60);
    }
    if (task.Type == MOVIE && task.SubType == PLAY_LABEL && isLate(task)) {
        if (task.FindMovie(false)) stopClip(task.CurrentMovie);
        return;
    }
    stopReportingClip(task);

    if (task.WaitFramesAtEnd > 0 && task.State == Task::InPostDelay) {
        complete(task);
        task.OnFinishInput();
        return;
    }
    if (task.WaitFramesAtEnd > 0) {
        task.curWaitFramesAtEnd = 0;
        task.State = Task::InPostDelay;
    } else {
        complete(task);
    }
    if (task.Type == ITEM && !task.Item) {
        Main::Log("La tarea no se ejecutará porque el item no existe ... ");
        task.State = Task::Finished;
        return;
    }
    cleanUp(task, stopped);
    if (leavesGroundToScheduler(task))
        task.State = task.WaitTerrainUntilFinish ? Task::WaitingForTerrain : Task::Running;
    hideHeroGraph();
    if (task.State == Task::Finished) task.OnFinishInput();
}

}  // namespace

void Task::Finish(bool stopped) {
    if (Type == GLOBAL_TASK) return;
    const bool gate = std::exchange(Engine::CanProcessExitFrame, false);  // no tick in between
    finish(*this, stopped);
    Engine::CanProcessExitFrame = gate;
}

void Task::OnFinishInput() {
    if (SkipFinishMouseFlags) return;
    if (UnblockMouseOnFinish) Engine::UnblockMouse();
    if (BlockMouseOnFinish) Engine::BlockMouse();
}

void Task::SortDepthsSoon() const {
    if (SortDepths) Engine::CheckVisibilityEnterFrame = true;
}
