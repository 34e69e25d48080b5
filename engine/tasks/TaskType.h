#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

class Task;

// One kind of task. A file of this folder holds a family of them: for each kind what it does, and at its end
// a row that lists it. All that the engine does for one kind alone stands there; what a kind doesn't need,
// its row leaves out.
//
// To add a kind, write it into the file where it belongs, with a row: {.code = "JUMP", .start = jump}. Rooms
// can use it at once: Deed("JUMP").with(&Task::ItemName, "CUBETA"). What it has to know in later frames
// stands in fields of the task that saved games keep (engine/save/SavedTasks.cpp): CurScreenDelay can count
// its frames, TargetX hold a number and TargetMovie a clip.
struct TaskType {
    std::string_view code;

    void (*start)(Task&);               // acts, and finishes the task unless it takes time
    void (*step)(Task&) = nullptr;      // once a frame, for a task that has set itself to PerFrame
    void (*watch)(Task&) = nullptr;     // once a frame while it waits for something else
    void (*end)(Task&) = nullptr;       // puts away what it has held open
    void (*breakOff)(Task&) = nullptr;  // its flow ends while it still takes steps
    void (*restored)(Task&) = nullptr;  // a saved game brings it back while it waits for what can't be saved
    void (*late)(Task&) = nullptr;      // its clip tells the end of a segment that it no longer waits for

    void (*made)(Task&) = nullptr;    // as a room's script makes it: takes what it needs from its value
    void (*loaded)(Task&) = nullptr;  // once all rooms are built

    std::string Task::*words = nullptr;  // which field has its text in the current language
    bool itemIsGoal = false;             // ItemName is where it leads, not who acts
    bool needsItem = false;              // without one it ends at once
    bool turnsByItself = false;          // Position is its own matter, not how somebody stands afterwards
    bool startsChildren = false;         // itself, and only the chosen one
    bool onlyDecides = false;            // what happens next; nobody sees that it ran
    bool isAsked = false;                // by the event pass, each frame anew, and leaves no trace in the log
};

const TaskType* findTaskType(std::string_view code);  // null for none

using TaskTypes = std::initializer_list<TaskType>;
extern const TaskTypes clipTasks, eventTasks, faceTasks, flagTasks, flowTasks, gameTasks, inventoryTasks,
    itemTasks, lockTasks, mapTasks, moveTasks, outsideTasks, peopleTasks, sceneTasks, screenTasks, soundTasks,
    talkTasks, walkTasks, zoomTasks;
