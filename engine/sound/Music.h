#pragma once

// One piece of music plays at a time: that of the menus, or that of the scene.
namespace Engine {

void MusicOn();
void MusicOff();
void PlayMenuMusic();
void StopMenuMusic();

void DetectAudio();
void SetGlobalVolume(double volume);
void SetMasterVolume(double volume);  // of effects and voices: 0 while the game loads

}  // namespace Engine
