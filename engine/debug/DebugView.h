#pragma once

// The developer's view of walk grids and marker clips.
class DebugView {
  public:
    static bool ShowDebugMap() { return shown; }
    static void setShowDebugMap(bool on);  // hides or shows the curtains, too

    static void Reset() { ShowMapAtFlowEnd = shown = false; }

    static inline bool ShowMapAtFlowEnd = false;

  private:
    static inline bool shown = false;
};
