/*
 * Opens the two menus at the pointer and turns a click on them into a task. ShowMenuInv and
 * ShowMenuScene place the clip, then waitForChoice ties it to the task that is waiting. The click
 * handlers get that task back through the clicked button's parent, start the choice by its name
 * and finish the waiting task. The Init functions must have run on the buttons first, since they
 * attach those handlers.
 */
#include <algorithm>

#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/inventory/Inventario.h"
#include "engine/people/MovieCharacter.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Clips.h"
#include "engine/state/Engine.h"

// Two menus open at the pointer: one of verbs for things in the scene, one of up to four lines for things in
// the inventory. The menu's clip knows the task that waits for the player's choice.

namespace {

constexpr int mostOptions = 4;
constexpr double narrowest = 5, besideText = 15, belowLast = 3;
constexpr char menuButton = 0;  // its address is the key under which the menus listen

void openAtPointer(Clip& menu) {
    // The marker is the spot of the menu that lands on the pointer. With the pointer at 200, a
    // marker at 20 and a scale of 1.5, the menu goes to 170. Without a marker its origin lands
    // there.
    const Clip* marker = menu.child("mcTarget");
    const Point pointer = Main::_stage->pointer();
    menu.setPosition(pointer.x - (marker ? marker->x() * menu.scaleX() : 0),
                     pointer.y - (marker ? marker->y() * menu.scaleY() : 0));
    menu.setVisible(true);
}

// Links both ways: the click handlers find the task from the clip, and the task holds the clip.
void waitForChoice(Clip& menu, ClipRef& asTaskKnowsIt, Task* task) {
    setTask(&menu, task);
    asTaskKnowsIt = &menu;
}

bool lacksMenu(const Clip* menu, std::string_view name, Task* task) {
    if (menu) return false;
    Main::Log("No existe el menú: " + std::string(name));
    // Finishing the task keeps it from waiting for a choice that can't be made.
    task->Finish();
    return true;
}

// Gives the width of the text.
double fillOption(Clip& option, const std::string& text) {
    option.setVisible(true);
    Clip* field = option.child("txtOpcion");
    if (!field) return 0;
    // Growing is switched on before the text is set, so that the width read afterwards is that of
    // the text.
    field->setTextGrows(true);
    field->setText(text);
    return field->width();
}

const std::string& taskOfVerb(const Task& menu, std::string_view button) {
    static const std::string none;
    if (button == "mcMouth" || button == "mcTouchMouth") return menu.MouthTask;
    if (button == "mcHand" || button == "mcTouchHand") return menu.HandTask;
    if (button == "mcEye" || button == "mcTouchEye") return menu.EyeTask;
    return none;
}

}  // namespace

void Engine::ShowMenuInv(Friend*, Task* task) {
    Clip* menu = Main::child("mcMenuInv");
    if (lacksMenu(menu, "mcMenuInv", task)) return;
    Clip* ground = menu->child("mcFondo");
    double width = narrowest, height = 0;
    for (int number = 1; number <= mostOptions; ++number) {
        Clip* option = menu->child("mcOpcion" + std::to_string(number));
        if (!option) continue;
        // Hidden first, so that lines left from a longer earlier menu don't show beyond the
        // present options.
        option->setVisible(false);
        if (Clip* row = option->child("mcFondo")) row->setWidth(narrowest);
        if (number > task->Options.count()) continue;
        // The widest line counts: texts of 60 and 90 give 75, then 105.
        width = std::max(width, fillOption(*option, task->Options[number]->OptionText) + besideText);
        // Each line that is filled overwrites this, so the last one sets the height: at y 40 and
        // 18 high it gives 61.
        height = option->y() + option->height() + belowLast;
    }
    // A second pass, because the common width isn't known until each line has been measured.
    for (int number = 1; number <= mostOptions; ++number) {
        Clip* row = childOf(menu->child("mcOpcion" + std::to_string(number)), "mcFondo");
        if (!row) continue;
        row->setAlpha(0);
        row->setWidth(width);
    }
    if (ground) ground->setWidth(width), ground->setHeight(height);

    if (Engine::LastPopUpSource == INVENTORY_LABEL) HidePopUp();
    openAtPointer(*menu);
    // Clamping needs the position from openAtPointer and the ground's new size, so it comes after
    // both.
    ClampMenu(menu);
    waitForChoice(*menu, task->mcMenuInv, task);
}

