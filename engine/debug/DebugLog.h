#pragma once

#include <string>
#include <string_view>

#include "engine/state/Resettable.h"

// Collects the log. Everybody else writes through Main::Log, which does nothing while logging is off.
class DebugLog : public Resettable<DebugLog> {
  public:
    static void Log(std::string_view message, bool addDate = false, bool skipSame = false);
    static void toggleLogPanel();
    static bool timeMonitoring();
    static void setTimeMonitoring(bool on);

    FIELD(std::string, gameLog);      // from the game frame; its last 30000 characters
    FIELD(std::string, bootLog);      // from all frames before
    FIELD(std::string, lastMessage);  // as it came
    FIELD(bool, appendFrameInfo, true);
    FIELD(bool, appendStackLocation);
    FIELD(bool, clearPendingCaption, true);
    FIELD(double, monitorStartMs, -1);  // -1: no monitoring
};
