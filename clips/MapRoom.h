#pragma once

#include "engine/state/Types.h"

// The map, a scene of its own: markers of the rooms, and the button that leads back. Tasks of the type MAP
// show and hide its signs.
class MapRoom {
  public:
    static void firstFrame(Clip& map);
    static void hideRoomMarkers(Clip& map);
    static void stopAllChildren(Clip& map);
};
