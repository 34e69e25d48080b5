#pragma once

#include <string_view>

#include "engine/state/Types.h"

class Item;
class Task;

// What the tasks that act on clips share.

// People, and things whose whole clip has frames, play a label as a whole; all others with their mcGraph
// alone.
bool movesAsAWhole(const Item& item);

// The taker moves the clip, which from now on tells `reportTo` when its segment ends. Another task that still
// waits for the clip would wait for ever, and is finished first.
void takeClip(const Task& taker, Clip* clip, Task* reportTo);
// A clip that stands still never reports anything.
bool canWaitFor(const Task& task, const Clip* clip);
// The clip already plays. True: the task goes on until it reports the end of the segment.
bool waitForCue(Task& task, Clip* clip);

void letClipGo(Task& task);  // as the task ends

void setPercentAlpha(Clip* clip, const Value& percent);
// From AlphaFrom to AlphaTo, a step a frame. False: there is no way to go, and the clip is at its end.
bool startFade(Task& task, Clip* clip);
void stepFade(Task& task);

// One step towards the target, and no further. True on arrival; without a step, at once.
bool step(double& value, double delta, double target);
double stepTowards(double target, double from, double size);  // whichever sign the size has

// The frame on which a recorded test run stops a segment instead of playing it, 0 outside such runs.
int recordedEndFrame(std::string_view parentName, const Clip* clip, std::string_view label);

namespace Engine {
int GetTableValue(std::string_view parentName, std::string_view clipName, std::string_view label);
}
