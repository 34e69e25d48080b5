#pragma once

#include <functional>

#include "engine/state/Types.h"

// What the scripts of the screens do to the clips in them. A movie may lack any of these clips, so all
// functions take null.

// The clip answers clicks, under a hand cursor. What lies on its button, words or pictures, lets the mouse
// through. Wiring it again replaces the answer.
void onClick(Clip* clip, std::function<void()> answer);
void offClick(Clip* clip);

void letMouseThrough(Clip* clip);

// The screen's close button, "mcCloseScreen", ends the task that shows the screen.
void closeEndsTask(const Clip& screen);

// A box that is ticked or not: frame 2 or 1.
void setChecked(Clip* box, bool checked);

// Keeps a function of the clip's script on the clip, where others find it by its name.
void offer(Clip& clip, std::string_view operation, std::function<void(const stage::List& arguments)> script);
void offer(Clip& clip, std::string_view operation, void (*script)(Clip&));
void offer(Clip& clip, std::string_view operation, void (*script)(Clip&, const Value&));