void Engine::ClampMenu(Clip* menu) {
    constexpr double edge = 5;
    const Clip* ground = menu->child("mcFondo");
    // The ground's size is in the menu's coordinates and has to be scaled to compare it with the
    // stage.
    const double width = ground ? ground->width() * menu->scaleX() : menu->width();
    const double height = ground ? ground->height() * menu->scaleY() : menu->height();
    // On a stage 800 wide, a menu 120 wide at 700 would end at 820, so it moves to 675.
    if (menu->x() + width > stage::Stage::width) menu->setX(stage::Stage::width - width - edge);
    // Comes after the right-hand check, so a menu too wide for the stage keeps its left edge in
    // view.
    menu->setX(std::max(menu->x(), edge));
    if (menu->y() + height > stage::Stage::height) menu->setY(stage::Stage::height - height - edge);
}

void Engine::InitMenuInvOption(Clip* option, int frameA, int frameB, int number) {
    option->set("FrameA", frameA);
    option->set("FrameB", frameB);
    // OnMenuInvOptionClick reads this back to find the chosen line, so it must match the number in
    // Options.
    option->set("OptionIndex", number);
    option->setHandCursor(true);
    option->setChildrenTakeMouse(false);
    option->listen(stage::EventType::Click, &menuButton, OnMenuInvOptionClick);
}

void Engine::OnMenuInvOptionClick(stage::Event& event) {
    const Clip* clicked = event.current;
    Task* task = taskOf(clicked->parent());
    // A further click on a menu whose task has ended must not start a second choice.
    if (!task || task->State == Task::Finished) return;
    const auto option = task->Options.at(int(clicked->get("OptionIndex").number()));
    if (!option) return;
    const int box = Inventario::boxOfClip(task->Flow->DragMovie);
    // DRAG stands for an action and not for a task: it picks up the box that the flow's DragMovie
    // belongs to. If there is no such box, the menu just ends.
    if (option->Target != DRAG)
        task->Flow->StartTaskByName(option->Target);
    else if (box >= 0)
        Inventario::startDrag(box, true);
    task->Finish();
}

void Engine::ShowMenuScene(Item*, Task* task) {
    Clip* menu = Main::child("mcMenuScene");
    if (lacksMenu(menu, "mcMenuScene", task)) return;
    HidePopUp();
    openAtPointer(*menu);
    // The sides may hang over the stage by 5, while top and bottom keep a distance of 10. The size
    // is that of the whole clip, not of a ground as in ClampMenu.
    if (menu->x() < 0) menu->setX(-5);
    if (menu->x() + menu->width() > stage::Stage::width) menu->setX(stage::Stage::width - menu->width() + 5);
    if (menu->y() < 0) menu->setY(10);
    if (menu->y() + menu->height() > stage::Stage::height)
        menu->setY(stage::Stage::height - menu->height() - 10);
    waitForChoice(*menu, task->mcMenuScene, task);
}

void Engine::InitMenuSceneButton(Clip* button) {
    button->setHandCursor(true);
    button->listen(stage::EventType::Click, &menuButton, Engine::OnMenuSceneClick);
}

void Engine::OnMenuSceneClick(stage::Event& event) {
    Task* menu = taskOf(event.current->parent());
    Item* hero = curScene ? curScene->CurCharacterItem : nullptr;
    if (!menu) return;

    if (hero) {
        (void)wearFace(hero, hero->mc, hero->NormalExpresion);
        const Item* target = menu->Flow->TargetItem;
        // GetFacingToTarget uses the target's clip without a check, so it is tested here.
        if (menu->FaceTarget && target && target->mc)
            curScene->StandCharacter(GetFacingToTarget(hero->mc, target), hero);
    }
    menu->StartTaskByName(taskOfVerb(*menu, event.current->name()));
    menu->Finish();
    if (hero) NotifyEvent("MENU_STAND", true, hero->MovieCharacter);
}

void Engine::CloseMenu(std::string_view name) {
    const Clip* menu = Main::child(name);
    if (!isShown(menu)) return;
    // Ends the task instead of just hiding the clip, which would leave the task waiting.
    if (Task* task = taskOf(menu)) task->Finish();
}

void Engine::HideMenuInv() { hide(Main::child("mcMenuInv")); }

void Engine::HideMenuScene() { hide(Main::child("mcMenuScene")); }

bool Engine::IsMouseOverMenuScene() { return isUnderPointer(Main::child("mcMenuScene")); }

bool Engine::IsMouseOverMenuInv() { return isUnderPointer(Main::child("mcMenuInv")); }
