/*
 * Looks up a text of the movie by its key; a missing one is logged and answered with the key
 * itself in every language slot.
 */
#include "rooms/Texts.h"

#include "app/Main.h"
#include "engine/core/Engine.h"
#include "engine/model/Scene.h"

Translations textOf(std::string_view key) {
    const auto& texts = Main::_stage->movie().texts;
    if (const auto found = texts.find(key); found != texts.end()) return found->second;
    Main::Log("FATAL ERROR: No existe el texto: " + std::string(key) +
              " en la escena: " + (Engine::curScene ? Engine::curScene->Name : ""));
    Translations missing;
    missing.fill(std::string(key));
    return missing;
}
