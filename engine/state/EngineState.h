#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/state/Registry.h"
#include "engine/state/Types.h"
#include "engine/talk/Languages.h"
#include "stage/Sound.h"

class AttemptTracker;
class BlockAdmin;
class DataSlot;
class Dialog;
class Friend;
class Gesture;
class Item;
class ItemCounter;
class LineGroup;
class LineVariant;
class MiniGame;
class MovieCharacter;
class Scene;
class SceneGroup;
class SortRule;
class Task;
class Tips;
class Voice;

// The whole state of the game, reached as Engine::curScene and so on. Lists of item names are texts joined by
// ";". All clocks count frames of the tick.
namespace Engine {
inline constexpr int STATE_LOADING = 100, STATE_RUNNING = 101, STATE_PAUSED = 102;
inline constexpr int SecondsAutoSave = 300;
inline constexpr int AutoSaveToleranciaSeconds = 60;  // how long an autosave waits for a running friend
inline constexpr double HiddenSceneY = -3000;
inline constexpr int ScenesPerPage = 5, ItemsPerChunk = 80, nLoadSteps = 13, ScanRowsPerCall = 5;
inline constexpr int AdTimerSeconds = 15;
inline constexpr std::string_view DefaultSlot = "Player1";

// Separators of the saved game
inline constexpr std::string_view SavePartSeparator = "_$#|_", SaveNameSeparator = "_$|#_";
inline constexpr std::string_view RecordSeparator = "#@&", IndexSeparator = "%&%", ValueSeparator = "%";
inline constexpr std::string_view ArrayItemSeparator = "#", ArrayValueSeparator = "&";
inline constexpr std::string_view SignatureSeparator = "°";
inline constexpr std::string_view CRLF = "\r\n", LineSeparator = "\r\n", CR = "\r";

using NumbersByName = std::map<std::string, int, std::less<>>;

void Reset();  // all fields get their start values
#define FIELD(type, name, ...) extern type name;
#include "engine/state/EngineState.fields"
#undef FIELD
}  // namespace Engine
