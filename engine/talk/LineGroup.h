#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/talk/LineVariant.h"

// Lines that are said in turn, such as the remarks on things that don't fit. No room has any yet.
class LineGroup {
  public:
    explicit LineGroup(std::string_view name) : Name(name) {}
    LineVariant* AddVariant(std::string_view text, std::string_view expression = "Normal",
                            std::string_view position = "Front");
    void randomize();  // a random start
    void advance();
    const LineVariant* NextVariant();  // the line to say

    std::string Name;
    std::vector<std::unique_ptr<LineVariant>> Variants;
    int index = 0;
    bool UseRepeatRules = false;
    std::string FallbackGroup;
};

namespace Engine {

LineGroup* GetLineGroup(std::string_view name);   // made when there is none
LineGroup* FindLineGroup(std::string_view name);  // null when there is none

}  // namespace Engine
