/*
 * Tests the pointer against a clip's shape; the stage must exist unless the clip is null.
 */
#include "engine/screens/PointedAt.h"

#include "engine/state/Main.h"

bool isUnderPointer(const Clip* clip) { return clip && clip->hitsShape(Main::_stage->pointer()); }
