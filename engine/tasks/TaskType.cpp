/*
 * Looks up the row for a task code, family by family; the first match wins, and an unknown code
 * gives null.
 */
#include "engine/tasks/TaskType.h"

const TaskType* findTaskType(std::string_view code) {
    for (const TaskTypes& family :
         {itemTasks, clipTasks, flowTasks, flagTasks, moveTasks, walkTasks, faceTasks, peopleTasks,
          sceneTasks, zoomTasks, mapTasks, talkTasks, screenTasks, soundTasks, inventoryTasks, lockTasks,
          eventTasks, gameTasks, outsideTasks})
        for (const TaskType& type : family)
            if (type.code == code) return &type;
    return nullptr;
}
