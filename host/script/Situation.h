#pragma once

#include <cstdint>
#include <string>

class Item;

// What a player would say about the moment.
bool isFree();            // he may do something: nothing main runs, and nothing lies over the room
std::string whyBusy();    // what keeps him from it
std::string whyHalted();  // what keeps the game from going on by itself
bool isSeen(std::string_view sceneId);
bool isHeld(const Item* item);

// Changes whenever the game moves on: a task has ended, a line has come, somebody has made a step.
uint64_t progress();
