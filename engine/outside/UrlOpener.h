#pragma once

#include <string_view>

class UrlOpener {
  public:
    static void getURL(std::string_view address, std::string_view window = {});
};
