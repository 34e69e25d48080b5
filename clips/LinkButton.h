#pragma once

namespace stage {
class Stage;
}

// Buttons that open pages outside the game. Each has a ground "mcFondo" that takes the click and a picture
// "mcMovie" on it, which some show lit while the pointer is there.
void scriptLinkButtons(stage::Stage& stage);
