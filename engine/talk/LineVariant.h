#pragma once

#include <string>
#include <string_view>

#include "engine/talk/TranslatedText.h"

// A line with the mood and facing in which it is said.
class LineVariant : public TranslatedText {
  public:
    explicit LineVariant(std::string_view text, std::string_view expression = "Normal",
                         std::string_view position = "Front")
        : TranslatedText(text), Expresion(expression), Position(position) {}

    std::string Expresion, Position;
};
