#pragma once

#include "engine/state/Configuration.h"

// Whoever publishes the game has pages for its buttons. Lasts as long as this object.
struct SomeLinks {
    SomeLinks() {
        configuration::links.hero = "https://videos.example.com/tobal";
        configuration::links.maker = "https://games.example.com/en";
        configuration::links.makerSpanish = "https://games.example.com/es";
        configuration::links.store = "store.example.com";
    }
    ~SomeLinks() { configuration::links = {}; }
};
