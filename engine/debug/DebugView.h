#pragma once

#include "engine/state/Resettable.h"

// The developer's view of walk grids and marker clips.
class DebugView : public Resettable<DebugView> {
  public:
    static bool ShowDebugMap() { return shown; }
    static void setShowDebugMap(bool on);  // hides or shows the curtains, too

    FIELD(bool, ShowMapAtFlowEnd);

  private:
    FIELD(bool, shown);
};
