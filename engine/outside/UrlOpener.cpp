/*
 * Opens addresses through the host, failing without one, and escapes two characters: "a:b/c"
 * becomes "a%3Ab%2Fc".
 */
#include "engine/outside/UrlOpener.h"

#include "engine/state/Main.h"
#include "engine/state/Words.h"
#include "host/Host.h"

bool UrlOpener::getURL(std::string_view address, std::string_view window) {
    return Main::host && Main::host->openAddress(address, window);
}

std::string EscapeUrlChars(std::string_view text) {
    return Engine::ReplaceAll(Engine::ReplaceAll(text, ":", "%3A"), "/", "%2F");
}
