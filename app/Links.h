#pragma once

#include <string>
#include <string_view>

// The addresses that the game builds. Hosts and names stand in Configuration.h.
std::string gamePageUrl(std::string_view language, bool secure = false);
void openStoreAndExit();
