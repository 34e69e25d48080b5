#pragma once

#include <string_view>

#include "engine/state/Types.h"

class Block;
class Item;
class Task;

// Where a pop-up belongs. Its text is in already, so its size is known.
struct PopUpPlace {
    std::string_view kind;
    std::string_view style;       // "A": the player's own character speaks
    const Task* task = nullptr;   // that shows a remark; null for dialogue lines and captions
    const Block* line = nullptr;  // of a dialogue
    const Clip* anchor = nullptr;
    bool anchored = false;       // it stands in the anchor's area, else above the anchor
    std::string_view alignment;  // in that area: "BOTTOM;CENTER"
    const Item* speaker = nullptr;
    const Clip* graph = nullptr;  // the speaker's picture
    bool avoidsSpeaker = false;
    double deltaX = 0, deltaY = 0;
};

void placePopUp(Clip* popUp, const PopUpPlace& place);

namespace Engine {

void ClampPopUp(Clip* popUp);  // to the stage

}  // namespace Engine
