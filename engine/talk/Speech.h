#pragma once

#include <string>

#include "engine/state/Types.h"

struct SpeechBubble {
    ClipRef speaker;
    std::string words;
    int frames = 0;  // since they came up
    Point aim;       // where the bubble points
};

// Whoever owns a speech bubble moves mouth and head for as long as saying the words takes, and the bubble
// points at him. What can speak in a figure has the label "Habla"; all others keep still.
class Speech {
  public:
    static void Process();  // once a frame
    static void Reset();    // all fields get their start values

    static const SpeechBubble& bubble(bool second) { return second ? other : first; }  // what is being said

    // Where the head is on the stage; empty when the clip has none.
    static Rect faceOf(Clip* who);

  private:
    static void follow(bool second);
#define FIELD(type, name, ...) static type name;
#include "engine/talk/Speech.fields"
#undef FIELD
};
