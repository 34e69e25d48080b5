#pragma once

#include <string>

#include "tools/movie/Content.h"
#include "tools/movie/Library.h"

namespace movie {

// texts/inicio.yaml holds the texts "inicio.…".
void readTexts(const std::string& path, const std::string& shownPath, stage::Movie& movie,
               Mistakes& mistakes);

// A clip with a frame for each language, its text in the middle of a box around (0,0), perhaps on a plate.
uint32_t makeCaption(Library& library, const Drawings& drawings, const Child& child, Mistakes& mistakes);
// A text that the game fills; `name` is unique.
uint32_t makeField(Library& library, const std::string& name, const Child& child, Mistakes& mistakes);

// The font's outlines and widths, for the letters that the texts can need.
void readFont(const std::string& path, const std::string& shownPath, Library& library, Mistakes& mistakes);

}  // namespace movie
