/*
 * Starts and stops friends, marks rooms on the map and changes how items look. A launched friend
 * either starts at once through startBeside, next to those that run, or is left in
 * Engine::FriendToLunch with a delay in frames. takeTargets hands it the starter's target and
 * dragged item, so that its tasks work on the same things. The tasks here call Finish()
 * themselves, except a change of an item's look, which passes itself to setTask.
 */
#include "engine/flow/ClipTasks.h"
#include "engine/flow/Flows.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/screens/Overlays.h"
#include "engine/sound/Effects.h"
#include "engine/state/ClipMarks.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

void takeTargets(Friend& flow, const Friend& from) {
    flow.TargetItem = from.TargetItem;
    flow.DragItem = from.DragItem;
}

// A free flow that already runs keeps its own targets, since its tasks may be in the middle of
// using them. InitTasks is called in both cases.
void startBeside(Friend* flow, const Friend& starter) {
    if (!Engine::IsFreeFlowRunning(flow)) takeTargets(*flow, starter);
    Engine::InitTasks(flow, {}, nullptr, true);
}

// Both names may hold variables, so they are expanded before the search. Null if the item or its
// friend is missing, with a log line that says which.
Friend* friendToLaunch(const Task& task) {
    const std::string itemName = Engine::ExpandText(task.ItemName, &task).text();
    const std::string name = Engine::ExpandText(task.FriendToLunch, &task).text();
    const Item* item = Engine::FindItem(itemName, &task);
    Friend* flow = item ? item->FindFriend(name) : nullptr;
    if (!item)
        Main::Log("FATAL ERROR .....No se encontró el item: " + itemName + "!!!!!!!!!!!!!!!!!!!!!!");
    else if (!flow)
        Main::Log("FATAL ERROR .....No se encontró el Flujo: " + name + " para el item: " + itemName +
                  "!!!!!!!!!!!!!!!!!!!!!!");
    return flow;
}

// A room's signs on the map: CUARTO_DOCTOR_HOUSE has mcDoctorHouse, mcDoctorHouseMapa and so on.
std::string signNameOf(std::string_view sceneId) {
    return Engine::CamelCase(Engine::ReplaceAll(sceneId, "CUARTO_", ""));
}

// For DoctorHouse this hides mcSignoDoctorHouse and shows mcDoctorHouseMapa; `crossed` adds
// mcEquisDoctorHouse.
void markOnMap(Clip* map, const std::string& room, bool crossed) {
    hide(map->child("mcSigno" + room));
    show(map->child("mc" + room + "Mapa"));
    if (crossed) show(map->child("mcEquis" + room));
}

// The marker belongs to Engine::PrevScene, not to curScene. hideRoomMarkers is called even if
// there is no marker to show afterwards.
void showWhereThePlayerIs(Clip* map) {
    call(map, "hideRoomMarkers");
    Clip* marker = Engine::PrevScene ? map->child("mc" + signNameOf(Engine::PrevScene->Name)) : nullptr;
    if (!marker) return;
    marker->setVisible(true);
    marker->gotoAndPlay(1);
}

bool showGraph(Clip* clip, const std::string& label, bool stopThere) {
    return clip && (stopThere ? clip->gotoAndStop(label) : clip->gotoAndPlay(label));
}

// The two copies in the item's inventory box
bool showGraphInBox(const Item& item, const std::string& label, bool stopThere) {
    const int number = Inventario::boxOfItem(&item);
    // An item without a box has nothing to show there, which counts as success and so logs no
    // missing label.
    if (number < 0) return true;
    const InventoryBox& box = Inventario::Boxes[size_t(number)];
    // The first result is stored and tested last, so a label missing in ShowClip doesn't keep
    // DragClip from being set.
    const bool shown = showGraph(childOf(box.ShowClip, "mcGraph"), label, stopThere);
    return showGraph(childOf(box.DragClip, "mcGraph"), label, stopThere) && shown;
}

void setGraph(Item& item, const std::string& label, bool stopThere) {
    Clip* graph = item.mc ? item.mc->find("mcGraph") : nullptr;
    const bool held = item.InInventory;
    bool found = true;
    // A held item that is to play does so only in its box; one that is to stop is set in the scene
    // as well. For a held item, the result from the box then replaces that of the scene.
    if (stopThere || !held) {
        found = showGraph(graph, label, stopThere);
        setPlaying(graph, !stopThere);
        if (!found)
            Main::Log("WARNING!!!!! El item: " + item.ID + " no tiene definido el label: " + label +
                      " tal vez hay dos graphs distintos para escena y para inventario .. revisar");
    }
    if (held) found = showGraphInBox(item, label, stopThere);
    if (!found) Main::Log("El item: " + item.ID + " no tiene definido el label: " + label);
}

}  // namespace

