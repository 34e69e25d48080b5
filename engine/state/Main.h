#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/debug/DebugLog.h"
#include "engine/state/Types.h"
#include "stage/Stage.h"

class AdvertManager;
class Host;

// The shell, as the engine sees it: switches, the stage, and operations that the shell puts in before the
// engine starts. Those that nobody has put in do nothing.
class Main {
  public:
    using Operation = std::function<void()>;
    using OperationsByName = std::map<std::string, stage::Function, std::less<>>;

    static void Log(std::string_view message, bool addDate = false, bool skipSame = false) {
        if (logEnabled) DebugLog::Log(message, addDate, skipSame);
    }
    static bool isLocal() { return localMode; }  // the developer's own runs, with watchdogs
    static Clip* child(std::string_view name) { return Root ? Root->child(name) : nullptr; }
    static void setFrameRate(double framesPerSecond) {
        if (_stage) _stage->setFrameRate(framesPerSecond);
    }
    static void beginGame() { (void)Root->gotoAndStop("BeginGame"); }  // or go on with the saved one

    static void Reset();  // all fields get their start values
#define FIELD(type, name, ...) static type name;
#include "engine/state/Main.fields"
#undef FIELD
};
