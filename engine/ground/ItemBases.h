#pragma once

#include "engine/state/Types.h"

class Item;
class Scene;

// Things and people block the cells of the walk grid that their base covers.
namespace Engine {

void BlockItemBase(Scene* scene, Item* item, bool block, bool nearBases);
void ReblockNearBases();
int InitBaseScan(Scene* scene, Item* item);              // 0 ready, 1 no clip, 2 no base
int ScanBaseRows(Scene* scene, Item* item, bool block);  // 0 rows remain, 2 done
bool HitTestCell(Scene* scene, double x, double y, Clip* clip);

}  // namespace Engine

void blockBaseAgain(Item* item);  // after it has moved or changed
