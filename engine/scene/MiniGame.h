#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/state/Types.h"

// What a mini-game may offer; each is optional.
struct MiniGameHooks {
    std::function<void()> Pause, Process, Restart, Reset;
    std::function<std::string()> Save;
    std::function<void(const std::string&)> Load;
};

// A game within a room. Whoever runs it sets State to PLAYING; the engine pauses, saves and resets it.
// No room has one yet.
class MiniGame : public stage::Object {
  public:
    static constexpr int IDLE = 101, PLAYING = 102, PAUSED = 103;

    MiniGame(std::string_view name, MiniGameHooks movie) : Name(name), Movie(std::move(movie)) {}

    int Index = 0;  // number in Engine::MiniGames
    std::string Name;
    MiniGameHooks Movie;
    int State = IDLE;
};

namespace Engine {

MiniGame* AddMiniGame(std::string_view name, MiniGameHooks game);
MiniGame* FindMiniGame(std::string_view name);
void PauseMiniGames();
void ProcessMiniGames();
void RestartMiniGames();
void ResetMiniGames();

}  // namespace Engine
