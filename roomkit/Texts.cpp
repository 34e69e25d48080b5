#include "roomkit/Texts.h"

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

Translations textOf(std::string_view key) {
    const auto& texts = Main::_stage->movie().texts;
    if (const auto found = texts.find(key); found != texts.end()) return found->second;
    Main::Log("FATAL ERROR: No existe el texto: " + std::string(key) +
              " en la escena: " + (Engine::curScene ? Engine::curScene->Name : ""));
    Translations missing;
    missing.fill(std::string(key));
    return missing;
}
