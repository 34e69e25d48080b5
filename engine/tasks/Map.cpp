/*
 * Passes the task's value to showOnMap, shows where the player is, or does both in that order, and
 * finishes the task in the same call.
 */
#include "engine/screens/Map.h"

#include "engine/flow/Task.h"
#include "engine/sound/Effects.h"
#include "engine/state/Engine.h"
#include "engine/tasks/TaskType.h"

namespace {

void PerformMap(Task& task) {
    if (isOneOf(task.SubType, SHOW, SHOW_X, SHOW_UPDATE)) showOnMap(task.val.text(), task.SubType == SHOW_X);
    if (task.SubType == SHOW_X) Effects::play("triunfo");
    if (isOneOf(task.SubType, UPDATE, SHOW_UPDATE)) showWhereThePlayerIs();
    task.Finish();
}

}  // namespace

const TaskTypes mapTasks = {
    {.code = MAP, .start = PerformMap},
};
