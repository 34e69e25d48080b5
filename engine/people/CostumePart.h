#pragma once

#include <string>
#include <string_view>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"

// A part of a clip that shows only while its condition holds: "BRAZO_ENFER2",
// "DONTHAVE@ZAPATOS;FLIP@NEGATIVE".
class CostumePart {
  public:
    CostumePart(std::string_view moviePath, std::string_view condition);
    void parseCondition();
    bool CheckConditions(const Clip* clip) const;
    void showIn(Clip* wearer, bool shown) const;  // if he has it

    struct Test {
        std::string test, argument;
    };
    std::string MoviePath;  // with "/" between the names
    std::string FlagName;   // the condition's text
    Numbered<Test> Branches;
};
