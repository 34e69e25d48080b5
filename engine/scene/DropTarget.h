#pragma once

class Friend;
class Item;

// Kept on an item that can be used: on which item, and what runs then.
struct DropTarget {
    ::Item* TargetItem = nullptr;
    ::Item* DragItem = nullptr;
    ::Friend* Friend = nullptr;
    bool IsSkipIntro = false;
};
