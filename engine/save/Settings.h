#pragma once

// What the player has chosen for all games: language and sound.
namespace Engine {

void SaveSettings();
void LoadSettings();

}  // namespace Engine
