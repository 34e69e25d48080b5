#pragma once

#include <functional>
#include <string_view>

namespace Engine {

enum class Result { Done, Failed };

void InitStorage();
Result SaveGame(std::string_view slot);
void SaveGameInPlay(std::function<void(bool saved)> then);  // no frame waits for the disk
Result LoadGame(std::string_view slot);                     // a slot that is not there is no failure
void AbortLoadAndExit();
void DeleteSavedGame();
void SetSavedGameAside();  // keeps its file under another name; the slot is empty then
void GlobalSaveFinishGame();

}  // namespace Engine
