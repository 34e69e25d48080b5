#pragma once

class Item;

// Counts fruitless drops, so that not every one is remarked upon. No room asks for it yet.
class AttemptTracker {
  public:
    void Reset() { Attempts = Repeats = 0; }
    void Process(Item* dragged, Item* target, bool counted);

    Item *lastA = nullptr, *lastB = nullptr;         // dragged item and target of the attempt before
    Item *curA = nullptr, *CurTargetItem = nullptr;  // of this one
    int Attempts = 0, AttemptsPerRemark = 4;
    int Repeats = 0, MaxRepeats = 1;
};
