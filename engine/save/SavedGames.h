#pragma once

#include <string_view>

// The saved game, for all outside this folder. It holds how the clips of all rooms stand (SceneTree) and what
// is kept on them (SceneRecords), and of all that the engine has registered the fields that can change
// (SavedFields). It knows everything by its number, so only a game with the same rooms, things and tasks can
// go on with it: the title of any other says so, and sets the file aside (Fingerprint).
namespace Engine {

enum class Result { Done, Failed };

void InitStorage();
Result SaveGame(std::string_view slot);
Result LoadGame(std::string_view slot);  // a slot that is not there is no failure
void AbortLoadAndExit();
void DeleteSavedGame();
void SetSavedGameAside();  // keeps its file under another name; the slot is empty then
void GlobalSaveFinishGame();

}  // namespace Engine
