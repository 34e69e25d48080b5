#pragma once

#include <string_view>

class Item;

// What the files that start, run and end friends share.

bool runEventPass();  // true: an event has fired, and nothing more happens in this frame

void blockBaseAgain(Item* item);  // its cells on the walk grid, after it has moved or changed
void refreshCostume(std::string_view event, Item* item);
void putPreviousSceneAway();  // and show the current one alone

void showOnMap(std::string_view sceneId);  // in place of its question mark
