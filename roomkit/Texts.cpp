/*
 * Looks texts up in the loaded movie, so Main::_stage must be set before the first room is built.
 */
#include "roomkit/Texts.h"

#include "engine/state/Main.h"
#include "roomkit/Slips.h"

Translations textOf(std::string_view key) {
    const auto& texts = Main::_stage->movie().texts;
    if (const auto found = texts.find(key); found != texts.end()) return found->second;
    Slips::add(std::string(key) + ": there is no such text");
    Translations missing;
    missing.fill(std::string(key));
    return missing;
}
