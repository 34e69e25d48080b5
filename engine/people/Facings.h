#pragma once

#include <string_view>

// The ways a character may look, and a clip be mirrored.
inline constexpr std::string_view LEFT = "LEFT";
inline constexpr std::string_view RIGHT = "RIGHT";
inline constexpr std::string_view FRONT = "FRONT";
inline constexpr std::string_view BACK = "BACK";
inline constexpr std::string_view LATERAL = "LATERAL";

// Signs of a clip's x scale: negative is mirrored
inline constexpr std::string_view POSITIVE = "POSITIVE";
inline constexpr std::string_view NEGATIVE = "NEGATIVE";
