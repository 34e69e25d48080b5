#pragma once

#include <string>
#include <string_view>

// A line with the mood and facing in which it is said.
class LineVariant {
  public:
    explicit LineVariant(std::string_view text, std::string_view expression = "Normal",
                         std::string_view position = "Front")
        : Text(text), Expresion(expression), Position(position) {}
    void AddTranslation(std::string_view text);  // the next language's text

    std::string Text;  // in the current language
    int nMessages = 1;
    std::string Expresion, Position;
};
