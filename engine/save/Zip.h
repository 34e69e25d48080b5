#pragma once

#include <optional>
#include <string>
#include <string_view>

// One zlib stream, whatever packs it: Zip.cpp has zlib, a browser page has a smaller packer (host/browser).
std::optional<std::string> zip(std::string_view text);     // nothing without memory for it
std::optional<std::string> unzip(std::string_view bytes);  // nothing for a damaged one
