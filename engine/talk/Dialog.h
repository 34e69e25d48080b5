#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"

class Voice;

// A lip-sync track: when, in a recording, the mouth moves and rests. No room has one yet.
class Dialog : public stage::Object {
  public:
    static constexpr int SPEAKING = 101, ENDING = 102, FINISHED = 103;

    Dialog(std::string_view id, Numbered<double> points, bool expression = true);
    void Start();
    void stopMouth();
    void Process();

    int Index = 0;  // number in Engine::Dialogs
    std::string ID;
    Numbered<double> Points;  // milliseconds, ascending
    bool Expression;          // arms move, too
    int State = FINISHED;
    int PointIndex = 0;
    int MovieState = 1;  // 1 the mouth moves, 0 it rests
    int Delay = 0, CurDelay = 0;
    Voice* Parent = nullptr;
};
