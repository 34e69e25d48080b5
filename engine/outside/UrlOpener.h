#pragma once

#include <string>
#include <string_view>

class UrlOpener {
  public:
    static bool getURL(std::string_view address, std::string_view window = {});  // false: it can't be opened
};

std::string EscapeUrlChars(std::string_view text);  // ":" and "/": an address within another
