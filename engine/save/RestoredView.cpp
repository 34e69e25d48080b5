/*
 * Brings the display and the mouse listeners in line with the state fields that a load has filled.
 * restoreView runs the steps in order: inventory, pop-ups, intro, item listeners, speech, timers,
 * the open screen, and then the hooks of running tasks. It relies on a complete restore and on
 * Engine::DialogAdmin being set, which LoadGame tests beforehand.
 */
#include "engine/save/RestoredView.h"

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/scene/Item.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/tasks/TaskType.h"

namespace {

void restoreInventory() {
    // Taken before refresh(), so that setVisible() gets the loaded value whatever refresh() does
    // to it.
    const bool visible = Inventario::Visible;
    Inventario::refresh();
    Inventario::setVisible(visible);
    // A drag goes on only with both an item and a box. BoxDragged is -1 for none, and
    // LoadInventory has refused numbers beyond the last box.
    if (Inventario::ItemDragged && Inventario::BoxDragged >= 0)
        show(childOf(Inventario::Boxes[size_t(Inventario::BoxDragged)].mc, "mcBorde"));
    else
        Inventario::cancelDrag();
}

// HasMouseEvents decides where the two flags differ: true with WantMouseEvents false adds
// listeners, the reverse removes them. Items whose flags agree are left alone.
void LoadItemsMouseEvents() {
    for (Item* item : Engine::Items) {
        if (item->HasMouseEvents == item->WantMouseEvents) continue;
        if (item->HasMouseEvents)
            item->AddMouseListeners(true);
        else
            item->RemoveMouseListeners(true);
    }
}

void LoadDialogDisplay() {
    BlockAdmin& runner = *Engine::DialogAdmin;
    // Read before the options are hidden, for the same reason as in restoreInventory.
    const bool visible = runner.DialogWindowVisible;
    Engine::HideDialogOptions();
    if (visible && runner.curBlock) runner.curBlock->showOptions();
    runner.showWindow(visible);
    Engine::ShowDialogQuitButtons(Engine::DialogsLocked);
}

void showTimer(std::string_view name, bool shown, const std::string& text) {
    Clip* timer = Main::child(name);
    show(timer, shown);
    if (Clip* field = childOf(timer, "txtTimer")) field->setText(text);
}

void LoadTimerDisplay() {
    showTimer("mcTimer", Engine::mcTimerVisible, Engine::mcTimerText);
    showTimer("mcTimer2", Engine::mcTimerVisible2, Engine::mcTimerText2);
    if (!Main::isLocal()) return;
    show(Main::child("btnTimerContinuar"), Engine::btnContinuarVisible);
    show(Main::child("btnTimerAlcanzar"), Engine::btnAlcanzarVisible);
    show(Main::child("btnTimerPausar"), Engine::btnPausarVisible);
}

void restoreScreen() {
    if (Engine::ScreenTask) Engine::ShowScreen(Engine::ScreenTask);
    // gather() copied the keypad's text into TextoIngresoCodigo; here it goes back, after the
    // screen is shown.
    if (Clip* display = childOf(Main::child("mcIngresoCodigo"), "txtCodigo"))
        display->setText(Engine::TextoIngresoCodigo);
}

// Tasks that aren't running, or whose kind has no hook, need nothing here.
void restoreTasks(const Friend& flow) {
    for (Task* task : flow.Tasks)
        if (task->State == Task::Running && task->Kind->restored) task->Kind->restored(*task);
}

}  // namespace

void restoreView() {
    restoreInventory();
    Engine::RestorePopUps();
    if (Engine::SkipIntroVisible) Engine::BeginIntro();
    LoadItemsMouseEvents();
    LoadDialogDisplay();
    LoadTimerDisplay();
    restoreScreen();
    if (Engine::curFlowFriend) restoreTasks(*Engine::curFlowFriend);
    for (const Friend* flow : Engine::FreeFlows) restoreTasks(*flow);
}
