#pragma once

namespace stage {
class Stage;
}
// The frames of the main timeline, which lead from the first picture to the end of the game:
//
//     1   the movie and the advert come
//     2   settings, languages, the back key
//     5   "BeginGame2": the title
//     7   "BeginGame": the engine loads the rooms, and plays
//     13  "Ganaste": the end
void scriptMainTimeline(stage::Stage& stage);
