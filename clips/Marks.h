#pragma once

#include "stage/Stage.h"

// The frame scripts that the movie's own marks stand for. A task drives a clip and leaves itself on it; the
// clip plays its segment, and on the last frame, the cue, tells the task that it has ended.
//
//     rest      the first frame: a clip that no task drives stands still
//     cue       the end of a segment
//     stop      stands still there, driven or not
//     sound     is heard where the clip is seen
//     walk      the end of a walk loop, with its direction
//     step      a foot comes down, and is heard
//     floor     of a room: how steps sound on it
//     language  shows the frame of the player's language
//     touch target guide   areas for the mouse, for walks and for moves
//
// While a saved game is restored, clips are sent to their frames without playing, and nothing ends or starts.
void handleMarks(stage::Stage& stage);
