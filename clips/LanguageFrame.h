#pragma once

#include <string_view>

#include "stage/Clip.h"

// Shows the clip's frame for the player's language, which bears the language's name. `source` tells in the
// log who has asked.
void showLanguageFrame(stage::Clip& clip, std::string_view source = {});

// Frame 1 is for Spanish and English, frame 2 for all others.
void showLanguageGroupFrame(stage::Clip& clip);

// Puts one of the movie's texts into a field, in that language. What the movie lacks leaves it empty.
void writeText(stage::Clip* field, std::string_view key, std::string_view language);
