#pragma once

#include <string>

// What a player would know the moment by, a line each: where everybody is and how he looks, what is held,
// seen and heard. For two games that should have come to the same.
std::string snapshot();
