#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// Records are put together with separators. A text that holds one is written with a control character in its
// place, which no text of the game holds; all other texts stay as they are. Layers may be put on one another.
std::string escaped(std::string_view text, std::initializer_list<std::string_view> separators);
std::string unescaped(std::string_view text);
