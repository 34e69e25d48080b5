#pragma once

#include <string>
#include <string_view>

// Collects the log. Everybody else writes through Main::Log, which does nothing while logging is off.
class DebugLog {
  public:
    static void Log(std::string_view message, bool addDate, bool skipSame, std::string_view file,
                    int lineNumber);
    static std::string bothLogs();
    static void toggleLogPanel();
    static bool timeMonitoring();
    static void setTimeMonitoring(bool on);

    static void Reset();  // all fields get their start values
#define FIELD(type, name, ...) static type name;
#include "engine/debug/DebugLog.fields"
#undef FIELD
};
