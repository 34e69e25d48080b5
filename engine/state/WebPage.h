#pragma once

#include <functional>
#include <string>
#include <string_view>

// The browser page that the game is played in, which may have a language of its own. The shell finds out.
class WebPage {
  public:
    static void Reset();  // all fields get their start values
#define FIELD(type, name, ...) static type name;
#include "engine/state/WebPage.fields"
#undef FIELD
};
