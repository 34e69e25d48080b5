#pragma once

#include <string_view>

#include "stage/Clip.h"

// The look of the speech pop-up: light letters with a dark rim, or dark letters in a bubble. The engine puts
// the text in, sizes the clip's reference box to it and then calls the clip's operation
// "stylePopup"(kind, rounded, outlined), and "pointAt"(x, y on the stage, kind) when somebody says it.
class PopUp {
  public:
    static void firstFrame(stage::Clip& popUp);
    static void stylePopup(stage::Clip& popUp, std::string_view kind, bool rounded, bool outlined);
    static void pointAt(stage::Clip& popUp, stage::Point onStage, std::string_view kind);
};
