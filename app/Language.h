#pragma once

#include <string>
#include <string_view>

// The game's name of a device's language: "es" is "Spanish". What it doesn't speak gives "English".
std::string languageOfDevice(std::string_view code);

std::string languageIsoCode(std::string_view name);  // "en" for a name that it doesn't know
