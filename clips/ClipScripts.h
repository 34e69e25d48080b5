#pragma once

namespace stage {
class Stage;
}

// Gives the clips that have scripts of their own theirs: one table of class, frame and function. All other
// clips do with the marks of the movie (Marks.h).
void scriptClips(stage::Stage& stage);
