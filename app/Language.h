#pragma once

#include <string>
#include <string_view>

class HostPage;

// The game's name of a device's language: "es" is "Spanish". What it doesn't speak gives "English".
std::string languageOfDevice(std::string_view code);

std::string languageFromUrl(std::string_view address);  // of the page that holds the game

// The language that a run in a browser page starts with: the page's own, else the address's parameter
// "Language", else a guess from the address.
void takeLanguageOfPage(HostPage& page);

std::string languageIsoCode(std::string_view name);  // "en" for a name that it doesn't know
