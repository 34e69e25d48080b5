#include "engine/outside/UrlOpener.h"

#include "engine/state/Main.h"
#include "host/Host.h"

// A link that can't be opened does nothing.
void UrlOpener::getURL(std::string_view address, std::string_view window) {
    if (Main::host) (void)Main::host->openAddress(address, window);
}
