#pragma once

#include <functional>
#include <string>
#include <string_view>

// A text that a clip script keeps in the saved game. Made by Engine::AddData, which leaves the hooks to the
// caller.
class DataSlot {
  public:
    explicit DataSlot(std::string_view name) : Name(name) {}

    int Index = 0;  // number in Engine::DataSlots
    std::string Name;
    std::function<std::string()> Save;
    std::function<void(const std::string&)> Load;
};

namespace Engine {

DataSlot* AddData(std::string_view name);
int FindDataIndex(std::string_view name);  // 0: no such slot

}  // namespace Engine
