#pragma once

#include "engine/state/Types.h"

class Friend;
class Item;
class Task;

// The menus that open at the pointer: verbs for things in the scene, lines for things in the inventory.
namespace Engine {

void InitMenuSceneButton(Clip* button);
void ShowMenuScene(Item* target, Task* task);
void HideMenuScene();
bool IsMouseOverMenuScene();
void OnMenuSceneClick(stage::Event& event);

void InitMenuInvOption(Clip* option, int frameA, int frameB, int number);
void ShowMenuInv(Friend* flow, Task* task);
void HideMenuInv();
bool IsMouseOverMenuInv();
void OnMenuInvOptionClick(stage::Event& event);
void ClampMenu(Clip* menu);
void CloseMenu(std::string_view name);  // if it is open, by ending its task

}  // namespace Engine
