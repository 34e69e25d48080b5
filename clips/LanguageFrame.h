#pragma once

#include <string_view>

#include "stage/Clip.h"

// Shows the clip's frame for the player's language, which bears the language's name. `source` tells in the log
// who has asked.
void showLanguageFrame(stage::Clip& clip, std::string_view source = {});