// Queues a friend as the next main friend, or starts it at once beside the others. Events end so, too.
void Task::PerformDelay() {
    if (Type == EVENT) Engine::LastCheckEventDelayFrame = Engine::NewVersion;
    if (::Friend* flow = friendToLaunch(*this)) {
        if (LaunchAsFreeFlow) {
            startBeside(flow, *Flow);
        } else {
            // There is one place for the next main friend, so a friend still queued there is
            // replaced.
            Engine::FriendToLunch = flow;
            // The main friend's target only decides whether to copy; what is copied comes from
            // this task's own flow, which may be a free one.
            if (Engine::curFlowFriend && Engine::curFlowFriend->TargetItem) takeTargets(*flow, *Flow);
        }
    }
    // The delay restarts and the task finishes even if no friend was found, so a wrong name
    // doesn't leave the task hanging.
    Engine::curFramesDelay = 0;
    Engine::TotalFramesDelay = DelayFrames;
    Finish();
}

void Task::PerformFreeFlow() {
    const ::Item* item = Engine::FindItem(ItemName, this);
    ::Friend* flow = item ? item->FindFriend(FriendToLunch) : nullptr;
    const std::string complaint = "¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡FATAL ERROR!!!!!!! .... el ";
    if (!item) Main::Log(complaint + "item : " + ItemName + " no está definido");
    if (item && !flow) {
        Main::Log(complaint + "nombre del flujo : " + FriendToLunch + " no está definido");
        Main::Log("¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡¡REVISAR!!!!!!! .... el nombre del flujo : " + FriendToLunch +
                  " no está definido");
    }
    // END does nothing to a friend that isn't running, whereas START always goes on to InitTasks.
    if (flow && SubType == START) startBeside(flow, *Flow);
    if (flow && SubType == END && Engine::IsFreeFlowRunning(flow)) Engine::FinishFriend(flow, true);
    Finish();
}

// The task finishes before the main friend's tasks are stopped, as it may be one of them. Without
// a main friend, only a drag is cancelled.
void Task::PerformFinishMainFlow() {
    Finish();
    if (Engine::curFlowFriend)
        Engine::StopAllTasks(Engine::curFlowFriend);
    else
        Inventario::cancelDrag();
}

void showOnMap(std::string_view sceneId) {
    if (Clip* map = Main::child("mcCuartoMapa")) markOnMap(map, signNameOf(sceneId), false);
}

void Task::PerformMap() {
    if (Clip* map = Main::child("mcCuartoMapa")) {
        // SHOW_UPDATE passes both this test and the one for the marker, so it marks the room and
        // then moves on to the player's sign.
        if (SubType == SHOW || SubType == SHOW_X || SubType == SHOW_UPDATE)
            markOnMap(map, signNameOf(val.text()), SubType == SHOW_X);
        if (SubType == SHOW_X) Effects::play("triunfo");
        if (SubType == UPDATE || SubType == SHOW_UPDATE) showWhereThePlayerIs(map);
    }
    Finish();
}

// Gives an item other texts, or another look in the scene and in the inventory.
void Task::PerformItemGraph() {
    ::Item* item = Item.isSet() ? static_cast<::Item*>(Item) : Engine::FindItem(ItemName, this);
    if (!item) return Finish();
    if (SubType == DESCRIPTION) {
        item->Messages = Messages;
        return Finish();
    }
    const bool redraw = RefreshInventory.value_or(false);
    if (redraw) Inventario::moveToFront(item);
    // The old look is kept so that Effects::becomes is called only on a real change. The texts are
    // compared after expansion, since a label with a variable can give the same look twice.
    const std::string look = item->curGraphFrame.text();
    item->curGraphFrame = Engine::ExpandText(GraphLabel, this);
    if (look != item->curGraphFrame.text()) Effects::becomes(item->curGraphFrame.text());
    CurrentMovie = item->mc;
    // Only a task with WAIT holds on to the graph. Otherwise this is null, no clip is taken, and
    // setTask gets null.
    AniMovieTarget = WaitMode == WAIT && item->mc ? item->mc->find("mcGraph") : nullptr;
    if (AniMovieTarget) takeClip(*this, AniMovieTarget, Engine::GlobalTask);
    setGraph(*item, item->curGraphFrame.text(), GraphMode == STOP);
    setTask(AniMovieTarget, this);
    // The refresh comes last, when the box clips already have their new label.
    if (redraw) Inventario::refresh(0, 0);
}
