#pragma once

#include <string>
#include <string_view>

// How many of a family of items the player has collected. No room counts any yet.
class ItemCounter {
  public:
    explicit ItemCounter(std::string_view name) : Name(name) {}
    bool IsComplete() const { return nItems == collected; }

    int Index = 0;  // number in Engine::Counters
    std::string Name;
    int nItems = 0;
    int collected = 0;
};

namespace Engine {

ItemCounter* AddCounter(std::string_view name);
ItemCounter* FindItemCounter(std::string_view name);
bool FamilyIsComplete(std::string_view name);

}  // namespace Engine
