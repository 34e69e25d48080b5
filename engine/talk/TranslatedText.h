#pragma once

#include <string>
#include <string_view>

// A text in the current language. It is given in Spanish, and then in the others, in the order of their
// registry.
class TranslatedText {
  public:
    explicit TranslatedText(std::string_view spanish = {}) : Text(spanish) {}
    void AddTranslation(std::string_view text);  // the next language's

    std::string Text;
    int nMessages = 1;  // given so far
};
