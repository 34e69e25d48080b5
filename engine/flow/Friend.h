#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Item;
class Task;

// A Friend is a list of tasks that runs when its trigger acts on its item: the player clicks the item, or
// drops on it the item after which the friend is named. One main friend runs at a time; free friends run
// beside it.
class Friend : public stage::Object {
  public:
    explicit Friend(std::string_view name) : Name(name) {}

    // Building. Aliases of types and subtypes are resolved here.
    Task* AddTask(std::string_view name, std::string_view type, const Value& subtype = "",
                  const Value& value = "", std::string_view after = "");
    void AddTranslation(std::string_view text, std::string_view inventoryText = "");  // the next language's
    int ResolveParents();  // -2: a task names a parent that may not be one

    Task* FindTask(std::string_view name) const;
    void StartTaskByName(std::string_view name);
    bool HasTaskOfType(std::string_view type, std::string_view subtype = "") const;  // "": any subtype
    void PauseFlows(bool pause);                                                     // its running animations

    const std::string& Message() const;   // hover text over the scene, in the current language
    const std::string& Message2() const;  // hover text in the inventory

    int Index = 0;  // number in Engine::Friends
    std::string Name;
    ::Item* Item = nullptr;  // the owner
    Task* StartTask = nullptr;
    Task* StartInvTask = nullptr;  // used instead while the target is held
    std::vector<Task*> Tasks;      // in the order of their making

    bool ShowHoverText = true, ShowInvHoverText = true;
    bool LockInput = false;
    bool NoFriendHandle = false, IsSkipIntro = false;
    bool AcceptsInventoryDrop = true;

    // Set by whoever starts it
    ::Item* TargetItem = nullptr;
    ::Item* DragItem = nullptr;
    ClipRef DragMovie;

    Task* EventTask = nullptr;
    Numbered<std::string> Messages{""}, Messages2{""};  // by language; the first are never given

    // While it runs
    int FinishedTasks = 0;
    int PassedFrames = 0;
    bool LastWalkTask = false;
    bool FreeFlow = false;
    int State = 0;          // 1: running
    int conFinalizado = 2;  // frames in a row without a busy task
};
