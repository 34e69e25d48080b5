#pragma once

#include <vector>

// What the page's canvases are to do for this picture: each command with its numbers, in one row.
// site/canvas.js carries them out.
namespace canvas {

// clang-format off
enum Command {
    NewSurface, FreeSurface, Begin, End, Save, Restore, Clip, Clear, Shape, Push, Pop, PopMask, Mask, Image,
};
// clang-format on

inline std::vector<float> commands;
inline int pictures = 0;  // so far

template <class... Values>
void add(Command command, Values... values) {
    commands.push_back(float(command));
    (commands.push_back(float(values)), ...);
}

void flush();

}  // namespace canvas
