#pragma once

#include "engine/state/Types.h"

class Item;
class Task;

// The things and people of the rooms. The loader makes them, and they stay.
namespace Engine {

// Into curScene. The clip may be null.
Item* CreateItem(Clip* clip, std::string_view name, std::string_view kind, std::string_view hoverText = {},
                 bool hideShadow = false);
Item* CreateItem(std::string_view childName, std::string_view name, std::string_view kind,
                 std::string_view hoverText = {}, bool hideShadow = false);
void BuildItemIndex();
int FindItemIndex(std::string_view itemId);                         // -1: no such item
Item* FindItem(std::string_view name, const Task* task = nullptr);  // on whose behalf it looks

// The markers of an item's clip follow its picture.
void SyncItemSubMovies(Clip* itemClip);
void SyncSubMovieFrame(Clip* marker, const Clip* reference);

}  // namespace Engine
