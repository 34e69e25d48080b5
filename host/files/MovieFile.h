#pragma once

#include <string>

#include "stage/Movie.h"

// The game's movie as a file on disk. It lies beside the program.
std::string movieBesideProgram();

// Reads all of it. Gives one line that names the file when something is wrong with it, else nothing.
[[nodiscard]] std::string loadMovie(const std::string& path, stage::Movie& movie);
